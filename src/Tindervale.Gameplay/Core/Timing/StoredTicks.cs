namespace Tindervale.Gameplay.Core.Timing;

/// <summary>Times as save files hold them: ticks, 0 for "not yet".</summary>
public static class StoredTicks
{
    /// <summary>Clamps ticks to the range of a date, so that a damaged save makes none of its readers throw.</summary>
    public static long Clamp(long ticks) => Math.Clamp(ticks, 0, DateTime.MaxValue.Ticks);

    /// <summary>
    /// Whether a short timer's deadline lies more than a day ahead, which means that a wrong clock wrote it. Nearer deadlines stay
    /// valid, so that nothing is won by setting the clock forward and back.
    /// </summary>
    public static bool IsOfWrongClock(long ticks, DateTime now) => ticks - now.Ticks > TimeSpan.TicksPerDay;
}
