namespace Tindervale.Client.Presentation.Backpack.Preview;

/// <summary>What a drop has done to the backpack.</summary>
public readonly record struct BackpackCommitResult
{
    public bool WasMerge { get; init; }

    /// <summary>Two weapons below the highest tier became one of the highest.</summary>
    public bool WasMaxMerge { get; init; }

    /// <summary>Instance id of the placed, moved or merged weapon.</summary>
    public string? PlacedInstanceId { get; init; }

    public string? MergedInstanceId { get; init; }

    /// <summary>Starts the experience for a merge to the highest tier, which waits until that has been celebrated.</summary>
    public Action? StartDeferredMergeXpRewardFlight { get; init; }
}
