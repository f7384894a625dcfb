/*
 * Rebuilds the derived combat numbers of all weapons and the deck's power.
 * RefreshDerivedCombatState is the way in: it renews the auras and the board's mastery bonuses,
 * then takes each weapon through its tier baseline, global perks with talents, its own perks,
 * mastery and flat aura damage, and finally publishes the results. The steps add to what the
 * earlier ones left on the runtime, so their order decides the numbers. Code that changes the
 * board, a stun or a firing state calls the refresh before it relies on EffectiveStats.
 */
using Tindervale.Engine.Core;
using Tindervale.Gameplay.Core.Weapons;
using Tindervale.Gameplay.Progression.Perks;
using Tindervale.Gameplay.Progression.Talents;

namespace Tindervale.Gameplay.Combat;

// What the board, mastery, perks and talents make of each weapon's own numbers.
public sealed partial class WeaponRuntimeService
{
    /// <summary>What a mine's damage counts for in the deck's power: not every mine meets an enemy.</summary>
    private const float MinePowerCoefficient = 0.35f;

    /// <summary>
    /// The talents that the text below was built for. Both start at their defaults, so talents
    /// equal to the default leave the text null.
    /// </summary>
    private TalentRuntimeStats _explainedTalentStats;
    private string? _talentDamageDebugInfo;

    /// <summary>Raised after every refresh, also when nothing has changed.</summary>
    public event Action<DeckPowerChange>? OnDeckPowerChanged;

    /// <summary>Damage a second of the whole board, roughly.</summary>
    public float CurrentDeckPower { get; private set; }

    /// <summary>
    /// Works all weapons' numbers out anew. Auras always come first: mastery adds to them, and would do so again and again.
    /// </summary>
    public void RefreshDerivedCombatState()
    {
        _backpackAuraResolver.RebuildAuraBonuses(_runtimes);
        WeaponMasteryRunContext?.RebuildBoardBonuses(_runtimes);
        ApplyPerksTalentsAndMastery();
        PublishBonusChanges();
        // Has to follow the stat pass, since the power is summed from the finished EffectiveStats.
        PublishDeckPowerChanged();
    }

    /// <summary>The perks of the weapon's kind; a summoned weapon shares its summoner's damage perk.</summary>
    public WeaponPerkCombatStats GetWeaponPerkCombatStats(WeaponRuntime? runtime)
    {
        if (_weaponPerkCombatStatsProvider is not { } getStats || string.IsNullOrWhiteSpace(runtime?.WeaponId)) return default;
        var stats = getStats(runtime.WeaponId);
        // Only the damage bonus of the owner is added: 0.2 of its own and 0.3 from the owner make
        // 0.5. The ids are compared without case, so a weapon that names itself as owner does not
        // count its perk twice.
        if (!string.IsNullOrWhiteSpace(runtime.ProcPerkOwnerWeaponId)
            && !string.Equals(runtime.ProcPerkOwnerWeaponId, runtime.WeaponId, StringComparison.OrdinalIgnoreCase))
            stats.damagePercentBonus += getStats(runtime.ProcPerkOwnerWeaponId).damagePercentBonus;
        return stats;
    }

    /// <summary>The damage a second of what a weapon will summon.</summary>
    public float ResolveBattleSummonPower(WeaponRuntime? runtime)
    {
        // Gives 0 if nothing is to be summoned, the summoned weapon is unknown, or it has no
        // baseline for the summoner's tier and meta level.
        if (runtime is not { BattleSummonCount: > 0, HasBattleSummon: true }
            || !_weaponById.TryGetValue(runtime.BattleSummonedWeaponId!, out var summoned)
            || GetTierBaseline(summoned, runtime.Tier, runtime.MetaLevel) is not { } baseline) return 0f;
        // These are base numbers, so perks, auras and mastery do not count here. Three weapons of
        // 10 damage and 1.5 s give 20.
        var stats = baseline.BaseStats;
        return stats is { damage: > 0, attackInterval: > 0f }
            ? Numbers.MultiplySaturated(stats.damage, runtime.BattleSummonCount) / stats.attackInterval
            : 0f;
    }

    /// <summary>
    /// The percent is a fraction: 11 damage with 0.3 gives 14.3, rounded to 14. A bonus of zero or
    /// less changes nothing, and a weapon without damage gains none.
    /// </summary>
    private static int Raise(int damage, float percent) =>
        percent > 0f && damage > 0 ? Math.Max(0, Numbers.RoundToInt((1f + percent) * damage)) : damage;

    private static void RaiseCrits(ref float critChance, ref float critDamagePercent, float chanceBonus, float damageBonus)
    {
        // Bonuses are added, not multiplied, and the chance stops at 1: 0.9 with 0.2 gives 1.
        if (chanceBonus > 0f) critChance = Numbers.Clamp01(critChance + chanceBonus);
        if (damageBonus > 0f) critDamagePercent = MathF.Max(0f, critDamagePercent + damageBonus);
    }

