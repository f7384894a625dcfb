/*
 * Moves continuous rings by writing a wave phase to the renderer while the base class keeps the
 * time. Play chooses one of three ways to play from the configured mode. Each of them reads the
 * material's speed and phase through TryReadWave and, if that succeeds, calls Begin with a
 * duration. From then on the base calls ShowMoment, which works out the phase from those two
 * values and the elapsed time.
 */
using Tindervale.Engine.Core;
using Tindervale.Engine.Drawing;

namespace Tindervale.Client.Presentation.Effects;

/// <summary>Plays continuous ripples: endlessly, for a number of loops or for a duration.</summary>
public sealed class RadialRippleRefractionView : RippleRefractionView
{
    private const string WavePhaseProperty = "_WavePhase";
    private const string WaveSpeedProperty = "_WaveSpeed";
    private const float MinimumWaveSpeed = 0.0001f;
    private const float FullPeriod = MathF.Tau;

    private static readonly int s_wavePhase = Material.Id(WavePhaseProperty);
    private static readonly int s_waveSpeed = Material.Id(WaveSpeedProperty);

    public PlaybackMode playbackMode;
    public int periodCount = 3;
    public float durationSeconds = 2f;

    private float _initialWavePhase;
    private float _sourceWaveSpeed;

    public enum PlaybackMode
    {
        Continuous = 0,
        Periods = 1,
        Seconds = 2,
    }

    private protected override IReadOnlyList<string> RequiredProperties { get; } = [WavePhaseProperty, WaveSpeedProperty];

    public void Play()
    {
        if (playbackMode == PlaybackMode.Seconds) PlayForSeconds(durationSeconds);
        else if (playbackMode == PlaybackMode.Periods) PlayForPeriods(periodCount);
        else PlayContinuous();
    }

    public void PlayContinuous()
    {
        // The elapsed time does not reach an infinite duration, so this runs until something stops
        // or restarts it.
        if (TryReadWave()) Begin(float.PositiveInfinity);
    }

    public void PlayForPeriods(int periods)
    {
        // One period lasts a full turn divided by the speed: 3 periods at speed 2 take 6π / 2,
        // about 9.42 seconds. The absolute value keeps the duration positive when the speed is
        // negative.
        if (periods < 1) Log.Error("RadialRippleRefractionView requires at least one playback period.", this);
        else if (TryReadWave()) Begin(periods * FullPeriod / MathF.Abs(_sourceWaveSpeed));
    }

    public void PlayForSeconds(float seconds)
    {
        // Written as a negation so that NaN is refused too.
        if (!(seconds > 0f)) Log.Error("RadialRippleRefractionView requires a positive playback duration.", this);
        else if (TryReadWave()) Begin(seconds);
    }

    protected override void ValidateDependencies()
    {
        base.ValidateDependencies();
        periodCount = Math.Max(periodCount, 1);
        durationSeconds = MathF.Max(durationSeconds, ShortestDuration);
    }

    /// <summary>The material's own movement stands still; the phase alone moves the rings.</summary>
    private protected override void ShowMoment(float seconds)
    {
        SetProperty(s_waveSpeed, 0f);
        SetProperty(s_wavePhase, _initialWavePhase - _sourceWaveSpeed * seconds);
    }

    /// <summary>
    /// A speed near zero is refused because PlayForPeriods divides by it. This failure also stops a
    /// ripple that is already playing, whereas a refused argument leaves it running.
    /// </summary>
    private bool TryReadWave()
    {
        _sourceWaveSpeed = Authored(s_waveSpeed);
        if (MathF.Abs(_sourceWaveSpeed) < MinimumWaveSpeed)
        {
            Log.Error("RadialRippleRefractionView requires non-zero _WaveSpeed.", this);
            Stop();
            return false;
        }

        _initialWavePhase = Authored(s_wavePhase);
        return true;
    }
}
