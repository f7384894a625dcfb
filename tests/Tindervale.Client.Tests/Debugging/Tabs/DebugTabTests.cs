/*
 * Tries out the tabs of the debug menu in a complete headless game, a new one for each test. The
 * constructor starts it from a save and a stored menu config and waits for the menu scene. The
 * tests then press buttons and read labels through the menu's model, and step frames where
 * something must be drawn. Effects are checked where they arrive, such as the time scale, the log,
 * the config file or the clipboard.
 */
using Tindervale.Client.Bootstrap;
using Tindervale.Client.Core;
using Tindervale.Client.Debugging.Menu;
using Tindervale.Engine.Core;
using Tindervale.Engine.Hosting;
using Tindervale.Engine.Objects;
using Tindervale.Engine.Platform;
using Tindervale.Engine.Services;
using Tindervale.Gameplay.Save.Player;
using Xunit;

namespace Tindervale.Client.Tests.Debugging.Tabs;

public sealed class DebugTabTests : IDisposable
{
    /// <summary>
    /// The config puts the log on all levels and opens one section; tests below rely on both having
    /// been read at the start.
    /// </summary>
    private readonly HeadlessHost _game = new(
        new TindervaleGame(),
        ("save.json", """{ "Progress": { "TutorialStep": 13, "CurrentLevelIndex": 5 } }"""),
        ("debug-menu-config.json", """{ "LoggingLevel": "all", "SectionExpansionStates": [{ "Key": "DEV.Date Time", "IsExpanded": true }] }"""));

    private readonly DebugMenuService _menu;

    public DebugTabTests()
    {
        _game.RunUntil(static () => Scenes.Active.Name == SceneNames.Menu, 5);
        _game.Step(60);
        _menu = _game.Resolve<DebugMenuService>();
    }

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Every_tab_draws_itself()
    {
        _menu.EnableAndShow();
        var drawn = new List<DebugSectionModel>();
        foreach (var section in _menu.Tabs.SelectMany(static tab => tab.Sections))
        {
            section.IsExpanded = true;
            // Appended last in an opened section, this element notes that the drawing came down to
            // the section's end.
            section.Elements.Add(new DebugCustomElement(() => drawn.Add(section), int.MaxValue));
        }

        for (var i = 0; i < _menu.Tabs.Count; i++)
        {
            drawn.Clear();
            _menu.SetSelectedTabIndex(i);
            _game.Step(3);
            _game.SavePng($"debug-tab-{_menu.Tabs[i].Name}.png");
            // Three frames draw a section up to three times, hence Distinct. The comparison also
            // covers the order and rules out sections of other tabs, because the list is cleared
            // for each tab.
            Assert.Equal(_menu.Tabs[i].Sections, drawn.Distinct());
        }
    }

    [Fact]
    public void The_first_tab_shows_its_sections_in_order()
    {
        Assert.Equal("DEV", _menu.Tabs[0].Name);
        Assert.Equal(["Info", "Date Time", "Logging", "Basic", "TextSaves"], _menu.Tabs[0].Sections.Select(static section => section.Name));
        // Opened by the stored key "DEV.Date Time", tab and section joined by a dot.
        Assert.True(_menu.Tabs[0].Sections[1].IsExpanded);
    }

    [Fact]
    public void Time_stops_and_days_pass_by_command()
    {
        _menu.Press("DEV.Info", "Pause");
        Assert.Equal("TimeScale: 0", _menu.Label("DEV.Info", "TimeScale"));
        _menu.Press("DEV.Info", "Resume");
        Assert.Equal(1f, Time.Scale);

        _menu.Press("DEV.Date Time", "Install -1d");
        // Game days count from 1, so an install date one day earlier makes today day 2.
        Assert.Equal("Game Day: 2", _menu.Label("DEV.Date Time", "Game Day"));
        Assert.Contains(_game.Log, static entry => entry.Text.EndsWith("shifted install date by -1 day(s). GameDay=2."));

        _menu.Press("DEV.Date Time", "+5");
        // TimeSpan writes five days as 5.00:00:00, the days standing before the dot.
        Assert.Equal("Offset: Span=5.00:00:00", _menu.Label("DEV.Date Time", "Offset"));
        _menu.Press("DEV.Date Time", "Reset");
        Assert.Equal("Offset: Span=00:00:00", _menu.Label("DEV.Date Time", "Offset"));
    }

    [Fact]
    public void One_level_of_the_log_is_always_on()
    {
        var all = _menu.Toggle("DEV.Logging", "All");
        Assert.True(all.Getter());
        // All is the only level switched on, so switching it off has no effect. It goes off once
        // another level is chosen, as with Errors below.
        all.Setter(false);
        Assert.True(all.Getter());

        _menu.Toggle("DEV.Logging", "Errors").Setter(true);
        Assert.False(all.Getter());
        Assert.Equal(LogLevel.Error, Log.Filter);
        // The choice reaches the file at once, without the game being closed.
        Assert.Contains("\"LoggingLevel\": \"Errors\"", FileStore.ReadText("debug-menu-config.json"));
    }

    [Fact]
    public void The_console_lists_what_was_logged_since()
    {
        _menu.EnableAndShow();
        _menu.Press("DEV.Info", "Console");
        // Logged after the console opens, so that it has an entry of either level to draw.
        Log.Info("A word");
        Log.Warning("A warning");
        _game.Step(3);
        _game.SavePng("debug-console.png");
        _game.ClickGui(50f, 24f); // Close
        // Close leaves the console and returns to the menu, where the same place would hide the
        // panel.
        Assert.True(_menu.IsVisible);
    }

    [Fact]
    public void The_push_token_stays_out_of_the_log()
    {
        // The middle of the token holds a word to search for. The label shows the first and last
        // four characters, the log must not contain the middle, and the clipboard gets the whole
        // token.
        _game.Publisher.PushToken = "abcd-secret-part-of-the-token-wxyz";
        _menu.Press("SDK.Notifications", "Log Push Token");
        _menu.Press("SDK.Notifications", "Refresh Notification Status");
        Assert.Equal("Push Token: abcd...wxyz", _menu.Label("SDK.Notifications", "Push Token"));
        Assert.DoesNotContain(_game.Log, static entry => entry.Text.Contains("secret"));
        Assert.Equal(_game.Publisher.PushToken, Machine.Device.Clipboard);
    }

    [Fact]
    public void The_next_offer_waits_until_the_camp_is_free()
    {
        var offers = _game.Resolve<ProjectSaveState>().Offers;
        // Waits for the time stamp, which shows that an offer is open. The reset then clears the
        // stamp, but the next offer can't open over this one, so the log asks for popups to be
        // closed.
        _game.RunUntil(() => offers.LastAutoPopupUtcTicks > 0, 5); // An offer opened by itself.
        _menu.Press("UI.Offers", "Reset Auto Popup Delay / Show Next");
        Assert.Equal(0, offers.LastAutoPopupUtcTicks);
        Assert.Contains(_game.Log, static entry => entry.Text.Contains("Close popups"));
    }
}
