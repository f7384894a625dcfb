/*
 * Checks the two storages that keep reward progress in a ProjectSaveState, one by level and wave,
 * the other by level and checkpoint. Progress goes from open to claimed and never back, and a
 * refused step must not save. Each storage gets a callback that raises _saves, so the tests can
 * tell real changes from refused ones.
 */
using Tindervale.Gameplay.Meta.Rewards;
using Tindervale.Gameplay.Save.Player;
using Xunit;

namespace Tindervale.Gameplay.Tests.Meta.Rewards;

public sealed class RewardProgressStorageTests
{
    private readonly ProjectSaveState _state = new();
    private int _saves;

    /// <summary>
    /// The order of the calls matters: a claim is refused until the reward is open, and a claimed
    /// one cannot be opened again. Wave 0 is refused as well, so just the two accepted steps save.
    /// </summary>
    [Fact]
    public void A_wave_reward_only_moves_forward()
    {
        var storage = new WaveRewardProgressStorage(_state, () => _saves++);
        Assert.False(storage.TryMarkClaimed(3, 2));
        Assert.True(storage.TryMarkOpen(3, 2));
        Assert.False(storage.TryMarkOpen(3, 2));
        Assert.True(storage.TryMarkClaimed(3, 2));
        Assert.False(storage.TryMarkOpen(3, 2));
        Assert.False(storage.TryMarkOpen(3, 0));
        Assert.Equal(WaveRewardProgressState.Claimed, storage.LoadOrDefault(3, 2));
        Assert.Equal(2, _saves);
    }

    /// <summary>
    /// Checkpoints run from 1 to 3. Inside that range opening and claiming save once each, which
    /// makes 2; outside of it nothing is saved.
    /// </summary>
    [Theory]
    [InlineData(0, false)]
    [InlineData(1, true)]
    [InlineData(3, true)]
    [InlineData(4, false)]
    public void A_level_has_three_checkpoints(int checkpoint, bool expected)
    {
        var storage = new LevelRewardCheckpointProgressStorage(_state, () => _saves++);
        Assert.Equal(expected, storage.TryMarkOpen(5, checkpoint));
        Assert.Equal(expected, storage.TryMarkClaimed(5, checkpoint));
        Assert.False(storage.TryMarkOpen(5, checkpoint));
        Assert.Equal(expected ? 2 : 0, _saves);
    }

    [Fact]
    public void Pruning_saves_only_when_something_went()
    {
        var storage = new LevelRewardCheckpointProgressStorage(_state, () => _saves++);
        foreach (var level in (int[])[3, 4, 5, 6]) storage.TryMarkOpen(level, 1);
        // Opening the four levels has saved already, so the count starts again to cover the
        // pruning alone.
        _saves = 0;

        storage.PruneToCurrentAndPreviousIncomplete(5);
        storage.PruneToCurrentAndPreviousIncomplete(5);
        Assert.Equal([4, 5], _state.LevelRewardCheckpointProgress.Select(level => level.LevelIndex).Order());
        Assert.Equal(1, _saves);

        // Level 4 was kept because its checkpoint was still unclaimed. Once that is claimed, the
        // same call removes the level and leaves the current one, 5.
        storage.TryMarkClaimed(4, 1);
        storage.PruneToCurrentAndPreviousIncomplete(5);
        Assert.Equal(5, Assert.Single(_state.LevelRewardCheckpointProgress).LevelIndex);
    }
}
