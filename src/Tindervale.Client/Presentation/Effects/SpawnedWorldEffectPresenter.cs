/*
 * Keeps one pooled view for each mine or puddle, and plays short effects when mines explode or
 * expire. Render takes the full current list, creates or updates a view for each entry and
 * releases the views whose id is no longer in it. Prefabs are found by weapon id in the visual
 * catalog. Timed effects are tracked apart from the views, because the pool returns them by
 * itself, and Clear releases both kinds.
 */
using System.Numerics;
using Tindervale.Client.Core.Pooling;
using Tindervale.Engine.Core;
using Tindervale.Engine.Objects;
using Tindervale.Gameplay.Combat.Effects;
using Tindervale.Gameplay.Core.Weapons;

namespace Tindervale.Client.Presentation.Effects;

/// <summary>Shows the mines and puddles on the road, and the effects of mines that explode or expire.</summary>
public sealed class SpawnedWorldEffectPresenter
{
    private readonly Transform _parent;
    private readonly WeaponVisualLookup _weaponVisuals;
    private readonly GameplayVisualPool _visualPool;
    private readonly Dictionary<string, ShownEffect> _shownByRuntimeId = new(StringComparer.Ordinal);
    /// <summary>
    /// Holds runtime ids of weapons, not of mines or puddles, so one entry covers all areas that
    /// come from that weapon's ability.
    /// </summary>
    private readonly HashSet<string> _tomahawkMasterySnowflakeSourceRuntimeIds = new(StringComparer.Ordinal);
    private readonly HashSet<string> _activeRuntimeIds = new(StringComparer.Ordinal);

    /// <summary>The short effects that are playing; the pool releases them after their duration.</summary>
    private readonly List<SceneObject> _timedVfxInstances = [];

    public SpawnedWorldEffectPresenter(
        GameplaySceneRootsSettings roots, GameplayVisualCatalogSettings visuals, GameplayVisualPool visualPool)
    {
        ArgumentNullException.ThrowIfNull(roots);
        ArgumentNullException.ThrowIfNull(visualPool);
        if (!roots.enemyFieldEffectsRoot.IsAlive())
            throw new InvalidOperationException("SpawnedWorldEffectPresenter requires enemyFieldEffectsRoot.");
        if (visuals?.weaponVisualCatalog is not { IsDestroyed: false } catalog)
            throw new InvalidOperationException("SpawnedWorldEffectPresenter requires weaponVisualCatalog.");
        _parent = roots.enemyFieldEffectsRoot;
        _weaponVisuals = new WeaponVisualLookup(catalog);
        _visualPool = visualPool;
        // Drops an effect as soon as the pool has it back, so that Clear does not release it a
        // second time.
        _visualPool.Returned += instance => _timedVfxInstances.Remove(instance);
    }

    /// <summary>Creates, updates and releases views to match the current mines and puddles.</summary>
    public void Render(IReadOnlyList<SpawnedWorldEffectRuntime>? runtimes)
    {
        _activeRuntimeIds.Clear();
        // With a null list the comparison is false and the loop is skipped, so all views are
        // released below.
        for (var i = 0; i < runtimes?.Count; i++)
        {
            // An entry without an id cannot be matched to a view on the next call, so it is left
            // out.
            if (runtimes[i] is not { RuntimeId.Length: > 0 } runtime) continue;
            _activeRuntimeIds.Add(runtime.RuntimeId);
            Render(runtime);
        }

        foreach (var (id, shown) in _shownByRuntimeId)
        {
            if (_activeRuntimeIds.Contains(id)) continue;
            // Dictionary in modern .NET allows Remove while it is being enumerated, so no copy of
            // the keys is needed.
            _shownByRuntimeId.Remove(id);
            _visualPool.Release(shown.Instance);
        }
    }

    /// <summary>Shows the explosion of a mine.</summary>
    public void SpawnExplosionVfx(SpawnedWorldEffectRuntime? runtime)
    {
        if (runtime is { WeaponId.Length: > 0 } && _weaponVisuals.TryGet(runtime.WeaponId, out var config))
            SpawnTimedVfx(config.SpawnedWorldEffectExplosionVfxPrefab, runtime.WorldPosition);
    }

    /// <summary>Shows a mine expiring; expired puddles show nothing.</summary>
    public void SpawnLifetimeExpiredVfx(SpawnedWorldEffectRuntime? runtime)
    {
        if (runtime is { EffectType: SpawnedWorldEffectType.Mine, WeaponId.Length: > 0 }
            && _weaponVisuals.TryGet(runtime.WeaponId, out var config))
            SpawnTimedVfx(config.ProjectileTargetLostVfxPrefab, runtime.WorldPosition);
    }

    /// <summary>Turns on the snowflakes on the areas of that weapon's ability, which show that they freeze.</summary>
    public void EnableTomahawkMasterySnowflakes(string? sourceWeaponRuntimeId)
    {
        if (!string.IsNullOrWhiteSpace(sourceWeaponRuntimeId)) _tomahawkMasterySnowflakeSourceRuntimeIds.Add(sourceWeaponRuntimeId);
    }

    public void Clear()
    {
        foreach (var (_, shown) in _shownByRuntimeId) _visualPool.Release(shown.Instance);
        _shownByRuntimeId.Clear();
        // The snowflakes are forgotten as well, so they must be enabled again after a Clear.
        _tomahawkMasterySnowflakeSourceRuntimeIds.Clear();
        // Runs backwards because the Returned handler can take the entry out of this list during
        // Release, and the lower indexes stay valid.
        for (var i = _timedVfxInstances.Count - 1; i >= 0; i--) _visualPool.Release(_timedVfxInstances[i]);
        _timedVfxInstances.Clear();
    }

    private void Render(SpawnedWorldEffectRuntime runtime)
    {
        // A view that was destroyed elsewhere is replaced like one that is missing. If the weapon
        // has no usable prefab nothing is shown, and the next Render tries again.
        if (!_shownByRuntimeId.TryGetValue(runtime.RuntimeId, out var shown) || !shown.Instance.IsAlive())
        {
            if (!_weaponVisuals.TryGet(runtime.WeaponId, out var config) || !config.SpawnedWorldEffectPrefab.IsAlive()) return;
            var instance = _visualPool.Get(config.SpawnedWorldEffectPrefab, _parent);
            _shownByRuntimeId[runtime.RuntimeId] = shown = new ShownEffect(
                instance, instance.Get<SpawnedWorldEffectView>(), instance.Get<TomahawkMasteryFieldVisualSet>());
        }

        // A prefab without a SpawnedWorldEffectView is still shown, with its position set from
        // here.
        if (shown.View is { } view) view.SyncRuntime(runtime);
        else shown.Instance.Transform.Position = runtime.WorldPosition;
        // Evaluated on each Render, so enabling the snowflakes also reaches areas that are already
        // on the road.
        shown.Snow?.SetSnowflakesActive(
            runtime.IsAbilitySpawned && _tomahawkMasterySnowflakeSourceRuntimeIds.Contains(runtime.SourceWeaponRuntimeId));
    }

    private void SpawnTimedVfx(Template? prefab, Vector3 worldPosition)
    {
        // A weapon without this prefab simply plays nothing.
        if (prefab.IsAlive()) _timedVfxInstances.Add(_visualPool.Play(prefab, worldPosition, _parent));
    }

    private readonly record struct ShownEffect(
        SceneObject Instance, SpawnedWorldEffectView? View, TomahawkMasteryFieldVisualSet? Snow);
}
