/*
 * Drives a wave scheduler with hand-made rows and checks when each enemy is released, what is
 * logged and when a wave counts as finished. The constructor's handler turns every spawn request
 * into a unit and its due time, which the tests compare exactly. Run moves the clock on before
 * each Tick, and the handler relies on that order. The last test builds a round definition instead
 * and leaves the scheduler alone.
 */
using Tindervale.Gameplay.Battle;
using Tindervale.Gameplay.Core.Levels;
using Xunit;

namespace Tindervale.Gameplay.Tests.Battle;

public sealed class WaveSchedulerTests
{
    private readonly WaveScheduler _scheduler = new();
    private readonly List<(string Unit, float Time)> _released = [];
    private float _time;

    /// <summary>
    /// A request arrives at the end of a frame, so taking off the overshoot gives the moment the
    /// enemy was really due.
    /// </summary>
    public WaveSchedulerTests() =>
        _scheduler.OnEnemySpawnRequested += request => _released.Add((request.UnitId, _time - request.MovementOvershootSeconds));

    [Fact]
    public void Slots_pauses_and_cycles_keep_their_times()
    {
        // With one second between units, A is due at 2 and 3, the three empty places use up 4, 5
        // and 6, B follows at 7, and the second cycle goes on at 8.
        Run(Slots(delay: 2f, cycles: 2, ("A", 2), (" empty ", 3), ("B", 1)), frame: 0.25f);
        Assert.Equal([("A", 2f), ("A", 3f), ("B", 7f), ("A", 8f), ("A", 9f), ("B", 13f)], _released);
        Assert.True(_scheduler.AllRowsFinishedSpawning);
    }

    [Fact]
    public void A_row_without_a_first_slot_starts_one_interval_later()
    {
        Run(Slots(delay: 2f, cycles: 1, ("", 0), ("A", 2)), frame: 0.25f);
        Assert.Equal([("A", 3f), ("A", 4f)], _released);
    }

    [Fact]
    public void A_long_frame_releases_all_that_is_due_each_with_its_own_delay()
    {
        // The units are due at -1, 0, 1 and 2. At 2.5 the first would have an overshoot of 3.5,
        // but it is capped at the frame's 2.5, so it is recorded at 0 like the second.
        _scheduler.StartWave([Slots(delay: -1f, cycles: 1, ("A", 4))]);
        _time = 2.5f;
        _scheduler.Tick(2.5f);

        // The first was due before the wave began and walks the whole frame at most.
        Assert.Equal([("A", 0f), ("A", 0f), ("A", 1f), ("A", 2f)], _released);
    }

    [Fact]
    public void Waves_without_anything_to_release_are_told_apart()
    {
        _scheduler.StartWave([]);
        Assert.False(_scheduler.IsRunning || _scheduler.AllRowsFinishedSpawning);
        // A row with no cycles still makes a running wave, finished from the start, whereas a wave
        // without rows does not run at all.
        _scheduler.StartWave([Slots(delay: 0f, cycles: 0, ("A", 1))]);
        Assert.True(_scheduler.IsRunning && _scheduler.AllRowsFinishedSpawning);
    }

    [Fact]
    public void Slots_without_a_count_are_named_and_passed()
    {
        using var log = new LogRecorder();
        // The two passed slots together cost one interval, so B comes at 1 and not at 2.
        Run(Slots(delay: 0f, cycles: 1, ("Empty", 0), ("A", -1), ("B", 1)), frame: 0.5f);
        Assert.Equal([("B", 1f)], _released);
        Assert.Equal(
            [
                "WaveScheduler skipped Empty slot with non-positive Count on rowId=row, slotIndex=1.",
                "WaveScheduler skipped slot with non-positive Count for unitId='A' on rowId=row, slotIndex=2.",
            ],
            log.Texts);
    }

    [Fact]
    public void A_failing_handler_does_not_get_the_same_enemy_again()
    {
        var asked = 0;
        _scheduler.OnEnemySpawnRequested += _ =>
        {
            asked++;
            throw new InvalidOperationException();
        };
        _scheduler.StartWave([Slots(delay: 0f, cycles: 1, ("A", 1))]);
        Assert.Throws<InvalidOperationException>(() => _scheduler.Tick(1f));
        // The scheduler must have moved past the enemy before it raised the event, or this second
        // Tick would ask again.
        _scheduler.Tick(1f);
        Assert.Equal(1, asked);
        Assert.True(_scheduler.AllRowsFinishedSpawning);
    }

    [Fact]
    public void A_waves_reward_stands_in_its_first_row()
    {
        using var log = new LogRecorder();
        var wave = RoundDefinition.Build(
        [
            TestBattle.Row(1, 1, reward: 0, xp: -2), null, TestBattle.Row(1, 1, reward: 5, xp: 1),
        ])[0].Waves[0];
        // The null row is dropped, the negative XP counts as 0, and the third row's reward does
        // not replace the missing one.
        Assert.Equal((0, 0, 2, true), (wave.WaveReward, wave.WaveXpReward, wave.Rows.Count, wave.IsBossWave));
        Assert.Equal(
            [
                "waveReward must be set on the first row of wave roundId=1, waveId=1.",
                "waveReward is allowed only on the first row of wave roundId=1, waveId=1. Extra value on rowId=round_1_wave_1 will be ignored.",
                "waveXpReward is allowed only on the first row of wave roundId=1, waveId=1. Extra value on rowId=round_1_wave_1 will be ignored.",
            ],
            log.Texts);
    }

    private static WaveRowConfigData Slots(float delay, int cycles, params (string Unit, int Count)[] slots)
    {
        var row = new WaveRowConfigData { rowId = "row", firstExitDelay = delay, periodicity = 1f, CycleCount = cycles };
        (row.UnitID_01, row.Count_01) = slots[0];
        if (slots.Length > 1) (row.UnitID_02, row.Count_02) = slots[1];
        if (slots.Length > 2) (row.UnitID_03, row.Count_03) = slots[2];
        return row;
    }

    /// <summary>
    /// Usable once per test, because the clock is not set back and the loop ends at 20.
    /// </summary>
    private void Run(WaveRowConfigData row, float frame)
    {
        _scheduler.StartWave([row]);
        while (_time < 20f)
        {
            _time += frame;
            _scheduler.Tick(frame);
        }
    }
}
