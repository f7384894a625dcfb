/*
 * Plays a counted series of single ripples by writing the playback time to the material's
 * properties. PlayWaves works out the duration from a count, and PlayForSeconds works out the
 * count from a duration. Both read the material's timings first and then go through BeginWaves,
 * after which the base class keeps the clock and calls ShowMoment.
 */
using Tindervale.Engine.Core;
using Tindervale.Engine.Drawing;

namespace Tindervale.Client.Presentation.Effects;

/// <summary>Plays a number of single ripples, one after another.</summary>
public sealed class TriggeredRadialRippleRefractionView : RippleRefractionView
{
    private const string PlaybackTimeProperty = "_PlaybackTime";
    private const string TriggeredWaveCountProperty = "_TriggeredWaveCount";
    private const string WaveIntervalProperty = "_WaveInterval";
    private const string WaveTravelDurationProperty = "_WaveTravelDuration";
    private const float MinimumTimingValue = 0.0001f;

    private static readonly int s_playbackTime = Material.Id(PlaybackTimeProperty);
    private static readonly int s_triggeredWaveCount = Material.Id(TriggeredWaveCountProperty);
    private static readonly int s_waveInterval = Material.Id(WaveIntervalProperty);
    private static readonly int s_waveTravelDuration = Material.Id(WaveTravelDurationProperty);

    public int waveCount = 3;
    public float durationSeconds = 2f;

    private protected override IReadOnlyList<string> RequiredProperties { get; } =
        [PlaybackTimeProperty, TriggeredWaveCountProperty, WaveIntervalProperty, WaveTravelDurationProperty];

    public void PlayWaves(int count)
    {
        // The last wave starts after count - 1 intervals and still has to travel: 3 waves with an
        // interval of 0.5 and a travel time of 1.2 take 2.2 seconds.
        if (count < 1) Log.Error("TriggeredRadialRippleRefractionView requires at least one wave.", this);
        else if (TryReadTimings(out var interval, out var travel)) BeginWaves(count, interval * (count - 1) + travel);
    }

    public void PlayForSeconds(float seconds)
    {
        // The count is rounded up so that waves keep starting until the end: 2 seconds at an
        // interval of 0.6 give 4 waves. The fourth starts at 1.8 and is cut off at 2, since the
        // travel time is not added.
        if (!(seconds > 0f)) Log.Error("TriggeredRadialRippleRefractionView requires a positive duration.", this);
        else if (TryReadTimings(out var interval, out _)) BeginWaves(Math.Max(Numbers.CeilToInt(seconds / interval), 1), seconds);
    }

    public void PlayConfiguredWaveCount() => PlayWaves(waveCount);

    public void PlayConfiguredDuration() => PlayForSeconds(durationSeconds);

    protected override void ValidateDependencies()
    {
        base.ValidateDependencies();
        waveCount = Math.Max(waveCount, 1);
        durationSeconds = MathF.Max(durationSeconds, ShortestDuration);
    }

    private protected override void ShowMoment(float seconds) => SetProperty(s_playbackTime, seconds);

    private void BeginWaves(int count, float seconds)
    {
        // Set before Begin, which shows the first moment at once and needs the new count by then.
        SetProperty(s_triggeredWaveCount, count);
        Begin(seconds);
    }

    private bool TryReadTimings(out float interval, out float travel)
    {
        (interval, travel) = (Authored(s_waveInterval), Authored(s_waveTravelDuration));
        // The interval is a divisor in PlayForSeconds, so values near zero are refused. Failure
        // also stops a ripple that is already playing.
        if (interval > MinimumTimingValue && travel > MinimumTimingValue) return true;
        Log.Error("TriggeredRadialRippleRefractionView requires positive _WaveInterval and _WaveTravelDuration.", this);
        Stop();
        return false;
    }
}
