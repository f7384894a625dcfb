/*
 * Keeps the authored layouts as a list and finds them by id through a dictionary built from it.
 * The dictionary is rebuilt on load, after an import through ApplyParsedLayouts, and on a lookup
 * that finds it empty while the list is not. Each rebuild also warns about levels that name an
 * unknown layout. Bad entries are logged and left out of the lookup but stay in the list.
 */
using System.Diagnostics.CodeAnalysis;
using Tindervale.Engine.Core;
using Tindervale.Engine.Services;

namespace Tindervale.Gameplay.Core.Levels;

/// <summary>All fields that levels are played on.</summary>
public sealed partial class LayoutDatabaseSO : DataAsset
{
    public List<FieldLayoutConfigData> layouts = [];

    /// <summary>The layout that <see cref="InspectLayout"/> shows.</summary>
    public string inspectFieldLayoutId = "";

    /// <summary>Used only to check that the layout of every level exists.</summary>
    public LevelDatabaseSO? levelDatabase;

    /// <summary>
    /// Derived from layouts and compared by exact case. Editing the list directly does not update
    /// it.
    /// </summary>
    private readonly Dictionary<string, FieldLayoutConfigData> _layoutsById = new(StringComparer.Ordinal);

    public IReadOnlyList<FieldLayoutConfigData> Layouts => layouts;

    public FieldLayoutConfigData? InspectLayout => TryGetLayout(inspectFieldLayoutId, out var layout) ? layout : null;

    public IReadOnlyList<LayoutSummary> LayoutSummaries =>
        layouts is null ? [] : [.. layouts.Where(l => l is not null).Select(LayoutSummary.Of)];

    public override void OnLoaded() => RebuildRuntimeLookup();

    public bool TryGetLayout(string? fieldLayoutId, [NotNullWhen(true)] out FieldLayoutConfigData? layout)
    {
        // Covers a lookup made before OnLoaded has run.
        if (_layoutsById.Count == 0 && layouts is { Count: > 0 }) RebuildRuntimeLookup();
        layout = null;
        return !string.IsNullOrEmpty(fieldLayoutId) && _layoutsById.TryGetValue(fieldLayoutId, out layout);
    }

    /// <summary>
    /// Takes over the given list itself, not a copy, so the caller should not go on changing it.
    /// </summary>
    public void ApplyParsedLayouts(List<FieldLayoutConfigData> parsedLayouts)
    {
        layouts = parsedLayouts;
        RebuildRuntimeLookup();
    }

    private void RebuildRuntimeLookup()
    {
        _layoutsById.Clear();
        for (var i = 0; i < (layouts?.Count ?? 0); i++)
        {
            // Null entries are passed over without a log line.
            if (layouts![i] is not { } layout) continue;
            if (string.IsNullOrWhiteSpace(layout.fieldLayoutId))
            {
                Log.Warning(FormattableString.Invariant($"LayoutDatabaseSO skipped layout with empty fieldLayoutId at index {i}."), this);
                continue;
            }

            // Done before the duplicate test, so a rejected duplicate gets its empty array too.
            layout.availableWeaponIds ??= [];
            if (!_layoutsById.TryAdd(layout.fieldLayoutId, layout))
                Log.Warning($"LayoutDatabaseSO found duplicate fieldLayoutId '{layout.fieldLayoutId}'. Keeping the first entry.", this);
        }

        // Must follow the loop: against a half-filled dictionary, levels with valid layouts would
        // be reported as missing.
        CheckLevelReferences();
    }

    private void CheckLevelReferences()
    {
        // The level database is optional; without it the check is skipped.
        if (!levelDatabase.IsAlive() || levelDatabase.levels is null) return;
        foreach (var level in levelDatabase.levels)
        {
            // A level with a blank layout id is not reported here, only one whose id finds
            // nothing.
            if (level is null || string.IsNullOrWhiteSpace(level.fieldLayoutId) || _layoutsById.ContainsKey(level.fieldLayoutId)) continue;
            Log.Warning(
                $"LayoutDatabaseSO is missing fieldLayoutId '{level.fieldLayoutId}' referenced by levelId '{level.levelId}'.", this);
        }
    }
}

/// <summary>One line of the layout list for authors.</summary>
public readonly record struct LayoutSummary(
    string FieldLayoutId,
    int Width,
    int Height,
    int PathCount,
    int BlockedBackpackCellsCount,
    int UnavailableBackpackCellsCount,
    int AvailableWeaponIdsCount)
{
    /// <summary>
    /// Null arrays count as 0. The layout itself must not be null, which LayoutSummaries ensures by
    /// filtering.
    /// </summary>
    public static LayoutSummary Of(FieldLayoutConfigData layout) => new(
        layout.fieldLayoutId,
        layout.size.width,
        layout.size.height,
        layout.path?.Length ?? 0,
        layout.blockedBackpackCells?.Length ?? 0,
        layout.unavailableBackpackCells?.Length ?? 0,
        layout.availableWeaponIds?.Length ?? 0);
}
