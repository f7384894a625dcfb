using Tindervale.Engine.Objects;
using Tindervale.Engine.Services;

namespace Tindervale.Client.UI.Windows;

public enum WindowType
{
    /// <summary>A full-screen page of the menu. Opening one closes the previous section and all popups.</summary>
    MetaSection = 0,

    /// <summary>A window on the popup stack, above the section.</summary>
    Popup = 1,
    Overlay = 2,
    ForcedOverlay = 3,
    GlobalWidget = 4,
}

public enum WindowSourceType
{
    /// <summary>The configuration holds the template.</summary>
    Prefab = 0,

    /// <summary>The template is found by a key.</summary>
    Addressable = 1,
}

public enum WindowLifetime
{
    HideOnClose = 0,
    DestroyOnClose = 1,
}

public enum WindowLayer
{
    Background = 0,
    Section = 1,
    Header = 2,
    Footer = 3,
    Popup = 4,
    Overlay = 5,
    ForcedOverlay = 6,
}

public enum WindowAnimationType
{
    None = 0,
    Animator = 1,
    Tween = 2,
}

public enum ShellPolicyApplyMode
{
    /// <summary>The window's policy replaces that of the windows below it.</summary>
    Apply = 0,

    /// <summary>The window keeps the policy of the windows below it.</summary>
    Inherit = 1,
}

/// <summary>
/// The settings of one window: its template, layer, closing behaviour and sounds, and the header, footer and background it asks
/// for.
/// </summary>
public sealed class WindowConfig : DataAsset
{
    // Content files name these fields; the game reads the properties.
    public string? id;
    public WindowType type = WindowType.Popup;
    public WindowSourceType sourceType = WindowSourceType.Prefab;
    public Template? prefab;
    public string? addressableKey;
    public WindowLifetime lifetime = WindowLifetime.HideOnClose;
    public WindowLayer defaultLayer = WindowLayer.Popup;
    public bool modal = true;
    public bool dimmerClickClose;
    public float dimmerFadeDurationSeconds = -1f;
    public float applicationInputBlockDurationSeconds;
    public float userActionInputBlockDurationSeconds;
    public bool hideHeader;
    public ShellPolicyApplyMode headerPolicyMode = ShellPolicyApplyMode.Apply;
    public ShellPolicyApplyMode footerPolicyMode = ShellPolicyApplyMode.Apply;
    public ShellPolicyApplyMode backgroundPolicyMode = ShellPolicyApplyMode.Apply;
    public HeaderPolicy? headerPolicy = new();
    public FooterPolicy? footerPolicy = new();
    public BackgroundPolicy? backgroundPolicy = new();
    public WindowAnimationType animationType = WindowAnimationType.None;
    public WindowNavigationPolicy? navigationPolicy = new();
    public OverrideWindowSetting? overrideWindowSetting;
    public WindowAudioPolicy? audioPolicy = new();

    public string? Id => id;
    public WindowType Type => type;
    public WindowSourceType SourceType => sourceType;
    public Template? Prefab => prefab;
    public string? AddressableKey => addressableKey;
    public WindowLifetime Lifetime => lifetime;
    public WindowLayer DefaultLayer => defaultLayer;

    /// <summary>Shows the dimmer below the window while it is open.</summary>
    public bool Modal => modal;

    /// <summary>A click on the dimmer closes the window as <see cref="WindowCloseReason.Back"/>.</summary>
    public bool DimmerClickClose => dimmerClickClose;

    /// <summary>The length of the dimmer's fade; negative for the dimmer's default.</summary>
    public float DimmerFadeDurationSeconds => dimmerFadeDurationSeconds;

    /// <summary>How long clicks are blocked after the game opened the window, in real time.</summary>
    public float ApplicationInputBlockDurationSeconds => applicationInputBlockDurationSeconds;

    /// <summary>How long clicks are blocked after the player opened the window, in real time.</summary>
    public float UserActionInputBlockDurationSeconds => userActionInputBlockDurationSeconds;

    /// <summary>Hides the header whatever its policy says. No effect with <see cref="ShellPolicyApplyMode.Inherit"/>.</summary>
    public bool HideHeader => hideHeader;

    public ShellPolicyApplyMode HeaderPolicyMode => headerPolicyMode;
    public ShellPolicyApplyMode FooterPolicyMode => footerPolicyMode;
    public ShellPolicyApplyMode BackgroundPolicyMode => backgroundPolicyMode;
    public HeaderPolicy? HeaderPolicy => headerPolicy;
    public FooterPolicy? FooterPolicy => footerPolicy;
    public BackgroundPolicy? BackgroundPolicy => backgroundPolicy;

    /// <summary>The animation the template is expected to carry. A mismatch only logs a warning.</summary>
    public WindowAnimationType AnimationType => animationType;

    public WindowNavigationPolicy? NavigationPolicy => navigationPolicy;
    public OverrideWindowSetting? OverrideWindowSetting => overrideWindowSetting;
    public WindowAudioPolicy? AudioPolicy => audioPolicy;

    public bool HasValidSource => sourceType switch
    {
        WindowSourceType.Prefab => prefab is not null,
        WindowSourceType.Addressable => !string.IsNullOrWhiteSpace(addressableKey),
        _ => false,
    };

    public override void OnLoaded()
    {
        headerPolicy ??= new HeaderPolicy();
        footerPolicy ??= new FooterPolicy();
        backgroundPolicy ??= new BackgroundPolicy();
        navigationPolicy ??= new WindowNavigationPolicy();
        audioPolicy ??= new WindowAudioPolicy();
    }
}
