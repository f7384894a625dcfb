using System.Numerics;
using Tindervale.Engine.Core;
using Tindervale.Engine.Objects;
using Tindervale.Gameplay.Content.Configs;

namespace Tindervale.Client.UI.RewardFlights;

/// <summary>The flights of a run's coins and experience, as they are authored.</summary>
public static class RunRewardFlights
{
    /// <summary>Returns how many coins fly for an amount: one for every two.</summary>
    public static int CountCoins(int amount) => amount < 1 ? 0 : Math.Max(1, amount / 2);

    /// <summary>Returns the coin's template, else the experience orb's, else null.</summary>
    public static Template? FindCoin(GameplayRuntimeSettings settings) =>
        FirstAlive(settings.storedItemSellCoinProjectilePrefab, settings.xpRewardBlueProjectilePrefab);

    /// <summary>Returns the effect shown where coins start their flight.</summary>
    public static Template? FindCoinSpark(GameplayRuntimeSettings settings) =>
        FirstAlive(settings.storedItemSellCoinSpawnFxPrefab, settings.xpRewardSpawnFxPrefab);

    /// <param name="getTarget">Returns the counter's position; on null the projectiles fly to the world's origin.</param>
    public static RewardFlightBatchRequest CreateCoins(
        GameplayRuntimeSettings settings, Vector3 source, int count, Func<Vector3?> getTarget) => new()
    {
        ProjectilePrefab = FindCoin(settings),
        SpawnFxPrefab = FindCoinSpark(settings),
        SourceWorldPoint = source,
        ProjectileCount = count,
        BurstRadius = settings.storedItemSellCoinBurstRadius,
        BurstDuration = settings.storedItemSellCoinBurstDuration,
        DelayMin = settings.storedItemSellCoinDelayMin,
        DelayMax = settings.storedItemSellCoinDelayMax,
        HomingDuration = settings.storedItemSellCoinHomingDuration,
        ArcHeight = settings.storedItemSellCoinArcHeight,
        StartScale = settings.storedItemSellCoinStartScale,
        EndScale = settings.storedItemSellCoinEndScale,
        SpawnFxLifetime = settings.storedItemSellCoinSpawnFxLifetime,
        TargetWorldPointProvider = () => getTarget() ?? Vector3.Zero,
    };

    /// <inheritdoc cref="CreateCoins"/>
    public static RewardFlightBatchRequest CreateXp(
        GameplayRuntimeSettings settings, Template? projectile, Vector3 source, int count, Func<Vector3?> getTarget) => new()
    {
        ProjectilePrefab = projectile,
        SpawnFxPrefab = settings.xpRewardSpawnFxPrefab,
        SourceWorldPoint = source,
        ProjectileCount = count,
        BurstRadius = settings.xpRewardBurstRadius,
        BurstDuration = settings.xpRewardBurstDuration,
        DelayMin = settings.xpRewardDelayMin,
        DelayMax = settings.xpRewardDelayMax,
        HomingDuration = settings.xpRewardHomingDuration,
        ArcHeight = settings.xpRewardArcHeight,
        StartScale = settings.xpRewardStartScale,
        EndScale = settings.xpRewardEndScale,
        SpawnFxLifetime = settings.xpRewardSpawnFxLifetime,
        TargetWorldPointProvider = () => getTarget() ?? Vector3.Zero,
    };

    private static Template? FirstAlive(Template? wanted, Template? other) =>
        wanted.IsAlive() ? wanted : other.IsAlive() ? other : null;
}
