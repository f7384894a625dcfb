/*
 * Builds, times and hides the finger hints for double speed, one at the HUD button and one at the
 * popup's free button. Both pass through PlayHint and share one finger and one sequence, so each
 * hint first calls CancelHints to end what is still playing. The battle hint starts from a change
 * of battle state, the popup hint once the popup has opened. The target is asked for again after
 * the delay, since access or visibility may change while a hint waits.
 */
using Tindervale.Client.UI.TutorialOverlay;
using Tindervale.Engine.Core;
using Tindervale.Engine.Motion;
using Tindervale.Engine.Objects;
using Tindervale.Engine.UI;

namespace Tindervale.Client.Run.Hud;

// A finger that points out double speed to those who have never had it. It runs in real time, also while the game stands still.
public sealed partial class GameSpeedHandlerController
{
    private const int UnlockHintLastLevelNumber = 10;
    private const float BattleHintDelaySeconds = 1f;
    private const float BattleHintShowSeconds = 3f;
    private const float PopupFreeHintDelaySeconds = 0.7f;
    private const float HintAnimationStartDelaySeconds = 0.01f;

    private readonly Func<IPointingFinger?>? _createFinger;

    private IPointingFinger? _hintFinger;
    private Sequence? _hintSequence;
    private bool _isPopupFreeHintVisible;
    private bool _isHudVisible = true;

    // Each is shown once in the life of the scene.
    private bool _hasShownGameSpeedHintThisSession;
    private bool _hasShownPopupFreeGameSpeedHintThisSession;

    /// <summary>
    /// The level range includes both ends: level 10 may still have a hint, level 11 may not.
    /// </summary>
    private bool IsHintAllowed =>
        _isHudVisible && !IsDungeonRun && _getCurrentLevelNumber() is >= UnlockLevelNumber and <= UnlockHintLastLevelNumber
        && !_timeManager.HasEverEnabledGameSpeed && !HasAccess && _timeManager.ShouldShowFreeGameSpeedButton;

    /// <summary>Nothing is pointed out while the HUD is hidden for a video.</summary>
    public void SetHudVisible(bool isVisible)
    {
        _isHudVisible = isVisible;
        if (!isVisible) CancelHints();
    }

    private void ShowBattleHint()
    {
        CancelHints();
        if (_hasShownGameSpeedHintThisSession || !IsHintAllowed) return;
        // Set before the delay runs, so a hint cancelled while waiting is not tried again.
        _hasShownGameSpeedHintThisSession = true;
        // Waits 1 s, shows the finger, and cancels about 3 s later. Without a finger the sequence
        // is null and the rest is skipped.
        PlayHint(() => IsHintAllowed ? _view.FingerTarget : null, BattleHintDelaySeconds)?.Wait(BattleHintShowSeconds).Call(CancelHints);
    }

    private void ShowPopupFreeHint()
    {
        CancelHints();
        if (_hasShownPopupFreeGameSpeedHintThisSession || FindFreeButton() is null) return;
        // The visible flag keeps a change of battle state, or a click on the speed button, from
        // hiding this hint.
        _hasShownPopupFreeGameSpeedHintThisSession = _isPopupFreeHintVisible = true;
        PlayHint(FindFreeButton, PopupFreeHintDelaySeconds);

        Transform? FindFreeButton() =>
            IsHintAllowed && _buyPopupView is { IsVisible: true } popup ? popup.FreeButtonFingerTarget : null;
    }

    /// <param name="getTarget">What the finger points at; null once there is nothing to point out.</param>
    private Sequence? PlayHint(Func<Transform?> getTarget, float delaySeconds)
    {
        // A null from the factory is not kept, so the next hint asks it again.
        if ((_hintFinger ??= _createFinger?.Invoke()) is not { } finger) return null;
        finger.SetUnscaledAnimation(true);
        finger.SetClickedAnimation(true);
        finger.HideVisualOnly();
        return _hintSequence = new Sequence()
            .Wait(delaySeconds)
            .Call(() =>
            {
                if (getTarget() is { } target)
                {
                    finger.Transform.Position = (target as RectTransform)?.WorldCenter ?? target.Position;
                    finger.ShowImmediate(false);
                }
                else CancelHints();
            })
            .Wait(HintAnimationStartDelaySeconds)
            .Call(() =>
            {
                if (getTarget() is not null) finger.RestartClickedAnimation();
            })
            .Unscaled().Link(finger.Transform);
    }

    private void CancelHints()
    {
        _isPopupFreeHintVisible = false;
        _hintSequence?.Kill();
        _hintSequence = null;
        // The field can outlive the finger's transform, so that is checked before hiding.
        if (_hintFinger is { Transform: var place } && place.IsAlive()) _hintFinger.HideVisualOnly();
    }
}
