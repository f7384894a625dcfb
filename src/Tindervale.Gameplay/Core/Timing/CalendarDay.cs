using System.Globalization;

namespace Tindervale.Gameplay.Core.Timing;

/// <summary>The days of the player's calendar, by which daily things turn over. Saves name a day as "yyyy-MM-dd".</summary>
public static class CalendarDay
{
    private const string KeyFormat = "yyyy-MM-dd";

    /// <summary>No journey takes a player back further than this. A day beyond was written by a wrong clock, and nobody waits for it.</summary>
    private static readonly TimeSpan s_longestWait = TimeSpan.FromDays(1);

    public static string KeyOf(DateTime day) => day.ToString(KeyFormat, CultureInfo.InvariantCulture);

    /// <summary>
    /// Whether another day has begun since the last one. A clock that was set back, or a journey to the west, brings no day a
    /// second time.
    /// </summary>
    public static bool IsNew(DateTime today, DateTime last) => today.Date > last.Date || last.Date - today.Date > s_longestWait;

    /// <inheritdoc cref="IsNew(DateTime, DateTime)"/>
    public static bool IsNew(DateTime today, string? lastKey) => !TryParse(lastKey, out var last) || IsNew(today, last);

    /// <summary>Whether a saved day lies in the future, as after the clock was set back.</summary>
    public static bool IsAhead(string? key, DateTime today) => TryParse(key, out var day) && day > today.Date;

    /// <summary>The time until midnight, also on the last day that the calendar knows.</summary>
    public static TimeSpan TimeLeft(DateTime now) => TimeSpan.FromDays(1) - now.TimeOfDay;

    private static bool TryParse(string? key, out DateTime day) =>
        DateTime.TryParseExact(key, KeyFormat, CultureInfo.InvariantCulture, DateTimeStyles.None, out day);
}
