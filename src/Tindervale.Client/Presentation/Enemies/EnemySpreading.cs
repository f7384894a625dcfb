/*
 * Works out a sideways offset for each enemy, which is added to its path position for display.
 * Update goes through the enemies from the front backwards, chooses a target offset from gate
 * slot, running turn or overtaking lane, and moves the present offset towards it at limited speed.
 * GetPosition then reads the result, so Update must run first in a frame. The state is kept by
 * runtime id in Spread objects, which Remove and Clear return to a stack of spares for reuse.
 */
using System.Numerics;
using Tindervale.Engine.Core;
using Tindervale.Gameplay.Battle;
using Tindervale.Gameplay.Battle.Enemies;

namespace Tindervale.Client.Presentation.Enemies;

/// <summary>
/// Enemies walk through one another along the middle of the road. For the eye, one that overtakes steps aside, comes back
/// to the middle in a bend, and all fan out before the gate. Only views move; lengths are cells, and left of the walking
/// direction is positive.
/// </summary>
internal sealed class EnemySpreading(BattleDebugSettings? debugSettings)
{
    private const float LaneOffset = 0.32f;
    private const float OvertakeDistance = 0.65f;
    private const float OvertakeAnticipationSeconds = 0.72f;
    /// <summary>
    /// Longer than TurnStartDistance, so an enemy does not take a lane just before a bend that
    /// would end it at once.
    /// </summary>
    private const float OvertakeTurnGuardDistance = 1f;
    private const float GateStartDistance = 0.75f;
    private const float TurnStartDistance = 0.6f;
    private const float TurnExitDistance = 0.6f;
    private const float TurnProbeStep = 0.05f;
    private const float StraightDot = 0.98f;
    private const float DirectionProbe = 0.02f;
    private const float OutwardSpeed = 0.54f;
    private const float ReturnSpeed = 0.525f;
    private const float SmallestOffset = 1e-4f;
    private const float SmallestSquaredLength = 1e-4f;
    private const float LaneSide = 0.01f;

    /// <summary>
    /// The order is the order of filling: middle, right, left, far right, far left. A sixth enemy
    /// shares the middle again.
    /// </summary>
    private static readonly float[] s_gateOffsets = [0f, -LaneOffset, LaneOffset, -0.5f, 0.5f];

    private readonly Dictionary<string, Spread> _spreads = new(StringComparer.Ordinal);
    private readonly Stack<Spread> _spares = new();
    private readonly List<EnemySortEntry> _frontFirst = [];
    private readonly int[] _gateSlotUsage = new int[s_gateOffsets.Length];

    public void Update(BattleController battle, List<EnemySortEntry> entries, float deltaTime)
    {
        if (debugSettings is not { VisualEnemySpreadEnabled: true })
        {
            // With spreading off the offsets are dropped at once, and GetPosition returns the
            // plain path position.
            Clear();
            return;
        }

        // Sorts a copy, because the caller goes on using its own list in the order of the living.
        _frontFirst.Clear();
        _frontFirst.AddRange(entries);
        EnemySortEntry.SortFrontFirst(_frontFirst);
        // Slots already held must all be counted before anyone picks a new one in the loop below.
        CountGateSlots(battle);
        for (var i = 0; i < _frontFirst.Count; i++)
        {
            var enemy = _frontFirst[i].Runtime;
            var spread = Of(enemy);
            // The curve ends on the middle of the road, so setting the offset to 0 here continues
            // from the same point without a jump.
            if (spread.Turn is { } turn && enemy.PathDistance >= turn.EndPathDistance)
            {
                spread.Offset = 0f;
                spread.HasTurn = false;
            }

            var target = ChooseOffset(battle, i, spread);
            // Moving closer to the middle uses the return speed. Stepping out to a lane takes 0.32
            // / 0.54, about 0.6 seconds, and a negative time step counts as none.
            var speed = MathF.Abs(target) < MathF.Abs(spread.Offset) ? ReturnSpeed : OutwardSpeed;
            spread.Offset = Numbers.MoveTowards(spread.Offset, target, speed * MathF.Max(deltaTime, 0f));
            // Comes after the offset has moved, so that the curve starts exactly where the enemy
            // is seen in this frame.
            TryStartTurn(battle, enemy, spread);
        }
    }

