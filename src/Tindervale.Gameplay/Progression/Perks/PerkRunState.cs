using System.Diagnostics.CodeAnalysis;
using Tindervale.Engine.Core;

namespace Tindervale.Gameplay.Progression.Perks;

/// <summary>
/// What the current run knows of its perks: those owned, the choice that waits, and what became of earlier ones.
/// </summary>
public sealed class PerkRunState
{
    public const int PersistentSlotLimit = 9;

    private const int NoLevel = -1;

    private readonly OrderedDictionary<string, PersistentPerkRuntimeEntry> _persistentEntriesByKey = new(StringComparer.Ordinal);
    private readonly List<PerkChoiceResolutionRecordData> _resolutionHistory = [];
    private int _nextAcquisitionOrder = 1;

    /// <summary>The owned perks, in the order they were taken.</summary>
    public IReadOnlyDictionary<string, PersistentPerkRuntimeEntry> PersistentEntriesByKey => _persistentEntriesByKey;

    // PERF: combat sums the owned perks whenever the board changes, and this way allocates nothing for it.
    internal OrderedDictionary<string, PersistentPerkRuntimeEntry>.ValueCollection PersistentEntries => _persistentEntriesByKey.Values;

    /// <summary>What became of each card, oldest first.</summary>
    public IReadOnlyList<PerkChoiceResolutionRecordData> ResolutionHistory => _resolutionHistory;

    public PendingPerkChoiceData? PendingChoice { get; set; }

    [MemberNotNullWhen(true, nameof(PendingChoice))]
    public bool HasPendingChoice => PendingChoice is not null;

    public int PersistentEntryCount => _persistentEntriesByKey.Count;

    public int OwnedPersistentCount => PersistentEntryCount;

    public int PersistentEntryLimit => PersistentSlotLimit;

    /// <summary>The level in which the owned-perks upgrade was last used; -1 for none.</summary>
    public int LastOwnedPerksUpgradeLevelIndex { get; private set; } = NoLevel;

    /// <summary>Owned-perks upgrades, earned in battle, that wait for the next prep phase.</summary>
    public int PendingOwnedPerksUpgradeBatchCount { get; private set; }

    public bool TryGetPersistentEntry(string? persistentKey, [NotNullWhen(true)] out PersistentPerkRuntimeEntry? entry)
    {
        entry = null;
        return !string.IsNullOrWhiteSpace(persistentKey) && _persistentEntriesByKey.TryGetValue(persistentKey, out entry);
    }

    /// <summary>Adds an owned perk; returns false if it is owned already. The limit of slots is kept by whoever offers perks.</summary>
    public bool TryAddPersistentEntry(PersistentPerkRuntimeEntry entry)
    {
        ArgumentNullException.ThrowIfNull(entry);
        if (entry.category == PerkCategory.UtilityOneShot)
            throw new InvalidOperationException("Utility one-shot perks cannot be stored as persistent entries.");
        if (string.IsNullOrWhiteSpace(entry.persistentKey))
            throw new InvalidOperationException("Persistent perk entry requires a non-empty persistentKey.");
        if (string.IsNullOrWhiteSpace(entry.perkTypeId))
            throw new InvalidOperationException("Persistent perk entry requires a non-empty perkTypeId.");
        if (_persistentEntriesByKey.ContainsKey(entry.persistentKey)) return false;
        if (entry.acquisitionOrder < 1) entry.acquisitionOrder = _nextAcquisitionOrder;
        Store(entry);
        return true;
    }

    /// <summary>Stores the choice; returns false if another one is still pending.</summary>
    public bool TrySetPendingChoice(PendingPerkChoiceData pendingChoice)
    {
        ArgumentNullException.ThrowIfNull(pendingChoice);
        if (!pendingChoice.HasExactlyThreeCards)
            throw new InvalidOperationException("Pending perk choice must contain exactly three cards.");
        if (HasPendingChoice) return false;
        PendingChoice = pendingChoice;
        return true;
    }

