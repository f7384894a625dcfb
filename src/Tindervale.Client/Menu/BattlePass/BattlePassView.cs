/*
 * Runs the battle pass window: progress, purchase buttons, and a ladder of levels for which the
 * view itself is the list's source. Render reads the state from the service and reloads the list,
 * which calls back for the count, the height and the line views. Presses and line events are
 * passed on as events of this view, except for the back button, which closes the window directly.
 * OnWake has to come before the first Render, as it connects the list and measures a line.
 */
using System.Globalization;
using Tindervale.Client.Core;
using Tindervale.Client.UI.Rewards;
using Tindervale.Client.UI.Widgets;
using Tindervale.Client.UI.Windows;
using Tindervale.Engine.Core;
using Tindervale.Engine.Objects;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Meta.BattlePass;

namespace Tindervale.Client.Menu.BattlePass;

/// <summary>The ladder of the battle pass.</summary>
public sealed partial class BattlePassView : BaseWindow, IListSource
{
    private readonly Template<BattlePassLineView> _lineViewPrefab = BattlePassLineView.Template;

    private RecyclingList _scroller = null!;
    private Button _backButton = null!;
    private Button _infoButton = null!;
    private UITextButtonView _claimAllButton = null!;
    private UITextButtonView _plusPurchaseButton = null!;
    private UITextButtonView _elitePurchaseButton = null!;
    private ModeGameObjectToggle _plusHeaderToggle = null!;
    private ModeGameObjectToggle _eliteHeaderToggle = null!;
    private TextLabel _levelText = null!;
    private TextLabel _progressLevelText = null!;
    private TextLabel _progressText = null!;
    private Image _progressFill = null!;

    /// <summary>
    /// List positions are indexes into this, not level numbers; ScrollToLevel translates between
    /// the two.
    /// </summary>
    private IReadOnlyList<BattlePassLevelConfigData> _levels = [];
    private BattlePassService _battlePassService = null!;
    private IRewardVisuals _rewardVisualService = null!;
    private float _lineHeight;

    public event Action? ClaimAllRequested;

    public event Action<int, BattlePassTrack>? RewardClaimRequested;

    public event Action<BattlePassTrack>? TrackPurchaseRequested;

    /// <summary>Raised when the player presses the info button.</summary>
    public event Action? XpSourcesRequested;

    /// <summary>Raised with a weapon's id when the player asks for its details.</summary>
    public event Action<string>? PawnInfoRequested;

    int IListSource.Count => _levels.Count;

    /// <summary>Rebuilds the ladder, keeping its scroll position while the window is open.</summary>
    public void Render(BattlePassService battlePassService, IRewardVisuals rewardVisualService)
    {
        (_battlePassService, _rewardVisualService) = (battlePassService, rewardVisualService);
        RenderProgress(battlePassService.Progress);
        // A bought track loses its button here and gains the check mark through its toggle below,
        // so the two must follow the same flag.
        _plusPurchaseButton.Object.SetActive(!battlePassService.IsPlusPurchased);
        _elitePurchaseButton.Object.SetActive(!battlePassService.IsElitePurchased);
        _plusHeaderToggle.SetActiveMode(battlePassService.IsPlusPurchased);
        _eliteHeaderToggle.SetActiveMode(battlePassService.IsElitePurchased);
        _claimAllButton.Object.SetActive(battlePassService.HasClaimableRewards());
        // Has to be replaced before the reload, which asks for the count and the lines at once.
        _levels = battlePassService.Levels;
        // A claim or purchase re-renders the open window, and jumping back would lose the player's
        // place. In any other window state the ladder starts from 0.
        _scroller.Reload(State == WindowState.Opened ? _scroller.NormalisedPosition : 0f);
    }

    public void ScrollToLevel(int level)
    {
        // With one level or none there is nowhere to scroll to.
        if (_levels.Count < 2) return;
        for (var i = 0; i < _levels.Count; i++)
        {
            // Searches by number, so levels need not start at 1 or be contiguous: in a ladder of
            // 5, 6, 7, level 7 is index 2. A level that is not found leaves the position alone.
            if (_levels[i].Level != level) continue;
            _scroller.JumpTo(i);
            return;
        }
    }

    float IListSource.SizeOf(int index) => _lineHeight;

    Component IListSource.ViewFor(RecyclingList list, int index)
    {
        var line = list.Take(_lineViewPrefab);
        line.Name = $"BattlePassLevel_{_levels[index].Level}";
        // A recycled line may still carry this handler. Removing it first, which does nothing if
        // it is absent, keeps one press from raising the event twice.
        line.RewardClaimRequested -= HandleRewardClaimRequested;
        line.RewardClaimRequested += HandleRewardClaimRequested;
        line.PawnInfoRequested -= HandlePawnInfoRequested;
        line.PawnInfoRequested += HandlePawnInfoRequested;
        // Uses the service and visuals stored by the latest Render, so lines that scroll into view
        // later show current state too.
        line.Render(_levels[index], _battlePassService, _rewardVisualService);
        return line;
    }

    protected override void OnWake()
    {
        base.OnWake();
        // Taken from the line prototype, so the template alone decides the height.
        _lineHeight = ((RectTransform)_lineViewPrefab.Prototype.Transform).Size.Y;
        _scroller.Source = this;
        _backButton.Clicked += HandleBackClicked;
        _infoButton.Clicked += HandleInfoClicked;
        _claimAllButton.Button.Clicked += HandleClaimAllClicked;
        _plusPurchaseButton.Button.Clicked += HandlePlusClicked;
        _elitePurchaseButton.Button.Clicked += HandleEliteClicked;
    }

    private void RenderProgress(BattlePassProgress progress)
    {
        _levelText.Text = $"Lv.{progress.Level}";
        _progressLevelText.Text = progress.Level.ToString(CultureInfo.InvariantCulture);
        // The check on RequiredXp also guards the division below; a level that needs no experience
        // is shown as full, like the last one.
        var isUnderWay = !progress.IsMaxLevel && progress.RequiredXp > 0;
        // 150 of 200 fills 0.75 of the bar. 230 of 200 would be 1.15 and is held at 1, while the
        // text still reads 230/200.
        _progressFill.FillAmount = isUnderWay ? Numbers.Clamp01((float)progress.CurrentLevelXp / progress.RequiredXp) : 1f;
        _progressText.Text = isUnderWay ? FormattableString.Invariant($"{progress.CurrentLevelXp}/{progress.RequiredXp}") : "MAX";
    }

    private void HandleBackClicked() => Close(WindowCloseReason.Back);

    private void HandleInfoClicked() => XpSourcesRequested?.Invoke();

    private void HandleClaimAllClicked() => ClaimAllRequested?.Invoke();

    private void HandlePlusClicked() => TrackPurchaseRequested?.Invoke(BattlePassTrack.Plus);

    private void HandleEliteClicked() => TrackPurchaseRequested?.Invoke(BattlePassTrack.Elite);

    private void HandleRewardClaimRequested(int level, BattlePassTrack track) => RewardClaimRequested?.Invoke(level, track);

    private void HandlePawnInfoRequested(string weaponId) => PawnInfoRequested?.Invoke(weaponId);
}
