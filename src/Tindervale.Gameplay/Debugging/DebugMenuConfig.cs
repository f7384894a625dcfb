namespace Tindervale.Gameplay.Debugging;

/// <summary>What the developer menu remembers between launches, apart from the player's save.</summary>
public sealed class DebugMenuConfig
{
    public bool EnabledByDefault;

    /// <summary>The name of a <see cref="DebugLogLevel"/>.</summary>
    public string? LoggingLevel = nameof(DebugLogLevel.None);

    public int SelectedTabIndex;

    public List<DebugSectionExpansionState>? SectionExpansionStates = [];

    /// <summary>Returns a section's saved open state, or null if it was never toggled.</summary>
    public bool? FindExpanded(string key) => Find(key)?.IsExpanded;

    public void SetExpanded(string key, bool isExpanded)
    {
        if (Find(key) is { } known) known.IsExpanded = isExpanded;
        else (SectionExpansionStates ??= []).Add(new DebugSectionExpansionState { Key = key, IsExpanded = isExpanded });
    }

    // A file edited by hand may hold anything.
    private DebugSectionExpansionState? Find(string key) => SectionExpansionStates?.Find(state => state?.Key == key);
}

public sealed class DebugSectionExpansionState
{
    public string Key = "";
    public bool IsExpanded;
}