    /// <summary>Where the enemy is seen, in cells of the field.</summary>
    public Vector2 GetPosition(BattleController battle, EnemyRuntime enemy)
    {
        if (!_spreads.TryGetValue(enemy.RuntimeId, out var spread)) return enemy.PathPosition;
        if (spread.Turn is { } turn) return turn.AtPathDistance(enemy.PathDistance);
        // Without a usable direction there is no sideways, so the enemy is shown on the middle of
        // the road.
        if (MathF.Abs(spread.Offset) <= SmallestOffset
            || !TryGetStep(battle, enemy.PathDistance, TurnProbeStep, out var step)) return enemy.PathPosition;
        return enemy.PathPosition + LeftOf(Vector2.Normalize(step)) * spread.Offset;
    }

    public void Remove(string runtimeId)
    {
        if (!_spreads.Remove(runtimeId, out var spread)) return;
        spread.Reset();
        _spares.Push(spread);
    }

    public void Clear()
    {
        // A Dictionary in current .NET allows Remove while it is being enumerated; adding an entry
        // here would break the loop.
        foreach (var (id, _) in _spreads) Remove(id);
    }

    /// <summary>
    /// A quarter turn: walking along (1, 0), left is (0, 1).
    /// </summary>
    private static Vector2 LeftOf(Vector2 direction) => new(-direction.Y, direction.X);

    private static bool TryGetStep(BattleController battle, float distance, float half, out Vector2 step)
    {
        step = default;
        if (!battle.TryGetPathPositionAtDistance(distance - half, out var before)
            || !battle.TryGetPathPositionAtDistance(distance + half, out var after)) return false;
        step = after - before;
        return step.LengthSquared() > SmallestSquaredLength;
    }

    private static bool TryGetDirection(BattleController battle, float distance, out Vector2 direction)
    {
        var isFound = TryGetStep(battle, distance, DirectionProbe, out direction);
        if (isFound) direction = Vector2.Normalize(direction);
        return isFound;
    }

    /// <summary>
    /// Compares the direction here with that at every 0.05 cells ahead and reports the first probe
    /// that differs by more than about 11 degrees. For a right-angled bend 0.3 ahead, bendDistance
    /// is about 0.3. If the path gives no direction at a probe, the answer is no bend.
    /// </summary>
    private static bool IsBendAhead(BattleController battle, float distance, float within, out float bendDistance)
    {
        bendDistance = 0f;
        if (within < TurnProbeStep || !TryGetDirection(battle, distance, out var here)) return false;
        for (var probe = TurnProbeStep; probe <= within; probe += TurnProbeStep)
        {
            if (!TryGetDirection(battle, distance + probe, out var there)) return false;
            if (Vector2.Dot(here, there) >= StraightDot) continue;
            bendDistance = probe;
            return true;
        }

        return false;
    }

    private static bool IsAtGate(BattleController battle, EnemyRuntime enemy)
    {
        var rest = battle.GetEnemyRemainingPathDistance(enemy);
        // With a bend still to come in the last 0.75 cells, the fanning out waits until the enemy
        // is past it.
        return rest <= GateStartDistance && !IsBendAhead(battle, enemy.PathDistance, rest, out _);
    }

    private static void TryStartTurn(BattleController battle, EnemyRuntime enemy, Spread spread)
    {
        // Only an enemy that holds a lane needs a curve, and a running one is not replaced. If the
        // path cannot supply a point or direction, the lane stays and the next Update tries again.
        if (spread.HasTurn || MathF.Abs(spread.Lane) <= SmallestOffset
            || !IsBendAhead(battle, enemy.PathDistance, TurnStartDistance, out var bend)
            || !TryGetDirection(battle, enemy.PathDistance, out var before)
            || !TryGetDirection(battle, enemy.PathDistance + bend + 0.1f, out var after)
            || !battle.TryGetPathPositionAtDistance(enemy.PathDistance + bend + TurnExitDistance, out var end)) return;
        var start = enemy.PathPosition + LeftOf(before) * spread.Offset;
        // Leaves along the old direction and arrives along the new one. At distance 4 with the
        // bend 0.3 ahead, the curve lasts until 4.9 and its second point lies 0.21 beyond the
        // start.
        spread.StartTurn().Set(
            enemy.PathDistance, enemy.PathDistance + bend + TurnExitDistance,
            start, start + before * (0.7f * bend), end - after * 0.42f, end);
        // Giving up the lane means that overtaking is judged anew after the bend.
        spread.Lane = 0f;
    }

    private void CountGateSlots(BattleController battle)
    {
        Array.Clear(_gateSlotUsage);
        foreach (var entry in _frontFirst)
        {
            var spread = Of(entry.Runtime);
            spread.IsAtGate = IsAtGate(battle, entry.Runtime);
            if (!spread.IsAtGate) spread.GateSlot = Spread.NoSlot;
            else if (spread.GateSlot != Spread.NoSlot) _gateSlotUsage[spread.GateSlot]++;
        }
    }

