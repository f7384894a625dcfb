/*
 * Feeds the collection window with one card state per listed weapon and reacts to presses on its
 * cards. OnCreatedAsync stores the window and subscribes; opening the window and later wallet or
 * collection changes lead to RenderAsync, which builds and sorts the states and hands them to the
 * view. _isRefreshScheduled gathers the changes of a frame into one refresh. A press on a found
 * card is reported to analytics and opens the weapon's window through MenuShell. Dispose clears
 * _window, so a refresh that is still pending then renders nothing.
 */
using R3;
using Tindervale.Client.Menu.Shell;
using Tindervale.Client.Menu.WeaponInfo;
using Tindervale.Client.UI.Windows;
using Tindervale.Engine.Core;
using Tindervale.Engine.Services;
using Tindervale.Engine.Tasks;
using Tindervale.Gameplay.Core.Weapons;
using Tindervale.Gameplay.Save;
using Tindervale.Gameplay.Save.Player;
using Tindervale.Gameplay.Services.Analytics;

namespace Tindervale.Client.Menu.Collection;

public sealed class CollectionPresenterBinding : WindowPresenterBinding<CollectionView, EmptyWindowArgs>
{
    /// <summary>
    /// CollectionView's template attaches this binding to the window, which is how the view gets
    /// its presenter.
    /// </summary>
    protected override Type PresenterType => typeof(CollectionPresenter);
}

/// <summary>Fills the collection, keeps it up to date and leads from its cards to the weapons' own window.</summary>
public sealed class CollectionPresenter : IWindowPresenter<CollectionView, EmptyWindowArgs>
{
    private const int FirstMergeTier = 1;

    [Inject(Optional = true)] private readonly WeaponDatabaseSO? _weaponDatabase = null;
    [Inject] private readonly WeaponCardStateFactory _weaponCardStateFactory = null!;
    [Inject] private readonly MetaStateChangeNotifier _metaStateChangeNotifier = null!;
    [Inject] private readonly ProjectSaveState _projectSaveState = null!;
    [Inject] private readonly SaveService _saveService = null!;
    [Inject] private readonly AnalyticsService _analyticsService = null!;

    private CollectionView? _window;
    private MenuShell? _menuShell;
    private IDisposable? _metaStateSubscription;
    private bool _isRefreshScheduled;

    public Task OnCreatedAsync(CollectionView window, WindowRuntimeContext context, CancellationToken cancellationToken)
    {
        _window = window;
        // Inactive ancestors are searched too. Without a MenuShell the cards still render, but
        // OpenWeaponInfo can only log an error.
        _menuShell = window.Object.FindUp<MenuShell>(inactive: true);
        window.WeaponCardClicked += HandleWeaponCardClicked;
        _metaStateSubscription = _metaStateChangeNotifier.Changed.Subscribe(HandleMetaStateChanged);
        return Task.CompletedTask;
    }

    public async Task OnOpeningAsync(
        CollectionView window, EmptyWindowArgs? args, WindowOpenRequest request, CancellationToken cancellationToken)
    {
        // The cards must be in place before the scroll position is set. Later refreshes call
        // RenderAsync alone and so do not send the player back to the top.
        await RenderAsync(cancellationToken);
        window.ScrollToTop();
    }

    public Task OnOpenedAsync(CollectionView window, WindowOpenRequest request, CancellationToken cancellationToken) => Task.CompletedTask;

    public Task OnClosingAsync(CollectionView window, WindowCloseRequest request, CancellationToken cancellationToken) => Task.CompletedTask;

    public Task OnClosedAsync(CollectionView window, WindowCloseRequest request, CancellationToken cancellationToken) => Task.CompletedTask;

    public void Dispose()
    {
        _metaStateSubscription?.Dispose();
        _window = null;
        _menuShell = null;
        _isRefreshScheduled = false;
    }

