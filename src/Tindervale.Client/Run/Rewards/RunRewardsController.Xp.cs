/*
 * Grants experience and manages the pending perk choice for the run held in _run. An amount first
 * passes TryResolveGrantableXp and then goes to GrantXp, which starts a flight whose arrivals
 * grant the points, or grants them all at once if no flight is possible. The perk methods keep one
 * pending choice in the given RunState: creation refuses while one exists, and a reroll puts the
 * old one back if it fails. The two world point methods decide where a flight begins.
 */
using System.Numerics;
using Tindervale.Client.UI.RewardFlights;
using Tindervale.Engine.Core;
using Tindervale.Engine.Objects;
using Tindervale.Gameplay.Battle;
using Tindervale.Gameplay.Combat;

namespace Tindervale.Client.Run.Rewards;

// Experience, and the perks that it leads to.
public sealed partial class RunRewardsController
{
    /// <summary>Creates a pending choice of three perks when a new experience level is reached.</summary>
    public void TryCreatePendingPerkChoice(RunState? runState)
    {
        if (_run is not { } run || runState is null) return;
        if (!run.PerkDatabase.HasAnyEnabledPerks)
            Log.Warning("RunRewardsController skipped pending perk choice creation because perk database has no enabled perk definitions.");
        else if (runState.Perks.HasPendingChoice)
            Log.Warning("RunRewardsController skipped pending perk choice creation because one is already active.");
        else if (run.PerkChoices.TryCreatePendingChoice(runState, run.PerkDatabase, out var choice))
            Log.Info($"RunRewardsController created pending perk choice. choiceId={choice.choiceId}.");
        else Log.Error("RunRewardsController failed to create pending perk choice after XP threshold was reached.");
    }

    /// <summary>Replaces the pending choice. If no new one can be generated, the old one stays.</summary>
    public bool TryRerollPendingPerkChoice(RunState? runState)
    {
        if (_run is not { } run || runState is null) return false;
        if (runState.Perks.PendingChoice is not { } previous)
        {
            Log.Warning("RunRewardsController refused to reroll perk choice because no active pending choice exists.");
            return false;
        }

        // The old choice leaves the state while a new one is generated; previous holds it so that
        // a failure can restore it below.
        runState.Perks.ClearPendingChoice();
        if (run.PerkChoices.TryCreatePendingChoice(runState, run.PerkDatabase, out var choice))
        {
            Log.Info($"RunRewardsController rerolled pending perk choice. previousChoiceId={previous.choiceId}, newChoiceId={choice.choiceId}.");
            return true;
        }

        runState.Perks.PendingChoice = previous;
        Log.Error($"RunRewardsController failed to reroll pending perk choice. previousChoiceId={previous.choiceId}.");
        return false;
    }

    /// <summary>
    /// True guarantees a positive xp and a non-null runState. On false, xp may still be positive,
    /// so callers must go by the result: -3 gives 0 and false, while 5 with IgnoreXpSystem set
    /// gives 5 and false.
    /// </summary>
    private static bool TryResolveGrantableXp(BoundRun run, RunState? runState, int amount, out int xp)
    {
        xp = Math.Max(0, amount);
        return xp > 0 && runState is not null && !run.DebugSettings.IgnoreXpSystem
            && run.Settings.IsXpFeatureEnabledForLevel(run.Settings.currentLevelIndex);
    }

    /// <param name="reward">The wave being paid, for the log; default for a perk.</param>
    private static void GrantXp(
        BoundRun run, RunState runState, int amount, Vector3 source, DeferredWaveCompletionReward reward = default, Template? projectile = null)
    {
        // Both the flight and the instant grant deliver points through this hook, so without it
        // there is no fallback.
        if (run.Hooks.HandleXpProjectileArrived is not { } arrive)
        {
            Log.Error("RunRewardsController cannot grant wave XP because XP arrival callback is not bound.");
            return;
        }

        // FindObstacle also starts the flight as its last step. Null means the projectiles are on
        // their way and will grant the points, so granting here too would pay twice.
        if (FindObstacle() is not { } obstacle) return;
        Log.Warning($"RunRewardsController is falling back to instant wave XP grant because {obstacle}.");
        for (var i = 0; i < amount; i++) arrive(runState);

        string? FindObstacle()
        {
            // A missing or destroyed projectile, such as the green one asked for by shamans, is
            // replaced by the blue one before the flight is given up.
            if (!projectile.IsAlive()) projectile = run.Settings.xpRewardBlueProjectilePrefab;
            if (!projectile.IsAlive()) return "no XP projectile is assigned";
            if (run.Hooks.StartXpRewardFlight is not { } start) return "reward flight starter is not bound";
            // This call just tests that a target exists now. The request receives the function
            // itself, not this point.
            if (run.Hooks.GetXpTargetWorldPoint?.Invoke() is null) return "XP HUD target point could not be resolved";
            var request = RunRewardFlights.CreateXp(run.Settings, projectile, source, amount, run.Hooks.GetXpTargetWorldPoint);
            request.OnProjectileArrived = () => arrive(runState);
            request.OnBatchCompleted = run.Hooks.HandleXpRewardBatchCompleted;
            // Runs before start, so the receiver knows the amount before a projectile can arrive.
            run.Hooks.HandleXpRewardFlightStarted?.Invoke(runState, amount);
            return start(request)
                ? null
                : FormattableString.Invariant(
                    $"reward flight batch could not be started. RoundId: {reward.RoundId}, WaveId: {reward.WaveId}");
        }
    }

    private static Vector3 ResolveWaveXpWorldPoint(BoundRun run)
    {
        if (run.Hooks.GetWaveXpSourceWorldPoint?.Invoke() is { } point) return point;
        Log.Warning("RunRewardsController could not resolve wave XP source point. The experience comes from the middle of the world.");
        return Vector3.Zero;
    }

    /// <summary>
    /// If the presenter has no centre for the item, the flight begins at the wave's source point
    /// instead.
    /// </summary>
    private static Vector3 ResolveWeaponWorldPoint(BoundRun run, WeaponRuntime? weapon) =>
        run.Host.BackpackShopDragController.PlacedItemsPresenter.TryGetItemWorldCenter(weapon?.RuntimeId, out var center)
            ? center
            : ResolveWaveXpWorldPoint(run);
}
