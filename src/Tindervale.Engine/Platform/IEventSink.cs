namespace Tindervale.Engine.Platform;

/// <summary>An analytics service, beside the publisher's, that takes single named events.</summary>
public interface IEventSink
{
    bool IsActive { get; }

    /// <summary>Begins to take events; the first time may count as an update rather than as a new player.</summary>
    void Activate(string apiKey, bool countsAsUpdate);

    void Report(string name, string json);
}
