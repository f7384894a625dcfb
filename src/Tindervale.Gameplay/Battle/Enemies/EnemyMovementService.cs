/*
 * Checks a level's path, turns its cells into points and moves enemies along them. An enemy's
 * place is stored on the enemy itself as segment, progress, distance and position; these four
 * describe one spot and must change together. An Initialize method has to place an enemy before
 * Tick moves it. Tick then sends each walking enemy through WalkWithSlowDecay, which cuts the
 * frame at decay moments, and Walk, which crosses segments, reports arrival at the base and
 * updates the facing.
 */
using System.Numerics;
using Tindervale.Engine.Core;
using Tindervale.Gameplay.Core;
using Tindervale.Gameplay.Core.Levels;

namespace Tindervale.Gameplay.Battle.Enemies;

/// <summary>The road of a run and the enemies' way along it.</summary>
public sealed class EnemyMovementService
{
    /// <summary>The least sideways movement that turns an enemy.</summary>
    private const float FacingEpsilon = 0.001f;

    /// <summary>
    /// One cell outside for the entry, at least one on the field, and one outside for the exit.
    /// </summary>
    private const int FewestPathCells = 3;

    // Neighbouring points lie exactly one cell apart, so a segment's length is 1 and the road's is their number.
    private readonly Vector2[] _pathPoints;

    public EnemyMovementService(LevelPathConfigData levelPathConfig)
    {
        ArgumentNullException.ThrowIfNull(levelPathConfig);
        // Must come before the points are built: the rest of the class depends on steps of length
        // 1 and on at least two segments.
        Validate(levelPathConfig);
        LevelPathConfig = levelPathConfig;
        _pathPoints = Array.ConvertAll(levelPathConfig.path, GetCellCentre);
    }

    public LevelPathConfigData LevelPathConfig { get; }

    /// <summary>
    /// Also the length of the road in cells: five path cells make four segments and a distance of 4
    /// from entry to base.
    /// </summary>
    private int SegmentCount => _pathPoints.Length - 1;

    /// <summary>Puts a new enemy at the entry of the road.</summary>
    public void InitializeEnemy(EnemyRuntime enemyRuntime)
    {
        ArgumentNullException.ThrowIfNull(enemyRuntime);
        ResetForRoad(enemyRuntime);
        Place(enemyRuntime, new RoadPoint(0, 0f, 0f, _pathPoints[0]));
        enemyRuntime.FacingXSign = GetInitialFacing();
    }

    /// <summary>Puts a summoned enemy where its summoner stands.</summary>
    public void InitializeEnemyFromSource(EnemyRuntime enemyRuntime, EnemyRuntime sourceEnemyRuntime)
    {
        ArgumentNullException.ThrowIfNull(enemyRuntime);
        ArgumentNullException.ThrowIfNull(sourceEnemyRuntime);
        ResetForRoad(enemyRuntime);
        // The source's values are brought into range one by one, while its position is taken as it
        // is. The index may equal SegmentCount when the source stands at the base; Walk handles
        // that case.
        Place(enemyRuntime, new RoadPoint(
            Math.Clamp(sourceEnemyRuntime.CurrentPathIndex, 0, SegmentCount),
            Numbers.Clamp01(sourceEnemyRuntime.SegmentProgress),
            MathF.Max(0f, sourceEnemyRuntime.PathDistance),
            sourceEnemyRuntime.PathPosition));
        // A sign of 0 means that the source has no facing yet.
        enemyRuntime.FacingXSign = sourceEnemyRuntime.FacingXSign != 0 ? sourceEnemyRuntime.FacingXSign : GetInitialFacing();
    }

    /// <summary>Puts an enemy at a fraction of the road, 0 to 1.</summary>
    public void InitializeEnemyAtNormalizedPath(EnemyRuntime enemyRuntime, float normalizedPath)
    {
        ArgumentNullException.ThrowIfNull(enemyRuntime);
        ResetForRoad(enemyRuntime);
        // On a road of four segments, 0.5 becomes a distance of 2. Values outside 0 to 1 land on
        // the nearest end.
        Place(enemyRuntime, FindRoadPoint(Numbers.Clamp01(normalizedPath) * SegmentCount));
        enemyRuntime.FacingXSign = GetUpcomingHorizontalFacing(enemyRuntime.CurrentPathIndex, GetInitialFacing());
    }

