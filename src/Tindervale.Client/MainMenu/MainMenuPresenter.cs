/*
 * Connects the main menu window with the player's progress, energy, quests, offers and shop.
 * OnCreatedAsync keeps the window and hooks up the events once, OnOpeningAsync draws everything
 * anew for each opening, and in between the services' events redraw only the part they concern.
 * Clicks are reported to analytics before the window or offer they ask for is opened. Dispose
 * takes back the subscriptions to the services, which would otherwise keep calling a presenter
 * whose window is gone.
 */
using R3;
using Tindervale.Client.Bootstrap;
using Tindervale.Client.Menu;
using Tindervale.Client.MetaShop;
using Tindervale.Client.Rewards;
using Tindervale.Client.Windows;
using Tindervale.Engine.Core;
using Tindervale.Engine.Services;
using Tindervale.Engine.Tasks;
using Tindervale.Gameplay;
using Tindervale.Gameplay.Activities;
using Tindervale.Gameplay.Analytics;
using Tindervale.Gameplay.MetaShop;
using Tindervale.Gameplay.Offers;
using Tindervale.Gameplay.Offers.Registration;
using Tindervale.Gameplay.Player;
using Tindervale.Gameplay.Quests;
using Tindervale.Gameplay.Rewards;
using Tindervale.Gameplay.RunProgress;
using Tindervale.Gameplay.Saves;

namespace Tindervale.Client.MainMenu;

/// <summary>
/// Sits on the window and tells the base class which presenter type belongs to it.
/// </summary>
public sealed class MainMenuPresenterBinding : WindowPresenterBinding<MainMenuView, EmptyWindowArgs>
{
    protected override Type PresenterType => typeof(MainMenuPresenter);
}

