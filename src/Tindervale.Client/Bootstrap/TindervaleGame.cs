using Autofac;
using Tindervale.Client.Ads;
using Tindervale.Client.Backpack;
using Tindervale.Client.Backpack.Fighters;
using Tindervale.Client.Presentation;
using Tindervale.Client.Promotion;
using Tindervale.Client.Rewards;
using Tindervale.Client.Tutorials;
using Tindervale.Client.Windows;
using Tindervale.Engine.Hosting;
using Tindervale.Engine.Objects;
using Tindervale.Engine.Platform;
using Tindervale.Engine.Services;
using Tindervale.Gameplay.Ads;
using Tindervale.Gameplay.Analytics;
using Tindervale.Gameplay.Content;
using Tindervale.Gameplay.Debugging;
using Tindervale.Gameplay.Device;
using Tindervale.Gameplay.Enemies;
using Tindervale.Gameplay.Localization;
using Tindervale.Gameplay.Publisher;
using Tindervale.Gameplay.Rewards;
using Tindervale.Gameplay.Saves;
using Tindervale.Gameplay.Timing;
using Tindervale.Gameplay.UserMeta;

namespace Tindervale.Client.Bootstrap;

/// <summary>The whole game, as the program and the tests start it.</summary>
public sealed class TindervaleGame : IGame
{
    private GameContent? _content;
    private ScopeComponent? _project;

    public IPublisherBackend CreatePublisher() => new GamePublisher();

    public void ResetStatics()
    {
        ServiceSettings.ResetStaticState();
        OstrelKit.ResetStaticState();
        CrossPromoService.ResetStaticState();
        InternetConnectionStatusService.ResetStaticState();
        ApplicationTimeChangeGuardService.ResetStaticState();
        GameHaptics.ResetStaticState();
        GameLocalNotifications.ResetStaticState();
        GameLocalization.ResetStaticState();
        GameSpeedStorage.ResetStaticState();
        NoInterstitialsStorage.ResetStaticState();
        UserMetaService.ResetStaticState();
        EnemyEffectChargeRules.ResetStaticState();
        EnemyPassiveEvaluator.ResetStaticState();
        PlaceholderSpriteLibrary.ResetStaticState();
        TutorialAnchorRegistry.ResetStaticState();
    }

    public void Load()
    {
        OstrelKitApp.Initialize();
        OstrelKitApp.RegisterRemoteConfigJsonProviders();
        SecondAnalyticsActivator.Activate();
        ApplicationLoadedAnalyticsBootstrap.Initialize();
    }

    public ScopeComponent ProjectScope()
    {
        BattleFieldTemplates.Register();
        BackpackTemplates.Register(() => _content?.WeaponVisualCatalog);
        RewardTemplates.Register();
        WindowTemplates.Register();
        _content = GameContent.Load();
        LatheBuildRuntimeConfig.Register();
        return _project = new SceneObject("Project").Add<ProjectLifetimeScope>(scope => scope.content = _content);
    }

    public void DefineScenes()
    {
        Scenes.Define(Scenes.BootName, BootScene.Build);
        Scenes.Define(MenuScene.Name, MenuScene.Build);
        Scenes.Define(GameplayScene.Name, scene => GameplayScene.Build(scene, _content!));
    }

    /// <summary>Saves what came in after the pause: the scene's end has granted what was still in flight.</summary>
    public void Quitting()
    {
        if (_project?.Container is not { } services) return;
        services.Resolve<PendingMenuRewardFlightService>().GrantPending(services.Resolve<RewardService>());
        services.Resolve<SaveService>().RequestForceSave();
    }
}
