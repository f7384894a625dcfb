using System.Numerics;
using Tindervale.Client.RewardFlights;
using Tindervale.Gameplay.Battle;
using Tindervale.Gameplay.Enemies;

namespace Tindervale.Client.Run.Rewards;

/// <summary>What the rewards of a run need of its display, and whom they tell. Without its hook a reward comes without a flight.</summary>
public sealed record RunRewardHooks
{
    /// <summary>Where the experience for a wave comes from.</summary>
    public Func<Vector3?>? GetWaveXpSourceWorldPoint { get; init; }

    public Func<Vector3?>? GetXpTargetWorldPoint { get; init; }

    public Func<Vector3?>? GetCurrencyTargetWorldPoint { get; init; }

    public Func<EnemyRuntime, Vector3?>? GetEnemyWorldPoint { get; init; }

    /// <summary>Grants one point of experience. Without it there is none.</summary>
    public Action<RunState>? HandleXpProjectileArrived { get; init; }

    /// <summary>Starts any flight, of coins too; false if it cannot.</summary>
    public Func<RewardFlightBatchRequest, bool>? StartXpRewardFlight { get; init; }

    /// <summary>Called before the flight, with the experience that is on its way.</summary>
    public Action<RunState, int>? HandleXpRewardFlightStarted { get; init; }

    /// <summary>Coins have reached their counter.</summary>
    public Action? HandleCurrencyRewardBatchCompleted { get; init; }

    /// <summary>
    /// The last point of a flight is granted. A checkpoint that was written meanwhile lacks it: this is the time for a new one.
    /// </summary>
    public Action? HandleXpRewardBatchCompleted { get; init; }
}
