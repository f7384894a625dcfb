/*
 * Drives the controls of the prep phase: the start button with its four looks, the shop strip, and
 * the paid and ad rerolls. SetPrepPhase passes the phase on to the camera, the shop and the
 * panels, and WaitForShopHiddenAsync lets a caller wait until the strip has slid away. The start
 * button's look is worked out again from visibility, interactability and the boss flag whenever
 * one of them is set here. Ticket mode depends on two flags, which ApplyBattleShopAdSkipTicketMode
 * combines. Clicks go straight to the optional callbacks.
 */
using Tindervale.Client.Core;
using Tindervale.Client.Presentation.ShopStrip;
using Tindervale.Client.UI.Ads;
using Tindervale.Client.UI.Widgets;
using Tindervale.Engine.Core;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Motion;
using Tindervale.Engine.Objects;
using Tindervale.Engine.Tasks;
using Tindervale.Engine.UI;

namespace Tindervale.Client.Hud;

// What the player works with between the waves: the shop, its rerolls and the start.
public sealed partial class GameplayLoopHudView
{
    private static readonly int s_shopHiddenState = Animator.Id("GUIBattleStore_Down");

    public Button startBattleButton = null!;
    public SceneObject startBattleAvailableState = null!;
    public SceneObject startBattleUnavailableState = null!;
    public SceneObject startBattleBossAvailableState = null!;
    public SceneObject startBattleBossUnavailableState = null!;

    public ShopView shopView = null!;
    public Animator shopAnimator = null!;

    public Button rerollShopButton = null!;
    public TextLabel rerollCostText = null!;

    /// <summary>Switches the reroll button between its price and its free look.</summary>
    public ModeGameObjectToggle displayCostToggle = null!;

    public Color affordableRerollCostColor = Color.White;
    public Color insufficientRerollCostColor = Palette.TooDear;
    public Button adsRerollShopButton = null!;
    public RewardedAdTicketButtonView adsRerollTicketButtonView = null!;

    private bool _isPrepPhase;
    private bool _hasBossInUpcomingWave;
    private bool _hasAdSkipTicket;
    private bool _isBattleShopAdsTicketDialogEnabled;

    public ShopView ShopView => shopView;

    /// <summary>
    /// Being in the hidden state is not enough: the transition must be over and the state's clip
    /// played through once, which a normalized time of 1 marks.
    /// </summary>
    private bool IsShopHidden =>
        !shopAnimator.InTransition() && shopAnimator.CurrentState()?.Is(s_shopHiddenState) == true && shopAnimator.NormalizedTime() >= 1f;

    public void SetPrepVisible(bool isVisible)
    {
        startBattleButton.Object.SetActive(isVisible);
        RefreshStartBattleState(isVisible);
        // Showing leaves the reroll buttons alone; SetShopRerollButtons decides which of them
        // appear.
        if (!isVisible) SetShopRerollButtons(false, false, false);
    }

    public void SetStartBattleEnabled(bool isEnabled)
    {
        // Set before the refresh, which reads Interactable to choose the look.
        startBattleButton.Interactable = isEnabled;
        RefreshStartBattleState(startBattleButton.Object.ActiveSelf);
    }

    public void SetStartBattleBossWave(bool hasBossInUpcomingWave)
    {
        _hasBossInUpcomingWave = hasBossInUpcomingWave;
        RefreshStartBattleState(startBattleButton.Object.ActiveSelf);
    }

    public void SetReroll(bool displayCost, int rerollCost, bool canAfford, bool isInteractable)
    {
        displayCostToggle.SetActiveMode(displayCost);
        rerollCostText.Text = Amounts.Plain(rerollCost);
        // The colour only shows whether the player can pay; isInteractable decides separately
        // whether the button reacts.
        rerollCostText.Color = canAfford ? affordableRerollCostColor : insufficientRerollCostColor;
        rerollShopButton.Interactable = isInteractable;
    }

    public void SetShopRerollButtons(bool isPaidVisible, bool isAdsVisible, bool isAdsInteractable)
    {
        rerollShopButton.Object.SetActive(isPaidVisible);
        adsRerollShopButton.Object.SetActive(isAdsVisible);
        adsRerollShopButton.Interactable = isAdsInteractable;
    }

