using Tindervale.Engine.Core;
using Tindervale.Engine.Platform;
using Tindervale.Engine.Services;
using Tindervale.Gameplay.Core.Localization;

namespace Tindervale.Gameplay.Core.Timing;

/// <summary>
/// Asks the system whether its clock sets itself, and the player to turn that on. Players can change it on phones; computers always
/// report it as on. A failed query counts as off, a failed dialog as a request to quit.
/// </summary>
public sealed class AndroidAutoTimeService
{
    private const string DialogTitleFallback = "Automatic date and time required";
    private const string DialogMessageFallback =
        "Enable automatic date and time in system settings to receive rewards correctly.";
    private const string OpenSettingsButtonTextFallback = "Open settings";
    private const string ExitButtonTextFallback = "Exit";

    private volatile bool _isDialogVisible;

    public bool IsAutoTimeEnabled()
    {
        try
        {
            return Machine.AutomaticTime.IsOn;
        }
        catch (Exception e)
        {
            Log.Exception(e);
            return false;
        }
    }

    /// <summary>
    /// Shows a dialog that the player can close only with its two buttons; each calls its callback, possibly on another thread.
    /// Does nothing while a dialog is open already.
    /// </summary>
    public void ShowAutoTimeRequiredDialog(Action openSettingsCallback, Action quitCallback)
    {
        if (_isDialogVisible) return;
        _isDialogVisible = true;
        try
        {
            Machine.AutomaticTime.ShowDialog(CreateTexts(), () => Close(openSettingsCallback), () => Close(quitCallback));
        }
        catch (Exception e)
        {
            Log.Exception(e);
            DismissAutoTimeRequiredDialog();
            quitCallback();
        }

        void Close(Action answer)
        {
            _isDialogVisible = false;
            answer();
        }
    }

    public void DismissAutoTimeRequiredDialog()
    {
        if (!_isDialogVisible) return;
        _isDialogVisible = false;
        Log.Guard(Machine.AutomaticTime.DismissDialog);
    }

    public void OpenDateTimeSettings() => Log.Guard(Machine.AutomaticTime.OpenSettings);

    /// <summary>The dialog may come before any text is loaded.</summary>
    private static TimeDialogTexts CreateTexts()
    {
        GameLocalization.Initialize();
        return new TimeDialogTexts(
            GetText(LocalizationKeys.Common.DIALOG_TITLE, DialogTitleFallback),
            GetText(LocalizationKeys.Common.DIALOG_MESSAGE, DialogMessageFallback),
            GetText(LocalizationKeys.Common.OPEN_SETTINGS, OpenSettingsButtonTextFallback),
            GetText(LocalizationKeys.Common.EXIT, ExitButtonTextFallback));
    }

    private static string GetText(LocalizationTerm term, string fallback)
    {
        var text = TermTable.Translate(GameLocalization.GetTermWithGroup(term.Key, term.Group));
        return string.IsNullOrWhiteSpace(text) ? fallback : text;
    }
}
