/*
 * Runs the flight of projectiles from spawn to reported end, reusing their records through a pool.
 * Both spawn methods build a record in Create, fill it in and pass it to Launch, which lists it
 * and raises the spawn event. Tick then steps the listed records through Fly, which picks straight
 * or homing flight, and either may mark the record finished. After that loop the finished records
 * are sorted, taken off the list and sent to ReportFinish, at once or through the scheduler. A
 * reported record waits for the next Tick before Create can hand it out again, so Tick must keep
 * running for the pool to refill.
 */
using System.Numerics;
using Tindervale.Engine.Core;

namespace Tindervale.Gameplay.Combat.Projectiles;

/// <summary>
/// All flying projectiles of a run. It moves them and says when and why each one ends; what they do to their targets is for
/// the listeners. Ends are reported in the order in which they came inside the frame.
/// </summary>
public sealed class ProjectileService
{
    /// <summary>
    /// At a step of 0.1 seconds this allows a turn of 24 degrees.
    /// </summary>
    private const float SoftHomingTurnRateDegreesPerSecond = 240f;
    private const float ShortestFlight = 0.01f;
    private const float ShortestLifetime = 0.01f;
    private const float ShortestMaxDistance = 0.01f;
    private const float SlowestSpeed = 0.0001f;
    private const float SmallestLength = 0.0001f;
    /// <summary>
    /// Compared with squared lengths, so it stands for a length of 0.01, while SmallestLength is
    /// compared with a plain length.
    /// </summary>
    private const float SmallestSquaredLength = 0.0001f;
    /// <summary>
    /// Any value below 0 means that no partial frame was given; 0 itself is a valid partial frame.
    /// </summary>
    private const float NoInitialSimulationDelta = -1f;

    private static readonly Comparison<ProjectileRuntime> s_byFinish = CompareFinishes;

    private readonly CombatSubTickScheduler? _subTickScheduler;
    private readonly List<ProjectileRuntime> _projectiles = [];
    /// <summary>
    /// Holds the ends of the current tick between the flight loop and the reports. Clear empties it
    /// too, so that a tick it interrupts does not report them again.
    /// </summary>
    private readonly List<ProjectileRuntime> _completedProjectiles = [];

    // PERF: battles fire hundreds of shots a minute, so records are pooled. One rests until the next tick after its end was
    // reported, in case a listener still looks at it.
    private readonly List<ProjectileRuntime> _reportedProjectiles = [];
    private readonly Stack<ProjectileRuntime> _spareProjectiles = new();
    /// <summary>
    /// One delegate shared by all records; a record's Replay calls it when the scheduler plays the
    /// end back.
    /// </summary>
    private readonly Action<ProjectileRuntime> _reportFinish;

    /// <summary>
    /// Clear does not reset it, so shots fired afterwards still get new runtime ids.
    /// </summary>
    private int _runtimeCounter;

    /// <param name="subTickScheduler">Without one, ends are reported at once.</param>
    public ProjectileService(CombatSubTickScheduler? subTickScheduler)
    {
        _subTickScheduler = subTickScheduler;
        _reportFinish = ReportFinish;
    }

    /// <summary>
    /// Raised inside the spawn call, so handlers see the record before the caller gets it back.
    /// </summary>
    public event Action<ProjectileRuntime>? OnProjectileSpawned;

    /// <summary>Raised after every step of a projectile, with its start and end.</summary>
    public event Action<ProjectileRuntime, Vector3, Vector3>? OnProjectileMoved;

    /// <summary>
    /// For ends found by Tick the projectile has already left Projectiles; during Clear it is still
    /// listed.
    /// </summary>
    public event Action<ProjectileRuntime>? OnProjectileFinished;

    /// <summary>The flying projectiles, in the order in which they were fired.</summary>
    public IReadOnlyList<ProjectileRuntime> Projectiles => _projectiles;

