/*
 * Checks the scene's references, then registers what a run needs and the GameplayEntryPoint that
 * drives it. Configure throws for a missing reference before it registers a service, so a badly
 * wired scene fails at once. RegisterWindows makes the UI shell from its template, and the HUD,
 * tutorial view and screen service are then taken from that one shell. DateTimeService,
 * ProjectSaveState and SaveService are not registered here: they must come from an enclosing
 * scope, and ProjectLifetimeScope registers them.
 */
using Autofac;
using Tindervale.Client.Hud;
using Tindervale.Client.Presentation.Backpack.Dragging;
using Tindervale.Client.Run;
using Tindervale.Client.Run.Loop;
using Tindervale.Client.Run.Shell;
using Tindervale.Client.Tutorials.Battle;
using Tindervale.Client.UI.Windows;
using Tindervale.Engine.Core;
using Tindervale.Engine.Objects;
using Tindervale.Engine.Platform;
using Tindervale.Engine.Services;
using Tindervale.Gameplay.Core.Timing;
using Tindervale.Gameplay.Save;
using Tindervale.Gameplay.Save.Player;
using Tindervale.Gameplay.Services.Device;

namespace Tindervale.Client.Bootstrap;

/// <summary>Registers the services that live as long as the gameplay scene.</summary>
public sealed class GameplayLifetimeScope : ScopeComponent
{
    private const int FrameRate = 60;

    public Transform? gameplayUiShellParent;
    public GameplayUiSceneBindings? gameplayUiSceneBindings;

    protected override void Configure(ScopeBuilder builder)
    {
        var hudBindings = gameplayUiSceneBindings
            ?? throw new ComponentNotFoundException("GameplayLifetimeScope requires GameplayUiSceneBindings.");
        var shellParent = gameplayUiShellParent
            ?? throw new UnassignedFieldException("GameplayLifetimeScope requires gameplayUiShellParent.");
        // Looked up on the scope's own object, so GameplayBootstrap has to sit beside this
        // component; GameplayScene.Build adds it first.
        var bootstrap = Object.Get<GameplayBootstrap>()
            ?? throw new UnassignedFieldException("GameplayLifetimeScope requires _bootstrap.");
        builder.OnBuilt(static _ => Machine.Device.TargetFrameRate = FrameRate);
        builder.OnBuilt(static scope =>
        {
            var clock = scope.Resolve<DateTimeService>();
            // The lambda reads UtcNow at each call, so the service follows the clock and does not
            // keep the time of the build.
            InternetConnectionStatusService.Shared.UseUtcNowProvider(() => clock.UtcNow);
        });
        RegisterWindows(builder, shellParent, hudBindings);
        builder.Instance(bootstrap.PresentationSettings);
        builder.Instance(bootstrap.LoopSettings);
        builder.Instance(bootstrap.RuntimeSettings);
        builder.Instance(bootstrap.PerkDatabase);

        var services = builder.Services;
        // Written as a lambda because one argument is a method of SaveService, which the container
        // could not find by type.
        services.Register(static c => new BaseHpMetaProgressPreferenceStorage(
            c.Resolve<ProjectSaveState>(), c.Resolve<SaveService>().RequestForceSave)).SingleInstance();
        services.RegisterType<BaseHpMetaProgressService>().SingleInstance();
        builder.Instance(InternetConnectionStatusService.Shared);
        services.RegisterType<BackpackShopDragController>().SingleInstance();
        services.RegisterType<GameplayRuntimeController>().SingleInstance();
        // The view belongs to the shell, so ExternallyOwned keeps the scope from disposing it.
        // Autofac throws if the lambda returns null.
        services.Register(static c => c.Resolve<GameplayUiShell>().TutorialView!).SingleInstance().ExternallyOwned();
        services.RegisterType<GameplayTutorialController>().As<GameplayTutorialController, IGameplayTutorial>().SingleInstance();
        services.RegisterType<GameplayLoopController>().SingleInstance();
        builder.EntryPoint<GameplayEntryPoint>();
    }

    private static void RegisterWindows(ScopeBuilder builder, Transform shellParent, GameplayUiSceneBindings hudBindings)
    {
        builder.ComponentFrom(GameplayUiShell.Template, () => shellParent, (shell, scope) =>
        {
            // Bound before InitializeRuntime, so that code resolved from the scope during that
            // call meets a HUD that has its scene bindings.
            hudBindings.ApplyTo(shell.HudView!);
            shell.InitializeRuntime(scope);
        });

        // The shell is complete only after the call that makes it, and others take parts of it.
        builder.OnBuilt(static scope => scope.Resolve<GameplayUiShell>());
        var services = builder.Services;
        services.Register(static c => c.Resolve<GameplayUiShell>().HudView!).As<GameplayLoopHudView, IBattleHud>()
            .SingleInstance().ExternallyOwned();
        services.Register(static c => c.Resolve<GameplayLoopHudView>().ShopView).SingleInstance().ExternallyOwned();
        // Null means that the shell has not set its ScreenService; the exception names that cause
        // where Autofac would only report a null result.
        services.Register(static c => c.Resolve<GameplayUiShell>().ScreenService
            ?? throw new UnassignedFieldException("GameplayUiShell did not initialize ScreenService.")).SingleInstance().ExternallyOwned();
        services.RegisterType<GameplayModalBlocker>().SingleInstance();
        services.RegisterType<GameplayWindowPolicyBridge>().SingleInstance();
        services.RegisterType<GameplayWindowPolicyObserver>().SingleInstance();
    }
}
