using Tindervale.Gameplay.Content;
using Tindervale.Gameplay.Core;
using Tindervale.Gameplay.Core.Timing;
using Tindervale.Gameplay.Meta.MetaShop;
using Tindervale.Gameplay.Services.Ads;
using Tindervale.Gameplay.Tests.Meta.Rewards;

namespace Tindervale.Gameplay.Tests.Content.Rules;

/// <summary>The shop knows all its items, and a new player can take from each what it offers.</summary>
internal sealed class ShopSells : ContentRule
{
    public override IEnumerable<ContentFault> FindFaults(GameContent content)
    {
        using var log = new LogRecorder();
        using var player = new TestPlayer([.. content.WeaponDatabase.Weapons.Select(weapon => weapon.Definition)]);
        player.Give(GameConstants.CurrencyIds.Hard, int.MaxValue / 2);
        var shop = new MetaShopService(
            player.Project, new DateTimeService(player.Project, () => { }), player.Rewards, content.MetaShopConfig, player.Collections,
            player.Database, content.LevelDatabase, content.LevelRewardsAndHpConfig);
        foreach (var entry in log.Entries) yield return new ContentFault("meta-shop", entry.Text);
        foreach (var item in shop.Sections.SelectMany(section => section.Items))
        {
            var place = $"meta-shop, {item.Id}";
            var placement = item.RewardedAdPlacementId;
            if (placement.Length > 0 && !MetaShopRewardedAdPlacementResolver.TryResolveAnalyticsPlacement(placement, out _))
                yield return new ContentFault(place, $"no placement '{placement}'");

            // Whatever the item offers, one claim leads to the next, until the last can be repeated.
            var last = MetaShopClaimMode.None;
            while (shop.BuildItemPresentation(item.Id) is { ClaimMode: not MetaShopClaimMode.None } offer
                && (offer.ClaimMode != last || last == MetaShopClaimMode.Ads))
            {
                last = offer.ClaimMode;
                var result = last switch
                {
                    MetaShopClaimMode.Free => shop.TryClaimFree(item.Id),
                    MetaShopClaimMode.Ads => shop.TryClaimAfterAds(item.Id),
                    MetaShopClaimMode.Exchange => shop.TryClaimByExchange(item.Id, false),
                    _ => shop.HandleFiatItemPurchase(item.Id, false),
                };
                if (result.Succeeded && offer.IsInteractable) continue;
                yield return new ContentFault(place, $"cannot be taken by {last}: {result.FailureReason}");
                break;
            }

            if (last == MetaShopClaimMode.None) yield return new ContentFault(place, "offers nothing");
        }

        foreach (var itemId in MetaShopService.WeaponTokenItemIds)
        {
            if (!shop.TryGetSectionConfig(MetaShopService.WeaponTokenSectionId, out var section) || section.Items.All(item => item.Id != itemId))
                yield return new ContentFault("meta-shop, " + MetaShopService.WeaponTokenSectionId, $"no '{itemId}'");
        }
    }
}
