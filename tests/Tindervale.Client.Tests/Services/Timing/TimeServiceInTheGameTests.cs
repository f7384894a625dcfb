/*
 * Starts the whole game with a time service that contradicts the computer's clock, and checks that
 * the energy in the wallet is gone after a few frames.
 */
using Tindervale.Client.Bootstrap;
using Tindervale.Engine.Hosting;
using Tindervale.Engine.Platform;
using Tindervale.Gameplay.Save.Player;
using Tindervale.Gameplay.Services.Publisher;
using Xunit;

namespace Tindervale.Client.Tests.Services.Timing;

public sealed class TimeServiceInTheGameTests : IDisposable
{
    /// <summary>
    /// The address is written into static settings, which would outlast the test.
    /// </summary>
    public void Dispose() => ServiceSettings.ResetStaticState();

    [Fact]
    public void A_wrong_clock_costs_the_energy_once_the_build_names_a_time_service()
    {
        using var game = new HeadlessHost(new TindervaleGame());
        ServiceSettings.Current.timeServiceUrl = "https://time.test";
        // The year 2001 is far from any clock the test can run under, so the two times are sure to
        // differ.
        game.Http.Server = static (_, _) => new HttpAnswer(true, 200, """{"dateTime":"2001-01-01T00:00:00Z"}"""u8.ToArray());
        game.Step(5);

        Assert.Single(game.Http.Requests);
        Assert.Equal(0, game.Resolve<WalletDomainService>().GetCurrency("energy"));
    }
}
