/*
 * Holds, for each mastery effect type, the parameters a row must fill and the weapon or effect id
 * it is tied to, and tells whether a row can have any effect in the game. IsSupported first finds
 * the rule by type, then compares weapon and id where the rule names them, and last applies extra
 * tests for a few types whose rules only act on certain rows. It does not look at RequiredFields,
 * so a supported row can still lack a parameter; that check is left to whoever reads the rule.
 */
using Tindervale.Gameplay.Core;
using Tindervale.Gameplay.Progression.Perks;
using Type = Tindervale.Gameplay.Progression.Mastery.WeaponMasteryEffectType;
using WeaponIds = Tindervale.Gameplay.Core.GameConstants.WeaponIds;

namespace Tindervale.Gameplay.Progression.Mastery;

/// <summary>What a row of one type needs before the game can act on it.</summary>
/// <param name="RequiredFields">Names of the parameters that must be filled, separated by spaces.</param>
/// <param name="WeaponId">The only weapon that the type works for; null for all.</param>
/// <param name="EffectId">The only effect id that the type works for.</param>
internal sealed record WeaponMasteryParameterRule(string RequiredFields, string? WeaponId = null, string? EffectId = null)
{
    /// <summary>
    /// The table is built once and only read afterwards. A type without an entry, such as Unknown,
    /// has no rule and is never supported, so a new effect type needs a line here. The field names
    /// are plain text that the compiler does not compare with WeaponMasteryEffectRow, so a renamed
    /// field has to be renamed here too. A repeated key would silently replace the earlier rule.
    /// For example, a WaveRewardPercentBonus row is supported for the Mine with the id "global-20",
    /// but not with "moneybox-15" or for another weapon.
    /// </summary>
    private static readonly Dictionary<Type, WeaponMasteryParameterRule> s_ruleByType = new()
    {
        [Type.UniqueWeaponDamageBonus] = new("damagePercent"),
        [Type.ExactWeaponCountAttackSpeedBonus] = new("requiredWeaponId requiredCount attackSpeedPercent"),
        [Type.AdjacentFactionAttackSpeedBonus] = new("requiredFaction attackSpeedPercent"),
        [Type.FactionTypeCritDamageBonus] = new("requiredFaction critDamagePercent"),
        [Type.AllStatsBonus] = new(""),
        [Type.AdjacentWeaponAttackSpeedBonus] = new("targetWeaponId attackSpeedPercent"),
        [Type.WeaponCountDamageBonus] = new("targetWeaponId damagePercent"),
        [Type.TemporaryBoardFill] = new("targetWeaponId"),
        [Type.AdjacentFactionStatusOnHit] = new("requiredFaction chargeAmount"),
        [Type.HighestTierShopDiscount] = new("", WeaponIds.TheBoy),
        [Type.ExactWeaponCountStatusOnHit] = new("requiredWeaponId requiredCount chancePercent durationSeconds presentationKey"),
        [Type.ExactWeaponCountChainContinuation] = new("requiredWeaponId requiredCount chancePercent"),
        [Type.HitChargeDamageBonus] = new("chargeAmount chargeCap damagePercent"),
        [Type.ChargeResetFactionStatus] = new("requiredFaction chargeAmount"),
        [Type.TargetSlowDamageBonus] = new("requiredFaction"),
        [Type.PerkUnlock] = new("presentationKey"),
        [Type.CriticalAreaDamageAndStatus] = new("radius"),
        [Type.CleanTargetStatusBonus] = new("chargeAmount"),
        [Type.CriticalAreaCreation] = new("critChancePercent", WeaponIds.Sniper),
        [Type.DistanceDamageBonus] = new("damagePercent", WeaponIds.Sniper),
        [Type.KillChargeReloadAmmo] = new("chargeAmount chargeCap"),
        [Type.MaxChargeDamageBonus] = new("chargeCap damagePercent"),
        [Type.AdjacentWhileFiringAttackSpeedBonus] = new("attackSpeedPercent"),
        [Type.MineExpireChargeGrenade] = new("threshold radius damagePercent", WeaponIds.Molotov),
        [Type.TimedChargeGain] = new("chargeAmount durationSeconds", WeaponIds.Molotov),
        [Type.MinePushback] = new("radius", WeaponIds.Molotov),
        [Type.FieldDamageStatusOnHit] = new("chargeAmount", WeaponIds.Shaman),
        [Type.AdjacentStatusOnHit] = new("chancePercent chargeAmount"),
        [Type.CorrosionDeathCooldownReduction] = new("cooldownDeltaSeconds", WeaponIds.Chemist),
        [Type.ProjectileCountOverride] = new("requiredCount", WeaponIds.Shotgun),
        [Type.TrapStatusOnDamage] = new("chancePercent durationSeconds", WeaponIds.Shotgun),
        [Type.TrapKillAttackSpeedBurst] = new("threshold attackSpeedPercent durationSeconds", WeaponIds.Shotgun),
        [Type.AdjacentIncomeBonus] = new("coinAmount", WeaponIds.Mine, WeaponMasteryEffectIds.CashierAdjacentIncome),
        [Type.AdjacentShopDiscount] = new("coinAmount", WeaponIds.Mine, WeaponMasteryEffectIds.CashierAdjacentShopDiscount),
        [Type.WalletThresholdAdjacentCritChance] =
            new("threshold critChancePercent", WeaponIds.Mine, WeaponMasteryEffectIds.CashierWalletThresholdAdjacentCritChance),
        [Type.WaveEndTreeChop] = new("requiredCount", WeaponIds.Lumberjack, WeaponMasteryEffectIds.LumberjackWaveEndTreeChop),
        [Type.TreeRewardCoins] = new("coinAmount", WeaponIds.Lumberjack, WeaponMasteryEffectIds.LumberjackTreeRewardCoins),
        [Type.NoTreesProjectileCount] = new("requiredCount", WeaponIds.Lumberjack, WeaponMasteryEffectIds.LumberjackNoTreesProjectileCount),
        [Type.SingleTargetBannerMultiplier] = new(""),
        [Type.AuraKillStackingBonus] = new("threshold"),
        [Type.AuraTargetCritDamageBonus] = new("critDamagePercent"),
        [Type.FieldGeometryDamageBonus] = new("damagePercent", WeaponIds.MrBlizzard),
        [Type.AdjacentFactionFieldDamageBonus] = new("requiredFaction damagePercent", WeaponIds.MrBlizzard),
        [Type.FieldKillExplosion] = new("threshold damagePercent", WeaponIds.MrBlizzard),
        [Type.ShotChargeWaveDamageBonus] = new("chargeAmount chargeCap threshold damagePercent", WeaponIds.Android),
        [Type.PerkTakenXpBonus] = new("xpAmount", WeaponIds.Android),
        [Type.AbilityChargeCast] = new("threshold", WeaponIds.Tomahawk),
        [Type.AbilityCastAttackSpeedBuff] = new("attackSpeedPercent durationSeconds", WeaponIds.Tomahawk),
        [Type.AbilityAreaSlow] = new("durationSeconds chargeAmount", WeaponIds.Tomahawk),
        [Type.PuddleCountDamageBonus] = new("damagePercent", WeaponIds.Mutant),
        [Type.TimedPuddleProjectile] = new("durationSeconds", WeaponIds.Mutant),
        [Type.BossKillPersistentPuddle] = new("damagePercent", WeaponIds.Mutant),
        [Type.WaveEndXpBonus] = new("xpAmount", WeaponIds.Shaman),
        [Type.BaseHpThresholdDamageBonus] = new("threshold damagePercent"),
        [Type.BaseHpThresholdAttackSpeedBonus] = new(
            "threshold attackSpeedPercent", WeaponIds.Firefighter, WeaponMasteryEffectIds.FirefighterBaseHpThresholdAttackSpeedBonus),
        [Type.BaseHpThresholdCritChanceBonus] = new(
            "threshold critChancePercent", WeaponIds.Firefighter, WeaponMasteryEffectIds.FirefighterBaseHpThresholdCritChanceBonus),
        [Type.AuraEffectPercentBonus] = new("damagePercent"),
        [Type.WaveRewardPercentBonus] = new("damagePercent", WeaponIds.Mine, WeaponMasteryEffectIds.Global20),
        [Type.VerticalWavePushback] = new("radius", WeaponIds.Firefighter, WeaponMasteryEffectIds.FirefighterVerticalWavePushback),
        [Type.FirefighterAbilityInitialWaveDamageBonus] = new(
            "radius damagePercent", WeaponIds.Firefighter, WeaponMasteryEffectIds.FirefighterAbilityInitialWaveDamageBonus),
        [Type.FirefighterWaveCorrosionPerChemistOrMutant] =
            new("chargeAmount", WeaponIds.Firefighter, WeaponMasteryEffectIds.FirefighterWaveCorrosionPerChemistOrMutant),
    };