/// <summary>Keeps the camp up to date and does what its buttons ask for.</summary>
public sealed partial class MainMenuPresenter : IWindowPresenter<MainMenuView, EmptyWindowArgs>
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
    [Inject] private readonly OfferController _offerController = null!;
    [Inject] private readonly QuestController _questController = null!;
    [Inject] private readonly AnalyticsService _analyticsService = null!;

    private readonly SceneTransitionService _sceneTransitionService = new();
    private readonly RunProgressSaveService _runProgressSaveService = new(new LocalJsonSaveStorage());

    /// <summary>
    /// Set in OnCreatedAsync; the other methods rely on it, so none of them may run earlier.
    /// </summary>
    private MainMenuView _window = null!;
    /// <summary>
    /// Made in OnCreatedAsync, since a field initializer cannot refer to the injected fields it
    /// needs.
    /// </summary>
    private WaveRewardProgressStorage _waveRewardProgressStorage = null!;
    /// <summary>
    /// Null until OnCreatedAsync has run, which Dispose allows for.
    /// </summary>
    private IDisposable? _metaStateChangedSubscription;

    public Task OnCreatedAsync(MainMenuView window, WindowRuntimeContext context, CancellationToken cancellationToken)
    {
        _window = window;
        // Handed the force-save call as a delegate, so that the storage can ask for a save without
        // knowing the service. It is made before the reward bar's events are hooked up.
        _waveRewardProgressStorage = new WaveRewardProgressStorage(_projectSaveState, _saveService.RequestForceSave);
        window.PlayRequested += HandlePlayRequested;
        window.WindowOpenRequested += HandleWindowOpenRequested;
        window.OfferOpenRequested += HandleOfferOpenRequested;
        window.WaveRewardsBar.ClaimRewardButtonClicked += HandleClaimRewardButtonClicked;
        window.WaveRewardsBar.RewardClaimRequested += HandleRewardClaimRequested;
        _metaStateChangedSubscription = _metaStateChangeNotifier.Changed.Subscribe(HandleMetaStateChanged);
        _metaShopService.StateChanged += HandleMetaShopStateChanged;
        // The render method itself is the handler, so a quest change while the menu is open runs
        // the same code as an opening.
        _questController.Changed += RenderQuestButtons;
        return Task.CompletedTask;
    }

    public Task OnOpeningAsync(MainMenuView window, EmptyWindowArgs? args, WindowOpenRequest request, CancellationToken cancellationToken)
    {
        // An opening redraws all parts, whatever was missed before, and so does not depend on an
        // event having come.
        RefreshMainMenuProgressPresentation();
        RefreshBattleEnergyPresentation();
        RenderQuestButtons();
        return Task.CompletedTask;
    }

    public Task OnOpenedAsync(MainMenuView window, WindowOpenRequest request, CancellationToken cancellationToken) => Task.CompletedTask;

    public Task OnClosingAsync(MainMenuView window, WindowCloseRequest request, CancellationToken cancellationToken) => Task.CompletedTask;

    public Task OnClosedAsync(MainMenuView window, WindowCloseRequest request, CancellationToken cancellationToken) => Task.CompletedTask;

    public void Dispose()
    {
        // The services outlive the menu. Its view takes its own events along.
        _metaStateChangedSubscription?.Dispose();
        // Removing a handler that was never added does nothing, so this also holds if
        // OnCreatedAsync did not run.
        _metaShopService.StateChanged -= HandleMetaShopStateChanged;
        _questController.Changed -= RenderQuestButtons;
    }

    private void RefreshMainMenuProgressPresentation()
    {
        RefreshWaveRewardsPresentation();
        RefreshChapterPresentation();
    }

    private void RenderQuestButtons()
    {
        // The quest controller can raise its event after the window was destroyed, so the view is
        // checked before it is used.
        if (!_window.IsAlive()) return;
        // Either a finished daily quest or a milestone that can be claimed is enough; the
        // milestones are looked through only if no quest qualifies.
        var hasRewards = _questController.HasClaimableQuests(QuestProgramType.Daily)
            || _questController.GetActiveDailyMilestones().Any(milestone => _questController.CanClaimMilestone(QuestProgramType.Daily, milestone.Id));
        _window.RenderQuestButtons(_questController.PlayerDay, _questController.IsBeginnerEventAvailable, hasRewards);
    }

    /// <summary>
    /// Energy display depends on the price settings and on the energy balance, so changes to other
    /// currencies are passed over.
    /// </summary>
    private void HandleMetaStateChanged(MetaStateChangeSet changes)
    {
        if (!_window.IsAlive()) return;
        if (changes.PriceSettingsChanged || changes.HasWalletCurrency(GameConstants.CurrencyIds.Energy)) RefreshBattleEnergyPresentation();
    }

    /// <summary>
    /// Any change in the shop's state may have left rewards to show; whether there are any is left
    /// to the summary.
    /// </summary>
    private void HandleMetaShopStateChanged() => _shopRewardSummary.TryShowAsync(WindowOpenSource.Application).Forget(_window);

    private void HandleWindowOpenRequested(string windowId)
    {
        // Only the analytics name is chosen here, and the ids must match letter for letter. An id
        // without its own entry is counted as "open_window" and is still opened below.
        TrackClick(windowId switch
        {
            "Activities" => "open_activities",
            "BattlePass" => "open_battle_pass",
            "DailyQuestsPopup" => "open_daily_quests",
            "BegginerQuestsPopup" => "open_beginner_quests",
            _ => "open_window",
        });
        _menuShell.OpenAsync(windowId, EmptyWindowArgs.Instance, openSource: WindowOpenSource.UserAction).Forget(_window);
    }

    private void HandleOfferOpenRequested(string offerId)
    {
        TrackClick("open_offer");
        // An offer that is already hot is reused, so that a click does not ask for a second
        // instance; only without one is EnsureOffer called. If that fails, the click has been
        // counted but nothing opens.
        var offer = _offerController.Hot.FirstOrDefault(hot => hot.OfferId == offerId);
        if (offer is null && !_offerController.EnsureOffer(offerId, new EmptyOfferContext(), out offer)) return;
        _offerController.ShowOfferAsync(offer.InstanceId, _menuShell).Forget(_window);
    }

    private void TrackClick(string element) => _analyticsService.TrackClick(_window.Id, element);
}
