/*
 * Presents the unique offer: it renders the terms and rewards, updates the clock on a timer tied
 * to OpenToken, and takes product 0 when the window asks for a purchase. The base presenter checks
 * that the offer is hot, ends it once it is granted and closes the popup. Both rendering methods
 * leave the window as it is when the request has no config.
 */
using Tindervale.Client.Core.Localization;
using Tindervale.Client.UI.Rewards;
using Tindervale.Client.UI.Windows;
using Tindervale.Engine.Services;
using Tindervale.Engine.Tasks;
using Tindervale.Gameplay.Core.Localization;
using Tindervale.Gameplay.Core.Timing;
using Tindervale.Gameplay.Meta.Offers;

namespace Tindervale.Client.Menu.Offers;

public sealed class UniqueOfferPresenter : OfferPresenter<UniqueOfferWindow>
{
    private const float TIMER_UPDATE_INTERVAL = 1f;

    [Inject] private readonly IRewardVisuals _rewardVisualService = null!;
    [Inject] private readonly DateTimeService _dateTimeService = null!;

    protected override string TakeElement => "purchase_unique_offer";

    protected override WindowCloseReason ReasonAfterTaking => WindowCloseReason.Redirect;

    protected override void OnCreated()
    {
        base.OnCreated();
        Window.PurchaseRequested += TakeFirst;
    }

    protected override void OnOpening(OfferWindowArgs? args)
    {
        // Sets the request, which must come before the timer, because the first RenderTime is
        // asked for at once and reads it.
        base.OnOpening(args);
        Frames.Every(TIMER_UPDATE_INTERVAL, firstAtOnce: true, RenderTime, OpenToken);
    }

    protected override void Render()
    {
        if (Request.Config is not { } config) return;
        // The no-ads caption is not among the config's rewards, so it is passed separately, and
        // looking it up on each rendering lets it follow the language.
        Window.Render(
            CanTake, config.GetDiscountLabel(0), GameLocalization.GetText(LocalizationKeys.Common.NO_ADS), config.Rewards, _rewardVisualService);
    }

    private void RenderTime()
    {
        if (Request is { Instance: { } instance, Config: { } config })
            Window.SetRemainingTime(UniqueOfferTime.GetRemaining(instance, config, _dateTimeService.UtcNow).ToColonTimeStringWithSeconds());
    }
}

public sealed class UniqueOfferPresenterBinding : WindowPresenterBinding<UniqueOfferWindow, OfferWindowArgs>
{
    protected override Type PresenterType => typeof(UniqueOfferPresenter);
}
