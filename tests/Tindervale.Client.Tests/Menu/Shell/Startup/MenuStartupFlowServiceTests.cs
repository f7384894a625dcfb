/*
 * Checks what the menu does by itself when it opens: queued requests in their order, the offer,
 * the rewards of a battle and the question about an unfinished run. The test class itself plays
 * the resume prompt, the offers and the rating prompt, and _diary collects what happened. Start
 * builds a stage and lets its first startup pass; given a level source, it saves a run beforehand,
 * so that startup stops at the question until Answer closes it. Tests without a saved run then
 * call RunAsync themselves.
 */
using System.Diagnostics.CodeAnalysis;
using Autofac;
using Tindervale.Client.Core;
using Tindervale.Client.Menu.Shell;
using Tindervale.Client.Menu.Shell.Startup;
using Tindervale.Client.UI.ResumePrompt;
using Tindervale.Client.UI.Windows;
using Tindervale.Engine.Objects;
using Tindervale.Engine.Tasks;
using Tindervale.Gameplay.Meta.Activities;
using Tindervale.Gameplay.Meta.MetaShop;
using Tindervale.Gameplay.Meta.Rewards;
using Tindervale.Gameplay.Run.Checkpoint;
using Tindervale.Gameplay.Save;
using Xunit;

namespace Tindervale.Client.Tests.Menu.Shell.Startup;

public sealed class MenuStartupFlowServiceTests : IRunProgressPrompt, IMenuOffers, IRatingPrompt, IDisposable
{
    /// <summary>
    /// Written by the offer and by the requests made with Note, so its order is the order in which
    /// the flow reached them.
    /// </summary>
    private readonly List<string> _diary = [];
    private readonly RunProgressSaveService _runs = new(new LocalJsonSaveStorage());
    private MenuStage? _stage;

    public void Dispose() => _stage?.Dispose();

    [Fact]
    public void Everything_happens_in_its_order()
    {
        var stage = Start();
        var flow = stage.Game.Resolve<MenuStartupFlowService>();
        flow.Enqueue(Note("late", 2001));
        flow.Enqueue(Note("after the offer", 150));
        flow.Enqueue(Note("first", -1001));
        stage.Game.Await(flow.RunAsync(stage.Shell, default));
        // Ascending order decides, not the order of queuing: -1001, then the offer, then 150, then
        // 2001. The offer is not queued by the test; its place lies between -1001 and 150.
        Assert.Equal(["first", "offer", "after the offer", "late"], _diary);

        // What was queued is done, and whoever stops the rest has the last word.
        _diary.Clear();
        // Order 0 comes before the offer, so stopping here also cancels the offer and the diary
        // stays empty. The note queued during the run has to wait for the next one.
        flow.Enqueue(new MenuStartupRequest("stop", 0, (context, _) =>
        {
            context.Stop();
            flow.Enqueue(Note("next time", 0));
            return Task.CompletedTask;
        }));
        stage.Game.Await(flow.RunAsync(stage.Shell, default));
        Assert.Empty(_diary);
        stage.Game.Await(flow.RunAsync(stage.Shell, default));
        Assert.Equal(["next time", "offer"], _diary);
    }

    [Fact]
    public void A_battle_is_followed_by_its_rewards_and_perhaps_by_a_question()
    {
        var stage = Start();
        var pending = stage.Game.Resolve<PendingMenuRewardFlightService>();
        // Both the mark and the rewards must be set before RunAsync, which picks them up.
        pending.MarkPostBattleReturn();
        pending.SetPendingRewards([new Reward(RewardKind.Currency, "soft", 40)]);
        stage.Game.Await(stage.Game.Resolve<MenuStartupFlowService>().RunAsync(stage.Shell, default));
        // The wallet holds just the 40 of the reward. RateUs is on top because CanShowAfterBattle
        // answers true.
        Assert.Equal((40, "RateUs"), (stage.Wallet.GetCurrency("soft"), stage.Shell.ScreenService!.TopPopupInstance!.Config.Id));
        // The offer did not come: a start that ends with the rating question makes none.
        Assert.Empty(_diary);
    }

    [Fact]
    public void Who_quits_while_the_rewards_fly_is_asked_nothing()
    {
        var stage = Start();
        var pending = stage.Game.Resolve<PendingMenuRewardFlightService>();
        pending.MarkPostBattleReturn();
        pending.SetPendingRewards([new Reward(RewardKind.Currency, "soft", 40)]);
        // Kept as a task and not awaited, so that the quit falls into the flight of the rewards.
        var start = stage.Game.Resolve<MenuStartupFlowService>().RunAsync(stage.Shell, default);
        stage.Game.Step(5);
        stage.Game.RequestQuit();
        stage.Game.Step();
        // True only for a task that ran to its end; a cancelled or a failed one would not pass.
        Assert.True(start.IsCompletedSuccessfully);
    }

    [Fact]
    public void Who_starts_over_gives_the_old_run_up()
    {
        var stage = Start("main");
        Answer(RunProgressPopupResult.Restart);
        // The one entry is the offer: after a restart the startup goes on from the question to its
        // remaining steps.
        stage.Game.RunUntil(() => _diary.Count == 1, 1);
        Assert.False(_runs.HasSave);
        var failure = Assert.Single(stage.Game.Tracked, e => e.Name == "level_failed");
        // Giving up a saved run counts as a lost level, and the reason tells it from a defeat in
        // battle.
        Assert.Contains("""{"reason":"manual","hpmultiplier":1}""", failure.Values.Values);
    }

