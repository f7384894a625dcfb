using Tindervale.Engine.Core;

namespace Tindervale.Gameplay.Combat;

/// <summary>Something that falls due inside a frame, for callers that queue too many to allocate for each.</summary>
public interface ISubTickEvent
{
    /// <summary>Puts events of the same moment in an order that does not depend on when they were queued.</summary>
    int CompareStableId(ISubTickEvent other);

    void Replay();
}

/// <summary>
/// Replays what fell due inside one frame in a fixed order: earliest moment first, then priority, stable id and order of
/// queuing. So a frame's outcome does not depend on which service happened to be ticked first.
/// </summary>
public sealed class CombatSubTickScheduler
{
    public const int ProjectileFinishPriority = 100;
    public const int PeriodicDamagePriority = 200;

    private readonly PriorityQueue<Work, Entry> _entries = new();
    private int _sequence;

    /// <summary>Queues an action for this frame's <see cref="Flush"/>; also allowed while that runs.</summary>
    public void Schedule(float frameOffsetSeconds, int priority, string? stableId, Action? action)
    {
        if (action is not null) Enqueue(frameOffsetSeconds, priority, stableId, new Work(Plain: action));
    }

    /// <summary>
    /// Queues an action without a closure: <paramref name="action"/> gets the number back, such as a place in its owner's list.
    /// </summary>
    public void Schedule(float frameOffsetSeconds, int priority, string? stableId, Action<int>? action, int argument)
    {
        if (action is not null) Enqueue(frameOffsetSeconds, priority, stableId, new Work(Numbered: action, Argument: argument));
    }

    public void Schedule(float frameOffsetSeconds, int priority, ISubTickEvent subTickEvent) =>
        Enqueue(frameOffsetSeconds, priority, null, new Work(Event: subTickEvent));

    public void Flush()
    {
        while (_entries.TryDequeue(out var work, out _))
        {
            try
            {
                work.Run();
            }
            catch (Exception e)
            {
                // One broken effect must neither swallow the frame's other events nor leave them for the next frame.
                Log.Exception(e);
            }
        }

        _sequence = 0;
    }

    /// <summary>Drops everything queued.</summary>
    public void Clear()
    {
        _entries.Clear();
        _sequence = 0;
    }

    private void Enqueue(float frameOffsetSeconds, int priority, string? stableId, Work work) =>
        _entries.Enqueue(work, new Entry(frameOffsetSeconds, priority, stableId, work.Event, ++_sequence));

    private readonly record struct Work(
        Action? Plain = null, Action<int>? Numbered = null, int Argument = 0, ISubTickEvent? Event = null)
    {
        public void Run()
        {
            Event?.Replay();
            Plain?.Invoke();
            Numbered?.Invoke(Argument);
        }
    }

    private readonly record struct Entry(
        float FrameOffsetSeconds, int Priority, string? StableId, ISubTickEvent? Event, int Sequence) : IComparable<Entry>
    {
        public int CompareTo(Entry other)
        {
            var order = FrameOffsetSeconds.CompareTo(other.FrameOffsetSeconds);
            if (order == 0) order = Priority.CompareTo(other.Priority);
            if (order == 0)
            {
                order = Event is not null && other.Event is not null
                    ? Event.CompareStableId(other.Event)
                    : string.CompareOrdinal(StableId, other.StableId);
            }

            return order != 0 ? order : Sequence.CompareTo(other.Sequence);
        }
    }
}
