/*
 * Gathers the definitions of the listed weapon assets into one WeaponDatabaseData and validates it
 * before use. TryGetDatabase is the way in: it rebuilds the runtime database if it is marked
 * dirty, then checks it with FindFault. The database object stays the same across rebuilds and
 * only its array is replaced, so holders of it see the new weapons. After changing the list,
 * OnLoaded must run again before the change shows.
 */
using Tindervale.Engine.Core;
using Tindervale.Engine.Services;

namespace Tindervale.Gameplay.Core.Weapons;

/// <summary>All authored weapons, and the look-up that runs use.</summary>
public sealed class WeaponDatabaseSO : DataAsset
{
    public const string DefaultGeneratedJsonPath = "data/weapons.generated.json";
    public const string DefaultWeaponConfigFolderPath = "data/weapons";

    // Where the weapon tables are imported from and kept; see the table import.
    public string sourceAction = "WeaponsData";
    public string progressionSourceAction = "WeaponsProgression";
    public string sourceDocumentUrl = "";
    public string progressionSourceDocumentUrl = "";
    public string generatedJsonPath = DefaultGeneratedJsonPath;
    public string weaponConfigFolderPath = DefaultWeaponConfigFolderPath;

    public List<WeaponConfigSO> weapons = [];

    private readonly WeaponDatabaseData _runtimeDatabase = new();
    /// <summary>
    /// True from the start, so the first request builds the database even if OnLoaded has not run.
    /// </summary>
    [NonSerialized] private bool _isRuntimeDatabaseDirty = true;

    public string GeneratedJsonPath => string.IsNullOrWhiteSpace(generatedJsonPath) ? DefaultGeneratedJsonPath : generatedJsonPath;

    public IReadOnlyList<WeaponConfigSO> Weapons => weapons;

    /// <summary>
    /// Checks any given database without rebuilding one; the overload without a database checks
    /// this asset's own.
    /// </summary>
    public static bool ValidateDatabase(WeaponDatabaseData? database, out string? error)
    {
        error = FindFault(database);
        return error is null;
    }

    public override void OnLoaded() => _isRuntimeDatabaseDirty = true;

    /// <summary>Always outputs the database; returns false with an error text when it fails validation.</summary>
    public bool TryGetDatabase(out WeaponDatabaseData database, out string? error)
    {
        RebuildRuntimeDatabaseIfNeeded();
        database = _runtimeDatabase;
        return ValidateDatabase(database, out error);
    }

    public bool ValidateDatabase(out string? error) => TryGetDatabase(out _, out error);

    /// <summary>
    /// Returns the first fault found, or null. Tiers need only exist here; their numbering and
    /// stats are checked by WeaponConfigSO.
    /// </summary>
    private static string? FindFault(WeaponDatabaseData? database)
    {
        if (database?.weapons is not { Length: > 0 } weapons) return "WeaponDatabaseSO has no weapon definitions.";
        var ids = new HashSet<string>(StringComparer.Ordinal);
        // The index in the messages is that of the built array. Assets left out in the rebuild
        // shift it, so it can be lower than the position in the asset's list.
        for (var i = 0; i < weapons.Length; i++)
        {
            if (weapons[i] is not { } weapon)
                return FormattableString.Invariant($"WeaponDatabaseSO has null weapon definition at index {i}.");
            if (string.IsNullOrWhiteSpace(weapon.weaponId))
                return FormattableString.Invariant($"WeaponDatabaseSO has weapon definition with empty weaponId at index {i}.");
            // Ids are compared by exact case, as in FindWeaponDefinition, which returns the first
            // match and would never reach a second weapon of the same id.
            if (!ids.Add(weapon.weaponId)) return $"WeaponDatabaseSO has duplicate weaponId '{weapon.weaponId}'.";
            if (weapon.tiers is not { Length: > 0 }) return $"WeaponDatabaseSO weaponId '{weapon.weaponId}' has no tiers.";
        }

        return null;
    }

    private void RebuildRuntimeDatabaseIfNeeded()
    {
        if (!_isRuntimeDatabaseDirty) return;
        // Assets that are not alive or lack a definition are left out silently. The definitions
        // themselves are shared, so an edit inside one shows without a rebuild.
        _runtimeDatabase.weapons = weapons is null
            ? []
            : [.. weapons.Where(w => w.IsAlive() && w.definition is not null).Select(w => w.definition)];
        _isRuntimeDatabaseDirty = false;
    }
}
