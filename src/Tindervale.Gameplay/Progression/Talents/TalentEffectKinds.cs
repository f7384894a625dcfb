/*
 * Holds the ids that link rows of the talent table to the code that applies them.
 * TalentRuntimeStatsResolver compares them exactly, case included, so changing a value here
 * without changing the table makes the affected talents give nothing.
 */
namespace Tindervale.Gameplay.Progression.Talents;

/// <summary>What talents give; a node names one of these as its talent id.</summary>
public static class TalentEffectKinds
{
    public const string BaseHpFlat = "base_hp_flat";
    public const string GlobalWeaponDamagePercent = "global_weapon_damage_percent";
    public const string ElectrifiedAddDamagePerCharge = "electrified_add_damage_per_charge";
    public const string CorrosionDefensePercentPerCharge = "corrosion_defense_percent_per_charge";
    public const string PoisonDamagePerCharge = "poison_damage_per_charge";
    /// <summary>
    /// Its value is a share, not a count of charges; TalentAmounts turns it into a speed loss for
    /// display.
    /// </summary>
    public const string SlowMaxCharges = "slow_max_charges";
    public const string WaveCurrencyFlat = "wave_currency_flat";
    public const string FreePerkRerollPerRun = "free_perk_reroll_per_run";
    public const string BattleStartCurrencyFlat = "battle_start_currency_flat";
    public const string GlobalCritChancePercent = "global_crit_chance_percent";
    public const string GlobalCritDamagePercent = "global_crit_damage_percent";
}
