using Autofac;
using Tindervale.Engine.Services;

namespace Tindervale.Engine.Objects;

/// <summary>A set of objects that come and go together.</summary>
public sealed class Scene
{
    private readonly List<Transform> _roots = [];

    internal Scene(string name) => Name = name;

    public string Name { get; }

    /// <summary>True from the moment all its objects are awake until it is unloaded.</summary>
    public bool IsLoaded { get; internal set; }

    /// <summary>What its objects are injected from: the scene's own scope, or else the project's.</summary>
    public ILifetimeScope? Container => Scope?.Container ?? Scopes.Project?.Container;

    public int RootCount => _roots.Count;

    internal ScopeComponent? Scope { get; set; }

    internal List<Transform> RootList => _roots;

    /// <summary>While the scene is being built its objects sleep, so that all exist before the first one wakes.</summary>
    internal bool IsBuilding { get; set; }

    public SceneObject RootAt(int index) => _roots[index].Object;

    /// <summary>Makes the object a root of this scene; if it is switched on, it wakes at once.</summary>
    public void Add(SceneObject root) => root.Transform.MoveToScene(this, heldBack: IsBuilding);

    /// <summary>The first component of the type in the scene, depth first.</summary>
    public T? Find<T>(bool inactive = false) where T : class
    {
        foreach (var root in _roots)
        {
            if (root.Object.Find<T>(inactive) is { } found) return found;
        }

        return null;
    }

    public override string ToString() => Name;
}
