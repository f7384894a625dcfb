/*
 * Gives the host the steps of the game's life, from the static reset and service start to the last
 * save on quitting. ProjectScope fills both fields and the other methods only read them: the
 * gameplay scene is built from the loaded content, and Quitting takes its services from the
 * scope's container. ProjectScope must therefore have run before the gameplay scene is built.
 */
using Autofac;
using Tindervale.Client.Core;
using Tindervale.Client.Presentation;
using Tindervale.Client.Presentation.Backpack;
using Tindervale.Client.Presentation.Backpack.Fighters;
using Tindervale.Client.Services.Promotion;
using Tindervale.Client.UI.Ads;
using Tindervale.Client.UI.Rewards;
using Tindervale.Client.UI.TutorialOverlay;
using Tindervale.Engine.Hosting;
using Tindervale.Engine.Objects;
using Tindervale.Engine.Platform;
using Tindervale.Engine.Services;
using Tindervale.Gameplay.Battle.Enemies;
using Tindervale.Gameplay.Content;
using Tindervale.Gameplay.Core.Localization;
using Tindervale.Gameplay.Core.Timing;
using Tindervale.Gameplay.Debugging;
using Tindervale.Gameplay.Meta.Rewards;
using Tindervale.Gameplay.Meta.UserMeta;
using Tindervale.Gameplay.Save;
using Tindervale.Gameplay.Services.Ads;
using Tindervale.Gameplay.Services.Analytics;
using Tindervale.Gameplay.Services.Device;
using Tindervale.Gameplay.Services.Publisher;

namespace Tindervale.Client.Bootstrap;

/// <summary>The whole game, as the program and the tests start it.</summary>
public sealed class TindervaleGame : IGame
{
    private GameContent? _content;
    private ScopeComponent? _project;

    public IPublisherBackend CreatePublisher() => new GamePublisher();

    public void ResetStatics()
    {
        // Static state outlives a game instance, so a second start in the same process would
        // otherwise begin with the values of the first.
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
        LocalJsonSaveStorage.ResetStaticState();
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
        // Passed as a function because the content is loaded only below: on a first call the field
        // is still null here.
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
        Scenes.Define(SceneNames.Menu, MenuScene.Build);
        // The lambda reads the field when the scene is built, not when it is defined; the "!"
        // checks nothing at run time.
        Scenes.Define(SceneNames.Gameplay, scene => GameplayScene.Build(scene, _content!));
    }

    /// <summary>Saves what came in after the pause: the scene's end has granted what was still in flight.</summary>
    public void Quitting()
    {
        // Without a project scope, or before it has a container, there is nothing to grant or
        // save.
        if (_project?.Container is not { } services) return;
        // Must come before the save request, so that the rewards granted here are part of what is
        // saved.
        services.Resolve<PendingMenuRewardFlightService>().GrantPending(services.Resolve<RewardService>());
        services.Resolve<SaveService>().RequestForceSave();
    }
}
