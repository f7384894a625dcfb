using Tindervale.Engine.Core;
using Tindervale.Engine.Services;

namespace Tindervale.Engine.Objects;

public enum LoadMode
{
    /// <summary>Unloads all other scenes but the boot scene first.</summary>
    Single,

    /// <summary>Leaves the other scenes loaded.</summary>
    Additive,
}

/// <summary>
/// The scenes of the game. The boot scene always exists; beside it stand those that are loaded. Only the active scene and,
/// above it, the boot scene are drawn and take the pointer.
/// </summary>
public static class Scenes
{
    public const string BootName = "Boot";

    private static readonly Dictionary<string, Action<Scene>> s_builders = new(StringComparer.Ordinal);
    private static readonly List<Scene> s_open = [];
    private static readonly Queue<Request> s_requests = new();
    private static readonly Queue<TaskCompletionSource> s_finished = new();

    /// <summary>Raised when all objects of a scene are awake, before its entry points start.</summary>
    public static event Action<Scene>? SceneLoaded;

    public static Scene Boot { get; private set; } = NewBoot();

    public static Scene Active { get; private set; } = Boot;

    /// <summary>All scenes in the order of loading, the boot scene first.</summary>
    public static IReadOnlyList<Scene> Open => s_open;

    /// <summary>
    /// Names a scene and the function that adds its objects. They wake in the order in which they were added: cameras and
    /// canvases belong first, components that take a shell out of the scene's scope last.
    /// </summary>
    public static void Define(string name, Action<Scene> build) => s_builders[name] = build;

    /// <summary>
    /// Loads a scene at the end of the next frame's update, so that a picture is shown before the wait. Awaiting code resumes one
    /// frame later. Returns null if the scene is unknown or already loaded.
    /// </summary>
    public static Task? LoadAsync(string name, LoadMode mode)
    {
        if (!s_builders.TryGetValue(name, out var build) || Find(name) is not null || IsRequested(name)) return null;
        return Ask(name, () => Load(name, build, mode));
    }

    /// <summary>Unloads a scene, timed like <see cref="LoadAsync"/>. Returns null if it is not loaded or is the boot scene.</summary>
    public static Task? UnloadAsync(string name) =>
        Find(name) is { IsLoaded: true } scene && scene != Boot && !IsRequested(name) ? Ask(name, () => Unload(scene)) : null;

    public static Scene? Find(string name)
    {
        foreach (var scene in s_open)
        {
            if (scene.Name == name) return scene;
        }

        return null;
    }

    /// <summary>Shows the scene. Returns false if it is not loaded.</summary>
    public static bool SetActive(Scene scene)
    {
        if (!scene.IsLoaded) return false;
        Active = scene;
        return true;
    }

    /// <summary>The first component of the type in any scene.</summary>
    public static T? FindFirst<T>(bool inactive = false) where T : class
    {
        foreach (var scene in s_open)
        {
            if (scene.Find<T>(inactive) is { } found) return found;
        }

        return null;
    }

    /// <summary>Builds the objects of the boot scene, if the game defines any.</summary>
    internal static void FillBoot()
    {
        if (s_builders.TryGetValue(BootName, out var build)) Fill(Boot, build);
    }

    /// <summary>Carries out what was asked for in earlier frames.</summary>
    internal static void RunRequests()
    {
        while (s_finished.TryDequeue(out var done)) done.SetResult();
        while (s_requests.TryPeek(out var request) && request.Frame != Time.Frame)
        {
            try
            {
                request.Work();
            }
            catch (Exception e)
            {
                Log.Exception(e);
            }

            s_requests.Dequeue();
            s_finished.Enqueue(request.Done);
        }
    }

    internal static void UnloadAll()
    {
        for (var i = s_open.Count - 1; i > 0; i--) Unload(s_open[i]);
    }

    /// <summary>Drops all scenes of an earlier run without calling any hooks.</summary>
    internal static void Reset()
    {
        s_builders.Clear();
        s_requests.Clear();
        s_finished.Clear();
        s_open.Clear();
        SceneLoaded = null;
        Boot = NewBoot();
        Active = Boot;
    }

    private static Scene NewBoot()
    {
        var boot = new Scene(BootName) { IsLoaded = true };
        s_open.Add(boot);
        return boot;
    }

    private static bool IsRequested(string name)
    {
        foreach (var request in s_requests)
        {
            if (request.Name == name) return true;
        }

        return false;
    }

    private static Task Ask(string name, Action work)
    {
        var done = new TaskCompletionSource();
        s_requests.Enqueue(new Request(name, work, done, Time.Frame));
        return done.Task;
    }

    private static void Load(string name, Action<Scene> build, LoadMode mode)
    {
        if (mode == LoadMode.Single) UnloadAll();
        var scene = new Scene(name);
        s_open.Add(scene);
        try
        {
            Fill(scene, build);
        }
        catch
        {
            Unload(scene);
            throw;
        }

        scene.IsLoaded = true;
        if (mode == LoadMode.Single) Active = scene;
        try
        {
            SceneLoaded?.Invoke(scene);
        }
        catch (Exception e)
        {
            // A scene whose entry points never start would lock the game.
            Log.Exception(e);
        }

        if (scene.Scope is { } scope) Scopes.Start(scope);
    }

    private static void Fill(Scene scene, Action<Scene> build)
    {
        var first = scene.RootCount;
        scene.IsBuilding = true;
        try
        {
            build(scene);
        }
        finally
        {
            scene.IsBuilding = false;
        }

        // A copy, since waking objects may add roots or remove them.
        var roots = scene.RootList.GetRange(first, scene.RootCount - first);
        if (scene != Boot && scene.Find<ScopeComponent>(inactive: true) is { } scope && Scopes.TryBuild(scope)) scene.Scope = scope;
        foreach (var root in roots)
        {
            if (root.IsDestroyed || root.OwnScene != scene) continue;
            scene.Container?.InjectTree(root.Object);
            root.MoveToScene(scene);
        }
    }

    private static void Unload(Scene scene)
    {
        scene.IsLoaded = false;
        if (Active == scene) Active = Boot;

        // Entry points end while the views still live, the rest of the scope when nothing is left that uses it.
        if (scene.Scope is { } scope) Scopes.Stop(scope);
        while (scene.RootCount > 0) Lifetime.Destroy(scene.RootAt(scene.RootCount - 1));
        scene.Scope?.DisposeContainer();
        s_open.Remove(scene);
    }

    private readonly record struct Request(string Name, Action Work, TaskCompletionSource Done, int Frame);
}
