using System.Numerics;

namespace Tindervale.Client.Run;

/// <summary>What combat has to tell the display over the battle.</summary>
public interface IBattleHud
{
    /// <summary>An ability has come nearer to its next use.</summary>
    void PlayWeaponAbilityButtonBounce(string weaponId);

    void PlayAbilityCastStartedSpawn();

    /// <summary>The base has lost HP.</summary>
    void PlayBaseDamageFlash()
    {
    }

    bool TryGetWeaponAbilityButtonWorldPosition(string? weaponId, out Vector3 worldPosition);
}
