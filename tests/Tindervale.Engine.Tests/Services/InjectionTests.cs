/*
 * Fills [Inject] members of objects that the container did not make: Target is created with new
 * and handed to scope.Inject. It has a required field in its generic base class, a required and an
 * optional field of its own, and a method that is called with its argument resolved.
 */
using Autofac;
using Tindervale.Engine.Services;
using Xunit;

namespace Tindervale.Engine.Tests.Services;

public sealed class InjectionTests
{
    private sealed class Service;

    private sealed class Part;

    private abstract class Base<T>
    {
        [Inject] private readonly T? _own = default;

        public T? Own => _own;
    }

    private sealed class Target : Base<Service>
    {
        [Inject] private readonly Part? _part = null;
        /// <summary>
        /// No test registers a Uri, so this stays null, and Optional keeps that from being an
        /// error.
        /// </summary>
        [Inject(Optional = true)] private readonly Uri? _missing = null;

        public Part? Part => _part;

        public Uri? Missing => _missing;

        public Part? Constructed { get; private set; }

        [Inject]
        public void Construct(Part part) => Constructed = part;
    }

    [Fact]
    public void Private_fields_of_base_classes_and_one_method_are_served()
    {
        var builder = new ContainerBuilder();
        builder.RegisterType<Service>().SingleInstance();
        builder.RegisterType<Part>();
        using var scope = builder.Build();
        var first = new Target();
        var second = new Target();
        scope.Inject(first);
        scope.Inject(second);

        Assert.NotNull(first.Own);
        Assert.Same(first.Own, second.Own);
        Assert.Null(first.Missing);

        // Not registered as shared: each taker gets its own.
        Assert.Equal(4, new HashSet<Part?> { first.Part, first.Constructed, second.Part, second.Constructed }.Count);
    }

    [Fact]
    public void What_nobody_offers_is_an_error()
    {
        using var scope = new ContainerBuilder().Build();
        // Service and Part are required, and the container is empty.
        Assert.ThrowsAny<Exception>(() => scope.Inject(new Target()));
    }
}
