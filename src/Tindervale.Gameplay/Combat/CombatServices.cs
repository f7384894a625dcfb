/*
 * Bundles the services of a run's combat so that they can be passed around as one value. The
 * properties are required and init-only: an object initializer that leaves one out does not
 * compile, and none can be swapped afterwards. The record holds references and no logic of its
 * own, so a copy made with a "with" expression shares the same service objects and their state.
 */
using Tindervale.Gameplay.Battle;
using Tindervale.Gameplay.Battle.Enemies;
using Tindervale.Gameplay.Combat.Abilities;
using Tindervale.Gameplay.Combat.Effects;
using Tindervale.Gameplay.Combat.Firing;
using Tindervale.Gameplay.Combat.Projectiles;
using Tindervale.Gameplay.Progression.Mastery.Events;

namespace Tindervale.Gameplay.Combat;

/// <summary>The combat of one run. Its parts are made together and dropped together.</summary>
public sealed record CombatServices
{
    public required BattleController Battle { get; init; }

    public required CombatRandomService Random { get; init; }

    public required WeaponRuntimeService Weapons { get; init; }

    public required WeaponAbilityRuntimeService Abilities { get; init; }

    public required WeaponActiveAbilityEffectService AbilityEffects { get; init; }

    public required WeaponCombatService Combat { get; init; }

    public required BattleSummonedWeaponService Summons { get; init; }

    public required ProjectileService Projectiles { get; init; }

    public required EnemyFieldEffectService FieldEffects { get; init; }

    public required SpawnedWorldEffectService WorldEffects { get; init; }

    public required BossAbilityService BossAbilities { get; init; }

    public required WeaponMasteryEventService Mastery { get; init; }
}
