/*
 * Freezes a hit as plain values and writes them as one line of text. The constructor copies from
 * the hit, its target and the source weapon, because those runtime objects may change before the
 * text is built. DamageTraceLog.Keep then adds the index and the time, and its BuildText calls
 * AppendTo for each kept hit.
 */
using System.Text;
using Tindervale.Engine.Core;
using Tindervale.Gameplay.Battle.Enemies;
using Tindervale.Gameplay.Combat;

namespace Tindervale.Gameplay.Debugging.DamageTrace;

/// <summary>One hit with the state of its target and of the weapon it came from.</summary>
public struct DamageTraceEvent
{
    private const string Unknown = "unknown";
    private const int ShortIdLength = 4;

    /// <summary>
    /// Not set by the constructor; DamageTraceLog.Keep fills it in, as it does elapsedSeconds.
    /// </summary>
    public int eventIndex;
    public int frameCount;
    public float elapsedSeconds;
    /// <summary>
    /// The texts may be null, since a hit can lack a target or a known source; AppendTo then writes
    /// "unknown", or "?" for a runtime id.
    /// </summary>
    public string? sourceWeaponId;
    public string? sourceRuntimeId;
    public int sourceTier;
    public string? damageType;
    public string? targetUnitId;
    public string? targetRuntimeId;
    public int targetHpBefore;
    public int targetHpAfter;
    public int targetMaxHp;
    public float targetPathDistance;
    public float targetDistanceInCells;
    public float targetDefensePercent;
    public int targetPoisonCharges;
    public int targetSlowCharges;
    public float targetSlowPercent;
    public int targetElectrifiedCharges;
    public int targetCorrosionCharges;
    public bool targetIsStunned;
    public int baseDamage;
    public int resolvedDamage;
    public int appliedDamage;
    public int overkillDamage;
    public float electrifiedMultiplier;
    public float defenseMultiplier;
    public float effectiveDefensePercent;
    public bool hasCriticalRoll;
    public bool isCritical;
    public int nonCriticalBaseDamage;
    public bool isInstantKill;
    public int instantKillNormalDamage;
    public bool killed;
    public int sourceDamage;
    public float sourceAttackInterval;
    public float sourceCritChance;
    public float sourceCritDamagePercent;
    public string? sourceMasterySummary;

    /// <summary>
    /// Target and weapon are both optional. Fields that are read from a missing one keep their
    /// defaults, so a line with zeros in sourceStats can mean that no weapon was passed.
    /// </summary>
    public DamageTraceEvent(in DamageAppliedData hit, WeaponRuntime? source, float distanceInCells, string masterySummary)
    {
        var context = hit.Request.DebugContext;
        frameCount = Time.Frame;
        sourceWeaponId = context.SourceWeaponId;
        sourceRuntimeId = context.SourceWeaponRuntimeId;
        // A missing merge level becomes 0 and is printed as "T0".
        sourceTier = context.SourceWeaponMergeLevel ?? 0;
        damageType = context.DamageType;
        targetHpBefore = hit.TargetHpBefore;
        // Worked out from the hit rather than read from the target. With 30 HP before, 50 applied
        // gives 0 and not -20, and a negative amount leaves 30.
        targetHpAfter = Math.Max(0, hit.TargetHpBefore - Math.Max(0, hit.AppliedDamage));
        targetDistanceInCells = distanceInCells;
        baseDamage = Math.Max(0, hit.Request.BaseDamage);
        resolvedDamage = Math.Max(0, hit.ResolvedDamage.FinalDamage);
        appliedDamage = Math.Max(0, hit.AppliedDamage);
        overkillDamage = hit.OverkillDamage;
        electrifiedMultiplier = hit.ResolvedDamage.ElectrifiedMultiplier;
        defenseMultiplier = hit.ResolvedDamage.DefenseMultiplier;
        effectiveDefensePercent = hit.ResolvedDamage.EffectiveDefensePercent;
        // Keeps the three cases of the nullable flag apart: null gives false and false, a failed
        // roll true and false, a critical hit true and true.
        hasCriticalRoll = context.IsCritical is not null;
        isCritical = context.IsCritical ?? false;
        // Zero stands for "not given", and AppendTo leaves the figure out in that case.
        nonCriticalBaseDamage = context.NonCriticalBaseDamage ?? 0;
        isInstantKill = context.IsInstantKill;
        instantKillNormalDamage = context.InstantKillNormalDamage ?? 0;
        killed = hit.Killed;
        sourceMasterySummary = masterySummary;
        if (hit.Request.Target is { } target) ReadTarget(target);
        // The weapon's stats come last because of this return; anything placed after it is skipped
        // for hits without a weapon.
        if (source is null) return;
        sourceDamage = source.EffectiveStats.damage;
        sourceAttackInterval = source.EffectiveStats.attackInterval;
        sourceCritChance = source.EffectiveStats.critChance;
        sourceCritDamagePercent = source.EffectiveStats.critDamagePercent;
    }

