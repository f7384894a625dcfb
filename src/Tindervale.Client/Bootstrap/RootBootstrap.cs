using Tindervale.Client.Core;
using Tindervale.Engine.Objects;
using Tindervale.Engine.Tasks;
using Tindervale.Gameplay.Core.Timing;
using Tindervale.Gameplay.Save;
using Tindervale.Gameplay.Save.Player;

namespace Tindervale.Client.Bootstrap;

/// <summary>
/// Loads the menu, or a battle while the player is still in the battle tutorial. Nothing is loaded before the
/// computer's clock can be trusted.
/// </summary>
public sealed class RootBootstrap : Component
{
    private static string LoadingSceneName =>
        new SavePreviewReader().LoadTutorialStepOrDefault() > GameplayTutorialStepType.LocationDependence ? SceneNames.Menu : SceneNames.Gameplay;

    protected override void OnStart() => StartAsync().Forget(this);

    private async Task StartAsync()
    {
        if (await ApplicationTimeChangeGuardService.Shared.WaitForRequiredAutoTimeAsync(DestroyToken))
            await new SceneTransitionService().EnsureSceneLoadedAndSetActiveAsync(LoadingSceneName, LoadMode.Additive, DestroyToken);
    }
}
