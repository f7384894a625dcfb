using System.Numerics;

namespace Tindervale.Engine.Objects;

/// <summary>Makes instances of templates, and finds registered templates by name.</summary>
public static class Templates
{
    private static readonly Dictionary<string, Template> s_byName = new(StringComparer.Ordinal);

    public static IReadOnlyCollection<Template> All => s_byName.Values;

    /// <summary>Lets content files name the template.</summary>
    public static void Register(Template template) => s_byName[template.Name] = template;

    public static Template? Find(string name) => s_byName.GetValueOrDefault(name);

    /// <summary>Makes an instance below <paramref name="parent"/>, or in the active scene, where the template places it.</summary>
    public static TView Create<TView>(Template<TView> template, Transform? parent) where TView : class =>
        template.ViewOf(Create((Template)template, parent));

    /// <summary>Makes an instance at a place in the world, turned like the template unless a rotation is given.</summary>
    public static TView Create<TView>(Template<TView> template, Vector3 position, float? rotation, Transform? parent) where TView : class =>
        template.ViewOf(Create((Template)template, position, rotation, parent));

    public static SceneObject Create(Template template, Transform? parent) => Place(template, null, null, parent);

    public static SceneObject Create(Template template, Vector3 position, float? rotation, Transform? parent) =>
        Place(template, position, rotation, parent);

    internal static void Reset() => s_byName.Clear();

    private static SceneObject Place(Template template, Vector3? position, float? rotation, Transform? parent)
    {
        var root = template.Build();

        // Asleep until it stands in its place, whatever its recipe says.
        root.PresetActive(false);
        if (parent is not null) root.Transform.SetParent(parent);
        else Scenes.Active.Add(root);
        if (position is { } place)
        {
            root.Transform.Position = place;
            root.Transform.Rotation = rotation ?? root.Transform.LocalRotation;
        }

        root.SetActive(template.StartsActive);
        return root;
    }
}
