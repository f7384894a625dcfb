/*
 * Turns a presenter type into a ready object in two steps, construction and then injection, so a
 * presenter's constructor can't use its injected members yet.
 */
using Autofac;
using Tindervale.Engine.Services;

namespace Tindervale.Client.UI.Windows;

/// <summary>Creates presenters through their parameterless constructor and injects them from the scene's scope.</summary>
public sealed class WindowPresenterFactory : IWindowPresenterFactory
{
    private readonly ILifetimeScope _resolver;

    public WindowPresenterFactory(ILifetimeScope resolver)
    {
        ArgumentNullException.ThrowIfNull(resolver);
        _resolver = resolver;
    }

    public object Create(Type presenterType)
    {
        ArgumentNullException.ThrowIfNull(presenterType);
        var presenter = New(presenterType) ?? throw new InvalidOperationException($"Could not create presenter '{presenterType.FullName}'.");
        _resolver.Inject(presenter);
        return presenter;
    }

    /// <summary>
    /// Null means that no fitting constructor was found, which Create reports with the type's name.
    /// An exception thrown inside the constructor arrives wrapped in TargetInvocationException and
    /// passes through.
    /// </summary>
    private static object? New(Type presenterType)
    {
        try
        {
            return Activator.CreateInstance(presenterType);
        }
        catch (MissingMethodException)
        {
            return null;
        }
    }
}
