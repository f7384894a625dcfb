using Tindervale.Engine.Core;
using Tindervale.Engine.Objects;
using Tindervale.Engine.Tasks;

namespace Tindervale.Client.Core;

/// <summary>
/// Changes between the scenes of the game. The new one is loaded and shown before the old one goes. Failures are logged and
/// return false; a cancellation returns false without a log.
/// </summary>
public sealed class SceneTransitionService
{
    public static bool IsSceneLoaded(string? sceneName) => !string.IsNullOrWhiteSpace(sceneName) && Scenes.Find(sceneName) is { IsLoaded: true };

    public async Task<bool> EnsureSceneLoadedAsync(string sceneName, LoadMode loadSceneMode, CancellationToken cancellationToken = default)
    {
        if (IsSceneLoaded(sceneName)) return true;
        if (Scenes.LoadAsync(sceneName, loadSceneMode) is not { } loading)
            return Fail($"failed to start load for scene '{sceneName}' with mode '{loadSceneMode}'.");
        if (await loading.UntilCancelled(cancellationToken).Quietly()) return false;
        return IsSceneLoaded(sceneName) || Fail($"could not resolve loaded scene '{sceneName}' after load completed.");
    }

    public async Task<bool> EnsureSceneLoadedAndSetActiveAsync(
        string sceneName, LoadMode loadSceneMode, CancellationToken cancellationToken = default) =>
        await EnsureSceneLoadedAsync(sceneName, loadSceneMode, cancellationToken) && TrySetActiveScene(sceneName);

    /// <param name="targetSceneName">The scene to show.</param>
    /// <param name="targetLoadMode">How it is loaded, if it is not there yet.</param>
    /// <param name="sceneToUnload">The scene that it replaces; none if blank.</param>
    /// <param name="cancellationToken">Stops between the steps.</param>
    public async Task<bool> SwitchToSceneAsync(
        string targetSceneName, LoadMode targetLoadMode, string? sceneToUnload, CancellationToken cancellationToken = default)
    {
        if (!await EnsureSceneLoadedAndSetActiveAsync(targetSceneName, targetLoadMode, cancellationToken)) return false;
        return sceneToUnload == targetSceneName || await UnloadSceneIfLoadedAsync(sceneToUnload, cancellationToken);
    }

    public async Task<bool> UnloadSceneIfLoadedAsync(string? sceneName, CancellationToken cancellationToken = default)
    {
        if (!IsSceneLoaded(sceneName)) return true;
        if (Scenes.UnloadAsync(sceneName!) is not { } unloading) return Fail($"failed to start unload for scene '{sceneName}'.");
        return !await unloading.UntilCancelled(cancellationToken).Quietly();
    }

    public bool TrySetActiveScene(string sceneName)
    {
        if (!IsSceneLoaded(sceneName)) return Fail($"could not set active scene because '{sceneName}' is not loaded.");
        return Scenes.SetActive(Scenes.Find(sceneName)!) || Fail($"failed to set active scene '{sceneName}'.");
    }

    private static bool Fail(string what)
    {
        Log.Error($"{nameof(SceneTransitionService)} {what}");
        return false;
    }
}
