/*
 * Checks the activity configs and registers them, their controllers, the state storage and the
 * manager before the container is built. Once it is built, the callback resolves
 * MetaGameActivityManager, whose constructor resolves the controllers registered here.
 */
using Autofac;
using Tindervale.Engine.Core;
using Tindervale.Engine.Services;

namespace Tindervale.Gameplay.Meta.Activities;

/// <summary>Registers the enabled side modes with their controllers in the project's container.</summary>
public static class MetaGameActivityRegistration
{
    public static void Register(ContainerBuilder builder, ActivitiesConfig? activitiesConfig)
    {
        if (!activitiesConfig.IsAlive()) activitiesConfig = CreateRuntimeDefaultConfig();
        builder.RegisterInstance(activitiesConfig);
        builder.RegisterType<ActivityStateStorage>().SingleInstance();

        var configTypes = new HashSet<Type>();
        var controllerTypes = new HashSet<Type>();
        foreach (var config in activitiesConfig.Activities)
        {
            // The same condition as in MetaGameActivityManager, so that each controller resolved
            // there has been registered here.
            if (config is not { Enable: true }) continue;
            var configType = config.GetType();
            // Configs are registered under their own class, so two of one class could not be told
            // apart when a controller asks for its config.
            if (!configTypes.Add(configType))
            {
                throw new InvalidOperationException(
                    $"Only one enabled activity config per type is supported. Duplicate type: {configType.FullName}.");
            }

            var controllerType = config.ControllerType
                ?? throw new InvalidOperationException($"Activity config does not define controller type: {configType.FullName}.");
            // IsSubclassOf is false for BaseActivityController itself, so only derived classes
            // pass.
            if (!controllerType.IsSubclassOf(typeof(BaseActivityController)))
                throw new InvalidOperationException($"Activity controller must inherit BaseActivityController: {controllerType.FullName}.");
            if (!controllerTypes.Add(controllerType))
                throw new InvalidOperationException($"Duplicate activity controller type found: {controllerType.FullName}.");
            // The variable is typed as the base class, so the concrete type is named explicitly;
            // HellActivityController, for one, asks for HellActivityConfig.
            builder.RegisterInstance<object>(config).As(configType);
            builder.RegisterType(controllerType).SingleInstance();
        }

        builder.RegisterType<MetaGameActivityManager>().SingleInstance();
        // Resolved at once, so that controllers are initialized at start-up rather than on first use.
        builder.RegisterBuildCallback(scope => scope.Resolve<MetaGameActivityManager>());
    }

    public static ActivitiesConfig CreateRuntimeDefaultConfig() =>
        DataAsset.Create<ActivitiesConfig>("ActivitiesConfig_RuntimeDefault");
}
