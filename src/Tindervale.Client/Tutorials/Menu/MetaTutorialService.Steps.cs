/*
 * Carries a running tutorial from one step to the next. EnterCurrentStepAsync hides the overlay,
 * waits until the step's anchors are found and can be pressed, fills _resolvedHoles and shows the
 * step. Accepted input, a lost target or the auto-advance timer then leads to
 * CompleteCurrentStepAsync, which moves _activeStepIndex on and enters again, or ends the
 * tutorial. The waits take the token of _stepCts, so stopping the tutorial ends them. While
 * _isCompletingStep is set, further input and lost targets are ignored.
 */
using Tindervale.Client.UI.TutorialOverlay;
using Tindervale.Engine.Core;
using Tindervale.Engine.Tasks;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Tutorials;

namespace Tindervale.Client.Tutorials.Menu;

// A step waits until all of its controls can be seen, is shown, and goes when the player has done what it asks for.
public sealed partial class MetaTutorialService
{
    private MetaTutorialStepData? CurrentStep =>
        _activeDefinition?.Steps is { } steps && _activeStepIndex >= 0 && _activeStepIndex < steps.Count ? steps[_activeStepIndex] : null;

    private async Task EnterCurrentStepAsync(CancellationToken cancellationToken)
    {
        // Without a step or a living root the tutorial has to be stopped: IsActive would stay true
        // and no other tutorial could start.
        if (CurrentStep is not { } step || !_presentationRoot.IsAlive())
        {
            StopActiveTutorial();
            return;
        }

        _presentationRoot.Hide();
        if (step.StartDelayEvent == MetaTutorialStepStartDelayEvent.WeaponInfoViewClosed && _menuLifecycleEvents.IsWeaponInfoViewOpen)
            await Frames.Until(() => !_menuLifecycleEvents.IsWeaponInfoViewOpen, cancellationToken);
        // Each round looks the anchors up again, since the window that covers them may close or be
        // replaced while this waits.
        while (true)
        {
            // A round adds its holes to the list, so those of the round before must go first.
            _resolvedHoles.Clear();
            // The fallback is tried before the anchors are waited for, because that wait has no
            // timeout and would never end for a closed window. True means that another step has
            // been entered, or the tutorial stopped, inside the call, so this one must not be
            // shown.
            if (await TryFallBackAsync(step, cancellationToken)) return;
            if (!await TryResolveStepHolesAsync(step, cancellationToken) || !await TryResolveStepDecorAnchorsAsync(step, cancellationToken))
            {
                StopWithError("failed to resolve required anchors");
                return;
            }

            // A window may lie over the controls. The player has to be able to close it.
            if (_presentationRoot.CanPressOpenHoles(step.CompletionMode, _resolvedHoles)) break;
            await Frames.NextUpdate(cancellationToken);
        }

        await _presentationRoot.ShowStepAsync(step, _resolvedHoles, cancellationToken);
        // The timer is not awaited. It waits for _isCompletingStep to clear, and a completion
        // clears that only after this method has returned, so awaiting it here would leave both
        // waiting for each other.
        if (step.CompletionMode == MetaTutorialStepCompletionMode.AutoAdvance)
            AutoAdvanceCurrentStepAsync(step, _activeStepIndex, cancellationToken).Forget(this);
    }

    /// <summary>Enters the step's fallback if its window is gone: left alone, the player might open the wrong one.</summary>
    private async Task<bool> TryFallBackAsync(MetaTutorialStepData step, CancellationToken cancellationToken)
    {
        if (string.IsNullOrEmpty(step.fallbackStepId)) return false;
        var index = _activeDefinition!.steps!.FindIndex(other => other?.StepId == step.fallbackStepId);
        // Only an earlier step will do. The index therefore falls with each fallback, say from 3
        // to 1 to 0, and the calls cannot go round in circles.
        if (index < 0 || index >= _activeStepIndex) return false;

        // The window may still be on its way, in or out.
        while (!HasAnchors() && _presentationRoot!.IsScreenBusy()) await Frames.NextUpdate(cancellationToken);
        // The loop ends either because the anchors have turned up or because the screen has come
        // to rest without them. Only the second calls for the fallback.
        if (HasAnchors()) return false;
        _activeStepIndex = index;
        await EnterCurrentStepAsync(cancellationToken);
        return true;

        // Looks at the main anchors of the holes, not at raycast or decor anchors. A step without
        // holes counts as having them all and so never falls back.
        bool HasAnchors() => step.Holes.All(hole => hole is null || _anchorRegistry.TryResolve(hole.AnchorId, hole.RolePoint, out _));
    }

