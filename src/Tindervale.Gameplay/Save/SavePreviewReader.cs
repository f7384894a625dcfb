/*
 * Finds the tutorial step in the first source that has one: the primary file, its backup, then the
 * preferences of older saves. A stored step goes through the same step migration that
 * SaveMigrationService uses, so the first scene and the later load follow one rule.
 */
using Tindervale.Engine.Services;
using Tindervale.Gameplay.Save.Format;
using Tindervale.Gameplay.Save.Player;

namespace Tindervale.Gameplay.Save;

/// <summary>
/// Reads the saved tutorial step before anything is loaded, since it decides which scene comes first. Writes nothing.
/// </summary>
public sealed class SavePreviewReader
{
    private readonly FileSaveStorage _storage = new();
    private readonly JsonSaveSerializer _serializer = new();

    public GameplayTutorialStepType LoadTutorialStepOrDefault()
    {
        if (Read() is { } saveData)
        {
            saveData.EnsureInitialized();
            return GameplayTutorialStepMigration.Migrate(
                saveData.Progress.TutorialStep,
                saveData.SchemaVersion,
                saveData.Progress.CurrentLevelIndex,
                saveData.Progress.HasUsedBackpackToShopDrag);
        }

        // Reached only if neither file gave a document. The key is checked first because GetInt
        // alone cannot tell a missing step from a stored one.
        if (!Preferences.HasKey(LegacyPreferenceSaveMigration.TutorialStepKey)) return GameplayTutorialStepType.Default;
        return GameplayTutorialStepMigration.Migrate(
            Preferences.GetInt(LegacyPreferenceSaveMigration.TutorialStepKey),
            LegacyPreferenceSaveMigration.TutorialStepSchemaVersion,
            Preferences.GetInt(LegacyPreferenceSaveMigration.CurrentLevelIndexKey),
            Preferences.GetInt(LegacyPreferenceSaveMigration.BackpackToShopDragUsedKey) != 0);
    }

    private SaveData? Read()
    {
        // The backup is tried when the primary cannot be read and also when its text cannot be
        // parsed.
        if (_storage.TryReadPrimary(out var json) && _serializer.TryDeserialize(json, out var saveData)) return saveData;
        return _storage.TryReadBackup(out json) && _serializer.TryDeserialize(json, out saveData) ? saveData : null;
    }
}
