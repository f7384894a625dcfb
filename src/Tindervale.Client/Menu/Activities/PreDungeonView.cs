using Tindervale.Client.Core.Localization;
using Tindervale.Client.UI.Ads;
using Tindervale.Client.UI.Rewards;
using Tindervale.Client.UI.Widgets;
using Tindervale.Client.UI.Windows;
using Tindervale.Engine.Core;
using Tindervale.Engine.Objects;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Core.Localization;
using Tindervale.Gameplay.Meta.Activities;
using Tindervale.Gameplay.Meta.Rewards;
using Tindervale.Gameplay.Services.Ads;

namespace Tindervale.Client.Menu.Activities;

/// <summary>The way into a dungeon: for a key or an ad the player plays its next level, or takes half of what that pays.</summary>
public sealed partial class PreDungeonView : BaseWindow
{
    private Button _closeButton = null!;
    private Button _backgroundTapButton = null!;
    private LocalizedText _titleText = null!;
    private LocalizedText _levelText = null!;
    private Image _activityBackPreviewImage = null!;
    private Image _subActivityBackImage = null!;
    private Image _backgroundImage = null!;
    private RectTransform _rewardParent = null!;
    private Image _currencyPricePreviewImage = null!;
    private TextLabel _keyCountText = null!;
    private RewardSlot _tryNextCurrencyButton = null!;
    private RewardSlot _justTakeCurrencyButton = null!;
    private AdsButton _tryNextAdsButton = null!;
    private AdsButton _justTakeAdsButton = null!;
    private UITextButtonView _unavailableLevelButton = null!;
    private LocalizedText _completeLevelText = null!;

    private bool _isDungeonLevelLoading;
    private bool _isDungeonLevelAvailable = true;

    public new event Action? CloseRequested;
    public event Action? TryNextCurrencyRequested;
    public event Action? JustTakeCurrencyRequested;

    /// <summary>Raised after the button's ad was watched or a ticket spent.</summary>
    public event Action? TryNextAdsRequested;

    /// <inheritdoc cref="TryNextAdsRequested"/>
    public event Action? JustTakeAdsRequested;

    /// <summary>Where the rewards of the next level are shown.</summary>
    public RectTransform RewardPreviewFlightSource => _rewardParent;

    public RectTransform JustTakeCurrencyRewardFlightSource => (RectTransform)_justTakeCurrencyButton.Transform;

    public RectTransform JustTakeAdsRewardFlightSource => (RectTransform)_justTakeAdsButton.Transform;

    /// <param name="price">What one level costs now.</param>
    public void Initialize(
        DungeonActivityConfig? dungeon, Reward? price, IRewardVisuals rewardVisualService, DungeonAdPlacements? adPlacements)
    {
        _backgroundImage.Show(dungeon?.chapterPicture);
        _subActivityBackImage.Show(dungeon?.bossPicture);
        _activityBackPreviewImage.Show(dungeon?.PreDungeonBackground);
        _currencyPricePreviewImage.Show(price is null ? null : rewardVisualService.GetSpriteOrNull(price));
        ShowPrice(_tryNextCurrencyButton);
        ShowPrice(_justTakeCurrencyButton);
        _tryNextAdsButton.Initialize(adPlacements?.TryNext);
        _justTakeAdsButton.Initialize(adPlacements?.JustTake);
        _isDungeonLevelLoading = false;

        void ShowPrice(RewardSlot slot)
        {
            slot.SetReward(price, rewardVisualService, isInteractable: true);

            // The slot stays visible even when the price is zero.
            slot.SetVisible(true);
        }
    }

    /// <summary>The handler shows the ad for the next level in place of the button, and reports whether it was earned.</summary>
    public void SetTryNextAdsHandler(Action<Action<bool>> handler) => _tryNextAdsButton.SetRewardedRequestHandler(handler);

    public void SetAdSkipTicketAvailable(bool isAvailable)
    {
        _tryNextAdsButton.SetTicketMode(isAvailable);
        _justTakeAdsButton.SetTicketMode(isAvailable);
    }

