/*
 * Holds the shapes of the data sent for a wave, and the rule by which one hit changes a weapon's
 * counters. WaveBattleRecord feeds hits to AddHit and hands out copies of the entries, which the
 * tracker places in one of the two payloads. Renaming a field changes the name that the receiving
 * service sees.
 */
using Tindervale.Gameplay.Battle.Enemies;

namespace Tindervale.Gameplay.Run.Analytics;

// The fields are the names that the analytics services receive, in this order.

/// <summary>What one weapon did in a wave, all copies of it together.</summary>
public sealed class WeaponDamageEntry
{
    public string weapon_id = "";
    public int weapon_count;
    /// <summary>
    /// Divided by weapon_count this gives the average tier; negative tiers were raised to 0 before
    /// adding.
    /// </summary>
    public int tier_sum;
    public int max_tier;
    public int ability_cast_count;
    public int damage;
    public int hits;
    /// <summary>
    /// Kept apart from hits, so all hits together are the sum of both.
    /// </summary>
    public int zero_damage_hits;
    public int crits;
    public int kills;
    public int overkill_damage;
    public int secondary_effect_damage;

    internal bool HasHits => hits > 0 || zero_damage_hits > 0;

    internal void AddHit(in DamageResolvedData hit, bool isSecondaryEffect)
    {
        // A hit without applied damage raises only this counter, even if it is marked as critical
        // or killing. A critical, killing hit with 30 applied and 12 overkill adds 30 damage, 1
        // hit, 1 crit, 1 kill and 12 overkill.
        if (hit.AppliedDamage < 1)
        {
            zero_damage_hits++;
            return;
        }

        damage += hit.AppliedDamage;
        hits++;
        if (hit.Request.DebugContext.IsCritical is true) crits++;
        if (hit.Killed) kills++;
        overkill_damage += hit.OverkillDamage;
        if (isSecondaryEffect) secondary_effect_damage += hit.AppliedDamage;
    }

    /// <summary>
    /// A shallow copy is enough, as the fields are numbers and an immutable string; later hits do
    /// not reach it.
    /// </summary>
    internal WeaponDamageEntry Copy() => (WeaponDamageEntry)MemberwiseClone();
}

/// <summary>The weapons' part of a wave's event.</summary>
public sealed class OstrelKitWeaponDamagePayload
{
    public WeaponDamageEntry[] weapon_damage = [];
}

/// <summary>A whole wave for the balance of the game.</summary>
public sealed class WeaponDamagePayload
{
    public string level_id = "";
    public int wave_id;
    public string wave_result = "";
    public float prep_duration_sec;
    public float battle_duration_sec;
    public float max_enemy_progress_percent;
    public float boss_hp_percent_on_fail;
    public int currency_earned;
    public int currency_spent;
    public int currency_end;
    public int shop_purchase_count;
    public int reroll_count;
    public int sell_count;
    public int merge_action_count;
    public int total_applied_damage;
    public int unattributed_damage;
    public int total_hits;
    public int unattributed_hits;
    public int total_zero_damage_hits;
    public int unattributed_zero_damage_hits;
    public int total_crits;
    public int unattributed_crits;
    public int total_kills;
    public int unattributed_kills;
    public int total_overkill_damage;
    public int unattributed_overkill_damage;
    public int total_secondary_effect_damage;
    public int unattributed_secondary_effect_damage;
    public WeaponDamageEntry[] weapon_damage = [];
}
