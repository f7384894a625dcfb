/*
 * Builds an Autofac container with the services that activity controllers depend on, then lets
 * MetaGameActivityRegistration add the activities themselves. Tests pass in their own
 * ProjectSaveState when they want to change it after the build.
 */
using Autofac;
using Tindervale.Gameplay.Meta.Activities;
using Tindervale.Gameplay.Save.Player;
using Tindervale.Gameplay.Tests.Save;

namespace Tindervale.Gameplay.Tests.Meta.Activities;

/// <summary>The container with the player's state that activities are built in.</summary>
internal static class TestActivities
{
    public static IContainer Build(ActivitiesConfig? activities, ProjectSaveState? projectSaveState = null)
    {
        var builder = new ContainerBuilder();
        builder.RegisterInstance(projectSaveState ?? new ProjectSaveState());
        builder.RegisterInstance(new ActivityProgressDomainService(new ActivityProgressStateData()));
        builder.RegisterType<ActivityWorkflowStateService>().SingleInstance();
        builder.RegisterInstance(new GameStart().Saves);
        // A null configuration is passed on as it is, since the registration supplies the default.
        MetaGameActivityRegistration.Register(builder, activities);
        return builder.Build();
    }
}
