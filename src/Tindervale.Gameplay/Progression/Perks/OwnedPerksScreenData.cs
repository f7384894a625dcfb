namespace Tindervale.Gameplay.Progression.Perks;

/// <summary>What the window of owned perks shows.</summary>
public sealed class OwnedPerksScreenData
{
    public int occupiedCount;
    public int slotLimit;
    public bool hasUpgradeablePerks;

    /// <summary>How many upgrades one press gives.</summary>
    public int upgradeCountPerPress;

    public bool showUpgradeButton;
    public bool isUpgradeButtonInteractable;

    /// <summary>The owned perks in the order they were taken, then the free slots.</summary>
    public OwnedPerkCardData[] cards = [];
}

/// <summary>One slot of the owned-perks window.</summary>
public sealed class OwnedPerkCardData
{
    public string persistentKey = "";
    public string perkTypeId = "";
    public string perkKind = "";
    public string title = "";
    public string categoryLabel = "";
    public string badgeLabel = "";
    public PerkCategory category;
    public string weaponId = "";
    public string targetLabel = "";
    public int acquisitionOrder;
    public float currentValue;
    public float capValue;
    public int selectionCount;
    public bool isCapped;
    public bool isEmptySlot;
}
