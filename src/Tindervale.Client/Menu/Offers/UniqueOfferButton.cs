/*
 * Keeps a countdown on the menu button of one offer. Build sets the offer id, the button and the
 * clock on the view; OnEnable then starts a repeating Render, which finds the hot instance of that
 * offer and its config and writes the remaining time. This class deals only with the clock and
 * leaves the button to its base, OfferButton.
 */
using Tindervale.Client.Core.Localization;
using Tindervale.Client.Menu.Camp;
using Tindervale.Client.UI.Widgets;
using Tindervale.Engine.Services;
using Tindervale.Engine.Tasks;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Core.Timing;
using Tindervale.Gameplay.Meta.Offers;
using static Tindervale.Client.UI.Widgets.Blocks;

namespace Tindervale.Client.Menu.Offers;

/// <summary>A menu button that opens an offer and shows its remaining time.</summary>
public sealed class UniqueOfferButton : OfferButton
{
    private const double TIMER_UPDATE_INTERVAL = 1;

    private ClockContainerView _clockContainerView = null!;

    /// <summary>Shows the two larger units only.</summary>
    private readonly bool _compactTimer = false;

    [Inject] private readonly OfferController _offerController = null!;
    [Inject] private readonly OffersConfigSO _offersConfig = null!;
    [Inject] private readonly DateTimeService _dateTimeService = null!;

    /// <summary>Builds the button of an offer, for a screen to nest.</summary>
    public static RectTransform Build(string offerId, out UniqueOfferButton view) =>
        PlaceButton($"icons/offer-{offerId}").Gives(out Button press).Gives(out TextLabel time)
            .With(out ClockContainerView clock, c => c._timeText = time)
            .With(out view, v => (v._offerId, v._button, v._clockContainerView) = (offerId, press, clock));

    /// <summary>
    /// The repetition is tied to ActiveToken, and each enabling starts a new one. The first call
    /// comes at once, so the clock does not wait an interval for its text.
    /// </summary>
    protected override void OnEnable() => Frames.Every(TIMER_UPDATE_INTERVAL, firstAtOnce: true, Render, ActiveToken);

    private void Render()
    {
        OfferInstanceStateData? offer = null;
        // The first hot instance with this id wins: for id B and hot offers A, B, B, the loop
        // skips A and stops at the second entry.
        foreach (var hot in _offerController.Hot)
        {
            if (hot.OfferId != OfferId) continue;
            offer = hot;
            break;
        }

        // While the offer is not hot or has no config, the clock keeps the text it had.
        if (offer is null || !_offersConfig.TryGet(OfferId, out var config)) return;
        var remaining = UniqueOfferTime.GetRemaining(offer, config, _dateTimeService.UtcNow);
        _clockContainerView.SetTimeText(_compactTimer ? remaining.ToColonTimeString() : remaining.ToColonTimeStringWithSeconds());
    }
}
