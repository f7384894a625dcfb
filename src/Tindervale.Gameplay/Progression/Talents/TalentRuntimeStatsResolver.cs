/*
 * Turns the bought talents into the bonuses that a run uses. Resolve and ResolveStartingBaseHp
 * both walk the bought nodes in table order; base HP talents go through ApplyBaseHpTalent, one
 * building on the last, while Resolve sends the rest to ApplyNode to be summed.
 * BuildDamageDebugInfo writes the damage part of a finished result as text. Nothing is kept
 * between calls, so a purchase shows only when the stats are resolved again.
 */
using System.Globalization;
using System.Text;
using Tindervale.Engine.Core;
using Tindervale.Gameplay.Save.Player;

namespace Tindervale.Gameplay.Progression.Talents;

/// <summary>Sums the bought talents. What counts in whole numbers is rounded node by node.</summary>
public static class TalentRuntimeStatsResolver
{
    /// <summary>
    /// Resolve is given no starting HP, so its base HP talents build on this figure.
    /// ResolveStartingBaseHp uses the caller's HP instead.
    /// </summary>
    private const float ReferenceBaseHp = 100f;

    public static TalentRuntimeStats Resolve(TalentProgressStateData? progress, TalentDatabaseData? table)
    {
        var stats = new TalentRuntimeStats();
        var baseHp = ReferenceBaseHp;
        var hasBaseHpTalent = false;
        foreach (var node in PurchasedNodesOf(progress, table))
        {
            if (node.talentId == TalentEffectKinds.BaseHpFlat)
            {
                // The order of the table matters here: from 100, a talent of 0.1 and then one of
                // 10 give 110 + 10 = 120, but the other way round 110 * 1.1 = 121.
                baseHp = ApplyBaseHpTalent(baseHp, node.value);
                hasBaseHpTalent = true;
            }
            else ApplyNode(ref stats, node);
        }

        // Stores the whole result, the reference HP included: one talent of 10 gives 110, not 10.
        // The flag keeps the field at 0 when no base HP talent is bought.
        if (hasBaseHpTalent) stats.startingBaseHpBonus = Numbers.RoundToInt(baseHp);
        return stats;
    }

    /// <summary>The hit points with which the base begins a run, talents included.</summary>
    public static int ResolveStartingBaseHp(float startingBaseHp, TalentProgressStateData? progress, TalentDatabaseData? table)
    {
        var baseHp = MathF.Max(0f, startingBaseHp);
        foreach (var node in PurchasedNodesOf(progress, table))
        {
            if (node.talentId == TalentEffectKinds.BaseHpFlat) baseHp = ApplyBaseHpTalent(baseHp, node.value);
        }

        // Rounded once at the end, so fractions carry from one talent to the next, unlike the
        // whole-number bonuses in ApplyNode.
        return Numbers.RoundToInt(baseHp);
    }

    /// <summary>
    /// Lists the bonuses, such as "global_weapon_damage_percent=0.05|poison_damage_per_charge=1"; null when no talent touches damage.
    /// </summary>
    public static string? BuildDamageDebugInfo(in TalentRuntimeStats stats)
    {
        // This test covers the same seven bonuses that are appended below, so the text is not
        // empty when it passes. A new damage bonus has to be added in both places.
        if (!stats.HasDamageDebugStats) return null;
        var text = new StringBuilder();
        Append(text, TalentEffectKinds.GlobalWeaponDamagePercent, stats.weaponDamagePercentBonus);
        Append(text, TalentEffectKinds.ElectrifiedAddDamagePerCharge, stats.electrifiedAddDamagePerChargeBonus);
        Append(text, TalentEffectKinds.CorrosionDefensePercentPerCharge, stats.corrosionDefensePercentPerChargeBonus);
        Append(text, TalentEffectKinds.PoisonDamagePerCharge, stats.poisonDamagePerChargeBonus);
        Append(text, TalentEffectKinds.SlowMaxCharges, stats.slowMaxChargesBonus);
        Append(text, TalentEffectKinds.GlobalCritChancePercent, stats.critChanceBonus);
        Append(text, TalentEffectKinds.GlobalCritDamagePercent, stats.critDamageBonus);
        return text.ToString();
    }

    /// <summary>
    /// Starts from the table, not from the stored ids, so a bought node that is now switched off or
    /// gone from the table gives nothing.
    /// </summary>
    private static IEnumerable<TalentNodeConfigData> PurchasedNodesOf(TalentProgressStateData? progress, TalentDatabaseData? table) =>
        progress is null ? [] : (table?.nodes ?? []).Where(node => node is { IsAvailable: true } && progress.IsPurchased(node.nodeId));

    /// <summary>Applies one base HP talent: a value below 1 is a fraction of the current HP, any other is added.</summary>
    private static float ApplyBaseHpTalent(float baseHp, float value) => value switch
    {
        <= 0f => baseHp,
        < 1f => baseHp * (1f + value),
        _ => baseHp + value,
    };

    /// <summary>
    /// Talent ids without a case add nothing. Base HP has none because Resolve handles it before
    /// coming here.
    /// </summary>
    private static void ApplyNode(ref TalentRuntimeStats stats, TalentNodeConfigData node)
    {
        // A negative value counts as 0, so a talent cannot take away what others give.
        var value = MathF.Max(0f, node.value);
        switch (node.talentId)
        {
            case TalentEffectKinds.GlobalWeaponDamagePercent:
                stats.weaponDamagePercentBonus += value;
                break;
            case TalentEffectKinds.ElectrifiedAddDamagePerCharge:
                stats.electrifiedAddDamagePerChargeBonus += value;
                break;
            case TalentEffectKinds.CorrosionDefensePercentPerCharge:
                stats.corrosionDefensePercentPerChargeBonus += value;
                break;
            case TalentEffectKinds.PoisonDamagePerCharge:
                stats.poisonDamagePerChargeBonus += Numbers.RoundToInt(value);
                break;
            case TalentEffectKinds.SlowMaxCharges:
                stats.slowMaxChargesBonus += value;
                break;
            case TalentEffectKinds.WaveCurrencyFlat:
                stats.waveCurrencyRewardBonus += Numbers.RoundToInt(value);
                break;
            case TalentEffectKinds.FreePerkRerollPerRun:
                stats.freePerkRerollsPerRun += Numbers.RoundToInt(value);
                break;
            case TalentEffectKinds.BattleStartCurrencyFlat:
                stats.battleStartCurrencyBonus += Numbers.RoundToInt(value);
                break;
            case TalentEffectKinds.GlobalCritChancePercent:
                stats.critChanceBonus += value;
                break;
            case TalentEffectKinds.GlobalCritDamagePercent:
                stats.critDamageBonus += value;
                break;
        }
    }

    private static void Append(StringBuilder text, string kind, float value)
    {
        // Bonuses of 0 are left out, and the bar is written only between entries. The invariant
        // culture keeps the decimal point; three decimals at most are shown, so 0.0525 appears
        // shortened and 0.0004 as 0.
        if (value <= 0f) return;
        if (text.Length > 0) text.Append('|');
        text.Append(kind).Append('=').Append(value.ToString("0.###", CultureInfo.InvariantCulture));
    }
}
