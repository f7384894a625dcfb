namespace Tindervale.Gameplay.Meta.Offers;

internal static class OfferTimes
{
    /// <summary>Adds hours to a time in ticks. An unset time stays 0, and the sum saturates.</summary>
    public static long AddHours(long ticks, float hours)
    {
        if (ticks < 1) return 0;
        var added = (double)hours * TimeSpan.TicksPerHour;
        return added < long.MaxValue - ticks ? ticks + (long)added : long.MaxValue;
    }
}
