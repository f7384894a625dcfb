using System.Numerics;
using Autofac;
using Tindervale.Engine.Services;

namespace Tindervale.Engine.Objects;

/// <summary>Makes instances of templates, and finds registered templates by name.</summary>
public static class Templates
{
    private static readonly Dictionary<string, Template> s_byName = new(StringComparer.Ordinal);

    /// <summary>Lets content files name the template.</summary>
    public static void Register(Template template) => s_byName[template.Name] = template;

    public static Template? Find(string name) => s_byName.GetValueOrDefault(name);

    /// <summary>
    /// Makes an instance below <paramref name="parent"/>, or in the active scene, where the template places it. Its
    /// components are injected from <paramref name="scope"/>, or else from the scope of the scene it comes to stand in.
    /// </summary>
    public static TView Create<TView>(Template<TView> template, Transform? parent, ILifetimeScope? scope = null) where TView : class =>
        template.ViewOf(Create((Template)template, parent, scope));

    /// <summary>Makes an instance at a place in the world, turned like the template unless a rotation is given.</summary>
    public static TView Create<TView>(
        Template<TView> template, Vector3 position, float? rotation, Transform? parent, ILifetimeScope? scope = null) where TView : class =>
        template.ViewOf(Create((Template)template, position, rotation, parent, scope));

    public static SceneObject Create(Template template, Transform? parent, ILifetimeScope? scope = null)
    {
        var root = BuildAsleep(template, parent, Scenes.Active);
        Awaken(template, root, scope);
        return root;
    }

    public static SceneObject Create(
        Template template, Vector3 position, float? rotation, Transform? parent, ILifetimeScope? scope = null)
    {
        var root = BuildAsleep(template, parent, Scenes.Active);
        root.Transform.Position = position;
        root.Transform.Rotation = rotation ?? root.Transform.LocalRotation;
        Awaken(template, root, scope);
        return root;
    }

    /// <summary>Makes an instance that stands in its place, but has neither been injected nor woken.</summary>
    internal static SceneObject BuildAsleep(Template template, Transform? parent, Scene scene)
    {
        var root = template.Build();
        root.PresetActive(false);
        if (parent is not null) root.Transform.SetParent(parent);
        else scene.Add(root);
        return root;
    }

    internal static void Awaken(Template template, SceneObject root, ILifetimeScope? scope)
    {
        if ((scope ?? root.Scene?.Container) is { } container) container.InjectTree(root);
        root.SetActive(template.StartsActive);
    }

    internal static void Reset() => s_byName.Clear();
}