    /// <summary>Moves all enemies by one frame and adds those that came to the base to the caller's list.</summary>
    public void Tick(
        float deltaTime, IReadOnlyList<EnemyRuntime?>? aliveEnemies, List<EnemyRuntime>? reachedBaseEnemies)
    {
        if (deltaTime <= 0f || aliveEnemies is null || reachedBaseEnemies is null) return;
        for (var i = 0; i < aliveEnemies.Count; i++)
        {
            // Enemies that have reached the base are skipped, so each arrival is reported only
            // once.
            if (aliveEnemies[i] is not { IsAlive: true, HasReachedBase: false } enemy) continue;
            // Slow charges wear off while an enemy stands, too. A pending first movement time is
            // not consumed here and waits until the enemy can walk.
            if (enemy.IsStunned || enemy.IsDebugImmobile)
            {
                TickSlowOfStandingEnemy(enemy, deltaTime);
                continue;
            }

            // A pending time replaces the frame's time for this one step; the two are not added.
            if (!enemy.TryConsumePendingInitialMovementDelta(out var seconds)) seconds = deltaTime;
            WalkWithSlowDecay(enemy, seconds, reachedBaseEnemies);
        }
    }

    public bool TryGetPathPositionAtNormalizedPath(float normalizedPath, out Vector2 position) =>
        TryGetPathPositionAtDistance(Numbers.Clamp01(normalizedPath) * SegmentCount, out position);

    public bool TryGetPathPositionAtDistance(float pathDistance, out Vector2 position)
    {
        // Distances beyond the road are clamped to its ends, so they give the entry or the base
        // and not a failure.
        position = FindRoadPoint(pathDistance).Position;
        return true;
    }

    /// <summary>An enemy's progress along the road: 0 at the entry, 1 at the base.</summary>
    public float GetNormalizedPathProgress(EnemyRuntime? enemyRuntime) =>
        enemyRuntime is null ? 0f : Numbers.Clamp01(enemyRuntime.PathDistance / SegmentCount);

    /// <summary>
    /// On a road of length 4, an enemy at distance 1.5 has 2.5 left.
    /// </summary>
    public float GetRemainingPathDistance(EnemyRuntime? enemyRuntime) =>
        enemyRuntime is null ? 0f : SegmentCount - Math.Clamp(enemyRuntime.PathDistance, 0f, SegmentCount);

    /// <summary>Pushes an enemy back along the road; false when that moves it nowhere.</summary>
    public bool TryMoveEnemyBackward(EnemyRuntime? enemyRuntime, float pathDistance)
    {
        // Written as a negated comparison so that NaN is refused as well as zero and negative
        // distances.
        if (enemyRuntime is not { IsAlive: true, HasReachedBase: false } || !(pathDistance > 0f)) return false;
        var oldDistance = MathF.Max(0f, enemyRuntime.PathDistance);
        var newDistance = Math.Clamp(oldDistance - pathDistance, 0f, SegmentCount);
        // An enemy already at the entry can't go further back, so the push counts as having no
        // effect.
        if (Numbers.Approximately(oldDistance, newDistance)) return false;
        // Place rewrites all four position values. The facing stays, so a pushed enemy does not
        // turn around.
        Place(enemyRuntime, FindRoadPoint(newDistance));
        return true;
    }

    private static Vector2 GetCellCentre(GridCoord cell) => new(cell.x + 0.5f, cell.y + 0.5f);

    /// <summary>Throws for a road that enemies could not walk.</summary>
    private static void Validate(LevelPathConfigData config)
    {
        if (config.size.width < 1 || config.size.height < 1)
            throw new InvalidOperationException("Level path config has invalid grid size.");
        var path = config.path;
        if (path is null || path.Length < FewestPathCells)
        {
            throw new InvalidOperationException(
                "Level path config must contain at least 3 points: outside entry, field path, outside exit.");
        }

        for (var i = 0; i < path.Length; i++)
        {
            var isEnd = i == 0 || i == path.Length - 1;
            // One comparison covers both errors: an end cell inside the grid, or a middle cell
            // outside it.
            if (config.size.Contains(path[i]) == isEnd)
            {
                throw new InvalidOperationException(isEnd
                    ? $"Level path must start and end outside grid bounds. Invalid point: {path[i]}"
                    : $"Level path middle points must stay inside grid bounds. Invalid point: {path[i]}");
            }

            // The sum of both differences must be exactly 1. A repeated cell gives 0, a diagonal
            // step 2. The long casts keep extreme coordinates from overflowing.
            if (i > 0 && Math.Abs((long)path[i].x - path[i - 1].x) + Math.Abs((long)path[i].y - path[i - 1].y) != 1)
            {
                throw new InvalidOperationException(
                    $"Level path contains non-orthogonal or non-adjacent step between {path[i - 1]} and {path[i]}");
            }
        }
    }