    [Theory]
    [InlineData("main", null)]
    [InlineData("hell", "hell")]
    public void Who_goes_on_leaves_the_menu(string levelSourceId, string? expectedLaunch)
    {
        var stage = Start(levelSourceId);
        var dungeons = stage.Game.Resolve<DungeonRunSessionService>();
        Answer(RunProgressPopupResult.Continue);
        // Both conditions are needed, since the battle can be active while the menu is still being
        // unloaded.
        stage.Game.RunUntil(static () => Scenes.Active.Name == SceneNames.Gameplay && Scenes.Find(SceneNames.Menu) is null, 2);
        // Only a dungeon leaves a pending launch: "hell" gives "hell", while "main" gives none.
        Assert.Equal(expectedLaunch, dungeons.TryGetPendingLaunch(out var launch) ? launch.ActivityId : null);
        Assert.Empty(_diary);
    }

    [Fact]
    public void A_dungeon_that_could_not_be_resumed_does_not_take_over_the_next_battle()
    {
        var stage = Start("hell");
        // Replaces the battle scene with one that throws while loading, after the player has
        // already chosen to go on.
        Scenes.Define(SceneNames.Gameplay, static _ => throw new InvalidOperationException("The way is blocked."));
        stage.Game.Expect("The way is blocked.");
        stage.Game.Expect(nameof(SceneTransitionService));
        Answer(RunProgressPopupResult.Continue);
        stage.Game.RunUntil(() => stage.Game.Log.Any(entry => entry.Text.Contains("The way is blocked.")), 2);
        // The log entry can come before the cleanup, so a few more steps pass before the launch is
        // checked.
        stage.Game.Step(5);
        Assert.False(stage.Game.Resolve<DungeonRunSessionService>().TryGetPendingLaunch(out _));
    }

    [Fact]
    public void The_shops_summary_waits_for_a_busy_menu()
    {
        // Before the camp opens, which would show the summary itself.
        _stage = new MenuStage(hasRealWindows: true, services: static services => services.RegisterBuildCallback(static scope =>
        {
            scope.Resolve<MetaShopService>().HandleGeneralPassEntitlement();
            // One below the order of the summary, so this request runs ahead of it.
            scope.Resolve<MenuStartupFlowService>().Enqueue(
                new MenuStartupRequest("busy", MenuStartupFlowService.MetaShopRewardSummaryRequestOrder - 1, static (context, token) =>
                {
                    // The opening is not awaited. The request is done at once, and the summary's
                    // turn comes while Quests is still on its way.
                    _ = context.OpenAsync<Quests>(null, token);
                    return Task.CompletedTask;
                }));
        }));
        _stage.Game.Step(120);
        Assert.Equal("RewardSummary", _stage.Shell.ScreenService!.TopPopupInstance!.Config.Id);
    }

    bool IRunProgressPrompt.TryBuildArgs([NotNullWhen(true)] out IWindowArgs? args)
    {
        // The question depends on the save alone: without one there are no arguments and the
        // startup passes it by.
        args = _runs.HasSave ? EmptyWindowArgs.Instance : null;
        return args is not null;
    }

    bool IRatingPrompt.CanShowAfterBattle() => true;

    Task<bool> IMenuOffers.TryAutoShowOfferAsync(MenuShell menuShell, CancellationToken cancellationToken)
    {
        _diary.Add("offer");
        return Task.FromResult(true);
    }

    private MenuStage Start(string? levelSourceId = null)
    {
        _stage = new MenuStage((_, _) =>
        {
            // Runs while the stage is being set up, so the save exists before the menu looks for
            // it.
            if (levelSourceId is not null) _runs.TrySave(new RunProgressSaveData { levelSourceId = levelSourceId, levelIndex = 4 });
        }, services =>
        {
            services.Offer<IRunProgressPrompt>(this);
            services.Offer<IMenuOffers>(this);
            services.Offer<IRatingPrompt>(this);
            // As a single instance, the flow a test resolves is the same each time, and requests
            // queued on it are there when RunAsync is called.
            services.RegisterType<MenuStartupFlowService>().SingleInstance();
        });
        _stage.Game.Step(10);
        // Without a save the first startup has already made its offer, which would spoil the
        // comparisons. With a save the flow still waits at the question, and anything in the diary
        // is worth seeing.
        if (levelSourceId is null) _diary.Clear();
        return _stage;
    }

    private void Answer(RunProgressPopupResult answer)
    {
        // Waits for the Opened state, not just for a popup on the stack, so the answer does not
        // meet a window that is still opening.
        _stage!.Game.RunUntil(() => _stage.Shell.ScreenService!.TopPopupInstance is { Window.State: WindowState.Opened }, 1);
        _stage.Shell.ScreenService!.TopPopupInstance!.Window.Close(answer);
    }

    /// <summary>
    /// Writes only after a frame has passed. If the flow did not await its requests, "offer" would
    /// stand before "first" in the diary.
    /// </summary>
    private MenuStartupRequest Note(string name, int order) => new(name, order, async (_, token) =>
    {
        await Frames.NextUpdate(token);
        _diary.Add(name);
    });
}
