using Tindervale.Engine.Platform;
using Tindervale.Gameplay.Services.Publisher;

namespace Tindervale.Gameplay.Tests.Services.Publisher;

/// <summary>Replaces the publisher's backend until disposed.</summary>
public sealed class TestPublisher : IDisposable
{
    private readonly IPublisherBackend? _before = Machine.Publisher;

    public TestPublisher()
    {
        Machine.Publisher = Backend;
        OstrelKit.ResetStaticState();
    }

    public ScriptedPublisher Backend { get; } = new();

    /// <summary>The tracked events as text: the name, then the values that are not empty.</summary>
    public IEnumerable<string> Tracked => Backend.Tracked.Select(Describe);

    public static string Describe(TrackedEvent e) => string.Join(
        " ", e.Values.Where(pair => pair.Value is not (null or "" or 0 or 0L)).Select(pair => $"{pair.Key}={pair.Value}").Prepend(e.Name));

    public void Dispose()
    {
        Machine.Publisher = _before;
        OstrelKit.ResetStaticState();
    }
}
