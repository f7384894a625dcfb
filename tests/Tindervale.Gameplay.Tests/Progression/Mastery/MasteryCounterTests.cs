/*
 * Checks the counters that mastery effects count in, first by single writes, then by merging,
 * resetting and cloning whole stores. Add returns a change value, which the first test reads field
 * by field. The later tests compare the debug summary, which shows ids, values, caps and
 * persistence in one string.
 */
using Tindervale.Gameplay.Progression.Mastery;
using Xunit;

namespace Tindervale.Gameplay.Tests.Progression.Mastery;

public sealed class MasteryCounterTests
{
    private const MasteryCounterPersistence Reset = MasteryCounterPersistence.ResetBetweenWaves;
    private const MasteryCounterPersistence Persist = MasteryCounterPersistence.PersistBetweenWaves;

    /// <summary>
    /// A write reports only what it altered. Under cap 3, 2 + 5 stops at 3 and is full, while 3 + 5
    /// stays at 3 and reports nothing. Threshold 4 fires on 3 to 6, not again on 4 to 5.
    /// </summary>
    [Theory]
    [InlineData(2, 5, 3, 0, 3, true, false, true)]
    [InlineData(3, 5, 3, 0, 3, false, false, false)]
    [InlineData(3, 3, 0, 4, 6, true, true, false)]
    [InlineData(4, 1, 0, 4, 5, true, false, false)]
    [InlineData(9, 0, 5, 0, 5, true, false, false)]
    [InlineData(2, -7, -1, -1, 0, true, false, false)]
    public void Each_write_tells_what_it_did(
        int value, int amount, int cap, int threshold, int expected, bool hasChanged, bool hasFired, bool isFull)
    {
        var store = new MasteryCounterStore();
        store.SetValue("hits", value, 0, 0, Reset);
        // The padded id must reach the counter set above, so Count stays 1.
        var change = store.Add(" hits ", amount, cap, threshold, Reset);
        Assert.Equal(
            (expected, hasChanged, hasFired, isFull),
            (change.CurrentValue, change.HasChanged, change.WasThresholdReached, change.WasCapReached));
        Assert.Equal(1, store.Count);
    }

    [Fact]
    public void Merged_weapons_join_what_they_counted()
    {
        var (target, source) = (new MasteryCounterStore(), new MasteryCounterStore());
        target.SetValue("a", 4, 4, 0, Reset);
        source.SetValue("a", 2, 5, 7, Persist);
        source.SetValue("A", 1, 0, 0, Reset);
        target.CombineFrom(source);
        // 4 + 2 is held at the larger cap, 5, and persistence wins over reset. Ids that differ in
        // case stay apart.
        Assert.Equal("a=5/5[persist],A=1", target.BuildDebugSummary());
        target.ResetAll(includePersistent: false);
        Assert.Equal("a=5/5[persist],A=0", target.Clone().BuildDebugSummary());
    }

    [Fact]
    public void A_blank_id_counts_nothing()
    {
        var store = new MasteryCounterStore();
        Assert.Equal(default, store.Add(" ", 1, 0, 0, Reset));
        Assert.Equal("", store.BuildDebugSummary());
    }

    /// <summary>
    /// 0.5 ms gives 0 and 2.5 ms gives 2, so halves do not simply round up. Negative time gives 0.
    /// </summary>
    [Theory]
    [InlineData(1.5f, 1500)]
    [InlineData(0.0005f, 0)]
    [InlineData(0.0025f, 2)]
    [InlineData(-1f, 0)]
    public void Timers_count_milliseconds(float seconds, int expected) =>
        Assert.Equal(expected, WeaponMasteryCounterEventRules.DurationToCounterValue(seconds));
}
