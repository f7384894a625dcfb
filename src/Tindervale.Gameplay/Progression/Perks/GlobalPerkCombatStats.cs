namespace Tindervale.Gameplay.Progression.Perks;

/// <summary>Sums of the run's owned perks that touch every weapon or the run itself; 0 where no perk gives a value.</summary>
public struct GlobalPerkCombatStats
{
    public float weaponDamagePercentBonus;
    public float attackIntervalReductionPercent;
    public float critChanceBonus;
    public float critDamageBonus;
    public int poisonDamageBonus;
    public int additionalSlowCapCharges;
    public float corrosionArmorReductionPerChargeBonus;
    public float extraMergeLevelUpChance;
    public float higherLevelShopWeightsMultiplier;
    public float enemySpeedReductionPercent;
    public float bossDamagePercentBonus;
}
