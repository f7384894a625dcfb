namespace Tindervale.Gameplay.Core.Weapons;

/// <summary>
/// A merge tier's numbers with all upgrades in them. A copy: changing it never touches the authored weapon.
/// </summary>
public sealed class WeaponUpgradeResolvedTierData
{
    public int tier;

    /// <summary>The card level that these numbers were worked out for.</summary>
    public int weaponLevel;

    public int price;
    public int shotsPerBurst;
    public float burstCooldownDuration;
    public WeaponStatsData stats = new();
    public EnemyFieldEffectStatsData fieldEffectStats = new();
    public SpawnedWorldEffectStatsData spawnedWorldEffectStats = new();

    /// <summary>Null for a tier without an ability.</summary>
    public WeaponActiveAbilityData? activeAbility;
}
