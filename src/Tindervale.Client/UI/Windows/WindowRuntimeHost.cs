/*
 * Wires a screen service from the scene's registry, layer roots, scope and audio, and passes the
 * scene's end on to it.
 */
using Autofac;
using Tindervale.Gameplay.Services.Audio;

namespace Tindervale.Client.UI.Windows;

/// <summary>The window machinery of one scene, built and ended by the scene's shell.</summary>
public sealed class WindowRuntimeHost
{
    public WindowRuntimeHost(
        ScreenRegistry screenRegistry, WindowLayerRoots layerRoots, ILifetimeScope resolver, IAudioService audioService)
    {
        ArgumentNullException.ThrowIfNull(screenRegistry);
        ArgumentNullException.ThrowIfNull(layerRoots);
        ArgumentNullException.ThrowIfNull(resolver);
        ArgumentNullException.ThrowIfNull(audioService);
        ScreenService = new ScreenService(screenRegistry, new ScreenFactory(resolver), layerRoots, audioService);
    }

    public ScreenService ScreenService { get; }

    /// <summary>
    /// The shell calls this when it is destroyed, after removing its own handlers from the service,
    /// and does not wait for the task.
    /// </summary>
    public Task HandleSceneUnloadAsync(CancellationToken cancellationToken = default) =>
        ScreenService.HandleSceneUnloadAsync(cancellationToken);
}
