using Tindervale.Engine.Platform;
using Tindervale.Engine.Tasks;
using Tindervale.Gameplay.Services.Publisher;

namespace Tindervale.Gameplay.Services.Device;

public enum InternetConnectionStatus
{
    /// <summary>No probe has completed yet.</summary>
    Unknown = 0,

    Online = 1,
    Offline = 2,
}

/// <summary>
/// Whether the computer reaches the internet, as last seen. It probes every few seconds of play, and at once for screens
/// that need to know now.
/// </summary>
public sealed class InternetConnectionStatusService : IDisposable
{
    private const float ProbeIntervalSeconds = 10f;

    private static readonly TimeSpan s_staleThreshold = TimeSpan.FromSeconds(2);
    private static readonly TimeSpan s_timeout = TimeSpan.FromSeconds(3);
    private static InternetConnectionStatusService? s_sharedInstance;

    private readonly CancellationTokenSource _cancellationTokenSource = new();

    private Func<DateTime>? _utcNowProvider;
    private DateTime _lastProbeUtc = DateTime.MinValue;
    private bool _isProbeRunning;

    public static InternetConnectionStatusService Shared => s_sharedInstance ??= new InternetConnectionStatusService();

    public InternetConnectionStatus Status { get; private set; }

    public static void ResetStaticState()
    {
        s_sharedInstance?.Dispose();
        s_sharedInstance = null;
    }

    /// <summary>Sets the clock and starts probing. Only the first call has an effect.</summary>
    public void UseUtcNowProvider(Func<DateTime>? utcNowProvider)
    {
        if (utcNowProvider is null || _utcNowProvider is not null) return;
        _utcNowProvider = utcNowProvider;
        RunProbeLoopAsync(_cancellationTokenSource.Token).Forget(this);
    }

    /// <summary>Starts a probe now, unless the last one is recent. The status is updated later.</summary>
    public void RefreshIfStale()
    {
        if (_isProbeRunning || _utcNowProvider is null) return;
        if (Status != InternetConnectionStatus.Unknown && _utcNowProvider() - _lastProbeUtc < s_staleThreshold) return;
        ProbeOnceAsync(_cancellationTokenSource.Token).Forget(this);
    }

    public void Dispose() => _cancellationTokenSource.Cancel();

    private static async Task<bool> ProbeAsync(CancellationToken cancellation)
    {
        if (!Machine.Http.HasNetwork) return false;
        var answer = await Machine.Http.HeadAsync(ServiceSettings.Current.probeUrl, s_timeout, cancellation);
        return answer.IsSuccess;
    }

    private async Task RunProbeLoopAsync(CancellationToken cancellation)
    {
        do
        {
            await ProbeOnceAsync(cancellation);
        }
        while (!await Frames.Delay(ProbeIntervalSeconds, cancellation).Quietly());
    }

    private async Task ProbeOnceAsync(CancellationToken cancellation)
    {
        if (_isProbeRunning || _utcNowProvider is null) return;
        _isProbeRunning = true;
        try
        {
            Status = await ProbeAsync(cancellation) ? InternetConnectionStatus.Online : InternetConnectionStatus.Offline;
            _lastProbeUtc = _utcNowProvider();
        }
        catch (OperationCanceledException)
        {
            // The last answer stands.
        }
        finally
        {
            _isProbeRunning = false;
        }
    }
}
