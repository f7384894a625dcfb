using Tindervale.Engine.Objects;
using Tindervale.Engine.Services;

namespace Tindervale.Client.Windows;

public enum WindowType
{
    /// <summary>One at a time fills the menu; a new one replaces it and all popups.</summary>
    MetaSection = 0,

    /// <summary>Lies on the stack of popups.</summary>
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
    /// <summary>Replaces what the windows below ask for.</summary>
    Apply = 0,

    /// <summary>Leaves it as they set it.</summary>
    Inherit = 1,
}

/// <summary>
/// All that is settled about one window beside its template: how it is placed, closed and heard, and what it asks of the
/// frame around it.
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

    /// <summary>Below 0 for the dimmer's own.</summary>
    public float DimmerFadeDurationSeconds => dimmerFadeDurationSeconds;

    /// <summary>How long clicks are blocked after the game opened the window, in real time.</summary>
    public float ApplicationInputBlockDurationSeconds => applicationInputBlockDurationSeconds;

    /// <summary>The same for a window that the player opened.</summary>
    public float UserActionInputBlockDurationSeconds => userActionInputBlockDurationSeconds;

    /// <summary>Overrules <see cref="HeaderPolicy.Visible"/>, but not <see cref="ShellPolicyApplyMode.Inherit"/>.</summary>
    public bool HideHeader => hideHeader;

    public ShellPolicyApplyMode HeaderPolicyMode => headerPolicyMode;
    public ShellPolicyApplyMode FooterPolicyMode => footerPolicyMode;
    public ShellPolicyApplyMode BackgroundPolicyMode => backgroundPolicyMode;
    public HeaderPolicy? HeaderPolicy => headerPolicy;
    public FooterPolicy? FooterPolicy => footerPolicy;
    public BackgroundPolicy? BackgroundPolicy => backgroundPolicy;

    /// <summary>What the template should carry; it plays what it has.</summary>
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
