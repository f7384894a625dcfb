using Tindervale.Gameplay.Meta.Rewards;

namespace Tindervale.Client.Menu.Camp;

public enum WaveRewardItemState
{
    Locked = 0,

    /// <summary>Waits to be claimed.</summary>
    Reached = 1,
    Claimed = 2,
}

/// <summary>One of a level's rewards on the main menu.</summary>
/// <param name="WaveNumber">The wave that earns the reward.</param>
public readonly record struct WaveRewardsBarItemData(WaveRewardConfigData? Reward, WaveRewardItemState State, int WaveNumber);
