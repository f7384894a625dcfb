/*
 * Makes the purchases of a simulated player between waves. Prepare repeats one small step at a
 * time, and a step that succeeds sends it back to the first kind, merging. TakePerk stands apart
 * and settles one perk choice at random. All changes go through the shared backpack, shop and
 * economy, so the caller sees them there.
 */
using Tindervale.Gameplay.Backpack;
using Tindervale.Gameplay.Battle;
using Tindervale.Gameplay.BattleShop;
using Tindervale.Gameplay.Perks;

namespace Tindervale.Gameplay.Tests.Balance;

/// <summary>
/// A player without a plan: he merges what he can, buys nearly at random, calls for new fighters while he can pay, and takes
/// any perk. He only needs the run's own services.
/// </summary>
internal sealed class SimpleBuyer(
    BackpackService backpack, ShopService shop, RunEconomyService economy, RunState run, PerkDatabaseData perks,
    PerkChoiceGenerationService perkChoices, PerkChoiceResolutionService perkResolution, Func<string, bool> isHelper, Random random)
{
    private const int HighestTier = 4;
    /// <summary>
    /// With two fighters in the backpack a helper on offer is passed over, even if it could merge;
    /// with three it may be bought.
    /// </summary>
    private const int FightersForAHelper = 3;

    /// <summary>Spends what there is before a wave.</summary>
    /// <param name="reroll">Brings new offers.</param>
    public void Prepare(Action reroll)
    {
        // The order matters: merging is free and makes room, a cell is opened only if nothing
        // could be bought, and a reroll is the last resort. The loop ends when all four fail in a
        // row.
        while (TryMergeInBackpack() || TryBuy() || TryOpenCell() || TryReroll(reroll))
        {
        }
    }

    public void TakePerk()
    {
        // Without a choice to offer, the perk is passed over silently.
        if (!perkChoices.TryCreatePendingChoice(run, perks, out var choice)) return;
        PerkChoiceEntryData?[] cards = [choice.card1, choice.card2, choice.card3];
        perkResolution.TryResolveChoice(run, perks, cards[random.Next(cards.Length)]!.entryId, out _);
    }

    private bool TryMergeInBackpack()
    {
        foreach (var placement in backpack.Placements)
        {
            // Returns right after the merge, because the merge changes the placements that this
            // loop is walking through.
            if (FindTwin(placement.item) is { } twin) return backpack.TryMerge(placement.item, twin.origin, placement.item.instanceId, out _);
        }

        return false;
    }

    private bool TryBuy()
    {
        var offers = new List<(int Index, BackpackItemData Item, BackpackPlacementData? Twin)>();
        for (var index = 0; index < shop.Offers.Count; index++)
        {
            if (economy.CanAfford(shop.Offers[index].price) && shop.TryCreateBackpackItem(index, out var item) && IsUseful(item))
                offers.Add((index, item, FindTwin(item)));
        }

        // False sorts before true, so offers that can merge come first; within each group the
        // order is random.
        foreach (var (index, item, twin) in offers.OrderBy(offer => offer.Twin is null).ThenBy(_ => random.Next()))
        {
            var price = shop.Offers[index].price;
            // A merge straight from the shop has no source in the backpack, hence the null.
            var isPlaced = twin is not null
                ? backpack.TryMerge(item, twin.origin, null, out _)
                : backpack.TryFindFreeOriginForItem(item, out var origin) && backpack.TryPlace(item, origin, out _);
            if (!isPlaced) continue;
            // Paid only once the item has its place. The filter above has already checked that the
            // price can be met.
            economy.TrySpend(price);
            return shop.ConsumeOffer(index);
        }

        return false;
    }

    /// <summary>Who only helps others needs others.</summary>
    private bool IsUseful(BackpackItemData item) =>
        !isHelper(item.itemId) || backpack.Placements.Count(placement => !isHelper(placement.item.itemId)) >= FightersForAHelper;

    /// <summary>Only when the backpack is full.</summary>
    private bool TryOpenCell()
    {
        // One free cell is enough to count as not full, even if no offer fits into it.
        if (backpack.BlockedCells.Count == 0 || backpack.TryFindFreeOriginForShape(SingleCell(), out _)) return false;
        return economy.TrySpend(backpack.BlockedCellUnlockCost) && backpack.TryUnlockCell(backpack.BlockedCells.First());
    }

    private bool TryReroll(Action reroll)
    {
        var cheapest = shop.Offers.Select(offer => offer.price).DefaultIfEmpty(economy.DefaultShopOfferPrice).Min();
        // A reroll must leave enough for a purchase, guessed from the cheapest present offer: at a
        // reroll cost of 10 and a cheapest price of 5 it takes 15.
        if (!economy.CanAfford(economy.CurrentRerollCost + cheapest) || !economy.TryPayReroll()) return false;
        reroll();
        return true;
    }

    /// <summary>
    /// A placed item must not find itself, and items of tier 4 are left out because they can rise
    /// no further.
    /// </summary>
    private BackpackPlacementData? FindTwin(BackpackItemData item) => backpack.Placements.FirstOrDefault(other =>
        other.item != item && other.item.tier < HighestTier && item.CanMergeWith(other.item));

    private static ShapeLayoutData SingleCell() => new() { occupiedCells = [default] };
}
