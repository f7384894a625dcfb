namespace Tindervale.Gameplay.Core.Units;

public enum BossAbilityType
{
    None = 0,
    Summoner = 1,
    DisableWeapon = 2,
    PassiveCycle = 3,
    CleanseNegativeEffects = 4,
    SpeedBoost = 5,
}

/// <summary>What a boss can do besides walking. Times are seconds.</summary>
public sealed class BossAbilityDefinitionData
{
    /// <summary>Which ability; <see cref="BossAbilityType.None"/> leaves only the split.</summary>
    public BossAbilityType abilityType;

    /// <summary>Time before the first cast and between casts.</summary>
    public float cooldown;

    /// <summary>How long the boss stands still for a cast.</summary>
    public float castDuration;

    /// <summary>Animation trigger of a cast; blank raises none.</summary>
    public string? animationTrigger;

    /// <summary>Casts allowed to one enemy; 0 or less means any number.</summary>
    public int maxCastCount;

    public BossSummonerAbilityData summoner = new();
    public BossDisableWeaponAbilityData disableWeapon = new();
    public BossPassiveCycleAbilityData passiveCycle = new();
    public BossCleanseNegativeEffectsAbilityData cleanseNegativeEffects = new();
    public BossSpeedBoostAbilityData speedBoost = new();
    public BossSplitOnDeathAbilityData splitOnDeath = new();
}

public sealed class BossSummonerAbilityData
{
    [Names(ContentId.Unit)] public string? summonUnitId;
    public int summonCount;
    public float summonPeriodicity;
    public float summonedHpFromBossMaxHpMultiplier;
}

public sealed class BossDisableWeaponAbilityData
{
    public float stunDuration;
    public float projectileLifetime = 3f;
    public float projectileMaxDistance = 30f;
}

public sealed class BossPassiveCycleAbilityData
{
    public List<EnemyPassiveType> passives = [];
    public float switchInterval;
    public EnemyPassiveType startActivePassive;
}

public sealed class BossCleanseNegativeEffectsAbilityData
{
    public float immunityDuration;
}

public sealed class BossSpeedBoostAbilityData
{
    /// <summary>The speed bonus as a fraction; 0.5 is +50 %.</summary>
    public float speedBonusNormalized;

    public float duration;
}

/// <summary>What a dying enemy leaves behind; works beside any ability.</summary>
public sealed class BossSplitOnDeathAbilityData
{
    [Names(ContentId.Unit)] public string? splitUnitId;
    public int splitCount;

    /// <summary>Distance between the children, as a fraction of the whole road.</summary>
    public float splitOffsetPercent;

    public float splitHpFromParentMaxHpMultiplier;
}
