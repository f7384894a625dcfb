using Autofac;
using Tindervale.Engine.Objects;

namespace Tindervale.Engine.Services;

/// <summary>Collects what a scope offers. Register types as <c>SingleInstance</c>: they then live exactly as long as the scope.</summary>
public sealed class ScopeBuilder
{
    internal ScopeBuilder(ContainerBuilder services) => Services = services;

    /// <summary>
    /// For all plain registrations. A factory that resolves later must keep <c>c.Resolve&lt;ILifetimeScope&gt;()</c>: the context
    /// it is handed ends with the call.
    /// </summary>
    public ContainerBuilder Services { get; }

    internal List<Type> EntryPoints { get; } = [];

    internal List<Action<ILifetimeScope>> Callbacks { get; } = [];

    /// <summary>
    /// Registers a class that the scope drives through the entry interfaces it implements. It is disposed before all else,
    /// while the views still live.
    /// </summary>
    public void EntryPoint<T>() where T : class
    {
        Services.RegisterType<T>().SingleInstance().ExternallyOwned();
        EntryPoints.Add(typeof(T));
    }

    /// <summary>Runs once when the scope is built, in the order of registration, before any entry point starts.</summary>
    public void OnBuilt(Action<ILifetimeScope> callback) => Callbacks.Add(callback);

    /// <summary>Offers an existing object that outlives the scope. A missing one is simply not offered.</summary>
    public void Instance<T>(T? instance) where T : class
    {
        if (instance is not null) Services.RegisterInstance(instance).ExternallyOwned();
    }

    /// <summary>
    /// Offers a component made from a template when it is first asked for: below <paramref name="parent"/>, or else across
    /// all scenes. Its tree is injected after it was made, so its parts may take things that come out of it; then
    /// <paramref name="prepare"/> runs.
    /// </summary>
    public void ComponentFrom<T>(Template<T> template, Func<Transform>? parent = null, Action<T, ILifetimeScope>? prepare = null)
        where T : Component
    {
        Services.Register(_ => template.ViewOf(Templates.BuildAsleep(template, parent?.Invoke(), Scenes.Boot)))
            .SingleInstance()
            .ExternallyOwned()
            .OnActivated(made =>
            {
                var scope = made.Context.Resolve<ILifetimeScope>();
                Templates.Awaken(template, made.Instance.Object, scope);
                prepare?.Invoke(made.Instance, scope);
            });
    }
}
