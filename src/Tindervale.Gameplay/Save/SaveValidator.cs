using System.Diagnostics.CodeAnalysis;
using Tindervale.Gameplay.Save.Format;

namespace Tindervale.Gameplay.Save;

/// <summary>The last check of a save before it is applied. It repairs first, so in practice only null fails.</summary>
public sealed class SaveValidator
{
    public bool TryValidate([NotNullWhen(true)] SaveData? saveData, [NotNullWhen(false)] out string? error)
    {
        saveData?.EnsureInitialized();
        error = saveData switch
        {
            null => "SaveData is null.",
            { SchemaVersion: < 1 } => "SaveData.SchemaVersion must be greater than zero.",
            { Player: null } => "SaveData.Player is null.",
            { Progress: null } => "SaveData.Progress is null.",
            { Settings: null } => "SaveData.Settings is null.",
            _ => null,
        };
        return error is null;
    }
}