    private void ApplyPerksTalentsAndMastery()
    {
        // Asked once for the whole pass, so all weapons are worked out from the same values. A
        // missing provider counts as no bonus.
        var perks = _globalPerkCombatStatsProvider?.Invoke() ?? default;
        var talents = _talentRuntimeStatsProvider?.Invoke() ?? default;
        ExplainTalents(talents);
        // Perks and talents are summed into one step: 0.1 and 0.2 raise 100 damage to 130, where
        // two steps would give 132. A negative part counts as zero and does not eat into the
        // other.
        var damagePercent = MathF.Max(0f, perks.weaponDamagePercentBonus) + MathF.Max(0f, talents.weaponDamagePercentBonus);
        var critChance = MathF.Max(0f, perks.critChanceBonus) + MathF.Max(0f, talents.critChanceBonus);
        var critDamage = MathF.Max(0f, perks.critDamageBonus) + MathF.Max(0f, talents.critDamageBonus);
        var attackSpeed = MathF.Max(0f, perks.attackIntervalReductionPercent);

        foreach (var runtime in _runtimes)
        {
            // Must come before the bonuses. Later steps add in place, as with ShotsPerBurst, and
            // would pile up from one refresh to the next without the starting values.
            runtime.TierBaseline?.ApplyTo(runtime);
            var stats = runtime.EffectiveStats;
            var weaponPerks = GetWeaponPerkCombatStats(runtime);

            // Each step rounds by itself, and flat aura damage comes last.
            stats.damage = Raise(stats.damage, damagePercent);
            RaiseCrits(ref stats.critChance, ref stats.critDamagePercent, critChance, critDamage);
            ApplyTalentsToAreaEffects(runtime, talents);
            runtime.TalentDamageDebugInfo = _talentDamageDebugInfo;
            // Works on damage that is already raised, so the steps multiply: 100 becomes 130 with
            // 0.3 for all weapons, then 195 with 0.5 from the weapon's own perks.
            ApplyWeaponPerks(runtime, ref stats, weaponPerks);
            ApplyMasteryStatBonuses(runtime, ref stats);
            // A weapon that deals no damage itself gets none from auras.
            if (runtime.AuraBonuses.bonusDamage > 0 && stats.damage > 0)
                stats.damage = Numbers.AddSaturated(stats.damage, runtime.AuraBonuses.bonusDamage);
            // Starts from BaseStats again. Opened cells, electrified charges, abilities and the
            // floor are not in this number; ResolveAttackInterval adds them, and it too starts
            // from the base, so no buff counts twice.
            stats.attackInterval = BuildAttackIntervalFromBase(
                runtime.BaseStats.attackInterval,
                MathF.Max(0f, weaponPerks.attackIntervalReductionPercent) + attackSpeed
                + runtime.AuraBonuses.bonusAttackSpeedPercent + MathF.Max(0f, runtime.MasteryBonuses.attackSpeedPercent));
            // Needed because mastery may have replaced the local value with the one that ApplyTo
            // returned.
            runtime.EffectiveStats = stats;
        }
    }

    private void ExplainTalents(in TalentRuntimeStats talents)
    {
        // The text is rebuilt only when the talents differ from those it was built for, as
        // refreshes are frequent.
        if (talents == _explainedTalentStats) return;
        _explainedTalentStats = talents;
        _talentDamageDebugInfo = TalentRuntimeStatsResolver.BuildDamageDebugInfo(talents);
    }

    /// <summary>Perks that raise all weapons do not reach their fields, mines and puddles; talents do.</summary>
    private static void ApplyTalentsToAreaEffects(WeaponRuntime runtime, in TalentRuntimeStats talents)
    {
        // Changed in place through the reference, unlike the weapon's own stats, which are written
        // back at the end of the pass.
        ref var field = ref runtime.EnemyFieldEffectStats;
        field.damage = Raise(field.damage, talents.weaponDamagePercentBonus);
        RaiseCrits(ref field.critChance, ref field.critDamagePercent, talents.critChanceBonus, talents.critDamageBonus);
        ref var world = ref runtime.SpawnedWorldEffectStats;
        world.damage = Raise(world.damage, talents.weaponDamagePercentBonus);
        RaiseCrits(ref world.critChance, ref world.critDamagePercent, talents.critChanceBonus, talents.critDamageBonus);
    }

