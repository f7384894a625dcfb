/*
 * Runs fiat purchases through the controller, the shop service and the real reward service, and
 * then loads the game again to see what was saved. The controller finds the item in the shop, has
 * its rewards granted and writes the save, so a balance read from a new GameStart shows that all
 * three steps took place.
 */
using Tindervale.Gameplay.Core.Timing;
using Tindervale.Gameplay.Meta.MetaShop;
using Tindervale.Gameplay.Meta.Rewards;
using Tindervale.Gameplay.Save.Player;
using Tindervale.Gameplay.Tests.Save;
using Xunit;
using static Tindervale.Gameplay.Tests.Meta.Rewards.TestPlayer;

namespace Tindervale.Gameplay.Tests.Meta.MetaShop;

public sealed class MetaShopPurchaseControllerTests : IDisposable
{
    private readonly SaveFolder _folder = new();

    public void Dispose() => _folder.Dispose();

    [Fact]
    public void A_pack_is_granted_and_saved()
    {
        var game = GameStart.Loaded();
        var notifier = new MetaStateChangeNotifier();
        var rewards = new RewardService(game.Player, new WalletDomainService(game.Player.Wallet, notifier), notifier);
        var shop = new MetaShopService(game.Project, new DateTimeService(game.Project, () => { }), rewards, new MetaShopConfigSO
        {
            sections = [new MetaShopSectionConfigData { id = "soft", items = [Pack("pack", "product"), Pack("free", "")] }],
        });
        var purchases = new MetaShopPurchaseController(shop, game.Saves);
        using var log = new LogRecorder();

        // "free" is in the config but has no product id, and "gone" is not there at all. Both are
        // refused with the same message, and nothing is granted.
        purchases.BuyFiatItem("free");
        purchases.BuyFiatItem("gone");
        Assert.Equal(
            [
                "MetaShopPurchaseController could not buy fiat item because config is invalid. itemId=free",
                "MetaShopPurchaseController could not buy fiat item because config is invalid. itemId=gone",
            ],
            log.Texts);
        // A reward list holding only null counts as no list, so the pack's own 10 soft are
        // granted. A usable list replaces them instead of adding to them: 10 + 500 = 510.
        purchases.BuyFiatItem("pack", [null]);
        Assert.Equal(10, GameStart.Loaded().Soft);
        purchases.BuyFiatItem("pack", [Coins("soft", 500)]);
        Assert.Equal(510, GameStart.Loaded().Soft);
        Assert.True(shop.TryConsumePendingRewardSummary(out _));
    }

    /// <summary>
    /// The other ways to claim are switched off, which leaves the fiat purchase as the only one.
    /// </summary>
    private static MetaShopItemConfigData Pack(string id, string productId) => new()
    {
        id = id,
        fiatProductId = productId,
        freeClaimEnabled = false,
        adsClaimEnabled = false,
        exchangeClaimEnabled = false,
        rewards = [Coins("soft", 10)],
    };
}
