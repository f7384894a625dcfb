namespace Tindervale.Gameplay.Progression.Mastery;

/// <summary>
/// What a mastery row does. Rules of a weapon's own row raise that weapon, board rules raise others, and event rules follow
/// what happens in battle. Each line names the parameters that count.
/// </summary>
public enum WeaponMasteryEffectType
{
    /// <summary>Never unlocks.</summary>
    Unknown = 0,

    /// <summary>damagePercent for each other kind of weapon on the board.</summary>
    UniqueWeaponDamageBonus = 1,

    /// <summary>attackSpeedPercent while the board holds exactly requiredCount of requiredWeaponId.</summary>
    ExactWeaponCountAttackSpeedBonus = 2,

    /// <summary>attackSpeedPercent for each neighbour of requiredFaction.</summary>
    AdjacentFactionAttackSpeedBonus = 3,

    /// <summary>critDamagePercent for each tier of the other weapons of requiredFaction.</summary>
    FactionTypeCritDamageBonus = 4,

    /// <summary>damagePercent, attackSpeedPercent, critChancePercent and critDamagePercent.</summary>
    AllStatsBonus = 5,

    /// <summary>Neighbours of targetWeaponId have at least attackSpeedPercent.</summary>
    AdjacentWeaponAttackSpeedBonus = 6,

    /// <summary>Every targetWeaponId gets damagePercent for each of them, once for all sources of one kind.</summary>
    WeaponCountDamageBonus = 7,

    /// <summary>The active ability fills free cells with targetWeaponId.</summary>
    TemporaryBoardFill = 8,

    /// <summary>Hits poison with chargeAmount next to a weapon of the Poison faction.</summary>
    AdjacentFactionStatusOnHit = 9,

    /// <summary>TheBoy costs less by the highest tier in the backpack.</summary>
    HighestTierShopDiscount = 10,

    /// <summary>Hits stun with chancePercent for durationSeconds while exactly requiredCount are on the board.</summary>
    ExactWeaponCountStatusOnHit = 11,

    /// <summary>Chains go on with chancePercent while exactly requiredCount are on the board.</summary>
    ExactWeaponCountChainContinuation = 12,

    /// <summary>Hits add chargeAmount up to chargeCap, then start anew; damagePercent for each charge.</summary>
    HitChargeDamageBonus = 13,

    /// <summary>When the hit charges start anew and no other Frost weapon is there, all enemies get chargeAmount of slow.</summary>
    ChargeResetFactionStatus = 14,

    /// <summary>The only weapon of requiredFaction gains damage by the slow of its target.</summary>
    TargetSlowDamageBonus = 15,

    /// <summary>Opens the perk that presentationKey names.</summary>
    PerkUnlock = 16,

    /// <summary>Critical hits strike all within radius.</summary>
    CriticalAreaDamageAndStatus = 17,

    /// <summary>Hits on enemies without poison add chargeAmount of it.</summary>
    CleanTargetStatusBonus = 18,

    /// <summary>critChancePercent against enemies in the weapon's own field cells.</summary>
    CriticalAreaCreation = 19,

    /// <summary>damagePercent for each whole cell to the target.</summary>
    DistanceDamageBonus = 20,

    /// <summary>Kills add chargeAmount up to chargeCap; a burst has one shot more for each charge.</summary>
    KillChargeReloadAmmo = 21,

    /// <summary>damagePercent once the kill charges of the same chargeCap are full.</summary>
    MaxChargeDamageBonus = 22,

    /// <summary>Neighbours get attackSpeedPercent while the weapon fires a burst.</summary>
    AdjacentWhileFiringAttackSpeedBonus = 23,

    /// <summary>Mines that run out add chargeAmount; at threshold a grenade flies: damagePercent of a mine within radius.</summary>
    MineExpireChargeGrenade = 24,

    /// <summary>chargeAmount for the Molotov's grenade every durationSeconds.</summary>
    TimedChargeGain = 25,

    /// <summary>Mines push enemies back by radius.</summary>
    MinePushback = 26,

    /// <summary>Direct hits on enemies in the weapon's field add chargeAmount of poison.</summary>
    FieldDamageStatusOnHit = 27,

    /// <summary>Neighbours apply the status of presentationKey with chancePercent and chargeAmount.</summary>
    AdjacentStatusOnHit = 28,

