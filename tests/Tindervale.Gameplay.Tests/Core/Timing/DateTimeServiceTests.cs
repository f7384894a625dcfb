/*
 * Tests a clock whose time can be shifted by an offset kept in the save state. The platform clock
 * is replaced by a fixed moment with a local zone three hours ahead, and restored in Dispose
 * because it is static. Save and change callbacks write into one list, so the tests can check
 * their order as well as their number.
 */
using Tindervale.Engine.Core;
using Tindervale.Gameplay.Core.Timing;
using Tindervale.Gameplay.Save.Player;
using Xunit;

namespace Tindervale.Gameplay.Tests.Core.Timing;

public sealed class DateTimeServiceTests : IDisposable
{
    private static readonly DateTime s_now = new(2026, 5, 4, 22, 30, 0, DateTimeKind.Utc);

    private readonly ProjectSaveState _state = new();
    private readonly DateTimeService _clock;
    private readonly List<string> _calls = [];

    public DateTimeServiceTests()
    {
        Clock.Replace(() => s_now, utc => DateTime.SpecifyKind(utc.AddHours(3), DateTimeKind.Local));
        _clock = new DateTimeService(_state, () => _calls.Add("save"));
        _clock.OffsetChanged += () => _calls.Add("changed");
    }

    public void Dispose() => Clock.Reset();

    /// <summary>
    /// The offset is kept in UTC and the local time follows: two weeks are 20160 minutes on both
    /// clocks. Saving comes before the event, so listeners find the new offset already stored.
    /// </summary>
    [Theory]
    [InlineData(DateTimeOffsetUnit.Weeks, 2, 14 * 24 * 60)]
    [InlineData(DateTimeOffsetUnit.Hours, -5, -5 * 60)]
    [InlineData(DateTimeOffsetUnit.Minutes, 7, 7)]
    public void A_shift_moves_both_clocks(DateTimeOffsetUnit unit, int amount, int minutes)
    {
        _clock.Shift(unit, amount);
        Assert.Equal(s_now.AddMinutes(minutes), _clock.UtcNow);
        Assert.Equal(s_now.AddMinutes(minutes).AddHours(3), _clock.Now);
        Assert.Equal(["save", "changed"], _calls);
    }

    [Fact]
    public void Nothing_to_do_is_not_saved()
    {
        _clock.Shift(DateTimeOffsetUnit.Days, 0);
        _clock.Reset();
        Assert.Empty(_calls);
        // At 22:30 UTC it is 01:30 of the next day in the replaced zone, so Today follows the
        // local date, May 5.
        Assert.Equal(new DateTime(2026, 5, 5), _clock.Today);
        Assert.Throws<ArgumentOutOfRangeException>("unit", () => _clock.Shift((DateTimeOffsetUnit)9, 1));
    }

    /// <summary>
    /// Adding such an offset would overflow a DateTime, so the result stops at the nearest limit. A
    /// further shift and the step to local time must not throw either, and Reset brings the true
    /// time back.
    /// </summary>
    [Theory]
    [InlineData(long.MaxValue)]
    [InlineData(long.MinValue)]
    public void A_mad_offset_stops_the_clock_but_not_the_game(long offset)
    {
        _state.DateTimeOffsetTicks = offset;
        Assert.Equal(offset > 0 ? DateTime.MaxValue : DateTime.MinValue, _clock.UtcNow);
        _clock.Shift(DateTimeOffsetUnit.Weeks, offset > 0 ? int.MaxValue : int.MinValue);
        Assert.Equal(offset > 0 ? DateTime.MaxValue : DateTime.MinValue, _clock.Now);
        _clock.Reset();
        Assert.Equal(s_now, _clock.UtcNow);
    }
}
