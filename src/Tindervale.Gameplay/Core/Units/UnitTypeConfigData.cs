namespace Tindervale.Gameplay.Core.Units;

[Flags]
public enum EnemyPassiveType
{
    None = 0,
    SpeedFromElectrified = 1,
    DefenseFromSlow = 2,
    PoisonHeals = 4,
}

/// <summary>One kind of enemy. Its HP is set by the wave rows.</summary>
public sealed class UnitTypeConfigData
{
    public string unitId = "";
    public string displayName = "";

    /// <summary>Cells a second along the road.</summary>
    public float speed;

    /// <summary>The fraction of incoming damage that is blocked.</summary>
    public float armor;

    public float collisionRadius;
    public bool isBoss;

    /// <summary>Whether a wave that asks for any boss may spawn this unit.</summary>
    public bool useInRandomBossPool;

    public EnemyPassiveConfigData passive = new();
    public BossAbilityDefinitionData bossAbility = new();
}

public sealed class EnemyPassiveConfigData
{
    public EnemyPassiveType[] passives = [];
    public float speedBonusPerElectrifiedCharge;
    public float defenseBonusPerSlowCharge;

    /// <summary>All listed passives in one value.</summary>
    public EnemyPassiveType GetPassiveFlags()
    {
        var flags = EnemyPassiveType.None;
        if (passives is null) return flags;
        foreach (var passive in passives) flags |= passive;
        return flags;
    }
}
