using Tindervale.Engine.Core;

namespace Tindervale.Engine.Objects;

/// <summary>
/// A named node of a scene that carries components. A new object stands outside all scenes and sleeps; it comes to life
/// below a parent that is in a scene, or through <see cref="Objects.Scene.Add"/>.
/// </summary>
public sealed class SceneObject : EngineObject
{
    private readonly List<Component> _components = [];

    /// <summary>Makes an object whose transform is of the kind that <paramref name="parent"/> gives its children.</summary>
    public SceneObject(string name = "", Transform? parent = null)
        : this(name, parent?.CreateForChild() ?? new Transform(), parent)
    {
    }

    private SceneObject(string name, Transform transform, Transform? parent)
    {
        Name = name;
        Transform = transform;
        transform.Attach(this);
        _components.Add(transform);
        if (parent is not null) transform.SetParent(parent);
    }

    public Transform Transform { get; }

    /// <summary>The object's own switch; it is only active if all objects above it are too.</summary>
    public bool ActiveSelf { get; private set; } = true;

    /// <summary>Switched on, with all above it, in a scene.</summary>
    public bool ActiveInHierarchy { get; private set; }

    /// <summary>The scene it stands in; null for prototypes and for trees under construction.</summary>
    public Scene? Scene => Transform.Root.OwnScene;

    public int ComponentCount => _components.Count;

    /// <summary>Outside all scenes nothing is active; there the object's own switch decides what a search finds.</summary>
    private bool IsOn => ActiveInHierarchy || (ActiveSelf && Scene is null);

    /// <summary>Makes an object with a transform of the given kind.</summary>
    public static SceneObject Create<TTransform>(string name = "", Transform? parent = null) where TTransform : Transform, new() =>
        new(name, new TTransform(), parent);

    public void SetActive(bool on)
    {
        if (ActiveSelf == on || IsDestroyed) return;
        ActiveSelf = on;
        Activation.Refresh(this);
        Transform.Parent?.NotifyChildrenChanged();
    }

    public Component ComponentAt(int index) => _components[index];

    /// <summary>
    /// Adds a component. On an active object it wakes and is enabled before this returns; <paramref name="configure"/>
    /// runs before that.
    /// </summary>
    public T Add<T>(Action<T>? configure = null) where T : Component, new()
    {
        if (IsDestroyed) throw new InvalidOperationException($"'{Name}' is destroyed and takes no {typeof(T).Name}.");
        if (typeof(T).IsAssignableTo(typeof(Transform)))
            throw new InvalidOperationException($"'{Name}' has its transform since its creation: use SceneObject.Create<{typeof(T).Name}>.");
        var component = new T();
        component.Attach(this);
        _components.Add(component);
        configure?.Invoke(component);
        component.Wake();
        component.Settle();
        return component;
    }

    /// <summary>The first component of the type on this object, or null. The type may be an interface.</summary>
    public T? Get<T>() where T : class
    {
        foreach (var component in _components)
        {
            if (component is T found) return found;
        }

        return null;
    }

    public T GetOrAdd<T>() where T : Component, new() => Get<T>() ?? Add<T>();

    /// <summary>The first component of the type on this object or below it, depth first. Objects that are off are left out.</summary>
    public T? Find<T>(bool inactive = false) where T : class
    {
        if (!inactive && !IsOn) return null;
        if (Get<T>() is { } own) return own;
        for (var i = 0; i < Transform.ChildCount; i++)
        {
            if (Transform.ChildAt(i).Object.Find<T>(inactive) is { } found) return found;
        }

        return null;
    }

    /// <summary>Adds all components of the type on this object and below it to a list that is not emptied before.</summary>
    public void FindAll<T>(List<T> into, bool inactive = false) where T : class
    {
        if (!inactive && !IsOn) return;
        foreach (var component in _components)
        {
            if (component is T found) into.Add(found);
        }

        for (var i = 0; i < Transform.ChildCount; i++) Transform.ChildAt(i).Object.FindAll(into, inactive);
    }

    /// <summary>The first component of the type on this object or the nearest object above it.</summary>
    public T? FindUp<T>(bool inactive = false) where T : class
    {
        for (var transform = Transform; transform is not null; transform = transform.Parent)
        {
            if ((inactive || transform.Object.IsOn) && transform.Object.Get<T>() is { } found) return found;
        }

        return null;
    }

    /// <summary>The first direct child of that name.</summary>
    public SceneObject? Child(string name)
    {
        for (var i = 0; i < Transform.ChildCount; i++)
        {
            if (Transform.ChildAt(i).Object is var child && child.Name == name) return child;
        }

        return null;
    }

    /// <summary>The first object of that name below this one, depth first.</summary>
    public SceneObject? Descendant(string name)
    {
        for (var i = 0; i < Transform.ChildCount; i++)
        {
            var child = Transform.ChildAt(i).Object;
            if (child.Name == name) return child;
            if (child.Descendant(name) is { } found) return found;
        }

        return null;
    }

    internal void SetActiveInHierarchy(bool isActive) => ActiveInHierarchy = isActive;

    /// <summary>Sets the switch of an object that still sleeps, without calling any hook.</summary>
    internal void PresetActive(bool on) => ActiveSelf = on;

    internal void Remove(Component component) => _components.Remove(component);
}