    /// <summary>Writes the hit as one line.</summary>
    public readonly void AppendTo(StringBuilder text)
    {
        // Parts that hold bare integers go through Invariant, so the text doesn't depend on the
        // machine's culture. The other parts need no such care, as they hold only strings and
        // values that DebugText has already formatted. A new number must follow one of the two
        // ways.
        text.Append(FormattableString.Invariant($"#{eventIndex} frame={frameCount} t={DebugText.Number(elapsedSeconds)}"))
            .Append(FormattableString.Invariant($" source={DebugText.Or(sourceWeaponId, Unknown)}-T{sourceTier}({ShortId(sourceRuntimeId)})"))
            .Append($" type={DebugText.Or(damageType, Unknown)} target={DebugText.Or(targetUnitId, Unknown)}({ShortId(targetRuntimeId)})")
            .Append(FormattableString.Invariant($" hp={targetHpBefore}->{targetHpAfter}/{targetMaxHp}"))
            .Append(FormattableString.Invariant($" damage={baseDamage}->{resolvedDamage} applied={appliedDamage}"));
        // Optional parts are written only when they say something, so a reader of the text must
        // find values by name and not by position.
        if (overkillDamage > 0) text.Append(FormattableString.Invariant($" overkill={overkillDamage}"));
        text.Append($" mult[electrified={DebugText.Number(electrifiedMultiplier)},defense={DebugText.Number(defenseMultiplier)}")
            .Append($",effectiveDefense={DebugText.Percent(effectiveDefensePercent)}]")
            .Append(" crit=").Append(hasCriticalRoll ? DebugText.Flag(isCritical) : Unknown);
        if (nonCriticalBaseDamage > 0) text.Append(FormattableString.Invariant($"(nonCritBase={nonCriticalBaseDamage})"));
        // DebugText.Percent takes fractions: a defense of 0.25 reads "25%", and a negative one
        // reads "0%", which hides that it was below zero.
        text.Append($" targetState[path={DebugText.Number(targetPathDistance)},gridDistance={DebugText.Number(targetDistanceInCells)}")
            .Append(FormattableString.Invariant($",def={DebugText.Percent(targetDefensePercent)},poison={targetPoisonCharges}"))
            .Append(FormattableString.Invariant($",slow={targetSlowCharges}/{DebugText.Percent(targetSlowPercent)}"))
            .Append(FormattableString.Invariant($",electrified={targetElectrifiedCharges},corrosion={targetCorrosionCharges}"))
            .Append($",stunned={DebugText.Flag(targetIsStunned)}]")
            .Append(FormattableString.Invariant($" sourceStats[dmg={sourceDamage},atkInterval={DebugText.Number(sourceAttackInterval)}"))
            .Append($",crit={DebugText.Percent(sourceCritChance)},critDmg={DebugText.Percent(sourceCritDamagePercent)}]")
            .Append($" mastery[{sourceMasterySummary}]");
        if (isInstantKill) text.Append(FormattableString.Invariant($" instantKill(normal={instantKillNormalDamage})"));
        if (killed) text.Append(" KILL");
        // The line ends itself, because BuildText puts nothing between hits.
        text.Append('\n');
    }

    /// <summary>
    /// Keeps the last four characters: "weapon-00a7" becomes "00a7", while "a7" stays whole. Two
    /// ids with the same ending look alike in the text.
    /// </summary>
    private static string ShortId(string? id) =>
        string.IsNullOrWhiteSpace(id) ? "?" : id.Length <= ShortIdLength ? id : id[^ShortIdLength..];

    /// <summary>
    /// Reads the target as it is at the moment of construction, so the event must be created when
    /// the hit is reported and not later.
    /// </summary>
    private void ReadTarget(EnemyRuntime target)
    {
        targetUnitId = target.UnitId;
        targetRuntimeId = target.RuntimeId;
        targetMaxHp = target.MaxHp;
        targetPathDistance = target.PathDistance;
        targetDefensePercent = target.CurrentDefensePercent;
        targetPoisonCharges = target.PoisonCharges;
        targetSlowCharges = target.SlowCharges;
        targetSlowPercent = target.SlowPercent;
        targetElectrifiedCharges = target.ElectrifiedCharges;
        targetCorrosionCharges = target.CorrosionCharges;
        targetIsStunned = target.IsStunned;
    }
}