    /// <param name="initialSimulationDeltaSeconds">
    /// What is left to fly of the frame in which it is fired: 0 lets it rest in that frame, below 0 is the whole frame.
    /// </param>
    public ProjectileRuntime SpawnProjectile(
        string? sourceWeaponRuntimeId,
        string? weaponId,
        Vector3 startPosition,
        string? targetEnemyRuntimeId,
        string? plannedImpactEnemyRuntimeId,
        ProjectileDamageSourceKind damageSourceKind,
        int baseDamage,
        int damage,
        bool isCritical,
        bool usePerkHitFx,
        bool usesAbilityInstantKillOverride,
        bool continueToLastTargetPositionOnTargetLost,
        Vector3 targetPosition,
        float speed,
        float lifetime,
        float maxDistance,
        ProjectilePayloadType payloadType = ProjectilePayloadType.Damage,
        int effectChargesOverride = ProjectileRuntime.NoEffectChargesOverride,
        bool useSkillVisuals = false,
        int remainingPerkBounceCount = 0,
        bool isPerkBounceProjectile = false,
        int remainingDirectionalContinuationCount = 0,
        float directionalContinuationChanceRemainder = 0f,
        bool usesContactDamage = false,
        float initialSimulationDeltaSeconds = NoInitialSimulationDelta,
        float contactDamageRadius = ProjectileRuntime.NoRadius,
        bool useMasteryPoisonVisuals = false,
        bool useActiveAbilityHitVfx = false,
        float initialDamageDeltaY = 0f,
        float initialDamageMultiplier = 1f,
        bool useFirefighterCorrosionVisuals = false)
    {
        var projectile = Create(startPosition, targetPosition, speed, lifetime, maxDistance);
        projectile.OwnerType = ProjectileOwnerType.Weapon;
        projectile.PayloadType = payloadType;
        projectile.SourceWeaponRuntimeId = sourceWeaponRuntimeId;
        projectile.WeaponId = weaponId;
        projectile.TargetEnemyRuntimeId = targetEnemyRuntimeId;
        projectile.PlannedImpactEnemyRuntimeId = plannedImpactEnemyRuntimeId;
        projectile.DamageSourceKind = damageSourceKind;
        projectile.BaseDamage = Math.Max(0, baseDamage);
        projectile.Damage = Math.Max(0, damage);
        projectile.IsCritical = isCritical;
        projectile.UsePerkHitFx = usePerkHitFx;
        projectile.UsesAbilityInstantKillOverride = usesAbilityInstantKillOverride;
        projectile.ContinueToLastTargetPositionOnTargetLost = continueToLastTargetPositionOnTargetLost;
        projectile.EffectChargesOverride = effectChargesOverride;
        projectile.UseSkillVisuals = useSkillVisuals;
        // A request for 5 bounces is cut to 3, and a negative one to 0.
        projectile.RemainingPerkBounceCount = Math.Clamp(remainingPerkBounceCount, 0, ProjectileRuntime.MaxBounces);
        projectile.IsPerkBounceProjectile = isPerkBounceProjectile;
        projectile.RemainingDirectionalContinuationCount =
            Math.Clamp(remainingDirectionalContinuationCount, 0, ProjectileRuntime.MaxContinuations);
        projectile.DirectionalContinuationChanceRemainder = Numbers.Clamp01(directionalContinuationChanceRemainder);
        projectile.UsesContactDamage = usesContactDamage;
        projectile.ContactDamageRadius = contactDamageRadius;
        projectile.UseMasteryPoisonVisuals = useMasteryPoisonVisuals;
        projectile.UseActiveAbilityHitVfx = useActiveAbilityHitVfx;
        projectile.UseFirefighterCorrosionVisuals = useFirefighterCorrosionVisuals;
        // Keeps the first aim, because Direction changes while the projectile flies.
        projectile.LaunchDirection = projectile.Direction;
        projectile.InitialDamageDeltaY = MathF.Max(0f, initialDamageDeltaY);
        projectile.InitialDamageMultiplier = MathF.Max(1f, initialDamageMultiplier);
        // The bonus needs both a multiplier above 1 and a height above 0. Infinity keeps every
        // height in range until SetInitialDamageEndWorldYFromFirstHit fixes the end: a first hit
        // at 5 with a delta of 2 gives 7.
        projectile.InitialDamageEndWorldY = initialDamageMultiplier > 1f && initialDamageDeltaY > 0f
            ? float.PositiveInfinity
            : float.NegativeInfinity;
        projectile.HasInitialSimulationDeltaSeconds = initialSimulationDeltaSeconds >= 0f;
        projectile.InitialSimulationDeltaSeconds = MathF.Max(0f, initialSimulationDeltaSeconds);
        // Soft homing and the impact radius are not parameters here, so they keep the values from
        // Renew unless set on the record.
        return Launch(projectile);
    }

