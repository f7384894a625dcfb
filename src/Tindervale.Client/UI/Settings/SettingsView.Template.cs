/*
 * Builds the layout of the settings window and fills the view's private fields with its controls.
 * The generic Build serves the plain window here and derived windows, which can add rows to the
 * panel it hands out. It attaches no presenter, so each caller must add its own builder.
 */
using Tindervale.Client.UI.Widgets;
using Tindervale.Engine.Objects;
using Tindervale.Engine.UI;
using static Tindervale.Client.UI.Widgets.Blocks;

namespace Tindervale.Client.UI.Settings;

public partial class SettingsView
{
    /// <summary>
    /// Needs neither the view nor the panel, so both are discarded; only the presenter's builder is
    /// added.
    /// </summary>
    public static readonly Template<SettingsView> Template = new(
        "SettingsView", () => Build(out SettingsView _, out _).With<SettingsPresenterBuilder>().Object);

    private protected static RectTransform Build<TView>(out TView window, out RectTransform panel) where TView : SettingsView, new()
    {
        var root = Popup("Settings", out window);
        // The private fields can be reached through SettingsView but not through the type
        // parameter TView.
        SettingsView view = window;
        // A control that is not handed to its field here stays null and fails when OnWake or
        // OnStart uses it.
        return root.Holds(
            Panel(
                Ribbon("Common/SETTINGS"),
                CloseButton().Gives(out view._closeButton),
                SwitchRow("icons/music", "Common/MUSIC").Gives(out view._musicButton).Gives(out view._musicToggle),
                SwitchRow("icons/sound", "Common/SOUND").Gives(out view._soundButton).Gives(out view._soundToggle),
                SwitchRow("icons/vibration", "Common/VIBRATION").Gives(out view._vibrationButton).Gives(out view._vibrationToggle),
                SwitchRow("icons/notifications", "Common/NOTIFICATIONS")
                    .Gives(out view._localNotificationsButton).Gives(out view._localNotificationsToggle),
                Seam(),
                Row(
                    OtherButton("Common/LANGUAGE", "icons/language").Gives(out view._languageButton),
                    OtherButton("Common/SUPPORT", "icons/support").Gives(out view._supportButton)),
                Row(
                    TileButton("icons/privacy", "Common/PRIVACY").Gives(out view._privacyPolicyButton),
                    TileButton("icons/terms", "Common/TERMS").Gives(out view._termOfUseButton),
                    TileButton("icons/consent", "Common/CONSENT").Gives(out view._consentButton)).Gives(out view._legalRow)).As(out panel));
    }
}
