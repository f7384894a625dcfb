/*
 * Builds a weapon runtime from a board placement and gives it back what its predecessor with the
 * same runtime id had gained. The capture methods copy ability state, stuns and mastery counters
 * out of the current roster, so they must run before that roster is emptied. AddRuntime then
 * resolves the definition, level and tier baseline, makes the runtime under a unique id, restores
 * the saved state and enters it in both the list and the id lookup. The runtime id is the only
 * link between old and new, so state carries over only when the id comes out the same.
 */
using System.Globalization;
using Tindervale.Gameplay.Battle.Backpack;
using Tindervale.Gameplay.Progression.Mastery;

namespace Tindervale.Gameplay.Combat;

// How a placement becomes a weapon runtime, and what it takes over from the one it had before.
public sealed partial class WeaponRuntimeService
{
    /// <summary>
    /// Not cleared by a capture, so an entry outlasts rebuilds in which its weapon is absent, until
    /// it is restored to a weapon with an ability or overwritten.
    /// </summary>
    private readonly Dictionary<string, AbilityStateSnapshot> _abilityStateSnapshotByRuntimeId = new(StringComparer.Ordinal);
    /// <summary>
    /// Holds every counter, but only for weapons that were in the roster at the last capture.
    /// </summary>
    private readonly Dictionary<string, MasteryCounterStore> _masteryCounterSnapshotByRuntimeId = new(StringComparer.Ordinal);
    /// <summary>
    /// Holds only counters that persist between waves, and keeps them for weapons that later
    /// captures no longer meet.
    /// </summary>
    private readonly Dictionary<string, MasteryCounterStore> _persistentMasteryCounterSnapshotByRuntimeId =
        new(StringComparer.Ordinal);

    /// <summary>
    /// Returns null and adds nothing when the placement has no usable item, the weapon is unknown
    /// or its tier has no baseline.
    /// </summary>
    private WeaponRuntime? AddRuntime(BackpackPlacementData? placement, int index, bool isTemporary)
    {
        if (placement?.item is not { } item || string.IsNullOrEmpty(item.itemId)
            || !_weaponById.TryGetValue(item.itemId, out var definition)) return null;

        // Summoned weapons fight at their summoner's level.
        WeaponRuntime? summoner = null;
        // The summoner is looked up among the runtimes, so it has to be added before the weapons
        // it summons. If it is not found, the level comes from the provider by the summoned
        // weapon's own id, and no perk owner is set.
        if (isTemporary && !string.IsNullOrWhiteSpace(item.summonerRuntimeId)) TryGetRuntime(item.summonerRuntimeId, out summoner);
        // With a summoner at level 4 the weapon gets 4, whatever its own level is. Levels below 0
        // become 0.
        var metaLevel = Math.Max(0, summoner?.MetaLevel ?? _weaponUpgradeLevelProvider.GetWeaponLevel(item.itemId));
        if (GetTierBaseline(definition, item.tier, metaLevel) is not { } baseline) return null;

        var runtime = new WeaponRuntime
        {
            RuntimeId = MakeUniqueRuntimeId(item.instanceId, item.itemId, index),
            WeaponId = definition.weaponId,
            Tier = item.tier,
            MetaLevel = metaLevel,
            Category = definition.category,
            AttackType = definition.attackType,
            TargetingMode = definition.targetingMode,
            TargetingPolicyType = definition.GetResolvedTargetingPolicyType(),
            TargetEnemyIndexOnPath = definition.GetResolvedTargetEnemyIndexOnPath(),
            AttackPatternType = definition.GetResolvedAttackPatternType(),
            ImpactShapeType = definition.impactShapeType,
            HitDeliveryType = definition.hitDeliveryType,
            AppliedEffectType = definition.GetResolvedAppliedEffectType(),
            SupportEffectType = definition.supportEffectType,
            BattleSummonedWeaponId = definition.GetResolvedSummonedWeaponId(),
            BattleSummonCount = definition.GetResolvedSummonCount(),
            IsTemporaryBattleWeapon = isTemporary,
            SummonerRuntimeId = item.summonerRuntimeId,
            ProcPerkOwnerWeaponId = summoner?.WeaponId,
            EnemyFieldEffectType = definition.GetResolvedEnemyFieldEffectType(),
            EnemyFieldEffectShapeType = definition.GetResolvedEnemyFieldEffectShapeType(),
            SpawnedWorldEffectType = definition.GetResolvedSpawnedWorldEffectType(),
            SpawnedWorldEffectAppliedEffectType = definition.GetResolvedSpawnedWorldEffectOnHitEffectType(),
            StartsReady = definition.startsReady,
            BaseStats = baseline.BaseStats,
            EffectiveStats = baseline.BaseStats,
            ActiveAbility = WeaponActiveAbilityRuntime.Create(baseline.ActiveAbility),
            Placement = placement,
            SourceItem = item,
            TierBaseline = baseline,
            AttackIntervalExplainer = _attackIntervalExplainer,
        };
        baseline.ApplyTo(runtime);
        // The restore steps look up by RuntimeId and write into the new ActiveAbility, so both
        // must be set by now.
        RestoreAbilityState(runtime);
        RestoreMasteryCounters(runtime);
        _runtimes.Add(runtime);
        // Add throws on a duplicate key; MakeUniqueRuntimeId has ruled that out against this same
        // lookup.
        _runtimeById.Add(runtime.RuntimeId, runtime);
        return runtime;
    }

