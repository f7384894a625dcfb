using System.Diagnostics.CodeAnalysis;
using Tindervale.Client.UI.Windows;

namespace Tindervale.Client.UI.ResumePrompt;

/// <summary>The player's choice in the prompt about an unfinished run.</summary>
public enum RunProgressPopupResult
{
    Continue = 0,
    Restart = 1,
}

/// <summary>Prepares the prompt to continue or restart an unfinished run.</summary>
public interface IRunProgressPrompt
{
    /// <summary>Builds the window's arguments. False if no run can be resumed; a checkpoint that no longer fits is deleted.</summary>
    bool TryBuildArgs([NotNullWhen(true)] out IWindowArgs? args);
}
