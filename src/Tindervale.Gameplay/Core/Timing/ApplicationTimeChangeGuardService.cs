using System.Globalization;
using Tindervale.Engine.Core;
using Tindervale.Engine.Tasks;

namespace Tindervale.Gameplay.Core.Timing;

/// <summary>
/// Notices when the player moves the clock while the game is in the background, by a clock that nobody can set. Both focus and
/// pause events report a switch, possibly several times; only the first in each direction counts.
/// </summary>
public sealed partial class ApplicationTimeChangeGuardService
{
    private const double SuspiciousTimeDifferenceThresholdSeconds = 5.0;

    private readonly AndroidAutoTimeService _autoTimeService;
    private readonly Func<DateTime> _localNowProvider;
    private readonly Func<double> _realtimeProvider;

    // Both clocks as the game left the foreground; null while it is there.
    private (DateTime LocalTime, double Realtime)? _backgroundSnapshot;

    public ApplicationTimeChangeGuardService(
        AndroidAutoTimeService autoTimeService, Func<DateTime> localNowProvider, Func<double> realtimeProvider)
    {
        ArgumentNullException.ThrowIfNull(autoTimeService);
        ArgumentNullException.ThrowIfNull(localNowProvider);
        ArgumentNullException.ThrowIfNull(realtimeProvider);
        _autoTimeService = autoTimeService;
        _localNowProvider = localNowProvider;
        _realtimeProvider = realtimeProvider;
    }

    private ApplicationTimeChangeGuardService()
        : this(new AndroidAutoTimeService(), () => Clock.LocalNow, () => Time.Real)
    {
    }

    public event Action? SuspiciousTimeChanged;

    public static ApplicationTimeChangeGuardService Shared { get; private set; } = new();

    public static void ResetStaticState() => Shared = new ApplicationTimeChangeGuardService();

    public void HandleApplicationFocusChanged(bool hasFocus, CancellationToken cancellationToken) =>
        HandleForegroundChanged(hasFocus, cancellationToken);

    public void HandleApplicationPauseChanged(bool isPaused, CancellationToken cancellationToken) =>
        HandleForegroundChanged(!isPaused, cancellationToken);

    /// <summary>A clock that went back is suspicious however long the game was away.</summary>
    private static bool IsSuspiciousTimeChange(double wallElapsedSeconds, double realtimeElapsedSeconds) =>
        wallElapsedSeconds < 0 || Math.Abs(wallElapsedSeconds - realtimeElapsedSeconds) > SuspiciousTimeDifferenceThresholdSeconds;

    private void HandleForegroundChanged(bool isForeground, CancellationToken cancellationToken)
    {
        if (isForeground) CompleteAutoTimeGateIfEnabled();

        // A clock change is expected while the player is in the system's time settings.
        if (_settingsVisit != SettingsVisit.None) FollowSettingsVisit(isForeground);
        else if (isForeground) CheckBackgroundSnapshot(cancellationToken);
        else _backgroundSnapshot ??= (_localNowProvider(), _realtimeProvider());
    }

    private void CheckBackgroundSnapshot(CancellationToken cancellationToken)
    {
        if (_backgroundSnapshot is not { } left) return;
        _backgroundSnapshot = null;
        var wallElapsedSeconds = (_localNowProvider() - left.LocalTime).TotalSeconds;
        var realtimeElapsedSeconds = Math.Max(0, _realtimeProvider() - left.Realtime);
        if (!IsSuspiciousTimeChange(wallElapsedSeconds, realtimeElapsedSeconds)) return;
        Log.Warning(string.Create(
            CultureInfo.InvariantCulture,
            $"{nameof(ApplicationTimeChangeGuardService)} detected suspicious system time change. "
            + $"WallElapsedSeconds={wallElapsedSeconds:0.###}, RealtimeElapsedSeconds={realtimeElapsedSeconds:0.###}."));
        SuspiciousTimeChanged?.Invoke();
        WaitForRequiredAutoTimeAsync(cancellationToken).Forget(this);
    }
}