    public void ClearPendingChoice() => PendingChoice = null;

    public void AddResolutionRecord(PerkChoiceResolutionRecordData record)
    {
        ArgumentNullException.ThrowIfNull(record);
        _resolutionHistory.Add(record);
    }

    public void MarkOwnedPerksUpgradeUsedForLevel(int levelIndex) => LastOwnedPerksUpgradeLevelIndex = levelIndex;

    public bool CanShowOwnedPerksUpgradeForLevel(int levelIndex) => levelIndex != LastOwnedPerksUpgradeLevelIndex;

    public void QueueOwnedPerksUpgradeBatch() => PendingOwnedPerksUpgradeBatchCount++;

    public int ConsumePendingOwnedPerksUpgradeBatches()
    {
        var count = PendingOwnedPerksUpgradeBatchCount;
        PendingOwnedPerksUpgradeBatchCount = 0;
        return count;
    }

    public void Reset()
    {
        _persistentEntriesByKey.Clear();
        _resolutionHistory.Clear();
        PendingChoice = null;
        PendingOwnedPerksUpgradeBatchCount = 0;
        LastOwnedPerksUpgradeLevelIndex = NoLevel;
        _nextAcquisitionOrder = 1;
    }

    public PerkRunStateSaveData CreateSaveData() => new()
    {
        persistentEntries = [.. PersistentEntries.Select(entry => entry.Clone())],
        resolutionHistory = _resolutionHistory.ConvertAll(record => record.Clone()),
        hasPendingChoice = HasPendingChoice,
        pendingChoice = PendingChoice?.Clone(),
        nextAcquisitionOrder = _nextAcquisitionOrder,
        lastOwnedPerksUpgradeLevelIndex = LastOwnedPerksUpgradeLevelIndex,
        pendingOwnedPerksUpgradeBatchCount = PendingOwnedPerksUpgradeBatchCount,
    };

    /// <summary>Restores a checkpoint. Values out of range are clamped, perks of no known category are left out.</summary>
    public void RestoreFromSaveData(PerkRunStateSaveData? saveData)
    {
        Reset();
        if (saveData is null) return;
        _nextAcquisitionOrder = Math.Max(1, saveData.nextAcquisitionOrder);
        LastOwnedPerksUpgradeLevelIndex = saveData.lastOwnedPerksUpgradeLevelIndex;
        PendingOwnedPerksUpgradeBatchCount = Math.Max(0, saveData.pendingOwnedPerksUpgradeBatchCount);
        if (saveData is { hasPendingChoice: true, pendingChoice.HasExactlyThreeCards: true })
            PendingChoice = saveData.pendingChoice.Clone();
        foreach (var saved in saveData.persistentEntries ?? [])
        {
            if (string.IsNullOrWhiteSpace(saved?.persistentKey) || !IsOwnable(saved.category)) continue;
            var entry = saved.Clone();
            entry.capValue = float.IsFinite(entry.capValue) ? MathF.Max(0f, entry.capValue) : 0f;
            entry.currentValue = float.IsNaN(entry.currentValue) ? 0f : Math.Clamp(entry.currentValue, 0f, entry.capValue);
            // Without a limit of its own, the next raise takes that of the perk table.
            if (entry.capValue > 0f) entry.isCapped = entry.currentValue >= entry.capValue;
            Store(entry);
        }

        _resolutionHistory.AddRange(
            (saveData.resolutionHistory ?? []).Where(record => record is not null).Select(record => record.Clone()));
    }

    private static bool IsOwnable(PerkCategory category) =>
        category is PerkCategory.Global or PerkCategory.Weapon or PerkCategory.UtilityPersistent;

    private void Store(PersistentPerkRuntimeEntry entry)
    {
        _persistentEntriesByKey[entry.persistentKey] = entry;
        _nextAcquisitionOrder = Math.Max(_nextAcquisitionOrder, Numbers.AddSaturated(entry.acquisitionOrder, 1));
    }
}
