/*
 * Holds the tutorial's state and binds it to one run at a time. Initialize tears down the previous
 * run, stores the new run's services, starts the helper flows and subscribes to backpack, drag,
 * shop and phase events; TearDownRunState undoes this in an order that still has the services at
 * hand. Step changes go through SetTutorialStep, also those of the helper flows, which receive it
 * as a delegate. One routine, one run token and one finger presenter are shared, so a new hint
 * replaces the one before it.
 */
using Autofac;
using Tindervale.Client.Hud;
using Tindervale.Client.Presentation.Backpack.Dragging;
using Tindervale.Client.Run;
using Tindervale.Client.Run.Phases;
using Tindervale.Client.Run.Shop;
using Tindervale.Client.UI.TutorialOverlay;
using Tindervale.Engine.Core;
using Tindervale.Engine.Objects;
using Tindervale.Engine.Tasks;
using Tindervale.Gameplay.Battle;
using Tindervale.Gameplay.Battle.Backpack;
using Tindervale.Gameplay.Battle.Shop;
using Tindervale.Gameplay.Save;
using Tindervale.Gameplay.Save.Player;
using Tindervale.Gameplay.Services.Analytics;
using Tindervale.Gameplay.Tutorials;

namespace Tindervale.Client.Tutorials.Battle;

/// <summary>
/// Leads a new player through his first three levels inside of ordinary runs. All that it remembers is the saved step, the
/// last thing that the player has learned; it goes on with what he does, and a finger shows what comes next.
/// </summary>
public sealed partial class GameplayTutorialController : IGameplayTutorial, IDisposable
{
    /// <summary>
    /// Level indices count from zero: 1 is the second level and 2 the third.
    /// </summary>
    private const int TierMergeTutorialLevelIndex = 1;
    private const int LocationDependenceTutorialLevelIndex = 2;

    /// <summary>
    /// The order matters: the merge hint takes the first of these that can be merged.
    /// </summary>
    private static readonly string[] s_tutorialWeaponIds = ["Marine", "GreenSnake", "Iceman", "TheBoy"];

    private readonly GameplayTutorialHudView _view;
    private readonly GameplayRuntimeController _runtimeController;
    private readonly BackpackShopDragController _dragController;
    private readonly ProjectSaveState _projectSaveState;
    private readonly SaveService _saveService;
    private readonly ILifetimeScope _objectResolver;

    private readonly TutorialFingerPresenter _fingerPresenter;
    private readonly BackpackToShopDragHintController _backpackToShopDragHint;
    private readonly GameplayUltimateTutorialFlow _ultimateFlow;
    private readonly GameplayLocationDependenceTutorialFlow _locationFlow;
    /// <summary>
    /// Holds the pending wait of the current hint. Hints begin through BeginStep, and
    /// SetTutorialStep and TearDownRunState cancel it.
    /// </summary>
    private readonly Routine _step = new();

    // Set by Initialize and cleared when the run is torn down.
    private PrepPhaseController? _prepPhaseController;
    private RunEconomyService? _economyService;
    private BackpackService? _backpackService;
    private RunShopController? _runShopController;
    private AnalyticsService? _analyticsService;
    /// <summary>
    /// Ends everything that waits on behalf of the run. The helper flows and the way-out check get
    /// its token directly, the step hints through BeginStep.
    /// </summary>
    private CancellationTokenSource? _runCancellation;

    private Finger? _finger;

