/*
 * Checks the counters behind weapon mastery: how a write is limited, which crossings it reports,
 * and how stores are merged, reset and cloned.
 */
using Tindervale.Gameplay.Mastery;
using Xunit;
using static Tindervale.Gameplay.Mastery.MasteryCounterPersistence;

namespace Tindervale.Gameplay.Tests.Mastery;

public sealed class MasteryCounterTests
{
    /// <summary>
    /// A cap or threshold of 0 or less is ignored. A crossing is reported only when reached from
    /// below: 3 + 3 passes the threshold of 4, but 4 + 1 does not pass it again. Going from 7 down
    /// to a cap of 5 is a change without reaching the cap, and 1 - 5 stops at 0.
    /// </summary>
    [Theory]
    [InlineData(2, 5, 3, 0, 3, true, false, true)]
    [InlineData(3, 5, 3, 0, 3, false, false, false)]
    [InlineData(3, 3, 0, 4, 6, true, true, false)]
    [InlineData(4, 1, 0, 4, 5, true, false, false)]
    [InlineData(7, 0, 5, 0, 5, true, false, false)]
    [InlineData(1, -5, 0, -4, 0, true, false, false)]
    public void A_write_keeps_to_the_cap_and_says_what_it_crossed(
        int value, int amount, int cap, int threshold, int expected, bool changed, bool thresholdReached, bool capReached)
    {
        var store = new MasteryCounterStore();
        // Sets the start without a cap, so that it may lie above the one used next.
        store.SetValue("hits", value, 0, 0, ResetBetweenWaves);
        var change = store.Add(" hits ", amount, cap, threshold, PersistBetweenWaves);
        Assert.Equal((value, expected, PersistBetweenWaves), (change.PreviousValue, change.CurrentValue, change.Persistence));
        Assert.Equal(
            (changed, thresholdReached, capReached), (change.HasChanged, change.WasThresholdReached, change.WasCapReached));
        Assert.Equal(1, store.Count);
    }

    [Fact]
    public void A_merged_weapon_has_the_counters_of_both()
    {
        var kept = new MasteryCounterStore();
        kept.SetValue("a", 4, 3, 0, ResetBetweenWaves);
        kept.SetValue("A", 1, 0, 0, ResetBetweenWaves);
        var merged = new MasteryCounterStore();
        merged.SetValue("a", 2, 5, 0, PersistBetweenWaves);
        kept.CombineFrom(merged);
        // The larger cap and the persistent setting win, and the values add up to 5; 'A' stays a
        // counter of its own.
        Assert.Equal("a=5/5[persist],A=1", kept.BuildDebugSummary());

        kept.ResetAll(includePersistent: false);
        Assert.Equal("a=5/5[persist],A=0", kept.Clone().BuildDebugSummary());
    }

    [Fact]
    public void A_blank_id_names_no_counter()
    {
        var store = new MasteryCounterStore();
        Assert.Equal(default, store.Add(" ", 1, 0, 0, ResetBetweenWaves));
        Assert.Null(store.GetOrCreate(null));
        Assert.Equal(0, store.Count);
    }
}
