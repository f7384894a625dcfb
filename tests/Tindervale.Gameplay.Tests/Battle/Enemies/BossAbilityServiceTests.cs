/*
 * Checks how BossAbilityService runs cooldowns, casts and effects for the different boss
 * abilities. Start builds a battle with one boss that carries the ability under test and must come
 * before Tick, which passes the controller, the weapon list and a length of time to the service.
 * Only the service is ticked from then on, not the battle, so time passes for abilities alone.
 * Events of the service are written into _told as text, in the order they come.
 */
using Tindervale.Gameplay.Battle.Backpack;
using Tindervale.Gameplay.Battle.Enemies;
using Tindervale.Gameplay.Combat;
using Tindervale.Gameplay.Core;
using Tindervale.Gameplay.Core.Units;
using Xunit;

namespace Tindervale.Gameplay.Tests.Battle.Enemies;

public sealed class BossAbilityServiceTests : IDisposable
{
    private readonly BossAbilityService _service = new(new CombatRandomService(3));
    private readonly List<IBossDisableTarget> _weapons = [];
    private readonly List<string> _told = [];
    private TestBattle _battle = null!;

    /// <summary>
    /// The charge rules are static, so they are reset before the test as well as after it, in case
    /// another test has left something bound.
    /// </summary>
    public BossAbilityServiceTests()
    {
        EnemyEffectChargeRules.ResetStaticState();
        _service.OnBossAbilityTriggered += (_, trigger) => _told.Add(trigger);
        _service.OnBossDisableWeaponProjectileLaunched += (_, target, stun, time, way) =>
            _told.Add($"{target} {stun} {time} {way}");
        _service.OnBossCleanseApplied += _ => _told.Add("cleansed");
    }

    public void Dispose() => EnemyEffectChargeRules.ResetStaticState();

    // Whole and uneven frames: the last summon falls due exactly with the end of the cast.
    [Theory]
    [InlineData(0.25f, 0.7f)]
    [InlineData(1f / 60f, 0.7f)]
    [InlineData(1f / 144f, 3f)]
    [InlineData(0.0171f, 0.7f)]
    [InlineData(0.0233f, 0.7f)]
    [InlineData(5f, 0.7f)]
    public void A_summoner_brings_all_its_summons_before_the_cast_ends(float frame, float periodicity)
    {
        // The cast lasts longer than its 0.3 seconds: the first summon comes at the start and
        // three more follow at the given period, so with 0.7 it ends 2.1 seconds in, or 6.1 with
        // the cooldown.
        var boss = Start(new BossAbilityDefinitionData
        {
            abilityType = BossAbilityType.Summoner,
            cooldown = 4f,
            castDuration = 0.3f,
            animationTrigger = "Summon",
            summoner = new BossSummonerAbilityData
            {
                summonUnitId = "mob", summonCount = 4, summonPeriodicity = periodicity, summonedHpFromBossMaxHpMultiplier = 0.25f,
            },
        });
        var time = 0f;
        // Time is added after the tick and before the condition is read again, so it includes the
        // frame in which the cast ended. That is why the result may be up to one frame late.
        for (; boss.BossAbilityRuntime!.CompletedCastCount == 0; time += frame) Tick(frame);

        Assert.Equal(4f + 3f * periodicity, time, frame + 0.01f);
        Assert.Equal(["Summon"], _told);
        // A summoned mob gets a quarter of the boss's 100 health, hence 25.
        Assert.Equal(4, _battle.Run.AliveEnemies.Count(enemy => enemy is { UnitId: "mob", MaxHp: 25, RowId: "round_1_wave_1_summoned" }));
        // What is left of the last frame may already count towards the next cooldown, so it can be
        // less than 4 by up to one frame.
        Assert.InRange(boss.BossAbilityRuntime.CooldownRemaining, 4f - frame - 0.001f, 4f);
    }

    [Fact]
    public void The_rest_of_a_frame_goes_into_the_cast()
    {
        var boss = Start(new BossAbilityDefinitionData
        {
            abilityType = BossAbilityType.CleanseNegativeEffects, cooldown = 0.1f, castDuration = 1f,
        });
        Tick(0.3f);
        Assert.True(boss.IsBossAbilityCasting);
        Assert.Equal(0f, boss.CurrentSpeed);
        // Of the 0.3 seconds, 0.1 finishes the cooldown and 0.2 goes into the cast of 1 second,
        // which leaves 0.8.
        Assert.Equal(0.8f, boss.BossAbilityRuntime!.CastRemaining, 5);
    }

    [Fact]
    public void A_stunned_boss_that_cleanses_frees_itself()
    {
        var boss = Start(new BossAbilityDefinitionData
        {
            abilityType = BossAbilityType.CleanseNegativeEffects,
            castDuration = 1f,
            maxCastCount = 1,
            cleanseNegativeEffects = new BossCleanseNegativeEffectsAbilityData { immunityDuration = 3f },
        });
        boss.ApplyStun(100f);
        boss.SetPoisonCharges(4);
        Tick(1f);
        // Long enough for many more casts, but maxCastCount allows one. The immunities still read
        // 3 afterwards, because ticking the service does not wear them down.
        Tick(50f);

        Assert.Equal(["cleansed"], _told);
        Assert.False(boss.IsStunned);
        Assert.Equal((0, 3f, 3f), (boss.PoisonCharges, boss.StunImmunityRemaining, boss.NegativeEffectImmunityRemaining));
    }

