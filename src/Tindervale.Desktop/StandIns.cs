using Tindervale.Engine.Platform;

namespace Tindervale.Desktop;

// Stand-ins for services that a desktop computer lacks or that are not connected yet.

internal sealed class NoVibrator : IVibrator
{
    public bool IsThere => false;

    public bool Play(int milliseconds, int strength) => false;

    public bool Play(ReadOnlySpan<long> milliseconds, ReadOnlySpan<int> strengths) => false;
}

internal sealed class NoEvents : IEventSink
{
    public bool IsActive => false;

    public void Activate(string apiKey, bool countsAsUpdate)
    {
    }

    public void Report(string name, string json)
    {
    }
}
