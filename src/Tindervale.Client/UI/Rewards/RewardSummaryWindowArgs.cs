using Tindervale.Client.UI.Windows;
using Tindervale.Gameplay.Meta.Rewards;

namespace Tindervale.Client.UI.Rewards;

/// <summary>Rewards that the player has got, in the order in which they are shown.</summary>
public sealed class RewardSummaryWindowArgs(IReadOnlyList<Reward>? rewards) : IWindowArgs
{
    public IReadOnlyList<Reward>? Rewards { get; } = rewards;
}
