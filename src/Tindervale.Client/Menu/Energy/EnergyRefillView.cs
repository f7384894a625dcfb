/*
 * Shows the ways to get energy and reports button presses, leaving all decisions to the presenter.
 * Its fields and values are set by Build in the other half of the class; OnStart then connects the
 * buttons and writes the two amounts. Each press is turned into an event, and the presenter
 * answers by calling back into the view to refresh prices, ticket look and banner.
 */
using Tindervale.Client.Menu.Offers;
using Tindervale.Client.UI.Ads;
using Tindervale.Client.UI.Widgets;
using Tindervale.Client.UI.Windows;
using Tindervale.Engine.Objects;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Meta.Offers;
using Tindervale.Gameplay.Meta.Rewards;
using Tindervale.Gameplay.Services.Ads;

namespace Tindervale.Client.Menu.Energy;

/// <summary>Offers energy for an ad, for currency, and as a pack.</summary>
public sealed partial class EnergyRefillView : BaseWindow
{
    /// <summary>
    /// Assigned in Build from the data file; the amounts and costs below read straight from it.
    /// </summary>
    private EnergyRefillValues _values = null!;
    private Button _closeButton = null!;
    private AdsButton _adsButton = null!;
    private PriceButton _priceButton = null!;
    private TextLabel _usualRewardCountText = null!;
    private TextLabel _plusRewardCountText = null!;
    private SceneObject _fullEnergyPackBanner = null!;
    private Button _fullEnergyPackButton = null!;
    private RectTransform _fullEnergyPackRewardRoot = null!;

    /// <summary>
    /// Hides the base window's event of the same name. The presenter holds the window as
    /// EnergyRefillView and so subscribes to this one, which the decline button raises.
    /// </summary>
    public new event Action? CloseRequested;
    public event Action? AdsRequested;
    public event Action? PriceRequested;
    public event Action? FullEnergyPackRequested;

    public int UsualCurrencyAmount => _values.usualCurrencyAmount;

    public int PlusCurrencyAmount => _values.plusCurrencyAmount;

    public IReadOnlyList<CurrencyExchangePrice> ExchangeCosts => _values.exchangeCosts;

    /// <summary>
    /// Exposed because the presenter sets the prices on it directly, being the one that knows the
    /// wallet.
    /// </summary>
    public PriceButton PriceButton => _priceButton;

    /// <summary>Switches the ad button to its ad-skip ticket look.</summary>
    public void SetAdSkipTicketAvailable(bool isAvailable) => _adsButton.SetTicketMode(isAvailable);

    /// <summary>
    /// Visibility and interactability are separate, so a banner can be seen but not pressed.
    /// Rewards and catalog are used only when it is visible; hiding it clears the reward row, so
    /// null will do for both.
    /// </summary>
    public void RenderFullEnergyPackBanner(
        bool isVisible, bool isInteractable, IReadOnlyList<OfferRewardPresentationData>? rewards, RewardVisualCatalogSO? visualCatalog)
    {
        _fullEnergyPackBanner.SetActive(isVisible);
        _fullEnergyPackButton.Interactable = isInteractable;
        if (isVisible) FullEnergyPackRewardRenderer.Render(_fullEnergyPackRewardRoot, rewards, visualCatalog);
        else FullEnergyPackRewardRenderer.Clear(_fullEnergyPackRewardRoot);
    }

    protected override void OnStart()
    {
        _closeButton.Clicked += HandleCloseClicked;
        // The inner button is needed by now; without one this line throws.
        _priceButton.Button!.Clicked += HandlePriceClicked;
        _fullEnergyPackButton.Clicked += HandleFullEnergyPackClicked;
        _adsButton.Initialize(RewardedAdPlacements.EnergyRefill);
        _adsButton.SetRewardedRequestHandler(HandleAdsClicked);
        // Written once, as the amounts come from the data file and do not depend on the wallet or
        // the ticket.
        _usualRewardCountText.Text = Amounts.Times(UsualCurrencyAmount);
        _plusRewardCountText.Text = Amounts.Times(PlusCurrencyAmount);
    }

    protected override void ValidateDependencies() => RequireNotNull(_values, nameof(_values));

    private void HandleCloseClicked() => CloseRequested?.Invoke();

    private void HandlePriceClicked() => PriceRequested?.Invoke();

    private void HandleFullEnergyPackClicked() => FullEnergyPackRequested?.Invoke();

    /// <summary>The presenter shows the ad and grants the reward, so the button's callback always gets false.</summary>
    private void HandleAdsClicked(Action<bool> closed)
    {
        // The request goes out before the button is told that it is over, so the presenter has
        // already reacted when the callback runs.
        AdsRequested?.Invoke();
        closed(false);
    }
}