    /// <summary>Returns the rule of an effect type; null for a type that does not exist.</summary>
    public static WeaponMasteryParameterRule? Find(Type type) => s_ruleByType.GetValueOrDefault(type);

    /// <summary>Whether any rule of the game would act on such a row.</summary>
    public static bool IsSupported(in WeaponMasteryEffectRow row) =>
        Find(row.effectType) is { } rule
        && (rule.WeaponId is null || Ids.Same(row.weaponId, rule.WeaponId))
        && (rule.EffectId is null || Ids.Same(row.effectId, rule.EffectId))
        && row.effectType switch
        {
            Type.BaseHpThresholdDamageBonus => false,
            Type.PerkUnlock => MasteryPerkGate.FindPerkKey(row) is not null,
            Type.AdjacentStatusOnHit => MasteryDerivedStatRules.IsShamanPoisonStatusRow(row)
                || MasteryDerivedStatRules.IsChemistCorrosionStatusRow(row)
                || MasteryDerivedStatRules.IsSpeedFlagElectrifiedStatusRow(row),
            Type.TrapStatusOnDamage => MasteryDerivedStatRules.IsStunStatusRow(row),
            Type.AuraKillStackingBonus => (MasteryDerivedStatRules.IsSpeedFlagRow(row) && row.attackSpeedPercent > 0f)
                || (Ids.Same(row.weaponId, WeaponIds.DamageFlag) && row.damagePercent > 0f),
            _ => true,
        };
}
