/*
 * Teaches the player to put a weapon on the highlighted cells, then shows that weapon and its
 * field effect together. The stored step names what is already done: ActivateUltimate means the
 * placing is due, LocationDependence that the explanation is due or open,
 * LocationDependenceDescription that the lesson is over. Start highlights the cells and loops the
 * finger, TryComplete moves on to DescribeAsync, and a tap or Skip leads to Finish, which saves.
 * Call Initialize before Start, and TearDownRunState when the run ends. The finger's pause and the
 * explanation share one routine, so PutAway can stop either.
 */
using System.Diagnostics.CodeAnalysis;
using System.Numerics;
using Tindervale.Client.Hud;
using Tindervale.Client.Presentation.Backpack.Dragging;
using Tindervale.Client.Presentation.ShopStrip;
using Tindervale.Client.Run;
using Tindervale.Client.Run.Shop;
using Tindervale.Client.UI.TutorialOverlay;
using Tindervale.Engine.Core;
using Tindervale.Engine.Tasks;
using Tindervale.Gameplay.Battle.Backpack;
using Tindervale.Gameplay.Core;
using Tindervale.Gameplay.Save;
using Tindervale.Gameplay.Save.Player;
using Tindervale.Gameplay.Tutorials;

namespace Tindervale.Client.Tutorials.Battle;

/// <summary>
/// The lesson of the third level: a weapon has to lie on the cells that pulse, and then the player is shown where its effect
/// is. Starting the battle or rerolling skips the lesson.
/// </summary>
public sealed class GameplayLocationDependenceTutorialFlow : IDisposable
{
    private const int TutorialLevelIndex = 2;
    /// <summary>
    /// DescribeAsync looks for the two positions once a frame, so it gives up after 120 tries.
    /// </summary>
    private const int DescriptionTargetMaxWaitFrames = 120;
    private const float FingerDelaySeconds = 0.3f;

    private readonly GameplayRuntimeController _runtimeController;
    private readonly BackpackShopDragController _dragController;
    private readonly ProjectSaveState _projectSaveState;
    private readonly SaveService _saveService;
    private readonly GameplayTutorialHudView _hudView;
    private readonly GameplayLocationDependenceTutorialView _view;
    private readonly TutorialFingerPresenter _fingerPresenter;
    private readonly Action<GameplayTutorialStepType> _setTutorialStep;
    /// <summary>
    /// Filled by Start and read by the finger and the completion check; while it is empty the
    /// finger does not play.
    /// </summary>
    private readonly List<GridCoord> _highlightedCells = [];
    private readonly Routine _step = new();

    private BackpackService? _backpackService;
    private RunShopController? _runShopController;
    private CancellationToken _runCancellation;
    /// <summary>
    /// True while the explanation is being hidden, so that further taps do not start a second
    /// completion.
    /// </summary>
    private bool _isCompletingDescription;

    public GameplayLocationDependenceTutorialFlow(
        GameplayRuntimeController runtimeController, BackpackShopDragController dragController, ProjectSaveState projectSaveState,
        SaveService saveService, GameplayTutorialHudView hudView, GameplayLocationDependenceTutorialView view,
        TutorialFingerPresenter fingerPresenter, Action<GameplayTutorialStepType> setTutorialStep)
    {
        _runtimeController = runtimeController;
        _dragController = dragController;
        _projectSaveState = projectSaveState;
        _saveService = saveService;
        _hudView = hudView;
        _view = view;
        _fingerPresenter = fingerPresenter;
        _setTutorialStep = setTutorialStep;
        _view.DescriptionTapped += HandleDescriptionTapped;
    }

    public bool IsActive => CurrentLevelIndex == TutorialLevelIndex && Step == GameplayTutorialStepType.ActivateUltimate;

    private GameplayTutorialStepType Step => _projectSaveState.TutorialStep;

    private int CurrentLevelIndex => _runtimeController.CurrentLevelIndex;

    public void Initialize(BackpackService backpackService, RunShopController runShopController, CancellationToken runCancellationToken)
    {
        _backpackService = backpackService;
        _runShopController = runShopController;
        _runCancellation = runCancellationToken;
    }

    public void TearDownRunState()
    {
        PutAway();
        _isCompletingDescription = false;
        _backpackService = null;
        _runShopController = null;
    }

