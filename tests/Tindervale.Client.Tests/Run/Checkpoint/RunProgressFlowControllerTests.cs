using Tindervale.Client.Run.Checkpoint;
using Tindervale.Engine.Services;
using Tindervale.Gameplay.Battle;
using Tindervale.Gameplay.Content.Configs;
using Tindervale.Gameplay.Core.Timing;
using Tindervale.Gameplay.Meta.Activities;
using Tindervale.Gameplay.Run.Checkpoint;
using Tindervale.Gameplay.Save;
using Tindervale.Gameplay.Save.Player;
using Xunit;

namespace Tindervale.Client.Tests.Run.Checkpoint;

public sealed class RunProgressFlowControllerTests : IDisposable
{
    private readonly RunFlow _flow = new();
    private readonly RunProgressFlowController _progress;

    public RunProgressFlowControllerTests()
    {
        _flow.Player.TutorialStep = GameplayTutorialStepType.MergeTier4;
        _progress = new RunProgressFlowController(
            _flow.Stage.Host, new GameplayLoopSettings(), null, _flow.Player, _flow.Resolve<SaveService>(), _flow.Resolve<DateTimeService>(),
            _flow.Resolve<TimeManager>(), _flow.Resolve<DungeonRunSessionService>(), () => _flow.Stage.Board.CurrentBackpackService, () => _flow.Shop, () => _flow.Battle.RunState,
            _flow.HudController.CreateRewardedAbilityCooldownOfferWeaponIdsSnapshot, static _ => { }, _flow.HudController.Refresh);
        _progress.ConfigureScreenService(_flow.Screens);
    }

    public void Dispose() => _flow.Dispose();
    [Fact]
    public void A_run_goes_on_where_it_was_left()
    {
        _flow.FightUntil(BattleState.Battle);
        _flow.Battle.DebugFinishWave();
        _flow.Stage.Game.RunUntil(() => _flow.Battle.State == BattleState.Prep, 5);
        var run = _flow.Battle.RunState;
        (run.RunCurrency, run.BaseHp, run.currentXp, run.AssistUsed) = (37, 61.5f, 2, true);
        _progress.CaptureCurrentPrepInitialShopOffers();
        _flow.Shop.ShopService!.TryInsertSpecificRewardedOffer(0, "Sniper", 2, "place");
        Assert.True(_progress.TrySaveRunProgressCheckpoint(allowFirstWave: false, useCurrentShopState: true));
        var offers = _flow.Shop.ShopService.CreateOffersSnapshot();

        _flow.Stage.Host.InitializeRuntime();
        _flow.Shop.PrepareShopForUpcomingWave(RunFlow.OfferCount);
        Assert.True(_progress.TryResolveRunProgressSave(out var save));
        Assert.True(_flow.Battle.TryRestoreToWaveRowIndex(save.waveRowIndex));
        _progress.RestoreRunState(_flow.Battle.RunState, save);
        _progress.RestoreShopState(save);
        var restored = _flow.Battle.RunState;
        Assert.Equal((2, 37, 61.5f, 2, true), (restored.CurrentWave, restored.RunCurrency, restored.BaseHp, restored.currentXp, restored.AssistUsed));
        Assert.Equal((1, 10, 2), (save.completedWaves, save.totalWaves, save.backpackState!.placements.Count));
        Assert.Equal(RecordJson.Write(offers), RecordJson.Write(_flow.Shop.ShopService.Offers));
    }

    [Fact]
    public void The_first_wave_is_only_saved_when_something_was_earned()
    {
        Assert.False(_progress.TrySaveRunProgressCheckpoint(allowFirstWave: false, useCurrentShopState: true));
        Assert.False(_progress.HasSave);
        Assert.True(_progress.TrySaveRunProgressCheckpoint(allowFirstWave: true, useCurrentShopState: true));
        Assert.True(_progress.HasSave);
    }

    [Theory]
    [InlineData("main", 4, 3, null, true, true)]
    [InlineData("", 4, 3, null, true, true)]
    [InlineData("main", 3, 3, null, false, false)]
    [InlineData("main", 5, 3, null, false, false)]
    [InlineData("main", 4, -1, null, false, false)]
    [InlineData("hell", 4, 3, null, false, true)]
    [InlineData("hell", 4, 3, "Hell", true, true)]
    [InlineData("main", 4, 3, "hell", false, true)]
    public void Only_the_checkpoint_of_the_same_level_is_taken_up(
        string source, int levelIndex, int waveRowIndex, string? dungeon, bool isTaken, bool isKept)
    {
        if (levelIndex > 4) _flow.Stage.Game.Expect("skipped run progress save because level index does not match");
        if (waveRowIndex < 0) _flow.Stage.Game.Expect("waveRowIndex is invalid");
        if (dungeon is not null) _flow.EnterDungeon(dungeon, 4);
        Save(new RunProgressSaveData { levelSourceId = source, levelIndex = levelIndex, waveRowIndex = waveRowIndex });
        Assert.Equal(isTaken, _progress.TryResolveRunProgressSave(out _));
        Assert.Equal(isKept, _progress.HasSave);
    }

    [Fact]
    public void The_first_lessons_begin_at_their_beginning()
    {
        _flow.Player.TutorialStep = GameplayTutorialStepType.MergeTier3;
        Save(new RunProgressSaveData { levelIndex = 4 });
        Assert.False(_progress.TryResolveRunProgressSave(out _));
        Assert.False(_progress.HasSave);
    }

    [Theory]
    [InlineData(null, 7)]
    [InlineData("hell", 4)]
    public void A_dungeon_does_not_move_the_players_own_level(string? dungeon, int levelIndex)
    {
        if (dungeon is not null) _flow.EnterDungeon(dungeon, 7);
        Save(new RunProgressSaveData { levelSourceId = dungeon ?? "main", levelIndex = 7 });
        _progress.PrimeRunProgressLevelIndexForDirectGameplayStart();
        Assert.Equal(levelIndex, _flow.Player.CurrentLevelIndex);
    }

    [Theory]
    [InlineData("ContinueButton", false)]
    [InlineData("SurrenderButton", true)]
    public void Who_leaves_is_asked_about_his_run(string button, bool isLeaving)
    {
        var answer = _progress.ConfirmReturnToMenuAsync();
        _flow.Rest();
        _flow.Stage.Game.Click(button);
        Assert.Equal(isLeaving, _flow.Stage.Game.Await(answer));
        Assert.Equal(!isLeaving, _progress.HasSave);
    }

    private static void Save(RunProgressSaveData data) => new RunProgressSaveService(new LocalJsonSaveStorage()).TrySave(data);
}
