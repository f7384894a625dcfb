/*
 * Builds the container for what outlasts a scene. Configure registers the content, device, player,
 * reward, progress, offer, tutorial, save and debug services; their lambdas run only when
 * something is resolved, so they can name types registered further down. Once the container is
 * built, BindPlayer hands the save state and clock to static services and makes the object that
 * carries the lifecycle components. The services share one PlayerMetaSaveData and one
 * ProjectSaveState. Some need to request a save while SaveService in turn depends on them, so
 * SaveRequest postpones that resolve.
 */
using Autofac;
using Tindervale.Client.Debugging;
using Tindervale.Client.Menu.Collection;
using Tindervale.Client.Menu.Offers;
using Tindervale.Client.Menu.Rating;
using Tindervale.Client.Menu.Shell;
using Tindervale.Client.Menu.Shell.Startup;
using Tindervale.Client.Run.Loop;
using Tindervale.Client.Services.Audio;
using Tindervale.Client.Services.Timing;
using Tindervale.Client.Tutorials.Menu;
using Tindervale.Client.UI.ResumePrompt;
using Tindervale.Client.UI.Rewards;
using Tindervale.Client.UI.TutorialOverlay;
using Tindervale.Client.UI.Widgets;
using Tindervale.Engine.Objects;
using Tindervale.Engine.Platform;
using Tindervale.Engine.Services;
using Tindervale.Gameplay.Battle;
using Tindervale.Gameplay.Battle.Backpack;
using Tindervale.Gameplay.Combat;
using Tindervale.Gameplay.Content;
using Tindervale.Gameplay.Core;
using Tindervale.Gameplay.Core.Input;
using Tindervale.Gameplay.Core.Localization;
using Tindervale.Gameplay.Core.Timing;
using Tindervale.Gameplay.Core.VideoCapture;
using Tindervale.Gameplay.Core.Weapons;
using Tindervale.Gameplay.Debugging;
using Tindervale.Gameplay.Meta.Activities;
using Tindervale.Gameplay.Meta.AutoGrind;
using Tindervale.Gameplay.Meta.BattlePass;
using Tindervale.Gameplay.Meta.Collection;
using Tindervale.Gameplay.Meta.MetaShop;
using Tindervale.Gameplay.Meta.Notifications;
using Tindervale.Gameplay.Meta.Offers;
using Tindervale.Gameplay.Meta.Offers.Features;
using Tindervale.Gameplay.Meta.Offers.Registration;
using Tindervale.Gameplay.Meta.Quests;
using Tindervale.Gameplay.Meta.Rewards;
using Tindervale.Gameplay.Meta.TimedGrants;
using Tindervale.Gameplay.Meta.UserMeta;
using Tindervale.Gameplay.Progression.Talents;
using Tindervale.Gameplay.Run.Checkpoint;
using Tindervale.Gameplay.Save;
using Tindervale.Gameplay.Save.Player;
using Tindervale.Gameplay.Services.Ads;
using Tindervale.Gameplay.Services.Analytics;
using Tindervale.Gameplay.Services.Audio;
using Tindervale.Gameplay.Services.Device;
using Tindervale.Gameplay.Services.Publisher;
using Tindervale.Gameplay.Tutorials;

namespace Tindervale.Client.Bootstrap;

/// <summary>What lives as long as the game: content, the player's state and save, and the services around them.</summary>
public sealed class ProjectLifetimeScope : ScopeComponent
{
    private const int FrameRate = 60;

    /// <summary>
    /// Must be set before Configure runs: the registrations read its parts at once, and null would
    /// throw at the first of them.
    /// </summary>
    public GameContent? content;
    public DebugMenuBuildDefaults debugMenuBuildDefaults = new();

    protected override void Configure(ScopeBuilder builder)
    {
        builder.OnBuilt(static _ => Machine.Device.TargetFrameRate = FrameRate);
        RegisterContent(builder, content!);
        RegisterDevice(builder);
        RegisterPlayer(builder.Services, debugMenuBuildDefaults);
        RegisterRewards(builder.Services);
        RegisterProgress(builder.Services);
        RegisterOffers(builder.Services);
        RegisterTutorials(builder.Services);
        RegisterSave(builder.Services);
        builder.EntryPoint<ProjectSaveEntryPoint>();
        // Waits for the build because it resolves services, which needs the finished container.
        builder.OnBuilt(BindPlayer);

        // Once, before any scene reads the checkpoint.
        builder.OnBuilt(_ => new RunProgressValidator(content!).RefuseIfDamaged(new RunProgressSaveService(new LocalJsonSaveStorage())));
        MetaGameActivityRegistration.Register(builder.Services, content!.ActivitiesConfig);
        RegisterDebug(builder.Services);
        builder.Instance(debugMenuBuildDefaults);
        DebugRegistration.Register(builder);
    }