    public void Dispose()
    {
        TearDownRunState();
        _view.DescriptionTapped -= HandleDescriptionTapped;
    }

    /// <summary>Starts the lesson if it is due. Call it whenever the shop is ready for a wave.</summary>
    public void Start()
    {
        if (!IsActive) return;
        // Without a backpack the grid size is the default. Cells that can't be resolved end the
        // lesson at once, so that the tutorial isn't held up by a step nobody can complete.
        if (!BattleLessonRules.TryGetCells(_view.HighlightedCellIndices, _backpackService?.GridSize ?? default, _highlightedCells))
        {
            Log.Error("Gameplay location-dependence tutorial has invalid highlighted cell indices.");
            Skip(includeEarlierProgress: false);
            return;
        }

        // A weapon may already cover the cells, and then neither highlight nor finger is needed.
        if (TryComplete()) return;
        _dragController.ShowTutorialHighlights(_highlightedCells);
        StartFinger();
    }

    /// <summary>Marks the lesson as done without showing it.</summary>
    /// <param name="includeEarlierProgress">Also skips earlier unfinished lessons, and works on later levels too.</param>
    public void Skip(bool includeEarlierProgress)
    {
        // Levels before the third are left alone. On later ones only a call with
        // includeEarlierProgress goes on: index 3 with false returns here, index 3 with true
        // continues.
        if (CurrentLevelIndex < TutorialLevelIndex || (CurrentLevelIndex != TutorialLevelIndex && !includeEarlierProgress)) return;
        var isUnderWay = Step is GameplayTutorialStepType.ActivateUltimate or GameplayTutorialStepType.LocationDependence;
        // A step past the lesson is not set back. Steps before ActivateUltimate are jumped over
        // only when earlier progress is included.
        if (!isUnderWay && !(includeEarlierProgress && Step < GameplayTutorialStepType.ActivateUltimate)) return;
        PutAway();
        Finish();
    }

    /// <summary>Goes on to the explanation if a weapon lies where it should.</summary>
    public bool TryComplete()
    {
        // While a weapon is being dragged its place isn't settled, so completion is left to a
        // later call.
        if (!IsActive || _dragController.IsPawnDragActive || !TryFindWeaponOnCells(out var weapon)) return false;
        _step.Cancel();
        _dragController.ClearTutorialHighlights();
        _fingerPresenter.Hide();
        // The step has to change before DescribeAsync, which returns at any other step. It also
        // makes IsActive false, so later backpack events don't bring the finger back.
        _setTutorialStep(GameplayTutorialStepType.LocationDependence);
        DescribeAsync(weapon.item.instanceId).Forget(this);
        return true;
    }

    /// <summary>Restarts the finger, or hides it during a drag. Returns false if the lesson is not active.</summary>
    public bool RestartFingerIfActive()
    {
        if (!IsActive) return false;
        HandlePawnDragStateChanged(_dragController.IsPawnDragActive);
        return true;
    }

    public void HandlePawnDragStateChanged(bool isDragging)
    {
        if (!IsActive) return;
        if (isDragging)
        {
            _step.Cancel();
            _fingerPresenter.Hide();
        }
        else StartFinger();
    }

    private void StartFinger()
    {
        var token = BeginStep();
        _fingerPresenter.Hide();
        PlayFingerAfterPauseAsync(token).Forget(this);
    }

    private async Task PlayFingerAfterPauseAsync(CancellationToken token)
    {
        // Quietly reports a cancelled wait as true, so the finger plays only if the pause ran out.
        if (!await Frames.Delay(FingerDelaySeconds, token).Quietly()) PlayFingerOnce();
    }

    /// <summary>
    /// Passes itself as the end callback, so the drag repeats and picks its source anew each round:
    /// a placed weapon off the target first, otherwise a card from the shop. With neither, it looks
    /// again after 0.3 seconds. The loop ends when the lesson is no longer active or a drag begins.
    /// </summary>
    private void PlayFingerOnce()
    {
        if (!IsActive || _dragController.IsPawnDragActive || _highlightedCells.Count == 0) return;
        if (FindPlacedWeapon() is { } weapon)
            _fingerPresenter.PlayDragOnce(() => _dragController.PlaceOf(weapon), GetTargetPosition, PlayFingerOnce);
        else if (FindCard() is { } card)
            _fingerPresenter.PlayDragOnce(_hudView.ShopView.Follow(card), GetTargetPosition, PlayFingerOnce);
        else PlayFingerAfterPauseAsync(BeginStep()).Forget(this);
    }

