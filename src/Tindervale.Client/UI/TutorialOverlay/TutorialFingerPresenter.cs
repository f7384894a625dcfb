using System.Numerics;
using Tindervale.Engine.Core;
using Tindervale.Engine.Motion;

namespace Tindervale.Client.UI.TutorialOverlay;

/// <summary>Lets a finger tap on a place or drag from one to another, once or again and again. It shows one thing at a time.</summary>
public sealed class TutorialFingerPresenter : IDisposable
{
    private const float DefaultClickInitialDelay = 1f;
    private const float DefaultDragInitialDelay = 1f;
    private const float DragSeconds = 1.5f;
    private const float PauseSeconds = 0.2f;

    private readonly Func<Finger> _getFinger;
    private readonly Func<Finger?> _tryGetFinger;

    private Sequence? _sequence;

    /// <param name="getFinger">Returns the finger, creating it if needed.</param>
    /// <param name="tryGetFinger">Returns the finger, or null if it has not been created.</param>
    public TutorialFingerPresenter(Func<Finger> getFinger, Func<Finger?> tryGetFinger)
    {
        ArgumentNullException.ThrowIfNull(getFinger);
        ArgumentNullException.ThrowIfNull(tryGetFinger);
        _getFinger = getFinger;
        _tryGetFinger = tryGetFinger;
    }

    public void PlayDragLoop(Func<Vector3> startPositionProvider, Vector3 endPosition, float initialDelay = DefaultDragInitialDelay) =>
        PlayDrag(startPositionProvider, () => endPosition, true, null, initialDelay);

    public void PlayDragOnce(Func<Vector3> startPositionProvider, Vector3 endPosition, Action? onComplete) =>
        PlayDragOnce(startPositionProvider, () => endPosition, onComplete);

    public void PlayDragOnce(Func<Vector3> startPositionProvider, Func<Vector3> endPositionProvider, Action? onComplete) =>
        PlayDrag(startPositionProvider, endPositionProvider, false, onComplete, DefaultDragInitialDelay);

    /// <param name="startPositionProvider">Evaluated when a drag begins, so that it follows an item that has moved.</param>
    /// <param name="endPositionProvider">Evaluated every frame of the drag.</param>
    /// <param name="loop">Repeats forever, with the delay before each drag.</param>
    /// <param name="onComplete">Called after a single drag.</param>
    /// <param name="initialDelay">In seconds.</param>
    public void PlayDrag(
        Func<Vector3> startPositionProvider, Func<Vector3> endPositionProvider, bool loop, Action? onComplete, float initialDelay)
    {
        ArgumentNullException.ThrowIfNull(startPositionProvider);
        ArgumentNullException.ThrowIfNull(endPositionProvider);
        StopSequence();
        var start = startPositionProvider();
        Place(start, isTapping: false).Hide();

        var sequence = new Sequence();
        if (initialDelay > 0f) sequence.Wait(initialDelay);
        sequence
            .Call(() =>
            {
                start = startPositionProvider();
                Place(start, isTapping: false).Show(false);
            })
            .Append(Tween.Value(0f, 1f, DragSeconds, share =>
                _getFinger().Transform.Position = Vector3.Lerp(start, endPositionProvider(), share)).Ease(Ease.InOutCubic))
            .Wait(PauseSeconds)
            .Append(_getFinger().SmoothHide())
            .Wait(PauseSeconds);
        if (loop) sequence.Loops(-1);
        else sequence.Call(() => onComplete?.Invoke());
        Play(sequence);
    }

    public void PlayClickLoop(Vector3 position, float visibleDuration, float initialDelay = DefaultClickInitialDelay)
    {
        StopSequence();
        Place(position, isTapping: true).Hide();
        var sequence = new Sequence();
        if (initialDelay > 0f) sequence.Wait(initialDelay);
        sequence
            .Call(() => Place(position, isTapping: true).Show(false))
            .Wait(visibleDuration)
            .Call(() => _tryGetFinger()?.Hide())
            .Loops(-1);
        Play(sequence);
    }

    public void Hide()
    {
        StopSequence();
        if (_tryGetFinger() is { } finger && finger.IsAlive()) finger.Hide();
    }

    public void Dispose() => Hide();

    private Finger Place(Vector3 position, bool isTapping)
    {
        var finger = _getFinger();
        finger.SetClickedAnimation(isTapping);
        finger.Transform.Position = position;
        return finger;
    }

    private void Play(Sequence sequence)
    {
        sequence.Link(_getFinger());
        _sequence = sequence;
    }

    private void StopSequence()
    {
        _sequence?.Kill();
        _sequence = null;
    }
}
