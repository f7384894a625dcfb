/*
 * Shows the settings and turns clicks into events, without storing a setting itself. A switch
 * raises its request, and the presenter answers through the matching Set method, so the picture
 * changes only after the value has. OnWake hides what the platform or the service settings cannot
 * offer, and OnStart connects the buttons. Support, privacy and terms first raise their event and
 * then open their page; consent is revoked through the publisher's kit.
 */
using Tindervale.Client.Core;
using Tindervale.Client.UI.Windows;
using Tindervale.Engine.Core;
using Tindervale.Engine.Objects;
using Tindervale.Engine.Platform;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Services.Publisher;

namespace Tindervale.Client.UI.Settings;

/// <summary>The settings window: switches, language, and links to the publisher's pages.</summary>
public partial class SettingsView : BaseWindow
{
    private Button _closeButton = null!;
    private Button _musicButton = null!;
    private ModeGameObjectToggle _musicToggle = null!;
    private Button _soundButton = null!;
    private ModeGameObjectToggle _soundToggle = null!;
    private Button _vibrationButton = null!;
    private ModeGameObjectToggle _vibrationToggle = null!;
    /// <summary>
    /// These two may be missing, unlike the other controls, so their uses check for that first.
    /// </summary>
    private Button? _localNotificationsButton;
    private ModeGameObjectToggle? _localNotificationsToggle;
    private Button _languageButton = null!;
    private Button _supportButton = null!;
    private Button _privacyPolicyButton = null!;
    private Button _termOfUseButton = null!;
    private Button _consentButton = null!;
    private SceneObject _legalRow = null!;

    /// <summary>
    /// The toggle events carry no value: the listener knows the current state and decides the new
    /// one.
    /// </summary>
    public event Action? MusicToggleRequested;
    public event Action? SoundToggleRequested;
    public event Action? VibrationToggleRequested;
    public event Action? LocalNotificationsToggleRequested;
    public event Action? LanguageRequested;
    public event Action? SupportRequested;
    /// <summary>
    /// Raised by the close button only, so a listener can tell the player's own closing from a
    /// Close called by code.
    /// </summary>
    public event Action? UserCloseRequested;
    public event Action? PrivacyPolicyRequested;
    public event Action? TermsOfUseRequested;
    public event Action? ConsentRequested;

    public void SetMusicEnabled(bool isEnabled) => _musicToggle.SetActiveMode(isEnabled);

    public void SetSoundEnabled(bool isEnabled) => _soundToggle.SetActiveMode(isEnabled);

    public void SetVibrationEnabled(bool isEnabled) => _vibrationToggle.SetActiveMode(isEnabled);

    /// <summary>
    /// Does nothing in a layout without the notifications row.
    /// </summary>
    public void SetLocalNotificationsEnabled(bool isEnabled) => _localNotificationsToggle?.SetActiveMode(isEnabled);

    protected override void OnWake()
    {
        base.OnWake();

        // A button that leads nowhere would look broken.
        _privacyPolicyButton.Object.SetActive(ServiceSettings.Current.privacyPolicyUrl.Length > 0);
        _termOfUseButton.Object.SetActive(ServiceSettings.Current.termsOfUseUrl.Length > 0);
        _supportButton.Object.SetActive(ServiceSettings.Current.supportUrl.Length > 0);
        // Also false when there is no publisher at all, so the button is then hidden too.
        _consentButton.Object.SetActive(Machine.Publisher is { KeepsConsent: true });
        _vibrationButton.Object.SetActive(Machine.Vibrator.IsThere);
        // Hides the row when its three buttons are hidden, so that no empty space remains. It
        // reads their own active flags and must therefore come after the lines that set them.
        _legalRow.SetActive(_privacyPolicyButton.Object.ActiveSelf || _termOfUseButton.Object.ActiveSelf || _consentButton.Object.ActiveSelf);
    }

    /// <summary>
    /// A subclass that overrides this must call it, or the shared buttons do nothing.
    /// </summary>
    protected override void OnStart()
    {
        _closeButton.Clicked += HandleCloseClicked;
        _musicButton.Clicked += HandleMusicClicked;
        _soundButton.Clicked += HandleSoundClicked;
        _vibrationButton.Clicked += HandleVibrationClicked;
        if (_localNotificationsButton.IsAlive()) _localNotificationsButton.Clicked += HandleLocalNotificationsClicked;
        _languageButton.Clicked += HandleLanguageClicked;
        _supportButton.Clicked += HandleSupportClicked;
        _privacyPolicyButton.Clicked += HandlePrivacyPolicyClicked;
        _termOfUseButton.Clicked += HandleTermsOfUseClicked;
        _consentButton.Clicked += HandleConsentClicked;
    }

    private void HandleCloseClicked()
    {
        // Raised before Close, so that listeners run while the window is still open.
        UserCloseRequested?.Invoke();
        Close();
    }

    private void HandleMusicClicked() => MusicToggleRequested?.Invoke();

    private void HandleSoundClicked() => SoundToggleRequested?.Invoke();

    private void HandleVibrationClicked() => VibrationToggleRequested?.Invoke();

    private void HandleLocalNotificationsClicked() => LocalNotificationsToggleRequested?.Invoke();

    private void HandleLanguageClicked() => LanguageRequested?.Invoke();

    private void HandleSupportClicked()
    {
        // The request goes out first, so the click is tracked before the player is taken to the
        // page.
        SupportRequested?.Invoke();
        Machine.Device.OpenUrl(ServiceSettings.Current.supportUrl);
    }

    private void HandlePrivacyPolicyClicked()
    {
        PrivacyPolicyRequested?.Invoke();
        Machine.Device.OpenUrl(ServiceSettings.Current.privacyPolicyUrl);
    }

    private void HandleTermsOfUseClicked()
    {
        TermsOfUseRequested?.Invoke();
        Machine.Device.OpenUrl(ServiceSettings.Current.termsOfUseUrl);
    }

    private void HandleConsentClicked()
    {
        // Outside the try block, so the click is reported even if revoking then fails.
        ConsentRequested?.Invoke();
        try
        {
            OstrelKit.revokeGdprConsent();
        }
        catch (Exception e)
        {
            // A failure in the kit is logged and goes no further, which leaves the settings window
            // working.
            Log.Error($"SettingsView failed to invoke OstrelKit.revokeGdprConsent(). Exception: {e}", this);
        }
    }
}
