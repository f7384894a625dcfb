namespace Tindervale.Gameplay.Core.Weapons;

/// <summary>One merge tier of a weapon.</summary>
public sealed class WeaponTierData
{
    /// <summary>Number of the tier, from 1.</summary>
    public int tier;

    /// <summary>Price in the battle shop.</summary>
    public int price;

    public int shotsPerBurst;
    public float burstCooldownDuration;
    public WeaponStatsData stats = new();
    public EnemyFieldEffectStatsData fieldEffectStats = new();
    public SpawnedWorldEffectStatsData spawnedWorldEffectStats = new();
    public WeaponProgressionModifierData[] modifiers = [];

    public float DamagePerSecond => stats is { attackInterval: > 0f } ? stats.damage / stats.attackInterval : 0f;

    public float ExpectedCritDamagePerSecond => stats is null ? 0f : DamagePerSecond * GetCritMultiplier();

    /// <summary>How much critical hits raise the average damage.</summary>
    public float GetCritMultiplier() => stats is null ? 1f : stats.critChance * stats.critDamagePercent + 1f;
}

/// <summary>What one meta upgrade level changes.</summary>
public sealed class WeaponLevelData
{
    public int level;
    public WeaponProgressionModifierData[] modifiers = [];
}

/// <summary>
/// One change of a tier's field, such as "stats.damage" times "1.1". The path may begin with "tiers." and names a field
/// of the tier, of "stats", "fieldEffectStats", "spawnedWorldEffectStats" or "activeAbility"; a bare name is looked for
/// in the tier and its stats.
/// </summary>
public sealed class WeaponProgressionModifierData
{
    public string path = "";
    public WeaponProgressionOperation operation;
    public string value = "";
}