    private void ApplyWeaponPerks(WeaponRuntime runtime, ref EffectiveWeaponStats stats, in WeaponPerkCombatStats perks)
    {
        runtime.UsePerkHitFx = !string.IsNullOrWhiteSpace(runtime.WeaponId)
            && _weaponPerkHitFxProvider?.Invoke(runtime.WeaponId) == true;
        stats.damage = Raise(stats.damage, perks.damagePercentBonus);
        RaiseCrits(ref stats.critChance, ref stats.critDamagePercent, perks.critChanceBonus, perks.critDamageBonus);

        ref var worldStats = ref runtime.SpawnedWorldEffectStats;
        // Added before the general lifetime bonus, whose cap therefore covers both: 10 s with 5
        // for mines and 3 in general makes 18, and a cap of 16 leaves 16.
        if (perks.mineLifetimeBonus > 0 && runtime.SpawnedWorldEffectType == SpawnedWorldEffectType.Mine)
            worldStats.lifetime = MathF.Max(0f, worldStats.lifetime + perks.mineLifetimeBonus);
        ApplySpawnedWorldEffectLifetimeBonus(ref worldStats, perks);
        // The effect of an ability gets the general bonus only, not the one for mines.
        if (runtime.HasActiveAbility)
            ApplySpawnedWorldEffectLifetimeBonus(ref runtime.ActiveAbility.SpawnedWorldEffectStats, perks);

        if (perks.damagePerOpenedBlockedCellBonus > 0)
            stats.damagePerOpenedBlockedCell = Math.Max(0, stats.damagePerOpenedBlockedCell + perks.damagePerOpenedBlockedCellBonus);
        // Raises only the gain per cell. ResolveOpenedCellBuff multiplies it by the number of
        // cells when an interval is worked out.
        if (perks.attackIntervalReductionPerOpenedBlockedCellBonus > 0f && stats.attackInterval > 0f)
        {
            stats.attackIntervalReductionPerOpenedBlockedCell = MathF.Max(
                0f, stats.attackIntervalReductionPerOpenedBlockedCell + perks.attackIntervalReductionPerOpenedBlockedCellBonus);
        }

        if (perks.critChancePerOpenedBlockedCellBonus > 0f)
        {
            stats.bonusCritChancePerOpenedBlockedCell = MathF.Max(
                0f, stats.bonusCritChancePerOpenedBlockedCell + perks.critChancePerOpenedBlockedCellBonus);
        }

        // Zero shots mark a weapon without bursts, and a bonus must not turn it into one with
        // bursts.
        if (perks.burstShotsBonus > 0 && runtime.ShotsPerBurst > 0) runtime.ShotsPerBurst += perks.burstShotsBonus;
        ApplyFieldCorrosion(runtime, perks.additionalEnemyFieldEffectCorrosionCharges);
    }

    private static void ApplySpawnedWorldEffectLifetimeBonus(ref SpawnedWorldEffectStats stats, in WeaponPerkCombatStats perks)
    {
        // Both the bonus and its cap must be set. The cap holds for the result, so a lifetime that
        // was already longer comes down to it.
        if (perks is { spawnedWorldEffectLifetimeBonus: > 0f, spawnedWorldEffectMaxLifetime: > 0f } && stats.lifetime > 0f)
        {
            stats.lifetime = Math.Clamp(
                stats.lifetime + perks.spawnedWorldEffectLifetimeBonus, 0f, perks.spawnedWorldEffectMaxLifetime);
        }
    }

    /// <summary>A field that leaves another status keeps to that.</summary>
    private static void ApplyFieldCorrosion(WeaponRuntime runtime, int charges)
    {
        if (charges < 1 || runtime.EnemyFieldEffectType == EnemyFieldEffectType.None
            || runtime.EnemyFieldEffectAppliedEffectType is not (WeaponAppliedEffectType.None or WeaponAppliedEffectType.Corrosion))
            return;
        runtime.EnemyFieldEffectAppliedEffectType = WeaponAppliedEffectType.Corrosion;
        runtime.EnemyFieldEffectStats.effectCharges = Math.Max(0, runtime.EnemyFieldEffectStats.effectCharges + charges);
    }

    private static void ApplyMasteryStatBonuses(WeaponRuntime runtime, ref EffectiveWeaponStats stats)
    {
        ref readonly var mastery = ref runtime.MasteryBonuses;
        if (!mastery.HasAnyBonus) return;
        stats = mastery.ApplyTo(stats);
        // Comes on top of the burst shots from the weapon's perks.
        if (mastery.reloadAmmoBonus > 0 && runtime.ShotsPerBurst > 0) runtime.ShotsPerBurst += mastery.reloadAmmoBonus;
    }

    private void PublishDeckPowerChanged()
    {
        var previous = CurrentDeckPower;
        var power = 0f;
        foreach (var runtime in _runtimes) power += ResolvePower(runtime);
        CurrentDeckPower = power;
        // The second value is the difference: from 50 to 65 it is 15. On the first refresh it is
        // the whole power.
        OnDeckPowerChanged?.Invoke(new DeckPowerChange(power, power - previous));
    }

    private float ResolvePower(WeaponRuntime runtime)
    {
        // Once its weapons have appeared, they count for themselves.
        if (runtime.HasBattleSummon) return HasBattleSummonedRuntime(runtime.RuntimeId) ? 0f : ResolveBattleSummonPower(runtime);
        var interval = runtime.EffectiveStats.attackInterval;
        if (!(interval > 0f)) return 0f;
        var mineDamage = runtime.SpawnedWorldEffectStats.damage;
        // A mine's damage stands in for the weapon's own: 100 damage every 2 s counts as 17.5. A
        // mine weapon without mine damage is counted by its own damage.
        return runtime.SpawnedWorldEffectType == SpawnedWorldEffectType.Mine && mineDamage > 0
            ? mineDamage / interval * MinePowerCoefficient
            : Math.Max(0, runtime.EffectiveStats.damage) / interval;
    }
}
