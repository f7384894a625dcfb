namespace Tindervale.Engine.Platform;

/// <summary>What a dialog about the system's clock says.</summary>
public readonly record struct TimeDialogTexts(string Title, string Message, string OpenSettings, string Exit);

/// <summary>Whether the computer sets its clock by itself, and the way to have the player turn that on.</summary>
public interface IAutomaticTime
{
    bool IsOn { get; }

    /// <summary>Shows a dialog that only its two buttons close; exactly one of the callbacks follows.</summary>
    void ShowDialog(TimeDialogTexts texts, Action openSettings, Action exit);

    void DismissDialog();

    void OpenSettings();
}
