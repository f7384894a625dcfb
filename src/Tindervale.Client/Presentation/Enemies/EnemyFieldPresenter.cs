/*
 * Turns the events and state of one battle run into pooled enemy views on the field. Initialize
 * drops the previous run, sets up the theme, the mapper and the road, and only then subscribes to
 * the new run, so the handlers can rely on all of these. A spawn takes a view from the pool and
 * registers it under the enemy's runtime id; death, arrival at the base and the end of the run
 * take it off again. Tick then moves the registered views: the spreading decides where each enemy
 * is seen, and drawing order and kept-clear areas follow from the same list of entries.
 */
using System.Numerics;
using Tindervale.Client.Core.Pooling;
using Tindervale.Client.Presentation.Effects;
using Tindervale.Client.Presentation.Field;
using Tindervale.Engine.Core;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Objects;
using Tindervale.Gameplay.Battle;
using Tindervale.Gameplay.Battle.Enemies;
using Tindervale.Gameplay.Core.Levels;
using Tindervale.Gameplay.Core.Visuals;

namespace Tindervale.Client.Presentation.Enemies;

/// <summary>
/// The enemies' side of the battle field: a view for each enemy on the road, the road itself, and what weapons lay over
/// it. It lives as long as the gameplay scene and is bound to one run after the other. It also resolves field positions.
/// </summary>
public sealed partial class EnemyFieldPresenter : IDisposable
{
    private const float SmallestViewScale = 0.01f;

    private readonly EnemyFieldPresentationSettings _settings;
    private readonly GameplaySceneRootsSettings _roots;
    private readonly EnemyVisualCatalog _catalog;
    private readonly GameplayVisualPool _visualPool;
    private readonly EnemyRoadPresenter _roadPresenter;
    private readonly LevelStartPathPreviewPresenter _pathPreviewPresenter;
    private readonly EnemyFieldEffectPresenter _fieldEffectPresenter;
    private readonly EnemyFieldEffectDragPreviewPresenter _fieldEffectPreviewPresenter;
    private readonly EnemyViewRegistry _registry = new();
    /// <summary>
    /// Keys are compared by exact characters, so a unit id that differs in case finds no override.
    /// </summary>
    private readonly Dictionary<string, EnemyThemePrefabOverride> _themePrefabOverrideByUnitId = new(StringComparer.Ordinal);
    private readonly EnemySpreading _spreading;
    private readonly EnemyDrawOrder _drawOrder = new();
    /// <summary>
    /// Refilled in each PlaceViews and shared by the spreading, the drawing order and the
    /// kept-clear areas, so all three work on the same enemies in one frame.
    /// </summary>
    private readonly List<EnemySortEntry> _entries = [];
    private readonly List<Rect> _keptClear = [];

    // PERF: made once, and not for each enemy.
    private readonly Action<EnemyView> _releaseView;
    private readonly Action<EnemyRuntime, int> _passAnimationCallbackOn;

    private VisualThemeConfig? _activeTheme;
    private BattleController? _battleController;
    private GridToWorldMapper? _gridToWorldMapper;
    private float _viewScale = 1f;

