/*
 * Checks two calculations on an offer's authored data, the discount label and the time left,
 * without a running stage.
 */
using Tindervale.Gameplay.Meta.Offers;
using Xunit;

namespace Tindervale.Gameplay.Tests.Meta.Offers;

public sealed class OfferTermsTests
{
    /// <summary>
    /// A single discount is authored while 3 is passed, so the label must not need an entry at that
    /// place.
    /// </summary>
    [Theory]
    [InlineData("60", "60%")]
    [InlineData(" 60 % ", "60%")]
    [InlineData("60%%", "60%")]
    [InlineData("  ", "")]
    public void A_discount_has_one_percent_sign(string authored, string shown) =>
        Assert.Equal(shown, new OfferConfigData { discount = [authored] }.GetDiscountLabel(3));

    [Theory]
    [InlineData(0, 24)]
    [InlineData(-5, 19)]
    [InlineData(-30, -6)]
    public void The_time_of_an_offer_runs_from_its_first_popup(int begunHours, int hoursLeft)
    {
        var now = new DateTime(2026, 3, 1, 12, 0, 0, DateTimeKind.Utc);
        // Zero ticks means not begun and leaves all 24 hours. Begun 30 hours ago gives 24 - 30 =
        // -6, so the result is not cut off at zero.
        var offer = new OfferInstanceStateData("a", "Pack", null, hotStartedAtUtcTicks: begunHours == 0 ? 0 : now.AddHours(begunHours).Ticks);
        Assert.Equal(TimeSpan.FromHours(hoursLeft), UniqueOfferTime.GetRemaining(offer, new OfferConfigData { hotDurationHours = 24f }, now));
    }
}
