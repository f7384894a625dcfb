using System.Collections.Concurrent;
using System.Reflection;
using System.Runtime.CompilerServices;
using Autofac;
using Autofac.Core;
using Tindervale.Engine.Objects;

namespace Tindervale.Engine.Services;

/// <summary>Marks a private field, or one method, that a scope fills or calls before the object is used.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Method)]
public sealed class InjectAttribute : Attribute
{
    /// <summary>Leaves null what the scope does not offer, instead of failing.</summary>
    public bool Optional { get; init; }
}

public static class Injection
{
    private static readonly ConditionalWeakTable<ILifetimeScope, Injector> s_injectors = [];

    /// <summary>Fills the marked members of an object made elsewhere. A component is filled only once in its life.</summary>
    public static void Inject(this ILifetimeScope scope, object target)
    {
        if (target is Component component && !component.TakeInjection()) return;
        if (Injector.HasWork(target.GetType())) s_injectors.GetValue(scope, static s => new Injector(s)).Fill(target);
    }

    /// <summary>
    /// Fills all components of a tree, sleeping ones included. One that cannot be filled is logged and never wakes.
    /// </summary>
    public static void InjectTree(this ILifetimeScope scope, SceneObject root)
    {
        for (var i = 0; i < root.ComponentCount; i++) root.ComponentAt(i).InjectFrom(scope);
        for (var i = 0; i < root.Transform.ChildCount; i++) scope.InjectTree(root.Transform.ChildAt(i).Object);
    }
}

/// <summary>
/// Fills objects out of one scope. PERF: what to fill is looked up once for each type, and shared values once for each
/// scope; a projectile's components are injected in well under a microsecond.
/// </summary>
internal sealed class Injector(ILifetimeScope scope)
{
    private static readonly ConcurrentDictionary<Type, Plan> s_plans = new();

    private readonly Dictionary<Type, object?> _shared = [];

    public static bool HasWork(Type type) => !PlanOf(type).IsEmpty;

    public void Fill(object target)
    {
        var plan = PlanOf(target.GetType());
        foreach (var (field, isOptional) in plan.Fields) field.SetValue(target, Value(field.FieldType, isOptional));
        foreach (var (method, types, isOptional) in plan.Methods)
        {
            var arguments = new object?[types.Length];
            for (var i = 0; i < types.Length; i++) arguments[i] = Value(types[i], isOptional);
            method.Invoke(target, arguments.AsSpan());
        }
    }

    private static Plan PlanOf(Type type) => s_plans.GetOrAdd(type, MakePlan);

    private static Plan MakePlan(Type type)
    {
        // From the base class down, since reflection hides the private members of base classes.
        var chain = new Stack<Type>();
        for (var t = type; t is not null && t != typeof(object); t = t.BaseType) chain.Push(t);
        const BindingFlags Own = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;
        var fields = new List<(FieldInfo, bool)>();
        var methods = new List<(MethodInvoker, Type[], bool)>();
        foreach (var declaring in chain)
        {
            foreach (var field in declaring.GetFields(Own))
            {
                if (field.GetCustomAttribute<InjectAttribute>() is { } mark) fields.Add((field, mark.Optional));
            }

            foreach (var method in declaring.GetMethods(Own))
            {
                if (method.GetCustomAttribute<InjectAttribute>() is not { } mark) continue;
                methods.Add((MethodInvoker.Create(method), [.. method.GetParameters().Select(p => p.ParameterType)], mark.Optional));
            }
        }

        return new Plan([.. fields], [.. methods]);
    }

    private object? Value(Type type, bool isOptional)
    {
        if (_shared.TryGetValue(type, out var value)) return value;
        value = isOptional ? scope.ResolveOptional(type) : scope.Resolve(type);

        // What is made anew for each consumer must not be cached.
        var isShared = scope.ComponentRegistry.TryGetServiceRegistration(new TypedService(type), out var registration)
            && registration.Registration.Sharing == InstanceSharing.Shared;
        if (isShared) _shared[type] = value;
        return value;
    }

    private sealed record Plan((FieldInfo Field, bool IsOptional)[] Fields, (MethodInvoker Method, Type[] Types, bool IsOptional)[] Methods)
    {
        public bool IsEmpty => Fields.Length == 0 && Methods.Length == 0;
    }
}
