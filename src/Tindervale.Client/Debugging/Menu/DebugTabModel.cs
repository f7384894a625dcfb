namespace Tindervale.Client.Debugging.Menu;

public sealed class DebugTabModel(string name, int order)
{
    public string Name { get; } = name;

    /// <summary>Its place among the tabs; equal ones keep the order in which they were made.</summary>
    public int Order { get; } = order;

    public List<DebugSectionModel> Sections { get; } = new(8);
}

/// <summary>A part of a tab that can be folded away. Sections and elements stand in the order in which they were added.</summary>
public sealed class DebugSectionModel(string name, string persistenceKey, bool isExpanded, int order)
{
    public string Name { get; } = name;

    /// <summary>Under this key the menu remembers whether the section is open.</summary>
    public string PersistenceKey { get; } = string.IsNullOrWhiteSpace(persistenceKey) ? name : persistenceKey;

    public int Order { get; } = order;

    public bool IsExpanded { get; set; } = isExpanded;

    public List<DebugElementModel> Elements { get; } = new(16);
}
