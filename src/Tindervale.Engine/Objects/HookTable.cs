/*
 * Reflects over a component's class and caches which frame hooks it overrides; each component
 * keeps the resulting flags, which decide the loop lists it joins.
 */
using System.Collections.Concurrent;
using System.Reflection;

namespace Tindervale.Engine.Objects;

[Flags]
internal enum Hooks
{
    None = 0,
    /// <summary>
    /// Enable, Disable and Destroy only select a case in Component.Call; HookTable never reports
    /// them.
    /// </summary>
    Enable = 1,
    Disable = 2,
    Destroy = 4,
    Start = 8,
    Update = 16,
    LateUpdate = 32,
    Pause = 64,
    Focus = 128,
}

/// <summary>Which of the frame's hooks a component class overrides, looked up once for each class.</summary>
internal static class HookTable
{
    private static readonly ConcurrentDictionary<Type, Hooks> s_byType = new();

    public static Hooks Of(Type type)
    {
        if (s_byType.TryGetValue(type, out var hooks)) return hooks;
        hooks = Find(type, "OnStart", Hooks.Start)
            | Find(type, "OnUpdate", Hooks.Update)
            | Find(type, "OnLateUpdate", Hooks.LateUpdate)
            | Find(type, "OnPause", Hooks.Pause, typeof(bool))
            | Find(type, "OnFocus", Hooks.Focus, typeof(bool));
        s_byType[type] = hooks;
        return hooks;
    }

    private static Hooks Find(Type type, string name, Hooks hook, params Type[] parameters)
    {
        var method = type.GetMethod(name, BindingFlags.Instance | BindingFlags.NonPublic | BindingFlags.Public, parameters);
        // An override inherited from a class between this one and Component counts too, as its
        // declaring type differs; overriding OnStart and OnUpdate gives 8 | 16 = 24.
        return method is not null && method.DeclaringType != typeof(Component) ? hook : Hooks.None;
    }
}
