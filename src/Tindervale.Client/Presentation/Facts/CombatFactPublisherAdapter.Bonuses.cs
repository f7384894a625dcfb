/*
 * Forwards the changes of one weapon's bonuses to the fact writer, with a separate fact type for
 * each kind of bonus. The methods first ask TryRefer for a reference to the weapon and publish
 * nothing if the weapon is null or has no runtime id. The old and new values go over exactly as
 * the change holds them; they are not compared, so a change with equal values is published too.
 * The type of the fact picks the stream that buffers it, so CombatFactStreamRegistry throws
 * InvalidOperationException for a type that has not been registered. The facts then wait there for
 * the next flush.
 */
using Tindervale.Gameplay.Combat;

namespace Tindervale.Client.Presentation.Facts;

// Publishes the changes of single weapons' bonuses.
public sealed partial class CombatFactPublisherAdapter
{
    /// <summary>
    /// Percentages travel as fractions, so a bonus that rises from 10 % to 15 % is published as
    /// 0.10 and 0.15. IsInitialState is copied from the change, not worked out here, so whoever
    /// builds the change must set it.
    /// </summary>
    public void PublishUniqueWeaponDamageBonusChanged(WeaponRuntime? weapon, UniqueWeaponDamageBonusChange change)
    {
        if (TryRefer(weapon, out var source))
            writer.Publish(new UniqueWeaponDamageBonusChangedFact(source, change.PreviousPercent, change.CurrentPercent, change.IsInitialState));
    }

    public void PublishWeaponCountDamageBonusChanged(WeaponRuntime? weapon, WeaponCountDamageBonusChange change)
    {
        if (TryRefer(weapon, out var source))
            writer.Publish(new WeaponCountDamageBonusChangedFact(source, change.PreviousPercent, change.CurrentPercent, change.IsInitialState));
    }

    public void PublishAndroidCritDamageBonusChanged(WeaponRuntime? weapon, AndroidCritDamageBonusChange change)
    {
        if (TryRefer(weapon, out var source))
            writer.Publish(new AndroidCritDamageBonusChangedFact(source, change.PreviousPercent, change.CurrentPercent, change.IsInitialState));
    }

    public void PublishDamageFlagAuraCritDamageBonusChanged(WeaponRuntime? weapon, DamageFlagAuraCritDamageBonusChange change)
    {
        if (TryRefer(weapon, out var source))
            writer.Publish(new DamageFlagAuraCritDamageBonusChangedFact(source, change.PreviousPercent, change.CurrentPercent, change.IsInitialState));
    }

    public void PublishSpeedFlagAuraAttackSpeedBonusChanged(WeaponRuntime? weapon, SpeedFlagAuraAttackSpeedBonusChange change)
    {
        if (TryRefer(weapon, out var source))
            writer.Publish(new SpeedFlagAuraAttackSpeedBonusChangedFact(source, change.PreviousPercent, change.CurrentPercent, change.IsInitialState));
    }

    public void PublishMineWalletThresholdCritChanceBonusChanged(WeaponRuntime? weapon, MineWalletThresholdCritChanceBonusChange change)
    {
        if (TryRefer(weapon, out var source))
            writer.Publish(new MineWalletThresholdCritChanceBonusChangedFact(source, change.PreviousPercent, change.CurrentPercent, change.IsInitialState));
    }

    public void PublishMarineAdjacentAttackSpeedBonusChanged(WeaponRuntime? weapon, MarineAdjacentAttackSpeedBonusChange change)
    {
        if (TryRefer(weapon, out var source))
            writer.Publish(new MarineAdjacentAttackSpeedBonusChangedFact(source, change.PreviousPercent, change.CurrentPercent, change.IsInitialState));
    }

    public void PublishSniperAdjacentAttackSpeedBonusChanged(WeaponRuntime? weapon, SniperAdjacentAttackSpeedBonusChange change)
    {
        if (TryRefer(weapon, out var source))
            writer.Publish(new SniperAdjacentAttackSpeedBonusChangedFact(source, change.PreviousPercent, change.CurrentPercent, change.IsInitialState));
    }

    /// <summary>
    /// Carries whole numbers instead of fractions: the fact is an IAmountBonusFact, so a handler
    /// must not read a value of 5 as 500 %.
    /// </summary>
    public void PublishDamageFlagAuraDamageBonusChanged(WeaponRuntime? weapon, DamageFlagAuraDamageBonusChange change)
    {
        if (TryRefer(weapon, out var source))
            writer.Publish(new DamageFlagAuraDamageBonusChangedFact(source, change.PreviousValue, change.CurrentValue, change.IsInitialState));
    }

    public void PublishMineAdjacentIncomeBonusChanged(WeaponRuntime? weapon, MineAdjacentIncomeBonusChange change)
    {
        if (TryRefer(weapon, out var source))
            writer.Publish(new MineAdjacentIncomeBonusChangedFact(source, change.PreviousValue, change.CurrentValue, change.IsInitialState));
    }

    /// <summary>
    /// Sends only the state that holds now, without the previous one, so reporting the same state
    /// twice yields two equal facts.
    /// </summary>
    public void PublishAdjacentPoisonOnHitBonusChanged(WeaponRuntime? weapon, AdjacentPoisonOnHitBonusChange change)
    {
        if (TryRefer(weapon, out var source)) writer.Publish(new AdjacentPoisonOnHitBonusChangedFact(source, change.IsActive));
    }

    public void PublishAdjacentCorrosionOnHitBonusChanged(WeaponRuntime? weapon, AdjacentCorrosionOnHitBonusChange change)
    {
        if (TryRefer(weapon, out var source)) writer.Publish(new AdjacentCorrosionOnHitBonusChangedFact(source, change.IsActive));
    }

    /// <summary>
    /// Sends the two parts of the bonus side by side, for example 0.2 and 0.1 instead of 0.3; a
    /// handler that wants the total must combine them. It gets no previous values to compare with.
    /// </summary>
    public void PublishMrBlizzardFieldDamageBonusChanged(WeaponRuntime? weapon, MrBlizzardFieldDamageBonusChange change)
    {
        if (TryRefer(weapon, out var source))
            writer.Publish(new MrBlizzardFieldDamageBonusFact(source, change.GeometryPercent, change.AdjacentFactionPercent));
    }
}