    /// <summary>A boss throws something at a weapon.</summary>
    public ProjectileRuntime SpawnBossDisableWeaponProjectile(
        string? sourceEnemyRuntimeId, string? sourceEnemyUnitId, string? targetWeaponRuntimeId, Vector3 startPosition,
        Vector3 targetPosition, float stunDuration, float speed, float lifetime, float maxDistance)
    {
        var projectile = Create(startPosition, targetPosition, speed, lifetime, maxDistance);
        projectile.OwnerType = ProjectileOwnerType.Enemy;
        projectile.PayloadType = ProjectilePayloadType.BossDisableWeapon;
        projectile.SourceEnemyRuntimeId = sourceEnemyRuntimeId;
        projectile.SourceEnemyUnitId = sourceEnemyUnitId;
        projectile.TargetWeaponRuntimeId = targetWeaponRuntimeId;
        projectile.DisableWeaponStunDuration = MathF.Max(0f, stunDuration);
        // There is no enemy id to look up, so TryGetTarget fails on every step. Without this flag
        // the first moving step would end the straight flight as TargetLost; with it, the
        // projectile flies to the position given at launch.
        projectile.ContinueToLastTargetPositionOnTargetLost = true;
        return Launch(projectile);
    }

    /// <summary>
    /// Without a predictor, homing projectiles steer to where the target is now.
    /// </summary>
    public void Tick(float deltaTime, ProjectileTargetPositionResolver? targetPositionResolver) =>
        Tick(deltaTime, targetPositionResolver, null);

    public void Tick(
        float deltaTime, ProjectileTargetPositionResolver? targetPositionResolver,
        ProjectilePredictedTargetPositionResolver? predictedTargetPositionResolver)
    {
        deltaTime = MathF.Max(0f, deltaTime);
        // Only records reported before this tick go back to the pool. One that ends during this
        // tick cannot be reused by a shot fired in the same tick.
        foreach (var projectile in _reportedProjectiles) _spareProjectiles.Push(projectile);
        _reportedProjectiles.Clear();
        _completedProjectiles.Clear();

        // What a projectile's step fires flies in this frame too.
        for (var i = 0; i < _projectiles.Count; i++)
        {
            var projectile = _projectiles[i];
            var seconds = deltaTime;
            var frameOffset = 0f;
            if (projectile.HasInitialSimulationDeltaSeconds)
            {
                seconds = projectile.InitialSimulationDeltaSeconds;
                // The offset places the shorter flight at the end of the frame: with 0.03 seconds
                // left of a 0.1 second frame, the flight starts at 0.07.
                frameOffset = deltaTime - seconds;
                // The partial frame counts once; later ticks fly the full delta.
                projectile.HasInitialSimulationDeltaSeconds = false;
                projectile.InitialSimulationDeltaSeconds = 0f;
            }

            Fly(projectile, seconds, frameOffset, targetPositionResolver, predictedTargetPositionResolver);

            // A handler of the move event may have cleared all flights, and those are reported already.
            if (projectile is { HasFinished: true, FinishReason: not ProjectileFinishReason.Cleared })
                _completedProjectiles.Add(projectile);
        }

        if (_completedProjectiles.Count == 0) return;
        _completedProjectiles.Sort(s_byFinish);
        // Finished records leave before any report, so handlers that read Projectiles do not find
        // them there. The others keep their firing order.
        _projectiles.RemoveAll(static projectile => projectile.HasFinished);
        for (var i = 0; i < _completedProjectiles.Count; i++)
        {
            var projectile = _completedProjectiles[i];
            // The flight loop is over by now, so a shot fired by a finish handler first moves in
            // the next tick.
            if (_subTickScheduler is null) ReportFinish(projectile);
            else
            {
                // Until its Replay reports it, the record is not in the pool and cannot be given
                // to another shot.
                _subTickScheduler.Schedule(
                    projectile.FinishFrameOffsetSeconds, CombatSubTickScheduler.ProjectileFinishPriority, projectile);
            }
        }
    }