    /// <param name="battleDebugSettings">Without them enemies keep to the middle of the road.</param>
    public EnemyFieldPresenter(
        EnemyFieldPresentationSettings settings, GameplaySceneRootsSettings roots, GameplayVisualCatalogSettings visuals,
        GameplayVisualPool visualPool, BattleDebugSettings? battleDebugSettings)
    {
        ArgumentNullException.ThrowIfNull(settings);
        ArgumentNullException.ThrowIfNull(roots);
        ArgumentNullException.ThrowIfNull(visuals);
        ArgumentNullException.ThrowIfNull(visualPool);
        // Everything is checked before the first field is set, and later code uses these roots
        // without asking again. Writing the size check as a negated comparison also turns down
        // NaN, which a plain "<= 0" would let through.
        if (!roots.enemyFieldRoot.IsAlive() || !roots.enemyRoadRoot.IsAlive() || !roots.enemyFieldEffectsRoot.IsAlive()
            || !roots.enemyFieldEffectPreviewRoot.IsAlive() || !roots.spawnedEnemiesRoot.IsAlive()
            || !visuals.enemyVisualCatalog.IsAlive() || !visuals.enemyVisualCatalog.DefaultPrefab.IsAlive()
            || settings.road is null || !(settings.fieldCellSize > 0f))
            throw new InvalidOperationException("EnemyFieldPresenter requires valid field roots, prefab, and positive cell size.");

        _settings = settings;
        _roots = roots;
        _catalog = visuals.enemyVisualCatalog;
        _visualPool = visualPool;
        _spreading = new EnemySpreading(battleDebugSettings);
        _releaseView = ReleaseView;
        // The event is read at the moment of the call, so listeners that subscribe later are
        // reached too. Keeping one delegate instance is also what lets "-=" find the subscription
        // again on a pooled view.
        _passAnimationCallbackOn = (enemy, callbackIndex) => OnEnemyAnimationCallback?.Invoke(enemy, callbackIndex);
        _roadPresenter = new EnemyRoadPresenter(settings.road, roots, settings.fieldCellSize);
        _pathPreviewPresenter = new LevelStartPathPreviewPresenter(settings.pathPreview, roots, settings.fieldCellSize);
        _fieldEffectPresenter = new EnemyFieldEffectPresenter(roots, visuals, settings.fieldCellSize, visualPool);
        _fieldEffectPreviewPresenter = new EnemyFieldEffectDragPreviewPresenter(roots, visuals, settings.fieldCellSize);
    }

    /// <summary>Raised with the callback's index when an enemy's animation reaches an event.</summary>
    public event Action<EnemyRuntime, int>? OnEnemyAnimationCallback;

    public float FieldCellSize => _settings.fieldCellSize;

    /// <summary>The areas of the world that damage numbers should leave free. The list is updated in every frame.</summary>
    public IReadOnlyList<Rect> KeptClear => _keptClear;

    /// <summary>Clears the field and binds it to a run.</summary>
    public void Initialize(BattleController? battleController, FieldLayoutConfigData? layout, VisualThemeConfig? activeTheme)
    {
        // Must come before _battleController is overwritten, because Unbind unsubscribes from the
        // run held there. Otherwise the old run would go on creating and removing views in the new
        // one's field.
        Unbind();
        ClearViews();
        _roadPresenter.Clear();
        _fieldEffectPresenter.Clear();
        _fieldEffectPreviewPresenter.Hide();
        _battleController = battleController;
        ClearPlaces();
        SetActiveTheme(activeTheme);
        _gridToWorldMapper = new GridToWorldMapper(_roots.enemyFieldRoot!.Position, _settings.fieldCellSize);
        _roadPresenter.Rebuild(layout);
        _fieldEffectPresenter.ConfigureLayout(layout);
        _pathPreviewPresenter.Initialize(layout);
        // Without a run the road and the path preview are still set up, and PlaceViews returns
        // early until a run is bound.
        if (battleController is null) return;
        battleController.OnEnemySpawned += HandleEnemySpawned;
        battleController.OnEnemyDied += HandleEnemyDied;
        battleController.OnEnemyReachedBase += HandleEnemyReachedBase;
        battleController.OnEnemyAttackedBase += HandleEnemyAttackedBase;
        // The end of a run takes away the views but keeps the subscriptions; those last until the
        // next Initialize or Dispose.
        battleController.OnRunLost += ClearViews;
        battleController.OnRunWon += ClearViews;
        PlaceViews(0f);
    }

    public void Tick(float deltaTime)
    {
        _pathPreviewPresenter.Tick(deltaTime);
        PlaceViews(deltaTime);
    }

    public void Dispose()
    {
        Unbind();
        ClearViews();
        _roadPresenter.Clear();
        _pathPreviewPresenter.Clear();
        _fieldEffectPresenter.Clear();
        _fieldEffectPreviewPresenter.Hide();
        ClearPlaces();
        _battleController = null;
        _gridToWorldMapper = null;
    }

    /// <summary>Switches the field between the prep phase, which begins without enemies, and the wave.</summary>
    public void SetPrepPhase(bool isPrepPhase)
    {
        _roadPresenter.SetPrepPhase(isPrepPhase);
        if (isPrepPhase) ClearViews();
    }

