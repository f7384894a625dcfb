/*
 * Builds the road from a level's path and passes battle events on to the animators of its end
 * pieces. Rebuild clears the old road, has the ground hide its plants on the new one, then lets
 * Classify choose a tile for a cell and Lay create it; LayEnd adds a piece on the first and last
 * cell inside the field. SetActiveTheme just swaps the tile set, so it shows at the next Rebuild.
 * After Clear, the phase and Play methods have nothing to act on.
 */
using Tindervale.Engine.Core;
using Tindervale.Engine.Motion;
using Tindervale.Engine.Objects;
using Tindervale.Gameplay.Core;
using Tindervale.Gameplay.Core.Levels;
using Tindervale.Gameplay.Core.Visuals;

namespace Tindervale.Client.Presentation.Field;

/// <summary>
/// Lays the road of a level, tile by tile, with a piece where the enemies come from and one before the base, which shows
/// what happens to the base.
/// </summary>
public sealed class EnemyRoadPresenter
{
    private static readonly int s_damage = Animator.Id("Damage");
    private static readonly int s_lose = Animator.Id("Lose");
    private static readonly int s_reset = Animator.Id("Reset");
    private static readonly int s_show = Animator.Id("Show");

    private readonly GameplaySceneRootsSettings _roots;
    private readonly float _fieldCellSize;
    /// <summary>
    /// The fallback set. The constructor throws unless it is complete, so _tiles, which is either
    /// this or a complete theme set, has no gaps.
    /// </summary>
    private readonly Tiles _baseTiles;
    private readonly List<SceneObject> _spawnedTiles = [];
    private readonly List<Animator> _phaseAnimators = [];
    private readonly List<GridCoord> _cells = [];

    private Tiles _tiles;
    private Animator? _finishRoadAnimator;

    public EnemyRoadPresenter(EnemyRoadPresentationSettings settings, GameplaySceneRootsSettings roots, float fieldCellSize)
    {
        ArgumentNullException.ThrowIfNull(settings);
        ArgumentNullException.ThrowIfNull(roots);
        // The negated comparison refuses NaN as well, which a test for a size of 0 or less would
        // let through.
        if (!roots.enemyFieldRoot.IsAlive() || !roots.enemyRoadRoot.IsAlive() || !(fieldCellSize > 0f))
            throw new InvalidOperationException("EnemyRoadPresenter requires enemyFieldRoot, enemyRoadRoot, and positive field cell size.");
        _baseTiles = _tiles = Tiles.From(settings)
            ?? throw new InvalidOperationException("EnemyRoadPresenter requires all road prefabs to be assigned.");
        _roots = roots;
        _fieldCellSize = fieldCellSize;
    }

    /// <summary>Fills the list with the road's cells that lie on the field, in walking order.</summary>
    public static void CollectRoadCells(FieldLayoutConfigData? layout, List<GridCoord>? cells)
    {
        if (cells is null) return;
        // Cleared before the layout is looked at, so a null layout or path leaves an empty list
        // and not the cells of an earlier road.
        cells.Clear();
        foreach (var cell in layout?.path ?? [])
        {
            if (layout!.size.Contains(cell)) cells.Add(cell);
        }
    }

    /// <summary>Takes the theme's tiles for the next road, if it has them all.</summary>
    public void SetActiveTheme(VisualThemeConfig? theme)
    {
        // Reset first, so that a null theme, or one with an empty or partial override, gets the
        // base tiles and not those of the previous theme.
        _tiles = _baseTiles;
        if (theme?.RoadPrefabOverride is not { IsEmpty: false } own) return;
        if (own.IsComplete) _tiles = Tiles.From(own);
        else
        {
            Log.Warning(
                $"EnemyRoadPresenter found partial road prefab override and will use base road settings. themeId={theme.ThemeId}.", theme);
        }
    }

    public void Rebuild(FieldLayoutConfigData? layout)
    {
        Clear();
        if (layout?.path is not { Length: > 0 } path) return;
        var mapper = new GridToWorldMapper(_roots.enemyFieldRoot!.Position, _fieldCellSize);
        // These are indices into the whole path, whose points may lie outside the field. For
        // outside, inside, inside, outside they are 1 and 2, and Classify finds a neighbour on
        // both sides of them.
        var first = Array.FindIndex(path, layout.size.Contains);
        var last = Array.FindLastIndex(path, layout.size.Contains);
        if (first < 0)
        {
            Log.Error("EnemyRoadPresenter could not build road because layout has no valid in-field path cells.");
            return;
        }

        CollectRoadCells(layout, _cells);
        // The ground sets its plants both ways from this list, so those hidden by the previous
        // road come back.
        _roots.locationVisualRoot?.Object.Find<FieldGround>()?.ClearWay(_cells);
        for (var i = first; i <= last; i++)
        {
            // A path may leave the field and return. Points outside get no tile but still serve as
            // neighbours in Classify.
            if (!layout.size.Contains(path[i])) continue;
            var tile = Lay(Classify(path, i), path[i], mapper);
            // The end piece goes on the same cell as the road tile and is given that tile to join.
            // If a single cell lies on the field, it receives both end pieces.
            if (i == first) LayEnd(_tiles.Start, path, i, tile, mapper);
            if (i == last) _finishRoadAnimator = LayEnd(_tiles.Finish, path, i, tile, mapper);
        }
    }

