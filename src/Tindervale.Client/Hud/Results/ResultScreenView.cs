/*
 * Fills and shows the end screen of a run from one ResultWindowArgs. ApplyArgs drives it: it binds
 * the buttons, clears the rewards, stores the dungeon and reward flags, and last calls ShowResult,
 * which uses both flags to choose the buttons and the caption. Presses leave as events, so
 * granting rewards, showing ads and going home are up to the listeners. Hide, ResetView and
 * OnCloseAsync take the visuals down again.
 */
using System.Globalization;
using Tindervale.Client.UI.Ads;
using Tindervale.Client.UI.Rewards;
using Tindervale.Client.UI.Widgets;
using Tindervale.Client.UI.Windows;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Objects;
using Tindervale.Engine.Services;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Core.Localization;
using Tindervale.Gameplay.Meta.Rewards;
using Tindervale.Gameplay.Services.Device;

namespace Tindervale.Client.Hud.Results;

/// <summary>Shows victory or defeat and the rewards. It only raises events for the buttons pressed.</summary>
public sealed partial class ResultScreenView : BaseWindow, IGameplayModalWindow
{
    private const string WinLabel = "WIN";
    private const string LoseLabel = "LOSE";

    private SceneObject winContent = null!;
    private SceneObject loseContent = null!;
    private LocalizedText loseTextParamsManager = null!;
    private AdsButton claimX2Button = null!;
    private UITextButtonView claimButton = null!;
    private RewardPanelView rewardPanelView = null!;
    private Button _homeBaseButton = null!;
    private AdsButton _adsClaimButton = null!;
    private Image _backRewardPanelImage = null!;

    /// <summary>The reward panel's backgrounds, keyed by whether the run was lost.</summary>
    private Dictionary<bool, Sprite?> _backsRewardPanelByLoseWin = null!;

    private LocalizedText _rewardText = null!;

    [Inject(Optional = true)] private readonly IRewardVisuals? _rewardVisualService = null;

    private bool _isDungeonRun;
    private bool _hasResultRewards;

    public event Action<bool>? ResultShown;
    public event Action? RewardClaimRequested;
    public event Action? RewardClaimX2Requested;
    public event Action? HomeRequested;
    public event Action? AdsClaimRequested;

    GameplayModalType IGameplayModalWindow.ModalType => GameplayModalType.Result;

    /// <summary>
    /// SetResultContext and SetRewards must run before ShowResult, because ApplyResultButtons reads
    /// the flags they store; in another order a defeat would get its buttons from stale flags.
    /// </summary>
    public override void ApplyArgs(IWindowArgs? args)
    {
        if (args is not ResultWindowArgs result) throw new InvalidOperationException("ResultScreenView requires ResultWindowArgs.");
        BindButtons();
        HideRewards();
        SetResultContext(result.IsWin, result.IsDungeonRun);
        SetLoseWaveTextParams(result.CompletedWaves, result.TotalWaves);
        SetRewards(result.Rewards);
        SetClaimX2TicketMode(result.HasAdSkipTicket);
        ShowResult(result.IsWin ? WinLabel : LoseLabel);
    }

    /// <summary>
    /// Only the label WIN, in upper or lower case, counts as victory; other text shows the defeat.
    /// ResultShown is raised after the object is activated and the buttons are chosen, so listeners
    /// meet a finished screen.
    /// </summary>
    public void ShowResult(string label)
    {
        var isWin = string.Equals(label, WinLabel, StringComparison.OrdinalIgnoreCase);
        winContent.SetActive(isWin);
        loseContent.SetActive(!isWin);
        ApplyResultButtons(isWin);
        ApplyRewardPanelPresentation(isWin);
        Object.SetActive(true);
        ResultShown?.Invoke(isWin);
        GameHaptics.Play(isWin ? HapticType.Success : HapticType.Error);
    }

    public void SetResultContext(bool isWin, bool isDungeonRun)
    {
        _isDungeonRun = isDungeonRun;
        ApplyRewardPanelPresentation(isWin);
    }

    public void SetLoseWaveTextParams(int completedWaves, int totalWaves)
    {
        // The first value is set without a refresh, so the text is not rebuilt with one new and
        // one old number.
        loseTextParamsManager.SetParameterValue("0", completedWaves.ToString(CultureInfo.InvariantCulture), refresh: false);
        loseTextParamsManager.SetParameterValue("1", totalWaves.ToString(CultureInfo.InvariantCulture));
    }

