/*
 * Connects the camp screen to the game's services: service state becomes render calls on the view,
 * and the view's click events become tracked clicks, opened windows and offers, and claims.
 * OnCreated subscribes to both sides, OnOpening draws the current state, and from then on the
 * change handlers redraw the parts that a change touches. Service events can arrive while the menu
 * is closed, so the button renderers check IsOpen and leave the catching up to OnOpening.
 * OnDisposed takes back the subscriptions on the services.
 */
using R3;
using Tindervale.Client.Menu.MetaShop;
using Tindervale.Client.Menu.Shell;
using Tindervale.Client.UI.Rewards;
using Tindervale.Client.UI.Windows;
using Tindervale.Engine.Services;
using Tindervale.Engine.Tasks;
using Tindervale.Gameplay.Core;
using Tindervale.Gameplay.Core.Timing;
using Tindervale.Gameplay.Meta.Activities;
using Tindervale.Gameplay.Meta.BattlePass;
using Tindervale.Gameplay.Meta.MetaShop;
using Tindervale.Gameplay.Meta.Offers;
using Tindervale.Gameplay.Meta.Offers.Registration;
using Tindervale.Gameplay.Meta.Quests;
using Tindervale.Gameplay.Meta.Rewards;
using Tindervale.Gameplay.Run.Checkpoint;
using Tindervale.Gameplay.Save;
using Tindervale.Gameplay.Save.Player;
using Tindervale.Gameplay.Services.Analytics;

namespace Tindervale.Client.Menu.Camp;

/// <summary>
/// MainMenuView.Build puts this component on the window's root element, which is how the view gets
/// its presenter.
/// </summary>
public sealed class MainMenuPresenterBinding : WindowPresenterBinding<MainMenuView, EmptyWindowArgs>
{
    protected override Type PresenterType => typeof(MainMenuPresenter);
}

/// <summary>Keeps the camp up to date and does what its buttons ask for.</summary>
public sealed partial class MainMenuPresenter : WindowPresenter<MainMenuView, EmptyWindowArgs>
{
    [Inject] private readonly ProjectSaveState _projectSaveState = null!;
    [Inject] private readonly PlayerMetaSaveData _playerMetaSaveData = null!;
    [Inject] private readonly MetaStateChangeNotifier _metaStateChangeNotifier = null!;
    [Inject] private readonly MenuShell _menuShell = null!;
    [Inject] private readonly RewardService _rewardService = null!;
    [Inject] private readonly RewardVisualService _rewardVisualService = null!;
    [Inject] private readonly SaveService _saveService = null!;
    [Inject] private readonly MetaShopService _metaShopService = null!;
    [Inject] private readonly ShopRewardSummary _shopRewardSummary = null!;
    [Inject] private readonly WaveRewardsDatabaseSO _waveRewardsDatabase = null!;
    [Inject] private readonly LevelRewardsAndHpConfigSO _levelRewardsAndHpConfig = null!;
    [Inject] private readonly DailyQuestProgressService _dailyQuestProgressService = null!;
    [Inject] private readonly DailyQuestDatabaseSO _dailyQuestDatabase = null!;
    [Inject] private readonly DungeonRunSessionService _dungeonRunSessionService = null!;
    [Inject] private readonly MetaGameActivityManager _metaGameActivityManager = null!;
    [Inject] private readonly DateTimeService _dateTimeService = null!;
    [Inject] private readonly OfferController _offerController = null!;
    [Inject] private readonly BattlePassService _battlePassService = null!;
    [Inject] private readonly QuestController _questController = null!;
    [Inject] private readonly AnalyticsService _analyticsService = null!;

    private readonly RunProgressSaveService _runProgressSaveService = new(new LocalJsonSaveStorage());

    private WaveRewardProgressStorage _waveRewardProgressStorage = null!;
    /// <summary>
    /// Null until OnCreated has run, which is why OnDisposed disposes it with a null check.
    /// </summary>
    private IDisposable? _metaStateChangedSubscription;

    protected override void OnCreated()
    {
        // Built here because a field initializer cannot read the injected fields. The storage gets
        // RequestForceSave as a delegate, so it can ask for a save without knowing the save
        // service.
        _waveRewardProgressStorage = new WaveRewardProgressStorage(_projectSaveState, _saveService.RequestForceSave);
        Window.PlayRequested += HandlePlayRequested;
        Window.WindowOpenRequested += HandleWindowOpenRequested;
        Window.OfferOpenRequested += HandleOfferOpenRequested;
        Window.WaveRewardsBar.ClaimRewardButtonClicked += HandleClaimRewardButtonClicked;
        Window.WaveRewardsBar.RewardClaimRequested += HandleRewardClaimRequested;
        Window.DailyQuestBar.RewardClaimRequested += HandleDailyQuestRewardClaimRequested;
        Window.DailyQuestBar.DayChanged += HandleDayChanged;
        _metaStateChangedSubscription = _metaStateChangeNotifier.Changed.Subscribe(HandleMetaStateChanged);
        _metaShopService.StateChanged += HandleMetaShopStateChanged;
        _battlePassService.Changed += RenderBattlePassButton;
        _questController.Changed += RenderQuestButtons;
    }

