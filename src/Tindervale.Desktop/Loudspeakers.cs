using Tindervale.Engine.Audio;

namespace Tindervale.Desktop;

/// <summary>
/// Keeps the game audible. A sound server may be restarted while the game runs, and a headset plugged in after its start, so
/// whenever there is no device it looks for one, ever less often.
/// </summary>
internal sealed class Loudspeakers : IDisposable
{
    private const double ShortestPause = 2;
    private const double LongestPause = 30;

    private SdlOutput? _output;
    private double _pause = ShortestPause;
    private double _nextLook;

    public Loudspeakers() => Open();

    /// <param name="now">Seconds on any steady clock.</param>
    public void Update(double now)
    {
        if (now < _nextLook) return;
        if (_output is { IsConnected: true })
        {
            _pause = ShortestPause;
        }
        else
        {
            Dispose();
            Open();
            _pause = Math.Min(2 * _pause, LongestPause);
        }

        _nextLook = now + _pause;
    }

    public void Dispose()
    {
        if (_output is null) return;
        MasterOutput.Device = new SilentOutput();
        _output.Dispose();
        _output = null;
    }

    private void Open()
    {
        _output = SdlOutput.TryOpen();
        if (_output is not null) MasterOutput.Device = _output;
    }
}
