using Tindervale.Engine.Core;

namespace Tindervale.Engine.Services;

/// <summary>The scopes in use, and the ticks of their entry points.</summary>
public static class Scopes
{
    private static readonly List<ScopeComponent> s_running = [];

    /// <summary>The scope that lives as long as the game; null in tests without one.</summary>
    public static ScopeComponent? Project { get; private set; }

    /// <summary>Calls every entry point that ticks, those of the project first.</summary>
    internal static void Tick()
    {
        for (var i = 0; i < s_running.Count; i++) s_running[i].Tick();
    }

    /// <summary>Builds the project's scope, below which all others stand.</summary>
    internal static void Build(ScopeComponent project)
    {
        Project = project;
        project.Build(parent: null);
    }

    /// <summary>Builds the scope of a scene. A failed precondition is logged, and the scene does without.</summary>
    internal static bool TryBuild(ScopeComponent scope)
    {
        try
        {
            scope.Build(Project?.Container);
            return true;
        }
        catch (Exception e)
        {
            Log.Exception(e, scope);
            return false;
        }
    }

    internal static void Start(ScopeComponent scope)
    {
        s_running.Add(scope);
        scope.StartEntryPoints();
    }

    internal static void Stop(ScopeComponent scope)
    {
        s_running.Remove(scope);
        scope.DisposeEntryPoints();
    }

    internal static void Close()
    {
        if (Project is not { } project) return;
        Stop(project);
        project.DisposeContainer();
        Project = null;
    }

    internal static void Reset()
    {
        s_running.Clear();
        Project = null;
    }
}
