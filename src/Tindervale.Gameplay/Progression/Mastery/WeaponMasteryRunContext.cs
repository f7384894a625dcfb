using Tindervale.Gameplay.Combat;
using Tindervale.Gameplay.Core.Levels;
using Tindervale.Gameplay.Core.Weapons;

namespace Tindervale.Gameplay.Progression.Mastery;

/// <summary>Mastery as one run knows it: what was unlocked when it began, and what the board gives the weapons now.</summary>
public sealed class WeaponMasteryRunContext
{
    private const float FullPercent = 100f;
    private const int UnknownCurrency = -1;

    private readonly IReadOnlyList<WeaponDefinitionData?> _weaponDefinitions;
    private readonly WeaponMasterySnapshotBuilder _snapshotBuilder;
    private readonly MasteryFieldGeometryQueries _fieldGeometryQueries = new();
    private readonly MasteryDerivedStats _derivedStats;

    private Func<int>? _treeCountProvider;
    private Func<float>? _baseHpPercentProvider;
    private Func<int>? _currentCurrencyProvider;

    /// <param name="database">Without one, levels are known but nothing is unlocked.</param>
    public WeaponMasteryRunContext(
        WeaponMasteryDatabaseSO? database, IReadOnlyList<WeaponDefinitionData?>? weaponDefinitions,
        WeaponMasteryLevelSource? levelSource)
    {
        HasDatabase = database is not null;
        _weaponDefinitions = weaponDefinitions ?? [];
        _snapshotBuilder = new WeaponMasterySnapshotBuilder(database, levelSource);
        BoardQueries = new MasteryBoardQueries(_weaponDefinitions);
        _derivedStats = new MasteryDerivedStats(
            BoardQueries, _fieldGeometryQueries, GetTreeCount, GetBaseHpPercent, GetCurrentCurrency);
    }

    /// <summary>Raised when all enemies were slowed because a weapon's hit charges were full: weapon, effect id, charges.</summary>
    public event Action<WeaponRuntime, string, int>? OnChargeResetFactionStatusApplied;

    public event Action<WeaponRuntime>? OnMrBlizzardFieldKillExplosionApplied;

    public bool HasDatabase { get; }

    public WeaponMasterySnapshot Snapshot { get; private set; } = WeaponMasterySnapshot.Empty;

    /// <summary>The board as of the last rebuild of the bonuses.</summary>
    public MasteryBoardQueries BoardQueries { get; }

    public int TreeCount => GetTreeCount();

    public bool HasTreesLeft => GetTreeCount() > 0;

    /// <summary>The base's hit points in percent, 0 to 100.</summary>
    public float BaseHpPercent => GetBaseHpPercent();

    /// <summary>The effect ids of the rows, separated by commas.</summary>
    public static string BuildActiveEffectIds(IReadOnlyList<WeaponMasteryEffectRow>? rows) => string.Join(
        ',', (rows ?? []).Where(row => !string.IsNullOrWhiteSpace(row.effectId)).Select(row => row.effectId!.Trim()));

    public void SetLevelPathConfig(LevelPathConfigData? levelPathConfig) => _fieldGeometryQueries.SetLevelPathConfig(levelPathConfig);

    public void SetTreeCountProvider(Func<int>? provider) => _treeCountProvider = provider;

    public void SetBaseHpPercentProvider(Func<float>? provider) => _baseHpPercentProvider = provider;

    public void SetCurrentCurrencyProvider(Func<int>? provider) => _currentCurrencyProvider = provider;

    public int GetTreeCount() => Math.Max(0, _treeCountProvider?.Invoke() ?? 0);

    public float GetBaseHpPercent() => Math.Clamp(_baseHpPercentProvider?.Invoke() ?? FullPercent, 0f, FullPercent);

    /// <summary>Returns the run's money; -1 when no provider is set.</summary>
    public int GetCurrentCurrency() => _currentCurrencyProvider is null ? UnknownCurrency : Math.Max(0, _currentCurrencyProvider());

    /// <summary>Takes a snapshot of what is unlocked now; a second call replaces the first.</summary>
    public WeaponMasterySnapshot BeginRun() => Snapshot = _snapshotBuilder.Build(_weaponDefinitions);

    public WeaponMasterySnapshot BeginRun(IEnumerable<string?>? weaponIds) => Snapshot = _snapshotBuilder.Build(weaponIds);

    public void ClearRun() => Snapshot = WeaponMasterySnapshot.Empty;

    /// <summary>Works out every weapon's bonuses. The auras must be fresh: some rules add to them.</summary>
    public void RebuildBoardBonuses(IReadOnlyList<WeaponRuntime>? runtimes) => _derivedStats.RebuildBonuses(runtimes, Snapshot);

    public void NotifyChargeResetFactionStatusApplied(WeaponRuntime? runtime, string? effectId, int chargeAmount)
    {
        if (runtime is not null && !string.IsNullOrWhiteSpace(effectId) && chargeAmount > 0)
            OnChargeResetFactionStatusApplied?.Invoke(runtime, effectId, chargeAmount);
    }

    public void NotifyMrBlizzardFieldKillExplosionApplied(WeaponRuntime? runtime)
    {
        if (runtime is not null) OnMrBlizzardFieldKillExplosionApplied?.Invoke(runtime);
    }

    public WeaponMasteryRuntimeDebugInfo GetDebugInfo(WeaponRuntime? runtime)
    {
        if (runtime is null) return new WeaponMasteryRuntimeDebugInfo("", "", 0, 0, "", default, default, default);
        var weaponId = runtime.WeaponId?.Trim() ?? "";
        var rows = Snapshot.GetUnlockedEffectsForWeapon(weaponId);
        return new WeaponMasteryRuntimeDebugInfo(
            runtime.RuntimeId, weaponId, Snapshot.GetMasteryLevel(weaponId), rows.Count, BuildActiveEffectIds(rows),
            runtime.MasteryBonuses, runtime.BaseStats, runtime.EffectiveStats, runtime.MasteryCounters?.BuildDebugSummary() ?? "");
    }

    public List<WeaponMasteryRuntimeDebugInfo> GetDebugInfos(IReadOnlyList<WeaponRuntime?>? runtimes) =>
        [.. (runtimes ?? []).OfType<WeaponRuntime>().Select(GetDebugInfo)];
}

/// <summary>One weapon's mastery as developer tools show it.</summary>
public readonly record struct WeaponMasteryRuntimeDebugInfo(
    string RuntimeId, string WeaponId, int MasteryLevel, int UnlockedEffectCount, string ActiveEffectIds,
    MasteryBonuses Bonuses, EffectiveWeaponStats BaseStats, EffectiveWeaponStats EffectiveStats, string CounterSummary = "");