    public GameplayTutorialController(
        GameplayTutorialHudView view, GameplayRuntimeController runtimeController, BackpackShopDragController dragController,
        ProjectSaveState projectSaveState, SaveService saveService, ILifetimeScope objectResolver)
    {
        ArgumentNullException.ThrowIfNull(runtimeController);
        ArgumentNullException.ThrowIfNull(view);
        ArgumentNullException.ThrowIfNull(projectSaveState);
        ArgumentNullException.ThrowIfNull(saveService);
        _view = view;
        _runtimeController = runtimeController;
        _dragController = dragController;
        _projectSaveState = projectSaveState;
        _saveService = saveService;
        _objectResolver = objectResolver;
        // The presenter gets two ways to the finger: the first creates it when needed, the second
        // only looks. Thus hiding need not create a finger that was never shown.
        _fingerPresenter = new TutorialFingerPresenter(() => Finger, () => CurrentFinger);
        // The location view is required on the same object as the HUD view, so a wrongly built
        // scene fails here and not in the third level.
        var locationView = view.Object.Get<GameplayLocationDependenceTutorialView>()
            ?? throw new ComponentNotFoundException("GameplayTutorialHudView requires GameplayLocationDependenceTutorialView.");
        locationView.SetPresentationConfig(view.PresentationConfig);
        // The helpers change the step through SetTutorialStep, so that the pending hint is
        // cancelled and the HUD refreshed for their changes too.
        _backpackToShopDragHint = new BackpackToShopDragHintController(
            runtimeController, dragController, projectSaveState, view, _fingerPresenter, SetTutorialStep);
        _ultimateFlow = new GameplayUltimateTutorialFlow(runtimeController, projectSaveState, saveService, _fingerPresenter, SetTutorialStep);
        _locationFlow = new GameplayLocationDependenceTutorialFlow(
            runtimeController, dragController, projectSaveState, saveService, view, locationView, _fingerPresenter, SetTutorialStep);
        // Comes before any run is bound, so that Initialize already sees the corrected step.
        ValidateSaves();
    }

    /// <summary>
    /// Read from the save state each time. There is no second copy that could differ from it.
    /// </summary>
    public GameplayTutorialStepType CurrentTutorialStepType => _projectSaveState.TutorialStep;

    /// <summary>
    /// Null while no run is bound; callers treat that as nothing to show or change.
    /// </summary>
    public ShopService? ShopService => _runShopController?.ShopService;

    /// <summary>The tutorial's finger, created on first use.</summary>
    public Finger Finger => _finger ??= Templates.Create(_view.fingerTemplate, _view.fingerRoot, _objectResolver);

    /// <summary>The tutorial's finger, or null if it has not been created yet.</summary>
    public Finger? CurrentFinger => _finger;

    /// <summary>
    /// Needs both the level and the step: index 1 with NextWave is active, index 2 with NextWave is
    /// not, and neither is index 1 with MergeTier4.
    /// </summary>
    public bool IsTierMergeTutorialActive =>
        CurrentLevelIndex == TierMergeTutorialLevelIndex
        && CurrentTutorialStepType is GameplayTutorialStepType.NextWave or GameplayTutorialStepType.MergeTier2 or GameplayTutorialStepType.MergeTier3;

    public bool IsTierMergeTutorialTextActive => IsTierMergeTutorialActive;

    private int CurrentLevelIndex => _runtimeController.CurrentLevelIndex;

    /// <summary>
    /// This and the following questions are answered from the current step, some also from the tier
    /// merge lesson, with nothing stored. After a change of step the HUD must ask again, which is
    /// why SetTutorialStep refreshes it.
    /// </summary>
    public bool CanUseRerollButton() => GameplayTutorialGatePolicy.CanUseRerollButton(CurrentTutorialStepType, IsTierMergeTutorialActive);

    public bool CanUseStartBattleButton() =>
        GameplayTutorialGatePolicy.CanUseStartBattleButton(CurrentTutorialStepType, IsTierMergeTutorialActive);

    public bool CaUseSellZone() => GameplayTutorialGatePolicy.CaUseSellZone(CurrentTutorialStepType, IsTierMergeTutorialActive);

    public bool DisplayRerollCost() => GameplayTutorialGatePolicy.DisplayRerollCost(CurrentTutorialStepType);

    public bool FreeRerollCost() => GameplayTutorialGatePolicy.FreeRerollCost(CurrentTutorialStepType);

    public bool CanShowNewMarkerOnOffers() => GameplayTutorialGatePolicy.CanShowNewMarkerOnOffers(CurrentTutorialStepType);

    /// <summary>Creates a separate finger for other hints, which may also point into windows.</summary>
    public IPointingFinger? CreateFinger() => Templates.Create(_view.fingerTemplate, _view.Transform, _objectResolver);

