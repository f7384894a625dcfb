/*
 * Presents a tiered offer, in which the tier in the context of the request picks the product, the
 * discount and the rewards. Opening renders the offer and starts a countdown tied to OpenToken; a
 * click on the price button takes the product of the tier. Without a tier nothing is rendered and
 * nothing can be taken.
 */
using Tindervale.Client.Core.Localization;
using Tindervale.Client.UI.Windows;
using Tindervale.Engine.Services;
using Tindervale.Engine.Tasks;
using Tindervale.Gameplay.Core.Timing;
using Tindervale.Gameplay.Meta.Offers;
using Tindervale.Gameplay.Meta.Offers.Features;

namespace Tindervale.Client.Menu.Offers;

public sealed class TalentProgressionOfferPresenter : OfferPresenter<TalentProgressionOfferWindow>
{
    [Inject] private readonly DateTimeService _dateTimeService = null!;

    protected override string TakeElement => "purchase_talent_progression";

    protected override WindowCloseReason ReasonAfterTaking => WindowCloseReason.Redirect;

    /// <summary>
    /// The base looks at product 0 only, so the product of the tier is checked as well: for index
    /// 2, both products 0 and 2 need an id. The base check must come first, as it ensures that
    /// Request.Instance is not null.
    /// </summary>
    protected override bool CanTake => base.CanTake && IsProduct(ProductIndex)
        && Offers.CanShowOffer(Request.Instance.InstanceId, OfferShowMode.Manual);

    /// <summary>The product index of the offer's tier; -1 without a tier.</summary>
    private int ProductIndex => Request.Context is TalentProgressionOfferContext context ? (int)context.Tier : -1;

    protected override void OnCreated()
    {
        base.OnCreated();
        Window.PurchaseRequested += HandlePurchaseRequested;
    }

    protected override void OnOpening(OfferWindowArgs? args)
    {
        base.OnOpening(args);
        // Without arguments the request has no instance or config to count down from, so no timer
        // starts.
        if (args is not null) Frames.Every(1, firstAtOnce: true, RenderTime, OpenToken);
    }

    protected override void Render()
    {
        if (Request.Config is not { } config || ProductIndex < 0) return;
        var rewards = TalentProgressionOfferRules.GetRewards(config, ProductIndex);
        // The list from GetRewards is read by position: the medal reward at 0, the soft currency
        // at 1.
        Window.Render(CanTake, config.GetDiscountLabel(ProductIndex), softAmount: rewards[1].Amount, medalAmount: rewards[0].Amount);
    }

    private void RenderTime()
    {
        var remaining = UniqueOfferTime.GetRemaining(Request.Instance, Request.Config, _dateTimeService.UtcNow);
        Window.SetRemainingTime(remaining.ToColonTimeStringWithSeconds());
    }

    private void HandlePurchaseRequested() => Take(ProductIndex);
}

public sealed class TalentProgressionOfferPresenterBinding : WindowPresenterBinding<TalentProgressionOfferWindow, OfferWindowArgs>
{
    protected override Type PresenterType => typeof(TalentProgressionOfferPresenter);
}