    public void SetTitleTerm(string term) => _titleText.Term = term;

    public void SetLevelNumber(int number) => _levelText.SetText(LocalizationKeys.Common.STAGE_0, number);

    public void SetKeyCountText(string text) => _keyCountText.Text = text;

    /// <summary>Shows the next level's rewards, skipping those without a visual.</summary>
    public void SetRewardsPreview(IReadOnlyList<Reward> rewards, RewardVisualService rewardVisualService)
    {
        Lifetime.DestroyChildren(_rewardParent);
        foreach (var reward in rewards)
        {
            if (rewardVisualService.TryGetPrefab(reward, out var prefab))
                Templates.Create(prefab, _rewardParent).Get<RewardItemView>()?.SetAmount(reward.Amount);
        }
    }

    public void SetDungeonLevelLoading(bool isLoading) => _isDungeonLevelLoading = isLoading;

    /// <param name="requiredLevel">The level of the main game that opens this one.</param>
    public void SetDungeonLevelAvailability(bool isAvailable, int requiredLevel)
    {
        _isDungeonLevelAvailable = isAvailable;
        _unavailableLevelButton.Object.SetActive(!isAvailable);
        if (!isAvailable) _completeLevelText.SetText(LocalizationKeys.Common.COMPLETE_LEVEL0, requiredLevel);
    }

    /// <summary>Shows the buttons that lead somewhere now: ads stand in for keys that the player lacks.</summary>
    /// <param name="isEntryFree">The level is resumed, so the way in shows neither a price nor an ad.</param>
    public void SetDungeonKeyAvailability(bool hasEnoughDungeonKeys, bool canJustTake, bool isEntryFree)
    {
        var areAdsAllowed = !hasEnoughDungeonKeys && !_isDungeonLevelLoading;
        _tryNextCurrencyButton.SetVisible((hasEnoughDungeonKeys || isEntryFree) && _isDungeonLevelAvailable);
        _tryNextCurrencyButton.RewardPreview.Object.SetActive(!isEntryFree);
        _tryNextCurrencyButton.CountText.Object.SetActive(!isEntryFree);
        _tryNextAdsButton.Object.SetActive(areAdsAllowed && !isEntryFree && _isDungeonLevelAvailable);
        _justTakeCurrencyButton.SetVisible(hasEnoughDungeonKeys && canJustTake);
        _justTakeAdsButton.Object.SetActive(areAdsAllowed && canJustTake);
    }

    protected override void OnWake()
    {
        base.OnWake();
        _closeButton.Clicked += HandleCloseClicked;
        _backgroundTapButton.Clicked += HandleCloseClicked;
        _tryNextCurrencyButton.Button.Clicked += HandleTryNextCurrencyClicked;
        _justTakeCurrencyButton.Button.Clicked += HandleJustTakeCurrencyClicked;
        _tryNextAdsButton.RewardedSuccess += HandleTryNextAdsRewarded;
        _justTakeAdsButton.RewardedSuccess += HandleJustTakeAdsRewarded;
    }

    protected override void OnDestroy()
    {
        // An ad can end after the window that asked for it.
        if (_tryNextAdsButton.IsAlive()) _tryNextAdsButton.RewardedSuccess -= HandleTryNextAdsRewarded;
        if (_justTakeAdsButton.IsAlive()) _justTakeAdsButton.RewardedSuccess -= HandleJustTakeAdsRewarded;
    }

    private void HandleCloseClicked() => CloseRequested?.Invoke();

    private void HandleTryNextCurrencyClicked() => TryNextCurrencyRequested?.Invoke();

    private void HandleJustTakeCurrencyClicked() => JustTakeCurrencyRequested?.Invoke();

    private void HandleTryNextAdsRewarded() => TryNextAdsRequested?.Invoke();

    private void HandleJustTakeAdsRewarded() => JustTakeAdsRequested?.Invoke();
}
