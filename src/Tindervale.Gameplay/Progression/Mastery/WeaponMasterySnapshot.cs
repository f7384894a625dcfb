/*
 * Holds mastery levels and unlocked rows in dictionaries that the constructor fills and the other
 * members only read. It stores the rows as given; which of them count as unlocked is decided
 * beforehand, in WeaponMasterySnapshotBuilder. Rows are reached by weapon, then either by walking
 * the list in order or through an index from effect id to list position. Ids are trimmed both when
 * stored and when looked up, and compared ordinally, so case matters but outer spaces do not.
 */
using Tindervale.Gameplay.Core.Weapons;

namespace Tindervale.Gameplay.Progression.Mastery;

/// <summary>
/// Every weapon's mastery level and unlocked rows as they were when the run began. It never changes, so upgrades bought
/// meanwhile count from the next run on.
/// </summary>
public sealed class WeaponMasterySnapshot
{
    private readonly Dictionary<string, int> _levelByWeaponId = new(StringComparer.Ordinal);
    private readonly Dictionary<string, List<WeaponMasteryEffectRow>> _unlockedEffectsByWeaponId = new(StringComparer.Ordinal);
    /// <summary>
    /// The inner number is a position in the list stored for the same weapon. Both must come from
    /// the same rows in the same order, or TryGetUnlockedEffect would return another row.
    /// </summary>
    private readonly Dictionary<string, Dictionary<string, int>> _unlockedEffectIndexByWeaponAndEffectId = new(StringComparer.Ordinal);

    public WeaponMasterySnapshot(
        IReadOnlyDictionary<string, int>? levelByWeaponId,
        IReadOnlyDictionary<string, List<WeaponMasteryEffectRow>>? unlockedEffectsByWeaponId)
    {
        foreach (var (weaponId, level) in levelByWeaponId ?? new Dictionary<string, int>())
        {
            // Negative levels are stored as 0, so -2 reads the same as a weapon without mastery.
            if (!string.IsNullOrWhiteSpace(weaponId)) _levelByWeaponId[weaponId.Trim()] = Math.Max(0, level);
        }

        foreach (var (weaponId, rows) in unlockedEffectsByWeaponId ?? new Dictionary<string, List<WeaponMasteryEffectRow>>())
        {
            if (string.IsNullOrWhiteSpace(weaponId) || rows is null) continue;
            var indexByEffectId = new Dictionary<string, int>(StringComparer.Ordinal);
            for (var i = 0; i < rows.Count; i++)
            {
                // When an effect id repeats, the first row keeps it: ids a, b, a give a=0 and b=1.
                // The third row, like one with a blank id, can then be found only by walking the
                // list.
                if (!string.IsNullOrWhiteSpace(rows[i].effectId)) indexByEffectId.TryAdd(rows[i].effectId!.Trim(), i);
            }

            // Copying the list keeps the indexed positions valid if the caller later adds or
            // removes rows in its own.
            _unlockedEffectsByWeaponId[weaponId.Trim()] = [.. rows];
            _unlockedEffectIndexByWeaponAndEffectId[weaponId.Trim()] = indexByEffectId;
            UnlockedEffectCount += rows.Count;
        }
    }

    /// <summary>
    /// One shared instance that stands for no run: levels read as 0 and row lists as empty, so
    /// callers need no null check.
    /// </summary>
    public static WeaponMasterySnapshot Empty { get; } = new(null, null);

    public IReadOnlyDictionary<string, int> LevelsByWeaponId => _levelByWeaponId;

    public int UnlockedEffectCount { get; }

    /// <summary>Takes a snapshot of the levels alone, without rows.</summary>
    public static WeaponMasterySnapshot Capture(
        IReadOnlyList<WeaponDefinitionData?>? weaponDefinitions, WeaponMasteryLevelSource levelSource)
    {
        var levels = new Dictionary<string, int>(StringComparer.Ordinal);
        foreach (var definition in weaponDefinitions ?? [])
        {
            // The first definition with a given trimmed id decides the level; later ones do not
            // overwrite it.
            if (!string.IsNullOrWhiteSpace(definition?.weaponId))
                levels.TryAdd(definition.weaponId.Trim(), levelSource.GetMasteryLevel(definition.weaponId.Trim()));
        }

        return new WeaponMasterySnapshot(levels, null);
    }

    /// <summary>
    /// An unknown or blank id gives 0, which cannot be told apart from a known weapon at level 0.
    /// </summary>
    public int GetMasteryLevel(string? weaponId) =>
        string.IsNullOrWhiteSpace(weaponId) ? 0 : _levelByWeaponId.GetValueOrDefault(weaponId.Trim());

    /// <summary>
    /// A requirement below 1 is met even for a null or unknown weapon; with level 1, a requirement
    /// of 2 is not.
    /// </summary>
    public bool IsUnlocked(string? weaponId, int requiredLevel) => requiredLevel < 1 || GetMasteryLevel(weaponId) >= requiredLevel;

    /// <summary>Returns the weapon's unlocked rows, in the order of the database.</summary>
    public IReadOnlyList<WeaponMasteryEffectRow> GetUnlockedEffectsForWeapon(string? weaponId) =>
        !string.IsNullOrWhiteSpace(weaponId) && _unlockedEffectsByWeaponId.TryGetValue(weaponId.Trim(), out var rows)
            ? rows
            : Array.Empty<WeaponMasteryEffectRow>();

    public bool TryGetUnlockedEffect(string? weaponId, string? effectId, out WeaponMasteryEffectRow row)
    {
        row = default;
        if (string.IsNullOrWhiteSpace(weaponId) || string.IsNullOrWhiteSpace(effectId)
            || !_unlockedEffectIndexByWeaponAndEffectId.TryGetValue(weaponId.Trim(), out var indexByEffectId)
            || !indexByEffectId.TryGetValue(effectId.Trim(), out var index)) return false;
        // The constructor writes index and list together, so a hit in the index guarantees that
        // this entry exists.
        row = _unlockedEffectsByWeaponId[weaponId.Trim()][index];
        return true;
    }

    /// <summary>The weapon's first row of that type that fits; for effects that do not add up.</summary>
    public bool TryFindUnlockedEffect(
        string? weaponId, WeaponMasteryEffectType effectType, Func<WeaponMasteryEffectRow, bool> fits, out WeaponMasteryEffectRow row)
    {
        var rows = GetUnlockedEffectsForWeapon(weaponId);
        for (var i = 0; i < rows.Count; i++)
        {
            row = rows[i];
            // The type is compared first, so the predicate sees only rows of the wanted type.
            if (row.effectType == effectType && fits(row)) return true;
        }

        row = default;
        return false;
    }

    public bool IsEffectUnlocked(string? weaponId, string? effectId) => TryGetUnlockedEffect(weaponId, effectId, out _);
}
