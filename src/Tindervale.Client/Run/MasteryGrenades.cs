using System.Numerics;
using Tindervale.Client.Presentation;
using Tindervale.Gameplay.Battle.Enemies;
using Tindervale.Gameplay.Combat;
using Tindervale.Gameplay.Combat.Hits;
using Tindervale.Gameplay.Combat.Projectiles;
using Tindervale.Gameplay.Progression.Mastery;
using Tindervale.Gameplay.Progression.Mastery.Events;

namespace Tindervale.Client.Run;

/// <summary>
/// The grenades of mastered Molotovs: thrown when a counter is full, or as soon as there is somebody to throw at, and going
/// off where they land.
/// </summary>
internal sealed class MasteryGrenades
{
    private readonly CombatServices _run;
    private readonly CombatPresentationBridge _bridge;
    private readonly EnemyWorldPositionResolver _enemyPositionResolver;
    private readonly MineExpireGrenadeProjectileSpawner _spawner;
    private readonly List<(WeaponRuntime Weapon, MasteryCounterChange Change)> _fullCounters = [];

    public MasteryGrenades(CombatServices run, CombatPresentationBridge bridge)
    {
        _run = run;
        _bridge = bridge;
        _enemyPositionResolver = bridge.TryGetEnemyCombatWorldPosition;
        _spawner = bridge.TrySpawnMasteryMineExpireGrenadeProjectile;
    }

    public void HandleMasteryCounterThresholdReached(WeaponRuntime weapon, MasteryCounterChange change) =>
        WeaponMasteryCounterEvents.TryApplyMolotovChargeGrenadeAtThreshold(
            weapon, change, _run.Battle, _enemyPositionResolver, _run.Weapons.WeaponMasteryRunContext, _run.Weapons, _spawner, Vector3.Zero);

    /// <summary>Throws the grenades of counters that filled up while there was no enemy; called every battle frame.</summary>
    public void TryApplyPendingMolotovChargeGrenades()
    {
        if (_run.Battle.RunState.AliveEnemies.Count == 0) return;
        var weapons = _run.Weapons.Runtimes;
        for (var i = 0; i < weapons.Count; i++) CollectFullCounters(weapons[i]);
        foreach (var (weapon, change) in _fullCounters) HandleMasteryCounterThresholdReached(weapon, change);
        _fullCounters.Clear();
    }

    public void HandleMasteryMineExpireGrenadeProjectileFinished(ProjectileRuntime projectile)
    {
        // PERF: called for every projectile, so all but the few grenades must leave at once.
        if (projectile is
            {
                FinishReason: ProjectileFinishReason.Impact, PayloadType: ProjectilePayloadType.MasteryMineExpireGrenade,
                Damage: > 0, ImpactRadius: > 0f,
            }) Explode(projectile);
    }

    private void Explode(ProjectileRuntime projectile)
    {
        _run.Weapons.TryGetRuntime(projectile.SourceWeaponRuntimeId, out var weapon);
        WeaponMasteryTrapHandler.ApplyGrenadeBlast(
            _run.Battle, _enemyPositionResolver, weapon, projectile.Position, projectile.Damage, projectile.ImpactRadius,
            (enemy, damage, didKill) => ShowHit(weapon, enemy, damage, didKill));
    }

    private void CollectFullCounters(WeaponRuntime weapon)
    {
        var counters = weapon.MasteryCounters.Counters;
        for (var i = 0; i < counters.Count; i++)
        {
            var counter = counters[i];
            if (!counter.HasReachedThreshold) continue;
            _fullCounters.Add((weapon, new MasteryCounterChange(
                counter.EffectId, counter.Value, counter.Value, counter.Cap, counter.Threshold, counter.Persistence)));
        }
    }

    private void ShowHit(WeaponRuntime? weapon, EnemyRuntime enemy, int damage, bool didKill)
    {
        _bridge.HandleEnemyDamagedDetailed(enemy, damage, isCritical: false);
        _bridge.HandleDamageTooltipRequested(new DamageTooltipRequest(
            enemy, enemy.RuntimeId, weapon?.WeaponId, weapon?.Tier, weapon?.RuntimeId, DamageTypes.MasteryMineExpireGrenadeArea, damage,
            IsCritical: false, didKill));
    }
}
