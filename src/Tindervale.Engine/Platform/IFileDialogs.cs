namespace Tindervale.Engine.Platform;

public enum FileOutcome
{
    Completed,
    Cancelled,
    Failed,
}

/// <summary>The end of a file dialog: the file that was chosen, or what went wrong.</summary>
public readonly record struct FileAnswer(FileOutcome Outcome, string Text);

/// <summary>The system's dialogs for files outside the game's own folder. Each request gets exactly one result.</summary>
public interface IFileDialogs
{
    /// <summary>Lets the player store a copy of a file; the dialog starts at the place chosen <paramref name="last"/> time.</summary>
    Task<FileAnswer> SaveCopyAsync(string source, string name, string last);

    /// <summary>Copies a file of the player's choice to <paramref name="target"/>.</summary>
    Task<FileAnswer> PickIntoAsync(string target, string last);
}
