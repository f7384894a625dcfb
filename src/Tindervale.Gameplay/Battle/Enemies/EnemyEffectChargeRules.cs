/*
 * Converts charge counts into speed loss, damage, critical chance and defense. Each formula starts
 * from a base constant and adds the current perk and talent bonuses, mostly with negative bonuses
 * counted as 0. The state is static and therefore shared by the whole process: two stat providers
 * and the pace of slow decay. ResetStaticState clears all of it, after which the providers must be
 * bound and a custom decay configured again.
 */
using Tindervale.Engine.Core;
using Tindervale.Gameplay.Progression.Perks;
using Tindervale.Gameplay.Progression.Talents;

namespace Tindervale.Gameplay.Battle.Enemies;

/// <summary>
/// What status charges are worth. Perks and talents of the running game come in through two providers that the run host
/// binds; without them the base rules hold.
/// </summary>
public static class EnemyEffectChargeRules
{
    public const int BaseSlowMaxCharges = 60;
    public const float SlowPercentPerCharge = 0.01f;
    public const int PoisonDamagePerCharge = 5;
    public const float PoisonTickInterval = 2f;
    public const float ElectrifiedCritChanceBonusPerCharge = 0.05f;
    public const float CorrosionDefensePercentPerCharge = 0.01f;
    /// <summary>
    /// Defense may fall below zero, where it increases damage: at -3 the multiplier is 1 - (-3) =
    /// 4.
    /// </summary>
    public const float MinDefensePercent = -3f;
    /// <summary>
    /// The upper limit keeps a tenth of the damage, since 1 - 0.9 = 0.1.
    /// </summary>
    public const float MaxDefensePercent = 0.9f;

    private const float InitialSlowDecayInterval = 0.2f;
    private const int InitialSlowDecayCharges = 3;

    private static Func<GlobalPerkCombatStats>? s_getPerkStats;
    private static Func<TalentRuntimeStats>? s_getTalentStats;

    public static float SlowDecayIntervalSeconds { get; private set; } = InitialSlowDecayInterval;

    public static int SlowDecayChargesPerTick { get; private set; } = InitialSlowDecayCharges;

    /// <summary>
    /// The provider is asked on every read and nothing is cached here, so a changed perk counts
    /// from the next formula on. Without a provider the default struct gives bonuses of 0.
    /// </summary>
    private static GlobalPerkCombatStats Perks => s_getPerkStats?.Invoke() ?? default;

    private static TalentRuntimeStats Talents => s_getTalentStats?.Invoke() ?? default;

    /// <summary>
    /// Negative input becomes 0, and a 0 in either value stops slow decay, because
    /// EnemyMovementService requires both to be positive.
    /// </summary>
    public static void ConfigureSlowDecay(float intervalSeconds, int chargesPerTick)
    {
        SlowDecayIntervalSeconds = MathF.Max(0f, intervalSeconds);
        SlowDecayChargesPerTick = Math.Max(0, chargesPerTick);
    }

    public static void BindGlobalPerkCombatStatsProvider(Func<GlobalPerkCombatStats>? provider) => s_getPerkStats = provider;

    public static void BindTalentRuntimeStatsProvider(Func<TalentRuntimeStats>? provider) => s_getTalentStats = provider;

    /// <summary>Back to the values of a fresh process.</summary>
    public static void ResetStaticState()
    {
        SlowDecayIntervalSeconds = InitialSlowDecayInterval;
        SlowDecayChargesPerTick = InitialSlowDecayCharges;
        s_getPerkStats = null;
        s_getTalentStats = null;
    }

    public static int GetSlowMaxCharges()
    {
        var charges = Numbers.AddSaturated(BaseSlowMaxCharges, Math.Max(0, Perks.additionalSlowCapCharges));
        // The perk's charges are added before the talent's percentage, so the talent enlarges them
        // too: 60 + 20 charges with a bonus of 0.25 give 100.
        return Math.Max(0, Numbers.RoundToInt((1f + MathF.Max(0f, Talents.slowMaxChargesBonus)) * charges));
    }

    /// <summary>The fraction of speed that this many slow charges take.</summary>
    public static float GetTotalSlowPercent(int slowCharges) =>
        slowCharges <= 0 ? 0f : Math.Min(slowCharges, GetSlowMaxCharges()) * SlowPercentPerCharge;

    public static int GetPoisonTickDamage(int poisonCharges)
    {
        if (poisonCharges <= 0) return 0;
        // Summed as long so that large bonuses can't overflow before the sum is saturated to int.
        // With bonuses of 2 and 1 a charge does 5 + 2 + 1 = 8, and 10 charges do 80.
        var perCharge = (long)PoisonDamagePerCharge + Math.Max(0, Perks.poisonDamageBonus)
            + Math.Max(0, Talents.poisonDamagePerChargeBonus);
        return Numbers.MultiplySaturated(poisonCharges, Numbers.SaturateToInt(perCharge));
    }

    public static float GetElectrifiedCritChanceBonus(int charges) =>
        Math.Max(0, charges) * ElectrifiedCritChanceBonusPerCharge;

    /// <summary>Charges raise damage only with a talent; by themselves they help critical hits.</summary>
    public static float GetElectrifiedDamageMultiplier(int charges) =>
        1f + MathF.Max(0f, Talents.electrifiedAddDamagePerChargeBonus) * Math.Max(0, charges);

    /// <summary>
    /// The perk and talent bonuses are added to the base share, not multiplied with it.
    /// </summary>
    public static float GetCorrosionDefensePercentPerCharge() =>
        MathF.Max(0f, Perks.corrosionArmorReductionPerChargeBonus) + CorrosionDefensePercentPerCharge
        + MathF.Max(0f, Talents.corrosionDefensePercentPerChargeBonus);

    public static float GetEffectiveDefensePercent(float baseDefensePercent, int corrosionCharges)
    {
        // Corrosion subtracts percentage points: a base defense of 0.5 with 20 charges at 0.01
        // leaves 0.3. The limits come after the subtraction, so corrosion first uses up any
        // defense above the maximum.
        var defense = baseDefensePercent - GetCorrosionDefensePercentPerCharge() * Math.Max(0, corrosionCharges);
        return MathF.Max(MinDefensePercent, MathF.Min(MaxDefensePercent, defense));
    }

    /// <summary>
    /// The lower bound of 0 keeps a defense above 1 from producing negative damage when a caller
    /// passes a value that was not limited.
    /// </summary>
    public static float GetDefenseMultiplier(float effectiveDefensePercent) => MathF.Max(0f, 1f - effectiveDefensePercent);

    public static float GetGlobalEnemySpeedReductionPercent() => Numbers.Clamp01(Perks.enemySpeedReductionPercent);
}
