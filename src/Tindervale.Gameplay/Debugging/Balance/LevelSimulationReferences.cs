/*
 * Plain values that describe the outcome of a recorded run, with the tolerances for comparing
 * another run against it. The level result holds totals and points to notable waves by key, while
 * a wave result holds its own totals, a breakdown by damage source and a list of single hits.
 * Nothing here calculates or checks that these levels of detail agree, so whoever fills them must
 * keep them consistent. LevelSimulationPresetSO stores the level result and the list of wave
 * results.
 */
namespace Tindervale.Gameplay.Debugging.Balance;

/// <summary>How far a new run may differ from the reference, in percent.</summary>
public sealed class LevelSimulationReferenceSettings
{
    /// <summary>
    /// Whole percents, so 5 means 5%. DebugText.Percent expects fractions and would print this
    /// value as "500%".
    /// </summary>
    public float strictPathTolerancePercent = 5f;
    public float warningDamageTolerancePercent = 10f;
    public float warningHitsTolerancePercent = 20f;
}

/// <summary>The result of the whole level.</summary>
public sealed class LevelSimulationLevelReference
{
    /// <summary>
    /// False in a new object, which is also what ClearReferences leaves behind. It tells an empty
    /// reference from a run whose totals really are zero.
    /// </summary>
    public bool hasReference;
    public string recordedAtUtc = "";
    public int runnerTimeScale;
    public bool useSeed;
    public int simulationSeed;
    public string result = "";
    public int requestedWaveCount;
    public int completedWaveCount;
    public int failedWaveCount;
    public int enemiesSpawned;
    public int enemiesKilled;
    public int enemiesReachedBase;
    public int totalAppliedDamage;
    public int totalCriticalBonusDamage;
    public int instantKillCount;
    public int totalInstantKillBonusDamage;
    /// <summary>
    /// Names a wave by its key, with the figure for it in the next field; the two must be set
    /// together. The three pairs that follow work the same way.
    /// </summary>
    public string maxPathWaveKey = "";
    public float maxPathWavePercent;
    public string p90MaxPathWaveKey = "";
    public float p90MaxPathPercent;
    public string lowestBaseHpWaveKey = "";
    public float lowestBaseHpAfter;
    public string maxOverkillWaveKey = "";
    public int maxOverkillDamage;
}

public sealed class LevelSimulationWaveReference
{
    /// <summary>
    /// The identity of the result within a preset. UpsertWaveReference ignores a result whose key
    /// is blank, and replaces a stored one whose key differs at most in case.
    /// </summary>
    public string waveKey = "";
    public string recordedAtUtc = "";
    public int runnerTimeScale;
    public bool useSeed;
    public int simulationSeed;
    public string result = "";
    public float baseHpBefore;
    public float baseHpAfter;
    public int enemiesSpawned;
    public int enemiesKilled;
    public int enemiesReachedBase;
    public float maxEnemyPathProgressPercent;
    public float medianDeathProgressPercent;
    public float medianMaxProgressPercent;
    public float p90MaxProgressPercent;
    public int damageHitCount;
    public int criticalHitCount;
    /// <summary>
    /// DamageTraceLog counts under this name just the hits that report a critical roll, whether it
    /// succeeded or not. Ten hits of which four report a roll and one is critical give 1 of 4
    /// there, not 1 of 10.
    /// </summary>
    public int knownCriticalRollCount;
    public int totalBaseDamage;
    public int totalResolvedDamage;
    public int totalAppliedDamage;
    public int totalOverkillDamage;
    public int totalDefenseReducedDamage;
    public int totalCriticalBonusDamage;
    public int instantKillCount;
    public int totalInstantKillBonusDamage;
    public int damageSourceCount;
    public List<LevelSimulationDamageSourceReference> damageSources = [];
    public List<LevelSimulationDamageEventReference> damageEvents = [];
}

/// <summary>What one source of damage did in a wave.</summary>
public sealed class LevelSimulationDamageSourceReference
{
    public string sourceKey = "";
    public string sourceId = "";
    public string sourceWeaponId = "";
    public string sourceWeaponRuntimeId = "";
    public int sourceWeaponMergeLevel;
    public string damageType = "";
    public int hitCount;
    public int killCount;
    public int criticalHitCount;
    public int knownCriticalRollCount;
    public int instantKillCount;
    public int totalBaseDamage;
    public int totalResolvedDamage;
    public int totalAppliedDamage;
    public int totalOverkillDamage;
    public int totalDefenseReducedDamage;
    public int totalCriticalBonusDamage;
    public int totalInstantKillBonusDamage;
}

/// <summary>One hit.</summary>
public sealed class LevelSimulationDamageEventReference
{
    public int eventIndex;
    public int frameCount;
    public float elapsedSeconds;
    public string sourceKey = "";
    public string sourceId = "";
    public string sourceWeaponId = "";
    public string sourceWeaponRuntimeId = "";
    public int sourceWeaponMergeLevel;
    public string damageType = "";
    public string targetRuntimeId = "";
    public string targetUnitId = "";
    public int targetHpBefore;
    public int targetHpAfter;
    public float targetPathProgressPercent;
    public int baseDamage;
    public int resolvedDamage;
    public int appliedDamage;
    public int overkillDamage;
    public int defenseReducedDamage;
    /// <summary>
    /// Needed beside isCritical, which is false both for a roll that failed and for a hit without a
    /// known roll. DamageTraceEvent uses the same pair of flags in this way.
    /// </summary>
    public bool hasCriticalRoll;
    public bool isCritical;
    public bool isInstantKill;
    public bool killed;
}
