using Tindervale.Client.Menu.Camp;
using Tindervale.Client.Tests.Menu.Shell;
using Tindervale.Client.UI.Rewards;
using Tindervale.Client.UI.Windows;
using Tindervale.Gameplay.Meta.Rewards;
using Tindervale.Gameplay.Save.Player;
using Xunit;

namespace Tindervale.Client.Tests.Menu.Camp;

/// <summary>The player stands at level 4. Each level pays after wave 3, 5 and 8.</summary>
public sealed class WaveRewardTests : IDisposable
{
    private MenuStage _stage = null!;

    private WaveRewardsDatabaseSO Table => _stage.Game.Resolve<WaveRewardsDatabaseSO>();

    private string Shown => $"{_stage.Game.Text("ChapterText")}, {_stage.Game.Text("WaveText")}, "
        + (_stage.Game.Find<MainMenuView>()!.Object.Descendant("PlayButton")!.ActiveInHierarchy ? "play" : "claim");

    public void Dispose() => _stage.Dispose();

    [Fact]
    public void The_last_reward_of_a_level_comes_before_the_next_battle()
    {
        Start((3, 2), (3, 6));
        Assert.Equal("Level 3, Wave 6/6, claim", Shown);
        _stage.Game.Click("ClaimRewardButton");
        CloseSummary();
        Assert.Equal("Level 4, Wave 1/8, play", Shown);
        Assert.Equal((32, 13), (_stage.Wallet.GetCurrency("soft"), _stage.Wallet.GetCurrency("training_ticket")));
    }

    /// <summary>Whoever closes the game after one of his first victories comes back into the next battle, and not into the camp.</summary>
    [Fact]
    public void Rewards_that_were_left_behind_can_still_be_claimed()
    {
        Start((1, 2), (1, 5), (2, 2));
        Assert.Equal("Level 1, Wave 5/5, claim", Shown);
        _stage.Game.Click("ClaimRewardButton");
        CloseSummary();
        Assert.Equal("Level 4, Wave 1/8, play", Shown);
        Assert.Equal((24 + 28, 11), (_stage.Wallet.GetCurrency("soft"), _stage.Wallet.GetCurrency("training_ticket")));
    }

    [Fact]
    public void A_reward_in_the_middle_is_claimed_by_itself()
    {
        Start((4, 3), (4, 5));
        Assert.Equal("Level 4, Wave 1/8, play", Shown);
        ClickItem(0);
        CloseSummary();
        Assert.Equal(
            (36, WaveRewardProgressState.Claimed, WaveRewardProgressState.Open),
            (_stage.Wallet.GetCurrency("soft"), StateOf(4, 3), StateOf(4, 5)));

        // Claimed is claimed.
        ClickItem(0);
        _stage.Game.Step(10);
        Assert.Equal(36, _stage.Wallet.GetCurrency("soft"));
    }

    [Fact]
    public void A_reward_that_cannot_be_given_holds_nobody_up()
    {
        Start((3, 2), (3, 6));
        Assert.True(Table.TryGetLastRewardForLevel(3, out var last));
        last.rewardAmount = [];
        _stage.Game.Expect("Wave reward config has mismatched");
        _stage.Game.Click("ClaimRewardButton");
        CloseSummary();
        Assert.Equal("Level 4, Wave 1/8, play", Shown);
        Assert.Equal((32, WaveRewardProgressState.Open), (_stage.Wallet.GetCurrency("soft"), StateOf(3, 6)));
    }

    private void Start(params (int Level, int Wave)[] open) => _stage = new MenuStage(
        (state, _) =>
        {
            state.CurrentLevelIndex = 3;
            foreach (var (level, wave) in open) state.SetWaveRewardState(level, wave, WaveRewardProgressState.Open);
        },
        hasRealWindows: true);

    private WaveRewardProgressState StateOf(int level, int wave) => _stage.Game.Resolve<ProjectSaveState>().GetWaveRewardState(level, wave);

    private void ClickItem(int index)
    {
        var items = new List<WaveRewardItem>();
        _stage.Game.Find<WaveRewardsBar>()!.Object.FindAll(items);
        items[index].Object.Find<Engine.UI.Button>()!.Press();
    }

    private void CloseSummary()
    {
        _stage.Game.RunUntil(() => _stage.Game.Find<RewardSummaryView>() is { State: WindowState.Opened }, 2);
        _stage.Game.Click("CloseButton");
        _stage.Game.RunUntil(() => _stage.IsFooterUsable, 5);
        _stage.Game.Step(2);
    }
}
