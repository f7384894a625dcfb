/*
 * Waits during battle for an ability that can be used and points the finger at its button. The
 * spawn event starts ShowHintAsync, which looks once per frame; a manual cast completes the step
 * and saves it, and leaving the battle puts the hint away. All of this happens only while the
 * saved step is MergeTier4. Initialize must be called for each run, after the battle controller
 * exists, or only the cast event is heard.
 */
using System.Numerics;
using Tindervale.Client.Run;
using Tindervale.Client.UI.TutorialOverlay;
using Tindervale.Engine.Tasks;
using Tindervale.Gameplay.Battle;
using Tindervale.Gameplay.Save;
using Tindervale.Gameplay.Save.Player;

namespace Tindervale.Client.Tutorials.Battle;

/// <summary>Points at an ability that is ready, once all monsters of a wave are on the road, until the player has used one.</summary>
public sealed class GameplayUltimateTutorialFlow(
    GameplayRuntimeController runtimeController, ProjectSaveState projectSaveState, SaveService saveService,
    TutorialFingerPresenter fingerPresenter, Action<GameplayTutorialStepType> setTutorialStep) : IDisposable
{
    private const float FingerSeconds = 2f;

    private readonly Routine _hint = new();

    /// <summary>
    /// The token belongs to the controller that starts the run; this class only links its hint to
    /// it.
    /// </summary>
    private CancellationToken _runCancellation;
    /// <summary>
    /// Kept so that the handlers are removed from the very object they were added to, even if the
    /// runtime controller has moved on to another.
    /// </summary>
    private BattleController? _battleController;

    private bool IsActive => projectSaveState.TutorialStep == GameplayTutorialStepType.MergeTier4;

    public void Initialize(CancellationToken runCancellationToken)
    {
        TearDownRunState();
        _runCancellation = runCancellationToken;
        runtimeController.ManualWeaponAbilityCastStarted += HandleManualWeaponAbilityCastStarted;
        _battleController = runtimeController.Controller;
        if (_battleController is null) return;
        _battleController.OnAllScheduledEnemiesSpawned += HandleAllScheduledEnemiesSpawned;
        _battleController.OnBattleStateChanged += HandleBattleStateChanged;
    }

    public void TearDownRunState()
    {
        CancelHint();
        runtimeController.ManualWeaponAbilityCastStarted -= HandleManualWeaponAbilityCastStarted;
        // The cast event comes from the runtime controller and is removed in any case; the battle
        // events only if there was a battle to attach to.
        if (_battleController is null) return;
        _battleController.OnAllScheduledEnemiesSpawned -= HandleAllScheduledEnemiesSpawned;
        _battleController.OnBattleStateChanged -= HandleBattleStateChanged;
        _battleController = null;
    }

    public void CancelHint() => _hint.Cancel();

    public void Dispose() => TearDownRunState();

    private void HandleAllScheduledEnemiesSpawned()
    {
        // The event can come again while a search is still going on. The check keeps that search
        // instead of starting a second one.
        if (IsActive && !_hint.IsRunning) ShowHintAsync().Forget(this);
    }

    private async Task ShowHintAsync()
    {
        var token = _hint.Begin(_runCancellation);
        // Both conditions are read anew each frame, so a change of step or the end of the battle
        // stops the search even without a cancellation.
        while (IsActive && _battleController?.State == BattleState.Battle)
        {
            if (TryFindReadyAbility(out var place))
            {
                fingerPresenter.PlayClickLoop(place, FingerSeconds, 0f);
                break;
            }

            if (await Frames.NextUpdate(token).Quietly()) break;
        }

        // Reached whether an ability was found, the wait was cancelled or the battle ended, so
        // that the next wave can start a new search. The finger stays on the screen; the handlers
        // below hide it.
        _hint.End(token);
    }

    private bool TryFindReadyAbility(out Vector3 place)
    {
        foreach (var ability in runtimeController.GetWeaponAbilityButtonUiStates())
        {
            // The first ability in the list that passes wins. One with 0 charges, a disabled
            // button, a blank weapon id or a button without a known position is passed over.
            if (ability is { HasAbility: true, IsButtonEnabled: true, ReadyCharges: > 0 } && !string.IsNullOrWhiteSpace(ability.WeaponId)
                && runtimeController.TryGetWeaponAbilityButtonWorldPosition(ability.WeaponId, out place)) return true;
        }

        place = default;
        return false;
    }

    private void HandleManualWeaponAbilityCastStarted(string weaponId)
    {
        // A cast of any weapon counts, not just the one pointed at. The new step makes IsActive
        // false, so later casts do nothing.
        if (!IsActive) return;
        CancelHint();
        fingerPresenter.Hide();
        setTutorialStep(GameplayTutorialStepType.ActivateUltimate);
        // Needed because changing the step does not save it.
        saveService.RequestForceSave();
    }

    private void HandleBattleStateChanged(BattleState state)
    {
        // The finger is shared with other hints, so it is left alone when this lesson is not the
        // current one.
        if (state == BattleState.Battle || !IsActive) return;
        CancelHint();
        fingerPresenter.Hide();
    }
}
