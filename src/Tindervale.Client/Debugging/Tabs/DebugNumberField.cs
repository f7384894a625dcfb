using System.Globalization;
using Tindervale.Client.Debugging.Menu;
using Tindervale.Gameplay.Debugging;

namespace Tindervale.Client.Debugging.Tabs;

/// <summary>
/// A setting to type. It keeps showing what was typed, though the setting may have limited it; an emptied field takes up
/// the setting again.
/// </summary>
public sealed class DebugNumberField
{
    private const float LabelWidth = 90f;
    private const float InputWidth = 180f;

    private readonly string _label;
    private readonly Func<string> _read;
    private readonly Action<string> _write;

    private string _text = "";

    public DebugNumberField(string label, Func<int> getter, Action<int> setter)
    {
        _label = label;
        _read = () => getter().ToString(CultureInfo.InvariantCulture);
        _write = text =>
        {
            if (int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out var value)) setter(value);
        };
    }

    public DebugNumberField(string label, Func<float> getter, Action<float> setter)
    {
        _label = label;
        _read = () => DebugText.Number(getter());
        _write = text =>
        {
            // "NaN" is a number to the parser, but would spoil every battle that reads it.
            if (float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var value) && float.IsFinite(value)) setter(value);
        };
    }

    /// <summary>What the field shows.</summary>
    public string Text => string.IsNullOrWhiteSpace(_text) ? _text = _read() : _text;

    public void Draw()
    {
        var text = Text;
        if (DebugGui.TextField(_label, LabelWidth, ref text, InputWidth)) Type(text);
    }

    public void Type(string text)
    {
        _text = text;
        _write(text);
    }
}
