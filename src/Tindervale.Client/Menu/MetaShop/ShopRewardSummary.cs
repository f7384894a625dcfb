using Tindervale.Client.Menu.Shell;
using Tindervale.Client.UI.Rewards;
using Tindervale.Client.UI.Windows;
using Tindervale.Engine.Tasks;
using Tindervale.Gameplay.Meta.MetaShop;

namespace Tindervale.Client.Menu.MetaShop;

/// <summary>Shows what the shop has given without a window of its own, such as packs that the player has taken.</summary>
public sealed class ShopRewardSummary(MenuShell menuShell, MetaShopService metaShopService)
{
    private bool _isOpening;

    /// <summary>Opens the summary of queued rewards, if any. Rewards queued while it opens wait for the next call.</summary>
    public async Task TryShowAsync(WindowOpenSource openSource)
    {
        if (_isOpening) return;
        _isOpening = true;
        try
        {
            // A menu that is busy with other windows would refuse this one.
            await Frames.Until(() => menuShell.ScreenService is not { IsBusy: true }, menuShell.DestroyToken);
            if (metaShopService.TryConsumePendingRewardSummary(out var rewards))
                await menuShell.OpenAsync<RewardSummaryView>(new RewardSummaryWindowArgs(rewards), openSource: openSource);
        }
        finally
        {
            _isOpening = false;
        }
    }
}
