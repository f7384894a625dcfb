using Tindervale.Gameplay.Battle.Enemies;

namespace Tindervale.Gameplay.Combat.Hits;

/// <summary>The callbacks through which a hit reports what it did. Any of them may be null.</summary>
/// <param name="OnWeaponHit">The hit dealt damage or applied a status.</param>
/// <param name="OnEnemyDamaged">Damage of at least 1.</param>
/// <param name="EnemyDamagedDetailedHandler">Damage of at least 1, for the views, and whether it was critical.</param>
/// <param name="OnChainFlightResolved">First enemy and those behind it. The list is reused: copy it to keep it.</param>
/// <param name="OnEnemyKilledByWeapon">An ordinary kill; an instant kill raises only its own callback.</param>
/// <param name="OnMasteryWeaponHit">Raised with OnWeaponHit, and adds the damage type.</param>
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
