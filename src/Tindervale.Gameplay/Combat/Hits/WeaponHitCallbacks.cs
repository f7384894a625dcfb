using Tindervale.Gameplay.Enemies;

namespace Tindervale.Gameplay.Combat.Hits;

/// <summary>Whom a hit tells what it did. Any of them may be missing.</summary>
/// <param name="OnWeaponHit">It dealt damage or left a status.</param>
/// <param name="OnEnemyDamaged">Damage of at least 1.</param>
/// <param name="EnemyDamagedDetailedHandler">The same for the views, and whether it was critical.</param>
/// <param name="OnChainFlightResolved">First enemy and those behind it. The list is used again: copy what must last.</param>
/// <param name="OnEnemyKilledByWeapon">An ordinary kill; an instant kill only tells the next one.</param>
/// <param name="OnMasteryWeaponHit">Comes with OnWeaponHit and says how the hit came about.</param>
public readonly record struct WeaponHitCallbacks(
    Action<WeaponRuntime, EnemyRuntime, int>? OnWeaponHit,
    Action<EnemyRuntime, int>? OnEnemyDamaged,
    Action<EnemyRuntime, int, bool>? EnemyDamagedDetailedHandler,
    Action<EnemyRuntime>? EnemyElectrifiedHandler,
    Action<DamageTooltipRequest>? DamageTooltipHandler,
    Action<WeaponRuntime, EnemyRuntime, IReadOnlyList<EnemyRuntime>>? OnChainFlightResolved,
    Action<WeaponRuntime, EnemyRuntime>? OnEnemyKilledByWeapon,
    Action<WeaponRuntime, EnemyRuntime>? OnEnemyInstantKilledByWeapon,
    Action<WeaponRuntime, EnemyRuntime>? OnEnemyExplosionTriggeredByWeapon,
    Action<WeaponRuntime, EnemyRuntime>? OnEnemyCritBonusEffectTriggeredByWeapon,
    Action<WeaponRuntime, EnemyRuntime>? OnMasteryPoisonEffectTriggeredByWeapon,
    Action<WeaponRuntime, EnemyRuntime>? OnMasteryAdjacentPoisonEffectTriggeredByWeapon = null,
    Action<WeaponRuntime, EnemyRuntime, int, string>? OnMasteryWeaponHit = null);
