using Tindervale.Client.UI.Windows;

namespace Tindervale.Client.Menu.WeaponInfo;

/// <summary>Which weapon the window is about.</summary>
public sealed class WeaponInfoWindowArgs(string? weaponId, int mergeTier, bool showUpgradeControls) : IWindowArgs
{
    public WeaponInfoWindowArgs(string? weaponId, int mergeTier) : this(weaponId, mergeTier, true)
    {
    }

    public string? WeaponId { get; } = weaponId;

    /// <summary>The tier whose numbers are shown first.</summary>
    public int MergeTier { get; } = mergeTier;

    /// <summary>Whether the upgrade, ticket and ad buttons are shown.</summary>
    public bool ShowUpgradeControls { get; } = showUpgradeControls;
}