    private string MakeUniqueRuntimeId(string? preferredId, string weaponId, int index)
    {
        // Without an instance id, weapon "mine" at index 2 becomes "mine_2"; if that is taken,
        // "mine_2_1" is tried, then "mine_2_2".
        if (string.IsNullOrEmpty(preferredId)) preferredId = string.Create(CultureInfo.InvariantCulture, $"{weaponId}_{index}");
        var id = preferredId;
        for (var i = 1; _runtimeById.ContainsKey(id); i++) id = string.Create(CultureInfo.InvariantCulture, $"{preferredId}_{i}");
        return id;
    }

    private void CaptureAbilityStates()
    {
        foreach (var runtime in _runtimes)
        {
            if (!string.IsNullOrWhiteSpace(runtime.RuntimeId))
                _abilityStateSnapshotByRuntimeId[runtime.RuntimeId] = new AbilityStateSnapshot(runtime);
        }
    }

    /// <summary>A weapon that comes back after a while finds its cooldown as it left it.</summary>
    private void RestoreAbilityState(WeaponRuntime runtime)
    {
        if (!_abilityStateSnapshotByRuntimeId.TryGetValue(runtime.RuntimeId, out var snapshot)) return;
        // Stuns come back whether or not the weapon has an ability.
        runtime.IsStunned = snapshot.IsStunned;
        runtime.StunRemainingTime = snapshot.StunRemainingTime;
        // Without an ability the snapshot stays stored, so its ability part can still be restored
        // if the weapon has one at a later rebuild.
        if (!runtime.HasActiveAbility) return;
        snapshot.RestoreAbility(runtime);
        _abilityStateSnapshotByRuntimeId.Remove(runtime.RuntimeId);
    }

    private void CaptureMasteryCounters()
    {
        // Emptied first, so a weapon that has left the roster loses its counters that do not
        // persist.
        _masteryCounterSnapshotByRuntimeId.Clear();
        foreach (var runtime in _runtimes)
        {
            if (string.IsNullOrWhiteSpace(runtime.RuntimeId) || runtime.MasteryCounters.Count == 0) continue;
            _masteryCounterSnapshotByRuntimeId[runtime.RuntimeId] = runtime.MasteryCounters.Clone();
            var persistent = new MasteryCounterStore();
            foreach (var counter in runtime.MasteryCounters.Counters)
            {
                if (counter.Persistence == MasteryCounterPersistence.PersistBetweenWaves) persistent.AddClone(counter);
            }

            if (persistent.Count > 0) _persistentMasteryCounterSnapshotByRuntimeId[runtime.RuntimeId] = persistent;
        }
    }

    private void RestoreMasteryCounters(WeaponRuntime runtime)
    {
        // The full copy wins. A weapon that was away during the last capture has none and gets
        // back only its persistent counters. Entries stay in place after use, which is why the
        // runtime receives a clone.
        if (_masteryCounterSnapshotByRuntimeId.TryGetValue(runtime.RuntimeId, out var counters)
            || _persistentMasteryCounterSnapshotByRuntimeId.TryGetValue(runtime.RuntimeId, out counters))
            runtime.MasteryCounters = counters.Clone();
    }

    /// <summary>What abilities and stuns had made of a weapon when its runtime was dropped.</summary>
    private sealed class AbilityStateSnapshot
    {
        // Null for a weapon that had no ability: one that it gets later starts ready.
        private readonly WeaponActiveAbilityState? _state;
        /// <summary>
        /// These temporary ability effects return only through RestoreAbility. A new one needs a
        /// line both in the constructor and there, or it is lost at each rebuild.
        /// </summary>
        private readonly int _sniperShotsRemaining;
        private readonly float _sniperAttackIntervalOverride;
        private readonly float _sniperInstantKillChance;
        private readonly int _mineGlobalDamageBonus;
        private readonly int _bonusBurstShotsRemaining;
        private readonly int _guaranteedCritShotsRemaining;

        public AbilityStateSnapshot(WeaponRuntime runtime)
        {
            IsStunned = runtime.IsStunned;
            StunRemainingTime = runtime.StunRemainingTime;
            _sniperShotsRemaining = runtime.TemporarySniperAbilityShotsRemaining;
            _sniperAttackIntervalOverride = runtime.TemporarySniperAbilityAttackIntervalOverride;
            _sniperInstantKillChance = runtime.TemporarySniperAbilityInstantKillChance;
            _mineGlobalDamageBonus = runtime.TemporaryMineGlobalDamageBonus;
            _bonusBurstShotsRemaining = runtime.TemporaryBonusBurstShotsRemaining;
            _guaranteedCritShotsRemaining = runtime.TemporaryGuaranteedCritShotsRemaining;
            if (!runtime.HasActiveAbility) return;
            // The state is copied into an object of its own, so the snapshot does not depend on
            // the dropped runtime.
            _state = new WeaponActiveAbilityState();
            _state.CopyFrom(runtime.ActiveAbility.State);
        }

        public bool IsStunned { get; }

        public float StunRemainingTime { get; }

        public void RestoreAbility(WeaponRuntime runtime)
        {
            // With no saved state, the new ability keeps the fresh state it was created with,
            // while the temporary values below are still written.
            if (_state is not null) runtime.ActiveAbility.State.CopyFrom(_state);
            runtime.TemporarySniperAbilityShotsRemaining = _sniperShotsRemaining;
            runtime.TemporarySniperAbilityAttackIntervalOverride = _sniperAttackIntervalOverride;
            runtime.TemporarySniperAbilityInstantKillChance = _sniperInstantKillChance;
            runtime.TemporaryMineGlobalDamageBonus = _mineGlobalDamageBonus;
            runtime.TemporaryBonusBurstShotsRemaining = _bonusBurstShotsRemaining;
            runtime.TemporaryGuaranteedCritShotsRemaining = _guaranteedCritShotsRemaining;
        }
    }
}