    private float ChooseOffset(BattleController battle, int index, Spread spread)
    {
        if (spread.IsAtGate)
        {
            spread.HasTurn = false;
            spread.Lane = 0f;
            // Kept while the enemy stays at the gate, so it does not change places when others
            // come or go.
            if (spread.GateSlot == Spread.NoSlot) _gateSlotUsage[spread.GateSlot = FindFreestGateSlot()]++;
            return s_gateOffsets[spread.GateSlot];
        }

        if (spread.HasTurn) return 0f;
        if (spread.Lane != 0f) return spread.Lane;
        // The one directly ahead in the sorted list is the one to overtake; the foremost enemy has
        // none.
        return index > 0 && IsOvertaking(battle, _frontFirst[index].Runtime, _frontFirst[index - 1].Runtime)
            ? spread.Lane = ChooseLane(index)
            : 0f;
    }

    private int FindFreestGateSlot()
    {
        var freest = 0;
        for (var slot = 1; slot < _gateSlotUsage.Length; slot++)
        {
            // On a tie the earlier slot stays, so counts of 1, 1, 0, 0, 0 give slot 2, which is
            // 0.32 to the left.
            if (_gateSlotUsage[slot] < _gateSlotUsage[freest]) freest = slot;
        }

        return freest;
    }

    private static bool IsOvertaking(BattleController battle, EnemyRuntime enemy, EnemyRuntime ahead)
    {
        var speed = enemy.CurrentSpeed - ahead.CurrentSpeed;
        // The faster the approach, the earlier the step aside: at speeds 2 and 1 it begins 0.72 +
        // 0.65 = 1.37 cells behind.
        return speed > 0f
            && ahead.PathDistance - enemy.PathDistance <= speed * OvertakeAnticipationSeconds + OvertakeDistance
            && !IsBendAhead(battle, enemy.PathDistance, OvertakeTurnGuardDistance, out _);
    }

    /// <summary>Returns the side of the road on which fewer neighbours walk.</summary>
    private float ChooseLane(int index)
    {
        var entry = _frontFirst[index];
        var balance = 0;
        for (var i = 0; i < _frontFirst.Count; i++)
        {
            var other = _frontFirst[i].Runtime;
            // Neighbours ahead and behind both count. Those further ahead have already chosen in
            // this Update, so their new lanes are included.
            if (i == index || MathF.Abs(other.PathDistance - entry.Runtime.PathDistance) > OvertakeDistance) continue;
            var lane = Of(other).Lane;
            if (lane > LaneSide) balance++;
            else if (lane < -LaneSide) balance--;
        }

        // Two on the left and one on the right give a balance of 1, so the enemy goes right. On a
        // tie an odd place among the living goes left and an even one right.
        var isLeft = balance == 0 ? entry.SequenceIndex % 2 != 0 : balance < 0;
        return isLeft ? LaneOffset : -LaneOffset;
    }

    private Spread Of(EnemyRuntime enemy)
    {
        if (_spreads.TryGetValue(enemy.RuntimeId, out var spread)) return spread;
        // A spare was reset in Remove, so it starts in the middle like a new one.
        return _spreads[enemy.RuntimeId] = _spares.TryPop(out var spare) ? spare : new Spread();
    }

    /// <summary>One enemy's sideways offset from the middle of the road, with its overtaking state.</summary>
    private sealed class Spread
    {
        public const int NoSlot = -1;

        private readonly VisualTurnTransition _turn = new();

        /// <summary>
        /// Not what is seen during a turn: GetPosition then follows the curve, while this value
        /// runs back towards 0.
        /// </summary>
        public float Offset { get; set; }

        /// <summary>The side taken to overtake, kept until a bend or the gate; 0 for none.</summary>
        public float Lane { get; set; }

        public bool HasTurn { get; set; }

        public VisualTurnTransition? Turn => HasTurn ? _turn : null;

        public bool IsAtGate { get; set; }

        public int GateSlot { get; set; } = NoSlot;

        /// <summary>
        /// Hands out the kept transition with the values of its last use, so the caller must set it
        /// before anyone reads Turn.
        /// </summary>
        public VisualTurnTransition StartTurn()
        {
            HasTurn = true;
            return _turn;
        }

        public void Reset()
        {
            (Offset, Lane, HasTurn, IsAtGate, GateSlot) = (0f, 0f, false, false, NoSlot);
        }
    }
}
