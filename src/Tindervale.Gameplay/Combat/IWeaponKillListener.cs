using Tindervale.Gameplay.Battle.Enemies;
using Tindervale.Gameplay.Combat.Effects;

namespace Tindervale.Gameplay.Combat;

/// <summary>Counts the kills of each weapon beyond the run. The run host calls the registered implementation.</summary>
public interface IWeaponKillListener
{
    void HandleEnemyKilledByWeapon(WeaponRuntime weapon, EnemyRuntime enemy);

    /// <summary>Credits a kill to the weapon that spawned the effect.</summary>
    void HandleEnemyKilledBySpawnedWorldEffect(SpawnedWorldEffectRuntime effect, EnemyRuntime enemy);
}
