namespace Tindervale.Gameplay.Timing;

/// <summary>Times as save files hold them: ticks, 0 for "not yet".</summary>
public static class StoredTicks
{
    /// <summary>Cuts a number to what the calendar knows, so that a damaged save trips up none of its readers.</summary>
    public static long Clamp(long ticks) => Math.Clamp(ticks, 0, DateTime.MaxValue.Ticks);

    /// <summary>
    /// Whether a time for something within the hour lies more than a day ahead. Then a wrong clock has written it, and nobody
    /// waits for it. Less is waited for, so that nothing is won by setting the clock forward and back.
    /// </summary>
    public static bool IsOfWrongClock(long ticks, DateTime now) => ticks - now.Ticks > TimeSpan.TicksPerDay;
}
