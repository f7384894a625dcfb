using System.Diagnostics.CodeAnalysis;
using Tindervale.Gameplay.Battle.Backpack;
using Tindervale.Gameplay.Core.Weapons;
using Tindervale.Gameplay.Progression.Perks;
using Tindervale.Gameplay.Progression.Talents;

namespace Tindervale.Gameplay.Combat;

/// <summary>
/// The weapons of one run as combat sees them: one runtime for each weapon on the board, and more that are there for a
/// wave only. The run host rebuilds the roster whenever the board changes; abilities, stuns and mastery counters live on
/// by runtime id. What perks and talents give comes in through providers, each of which may be missing.
/// </summary>
public sealed partial class WeaponRuntimeService
{
    private static readonly Comparison<WeaponRuntime> s_byRuntimeId =
        (a, b) => string.CompareOrdinal(a.RuntimeId, b.RuntimeId);

    private readonly IWeaponUpgradeLevelProvider _weaponUpgradeLevelProvider;
    private readonly WeaponUpgradeModifierApplier _weaponUpgradeModifierApplier = new();
    private readonly BackpackAuraResolver _backpackAuraResolver = new();
    private readonly AttackIntervalExplainer _attackIntervalExplainer = new();

    private readonly Dictionary<string, WeaponDefinitionData> _weaponById = new(StringComparer.Ordinal);
    private readonly Dictionary<(WeaponDefinitionData Definition, int Tier, int MetaLevel), WeaponTierBaseline?> _tierBaselines = [];
    private readonly Dictionary<string, WeaponRuntime> _runtimeById = new(StringComparer.Ordinal);
    private readonly List<WeaponRuntime> _runtimes = [];

    private Func<GlobalPerkCombatStats>? _globalPerkCombatStatsProvider;
    private Func<TalentRuntimeStats>? _talentRuntimeStatsProvider;
    private Func<string, WeaponPerkCombatStats>? _weaponPerkCombatStatsProvider;
    private Func<string, bool>? _weaponPerkHitFxProvider;
    private Func<int>? _openedBlockedCellCountProvider;
    private Func<int>? _aliveEnemyElectrifiedChargeCountProvider;

    /// <param name="weaponUpgradeLevelProvider">Without one, no weapon is upgraded.</param>
    public WeaponRuntimeService(
        IReadOnlyList<WeaponDefinitionData?>? weaponDefinitions, IWeaponUpgradeLevelProvider? weaponUpgradeLevelProvider)
    {
        _weaponUpgradeLevelProvider = weaponUpgradeLevelProvider ?? DefaultWeaponUpgradeLevelProvider.Instance;
        foreach (var definition in weaponDefinitions ?? [])
        {
            if (!string.IsNullOrEmpty(definition?.weaponId)) _weaponById[definition.weaponId] = definition;
        }

        _bonusTrackers = CreateBonusTrackers();
    }

    /// <summary>The weapons, in ordinal order of their runtime ids: "w10" comes before "w2".</summary>
    public IReadOnlyList<WeaponRuntime> Runtimes => _runtimes;

    public void BindGlobalPerkCombatStatsProvider(Func<GlobalPerkCombatStats>? provider) =>
        _globalPerkCombatStatsProvider = provider;

    public void BindTalentRuntimeStatsProvider(Func<TalentRuntimeStats>? provider) => _talentRuntimeStatsProvider = provider;

    public void BindWeaponPerkCombatStatsProvider(Func<string, WeaponPerkCombatStats>? provider) =>
        _weaponPerkCombatStatsProvider = provider;

    public void BindWeaponPerkHitFxProvider(Func<string, bool>? provider) => _weaponPerkHitFxProvider = provider;

    public void BindOpenedBlockedCellCountProvider(Func<int>? provider) => _openedBlockedCellCountProvider = provider;

    public void BindAliveEnemyElectrifiedChargeCountProvider(Func<int>? provider) =>
        _aliveEnemyElectrifiedChargeCountProvider = provider;

    public void BindGlobalAttackIntervalDebugProvider(Func<string?>? provider)
    {
        _attackIntervalExplainer.GlobalPerks = provider;
        ForgetAttackIntervalDebugInfos();
    }