    /// <summary>
    /// Registers the parts and not GameContent itself, so a service asks for just the config it
    /// uses. RuntimeSettings and PerkDatabase are left out, since GameplayScene passes them to
    /// GameplayBootstrap and GameplayLifetimeScope registers them for the run.
    /// </summary>
    private static void RegisterContent(ScopeBuilder builder, GameContent content)
    {
        builder.Instance(content.LevelDatabase);
        builder.Instance(content.LevelRewardsAndHpConfig);
        builder.Instance(content.WaveRewardsDatabase);
        builder.Instance(content.DailyQuestDatabase);
        builder.Instance(content.LocalNotificationConfig);
        builder.Instance(content.TimedCurrencyGrantConfig);
        // The extra IRewardProvider registration, here and on the battle pass config, lets
        // RewardRuntimeValidationService collect both through IEnumerable. ExternallyOwned keeps
        // the container from disposing the config, which belongs to the content.
        builder.Services.RegisterInstance(content.QuestConfig).As<QuestConfigSO, IRewardProvider>().ExternallyOwned();
        builder.Services.RegisterInstance(content.BattlePassConfig).As<BattlePassConfigSO, IRewardProvider>().ExternallyOwned();
        builder.Instance(content.BattlePassXpSourceConfig);
        builder.Instance(content.LayoutDatabase);
        builder.Instance(content.UnitDatabase);
        builder.Instance(content.WeaponDatabase);
        builder.Instance(content.WeaponMasteryDatabase);
        builder.Instance(content.WeaponVisualCatalog);
        builder.Instance(content.WeaponStatPresentationConfig);
        builder.Instance(content.WeaponCardUpgradeCostConfig);
        builder.Instance(content.RewardCatalogRegistry);
        builder.Instance(content.RewardFlightVisualCatalog);
        builder.Instance(content.MetaShopConfig);
        builder.Instance(content.OffersConfig);
        builder.Instance(content.SoundsConfig);
        builder.Instance(content.MetaTutorialCatalog);
        builder.Instance(content.GameplayTutorialPresentationConfig);
    }

    private static void RegisterDevice(ScopeBuilder builder)
    {
        var services = builder.Services;
        services.RegisterType<ApplicationSettingsData>().SingleInstance();
        // Both types lead to one SoundController. With As, Autofac drops the default registration
        // under the class itself, so the class is listed too.
        services.RegisterType<SoundController>().As<SoundController, IAudioService>().SingleInstance();
        builder.EntryPoint<SoundControllerLifetime>();
        services.RegisterType<AnalyticsService>().SingleInstance();
        services.RegisterType<CurrencyAnalyticsTracker>().SingleInstance();
        services.RegisterType<OstrelKitVariableProvider>().SingleInstance();
        // Takes the save method directly, so making a TimeManager makes SaveService first. That
        // works only as long as SaveService does not need a TimeManager.
        services.Register(static c => new TimeManager(
            c.Resolve<ProjectSaveState>(), c.Resolve<DateTimeService>(), c.Resolve<SaveService>().RequestForceSave)).SingleInstance();
        services.Register(static c => new DateTimeService(c.Resolve<ProjectSaveState>(), SaveRequest(c))).SingleInstance();
        // The instance is static and is registered so that injected code and code that uses Shared
        // work with the same object. The container must not dispose it.
        services.Register(static _ => ApplicationTimeChangeGuardService.Shared).SingleInstance().ExternallyOwned();
        services.Register(static c => new UserMetaService(c.Resolve<DateTimeService>(), Machine.Device.Version)).SingleInstance();
        services.Register(static c => new RewardedAdsService(
            c.Resolve<BattleDebugSettings>(), c.Resolve<ProjectSaveState>(), SaveRequest(c), c.Resolve<RewardService>(),
            c.Resolve<IBattlePassXpAwards>(), c.Resolve<IQuestProgress>())).SingleInstance();
    }

