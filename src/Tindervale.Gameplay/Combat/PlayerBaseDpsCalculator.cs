using Tindervale.Gameplay.Core;

namespace Tindervale.Gameplay.Combat;

/// <summary>The damage a second that a board promises by its weapons alone, before auras, mastery and perks.</summary>
public static class PlayerBaseDpsCalculator
{
    /// <summary>Counts the weapons that are only here for the battle too.</summary>
    public static float Calculate(IReadOnlyList<WeaponRuntime>? weapons)
    {
        var sum = 0f;
        for (var i = 0; i < weapons?.Count; i++) sum += Calculate(weapons[i]);
        return sum;
    }

    private static float Calculate(WeaponRuntime weapon)
    {
        var interval = weapon.BaseStats.attackInterval;

        // A thrown bottle does no harm; what it leaves on the road does.
        var isMolotov = string.Equals(weapon.WeaponId, GameConstants.WeaponIds.Molotov, StringComparison.OrdinalIgnoreCase);
        var damage = isMolotov ? weapon.SpawnedWorldEffectStats.damage : weapon.BaseStats.damage;
        if (damage <= 0 || interval <= 0f) return 0f;
        if (isMolotov || !weapon.UsesBurstAttackPattern) return damage / interval;
        var cycle = weapon.BurstCooldownDuration + interval * (weapon.ShotsPerBurst - 1);
        return cycle > 0f ? damage * weapon.ShotsPerBurst / cycle : damage / interval;
    }
}