    public void BindWeaponAttackIntervalDebugProvider(Func<string, string?>? provider)
    {
        _attackIntervalExplainer.WeaponPerks = provider;
        ForgetAttackIntervalDebugInfos();
    }

    public void BindOpenedBlockedCellAttackIntervalDebugProvider(Func<string, string?>? provider)
    {
        _attackIntervalExplainer.OpenedCellPerks = provider;
        ForgetAttackIntervalDebugInfos();
    }

    /// <summary>Makes the roster anew from the board and the weapons that are there for the wave.</summary>
    public void RebuildFromBackpackState(BackpackStateData? backpackState)
    {
        CaptureAbilityStates();
        CaptureMasteryCounters();
        _runtimeById.Clear();
        _runtimes.Clear();
        _readyWeapons.Clear();

        if (backpackState?.placements is not { } placements)
        {
            _masteryCounterSnapshotByRuntimeId.Clear();
            _persistentMasteryCounterSnapshotByRuntimeId.Clear();
            ForgetPublishedBonuses();
            PublishDeckPowerChanged();
            return;
        }

        for (var i = 0; i < placements.Count; i++) AddRuntime(placements[i], i, isTemporary: false);
        for (var i = 0; i < _temporaryBattlePlacements.Count; i++)
            AddRuntime(_temporaryBattlePlacements[i], placements.Count + i, isTemporary: true);
        _runtimes.Sort(s_byRuntimeId);
        RefreshDerivedCombatState();
        _masteryCounterSnapshotByRuntimeId.Clear();
    }

    public bool TryGetRuntime(string? runtimeId, [NotNullWhen(true)] out WeaponRuntime? runtime)
    {
        runtime = null;
        return !string.IsNullOrEmpty(runtimeId) && _runtimeById.TryGetValue(runtimeId, out runtime);
    }

    /// <summary>Whether anything that this weapon summoned is on the board.</summary>
    public bool HasBattleSummonedRuntime(string? summonerRuntimeId)
    {
        if (string.IsNullOrEmpty(summonerRuntimeId)) return false;
        foreach (var runtime in _runtimes)
        {
            if (string.Equals(runtime.SummonerRuntimeId, summonerRuntimeId, StringComparison.Ordinal)) return true;
        }

        return false;
    }

    /// <summary>Gives a weapon of any tier its kind's ability, for one free cast.</summary>
    public bool TryPrepareMaxTierActiveAbilityRuntime(WeaponRuntime? runtime)
    {
        if (string.IsNullOrWhiteSpace(runtime?.WeaponId)
            || !_weaponById.TryGetValue(runtime.WeaponId, out var definition)
            || definition.activeAbility is not { IsDefined: true } data) return false;
        runtime.ActiveAbility = WeaponActiveAbilityRuntime.Create(data);
        runtime.ActiveAbility.IsMasteryTemporary = true;
        RestoreAbilityState(runtime);
        return runtime.ActiveAbility.IsAvailable;
    }

    public WeaponUpgradeResolvedTierData ResolveUpgradedTierData(
        WeaponDefinitionData? definition, WeaponTierData? tierData, int metaLevel) =>
        _weaponUpgradeModifierApplier.BuildTierData(definition, tierData, metaLevel);

    // PERF: building a tier's numbers reads every field by reflection, and the board is refreshed many times a second.
    private WeaponTierBaseline? GetTierBaseline(WeaponDefinitionData definition, int tier, int metaLevel)
    {
        if (_tierBaselines.TryGetValue((definition, tier, metaLevel), out var baseline)) return baseline;
        if (definition.GetTierData(tier) is { } tierData)
            baseline = new WeaponTierBaseline(definition, ResolveUpgradedTierData(definition, tierData, metaLevel));
        return _tierBaselines[(definition, tier, metaLevel)] = baseline;
    }

    private void ForgetAttackIntervalDebugInfos()
    {
        foreach (var runtime in _runtimes) runtime.ForgetAttackIntervalDebugInfo();
    }
}
