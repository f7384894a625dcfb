/*
 * Carries the outcomes of granting, checking and paying, and the values of a preview, in objects
 * whose properties are set only on construction. The two spending results turn a null reason into
 * an empty text.
 */
namespace Tindervale.Gameplay.Meta.Rewards;

/// <summary>The outcome of a grant: <see cref="AppliedRewards"/> lists what was really given, in order.</summary>
public sealed class RewardApplyResult(bool succeeded, IReadOnlyList<Reward> appliedRewards, IReadOnlyList<string> warnings)
{
    /// <summary>
    /// RewardService sets this to false as soon as there is one warning. A granted fallback also
    /// warns, so false does not mean that the player got nothing.
    /// </summary>
    public bool Succeeded { get; } = succeeded;
    public IReadOnlyList<Reward> AppliedRewards { get; } = appliedRewards;
    public IReadOnlyList<string> Warnings { get; } = warnings;
}

public sealed class RewardCanSpendResult(bool canSpend, string? failureReason)
{
    public bool CanSpend { get; } = canSpend;
    public string FailureReason { get; } = failureReason ?? "";
}

public sealed class RewardSpendResult(bool succeeded, string? failureReason)
{
    public bool Succeeded { get; } = succeeded;
    public string FailureReason { get; } = failureReason ?? "";
}

/// <summary>
/// Holds the values rather than the reward, so a later ChangeAmount on the reward does not show
/// here.
/// </summary>
public sealed class RewardPreviewData(RewardKind kind, string id, int amount, string contextId, string title)
{
    public RewardKind Kind { get; } = kind;
    public string Id { get; } = id;
    public int Amount { get; } = amount;
    public string ContextId { get; } = contextId;
    public string Title { get; } = title;
}
