/*
 * Checks how EnemyDamageResolver turns a damage request into final damage, and how
 * DamageDebugLogFormatter writes a hit as a line of text. Hit builds the requests and TestEnemies
 * the targets. Charge rules hold static state that one test binds a talent provider to, so they
 * are reset before and after each test.
 */
using Tindervale.Gameplay.Battle.Enemies;
using Tindervale.Gameplay.Progression.Perks;
using Tindervale.Gameplay.Progression.Talents;
using Xunit;

namespace Tindervale.Gameplay.Tests.Battle.Enemies;

public sealed class EnemyDamageTests : IDisposable
{
    private readonly EnemyDamageResolver _resolver = new();

    public EnemyDamageTests() => EnemyEffectChargeRules.ResetStaticState();

    public void Dispose() => EnemyEffectChargeRules.ResetStaticState();

    [Theory]
    [InlineData(5, 0.5f, 0, 2)]
    [InlineData(3, 0.5f, 0, 2)]
    [InlineData(1, 0.9f, 0, 1)]
    [InlineData(100, 0.2f, 5, 85)]
    [InlineData(100, 0f, 1000, 400)]
    [InlineData(int.MaxValue, 0f, 1000, int.MaxValue)]
    public void Defense_lowers_damage_rounded_half_to_even(int damage, float armor, int corrosion, int expected)
    {
        // Damage is multiplied by one minus the defense: 2.5 and 1.5 both round to 2, and 0.1 is
        // raised to 1. Five corrosion charges take 0.15 off the armor, so 0.2 becomes 0.05 and 100
        // becomes 85. Corrosion can push defense below zero, but damage grows to four times at
        // most and stops at int.MaxValue.
        var enemy = TestEnemies.Create(armor: armor);
        enemy.SetCorrosionCharges(corrosion);
        Assert.Equal(expected, _resolver.Resolve(Hit(enemy, damage)).FinalDamage);
    }

    [Fact]
    public void Electrified_charges_raise_damage_only_with_the_talent()
    {
        var enemy = TestEnemies.Create(armor: 0.5f);
        enemy.SetElectrifiedCharges(2);
        Assert.Equal(50, _resolver.Resolve(Hit(enemy, 100)).FinalDamage);

        EnemyEffectChargeRules.BindTalentRuntimeStatsProvider(
            () => new TalentRuntimeStats { electrifiedAddDamagePerChargeBonus = 0.25f });
        // Two charges at 0.25 give a factor of 1.5, and armor halves the result: 100 becomes 150,
        // then 75.
        Assert.Equal(new ResolvedDamage(100, 75, 1.5f, 0.5f, 0.5f), _resolver.Resolve(Hit(enemy, 100)));
    }

    [Theory]
    [InlineData(true, 12)]
    [InlineData(false, 10)]
    public void The_boss_bonus_is_for_bosses(bool isBoss, int expected)
    {
        _resolver.BindGlobalPerkCombatStatsProvider(() => new GlobalPerkCombatStats { bossDamagePercentBonus = 0.25f });
        // For a boss, 10 times 1.25 is 12.5, which rounds to the even 12.
        Assert.Equal(expected, _resolver.ResolveBaseDamage(Hit(TestEnemies.Create(isBoss: isBoss), 10)));
    }

    [Fact]
    public void Nothing_is_done_to_the_dead_or_by_no_damage()
    {
        var enemy = TestEnemies.Create(armor: 0.3f);
        // Negative damage counts as 0 and is not raised to the minimum of 1, but the enemy's
        // defense is still reported. A dead or missing enemy gives the default result, with no
        // defense either.
        Assert.Equal(new ResolvedDamage(0, 0, 1f, 1f, 0.3f), _resolver.Resolve(Hit(enemy, -5)));
        enemy.ApplyDamage(1000);
        Assert.Equal(default, _resolver.Resolve(Hit(enemy, 100)));
        Assert.Equal(default, _resolver.Resolve(Hit(null, 100)));
    }

    [Fact]
    public void The_log_line_tells_a_hit_in_full()
    {
        // Ids are shortened to a capital first letter and the last four characters: enemy_12
        // becomes Ey_12 and weapon-0017 becomes W0017.
        var enemy = TestEnemies.Create("enemy_12", armor: 0.075f, unitId: "U");
        var request = Hit(enemy, 40) with { DebugContext = new DamageDebugContext("W", 2, "weapon-0017", "Hit", false) };
        Assert.Equal(
            "W-2(W0017) -> U(Ey_12) [Hit] 37 [baseDamage=40, isCritical=False, effectiveDefense=0.075, "
            + "corrosionCharges=0, attackInterval=None, talentDamage=None]",
            DamageDebugLogFormatter.Format(request, 37, false));
        Assert.Equal(
            "UnknownSource -> UnknownEnemy [Unknown] 1 [baseDamage=1, isCritical=Unknown, effectiveDefense=0, "
            + "corrosionCharges=0, attackInterval=None, talentDamage=None] KILL",
            DamageDebugLogFormatter.Format(Hit(null, 1), 1, true));
    }

    private static DamageRequest Hit(EnemyRuntime? enemy, int damage) => new(enemy, damage, true, true);
}
