/*
 * Plays a finger drag from the largest placed weapon to the shop's store area while the tutorial
 * step is exactly LocationDependenceDescription. Initialize comes first; each prepared shop then
 * calls HandlePreparedShopForUpcomingWave, which records whether this phase may show the hint and
 * tries to start it, and TryStart may try again later. StartAsync waits for the shop to appear,
 * checks the conditions anew and hands over to Play. Complete ends the hint, and storing a weapon
 * also moves the tutorial on.
 */
using System.Numerics;
using Tindervale.Client.Hud;
using Tindervale.Client.Presentation.Backpack.Dragging;
using Tindervale.Client.Run;
using Tindervale.Client.UI.TutorialOverlay;
using Tindervale.Engine.Core;
using Tindervale.Engine.Tasks;
using Tindervale.Gameplay.Battle.Backpack;
using Tindervale.Gameplay.Save.Player;
using Tindervale.Gameplay.Tutorials;

namespace Tindervale.Client.Tutorials.Battle;

/// <summary>Shows, once a level, that a weapon can be put back onto the shop's strip, until the player has done it.</summary>
public sealed class BackpackToShopDragHintController(
    GameplayRuntimeController runtimeController, BackpackShopDragController dragController, ProjectSaveState projectSaveState,
    GameplayTutorialHudView? hudView, TutorialFingerPresenter fingerPresenter, Action<GameplayTutorialStepType> setTutorialStep)
{
    private const int MinLevelForBackpackToShopDragHint = 2;

    /// <summary>Levels on which the hint has been shown. Lasts as long as the scene and is not saved.</summary>
    private readonly HashSet<int> _shownLevelIndices = [];

    private readonly Routine _start = new();

    private BackpackService? _backpackService;
    private bool _canShowInThisPrepPhase;
    /// <summary>
    /// Taken when the shop is prepared and kept for the whole phase, so a phase that opened with a
    /// perk choice gets no hint even after the player has chosen.
    /// </summary>
    private bool _isPerkChoicePendingInThisPrepPhase;
    private bool _isActive;

    private bool IsDue => projectSaveState.TutorialStep == GameplayTutorialStepType.LocationDependenceDescription;

    private bool IsPrerequisiteCompleted => projectSaveState.TutorialStep > GameplayTutorialStepType.LocationDependence;

    private bool IsCompleted => projectSaveState.TutorialStep > GameplayTutorialStepType.LocationDependenceDescription;

    private int CurrentLevelIndex => runtimeController.CurrentLevelIndex;

    private bool IsPerkChoicePending => runtimeController.Controller?.RunState.Perks.HasPendingChoice ?? false;

    public void Initialize(BackpackService backpackService)
    {
        _backpackService = backpackService;
        // CanStart refuses while this flag is set, so a value left from before must not block a
        // hint whose step is still unfinished.
        if (!IsCompleted) projectSaveState.HasUsedBackpackToShopDrag = false;
        _canShowInThisPrepPhase = _isPerkChoicePendingInThisPrepPhase = _isActive = false;
    }

    public void TearDownRunState()
    {
        Cancel();
        _backpackService = null;
        _canShowInThisPrepPhase = _isPerkChoicePendingInThisPrepPhase = _isActive = false;
    }

    public void HandlePreparedShopForUpcomingWave()
    {
        _canShowInThisPrepPhase = IsPrerequisiteCompleted && BattleLessonRules.FindLargest(_backpackService?.Placements) is not null;
        _isPerkChoicePendingInThisPrepPhase = IsPerkChoicePending;
        TryStart();
    }

    public void TryStart()
    {
        if (CanStart(allowPendingStart: false)) StartAsync().Forget(this);
    }

    /// <summary>Ends the hint after an action in the shop.</summary>
    /// <param name="markSpeedFlagUsed">True if the player stored a weapon in the shop, which completes the tutorial.</param>
    public void Complete(bool markSpeedFlagUsed)
    {
        if (!IsDue) return;
        if (!markSpeedFlagUsed)
        {
            // A hint cancelled while still waiting has not been entered in the shown levels, so
            // TryStart may bring it up again on this level; one that has played may not.
            if (_isActive || _start.IsRunning) Cancel();
            return;
        }

        projectSaveState.HasUsedBackpackToShopDrag = true;
        Cancel();
        setTutorialStep(GameplayTutorialStepType.BackpackToShopDrag);
    }

    private void Cancel()
    {
        _start.Cancel();
        if (!_isActive) return;
        _isActive = false;
        fingerPresenter.Hide();
    }

    /// <summary>
    /// TryStart passes false so that a second start is refused while one waits for the shop.
    /// StartAsync passes true, since its own routine is still running when it checks again. Level
    /// indices count from zero: index 0 gives 0 + 1 = 1 and is refused, index 1 gives 2 and is
    /// allowed.
    /// </summary>
    private bool CanStart(bool allowPendingStart) =>
        !_isActive && (allowPendingStart || !_start.IsRunning) && IsDue && _canShowInThisPrepPhase
        && !_isPerkChoicePendingInThisPrepPhase && !IsPerkChoicePending && !projectSaveState.HasUsedBackpackToShopDrag
        && runtimeController.Controller is { IsPlayerPacking: true }
        && CurrentLevelIndex + 1 >= MinLevelForBackpackToShopDragHint && !_shownLevelIndices.Contains(CurrentLevelIndex);

    private async Task StartAsync()
    {
        var token = _start.Begin();
        // Without a HUD there is no wait, and TryFindPoints then rejects the start.
        var isCancelled = hudView is not null && await hudView.ShopView.WaitUntilShownAsync(token).Quietly();
        if (!isCancelled && CanStart(allowPendingStart: true) && TryFindPoints(out var weapon, out var end)) Play(weapon, end);
        _start.End(token);
    }

    private bool TryFindPoints(out BackpackPlacementData weapon, out Vector3 end)
    {
        end = default;
        weapon = BattleLessonRules.FindLargest(_backpackService?.Placements)!;
        return weapon is not null && hudView.IsAlive() && hudView.ShopView.IsAlive() && hudView.ShopView.TryGetStoreDropAreaWorldPoint(out end);
    }

    private void Play(BackpackPlacementData weapon, Vector3 end)
    {
        _isActive = true;
        _shownLevelIndices.Add(CurrentLevelIndex);
        hudView!.SetSellZoneActive(true);
        fingerPresenter.PlayDragOnce(() => dragController.PlaceOf(weapon), end, () => _isActive = false);
    }
}
