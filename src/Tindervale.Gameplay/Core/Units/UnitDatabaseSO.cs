/*
 * Gathers the records of the authored unit assets into one table and checks it. The table is built
 * lazily: loading only sets a dirty flag, and the next TryGetDatabase refills the array inside a
 * single reused UnitTypeDatabaseData, then validates it on each call. The records are shared with
 * the assets, so an edit to a definition shows at once, while a change to the list of assets after
 * a build shows only after OnLoaded runs again.
 */
using Tindervale.Engine.Core;
using Tindervale.Engine.Services;

namespace Tindervale.Gameplay.Core.Units;

/// <summary>All authored kinds of enemies.</summary>
public sealed class UnitDatabaseSO : DataAsset
{
    public const string DefaultGeneratedJsonPath = "data/unit_types.generated.json";
    public const string DefaultUnitConfigFolderPath = "data/units";

    // Where the unit table is imported from and kept; see the table import.
    public string sourceAction = "Units";
    public string sourceDocumentUrl = "";
    public string generatedJsonPath = DefaultGeneratedJsonPath;
    public string unitConfigFolderPath = DefaultUnitConfigFolderPath;

    public List<UnitConfigSO> units = [];

    private readonly UnitTypeDatabaseData _runtimeDatabase = new();
    [NonSerialized] private bool _isRuntimeDatabaseDirty = true;

    public string GeneratedJsonPath => string.IsNullOrWhiteSpace(generatedJsonPath) ? DefaultGeneratedJsonPath : generatedJsonPath;

    public IReadOnlyList<UnitConfigSO> Units => units;

    public static bool ValidateDatabase(UnitTypeDatabaseData? database, out string? error)
    {
        error = FindFault(database);
        return error is null;
    }

    public override void OnLoaded() => _isRuntimeDatabaseDirty = true;

    /// <summary>Always outputs the database; returns false with an error text when it fails validation.</summary>
    public bool TryGetDatabase(out UnitTypeDatabaseData database, out string? error)
    {
        RebuildRuntimeDatabaseIfNeeded();
        database = _runtimeDatabase;
        return ValidateDatabase(database, out error);
    }

    public bool ValidateDatabase(out string? error) => TryGetDatabase(out _, out error);

    private static string? FindFault(UnitTypeDatabaseData? database)
    {
        // A null database, a null array and an empty array all give this same text. The checks
        // stop at the first fault, so one call reports one problem.
        if (database?.units is not { Length: > 0 } units) return "UnitDatabaseSO has no unit definitions.";
        var ids = new HashSet<string>(StringComparer.Ordinal);
        // The index counts built records, not authored assets: with a null asset first and a blank
        // id in the third, the message says index 1.
        for (var i = 0; i < units.Length; i++)
        {
            if (units[i] is not { } unit) return FormattableString.Invariant($"UnitDatabaseSO has null unit definition at index {i}.");
            if (string.IsNullOrWhiteSpace(unit.unitId))
                return FormattableString.Invariant($"UnitDatabaseSO has unit definition with empty unitId at index {i}.");
            if (!ids.Add(unit.unitId)) return $"UnitDatabaseSO has duplicate unitId '{unit.unitId}'.";
        }

        return null;
    }

    private void RebuildRuntimeDatabaseIfNeeded()
    {
        if (!_isRuntimeDatabaseDirty) return;
        // Null assets, assets that are not alive and null definitions are dropped without a
        // message. A null list becomes an empty array, which validation then rejects.
        _runtimeDatabase.units = units is null
            ? []
            : [.. units.Where(u => u.IsAlive() && u.definition is not null).Select(u => u.definition)];
        _isRuntimeDatabaseDirty = false;
    }
}
