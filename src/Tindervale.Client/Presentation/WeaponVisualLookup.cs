using System.Diagnostics.CodeAnalysis;
using Tindervale.Engine.Core;
using Tindervale.Gameplay.Core.Visuals;

namespace Tindervale.Client.Presentation;

/// <summary>
/// Finds the looks of weapons for views that are drawn in every frame: a weapon without any shows nothing, and is logged
/// once instead of each time.
/// </summary>
public sealed class WeaponVisualLookup(WeaponVisualCatalog catalog)
{
    private readonly HashSet<string> _reportedIds = new(StringComparer.Ordinal);

    public bool TryGet(string? weaponId, [NotNullWhen(true)] out WeaponVisualConfig? config)
    {
        if (catalog.TryGetByWeaponId(weaponId, out config)) return true;
        if (!_reportedIds.Add(weaponId ?? "")) return false;
        try
        {
            catalog.GetByWeaponId(weaponId);
        }
        catch (InvalidOperationException e)
        {
            Log.Exception(e, catalog);
        }

        return false;
    }
}
