/*
 * Lets each weapon in turn act as a source that raises other weapons through its unlocked rows.
 * ApplyTargetEffect picks the rule, has the board queries collect the targets into one shared
 * list, and then changes each target's MasteryBonuses or adds an aura through
 * BackpackAuraResolver. MasteryDerivedStats must call this last, because it assigns a new
 * MasteryBonuses to each weapon, which would wipe out what neighbours had given before.
 */
using Tindervale.Gameplay.Combat;
using Tindervale.Gameplay.Core.Weapons;

namespace Tindervale.Gameplay.Progression.Mastery;

/// <summary>
/// The rules by which a weapon's mastery rows raise other weapons. They run when every weapon has what its own rows give, and
/// add to the auras that were worked out before.
/// </summary>
public sealed class MasteryTargetBonusResolver(MasteryBoardQueries? boardQueries, Func<int>? currentCurrencyProvider)
{
    /// <summary>
    /// Scratch list shared by the rules: each has it filled just before use and finishes its loop
    /// before the next one starts. Code inside such a loop must not collect again, as changing the
    /// list would break the foreach.
    /// </summary>
    private readonly List<WeaponRuntime> _targetRuntimes = [];

    // PERF: kept, because the board is refreshed many times a second.
    private readonly Dictionary<(string? WeaponId, string? EffectId), string> _sourceDebugInfos = [];

    public void ApplyTargetEffects(IReadOnlyList<WeaponRuntime>? runtimes, WeaponMasterySnapshot? snapshot)
    {
        if (runtimes is null || snapshot is null || boardQueries is null) return;
        for (var i = 0; i < runtimes.Count; i++)
        {
            var rows = snapshot.GetUnlockedEffectsForWeapon(runtimes[i].WeaponId);
            for (var row = 0; row < rows.Count; row++) ApplyTargetEffect(runtimes[i], rows[row]);
        }
    }

    /// <summary>Applies one row to the weapons that it targets. Other rows do nothing.</summary>
    public void ApplyTargetEffect(WeaponRuntime source, in WeaponMasteryEffectRow row)
    {
        if (boardQueries is null) return;
        switch (row.effectType)
        {
            case WeaponMasteryEffectType.AdjacentWeaponAttackSpeedBonus:
                boardQueries.CollectAdjacentWeaponRuntimes(source, row.targetWeaponId, _targetRuntimes);
                foreach (var target in _targetRuntimes) target.MasteryBonuses.MaxAttackSpeedPercent(row.attackSpeedPercent);
                break;
            // One copy of the source acts for all, so that a second copy does not apply the same
            // row again. Each target gets the percentage times the number of targets: 3 targets at
            // 0.1 get 0.3 each.
            case WeaponMasteryEffectType.WeaponCountDamageBonus when boardQueries.IsFirstRuntimeForWeaponId(source):
                boardQueries.CollectWeaponRuntimes(row.targetWeaponId, _targetRuntimes);
                foreach (var target in _targetRuntimes)
                    target.MasteryBonuses.AddWeaponCountDamageBonusPercent(row.damagePercent * _targetRuntimes.Count);
                break;
            // This reads the state of the moment. Since bonuses are cleared at each rebuild, the
            // neighbours lose this one at the first rebuild after the burst ends or the source is
            // stunned.
            case WeaponMasteryEffectType.AdjacentWhileFiringAttackSpeedBonus when source is { IsStunned: false, IsBurstSeriesActive: true }:
                boardQueries.CollectAdjacentAuraTargets(source, _targetRuntimes);
                foreach (var target in _targetRuntimes)
                    target.MasteryBonuses.AddMarineAdjacentWhileFiringAttackSpeedPercent(row.attackSpeedPercent);
                break;
            case WeaponMasteryEffectType.AdjacentStatusOnHit
                when !source.IsStunned && row is { chargeAmount: > 0, chancePercent: > 0f }:
                ApplyAdjacentStatus(boardQueries, source, row);
                break;
            // Holds while money is short, not once it is reached: with a threshold of 50, 49
            // passes and 50 does not.
            case WeaponMasteryEffectType.WalletThresholdAdjacentCritChance
                when row is { threshold: > 0, critChancePercent: > 0f }
                && MasteryDerivedStatRules.IsCashierWalletThresholdAdjacentCritChanceRow(row)
                && ResolveWalletValue(source, row) < row.threshold:
                boardQueries.CollectAdjacentAuraTargets(source, _targetRuntimes);
                // Raised only when there is a neighbour to help, so the flag means that the bonus
                // really reaches someone.
                if (_targetRuntimes.Count > 0) source.MasteryBonuses.cashierWalletThresholdAdjacentCritChanceActive = true;
                foreach (var target in _targetRuntimes)
                    target.MasteryBonuses.AddCashierWalletThresholdAdjacentCritChancePercent(row.critChancePercent);
                break;
            default:
                // Rows whose guard failed above come here too and are ignored, since this method
                // accepts only its own four effect types.
                ApplyAuraEffect(boardQueries, source, row);
                break;
        }
    }

