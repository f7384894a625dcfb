/*
 * Keeps one passive of the configured list active on an enemy and moves to the next when the
 * switch timer runs out, wrapping round at the end. The first call to Advance sets up the runtime
 * and may activate a starting passive; later calls only count down and switch. The runtime holds
 * the place in the list and the timer, and Activate keeps it in step with the enemy.
 */
using Tindervale.Engine.Core;
using Tindervale.Gameplay.Core.Units;

namespace Tindervale.Gameplay.Battle.Enemies;

/// <summary>Switches a monster, mostly a boss, through its list of passives, one at a time. Its unit's own passives never count.</summary>
internal static class BossPassiveCycle
{
    public static void Advance(EnemyRuntime enemy, BossAbilityRuntime runtime, float seconds)
    {
        var config = enemy.BossAbilityConfig.passiveCycle;
        var passives = config?.passives ?? [];
        var interval = MathF.Max(0f, config?.switchInterval ?? 0f);
        if (!runtime.IsPassiveCycleInitialized) Initialize(enemy, runtime, config, passives, interval);
        if (passives.Count == 0) return;
        // A lone passive that is already active has nothing to switch to, so the timer rests at 0.
        if (passives.Count == 1 && runtime.CurrentPassiveCycleIndex == 0)
        {
            runtime.TimeUntilNextPassiveSwitch = 0f;
            return;
        }

        runtime.TimeUntilNextPassiveSwitch = MathF.Max(0f, runtime.TimeUntilNextPassiveSwitch - seconds);
        if (runtime.TimeUntilNextPassiveSwitch > 0f) return;
        // From -1 this gives place 0, and with three passives place 2 leads back to 0. There is
        // one switch at most per call, even with an interval of 0.
        Activate(enemy, runtime, passives, (runtime.CurrentPassiveCycleIndex + 1) % passives.Count);
        runtime.TimeUntilNextPassiveSwitch = passives.Count > 1 ? interval : 0f;
    }

    private static void Initialize(
        EnemyRuntime enemy, BossAbilityRuntime runtime, BossPassiveCycleAbilityData? config, List<EnemyPassiveType> passives,
        float interval)
    {
        // Set before the early returns, so the warnings below are logged once for each runtime and
        // not on every frame.
        runtime.IsPassiveCycleInitialized = true;
        runtime.CurrentPassiveCycleIndex = -1;
        runtime.CurrentPassive = EnemyPassiveType.None;
        runtime.TimeUntilNextPassiveSwitch = interval;
        enemy.SetActivePassives(EnemyPassiveType.None);
        if (config is null) return;
        if (passives.Count == 0)
        {
            Log.Warning(
                "Boss passive cycle ability has no passives configured. "
                + $"unitId={enemy.UnitId}, runtimeId={enemy.RuntimeId}.");
            return;
        }

        // Without a first passive the list begins after one interval.
        var first = config.startActivePassive;
        if (first == EnemyPassiveType.None) return;
        if (!passives.Contains(first))
        {
            Log.Warning(
                "Boss passive cycle startActivePassive was not found in the configured passive list. Falling back to the first "
                + $"passive in the list. unitId={enemy.UnitId}, runtimeId={enemy.RuntimeId}, startActivePassive={first}.");
        }

        // IndexOf gives -1 for a passive missing from the list, which Math.Max turns into place 0.
        Activate(enemy, runtime, passives, Math.Max(0, passives.IndexOf(first)));
    }

    private static void Activate(EnemyRuntime enemy, BossAbilityRuntime runtime, List<EnemyPassiveType> passives, int index)
    {
        runtime.CurrentPassiveCycleIndex = index;
        runtime.CurrentPassive = passives[index];
        enemy.SetActivePassives(passives[index]);
    }
}
