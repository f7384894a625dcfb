/*
 * Applies charges and stun to an enemy that outlived the damage step, and records in the Hit which
 * statuses took hold. ApplyStatuses runs after the damage is known: the weapon's own effect and
 * the mastery poison come first, then the effects that need real damage, then neighbour gifts and
 * stun for direct hits. Successful charge effects pass through TryApply, which sets the flags that
 * the tooltip, the electrified callback and the return value of the hit read later.
 */
using Tindervale.Gameplay.Core.Weapons;

namespace Tindervale.Gameplay.Combat.Hits;

// What a hit leaves on an enemy that survives it.
public sealed partial class WeaponHitResolver
{
    private const string StunReason = "mastery_stun_on_hit";
    private const string AdjacentPoisonReason = "mastery_adjacent_poison_on_hit";
    private const string AdjacentCorrosionReason = "mastery_adjacent_corrosion_on_hit";
    private const string AdjacentElectrifiedReason = "mastery_adjacent_electrified_on_hit";

    /// <summary>
    /// An effect type without a flag maps to None, so applying it leaves the Applied set as it was.
    /// </summary>
    private static Statuses ToStatus(WeaponAppliedEffectType effectType) => effectType switch
    {
        WeaponAppliedEffectType.Poison => Statuses.Poison,
        WeaponAppliedEffectType.Slow => Statuses.Slow,
        WeaponAppliedEffectType.Corrosion => Statuses.Corrosion,
        WeaponAppliedEffectType.Electrified => Statuses.Electrified,
        _ => Statuses.None,
    };

    private void ApplyStatuses(ref Hit hit, WeaponRuntime weapon, in WeaponHitCallbacks callbacks)
    {
        ref readonly var mastery = ref weapon.MasteryBonuses;
        var charges = ResolveEffectCharges(weapon, hit.IsCritical, hit.EffectChargesOverride, out var usedCritBonusEffectCharges);
        // Kept apart from the later effects because the crit bonus callback at the end concerns
        // only the weapon's own charges.
        var hasAppliedOwn = TryApply(ref hit, weapon, weapon.AppliedEffectType, charges);
        TryApply(ref hit, weapon, WeaponAppliedEffectType.Poison, mastery.poisonChargesOnHit);
        if (hit.FinalDamage > 0)
        {
            // HadPoison was read before the damage, so poison put on by the two steps above does
            // not stop a target from counting as clean.
            if (!hit.HadPoison && TryApply(ref hit, weapon, WeaponAppliedEffectType.Poison, mastery.cleanTargetPoisonChargesOnHit))
                callbacks.OnMasteryPoisonEffectTriggeredByWeapon?.Invoke(weapon, hit.Target);
            // The delegate gets the raw override, which is null for a usual hit, and returns true
            // when the hit should count as having poisoned.
            if (_masteryFieldDamageStatusApplier?.Invoke(hit.Target, hit.DamageTypeOverride) == true) hit.Applied |= Statuses.Poison;
        }

        if (DamageTypes.IsDirectHit(hit.DamageTypeOverride))
        {
            // These rolls need damage that got through, while the stun below is rolled for a
            // direct hit of 0 damage too.
            if (hit.FinalDamage > 0) ApplyGiftsOfNeighbours(ref hit, weapon, callbacks);
            ApplyStun(ref hit, weapon);
        }

        // A hit that dealt damage was already reported in DealDamage. This catches hits that only
        // left a status, reported with damage 0, and keeps each hit to one report.
        if (!hit.IsReported && hit.Applied != Statuses.None) Report(ref hit, weapon, callbacks);
        if (hasAppliedOwn && usedCritBonusEffectCharges)
            callbacks.OnEnemyCritBonusEffectTriggeredByWeapon?.Invoke(weapon, hit.Target);
    }

