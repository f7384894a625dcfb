/*
 * Keeps one pooled view for each projectile that can be shown, from its spawn to its end.
 * Initialize binds a ProjectileService, whose spawned event picks a prefab and records the view in
 * _shown; Tick then copies the projectile's state to the view, and the finished event plays sound
 * and effects and gives the view back. Tick also drops views whose projectile vanished without
 * that event. Until a service is bound, and again after Dispose, Tick does nothing.
 */
using Tindervale.Client.Core.Pooling;
using Tindervale.Client.Presentation.Effects;
using Tindervale.Engine.Core;
using Tindervale.Engine.Objects;
using Tindervale.Gameplay.Combat.Projectiles;
using Tindervale.Gameplay.Core.Visuals;
using Tindervale.Gameplay.Services.Audio;

namespace Tindervale.Client.Presentation.Projectiles;

/// <summary>
/// Shows the projectiles of a run and the short effects around them. How they fly is decided elsewhere. It lives as long as
/// the gameplay scene and is bound to one run after the other.
/// </summary>
public sealed partial class ProjectilePresenter : IDisposable
{
    private readonly ProjectilePresentationSettings _settings;
    private readonly GameplaySceneRootsSettings _roots;
    private readonly WeaponVisualLookup _weaponVisuals;
    private readonly EnemyVisualCatalog? _enemyVisualCatalog;
    private readonly GameplayVisualPool _visualPool;
    private readonly IAudioService _audioService;
    private readonly ChainFlightVfxPresenter _chainFlightVfxPresenter;

    // PERF: by the projectile itself, because its id is a text that most shots never need.
    private readonly Dictionary<ProjectileRuntime, ShownProjectile> _shown = [];
    /// <summary>
    /// Scratch set for ReleaseStale, empty between calls and kept as a field to reuse its storage.
    /// </summary>
    private readonly HashSet<ProjectileRuntime> _active = [];

    private ProjectileService? _projectileService;

    public ProjectilePresenter(
        ProjectilePresentationSettings settings, GameplaySceneRootsSettings roots, GameplayVisualCatalogSettings visuals,
        GameplayVisualPool visualPool, IAudioService audioService)
    {
        ArgumentNullException.ThrowIfNull(settings);
        ArgumentNullException.ThrowIfNull(roots);
        ArgumentNullException.ThrowIfNull(visualPool);
        ArgumentNullException.ThrowIfNull(audioService);
        // The visuals have no null check of their own: a null fails this pattern and ends in the
        // same exception as a missing catalog. Past this point they are known to be set.
        if (!roots.projectilesRoot.IsAlive() || visuals?.weaponVisualCatalog is not { IsDestroyed: false } catalog)
            throw new InvalidOperationException("ProjectilePresenter requires projectilesRoot and weaponVisualCatalog.");
        _settings = settings;
        _roots = roots;
        _weaponVisuals = new WeaponVisualLookup(catalog);
        // May be null; enemy projectiles then fly without a view.
        _enemyVisualCatalog = visuals.enemyVisualCatalog;
        _visualPool = visualPool;
        _audioService = audioService;
        _chainFlightVfxPresenter = new ChainFlightVfxPresenter(roots, visuals, visualPool);
    }

    public void Initialize(ProjectileService? projectileService)
    {
        // Drops the previous binding first. Without this, binding the same service twice would run
        // each handler twice, and views of the old run would stay on screen. Passing null just
        // unbinds.
        Dispose();
        _projectileService = projectileService;
        if (projectileService is null) return;
        // Views are created by this event alone, so projectiles already in flight at the time of
        // binding stay unseen.
        projectileService.OnProjectileSpawned += HandleSpawned;
        projectileService.OnProjectileFinished += HandleFinished;
    }

