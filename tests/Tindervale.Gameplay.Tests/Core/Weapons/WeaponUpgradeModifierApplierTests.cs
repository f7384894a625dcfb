/*
 * Covers how text modifiers change a weapon tier: a path picks the field, an operation combines it
 * with the parsed value, and the result is a new tier. The tier's own modifiers and those of the
 * weapon's levels go through the same BuildTierData call. A modifier that cannot be read is
 * skipped and leaves the number as it was.
 */
using Tindervale.Gameplay.Core.Weapons;
using Xunit;

namespace Tindervale.Gameplay.Tests.Core.Weapons;

public sealed class WeaponUpgradeModifierApplierTests
{
    private readonly WeaponUpgradeModifierApplier _applier = new();

    /// <summary>
    /// Damage starts at 3: times 1.5 is 4.5, stored as 4, and adding the trimmed 2 gives 5. The
    /// last four rows keep 3, since the path is matched by letter case and the value must be a
    /// finite number.
    /// </summary>
    [Theory]
    [InlineData("damage", WeaponProgressionOperation.Multiply, "1.5", 4)]
    [InlineData("stats.damage", WeaponProgressionOperation.Add, " 2 ", 5)]
    [InlineData("tiers.stats.damage", WeaponProgressionOperation.Set, "9", 9)]
    [InlineData("Stats.damage", WeaponProgressionOperation.Set, "9", 3)]
    [InlineData("damage", WeaponProgressionOperation.Set, "many", 3)]
    [InlineData("damage", WeaponProgressionOperation.Set, "NaN", 3)]
    [InlineData("damage", WeaponProgressionOperation.Add, "Infinity", 3)]
    public void A_path_names_one_number(string path, WeaponProgressionOperation operation, string value, int expected)
    {
        var tier = new WeaponTierData { tier = 1, modifiers = [Modifier(path, value, operation)] };
        tier.stats.damage = 3;
        Assert.Equal(expected, _applier.BuildTierData(null, tier, 0).stats.damage);
        // The authored tier must stay untouched, or building it again would apply its modifiers
        // twice.
        Assert.Equal(3, tier.stats.damage);
    }

    [Fact]
    public void Other_records_are_named_by_their_prefix()
    {
        var tier = new WeaponTierData
        {
            modifiers =
            [
                Modifier("stats.price", "7"), Modifier("criticalEffectBonusCharges", "6"), Modifier("fieldEffectStats.damage", "5"),
                Modifier("spawnedWorldEffectStats.radius", "0.5"), Modifier("activeAbility.kind", "lumberjackbaseheal"),
                Modifier("activeAbility.spawnedWorldEffectStats.lifetime", "4"), null!, Modifier(" ", "1"),
            ],
        };
        var resolved = _applier.BuildTierData(null, tier, 0);
        Assert.Equal((7, 6, 5), (resolved.price, resolved.stats.critBonusEffectCharges, resolved.fieldEffectStats.damage));
        Assert.Equal(0.5f, resolved.spawnedWorldEffectStats.radius);
        Assert.Equal(WeaponActiveAbilityKind.LumberjackBaseHeal, resolved.activeAbility!.kind);
        Assert.Equal(4f, resolved.activeAbility.spawnedWorldEffectStats.lifetime);
    }

    /// <summary>
    /// For weapon level 3, levels 0, 1 and 2 apply: 0, then 0 * 10 + 1 = 1, then 1 * 10 + 2 = 12.
    /// Level 9 adds level 5 and gives 125. Level -1 is left out; with it, the second row would end
    /// at -988.
    /// </summary>
    [Theory]
    [InlineData(-3, "0")]
    [InlineData(3, "012")]
    [InlineData(9, "0125")]
    public void Levels_apply_in_their_order_up_to_the_weapons(int weaponLevel, string expected)
    {
        var weapon = new WeaponDefinitionData
        {
            levels = [Level(5), Level(2), Level(1), Level(-1), Level(0)],
            tiers = [new WeaponTierData { tier = 1 }],
        };

        // Each level writes its number behind the others.
        Assert.Equal(int.Parse(expected), _applier.BuildTierData(weapon, weapon.tiers[0], weaponLevel).price);

        // Relies on modifiers running in list order. With the addition first, levels 0 to 2 would
        // give 120 instead of 12.
        static WeaponLevelData Level(int level) => new()
        {
            level = level,
            modifiers = [Modifier("price", "10", WeaponProgressionOperation.Multiply), Modifier("price", $"{level}", WeaponProgressionOperation.Add)],
        };
    }

    private static WeaponProgressionModifierData Modifier(
        string path, string value, WeaponProgressionOperation operation = WeaponProgressionOperation.Set) =>
        new() { path = path, value = value, operation = operation };
}