    private void ApplyGiftsOfNeighbours(ref Hit hit, WeaponRuntime weapon, in WeaponHitCallbacks callbacks)
    {
        ref readonly var mastery = ref weapon.MasteryBonuses;
        // The flag is tested before the roll, so a weapon without this gift draws no random number
        // for it. The callback needs both a won roll and charges that were really applied.
        if (mastery.HasAdjacentPoisonOnHit
            && _randomService.RollChance(mastery.adjacentPoisonChanceOnHit, AdjacentPoisonReason, StreamOwner(weapon))
            && TryApply(ref hit, weapon, WeaponAppliedEffectType.Poison, mastery.adjacentPoisonChargesOnHit))
            callbacks.OnMasteryAdjacentPoisonEffectTriggeredByWeapon?.Invoke(weapon, hit.Target);
        if (mastery.HasAdjacentCorrosionOnHit
            && _randomService.RollChance(mastery.adjacentCorrosionChanceOnHit, AdjacentCorrosionReason, StreamOwner(weapon)))
            TryApply(ref hit, weapon, WeaponAppliedEffectType.Corrosion, mastery.adjacentCorrosionChargesOnHit);
        if (mastery.HasAdjacentElectrifiedOnHit
            && _randomService.RollChance(mastery.adjacentElectrifiedChanceOnHit, AdjacentElectrifiedReason, StreamOwner(weapon)))
            TryApply(ref hit, weapon, WeaponAppliedEffectType.Electrified, mastery.adjacentElectrifiedChargesOnHit);
    }

    private void ApplyStun(ref Hit hit, WeaponRuntime weapon)
    {
        var duration = weapon.MasteryBonuses.stunOnHitDurationSeconds;
        // The negated comparison also turns away NaN. The duration is checked first, so a stun
        // without length costs no roll.
        if (!(duration > 0f) || !_randomService.RollChance(weapon.MasteryBonuses.stunOnHitChance, StunReason, StreamOwner(weapon)))
            return;
        hit.Target.ApplyStun(duration);
        // The flag follows the enemy's state after the call, since asking for a stun does not
        // prove that it took hold.
        if (hit.Target.IsStunned) hit.Applied |= Statuses.Stun;
    }

    private bool TryApply(ref Hit hit, WeaponRuntime weapon, WeaponAppliedEffectType effectType, int charges)
    {
        if (!_onHitEffectApplier.Apply(hit.Target, effectType, charges, weapon.RuntimeId, weapon.WeaponId)) return false;
        hit.Applied |= ToStatus(effectType);
        return true;
    }

    /// <summary>A charge override stands alone; otherwise critical hits and perks add to the weapon's own charges.</summary>
    private int ResolveEffectCharges(
        WeaponRuntime weapon, bool isCritical, int effectChargesOverride, out bool usedCritBonusEffectCharges)
    {
        usedCritBonusEffectCharges = false;
        // An override of 0 is a real value and means no charges. With any override the crit bonus
        // flag stays false, so its callback is not raised.
        if (effectChargesOverride >= 0) return effectChargesOverride;
        var perks = _weaponPerkCombatStatsProvider is { } getStats && !string.IsNullOrWhiteSpace(weapon.WeaponId)
            ? getStats(weapon.WeaponId)
            : default;
        var charges = Math.Max(0, weapon.EffectiveStats.effectCharges);
        if (weapon.AppliedEffectType == WeaponAppliedEffectType.Slow) charges += Math.Max(0, perks.additionalSlowChargesOnHit);
        if (!isCritical) return charges;

        var perkCharges = Math.Max(0, weapon.AppliedEffectType switch
        {
            WeaponAppliedEffectType.Corrosion => perks.additionalCorrosionChargesOnCrit,
            WeaponAppliedEffectType.Poison => perks.additionalPoisonChargesOnCrit,
            _ => 0,
        });
        // Only perk charges set this flag; the weapon's own critBonusEffectCharges do not. With 2
        // charges, 1 crit bonus and 1 perk charge a critical poison hit applies 4.
        usedCritBonusEffectCharges = perkCharges > 0;
        return charges + Math.Max(0, weapon.EffectiveStats.critBonusEffectCharges) + perkCharges;
    }

    private static string? StreamOwner(WeaponRuntime weapon) =>
        string.IsNullOrWhiteSpace(weapon.RuntimeId) ? null : weapon.RuntimeId;
}
