/*
 * Looks up the weapon's visual config, picks an effect template from it and plays that through the
 * shared pool under the projectiles root. An unknown weapon or a template that is not alive shows
 * nothing and raises no error. Direct calls name their effect themselves, while the hit of a
 * projectile comes through ShowHit, which reads the choice from the projectile's flags. Most
 * effects are played and forgotten, but a held one is kept by runtime id and must be released,
 * singly or by ReleaseHeldVfx when the run is unbound.
 */
using System.Numerics;
using Tindervale.Engine.Core;
using Tindervale.Engine.Objects;
using Tindervale.Gameplay.Combat.Projectiles;
using Tindervale.Gameplay.Core.Visuals;

namespace Tindervale.Client.Presentation.Projectiles;

// The short effects that weapons leave where they strike.
public sealed partial class ProjectilePresenter
{
    /// <summary>What is shown over the backpack until a weapon's ability is over, by the weapon's runtime id.</summary>
    private readonly Dictionary<string, SceneObject> _heldVfxByRuntimeId = new(StringComparer.Ordinal);

    /// <summary>
    /// These flights go on after the call: Tick advances them and Dispose clears them.
    /// </summary>
    public void SpawnChainFlightVfx(string? weaponId, IReadOnlyList<Vector3>? positions) =>
        _chainFlightVfxPresenter.Spawn(weaponId, positions);

    /// <summary>Shows the effect of a hit that has no projectile.</summary>
    public void SpawnInstantHitVfx(
        string? weaponId, Vector3 worldPosition, bool usePerkHitFx, bool useMasteryPoisonVisuals, bool useActiveAbilityHitVfx)
    {
        if (!_weaponVisuals.TryGet(weaponId, out var config)) return;
        // Poison comes before perk, and perk before the ordinary hit. A wanted effect whose prefab
        // is not alive falls through to the next, so a weapon without poison art can still show
        // its perk hit.
        if (useMasteryPoisonVisuals && config.MasteryPoisonHitVfxPrefab.IsAlive()) Show(config.MasteryPoisonHitVfxPrefab, worldPosition);
        else if (usePerkHitFx && config.PerkHitVfxPrefab.IsAlive()) Show(config.PerkHitVfxPrefab, worldPosition);
        else Show(config.ResolveHitVfx(useActiveAbilityHitVfx), worldPosition);
    }

    public void SpawnShamanAdjacentPoisonInstantHitVfx(
        string? weaponId, Vector3 worldPosition, bool usePerkHitFx, bool useMasteryPoisonVisuals, bool poisonApplied)
    {
        // This prefab belongs to the settings and not to a weapon, so it shows even when the
        // weapon id is unknown.
        if (poisonApplied && _settings.shamanAdjacentPoisonHitVfxPrefab.IsAlive())
            Show(_settings.shamanAdjacentPoisonHitVfxPrefab, worldPosition);
        else SpawnInstantHitVfx(weaponId, worldPosition, usePerkHitFx, useMasteryPoisonVisuals, false);
    }

    public void SpawnKillVfx(string? weaponId, Vector3 worldPosition) =>
        ShowVfx(weaponId, worldPosition, static config => config.KillVfxPrefab);

    public void SpawnInstantKillVfx(string? weaponId, Vector3 worldPosition) =>
        ShowVfx(weaponId, worldPosition, static config => FirstAlive(config.InstantKillVfxPrefab, config.KillVfxPrefab));

    public void SpawnExplosionOnKillVfx(string? weaponId, Vector3 worldPosition) =>
        ShowVfx(weaponId, worldPosition, static config => FirstAlive(config.ExplosionOnKillVfxPrefab, config.KillVfxPrefab));

    public void SpawnPerkCritBonusHitVfx(string? weaponId, Vector3 worldPosition) =>
        ShowVfx(weaponId, worldPosition, static config => config.PerkCritBonusHitVfxPrefab);

    public void SpawnMasteryPoisonProcVfx(string? weaponId, Vector3 worldPosition) =>
        ShowVfx(weaponId, worldPosition, static config => config.MasteryPoisonProcVfxPrefab);

    public void SpawnAbilityCastFinishedVfx(string? weaponId, Vector3 worldPosition) =>
        ShowVfx(weaponId, worldPosition, static config => config.SkillCastFinishedVfxPrefab);

