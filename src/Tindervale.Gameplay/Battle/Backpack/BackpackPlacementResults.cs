using Tindervale.Gameplay.Core;

namespace Tindervale.Gameplay.Battle.Backpack;

public enum BackpackPlacementFailureReason
{
    None = 0,
    MissingItem = 1,
    InvalidShape = 2,
    OutOfBounds = 3,
    Overlap = 4,
    Blocked = 5,
}

/// <summary>What a drop would do: place, merge, or fail and why.</summary>
public sealed class BackpackDragPreviewResult
{
    public BackpackPlacementFailureReason failureReason;

    /// <summary>The cells under the dragged shape, in its own order.</summary>
    public List<GridCoord> occupiedCells = [];

    /// <summary>The covered cells to show as valid.</summary>
    public List<GridCoord> validCells = [];

    /// <summary>The covered cells to show as invalid.</summary>
    public List<GridCoord> invalidCells = [];

    public List<string> blockingItemInstanceIds = [];

    /// <summary>The weapon that the drop merges with.</summary>
    public BackpackMergeCandidateData? mergeCandidate;

    /// <summary>The best partner under the shape, even if it is covered too little.</summary>
    public BackpackMergeCandidateData? bestMergeCandidate;

    public float requiredMergeOverlap;

    public bool IsPlacementValid => failureReason == BackpackPlacementFailureReason.None;

    public bool CanMerge => mergeCandidate is not null;

    public bool HasInsufficientMergeOverlap => mergeCandidate is null && bestMergeCandidate is not null;
}

/// <summary>A placed weapon that a dragged one could merge with.</summary>
public sealed class BackpackMergeCandidateData
{
    public string instanceId = "";
    public string itemId = "";
    public int tier;
    public GridCoord origin;

    /// <summary>How many cells of the dragged shape lie on the placed weapon.</summary>
    public int overlapCellCount;

    /// <summary>All cells of the placed weapon.</summary>
    public List<GridCoord> occupiedCells = [];
}

/// <summary>The outcome of a placement, a move or a merge.</summary>
public sealed class BackpackPlacementValidationResult
{
    public BackpackPlacementFailureReason failureReason;
    public List<GridCoord> occupiedCells = [];
    public List<string> blockingItemInstanceIds = [];

    /// <summary>The weapon that went into the other; null if it came from the shop.</summary>
    public string? mergeSourceInstanceId;

    public string? mergeSourceWeaponId;
    public string? mergeTargetInstanceId;
    public string? mergeTargetWeaponId;

    public bool IsValid => failureReason == BackpackPlacementFailureReason.None;

    /// <summary>Two placed weapons became one, so what they did in battle belongs together.</summary>
    public bool HasMergeRuntimePair =>
        !string.IsNullOrWhiteSpace(mergeSourceInstanceId) && !string.IsNullOrWhiteSpace(mergeTargetInstanceId);
}
