/*
 * Checks what RunResultFlowController pays when a run ends and which progress it records. A
 * RunFlow supplies the stage, the HUD and the services, and the controller is built on them by
 * hand. The tests report a win or a loss, or work out rewards directly, then claim them and read
 * the player's level, the wallet and the pending rewards. Ordinary rewards wait in MenuRewards for
 * the menu, while those of a dungeon reach the wallet at the claim.
 */
using Tindervale.Client.Menu.Shell.Startup;
using Tindervale.Client.Run.Ending;
using Tindervale.Gameplay.Core;
using Tindervale.Gameplay.Meta.Activities;
using Tindervale.Gameplay.Meta.Rewards;
using Tindervale.Gameplay.Save;
using Tindervale.Gameplay.Save.Player;
using Tindervale.Gameplay.Services.Ads;
using Xunit;

namespace Tindervale.Client.Tests.Run.Ending;

/// <summary>The run is that of the fifth level, which pays 180 soft, 2 training tickets, 2 talent tokens and 5 hard.</summary>
public sealed class RunResultFlowControllerTests : IDisposable
{
    private readonly RunFlow _flow = new();
    private readonly RunResultFlowController _result;

    public RunResultFlowControllerTests()
    {
        _result = new RunResultFlowController(
            _flow.Stage.Host, _flow.Hud, _flow.Player, Meta, _flow.Resolve<SaveService>(), _flow.Resolve<RewardService>(), MenuRewards,
            _flow.Resolve<MetaGameActivityManager>(), _flow.Resolve<DungeonRunSessionService>(), _flow.Resolve<MenuStartupFlowService>(),
            _flow.Resolve<RewardedAdsService>(), _flow.Analytics, _flow.Waves, static () => RunFlow.LevelId);
        _result.ResetForNewLoop();
    }

    public void Dispose() => _flow.Dispose();

    private PlayerMetaSaveData Meta => _flow.Resolve<PlayerMetaSaveData>();

    private PendingMenuRewardFlightService MenuRewards => _flow.Resolve<PendingMenuRewardFlightService>();

    /// <summary>
    /// Multiplier 2 doubles each amount, so 180 becomes 360. A player who is already at index 9
    /// gets half for this older level: 180 becomes 90 and 5 becomes 2.
    /// </summary>
    [Theory]
    [InlineData(4, 1, 180, 2, 5, 2)]
    [InlineData(4, 2, 360, 4, 10, 4)]
    [InlineData(9, 1, 90, 1, 2, 1)]
    public void A_win_opens_the_next_level_and_pays_once(int reachedLevelIndex, int multiplier, params int[] amounts)
    {
        _flow.Player.CurrentLevelIndex = reachedLevelIndex;
        _result.HandleRunWon(_flow.Phases);
        _flow.Stage.Game.RunUntil(() => _flow.Hud.ResultScreenView is not null, 3);
        Assert.True(_result.HasPendingResultRewards);
        _result.TryClaimPendingRewards(multiplier);
        Assert.False(_result.HasPendingResultRewards);
        // The second claim finds nothing pending, so the amounts below are still those of one
        // payment.
        _result.TryClaimPendingRewards(multiplier);
        // The index ends one past the level that was played, so a start at 9 also ends at 5.
        Assert.Equal(5, _flow.Player.CurrentLevelIndex);
        Assert.True(MenuRewards.TryConsume(out var rewards));
        Assert.Equal(amounts, rewards.Select(reward => reward.Amount));
    }

    [Fact]
    public void A_loss_pays_for_the_waves_that_were_won_but_nothing_hard()
    {
        for (var wave = 1; wave <= 5; wave++) _flow.Battle.RunState.CompletedWaves.Add(wave);
        _result.HandleRunLost();
        _result.UpdateResultRewards(isWin: false);
        _result.TryClaimPendingRewards(1);
        Assert.Equal(4, _flow.Player.CurrentLevelIndex);
        Assert.True(MenuRewards.TryConsume(out var rewards));
        // Five won waves bring 45, a quarter of the full 180, and Assert.Single shows that no
        // other reward comes along.
        Assert.Equal(45, Assert.Single(rewards).Amount);
    }

    [Fact]
    public void A_run_that_earned_nothing_has_nothing_to_claim()
    {
        _result.UpdateResultRewards(isWin: false);
        Assert.False(_result.HasPendingResultRewards);
        _result.TryClaimPendingRewards(2);
        Assert.False(MenuRewards.HasPendingRewards);
    }

    [Fact]
    public void A_dungeon_has_its_own_levels_and_pays_at_once()
    {
        _flow.EnterDungeon("hell", 2);
        var softBefore = Meta.Wallet.GetCurrency(GameConstants.CurrencyIds.Soft);
        _result.HandleRunWon(_flow.Phases);
        _result.TryClaimPendingRewards(2);
        _result.TryClaimPendingRewards(2);
        // Winning index 2 raises the dungeon's own mark to 3 and leaves the campaign index at 4.
        Assert.Equal((4, 3), (_flow.Player.CurrentLevelIndex, Meta.DungeonProgress.RedMaxPassedLevelIndex));
        // The 390 shows that the first claim doubled 195 and the second added nothing.
        Assert.Equal(2 * 195, Meta.Wallet.GetCurrency(GameConstants.CurrencyIds.Soft) - softBefore);
        Assert.False(MenuRewards.HasPendingRewards);
        Assert.True(_flow.Resolve<DungeonRunSessionService>().TryConsumePendingReturnRewardFlights(out _));

        _result.FinalizeDungeonRunReturnToMenu();
        Assert.False(_flow.Resolve<DungeonRunSessionService>().HasActiveLaunch);
    }

    [Fact]
    public void A_lower_floor_won_again_takes_none_away()
    {
        Meta.DungeonProgress.SetRedMaxPassedLevelIndex(7);
        _flow.EnterDungeon("hell", 2);
        _result.HandleRunWon(_flow.Phases);
        // This win by itself would give 3, so the higher mark has to be kept.
        Assert.Equal(7, Meta.DungeonProgress.RedMaxPassedLevelIndex);
    }
}
