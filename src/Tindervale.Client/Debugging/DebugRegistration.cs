/*
 * Puts the developer menu into the project's scope: its state, drawing, settings and commands as
 * plain services, the tab modules under one shared interface, and finally the host component with
 * the entry point that starts it. Every service is a single instance, so the menu's parts and
 * whatever else asks for them see the same state.
 */
using Autofac;
using Tindervale.Client.Debugging.Commands;
using Tindervale.Client.Debugging.Menu;
using Tindervale.Client.Debugging.Tabs;
using Tindervale.Engine.Services;
using Tindervale.Gameplay.Debugging;

namespace Tindervale.Client.Debugging;

/// <summary>What the project's scope holds for developers.</summary>
public static class DebugRegistration
{
    public static void Register(ScopeBuilder builder)
    {
        var services = builder.Services;
        services.RegisterType<DebugMenuState>().SingleInstance();
        services.RegisterType<DebugMenuStyles>().SingleInstance();
        services.RegisterType<DebugMenuRenderer>().SingleInstance();
        services.RegisterType<DebugFpsCounter>().SingleInstance();
        // Registered under its interface alone, so asking the container for the concrete class
        // fails.
        services.RegisterType<FileDebugMenuConfigStorage>().As<IDebugMenuConfigStorage>().SingleInstance();
        services.RegisterType<DebugLogSettingsService>().SingleInstance();
        services.RegisterType<DebugMenuService>().SingleInstance();
        services.RegisterType<TextSaveTransferService>().SingleInstance();
        services.RegisterType<DebugLogConsole>().SingleInstance();
        services.RegisterType<BattleDamageTraceRecorder>().SingleInstance();
        services.RegisterType<BattleDebugCommands>().SingleInstance();
        services.RegisterType<MetaDebugCommands>().SingleInstance();
        RegisterModules(services);
        // The entry point takes the host as a constructor parameter, so the component has to be
        // registered in the same scope for the menu to start.
        builder.ComponentFrom(DebugMenuHost.Template);
        builder.EntryPoint<DebugBootstrapEntryPoint>();
    }

    /// <summary>The order decides which sections and tabs come first where their own order does not.</summary>
    private static void RegisterModules(ContainerBuilder services)
    {
        // All modules share one service type. Autofac hands them over together as a collection, in
        // the order registered here; asking for a single IDebugMenuModule would give the last one.
        services.RegisterType<DevInfoDebugMenuModule>().As<IDebugMenuModule>().SingleInstance();
        services.RegisterType<BasicDebugMenuModule>().As<IDebugMenuModule>().SingleInstance();
        services.RegisterType<UiDebugMenuModule>().As<IDebugMenuModule>().SingleInstance();
        services.RegisterType<BattleDebugMenuModule>().As<IDebugMenuModule>().SingleInstance();
        services.RegisterType<MetaDebugMenuModule>().As<IDebugMenuModule>().SingleInstance();
        services.RegisterType<SdkDebugMenuModule>().As<IDebugMenuModule>().SingleInstance();
        services.RegisterType<OstrelGamesDebugMenuModule>().As<IDebugMenuModule>().SingleInstance();
    }
}
