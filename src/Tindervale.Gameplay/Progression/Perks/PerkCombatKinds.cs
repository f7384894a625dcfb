/*
 * Gives each perk effect a string constant whose text equals its own identifier, through nameof. A
 * perk row carries that text in its perkKind, and icons are looked up by it too, so renaming a
 * constant changes its value and cuts off data that holds the old text. IsPercent sorts the kinds
 * into fractions and plain numbers, and PerkDatabaseData formats values by its answer. A new kind
 * counts as a plain number until it is added to that list.
 */
namespace Tindervale.Gameplay.Progression.Perks;

/// <summary>What perks do. Rows of the perk table name one of these; several rows may name the same.</summary>
public static class PerkCombatKinds
{
    // All weapons, or the run itself.
    public const string GlobalWeaponDamagePercentIncrease = nameof(GlobalWeaponDamagePercentIncrease);
    /// <summary>
    /// Listed in IsPercent, so an authored 0.1 reads as "10%"; an authored 10 would read as
    /// "1000%".
    /// </summary>
    public const string GlobalAttackIntervalPercentReduction = nameof(GlobalAttackIntervalPercentReduction);
    public const string GlobalCritChanceIncrease = nameof(GlobalCritChanceIncrease);
    public const string GlobalCritDamageIncrease = nameof(GlobalCritDamageIncrease);
    /// <summary>
    /// Not in IsPercent, unlike the weapon damage kind above: a value of 3 reads as "3", not as
    /// "300%".
    /// </summary>
    public const string GlobalPoisonDamageIncrease = nameof(GlobalPoisonDamageIncrease);
    /// <summary>
    /// A plain number: 2 is formatted as "+2" when a plus sign is asked for.
    /// </summary>
    public const string GlobalAdditionalSlowCapCharges = nameof(GlobalAdditionalSlowCapCharges);
    /// <summary>
    /// A fraction although it is counted per charge: 0.05 reads as "5%".
    /// </summary>
    public const string GlobalCorrosionArmorReductionPerCharge = nameof(GlobalCorrosionArmorReductionPerCharge);
    public const string ExtraMergeLevelUpChanceOnMerge = nameof(ExtraMergeLevelUpChanceOnMerge);
    public const string HigherLevelShopFightersChanceIncrease = nameof(HigherLevelShopFightersChanceIncrease);
    public const string GlobalEnemySpeedReductionPercent = nameof(GlobalEnemySpeedReductionPercent);
    /// <summary>
    /// A fraction, though the name doesn't say percent: 0.2 reads as "20%".
    /// </summary>
    public const string IncreasedDamageDealtToBosses = nameof(IncreasedDamageDealtToBosses);

    // One weapon's numbers.
    public const string WeaponSpecificDamageIncrease = nameof(WeaponSpecificDamageIncrease);
    public const string WeaponSpecificAttackIntervalReduction = nameof(WeaponSpecificAttackIntervalReduction);
    public const string WeaponSpecificCritChanceIncrease = nameof(WeaponSpecificCritChanceIncrease);
    public const string WeaponSpecificCritDamageIncrease = nameof(WeaponSpecificCritDamageIncrease);
    /// <summary>
    /// Lifetimes are plain numbers, shown with up to three decimals: 1.5 stays "1.5".
    /// </summary>
    public const string WeaponSpecificMineLifetimeIncrease = nameof(WeaponSpecificMineLifetimeIncrease);
    public const string WeaponSpecificSpawnedWorldEffectLifetimeIncrease = nameof(WeaponSpecificSpawnedWorldEffectLifetimeIncrease);
    /// <summary>
    /// A plain number, while the two other kinds that count opened blocked cells are fractions. The
    /// same authored 0.5 reads as "0.5" here and as "50%" there.
    /// </summary>
    public const string WeaponSpecificDamagePerOpenedBlockedCellIncrease = nameof(WeaponSpecificDamagePerOpenedBlockedCellIncrease);
    /// <summary>
    /// Small fractions keep their decimals after the scaling by 100: 0.025 reads as "2.5%".
    /// </summary>
    public const string WeaponSpecificAttackIntervalReductionPerOpenedBlockedCell =
        nameof(WeaponSpecificAttackIntervalReductionPerOpenedBlockedCell);
    public const string WeaponSpecificCritChanceIncreasePerOpenedBlockedCell =
        nameof(WeaponSpecificCritChanceIncreasePerOpenedBlockedCell);
    /// <summary>
    /// This kind and the target and charge kinds after it are absent from IsPercent, so their
    /// values are read as amounts: 1 is "1", not "100%".
    /// </summary>
    public const string WeaponSpecificBurstShotsIncrease = nameof(WeaponSpecificBurstShotsIncrease);
    public const string WeaponSpecificAdditionalChainLightningTargets = nameof(WeaponSpecificAdditionalChainLightningTargets);
    public const string WeaponSpecificAdditionalSlowChargesOnHit = nameof(WeaponSpecificAdditionalSlowChargesOnHit);
    public const string WeaponSpecificAdditionalPoisonChargesOnCrit = nameof(WeaponSpecificAdditionalPoisonChargesOnCrit);
    public const string WeaponSpecificAdditionalCorrosionChargesOnCrit = nameof(WeaponSpecificAdditionalCorrosionChargesOnCrit);
    public const string WeaponSpecificAdditionalEnemyFieldEffectCorrosionCharges =
        nameof(WeaponSpecificAdditionalEnemyFieldEffectCorrosionCharges);