    /// <summary>In the order in which levels unlock the weapons; those that no level unlocks come last.</summary>
    private static int Compare(WeaponCardState a, WeaponCardState b)
    {
        // Levels 3, 1, 0 and -1 sort as 1, 3 and then the last two, which both get int.MaxValue as
        // their place. Ties are settled by weapon id, because List.Sort does not keep the order of
        // equal elements.
        var order = PlaceOf(a).CompareTo(PlaceOf(b));
        return order != 0 ? order : string.Compare(a.WeaponId, b.WeaponId, StringComparison.OrdinalIgnoreCase);

        static int PlaceOf(in WeaponCardState state) => state.UnlockAtLevel >= 1 ? state.UnlockAtLevel : int.MaxValue;
    }

    private async Task RenderAsync(CancellationToken cancellationToken)
    {
        if (!_window.IsAlive()) return;
        var states = BuildStates(_window);
        // Cancelling here leaves the cards shown so far untouched, since the view destroys them
        // only in its own RenderAsync.
        cancellationToken.ThrowIfCancellationRequested();
        await _window.RenderAsync(states);
    }

    private List<WeaponCardState> BuildStates(CollectionView window)
    {
        var states = new List<WeaponCardState>();
        // Both failures return an empty list, so the view then removes its cards and hides both
        // group headers.
        if (!_weaponDatabase.IsAlive())
        {
            Log.Error("CollectionPresenter failed to resolve weapon database. Database reference is missing.", window);
            return states;
        }

        if (!_weaponDatabase.TryGetDatabase(out var database, out var error))
        {
            Log.Error($"CollectionPresenter failed to resolve weapon database. {error}", window);
            return states;
        }

        foreach (var weapon in database.weapons)
        {
            // The pattern also skips null entries in the database.
            if (weapon is { hideInCollection: false })
                states.Add(_weaponCardStateFactory.CreateCollectionState(weapon.weaponId, window.WeaponVisualCatalog));
        }

        states.Sort(Compare);
        return states;
    }

    private void HandleWeaponCardClicked(WeaponCardState state)
    {
        if (!state.IsFound) return;
        // The save is asked about the weapon as well, because the state is a snapshot from the
        // last render and may be older than the save.
        if (state.ShowNewMarker && !_projectSaveState.IsWeaponInfoViewed(state.WeaponId))
        {
            _projectSaveState.SetWeaponInfoViewed(state.WeaponId, true);
            _saveService.RequestForceSave();
        }

        _analyticsService.TrackClick(_window!.Id, "open_weapon_info");
        OpenWeaponInfo(state.WeaponId);
    }

    private void OpenWeaponInfo(string weaponId)
    {
        if (!_menuShell.IsAlive()) Log.Error("CollectionPresenter could not resolve MenuShell for WeaponInfo popup open.", _window);
        else if (string.IsNullOrWhiteSpace(weaponId))
            Log.Error("CollectionPresenter could not open WeaponInfo because weapon id is empty.", _window);
        else
            _menuShell.OpenAsync<WeaponInfoView>(
                new WeaponInfoWindowArgs(weaponId, FirstMergeTier), openSource: WindowOpenSource.UserAction).Forget(_window);
    }

    private void HandleMetaStateChanged(MetaStateChangeSet changes)
    {
        // The first relevant change of a frame schedules the refresh and later ones are dropped,
        // as the states are read only at the end of the frame. Three changes in one frame thus
        // cost one render.
        if (_isRefreshScheduled || !(changes.WalletChanged || changes.CollectionsChanged)) return;
        _isRefreshScheduled = true;
        RefreshAtEndOfFrameAsync().Forget(_window);
    }

    private async Task RefreshAtEndOfFrameAsync()
    {
        await Frames.EndOfFrame();
        // Cleared before rendering, so that a change raised during the render schedules another
        // refresh and is not lost.
        _isRefreshScheduled = false;
        await RenderAsync(CancellationToken.None);
    }
}
