/*
 * Builds the order for a rising wave and sends it through SpawnProjectile. A normal shot comes
 * from HandleWeaponFired with the weapon's muzzle, an ability's wave from
 * TrySpawnFirefighterAbilityVerticalWave with a scene point. SpawnVerticalWaveProjectile finds a
 * target above the screen, stretches lifetime and range to reach it, and lets Strengthen alter the
 * order for the ability only.
 */
using System.Numerics;
using Tindervale.Engine.Core;
using Tindervale.Gameplay.Combat;
using Tindervale.Gameplay.Combat.Projectiles;
using Tindervale.Gameplay.Progression.Mastery;

namespace Tindervale.Client.Presentation;

// The firefighter's water, which rises to the top of the picture and hits all that it passes.
public sealed partial class CombatPresentationBridge
{
    /// <summary>
    /// World units added above the upper screen edge, so the wave ends out of sight.
    /// </summary>
    private const float VerticalWaveOffscreenMargin = 1f;
    private const float VerticalWaveFlightPaddingSeconds = 0.1f;
    private const float VerticalWaveDistancePadding = 0.1f;
    private const float SmallestDistance = 0.01f;
    private const int FirefighterAbilityWaveDamageMultiplier = 3;
    private const float FirefighterAbilityWaveWidthMultiplier = 1.4f;

    /// <summary>Sends up one wave of the firefighter's ability.</summary>
    public bool TrySpawnFirefighterAbilityVerticalWave(WeaponRuntime? weapon, int baseDamage) =>
        _presentationSettings.roots?.fireFighterProjectilePoint is { } point && point.IsAlive()
        && SpawnVerticalWaveProjectile(weapon, point.Position, baseDamage, useSkillVisuals: true) is not null;

    /// <summary>
    /// Returns null for a missing weapon, for no damage or for no wave length, and also when
    /// SpawnProjectile cannot resolve a speed.
    /// </summary>
    private ProjectileRuntime? SpawnVerticalWaveProjectile(WeaponRuntime? weapon, Vector3 start, int baseDamage, bool useSkillVisuals)
    {
        if (weapon is null || baseDamage <= 0 || weapon.EffectiveStats.projectileWaveLength <= 0f) return null;
        var target = ResolveVerticalWaveTargetPosition(start, weapon.EffectiveStats.projectileWaveLength);
        var distance = MathF.Max(Vector3.Distance(start, target), SmallestDistance);
        var lifetime = _projectileLifetime;
        // Lengthens the lifetime if the default is too short for the flight: 12 units at speed 8
        // need 1.5 s, so at least 1.6 s is granted. It is never shortened.
        if (TryGetProjectileSpeed(weapon.WeaponId, isPerkBounce: false, out var speed) && speed > StandingSpeed)
            lifetime = MathF.Max(lifetime, distance / speed + VerticalWaveFlightPaddingSeconds);
        var mastery = _weaponRuntimeService?.WeaponMasteryRunContext?.Snapshot ?? WeaponMasterySnapshot.Empty;
        // The width counts field cells and the radius is half of it: 2 cells of size 1.5 give 1.5.
        // The distance limit is padded so that it does not end the flight before the target.
        var order = new ProjectileOrder(weapon)
        {
            Start = start,
            Aim = target,
            OutlivesTarget = true,
            BaseDamage = baseDamage,
            UsesContactDamage = true,
            HitsWholeLine = true,
            ContactRadius = MathF.Max(weapon.EffectiveStats.projectileWaveWidth, 0f) * _enemyFieldPresenter.FieldCellSize * 0.5f,
            Lifetime = lifetime,
            MaxDistance = MathF.Max(_projectileMaxDistance, distance + VerticalWaveDistancePadding),
            UseFirefighterCorrosionVisuals = mastery.TryFindUnlockedEffect(
                weapon.WeaponId, WeaponMasteryEffectType.FirefighterWaveCorrosionPerChemistOrMutant, static row => row.chargeAmount > 0, out _),
        };
        return SpawnProjectile(useSkillVisuals ? Strengthen(order, mastery) : order);
    }

    /// <summary>
    /// Works on a copy, so the order passed in stays as it was.
    /// </summary>
    private static ProjectileOrder Strengthen(in ProjectileOrder wave, WeaponMasterySnapshot mastery)
    {
        // Near the gate, where it begins, a mastered wave hits harder.
        var hasInitialBonus = mastery.TryFindUnlockedEffect(
            wave.Weapon.WeaponId, WeaponMasteryEffectType.FirefighterAbilityInitialWaveDamageBonus,
            static row => row is { damagePercent: > 0f, radius: > 0f } && string.Equals(
                row.effectId, WeaponMasteryEffectIds.FirefighterAbilityInitialWaveDamageBonus, StringComparison.OrdinalIgnoreCase),
            out var bonus);
        // damagePercent is a fraction: 0.5 gives a multiplier of 1.5. Without the mastery, 0 and 1
        // leave the damage unchanged.
        return wave with
        {
            UseSkillVisuals = true,
            BaseDamage = Numbers.MultiplySaturated(wave.BaseDamage, FirefighterAbilityWaveDamageMultiplier),
            ContactRadius = wave.ContactRadius * FirefighterAbilityWaveWidthMultiplier,
            InitialDamageDeltaY = hasInitialBonus ? bonus.radius : 0f,
            InitialDamageMultiplier = hasInitialBonus ? 1f + bonus.damagePercent : 1f,
        };
    }

    /// <summary>The wave's target: straight up, at least beyond the top of the screen.</summary>
    private Vector3 ResolveVerticalWaveTargetPosition(Vector3 start, float length)
    {
        // The wave length is a minimum that the camera can only raise: from Y -3 with length 5 the
        // top is 2, but a screen edge at 6 makes it 7.
        var top = start.Y + length;
        if (_presentationSettings.cameras?.worldCamera is { } camera && camera.IsAlive())
        {
            var depth = Vector3.Dot(start - camera.Transform.Position, camera.Forward);
            // A start level with or behind the camera gives no usable depth, so the distance along
            // Z stands in.
            if (depth <= 0f) depth = MathF.Abs(start.Z - camera.Transform.Position.Z);
            top = MathF.Max(top, camera.ViewportToWorld(0.5f, 1f, depth).Y + VerticalWaveOffscreenMargin);
        }

        return start with { Y = top };
    }
}
