/*
 * Lets modules describe their part of the developer menu in chained calls. A tab builder leads to
 * section builders, and these append elements to the section's model and return a handle or row
 * builder for further options. The builders hold no content of their own: each writes straight
 * into the model it wraps, so there is no closing call, and an option set later through a handle
 * still takes effect.
 */
using Tindervale.Engine.Drawing;

namespace Tindervale.Client.Debugging.Menu;

/// <summary>Hands out the tabs of the developer menu. Modules that ask for the same name share a tab.</summary>
public sealed class DebugMenuBuilder(List<DebugTabModel> tabs)
{
    public DebugTabBuilder Tab(string name, int order)
    {
        // Names are compared exactly, including case. The order counts only for whoever asks
        // first: after Tab("Battle", 10), a call of Tab("Battle", 5) returns the same tab and its
        // 5 is ignored.
        var tab = tabs.Find(t => t.Name == name);
        if (tab is null) tabs.Add(tab = new DebugTabModel(name, order));
        return new DebugTabBuilder(tab);
    }
}

public sealed class DebugTabBuilder(DebugTabModel tab)
{
    /// <summary>The section of that name as it stands, or a new one.</summary>
    public DebugSectionBuilder Section(string name, bool defaultExpanded, int order = 0)
    {
        var section = tab.Sections.Find(s => s.Name == name);
        // The key joins both names, for example "Battle.Damage", so equally named sections of
        // different tabs stay apart. Renaming either changes the key. For an existing section the
        // defaultExpanded and order passed in are ignored.
        if (section is null) tab.Sections.Add(section = new DebugSectionModel(name, $"{tab.Name}.{name}", defaultExpanded, order));
        return new DebugSectionBuilder(section);
    }
}

public sealed class DebugSectionBuilder(DebugSectionModel section)
{
    public DebugElementHandle Button(string text, Action? action, int order = 0) => Append(new DebugButtonElement(text, action, order));

    public DebugElementHandle Toggle(string text, Func<bool> getter, Action<bool> setter, int order = 0) =>
        Append(new DebugToggleElement(text, getter, setter, order));

    public DebugElementHandle Label(string text, int order = 0) => Append(new DebugLabelElement(text, null, order));

    /// <summary>Adds a label whose text is read every frame.</summary>
    public DebugElementHandle DynamicLabel(Func<string?> getter, int order = 0) => Append(new DebugLabelElement(null, getter, order));

    public DebugRowBuilder Row(int order = 0)
    {
        // The row joins the section at once, still empty, and its buttons are added to the same
        // instance afterwards.
        var row = new DebugRowElement(order);
        section.Elements.Add(row);
        return new DebugRowBuilder(row);
    }

    public DebugElementHandle Custom(Action? draw, int order = 0) => Append(new DebugCustomElement(draw, order));

    private DebugElementHandle Append(DebugElementModel element)
    {
        section.Elements.Add(element);
        return new DebugElementHandle(element);
    }
}

public sealed class DebugRowBuilder(DebugRowElement row)
{
    /// <summary>A handle for setting conditions on the whole row.</summary>
    public DebugElementHandle Handle => new(row);

    /// <summary>
    /// Returns the row builder and not a handle, so conditions can be set for the row as a whole
    /// but not for a single button.
    /// </summary>
    public DebugRowBuilder Button(string text, Action? action, int order = 0)
    {
        row.Elements.Add(new DebugButtonElement(text, action, order));
        return this;
    }

    public DebugRowBuilder Button(string text, Action? action, Color backgroundColor, int order = 0)
    {
        var button = new DebugButtonElement(text, action, order);
        button.SetBackgroundColor(backgroundColor);
        row.Elements.Add(button);
        return this;
    }
}

/// <summary>Configures an element that was just added. Options that its kind does not support are ignored.</summary>
public sealed class DebugElementHandle(DebugElementModel element)
{
    public DebugElementHandle EnabledIf(Func<bool> predicate)
    {
        // Replaces an earlier condition instead of combining with it; two conditions have to be
        // joined in one predicate.
        element.EnabledPredicate = predicate;
        return this;
    }

    public DebugElementHandle VisibleIf(Func<bool> predicate)
    {
        element.VisiblePredicate = predicate;
        return this;
    }

    public DebugElementHandle WithBackgroundColor(Color color)
    {
        if (element is DebugButtonElement button) button.SetBackgroundColor(color);
        return this;
    }

    public DebugElementHandle WithHeight(float height)
    {
        if (element is DebugLabelElement label) label.FixedHeight = height;
        return this;
    }

    public DebugElementHandle WithTextColor(Func<Color> getter)
    {
        // The getter is stored, not its result, so the colour can follow a value that changes
        // while the menu is open.
        if (element is DebugLabelElement label) label.TextColorGetter = getter;
        return this;
    }
}
