using System.Numerics;

namespace Tindervale.Client.Hud;

/// <summary>The HUD feedback that combat triggers.</summary>
public interface IBattleHud
{
    /// <summary>Bounces the button of an ability whose cooldown was shortened.</summary>
    void PlayWeaponAbilityButtonBounce(string weaponId);

    void PlayAbilityCastStartedSpawn();

    /// <summary>Flashes the screen because the base has lost HP.</summary>
    void PlayBaseDamageFlash()
    {
    }

    bool TryGetWeaponAbilityButtonWorldPosition(string? weaponId, out Vector3 worldPosition);
}