    /// <summary>Ends all flights at once, the latest first.</summary>
    public void Clear()
    {
        for (var i = _projectiles.Count - 1; i >= 0; i--)
        {
            // A projectile that already ended in the tick now running keeps its first reason, such
            // as Impact, and is reported here instead of by that tick.
            Finish(_projectiles[i], ProjectileFinishReason.Cleared);
            ReportFinish(_projectiles[i]);
        }

        _projectiles.Clear();
        _completedProjectiles.Clear();
    }

    private static int CompareFinishes(ProjectileRuntime a, ProjectileRuntime b)
    {
        // List.Sort does not keep equal items in order, so equal times need the id comparison for
        // a repeatable result.
        var order = a.FinishSortTime.CompareTo(b.FinishSortTime);
        return order != 0 ? order : a.CompareFinishId(b);
    }

    private static void Finish(
        ProjectileRuntime projectile, ProjectileFinishReason reason, float sortTime = 0f, float frameOffsetSeconds = 0f)
    {
        // The first reason wins. If a move handler clears all flights, the Impact or
        // MaxDistanceReached that follows the event changes nothing.
        if (projectile.HasFinished) return;
        projectile.HasFinished = true;
        projectile.FinishReason = reason;
        projectile.FinishSortTime = sortTime;
        projectile.FinishFrameOffsetSeconds = frameOffsetSeconds;
    }

    /// <summary>
    /// Turns a vector by at most the given angle and keeps its length. The first vector must not be
    /// zero and the second must be a unit vector. From (0, 1, 0) towards (1, 0, 0) with a limit of
    /// 24 degrees, the result is about (0.41, 0.91, 0).
    /// </summary>
    private static Vector3 RotateTowards(Vector3 from, Vector3 to, float maxRadians)
    {
        var length = from.Length();
        from /= length;
        // Rounding can push the dot product just past 1, and Acos would then return NaN.
        var cosine = Math.Clamp(Vector3.Dot(from, to), -1f, 1f);
        var angle = MathF.Acos(cosine);
        // A target within the limit is taken exactly, so the turn never swings past it.
        if (angle <= maxRadians) return to * length;

        // Towards the exact opposite every way round is as short; the battle lies in the plane, so it turns in that.
        var side = to - from * cosine;
        // This is the part of the wanted direction at right angles to the current one. It shrinks
        // to zero for opposite vectors, and normalizing zero would give NaN.
        side = side.LengthSquared() > SmallestSquaredLength * SmallestSquaredLength
            ? Vector3.Normalize(side)
            : new Vector3(-from.Y, from.X, 0f);
        return (from * MathF.Cos(maxRadians) + side * MathF.Sin(maxRadians)) * length;
    }

    private ProjectileRuntime Create(Vector3 start, Vector3 target, float speed, float lifetime, float maxDistance)
    {
        if (!_spareProjectiles.TryPop(out var projectile)) projectile = new ProjectileRuntime(_reportFinish);
        // Renew has to run before the assignments below, since it resets every one of them. The
        // number is raised first, so the first id ends in 1.
        projectile.Renew(++_runtimeCounter);
        var way = target - start;
        var distance = way.Length();
        projectile.StartPosition = projectile.Position = start;
        projectile.TargetPosition = target;
        // With start and target no more than 0.01 apart there is no usable direction, so the
        // projectile points up.
        projectile.Direction = way.LengthSquared() <= SmallestSquaredLength ? Vector3.UnitY : way / distance;
        projectile.Speed = MathF.Max(0f, speed);
        // The lower bound keeps a new projectile alive through a step of zero seconds.
        projectile.RemainingLifetime = MathF.Max(ShortestLifetime, lifetime);
        projectile.MaxDistance = MathF.Max(ShortestMaxDistance, maxDistance);
        projectile.InitialTargetDistance = distance;
        // A distance of 6 at speed 12 gives 0.5 seconds. At speed 0 the shortest flight is only a
        // filler: Fly returns before it is read, and the lifetime ends the projectile.
        projectile.ExpectedFlightDuration =
            projectile.Speed > SlowestSpeed ? MathF.Max(ShortestFlight, distance / projectile.Speed) : ShortestFlight;
        return projectile;
    }