    private Vector3 GetTargetPosition()
    {
        // Cells are counted row by row, so on a grid 5 wide index 16 is column 16 % 5 = 1 of row
        // 16 / 5 = 3. The fallback of 1 avoids a division by zero when there is no backpack.
        var width = _backpackService?.GridSize.width ?? 1;
        var index = _view.GetFingerTargetCellIndex();
        return _dragController.BackpackGridView.GetCellWorldPosition(new GridCoord(index % width, index / width));
    }

    /// <summary>The first placed weapon that does not cover the highlighted cells.</summary>
    private BackpackPlacementData? FindPlacedWeapon()
    {
        foreach (var placement in _backpackService?.Placements ?? [])
        {
            if (placement.item is not null && !BattleLessonRules.Covers(placement, _highlightedCells)) return placement;
        }

        return null;
    }

    private ShopItemView? FindCard()
    {
        var offers = _runShopController?.ShopService?.Offers;
        // With no shop the count is null, the comparison is false and the loop is skipped. An
        // offer and its card share the index.
        for (var i = 0; i < offers?.Count; i++)
        {
            if (offers[i] is { isStoredFromBackpack: false, isRewardedAdOffer: false } && _hudView.ShopView.TryGetItemView(i) is { } card) return card;
        }

        return null;
    }

    private bool TryFindWeaponOnCells([NotNullWhen(true)] out BackpackPlacementData? weapon)
    {
        weapon = null;
        foreach (var placement in _backpackService?.Placements ?? [])
        {
            if (weapon is null && BattleLessonRules.Covers(placement, _highlightedCells)) weapon = placement;
        }

        return weapon is not null;
    }

    /// <summary>
    /// The weapon and its field effect are found by the same instance id, and both may take some
    /// frames to appear, so each frame tries again. A cancelled wait leaves without touching the
    /// step, while running out of tries skips the lesson.
    /// </summary>
    private async Task DescribeAsync(string instanceId)
    {
        if (Step != GameplayTutorialStepType.LocationDependence) return;
        var token = BeginStep();
        if (await LessonWaits.EndOfNextFrameAsync(token)) return;
        for (var attempt = 0; attempt < DescriptionTargetMaxWaitFrames; attempt++)
        {
            if (_dragController.PlacedItemsPresenter.TryGetItemWorldCenter(instanceId, out var weapon)
                && _runtimeController.TryGetEnemyFieldEffectWorldCenter(instanceId, out var effect))
            {
                if (await _view.ShowDescriptionAsync(weapon, effect, _dragController.WorldCamera, token).Quietly()) return;
                if (await Frames.DelayReal(_view.DescriptionTapDelaySeconds, token).Quietly()) return;
                if (Step == GameplayTutorialStepType.LocationDependence) _view.EnableDescriptionTap();
                return;
            }

            if (await LessonWaits.EndOfNextFrameAsync(token)) return;
        }

        Log.Error("Gameplay location-dependence tutorial could not resolve the pawn and enemy-field-effect positions.");
        Skip(includeEarlierProgress: false);
    }

    private void HandleDescriptionTapped()
    {
        if (Step == GameplayTutorialStepType.LocationDependence && !_isCompletingDescription) CompleteDescriptionAsync().Forget(this);
    }

    private async Task CompleteDescriptionAsync()
    {
        _isCompletingDescription = true;
        var isCancelled = await _view.HideDescriptionAsync(_runCancellation).Quietly();
        _isCompletingDescription = false;
        // The hiding follows the run's token and not the routine's, so Skip can finish the lesson
        // meanwhile. The step tells, and Finish does not run twice.
        if (isCancelled || Step != GameplayTutorialStepType.LocationDependence) return;
        _step.Cancel();
        Finish();
    }

    private void Finish()
    {
        _setTutorialStep(GameplayTutorialStepType.LocationDependenceDescription);
        _saveService.RequestForceSave();
    }

    public void PutAway()
    {
        _step.Cancel();
        _dragController.ClearTutorialHighlights();
        _view.HideDescriptionImmediate();
        _fingerPresenter.Hide();
    }

    private CancellationToken BeginStep() => _step.Begin(_runCancellation);
}
