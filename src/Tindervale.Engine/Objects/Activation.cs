namespace Tindervale.Engine.Objects;

/// <summary>Carries a change of "active in the hierarchy" down a tree and calls the hooks that belong to it.</summary>
internal static class Activation
{
    // Hooks may switch other trees, so each call under way needs a list of its own.
    private static readonly Stack<List<Component>> s_spareLists = new();

    /// <summary>Call after the object's own switch, parent or scene changed.</summary>
    public static void Refresh(SceneObject root)
    {
        var isActive = root.ActiveSelf && IsOpenAbove(root.Transform);
        if (isActive == root.ActiveInHierarchy) return;
        var components = RentList();
        Spread(root, isActive, components);
        if (isActive)
        {
            foreach (var component in components) component.Wake();
            foreach (var component in components) component.Settle();
        }
        else
        {
            foreach (var component in components) component.Refresh();
        }

        ReturnList(components);
    }

    public static List<Component> RentList() => s_spareLists.TryPop(out var list) ? list : [];

    public static void ReturnList(List<Component> list)
    {
        list.Clear();
        s_spareLists.Push(list);
    }

    private static bool IsOpenAbove(Transform transform) =>
        !Lifetime.IsEnding(transform)
        && (transform.Parent is { } parent ? parent.Object.ActiveInHierarchy : transform.OwnScene is not null && !transform.IsHeldBack);

    private static void Spread(SceneObject item, bool isActive, List<Component> components)
    {
        item.SetActiveInHierarchy(isActive);
        for (var i = 0; i < item.ComponentCount; i++) components.Add(item.ComponentAt(i));
        for (var i = 0; i < item.Transform.ChildCount; i++)
        {
            var child = item.Transform.ChildAt(i).Object;
            if (child.ActiveSelf) Spread(child, isActive, components);
        }
    }
}
