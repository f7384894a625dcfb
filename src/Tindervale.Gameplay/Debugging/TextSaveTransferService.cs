using System.Globalization;
using Tindervale.Engine.Core;
using Tindervale.Engine.Platform;
using Tindervale.Engine.Services;
using Tindervale.Engine.Tasks;
using Tindervale.Gameplay.Save;

namespace Tindervale.Gameplay.Debugging;

/// <summary>
/// Moves the player's save between computers as a text file. An imported save is checked, takes the place of the present one
/// and is loaded by the next launch, so the game ends.
/// </summary>
public sealed class TextSaveTransferService(SaveService saveService)
{
    public const string ExportLastUriPrefsKey = "Debug.TextSaves.ExportLastUri";
    public const string ImportLastUriPrefsKey = "Debug.TextSaves.ImportLastUri";
    public const string ImportedSaveFileName = "save.json.import";

    private const string SaveFileName = "save.json";

    private bool _isOperationInProgress;

    /// <summary>Lets the developer store a copy of the save. Nothing happens while another transfer is under way.</summary>
    public void Export() => Start(ExportAsync);

    /// <summary>Lets the developer pick a save for the game to go on with.</summary>
    public void Import() => Start(ImportAsync);

    private static void Remember(string key, string? uri)
    {
        Preferences.SetString(key, uri ?? "");
        Preferences.Save();
    }

    /// <summary>Returns whether the dialog completed; a cancellation or failure is logged.</summary>
    private static bool IsCompleted(FileAnswer answer)
    {
        if (answer.Outcome == FileOutcome.Cancelled) Log.Info($"Text save {answer.Text} was cancelled.");
        if (answer.Outcome == FileOutcome.Failed) Log.Error("Text save transfer failed: " + answer.Text);
        return answer.Outcome == FileOutcome.Completed;
    }

    private static void DeleteImportedFile()
    {
        try
        {
            if (FileStore.Exists(ImportedSaveFileName)) FileStore.Delete(ImportedSaveFileName);
        }
        catch (Exception e)
        {
            Log.Exception(e);
        }
    }

    private void Start(Func<Task> transfer)
    {
        if (_isOperationInProgress) return;
        _isOperationInProgress = true;
        RunAsync(transfer).Forget(this);
    }

    private async Task RunAsync(Func<Task> transfer)
    {
        try
        {
            await transfer();
        }
        catch (Exception e)
        {
            Log.Exception(e, this);
        }
        finally
        {
            _isOperationInProgress = false;
        }
    }

    private async Task ExportAsync()
    {
        await saveService.ForceSaveAsync();
        var name = $"Tindervale_save_{Clock.UtcNow.ToString("yyyyMMdd_HHmmss", CultureInfo.InvariantCulture)}.json";
        var answer = await Machine.Dialogs.SaveCopyAsync(SaveFileName, name, Preferences.GetString(ExportLastUriPrefsKey));
        if (!IsCompleted(answer)) return;
        Remember(ExportLastUriPrefsKey, answer.Text);
        Log.Info("Text save export completed.");
    }

    private async Task ImportAsync()
    {
        var answer = await Machine.Dialogs.PickIntoAsync(ImportedSaveFileName, Preferences.GetString(ImportLastUriPrefsKey));
        if (!IsCompleted(answer)) return;
        Remember(ImportLastUriPrefsKey, answer.Text);
        if (await saveService.ImportExternalSaveAsync(FileStore.PathOf(ImportedSaveFileName)))
        {
            // The interrupted run belongs to the save that was replaced. Resumed, it would lift the imported one to its level.
            ProjectSaveFilesUtility.TryDeleteFile(ProjectSaveFilesUtility.RunProgressSaveFileName);
            Machine.Device.Quit();
            return;
        }

        Log.Error("Text save import failed: the selected file is not a valid save.");
        DeleteImportedFile();
    }
}
