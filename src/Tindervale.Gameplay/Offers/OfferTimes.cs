namespace Tindervale.Gameplay.Offers;

internal static class OfferTimes
{
    /// <summary>Times that are not set stay so, and none runs past the end of what can be stored.</summary>
    public static long AddHours(long ticks, float hours)
    {
        if (ticks < 1) return 0;
        var added = (double)hours * TimeSpan.TicksPerHour;
        return added < long.MaxValue - ticks ? ticks + (long)added : long.MaxValue;
    }
}
