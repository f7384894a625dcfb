using System.Numerics;
using Tindervale.Client.Run;

namespace Tindervale.Client.Showcase;

/// <summary>A battle that is only watched has no buttons.</summary>
public sealed class ShowcaseHud : IBattleHud
{
    public void PlayWeaponAbilityButtonBounce(string weaponId)
    {
    }

    public void PlayAbilityCastStartedSpawn()
    {
    }

    public bool TryGetWeaponAbilityButtonWorldPosition(string? weaponId, out Vector3 worldPosition)
    {
        worldPosition = Vector3.Zero;
        return false;
    }
}
