using Tindervale.Engine.Drawing;
using Tindervale.Gameplay.Core.Visuals;
using Tindervale.Gameplay.Core.Weapons;

namespace Tindervale.Gameplay.Meta.WeaponInfo;

/// <summary>A weapon card's progress and the cost of its next level, supplied by whoever opens the window.</summary>
public abstract class WeaponInfoPopupProgressData
{
    /// <summary>Whether the upgrade buttons are shown; if not, only the progress is.</summary>
    public bool ShowUpgradeControls;

    public bool CanUpgrade;
    public bool HasEnoughUpgradeCurrency;
    public bool HasEnoughSoftCurrency;
    public bool HasEnoughSquadTokenCurrency;
    public bool HasEnoughWeaponCard;
    public bool HasEnoughUpgradeKills;
    public bool CanUseTrainingTickets;
    public bool CanUseRewardedAdForKills;
    public bool HasAdSkipTicket;
    public bool CanMasteryUpgrade;
    public bool HasEnoughMasteryUpgradeSoft;
    public bool HasEnoughMasteryUpgradeWeaponCard;

    /// <summary>The level of the card, not the tier in the backpack.</summary>
    public int WeaponLevel;

    public int MaxWeaponLevel;
    public int UpgradeCost;
    public int SquadTokenCost;
    public int WeaponCardCost;
    public int MasteryUpgradeSoftCost;
    public int MasteryUpgradeWeaponCardCost;
    public int CardCount;

    /// <summary>Kills gathered towards the next level.</summary>
    public int CurrentKills;

    public int TotalKills;

    /// <summary>Kills required for the next level; 0 at the highest level.</summary>
    public int RequiredKills;

    public int ShortageKills;

    /// <summary>Tickets needed to cover the missing kills.</summary>
    public int TrainingTicketCost;

    public int TrainingTicketCount;
    public int SquadTokenCount;

    public string? CurrencyId = "";
    public string? TrainingTicketCurrencyId = "";
    public string? SquadTokenCurrencyId = "";

    /// <summary>Copies all values, clamping those out of range.</summary>
    protected void CopyFrom(WeaponInfoPopupProgressData other)
    {
        ShowUpgradeControls = other.ShowUpgradeControls;
        CanUpgrade = other.CanUpgrade;
        HasEnoughUpgradeCurrency = other.HasEnoughUpgradeCurrency;
        HasEnoughSoftCurrency = other.HasEnoughSoftCurrency;
        HasEnoughSquadTokenCurrency = other.HasEnoughSquadTokenCurrency;
        HasEnoughWeaponCard = other.HasEnoughWeaponCard;
        HasEnoughUpgradeKills = other.HasEnoughUpgradeKills;
        CanUseTrainingTickets = other.CanUseTrainingTickets;
        CanUseRewardedAdForKills = other.CanUseRewardedAdForKills;
        HasAdSkipTicket = other.HasAdSkipTicket;
        CanMasteryUpgrade = other.CanMasteryUpgrade;
        HasEnoughMasteryUpgradeSoft = other.HasEnoughMasteryUpgradeSoft;
        HasEnoughMasteryUpgradeWeaponCard = other.HasEnoughMasteryUpgradeWeaponCard;
        WeaponLevel = Math.Max(0, other.WeaponLevel);
        MaxWeaponLevel = Math.Max(WeaponLevel, other.MaxWeaponLevel);
        UpgradeCost = Math.Max(0, other.UpgradeCost);
        SquadTokenCost = Math.Max(0, other.SquadTokenCost);
        WeaponCardCost = Math.Max(0, other.WeaponCardCost);
        MasteryUpgradeSoftCost = Math.Max(0, other.MasteryUpgradeSoftCost);
        MasteryUpgradeWeaponCardCost = Math.Max(0, other.MasteryUpgradeWeaponCardCost);
        CardCount = Math.Max(0, other.CardCount);
        CurrentKills = Math.Max(0, other.CurrentKills);
        TotalKills = Math.Max(CurrentKills, other.TotalKills);
        RequiredKills = Math.Max(0, other.RequiredKills);
        ShortageKills = Math.Max(0, other.ShortageKills);
        TrainingTicketCost = Math.Max(0, other.TrainingTicketCost);
        TrainingTicketCount = Math.Max(0, other.TrainingTicketCount);
        SquadTokenCount = Math.Max(0, other.SquadTokenCount);
        CurrencyId = other.CurrencyId ?? "";
        TrainingTicketCurrencyId = other.TrainingTicketCurrencyId ?? "";
        SquadTokenCurrencyId = other.SquadTokenCurrencyId ?? "";
    }
}

/// <summary>Which weapon to show, and how.</summary>
public sealed class WeaponInfoPopupBuildRequest : WeaponInfoPopupProgressData
{
    public string WeaponId = "";

    /// <summary>The weapon's tier in the backpack, from 1.</summary>
    public int MergeTier = 1;

    /// <summary>Shows the numbers at the card's level instead of those of a new card.</summary>
    public bool ApplyWeaponLevelModifiers;

    /// <summary>Compares the other tiers with the one shown.</summary>
    public bool ShowMergeTierDeltas;

    public WeaponInfoPopupBuildRequest() => WeaponLevel = 1;
}

/// <summary>Everything that a weapon's window shows. Names and descriptions are keys into the weapon texts.</summary>
public sealed class WeaponInfoPopupDisplayData : WeaponInfoPopupProgressData
{
    public string WeaponId = "";
    public string WeaponName = "";

    /// <summary>The weapon's tier in the backpack.</summary>
    public int Level = 1;

    /// <summary>Whether it only helps others, so that its kills are never its own.</summary>
    public bool NeverFights;

    public string Description = "";

    /// <summary>Empty for weapons without an ability.</summary>
    public string AbilityDescription = "";

    public Sprite? IconSprite;
    public Sprite? AbilityIconSprite;
    public WeaponDamageType DamageType;
    public Sprite? DamageTypeIconSprite;
    public Sprite? BackSprite;
    public Sprite? ShapeSprite;
    public WeaponInfoPopupRarity Rarity;

    public List<WeaponInfoPopupMasteryDisplayData> MasteryItems = [];

    /// <summary>The stats of the tier shown.</summary>
    public List<WeaponInfoPopupStatDisplayData> Stats = [];

    /// <summary>The stats of each tier that the weapon has.</summary>
    public List<WeaponInfoPopupMergeLevelStatsDisplayData> MergeLevelStats = [];

    internal void SetProgress(WeaponInfoPopupProgressData progress) => CopyFrom(progress);
}

/// <summary>One stat of a weapon, formatted for display.</summary>
public sealed class WeaponInfoPopupStatDisplayData
{
    public WeaponStatType StatType;
    public string DisplayName = "";
    public Sprite? IconSprite;
    public string Value = "";

    /// <summary>What the next level or another tier changes, with its sign.</summary>
    public string? NextLevelDeltaValue;

    public bool HasNextLevelDelta;
}

public sealed class WeaponInfoPopupMergeLevelStatsDisplayData
{
    /// <summary>The merge tier, from 1.</summary>
    public int Level;

    public List<WeaponInfoPopupStatDisplayData> Stats = [];
}

/// <summary>What a weapon learns at a level of its card.</summary>
public sealed class WeaponInfoPopupMasteryDisplayData
{
    public int UnlockLevel;
    public string Description = "";

    /// <summary>An earlier mastery has not been reached yet.</summary>
    public bool IsLocked;

    public bool IsPurchased;
}
