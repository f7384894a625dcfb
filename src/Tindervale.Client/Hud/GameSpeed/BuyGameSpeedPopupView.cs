using Tindervale.Client.Core;
using Tindervale.Client.UI.Ads;
using Tindervale.Client.UI.Windows;
using Tindervale.Engine.Core;
using Tindervale.Engine.Objects;
using Tindervale.Engine.UI;

namespace Tindervale.Client.Hud.GameSpeed;

/// <param name="isFiatMode">Shows only the permanent purchase.</param>
/// <param name="price">The price text of the permanent purchase.</param>
public sealed class BuyGameSpeedWindowArgs(bool isFiatMode, bool hasAdSkipTicket, bool isFreeButtonAvailable, string? price) : IWindowArgs
{
    public bool IsFiatMode { get; } = isFiatMode;

    public bool HasAdSkipTicket { get; } = hasAdSkipTicket;

    public bool IsFreeButtonAvailable { get; } = isFreeButtonAvailable;

    public string? Price { get; } = price;
}

/// <summary>Offers double speed: for a while for an ad, the first time for nothing, or for good.</summary>
public sealed partial class BuyGameSpeedPopupView : BaseWindow, IGameplayModalWindow
{
    private const string Placement = "ad_rewarded_X2GameSpeed";

    private ModeGameObjectToggle _toggleScreenMode = null!;
    private Button _buyButton1 = null!;
    private TextLabel _priceText1 = null!;
    private Button _buyButton2 = null!;
    private TextLabel _priceText2 = null!;
    private AdsButton _adsButton = null!;
    private Button? _freeButton;
    private Button _closeButton = null!;

    /// <summary>Raised when the player takes double speed for good.</summary>
    public event Action? FiatRequested;

    /// <summary>Raised when the player has earned double speed for this session, by ad or for free.</summary>
    public event Action? AdsRequested;

    public event Action? UserCloseRequested;

    GameplayModalType IGameplayModalWindow.ModalType => GameplayModalType.GameSpeedPurchase;

    public bool IsVisible => Object.ActiveSelf;

    /// <summary>The free button, for a hint finger to point at.</summary>
    public Transform? FreeButtonFingerTarget => _freeButton.IsAlive() ? _freeButton.Transform : null;

    public override void ApplyArgs(IWindowArgs? args)
    {
        if (args is not BuyGameSpeedWindowArgs offer) throw new InvalidOperationException("BuyGameSpeedPopupView requires BuyGameSpeedWindowArgs.");
        SetPriceTexts(offer.Price);
        Show(offer.IsFiatMode, offer.HasAdSkipTicket, offer.IsFreeButtonAvailable);
    }

    public void Show(bool isFiatMode, bool hasAdSkipTicket = false, bool isFreeButtonAvailable = false)
    {
        _toggleScreenMode.SetActiveMode(isFiatMode);
        var isFree = isFreeButtonAvailable && !isFiatMode;
        _freeButton?.Object.SetActive(isFree);
        _adsButton.Object.SetActive(!isFree);
        SetAdSkipTicketAvailable(hasAdSkipTicket);
        Object.SetActive(true);
    }

    public void SetPriceTexts(string? price) => _priceText1.Text = _priceText2.Text = string.IsNullOrWhiteSpace(price) ? "-" : price;

    public void SetAdSkipTicketAvailable(bool hasAdSkipTicket) => _adsButton.SetTicketMode(hasAdSkipTicket);

    public void Hide()
    {
        if (IsInitialized) Close();
        else Object.SetActive(false);
    }

    protected override void OnWake()
    {
        base.OnWake();
        _buyButton1.Clicked += HandleBuyClicked;
        _buyButton2.Clicked += HandleBuyClicked;
        _adsButton.Initialize(Placement);
        _adsButton.RewardedSuccess += HandleSpeedEarned;
        if (_freeButton.IsAlive()) _freeButton.Clicked += HandleSpeedEarned;
        _closeButton.Clicked += HandleCloseClicked;
    }

    private void HandleBuyClicked() => FiatRequested?.Invoke();

    private void HandleSpeedEarned() => AdsRequested?.Invoke();

    private void HandleCloseClicked()
    {
        UserCloseRequested?.Invoke();

        // Built into another window, it is never initialized itself and closes with its host.
        if (IsInitialized) Hide();
    }
}