    private ProjectileRuntime Launch(ProjectileRuntime projectile)
    {
        // Listed before the event, so a handler finds it in Projectiles. When this happens during
        // Tick's loop, the same loop reaches it.
        _projectiles.Add(projectile);
        OnProjectileSpawned?.Invoke(projectile);
        return projectile;
    }

    private void ReportFinish(ProjectileRuntime projectile)
    {
        // Only Tick empties this list, so a shot fired by a handler below cannot take over the
        // record being reported.
        _reportedProjectiles.Add(projectile);
        OnProjectileFinished?.Invoke(projectile);
    }

    private void Fly(
        ProjectileRuntime projectile, float seconds, float frameOffset, ProjectileTargetPositionResolver? getTarget,
        ProjectilePredictedTargetPositionResolver? predictTarget)
    {
        if (projectile.HasFinished) return;
        var elapsedBefore = projectile.ElapsedTime;
        projectile.RemainingLifetime -= seconds;
        projectile.ElapsedTime += seconds;
        // Lifetime is checked before movement, so a projectile that runs out ends where the step
        // began, without a move event.
        if (projectile.RemainingLifetime <= 0f)
        {
            Finish(projectile, ProjectileFinishReason.LifetimeExpired);
            return;
        }

        var step = projectile.Speed * seconds;
        // A resting projectile does not look up its target, so it cannot lose it in this step.
        if (step <= 0f) return;
        if (projectile.IsSoftHomingEnabled)
            FlyHoming(projectile, seconds, step, elapsedBefore, frameOffset, getTarget, predictTarget);
        else FlyStraight(projectile, seconds, step, elapsedBefore, frameOffset, getTarget);
    }

    /// <summary>
    /// Moves a projectile towards where its target is now, but it arrives exactly when the flight time is over that was fixed at its start.
    /// </summary>
    private void FlyStraight(
        ProjectileRuntime projectile, float seconds, float step, float elapsedBefore, float frameOffset,
        ProjectileTargetPositionResolver? getTarget)
    {
        // Storing each found position keeps the last known one ready for when the target is gone.
        if (TryGetTarget(projectile, getTarget, out var target)) projectile.TargetPosition = target;
        else if (!projectile.ContinueToLastTargetPositionOnTargetLost)
        {
            Finish(projectile, ProjectileFinishReason.TargetLost);
            return;
        }

        // After a failed lookup the local value is not usable, so the target is read back from the
        // record.
        target = projectile.TargetPosition;
        if (projectile.ElapsedTime >= projectile.ExpectedFlightDuration)
        {
            Arrive(projectile, target);
            // At speed 10 over a distance of 5 the flight takes 0.5 seconds. With frames of 0.2 it
            // arrives in the third, after 0.4 seconds have passed, so the end lies 0.1 into that
            // frame.
            Finish(
                projectile, ProjectileFinishReason.Impact, projectile.ExpectedFlightDuration,
                MathF.Max(0f, projectile.ExpectedFlightDuration - elapsedBefore) + frameOffset);
            return;
        }

        projectile.Direction = Numbers.Normalize(target - projectile.Position);
        Move(projectile, step, seconds + frameOffset);
    }

