namespace Tindervale.Engine.Objects;

/// <summary>Calls the hooks that come with the frame, in the order in which the components woke.</summary>
internal static class ComponentLoop
{
    private static readonly List<Component> s_updated = [];
    private static readonly List<Component> s_lateUpdated = [];
    private static readonly List<Component> s_told = [];
    private static readonly List<Component> s_toStart = [];

    public static void Enter(Component component, Hooks hooks)
    {
        if ((hooks & Hooks.Update) != 0) s_updated.Add(component);
        if ((hooks & Hooks.LateUpdate) != 0) s_lateUpdated.Add(component);
        if ((hooks & (Hooks.Pause | Hooks.Focus)) != 0) s_told.Add(component);
    }

    /// <summary>The other lists drop what was destroyed when they next run; this one may not run for hours.</summary>
    public static void Leave(Component component, Hooks hooks)
    {
        if ((hooks & (Hooks.Pause | Hooks.Focus)) != 0) s_told.Remove(component);
    }

    public static void QueueStart(Component component) => s_toStart.Add(component);

    /// <summary>Calls the pending start hooks, including those of components that these hooks create.</summary>
    public static void Start()
    {
        for (var i = 0; i < s_toStart.Count; i++) s_toStart[i].StartOnce();
        s_toStart.Clear();
    }

    public static void Update() => Run(s_updated, Hooks.Update);

    public static void LateUpdate() => Run(s_lateUpdated, Hooks.LateUpdate);

    public static void Pause(bool isPaused) => Tell(Hooks.Pause, isPaused);

    public static void Focus(bool hasFocus) => Tell(Hooks.Focus, hasFocus);

    public static void Reset()
    {
        s_updated.Clear();
        s_lateUpdated.Clear();
        s_told.Clear();
        s_toStart.Clear();
    }

    private static void Run(List<Component> components, Hooks hook)
    {
        // What wakes during the pass joins behind "count"; what was destroyed is closed up on the way.
        var count = components.Count;
        var kept = 0;
        for (var i = 0; i < count; i++)
        {
            var component = components[i];
            if (component.IsDestroyed) continue;
            components[kept++] = component;
            component.UpdateIfLive(hook);
        }

        if (kept < count) components.RemoveRange(kept, count - kept);
    }

    private static void Tell(Hooks hook, bool value)
    {
        foreach (var component in s_told.ToArray())
        {
            if (component.IsLive) component.Call(hook, value);
        }
    }
}
