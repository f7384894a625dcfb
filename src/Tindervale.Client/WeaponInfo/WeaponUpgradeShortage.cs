using Tindervale.Client.Menu;
using Tindervale.Gameplay.Collection;
using Tindervale.Gameplay.Rewards;

namespace Tindervale.Client.WeaponInfo;

public static class WeaponUpgradeShortage
{
    private const string WeaponCardSourceKey = "weapon_card";

    /// <summary>
    /// The first thing that the player has to get elsewhere before he can raise the weapon; null if there is none. Kills are
    /// none as long as he has tickets for them: the weapon's window takes those.
    /// </summary>
    public static NotEnoughWindowArgs? Find(WeaponCardUpgradeEvaluation card, string weaponId)
    {
        if (!card.HasEnoughSoft && card.UpgradeCost >= 1) return new NotEnoughWindowArgs(card.CurrencyId);
        if (!card.HasEnoughSquadToken && card.SquadTokenCost >= 1 && card.SquadTokenCurrencyId.Length > 0)
            return new NotEnoughWindowArgs(card.SquadTokenCurrencyId);
        if (!card.HasEnoughWeaponCard && card.WeaponCardCost > 0)
            return new NotEnoughWindowArgs(WeaponCardSourceKey, RewardKind.WeaponCard, weaponId);
        return card.ShortageXp >= 1 && card.TrainingTicketCount < card.ShortageXp ? new NotEnoughWindowArgs(card.TrainingTicketCurrencyId) : null;
    }
}
