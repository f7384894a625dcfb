using System.Diagnostics.CodeAnalysis;

namespace Tindervale.Gameplay.Progression.Talents;

public enum TalentPurchaseStatus
{
    Success = 0,
    InvalidConfig = 1,
    TrackCompleted = 2,
    LockedByLevel = 3,
    InvalidCost = 4,
    NotEnoughCurrency = 5,
}

/// <summary>How an attempt to buy went. The message is for logs.</summary>
public sealed class TalentPurchaseResultData(TalentPurchaseStatus status, TalentNodeConfigData? node, string? message)
{
    public TalentPurchaseStatus Status { get; } = status;

    /// <summary>The node that the attempt was for; null when none is left.</summary>
    public TalentNodeConfigData? Node { get; } = node;

    public string Message { get; } = message ?? "";

    [MemberNotNullWhen(true, nameof(Node))]
    public bool IsSuccess => Status == TalentPurchaseStatus.Success;
}
