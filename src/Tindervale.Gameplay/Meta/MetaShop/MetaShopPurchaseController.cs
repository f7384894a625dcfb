/*
 * Passes a real-money item to MetaShopService, which checks the claim mode and grants the rewards,
 * and requests a forced save only after a success that changed something.
 */
using Tindervale.Engine.Core;
using Tindervale.Gameplay.Meta.Rewards;
using Tindervale.Gameplay.Save;

namespace Tindervale.Gameplay.Meta.MetaShop;

/// <summary>Grants the real-money item that the player takes and requests a save.</summary>
public sealed class MetaShopPurchaseController
{
    private readonly MetaShopService _metaShopService;
    private readonly SaveService _saveService;

    public MetaShopPurchaseController(MetaShopService metaShopService, SaveService saveService)
    {
        ArgumentNullException.ThrowIfNull(metaShopService);
        ArgumentNullException.ThrowIfNull(saveService);
        _metaShopService = metaShopService;
        _saveService = saveService;
    }

    /// <param name="rewardOverride">Granted this time in place of the item's own rewards, if there are any.</param>
    public void BuyFiatItem(string itemId, IReadOnlyList<Reward?>? rewardOverride = null)
    {
        if (!_metaShopService.TryGetItemConfig(itemId, out var item) || !item.fiatClaimEnabled || string.IsNullOrWhiteSpace(item.FiatProductId))
        {
            Log.Warning($"MetaShopPurchaseController could not buy fiat item because config is invalid. itemId={itemId}");
            return;
        }

        // Null entries are dropped and the rest cloned, so the service receives copies. If nothing
        // is left, HandleFiatItemPurchase grants the item's own rewards, as it does for no
        // override.
        var rewards = rewardOverride?.OfType<Reward>().Select(reward => reward.Clone()).ToList();
        var result = _metaShopService.HandleFiatItemPurchase(item.Id, queueRewardSummary: true, rewards);
        // A failure is only logged: the service checks mode and rewards before it grants, and no
        // save is requested.
        if (!result.Succeeded)
            Log.Warning($"MetaShopPurchaseController failed to process fiat item '{item.Id}'. {result.FailureReason}");
        else if (result.StateChanged || result.Rewards.Count > 0) _saveService.RequestForceSave();
    }
}
