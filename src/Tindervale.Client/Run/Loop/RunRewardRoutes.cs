using System.Numerics;
using Tindervale.Client.Hud;
using Tindervale.Client.UI.RewardFlights;
using Tindervale.Gameplay.Battle.Enemies;

namespace Tindervale.Client.Run.Loop;

/// <summary>
/// Where the rewards of a run come from, and the counters to which they fly. HUD and field lie in one world, so a place on
/// the one is a place on the other.
/// </summary>
internal sealed class RunRewardRoutes(GameplayRuntimeController runtimeController, GameplayLoopHudView hudView)
{
    public Vector3? TryGetMergeXpSourceWorldPoint(string? instanceId) =>
        runtimeController.BackpackShopDragController.PlacedItemsPresenter.TryGetItemWorldCenter(instanceId, out var point) ? point : null;

    public Vector3? TryGetXpRewardTargetWorldPoint() => hudView.XpProgressView.TryGetRewardTargetWorldPoint(out var point) ? point : null;

    public Vector3? TryGetCurrencyRewardTargetWorldPoint() => hudView.TryGetCurrencyTargetWorldPoint(out var point) ? point : null;

    public Vector3? TryGetBackpackSellRewardSourceWorldPoint() => hudView.ShopView.TryGetTrashDropZoneWorldPoint(out var point) ? point : null;

    public Vector3? TryGetEnemyRewardSourceWorldPoint(EnemyRuntime enemy) =>
        runtimeController.TryGetEnemyWorldPosition(enemy, out var point) ? point : null;

    public Vector3? TryGetWaveXpRewardSourceWorldPoint() =>
        runtimeController.TryGetWaveXpRewardSourceWorldPoint(out var point) ? point : null;

    public bool StartRewardFlightBatch(RewardFlightBatchRequest? request)
    {
        if (request is not null) runtimeController.RewardFlightOrchestrator.StartBatch(request);
        return request is not null;
    }

    public void HandleCurrencyRewardBatchCompleted() => hudView.PlayGameSoftCurrencyArrivalVfx();
}
