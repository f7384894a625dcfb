using Tindervale.Engine.Core;

namespace Tindervale.Engine.Objects;

/// <summary>A recipe for a tree of objects. Templates are compared by identity.</summary>
public abstract class Template : EngineObject
{
    private readonly Func<SceneObject> _build;

    private SceneObject? _prototype;

    private protected Template(string name, Func<SceneObject> build, bool startsActive)
    {
        Name = name;
        _build = build;
        StartsActive = startsActive;
    }

    /// <summary>The component that stands on the root of every instance, or <see cref="SceneObject"/>.</summary>
    public abstract Type ViewType { get; }

    public bool StartsActive { get; }

    /// <summary>One instance outside all scenes that never wakes, for reading sizes and fields.</summary>
    public SceneObject PrototypeObject => _prototype ??= Build();

    internal SceneObject Build()
    {
        var root = _build();
        if (root.Scene is not null) throw new InvalidOperationException($"Template '{Name}' must build its objects outside all scenes.");
        if (!HasView(root))
            throw new ComponentNotFoundException($"Template '{Name}' builds no {ViewType.Name} on its root '{root.Name}'.");
        if (root.Name.Length == 0) root.Name = Name;
        return root;
    }

    private bool HasView(SceneObject root)
    {
        if (ViewType == typeof(SceneObject)) return true;
        for (var i = 0; i < root.ComponentCount; i++)
        {
            if (ViewType.IsInstanceOfType(root.ComponentAt(i))) return true;
        }

        return false;
    }
}

/// <summary>A template whose instances carry a <typeparamref name="TView"/> on their root.</summary>
public sealed class Template<TView> : Template where TView : class
{
    /// <summary><paramref name="build"/> must return a new tree each time.</summary>
    public Template(string name, Func<SceneObject> build, bool startsActive = true) : base(name, build, startsActive)
    {
    }

    public override Type ViewType => typeof(TView);

    public TView Prototype => ViewOf(PrototypeObject);

    internal TView ViewOf(SceneObject root) => root as TView ?? root.Get<TView>()!;
}