    public void SpawnAbilityCastFinishedPlayerFieldVfx(string? weaponId, Vector3 worldPosition) =>
        ShowVfx(weaponId, worldPosition, static config => config.SkillCastFinishedPlayerFieldVfxPrefab);

    /// <summary>Shows a cast's effect over the backpack until it is released by the weapon's runtime id.</summary>
    public void HoldAbilityCastFinishedPlayerFieldVfx(string? runtimeId, string? weaponId, Vector3 worldPosition)
    {
        // Checked before anything is released, so a call that cannot show a new effect leaves the
        // one already held in place.
        if (string.IsNullOrWhiteSpace(runtimeId) || !_weaponVisuals.TryGet(weaponId, out var config)
            || !config.SkillCastFinishedPlayerFieldVfxPrefab.IsAlive()) return;
        // Overwriting the entry would lose the only reference to the earlier object, which would
        // then stay on screen and not return to the pool.
        ReleaseAbilityCastFinishedPlayerFieldVfx(runtimeId);
        _heldVfxByRuntimeId[runtimeId] =
            _visualPool.Get(config.SkillCastFinishedPlayerFieldVfxPrefab, worldPosition, 0f, _roots.projectilesRoot);
    }

    public void ReleaseAbilityCastFinishedPlayerFieldVfx(string? runtimeId)
    {
        // Remove takes the entry out and hands it over in one step, so a second release of the
        // same id finds nothing and the pool gets the object back once.
        if (!string.IsNullOrWhiteSpace(runtimeId) && _heldVfxByRuntimeId.Remove(runtimeId, out var held)) _visualPool.Release(held);
    }

    /// <summary>Releases the effects of all weapons.</summary>
    public void ReleaseHeldVfx()
    {
        foreach (var (_, held) in _heldVfxByRuntimeId) _visualPool.Release(held);
        _heldVfxByRuntimeId.Clear();
    }

    /// <summary>
    /// The second is returned unchecked and may be null or destroyed; Show makes the final test.
    /// </summary>
    private static Template? FirstAlive(Template? first, Template? second) => first.IsAlive() ? first : second;

    private void ShowHit(ProjectileRuntime projectile)
    {
        if (_weaponVisuals.TryGet(projectile.WeaponId, out var config)) Show(ChooseHit(config, projectile), projectile.Position);
    }

    private Template? ChooseHit(WeaponVisualConfig config, ProjectileRuntime projectile)
    {
        // Decided before all flags and without a fallback: if the explosion prefab is not alive,
        // the grenade ends without an effect.
        if (projectile.PayloadType == ProjectilePayloadType.MasteryMineExpireGrenade) return config.SpawnedWorldEffectExplosionVfxPrefab;
        if (projectile.UseShamanAdjacentPoisonHitVfx && _settings.shamanAdjacentPoisonHitVfxPrefab.IsAlive())
            return _settings.shamanAdjacentPoisonHitVfxPrefab;
        if (projectile.UseMasteryPoisonVisuals && config.MasteryPoisonHitVfxPrefab.IsAlive()) return config.MasteryPoisonHitVfxPrefab;
        // Returns before the perk check, so a skill shot with UsePerkHitFx set still shows the
        // skill's impact. It is also where a poisoned skill shot lands when the weapon has no
        // living poison prefab.
        if (projectile.UseSkillVisuals) return config.ResolveSkillImpactVfx(projectile.UseActiveAbilityHitVfx);
        if (projectile.UsePerkHitFx && config.PerkHitVfxPrefab.IsAlive()) return config.PerkHitVfxPrefab;
        return config.ResolveHitVfx(projectile.UseActiveAbilityHitVfx);
    }

    /// <summary>
    /// The choosers passed in are static lambdas, which capture nothing, so a call needs no new
    /// closure.
    /// </summary>
    private void ShowVfx(string? weaponId, Vector3 worldPosition, Func<WeaponVisualConfig, Template?> choose)
    {
        if (_weaponVisuals.TryGet(weaponId, out var config)) Show(choose(config), worldPosition);
    }

    private void Show(Template? prefab, Vector3 worldPosition)
    {
        if (prefab.IsAlive()) _visualPool.Play(prefab, worldPosition, _roots.projectilesRoot);
    }
}
