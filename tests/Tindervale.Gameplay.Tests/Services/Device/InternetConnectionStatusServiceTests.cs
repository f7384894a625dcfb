/*
 * Checks how the shared connection service finds out whether the game is online, with the scripted
 * HTTP server of a HeadlessHost as the network. The service starts looking once it is given a
 * clock, then repeats on a timer driven by the host's steps, and RefreshIfStale asks in between.
 * Settings and service are static, so they are reset before and after each test.
 */
using Tindervale.Engine.Hosting;
using Tindervale.Engine.Platform;
using Tindervale.Engine.Services;
using Tindervale.Gameplay.Services.Device;
using Tindervale.Gameplay.Services.Publisher;
using Xunit;

namespace Tindervale.Gameplay.Tests.Services.Device;

public sealed class InternetConnectionStatusServiceTests : IDisposable
{
    private readonly HeadlessHost _host = new(new EmptyGame());
    private readonly InternetConnectionStatusService _service;

    /// <summary>
    /// The lambdas handed to the service read this field on each call, so a test moves the clock by
    /// assigning it.
    /// </summary>
    private DateTime _utcNow = new(2026, 1, 5);

    public InternetConnectionStatusServiceTests()
    {
        // The settings are reset after their text is replaced, so that the probe address is read
        // from the new text.
        Resources.ReplaceText("Configs/services", """{"probeUrl":"https://probe.test/generate_204"}""");
        ServiceSettings.ResetStaticState();
        InternetConnectionStatusService.ResetStaticState();
        _service = InternetConnectionStatusService.Shared;
        _host.Http.Server = (_, _) => new HttpAnswer(true, 204, []);
    }

    public void Dispose()
    {
        InternetConnectionStatusService.ResetStaticState();
        ServiceSettings.ResetStaticState();
        _host.Dispose();
    }

    [Fact]
    public void It_looks_every_ten_seconds_of_play()
    {
        _service.RefreshIfStale();
        Assert.Equal(InternetConnectionStatus.Unknown, _service.Status);
        _service.UseUtcNowProvider(() => _utcNow);
        // A second clock is accepted without another look: the count below is still one request.
        _service.UseUtcNowProvider(() => DateTime.MaxValue);
        Assert.Equal(InternetConnectionStatus.Online, _service.Status);
        _host.Http.Server = null;
        // Ten seconds are 600 steps at 60 a second, so 590 are too few and 20 more pass the mark.
        _host.Step(590);
        Assert.Equal(["HEAD https://probe.test/generate_204"], _host.Http.Requests);
        _host.Step(20);
        Assert.Equal((InternetConnectionStatus.Offline, 2), (_service.Status, _host.Http.Requests.Count));

        // The timer follows scaled time, so a paused game sends nothing. The scale returns to 1
        // after Dispose to show that the silence then comes from disposing.
        Engine.Core.Time.Scale = 0f;
        _host.Step(1200);
        Assert.Equal(2, _host.Http.Requests.Count);
        _service.Dispose();
        Engine.Core.Time.Scale = 1f;
        _host.Step(1200);
        Assert.Equal(2, _host.Http.Requests.Count);
    }

    [Fact]
    public void A_screen_can_ask_at_once_if_the_answer_is_old()
    {
        _service.UseUtcNowProvider(() => _utcNow);
        // An answer one second old is still fresh. After two seconds the service looks again, and
        // without a network it reports Offline without sending a request.
        _utcNow = _utcNow.AddSeconds(1);
        _service.RefreshIfStale();
        Assert.Single(_host.Http.Requests);
        _utcNow = _utcNow.AddSeconds(1);
        _host.Http.HasNetwork = false;
        _service.RefreshIfStale();
        Assert.Single(_host.Http.Requests);
        Assert.Equal(InternetConnectionStatus.Offline, _service.Status);
    }

    [Fact]
    public void Without_an_address_the_game_counts_as_online()
    {
        Resources.ReplaceText("Configs/services", "");
        ServiceSettings.ResetStaticState();
        _service.UseUtcNowProvider(() => _utcNow);
        Assert.Equal(InternetConnectionStatus.Online, _service.Status);
        Assert.Empty(_host.Http.Requests);
    }
}