    private static void RegisterPlayer(ContainerBuilder services, DebugMenuBuildDefaults debugDefaults)
    {
        // One instance for the whole game. Services such as WalletDomainService receive only a
        // part of it, read when they are made, so the parts must be filled in place: a part
        // replaced later would not reach a service already made.
        services.RegisterInstance(new PlayerMetaSaveData());
        services.RegisterInstance(new ProjectSaveState());
        services.RegisterType<MetaStateChangeNotifier>().SingleInstance();
        services.Register(c => new NonBattlePriceDebugSettings(c.Resolve<MetaStateChangeNotifier>(), debugDefaults.IsDevUiEnabled))
            .SingleInstance();
        services.Register(static c => new MetaPriceResolver(c.Resolve<NonBattlePriceDebugSettings>())).SingleInstance();
        // The tracker's Track method is passed as a callback, so the wallet needs no knowledge of
        // the tracker's type.
        services.Register(static c => new WalletDomainService(
            c.Resolve<PlayerMetaSaveData>().Wallet, c.Resolve<MetaStateChangeNotifier>(), c.Resolve<CurrencyAnalyticsTracker>().Track))
            .SingleInstance();
        services.Register(static c => new CollectionsDomainService(
            c.Resolve<PlayerMetaSaveData>().Collections, c.Resolve<MetaStateChangeNotifier>(), c.Resolve<ProjectSaveState>())).SingleInstance();
        services.Register(static c => new AccountStateDomainService(c.Resolve<PlayerMetaSaveData>().AccountState)).SingleInstance();
        services.Register(static c => new ActivityProgressDomainService(c.Resolve<PlayerMetaSaveData>().ActivityProgress)).SingleInstance();
        services.Register(static c => new TalentPurchaseService(
            c.Resolve<PlayerMetaSaveData>().Talents, c.Resolve<PlayerMetaSaveData>().Wallet, c.Resolve<ProjectSaveState>(),
            c.Resolve<MetaPriceResolver>(), c.Resolve<WalletDomainService>())).SingleInstance();
        services.RegisterType<DailyRewardProgressService>().SingleInstance();
        services.RegisterType<BattlePassProgressService>().SingleInstance();
        services.RegisterType<ActivityWorkflowStateService>().SingleInstance();
        services.RegisterType<DungeonRunSessionService>().SingleInstance();
    }

    /// <summary>Registers rewards, purchases and upgrades outside of battles.</summary>
    private static void RegisterRewards(ContainerBuilder services)
    {
        services.RegisterType<RewardService>().SingleInstance();
        services.RegisterType<RewardVisualService>().As<RewardVisualService, IRewardVisuals>().SingleInstance();
        services.RegisterType<PendingMenuRewardFlightService>().SingleInstance();
        // The providers are gathered once, when the service is made. GameplayEntryPoint calls
        // ValidateAtStartup on it before the loop is initialized; a new provider joins the list by
        // being registered As IRewardProvider.
        services.Register(static c => new RewardRuntimeValidationService(
            c.Resolve<RewardCatalogRegistrySO>(), [.. c.Resolve<IEnumerable<IRewardProvider>>()])).SingleInstance();
        services.RegisterType<MetaShopService>().SingleInstance();
        services.RegisterType<MetaShopPurchaseController>().SingleInstance();
        services.Register<IWeaponUpgradeLevelProvider>(static c =>
            new SavedWeaponUpgradeLevelProvider(c.Resolve<PlayerMetaSaveData>().Collections)).SingleInstance();
        services.RegisterType<WeaponUpgradeModifierApplier>().SingleInstance();
        services.RegisterType<WeaponUpgradePreviewBuilder>().SingleInstance();
        services.RegisterType<WeaponCardProgressionService>().SingleInstance();
        // Reachable only as IWeaponKillListener; resolving WeaponCardKillXpService by its own type
        // would fail.
        services.RegisterType<WeaponCardKillXpService>().As<IWeaponKillListener>().SingleInstance();
        services.RegisterType<WeaponCollectionUpgradeMarkerService>().SingleInstance();
        services.RegisterType<WeaponCardStateFactory>().SingleInstance();
        services.RegisterType<MenuLifecycleEvents>().SingleInstance();
        services.RegisterType<RunProgressPrompt>().As<IRunProgressPrompt>().SingleInstance();
        services.RegisterType<MenuStartupFlowService>().SingleInstance();
        services.RegisterType<RateUsPromptService>().As<RateUsPromptService, IRatingPrompt>().SingleInstance();
    }

