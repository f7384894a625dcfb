using Tindervale.Gameplay.Core;

namespace Tindervale.Gameplay.Progression.Perks;

public enum PerkRarity
{
    Common = 0,
    Rare = 1,
    Epic = 2,
}

/// <summary>One authored perk.</summary>
public sealed class PerkDefinitionData
{
    public bool active = true;

    /// <summary>The perk's unique id, case-sensitive. A perk without one is never offered.</summary>
    public string perkTypeId = "";

    /// <summary>What the perk does, one of <see cref="PerkCombatKinds"/>; also the key of its icon.</summary>
    [Names(ContentId.PerkKind)] public string perkKind = "";

    public PerkCategory category;

    /// <summary>A second switch beside <see cref="active"/>; both must be on.</summary>
    public bool isEnabled = true;

    /// <summary>Weight among the perks of its category and rarity.</summary>
    public int selectionWeight = 1;

    /// <summary>The most that its picks can add up to. For the lifetime of world effects also the longest lifetime.</summary>
    public float capValue = 1f;

    /// <summary>Weapons that own the perk hit with a look of their own.</summary>
    public bool usePerkHitFx;

    /// <summary>The weapons that a weapon's perk can go to; empty for all.</summary>
    [Names(ContentId.Weapon)] public string[] allowedWeaponIds = [];

    public PerkIncrementByRarityData increments = new();
    public PerkPresentationData presentation = new();

    public bool IsAvailable => active && isEnabled;

    /// <summary>Owned for the rest of the run once taken.</summary>
    public bool IsPersistent => category != PerkCategory.UtilityOneShot;

    internal bool Allows(string weaponId)
    {
        if (allowedWeaponIds is not { Length: > 0 }) return true;
        foreach (var allowed in allowedWeaponIds)
        {
            if (string.Equals(allowed, weaponId, StringComparison.OrdinalIgnoreCase)) return true;
        }

        return false;
    }
}

/// <summary>What one pick adds. A rarity of 0 or less is never offered.</summary>
public sealed class PerkIncrementByRarityData
{
    public float common;
    public float rare;
    public float epic;

    public float GetIncrement(PerkRarity rarity) => rarity switch
    {
        PerkRarity.Common => common,
        PerkRarity.Rare => rare,
        PerkRarity.Epic => epic,
        _ => 0f,
    };
}

/// <summary>Texts of a perk's card. Title and description may hold tokens such as "{incrementValue}".</summary>
public sealed class PerkPresentationData
{
    public string title = "";

    /// <summary>The card's title, shown as it stands, its tokens replaced; the perk's id when blank.</summary>
    public string titleKey = "";

    public string descriptionTemplate = "";

    /// <summary>Names the description in the texts; the card view translates it.</summary>
    [TextKey("Ability")] public string descriptionKey = "";

    public string iconId = "";

    /// <summary>The card's category label; when blank, the category's name is shown.</summary>
    public string categoryLabel = "";

    public string categoryLabelKey = "";
    public string badgeLabel = "";
    public string badgeLabelKey = "";
}
