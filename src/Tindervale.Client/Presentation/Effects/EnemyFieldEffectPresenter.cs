/*
 * Keeps pooled views on the enemy field in step with a list of running area effects. Render takes
 * the complete list on each call: TryRender creates, places and trims the views of one effect, and
 * effects that are absent or cannot be shown lose theirs to the pool. ConfigureLayout has to come
 * before Render for effects drawn per road cell, because only cells in its set get a view. The
 * shotgun trap methods and the centre lookup search the views already shown by the weapon's
 * runtime id, so they find nothing before the effect has been rendered.
 */
using System.Numerics;
using Tindervale.Client.Core.Pooling;
using Tindervale.Client.Presentation.Field;
using Tindervale.Engine.Core;
using Tindervale.Engine.Objects;
using Tindervale.Gameplay.Combat.Effects;
using Tindervale.Gameplay.Core;
using Tindervale.Gameplay.Core.Levels;
using Tindervale.Gameplay.Core.Visuals;
using Tindervale.Gameplay.Core.Weapons;

namespace Tindervale.Client.Presentation.Effects;

/// <summary>Shows the weapons' area effects on the enemy field, each as one view or as a view per road cell.</summary>
public sealed class EnemyFieldEffectPresenter
{
    /// <summary>
    /// From this tier on the max level prefab is used if there is one; tier 3, or tier 4 without
    /// such a prefab, gets the usual one.
    /// </summary>
    private const int CurrentMaxMergeLevel = 4;

    private readonly Transform _parent;
    private readonly WeaponVisualLookup _weaponVisuals;
    private readonly GridToWorldMapper _gridToWorldMapper;
    private readonly GameplayVisualPool _visualPool;
    private readonly Dictionary<string, ShownEffect> _shownByRuntimeId = new(StringComparer.Ordinal);
    private readonly List<string> _missingRuntimeIds = [];
    private readonly List<GridCoord> _roadCells = [];
    /// <summary>
    /// Holds the same cells as _roadCells, for quick lookup while an effect's cells are filtered.
    /// </summary>
    private readonly HashSet<GridCoord> _roadCellSet = [];
    /// <summary>
    /// Working list for the effect being rendered, refilled for each one drawn per road cell. Its
    /// indices match those of the effect's views.
    /// </summary>
    private readonly List<GridCoord> _activeRoadCells = [];

    public EnemyFieldEffectPresenter(
        GameplaySceneRootsSettings roots, GameplayVisualCatalogSettings visuals, float fieldCellSize, GameplayVisualPool visualPool)
    {
        ArgumentNullException.ThrowIfNull(roots);
        ArgumentNullException.ThrowIfNull(visualPool);
        if (!roots.enemyFieldRoot.IsAlive() || !roots.enemyFieldEffectsRoot.IsAlive()
            || visuals?.weaponVisualCatalog is not { IsDestroyed: false } catalog || !(fieldCellSize > 0f))
        {
            throw new InvalidOperationException(
                "EnemyFieldEffectPresenter requires enemyFieldEffectsRoot, weaponVisualCatalog, and positive field cell size.");
        }

        _parent = roots.enemyFieldEffectsRoot;
        _weaponVisuals = new WeaponVisualLookup(catalog);
        _gridToWorldMapper = new GridToWorldMapper(roots.enemyFieldRoot.Position, fieldCellSize);
        _visualPool = visualPool;
    }

    public void ConfigureLayout(FieldLayoutConfigData? layout)
    {
        EnemyRoadPresenter.CollectRoadCells(layout, _roadCells);
        _roadCellSet.Clear();
        _roadCellSet.UnionWith(_roadCells);
    }

    /// <summary>Creates, updates and releases views to match the current area effects.</summary>
    public void Render(IReadOnlyList<EnemyFieldEffectRuntime>? runtimes)
    {
        // All shown ids count as missing until their effect has been rendered. With A and B shown
        // and effects B and C passed in, B is crossed off, C is new, and A is released.
        _missingRuntimeIds.Clear();
        foreach (var (id, _) in _shownByRuntimeId) _missingRuntimeIds.Add(id);
        // For a null list the comparison is false at once, so all views are released, as with an
        // empty list.
        for (var i = 0; i < runtimes?.Count; i++)
        {
            if (runtimes[i] is { RuntimeId.Length: > 0 } runtime && TryRender(runtime)) _missingRuntimeIds.Remove(runtime.RuntimeId);
        }

        foreach (var id in _missingRuntimeIds)
        {
            // The whole entry goes, so an id that returns later starts with freshly fetched views.
            if (_shownByRuntimeId.Remove(id, out var shown)) Trim(shown.Views, 0);
        }

        _missingRuntimeIds.Clear();
    }

