/*
 * Carries what OwnedPerksScreenView needs to open; ApplyArgs passes the database and catalog to
 * Initialize before Show draws the screen data.
 */
using Tindervale.Client.UI.Windows;
using Tindervale.Gameplay.Core.Visuals;
using Tindervale.Gameplay.Progression.Perks;

namespace Tindervale.Client.Hud.Perks;

/// <summary>The perks of a run.</summary>
/// <param name="isInfiniteUpgradeEnabled">The debug switch for unlimited upgrades.</param>
public sealed class OwnedPerksWindowArgs(
    OwnedPerksScreenData screenData, PerkDatabaseSO perkDatabase, WeaponVisualCatalog weaponVisualCatalog, bool isInfiniteUpgradeEnabled,
    bool hasAdSkipTicket) : IWindowArgs
{
    /// <summary>
    /// This, the database and the catalog must not be null, since Show returns false without any
    /// one of them and ApplyArgs then throws.
    /// </summary>
    public OwnedPerksScreenData ScreenData { get; } = screenData ?? throw new ArgumentNullException(nameof(screenData));

    public PerkDatabaseSO PerkDatabase { get; } = perkDatabase ?? throw new ArgumentNullException(nameof(perkDatabase));

    public WeaponVisualCatalog WeaponVisualCatalog { get; } = weaponVisualCatalog ?? throw new ArgumentNullException(nameof(weaponVisualCatalog));

    /// <summary>
    /// When true, Show displays and enables the upgrade button whatever the screen data says.
    /// </summary>
    public bool IsInfiniteUpgradeEnabled { get; } = isInfiniteUpgradeEnabled;

    public bool HasAdSkipTicket { get; } = hasAdSkipTicket;
}