    /// <summary>
    /// Clears what an earlier arrival or stun left behind; with HasReachedBase still set, Tick
    /// would never move the enemy. Status charges are not touched.
    /// </summary>
    private static void ResetForRoad(EnemyRuntime enemy)
    {
        enemy.BaseAttackTimer = 0f;
        enemy.HasReachedBase = false;
        enemy.BaseDamageApplied = false;
        enemy.ClearStun();
    }

    private static void Place(EnemyRuntime enemy, RoadPoint point)
    {
        enemy.CurrentPathIndex = point.Segment;
        enemy.SegmentProgress = point.Progress;
        enemy.PathDistance = point.Distance;
        enemy.PathPosition = point.Position;
    }

    private static bool CanSlowDecay(EnemyRuntime enemy) =>
        enemy.SlowCharges > 0 && EnemyEffectChargeRules.SlowDecayIntervalSeconds > 0f
        && EnemyEffectChargeRules.SlowDecayChargesPerTick > 0;

    private static void DecaySlowOnce(EnemyRuntime enemy)
    {
        // May ask for a negative count when fewer charges are left than one step takes; the
        // enemy's setter keeps the limit.
        enemy.SetSlowCharges(enemy.SlowCharges - EnemyEffectChargeRules.SlowDecayChargesPerTick);
        if (enemy.SlowCharges > 0) enemy.SlowTickTimer = EnemyEffectChargeRules.SlowDecayIntervalSeconds;
    }

    /// <summary>A standing enemy loses slow charges at most once a frame, and the time past that moment is dropped.</summary>
    private static void TickSlowOfStandingEnemy(EnemyRuntime enemy, float deltaTime)
    {
        if (!CanSlowDecay(enemy)) return;
        // A timer that is not running gets a full interval first, so charges aren't lost at once.
        if (enemy.SlowTickTimer <= 0f) enemy.SlowTickTimer = EnemyEffectChargeRules.SlowDecayIntervalSeconds;
        enemy.SlowTickTimer -= deltaTime;
        if (enemy.SlowTickTimer <= 0f) DecaySlowOnce(enemy);
    }

    /// <summary>Walks in parts, so that each moment of slow decay inside the frame changes the speed right there.</summary>
    private void WalkWithSlowDecay(EnemyRuntime enemy, float seconds, List<EnemyRuntime> reachedBaseEnemies)
    {
        // With 0.5 seconds, an interval of 0.2 and a fresh timer, the enemy walks 0.2, loses
        // charges, walks 0.2, loses charges again, then walks the last 0.1 and keeps 0.1 on the
        // timer.
        while (seconds > 0f && enemy is { IsAlive: true, HasReachedBase: false })
        {
            // Without decay the speed has no reason to change within the frame, so the rest is
            // walked in one go. This also ends the loop when the last charge is gone.
            if (!CanSlowDecay(enemy))
            {
                Walk(enemy, seconds, reachedBaseEnemies);
                return;
            }

            if (enemy.SlowTickTimer <= 0f) enemy.SlowTickTimer = EnemyEffectChargeRules.SlowDecayIntervalSeconds;
            var untilDecay = enemy.SlowTickTimer;
            // The next decay lies beyond this frame, so only the timer moves on.
            if (untilDecay > seconds)
            {
                enemy.SlowTickTimer = untilDecay - seconds;
                Walk(enemy, seconds, reachedBaseEnemies);
                return;
            }

            // Walk before decaying: this stretch still belongs to the old, slower speed.
            Walk(enemy, untilDecay, reachedBaseEnemies);
            if (!enemy.IsAlive || enemy.HasReachedBase) return;
            seconds -= untilDecay;
            DecaySlowOnce(enemy);
        }
    }

