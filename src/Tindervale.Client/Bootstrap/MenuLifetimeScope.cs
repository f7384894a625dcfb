/*
 * Makes the menu shell from the given template and registers the services around it. MetaRouter
 * and ScreenService are parts of the shell, so resolving either makes the shell first if needed,
 * and a missing one throws with its name. SaveService and RewardService come from the enclosing
 * scope that ProjectLifetimeScope fills.
 */
using Autofac;
using Tindervale.Client.Menu.MetaShop;
using Tindervale.Client.Menu.Shell;
using Tindervale.Engine.Core;
using Tindervale.Engine.Objects;
using Tindervale.Engine.Services;
using Tindervale.Gameplay.Battle;
using Tindervale.Gameplay.Meta.BattlePass;
using Tindervale.Gameplay.Meta.Quests;
using Tindervale.Gameplay.Meta.Rewards;
using Tindervale.Gameplay.Save;
using Tindervale.Gameplay.Save.Player;
using Tindervale.Gameplay.Services.Ads;
using Tindervale.Gameplay.Services.Analytics;

namespace Tindervale.Client.Bootstrap;

/// <summary>Registers the services that live as long as the menu scene.</summary>
public class MenuLifetimeScope : ScopeComponent
{
    public Template<MenuShell>? menuShellPrefab;
    public Transform? menuShellParent;

    protected override void Configure(ScopeBuilder builder)
    {
        var services = builder.Services;
        // ProjectLifetimeScope registers this type and RewardedAdsService too; a resolve in the
        // menu scope takes the nearer registration, so the menu gets its own instances.
        services.RegisterType<AnalyticsService>().SingleInstance();
        services.Register(static c => new RewardedAdsService(
            c.Resolve<BattleDebugSettings>(), c.Resolve<ProjectSaveState>(), c.Resolve<SaveService>().RequestForceSave,
            c.Resolve<RewardService>(), c.Resolve<IBattlePassXpAwards>(), c.Resolve<IQuestProgress>())).SingleInstance();
        builder.ComponentFrom(menuShellPrefab!, () => menuShellParent!, static (shell, scope) => shell.InitializeRuntime(scope));
        // Inactive objects are searched too, since the router may sit under a hidden part of the
        // shell.
        services.Register(static c => c.Resolve<MenuShell>().Object.Find<MetaRouter>(inactive: true)
            ?? throw new UnassignedFieldException("MenuShell prefab does not contain MetaRouter.")).SingleInstance().ExternallyOwned();
        services.RegisterType<ShopRewardSummary>().SingleInstance();
        services.RegisterType<MetaRedirectService>().SingleInstance();
        services.RegisterType<MenuPlaces>().SingleInstance();
        services.Register(static c => c.Resolve<MenuShell>().ScreenService
            ?? throw new UnassignedFieldException("MenuShell ScreenService was not created.")).SingleInstance().ExternallyOwned();
    }
}