    /// <summary>
    /// Forgets the road as well, so effects drawn per road cell stay invisible until
    /// ConfigureLayout is called again.
    /// </summary>
    public void Clear()
    {
        foreach (var (_, shown) in _shownByRuntimeId) Trim(shown.Views, 0);
        _shownByRuntimeId.Clear();
        _roadCells.Clear();
        _roadCellSet.Clear();
    }

    /// <summary>
    /// Lasts only until the next Render, which sets the same state from the effect's own casting
    /// flag.
    /// </summary>
    public void SetShotgunTrapAbilityActive(string? sourceWeaponRuntimeId, bool isActive)
    {
        foreach (var view in ViewsOf(sourceWeaponRuntimeId)) view.SetShotgunTrapAbilityActive(isActive);
    }

    public void PlayShotgunTrapInstaKill(string? sourceWeaponRuntimeId)
    {
        foreach (var view in ViewsOf(sourceWeaponRuntimeId)) view.PlayShotgunTrapInstaKill();
    }

    public void PlayShotgunTrapBossDamage(string? sourceWeaponRuntimeId)
    {
        foreach (var view in ViewsOf(sourceWeaponRuntimeId)) view.PlayShotgunTrapBossDamage();
    }

    /// <summary>Finds the centre of all views of a weapon's area effect.</summary>
    public bool TryGetWorldCenterForSourceWeapon(string? sourceWeaponRuntimeId, out Vector3 worldPosition)
    {
        worldPosition = Vector3.Zero;
        // Looks for the one exact key, such as "w1_FieldEffect" for the weapon "w1", whereas
        // ViewsOf accepts any ending after the underscore.
        if (string.IsNullOrWhiteSpace(sourceWeaponRuntimeId)
            || !_shownByRuntimeId.TryGetValue(sourceWeaponRuntimeId + "_FieldEffect", out var shown)) return false;
        var count = 0;
        foreach (var view in shown.Views)
        {
            if (!view.IsAlive()) continue;
            worldPosition += view.WorldCenterPosition;
            count++;
        }

        // Averages the living views only: two at x = 1 and x = 3 give 2. With none alive the
        // division is skipped and the result stays zero.
        if (count > 0) worldPosition /= count;
        return count > 0;
    }

    private static Template? ChooseTemplate(WeaponVisualConfig config, int tier) =>
        tier >= CurrentMaxMergeLevel && config.EnemyFieldEffectMaxLevelPrefab.IsAlive()
            ? config.EnemyFieldEffectMaxLevelPrefab
            : config.EnemyFieldEffectPrefab;

    /// <summary>
    /// Returns whether the effect may keep its views; on false, Render leaves its id among the
    /// missing ones and releases what was shown.
    /// </summary>
    private bool TryRender(EnemyFieldEffectRuntime runtime)
    {
        if (!_weaponVisuals.TryGet(runtime.WeaponId, out var config)) return false;
        var template = ChooseTemplate(config, runtime.Tier);
        // Happens for example when a merge lifts the tier to 4. Views of the old template cannot
        // be converted, so they all go back to the pool and the loop below fetches new ones.
        if (_shownByRuntimeId.TryGetValue(runtime.RuntimeId, out var shown) && shown.Template != template)
        {
            Trim(shown.Views, 0);
            shown.Template = template;
        }

        // An area without a template is invisible on purpose, which is no error.
        if (!template.IsAlive()) return true;
        // Vertical and horizontal effects get a single view even if the config asks for one per
        // road cell.
        var isPerRoadCell = config.SpawnEnemyFieldEffectPerRoadCell && runtime.ShapeType == EnemyFieldEffectShapeType.MatchWeaponShape;
        if (isPerRoadCell) CollectActiveRoadCells(runtime);
        var count = isPerRoadCell ? _activeRoadCells.Count : 1;
        // None of the effect's cells lies on the road, so views from an earlier call must go too.
        if (count == 0) return false;

        if (shown is null) _shownByRuntimeId[runtime.RuntimeId] = shown = new ShownEffect { Template = template };
        while (shown.Views.Count < count && CreateView(template, runtime.WeaponId) is { } view) shown.Views.Add(view);
        // Matters when the effect covers fewer cells than in the last call.
        Trim(shown.Views, count);
        if (shown.Views.Count == 0) return false;
        // Runs over the views, not up to count, since CreateView may have failed before all were
        // made.
        for (var i = 0; i < shown.Views.Count; i++)
        {
            var view = shown.Views[i];
            view.SetWorldPosition(isPerRoadCell
                ? _gridToWorldMapper.ToWorld(_activeRoadCells[i])
                : FieldEffectPlaces.Find(_gridToWorldMapper, runtime.Placement.Origin, runtime.ShapeType));
            view.SetScaleMultiplier(1f);
            view.SetAbilityDurationBool(
                config.EnemyFieldEffectAbilityDurationBoolName, runtime.IsAbilityEnhanced || runtime.IsShamanFieldPoisonTrapActive);
            view.SetShotgunTrapAbilityActive(runtime.IsShotgunTrapAbilityCasting);
        }

        return true;
    }

