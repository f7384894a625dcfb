/*
 * Opens, refills and hides the windows that interrupt a run, and passes the player's answers in
 * them on to the HUD's callbacks. ConfigureScreenService has to come before the first request,
 * since windows are opened and looked up through that service. A request goes through
 * OpenCommonWindowAsync, which parks its arguments in _waitingWindows while input is locked, then
 * opens the window and binds its events. The hide methods drop a parked request as well as hiding
 * a window that exists. The result's values are kept in fields, so they can be set before its
 * window is there.
 */
using System.Numerics;
using Tindervale.Client.Hud.GameSpeed;
using Tindervale.Client.Hud.MaxMerge;
using Tindervale.Client.Hud.Perks;
using Tindervale.Client.Hud.Results;
using Tindervale.Client.Hud.WeaponInfo;
using Tindervale.Client.UI.Windows;
using Tindervale.Engine.Core;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Objects;
using Tindervale.Engine.Tasks;
using Tindervale.Gameplay.Core.Visuals;
using Tindervale.Gameplay.Meta.Rewards;
using Tindervale.Gameplay.Progression.Perks;

namespace Tindervale.Client.Hud;

// The windows that the HUD opens for the run: perk choice, owned perks, result and revive.
public sealed partial class GameplayLoopHudView
{
    private const string WinLabel = "WIN";

    /// <summary>Windows waiting to open until other windows have finished opening or closing.</summary>
    private readonly Dictionary<Type, IWindowArgs> _waitingWindows = [];

    private ScreenService? _screenService;
    private PerkDatabaseSO? _ownedPerksDatabase;
    private WeaponVisualCatalog? _ownedPerksVisualCatalog;
    private Camera? _perkApplyFlightWorldCamera;

    /// <summary>
    /// The result's setters write to these fields and also to the window if it exists. ShowResult
    /// copies them into the arguments of the window that it asks for.
    /// </summary>
    private bool _resultIsWin;
    private bool _resultIsDungeonRun;
    private int _resultCompletedWaves;
    private int _resultTotalWaves;
    private IReadOnlyList<Reward> _resultRewards = [];

    /// <summary>Raised when the result window has opened, with whether the run was won.</summary>
    public event Action<bool>? ResultShown;

    /// <summary>
    /// Null until a screen service is configured and has this window. A window that is found need
    /// not be on screen, so check its State as well.
    /// </summary>
    public ChoosePerksScreenView? ChoosePerksScreenView => ResolveCommonWindow<ChoosePerksScreenView>();

    public ResultScreenView? ResultScreenView => ResolveCommonWindow<ResultScreenView>();

    public BuyGameSpeedPopupView? BuyGameSpeedPopupView => ResolveCommonWindow<BuyGameSpeedPopupView>();

    public WeaponInfoPopupView? WeaponInfoPopupView => ResolveCommonWindow<WeaponInfoPopupView>();

    public MaxMergeScreenView? MaxMergeScreenView => ResolveCommonWindow<MaxMergeScreenView>();

    /// <summary>The parent of the perk flights' visuals.</summary>
    public Transform? PerkApplyFlightVisualsRoot { get; private set; }

    /// <summary>The perk choice is neither on screen nor on its way there.</summary>
    public bool IsPerkChoiceClosed =>
        ChoosePerksScreenView is not { State: WindowState.Opening or WindowState.Opened }
        && !_waitingWindows.ContainsKey(typeof(ChoosePerksScreenView)) && _screenService is not { IsBusy: true };

    /// <summary>
    /// Without debug settings the comparison with true yields false, so infinite rerolls are off
    /// unless the settings turn them on.
    /// </summary>
    private bool IsInfinitePerkReroll => _battleDebugSettings?.InfinitePerkReroll == true;

    public void ConfigureScreenService(ScreenService screenService)
    {
        ArgumentNullException.ThrowIfNull(screenService);
        _screenService = screenService;
    }

    /// <summary>
    /// Has to run before ShowOwnedPerks opens its window, whose arguments take both objects from
    /// these fields.
    /// </summary>
    public void ConfigureOwnedPerksUi(PerkDatabaseSO perkDatabase, WeaponVisualCatalog weaponVisualCatalog)
    {
        ArgumentNullException.ThrowIfNull(perkDatabase);
        ArgumentNullException.ThrowIfNull(weaponVisualCatalog);
        (_ownedPerksDatabase, _ownedPerksVisualCatalog) = (perkDatabase, weaponVisualCatalog);
    }

    /// <summary>
    /// Either may be null; TryGetPerkCardFlightStartWorldPosition then returns false and no start
    /// point is given.
    /// </summary>
    public void ConfigurePerkApplyFlightPresentation(Camera? worldCamera, Transform? flightVisualsRoot) =>
        (_perkApplyFlightWorldCamera, PerkApplyFlightVisualsRoot) = (worldCamera, flightVisualsRoot);

