/*
 * Checks a guard that asks a time service for the current time and takes away a currency if the
 * clock of the game is too far off. Each test sets the wall clock and a fake HTTP answer first,
 * then adds the guard, which sends its request as it starts. The player begins with 7 hard, so 7
 * means the clock was accepted or could not be judged, and 0 means it was rejected. The service
 * address comes from static settings, which are reset around each test.
 */
using System.Text;
using Tindervale.Engine.Platform;
using Tindervale.Engine.Services;
using Tindervale.Gameplay.Meta.TimedGrants;
using Tindervale.Gameplay.Services.Publisher;
using Xunit;

namespace Tindervale.Gameplay.Tests.Meta.TimedGrants;

public sealed class TimeApiCurrencyResetGuardTests : IDisposable
{
    // Noon of that day by the clock of the game.
    private static readonly DateTime s_now = new(2026, 1, 5, 12, 0, 0, DateTimeKind.Utc);

    private readonly TestMeta _meta = new();

    public TimeApiCurrencyResetGuardTests()
    {
        Resources.ReplaceText("Configs/services", """{"timeServiceUrl":"https://time.test/"}""");
        // The settings are kept statically, so they must be dropped for the replaced text to be
        // read.
        ServiceSettings.ResetStaticState();
        _meta.Wallet.AddCurrency("hard", 7, "test");
    }

    public void Dispose()
    {
        _meta.Dispose();
        ServiceSettings.ResetStaticState();
    }

    /// <summary>
    /// 29 seconds of difference pass and 31 do not, in either direction. A time with an offset is
    /// converted, 15:00:01+03:00 being 12:00:01 UTC, and one without is read in the zone that was
    /// asked for. If dateTime is empty or missing, the single fields count: minute -3 is taken as
    /// 0, which leaves 9 seconds, but month 13 makes the answer unreadable. Unreadable answers cost
    /// nothing.
    /// </summary>
    [Theory]
    [InlineData("UTC", """{"dateTime":"2026-01-05T12:00:29"}""", 7)]
    [InlineData("UTC", """{"dateTime":"2026-01-05T12:00:31.5","other":[1]}""", 0)]
    [InlineData("UTC", """{"dateTime":"2026-01-05T11:59:29Z"}""", 0)]
    [InlineData("UTC", """{"dateTime":"2026-01-05T15:00:01+03:00"}""", 7)]
    [InlineData("Europe/Moscow", """{"dateTime":"2026-01-05T15:00:01"}""", 7)]
    [InlineData("UTC", """{"dateTime":"","year":2026,"month":1,"day":5,"hour":12,"minute":-3,"seconds":9}""", 7)]
    [InlineData("UTC", """{"year":2026,"month":1,"day":5,"hour":11}""", 0)]
    [InlineData("UTC", """{"year":2026,"month":13,"day":50}""", 7)]
    [InlineData("UTC", """{"year":1,"month":1,"day":1}""", 0)]
    [InlineData("UTC", "<html>", 7)]
    [InlineData("UTC", "", 7)]
    public void A_clock_far_from_the_service_costs_the_currency(string zone, string answer, int left)
    {
        _meta.Host.SetWallClock(s_now);
        _meta.Host.Http.Server = (_, _) => new HttpAnswer(true, 200, Encoding.UTF8.GetBytes(answer));
        AddGuard(zone);
        Assert.Equal(left, _meta.Wallet.GetCurrency("hard"));
        // Exactly one request goes out, with the zone escaped, so the slash in "Europe/Moscow"
        // becomes %2F.
        Assert.Equal(["GET https://time.test/api/Time/current/zone?timeZone=" + Uri.EscapeDataString(zone)], _meta.Host.Http.Requests);
    }

    [Fact]
    public void The_way_of_the_answer_does_not_count()
    {
        _meta.Host.SetWallClock(s_now);
        // The clock jumps 5 hours before the answer arrives. The guard must compare with the time
        // at which it asked, 12:00:00 against 12:00:01; the time of arrival would cost the
        // currency.
        _meta.Host.Http.Server = (_, _) =>
        {
            // The computer fell asleep while it waited.
            _meta.Host.SetWallClock(s_now.AddHours(5));
            return new HttpAnswer(true, 200, """{"dateTime":"2026-01-05T12:00:01Z"}"""u8.ToArray());
        };
        AddGuard("UTC");
        Assert.Equal(7, _meta.Wallet.GetCurrency("hard"));
    }

    [Fact]
    public void Without_a_service_nothing_is_asked()
    {
        // Without an address in the settings the guard must send nothing. The reset is needed
        // again because the constructor has already set one up.
        Resources.ReplaceText("Configs/services", "{}");
        ServiceSettings.ResetStaticState();
        AddGuard("UTC");
        Assert.Empty(_meta.Host.Http.Requests);
    }

    /// <summary>
    /// The values are set through configure, which runs before the component starts, because the
    /// request already depends on the zone.
    /// </summary>
    private void AddGuard(string zone) => _meta.Add<TimeApiCurrencyResetGuard>(guard => (guard.CurrencyId, guard.TimeZone) = ("hard", zone));
}