    protected override void OnOpening(EmptyWindowArgs? args)
    {
        RefreshMainMenuProgressPresentation();
        RefreshBattleEnergyPresentation();
        RefreshDailyQuestPresentation();
        // This call and the next draw nothing unless IsOpen is true, so they rely on it being set
        // before OnOpening runs.
        RenderBattlePassButton();
        RenderQuestButtons();
    }

    protected override void OnDisposed()
    {
        // The services outlive the menu; the view's events go away with the view.
        _metaStateChangedSubscription?.Dispose();
        // Each removal must name the same method as the subscription in OnCreated. A lambda there
        // could not be removed here, and the service would go on calling a disposed presenter.
        _metaShopService.StateChanged -= HandleMetaShopStateChanged;
        _battlePassService.Changed -= RenderBattlePassButton;
        _questController.Changed -= RenderQuestButtons;
    }

    private void RefreshMainMenuProgressPresentation()
    {
        EnsureRepeatedLevelTemplateSelected(Window.LevelDatabase.LevelCount);
        RefreshWaveRewardsPresentation();
        RefreshChapterPresentation();
    }

    private void RenderBattlePassButton()
    {
        // The battle pass service can raise Changed while the menu is closed. Skipping the work
        // then loses nothing, since OnOpening renders the button again.
        if (IsOpen) Window.BattlePassButton.Render(_projectSaveState.CurrentLevelIndex, _battlePassService.HasClaimableRewards());
    }

    private void RenderQuestButtons()
    {
        if (!IsOpen) return;
        // The marker shows if a daily quest or a daily milestone can be claimed. Milestones are
        // looked at only when no quest is claimable: with no finished quest but one claimable
        // milestone, the result is still true.
        var hasRewards = _questController.HasClaimableQuests(QuestProgramType.Daily)
            || _questController.GetActiveDailyMilestones()
                .Any(milestone => _questController.CanClaimMilestone(QuestProgramType.Daily, milestone.Id));
        Window.RenderQuestButtons(_questController.PlayerDay, _questController.IsBeginnerEventAvailable, hasRewards);
    }

    /// <summary>
    /// Raised by the daily quest bar. The quest button is redrawn too because its availability
    /// depends on PlayerDay, so a new day can unlock it while the camp stays open.
    /// </summary>
    private void HandleDayChanged()
    {
        RefreshDailyQuestPresentation();
        RenderQuestButtons();
        _metaShopService.RefreshPresentation();
    }

    private void HandleMetaStateChanged(MetaStateChangeSet changes)
    {
        if (!IsOpen) return;
        // The energy display depends on the price of a battle and on the energy balance, so a
        // change to another currency alone leaves it untouched.
        if (changes.PriceSettingsChanged || changes.HasWalletCurrency(GameConstants.CurrencyIds.Energy)) RefreshBattleEnergyPresentation();
        // Runs for every change set that arrives while the menu is open, whatever it contains, and
        // goes through a scheduled refresh instead of redrawing at once.
        ScheduleDailyQuestPresentationRefresh();
    }

    private void HandleMetaShopStateChanged() => _shopRewardSummary.TryShowAsync(WindowOpenSource.Application).Forget(Window);

    private void HandleWindowOpenRequested(string windowId)
    {
        // Only the name used for analytics is chosen here; the id itself goes to the shell
        // unchanged. The strings must match the window ids exactly, including their spelling. An
        // id that is not listed still opens its window but is counted as "open_window".
        TrackClick(windowId switch
        {
            "Activities" => "open_activities",
            "BattlePass" => "open_battle_pass",
            "DailyQuestsPopup" => "open_daily_quests",
            "BegginerQuestsPopup" => "open_beginner_quests",
            _ => "open_window",
        });
        _menuShell.OpenAsync(windowId, EmptyWindowArgs.Instance, openSource: WindowOpenSource.UserAction).Forget(Window);
    }

    private void HandleOfferOpenRequested(string offerId)
    {
        TrackClick("open_offer");
        // An offer that is already hot is reused. Otherwise EnsureOffer has to supply one, and if
        // it returns false nothing opens, although the click has been tracked by then.
        var offer = _offerController.Hot.FirstOrDefault(hot => hot.OfferId == offerId);
        if (offer is null && !_offerController.EnsureOffer(offerId, new EmptyOfferContext(), out offer)) return;
        // Shown by InstanceId, which names this one instance, not by the offer id that the button
        // sent.
        _offerController.ShowOfferAsync(offer.InstanceId, _menuShell).Forget(Window);
    }

    private void TrackClick(string element) => _analyticsService.TrackClick(Window.Id, element);
}
