using System.Numerics;
using Tindervale.Engine.Objects;

namespace Tindervale.Client.UI.RewardFlights;

public enum RewardFlightEaseType
{
    Linear = 0,
    EaseIn = 1,
    EaseOut = 2,
}

/// <summary>
/// Coins or experience that burst out of a place and fly to their counter. Times are seconds, lengths units of the world.
/// It must not change once its flight has begun.
/// </summary>
public sealed class RewardFlightBatchRequest
{
    public Template? ProjectilePrefab { get; set; }

    /// <summary>An effect shown once at the source.</summary>
    public Template? SpawnFxPrefab { get; set; }

    public Vector3 SourceWorldPoint { get; set; }

    public int ProjectileCount { get; set; } = 1;

    public float BurstRadius { get; set; } = 0.75f;

    public float BurstDuration { get; set; } = 0.12f;

    // The range of each projectile's random wait after the burst.
    public float DelayMin { get; set; } = 0.4f;

    public float DelayMax { get; set; } = 0.6f;

    public float HomingDuration { get; set; } = 0.45f;

    /// <summary>The height of the flight's arc, limited to 0 to 1.</summary>
    public float ArcHeight { get; set; } = 0.6f;

    public Vector3 StartScale { get; set; } = Vector3.One;

    public Vector3 EndScale { get; set; } = new(0.6f, 0.6f, 1f);

    public float SpawnFxLifetime { get; set; } = 2f;

    public RewardFlightEaseType BurstEaseType { get; set; } = RewardFlightEaseType.EaseOut;

    public RewardFlightEaseType HomingEaseType { get; set; } = RewardFlightEaseType.EaseIn;

    /// <summary>Returns where the counter is now; called in every frame of the flight.</summary>
    public Func<Vector3>? TargetWorldPointProvider { get; set; }

    /// <summary>Called once for each projectile that arrives.</summary>
    public Action? OnProjectileArrived { get; set; }

    /// <summary>Called once, after the last projectile has arrived.</summary>
    public Action? OnBatchCompleted { get; set; }
}
