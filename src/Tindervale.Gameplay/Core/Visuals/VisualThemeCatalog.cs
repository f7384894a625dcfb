/*
 * Holds the authored themes, each a set of templates for ground, road, backpack and enemies, and
 * finds one by its id. Loading the catalog marks the id index as stale, names unnamed themes and
 * runs OnLoaded of each theme, which replaces null members and checks the road. The index is built
 * at the first lookup after that, so themes added later are found only after the catalog's
 * OnLoaded runs again.
 */
using System.Diagnostics.CodeAnalysis;
using Tindervale.Engine.Core;
using Tindervale.Engine.Objects;
using Tindervale.Engine.Services;

namespace Tindervale.Gameplay.Core.Visuals;

/// <summary>The place where levels are played: its ground, road and backpack. What is left out looks as it does everywhere.</summary>
public sealed class VisualThemeConfig : DataAsset
{
    public string themeId = "";
    public string displayName = "";
    public List<EnemyThemePrefabOverride> enemyPrefabOverrides = [];

    /// <summary>The price on a blocked cell that can be opened.</summary>
    public Template? blockedCellLabelPrefab;

    /// <summary>The sign on a blocked cell that cannot be opened.</summary>
    public Template? unavailableBlockedCellLabelPrefab;

    public Template? backpackGridCellVisualPrefab;
    public Template? backpackWallPrefab;
    public Template? locationVisualPrefab;
    public EnemyRoadThemePrefabOverride roadPrefabOverride = new();

    public string ThemeId => themeId;
    /// <summary>
    /// Falls back to the id when the authored name is null, empty or blank.
    /// </summary>
    public string DisplayName => string.IsNullOrWhiteSpace(displayName) ? themeId : displayName;
    public IReadOnlyList<EnemyThemePrefabOverride> EnemyPrefabOverrides => enemyPrefabOverrides;
    public Template? BlockedCellLabelPrefab => blockedCellLabelPrefab;
    public Template? UnavailableBlockedCellLabelPrefab => unavailableBlockedCellLabelPrefab;
    public Template? BackpackGridCellVisualPrefab => backpackGridCellVisualPrefab;
    public Template? BackpackWallPrefab => backpackWallPrefab;
    public Template? LocationVisualPrefab => locationVisualPrefab;
    public EnemyRoadThemePrefabOverride RoadPrefabOverride => roadPrefabOverride;

    public override void OnLoaded()
    {
        // Content may leave these two members null; filling them lets readers use the properties
        // without a null check. Existing values are kept, so running this again changes nothing,
        // though it may log again.
        enemyPrefabOverrides ??= [];
        roadPrefabOverride ??= new EnemyRoadThemePrefabOverride();
        // True for a partly filled road only: 3 of the 8 tiles is an error, while 0 or 8 is
        // accepted. The tiles are left as they are, so code that uses them has to check IsComplete
        // itself.
        if (roadPrefabOverride is { IsEmpty: false, IsComplete: false })
        {
            Log.Error(
                $"VisualThemeConfig requires road prefab override to be either fully assigned or fully empty. themeId={themeId}.", this);
        }
    }
}

/// <summary>A kind of enemy that looks otherwise in a theme.</summary>
public sealed class EnemyThemePrefabOverride
{
    [Names(ContentId.Unit)] public string unitId = "";
    public Template? prefab;

    public string UnitId => unitId;
    public Template? Prefab => prefab;
}

/// <summary>The tiles of a theme's road. They count only if all of them are there.</summary>
public sealed class EnemyRoadThemePrefabOverride
{
    public Template? startPrefab;
    public Template? finishPrefab;
    public Template? horizontalPrefab;
    public Template? verticalPrefab;
    public Template? cornerUpRightPrefab;
    public Template? cornerUpLeftPrefab;
    public Template? cornerDownRightPrefab;
    public Template? cornerDownLeftPrefab;

    public Template? StartPrefab => startPrefab;
    public Template? FinishPrefab => finishPrefab;
    public Template? HorizontalPrefab => horizontalPrefab;
    public Template? VerticalPrefab => verticalPrefab;
    public Template? CornerUpRightPrefab => cornerUpRightPrefab;
    public Template? CornerUpLeftPrefab => cornerUpLeftPrefab;
    public Template? CornerDownRightPrefab => cornerDownRightPrefab;
    public Template? CornerDownLeftPrefab => cornerDownLeftPrefab;

    /// <summary>
    /// Counts tiles that are alive, not just references that are set, so a road whose templates are
    /// all gone is empty too.
    /// </summary>
    public bool IsEmpty => !Array.Exists(Tiles, tile => tile.IsAlive());

    public bool IsComplete => Array.TrueForAll(Tiles, tile => tile.IsAlive());

    /// <summary>
    /// Both checks above go through this list, so a new kind of tile must be added here or they
    /// will ignore it. It is built anew at each read and therefore follows changes to the fields.
    /// </summary>
    private Template?[] Tiles =>
    [
        startPrefab, finishPrefab, horizontalPrefab, verticalPrefab,
        cornerUpRightPrefab, cornerUpLeftPrefab, cornerDownRightPrefab, cornerDownLeftPrefab,
    ];
}

/// <summary>All themes, in the order in which developers leaf through them.</summary>
public sealed class VisualThemeCatalog : DataAsset
{
    public List<VisualThemeConfig> themes = [];

    private readonly FirstById<VisualThemeConfig> _lookup = new(theme => theme.themeId);

    public IReadOnlyList<VisualThemeConfig> Themes => themes;

    public override void OnLoaded()
    {
        // Drops nothing yet; the old index is replaced at the next lookup.
        _lookup.Renew();
        foreach (var theme in themes ?? [])
        {
            // Null entries stay in the list, so code that walks the themes must expect them.
            // Lookups skip them.
            if (theme is null) continue;
            // An authored name wins; the id only fills a gap.
            if (theme.Name.Length == 0) theme.Name = theme.themeId ?? "";
            // Makes a theme ready even if nothing else has loaded it by itself.
            theme.OnLoaded();
        }
    }

    /// <summary>
    /// The id is matched case-sensitively. A blank or unknown id gives false and a null theme, and
    /// of two themes with one id the earlier is returned.
    /// </summary>
    public bool TryGetTheme(string? themeId, [NotNullWhen(true)] out VisualThemeConfig? theme) =>
        _lookup.TryGet(themeId, themes, out theme);
}
