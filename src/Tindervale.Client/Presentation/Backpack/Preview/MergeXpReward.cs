using System.Numerics;
using Tindervale.Client.UI.RewardFlights;
using Tindervale.Engine.Core;
using Tindervale.Gameplay.Battle;
using Tindervale.Gameplay.Content.Configs;

namespace Tindervale.Client.Presentation.Backpack.Preview;

/// <summary>The experience for merges: it flies from the new weapon to its bar, or comes at once if it cannot fly.</summary>
internal sealed class MergeXpReward
{
    private Func<RunState?>? _getRunState;
    private Func<string, Vector3?>? _getMergeXpSourceWorldPoint;
    private Func<Vector3?>? _getXpTargetWorldPoint;
    private Action<RunState>? _handleXpProjectileArrived;
    private Func<RewardFlightBatchRequest, bool>? _startXpRewardFlight;
    private Action<RunState, int>? _handleXpRewardFlightStarted;
    private BattleDebugSettings? _battleDebugSettings;
    private GameplayRuntimeSettings? _runtimeSettings;

    /// <summary>Experience of merges whose grant has been created but not called yet.</summary>
    public int Deferred { get; private set; }

    public void Bind(
        Func<RunState?>? getRunState, BattleDebugSettings? battleDebugSettings, GameplayRuntimeSettings? runtimeSettings,
        Func<string, Vector3?>? getMergeXpSourceWorldPoint, Func<Vector3?>? getXpTargetWorldPoint,
        Action<RunState>? handleXpProjectileArrived, Func<RewardFlightBatchRequest, bool>? startXpRewardFlight,
        Action<RunState, int>? handleXpRewardFlightStarted)
    {
        Deferred = 0;
        _getRunState = getRunState;
        _battleDebugSettings = battleDebugSettings;
        _runtimeSettings = runtimeSettings;
        _getMergeXpSourceWorldPoint = getMergeXpSourceWorldPoint;
        _getXpTargetWorldPoint = getXpTargetWorldPoint;
        _handleXpProjectileArrived = handleXpProjectileArrived;
        _startXpRewardFlight = startXpRewardFlight;
        _handleXpRewardFlightStarted = handleXpRewardFlightStarted;
    }

    /// <summary>Returns an action that grants the experience for a merge to that tier; null if none is due.</summary>
    /// <param name="mergedInstanceId">The weapon that the experience comes out of.</param>
    /// <param name="fallbackWorldPoint">Where it comes from if nobody knows where the weapon stands.</param>
    public Action? Create(int resultingMergeLevel, string mergedInstanceId, Vector3 fallbackWorldPoint)
    {
        if (_runtimeSettings is not { } settings || _getRunState is null || _battleDebugSettings is { IgnoreXpSystem: true }
            || !settings.IsXpFeatureEnabledForLevel(settings.currentLevelIndex)) return null;
        var amount = settings.GetMergeXpReward(resultingMergeLevel);
        if (amount <= 0 || _getRunState() is not { } runState) return null;

        // The place must be found now: by the time of the flight the weapon is no longer the one in hand.
        var source = mergedInstanceId.Length > 0 ? _getMergeXpSourceWorldPoint?.Invoke(mergedInstanceId) : null;
        if (source is null)
        {
            Log.Warning(
                "BackpackPointerPreviewController could not resolve merged item center for XP reward flight. Using preview origin fallback.");
        }

        Deferred += amount;
        return () =>
        {
            // A celebration may outlast its run.
            if (_getRunState?.Invoke() != runState) return;
            Deferred -= amount;
            Grant(settings, runState, amount, source ?? fallbackWorldPoint);
        };
    }

    private void Grant(GameplayRuntimeSettings settings, RunState runState, int amount, Vector3 source)
    {
        if (_handleXpProjectileArrived is not { } arrive)
        {
            Log.Error("BackpackPointerPreviewController cannot grant merge XP because XP arrival callback is not bound.");
            return;
        }

        if (TryStartFlight(settings, runState, amount, source) is not { } obstacle) return;
        Log.Warning($"BackpackPointerPreviewController is falling back to instant merge XP grant because {obstacle}.");
        for (var i = 0; i < amount; i++) arrive(runState);
    }

    /// <summary>Starts the flight. Returns null on success, otherwise the reason for the log.</summary>
    private string? TryStartFlight(GameplayRuntimeSettings settings, RunState runState, int amount, Vector3 source)
    {
        if (!settings.xpRewardBlueProjectilePrefab.IsAlive()) return "xpRewardBlueProjectilePrefab is not assigned";
        if (_startXpRewardFlight is not { } start) return "reward flight starter is not bound";
        if (_getXpTargetWorldPoint?.Invoke() is null) return "XP HUD target point could not be resolved";
        _handleXpRewardFlightStarted?.Invoke(runState, amount);
        var flight = RunRewardFlights.CreateXp(
            settings, settings.xpRewardBlueProjectilePrefab, source, amount, () => _getXpTargetWorldPoint?.Invoke() ?? source);
        flight.OnProjectileArrived = () => _handleXpProjectileArrived?.Invoke(runState);
        return start(flight) ? null : "reward flight batch could not be started";
    }
}
