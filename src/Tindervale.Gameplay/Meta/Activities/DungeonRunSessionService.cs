using System.Diagnostics.CodeAnalysis;
using Tindervale.Gameplay.Meta.Rewards;

namespace Tindervale.Gameplay.Meta.Activities;

/// <summary>A dungeon level that was chosen for play.</summary>
public sealed class DungeonRunLaunchData(string? activityId, int levelIndex)
{
    public string ActivityId { get; } = activityId ?? "";

    /// <summary>The level index as chosen; the run clamps it to the levels that exist.</summary>
    public int LevelIndex { get; } = levelIndex;
}

/// <summary>
/// Carries a dungeon run between the scenes: the level chosen in the menu waits until a run takes it, stays active while
/// that run lasts, and the rewards come back to be shown where the player left.
/// </summary>
public sealed class DungeonRunSessionService
{
    private readonly List<Reward> _pendingReturnRewardFlights = [];
    private DungeonRunLaunchData? _pendingLaunch;
    private DungeonRunLaunchData? _activeLaunch;
    private string _pendingReturnActivityId = "";

    /// <summary>Whether the present run is a dungeon run.</summary>
    public bool HasActiveLaunch => _activeLaunch is not null;

    public void QueueLaunch(string? activityId, int levelIndex)
    {
        _pendingReturnRewardFlights.Clear();
        _pendingLaunch = new DungeonRunLaunchData(activityId, levelIndex);
    }

    public bool TryGetPendingLaunch([NotNullWhen(true)] out DungeonRunLaunchData? launch)
    {
        launch = _pendingLaunch;
        return launch is not null;
    }

    public bool TryActivatePendingLaunch([NotNullWhen(true)] out DungeonRunLaunchData? launch)
    {
        if (!TryGetPendingLaunch(out launch)) return false;
        _activeLaunch = launch;
        _pendingLaunch = null;
        return true;
    }

    public bool TryGetActiveLaunch([NotNullWhen(true)] out DungeonRunLaunchData? launch)
    {
        launch = _activeLaunch;
        return launch is not null;
    }

    public void CancelPendingLaunch() => _pendingLaunch = null;

    public void ClearActiveLaunch() => _activeLaunch = null;

    /// <summary>Keeps copies of granted rewards, to be shown when the player is back in the menu.</summary>
    public void SetPendingReturnRewardFlights(IReadOnlyList<Reward?>? rewards)
    {
        _pendingReturnRewardFlights.Clear();
        foreach (var reward in rewards ?? [])
        {
            if (reward is not null) _pendingReturnRewardFlights.Add(reward.Clone());
        }
    }

    public bool TryConsumePendingReturnRewardFlights([NotNullWhen(true)] out List<Reward>? rewards)
    {
        rewards = _pendingReturnRewardFlights.Count > 0 ? [.. _pendingReturnRewardFlights] : null;
        _pendingReturnRewardFlights.Clear();
        return rewards is not null;
    }

    /// <summary>Ends the dungeon run and remembers where the player came from.</summary>
    public void QueuePendingReturnFromActiveLaunch()
    {
        _pendingReturnActivityId = _activeLaunch?.ActivityId ?? "";
        _activeLaunch = null;
        _pendingLaunch = null;
    }

    public bool TryConsumePendingReturnActivityId(out string activityId)
    {
        activityId = _pendingReturnActivityId;
        _pendingReturnActivityId = "";
        return !string.IsNullOrWhiteSpace(activityId);
    }
}
