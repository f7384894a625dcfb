namespace Tindervale.Client.Localization;

/// <summary>Puts times into texts.</summary>
public static class LocalizationParamsExtension
{
    private const int SecondsPerMinute = 60;
    private const int SecondsPerHour = 3600;

    /// <summary>Minutes and seconds, from an hour on hours and minutes, such as "59:59"; begun seconds count whole.</summary>
    public static string ToColonTimeString(this TimeSpan time)
    {
        var seconds = WholeSeconds(time);
        return seconds < SecondsPerHour
            ? FormattableString.Invariant($"{seconds / SecondsPerMinute:00}:{seconds % SecondsPerMinute:00}")
            : FormattableString.Invariant($"{seconds / SecondsPerHour:00}:{seconds / SecondsPerMinute % 60:00}");
    }

    /// <summary>Hours, minutes and seconds, such as "25:01:01".</summary>
    public static string ToColonTimeStringWithSeconds(this TimeSpan time)
    {
        var seconds = WholeSeconds(time);
        return FormattableString.Invariant(
            $"{seconds / SecondsPerHour:00}:{seconds / SecondsPerMinute % 60:00}:{seconds % SecondsPerMinute:00}");
    }

    private static long WholeSeconds(TimeSpan time) => Math.Max(0L, (long)Math.Ceiling(time.TotalSeconds));
}
