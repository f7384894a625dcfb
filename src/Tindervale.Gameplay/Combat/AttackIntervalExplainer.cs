/*
 * Turns the parts of a computed attack interval into one line of text for the damage log. The
 * caller fills AttackIntervalTerms with the finished numbers, and Explain writes them in the order
 * base, speed buffs, charges, overrides and minimum, leaving out parts that are 0. Nothing is
 * calculated again here, so the text is only as right as the terms passed in. The three provider
 * properties add the names of the perks behind a share.
 */
using System.Globalization;
using System.Text;

namespace Tindervale.Gameplay.Combat;

/// <summary>All that made up one attack interval; a 0 stands for what played no part.</summary>
internal readonly record struct AttackIntervalTerms(
    float FinalInterval,
    float BaseInterval,
    AttackSpeedBuffs Buffs,
    float StaticInterval,
    int ElectrifiedCharges,
    float ElectrifiedInterval,
    float SniperOverride,
    float AbilityMultiplier,
    float MinInterval,
    string? AuraSources);

/// <summary>Attack speed from every source, as fractions.</summary>
internal readonly record struct AttackSpeedBuffs(
    float GlobalPerks, float WeaponPerks, float Aura, float Mastery, float PerOpenedCell, int OpenedCells, float Cells)
{
    /// <summary>
    /// Cells already holds the share of all opened cells together, so PerOpenedCell and OpenedCells
    /// must not be added as well; they serve the text only.
    /// </summary>
    public float Total => Cells + Aura + Mastery + GlobalPerks + WeaponPerks;
}

/// <summary>Writes an attack interval out for the damage log. The run's perks describe their share through the providers.</summary>
internal sealed class AttackIntervalExplainer
{
    /// <summary>
    /// Tolerance for float rounding when checking whether the minimum set the final interval.
    /// </summary>
    private const float EqualIntervals = 0.0001f;

    public Func<string?>? GlobalPerks { get; set; }

    public Func<string, string?>? WeaponPerks { get; set; }

    public Func<string, string?>? OpenedCellPerks { get; set; }

    public string? Explain(WeaponRuntime weapon, in AttackIntervalTerms terms)
    {
        // Without any provider there is no text at all, even if the terms are filled. One bound
        // provider is enough for the full line.
        if (GlobalPerks is null && WeaponPerks is null && OpenedCellPerks is null) return null;
        var buffs = terms.Buffs;
        var text = new StringBuilder("final=").Append(Text(terms.FinalInterval));
        text.Append(";base=").Append(Text(terms.BaseInterval));
        AppendBuff(text, "GlobalAttackIntervalPercentReduction", buffs.GlobalPerks, GlobalPerks?.Invoke());
        AppendBuff(text, "WeaponSpecificAttackIntervalReduction", buffs.WeaponPerks, WeaponPerks?.Invoke(weapon.WeaponId));
        AppendBuff(text, "AttackSpeedAura", buffs.Aura, terms.AuraSources);
        AppendBuff(text, "MasteryAttackSpeed", buffs.Mastery, null);
        AppendOpenedCells(text, weapon, buffs);
        text.Append(";afterStatic=").Append(Text(terms.StaticInterval));
        if (terms.ElectrifiedCharges > 0)
        {
            text.Append(";WeaponConfig.attackIntervalReductionPerElectrifiedCharge=")
                .Append(Text(weapon.EffectiveStats.attackIntervalReductionPerElectrifiedCharge))
                .Append('x').Append(terms.ElectrifiedCharges).Append("=>").Append(Text(terms.ElectrifiedInterval));
        }

        if (terms.SniperOverride > 0f)
            text.Append(";TemporarySniperAbilityAttackIntervalOverride=").Append(Text(terms.SniperOverride));
        if (terms.AbilityMultiplier > 0f)
        {
            text.Append(';').Append(weapon.ActiveAbility.Kind).Append(".AttackSpeedMultiplier=x")
                .Append(Text(terms.AbilityMultiplier));
        }

        // Names the minimum only where it held the interval up: a final 0.2 with a minimum of 0.2
        // shows it, a final 0.5 does not.
        if (terms.MinInterval > 0f && terms.MinInterval + EqualIntervals >= terms.FinalInterval)
            text.Append(";WeaponConfig.minFinalAttackInterval=").Append(Text(terms.MinInterval));
        return text.ToString();
    }

    /// <summary>
    /// At most three decimals and a point in every culture: 0.33333 becomes 0.333 and 1 stays 1.
    /// </summary>
    private static string Text(float value) => value.ToString("0.###", CultureInfo.InvariantCulture);

    private static void AppendBuff(StringBuilder text, string label, float value, string? source)
    {
        if (!(value > 0f)) return;
        text.Append(';');
        // A known source replaces the label: 0.2 gives "AttackSpeedAura=0.2" without one and
        // "Aura:SpeedFlag-2(W_3_1)(total=0.2)" with one.
        if (string.IsNullOrWhiteSpace(source)) text.Append(label).Append('=').Append(Text(value));
        else text.Append(source).Append("(total=").Append(Text(value)).Append(')');
    }

    private void AppendOpenedCells(StringBuilder text, WeaponRuntime weapon, in AttackSpeedBuffs buffs)
    {
        if (!(buffs.Cells > 0f) || buffs.OpenedCells < 1) return;
        var source = OpenedCellPerks?.Invoke(weapon.WeaponId);
        var configured = weapon.BaseStats.attackIntervalReductionPerOpenedBlockedCell;
        // The weapon's own share goes in front of the perks'. With 0.05 configured, perk text "P",
        // 0.08 per cell and 3 cells, the entry reads
        // "WeaponConfig.attackIntervalReductionPerOpenedBlockedCell=0.05|P(totalPerCell=0.08;total=0.24)x3=>0.24".
        if (configured > 0f)
        {
            var perks = string.IsNullOrWhiteSpace(source) ? "" : "|" + source;
            source = "WeaponConfig.attackIntervalReductionPerOpenedBlockedCell=" + Text(configured) + perks;
        }

        text.Append(';');
        if (string.IsNullOrWhiteSpace(source))
        {
            text.Append("WeaponSpecificAttackIntervalReductionPerOpenedBlockedCell=").Append(Text(buffs.PerOpenedCell));
        }
        else
        {
            text.Append(source).Append("(totalPerCell=").Append(Text(buffs.PerOpenedCell))
                .Append(";total=").Append(Text(buffs.Cells)).Append(')');
        }

        text.Append('x').Append(buffs.OpenedCells).Append("=>").Append(Text(buffs.Cells));
    }
}
