using Tindervale.Gameplay.Combat.Effects;
using Tindervale.Gameplay.Enemies;

namespace Tindervale.Gameplay.Combat;

/// <summary>Counts the kills of each weapon beyond the run. The run host tells whoever is registered as this.</summary>
public interface IWeaponKillListener
{
    void HandleEnemyKilledByWeapon(WeaponRuntime weapon, EnemyRuntime enemy);

    /// <summary>The weapon that made the effect has the kill.</summary>
    void HandleEnemyKilledBySpawnedWorldEffect(SpawnedWorldEffectRuntime effect, EnemyRuntime enemy);
}
