/*
 * Opens and closes the settings and the weapon's sheet through their controllers and counts the
 * popups on the screen stack. The controllers are given the screen service first, and the flow
 * rests before a count is read, so that an opening or closing under way can finish. Repeated,
 * early and blocked requests are covered.
 */
using Tindervale.Client.Hud.WeaponInfo;
using Tindervale.Client.Run.Hud;
using Tindervale.Client.UI.Settings;
using Tindervale.Client.UI.Windows;
using Tindervale.Gameplay.Meta.Collection;
using Tindervale.Gameplay.Services.Analytics;
using Xunit;

namespace Tindervale.Client.Tests.Run.Hud;

/// <summary>The settings and the weapon's sheet, which the player opens over a run.</summary>
public sealed class RunPopupsTests : IDisposable
{
    private readonly RunFlow _flow = new();

    public void Dispose() => _flow.Dispose();

    private int PopupCount => _flow.Screens.PopupStack.Count;

    [Fact]
    public void The_settings_open_once_and_lead_home()
    {
        var homeRequests = 0;
        using var settings = new GameplaySettingsWindowController(() => homeRequests++, _flow.Resolve<AnalyticsService>());
        settings.ConfigureScreenService(_flow.Screens);
        for (var time = 1; time <= 2; time++)
        {
            settings.Open();
            // The second call comes before the first has settled and must not add another popup.
            settings.Open();
            _flow.Rest();
            Assert.Equal(1, PopupCount);
            _flow.Stage.Game.Click("HomeButton");
            _flow.Stage.Game.Step(40);
            _flow.Stage.Game.Click("HomeButton");
            // Two clicks make one request: the total is 1 after the first round and 2 after the
            // second, so a reopened window does accept a click again.
            Assert.Equal(time, homeRequests);
            settings.Close(WindowCloseReason.Redirect);
            _flow.Rest();
            Assert.Equal(0, PopupCount);
        }
    }

    [Fact]
    public void Settings_that_are_closed_on_their_way_do_not_stay()
    {
        using var settings = new GameplaySettingsWindowController(static () => { }, _flow.Resolve<AnalyticsService>());
        settings.ConfigureScreenService(_flow.Screens);
        settings.Open();
        settings.Close(WindowCloseReason.Redirect);
        _flow.Rest();
        // Passes when no such window is found, and also when one is found whose state is not
        // Opened.
        Assert.False(_flow.Screens.TryGetWindow<GameSettingsView>(out var view) && view.State == WindowState.Opened);
        Assert.Equal(0, PopupCount);
    }

    [Fact]
    public void A_weapon_is_explained_while_nothing_lies_over_it()
    {
        var info = new GameplayWeaponInfoController(_flow.Stage.Host, _flow.Resolve<WeaponCardProgressionService>());
        info.ConfigureScreenService(_flow.Screens);
        info.RequestOpen("TheBoy", 2, isInputBlocked: false, canShow: true);
        // The request before this call must lead to nothing, and so must the two after it, one
        // with input blocked and one not allowed to show.
        info.InitializeForRun();
        info.RequestOpen("TheBoy", 2, isInputBlocked: true, canShow: true);
        info.RequestOpen("TheBoy", 2, isInputBlocked: false, canShow: false);
        _flow.Rest();
        Assert.Equal(0, PopupCount);
        info.RequestOpen("TheBoy", 2, isInputBlocked: false, canShow: true);
        _flow.Rest();
        Assert.True(_flow.Screens.TryGetWindow<WeaponInfoPopupView>(out var view) && view.IsVisible);
        info.Reset();
        _flow.Rest();
        Assert.Equal(0, PopupCount);
    }
}
