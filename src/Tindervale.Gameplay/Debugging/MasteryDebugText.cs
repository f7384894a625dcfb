/*
 * Turns a weapon's mastery state into compact key=value text that fits on one log line. Summarize
 * is the full form: it asks the run context for the weapon's debug info and joins the level,
 * effects, bonuses and counters, each made by its own formatter. Those formatters can also be
 * called alone when a log needs one part. They hold no state, and what is missing reads "none"
 * rather than an empty value.
 */
using Tindervale.Gameplay.Combat;
using Tindervale.Gameplay.Progression.Mastery;

namespace Tindervale.Gameplay.Debugging;

/// <summary>Formats a weapon's mastery state for logs and traces.</summary>
public static class MasteryDebugText
{
    private const string None = "none";

    /// <summary>The weapon's masteries as the damage trace lists them.</summary>
    public static string Summarize(WeaponMasteryRunContext? context, WeaponRuntime? weapon)
    {
        // Without a context or a weapon the whole summary is the bare word "none", with no keys,
        // so a reader of the trace must not count on "level=" being there.
        if (context is null || weapon is null) return None;
        var info = context.GetDebugInfo(weapon);
        // Effects and counters come from the context's info, but the bonuses are read from the
        // weapon itself.
        return $"level={info.MasteryLevel},effects={Effects(info)},bonuses={Bonuses(weapon.MasteryBonuses)},counters={Counters(info)}";
    }

    /// <summary>
    /// The count is checked first: with no unlocked effect the ids are ignored, whatever text they
    /// hold.
    /// </summary>
    public static string Effects(in WeaponMasteryRuntimeDebugInfo info) =>
        info.UnlockedEffectCount < 1 ? None : DebugText.Or(info.ActiveEffectIds, None);

    public static string Counters(in WeaponMasteryRuntimeDebugInfo info) => DebugText.Or(info.CounterSummary, None);

    /// <summary>
    /// The optional reloadAmmo is glued to the critDmg item with its own comma. As a separate item
    /// of the join, it would leave an empty entry, ",,", whenever it is switched off. With a bonus
    /// of 2 the text runs "critDmg=...,reloadAmmo=2,fieldDmg=...".
    /// </summary>
    public static string Bonuses(in MasteryBonuses bonuses, bool withReloadAmmo = false) => string.Join(
        ',',
        "dmg=" + DebugText.Percent(bonuses.damagePercent),
        "atk=" + DebugText.Percent(bonuses.attackSpeedPercent),
        "crit=" + DebugText.Percent(bonuses.critChancePercent),
        "critDmg=" + DebugText.Percent(bonuses.critDamagePercent)
            + (withReloadAmmo ? FormattableString.Invariant($",reloadAmmo={bonuses.reloadAmmoBonus}") : ""),
        "fieldDmg=" + DebugText.Percent(bonuses.fieldDamagePercent),
        "fieldGeometry=" + DebugText.Percent(bonuses.fieldGeometryDamagePercent),
        "targetSlowDmg=" + DebugText.Flag(bonuses.targetSlowDamageBonusEnabled),
        FormattableString.Invariant($"poisonOnHit={bonuses.poisonChargesOnHit}"),
        FormattableString.Invariant($"cleanPoisonOnHit={bonuses.cleanTargetPoisonChargesOnHit}"),
        "stunChance=" + DebugText.Percent(bonuses.stunOnHitChance),
        "stunDuration=" + DebugText.Number(bonuses.stunOnHitDurationSeconds),
        "chainContinuation=" + DebugText.Percent(bonuses.chainContinuationChance),
        "critAreaChance=" + DebugText.Percent(bonuses.criticalAreaCritChancePercent),
        "critAreaRadius=" + DebugText.Number(bonuses.criticalAreaDamageAndStatusRadius));

    /// <summary>
    /// Invariant formatting keeps the damage number the same under every system language.
    /// </summary>
    public static string Stats(in EffectiveWeaponStats stats) => FormattableString.Invariant(
        $"dmg={stats.damage},atkInterval={DebugText.Number(stats.attackInterval)},crit={DebugText.Percent(stats.critChance)},critDmg={DebugText.Percent(stats.critDamagePercent)}");
}
