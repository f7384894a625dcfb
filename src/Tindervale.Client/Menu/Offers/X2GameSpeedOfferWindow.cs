/*
 * Shows the game speed popup as an offer of its own. Build nests the popup and gives it a decline
 * button, Initialize connects the buy and close callbacks and leaves the popup hidden, and
 * ShowFiatOnly has to follow to make it visible.
 */
using Tindervale.Client.Core;
using Tindervale.Client.Hud.GameSpeed;
using Tindervale.Client.UI.Widgets;
using Tindervale.Engine.Objects;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Core.Localization;
using static Tindervale.Client.UI.Widgets.Blocks;
using static Tindervale.Client.UI.Widgets.OfferBlocks;

namespace Tindervale.Client.Menu.Offers;

/// <summary>Offers permanent double speed in the menu, reusing the popup of a run.</summary>
public sealed class X2GameSpeedOfferWindow : BaseOfferPopupView
{
    public static readonly Template<X2GameSpeedOfferWindow> Template = new("X2GameSpeedOfferWindow", () => Build().Object);

    private BuyGameSpeedPopupView _buyGameSpeedPopupView = null!;
    private Button _noThanksButton = null!;
    private Action? _buy;
    private Action? _close;

    public void Initialize(Action? buy, Action? close)
    {
        // The previous handlers are removed before the fields are overwritten, because the fields
        // hold the only record of them. Without this a second call would leave the old and the new
        // callback both running on one press. On the first call both fields are null and the
        // removal does nothing.
        _buyGameSpeedPopupView.FiatRequested -= _buy;
        _buyGameSpeedPopupView.UserCloseRequested -= _close;
        (_buy, _close) = (buy, close);
        _buyGameSpeedPopupView.FiatRequested += buy;
        _buyGameSpeedPopupView.UserCloseRequested += close;
        HidePopup();
    }

    public void ShowFiatOnly()
    {
        _buyGameSpeedPopupView.SetPriceTexts(GameLocalization.GetText("TAKE", "Offers"));
        _buyGameSpeedPopupView.Show(isFiatMode: true);
    }

    public void HidePopup() => _buyGameSpeedPopupView.Hide();

    protected override void OnWake()
    {
        base.OnWake();
        DeclineWith(_noThanksButton);
    }

    private static RectTransform Build() =>
        Popup("X2GameSpeedOffer", out X2GameSpeedOfferWindow view).With<X2GameSpeedOfferPresenterBinding>().Holds(
            Poster(FighterPictures.PictureOf("fighters/SpeedFlag-2"), Palette.Sky).At(Alignment.Center, 1180f, 500f, 0f, 796f),
            BuyGameSpeedPopupView.BuildPart(NoThanks().Gives(out view._noThanksButton)).Gives(out view._buyGameSpeedPopupView));
}