    /// <summary>Binds the tutorial to a run. Call it for every run, before its first wave is prepared.</summary>
    public void Initialize(
        PrepPhaseController prepPhaseController, RunEconomyService economyService, BackpackService backpackService,
        RunShopController runShopController, AnalyticsService analyticsService)
    {
        // Must come first: it unsubscribes from the old run's objects, which the assignments below
        // replace. It also keeps a second call from subscribing twice. If an argument is null, the
        // old run is already unbound when the exception is thrown.
        TearDownRunState();
        ArgumentNullException.ThrowIfNull(prepPhaseController);
        ArgumentNullException.ThrowIfNull(economyService);
        ArgumentNullException.ThrowIfNull(backpackService);
        ArgumentNullException.ThrowIfNull(runShopController);
        ArgumentNullException.ThrowIfNull(analyticsService);
        (_prepPhaseController, _economyService, _backpackService) = (prepPhaseController, economyService, backpackService);
        (_runShopController, _analyticsService) = (runShopController, analyticsService);
        // Created before the flows start, since they take its token.
        _runCancellation = new CancellationTokenSource();
        _backpackToShopDragHint.Initialize(backpackService);
        _ultimateFlow.Initialize(_runCancellation.Token);
        _locationFlow.Initialize(backpackService, runShopController, _runCancellation.Token);
        // Beyond the third level the location lesson has no place any more, so it is skipped
        // together with the progress before it.
        if (CurrentLevelIndex > LocationDependenceTutorialLevelIndex) _locationFlow.Skip(includeEarlierProgress: true);
        // Set here, before the first wave is prepared, so that the override is in place when the
        // shop is first filled.
        if (IsTierMergeTutorialActive) OverrideShop(s_tierMergeWeaponIds);
        _view.SetTierMergeTutorialTextVisible(IsTierMergeTutorialTextActive);
        // From this step on the event handlers and the way-out check are not needed. The helper
        // flows above have been initialized all the same.
        if (CurrentTutorialStepType >= GameplayTutorialStepType.BackpackToShopDrag) return;
        Subscribe(prepPhaseController, backpackService, runShopController);
        if (CurrentTutorialStepType < GameplayTutorialStepType.MergeTier4) WatchForWayOutAsync(_runCancellation.Token).Forget(this);
    }

    /// <summary>
    /// Can be called repeatedly and without a run, since each field is checked for null where it is
    /// used. Initialize and Dispose both rely on that.
    /// </summary>
    public void TearDownRunState()
    {
        _step.Cancel();
        _ultimateFlow.TearDownRunState();
        _locationFlow.TearDownRunState();
        // Unsubscribing and lifting the override need the services, so both happen before the
        // fields are cleared at the end.
        Unsubscribe();
        OverrideShop(null);
        _backpackToShopDragHint.TearDownRunState();
        _fingerPresenter.Hide();
        // The view can already be destroyed when the run is torn down, for example while a scene
        // closes.
        if (_view.IsAlive()) _view.SetTierMergeTutorialTextVisible(false);
        // Cancel comes before Dispose, because disposing a source does not cancel the waits that
        // hold its token.
        _runCancellation?.Cancel();
        _runCancellation?.Dispose();
        _runCancellation = null;
        (_prepPhaseController, _economyService, _backpackService) = (null, null, null);
        (_runShopController, _analyticsService) = (null, null);
    }

    public void Dispose()
    {
        // The run goes first, while the flows and the presenter that it uses still exist.
        TearDownRunState();
        _ultimateFlow.Dispose();
        _locationFlow.Dispose();
        _fingerPresenter.Dispose();
    }

    /// <summary>
    /// Changes only the transparency. Hints keep running unseen and are back at once when shown
    /// again.
    /// </summary>
    public void SetHintsVisible(bool isVisible) => _view.fingers.Alpha = isVisible ? 1f : 0f;

    /// <summary>Sets the step and cancels the previous step's pending hint. Does not save.</summary>
    public void SetTutorialStep(GameplayTutorialStepType step)
    {
        // Setting the same step again leaves a running hint alone; without this check it would be
        // cancelled and nothing would start it again.
        if (step == CurrentTutorialStepType) return;
        _step.Cancel();
        // The text's visibility is derived from the step, so the step must be written before the
        // next line reads it.
        _projectSaveState.TutorialStep = step;
        _view.SetTierMergeTutorialTextVisible(IsTierMergeTutorialTextActive);

        // Some steps end without a player action that would refresh the buttons.
        _prepPhaseController?.RefreshHud();
    }