    /// <summary>Shows the cards, in the window if it is open already. False if there is nothing to choose.</summary>
    public bool ShowPendingPerkChoice(PendingPerkChoiceData? pendingChoice)
    {
        // The pattern turns away null as well as a choice with zero cards, so no window opens that
        // the player could not answer.
        if (pendingChoice is not { CardCount: > 0 }) return false;
        var hasFreeReroll = _callbacks.HasFreePerkChoiceReroll?.Invoke() ?? false;
        if (ChoosePerksScreenView is { State: WindowState.Opening or WindowState.Opened } window)
        {
            // The open window was given these flags when it was asked for, and they may have
            // changed since, so they are set again before the new cards are shown.
            window.SetInfiniteRerollEnabled(IsInfinitePerkReroll);
            window.SetFreeRerollAvailable(hasFreeReroll);
            window.SetAdSkipTicketAvailable(_hasAdSkipTicket);
            return window.Show(pendingChoice);
        }

        var args = new ChoosePerksWindowArgs(pendingChoice, hasFreeReroll, IsInfinitePerkReroll, _hasAdSkipTicket);
        OpenCommonWindowAsync<ChoosePerksScreenView>(args, Bind).Forget(this);
        // True means only that the window was asked for. It may still be waiting for input to
        // unlock, and HidePerks can cancel it until then.
        return true;
    }

    public void HidePerks()
    {
        // Removing the entry cancels a request that is still waiting: OpenCommonWindowAsync no
        // longer finds its arguments and gives up. Hiding alone would let the window appear later.
        _waitingWindows.Remove(typeof(ChoosePerksScreenView));
        ChoosePerksScreenView?.Hide();
    }

    /// <summary>Shows the perks, in the window if it is open already.</summary>
    public bool ShowOwnedPerks(OwnedPerksScreenData? screenData)
    {
        if (screenData is null) return false;
        if (ResolveCommonWindow<OwnedPerksScreenView>() is { State: WindowState.Opening or WindowState.Opened } window)
            return window.Show(screenData, _hasAdSkipTicket);
        // Reached when the window is missing or is neither opening nor open. The arguments carry
        // all that it needs to draw itself, while an open window above gets just the new data and
        // the ticket flag.
        var args = new OwnedPerksWindowArgs(screenData, _ownedPerksDatabase!, _ownedPerksVisualCatalog!, IsInfinitePerkReroll, _hasAdSkipTicket);
        OpenCommonWindowAsync<OwnedPerksScreenView>(args, Bind).Forget(this);
        return true;
    }

    public void HideOwnedPerks()
    {
        _waitingWindows.Remove(typeof(OwnedPerksScreenView));
        ResolveCommonWindow<OwnedPerksScreenView>()?.Hide();
    }

    /// <param name="label">"WIN" for a victory.</param>
    public void ShowResult(string? label)
    {
        // Result and revive offer exclude each other: this drops a revive that is shown or
        // waiting, and ShowReviveOffer does the same to the result.
        HideRevive();
        // The label decides, whatever SetResultContext stored before. "win" and "WIN" both count
        // as a victory; null or other text counts as a loss.
        _resultIsWin = string.Equals(label, WinLabel, StringComparison.OrdinalIgnoreCase);
        OpenResultWindowAsync(new ResultWindowArgs(
            _resultIsWin, _resultIsDungeonRun, _resultCompletedWaves, _resultTotalWaves, _resultRewards, _hasAdSkipTicket)).Forget(this);
    }

    public void SetResultContext(bool isWin, bool isDungeonRun)
    {
        (_resultIsWin, _resultIsDungeonRun) = (isWin, isDungeonRun);
        // Reaches a window that exists already; one opened later gets the stored values through
        // ShowResult, which sets the win flag anew from its label.
        ResultScreenView?.SetResultContext(isWin, isDungeonRun);
    }

    public void SetResultLoseWaveTextParams(int completedWaves, int totalWaves)
    {
        (_resultCompletedWaves, _resultTotalWaves) = (completedWaves, totalWaves);
        ResultScreenView?.SetLoseWaveTextParams(completedWaves, totalWaves);
    }

    public void SetResultRewards(IReadOnlyList<Reward>? rewards)
    {
        // Null becomes an empty list, so neither the window nor later arguments receive null.
        _resultRewards = rewards ?? [];
        ResultScreenView?.SetRewards(_resultRewards);
    }

    public void ShowReviveOffer(int reviveCurrencyReward)
    {
        HideResultOnly();
        OpenCommonWindowAsync<ReviveScreenView>(new ReviveWindowArgs(reviveCurrencyReward, _hasAdSkipTicket), Bind).Forget(this);
    }

    public void HideResult()
    {
        HideRevive();
        HideResultOnly();
    }