    private void CollectActiveRoadCells(EnemyFieldEffectRuntime runtime)
    {
        _activeRoadCells.Clear();
        // Occupied cells take precedence over the weapon's shape. If there are some but none is on
        // the road, the list stays empty and the shape is not tried.
        if (runtime.OccupiedFieldCells.Count > 0)
        {
            foreach (var cell in runtime.OccupiedFieldCells) AddIfRoad(cell);
            return;
        }

        var shape = runtime.Placement.ShapeCells;
        // Shape cells are offsets from the origin: origin (2, 1) and offset (1, 0) give the cell
        // (3, 1).
        for (var i = 0; i < shape.Count; i++) AddIfRoad(runtime.Placement.Origin + shape[i]);

        void AddIfRoad(GridCoord cell)
        {
            if (_roadCellSet.Contains(cell)) _activeRoadCells.Add(cell);
        }
    }

    /// <summary>
    /// Returns null if the prefab lacks the view component, which ends the caller's loop instead of
    /// letting it fetch instances forever.
    /// </summary>
    private EnemyFieldEffectView? CreateView(Template template, string weaponId)
    {
        var instance = _visualPool.Get(template, _parent);
        if (instance.Get<EnemyFieldEffectView>() is { } view)
        {
            // Finds the animator and the trap visuals, without which the view's later calls would
            // have no effect.
            view.Initialize(_parent);
            return view;
        }

        Log.Error($"EnemyFieldEffectPresenter requires EnemyFieldEffectView on enemyFieldEffectPrefab. weaponId={weaponId}.", template);
        _visualPool.Release(instance);
        return null;
    }

    /// <summary>
    /// Removes from the end, so the remaining views keep their indices and with them their cells. A
    /// count of 0 gives back all of them.
    /// </summary>
    private void Trim(List<EnemyFieldEffectView> views, int count)
    {
        while (views.Count > count)
        {
            // A view that has been destroyed elsewhere is only dropped from the list, not handed
            // to the pool.
            if (views[^1].IsAlive()) _visualPool.Release(views[^1].Object);
            views.RemoveAt(views.Count - 1);
        }
    }

    /// <summary>The views of all areas that come from a weapon, whose ids begin with its own.</summary>
    private IEnumerable<EnemyFieldEffectView> ViewsOf(string? sourceWeaponRuntimeId)
    {
        if (string.IsNullOrWhiteSpace(sourceWeaponRuntimeId)) yield break;
        // The dictionary is walked while the caller loops, so a caller must not add effects in
        // between.
        foreach (var (id, shown) in _shownByRuntimeId)
        {
            // The underscore check keeps "w1" from matching "w12_FieldEffect", while "w1" and
            // "w1_FieldEffect" both match. The length is compared first, so the index stays in
            // range.
            if (!id.StartsWith(sourceWeaponRuntimeId, StringComparison.Ordinal)
                || (id.Length > sourceWeaponRuntimeId.Length && id[sourceWeaponRuntimeId.Length] != '_')) continue;
            foreach (var view in shown.Views)
            {
                if (view.IsAlive()) yield return view;
            }
        }
    }

    private sealed class ShownEffect
    {
        /// <summary>
        /// The template that the views were made from, compared on each render to notice a change.
        /// </summary>
        public Template? Template { get; set; }

        public List<EnemyFieldEffectView> Views { get; } = [];
    }
}
