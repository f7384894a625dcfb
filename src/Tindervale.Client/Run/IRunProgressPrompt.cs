using System.Diagnostics.CodeAnalysis;
using Tindervale.Client.Windows;

namespace Tindervale.Client.Run;

/// <summary>The player's answer when he is asked about a run that he left in its middle.</summary>
public enum RunProgressPopupResult
{
    Continue = 0,
    Restart = 1,
}

/// <summary>Prepares that question.</summary>
public interface IRunProgressPrompt
{
    /// <summary>Makes what the window is opened with. False if there is no run that can go on; one that no longer fits is dropped.</summary>
    bool TryBuildArgs([NotNullWhen(true)] out IWindowArgs? args);
}