    public void SetRewards(IReadOnlyList<Reward>? rewards)
    {
        // Null and an empty list both count as no rewards. The buttons follow this flag only at
        // the next ShowResult.
        _hasResultRewards = rewards is { Count: > 0 };
        rewardPanelView.Show(rewards, _rewardVisualService);
    }

    public void SetClaimX2TicketMode(bool hasAdSkipTicket)
    {
        claimX2Button.SetTicketMode(hasAdSkipTicket);
        _adsClaimButton.SetTicketMode(hasAdSkipTicket);
    }

    /// <summary>
    /// An initialized window goes through Close, with OnCloseAsync hiding the visuals; before that
    /// there is no window to close, so the object is switched off directly.
    /// </summary>
    public void Hide()
    {
        if (IsInitialized)
        {
            Close();
            return;
        }

        HideVisuals();
        Object.SetActive(false);
    }

    public void ResetView()
    {
        Hide();
        SetLoseWaveTextParams(0, 0);
        HideVisuals();
        // HideVisuals leaves the two result contents alone, so they are switched off here.
        winContent.SetActive(false);
        loseContent.SetActive(false);
        _isDungeonRun = false;
    }

    protected override Task OnCloseAsync(WindowCloseRequest closeRequest, CancellationToken cancellationToken)
    {
        HideVisuals();
        return Task.CompletedTask;
    }

    protected override void ValidateDependencies()
    {
        // The keys are checked before the lookups, because the dictionary's indexer throws on a
        // missing key.
        RequireNotNull(_backsRewardPanelByLoseWin, nameof(_backsRewardPanelByLoseWin));
        Require(_backsRewardPanelByLoseWin.ContainsKey(false), "_backsRewardPanelByLoseWin must contain win sprite.");
        Require(_backsRewardPanelByLoseWin.ContainsKey(true), "_backsRewardPanelByLoseWin must contain lose sprite.");
        RequireAssigned(_backsRewardPanelByLoseWin[false], "_backsRewardPanelByLoseWin[false]");
        RequireAssigned(_backsRewardPanelByLoseWin[true], "_backsRewardPanelByLoseWin[true]");
    }

    // Buttons keep a handler once, however often they are bound.
    private void BindButtons()
    {
        claimButton.Button.Clicked += HandleClaimClicked;
        _homeBaseButton.Clicked += HandleHomeClicked;

        // Whoever listens shows the ad.
        claimX2Button.SetRewardedRequestHandler(_ => RewardClaimX2Requested?.Invoke());
        _adsClaimButton.SetRewardedRequestHandler(_ => AdsClaimRequested?.Invoke());
    }

    private void HandleClaimClicked() => RewardClaimRequested?.Invoke();

    private void HandleHomeClicked() => HomeRequested?.Invoke();

    /// <summary>
    /// A victory offers both claim buttons, even without rewards. A defeat offers them only if
    /// there are rewards and the run was no dungeon. A dungeon defeat with rewards gets the home
    /// button and the ad claim; a defeat without rewards gets the home button alone.
    /// </summary>
    private void ApplyResultButtons(bool isWin)
    {
        var canClaim = isWin || (_hasResultRewards && !_isDungeonRun);
        claimButton.Object.SetActive(canClaim);
        claimX2Button.Object.SetActive(canClaim);
        _homeBaseButton.Object.SetActive(!canClaim);
        _adsClaimButton.Object.SetActive(!canClaim && _hasResultRewards);
    }

    private void ApplyRewardPanelPresentation(bool isWin)
    {
        // The key means "lost", hence the negation: a victory looks up false.
        if (_backsRewardPanelByLoseWin.TryGetValue(!isWin, out var back)) _backRewardPanelImage.Sprite = back;
        // Only a defeat in a dungeon is captioned as lost rewards.
        var caption = isWin || !_isDungeonRun ? LocalizationKeys.Common.REWARDS : LocalizationKeys.Common.LOST_REWARDS;
        _rewardText.Term = caption.FullKey;
    }

    private void HideRewards()
    {
        rewardPanelView.Clear();
        rewardPanelView.Object.SetActive(false);
        _hasResultRewards = false;
    }

    private void HideVisuals()
    {
        HideRewards();
        claimButton.Object.SetActive(false);
        claimX2Button.Object.SetActive(false);
        _homeBaseButton.Object.SetActive(false);
        _adsClaimButton.Object.SetActive(false);
    }
}
