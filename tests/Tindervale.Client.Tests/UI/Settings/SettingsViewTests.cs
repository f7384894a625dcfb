/*
 * Tests the two settings views alone on an InterfaceStage, with no presenter behind them. Button
 * presses go in through the host, and the tests look at the events the view raises, the label it
 * shows or the addresses the device was asked to open. Dispose also resets ServiceSettings,
 * because its current settings are static and would carry the addresses of one test into the next.
 */
using Tindervale.Client.Tests.UI.Widgets;
using Tindervale.Client.UI.Settings;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Services.Publisher;
using Xunit;

namespace Tindervale.Client.Tests.UI.Settings;

public sealed class SettingsViewTests : IDisposable
{
    private readonly InterfaceStage _stage = new();

    public void Dispose()
    {
        _stage.Dispose();
        ServiceSettings.ResetStaticState();
    }

    [Fact]
    public void Each_button_tells_what_the_player_wants()
    {
        var window = _stage.Open(GameSettingsView.Template);
        var wishes = new List<string>();
        window.MusicToggleRequested += () => wishes.Add("music");
        window.LocalNotificationsToggleRequested += () => wishes.Add("reminders");
        // The handler looks at the publisher while the event is being raised: the request has to
        // arrive before the consent is revoked, otherwise "too late" ends up in the list.
        window.ConsentRequested += () => wishes.Add(_stage.Host.Publisher.IsConsentRevoked ? "too late" : "consent");
        window.UserCloseRequested += () => wishes.Add("close");
        foreach (var name in (string[])["MusicButton", "LocalNotificationsButton", "ConsentButton", "CloseButton"])
            _stage.Host.Click(name);
        Assert.Equal(["music", "reminders", "consent", "close"], wishes);
        Assert.True(_stage.Host.Publisher.IsConsentRevoked);
    }

    [Fact]
    public void A_run_is_given_up_only_after_a_question()
    {
        var window = _stage.Open(GameSettingsView.Template);
        var isGivenUp = false;
        window.HomeRequested += () => isGivenUp = true;
        // The first press only brings up the question, and the two hasty ones after it must not
        // count as an answer. After 30 more steps a single press is taken as a yes.
        for (var press = 0; press < 3; press++) _stage.Host.Click("HomeButton");
        Assert.Equal(("Really give up?", false), (_stage.Host.Text("HomeButton"), isGivenUp));
        _stage.Host.Step(30);
        _stage.Host.Click("HomeButton");
        Assert.True(isGivenUp);
    }

    [Fact]
    public void Only_pages_that_have_an_address_are_offered()
    {
        // The addresses are set before the view is opened. None is set for the privacy policy, so
        // its button must not be found.
        ServiceSettings.Current.termsOfUseUrl = "https://publisher.test/terms";
        ServiceSettings.Current.supportUrl = "https://publisher.test/help";
        _stage.Open(SettingsView.Template);
        Assert.Null(_stage.Host.Find<Button>("PrivacyPolicyButton"));
        _stage.Host.Click("TermOfUseButton");
        _stage.Host.Click("SupportButton");
        Assert.Equal(["https://publisher.test/terms", "https://publisher.test/help"], _stage.Host.Device.OpenedUrls);
    }
}
