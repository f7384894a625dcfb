/*
 * Smooths the unscaled frame time and derives the frame rate from it, one Tick per frame.
 */
using Tindervale.Engine.Core;

namespace Tindervale.Client.Debugging.Menu;

/// <summary>The frame rate, smoothed enough to be read.</summary>
public sealed class DebugFpsCounter
{
    private const float Smoothing = 0.1f;
    private const float ShortestDelta = 0.0001f;

    private float _smoothDelta = 1f / 60f;

    public int CurrentFps { get; private set; } = 60;

    public void Tick()
    {
        // Moves a tenth of the way to the new delta: after 1/60 s, one frame of 0.1 s gives 0.025
        // s, so 40 rather than 10. The lower bound keeps the division finite.
        _smoothDelta = Math.Max(ShortestDelta, _smoothDelta + (Time.UnscaledDelta - _smoothDelta) * Smoothing);
        CurrentFps = Numbers.RoundToInt(1f / _smoothDelta);
    }
}
