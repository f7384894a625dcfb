using Tindervale.Engine.Drawing;
using Tindervale.Gameplay.Services.Audio;

namespace Tindervale.Client.UI.Windows;

/// <summary>The header that a window asks for.</summary>
public sealed class HeaderPolicy
{
    public bool Visible = true;
    public string Title = "";
    public bool BackButtonVisible;
    public bool SettingsButtonVisible = true;

    /// <summary>The counters to show; empty for the usual ones. "squad_tokens" stands for all squad tokens.</summary>
    public List<string> VisibleCurrencyIds = [];

    /// <summary>Keeps the header above the dimmer while the popup is open.</summary>
    public bool RenderAboveDimmer;

    public string CustomStateId = "";

    public HeaderPolicy Copy()
    {
        var copy = (HeaderPolicy)MemberwiseClone();
        copy.VisibleCurrencyIds = [.. VisibleCurrencyIds ?? []];
        return copy;
    }
}

/// <summary>The footer that a window asks for.</summary>
public sealed class FooterPolicy
{
    public bool Visible = true;
    public string ActiveTabId = "";
    public List<string> LockedTabIds = [];

    public FooterPolicy Copy() => new() { Visible = Visible, ActiveTabId = ActiveTabId, LockedTabIds = [.. LockedTabIds ?? []] };
}

public enum BackgroundPolicyMode
{
    KeepCurrent = 0,
    SetState = 1,
    SetSkin = 2,
    Hide = 3,
}

/// <summary>The background that a window asks for.</summary>
public sealed class BackgroundPolicy
{
    public BackgroundPolicyMode Mode;
    public string StateId = "";
    public string SkinId = "";
}

public sealed class WindowNavigationPolicy
{
    public bool AllowCloseByBack = true;

    /// <summary>A section's place among the others.</summary>
    public int TabIndex = -1;
}

public sealed class WindowAudioPolicy
{
    // Content files name these fields.
    public ESound successfulSectionTransitionSound;
    public ESound openSound;
    public ESound closeSound;

    /// <summary>Played instead of <see cref="OpenSound"/> when a section replaces another.</summary>
    public ESound SuccessfulSectionTransitionSound => successfulSectionTransitionSound;

    public ESound OpenSound => openSound;

    /// <summary>Played when the window closes, except for <see cref="WindowCloseReason.Redirect"/>.</summary>
    public ESound CloseSound => closeSound;
}

/// <summary>A place in the drawing order that the window keeps whatever stands around it.</summary>
public sealed class OverrideWindowSetting
{
    public bool IsOverride;

    /// <summary>One of the names in <see cref="SortingPlace"/>.</summary>
    public string? SortingLayerId;

    public int Layer;
}
