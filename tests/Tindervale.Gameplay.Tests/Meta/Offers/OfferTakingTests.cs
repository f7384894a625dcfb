/*
 * Drives the taking of offer products through an OfferStage holding one offer named "Pack".
 * Registrations are added before Start, an instance is then ensured and shown, and TakeOffer is
 * called with the instance id and a product id. Results are read from the stage's log of what was
 * told, from the game's balances and from the saved purchases.
 */
using Tindervale.Gameplay.Meta.Offers;
using Tindervale.Gameplay.Meta.Offers.Registration;
using Tindervale.Gameplay.Meta.Rewards;
using Xunit;
using static Tindervale.Gameplay.Tests.Meta.Offers.OfferStage;
using static Tindervale.Gameplay.Tests.Meta.Rewards.TestPlayer;

namespace Tindervale.Gameplay.Tests.Meta.Offers;

public sealed class OfferTakingTests
{
    [Fact]
    public void What_is_taken_is_granted_and_saved()
    {
        using var stage = new OfferStage(Offer("Pack", change: offer => offer.rewards = [Coins("soft", 100), Coins("hard", 5)])).Start();
        var pack = stage.Ensure("Pack");
        // An instance that exists but was not shown yet gives nothing, even for the right product
        // id.
        Assert.False(stage.Offers.TakeOffer(pack.InstanceId, "pack"));
        stage.Show("Pack");
        Assert.False(stage.Offers.TakeOffer(pack.InstanceId, "other"));
        // A blank product id is an error of the caller and throws, while an unknown one is merely
        // refused with false.
        Assert.Throws<ArgumentException>(() => stage.Offers.TakeOffer(pack.InstanceId, "  "));
        // Empties the log, so the list compared below holds nothing but the two purchases.
        stage.TakeTold();

        // An offer can be taken again: the count goes from 1 to 2 and each taking grants the full
        // rewards, so soft ends at 2 * 100 = 200.
        Assert.True(stage.Offers.TakeOffer(pack.InstanceId, "pack"));
        Assert.True(stage.Offers.TakeOffer(pack.InstanceId, "pack"));
        Assert.Equal(["taken Pack 1", "granted soft 100, hard 5", "taken Pack 2", "granted soft 100, hard 5"], stage.TakeTold());
        // Balances and purchases are read after the restart, so they must have been saved and not
        // just kept in memory.
        stage.Restart();
        Assert.Equal(200, stage.Game.Soft);
        Assert.Equal([(0, "pack", 1), (0, "pack", 2)], stage.State.Purchased.Select(taken => (taken.ProductIndex, taken.ProductId, taken.PurchaseCount)));
        Assert.Equal(2, Assert.Single(stage.Offers.Hot).PurchaseCount);
    }

    [Fact]
    public void Effects_add_to_what_is_shown()
    {
        using var stage = new OfferStage(Offer("Pack", change: offer => offer.rewards = [Coins("soft", 100)]));
        // The empty resolver stands in for the offer's own rewards, which is why the authored 100
        // soft must not arrive and the balance stays at 0.
        stage.Registrations.Rewards.Register("Pack", new EmptyOfferRewardResolver());
        // The effect builds a reward from request.ProductId, so "pack 1" in the log proves that
        // the id of the taken product reaches it.
        stage.Registrations.PurchaseEffects.Register(
            "Pack", new DelegateOfferPurchaseEffect(request => OfferPurchaseEffectResult.Success([Coins(request.ProductId, 1), Coins("energy", 2)])));
        stage.Start();
        Assert.True(stage.Offers.TakeOffer(stage.Show("Pack").InstanceId, "pack"));
        Assert.Contains("granted pack 1, energy 2", stage.TakeTold());
        Assert.Equal(0, stage.Game.Soft);
    }

    [Fact]
    public void A_grant_that_fails_still_counts()
    {
        using var stage = new OfferStage(Offer("Pack", change: offer => offer.rewards = [new Reward(RewardKind.MetaCounter, "x", 1), Coins("soft", 1)]));
        stage.Registrations.PurchaseEffects.Register("Pack", new DelegateOfferPurchaseEffect(_ => OfferPurchaseEffectResult.Failure));
        stage.Start();
        // Both messages must be announced before the offer is taken. The failing parts do not undo
        // the rest: the soft coin is granted, the purchase is recorded and TakeOffer still answers
        // true.
        stage.Host.Expect("Offer 'Pack' purchase rewards were applied with errors.");
        stage.Host.Expect("Offer 'Pack' purchase effect failed.");
        Assert.True(stage.Offers.TakeOffer(stage.Show("Pack").InstanceId, "pack"));
        Assert.Equal((1, 1), (stage.Game.Soft, stage.State.Purchased.Count));
    }

    [Fact]
    public void An_offer_for_one_product_gives_no_other()
    {
        using var stage = new OfferStage(Offer("Pack", hot: 2, change: offer => offer.products.Add(new OfferProductData { productId = "second" })));
        stage.Registrations.Contexts.Register<SecondProduct>("Second", 1, new DelegateOfferContextComparer<SecondProduct>((_, _) => true), null);
        stage.Start();
        // The context is bound to the instance when it is ensured, and from then on it decides
        // which of the two products the instance will give.
        Assert.True(stage.Offers.EnsureOffer("Pack", new SecondProduct(), out var pack));
        Assert.True(stage.Offers.ShowOffer(pack.InstanceId, OfferShowMode.Manual, _ => true));
        Assert.False(stage.Offers.TakeOffer(pack.InstanceId, "pack"));
        Assert.True(stage.Offers.TakeOffer(pack.InstanceId, "second"));

        // Its time is up, though nothing has noticed yet.
        stage.Host.SetWallClock(stage.Time.UtcNow.AddHours(2));
        // The same call succeeded a moment ago and nothing closed the offer in between, so
        // TakeOffer has to check the time by itself.
        Assert.False(stage.Offers.TakeOffer(pack.InstanceId, "second"));
    }

    private sealed class SecondProduct : OfferContext, IOfferProductContext
    {
        /// <summary>
        /// Counted from zero: "pack" is 0 and the added "second" is 1.
        /// </summary>
        int IOfferProductContext.ProductIndex => 1;
    }
}