    private async Task<bool> TryResolveStepHolesAsync(MetaTutorialStepData step, CancellationToken cancellationToken)
    {
        foreach (var hole in step.Holes)
        {
            // Such holes are left out, so _resolvedHoles can be shorter than step.Holes and the
            // two must not be matched by index.
            if (hole is null || hole.AnchorId.Length == 0) continue;
            var target = await WaitForAnchorAsync(hole.AnchorId, hole.RolePoint, cancellationToken);
            if (!target.IsAlive())
            {
                Log.Error($"MetaTutorialService missing anchor. tutorialId={CurrentTutorialId}, stepId={step.StepId}, anchorId={hole.AnchorId}.");
                return false;
            }

            // Presses go to the visible target unless an interactive hole names a raycast anchor
            // of its own.
            var raycastTarget = target;
            if (hole is { Interactive: true, HasCustomRaycastAnchor: true })
            {
                raycastTarget = await WaitForAnchorAsync(hole.RaycastAnchorId, hole.RaycastRolePoint, cancellationToken);
                if (!raycastTarget.IsAlive())
                {
                    Log.Error(
                        $"MetaTutorialService missing raycast anchor. tutorialId={CurrentTutorialId}, stepId={step.StepId}, anchorId={hole.RaycastAnchorId}.");
                    return false;
                }
            }

            _resolvedHoles.Add(new MetaTutorialResolvedHole(hole, target, raycastTarget));
        }

        return true;
    }

    /// <summary>
    /// Only makes sure that the anchors exist; the rectangles found are not kept. The parts are
    /// checked in turn, and the first failure ends the check.
    /// </summary>
    private async Task<bool> TryResolveStepDecorAnchorsAsync(MetaTutorialStepData step, CancellationToken cancellationToken)
    {
        if (step.Decor is not { } decor) return true;
        // A part placed by its offset from the screen centre needs no anchor: a shown finger with
        // such an offset passes without a lookup.
        return await TryResolveAsync("finger", decor.ShowFinger && !decor.FingerOffsetFromScreenCenter, decor.FingerAnchorId, decor.FingerRolePoint)
            && await TryResolveAsync("arrow", decor.ShowArrow && !decor.ArrowOffsetFromScreenCenter, decor.ArrowAnchorId, decor.ArrowRolePoint)
            && await TryResolveAsync("text", decor.ShowTextBubble && !decor.TextOffsetFromScreenCenter, decor.TextAnchorId, decor.TextRolePoint);

        async Task<bool> TryResolveAsync(string decorName, bool isNeeded, string anchorId, TutorialAnchorRolePoint rolePoint)
        {
            if (!isNeeded) return true;
            var place = $"tutorialId={CurrentTutorialId}, stepId={step.StepId}, decor={decorName}";
            // Reported at once, rather than left to a wait that has no timeout.
            if (anchorId.Length == 0)
            {
                Log.Error($"MetaTutorialService missing decor anchor id. {place}.");
                return false;
            }

            if ((await WaitForAnchorAsync(anchorId, rolePoint, cancellationToken)).IsAlive()) return true;
            Log.Error($"MetaTutorialService missing decor anchor. {place}, anchorId={anchorId}.");
            return false;
        }
    }

