namespace Tindervale.Engine.Core;

/// <summary>The wall clock. Everything in the game reads it here, so that tests can set it.</summary>
public static class Clock
{
    private static Func<DateTime> s_utcNow = () => DateTime.UtcNow;
    private static Func<DateTime, DateTime> s_toLocal = utc => utc.ToLocalTime();

    public static DateTime UtcNow => s_utcNow();

    public static DateTime LocalNow => s_toLocal(s_utcNow());

    public static DateTime ToLocal(DateTime utc) => s_toLocal(utc);

    /// <summary>Replaces the clock; <paramref name="toLocal"/> defaults to a machine that lives in UTC.</summary>
    public static void Replace(Func<DateTime> utcNow, Func<DateTime, DateTime>? toLocal = null)
    {
        s_utcNow = utcNow;
        s_toLocal = toLocal ?? (utc => DateTime.SpecifyKind(utc, DateTimeKind.Local));
    }

    public static void Reset()
    {
        s_utcNow = () => DateTime.UtcNow;
        s_toLocal = utc => utc.ToLocalTime();
    }
}
