/*
 * Pins down how stuns, charges, armor and passives turn into an enemy's speed, defense and
 * immunity. The tests take an enemy from TestEnemies.Create, change it through its setters and
 * ticks, and read the derived values back. EnemyEffectChargeRules is static and holds the perk and
 * talent providers, so a provider bound by one test would change the numbers of the next. The
 * constructor and Dispose therefore reset it around every test.
 */
using Tindervale.Gameplay.Battle.Enemies;
using Tindervale.Gameplay.Core.Units;
using Tindervale.Gameplay.Progression.Perks;
using Tindervale.Gameplay.Progression.Talents;
using Xunit;

namespace Tindervale.Gameplay.Tests.Battle.Enemies;

public sealed class EnemyRuntimeTests : IDisposable
{
    /// <summary>
    /// xUnit builds a new instance for every test and theory row, so this also clears what tests of
    /// other classes left bound.
    /// </summary>
    public EnemyRuntimeTests() => EnemyEffectChargeRules.ResetStaticState();

    public void Dispose() => EnemyEffectChargeRules.ResetStaticState();

    [Fact]
    public void Normal_stuns_take_the_longer_time_and_five_seconds_of_them_make_immune()
    {
        var enemy = TestEnemies.Create();
        // A new stun does not add to a running one: 1, 3 and 2 seconds leave 3, not 6.
        enemy.ApplyStun(1f);
        enemy.ApplyStun(3f);
        enemy.ApplyStun(2f);
        Assert.Equal(3f, enemy.StunRemainingTime);

        enemy.TickStun(3f);
        Assert.False(enemy.IsStunned);
        enemy.ApplyStun(3f);
        // The first stun counted 3 seconds and this tick makes 4.5. The next 0.5 reaches 5, which
        // cuts the second stun short with 1 of its 3 seconds left and starts the immunity.
        enemy.TickStun(1.5f);
        Assert.True(enemy.IsStunned);
        enemy.TickStun(0.5f);

        Assert.False(enemy.IsStunned);
        Assert.Equal(5f, enemy.StunImmunityRemaining);
        Assert.True(enemy.TryConsumePendingInitialMovementDelta(out var walk));
        Assert.Equal(0f, walk);
        enemy.ApplyStun(1f);
        Assert.False(enemy.IsStunned);
    }

    [Fact]
    public void Five_seconds_of_stun_make_immune_however_many_frames_they_took()
    {
        var enemy = TestEnemies.Create();
        for (var i = 0; i < 5; i++)
        {
            // 0.1f is not exact in binary, so the ticks of one stun need not sum to 1, yet the
            // five stuns must count as 5 seconds.
            enemy.ApplyStun(1f);
            while (enemy.IsStunned) enemy.TickStun(0.1f);
        }

        Assert.True(enemy.HasStunImmunity);
    }

    [Fact]
    public void Skill_stuns_never_make_immune_and_end_within_the_frame()
    {
        var enemy = TestEnemies.Create();
        enemy.ApplyStun(6f, countsTowardImmunity: false);
        // This leaves 0.25 seconds, so the next tick of 1 second overshoots by 0.75. That rest is
        // handed out once as walking time.
        enemy.TickStun(5.75f);
        enemy.TickStun(1f);

        Assert.False(enemy.HasStunImmunity);
        Assert.True(enemy.TryConsumePendingInitialMovementDelta(out var walk));
        Assert.Equal(0.75f, walk);
        Assert.False(enemy.TryConsumePendingInitialMovementDelta(out _));
    }

    [Fact]
    public void Speed_counts_perks_boost_and_slow_and_is_none_while_held()
    {
        EnemyEffectChargeRules.BindGlobalPerkCombatStatsProvider(
            () => new GlobalPerkCombatStats { enemySpeedReductionPercent = 0.25f });
        var enemy = TestEnemies.Create(speed: 2f);
        enemy.ApplyBossSpeedBoost(0.5f, 3f);
        enemy.SetSlowCharges(30);
        // The factors multiply: 2 * (1 - 0.25) * (1 + 0.5) * (1 - 0.30) = 1.575, as 30 charges
        // slow by 30%.
        Assert.Equal(1.575f, enemy.CurrentSpeed, 5);

        enemy.AddAbilityStopLock();
        Assert.Equal(0f, enemy.CurrentSpeed);
        enemy.RemoveAbilityStopLock();
        enemy.RemoveAbilityStopLock();
        enemy.ApplyStun(1f);
        Assert.Equal(0f, enemy.CurrentSpeed);
    }

