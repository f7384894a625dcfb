/*
 * Translates combat events into presentation facts and hands them to the writer, which buffers
 * them until the flush. An event is dropped before a fact is built if the weapon that reports it,
 * or the enemy that was damaged, has no runtime id. The class keeps no state but the writer, so
 * calls do not depend on one another. They must not come from a fact handler, because
 * CombatFactStreamRegistry throws when something is published during dispatch.
 */
using Tindervale.Gameplay.Battle.Enemies;
using Tindervale.Gameplay.Combat;
using Tindervale.Gameplay.Combat.Hits;
using Tindervale.Gameplay.Core.Weapons;
using Tindervale.Gameplay.Progression.Mastery;

namespace Tindervale.Client.Presentation.Facts;

/// <summary>Turns the events of combat into facts. It is the only writer of the fact bus.</summary>
public sealed partial class CombatFactPublisherAdapter(ICombatFactWriter writer)
{
    public void PublishWeaponFired(WeaponRuntime? weapon, EnemyRuntime? target)
    {
        // Success also proves that weapon is not null, since a null weapon yields no id; the
        // weapon! below rests on this.
        if (!TryRefer(weapon, out var source)) return;
        var tags = weapon!.HitDeliveryType == WeaponHitDeliveryType.InstantHit ? AttackVisualTags.InstantHit : AttackVisualTags.Projectile;
        if (weapon.ImpactShapeType == WeaponImpactShapeType.Aoe) tags |= AttackVisualTags.Area;
        // The flag is read at the moment of the call, so call while it still describes this shot.
        // Tags add up: an instant, critical area shot gets 2 + 4 + 8 = 14.
        if (weapon.PendingShotIsCritical) tags |= AttackVisualTags.Critical;
        writer.Publish(new WeaponFiredFact(
            source,
            string.IsNullOrEmpty(target?.RuntimeId) ? null : new CombatEntityRef(CombatEntityKind.Enemy, target.RuntimeId),
            PresentationSemanticId.FromKey(weapon.WeaponId),
            tags,
            SourcePosition: default,
            target is null ? default : CombatPositionSnapshot.OnField(target.PathPosition)));
    }

    /// <summary>Publishes the damage and, if it was lethal, the kill.</summary>
    public void PublishDamageApplied(DamageAppliedData damage)
    {
        var enemy = damage.Request.Target;
        // Applied damage of 0 yields neither fact, so a kill is reported only together with damage
        // of at least 1.
        if (string.IsNullOrEmpty(enemy?.RuntimeId) || damage.AppliedDamage < 1) return;
        var context = damage.Request.DebugContext;
        // Damage without a weapon is still published, with a source of kind None; a kill then gets
        // a null Killer.
        var source = string.IsNullOrEmpty(context.SourceWeaponRuntimeId)
            ? default
            : new CombatEntityRef(CombatEntityKind.Weapon, context.SourceWeaponRuntimeId);
        var target = new CombatEntityRef(CombatEntityKind.Enemy, enemy.RuntimeId);
        var position = CombatPositionSnapshot.OnField(enemy.PathPosition);
        writer.Publish(new DamageResolvedFact(
            source, target, damage.AppliedDamage, context.IsCritical == true, damage.Killed, TagsOf(context), position));
        if (!damage.Killed) return;

        var tags = enemy.IsBoss ? KillPresentationTags.Boss : KillPresentationTags.None;
        if (context.IsInstantKill) tags |= KillPresentationTags.InstantKill;
        writer.Publish(new EnemyKilledFact(
            target, source.IsValid ? source : null, PresentationSemanticId.FromKey(context.SourceWeaponId), tags, position));
    }

    public void PublishMasteryCounterChanged(WeaponRuntime? weapon, MasteryCounterChange change)
    {
        if (!change.HasChanged || !TryRefer(weapon, out var source)) return;
        writer.Publish(new WeaponCounterChangedFact(
            source, PresentationSemanticId.FromKey(change.EffectId), change.PreviousValue, change.CurrentValue, change.Cap,
            CounterChangeReason.Unknown));
    }

    public void PublishChargeResetFactionStatusApplied(WeaponRuntime? weapon, string? effectId, int chargeAmount)
    {
        // FromKey gives even a blank key an id, so blank ids have to be stopped here.
        if (chargeAmount < 1 || string.IsNullOrWhiteSpace(effectId) || !TryRefer(weapon, out var source)) return;
        writer.Publish(new ChargeResetFactionStatusAppliedFact(source, PresentationSemanticId.FromKey(effectId), chargeAmount));
    }

    public void PublishMrBlizzardFieldKillExplosionApplied(WeaponRuntime? weapon)
    {
        if (TryRefer(weapon, out var source)) writer.Publish(new MrBlizzardFieldKillExplosionFact(source));
    }

    private static bool TryRefer(WeaponRuntime? weapon, out CombatEntityRef reference)
    {
        // On failure the reference is still of kind Weapon but has an empty Id; use it only when
        // the result is true.
        reference = new CombatEntityRef(CombatEntityKind.Weapon, weapon?.RuntimeId);
        return reference.IsValid;
    }

    private static DamagePresentationTags TagsOf(in DamageDebugContext context)
    {
        // The damage type gives one tag at most; a chain hit that kills instantly gets 2 + 8 = 10.
        var tags = context.DamageType switch
        {
            DamageTypes.PoisonTick => DamagePresentationTags.Poison,
            DamageTypes.Chain => DamagePresentationTags.Chain,
            DamageTypes.Aoe => DamagePresentationTags.Area,
            _ => DamagePresentationTags.None,
        };
        return context.IsInstantKill ? tags | DamagePresentationTags.InstantKill : tags;
    }
}