    /// <summary>Waits for an anchor without a timeout. Nothing is shown meanwhile, so the player can navigate to it.</summary>
    private async Task<RectTransform> WaitForAnchorAsync(string anchorId, TutorialAnchorRolePoint rolePoint, CancellationToken cancellationToken)
    {
        while (true)
        {
            // Comes before the lookup, so a stopped tutorial gets no target even if the anchor is
            // already there.
            cancellationToken.ThrowIfCancellationRequested();
            if (_anchorRegistry.TryResolve(anchorId, rolePoint, out var target)) return target;
            await Frames.NextUpdate(cancellationToken);
        }
    }

    private void HandleStepInputAccepted()
    {
        if (!_isCompletingStep) CompleteCurrentStepAsync().Forget(this);
    }

    /// <summary>
    /// Handles a step whose control is gone or covered. A step that asks for a press is entered again and waits for it; one that
    /// only explains counts as seen once its window has closed.
    /// </summary>
    private void HandleTargetLost()
    {
        if (_isCompletingStep || _stepCts is not { } cancellation) return;
        // TrueForAll is true for an empty list, so a tap-anywhere step without resolved holes is
        // entered again, not completed.
        var isOnlyTold = CurrentStep is { CompletionMode: MetaTutorialStepCompletionMode.TapAnywhere } && !_resolvedHoles.TrueForAll(static hole => hole.IsShown);
        (isOnlyTold ? CompleteCurrentStepAsync() : EnterAgainAsync(cancellation.Token)).Forget(this);

        async Task EnterAgainAsync(CancellationToken cancellationToken) => await EnterCurrentStepAsync(cancellationToken).Quietly();
    }

    private async Task CompleteCurrentStepAsync()
    {
        // The source and the definition are kept in locals because a stop during the waits below
        // clears the fields.
        if (_isCompletingStep || CurrentStep is null || _stepCts is not { } cancellation || _activeDefinition is not { } definition) return;
        _isCompletingStep = true;
        // Taken now, because reading Token from a source that has since been disposed throws.
        var token = cancellation.Token;
        if (_presentationRoot.IsAlive() && await _presentationRoot.HideStepAsync(token).Quietly())
        {
            // After a stop the flag belongs to another tutorial.
            if (_stepCts == cancellation) _isCompletingStep = false;
            return;
        }

        var next = definition.NextCompletableIndex(_activeStepIndex);
        if (next < 0)
        {
            // Steps after the last completable one can be reached by a jump. If that one is at
            // index 3, a run that ends at index 4 is stopped without being recorded.
            if (_activeStepIndex == definition.LastCompletableIndex)
            {
                RecordCompleted(definition);
                _saveService.RequestForceSave();
            }

            StopActiveTutorial();
            return;
        }

        _activeStepIndex = next;
        await EnterCurrentStepAsync(token).Quietly();
        if (_stepCts == cancellation) _isCompletingStep = false;
    }

    private async Task AutoAdvanceCurrentStepAsync(MetaTutorialStepData step, int stepIndex, CancellationToken cancellationToken)
    {
        // Counts unscaled time, so a time scale of zero does not hold it up. With a delay of 1
        // second and updates 0.25 seconds apart it waits for four of them.
        for (var waited = 0f; waited < step.AutoAdvanceDelaySeconds; waited += Time.UnscaledDelta) await Frames.NextUpdate(cancellationToken);
        // With a delay of zero the loop never waits, so a cancellation would go unnoticed without
        // this check.
        cancellationToken.ThrowIfCancellationRequested();

        // The previous step's completion may still be running.
        while (_isCompletingStep) await Frames.NextUpdate(cancellationToken);
        // The player may have moved on in the meantime; the timer of an old step must not complete
        // the new one.
        if (stepIndex == _activeStepIndex && CurrentStep == step) await CompleteCurrentStepAsync();
    }

    private void StopWithError(string reason)
    {
        // Logged before the stop, which clears the ids that the message reads.
        Log.Error($"MetaTutorialService stopped tutorial with error. tutorialId={CurrentTutorialId}, stepId={CurrentStepId}, reason={reason}.");
        StopActiveTutorial();
    }
}