    /// <summary>Deaths of corroded enemies take cooldownDeltaSeconds off the Chemist's ability.</summary>
    CorrosionDeathCooldownReduction = 29,

    /// <summary>At least requiredCount projectiles a shot.</summary>
    ProjectileCountOverride = 30,

    /// <summary>Traps stun with chancePercent for durationSeconds.</summary>
    TrapStatusOnDamage = 31,

    /// <summary>threshold kills by traps give attackSpeedPercent for durationSeconds.</summary>
    TrapKillAttackSpeedBurst = 32,

    /// <summary>coinAmount of wave income for each neighbour.</summary>
    AdjacentIncomeBonus = 33,

    /// <summary>Neighbours cost coinAmount less in the battle shop.</summary>
    AdjacentShopDiscount = 34,

    /// <summary>Neighbours get critChancePercent while the run's money is below threshold.</summary>
    WalletThresholdAdjacentCritChance = 35,

    /// <summary>requiredCount trees fall after each wave.</summary>
    WaveEndTreeChop = 36,

    /// <summary>coinAmount for each tree.</summary>
    TreeRewardCoins = 37,

    /// <summary>At least requiredCount projectiles once no tree is left.</summary>
    NoTreesProjectileCount = 38,

    /// <summary>A flag with a single neighbour helps it twice.</summary>
    SingleTargetBannerMultiplier = 39,

    /// <summary>Each threshold of kills by its neighbours makes a flag's aura stronger by damagePercent or attackSpeedPercent.</summary>
    AuraKillStackingBonus = 40,

    /// <summary>A flag's neighbours get critDamagePercent.</summary>
    AuraTargetCritDamageBonus = 41,

    /// <summary>damagePercent of the field for each of its cells beside the road.</summary>
    FieldGeometryDamageBonus = 42,

    /// <summary>damagePercent of the field for each neighbour of requiredFaction.</summary>
    AdjacentFactionFieldDamageBonus = 43,

    /// <summary>threshold kills in the field set off an explosion of damagePercent.</summary>
    FieldKillExplosion = 44,

    /// <summary>Shots add chargeAmount; damagePercent from threshold on, until the wave ends.</summary>
    ShotChargeWaveDamageBonus = 45,

    /// <summary>xpAmount for each perk of the weapon that is taken.</summary>
    PerkTakenXpBonus = 46,

    /// <summary>threshold kills cast the active ability for free.</summary>
    AbilityChargeCast = 47,

    /// <summary>Any cast gives attackSpeedPercent for durationSeconds.</summary>
    AbilityCastAttackSpeedBuff = 48,

    /// <summary>The ability's area adds chargeAmount of slow.</summary>
    AbilityAreaSlow = 49,

    /// <summary>damagePercent for each puddle on the road.</summary>
    PuddleCountDamageBonus = 50,

    /// <summary>A puddle flies to the road every durationSeconds.</summary>
    TimedPuddleProjectile = 51,

    /// <summary>Killed bosses leave a puddle of damagePercent that stays.</summary>
    BossKillPersistentPuddle = 52,

    /// <summary>xpAmount after each wave.</summary>
    WaveEndXpBonus = 53,

    /// <summary>Has no rule; the content check reports it.</summary>
    BaseHpThresholdDamageBonus = 54,

    /// <summary>attackSpeedPercent while the base has at most threshold percent of its hit points.</summary>
    BaseHpThresholdAttackSpeedBonus = 55,

    /// <summary>critChancePercent while the base has at most threshold percent of its hit points.</summary>
    BaseHpThresholdCritChanceBonus = 56,

    /// <summary>A flag gives its aura once more at damagePercent of its strength.</summary>
    AuraEffectPercentBonus = 57,

    /// <summary>Raises the coins that come with each wave by damagePercent.</summary>
    WaveRewardPercentBonus = 58,

    /// <summary>The wave pushes enemies back by radius.</summary>
    VerticalWavePushback = 59,

    /// <summary>The ability's wave deals damagePercent more damage up to radius beyond the first enemy it hits.</summary>
    FirefighterAbilityInitialWaveDamageBonus = 60,

    /// <summary>The wave adds chargeAmount of corrosion for each Chemist and Mutant on the board.</summary>
    FirefighterWaveCorrosionPerChemistOrMutant = 61,
}