    /// <summary>Registers quests, the battle pass, timed rewards and reminders.</summary>
    private static void RegisterProgress(ContainerBuilder services)
    {
        // The day and the save are passed as delegates: the first is worked out afresh at each
        // call, the second puts off resolving SaveService until a save is asked for.
        services.Register(static c => new QuestController(
            c.Resolve<QuestConfigSO>(), c.Resolve<PlayerMetaSaveData>(), c.Resolve<RewardService>(), c.Resolve<DateTimeService>(),
            PlayerDay(c), SaveRequest(c))).As<QuestController, IQuestProgress>().SingleInstance();
        services.Register(static c => new DailyQuestProgressService(
            c.Resolve<ActivityProgressDomainService>(), c.Resolve<DateTimeService>(), SaveRequest(c))).SingleInstance();
        services.Register(static c => new BattlePassService(
            c.Resolve<BattlePassConfigSO>(), c.Resolve<PlayerMetaSaveData>(), c.Resolve<RewardService>(), SaveRequest(c))).SingleInstance();
        services.RegisterType<BattlePassXpAwardService>().As<BattlePassXpAwardService, IBattlePassXpAwards>().SingleInstance();
        services.RegisterType<BattlePassPurchaseController>().SingleInstance();
        services.Register(static c => new AutoGrindService(
            c.Resolve<ProjectSaveState>(), c.Resolve<DateTimeService>(), c.Resolve<LevelRewardsAndHpConfigSO>(), c.Resolve<RewardService>(),
            c.Resolve<DailyQuestDatabaseSO>(), c.Resolve<DailyQuestProgressService>(), SaveRequest(c), c.Resolve<IBattlePassXpAwards>(),
            c.Resolve<IQuestProgress>())).SingleInstance();
        services.RegisterType<TimedCurrencyGrantService>().SingleInstance();
        services.RegisterType<LocalNotificationService>().SingleInstance();
    }

    private static void RegisterOffers(ContainerBuilder services)
    {
        services.RegisterType<ProjectSaveOfferPlayerLevelProvider>().As<IOfferPlayerLevelProvider>().SingleInstance();
        services.RegisterType<FullEnergyPackOfferService>().SingleInstance();
        services.RegisterType<FiatOfferFeature>().As<FiatOfferFeature, IOfferRegistration>().SingleInstance();
        services.RegisterType<TalentProgressionOfferService>().As<TalentProgressionOfferService, IOfferRegistration>().SingleInstance();
        services.RegisterType<OfferPopups>().As<IOfferRegistration>().SingleInstance();
        // Filled on first resolve: each IOfferRegistration registers with one context, which here
        // means FiatOfferFeature, TalentProgressionOfferService and OfferPopups. A new feature
        // takes part once it is registered As IOfferRegistration. None of them may take the
        // context in its constructor, since the context is still being made while they are
        // resolved, and Autofac would report a circular dependency.
        services.Register(static c =>
        {
            var registrations = new OfferRegistrationContext();
            foreach (var feature in c.Resolve<IEnumerable<IOfferRegistration>>()) feature.Register(registrations);
            return registrations;
        }).SingleInstance();
        services.RegisterType<OfferController>().SingleInstance();
        services.RegisterType<MenuOffers>().As<IMenuOffers>().SingleInstance();
    }

    private static void RegisterTutorials(ContainerBuilder services)
    {
        services.RegisterInstance(TutorialAnchorRegistry.Shared).ExternallyOwned();
        services.RegisterType<MetaTutorialGameStateSetupService>().SingleInstance();
        services.RegisterType<MetaTutorialService>().As<MetaTutorialService, IMenuTutorials>().SingleInstance();
    }

    private static void RegisterSave(ContainerBuilder services)
    {
        services.RegisterType<SaveRepository>().SingleInstance();
        services.RegisterType<FileSaveStorage>().SingleInstance();
        services.RegisterType<JsonSaveSerializer>().SingleInstance();
        services.RegisterType<SaveMigrationService>().SingleInstance();
        services.RegisterType<LegacyPreferenceSaveMigration>().SingleInstance();
        services.RegisterType<SaveValidator>().SingleInstance();
        services.RegisterType<DefaultSaveFactory>().SingleInstance();
        // BindPlayer resolves it once the container is built, so a missing registration for its
        // constructor shows at start-up and not at the first save.
        services.RegisterType<SaveService>().SingleInstance();
    }