    /// <summary>Finds a perk card's world position, where its flights start.</summary>
    public bool TryGetPerkCardFlightStartWorldPosition(string? entryId, out Vector3 worldPosition)
    {
        // The out value stays zero whenever the method returns false, so use it only after true.
        worldPosition = Vector3.Zero;
        if (!_perkApplyFlightWorldCamera.IsAlive() || !PerkApplyFlightVisualsRoot.IsAlive()
            || ChoosePerksScreenView is not { } window || !window.TryGetPerkCardFlightStartScreenPosition(entryId, out var place)) return false;
        // Flights move in the plane of the visuals' root, so its Z is the depth that the card's
        // screen point is projected to.
        var depth = PerkApplyFlightVisualsRoot.Position.Z;
        // ToWorld is given the distance from the camera, not a world Z. With the camera at Z -10
        // and the root at Z 2 the distance is |2 - (-10)| = 12; Z is then set to exactly 2, so the
        // start lies in the flights' plane.
        worldPosition = _perkApplyFlightWorldCamera.ToWorld(place, MathF.Abs(depth - _perkApplyFlightWorldCamera.Transform.Position.Z)) with { Z = depth };
        return true;
    }

    private async Task OpenResultWindowAsync(ResultWindowArgs args)
    {
        // Raised only for a window that really opened. The flag comes from the arguments, because
        // _resultIsWin may change while the opening is awaited.
        if (await OpenCommonWindowAsync<ResultScreenView>(args, Bind)) ResultShown?.Invoke(args.IsWin);
    }

    /// <param name="bind">Subscribes to the window's events; may be called more than once.</param>
    /// <returns>False if the request was cancelled or replaced before the window opened.</returns>
    private async Task<bool> OpenCommonWindowAsync<TWindow>(IWindowArgs args, Action<TWindow> bind) where TWindow : BaseWindow
    {
        var name = typeof(TWindow).Name;
        // The method is async, so this exception ends up in the returned task and does not reach
        // the caller of a Show method directly.
        if (_screenService is not { } service)
            throw new InvalidOperationException($"GameplayLoopHudView requires ScreenService before opening {name}.");

        // While another popup comes or goes this one would be refused, and the run would wait for an answer for ever.
        _waitingWindows[typeof(TWindow)] = args;
        while (service.IsInputLocked) await Frames.NextUpdate(DestroyToken);
        // Arguments are compared by reference. If ShowResult is called twice during the lock, the
        // second call overwrites the entry; the first then finds foreign arguments and returns
        // false, leaving the entry for the second. After a hide method the entry is gone, the
        // lookup gives null, and the request ends here too.
        if (_waitingWindows.GetValueOrDefault(typeof(TWindow)) != args) return false;
        // The wait is over, so the entry must go before opening; left behind, it would keep
        // IsPerkChoiceClosed false after the perk window had closed.
        _waitingWindows.Remove(typeof(TWindow));

        // Null means that no window was opened, so ShowResult's path does not raise ResultShown.
        if (await service.OpenForOwnerAsync(args, bind) is null) return false;

        // Tickets may have come or gone since the window was asked for.
        ShowAdSkipTicketInWindows();
        return true;
    }

    private TWindow? ResolveCommonWindow<TWindow>() where TWindow : BaseWindow =>
        _screenService is not null && _screenService.TryGetWindow<TWindow>(out var window) ? window : null;

    private void HideRevive()
    {
        _waitingWindows.Remove(typeof(ReviveScreenView));
        ResolveCommonWindow<ReviveScreenView>()?.Hide();
    }

    private void HideResultOnly()
    {
        _waitingWindows.Remove(typeof(ResultScreenView));
        ResultScreenView?.Hide();
    }

    /// <summary>
    /// Empties the window and the stored values together, or the next run's result could start with
    /// this run's rewards and waves. Reset calls it after HideResult.
    /// </summary>
    private void ResetResult()
    {
        ResultScreenView?.ResetView();
        _resultRewards = [];
        _resultIsWin = _resultIsDungeonRun = false;
        _resultCompletedWaves = _resultTotalWaves = 0;
    }

    /// <summary>
    /// Pushes the current ticket flag into whichever of these windows exist and skips the others.
    /// It runs after each successful opening, because the arguments hold the flag as it was at the
    /// time of the request.
    /// </summary>
    private void ShowAdSkipTicketInWindows()
    {
        ChoosePerksScreenView?.SetAdSkipTicketAvailable(_hasAdSkipTicket);
        ResolveCommonWindow<OwnedPerksScreenView>()?.SetAdSkipTicketAvailable(_hasAdSkipTicket);
        ResultScreenView?.SetClaimX2TicketMode(_hasAdSkipTicket);
        ResolveCommonWindow<ReviveScreenView>()?.SetAdSkipTicketAvailable(_hasAdSkipTicket);
        BuyGameSpeedPopupView?.SetAdSkipTicketAvailable(_hasAdSkipTicket);
    }

