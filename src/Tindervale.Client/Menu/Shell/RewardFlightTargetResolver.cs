using System.Diagnostics.CodeAnalysis;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Core;

namespace Tindervale.Client.Menu.Shell;

/// <summary>Knows where on the menu's frame a reward belongs.</summary>
public sealed class RewardFlightTargetResolver(HeaderController? headerController, FooterController? footerController)
{
    /// <summary>Finds the header counter or footer tab a reward flies to. Returns false if none is visible.</summary>
    public bool TryGetTarget(string? rewardId, [NotNullWhen(true)] out RectTransform? target)
    {
        target = null;
        if (rewardId is GameConstants.CurrencyIds.TrainingTicket or GameConstants.CurrencyIds.TalentToken)
            return footerController?.TryGetTabFlightTarget(FooterController.CollectionTabId, out target) == true;
        return GameConstants.CurrencyIds.Contains(rewardId)
            && headerController?.TryGetCurrencyFlightTarget(rewardId, out target) == true;
    }
}