    public void SetPrepPhase(bool isPrepPhase)
    {
        // Kept so that a repeated call with true does not ask for the shop's show animation again.
        var wasPrepPhase = _isPrepPhase;
        _isPrepPhase = isPrepPhase;
        // A bounce still waiting for its delay belongs to the wave and must not play in the prep
        // phase.
        if (isPrepPhase) _waveNumberBounce?.Kill();
        if (_cameraAnimator.IsAlive()) _cameraAnimator.SetBool(s_show, isPrepPhase);
        if (!isPrepPhase) shopView.MarkHidden();
        else if (!wasPrepPhase) shopView.MarkShowAnimationPending();
        shopAnimator.SetBool(s_show, isPrepPhase);
        weaponAbilityButtonsPanel.SetPrepPhase(isPrepPhase);
        _adsAbilityButtonsPanel.SetPrepPhase(isPrepPhase);
        deckPowerPanelView.SetPrepPhase(isPrepPhase);
    }

    /// <summary>Completes when the shop strip is out of sight.</summary>
    public async Task WaitForShopHiddenAsync(CancellationToken cancellationToken = default)
    {
        // A disabled animator would never reach the hidden state, so the wait is skipped, or ends
        // if the animator is disabled meanwhile.
        if (shopAnimator.IsActiveAndEnabled)
            await Frames.Until(() => !shopAnimator.IsActiveAndEnabled || IsShopHidden, cancellationToken);
    }

    /// <summary>Lets every button that pays for an ad, here and in the open windows, ask for a ticket instead.</summary>
    public void SetAdSkipTicketAvailable(bool hasAdSkipTicket)
    {
        // Called every frame. Windows that open later get the flag through their arguments.
        if (_hasAdSkipTicket == hasAdSkipTicket) return;
        // Stored before the two calls below, because ApplyBattleShopAdSkipTicketMode reads the
        // field.
        _hasAdSkipTicket = hasAdSkipTicket;
        ShowAdSkipTicketInWindows();
        ApplyBattleShopAdSkipTicketMode();
    }

    /// <summary>While the dialog offers the choice between ad and ticket, the shop's buttons always show the ad look.</summary>
    public void SetBattleShopAdsTicketDialogEnabled(bool isEnabled)
    {
        if (_isBattleShopAdsTicketDialogEnabled == isEnabled) return;
        _isBattleShopAdsTicketDialogEnabled = isEnabled;
        ApplyBattleShopAdSkipTicketMode();
    }

    private void RefreshStartBattleState(bool isVisible)
    {
        // At most one of the four looks is active. A visible, enabled button before a boss wave
        // shows only startBattleBossAvailableState; a hidden one shows none.
        var isPossible = startBattleButton.Interactable;
        startBattleAvailableState.SetActive(isVisible && isPossible && !_hasBossInUpcomingWave);
        startBattleUnavailableState.SetActive(isVisible && !isPossible && !_hasBossInUpcomingWave);
        startBattleBossAvailableState.SetActive(isVisible && isPossible && _hasBossInUpcomingWave);
        startBattleBossUnavailableState.SetActive(isVisible && !isPossible && _hasBossInUpcomingWave);
    }

    private void ApplyBattleShopAdSkipTicketMode()
    {
        // The dialog affects only the shop and its reroll, so the ability offers get the plain
        // flag. With a ticket and the dialog enabled, the shop shows the ad look while the ability
        // buttons show the ticket.
        var isTicketMode = _hasAdSkipTicket && !_isBattleShopAdsTicketDialogEnabled;
        shopView.SetAdSkipTicketAvailable(isTicketMode);
        adsRerollTicketButtonView.SetTicketMode(isTicketMode);
        _adsAbilityButtonsPanel.SetTicketMode(_hasAdSkipTicket);
    }

    /// <summary>
    /// The callbacks are looked up at the click, and one that is not set makes the click do
    /// nothing.
    /// </summary>
    private void HandleStartBattleClicked() => _callbacks.OnStartBattleClicked?.Invoke();

    private void HandleRerollClicked() => _callbacks.OnRerollClicked?.Invoke();

    private void HandleAdsRerollClicked() => _callbacks.OnAdsRerollClicked?.Invoke();
}