    [Fact]
    public void A_boss_throws_once_a_cast_and_at_weapons_that_work_first()
    {
        var boss = Start(new BossAbilityDefinitionData
        {
            abilityType = BossAbilityType.DisableWeapon,
            cooldown = 2f,
            castDuration = 1f,
            animationTrigger = "Throw",
            disableWeapon = new BossDisableWeaponAbilityData { stunDuration = 4f, projectileLifetime = 0f },
        });
        // The cooldown ends with no weapon to aim at, so no cast is counted and the full 2 seconds
        // start again.
        Tick(2f);
        Assert.Equal((2f, 0), (boss.BossAbilityRuntime!.CooldownRemaining, boss.BossAbilityRuntime.CompletedCastCount));

        // w1 is already stunned and the last one has no id, so w2 is the only working weapon that
        // can be chosen.
        _weapons.AddRange([new Weapon("w1", true), new Weapon("w2", false), new Weapon("", false)]);
        Tick(2.5f);
        // The 2.5 seconds have put the boss half a second into its cast. Three callbacks in that
        // one cast may launch only one projectile, and its lifetime of 0 is raised to 0.01.
        _service.HandleAnimationCallback(boss, 0);
        _service.HandleAnimationCallback(boss, 1);
        _service.HandleAnimationCallback(boss, 1);
        Assert.Equal(["Throw", "w2 4 0.01 30"], _told);

        // Takes w2 away. Half a second ends the first cast, and the next 2.5 run through the
        // cooldown into a second one, where the stunned w1 is taken because the other weapon still
        // has no id.
        _weapons.RemoveAt(1);
        Tick(0.5f);
        Tick(2.5f);
        Assert.Equal("w1", boss.BossAbilityRuntime.PendingDisableWeaponTargetRuntimeId);
    }

    [Fact]
    public void A_speed_boost_stands_still_while_the_boss_is_stunned()
    {
        var boss = Start(new BossAbilityDefinitionData
        {
            abilityType = BossAbilityType.SpeedBoost,
            cooldown = 10f,
            speedBoost = new BossSpeedBoostAbilityData { speedBonusNormalized = 0.5f, duration = 3f },
        });
        Tick(10f);
        Assert.Equal(1.5f, boss.CurrentSpeed);
        boss.ApplyStun(1f, false);
        // Longer than the whole boost of 3 seconds, yet none of it is used up. After the stun is
        // cleared, 2.5 seconds leave 0.5, and the next tick ends the boost exactly.
        Tick(5f);
        boss.ClearStun();
        Tick(2.5f);
        Assert.Equal(1.5f, boss.CurrentSpeed);
        Tick(0.5f);
        Assert.Equal(1f, boss.CurrentSpeed);
    }

    [Fact]
    public void A_cycling_boss_wears_its_list_and_nothing_of_its_unit()
    {
        var boss = Start(new BossAbilityDefinitionData
        {
            abilityType = BossAbilityType.PassiveCycle,
            passiveCycle = new BossPassiveCycleAbilityData
            {
                passives = [EnemyPassiveType.SpeedFromElectrified, EnemyPassiveType.DefenseFromSlow],
                startActivePassive = EnemyPassiveType.DefenseFromSlow,
                switchInterval = 5f,
            },
        });
        // Start gives the unit PoisonHeals, which must not show here, before the service has been
        // ticked.
        Assert.Equal(EnemyPassiveType.None, boss.ActivePassives);
        var worn = new List<EnemyPassiveType>();
        for (var i = 0; i < 4; i++)
        {
            // Half of the switch interval, so the passives are read at 2.5, 5, 7.5 and 10 seconds.
            // The switch at 5 goes from the last of the list round to the first, and the one at 10
            // goes back.
            Tick(2.5f);
            worn.Add(boss.ActivePassives);
        }

        Assert.Equal(
            [
                EnemyPassiveType.DefenseFromSlow, EnemyPassiveType.SpeedFromElectrified, EnemyPassiveType.SpeedFromElectrified,
                EnemyPassiveType.DefenseFromSlow,
            ],
            worn);
    }

    private EnemyRuntime Start(BossAbilityDefinitionData ability)
    {
        var unit = TestBattle.Unit("caster", isBoss: true);
        unit.passive.passives = [EnemyPassiveType.PoisonHeals];
        unit.bossAbility = ability;
        _battle = new TestBattle([TestBattle.Row(1, 1, "caster")], units: unit);
        _battle.StartBattle();
        // One frame of the battle itself is needed for the boss to appear; after it the tests tick
        // only the service.
        _battle.Controller.Tick(TestBattle.Frame);
        return _battle.Enemy;
    }

    private void Tick(float seconds) => _service.Tick(_battle.Controller, _weapons, seconds);

    private sealed record Weapon(string RuntimeId, bool IsStunned) : IBossDisableTarget
    {
        public BackpackPlacementData Placement { get; } = new();

        public BackpackItemData SourceItem => Placement.item;
    }
}
