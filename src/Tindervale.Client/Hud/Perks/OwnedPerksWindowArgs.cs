using Tindervale.Client.Windows;
using Tindervale.Gameplay.Perks;
using Tindervale.Gameplay.Visuals;

namespace Tindervale.Client.Perks;

/// <summary>The perks of a run.</summary>
/// <param name="isInfiniteUpgradeEnabled">The debug switch for unlimited upgrades.</param>
public sealed class OwnedPerksWindowArgs(
    OwnedPerksScreenData screenData, PerkDatabaseSO perkDatabase, WeaponVisualCatalog weaponVisualCatalog, bool isInfiniteUpgradeEnabled,
    bool hasAdSkipTicket) : IWindowArgs
{
    public OwnedPerksScreenData ScreenData { get; } = screenData ?? throw new ArgumentNullException(nameof(screenData));

    public PerkDatabaseSO PerkDatabase { get; } = perkDatabase ?? throw new ArgumentNullException(nameof(perkDatabase));

    public WeaponVisualCatalog WeaponVisualCatalog { get; } = weaponVisualCatalog ?? throw new ArgumentNullException(nameof(weaponVisualCatalog));

    public bool IsInfiniteUpgradeEnabled { get; } = isInfiniteUpgradeEnabled;

    public bool HasAdSkipTicket { get; } = hasAdSkipTicket;
}
