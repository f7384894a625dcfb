using Tindervale.Engine.Core;
using Tindervale.Gameplay.Save.Player;

namespace Tindervale.Gameplay.Core.Timing;

public enum DateTimeOffsetUnit
{
    Seconds = 0,
    Minutes = 1,
    Hours = 2,
    Days = 3,
    Weeks = 4,
}

/// <summary>
/// The clock of the meta game: the machine's clock plus an offset that developers move, so that daily resets, timers and
/// cooldowns can be tried without waiting. The offset is saved.
/// </summary>
public sealed class DateTimeService
{
    private readonly ProjectSaveState _projectSaveState;
    private readonly Action _saveAction;

    public DateTimeService(ProjectSaveState projectSaveState, Action saveAction)
    {
        ArgumentNullException.ThrowIfNull(projectSaveState);
        ArgumentNullException.ThrowIfNull(saveAction);
        _projectSaveState = projectSaveState;
        _saveAction = saveAction;
    }

    public event Action? OffsetChanged;

    public DateTime UtcNow => WithOffset(Clock.UtcNow);

    public DateTime Now => WithOffset(Clock.LocalNow);

    public DateTime Today => Now.Date;

    public long OffsetTicks => _projectSaveState.DateTimeOffsetTicks;

    public TimeSpan FixedOffset => new(OffsetTicks);

    public bool HasOffset => OffsetTicks != 0;

    /// <summary>Moves the clock forward, or back by a negative amount.</summary>
    public void Shift(DateTimeOffsetUnit unit, int amount)
    {
        if (amount == 0) return;
        var unitTicks = unit switch
        {
            DateTimeOffsetUnit.Seconds => TimeSpan.TicksPerSecond,
            DateTimeOffsetUnit.Minutes => TimeSpan.TicksPerMinute,
            DateTimeOffsetUnit.Hours => TimeSpan.TicksPerHour,
            DateTimeOffsetUnit.Days => TimeSpan.TicksPerDay,
            DateTimeOffsetUnit.Weeks => TimeSpan.TicksPerDay * 7,
            _ => throw new ArgumentOutOfRangeException(nameof(unit), unit, null),
        };
        var offset = OffsetTicks + (Int128)unitTicks * amount;
        SetOffset((long)Int128.Clamp(offset, -DateTime.MaxValue.Ticks, DateTime.MaxValue.Ticks));
    }

    public void Reset()
    {
        if (HasOffset) SetOffset(0);
    }

    public void Persist() => _saveAction();

    // A saved offset may be anything; the clock stops at the ends of the calendar.
    private DateTime WithOffset(DateTime time) =>
        time.AddTicks(Math.Clamp(OffsetTicks, -time.Ticks, DateTime.MaxValue.Ticks - time.Ticks));

    private void SetOffset(long ticks)
    {
        _projectSaveState.DateTimeOffsetTicks = ticks;
        _saveAction();
        OffsetChanged?.Invoke();
    }
}
