/*
 * Checks how times and dates become text, both through LocalizedText with its term table and
 * through the plain colon formats. The constructor fills the static term table with a few terms of
 * its own, and Dispose empties it again so that they do not reach other tests. The label and the
 * localized text sit on the same object, which is how the formatted result reaches the label.
 */
using Tindervale.Client.Core.Localization;
using Tindervale.Engine.Objects;
using Tindervale.Engine.Services;
using Tindervale.Engine.UI;
using Xunit;

namespace Tindervale.Client.Tests.Core.Localization;

public sealed class LocalizationParamsExtensionTests : IDisposable
{
    private readonly SceneObject _object = SceneObject.Create<RectTransform>("Timer");

    public LocalizationParamsExtensionTests()
    {
        TermTable.Reset();
        // The first column is the key, and a term is addressed as sheet and key, such as
        // Common/DATE. The DATE row leaves its Russian column empty.
        TermTable.Add(
            "Common",
            """
            Key,English,Russian
            TIMER_MS,{[m]}m {[s]}s,{[m]} мин {[s]} с
            TIMER_HM,{[h]}h {[m]}m,{[h]} ч {[m]} мин
            TIMER_DH,{[d]}d {[h]}h,{[d]} д {[h]} ч
            DATE,{[d]}.{[month]}.{[y]} {[h]}:{[minut]}:{[s]},
            """);
    }

    public void Dispose()
    {
        Lifetime.Destroy(_object);
        TermTable.Reset();
    }

    /// <summary>
    /// Smaller units are cut off, not rounded: 1 day, 5:59:59 stays 01d 05h. A negative time is
    /// shown as zero.
    /// </summary>
    [Theory]
    [InlineData("1.05:59:59", "01d 05h")]
    [InlineData("05:07:59", "05h 07m")]
    [InlineData("00:59:59", "59m 59s")]
    [InlineData("-00:00:05", "00m 00s")]
    public void A_timer_shows_its_two_largest_units(string time, string expected)
    {
        var label = _object.Add<TextLabel>();
        // No term is set here, so the call itself has to pick the timer pattern that suits the
        // length.
        _object.Add<LocalizedText>().SetTimeParameter(TimeSpan.Parse(time, System.Globalization.CultureInfo.InvariantCulture));
        Assert.Equal(expected, label.Text);
    }

    [Fact]
    public void A_shown_text_follows_the_language_and_a_date_keeps_its_year()
    {
        var label = _object.Add<TextLabel>();
        var text = _object.Add<LocalizedText>();
        Scenes.Boot.Add(_object);
        text.SetTimeParameter(TimeSpan.FromSeconds(65));
        // The time is not set again. The change of language alone must rewrite the label, with the
        // 65 seconds remembered as 1 minute and 5 seconds.
        TermTable.Language = "Russian";
        Assert.Equal("01 мин 05 с", label.Text);

        TermTable.Language = "English";
        text.Term = "Common/DATE";
        text.SetTimeParameter(new DateTime(2026, 5, 4, 3, 2, 1));
        Assert.Equal("04.05.2026 03:02:01", label.Text);
    }

    /// <summary>
    /// Fractions are rounded up, so 59.2 seconds become 60 and read 01:00. From an hour on the two
    /// fields are hours and minutes: 3661 seconds also read 01:01.
    /// </summary>
    [Theory]
    [InlineData(-5, "00:00")]
    [InlineData(0, "00:00")]
    [InlineData(1.1, "00:02")]
    [InlineData(59.2, "01:00")]
    [InlineData(3599, "59:59")]
    [InlineData(3661, "01:01")]
    [InlineData(360000, "100:00")]
    public void Short_times_show_seconds_and_long_ones_hours(double seconds, string expected) =>
        Assert.Equal(expected, TimeSpan.FromSeconds(seconds).ToColonTimeString());

    /// <summary>
    /// 90061 seconds are one day, one hour, one minute and one second, and the day is counted as 24
    /// more hours.
    /// </summary>
    [Fact]
    public void Hours_do_not_wrap_at_a_day() =>
        Assert.Equal("25:01:01", TimeSpan.FromSeconds(90061).ToColonTimeStringWithSeconds());
}
