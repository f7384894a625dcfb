/*
 * Turns the unlocked rows of one weapon into a new MasteryBonuses. BuildBonuses passes each row to
 * ApplyEffect, which deals with rows that need only their own values, the tree count, the base's
 * health or the field geometry. The rest go on to ApplyBoardEffect, which asks the board queries,
 * and to ApplyCounterEffect, which reads the weapon's counters. The board queries must already
 * describe the current weapons, so MasteryDerivedStats rebuilds them before it calls this.
 */
using System.Diagnostics.CodeAnalysis;
using Tindervale.Gameplay.Combat;

namespace Tindervale.Gameplay.Progression.Mastery;

/// <summary>The rules by which a weapon's own mastery rows raise that weapon.</summary>
public sealed class MasterySourceBonusResolver(
    MasteryBoardQueries? boardQueries,
    MasteryFieldGeometryQueries? fieldGeometryQueries,
    Func<int>? treeCountProvider,
    Func<float>? baseHpPercentProvider)
{
    private const int HighestPercent = 100;

    /// <summary>
    /// A blank weapon id or a missing snapshot gives back a new set to which no row was applied,
    /// never null.
    /// </summary>
    public MasteryBonuses BuildBonuses(WeaponRuntime? runtime, WeaponMasterySnapshot? snapshot)
    {
        var bonuses = new MasteryBonuses();
        if (string.IsNullOrWhiteSpace(runtime?.WeaponId) || snapshot is null) return bonuses;
        var rows = snapshot.GetUnlockedEffectsForWeapon(runtime.WeaponId);
        // The whole list goes along with each row, because the bonus for full kill charges has to
        // find a second row of the same weapon.
        for (var i = 0; i < rows.Count; i++) ApplyEffect(runtime, rows[i], rows, ref bonuses);
        return bonuses;
    }

    /// <summary>Applies one row to its own weapon. Rows that only act on others or on events change nothing here.</summary>
    public void ApplyEffect(
        WeaponRuntime runtime, in WeaponMasteryEffectRow row, IReadOnlyList<WeaponMasteryEffectRow> unlockedRows,
        ref MasteryBonuses bonuses)
    {
        // A row whose guard fails goes on to the default branch and changes nothing there, because
        // neither of the two methods called there has a case for its type. Keep the types apart
        // when adding rules: one that also had a case there would be applied by it whenever its
        // guard here fails.
        switch (row.effectType)
        {
            case WeaponMasteryEffectType.AllStatsBonus:
                bonuses.AddDamagePercent(row.damagePercent);
                bonuses.AddAttackSpeedPercent(row.attackSpeedPercent);
                bonuses.AddCritChancePercent(row.critChancePercent);
                bonuses.AddCritDamagePercent(row.critDamagePercent);
                break;
            case WeaponMasteryEffectType.CriticalAreaDamageAndStatus:
                bonuses.MaxCriticalAreaDamageAndStatusRadius(row.radius);
                break;
            case WeaponMasteryEffectType.CleanTargetStatusBonus:
                bonuses.AddCleanTargetPoisonChargesOnHit(row.chargeAmount);
                break;
            case WeaponMasteryEffectType.CriticalAreaCreation:
                bonuses.MaxCriticalAreaCritChancePercent(row.critChancePercent);
                break;
            case WeaponMasteryEffectType.DistanceDamageBonus:
                bonuses.MaxDistanceDamagePercentPerPathDistance(row.damagePercent);
                break;
            case WeaponMasteryEffectType.FieldDamageStatusOnHit when MasteryDerivedStatRules.IsShamanPoisonStatusRow(row):
                bonuses.AddFieldDamagePoisonChargesOnHit(row.chargeAmount);
                break;
            case WeaponMasteryEffectType.ProjectileCountOverride when MasteryDerivedStatRules.IsShotgunRow(row):
                bonuses.MaxMultiShotProjectileCountOverride(row.requiredCount);
                break;
            // Without a provider the comparison is null < 1, which is false, so the rule needs a
            // bound tree count. With 0 trees a row with requiredCount 3 passes on 3; with one tree
            // it passes on nothing.
            case WeaponMasteryEffectType.NoTreesProjectileCount
                when row.requiredCount > 1 && treeCountProvider?.Invoke() < 1
                && MasteryDerivedStatRules.IsLumberjackNoTreesProjectileCountRow(row):
                bonuses.MaxMultiShotProjectileCountOverride(row.requiredCount);
                break;
            case WeaponMasteryEffectType.BaseHpThresholdAttackSpeedBonus
                when IsBaseLow(row.threshold) && MasteryDerivedStatRules.IsFirefighterBaseHpThresholdAttackSpeedBonusRow(row):
                bonuses.AddAttackSpeedPercent(row.attackSpeedPercent);
                break;
            case WeaponMasteryEffectType.BaseHpThresholdCritChanceBonus
                when IsBaseLow(row.threshold) && MasteryDerivedStatRules.IsFirefighterBaseHpThresholdCritChanceBonusRow(row):
                bonuses.AddCritChancePercent(row.critChancePercent);
                break;
            // Grows with the area off the road: a damagePercent of 0.02 and 7 such cells add 0.14.
            case WeaponMasteryEffectType.FieldGeometryDamageBonus
                when fieldGeometryQueries is not null && MasteryDerivedStatRules.IsMrBlizzardRow(row):
                bonuses.AddFieldGeometryDamagePercent(row.damagePercent * fieldGeometryQueries.CountNonRoadFieldCells(runtime));
                break;
            default:
                // Without board queries the rows about other weapons are left out, but the counter
                // rows still work. The two methods share no effect type, so calling both cannot
                // apply a row twice.
                if (boardQueries is not null) ApplyBoardEffect(boardQueries, runtime, row, ref bonuses);
                ApplyCounterEffect(runtime, row, unlockedRows, ref bonuses);
                break;
        }
    }

    /// <summary>Applies the rows that depend on the other weapons on the board.</summary>
    private static void ApplyBoardEffect(
        MasteryBoardQueries board, WeaponRuntime runtime, in WeaponMasteryEffectRow row, ref MasteryBonuses bonuses)
    {
        switch (row.effectType)
        {
            case WeaponMasteryEffectType.UniqueWeaponDamageBonus:
                // One id is taken off, so a board with a single kind of weapon gives nothing: 4
                // different ids at 0.05 give 0.05 * 3 = 0.15. Math.Max keeps a count of 0 from
                // turning into a penalty.
                bonuses.AddUniqueWeaponDamagePercent(row.damagePercent * Math.Max(0, board.CountUniqueWeaponIds() - 1));
                break;
            case WeaponMasteryEffectType.ExactWeaponCountAttackSpeedBonus when HasExactCount(board, row):
                bonuses.AddAttackSpeedPercent(row.attackSpeedPercent);
                break;
            case WeaponMasteryEffectType.ExactWeaponCountStatusOnHit
                when row is { chancePercent: > 0f, durationSeconds: > 0f } && MasteryDerivedStatRules.IsStunStatusRow(row)
                && HasExactCount(board, row):
                bonuses.MaxStunOnHit(row.chancePercent, row.durationSeconds);
                break;
            case WeaponMasteryEffectType.ExactWeaponCountChainContinuation when HasExactCount(board, row):
                bonuses.MaxChainContinuationChance(row.chancePercent);
                break;
            case WeaponMasteryEffectType.AdjacentFactionAttackSpeedBonus:
                bonuses.AddAdjacentFactionAttackSpeedPercent(
                    row.attackSpeedPercent * board.CountAdjacentFaction(runtime, row.requiredFaction));
                break;
            case WeaponMasteryEffectType.FactionTypeCritDamageBonus:
                bonuses.AddCritDamagePercent(row.critDamagePercent * board.CountFactionWeaponTiers(row.requiredFaction, runtime));
                break;
            // One neighbour is enough and more do not raise it, unlike the rules that multiply by
            // the count: a chargeAmount of 2 adds 2 with one Poison neighbour or with four. A row
            // that asks for another faction gives nothing.
            case WeaponMasteryEffectType.AdjacentFactionStatusOnHit
                when row.requiredFaction == WeaponMasteryFactionTag.Poison
                && board.CountAdjacentFaction(runtime, row.requiredFaction) > 0:
                bonuses.AddPoisonChargesOnHit(row.chargeAmount);
                break;
            // This rule rewards absence: it holds only while the board reports no other weapon of
            // requiredFaction. A row that leaves the faction at None is turned away first.
            case WeaponMasteryEffectType.TargetSlowDamageBonus
                when row.requiredFaction != WeaponMasteryFactionTag.None
                && !board.HasOtherFactionRuntime(runtime, row.requiredFaction):
                bonuses.EnableTargetSlowDamageBonus();
                break;
            case WeaponMasteryEffectType.AdjacentFactionFieldDamageBonus when MasteryDerivedStatRules.IsMrBlizzardRow(row):
                bonuses.AddAdjacentFactionFieldDamagePercent(
                    row.damagePercent * board.CountAdjacentFaction(runtime, row.requiredFaction));
                break;
        }
    }

    /// <summary>Applies the rows that depend on the weapon's counters.</summary>
    private static void ApplyCounterEffect(
        WeaponRuntime runtime, in WeaponMasteryEffectRow row, IReadOnlyList<WeaponMasteryEffectRow> unlockedRows,
        ref MasteryBonuses bonuses)
    {
        switch (row.effectType)
        {
            // The cap is applied before multiplying: a counter of 30 with a chargeCap of 25 and a
            // damagePercent of 0.02 adds 0.5.
            case WeaponMasteryEffectType.HitChargeDamageBonus when TryGetCharges(runtime, row, out var charges):
                bonuses.AddDamagePercent(row.damagePercent * charges);
                break;
            case WeaponMasteryEffectType.KillChargeReloadAmmo when TryGetCharges(runtime, row, out var charges):
                bonuses.AddReloadAmmoBonus(charges);
                break;
            case WeaponMasteryEffectType.MaxChargeDamageBonus when HasFullKillCharges(runtime, row.chargeCap, unlockedRows):
                bonuses.AddDamagePercent(row.damagePercent);
                break;
            // The time left is kept apart from the effect's own counter, under an id with a
            // suffix: "trap-05" is looked up as "trap-05:timer". The bonus is given in full while
            // the timer is above 0 and does not fade.
            case WeaponMasteryEffectType.TrapKillAttackSpeedBurst or WeaponMasteryEffectType.AbilityCastAttackSpeedBuff
                when runtime.MasteryCounters?.TryGetCounter(
                    WeaponMasteryCounterEventRules.BuildTimedCounterEffectId(row.effectId), out var timer) == true && timer.Value > 0:
                bonuses.AddAttackSpeedPercent(row.attackSpeedPercent);
                break;
            // The bonus is given once, however far the counter has gone past the threshold: with a
            // threshold of 10, 9 shots give nothing, and 10 or 14 give the same. A threshold of 0
            // is refused, since a counter at 0 would already reach it.
            case WeaponMasteryEffectType.ShotChargeWaveDamageBonus
                when row.threshold > 0 && TryGetCounter(runtime, row, out var shots) && shots.Value >= row.threshold:
                bonuses.AddDamagePercent(row.damagePercent);
                break;
            // The counter is used as it is, so a chargeCap on such a row has no effect.
            case WeaponMasteryEffectType.PuddleCountDamageBonus when TryGetCounter(runtime, row, out var puddles):
                bonuses.AddDamagePercent(row.damagePercent * puddles.Value);
                break;
        }
    }

    /// <summary>
    /// The count must match exactly: with requiredCount 2, one copy or three both fail. A
    /// requiredCount of 0 never matches, or a row left unfilled would apply whenever the weapon is
    /// absent.
    /// </summary>
    private static bool HasExactCount(MasteryBoardQueries board, in WeaponMasteryEffectRow row) =>
        row.requiredCount > 0 && board.CountWeaponId(MasteryDerivedStatRules.ResolveRequiredWeaponId(row)) == row.requiredCount;

    private static bool TryGetCounter(
        WeaponRuntime runtime, in WeaponMasteryEffectRow row, [NotNullWhen(true)] out MasteryCounterState? counter)
    {
        // Needed because ?. skips the call when the weapon has no counters, and the out parameter
        // must be assigned on that path too.
        counter = null;
        return runtime.MasteryCounters?.TryGetCounter(row.effectId, out counter) == true;
    }

    /// <summary>
    /// A chargeCap of 0 or less means no limit: a counter of 14 gives 10 with a cap of 10, and 14
    /// with a cap of 0. A missing counter returns false, so the caller's case is skipped.
    /// </summary>
    private static bool TryGetCharges(WeaponRuntime runtime, in WeaponMasteryEffectRow row, out int charges)
    {
        charges = 0;
        if (!TryGetCounter(runtime, row, out var counter)) return false;
        charges = row.chargeCap > 0 ? Math.Min(counter.Value, row.chargeCap) : counter.Value;
        return true;
    }

    /// <summary>
    /// The bonus row has no counter of its own that is read here. Its charges are those of an
    /// unlocked KillChargeReloadAmmo row with the same cap, which ties the two together. With a cap
    /// of 20, a counter at 19 is not full, and a row with a cap of 10 is passed over even when it
    /// is full. A cap below 1 is refused, because a counter at 0 would count as full.
    /// </summary>
    private static bool HasFullKillCharges(
        WeaponRuntime runtime, int chargeCap, IReadOnlyList<WeaponMasteryEffectRow> unlockedRows)
    {
        if (chargeCap < 1) return false;
        for (var i = 0; i < unlockedRows.Count; i++)
        {
            var row = unlockedRows[i];
            if (row.effectType == WeaponMasteryEffectType.KillChargeReloadAmmo && row.chargeCap == chargeCap
                && TryGetCounter(runtime, row, out var counter) && counter.Value >= chargeCap) return true;
        }

        return false;
    }

    /// <summary>
    /// The limit itself counts as low: with a threshold of 50, a base at 50 passes and one at 50.5
    /// does not. Without a provider the comparison with null is false, so unknown health is never
    /// low.
    /// </summary>
    private bool IsBaseLow(int threshold) =>
        threshold is > 0 and <= HighestPercent && baseHpPercentProvider?.Invoke() <= threshold;
}
