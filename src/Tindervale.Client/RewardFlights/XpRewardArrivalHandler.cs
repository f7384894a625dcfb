/*
 * Grants one point of experience for each arriving projectile and then informs its listeners,
 * first of the arrival and then, if the grant reported it, of the threshold. While IgnoreXpSystem
 * is set, neither the grant nor a callback takes place.
 */
using Tindervale.Gameplay.Battle;

namespace Tindervale.Client.RewardFlights;

/// <summary>Turns each orb that arrives into a point of experience.</summary>
public sealed class XpRewardArrivalHandler
{
    private readonly BattleDebugSettings _battleDebugSettings;
    private readonly Action _onXpProjectileArrived;
    private readonly Action<RunState>? _onXpThresholdReached;

    public XpRewardArrivalHandler(
        BattleDebugSettings battleDebugSettings, Action onXpProjectileArrived, Action<RunState>? onXpThresholdReached)
    {
        ArgumentNullException.ThrowIfNull(battleDebugSettings);
        ArgumentNullException.ThrowIfNull(onXpProjectileArrived);
        _battleDebugSettings = battleDebugSettings;
        _onXpProjectileArrived = onXpProjectileArrived;
        _onXpThresholdReached = onXpThresholdReached;
    }

    public void HandleProjectileArrived(RunState runState)
    {
        ArgumentNullException.ThrowIfNull(runState);
        if (_battleDebugSettings.IgnoreXpSystem) return;
        // The point is granted before the callbacks run, so they already see the new state. The
        // result is kept so that the threshold is reported after the arrival.
        var hasReachedLevel = runState.TryGrantXp(1, out _);
        _onXpProjectileArrived();
        if (hasReachedLevel) _onXpThresholdReached?.Invoke(runState);
    }
}
