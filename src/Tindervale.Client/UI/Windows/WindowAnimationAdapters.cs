/*
 * Plays the opening and closing of a window behind one adapter contract, as a task that runs until
 * the motion is over. The animator and tween variants start the motion, then check once per frame
 * whether it has ended, been skipped or been cancelled; cancellation surfaces as an exception from
 * the task. Skipping does not complete the task itself: it changes a flag or the sequence, and the
 * waiting loop sees that at its next check. The third variant has no motion and returns finished
 * tasks.
 */
using System.Numerics;
using Tindervale.Client.Core;
using Tindervale.Engine.Core;
using Tindervale.Engine.Motion;
using Tindervale.Engine.Tasks;
using Tindervale.Engine.UI;

namespace Tindervale.Client.UI.Windows;

/// <summary>Base of the components that animate windows. They run in real time: windows also open while the game stands still.</summary>
public abstract class WindowAnimationAdapterBehaviour : SceneComponentBase, IWindowAnimationAdapter
{
    /// <summary>
    /// Restrains only Skip; CompleteImmediately ends the motion whatever this says.
    /// </summary>
    public bool isSkippable = true;

    public bool IsSkippable => isSkippable;

    public abstract Task PlayOpenAsync(WindowAnimationContext context, CancellationToken token);

    public abstract Task PlayCloseAsync(WindowAnimationContext context, CancellationToken token);

    public abstract void Skip();

    public abstract void CompleteImmediately();
}

/// <summary>Sets triggers of an animator and gives it a fixed time.</summary>
public sealed class AnimatorWindowAnimationAdapter : WindowAnimationAdapterBehaviour
{
    public Animator animator = null!;
    public string openTriggerName = "Open";
    public string closeTriggerName = "Close";
    /// <summary>
    /// The wait runs on this number and does not ask the animator, so keep it in step with the
    /// clip's length.
    /// </summary>
    public float openDurationSeconds = 0.2f;
    public float closeDurationSeconds = 0.2f;

    private bool _skipRequested;

    public override Task PlayOpenAsync(WindowAnimationContext context, CancellationToken token) =>
        PlayAsync(openTriggerName, openDurationSeconds, token);

    public override Task PlayCloseAsync(WindowAnimationContext context, CancellationToken token) =>
        PlayAsync(closeTriggerName, closeDurationSeconds, token);

    /// <summary>
    /// Or-ing keeps a request already made by CompleteImmediately when this adapter is not
    /// skippable.
    /// </summary>
    public override void Skip() => _skipRequested |= IsSkippable;

    public override void CompleteImmediately()
    {
        _skipRequested = true;
        animator.Evaluate();
    }

    private async Task PlayAsync(string trigger, float seconds, CancellationToken token)
    {
        // A request left from an earlier play would otherwise end this one at once.
        _skipRequested = false;
        // With a blank trigger the pose is reset instead, but only if there is time to wait.
        if (!string.IsNullOrWhiteSpace(trigger)) animator.SetTrigger(trigger);
        else if (seconds > 0f)
        {
            animator.ResetPose();
            animator.Evaluate();
        }

        // With 0.2 seconds and frames of 0.08, it waits three frames, as 0.24 is the first sum to
        // reach the limit. At zero or less it returns without waiting, though the trigger is
        // already set.
        for (var elapsed = 0f; !_skipRequested && elapsed < seconds; elapsed += Time.UnscaledDelta)
        {
            token.ThrowIfCancellationRequested();
            await Frames.NextUpdate(token);
        }
    }
}

/// <summary>Lets a window grow a little as it fades in, and shrink as it fades out.</summary>
public sealed class TweenWindowAnimationAdapter : WindowAnimationAdapterBehaviour
{
    public CanvasGroup canvasGroup = null!;
    public RectTransform animatedRoot = null!;
    public float openDurationSeconds = 0.2f;
    public float closeDurationSeconds = 0.2f;
    public float hiddenScale = 0.92f;
    public Ease openEase = Ease.OutCubic;
    public Ease closeEase = Ease.InCubic;

    private Sequence? _sequence;

    public override Task PlayOpenAsync(WindowAnimationContext context, CancellationToken token)
    {
        _sequence?.Kill();
        PrepareOpenState();
        return PlayAsync(alpha: 1f, scale: 1f, openDurationSeconds, openEase, token);
    }

    /// <summary>Fades out from the current alpha and scale, which may be those of a half-open window.</summary>
    public override Task PlayCloseAsync(WindowAnimationContext context, CancellationToken token)
    {
        // A cancelled open stops only its wait, so its sequence may still be writing alpha and
        // scale; two at once would fight over them.
        _sequence?.Kill();
        return PlayAsync(alpha: 0f, hiddenScale, closeDurationSeconds, closeEase, token);
    }

    public override void Skip()
    {
        if (IsSkippable) CompleteImmediately();
    }

    public override void CompleteImmediately()
    {
        if (_sequence is { IsActive: true } sequence) sequence.Complete();
    }

    /// <summary>
    /// Hides the window as soon as it is enabled; it stays at alpha 0 until PlayOpenAsync fades it
    /// in.
    /// </summary>
    protected override void OnEnable() => PrepareOpenState();

    private void PrepareOpenState()
    {
        canvasGroup.Alpha = 0f;
        animatedRoot.LocalScale = new Vector2(hiddenScale);
    }

    private async Task PlayAsync(float alpha, float scale, float seconds, Ease ease, CancellationToken token)
    {
        // The loop watches its own local sequence, because a later play replaces the field.
        var sequence = _sequence = new Sequence()
            .Append(Tween.Alpha(canvasGroup, alpha, seconds).Ease(ease))
            .Join(Tween.Scale(animatedRoot, scale, seconds).Ease(ease))
            .Unscaled()
            .Link(this);
        while (sequence.IsPlaying)
        {
            token.ThrowIfCancellationRequested();
            await Frames.NextUpdate(token);
        }
    }
}

/// <summary>An animation adapter that plays nothing: the window appears and vanishes at once.</summary>
public sealed class NoneWindowAnimationAdapter : WindowAnimationAdapterBehaviour
{
    /// <summary>
    /// A finished task lets the caller go on without waiting for a frame, and the token is not
    /// looked at.
    /// </summary>
    public override Task PlayOpenAsync(WindowAnimationContext context, CancellationToken token) => Task.CompletedTask;

    public override Task PlayCloseAsync(WindowAnimationContext context, CancellationToken token) => Task.CompletedTask;

    public override void Skip()
    {
    }

    public override void CompleteImmediately()
    {
    }
}
