/*
 * Checks the order in which queued combat actions run within a frame, and what happens when one of
 * them queues another, throws or is cleared. Actions write their names to a list, which after
 * Flush shows the order they ran in. xUnit creates a new instance for each test, so queue and list
 * start empty.
 */
using Tindervale.Engine.Core;
using Tindervale.Gameplay.Combat;
using Xunit;

namespace Tindervale.Gameplay.Tests.Combat;

public sealed class CombatSubTickSchedulerTests
{
    private readonly CombatSubTickScheduler _scheduler = new();
    private readonly List<string> _order = [];

    [Fact]
    public void A_frame_replays_by_moment_priority_id_and_queue()
    {
        Queue(0.02f, CombatSubTickScheduler.PeriodicDamagePriority, "enemy_9", "poison 9");
        Queue(0.02f, CombatSubTickScheduler.PeriodicDamagePriority, "enemy_10", "poison 10");
        Queue(0.02f, CombatSubTickScheduler.ProjectileFinishPriority, "z", "projectile");
        Queue(0.02f, CombatSubTickScheduler.PeriodicDamagePriority, "enemy_10", "poison 10 again");
        Queue(0.02f, CombatSubTickScheduler.PeriodicDamagePriority, null, "nameless");
        Queue(0.01f, CombatSubTickScheduler.PeriodicDamagePriority, "z", "early");
        // A moment that is not a number sorts ahead of 0.01.
        Queue(float.NaN, CombatSubTickScheduler.PeriodicDamagePriority, "z", "no moment");
        // A null action is ignored.
        _scheduler.Schedule(0f, 0, null, null);

        _scheduler.Flush();

        // At 0.02 the projectile's priority goes first, then the null id. Ids compare as text, so
        // "enemy_10" precedes "enemy_9", and equal entries keep their queue order.
        Assert.Equal(
            ["no moment", "early", "projectile", "nameless", "poison 10", "poison 10 again", "poison 9"], _order);
    }

    [Fact]
    public void What_is_queued_while_replaying_takes_its_place()
    {
        Queue(0.03f, 0, null, "late");
        // The new action's 0.005 is already past, yet it runs before 0.03: Flush picks the
        // earliest remaining action each time.
        _scheduler.Schedule(0.01f, 0, null, _ => Queue(0.005f, 0, null, "from the first"), 0);

        _scheduler.Flush();

        Assert.Equal(["from the first", "late"], _order);
    }

    [Fact]
    public void A_failing_action_is_logged_and_the_rest_still_runs()
    {
        using var log = new LogRecorder();
        Queue(0.02f, 0, null, "second");
        _scheduler.Schedule(0.01f, 0, null, () => throw new InvalidOperationException("broken effect"));

        _scheduler.Flush();
        // The second flush shows that the broken action has left the queue, as it is logged just
        // once.
        _scheduler.Flush();

        Assert.Equal(["second"], _order);
        Assert.Contains("broken effect", Assert.Single(log.Entries, e => e.Level == LogLevel.Exception).Text);
    }

    [Fact]
    public void Cleared_actions_never_run()
    {
        Queue(0f, 0, null, "dropped");
        _scheduler.Clear();
        _scheduler.Flush();
        Assert.Empty(_order);
    }

    private void Queue(float offset, int priority, string? id, string name) =>
        _scheduler.Schedule(offset, priority, id, () => _order.Add(name));
}
