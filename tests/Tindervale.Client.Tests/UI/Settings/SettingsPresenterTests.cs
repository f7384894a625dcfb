/*
 * Clicks through the settings window of a MenuStage with real windows and checks what the clicks
 * change in the game's services. The constructor opens SettingsView before each test, so a test
 * starts with the window in place. Besides the changed state, both tests compare the names
 * collected in the stage's Clicks, in order.
 */
using Tindervale.Client.Tests.Menu.Shell;
using Tindervale.Client.UI.Settings;
using Tindervale.Client.UI.Windows;
using Tindervale.Gameplay.Core.Localization;
using Tindervale.Gameplay.Services.Audio;
using Tindervale.Gameplay.Services.Device;
using Xunit;

namespace Tindervale.Client.Tests.UI.Settings;

public sealed class SettingsPresenterTests : IDisposable
{
    private readonly MenuStage _menu = new(hasRealWindows: true);

    public SettingsPresenterTests() => _menu.Open<SettingsView>();

    public void Dispose() => _menu.Dispose();

    [Fact]
    public void Switches_turn_what_they_stand_for()
    {
        foreach (var name in (string[])["MusicButton", "SoundButton", "VibrationButton", "LocalNotificationsButton", "MusicButton"])
            _menu.Game.Click(name);
        var audio = _menu.Game.Resolve<IAudioService>();
        // Music is pressed twice and ends up on again, while the other three are pressed once and
        // end up off.
        Assert.Equal((true, false, false, false), (audio.MusicEnabled, audio.SfxEnabled, GameHaptics.IsEnabled, GameLocalNotifications.IsEnabled));
        Assert.Equal(["music_off", "sound_off", "vibration_off", "notifications_off", "music_on"], _menu.Clicks);
    }

    [Fact]
    public void The_language_is_chosen_in_a_window_of_its_own()
    {
        // Starting from Russian makes the choice of English a real change, and explains why no
        // tick is found before the press.
        GameLocalization.SetLanguage(ELanguage.Russian);
        _menu.Game.Click("LanguageButton");
        _menu.Game.RunUntil(() => _menu.Game.Find<LanguageView>() is { State: WindowState.Opened }, 2);
        Assert.Equal("English", _menu.Game.Text("LanguageLabel"));
        Assert.Null(_menu.Game.Find<Engine.UI.Image>("Tick"));
        _menu.Game.Find<LanguageButton>()!.Object.Get<Engine.UI.Button>()!.Press();
        Assert.Equal(ELanguage.English, GameLocalization.CurrentLanguage);
        Assert.NotNull(_menu.Game.Find<Engine.UI.Image>("Tick"));
        Assert.Equal(["open_language", "select_language_english"], _menu.Clicks);
    }
}
