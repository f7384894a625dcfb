/*
 * Draws the starter bundle popup and turns a click on its buy button into PurchaseRequested. Build
 * lays out the widgets and stores them in the fields of the view, OnWake connects the buttons, and
 * the presenter bound in Build supplies the content through RenderRewards and RenderTerms. Whether
 * the button can be pressed is decided by the caller.
 */
using Tindervale.Client.UI.Rewards;
using Tindervale.Client.UI.Widgets;
using Tindervale.Engine.Objects;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Meta.Rewards;
using static Tindervale.Client.UI.Widgets.Blocks;
using static Tindervale.Client.UI.Widgets.OfferBlocks;

namespace Tindervale.Client.Menu.Offers;

public sealed class StarterBundleWindow : BaseOfferPopupView
{
    public static readonly Template<StarterBundleWindow> Template = new("StarterBundleWindow", () => Build().Object);

    private RectTransform _rewardsParent = null!;
    private TextLabel _discountText = null!;
    private UITextButtonView _buyButton = null!;
    private Button _noThanksButton = null!;

    public event Action? PurchaseRequested;

    /// <summary>
    /// Goes with StarterBundlePresenter, which looks up the offer itself when the window opens
    /// without arguments.
    /// </summary>
    protected override bool OpensWithoutOffer => true;

    public void RenderRewards(IReadOnlyList<Reward> rewards, IRewardVisuals visuals)
    {
        // Clears what an earlier call created, so that rendering again replaces the rewards
        // instead of adding to them.
        Lifetime.DestroyChildren(_rewardsParent);
        foreach (var reward in rewards)
        {
            // A reward without a visual counts as an error and not as a gap in the list, so the
            // exception names its id.
            if (!visuals.TryGetPrefab(reward, out var prefab)) throw new InvalidOperationException($"StarterBundle reward visual is missing: {reward.Id}.");

            // Fighters come alone, without an amount.
            Templates.Create(prefab, _rewardsParent).Get<RewardItemView>()?.SetAmount(reward.Amount);
        }
    }

    public void RenderTerms(string discount, bool isInteractable)
    {
        _discountText.ShowDiscount(discount);
        _buyButton.SetInteractable(isInteractable);
    }

    protected override void OnWake()
    {
        base.OnWake();
        _buyButton.Button.Clicked += HandleBuyClicked;
        DeclineWith(_noThanksButton);
    }

    /// <summary>
    /// Popup hands out the view first, because the later Gives and As calls write into its fields.
    /// </summary>
    private static RectTransform Build() =>
        Popup("StarterBundle", out StarterBundleWindow view).With<StarterBundlePresenterBinding>().Holds(
            Offer(
                Poster("menu/chest-wood-open", Palette.Gold, "fighters/TheBoy-2", "fighters/Marine-2").Holds(DiscountBadge().Gives(out view._discountText)),
                OfferPanel("Common/OFFER_STARTER_BUNDLE", null,
                    PaperText("Offers/STARTER_BUNDLE_TEXT", Letters.Counter).Wrapped(),
                    Goods().As(out view._rewardsParent),
                    MainButton("Offers/TAKE").Gives(out view._buyButton)),
                NoThanks().Gives(out view._noThanksButton)));

    private void HandleBuyClicked() => PurchaseRequested?.Invoke();
}
