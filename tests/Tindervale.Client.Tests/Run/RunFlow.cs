/*
 * Builds a playable run on top of RunStage for tests of the shop, the HUD and the phases. The
 * constructor wires economy, shop, HUD and phase controllers together, many of them through
 * delegates that look up the current object when called, and then enters the first prep phase.
 * Tests act through the properties, move the battle on with FightUntil and let windows settle with
 * Rest. Ability clicks, cooldowns and hints are collected for them to read.
 */
using Tindervale.Client.Hud;
using Tindervale.Client.Run.Hud;
using Tindervale.Client.Run.Phases;
using Tindervale.Client.Run.Shop;
using Tindervale.Client.UI.Windows;
using Tindervale.Gameplay.Battle;
using Tindervale.Gameplay.Core.Timing;
using Tindervale.Gameplay.Meta.Activities;
using Tindervale.Gameplay.Run.Analytics;
using Tindervale.Gameplay.Save.Player;
using Tindervale.Gameplay.Services.Ads;
using Tindervale.Gameplay.Services.Analytics;
using Tindervale.Gameplay.Services.Audio;

namespace Tindervale.Client.Tests.Run;

/// <summary>A run with its shop, its HUD and its phases, as the player meets it. The test does what is left for the run's own loop.</summary>
internal sealed class RunFlow : IDisposable
{
    public const int OfferCount = 3;
    public const string LevelId = "5";

    public RunFlow(params ReadOnlySpan<(string WeaponId, int Tier, int X, int Y)> weapons)
    {
        // An empty list does not mean an empty backpack: it brings the two default weapons.
        Stage = new RunStage(weapons.Length > 0 ? weapons : [("TheBoy", 2, 0, 0), ("Iceman", 1, 1, 0)]);
        Screens = Resolve<ScreenService>();
        Hud.ConfigureScreenService(Screens);
        Hud.Bind(Callbacks = new GameplayHudCallbacks());
        // Tests count on these figures: the sale of 7 in StoredShopSellRewardFlightControllerTests
        // ends at 107 only from a start of 100.
        Economy = new RunEconomyService(
            new RunEconomyConfigData { startingCurrency = 100, reviveCurrencyReward = 20 }, new ShopConfigData { baseRerollCost = 5, rerollCostDelta = 5 });
        Economy.Initialize(Battle.RunState);
        Shop = new RunShopController(
            Stage.Host, () => Stage.Host.Controller, () => Economy, Player, Resolve<PlayerMetaSaveData>(), null, () => Hints++,
            Resolve<RewardedAdsService>(), Resolve<AnalyticsService>(), Resolve<DungeonRunSessionService>());
        HudController = new RunHudController(
            Hud, () => Stage.Host.Controller, static () => new NoTutorial(), () => Economy, () => Stage.Board.CurrentBackpackService, () => Shop,
            () => Stage.Host.CurrentLevelIndex + 1, () => Stage.Host.Settings, Stage.Host.GetWeaponAbilityButtonUiStates, AbilityClicks.Add,
            Cooldowns.Add, Resolve<TimeManager>(), Stage.Host.BossIntroPresentation, Resolve<AnalyticsService>(), Resolve<RewardedAdsService>(),
            isStartBattleBlocked: () => IsStartBlocked);
        Prep = new PrepPhaseController(Stage.Host, Shop, Hud, HudController.Refresh, static _ => { }, OfferCount);
        Phases = new RunPhaseController(Stage.Host, Hud, Prep, HudController, Shop, Resolve<IAudioService>());
        Analytics = new RunAnalyticsResolver(
            Resolve<DungeonRunSessionService>(), Resolve<AnalyticsService>(), static () => LevelId, static () => 1f, static () => false);
        Waves = new WaveChunkAnalyticsTracker(Resolve<AnalyticsService>(), static () => 1f);
        Shop.Initialize(Stage.Host.WeaponDatabase, Stage.Board.CurrentBackpackService, null);
        // Subscribed before the first prep phase is entered, so that any state change it causes
        // already reaches the prep controller.
        Battle.OnBattleStateChanged += Prep.HandleBattleStateChanged;
        Prep.ResetForNewRun();
        Prep.EnterInitialPrep();
        Stage.Game.Step(2);
    }

    public RunStage Stage { get; }

    public ScreenService Screens { get; }

    public GameplayHudCallbacks Callbacks { get; }

    public RunEconomyService Economy { get; }

    public RunShopController Shop { get; }

    public RunHudController HudController { get; }

    public PrepPhaseController Prep { get; }

    public RunPhaseController Phases { get; }

    public RunAnalyticsResolver Analytics { get; }

    public WaveChunkAnalyticsTracker Waves { get; }

    public GameplayLoopHudView Hud => Stage.Hud;

    public BattleController Battle => Stage.Battle;

    /// <summary>What the player has reached.</summary>
    public ProjectSaveState Player => Resolve<ProjectSaveState>();

    /// <summary>How often the hint about too few coins was shown.</summary>
    public int Hints { get; private set; }

    public List<string> AbilityClicks { get; } = [];

    public List<string> Cooldowns { get; } = [];

    public bool IsStartBlocked { get; set; }

    public T Resolve<T>() where T : notnull => Stage.Game.Resolve<T>();

    public void FightUntil(BattleState state)
    {
        // Starts a wave only from prep; in other states it just waits. Battle has to be seen
        // before the wanted state, so a call made after the wave is lost would wait for another
        // battle.
        if (Battle.State == BattleState.Prep) Phases.TryStartBattle();
        Stage.Game.RunUntil(() => Battle.State == BattleState.Battle, 10);
        if (state != BattleState.Battle) Stage.Game.RunUntil(() => Battle.State == state, 60);
    }

    /// <summary>Waits until no window comes or goes.</summary>
    public void Rest()
    {
        // Gives a window that was just asked for time to begin opening; without these steps IsBusy
        // could still be false and the wait would end at once.
        Stage.Game.Step(2);
        Stage.Game.RunUntil(() => !Screens.IsBusy, 5);
        Stage.Game.Step(2);
    }

    /// <summary>Lets the run count as one of a dungeon. Its battle stays that of the main game.</summary>
    public void EnterDungeon(string activityId, int levelIndex)
    {
        var dungeons = Resolve<DungeonRunSessionService>();
        // Activation takes up the launch queued here, hence the order. Its answer is dropped, so a
        // test that needs the dungeon has to look at the session itself.
        dungeons.QueueLaunch(activityId, levelIndex);
        dungeons.TryActivatePendingLaunch(out _);
    }

    public void Dispose()
    {
        // Goes from the users to the used: the phases hold the prep and HUD controllers, and all
        // of them lean on the stage, whose game goes down last.
        Phases.Dispose();
        Prep.Dispose();
        HudController.Dispose();
        Stage.Dispose();
    }
}
