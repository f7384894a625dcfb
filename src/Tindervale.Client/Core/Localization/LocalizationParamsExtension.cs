using System.Globalization;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Core.Localization;

namespace Tindervale.Client.Core.Localization;

/// <summary>Puts numbers and times into texts.</summary>
public static class LocalizationParamsExtension
{
    // The names that the timer texts use.
    public const string SecondsParameterKey = "s";
    public const string MinutesParameterKey = "m";
    public const string DateMinutesParameterKey = "minut";
    public const string HoursParameterKey = "h";
    public const string DaysParameterKey = "d";
    public const string MonthParameterKey = "month";
    public const string YearParameterKey = "y";

    private const int SecondsPerMinute = 60;
    private const int SecondsPerHour = 3600;

    public static void SetTermIfChanged(this LocalizedText localize, string term)
    {
        if (localize.Term != term) localize.Term = term;
    }

    /// <summary>Shows a text with numbers in its placeholders 0, 1 and so on.</summary>
    public static void SetText(this LocalizedText localize, LocalizationTerm term, params ReadOnlySpan<int> values)
    {
        // A change of the term shows the new numbers too.
        var isSame = localize.Term == term.FullKey;
        for (var i = 0; i < values.Length; i++)
        {
            localize.SetParameterValue(
                i.ToString(CultureInfo.InvariantCulture), values[i].ToString(CultureInfo.InvariantCulture), isSame && i == values.Length - 1);
        }

        localize.Term = term.FullKey;
    }

    /// <summary>Fills a parameter with at least two digits.</summary>
    public static void SetTwoDigitParameter(this LocalizedText localize, string key, int value) =>
        localize.SetParameterValue(key, value.ToString("00", CultureInfo.InvariantCulture));

    /// <summary>Shows a time in its two largest units: days and hours, hours and minutes, or minutes and seconds.</summary>
    public static void SetTimeParameter(this LocalizedText localize, TimeSpan time)
    {
        ArgumentNullException.ThrowIfNull(localize);
        if ((int)time.TotalDays != 0)
            Show(localize, LocalizationKeys.Common.DaysHours, (DaysParameterKey, time.Days), (HoursParameterKey, time.Hours));
        else if ((int)time.TotalHours != 0)
            Show(localize, LocalizationKeys.Common.HoursMinutes, (HoursParameterKey, time.Hours), (MinutesParameterKey, time.Minutes));
        else
            Show(localize, LocalizationKeys.Common.MinutesSeconds, (MinutesParameterKey, time.Minutes), (SecondsParameterKey, time.Seconds));
    }

    /// <summary>Fills the parameters of a text that shows a date.</summary>
    public static void SetTimeParameter(this LocalizedText localize, DateTime time)
    {
        ArgumentNullException.ThrowIfNull(localize);
        localize.SetTwoDigitParameter(SecondsParameterKey, time.Second);
        localize.SetTwoDigitParameter(DateMinutesParameterKey, time.Minute);
        localize.SetTwoDigitParameter(HoursParameterKey, time.Hour);
        localize.SetTwoDigitParameter(DaysParameterKey, time.Day);
        localize.SetTwoDigitParameter(MonthParameterKey, time.Month);
        localize.SetTwoDigitParameter(YearParameterKey, time.Year);
    }

    /// <summary>Minutes and seconds, from an hour on hours and minutes, such as "59:59"; seconds are rounded up.</summary>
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

    private static void Show(LocalizedText localize, LocalizationTerm term, (string Key, int Value) larger, (string Key, int Value) smaller)
    {
        localize.SetTermIfChanged(term.FullKey);
        localize.SetTwoDigitParameter(larger.Key, Math.Max(0, larger.Value));
        localize.SetTwoDigitParameter(smaller.Key, Math.Max(0, smaller.Value));
    }

    private static long WholeSeconds(TimeSpan time) => Math.Max(0L, (long)Math.Ceiling(time.TotalSeconds));
}
