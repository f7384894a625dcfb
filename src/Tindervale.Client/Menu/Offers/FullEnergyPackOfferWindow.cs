/*
 * Builds the energy pack popup and shows what the presenter gives it. Initialize sets the purchase
 * button and lets FullEnergyPackRewardRenderer draw the goods; a click on that button leaves as
 * PurchaseRequested, and a refusal is handled by the base class.
 */
using Tindervale.Client.UI.Widgets;
using Tindervale.Engine.Objects;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Meta.Offers;
using Tindervale.Gameplay.Meta.Rewards;
using static Tindervale.Client.UI.Widgets.Blocks;
using static Tindervale.Client.UI.Widgets.OfferBlocks;

namespace Tindervale.Client.Menu.Offers;

public sealed class FullEnergyPackOfferWindow : BaseOfferPopupView
{
    public static readonly Template<FullEnergyPackOfferWindow> Template = new("FullEnergyPackOfferWindow", () => Build().Object);

    private UITextButtonView _purchaseButton = null!;
    private Button _closeButton = null!;
    /// <summary>
    /// Belongs to the renderer, which destroys all its children before it draws. Anything else
    /// placed in here would be lost.
    /// </summary>
    private RectTransform _rewardRoot = null!;

    public event Action? PurchaseRequested;

    /// <summary>
    /// Can be called repeatedly, since the goods are replaced and not added to. A null catalog
    /// leaves the goods empty, but the button is still set.
    /// </summary>
    public void Initialize(bool isPurchaseInteractable, IReadOnlyList<OfferRewardPresentationData> rewards, RewardVisualCatalogSO? catalog)
    {
        _purchaseButton.SetInteractable(isPurchaseInteractable);
        FullEnergyPackRewardRenderer.Render(_rewardRoot, rewards, catalog);
    }

    public void ClearRewards() => FullEnergyPackRewardRenderer.Clear(_rewardRoot);

    protected override void OnWake()
    {
        base.OnWake();
        _purchaseButton.Button.Clicked += HandlePurchaseClicked;
        // This field holds the "no thanks" button, so pressing it counts as declining the offer
        // and not just as closing the popup.
        DeclineWith(_closeButton);
    }

    private static RectTransform Build() =>
        Popup("FullEnergyPackOffer", out FullEnergyPackOfferWindow view).With<FullEnergyPackOfferPresenterBinding>().Holds(
            Offer(
                Poster("icons/offer-FullEnergyPack", Palette.Energy, "fighters/Electrician-2", "fighters/Chemist-2"),
                OfferPanel("Common/OFFER_FULL_ENERGY_PACK", "blue",
                    PaperText("Offers/FULL_ENERGY_PACK_TEXT", Letters.Counter).Wrapped(),
                    Goods().As(out view._rewardRoot),
                    MainButton("Offers/TAKE").Gives(out view._purchaseButton)),
                NoThanks().Gives(out view._closeButton)));

    private void HandlePurchaseClicked() => PurchaseRequested?.Invoke();
}
