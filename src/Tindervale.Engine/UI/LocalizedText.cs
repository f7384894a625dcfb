using Tindervale.Engine.Objects;
using Tindervale.Engine.Services;

namespace Tindervale.Engine.UI;

/// <summary>
/// Shows a term of the table in the label on the same object and follows the language. Values given by name fill
/// placeholders such as "{[m]}". Without a term the label is left alone.
/// </summary>
public sealed class LocalizedText : Component
{
    private readonly List<(string Name, string Value)> _parameters = [];

    public string Term
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            UpdateLabel();
        }
    } = "";

    /// <param name="refresh">False while more values follow that belong to the same change.</param>
    public void SetParameterValue(string name, string value, bool refresh = true)
    {
        var index = _parameters.FindIndex(parameter => parameter.Name == name);
        if (index < 0) _parameters.Add((name, value));
        else _parameters[index] = (name, value);
        if (refresh) UpdateLabel();
    }

    /// <summary>Shows the term again, whatever was written into the label meanwhile.</summary>
    public void UpdateLabel()
    {
        if (string.IsNullOrEmpty(Term) || Object.Get<TextLabel>() is not { } label) return;
        var text = TermTable.Translate(Term) ?? Term;
        foreach (var (name, value) in _parameters) text = TermTable.Fill(text, name, value);
        label.Text = text;
    }

    protected override void OnEnable()
    {
        TermTable.Changed += UpdateLabel;
        UpdateLabel();
    }

    protected override void OnDisable() => TermTable.Changed -= UpdateLabel;
}
