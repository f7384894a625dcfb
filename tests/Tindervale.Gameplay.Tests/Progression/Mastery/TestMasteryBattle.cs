/*
 * Joins a TestMastery board to a running TestBattle, so that mastery events act on real enemies.
 * The constructor starts the battle, ticks until the wanted enemies are on the road, and then
 * creates the services on top of it. Grenade and puddle launches end in this class, which records
 * them instead of flying them, and positions come from simple formulas along the X axis.
 */
using System.Numerics;
using Tindervale.Gameplay.Battle.Enemies;
using Tindervale.Gameplay.Combat;
using Tindervale.Gameplay.Combat.Abilities;
using Tindervale.Gameplay.Combat.Effects;
using Tindervale.Gameplay.Combat.Projectiles;
using Tindervale.Gameplay.Progression.Mastery;
using Tindervale.Gameplay.Progression.Mastery.Events;
using Tindervale.Gameplay.Tests.Battle;

namespace Tindervale.Gameplay.Tests.Progression.Mastery;

/// <summary>A battle with enemies on the road whose events reach mastery.</summary>
public sealed class TestMasteryBattle
{
    public TestMasteryBattle(int enemies, string board, params WeaponMasteryEffectRow[] rows)
        : this("mob", enemies, board, rows)
    {
    }

    public TestMasteryBattle(string unitId, int enemies, string board, params WeaponMasteryEffectRow[] rows)
    {
        Mastery = new TestMastery(board, rows);
        // The second row is due only after 1000 seconds. It keeps an enemy still to come when a
        // test kills everybody, and a long tick can call it in.
        Battle = new TestBattle([TestBattle.Row(1, 1, unitId, enemies, periodicity: 0.01f), TestBattle.Row(1, 1, delay: 1000f)]);
        Battle.StartBattle();
        while (Enemies.Count < enemies) Battle.Controller.Tick(TestBattle.Frame);
        // One generator with a fixed seed feeds all three services, so the rolls repeat from run
        // to run but depend on the order of calls.
        Random = new CombatRandomService(1);
        WorldEffects = new SpawnedWorldEffectService(Random, null, default);
        Abilities = new WeaponAbilityRuntimeService(0f, Random);
        // Enemies and controller are passed as functions and looked up at each use.
        Events = new WeaponMasteryEventService(
            Mastery.Roster, Abilities, () => Enemies, () => Battle.Controller, Random, TryLaunchGrenade);
        Events.BindMutantPuddleRuntime(WorldEffects, TryGetPosition, TryGetRoadPosition, LaunchPuddle);
        // A counter that reaches its threshold tries to throw at once. The result is dropped, so
        // tests that need it call TryThrow themselves.
        Mastery.Roster.OnMasteryCounterThresholdReached += (weapon, change) => TryThrow(weapon, change);
    }

    public TestMastery Mastery { get; }

    public TestBattle Battle { get; }

    public CombatRandomService Random { get; }

    public SpawnedWorldEffectService WorldEffects { get; }

    public WeaponAbilityRuntimeService Abilities { get; }

    public WeaponMasteryEventService Events { get; }

    /// <summary>
    /// This is the battle's own list, which shrinks as enemies die. Copy it before killing or
    /// looping over kills.
    /// </summary>
    public List<EnemyRuntime> Enemies => Battle.Run.AliveEnemies;

    /// <summary>Damage and aim of those thrown.</summary>
    public List<string> Grenades { get; } = [];

    public bool CanThrow { get; set; } = true;

    /// <summary>Puddles that have taken off.</summary>
    public List<ProjectileRuntime> Puddles { get; } = [];

    /// <summary>
    /// Does nothing useful without a living target, in which case the charge is kept.
    /// </summary>
    public bool TryThrow(WeaponRuntime weapon, MasteryCounterChange change) =>
        WeaponMasteryCounterEvents.TryApplyMolotovChargeGrenadeAtThreshold(
            weapon, change, Battle.Controller, TryGetPosition, Mastery.Context, Mastery.Roster, TryLaunchGrenade, Vector3.Zero);

    private bool TryLaunchGrenade(
        WeaponRuntime sourceWeapon, Vector3 startPosition, string targetEnemyRuntimeId, Vector3 targetPosition, int damage, float radius)
    {
        // The attempt is recorded even when CanThrow is false; the caller then sees a launch that
        // failed.
        Grenades.Add(FormattableString.Invariant($"{damage} at {targetPosition.X}"));
        return CanThrow;
    }

    private string LaunchPuddle(WeaponRuntime weapon, Vector3 target, ProjectilePayloadType payloadType, bool useSkillVisuals)
    {
        // The projectile carries no damage, only its payload and target. It is never ticked here,
        // so a test sets its finish reason and reports the landing by hand.
        Puddles.Add(new ProjectileService(null).SpawnProjectile(
            weapon.RuntimeId, weapon.WeaponId, default, null, null, ProjectileDamageSourceKind.Normal, 0, 0, false, false, false, true,
            target, 1f, 1f, 1f, payloadType));
        return Puddles[^1].RuntimeId;
    }

    private static bool TryGetPosition(EnemyRuntime enemy, out Vector3 position)
    {
        position = new Vector3(enemy.PathDistance, 0f, 0f);
        return true;
    }

    private static bool TryGetRoadPosition(float normalizedPath, out Vector3 position)
    {
        // Maps the normalized path onto X, so 0.5 lies at 5. Enemy positions use the path distance
        // unscaled.
        position = new Vector3(normalizedPath * 10f, 0f, 0f);
        return true;
    }
}
