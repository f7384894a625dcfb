/*
 * Shows the talent progression popup with two rewards, a discount badge and a clock. Build creates
 * the widgets and fills the fields, OnWake connects the buttons, and the bound presenter supplies
 * the changing values through Render and SetRemainingTime. A click on the price button only raises
 * PurchaseRequested; the presenter decides whether the offer is taken.
 */
using Tindervale.Client.UI.Rewards;
using Tindervale.Client.UI.Widgets;
using Tindervale.Engine.Objects;
using Tindervale.Engine.UI;
using static Tindervale.Client.UI.Widgets.Blocks;
using static Tindervale.Client.UI.Widgets.OfferBlocks;

namespace Tindervale.Client.Menu.Offers;

public sealed class TalentProgressionOfferWindow : BaseOfferPopupView
{
    public static readonly Template<TalentProgressionOfferWindow> Template = new("TalentProgressionOfferWindow", () => Build().Object);

    private Button _noThanksButton = null!;
    private UITextButtonView _priceButton = null!;
    private RewardItemView _softReward = null!;
    private RewardItemView _medalReward = null!;
    private TextLabel _discountText = null!;
    private ClockContainerView _clock = null!;

    public event Action? PurchaseRequested;

    /// <summary>
    /// Goes with the presenter, which skips both the rendering and the countdown when it gets no
    /// arguments.
    /// </summary>
    protected override bool OpensWithoutOffer => true;

    /// <summary>
    /// The clock is left out here, as the presenter updates it on a timer of its own. Both amounts
    /// are of the same type, so a swapped pair would still compile; callers do well to name these
    /// arguments.
    /// </summary>
    public void Render(bool isInteractable, string discount, int softAmount, int medalAmount)
    {
        _priceButton.SetInteractable(isInteractable);
        _discountText.ShowDiscount(discount);
        _softReward.SetAmountText(Amounts.Times(softAmount));
        _medalReward.SetAmountText(Amounts.Times(medalAmount));
    }

    public void SetRemainingTime(string value) => _clock.SetTimeText(value);

    protected override void OnWake()
    {
        base.OnWake();
        _priceButton.Button.Clicked += HandlePriceClicked;
        DeclineWith(_noThanksButton);
    }

    /// <summary>
    /// The reward icons are fixed in this layout and only the amounts come from the offer, so other
    /// kinds of reward in the config would need a change here too.
    /// </summary>
    private static RectTransform Build() =>
        Popup("TalentProgressionOffer", out TalentProgressionOfferWindow view).With<TalentProgressionOfferPresenterBinding>().Holds(
            Offer(
                Poster("icons/offer-TalentProgression", Palette.Good, "fighters/Shaman-2").Holds(DiscountBadge().Gives(out view._discountText)),
                OfferPanel("Common/OFFER_TALENT_PROGRESSION", "blue",
                    PaperText("Offers/TALENT_PROGRESSION_TEXT", Letters.Counter).Wrapped(),
                    Goods(
                        RewardItem("ui/slot-gold", "icons/currency-talent_token").Gives(out view._medalReward),
                        RewardItem(icon: "icons/currency-soft").Gives(out view._softReward)),
                    Clock().Gives(out view._clock),
                    MainButton("Offers/TAKE").Gives(out view._priceButton)),
                NoThanks().Gives(out view._noThanksButton)));

    private void HandlePriceClicked() => PurchaseRequested?.Invoke();
}