    public void SetViewScale(float scale)
    {
        // Zero and negative scales become 0.01, so a view never collapses to nothing or is
        // mirrored. The value is kept for enemies that spawn later, which get it in
        // HandleEnemySpawned.
        _viewScale = MathF.Max(scale, SmallestViewScale);
        foreach (var view in _registry.Views) view.SetViewScale(_viewScale);
    }

    private void Unbind()
    {
        if (_battleController is not { } battle) return;
        battle.OnEnemySpawned -= HandleEnemySpawned;
        battle.OnEnemyDied -= HandleEnemyDied;
        battle.OnEnemyReachedBase -= HandleEnemyReachedBase;
        battle.OnEnemyAttackedBase -= HandleEnemyAttackedBase;
        battle.OnRunLost -= ClearViews;
        battle.OnRunWon -= ClearViews;
    }

    private void SetActiveTheme(VisualThemeConfig? theme)
    {
        _activeTheme = theme;
        _roadPresenter.SetActiveTheme(theme);
        _themePrefabOverrideByUnitId.Clear();
        foreach (var own in theme?.EnemyPrefabOverrides ?? [])
        {
            // Entries that are null or have a blank unit id are skipped. If a unit id occurs
            // twice, the first entry wins, because TryAdd leaves an existing key alone.
            if (!string.IsNullOrWhiteSpace(own?.UnitId)) _themePrefabOverrideByUnitId.TryAdd(own.UnitId, own);
        }
    }

    private void HandleEnemySpawned(EnemyRuntime enemy)
    {
        // A catalog entry whose prefab is gone counts as no entry at all, so its flash colour and
        // cleanse effect are not used either.
        var config = _catalog.TryGetByUnitId(enemy.UnitId, out var found) && found.prefab.IsAlive() ? found : null;
        // The theme's prefab goes before the catalog's, and the default comes last. The flash
        // colour and cleanse effect below still come from the catalog entry, even when the theme
        // supplies the prefab.
        var prefab = FindThemePrefab(enemy.UnitId) ?? config?.prefab ?? _catalog.DefaultPrefab;
        var view = _visualPool.Get<EnemyView>(prefab, _roots.spawnedEnemiesRoot);
        view.SetNormalHitFlashColor(config?.NormalHitFlashColor ?? Color.White);
        view.SetCleanseImmunityVfxPrefab(config?.cleanseImmunityVfxPrefab);
        view.BindPoolRelease(_releaseView);
        view.Initialize(enemy);
        view.SetViewScale(_viewScale);
        // Taking the callback off first leaves exactly one subscription, even if a reused view
        // still carries one; removing an absent handler does nothing. With two, each animation
        // event would be passed on twice.
        view.OnAnimationCallbackEvent -= _passAnimationCallbackOn;
        view.OnAnimationCallbackEvent += _passAnimationCallbackOn;
        _registry.Register(enemy.RuntimeId, view);
        // Places the view at once, as a pooled one could otherwise be seen at its former place
        // until the next Tick. Having no spread yet, a new enemy starts on the middle of the road.
        if (_battleController is { } battle) PlaceView(battle, enemy, view);
    }

    private Template? FindThemePrefab(string? unitId)
    {
        if (string.IsNullOrWhiteSpace(unitId) || !_themePrefabOverrideByUnitId.TryGetValue(unitId, out var own)) return null;
        // An override without a living prefab is reported at each spawn of that unit, and the
        // caller falls back to the catalog.
        if (own.Prefab.IsAlive()) return own.Prefab;
        Log.Warning(
            $"EnemyFieldPresenter found theme enemy prefab override without prefab. themeId={_activeTheme?.ThemeId}, unitId={unitId}.",
            _activeTheme);
        return null;
    }

    private void HandleEnemyDied(EnemyRuntime enemy)
    {
        // The view is unregistered before its death animation starts, so PlaceViews no longer
        // moves it while it plays.
        if (TryTakeOff(enemy, out var view)) view.PlayDeathAndDestroy();
    }

    private void HandleEnemyReachedBase(EnemyRuntime enemy, float previousBaseHp, float currentBaseHp)
    {
        // With the developers' switch enemies stay at the base and go on attacking it.
        if (_battleController?.RunState.AliveEnemies.Contains(enemy) == true) return;
        if (TryTakeOff(enemy, out var view)) ReleaseView(view);
    }

