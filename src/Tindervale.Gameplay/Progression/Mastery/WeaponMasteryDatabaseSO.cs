/*
 * Keeps the authored rows in one list and finds them by weapon id, or by weapon id and effect id.
 * OnLoaded and ReplaceEffects only mark the lookups as out of date, and the next query rebuilds
 * both in a single pass. Change rows through ReplaceEffects: an edit made directly to the list
 * after a query does not set that mark.
 */
using Tindervale.Engine.Services;

namespace Tindervale.Gameplay.Progression.Mastery;

/// <summary>All authored mastery rows. Runs read them once, at their start.</summary>
public sealed class WeaponMasteryDatabaseSO : DataAsset
{
    public const string DefaultAssetPath = "Assets/_Project/Configs/Weapons/Mastery/WeaponMasteryDatabase.asset";
    public const string DefaultGeneratedJsonPath = "Assets/_Project/Configs/Generated/weapon_mastery.generated.json";
    public const string DefaultSeedXlsxPath = "Assets/_Project/Configs/Weapons/Mastery/WeaponMasterySeed.xlsx";
    public const string DefaultSourceAction = "Mastery";

    // Where the rows are imported from and kept; no rule reads these.
    public string sourceAction = DefaultSourceAction;
    public string sourceDocumentUrl = "";
    public string generatedJsonPath = DefaultGeneratedJsonPath;

    public List<WeaponMasteryEffectRow> effects = [];

    /// <summary>
    /// Keys are trimmed ids compared by exact case, while the id asked for is not trimmed, so
    /// callers must pass it without blanks around it.
    /// </summary>
    private readonly Dictionary<string, List<WeaponMasteryEffectRow>> _effectsByWeaponId = new(StringComparer.Ordinal);
    /// <summary>
    /// Holds positions in the effects list rather than rows, so they are valid only for the list
    /// they were built from.
    /// </summary>
    private readonly Dictionary<string, Dictionary<string, int>> _effectIndexByWeaponAndEffectId = new(StringComparer.Ordinal);
    [NonSerialized] private bool _isLookupDirty = true;

    /// <summary>
    /// Replaces a null list by an empty one. The methods below read this property before they index
    /// the field directly.
    /// </summary>
    public IReadOnlyList<WeaponMasteryEffectRow> Effects => effects ??= [];

    public string GeneratedJsonPath => string.IsNullOrWhiteSpace(generatedJsonPath) ? DefaultGeneratedJsonPath : generatedJsonPath;

    public override void OnLoaded() => _isLookupDirty = true;

    /// <summary>The weapon's rows, those switched off included, in the order of the table.</summary>
    public IReadOnlyList<WeaponMasteryEffectRow> GetEffectsForWeapon(string? weaponId)
    {
        RebuildLookupsIfNeeded();
        return !string.IsNullOrWhiteSpace(weaponId) && _effectsByWeaponId.TryGetValue(weaponId, out var rows) ? rows : [];
    }

    /// <summary>Finds a weapon's row by its effect id; of duplicates, the first.</summary>
    public bool TryGetEffect(string? weaponId, string? effectId, out WeaponMasteryEffectRow row)
    {
        RebuildLookupsIfNeeded();
        row = default;
        if (string.IsNullOrWhiteSpace(weaponId) || string.IsNullOrWhiteSpace(effectId)) return false;
        if (!_effectIndexByWeaponAndEffectId.TryGetValue(weaponId, out var indexByEffectId)) return false;
        // The second test covers a list that has become shorter since the positions were stored.
        if (!indexByEffectId.TryGetValue(effectId, out var index) || index >= Effects.Count) return false;
        row = effects[index];
        return true;
    }

    public void ReplaceEffects(IEnumerable<WeaponMasteryEffectRow>? rows)
    {
        // Copies the rows into a new list, so later changes to the caller's collection do not
        // reach the table. Null empties it.
        effects = [.. rows ?? []];
        _isLookupDirty = true;
    }

    private void RebuildLookupsIfNeeded()
    {
        if (!_isLookupDirty) return;
        _effectsByWeaponId.Clear();
        _effectIndexByWeaponAndEffectId.Clear();
        for (var i = 0; i < Effects.Count; i++)
        {
            var row = effects[i];
            // Such a row stays in Effects but cannot be found by either lookup.
            if (string.IsNullOrWhiteSpace(row.weaponId)) continue;
            var weaponId = row.weaponId.Trim();
            if (!_effectsByWeaponId.TryGetValue(weaponId, out var rows))
            {
                _effectsByWeaponId[weaponId] = rows = [];
                _effectIndexByWeaponAndEffectId[weaponId] = new Dictionary<string, int>(StringComparer.Ordinal);
            }

            rows.Add(row);
            if (!string.IsNullOrWhiteSpace(row.effectId))
                _effectIndexByWeaponAndEffectId[weaponId].TryAdd(row.effectId.Trim(), i);
        }

        _isLookupDirty = false;
    }
}