    public void Tick()
    {
        if (_projectileService is not { } service) return;
        var shownCount = 0;
        var projectiles = service.Projectiles;
        for (var i = 0; i < projectiles.Count; i++)
        {
            var projectile = projectiles[i];
            // A projectile has no entry if no prefab was found for it at its spawn.
            if (!_shown.TryGetValue(projectile, out var shown)) continue;
            // Counted before the check for a destroyed view, because its entry still belongs to a
            // flying projectile. Counting later would leave the total short and start a needless
            // ReleaseStale on each tick.
            shownCount++;
            if (!shown.View.IsAlive()) continue;
            shown.View.UpdateFromRuntime(projectile);
            ConfigureWave(shown.Wave, projectile);
        }

        // Some may have been removed without a finished event.
        if (shownCount < _shown.Count) ReleaseStale(service);
        _chainFlightVfxPresenter.Tick(Time.Delta);
    }

    /// <summary>Unbinds the run and releases all views. The presenter can be initialized again.</summary>
    public void Dispose()
    {
        if (_projectileService is { } service)
        {
            service.OnProjectileSpawned -= HandleSpawned;
            service.OnProjectileFinished -= HandleFinished;
        }

        _projectileService = null;
        // Release does not touch _shown, so the loop can run over it and the entries are cleared
        // afterwards.
        foreach (var (_, shown) in _shown) Release(shown);
        _shown.Clear();
        ReleaseHeldVfx();
        _chainFlightVfxPresenter.Clear();
    }

    /// <summary>
    /// Runs at spawn and on each tick, so the wave can change its size in mid-flight as the
    /// projectile's height enters or leaves the initial damage range.
    /// </summary>
    private static void ConfigureWave(FirefighterAbilityWaveVisual? wave, ProjectileRuntime projectile)
    {
        if (wave is null) return;
        wave.SetBigWave(projectile.IsWithinInitialDamageRange(projectile.Position.Y));
        wave.SetCorrosion(projectile.UseFirefighterCorrosionVisuals);
    }

    /// <summary>
    /// The first match wins: corrosion, poison, bounce, skill, then the plain shot. A bounce that
    /// also uses skill visuals therefore gets the bounce prefab. Corrosion and poison are skipped
    /// if their prefab is not alive; the later ones are returned unchecked, and the caller tests
    /// them.
    /// </summary>
    private static Template? Choose(WeaponVisualConfig config, ProjectileRuntime projectile)
    {
        if (projectile.UseFirefighterCorrosionVisuals && config.FirefighterCorrosionProjectilePrefab.IsAlive())
            return config.FirefighterCorrosionProjectilePrefab;
        if (projectile.UseMasteryPoisonVisuals && config.MasteryPoisonProjectilePrefab.IsAlive())
            return config.MasteryPoisonProjectilePrefab;
        if (projectile.IsPerkBounceProjectile) return config.ResolvedBounceProjectilePrefab;
        return projectile.UseSkillVisuals ? config.ResolvedSkillProjectilePrefab : config.ProjectilePrefab;
    }