    private void FlyHoming(
        ProjectileRuntime projectile, float seconds, float step, float elapsedBefore, float frameOffset,
        ProjectileTargetPositionResolver? getTarget, ProjectilePredictedTargetPositionResolver? predictTarget)
    {
        if (!TryGetHomingTarget(projectile, getTarget, predictTarget, out var target))
        {
            Finish(projectile, ProjectileFinishReason.TargetLost);
            return;
        }

        var way = target - projectile.Position;
        var distance = way.Length();
        // Homing arrives by distance, not by the expected flight time, because the curve and the
        // target's movement change how long the way is.
        if (step >= distance)
        {
            // Only the part of the step that was needed counts: 0.6 left at speed 10 takes 0.06
            // seconds of a 0.1 second step. The speed check avoids dividing by almost zero.
            var flight = projectile.Speed > SlowestSpeed ? MathF.Min(seconds, distance / projectile.Speed) : 0f;
            Arrive(projectile, target);
            Finish(projectile, ProjectileFinishReason.Impact, elapsedBefore + flight, flight + frameOffset);
            return;
        }

        var wanted = way.LengthSquared() <= SmallestSquaredLength ? projectile.Direction : way / distance;
        // A projectile without a direction takes the wanted one at once, with no turn limit.
        var current = projectile.Direction.LengthSquared() <= SmallestSquaredLength ? wanted : projectile.Direction;
        // RotateTowards divides by the length of the current direction, so a zero vector must not
        // reach it.
        if (current.LengthSquared() > SmallestSquaredLength)
            current = RotateTowards(current, wanted, float.DegreesToRadians(SoftHomingTurnRateDegreesPerSecond) * seconds);
        projectile.Direction = Numbers.Normalize(current);
        Move(projectile, step, seconds + frameOffset);
    }

    private void Arrive(ProjectileRuntime projectile, Vector3 target)
    {
        var start = projectile.Position;
        var way = target - start;
        var distance = way.Length();
        // When it is already at the target, the projectile keeps its old direction instead of
        // dividing by almost zero.
        if (distance > SmallestLength) projectile.Direction = way / distance;
        projectile.Position = target;
        projectile.TravelDistance += distance;
        // Raised before the caller marks the impact, so move handlers still see the projectile as
        // flying.
        OnProjectileMoved?.Invoke(projectile, start, target);
    }

    private void Move(ProjectileRuntime projectile, float step, float frameOffset)
    {
        var start = projectile.Position;
        projectile.Position += projectile.Direction * step;
        projectile.TravelDistance += step;
        OnProjectileMoved?.Invoke(projectile, start, projectile.Position);
        // Checked after the whole step, so the flight can pass the limit: with a maximum of 10 and
        // steps of 4 it ends at 12.
        if (projectile.TravelDistance >= projectile.MaxDistance)
            Finish(projectile, ProjectileFinishReason.MaxDistanceReached, projectile.ElapsedTime, frameOffset);
    }

    private static bool TryGetTarget(
        ProjectileRuntime projectile, ProjectileTargetPositionResolver? getTarget, out Vector3 target)
    {
        target = default;
        return getTarget is not null && !string.IsNullOrEmpty(projectile.TargetEnemyRuntimeId)
            && getTarget(projectile.TargetEnemyRuntimeId, out target);
    }

    private static bool TryGetHomingTarget(
        ProjectileRuntime projectile, ProjectileTargetPositionResolver? getTarget,
        ProjectilePredictedTargetPositionResolver? predictTarget, out Vector3 target)
    {
        // The prediction comes first, and the target's present position is used only if that
        // fails. Either one is remembered for a later loss of the target.
        if ((predictTarget is not null && predictTarget(projectile, out target)) || TryGetTarget(projectile, getTarget, out target))
        {
            projectile.PredictedTargetPosition = projectile.LastValidPredictedTargetPosition = target;
            projectile.HasLastValidPredictedTargetPosition = true;
            return true;
        }

        if (!projectile.ContinueToLastTargetPositionOnTargetLost) return false;
        // Homing does not update TargetPosition, so if no position was ever found this falls back
        // to the aim from the launch.
        target = projectile.HasLastValidPredictedTargetPosition
            ? projectile.LastValidPredictedTargetPosition
            : projectile.TargetPosition;
        projectile.PredictedTargetPosition = target;
        return true;
    }
}