    public void Clear()
    {
        foreach (var tile in _spawnedTiles) Lifetime.Destroy(tile);
        _spawnedTiles.Clear();
        _phaseAnimators.Clear();
        _finishRoadAnimator = null;
    }

    /// <summary>
    /// Reaches the animators of both end pieces; an end without one was not added to the list. The
    /// state is not stored, so it has to be set again after a Rebuild.
    /// </summary>
    public void SetPrepPhase(bool isPrepPhase)
    {
        foreach (var animator in _phaseAnimators) animator.SetBool(s_show, isPrepPhase);
    }

    public void PlayBaseDamage() => Play(s_damage);

    public void PlayLose() => Play(s_lose);

    public void PlayReset() => Play(s_reset);

    private void Play(int trigger)
    {
        // Triggers go to the finish piece alone and are dropped when there is no road or the piece
        // has no animator.
        if (_finishRoadAnimator.IsAlive()) _finishRoadAnimator.SetTrigger(trigger);
    }

    private Template? Classify(GridCoord[] path, int index)
    {
        // The shape follows from the steps on both sides, so the path's first and last point
        // cannot be classified. Such a cell stays without a tile, but Rebuild still lays its end
        // piece.
        if (index == 0 || index == path.Length - 1)
        {
            Log.Error("EnemyRoadPresenter could not classify road tile because neighbor path points are missing.");
            return null;
        }

        var (cell, before, after) = (path[index], path[index - 1], path[index + 1]);
        // It does not matter which neighbour comes first, so a road looks the same in both
        // directions. From (1, 2) over (2, 2) to (2, 3), left and above are true, which gives
        // CornerUpLeft.
        var left = before.x < cell.x || after.x < cell.x;
        var right = before.x > cell.x || after.x > cell.x;
        var below = before.y < cell.y || after.y < cell.y;
        var above = before.y > cell.y || after.y > cell.y;
        // Straight tiles need two opposite sides and no other. Where the path turns back on itself
        // just one side is set, no case matches, and the error below is logged.
        if (left && right && !above && !below) return _tiles.Horizontal;
        if (above && below && !left && !right) return _tiles.Vertical;
        if (above && right) return _tiles.CornerUpRight;
        if (above && left) return _tiles.CornerUpLeft;
        if (below && right) return _tiles.CornerDownRight;
        if (below && left) return _tiles.CornerDownLeft;
        Log.Error($"EnemyRoadPresenter could not classify road tile at cell ({cell.x}, {cell.y}).");
        return null;
    }

    private SceneObject? Lay(Template? prefab, GridCoord cell, GridToWorldMapper mapper)
    {
        // A null from Classify ends here, so one bad cell leaves a gap and the rest of the road is
        // still laid.
        if (!prefab.IsAlive()) return null;
        var tile = Templates.Create(prefab, mapper.ToWorld(cell), null, _roots.enemyRoadRoot);
        tile.Name = $"{prefab.Name}_{cell.x}_{cell.y}";
        _spawnedTiles.Add(tile);
        return tile;
    }

    private Animator? LayEnd(Template prefab, GridCoord[] path, int index, SceneObject? tile, GridToWorldMapper mapper)
    {
        if (Lay(prefab, path[index], mapper) is not { } piece) return null;
        // Steps are differences of neighbouring points: from (2, 3) to (3, 3) is (1, 0). Where the
        // path has no point before or after, the default value stands in.
        var from = index > 0 ? path[index] - path[index - 1] : default;
        var to = index < path.Length - 1 ? path[index + 1] - path[index] : default;
        piece.Get<IRoadEnd>()?.Join(tile, from, to);
        var animator = piece.Find<Animator>();
        if (animator is not null) _phaseAnimators.Add(animator);
        return animator;
    }

    private sealed record Tiles(
        Template Start, Template Finish, Template Horizontal, Template Vertical,
        Template CornerUpRight, Template CornerUpLeft, Template CornerDownRight, Template CornerDownLeft)
    {
        /// <summary>Returns the eight tiles, or null if any is missing.</summary>
        public static Tiles? From(EnemyRoadPresentationSettings s) =>
            s.startPrefab.IsAlive() && s.finishPrefab.IsAlive() && s.horizontalPrefab.IsAlive() && s.verticalPrefab.IsAlive()
            && s.cornerUpRightPrefab.IsAlive() && s.cornerUpLeftPrefab.IsAlive()
            && s.cornerDownRightPrefab.IsAlive() && s.cornerDownLeftPrefab.IsAlive()
                ? new Tiles(
                    s.startPrefab, s.finishPrefab, s.horizontalPrefab, s.verticalPrefab,
                    s.cornerUpRightPrefab, s.cornerUpLeftPrefab, s.cornerDownRightPrefab, s.cornerDownLeftPrefab)
                : null;

        /// <summary>
        /// Relies on the caller having checked IsComplete; the null-forgiving operators check
        /// nothing at run time.
        /// </summary>
        public static Tiles From(EnemyRoadThemePrefabOverride t) => new(
            t.startPrefab!, t.finishPrefab!, t.horizontalPrefab!, t.verticalPrefab!,
            t.cornerUpRightPrefab!, t.cornerUpLeftPrefab!, t.cornerDownRightPrefab!, t.cornerDownLeftPrefab!);
    }
}