    private void HandleSpawned(ProjectileRuntime projectile)
    {
        // A shot that no weapon owns is looked up by the enemy that fired it. If nothing is found
        // it stays unseen without a log entry, unlike a weapon's shot with a missing prefab.
        if (projectile.OwnerType != ProjectileOwnerType.Weapon)
        {
            if (_enemyVisualCatalog is not null && _enemyVisualCatalog.TryGetByUnitId(projectile.SourceEnemyUnitId, out var boss)
                && boss.disableWeaponProjectilePrefab.IsAlive()) Show(projectile, boss.disableWeaponProjectilePrefab);
            return;
        }

        if (!_weaponVisuals.TryGet(projectile.WeaponId, out var config)) return;
        var prefab = Choose(config, projectile);
        if (!prefab.IsAlive())
        {
            Log.Error(
                "ProjectilePresenter cannot create projectile view because the resolved projectile prefab is missing. "
                + $"weaponId={projectile.WeaponId}, payloadType={projectile.PayloadType}, useSkillVisuals={projectile.UseSkillVisuals}, "
                + $"isPerkBounceProjectile={projectile.IsPerkBounceProjectile}, "
                + $"hasProjectilePrefab={config.ProjectilePrefab.IsAlive()}, "
                + $"hasSkillProjectilePrefab={config.SkillProjectilePrefab.IsAlive()}, "
                + $"hasBounceProjectilePrefab={config.BounceProjectilePrefab.IsAlive()}, "
                + $"hasFirefighterCorrosionProjectilePrefab={config.FirefighterCorrosionProjectilePrefab.IsAlive()}.", config);
            return;
        }

        var shown = Show(projectile, prefab);
        // Must follow Show, since a view puts its initial sprite back when it is taken from the
        // pool.
        if (projectile.PayloadType == ProjectilePayloadType.MasteryMineExpireGrenade)
            shown.View.SetProjectileSpriteOverride(config.MasteryMineExpireGrenadeProjectileSprite);
        // Set at each spawn, because a pooled view would otherwise keep the height from its last
        // use.
        if (_roots.fireFighterProjectilePoint.IsAlive() && shown.View.Object.Get<WaveProjectileGameObjectToggle>() is { } toggle)
            toggle.ConfigureSwitchWorldY(_roots.fireFighterProjectilePoint.Position.Y);
        // Sets size and kind at once, so the wave need not wait for the next Tick to look right.
        ConfigureWave(shown.Wave, projectile);
    }

    private ShownProjectile Show(ProjectileRuntime projectile, Template prefab)
    {
        // Should the same projectile be shown twice, its first view goes back to the pool before
        // the entry is replaced.
        if (_shown.Remove(projectile, out var old)) Release(old);
        var view = _visualPool.Get<ProjectileView>(prefab, projectile.Position, 0f, _roots.projectilesRoot);
        view.Initialize(projectile);
        // The wave component is looked up once here to spare Tick a search each frame; it is null
        // for other shots.
        return _shown[projectile] = new ShownProjectile(view, view.Object.Get<FirefighterAbilityWaveVisual>());
    }

    private void HandleFinished(ProjectileRuntime projectile)
    {
        if (projectile.OwnerType == ProjectileOwnerType.Weapon)
        {
            // Impact and a lost target are the two endings with an effect. Others, and shots of
            // enemies, just lose their view below.
            if (projectile.FinishReason == ProjectileFinishReason.Impact)
            {
                _audioService.PlaySfx(ESound.Battle_HitEnemy1);
                ShowHit(projectile);
            }
            else if (projectile.FinishReason == ProjectileFinishReason.TargetLost)
                ShowVfx(projectile.WeaponId, projectile.Position, static config => config.ProjectileTargetLostVfxPrefab);
        }

        if (_shown.Remove(projectile, out var shown)) Release(shown);
    }

    /// <summary>
    /// Called when Tick met fewer entries than _shown holds: with five views and four of their
    /// projectiles still in the service, one is stale. The set makes each lookup cheap, and the
    /// work is done just on such ticks.
    /// </summary>
    private void ReleaseStale(ProjectileService service)
    {
        _active.Clear();
        foreach (var projectile in service.Projectiles) _active.Add(projectile);
        foreach (var (projectile, shown) in _shown)
        {
            if (_active.Contains(projectile)) continue;
            // Removing entries while enumerating is allowed for Dictionary in modern .NET; adding
            // one here would break the loop.
            _shown.Remove(projectile);
            Release(shown);
        }

        // Keeps the set from holding on to projectiles that have ended.
        _active.Clear();
    }

    private void Release(ShownProjectile shown)
    {
        // A view that was destroyed meanwhile is not handed back, or the pool could give out a
        // dead object.
        if (shown.View.IsAlive()) _visualPool.Release(shown.View.Object);
    }

    private readonly record struct ShownProjectile(ProjectileView View, FirefighterAbilityWaveVisual? Wave);
}
