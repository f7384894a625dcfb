/*
 * Turns weapon ids into a WeaponMasterySnapshot. Both Build overloads end in the one that takes
 * ids: it asks the level source for each weapon's level, filters the database rows through
 * IsRowUnlocked and hands both results to the snapshot.
 */
using Tindervale.Gameplay.Core.Weapons;

namespace Tindervale.Gameplay.Progression.Mastery;

/// <summary>Builds the snapshot of what the player has unlocked. Without a database there are levels but no rows.</summary>
public sealed class WeaponMasterySnapshotBuilder(WeaponMasteryDatabaseSO? database, WeaponMasteryLevelSource? levelSource = null)
{
    private readonly WeaponMasteryLevelSource _levelSource = levelSource ?? new WeaponMasteryLevelSource();

    /// <summary>
    /// An unlock level of 0 or less keeps a row shut at any mastery level; one of 3 opens it at 3
    /// and above.
    /// </summary>
    public static bool IsRowUnlocked(in WeaponMasteryEffectRow row, int masteryLevel) =>
        row.enabled && row.effectType != WeaponMasteryEffectType.Unknown && !string.IsNullOrWhiteSpace(row.effectId)
        && row.unlockLevel > 0 && masteryLevel >= row.unlockLevel;

    public WeaponMasterySnapshot Build(IReadOnlyList<WeaponDefinitionData?>? weaponDefinitions) =>
        Build((weaponDefinitions ?? []).Select(definition => definition?.weaponId));

    public WeaponMasterySnapshot Build(IEnumerable<string?>? weaponIds)
    {
        var levels = new Dictionary<string, int>(StringComparer.Ordinal);
        var unlockedRows = new Dictionary<string, List<WeaponMasteryEffectRow>>(StringComparer.Ordinal);
        foreach (var weaponId in weaponIds ?? [])
        {
            if (string.IsNullOrWhiteSpace(weaponId)) continue;
            var id = weaponId.Trim();
            if (levels.ContainsKey(id)) continue;
            var level = levels[id] = _levelSource.GetMasteryLevel(id);
            List<WeaponMasteryEffectRow> rows = [.. (database?.GetEffectsForWeapon(id) ?? []).Where(row => IsRowUnlocked(row, level))];
            // A weapon without open rows still has its level recorded; the snapshot answers with
            // an empty list for it.
            if (rows.Count > 0) unlockedRows[id] = rows;
        }

        return new WeaponMasterySnapshot(levels, unlockedRows);
    }
}
