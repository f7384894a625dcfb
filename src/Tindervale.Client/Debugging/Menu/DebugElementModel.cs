/*
 * Describes what a section of the developer menu contains, without drawing any of it. The base
 * class holds the order and the two conditions, and the sealed classes add what a button, toggle,
 * label, custom drawing or row needs. Values that can change are kept as delegates and read anew
 * on each call, so nothing here has to be refreshed.
 */
using Tindervale.Engine.Core;
using Tindervale.Engine.Drawing;

namespace Tindervale.Client.Debugging.Menu;

/// <summary>One thing in a section of the developer menu.</summary>
public abstract class DebugElementModel(int order)
{
    public int Order { get; } = order;

    public Func<bool>? EnabledPredicate { get; set; }

    public Func<bool>? VisiblePredicate { get; set; }

    public bool IsEnabled() => Holds(EnabledPredicate);

    public bool IsVisible() => Holds(VisiblePredicate);

    /// <summary>
    /// A missing condition counts as met. One that throws is logged and counts as not met, so a
    /// broken EnabledPredicate greys the element out and a broken VisiblePredicate hides it, while
    /// the rest of the menu goes on.
    /// </summary>
    private bool Holds(Func<bool>? predicate)
    {
        if (predicate is null) return true;
        try
        {
            return predicate();
        }
        catch (Exception e)
        {
            Log.Exception(e, this);
            return false;
        }
    }
}

public sealed class DebugButtonElement(string text, Action? action, int order) : DebugElementModel(order)
{
    public string Text { get; } = text;

    public Action? Action { get; } = action;

    public bool HasBackgroundColor { get; private set; }

    /// <summary>
    /// Means something only while HasBackgroundColor is true; otherwise the button keeps the
    /// style's colour.
    /// </summary>
    public Color BackgroundColor { get; private set; }

    public void SetBackgroundColor(Color color)
    {
        HasBackgroundColor = true;
        BackgroundColor = color;
    }
}

public sealed class DebugToggleElement(string text, Func<bool> getter, Action<bool> setter, int order) : DebugElementModel(order)
{
    public string Text { get; } = text;

    public Func<bool> Getter { get; } = getter;

    public Action<bool> Setter { get; } = setter;
}

public sealed class DebugLabelElement(string? staticText, Func<string?>? dynamicText, int order) : DebugElementModel(order)
{
    private const string ErrorText = "<error>";

    public string? StaticText { get; } = staticText;

    public Func<string?>? DynamicText { get; } = dynamicText;

    /// <summary>
    /// Null keeps the current text colour. Unlike DynamicText, its errors are not caught here but
    /// reach the renderer, which then leaves the label out.
    /// </summary>
    public Func<Color>? TextColorGetter { get; set; }

    /// <summary>The label's height; 0 fits the text.</summary>
    public float FixedHeight { get; set; }

    public string GetText()
    {
        // The dynamic text wins over the static one, and null from either becomes an empty string.
        // A getter that throws shows the error text instead, so the label keeps its place.
        if (DynamicText is null) return StaticText ?? "";
        try
        {
            return DynamicText() ?? "";
        }
        catch (Exception e)
        {
            Log.Exception(e, this);
            return ErrorText;
        }
    }
}

/// <summary>Draws itself, with ImGui and the pieces of <see cref="DebugGui"/>.</summary>
public sealed class DebugCustomElement(Action? draw, int order) : DebugElementModel(order)
{
    public Action? Draw { get; } = draw;
}

/// <summary>Elements side by side, all of the same width.</summary>
public sealed class DebugRowElement(int order) : DebugElementModel(order)
{
    public List<DebugElementModel> Elements { get; } = new(4);
}
