using Tindervale.Client.Menu.Shell;
using Tindervale.Gameplay.Meta.Collection;
using Tindervale.Gameplay.Meta.Rewards;

namespace Tindervale.Client.Menu.WeaponInfo;

public static class WeaponUpgradeShortage
{
    private const string WeaponCardSourceKey = "weapon_card";

    /// <summary>
    /// The first resource that the player lacks for an upgrade, or null. Missing kills do not count while he has
    /// enough training tickets for them, since the weapon's window converts those.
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
