namespace Tindervale.Gameplay.Offers;

public static class UniqueOfferTime
{
    /// <summary>How long an offer still runs; the whole time if it has yet to begin, and less than nothing once it is over.</summary>
    public static TimeSpan GetRemaining(OfferInstanceStateData instance, OfferConfigData config, DateTime utcNow)
    {
        var start = instance.HotStartedAtUtcTicks < 1 ? utcNow.Ticks : instance.HotStartedAtUtcTicks;
        return new TimeSpan(OfferTimes.AddHours(start, config.HotDurationHours) - utcNow.Ticks);
    }
}