    private void HandleEnemyAttackedBase(EnemyRuntime enemy, float damage)
    {
        // Goes by the base's HP in the run state, not by the damage passed in: above 0 the base
        // shows a hit, otherwise the loss.
        if (_battleController?.RunState.BaseHp > 0f) _roadPresenter.PlayBaseDamage();
        else _roadPresenter.PlayLose();
    }

    /// <summary>Unregisters an enemy that is gone and outputs its view, if it still has one.</summary>
    private bool TryTakeOff(EnemyRuntime enemy, out EnemyView view)
    {
        // Done even when no view is registered, for instance after ClearViews, so that no sideways
        // offset stays behind under this runtime id.
        _spreading.Remove(enemy.RuntimeId);
        if (!_registry.Unregister(enemy.RuntimeId, out view!)) return false;
        view.OnAnimationCallbackEvent -= _passAnimationCallbackOn;
        return true;
    }

    private void ReleaseView(EnemyView view)
    {
        // Also handed to each view through BindPoolRelease, so it can be called from outside this
        // class's own loops, with a view that has been destroyed in the meantime.
        if (!view.IsAlive()) return;
        view.OnAnimationCallbackEvent -= _passAnimationCallbackOn;
        _visualPool.Release(view.Object);
    }

    private void ClearViews()
    {
        // The registry is emptied after the loop and not view by view, since changing a collection
        // while it is being enumerated can break the enumeration.
        foreach (var view in _registry.Views) ReleaseView(view);
        _registry.Clear();

        // Views that still play their death animation are no longer registered.
        var root = _roots.spawnedEnemiesRoot;
        // Counts down, so that a child which leaves the root on release does not shift those still
        // to be visited. A root that is gone gives -1 and skips the loop.
        for (var i = root.IsAlive() ? root.ChildCount - 1 : -1; i >= 0; i--)
        {
            var item = root!.ChildAt(i).Object;
            if (item.Find<EnemyView>(inactive: true) is not null) _visualPool.Release(item);
        }
    }

    private void ClearPlaces()
    {
        _entries.Clear();
        _keptClear.Clear();
        _spreading.Clear();
        _drawOrder.Clear();
    }

    /// <summary>Moves every view to where its enemy is.</summary>
    private void PlaceViews(float deltaTime)
    {
        if (_battleController is not { } battle || _gridToWorldMapper is null) return;
        _entries.Clear();
        var enemies = battle.RunState.AliveEnemies;
        for (var i = 0; i < enemies.Count; i++)
        {
            // The index is the place among all the living, so it may have gaps where an enemy has
            // no view. It later settles ties between enemies at equal distance.
            if (_registry.TryGet(enemies[i].RuntimeId, out var view)) _entries.Add(new EnemySortEntry(enemies[i], view, i));
        }

        // The order matters: GetPosition reads the offsets that Update has just moved, and
        // CollectKeptClear reads the positions that PlaceView has just set.
        _spreading.Update(battle, _entries, deltaTime);
        foreach (var entry in _entries) PlaceView(battle, entry.Runtime, entry.View);
        _drawOrder.Update(_entries, deltaTime);
        CollectKeptClear();
    }

    private void CollectKeptClear()
    {
        _keptClear.Clear();
        foreach (var entry in _entries)
        {
            foreach (var area in entry.View.keptClear)
            {
                var place = entry.View.Transform.Position;
                // A view gives its areas relative to itself. One whose Min is (-0.5, 0.2), on a
                // view at (3, 4), begins at (2.5, 4.2) in the world and keeps its size.
                _keptClear.Add(new Rect(area.Min + new Vector2(place.X, place.Y), area.Size));
            }
        }
    }

    private void PlaceView(BattleController battle, EnemyRuntime enemy, EnemyView view)
    {
        view.SyncRuntimeState(enemy);
        // The mapper is set before the first subscription and dropped only after Unbind, so it is
        // present whenever a handler or PlaceViews gets here.
        view.SetWorldPosition(_gridToWorldMapper!.ToWorld(_spreading.GetPosition(battle, enemy)));
        view.SetFacingX(enemy.FacingXSign);
    }
}
