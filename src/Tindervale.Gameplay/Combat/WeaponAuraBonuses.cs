namespace Tindervale.Gameplay.Combat;

/// <summary>What neighbours and active abilities give one weapon. Two values have a share that comes from flags only.</summary>
public struct WeaponAuraBonuses
{
    /// <summary>Added to the weapon's damage after all percentages.</summary>
    public int bonusDamage;

    /// <summary>A fraction: 0.2 is 20 %.</summary>
    public float bonusAttackSpeedPercent;

    public int damageFlagBonusDamage;
    public float speedFlagBonusAttackSpeedPercent;

    /// <summary>Where the attack speed comes from, parted by "|".</summary>
    public string? attackSpeedSourceDebugInfo;

    public void Clear() => this = default;

    public void AddDamageFlagBonusDamage(int value)
    {
        if (value < 1) return;
        bonusDamage += value;
        damageFlagBonusDamage += value;
    }

    public void AddAttackSpeedPercent(float value, string? sourceDebugInfo)
    {
        if (!(value > 0f)) return;
        bonusAttackSpeedPercent += value;
        if (string.IsNullOrWhiteSpace(sourceDebugInfo)) return;
        attackSpeedSourceDebugInfo = string.IsNullOrWhiteSpace(attackSpeedSourceDebugInfo)
            ? sourceDebugInfo
            : attackSpeedSourceDebugInfo + "|" + sourceDebugInfo;
    }

    public void AddSpeedFlagAttackSpeedPercent(float value, string? sourceDebugInfo)
    {
        if (!(value > 0f)) return;
        AddAttackSpeedPercent(value, sourceDebugInfo);
        speedFlagBonusAttackSpeedPercent += value;
    }
}
