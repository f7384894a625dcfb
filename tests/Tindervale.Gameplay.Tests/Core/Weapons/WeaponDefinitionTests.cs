/*
 * Pins down how a weapon definition turns its authored fields into the values the game uses. The
 * resolving methods prefer an explicit value, then derive one from other fields, and bring numbers
 * into range. Missing nested records must give empty answers instead of exceptions. WithTiers
 * builds the valid weapons used here and in WeaponDatabaseTests.
 */
using Tindervale.Gameplay.Core.Weapons;
using Xunit;

namespace Tindervale.Gameplay.Tests.Core.Weapons;

public sealed class WeaponDefinitionTests
{
    /// <summary>
    /// None is an authored answer and stays None even with Poison, while Unknown leaves the type to
    /// be derived. The effect is asked before the category, so Electrified gives Electric in the
    /// Poison category. Corrosion does not settle the type: it gives Physical in the Default
    /// category but Electric under Lightning.
    /// </summary>
    [Theory]
    [InlineData(WeaponDamageType.None, WeaponAppliedEffectType.Poison, WeaponCategory.Poison, WeaponDamageType.None)]
    [InlineData(WeaponDamageType.Unknown, WeaponAppliedEffectType.Electrified, WeaponCategory.Poison, WeaponDamageType.Electric)]
    [InlineData(WeaponDamageType.Unknown, WeaponAppliedEffectType.Slow, WeaponCategory.Default, WeaponDamageType.Frost)]
    [InlineData(WeaponDamageType.Unknown, WeaponAppliedEffectType.Corrosion, WeaponCategory.Default, WeaponDamageType.Physical)]
    [InlineData(WeaponDamageType.Unknown, WeaponAppliedEffectType.Corrosion, WeaponCategory.Lightning, WeaponDamageType.Electric)]
    [InlineData(WeaponDamageType.Unknown, WeaponAppliedEffectType.None, WeaponCategory.Buff, WeaponDamageType.None)]
    public void The_damage_type_follows_from_effect_and_category_unless_it_is_authored(
        WeaponDamageType authored, WeaponAppliedEffectType effect, WeaponCategory category, WeaponDamageType expected)
    {
        var weapon = new WeaponDefinitionData { damageType = authored, appliedEffectType = effect, category = category };
        Assert.Equal(expected, weapon.GetResolvedDamageType());

        // The same effect is moved from the weapon's own field to its on-hit record, which must
        // lead to the same damage type.
        weapon.appliedEffectType = WeaponAppliedEffectType.None;
        weapon.onHitEffect.effectType = effect;
        Assert.Equal(expected, weapon.GetResolvedDamageType());
    }

    [Fact]
    public void Older_fields_count_only_where_the_newer_ones_are_left_open()
    {
        // The policy is left open, so the older Closest mode decides and maps to FirstOnPath. The
        // index of -2 is raised to 1.
        var weapon = new WeaponDefinitionData { targetingMode = TargetingMode.Closest, targetEnemyIndexOnPath = -2 };
        Assert.Equal(WeaponTargetingPolicyType.FirstOnPath, weapon.GetResolvedTargetingPolicyType());
        Assert.Equal(1, weapon.GetResolvedTargetEnemyIndexOnPath());

        weapon.targetingMode = TargetingMode.Random;
        Assert.Equal(WeaponTargetingPolicyType.Random, weapon.GetResolvedTargetingPolicyType());
        // Once a policy is set, it wins over the older Random mode.
        weapon.targetingPolicyType = WeaponTargetingPolicyType.PreferLessCorroded;
        Assert.Equal(WeaponTargetingPolicyType.PreferLessCorroded, weapon.GetResolvedTargetingPolicyType());

        // With no attack pattern authored, the Buff category makes the weapon a passive support;
        // an authored Burst then overrides that.
        weapon.category = WeaponCategory.Buff;
        Assert.Equal(WeaponAttackPatternType.PassiveSupport, weapon.GetResolvedAttackPatternType());
        weapon.attackPatternType = WeaponAttackPatternType.Burst;
        Assert.Equal(WeaponAttackPatternType.Burst, weapon.GetResolvedAttackPatternType());
    }