    // What may happen when one weapon shoots, hits or kills.
    public const string WeaponSpecificExtraDelayedProjectileChance = nameof(WeaponSpecificExtraDelayedProjectileChance);
    public const string WeaponSpecificProjectileBounceChance = nameof(WeaponSpecificProjectileBounceChance);
    public const string WeaponSpecificProjectileContinuationChance = nameof(WeaponSpecificProjectileContinuationChance);
    public const string WeaponSpecificChainLightningOnHitChance = nameof(WeaponSpecificChainLightningOnHitChance);
    /// <summary>
    /// Damage among chances: the neighbouring chance kinds are fractions, but this value is shown
    /// as authored, 25 as "25".
    /// </summary>
    public const string WeaponSpecificExplosionOnKillDamage = nameof(WeaponSpecificExplosionOnKillDamage);
    public const string WeaponSpecificInstantKillOnCritChance = nameof(WeaponSpecificInstantKillOnCritChance);
    public const string WeaponSpecificStunOnProjectileHitChance = nameof(WeaponSpecificStunOnProjectileHitChance);
    /// <summary>
    /// A plain number like the explosion damage, not a share of the hit as far as formatting goes.
    /// </summary>
    public const string WeaponSpecificProjectileImpactAoeDamage = nameof(WeaponSpecificProjectileImpactAoeDamage);

    // Once, when the card is taken.
    public const string RandomFighterItemsGainOneMergeLevel = nameof(RandomFighterItemsGainOneMergeLevel);
    /// <summary>
    /// Shown as a plain amount, so 50 reads as "+50" with the plus sign.
    /// </summary>
    public const string GrantGoldOnce = nameof(GrantGoldOnce);

    /// <summary>Whether values of the kind are fractions that players read as percent.</summary>
    public static bool IsPercent(string? perkKind) => perkKind
        is GlobalWeaponDamagePercentIncrease
        or GlobalAttackIntervalPercentReduction
        or GlobalCritChanceIncrease
        or GlobalCritDamageIncrease
        or ExtraMergeLevelUpChanceOnMerge
        or HigherLevelShopFightersChanceIncrease
        or GlobalCorrosionArmorReductionPerCharge
        or GlobalEnemySpeedReductionPercent
        or IncreasedDamageDealtToBosses
        or WeaponSpecificDamageIncrease
        or WeaponSpecificAttackIntervalReduction
        or WeaponSpecificCritChanceIncrease
        or WeaponSpecificCritDamageIncrease
        or WeaponSpecificAttackIntervalReductionPerOpenedBlockedCell
        or WeaponSpecificCritChanceIncreasePerOpenedBlockedCell
        or WeaponSpecificExtraDelayedProjectileChance
        or WeaponSpecificProjectileBounceChance
        or WeaponSpecificProjectileContinuationChance
        or WeaponSpecificChainLightningOnHitChance
        or WeaponSpecificInstantKillOnCritChance
        or WeaponSpecificStunOnProjectileHitChance;
}