    private void Walk(EnemyRuntime enemy, float seconds, List<EnemyRuntime> reachedBaseEnemies)
    {
        var start = enemy.PathPosition;
        // Speed is read once per call, which is why the caller must split the time wherever the
        // slow changes.
        var distance = enemy.CurrentSpeed * seconds;
        while (distance > 0f && !enemy.HasReachedBase)
        {
            var segment = enemy.CurrentPathIndex;
            // Reached by an enemy summoned at the very end of the road. There is no further
            // segment to index, so it arrives at once.
            if (segment >= SegmentCount)
            {
                enemy.HasReachedBase = true;
                reachedBaseEnemies.Add(enemy);
                return;
            }

            var left = 1f - enemy.SegmentProgress;
            // With progress 0.75 and a distance of 1.5, the first pass uses 0.25 to finish the
            // segment, the second uses 1, and the third stops at 0.25 in the segment after that.
            if (distance < left)
            {
                enemy.SegmentProgress += distance;
                enemy.PathDistance += distance;
                enemy.PathPosition = GetPointOnSegment(segment, enemy.SegmentProgress);
                break;
            }

            distance -= left;
            // The enemy goes exactly onto the corner point with progress 0, so rounding errors of
            // the position don't build up. At the last point the index equals SegmentCount, one
            // past the last segment.
            Place(enemy, new RoadPoint(segment + 1, 0f, enemy.PathDistance + left, _pathPoints[segment + 1]));
            if (segment + 1 == SegmentCount)
            {
                enemy.HasReachedBase = true;
                reachedBaseEnemies.Add(enemy);
            }
        }

        // Compares start and end of the whole walk, so corners passed in between count only
        // through their net movement.
        UpdateFacing(enemy, enemy.PathPosition - start);
    }

    /// <summary>A point on the border of two segments belongs to the earlier one.</summary>
    private RoadPoint FindRoadPoint(float distance)
    {
        distance = Math.Clamp(distance, 0f, SegmentCount);
        // Distance 2.25 gives segment 2 with progress 0.25, and distance 2 gives segment 1 with
        // progress 1. The full length therefore stays in the last segment, where segment + 1 is a
        // valid point. Distance 0 would give -1 and is raised to 0.
        var segment = Math.Max(0, Numbers.CeilToInt(distance) - 1);
        var progress = distance - segment;
        return new RoadPoint(segment, progress, distance, GetPointOnSegment(segment, progress));
    }

    private Vector2 GetPointOnSegment(int segment, float progress) =>
        _pathPoints[segment] + (_pathPoints[segment + 1] - _pathPoints[segment]) * Numbers.Clamp01(progress);

    /// <summary>Enemies enter looking to the middle of the field.</summary>
    private int GetInitialFacing()
    {
        foreach (var cell in LevelPathConfig.path)
        {
            if (!LevelPathConfig.size.Contains(cell)) continue;
            // Only the first cell on the field counts. In a grid 7 wide, column 0 gives 0.5 - 3.5
            // = -3, so the enemy looks right (1). Exactly in the middle, the first horizontal step
            // decides.
            var fromMiddle = GetCellCentre(cell).X - LevelPathConfig.size.width * 0.5f;
            return fromMiddle < 0f ? 1 : fromMiddle > 0f ? -1 : GetUpcomingHorizontalFacing(0, 1);
        }

        return 1;
    }

    /// <summary>
    /// Looks ahead from the given segment for the first one that runs sideways. If only vertical
    /// ones remain, the fallback is kept, and the result is never 0.
    /// </summary>
    private int GetUpcomingHorizontalFacing(int fromSegment, int fallback)
    {
        for (var i = Math.Max(0, fromSegment); i < SegmentCount; i++)
        {
            var change = _pathPoints[i + 1].X - _pathPoints[i].X;
            if (MathF.Abs(change) > FacingEpsilon) return MathF.Sign(change);
        }

        return fallback != 0 ? fallback : 1;
    }

    private void UpdateFacing(EnemyRuntime enemy, Vector2 change)
    {
        // True for an enemy standing at the start of a vertical segment. It then already looks
        // toward the next sideways stretch, even if this walk moved it horizontally up to the
        // corner.
        var isTurningVertical = enemy.SegmentProgress <= FacingEpsilon && IsVertical(enemy.CurrentPathIndex);
        // Movement too small in both directions leaves the facing alone, which prevents flicker.
        if (!isTurningVertical && MathF.Abs(change.X) > FacingEpsilon) enemy.FacingXSign = MathF.Sign(change.X);
        else if (isTurningVertical || MathF.Abs(change.Y) > FacingEpsilon)
            enemy.FacingXSign = GetUpcomingHorizontalFacing(enemy.CurrentPathIndex, enemy.FacingXSign);
    }

    private bool IsVertical(int segment)
    {
        // At the base the index has no segment behind it, and reading the next point would go past
        // the array.
        if (segment >= SegmentCount) return false;
        var change = _pathPoints[segment + 1] - _pathPoints[segment];
        return MathF.Abs(change.Y) > FacingEpsilon && MathF.Abs(change.X) <= FacingEpsilon;
    }

    private readonly record struct RoadPoint(int Segment, float Progress, float Distance, Vector2 Position);
}