    /// <summary>Restarts the first level's lessons if they are unfinished, since they only make sense in sequence.</summary>
    public void ValidateSaves()
    {
        // SwipeSecondWeapon and all steps before it go back to Default, later ones stay. It writes
        // the state directly, since the constructor calls it when there is no hint to cancel and
        // no HUD to refresh.
        if (_projectSaveState.TutorialStep <= GameplayTutorialStepType.SwipeSecondWeapon)
            _projectSaveState.TutorialStep = GameplayTutorialStepType.Default;
    }

    /// <summary>
    /// Jumps to BackpackToShopDrag from any earlier step and stays bound to the run. Handlers and
    /// override go before the step changes, so that they no longer take part in it.
    /// </summary>
    public void DebugSkipTutorial()
    {
        if (CurrentTutorialStepType >= GameplayTutorialStepType.BackpackToShopDrag) return;
        _fingerPresenter.Hide();
        _ultimateFlow.CancelHint();
        _locationFlow.PutAway();
        Unsubscribe();
        OverrideShop(null);
        SetTutorialStep(GameplayTutorialStepType.BackpackToShopDrag);
        _view.SetSellZoneActive(true);
        _backpackToShopDragHint.TearDownRunState();
        _fingerPresenter.Hide();
    }

    private void Subscribe(PrepPhaseController prepPhase, BackpackService backpack, RunShopController shop)
    {
        backpack.OnPlacement += HandlePlacement;
        backpack.OnRemove += HandleRemove;
        backpack.OnMerge += HandleMerge;
        backpack.OnMove += HandleMove;
        _dragController.OnBackpackStateChanged += HandleBackpackStateChanged;
        _dragController.OnBackpackWeaponStoredToShop += HandleBackpackWeaponStoredToShop;
        _dragController.OnPawnDragStateChanged += _locationFlow.HandlePawnDragStateChanged;
        shop.OnPurchaseCommitted += HandleShopPurchaseCommitted;
        shop.OnSellCommitted += HandleShopSellCommitted;
        prepPhase.OnPreparedShopForUpcomingWave += HandlePreparedShopForUpcomingWave;
    }

    /// <summary>
    /// Mirrors Subscribe and must be kept in line with it. It can run after DebugSkipTutorial has
    /// already unsubscribed, because removing a handler that is not attached to an ordinary C#
    /// event does nothing.
    /// </summary>
    private void Unsubscribe()
    {
        if (_backpackService is { } backpack)
        {
            backpack.OnPlacement -= HandlePlacement;
            backpack.OnRemove -= HandleRemove;
            backpack.OnMerge -= HandleMerge;
            backpack.OnMove -= HandleMove;
        }

        _dragController.OnBackpackStateChanged -= HandleBackpackStateChanged;
        _dragController.OnBackpackWeaponStoredToShop -= HandleBackpackWeaponStoredToShop;
        _dragController.OnPawnDragStateChanged -= _locationFlow.HandlePawnDragStateChanged;
        if (_runShopController is { } shop)
        {
            shop.OnPurchaseCommitted -= HandleShopPurchaseCommitted;
            shop.OnSellCommitted -= HandleShopSellCommitted;
        }

        if (_prepPhaseController is { } prepPhase) prepPhase.OnPreparedShopForUpcomingWave -= HandlePreparedShopForUpcomingWave;
    }

    private void OverrideShop(IReadOnlyList<string?>? weaponIds)
    {
        // Null lifts the override; a list is wrapped in a function that returns the same list on
        // each call. Without a bound shop nothing happens.
        if (_runShopController is { } shop) shop.OverridePredefinedWeaponIds = weaponIds is null ? null : () => weaponIds;
    }

    private void Track(string stepName) => _analyticsService?.TrackTutorialStep("BaseTutorial", stepName);

    /// <summary>
    /// Creates a run source if there is none, so a hint begun outside of a run also has a token.
    /// The next TearDownRunState cancels that source like any other.
    /// </summary>
    private CancellationToken BeginStep() => _step.Begin((_runCancellation ??= new CancellationTokenSource()).Token);
}
