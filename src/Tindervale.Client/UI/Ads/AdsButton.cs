using Tindervale.Client.Core;
using Tindervale.Client.UI.Widgets;
using Tindervale.Engine.Objects;
using Tindervale.Engine.Services;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Services.Ads;

namespace Tindervale.Client.UI.Ads;

/// <summary>
/// A button that starts a rewarded ad. It follows its placement's availability, and shows the ad itself unless its owner
/// does.
/// </summary>
public class AdsButton : UIButtonBaseView
{
    internal ModeGameObjectToggle _availableRv = null!;
    internal RewardedAdTicketButtonView? _ticketButtonView;

    /// <summary>Replaces the button's own ad request; must call the given callback with whether the reward was earned.</summary>
    private Action<Action<bool>>? _showRewardedOverride;

    [Inject] private readonly RewardedAdsService _rewardedAdsService = null!;

    private string _placement = "";

    /// <summary>Raised on each press, before the ad is requested.</summary>
    public event Action? RewardedRequested;

    /// <summary>Raised when the ad or ticket has earned the reward.</summary>
    public event Action? RewardedSuccess;

    /// <summary>Sets the placement; an empty name keeps the old one.</summary>
    public virtual void Initialize(string? placement)
    {
        if (!string.IsNullOrEmpty(placement)) _placement = placement;
        if (IsActiveAndEnabled) CheckAvailability();
    }

    public void SetPlacement(string? placement) => Initialize(placement);

    public virtual void SetAvailabilityState(bool isAvailable)
    {
        _availableRv.SetActiveMode(isAvailable);
        _button.Interactable = isAvailable;
    }

    /// <summary>Switches between the watch-an-ad look and the spend-a-ticket look.</summary>
    public void SetTicketMode(bool isTicketMode) => _ticketButtonView?.SetTicketMode(isTicketMode);

    public void SetRewardedRequestHandler(Action<Action<bool>>? handler) => _showRewardedOverride = handler;

    public void Click() => _button.Press();

    protected override void OnEnable()
    {
        _rewardedAdsService.RewardedAvailabilityChanged += HandleAvailabilityChanged;
        _button.Clicked += HandleClicked;
        CheckAvailability();
    }

    protected override void OnDisable()
    {
        _rewardedAdsService.RewardedAvailabilityChanged -= HandleAvailabilityChanged;
        _button.Clicked -= HandleClicked;
    }

    private void CheckAvailability()
    {
        if (_placement.Length > 0) SetAvailabilityState(_rewardedAdsService.IsRewardedPlacementAvailable(_placement));
    }

    private void HandleAvailabilityChanged(string placement, bool isAvailable)
    {
        if (placement == _placement) SetAvailabilityState(isAvailable);
    }

    private void HandleClicked()
    {
        RewardedRequested?.Invoke();
        if (_showRewardedOverride is { } show) show(HandleCompleted);
        else _rewardedAdsService.ShowRewarded(_placement, HandleCompleted);
    }

    private void HandleCompleted(bool isRewarded)
    {
        if (isRewarded) RewardedSuccess?.Invoke();
    }
}

/// <summary>A rewarded-ad button with a limited number of uses.</summary>
public sealed class CapAdsButton : AdsButton
{
    private readonly ModeGameObjectToggle? _timerOrAttemptToggle = null;
    internal TextLabel?[] _attemptTexts = [];

    private bool _hasAttempts = true;
    private bool _isRewardedAvailable = true;

    public void UpdateCountText(string? text)
    {
        foreach (var label in _attemptTexts)
        {
            if (label is not null) label.Text = text;
        }
    }

    public void SetAttemptMode(bool hasAttempts)
    {
        _hasAttempts = hasAttempts;
        ApplyAttemptMode();
    }

    public override void SetAvailabilityState(bool isAvailable)
    {
        _isRewardedAvailable = isAvailable;
        base.SetAvailabilityState(isAvailable);
        ApplyAttemptMode();
    }

    private void ApplyAttemptMode()
    {
        _timerOrAttemptToggle?.SetActiveMode(_hasAttempts);
        _button.Interactable = _hasAttempts && _isRewardedAvailable;
    }
}

public sealed class TimerCapAdsButton : Component;