    private static void RegisterDebug(ContainerBuilder services)
    {
        services.RegisterType<BattleControllerAccessor>().SingleInstance();
        services.RegisterType<BackpackServiceAccessor>().SingleInstance();
        services.RegisterType<GameplayLoopControllerAccessor>().SingleInstance();
        services.RegisterType<DebugPointerInputBlocker>().SingleInstance();
        // Needed outside the debug tools as well: RewardedAdsService resolves BattleDebugSettings,
        // so without this registration the ads service could not be made.
        services.RegisterType<BattleDebugSettings>().SingleInstance();
        services.RegisterType<OstrelGamesChromakeySettings>().SingleInstance();
    }

    /// <summary>A save request that resolves the save service late, for services that the save service depends on.</summary>
    private static Action SaveRequest(IComponentContext context)
    {
        // The context passed to a registration lambda is valid only while that resolve runs, so
        // the delegate must not capture it. The lifetime scope stays usable afterwards.
        var scope = context.Resolve<ILifetimeScope>();
        // Each call resolves again, but SaveService is a single instance, so the same object
        // answers. Calling the delegate inside the constructor of a service that SaveService is
        // waiting for would bring the circular dependency back.
        return () => scope.Resolve<SaveService>().RequestForceSave();
    }

    /// <summary>The player's game day, from 1.</summary>
    private static Func<int> PlayerDay(IComponentContext context)
    {
        // PERF: called on every hit of a battle, and each resolve allocates.
        var userMeta = context.Resolve<UserMetaService>();
        // The day count is read at each call, so a changed value is seen at once. With 0 days
        // since the first launch the result is 1, with 6 it is 7.
        return () => userMeta.Data.daysSinceFirstLaunch + 1;
    }

    private static void BindPlayer(ILifetimeScope scope)
    {
        // GameHaptics, GameLocalNotifications and GameLocalization are used through static
        // methods, which the container cannot inject into, so they are handed the one save state
        // that the services also use.
        var saveState = scope.Resolve<ProjectSaveState>();
        GameHaptics.BindSaveState(saveState);
        GameLocalNotifications.BindSaveState(saveState);
        GameLocalization.BindSaveState(saveState);
        var clock = scope.Resolve<DateTimeService>();
        // GameplayLifetimeScope sets the same kind of provider again; here it covers the menu and
        // whatever runs before a battle.
        InternetConnectionStatusService.Shared.UseUtcNowProvider(() => clock.UtcNow);
        var guard = scope.Resolve<ApplicationTimeChangeGuardService>();
        // When the guard reports a suspicious time change, auto-grind resets its accumulation.
        // Resolving the service here also makes it at start-up, together with what its constructor
        // needs.
        guard.SuspiciousTimeChanged += scope.Resolve<AutoGrindService>().ResetAccumulationAfterSuspiciousTimeChange;

        var bridge = new SceneObject("ProjectLifecycleBridge");
        // Without this a scene change would destroy the object and the lifecycle components on it.
        Lifetime.KeepAcrossScenes(bridge);
        // SaveService is resolved now, but the pending rewards and RewardService are looked up
        // only when the bridge calls the lambda, so GrantPending works on what is pending at that
        // moment.
        bridge.Add<SaveLifecycleBridge>().Initialize(
            scope.Resolve<SaveService>(),
            () => scope.Resolve<PendingMenuRewardFlightService>().GrantPending(scope.Resolve<RewardService>()));
        scope.Resolve<SaveService>().SavingStuck += UnsavedNotice.Show;
        bridge.Add<TimedCurrencyGrantAutoLoop>();

        // A clock set forward would refill the energy, so that is the currency to guard.
        bridge.Add<TimeApiCurrencyResetGuard>(static timeService => timeService.CurrencyId = GameConstants.CurrencyIds.Energy);
        bridge.Add<LocalNotificationLifecycleBridge>().Initialize(scope.Resolve<LocalNotificationService>());
        // Gets the same guard whose event is bound above, so a change raised through it reaches
        // AutoGrindService.
        bridge.Add<ApplicationTimeChangeGuardBridge>().Initialize(guard);
    }
}
