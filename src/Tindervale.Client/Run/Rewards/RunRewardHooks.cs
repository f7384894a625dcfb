using System.Numerics;
using Tindervale.Client.UI.RewardFlights;
using Tindervale.Gameplay.Battle;
using Tindervale.Gameplay.Battle.Enemies;

namespace Tindervale.Client.Run.Rewards;

/// <summary>The view callbacks that a run's rewards need. A reward whose flight hook is missing is granted without a flight.</summary>
public sealed record RunRewardHooks
{
    /// <summary>Where the experience for a wave comes from.</summary>
    public Func<Vector3?>? GetWaveXpSourceWorldPoint { get; init; }

    public Func<Vector3?>? GetXpTargetWorldPoint { get; init; }

    public Func<Vector3?>? GetCurrencyTargetWorldPoint { get; init; }

    public Func<EnemyRuntime, Vector3?>? GetEnemyWorldPoint { get; init; }

    /// <summary>Grants one point of experience. If null, no experience is granted.</summary>
    public Action<RunState>? HandleXpProjectileArrived { get; init; }

    /// <summary>Starts any flight, of coins too; false if it cannot.</summary>
    public Func<RewardFlightBatchRequest, bool>? StartXpRewardFlight { get; init; }

    /// <summary>Called before the flight, with the experience that is on its way.</summary>
    public Action<RunState, int>? HandleXpRewardFlightStarted { get; init; }

    /// <summary>Called when the coins of a flight have reached their counter.</summary>
    public Action? HandleCurrencyRewardBatchCompleted { get; init; }

    /// <summary>
    /// Called when a flight's last point has been granted. A checkpoint written meanwhile lacks it, so write a new one here.
    /// </summary>
    public Action? HandleXpRewardBatchCompleted { get; init; }
}
