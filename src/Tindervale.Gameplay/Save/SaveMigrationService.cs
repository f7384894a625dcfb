/*
 * Updates a loaded document in steps: legacy offers, tutorial step, schema number, then weapons.
 * Each step reports whether it changed something, and the result combines these reports. The steps
 * that depend on age use the version read at the start, since the number in the document is
 * overwritten on the way.
 */
using Tindervale.Engine.Core;
using Tindervale.Gameplay.Core.Weapons;
using Tindervale.Gameplay.Save.Format;

namespace Tindervale.Gameplay.Save;

/// <summary>The document that was migrated, and whether that changed anything.</summary>
public readonly record struct SaveMigrationResult(SaveData SaveData, bool Changed);

/// <summary>Brings a loaded document to the current schema and to the weapons that exist today.</summary>
public sealed class SaveMigrationService(WeaponDatabaseSO? weaponDatabase = null)
{
    private const int OfferRecordsSchemaVersion = 6;

    /// <summary>Migrates the given document in place.</summary>
    public SaveMigrationResult Migrate(SaveData? saveData)
    {
        saveData ??= new SaveData();
        var sourceVersion = saveData.SchemaVersion;
        saveData.EnsureInitialized();

        var changed = false;
        // Version 5 still runs this step and version 6 skips it. The |= operator always evaluates
        // its right side; a short-circuiting || would skip later steps once something had changed.
        if (sourceVersion < OfferRecordsSchemaVersion) changed |= LegacyOfferFieldMigration.Migrate(saveData);
        changed |= MigrateTutorialStep(saveData.Progress, sourceVersion);
        // Compared before the stamp below, after which the two would always be equal.
        changed |= saveData.SchemaVersion != SaveData.CurrentSchemaVersion;
        saveData.SchemaVersion = SaveData.CurrentSchemaVersion;
        // Runs whatever the version, because the set of weapons can change without a new schema.
        changed |= new WeaponSaveMigration(GetKnownWeapons()).Migrate(saveData);
        return new SaveMigrationResult(saveData, changed);
    }

    private static bool MigrateTutorialStep(ProgressSaveDto progress, int sourceVersion)
    {
        var step = (int)GameplayTutorialStepMigration.Migrate(
            progress.TutorialStep, sourceVersion, progress.CurrentLevelIndex, progress.HasUsedBackpackToShopDrag);
        if (step == progress.TutorialStep) return false;
        progress.TutorialStep = step;
        return true;
    }

    /// <summary>
    /// Null means that no weapon list could be obtained, which differs from an empty list.
    /// </summary>
    private WeaponDefinitionData[]? GetKnownWeapons() =>
        weaponDatabase.IsAlive() && weaponDatabase.TryGetDatabase(out var database, out _) ? database.weapons : null;
}
