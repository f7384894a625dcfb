using System.Diagnostics.CodeAnalysis;

namespace Tindervale.Gameplay.Progression.Perks;

// What a run keeps of its perks. The field names are those of the run's checkpoint.

/// <summary>One owned perk.</summary>
public sealed class PersistentPerkRuntimeEntry
{
    /// <summary>Weapon id and kind for a weapon's perk, else the perk's type.</summary>
    public string persistentKey = "";

    public string perkTypeId = "";
    public PerkCategory category;

    /// <summary>The order in which the perk was taken; 1 for the first perk of the run.</summary>
    public int acquisitionOrder;

    /// <summary>How often the perk was picked or upgraded.</summary>
    public int selectionCount;

    /// <summary>The sum of all picks, between 0 and <see cref="capValue"/>.</summary>
    public float currentValue;

    public float capValue;

    /// <summary>Whether the perk has reached its cap; it is then never offered or upgraded again.</summary>
    public bool isCapped;

    public string weaponId = "";
    public PerkRuntimePayloadData? runtimePayload = new();

    public bool IsWeaponPerk => category == PerkCategory.Weapon;

    public PersistentPerkRuntimeEntry Clone()
    {
        var copy = (PersistentPerkRuntimeEntry)MemberwiseClone();
        copy.runtimePayload = runtimePayload?.Clone();
        return copy;
    }
}

/// <summary>Free texts that go with an owned perk.</summary>
public sealed class PerkRuntimePayloadData
{
    public string payloadKind = "";
    public string payloadValue = "";

    public PerkRuntimePayloadData Clone() => (PerkRuntimePayloadData)MemberwiseClone();
}

/// <summary>Three cards that wait for the player's pick.</summary>
public sealed class PendingPerkChoiceData
{
    public string choiceId = "";
    public int createdAtXpLevel;
    public int persistentEntryCountAtGeneration;
    public int weaponPoolCountAtGeneration;
    public string weaponPoolSource = "";
    public PerkChoiceEntryData? card1;
    public PerkChoiceEntryData? card2;
    public PerkChoiceEntryData? card3;

    public int CardCount => (card1 is null ? 0 : 1) + (card2 is null ? 0 : 1) + (card3 is null ? 0 : 1);

    public bool HasExactlyThreeCards => CardCount == 3;

    public bool TryGetEntry(string? entryId, [NotNullWhen(true)] out PerkChoiceEntryData? entry)
    {
        entry = string.IsNullOrWhiteSpace(entryId) ? null : Is(card1) ? card1 : Is(card2) ? card2 : Is(card3) ? card3 : null;
        return entry is not null;

        bool Is(PerkChoiceEntryData? card) => string.Equals(card?.entryId, entryId, StringComparison.Ordinal);
    }

    public PendingPerkChoiceData Clone()
    {
        var copy = (PendingPerkChoiceData)MemberwiseClone();
        copy.card1 = card1?.Clone();
        copy.card2 = card2?.Clone();
        copy.card3 = card3?.Clone();
        return copy;
    }
}

/// <summary>One card of a perk choice.</summary>
public sealed class PerkChoiceEntryData
{
    public string entryId = "";
    public string perkTypeId = "";
    public string perkKind = "";
    public string persistentKey = "";
    public PerkCategory category;
    public string rarityId = "";
    public string rarityLabel = "";
    public string rarityStyleId = "";

    /// <summary>What this card adds.</summary>
    public float incrementValue;

    public string weaponId = "";
    public string title = "";
    public string description = "";
    public string iconId = "";
    public string categoryLabel = "";
    public float currentValue;
    public float resultValueAfterPick;
    public float capValue;

    /// <summary>Whether taking the card fills a new slot.</summary>
    public bool isNewPerk;

    /// <summary>Whether taking the card upgrades an owned perk.</summary>
    public bool isUpgrade;

    public string targetLabel = "";
    public string badgeLabel = "";

    public PerkChoiceEntryData Clone() => (PerkChoiceEntryData)MemberwiseClone();
}

public enum PerkChoiceResolutionKind
{
    PersistentNew = 0,
    PersistentUpgrade = 1,
    UtilityOneShot = 2,
    Invalidated = 3,
}

public enum PerkChoiceResolutionStatus
{
    Applied = 0,
    Invalidated = 1,
    Failed = 2,
}

/// <summary>What became of one card.</summary>
public sealed class PerkChoiceResolutionRecordData
{
    public string choiceId = "";
    public string entryId = "";
    public string perkTypeId = "";
    public string persistentKey = "";
    public string weaponId = "";
    public PerkCategory category;
    public string rarityId = "";
    public float incrementValue;
    public float previousValue;
    public float newValue;
    public float capValue;
    public bool wasNewSlot;
    public bool becameCapped;
    public PerkChoiceResolutionKind resolutionKind;
    public PerkChoiceResolutionStatus status;
    public string reason = "";

    public PerkChoiceResolutionRecordData Clone() => (PerkChoiceResolutionRecordData)MemberwiseClone();
}

/// <summary>The perks in the run's checkpoint.</summary>
public sealed class PerkRunStateSaveData
{
    public List<PersistentPerkRuntimeEntry> persistentEntries = [];
    public List<PerkChoiceResolutionRecordData> resolutionHistory = [];

    /// <summary>Whether <see cref="pendingChoice"/> holds a choice; the record itself may be present but empty.</summary>
    public bool hasPendingChoice;

    public PendingPerkChoiceData? pendingChoice;
    public int nextAcquisitionOrder = 1;
    public int lastOwnedPerksUpgradeLevelIndex = -1;
    public int pendingOwnedPerksUpgradeBatchCount;
}