    [Fact]
    public void A_cleanse_takes_every_charge_but_leaves_the_abilities_hold()
    {
        var enemy = TestEnemies.Create();
        enemy.SetSlowCharges(5);
        enemy.SlowTickTimer = 1f;
        enemy.SetPoisonCharges(5);
        enemy.SetPoisonSource("Shaman", "w1");
        enemy.PoisonTickTimer = 1f;
        enemy.SetElectrifiedCharges(5);
        enemy.SetCorrosionCharges(5);
        enemy.AddAbilityStopLock();
        enemy.AddAbilityFreezeVisualLock();

        enemy.ClearNegativeEffects();

        Assert.Equal(0, enemy.SlowCharges + enemy.PoisonCharges + enemy.ElectrifiedCharges + enemy.CorrosionCharges);
        Assert.Equal(0f, enemy.SlowTickTimer + enemy.PoisonTickTimer);
        Assert.Null(enemy.PoisonSourceWeaponRuntimeId);
        Assert.True(enemy.HasAbilityStop);
        Assert.False(enemy.HasAbilityFreezeVisual);
    }

    [Fact]
    public void Perks_and_talents_raise_what_charges_are_worth()
    {
        Assert.Equal(60, EnemyEffectChargeRules.GetSlowMaxCharges());
        Assert.Equal(15, EnemyEffectChargeRules.GetPoisonTickDamage(3));
        Assert.Equal(1f, EnemyEffectChargeRules.GetElectrifiedDamageMultiplier(4));

        var talents = new TalentRuntimeStats { slowMaxChargesBonus = 0.1f, poisonDamagePerChargeBonus = 2 };
        var perks = new GlobalPerkCombatStats { additionalSlowCapCharges = 5, poisonDamageBonus = 1 };
        EnemyEffectChargeRules.BindTalentRuntimeStatsProvider(() => talents);
        EnemyEffectChargeRules.BindGlobalPerkCombatStatsProvider(() => perks);
        // Perk charges are added before the talent's percentage: (60 + 5) * 1.1 = 71.5 becomes 72,
        // where the other order would give 71. Poison is (5 + 2 + 1) * 3 = 24, and a product too
        // large for int stops at int.MaxValue.
        Assert.Equal(72, EnemyEffectChargeRules.GetSlowMaxCharges());
        Assert.Equal(24, EnemyEffectChargeRules.GetPoisonTickDamage(3));
        Assert.Equal(int.MaxValue, EnemyEffectChargeRules.GetPoisonTickDamage(int.MaxValue));

        // The slow counts up to the cap, whatever the charges say.
        Assert.Equal(0.72f, EnemyEffectChargeRules.GetTotalSlowPercent(500), 5);
    }

    /// <summary>
    /// The limits are 0.9 and -3, though 500 charges at 1% would bring -5. Between them corrosion
    /// is subtracted: 0.2 - 5 * 0.01 = 0.15.
    /// </summary>
    [Theory]
    [InlineData(0.95f, 0, 0.9f)]
    [InlineData(0f, 500, -3f)]
    [InlineData(0.2f, 5, 0.15f)]
    public void Defense_stays_in_its_limits(float armor, int corrosion, float expected)
    {
        var enemy = TestEnemies.Create(armor: armor);
        enemy.SetCorrosionCharges(corrosion);
        Assert.Equal(expected, enemy.CurrentDefensePercent, 5);
    }

    [Fact]
    public void Passives_turn_charges_into_speed_and_defense_and_name_a_missing_value_once()
    {
        using var log = new LogRecorder();
        var passives = new EnemyPassiveConfigData
        {
            passives = [EnemyPassiveType.SpeedFromElectrified, EnemyPassiveType.DefenseFromSlow],
            speedBonusPerElectrifiedCharge = 0.5f,
        };
        var enemy = TestEnemies.Create(unitId: "passive_test", speed: 1f, passives: passives);
        enemy.SetElectrifiedCharges(2);
        enemy.SetSlowCharges(10);

        // Two electrified charges double the speed and ten slow charges take 10% of that: 1 * (1 +
        // 2 * 0.5) * 0.9 = 1.8.
        Assert.Equal(1.8f, enemy.CurrentSpeed, 5);
        Assert.Equal(0f, enemy.CurrentDefensePercent);
        // The second read shows that the warning about the unset bonus is not logged again.
        Assert.Equal(0f, enemy.CurrentDefensePercent);
        Assert.Equal(
            "Enemy passive 'DefenseFromSlow' is active but required config parameter 'defenseBonusPerSlowCharge' is missing "
            + "or zero. unitId=passive_test, runtimeId=enemy_1.",
            Assert.Single(log.Texts));
    }
}
