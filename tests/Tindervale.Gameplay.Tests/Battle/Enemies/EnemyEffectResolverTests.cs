/*
 * Checks how EnemyEffectResolver puts effect charges on an enemy, when it refuses them, and how
 * poison then deals damage or heals over time. Tests of charges use a lone enemy, while tests of
 * poison take one from a running battle made by Start and tick the resolver by hand with that
 * battle's controller. The static charge rules are reset around each test.
 */
using Tindervale.Gameplay.Battle.Enemies;
using Tindervale.Gameplay.Combat;
using Tindervale.Gameplay.Core.Levels;
using Tindervale.Gameplay.Core.Units;
using Xunit;

namespace Tindervale.Gameplay.Tests.Battle.Enemies;

public sealed class EnemyEffectResolverTests : IDisposable
{
    private readonly EnemyEffectResolver _resolver = new();
    private readonly EnemyRuntime _enemy = TestEnemies.Create();

    public EnemyEffectResolverTests() => EnemyEffectChargeRules.ResetStaticState();

    public void Dispose() => EnemyEffectChargeRules.ResetStaticState();

    [Fact]
    public void Slow_fills_up_to_its_cap_and_its_first_charge_starts_the_timer()
    {
        Assert.True(_resolver.AddSlowCharges(_enemy, 55, null));
        Assert.Equal(0.2f, _enemy.SlowTickTimer);
        // Set by hand to a value between, so that a restart by the second call would show. That
        // call adds only 5 of its 10 charges, as the cap is 60, and the third adds none and so
        // returns false.
        _enemy.SlowTickTimer = 0.1f;
        Assert.True(_resolver.AddSlowCharges(_enemy, 10, null));
        Assert.Equal((60, 0.1f), (_enemy.SlowCharges, _enemy.SlowTickTimer));
        Assert.False(_resolver.AddSlowCharges(_enemy, 10, null));
    }

    [Fact]
    public void Immunity_and_level_keep_charges_off()
    {
        var resolver = new EnemyEffectResolver(
            null, EnemyEffectBlockRules.FromLevelEffects([LevelEffectType.BlockSlow, LevelEffectType.BlockPoison]));
        Assert.False(resolver.AddCharges(_enemy, EnemyEffectType.Slow, 1, null));
        Assert.False(resolver.AddCharges(_enemy, EnemyEffectType.None, 1, null));
        Assert.False(resolver.AddCharges(_enemy, EnemyEffectType.Corrosion, 0, null));
        Assert.True(resolver.AddCharges(_enemy, EnemyEffectType.Corrosion, 1, null));
        Assert.True(resolver.IsBlockedByLevelEffect(EnemyEffectType.Poison));

        _enemy.SetNegativeEffectImmunity(1f);
        // The shared resolver has no level rules, so the refusals here come from the immunity
        // alone. A stun is not held off by it, as the next lines show.
        Assert.All(
            Enum.GetValues<EnemyEffectType>(), effect => Assert.False(_resolver.AddCharges(_enemy, effect, 1, null)));
        _enemy.ApplyStun(1f);
        Assert.True(_enemy.IsStunned);
    }

    [Fact]
    public void Poison_ticks_every_two_seconds_for_the_weapon_that_poisoned_last()
    {
        var battle = Start(out var enemy);
        _resolver.AddPoisonCharges(enemy, 1, "w1", "Shaman");
        _resolver.TickPoison(battle.Controller, 1.5f);
        // Comes 1.5 seconds into the interval without restarting it, so the next half second
        // brings the tick. It deals 5 for each of the 3 charges, all credited to w2, though w1
        // gave the first.
        _resolver.AddCharges(enemy, EnemyEffectType.Poison, 2, "w2", "GreenSnake");
        var tooltips = new List<DamageTooltipRequest>();
        _resolver.TickPoison(battle.Controller, 0.5f, tooltips.Add);
        // Another 1.5 seconds is short of the second tick, so there must still be one tooltip. The
        // tick has used up none of the 3 charges.
        _resolver.TickPoison(battle.Controller, 1.5f, tooltips.Add);

        Assert.Equal(85, enemy.CurrentHp);
        var expected = new DamageTooltipRequest(
            enemy, enemy.RuntimeId, "GreenSnake", null, "w2", "PoisonTick", 15, false, false, AppliedPoison: true);
        Assert.Equal(expected, Assert.Single(tooltips));
        Assert.Equal(3, enemy.PoisonCharges);
    }

    [Fact]
    public void With_a_scheduler_poison_waits_for_the_end_of_the_frame()
    {
        var scheduler = new CombatSubTickScheduler();
        var resolver = new EnemyEffectResolver(scheduler);
        var battle = Start(out var enemy);
        resolver.AddPoisonCharges(enemy, 1, "w1");
        // Only puts the damage into the scheduler; health drops in Flush. At the same moment the
        // projectile's finish goes first and still sees 100, then the poison deals 5, and the
        // action keyed z sees 95.
        resolver.TickPoison(battle.Controller, 2f);
        scheduler.Schedule(2f, CombatSubTickScheduler.ProjectileFinishPriority, null, () => Assert.Equal(100, enemy.CurrentHp));
        scheduler.Schedule(2f, CombatSubTickScheduler.PeriodicDamagePriority, "z", () => Assert.Equal(95, enemy.CurrentHp));
        using var log = new LogRecorder();
        scheduler.Flush();
        Assert.Empty(log.Texts);
        Assert.Equal(95, enemy.CurrentHp);
    }

    [Fact]
    public void Poison_heals_whom_it_feeds()
    {
        var unit = TestBattle.Unit("eater");
        unit.passive.passives = [EnemyPassiveType.PoisonHeals];
        var battle = Start(out var enemy, unit);
        // Leaves 88 of 100 health; the two charges then give back 10 instead of taking it, which
        // makes 98.
        enemy.ApplyDamage(12);
        _resolver.AddPoisonCharges(enemy, 2, "w1");
        _resolver.TickPoison(battle.Controller, 2f, _ => Assert.Fail("Healing shows no damage."));
        Assert.Equal(98, enemy.CurrentHp);
    }

    private static TestBattle Start(out EnemyRuntime enemy, UnitTypeConfigData? unit = null)
    {
        var battle = new TestBattle([TestBattle.Row(1, 1, unit?.unitId ?? "mob")], units: unit is null ? [] : [unit]);
        battle.StartBattle();
        // The enemy appears only when the battle has run a frame, so it is read after this tick.
        battle.Controller.Tick(TestBattle.Frame);
        enemy = battle.Enemy;
        return battle;
    }
}
