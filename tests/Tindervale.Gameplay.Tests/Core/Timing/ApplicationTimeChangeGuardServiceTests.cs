/*
 * Tests the guard that compares the wall clock with the time that really passed while the
 * application was in the background, and the gate that holds the player until automatic time is
 * on. Both clocks are fields that the tests move by hand, and the guard reads them through
 * delegates. The gate is a task: a test starts it, presses the buttons of the scripted system
 * dialog, and steps the host so that the waiting code can go on.
 */
using Tindervale.Engine.Hosting;
using Tindervale.Engine.Platform;
using Tindervale.Gameplay.Core.Localization;
using Tindervale.Gameplay.Core.Timing;
using Xunit;

namespace Tindervale.Gameplay.Tests.Core.Timing;

public sealed class ApplicationTimeChangeGuardServiceTests : IDisposable
{
    private readonly HeadlessHost _host = new(new EmptyGame());
    private readonly ApplicationTimeChangeGuardService _guard;

    private DateTime _localNow = new(2026, 1, 5, 12, 0, 0);
    private double _real = 100;
    private int _suspicions;

    public ApplicationTimeChangeGuardServiceTests()
    {
        // The delegates read the fields at the moment of the call, so a later Pass is seen by the
        // guard without building it anew.
        _guard = new ApplicationTimeChangeGuardService(new AndroidAutoTimeService(), () => _localNow, () => _real);
        _guard.SuspiciousTimeChanged += () => _suspicions++;
    }

    private ScriptedTime System => _host.AutomaticTime;

    public void Dispose() => _host.Dispose();

    /// <summary>
    /// Up to 5 seconds of difference are tolerated: 65 against 60 passes and 65.001 does not. Too
    /// little wall time counts as well, as 10 against 3600 shows. A clock that went back is
    /// suspicious even by one second.
    /// </summary>
    [Theory]
    [InlineData(60, 60, false)]
    [InlineData(65, 60, false)]
    [InlineData(65.001, 60, true)]
    [InlineData(86410, 10, true)]
    [InlineData(10, 3600, true)]
    [InlineData(-1, 0, true)]
    public void A_clock_that_moved_otherwise_than_time_is_suspicious(double wallSeconds, double realSeconds, bool isSuspicious)
    {
        GoAway();
        Pass(wallSeconds, realSeconds);
        ComeBack();
        Assert.Equal(isSuspicious ? 1 : 0, _suspicions);
    }

    [Fact]
    public void The_log_tells_both_times()
    {
        using var log = new LogRecorder();
        GoAway();
        Pass(-3600.25, 10.5);
        ComeBack();
        Assert.Equal(
            "ApplicationTimeChangeGuardService detected suspicious system time change. "
                + "WallElapsedSeconds=-3600.25, RealtimeElapsedSeconds=10.5.",
            Assert.Single(log.Texts));
    }

    [Fact]
    public void The_gate_is_open_while_the_clock_sets_itself_or_nobody_insists()
    {
        // Result would block the thread if the task were still waiting, so this also shows that an
        // open gate answers without a step of the host.
        Assert.True(_guard.WaitForRequiredAutoTimeAsync(default).Result);
        System.IsOn = false;
        AutoTimeCheckSettings.IsEnabled = false;
        Assert.True(_guard.WaitForRequiredAutoTimeAsync(default).Result);
        Assert.Null(System.Dialog);
    }

    [Fact]
    public void The_dialog_leads_to_the_settings_until_the_clock_is_right()
    {
        System.IsOn = false;
        var gate = _guard.WaitForRequiredAutoTimeAsync(default);
        Assert.Equal(GameLocalization.GetText(LocalizationKeys.Common.DIALOG_TITLE), System.Dialog!.Value.Title);
        // The first visit changes nothing, so after a few steps the dialog has to be back.
        VisitSettings();
        _host.Step(3);
        Assert.NotNull(System.Dialog);

        // The visit itself raises no suspicion, however the clock is set there.
        VisitSettings(() => (System.IsOn, _localNow) = (true, _localNow.AddDays(-1)));
        Assert.True(_host.Await(gate));
        Assert.Equal((0, 2), (_suspicions, System.SettingsOpened));
        Assert.Null(System.Dialog);
    }

    /// <summary>
    /// The button is pressed but the application does not lose focus. The wait is measured on the
    /// real-time clock, so the test moves it by two seconds, and the steps let the gate notice.
    /// </summary>
    [Fact]
    public void Settings_that_never_open_bring_the_dialog_back()
    {
        _host.Expect("ApplicationTimeChangeGuardService did not detect focus loss after opening date settings.");
        System.IsOn = false;
        var gate = _guard.WaitForRequiredAutoTimeAsync(default);
        System.PressOpenSettings!();
        _host.Step();
        Assert.Null(System.Dialog);
        _real += 2;
        _host.Step(2);
        Assert.NotNull(System.Dialog);
        System.IsOn = true;
        Assert.True(_host.Await(gate));
        Assert.Null(System.Dialog);
    }

    /// <summary>
    /// Here the player leaves while the dialog is open but without its settings button, so the
    /// usual check applies: 86400 seconds against 1 raises one suspicion. Exit then answers false
    /// and quits.
    /// </summary>
    [Fact]
    public void Who_does_not_want_to_leaves_the_game()
    {
        System.IsOn = false;
        var gate = _guard.WaitForRequiredAutoTimeAsync(default);
        GoAway();
        Pass(86400, 1);
        ComeBack();
        System.PressExit!();
        _host.Step(1);
        Assert.False(gate.Result);
        Assert.True(_host.Device.HasQuit);
        Assert.Equal(1, _suspicions);
    }

    /// <summary>
    /// Cancelling ends the wait with false and not with an exception, so callers need no catch for
    /// it.
    /// </summary>
    [Fact]
    public void A_caller_that_is_gone_gets_a_no()
    {
        System.IsOn = false;
        using var owner = new CancellationTokenSource();
        var gate = _guard.WaitForRequiredAutoTimeAsync(owner.Token);
        owner.Cancel();
        Assert.False(_host.Await(gate));
    }

    /// <summary>
    /// The step after the press lets the gate start waiting for the loss of focus before it
    /// happens. The change runs while the application is away, as it would in the real settings.
    /// </summary>
    private void VisitSettings(Action? change = null)
    {
        System.PressOpenSettings!();
        _host.Step();
        GoAway();
        change?.Invoke();
        ComeBack();
    }

    private void Pass(double wallSeconds, double realSeconds)
    {
        _localNow = _localNow.AddSeconds(wallSeconds);
        _real += realSeconds;
    }

    // Each switch to the background raises both the focus and the pause event.

    private void GoAway()
    {
        _guard.HandleApplicationFocusChanged(false, default);
        _guard.HandleApplicationPauseChanged(true, default);
    }

    private void ComeBack()
    {
        _guard.HandleApplicationPauseChanged(false, default);
        _guard.HandleApplicationFocusChanged(true, default);
    }
}
