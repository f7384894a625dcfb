namespace Tindervale.Gameplay.Meta.Offers;

public static class UniqueOfferTime
{
    /// <summary>How long an offer still runs: the full duration before it begins, negative once it is over.</summary>
    public static TimeSpan GetRemaining(OfferInstanceStateData instance, OfferConfigData config, DateTime utcNow)
    {
        var start = instance.HotStartedAtUtcTicks < 1 ? utcNow.Ticks : instance.HotStartedAtUtcTicks;
        return new TimeSpan(OfferTimes.AddHours(start, config.HotDurationHours) - utcNow.Ticks);
    }
}
