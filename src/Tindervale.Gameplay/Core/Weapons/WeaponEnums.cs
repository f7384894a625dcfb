/*
 * Names the choices that weapon data is authored with. A field that is not authored holds the
 * member numbered 0, and WeaponDefinitionData builds on that: for targeting policy, attack pattern
 * and on-hit effect it takes 0 as a sign to look at an older field or the category. Keep those
 * members at 0, or weapons without an authored value resolve differently.
 */
namespace Tindervale.Gameplay.Core.Weapons;

/// <summary>A weapon's family; it decides damage type and attack pattern where these are not authored.</summary>
public enum WeaponCategory
{
    /// <summary>
    /// Gives Physical damage when neither the damage type nor the applied effect settles it.
    /// </summary>
    Default = 0,
    Poison = 1,
    Slow = 2,
    /// <summary>
    /// Turns an attack pattern of SingleShot into PassiveSupport, and an underived damage type into
    /// None.
    /// </summary>
    Buff = 3,
    Lightning = 4,
}

public enum WeaponDamageType
{
    /// <summary>Not authored: derived from the applied effect and the category.</summary>
    Unknown = -1,
    /// <summary>
    /// A real choice that is kept as authored, unlike Unknown.
    /// </summary>
    None = 0,
    Physical = 1,
    Electric = 2,
    Frost = 3,
    Poison = 4,
}

public enum WeaponAttackType
{
    Target = 0,
    Grid = 1,
}

/// <summary>The older form of <see cref="WeaponTargetingPolicyType"/>, read only while the policy has its default value.</summary>
public enum TargetingMode
{
    FirstOnPath = 0,
    /// <summary>
    /// Carried over to the policy: FirstOnPath there and Random here resolve to Random.
    /// </summary>
    Random = 1,
    Closest = 2,
    Strongest = 3,
}

public enum WeaponTargetingPolicyType
{
    FirstOnPath = 0,
    Random = 1,
    PreferUnpoisonedOrWeakerPoison = 2,
    PreferUnslowedOrWeakerSlow = 3,
    PreferLessCorroded = 4,
    HighestMaxHpFirstOnPathTieBreak = 5,
    RandomPathPoint = 6,
}

public enum WeaponAttackPatternType
{
    SingleShot = 0,
    Burst = 1,
    PassiveSupport = 2,
    Chain = 3,
    VerticalWave = 4,
}

public enum WeaponImpactShapeType
{
    SingleTarget = 0,
    Aoe = 1,
}

public enum WeaponHitDeliveryType
{
    Projectile = 0,
    InstantHit = 1,
}

/// <summary>
/// On a hit effect, None falls back to the weapon's older field. Poison, Slow and Electrified also
/// settle an Unknown damage type, ahead of the category.
/// </summary>
public enum WeaponAppliedEffectType
{
    None = 0,
    Poison = 1,
    Slow = 2,
    /// <summary>
    /// Has no damage type of its own, so the category decides: Poison for the Poison category,
    /// Physical for Default.
    /// </summary>
    Corrosion = 3,
    Electrified = 4,
}

public enum WeaponSupportEffectType
{
    None = 0,
    DamageAura = 1,
    AttackSpeedAura = 2,
}

public enum EnemyFieldEffectType
{
    None = 0,
    AreaDamage = 1,
}

public enum EnemyFieldEffectShapeType
{
    /// <summary>
    /// Also the answer when a weapon has no field effect record.
    /// </summary>
    MatchWeaponShape = 0,
    Vertical = 1,
    Horizontal = 2,
}

public enum SpawnedWorldEffectType
{
    None = 0,
    AreaDamage = 1,
    Mine = 2,
}

/// <summary>
/// How a modifier's value meets the current number: with 10 and a value of 3, Set gives 3, Add 13
/// and Multiply 30. Text and enum fields accept Set alone.
/// </summary>
public enum WeaponProgressionOperation
{
    Set = 0,
    Add = 1,
    Multiply = 2,
}

/// <summary>The numbers that windows show about a weapon.</summary>
public enum WeaponStatType
{
    Damage = 0,
    AttackInterval = 1,
    CritChance = 2,
    CritDamagePercent = 3,
    SpawnedWorldEffectDamage = 4,
    SpawnedWorldEffectCritChance = 5,
    SpawnedWorldEffectCritDamagePercent = 6,
    BattleSummonTotalDamage = 7,
    BattleSummonCritChance = 8,
    BattleSummonCritDamagePercent = 9,
    SupportDamageBonus = 10,
    SupportAttackSpeedBonus = 11,
    BattleSummonCount = 12,
    BattlePhaseCoinReward = 13,
}

/// <summary>
/// Modifiers can set this by member name in any letter case, so renaming a member breaks the data
/// that names it. The numbers are explicit, so the order of lines carries no meaning.
/// </summary>
public enum WeaponActiveAbilityKind
{
    None = 0,
    SelfAttackSpeedBoost = 1,
    IcemanFieldFreeze = 2,
    GreenSnakePoisonBarrage = 3,
    ElectricianOverload = 4,
    MrBlizzardStormOverload = 5,
    ChemistCorrosiveBurst = 6,
    EngineerCoilOverdrive = 7,
    ShamanFieldPoisonTrap = 8,
    MolotovGlobalBlast = 9,
    AndroidShockStop = 10,
    TomahawkThrownField = 11,
    LumberjackBaseHeal = 12,
    ShotgunTrapExecution = 13,
    MarineBurstCriticalRush = 14,
    SniperExecutionRush = 15,
    SpeedFlagGlobalAttackSpeedAura = 16,
    DamageFlagGlobalDamageAura = 17,
    MineGoldDamageAura = 18,
    Custom = 19,
    MutantAcidMassBarrage = 20,
    FirefighterWaveBarrage = 21,
}
