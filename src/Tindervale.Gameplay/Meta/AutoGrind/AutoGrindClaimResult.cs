/*
 * Reports how an auto grind claim ended; instances come only from Success and Fail, so a failure
 * carries no rewards, a success carries no reason, and neither Rewards nor FailureReason is null.
 */
using Tindervale.Gameplay.Meta.Rewards;

namespace Tindervale.Gameplay.Meta.AutoGrind;

public sealed class AutoGrindClaimResult
{
    private AutoGrindClaimResult(bool succeeded, IReadOnlyList<Reward>? rewards, string? failureReason)
    {
        Succeeded = succeeded;
        Rewards = rewards ?? [];
        FailureReason = failureReason ?? "";
    }

    public bool Succeeded { get; }
    public IReadOnlyList<Reward> Rewards { get; }
    public string FailureReason { get; }

    public static AutoGrindClaimResult Success(IReadOnlyList<Reward>? rewards) => new(true, rewards, "");

    public static AutoGrindClaimResult Fail(string? failureReason) => new(false, [], failureReason);
}
