using Tindervale.Gameplay.Battle.Enemies;
using Tindervale.Gameplay.Core.Weapons;

namespace Tindervale.Gameplay.Combat.Hits;

/// <summary>Leaves a weapon's status on what it hits. Weapons and enemies number the same statuses differently.</summary>
public sealed class EnemyOnHitEffectApplier
{
    private readonly EnemyEffectResolver _enemyEffectResolver;

    public EnemyOnHitEffectApplier(EnemyEffectResolver enemyEffectResolver)
    {
        ArgumentNullException.ThrowIfNull(enemyEffectResolver);
        _enemyEffectResolver = enemyEffectResolver;
    }

    /// <summary>Adds status charges to a living enemy. Returns true if any were added.</summary>
    public bool Apply(
        EnemyRuntime? target, WeaponAppliedEffectType effectType, int charges, string? ownerId, string? sourceWeaponId = null)
    {
        if (target is not { IsAlive: true } || charges < 1) return false;
        return effectType switch
        {
            WeaponAppliedEffectType.Poison =>
                _enemyEffectResolver.AddCharges(target, EnemyEffectType.Poison, charges, ownerId, sourceWeaponId),
            WeaponAppliedEffectType.Slow => _enemyEffectResolver.AddCharges(target, EnemyEffectType.Slow, charges, ownerId),
            WeaponAppliedEffectType.Corrosion =>
                _enemyEffectResolver.AddCharges(target, EnemyEffectType.Corrosion, charges, ownerId),
            WeaponAppliedEffectType.Electrified =>
                _enemyEffectResolver.AddCharges(target, EnemyEffectType.Electrified, charges, ownerId),
            _ => false,
        };
    }
}