    [Fact]
    public void Only_the_highest_tier_has_the_ability()
    {
        // With four tiers, tier 4 is the highest, so tiers 3 and 0 must yield no ability.
        var weapon = WithTiers(4);
        weapon.activeAbility = new WeaponActiveAbilityData { kind = WeaponActiveAbilityKind.LumberjackBaseHeal };
        Assert.Same(weapon.activeAbility, weapon.GetResolvedActiveAbilityData(4));
        Assert.Null(weapon.GetResolvedActiveAbilityData(3));
        Assert.Null(weapon.GetResolvedActiveAbilityData(0));

        // The ability record is still there, but a kind of None counts as having no ability.
        weapon.activeAbility.kind = WeaponActiveAbilityKind.None;
        Assert.False(weapon.HasActiveAbilityAtTier(4));
    }

    [Fact]
    public void A_tier_without_price_takes_the_fallback_but_never_less_than_nothing()
    {
        var weapon = WithTiers(2);
        // Index 1 holds tier 2. Tier 3 does not exist, so its price is the fallback of 5, and a
        // fallback of -5 is raised to 0.
        weapon.tiers[1].price = 16;
        Assert.Equal(16, weapon.GetTierPrice(2, 5));
        Assert.Equal(5, weapon.GetTierPrice(3, 5));
        Assert.Equal(0, weapon.GetTierPrice(3, -5));
    }

    [Fact]
    public void Odd_ability_values_are_brought_into_range()
    {
        // Each value lies just outside its range: cooldown and bonus shots stop at 0 from below,
        // the multiplier at 1 from below, and the chance at 1 from above.
        var ability = new WeaponActiveAbilityData { cooldown = -3f, damageMultiplier = 0.5f, instantKillChance = 1.5f, bonusShots = -1 };
        Assert.Equal(0f, ability.GetResolvedCooldown());
        Assert.Equal(1f, ability.GetResolvedDamageMultiplier());
        Assert.Equal(1f, ability.GetResolvedInstantKillChance());
        Assert.Equal(0, ability.GetResolvedBonusShots());
    }

    [Fact]
    public void Records_with_missing_parts_answer_with_nothing()
    {
        var weapon = new WeaponDefinitionData
        {
            onHitEffect = null!,
            enemyFieldEffect = null!,
            spawnedWorldEffect = new SpawnedWorldEffectDefinitionData { onHitEffect = null! },
            battleSummon = null!,
            shape = null!,
            tiers = null!,
        };
        Assert.Equal(WeaponAppliedEffectType.None, weapon.GetResolvedAppliedEffectType());
        Assert.Equal(EnemyFieldEffectType.None, weapon.GetResolvedEnemyFieldEffectType());
        Assert.Equal(WeaponAppliedEffectType.None, weapon.GetResolvedSpawnedWorldEffectOnHitEffectType());
        Assert.False(weapon.HasBattleSummon());
        Assert.Equal((0, null), (weapon.GetMaxTier(), weapon.GetTierData(1)));
        // Even without tiers or a shape, an item is made, and its shape is empty instead of null.
        Assert.False(weapon.CreateBackpackItem(1, "id").shape.HasCells);
    }

    /// <summary>
    /// Numbers the tiers from 1 without gaps and gives each an interval of 1, because the asset
    /// checks warn about gaps and about intervals of 0.
    /// </summary>
    internal static WeaponDefinitionData WithTiers(int count, string id = "TheBoy") => new()
    {
        weaponId = id,
        tiers = [.. Enumerable.Range(1, count).Select(tier => new WeaponTierData { tier = tier, stats = { attackInterval = 1f } })],
    };
}
