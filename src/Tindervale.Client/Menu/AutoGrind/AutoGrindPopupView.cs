/*
 * Shows the state of the mine on two tabs and turns button clicks into events for its owner to act
 * on; it claims nothing itself. The owner calls BeginWithTab for a new opening and then Render
 * with each new snapshot. Render keeps the snapshot, so a tab click can redraw from it without
 * asking for data again. Controls and texts are set on each Render, but the reward panel is
 * rebuilt only when the shown rewards differ from those last drawn.
 */
using System.Globalization;
using Tindervale.Client.Core;
using Tindervale.Client.Core.Localization;
using Tindervale.Client.UI.Ads;
using Tindervale.Client.UI.Rewards;
using Tindervale.Client.UI.Widgets;
using Tindervale.Client.UI.Windows;
using Tindervale.Engine.Core;
using Tindervale.Engine.Objects;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Core.Localization;
using Tindervale.Gameplay.Meta.Rewards;
using Tindervale.Gameplay.Services.Ads;

namespace Tindervale.Client.Menu.AutoGrind;

/// <summary>The mine: what the squad has dug up on one tab, on the other what can be had at once.</summary>
public sealed partial class AutoGrindPopupView : BaseWindow
{
    /// <summary>Shown in place of the amount of the random bonus token.</summary>
    private const string FinalFactionTokenAmountRange = "0-2";

    private Button _miningTabButton = null!;
    private Button _instantTabButton = null!;
    private ModeGameObjectToggle _tabToggle = null!;
    private SceneObject _miningMarker = null!;
    private SceneObject _instantMarker = null!;
    private Button _closeButton = null!;
    private LocalizedText _autoGrindDescriptionText = null!;
    private LocalizedText _miningTimeText = null!;
    private HeaderCurrencyItemView _softMiningPerHourText = null!;
    private Button _claimButton = null!;
    private SceneObject _claimTimerContainer = null!;
    private TextLabel _claimTimerText = null!;
    private CapAdsButton _adsButton = null!;
    private LocalizedText _adsAvailableText = null!;
    private PriceButton _energyButton = null!;
    private LocalizedText _energyAvailableText = null!;
    private RewardPanelView _rewardPanel = null!;
    private SceneObject _rewardStateRoot = null!;
    private SceneObject _emptyStateRoot = null!;

    /// <summary>
    /// The last snapshot and visuals passed to Render, kept for redrawing on a tab click. Null data
    /// means that nothing has been rendered since BeginWithTab, and then a tab change only moves
    /// the toggle.
    /// </summary>
    private AutoGrindPopupViewData? _lastData;
    private IRewardVisuals? _rewardVisualService;
    /// <summary>
    /// Copies of the rewards now on the panel, against which AreEqual checks the next ones. Null
    /// forces a redraw.
    /// </summary>
    private List<Reward>? _renderedRewards;
    private bool _isMiningTabSelected = true;

    /// <summary>
    /// Hides the base window's event of the same name. The close button raises this one, so a
    /// handler must subscribe through this type to hear it.
    /// </summary>
    public new event Action? CloseRequested;
    public event Action? ClaimRequested;

    /// <summary>Raised after an ad was watched or a ticket spent.</summary>
    public event Action? AdsRewarded;

    public event Action? EnergyRequested;

    /// <summary>Selects the tab for a new opening and forces a full redraw.</summary>
    public void BeginWithTab(bool isMining)
    {
        // Both fields are cleared before the tab is set, so that SetSelectedTab does not draw the
        // data of the previous opening. The next Render then does the full redraw.
        _renderedRewards = null;
        _lastData = null;
        SetSelectedTab(isMining);
    }

    public void Render(AutoGrindPopupViewData data, IRewardVisuals rewardVisualService)
    {
        _lastData = data;
        _rewardVisualService = rewardVisualService;
        RefreshControls(data);
        RefreshTexts(data);
        RefreshRewardPresentation(data);
    }

