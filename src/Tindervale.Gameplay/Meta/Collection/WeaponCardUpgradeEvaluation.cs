using Tindervale.Gameplay.Core;

namespace Tindervale.Gameplay.Meta.Collection;

/// <summary>How far a weapon's card is from its next level at this moment, and what of the price the player has.</summary>
public sealed class WeaponCardUpgradeEvaluation
{
    public int CurrentLevel { get; init; }

    /// <summary>Kills towards the next level.</summary>
    public int CurrentXp { get; init; }

    public int TotalXp { get; init; }

    /// <summary>Kills required for the next level; 0 at the highest level.</summary>
    public int RequiredXp { get; init; }

    public int UpgradeCost { get; init; }
    public int SquadTokenCost { get; init; }

    /// <summary>The price in cards of the weapon being upgraded.</summary>
    public int WeaponCardCost { get; init; }

    public int MasteryUpgradeSoftCost { get; init; }
    public int MasteryUpgradeWeaponCardCost { get; init; }

    /// <summary>Missing kills.</summary>
    public int ShortageXp { get; init; }

    /// <summary>Tickets that stand in for all missing kills.</summary>
    public int TrainingTicketCost { get; init; }

    public bool HasEnoughXp => ShortageXp == 0;
    public bool HasEnoughSoft { get; init; }
    public bool HasEnoughSquadToken => SquadTokenCost < 1 || (SquadTokenCurrencyId.Length > 0 && SquadTokenCount >= SquadTokenCost);
    public bool HasEnoughWeaponCard => WeaponCardCount >= WeaponCardCost;
    public bool HasEnoughCurrency => HasEnoughSoft && HasEnoughSquadToken && HasEnoughWeaponCard;

    /// <summary>The player owns the weapon, it has levels left, and nothing is missing.</summary>
    public bool CanUpgrade => IsUnlocked && !IsMaxLevel && HasEnoughXp && HasEnoughCurrency;

    public bool IsUnlocked { get; init; }

    /// <summary>So few kills are missing that an ad may stand in for them.</summary>
    public bool CanUseAdForUpgrade { get; init; }

    public bool CanUseTrainingTickets => ShortageXp > 0 && TrainingTicketCount >= TrainingTicketCost;

    public string CurrencyId => GameConstants.CurrencyIds.Soft;
    public string TrainingTicketCurrencyId => GameConstants.CurrencyIds.TrainingTicket;

    /// <summary>Empty when no token is needed or the damage type is unknown.</summary>
    public string SquadTokenCurrencyId { get; init; } = "";

    public int TrainingTicketCount { get; init; }
    public int SquadTokenCount { get; init; }
    public int WeaponCardCount { get; init; }
    public int MaxWeaponLevel { get; init; }

    public bool IsMaxLevel => CurrentLevel >= MaxWeaponLevel;
}
