/*
 * Fills the activities window with tiles: first the available activities, then previews of locked
 * ones. The tiles live from one opening to the close that follows, while the subscription to state
 * changes lasts as long as the presenter. Dungeon tiles are also kept in a second list together
 * with their controllers, and RefreshDungeonButtons goes through that list to update levels, keys
 * and rewards, both on opening and on each change.
 */
using R3;
using Tindervale.Client.Core;
using Tindervale.Client.Menu.Shell;
using Tindervale.Client.UI.Rewards;
using Tindervale.Client.UI.Windows;
using Tindervale.Engine.Objects;
using Tindervale.Engine.Services;
using Tindervale.Engine.Tasks;
using Tindervale.Gameplay.Core.Localization;
using Tindervale.Gameplay.Meta.Activities;
using Tindervale.Gameplay.Meta.TimedGrants;
using Tindervale.Gameplay.Save.Player;
using Tindervale.Gameplay.Services.Analytics;

namespace Tindervale.Client.Menu.Activities;

/// <summary>
/// Sits on the window and tells the base class which presenter type belongs to it.
/// </summary>
public sealed class ActivitiesPresenterBinding : WindowPresenterBinding<ActivitiesWindow, EmptyWindowArgs>
{
    protected override Type PresenterType => typeof(ActivitiesPresenter);
}

/// <summary>Makes a tile for each side mode, anew for each opening, and keeps those of the dungeons up to date.</summary>
public sealed class ActivitiesPresenter : WindowPresenter<ActivitiesWindow, EmptyWindowArgs>
{
    [Inject] private readonly MetaGameActivityManager _activityManager = null!;
    [Inject] private readonly ActivitiesConfig _activitiesConfig = null!;
    [Inject] private readonly MetaStateChangeNotifier _metaStateChangeNotifier = null!;
    [Inject] private readonly PlayerMetaSaveData _playerMetaSaveData = null!;
    [Inject] private readonly MenuShell _menuShell = null!;
    [Inject] private readonly RewardVisualService _rewardVisualService = null!;
    [Inject] private readonly TimedCurrencyGrantService _timedCurrencyGrantService = null!;
    [Inject] private readonly AnalyticsService _analyticsService = null!;

    private readonly List<ActivityButtonView> _spawnedViews = [];
    /// <summary>
    /// The subset of the spawned tiles that shows changing numbers; empty while the window is
    /// closed, so a change then costs nothing.
    /// </summary>
    private readonly List<DungeonButtonBinding> _dungeonButtonBindings = [];
    private IDisposable? _metaStateSubscription;

    protected override void OnCreated() => _metaStateSubscription = _metaStateChangeNotifier.Changed.Subscribe(_ => RefreshDungeonButtons());

    protected override void OnOpening(EmptyWindowArgs? args)
    {
        // Removes what an earlier opening may have left, so that tiles cannot appear twice.
        ClearSpawnedViews();
        foreach (var controller in _activityManager.ActivityControllers)
        {
            if (controller.IsAvailable()) AddActivity(controller);
        }

        foreach (var preview in _activitiesConfig.LockedPreviews)
        {
            // Also skips null entries of the list, and is what allows AddLockedPreview to treat
            // the banner as present.
            if (preview is { BannerSprite: not null }) AddLockedPreview(preview);
        }

        // Comes last because AddActivity sets only the fixed parts of a tile, and its Initialize
        // switches the marker off.
        RefreshDungeonButtons();
    }

    // Cleared only once closed, or the window would shrink while it is still visible.
    protected override void OnClosed(WindowCloseReason reason) => ClearSpawnedViews();

    protected override void OnDisposed()
    {
        // Ended before the tiles are destroyed, so that no change can reach them afterwards.
        _metaStateSubscription?.Dispose();
        ClearSpawnedViews();
    }

    private void ClearSpawnedViews()
    {
        // Must be emptied along with the views: a binding left behind would make the next refresh
        // write to a destroyed tile.
        _dungeonButtonBindings.Clear();
        foreach (var view in _spawnedViews) RuntimeObjectDestroyer.Destroy(view.Object);
        _spawnedViews.Clear();
    }

    private void AddActivity(BaseActivityController controller)
    {
        var view = AddTile();
        view.Initialize(controller.ActivityConfig);
        // Other activities get a tile but no click handler; a click on one only logs an error.
        if (controller is not DungeonActivityController dungeon) return;
        view.SetClickHandler(() => OpenDungeon(controller.ActivityId));
        // The handler is set before this check, so a dungeon can be entered from any kind of tile,
        // while key and reward details need this one.
        if (view is not DungeonsButtonView tile) return;
        tile.Initialize(dungeon.Key, _rewardVisualService);
        _dungeonButtonBindings.Add(new DungeonButtonBinding(tile, dungeon));
    }

    private void AddLockedPreview(LockedActivityPreviewConfig preview)
    {
        var view = AddTile();
        view.InitializePreview(preview.BannerSprite!, preview.NameTerm);
        if (view is DungeonsButtonView tile) tile.InitializeLockedPreview(GameLocalization.GetText(preview.LevelText));
    }

    private ActivityButtonView AddTile()
    {
        var view = Templates.Create(Window.ViewTemplate, Window.Content);
        // Noted at once, so that ClearSpawnedViews also destroys a tile whose setup is cut short.
        _spawnedViews.Add(view);
        return view;
    }

    private void RefreshDungeonButtons()
    {
        foreach (var (tile, dungeon) in _dungeonButtonBindings)
        {
            // The same index gives the number on the tile and picks the rewards, which keeps the
            // two in step.
            var levelIndex = dungeon.GetMaxPassedLevelIndex(_playerMetaSaveData);
            tile.SetLevelNumber(DungeonActivityConfig.GetDisplayLevelNumber(levelIndex));
            tile.SetKeyCountText(_timedCurrencyGrantService.GetBalanceText(dungeon.DungeonCurrencyId));
            tile.SetMarkerVisible(_playerMetaSaveData.Wallet.GetCurrency(dungeon.DungeonCurrencyId) > 0);
            // A dungeon without a config shows an empty row instead of the rewards drawn before.
            tile.SetRewardsPreview(dungeon.Config?.GetRewardsByLevelIndexOrEmpty(levelIndex) ?? [], _rewardVisualService);
        }
    }

    private void OpenDungeon(string activityId)
    {
        _analyticsService.TrackClick(Window.Id, "open_dungeon");
        _menuShell.OpenAsync<PreDungeonView>(new PreDungeonWindowArgs(activityId), openSource: WindowOpenSource.UserAction).Forget(Window);
    }

    private readonly record struct DungeonButtonBinding(DungeonsButtonView View, DungeonActivityController Controller);
}
