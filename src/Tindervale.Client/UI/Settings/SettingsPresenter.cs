/*
 * Links both settings windows to the services behind their switches. The view raises a request,
 * and the presenter flips the value in the service, shows the new state in the view and tracks the
 * click. The logic sits in one generic base, which the two presenters close over their own view
 * type, and the builders tie each view to its presenter. For support, legal pages and consent the
 * presenter only records the click, as the view acts by itself.
 */
using Tindervale.Client.UI.Windows;
using Tindervale.Engine.Core;
using Tindervale.Engine.Services;
using Tindervale.Engine.Tasks;
using Tindervale.Gameplay.Services.Analytics;
using Tindervale.Gameplay.Services.Audio;
using Tindervale.Gameplay.Services.Device;

namespace Tindervale.Client.UI.Settings;

public sealed class SettingsPresenterBuilder : WindowPresenterBinding<SettingsView, EmptyWindowArgs>
{
    protected override Type PresenterType => typeof(SettingsPresenter);
}

public sealed class GameSettingsPresenterBuilder : WindowPresenterBinding<GameSettingsView, EmptyWindowArgs>
{
    protected override Type PresenterType => typeof(GameSettingsPresenter);
}

/// <summary>
/// The subclasses add nothing, but give each window a concrete presenter type that its builder can
/// name.
/// </summary>
public sealed class SettingsPresenter : SettingsPresenterBase<SettingsView>;

public sealed class GameSettingsPresenter : SettingsPresenterBase<GameSettingsView>;

/// <summary>Handles the settings window's buttons. The values are stored by the services that use them.</summary>
public abstract class SettingsPresenterBase<TView> : WindowPresenter<TView, EmptyWindowArgs> where TView : SettingsView
{
    [Inject] private readonly IAudioService _audioService = null!;
    [Inject] private readonly ScreenService _screenService = null!;
    [Inject] private readonly AnalyticsService _analyticsService = null!;

    protected override void OnCreated()
    {
        Window.MusicToggleRequested += HandleMusicToggleRequested;
        Window.SoundToggleRequested += HandleSoundToggleRequested;
        Window.VibrationToggleRequested += HandleVibrationToggleRequested;
        Window.LocalNotificationsToggleRequested += HandleLocalNotificationsToggleRequested;
        Window.LanguageRequested += HandleLanguageRequested;
        Window.SupportRequested += HandleSupportRequested;
        Window.PrivacyPolicyRequested += HandlePrivacyPolicyRequested;
        Window.TermsOfUseRequested += HandleTermsOfUseRequested;
        Window.ConsentRequested += HandleConsentRequested;
    }

    /// <summary>
    /// Values are read anew at each opening, since they belong to the services and may have changed
    /// while the window was closed.
    /// </summary>
    protected override void OnOpening(EmptyWindowArgs? args)
    {
        Window.SetMusicEnabled(_audioService.MusicEnabled);
        Window.SetSoundEnabled(_audioService.SfxEnabled);
        Window.SetVibrationEnabled(GameHaptics.IsEnabled);
        Window.SetLocalNotificationsEnabled(GameLocalNotifications.IsEnabled);
    }

    /// <summary>
    /// Virtual so that a derived presenter can open the language window in another way.
    /// </summary>
    protected virtual Task<WindowHandle> OpenLanguageAsync() => _screenService.OpenAsync<LanguageView>(EmptyWindowArgs.Instance);

    private void HandleMusicToggleRequested()
    {
        // The variable receives the value that was assigned, not one read back from the service.
        // With music on, it becomes false and the switch shows off.
        var isEnabled = _audioService.MusicEnabled = !_audioService.MusicEnabled;
        Window.SetMusicEnabled(isEnabled);
        TrackSwitch("music", isEnabled);
    }

    private void HandleSoundToggleRequested()
    {
        var isEnabled = _audioService.SfxEnabled = !_audioService.SfxEnabled;
        Window.SetSoundEnabled(isEnabled);
        TrackSwitch("sound", isEnabled);
    }

    private void HandleVibrationToggleRequested()
    {
        // Worked out before the call because SetEnabled is a method; the same value then goes to
        // the haptics, the switch and the tracking.
        var isEnabled = !GameHaptics.IsEnabled;
        GameHaptics.SetEnabled(isEnabled);
        Window.SetVibrationEnabled(isEnabled);
        TrackSwitch("vibration", isEnabled);
    }

    private void HandleLocalNotificationsToggleRequested()
    {
        var isEnabled = !GameLocalNotifications.IsEnabled;
        GameLocalNotifications.SetEnabled(isEnabled);
        Window.SetLocalNotificationsEnabled(isEnabled);
        TrackSwitch("notifications", isEnabled);
    }

    private void HandleLanguageRequested()
    {
        Track("open_language");
        // Not awaited, as the click handler has nothing to do once the language window is open.
        OpenLanguageAsync().Forget(Window);
    }

    private void HandleSupportRequested()
    {
        Track("open_support");
        // The view opens the support page itself right after raising this event.
        Log.Info("SettingsPresenter: support button clicked. Stub action.", Window);
    }

    private void HandlePrivacyPolicyRequested() => Track("open_privacy_policy");

    private void HandleTermsOfUseRequested() => Track("open_terms_of_use");

    /// <summary>
    /// The view makes the call that revokes the consent; this only tracks the click.
    /// </summary>
    private void HandleConsentRequested() => Track("revoke_consent");

    /// <summary>
    /// "music" gives "music_on" or "music_off", naming the state after the click and not the one
    /// before it.
    /// </summary>
    private void TrackSwitch(string name, bool isEnabled) => Track(name + (isEnabled ? "_on" : "_off"));

    private void Track(string element) => _analyticsService.TrackClick(Window.Id, element);
}
