using Tindervale.Client.Core;

namespace Tindervale.Client.Presentation.Enemies;

/// <summary>
/// Draws what is lower in the picture in front and, at one height, who is further along the road. Two that walk side by
/// side change places only when one has been ahead for a moment, so that they do not flicker.
/// </summary>
internal sealed class EnemyDrawOrder
{
    private const float SwapDistanceThreshold = 0.1f;
    private const float SwapDelaySeconds = 0.1f;

    /// <summary>A boss is drawn as if it stood this much lower, and so in front of the escort on its stretch of road.</summary>
    private const float BossLead = 0.85f;

    // The drawing order, front first, kept from frame to frame.
    private readonly List<EnemySortEntry> _order = [];
    private readonly Dictionary<string, EnemySortEntry> _current = new(StringComparer.Ordinal);

    /// <summary>For how long two neighbours have stood the wrong way round.</summary>
    private readonly Dictionary<SortingPair, float> _swapTimers = [];

    public void Update(List<EnemySortEntry> entries, float deltaTime)
    {
        _current.Clear();
        foreach (var entry in entries) _current[entry.Runtime.RuntimeId] = entry;
        if (_order.Count == 0)
        {
            _order.AddRange(entries);
            EnemySortEntry.SortFrontFirst(_order);
        }
        else FollowChanges(entries);

        SwapNeighbours(MathF.Max(deltaTime, 0f));
        for (var i = 0; i < _order.Count; i++)
            _order[i].View.SetSortingOrder(BattleOrder.OfHeight(SortingHeight(_order[i])) + _order.Count - 1 - i);
    }

    public void Clear()
    {
        _order.Clear();
        _current.Clear();
        _swapTimers.Clear();
    }

    private static float SortingHeight(EnemySortEntry entry)
    {
        var height = entry.View.Transform.Position.Y;

        // The lead ends with the field, so that a boss still goes through the gate and not over it.
        return entry.Runtime.IsBoss ? height - Math.Clamp(height - GameplaySceneRoots.FieldBottom, 0f, BossLead) : height;
    }

    private void FollowChanges(List<EnemySortEntry> entries)
    {
        for (var i = _order.Count - 1; i >= 0; i--)
        {
            var id = _order[i].Runtime.RuntimeId;
            if (_current.Remove(id, out var entry)) _order[i] = entry;
            else
            {
                _order.RemoveAt(i);
                ForgetTimers(id);
            }
        }

        // Appends the enemies that are new in this frame.
        foreach (var entry in entries)
        {
            if (_current.ContainsKey(entry.Runtime.RuntimeId)) _order.Add(entry);
        }
    }

    private void SwapNeighbours(float deltaTime)
    {
        var i = 0;
        while (i < _order.Count - 1)
        {
            var (front, back) = (_order[i], _order[i + 1]);
            var pair = new SortingPair(front.Runtime.RuntimeId, back.Runtime.RuntimeId);
            if (back.Runtime.PathDistance - front.Runtime.PathDistance <= SwapDistanceThreshold)
            {
                _swapTimers.Remove(pair);
                i++;
                continue;
            }

            var time = _swapTimers.GetValueOrDefault(pair) + deltaTime;
            if (time < SwapDelaySeconds)
            {
                _swapTimers[pair] = time;
                i++;
                continue;
            }

            (_order[i], _order[i + 1]) = (back, front);
            _swapTimers.Remove(pair);
            i = Math.Max(i - 1, 0);
        }
    }

    private void ForgetTimers(string runtimeId)
    {
        foreach (var (pair, _) in _swapTimers)
        {
            if (pair.FrontRuntimeId == runtimeId || pair.BackRuntimeId == runtimeId) _swapTimers.Remove(pair);
        }
    }

    private readonly record struct SortingPair(string FrontRuntimeId, string BackRuntimeId);
}