    protected override void OnWake()
    {
        base.OnWake();
        _miningTabButton.Clicked += HandleMiningTabClicked;
        _instantTabButton.Clicked += HandleInstantTabClicked;
        _closeButton.Clicked += HandleCloseClicked;
        _claimButton.Clicked += HandleClaimClicked;
        _energyButton.Button!.Clicked += HandleEnergyClicked;
        _adsButton.RewardedSuccess += HandleAdsRewarded;
        _adsButton.Initialize(RewardedAdPlacements.AutoGrind);
    }

    protected override void OnDestroy()
    {
        // An ad can end after the window that asked for it.
        if (_adsButton.IsAlive()) _adsButton.RewardedSuccess -= HandleAdsRewarded;
    }

    private static bool AreEqual(IReadOnlyList<Reward> rewards, List<Reward>? others)
    {
        // A null list has a null count, which differs from any number, even 0. So the first Render
        // after BeginWithTab draws an empty mine too.
        if (rewards.Count != others?.Count) return false;
        for (var i = 0; i < rewards.Count; i++)
        {
            if (rewards[i].Amount != others[i].Amount || !IsSameThing(rewards[i], others[i])) return false;
        }

        return true;
    }

    /// <summary>
    /// Compares what the reward is and leaves out the amount, which AreEqual checks separately and
    /// BuildAmountTexts does not care about.
    /// </summary>
    private static bool IsSameThing(Reward a, Reward b) => (a.Kind, a.Id, a.ContextId) == (b.Kind, b.Id, b.ContextId);

    private static bool IsFactionToken(Reward reward) =>
        reward.Kind == RewardKind.Currency && RewardService.AnySquadTokenCurrencyIds.Contains(reward.Id);

    /// <summary>Returns amount texts with a range for the bonus token, or null if there is no such token.</summary>
    private static string?[]? BuildAmountTexts(IReadOnlyList<Reward> shown, IReadOnlyList<Reward> fullRewards)
    {
        // The bonus token is looked up in the full rewards, as the last squad token there. It may
        // be missing from the shown list, in which case the result holds only nulls.
        if (fullRewards.LastOrDefault(IsFactionToken) is not { } token) return null;
        var texts = new string?[shown.Count];
        // Searches from the end and stops at the first match, so only the last entry of that token
        // gets the range. For a shown list of soft currency, token A, token A the texts are null,
        // null, "0-2"; a null entry means that no text is supplied for that reward.
        for (var i = shown.Count - 1; i >= 0; i--)
        {
            if (!IsSameThing(shown[i], token)) continue;
            texts[i] = FinalFactionTokenAmountRange;
            break;
        }

        return texts;
    }

    /// <summary>
    /// The field is set before the refreshes because both read it. Texts are not refreshed here,
    /// since none of their values depends on the tab.
    /// </summary>
    private void SetSelectedTab(bool isMining)
    {
        _isMiningTabSelected = isMining;
        _tabToggle.SetActiveMode(isMining);
        if (_lastData is not { } data) return;
        RefreshControls(data);
        RefreshRewardPresentation(data);
    }

    private void RefreshControls(AutoGrindPopupViewData data)
    {
        _miningMarker.SetActive(data.IsFull);
        _instantMarker.SetActive(data.HasInstantAction);
        // Hidden at zero, so a full mine shows no countdown.
        _miningTimeText.Object.SetActive(data.TimeUntilFull > TimeSpan.Zero);
        _claimButton.Interactable = data.CanClaimAccumulated;
        _claimTimerContainer.SetActive(!data.HasRewards);
        // The status line and the hourly rate take turns on the mining tab: the first with rewards
        // in the mine, the second without. The instant tab shows neither.
        _autoGrindDescriptionText.Object.SetActive(_isMiningTabSelected && data.HasRewards);
        _softMiningPerHourText.Object.SetActive(_isMiningTabSelected && !data.HasRewards);
        _adsButton.SetTicketMode(data.HasAdSkipTicket);

        // The button follows the ads by itself; it must not offer one that brings nothing.
        _adsButton.SetAttemptMode(data.CanClaimForAds);
        // Stays clickable while energy claims remain, even if the player is short of energy. The
        // shortage is shown only through the price state below.
        _energyButton.Button!.Interactable = data.CanTapEnergyButton;
        _energyButton.SetPrices([new PriceButton.PriceState(data.EnergyCost, data.HasEnoughEnergy)]);
    }