    private void ApplyAdjacentStatus(MasteryBoardQueries board, WeaponRuntime source, in WeaponMasteryEffectRow row)
    {
        var isPoison = MasteryDerivedStatRules.IsShamanPoisonStatusRow(row);
        var isCorrosion = MasteryDerivedStatRules.IsChemistCorrosionStatusRow(row);
        var isElectrified = MasteryDerivedStatRules.IsSpeedFlagElectrifiedStatusRow(row);
        // Set before the neighbours are collected, so unlike the wallet flag it is on even when
        // the source has none.
        if (isElectrified) source.MasteryBonuses.adjacentElectrifiedOnHitActive = true;
        if (!isPoison && !isCorrosion && !isElectrified) return;
        board.CollectAdjacentAuraTargets(source, _targetRuntimes);
        foreach (var target in _targetRuntimes)
        {
            // A row counts as one status only, with poison tested first. The last branch can only
            // mean electrified, because rows that match none of the three have already returned.
            if (isPoison) target.MasteryBonuses.MaxAdjacentPoisonOnHit(row.chancePercent, row.chargeAmount);
            else if (isCorrosion) target.MasteryBonuses.MaxAdjacentCorrosionOnHit(row.chancePercent, row.chargeAmount);
            else target.MasteryBonuses.MaxAdjacentElectrifiedOnHit(row.chancePercent, row.chargeAmount);
        }
    }

    /// <summary>The rules of flags and other weapons that help their neighbours instead of attacking.</summary>
    private void ApplyAuraEffect(MasteryBoardQueries board, WeaponRuntime source, in WeaponMasteryEffectRow row)
    {
        // The type is tested first, so that other rows cost neither the source check nor a search
        // for neighbours.
        if (row.effectType is not (WeaponMasteryEffectType.SingleTargetBannerMultiplier
                or WeaponMasteryEffectType.AuraKillStackingBonus
                or WeaponMasteryEffectType.AuraTargetCritDamageBonus
                or WeaponMasteryEffectType.AuraEffectPercentBonus)
            || !MasteryBoardQueries.IsValidAuraSource(source)) return;
        board.CollectAdjacentAuraTargets(source, _targetRuntimes);
        if (_targetRuntimes.Count == 0) return;
        switch (row.effectType)
        {
            // A second neighbour switches this off. With exactly one, it receives a further aura
            // of the source's full supportEffectValue.
            case WeaponMasteryEffectType.SingleTargetBannerMultiplier when _targetRuntimes.Count == 1:
                source.MasteryBonuses.singleTargetBannerMultiplierActive = true;
                AddAuraToTargets(source, row, source.BaseStats.supportEffectValue);
                break;
            case WeaponMasteryEffectType.AuraKillStackingBonus when row.threshold > 0:
                // Whole-number division counts only full stacks: with a threshold of 10, a counter
                // of 37 gives 3 and one of 9 gives 0. The guard on the threshold keeps this from
                // dividing by zero.
                var stacks = GetCounterValue(source, row) / row.threshold;
                // An attack speed source adds to its aura, while a damage source raises the
                // targets' own bonuses directly. Other kinds of support get nothing from stacks.
                if (source.SupportEffectType == WeaponSupportEffectType.AttackSpeedAura)
                    AddAuraToTargets(source, row, row.attackSpeedPercent * stacks);
                else if (source.SupportEffectType == WeaponSupportEffectType.DamageAura)
                {
                    foreach (var target in _targetRuntimes) target.MasteryBonuses.AddDamagePercent(row.damagePercent * stacks);
                }

                break;
            case WeaponMasteryEffectType.AuraTargetCritDamageBonus:
                foreach (var target in _targetRuntimes) target.MasteryBonuses.AddDamageFlagAuraCritDamagePercent(row.critDamagePercent);
                break;
            case WeaponMasteryEffectType.AuraEffectPercentBonus:
                // Here damagePercent is a share of the aura, whatever the aura raises: a
                // supportEffectValue of 0.2 and a damagePercent of 0.5 add 0.1.
                AddAuraToTargets(source, row, source.BaseStats.supportEffectValue * row.damagePercent);
                break;
        }
    }

    /// <summary>
    /// Works on the shared target list, so the caller must have collected the neighbours of this
    /// same source. A value of 0, as with no full stack, adds no aura entry.
    /// </summary>
    private void AddAuraToTargets(WeaponRuntime source, in WeaponMasteryEffectRow row, float value)
    {
        if (value <= 0f) return;
        foreach (var target in _targetRuntimes)
            BackpackAuraResolver.AddAura(source, target, value, GetSourceDebugInfo(source, row));
    }

    /// <summary>The run's money, or the weapon's counter when no provider is bound.</summary>
    private int ResolveWalletValue(WeaponRuntime source, in WeaponMasteryEffectRow row) =>
        currentCurrencyProvider?.Invoke() is { } currency and >= 0 ? currency : GetCounterValue(source, row);

    /// <summary>
    /// A missing counter reads as 0. That means no stacks for the kill rule, but for the wallet
    /// rule it lies below any positive threshold.
    /// </summary>
    private static int GetCounterValue(WeaponRuntime source, in WeaponMasteryEffectRow row) =>
        source.MasteryCounters?.TryGetCounter(row.effectId, out var counter) == true ? counter.Value : 0;

    /// <summary>Names an aura's source, such as "Mastery:SpeedFlag:speedflag-05".</summary>
    private string GetSourceDebugInfo(WeaponRuntime source, in WeaponMasteryEffectRow row)
    {
        if (_sourceDebugInfos.TryGetValue((source.WeaponId, row.effectId), out var text)) return text;
        var weaponId = string.IsNullOrWhiteSpace(source.WeaponId) ? "UnknownSource" : source.WeaponId;
        var effect = string.IsNullOrWhiteSpace(row.effectId) ? row.effectType.ToString() : row.effectId;
        return _sourceDebugInfos[(source.WeaponId, row.effectId)] = $"Mastery:{weaponId}:{effect}";
    }
}
