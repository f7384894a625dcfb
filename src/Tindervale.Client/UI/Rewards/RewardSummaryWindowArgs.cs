using Tindervale.Client.Windows;
using Tindervale.Gameplay.Rewards;

namespace Tindervale.Client.Rewards;

/// <summary>Rewards that the player has got, in the order in which they are shown.</summary>
public sealed class RewardSummaryWindowArgs(IReadOnlyList<Reward>? rewards) : IWindowArgs
{
    public IReadOnlyList<Reward>? Rewards { get; } = rewards;
}