    private void RefreshTexts(AutoGrindPopupViewData data)
    {
        _autoGrindDescriptionText.Term = (data.IsFull ? LocalizationKeys.Common.AUTOGRIND_FULL : LocalizationKeys.Common.AUTOGRIND_NOT_FULL).FullKey;
        // Rounds up, so that the last part of a second still reads as one second: 0.2 s gives 1,
        // and only zero gives 0.
        ShowMiningTime((int)Math.Ceiling(data.TimeUntilFull.TotalSeconds));
        _claimTimerText.Text = data.TimeUntilNextRewardUpdate.ToColonTimeString();
        _softMiningPerHourText.SetAmount(data.SoftMiningPerHour);
        _adsAvailableText.SetText(LocalizationKeys.Common.AVAILABLE_0_1, data.AdsClaimsRemaining, data.AdsClaimLimit);
        _energyAvailableText.SetText(LocalizationKeys.Common.AVAILABLE_0_1, data.EnergyClaimsRemaining, data.EnergyClaimLimit);
    }

    /// <summary>
    /// Splits seconds into hours, minutes and seconds: 3726 gives 1, 02 and 06. Hours are not
    /// wrapped into days, so 90000 gives 25, 00 and 00. The first two calls hold back the refresh,
    /// so the text is not redrawn with a mix of old and new parts.
    /// </summary>
    private void ShowMiningTime(int seconds)
    {
        _miningTimeText.SetParameterValue("0", (seconds / 3600).ToString(CultureInfo.InvariantCulture), refresh: false);
        _miningTimeText.SetParameterValue("1", (seconds / 60 % 60).ToString("00", CultureInfo.InvariantCulture), refresh: false);
        _miningTimeText.SetParameterValue("2", (seconds % 60).ToString("00", CultureInfo.InvariantCulture));
    }

    private void RefreshRewardPresentation(AutoGrindPopupViewData data)
    {
        var shown = _isMiningTabSelected ? data.Rewards : data.InstantRewards;
        // Render may come often while only the timers change; equal rewards leave the panel as it
        // is.
        if (AreEqual(shown, _renderedRewards)) return;
        // Clones are kept rather than the rewards themselves. If a live reward's amount were
        // changed in place, the list would otherwise be compared with itself and the change
        // missed.
        _renderedRewards = [.. shown.Select(reward => reward.Clone())];
        // A list whose amounts are all zero counts as empty: the placeholder replaces the panel,
        // and the panel is given null instead of the list.
        var hasRewards = shown.Any(reward => reward.Amount > 0);
        _rewardStateRoot.SetActive(hasRewards);
        _emptyStateRoot.SetActive(!hasRewards);
        _rewardPanel.Show(hasRewards ? shown : null, _rewardVisualService, BuildAmountTexts(shown, data.FullRewards));
    }

    private void HandleMiningTabClicked() => SetSelectedTab(isMining: true);

    private void HandleInstantTabClicked() => SetSelectedTab(isMining: false);

    private void HandleCloseClicked() => CloseRequested?.Invoke();

    private void HandleClaimClicked() => ClaimRequested?.Invoke();

    private void HandleAdsRewarded() => AdsRewarded?.Invoke();

    private void HandleEnergyClicked() => EnergyRequested?.Invoke();
}
