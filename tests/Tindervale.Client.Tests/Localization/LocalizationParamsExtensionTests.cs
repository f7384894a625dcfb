/*
 * Checks how time spans are written with colons.
 */
using Tindervale.Client.Localization;
using Xunit;

namespace Tindervale.Client.Tests.Localization;

public sealed class LocalizationParamsExtensionTests
{
    /// <summary>
    /// Part seconds round up: 1.1 gives 00:02 and 59.2 gives 01:00. From an hour on, hours and
    /// minutes are shown, so 3661 reads 01:01.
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

    [Fact]
    public void Hours_do_not_wrap_at_a_day() =>
        Assert.Equal("25:01:01", TimeSpan.FromSeconds(90061).ToColonTimeStringWithSeconds());
}
