namespace Tindervale.Gameplay.Progression.Mastery;

/// <summary>
/// Effect ids that rules ask for: a key and the level at which the row unlocks. Two Firefighter effects share each id, so
/// their rules check the type of the row as well.
/// </summary>
public static class WeaponMasteryEffectIds
{
    public const string Global20 = "global-20";
    public const string MutantPuddleCountDamageBonus = "mutant-05";
    public const string MutantTimedPuddleProjectile = "mutant-10";
    public const string MutantBossKillPersistentPuddle = "mutant-15";
    public const string CashierAdjacentIncome = "moneybox-05";
    public const string CashierAdjacentShopDiscount = "moneybox-10";
    public const string CashierWalletThresholdAdjacentCritChance = "moneybox-15";
    public const string LumberjackWaveEndTreeChop = "woodcutter-05";
    public const string LumberjackTreeRewardCoins = "woodcutter-10";
    public const string LumberjackNoTreesProjectileCount = "woodcutter-15";
    public const string FirefighterVerticalWavePushback = "firefighter-05";
    public const string FirefighterBaseHpThresholdDamageBonus = "firefighter-05";
    public const string FirefighterBaseHpThresholdAttackSpeedBonus = "firefighter-10";
    public const string FirefighterAbilityInitialWaveDamageBonus = "firefighter-10";
    public const string FirefighterWaveCorrosionPerChemistOrMutant = "firefighter-15";
    public const string FirefighterBaseHpThresholdCritChanceBonus = "firefighter-15";
}
