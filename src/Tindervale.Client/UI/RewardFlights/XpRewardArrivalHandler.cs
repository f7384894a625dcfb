using Tindervale.Engine.Core;
using Tindervale.Gameplay.Battle;

namespace Tindervale.Client.UI.RewardFlights;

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

        // The player chooses one perk at a time. What he earns until then waits, and the next point brings the next choice.
        var isChoosing = runState.Perks.HasPendingChoice;
        if (isChoosing) runState.currentXp = Numbers.AddSaturated(runState.currentXp, 1);
        var hasReachedLevel = !isChoosing && runState.TryGrantXp(1, out _);
        _onXpProjectileArrived();
        if (hasReachedLevel) _onXpThresholdReached?.Invoke(runState);
    }
}