    /// <summary>
    /// Covers the four window types that have a Bind method here. It runs when the HUD is
    /// destroyed, so that a window which lives on does not call into it.
    /// </summary>
    private void UnbindWindows()
    {
        if (ChoosePerksScreenView is { } perks) Unbind(perks);
        if (ResolveCommonWindow<OwnedPerksScreenView>() is { } ownedPerks) Unbind(ownedPerks);
        if (ResultScreenView is { } result) Unbind(result);
        if (ResolveCommonWindow<ReviveScreenView>() is { } revive) Unbind(revive);
    }

    private void Bind(ChoosePerksScreenView window)
    {
        // Binding may happen more than once for the same window. Removing a handler that is not
        // there does nothing, so unbinding first leaves exactly one subscription; two would report
        // a single press twice.
        Unbind(window);
        window.PerkChoiceSelected += HandlePerkChoiceSelected;
        window.RerollRequested += HandlePerkChoiceRerollRequested;
        window.ClaimAllRequested += HandlePerkChoiceClaimAllRequested;
    }

    private void Bind(OwnedPerksScreenView window)
    {
        Unbind(window);
        window.UserCloseRequested += HandleOwnedPerksCloseRequested;
        window.UpgradeRequested += HandleOwnedPerksUpgradeRequested;
    }

    private void Bind(ResultScreenView window)
    {
        Unbind(window);
        window.RewardClaimRequested += HandleResultRewardClaimRequested;
        window.RewardClaimX2Requested += HandleResultRewardClaimX2Requested;
        window.HomeRequested += HandleResultHomeRequested;
        window.AdsClaimRequested += HandleResultAdsClaimRequested;
    }

    private void Bind(ReviveScreenView window)
    {
        Unbind(window);
        window.AgreeRequested += HandleReviveAgreeRequested;
        window.CancelRequested += HandleReviveCancelRequested;
    }

    /// <summary>
    /// Has to mirror Bind for the same window: an event added there but missing here would be
    /// subscribed again at each further binding.
    /// </summary>
    private void Unbind(ChoosePerksScreenView window)
    {
        window.PerkChoiceSelected -= HandlePerkChoiceSelected;
        window.RerollRequested -= HandlePerkChoiceRerollRequested;
        window.ClaimAllRequested -= HandlePerkChoiceClaimAllRequested;
    }

    private void Unbind(OwnedPerksScreenView window)
    {
        window.UserCloseRequested -= HandleOwnedPerksCloseRequested;
        window.UpgradeRequested -= HandleOwnedPerksUpgradeRequested;
    }

    private void Unbind(ResultScreenView window)
    {
        window.RewardClaimRequested -= HandleResultRewardClaimRequested;
        window.RewardClaimX2Requested -= HandleResultRewardClaimX2Requested;
        window.HomeRequested -= HandleResultHomeRequested;
        window.AdsClaimRequested -= HandleResultAdsClaimRequested;
    }

    private void Unbind(ReviveScreenView window)
    {
        window.AgreeRequested -= HandleReviveAgreeRequested;
        window.CancelRequested -= HandleReviveCancelRequested;
    }

    /// <summary>
    /// The window handlers read _callbacks at the moment of the press, so a new set passed to Bind
    /// works at once for windows that are already bound. A callback left null means that the press
    /// is ignored.
    /// </summary>
    private void HandlePerkChoiceSelected(string entryId) => _callbacks.OnPerkChoiceSelected?.Invoke(entryId);

    private void HandlePerkChoiceRerollRequested() => _callbacks.OnPerkChoiceRerollRequested?.Invoke();

    private void HandlePerkChoiceClaimAllRequested() => _callbacks.OnPerkChoiceClaimAllRequested?.Invoke();

    private void HandleOwnedPerksCloseRequested() => _callbacks.OnOwnedPerksCloseRequested?.Invoke();

    private void HandleOwnedPerksUpgradeRequested() => _callbacks.OnOwnedPerksUpgradeRequested?.Invoke();

    private void HandleResultRewardClaimRequested() => _callbacks.OnResultRewardClaimClicked?.Invoke();

    private void HandleResultRewardClaimX2Requested() => _callbacks.OnResultRewardClaimX2Clicked?.Invoke();

    private void HandleResultHomeRequested() => _callbacks.OnResultHomeClicked?.Invoke();

    private void HandleResultAdsClaimRequested() => _callbacks.OnResultAdsClaimClicked?.Invoke();

    private void HandleReviveAgreeRequested() => _callbacks.OnReviveAgreeClicked?.Invoke();

    private void HandleReviveCancelRequested() => _callbacks.OnReviveCancelClicked?.Invoke();
}
