/*
 * Checks GameHaptics against a scripted vibrator and a clock that PlayAt sets by hand. The
 * vibrator, the clock and the state of GameHaptics are all static, so the constructor and Dispose
 * reset them around each test.
 */
using Tindervale.Engine.Core;
using Tindervale.Engine.Platform;
using Tindervale.Gameplay.Save.Player;
using Tindervale.Gameplay.Services.Device;
using Xunit;

namespace Tindervale.Gameplay.Tests.Services.Device;

public sealed class GameHapticsTests : IDisposable
{
    /// <summary>
    /// Field initializers run before the constructor body, so this still catches the vibrator that
    /// the constructor replaces.
    /// </summary>
    private readonly IVibrator _before = Machine.Vibrator;
    private readonly ScriptedVibrator _vibrator = new();

    public GameHapticsTests()
    {
        Machine.Vibrator = _vibrator;
        GameHaptics.ResetStaticState();
    }

    public void Dispose()
    {
        Machine.Vibrator = _before;
        GameHaptics.ResetStaticState();
        Time.Reset();
    }

    [Fact]
    public void The_same_type_is_left_out_within_a_moment()
    {
        // The second Error comes 0.05 seconds after the first and is dropped. Success plays at
        // once because it is another type, and the last Error plays 0.08 seconds after the one
        // before it.
        PlayAt(HapticType.Error, 1.00);
        PlayAt(HapticType.Error, 1.05);
        PlayAt(HapticType.Success, 1.06);
        PlayAt(HapticType.Error, 1.07);
        PlayAt(HapticType.Error, 1.15);
        Assert.Equal(
            ["0 40 55 50 at 0 200 0 255", "60 at 180", "0 40 55 50 at 0 200 0 255", "0 40 55 50 at 0 200 0 255"],
            _vibrator.Played);
    }

    [Fact]
    public void The_players_switch_holds_once_the_save_is_bound()
    {
        // Without a bound save the assignment has no effect. Once bound, setting the value already
        // in force leaves the save at null, and only the real change to false silences the
        // vibrator.
        GameHaptics.IsEnabled = false;
        Assert.True(GameHaptics.IsEnabled);
        var state = new ProjectSaveState();
        GameHaptics.BindSaveState(state);
        GameHaptics.IsEnabled = true;
        Assert.Null(state.HapticsEnabled);
        GameHaptics.IsEnabled = false;
        PlayAt(HapticType.LightTap, 1.0);
        Assert.Empty(_vibrator.Played);
    }

    [Fact]
    public void A_vibrator_that_fails_is_neither_thrown_nor_logged()
    {
        var lines = new List<LogEntry>();
        Machine.Vibrator = new BrokenVibrator();
        Log.ErrorWritten += lines.Add;
        PlayAt(HapticType.LightTap, 1.0);
        Log.ErrorWritten -= lines.Add;
        Assert.Empty(lines);
    }

    private static void PlayAt(HapticType type, double seconds)
    {
        // The second argument is the absolute time, not an increment.
        Time.Advance(0f, seconds);
        GameHaptics.Play(type);
    }

    private sealed class BrokenVibrator : IVibrator
    {
        public bool IsThere => true;

        public bool Play(int milliseconds, int strength) => throw new IOException();

        public bool Play(ReadOnlySpan<long> milliseconds, ReadOnlySpan<int> strengths) => throw new IOException();
    }
}
