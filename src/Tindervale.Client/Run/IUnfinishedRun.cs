using System.Diagnostics.CodeAnalysis;
using Tindervale.Client.Windows;

namespace Tindervale.Client.Run;

/// <summary>The player's answer when he is asked about a run that he left in its middle.</summary>
public enum RunProgressPopupResult
{
    Continue = 0,
    Restart = 1,
}

/// <summary>The run that the player left in its middle, as the menu asks about it.</summary>
public interface IUnfinishedRun
{
    /// <summary>Makes what the question is asked with. False if there is no run that can go on.</summary>
    bool TryBuildPromptArgs([NotNullWhen(true)] out IWindowArgs? args);

    /// <summary>Tells which level it is, and of which game: "main" or an activity.</summary>
    bool TryGetLevel([NotNullWhen(true)] out string? levelSourceId, out int levelIndex);

    void Clear();
}
