using Tindervale.Engine.Core;
using Tindervale.Engine.Motion;

namespace Tindervale.Engine.Objects;

/// <summary>Destroys engine objects, or keeps them across scenes.</summary>
public static class Lifetime
{
    private static readonly List<Transform> s_ending = [];
    private static readonly List<Sentence> s_delayed = [];

    /// <summary>
    /// Destroys an object with all below it, a single component or an asset. Everything happens in this call: all
    /// <c>OnDisable</c>, then all <c>OnDestroy</c>, while the tree still counts as alive; then it is gone for good.
    /// With a delay, in seconds of the game's time, it lives on unchanged until then.
    /// </summary>
    public static void Destroy(EngineObject? target, float delay = 0f)
    {
        if (!target.IsAlive()) return;
        if (delay > 0f) s_delayed.Add(new Sentence(target, delay, Time.Frame));
        else if (target is SceneObject item) DestroyTree(item.Transform);
        else if (target is Transform transform)
            throw new InvalidOperationException($"A transform ends with its object: destroy '{transform.Name}' itself.");
        else if (target is Component component) DestroyComponent(component);
        else
        {
            target.MarkDestroyed();
            target.ReleaseAfterEnd();
        }
    }

    /// <summary>Destroys all that hangs below an object, the last child first.</summary>
    public static void DestroyChildren(Transform parent)
    {
        for (var i = parent.ChildCount - 1; i >= 0; i--) Destroy(parent.ChildAt(i).Object);
    }

    /// <summary>Destroys the objects of those views that are still there, and empties the list.</summary>
    public static void DestroyAndClear<T>(List<T> views) where T : Component
    {
        foreach (var view in views)
        {
            if (view.IsAlive()) Destroy(view.Object);
        }

        views.Clear();
    }

    /// <summary>Moves an object to the boot scene, which is never unloaded. It keeps its place in the world.</summary>
    public static void KeepAcrossScenes(SceneObject target)
    {
        if (target.Scene != Scenes.Boot) target.Transform.MoveToScene(Scenes.Boot, keepWorld: true);
    }

    /// <summary>Whether the transform is part of a tree whose last hooks are running.</summary>
    internal static bool IsEnding(Transform transform)
    {
        if (s_ending.Count == 0) return false;
        for (var above = transform; above is not null; above = above.Parent)
        {
            if (s_ending.Contains(above)) return true;
        }

        return false;
    }

    /// <summary>Carries out the delayed destructions whose time has come.</summary>
    internal static void DestroyDue()
    {
        var count = s_delayed.Count;
        var kept = 0;
        for (var i = 0; i < count; i++)
        {
            var sentence = s_delayed[i];
            if (!sentence.Target.IsAlive()) continue;
            if (sentence.Frame != Time.Frame) sentence.Seconds -= Time.Delta;
            if (sentence.Seconds <= 0f) Destroy(sentence.Target);
            else s_delayed[kept++] = sentence;
        }

        if (kept < count) s_delayed.RemoveRange(kept, count - kept);
    }

    internal static void Reset()
    {
        s_ending.Clear();
        s_delayed.Clear();
    }

    private static void DestroyTree(Transform root)
    {
        if (IsEnding(root)) return;
        s_ending.Add(root);
        Activation.Refresh(root.Object);
        EndComponents(root);
        s_ending.Remove(root);

        var components = Activation.RentList();
        Collect(root, components);
        root.CutOff();
        foreach (var component in components)
        {
            component.MarkDestroyed();
            component.Object.MarkDestroyed();
        }

        foreach (var component in components) component.LetGo();
        Tweens.KillOrphans();
        foreach (var component in components) component.ReleaseAfterEnd();
        Activation.ReturnList(components);
    }

    /// <summary>Hooks may hang further objects into the dying tree; those have to end as well.</summary>
    private static void EndComponents(Transform root)
    {
        var components = Activation.RentList();
        bool hasEnded;
        do
        {
            hasEnded = false;
            components.Clear();
            Collect(root, components);

            // A hook may also rescue a part of the tree from destruction by reparenting it.
            foreach (var component in components) hasEnded |= IsEnding(component.Transform) && component.End();
        }
        while (hasEnded);
        Activation.ReturnList(components);
    }

    private static void DestroyComponent(Component component)
    {
        if (component.HasEnded) return;
        component.End();
        component.Object.Remove(component);
        component.MarkDestroyed();
        component.LetGo();
        Tweens.KillOrphans();
        component.ReleaseAfterEnd();
    }

    private static void Collect(Transform transform, List<Component> into)
    {
        for (var i = 0; i < transform.Object.ComponentCount; i++) into.Add(transform.Object.ComponentAt(i));
        for (var i = 0; i < transform.ChildCount; i++) Collect(transform.ChildAt(i), into);
    }

    private record struct Sentence(EngineObject Target, float Seconds, int Frame);
}
