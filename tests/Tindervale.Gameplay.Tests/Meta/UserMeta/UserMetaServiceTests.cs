/*
 * Checks what the user meta remembers between launches: sessions, calendar days, versions and the
 * kind of install. Launch plays one start of the app: it clears the static state, builds a
 * service, applies the former save, registers the launch and returns the new save. A test can thus
 * chain saves from start to start while moving _now between them. The remaining tests only apply a
 * save, to check how stored text and the older file are read.
 */
using Tindervale.Engine.Core;
using Tindervale.Engine.Services;
using Tindervale.Gameplay.Core.Timing;
using Tindervale.Gameplay.Meta.UserMeta;
using Tindervale.Gameplay.Save.Format;
using Tindervale.Gameplay.Save.Player;
using Tindervale.Gameplay.Tests.Save;
using Xunit;

namespace Tindervale.Gameplay.Tests.Meta.UserMeta;

public sealed class UserMetaServiceTests : IDisposable
{
    private readonly SaveFolder _folder = new();
    private readonly LogRecorder _log = new();
    private DateTime _now = new(2026, 1, 5, 23, 0, 0, DateTimeKind.Utc);

    public UserMetaServiceTests() => Clock.Replace(() => _now);

    public void Dispose()
    {
        Clock.Reset();
        _log.Dispose();
        _folder.Dispose();
    }

    [Fact]
    public void Launches_count_sessions_and_calendar_days()
    {
        var saved = Launch("1.2.9", null, hasInstallData: false, out var first);
        Assert.Equal((1, AppLaunchInstallKind.CleanInstall, 0), (first.sessionNumber, first.LastLaunchInstallKind, first.DaysSinceFirstLaunch));
        Assert.Equal((first.firstLaunchDate, "1.2.9"), (first.previousLaunchDate, first.lastLaunchVersion));

        // Two hours lead from 23:00 to 01:00 of the next date, which counts as one day because
        // dates are compared, not elapsed hours.
        _now = _now.AddHours(2);
        saved = Launch("1.2.10", saved, hasInstallData: true, out var second);
        // As text "1.2.10" sorts below "1.2.9", so an upgrade is found here only if the parts are
        // compared as numbers.
        Assert.Equal((2, AppLaunchInstallKind.VersionUpgrade, 1, 1), (second.sessionNumber, second.LastLaunchInstallKind, second.DaysSinceFirstLaunch,
            second.DaysSinceLastLaunch));
        Assert.Equal(("1.2.9", "1.2.10"), (second.lastLaunchVersion, second.lastSeenAppVersion));

        _now = _now.AddDays(-9);
        Launch("1.2.9", saved, hasInstallData: true, out var third);
        // A clock set back before the first launch gives 0 days, not a negative count, and a lower
        // version than the last one is reported as the same version.
        Assert.Equal((AppLaunchInstallKind.SameVersion, 0), (third.LastLaunchInstallKind, third.DaysSinceFirstLaunch));
    }

    [Theory]
    [InlineData("long ago")]
    [InlineData("2027-01-05T23:00:00.0000000+00:00")]
    public void Days_count_anew_after_a_first_launch_date_that_is_unreadable_or_far_ahead(string date)
    {
        // The bad date gives way to the present one in the returned save, so the launch two days
        // later counts 2.
        var saved = Launch("1.0", new UserMetaSaveDto { SaveVersion = 1, FirstLaunchDate = date }, hasInstallData: true, out _);
        _now = _now.AddDays(2);
        Launch("1.0", saved, hasInstallData: true, out var later);
        Assert.Equal(2, later.DaysSinceFirstLaunch);
    }

    /// <summary>
    /// Names must match in case, yet a number is accepted when it belongs to a member: "3" gives
    /// SameVersion, while "7" belongs to none and gives Unknown.
    /// </summary>
    [Theory]
    [InlineData("SAMEVERSION", AppLaunchInstallKind.Unknown)]
    [InlineData("7", AppLaunchInstallKind.Unknown)]
    [InlineData("3", AppLaunchInstallKind.SameVersion)]
    [InlineData("CleanInstall", AppLaunchInstallKind.CleanInstall)]
    public void A_kind_of_launch_is_known_by_its_exact_name(string text, AppLaunchInstallKind expected)
    {
        var service = NewService("1.0");
        service.ApplySaveData(new UserMetaSaveDto { SaveVersion = 1, LastLaunchInstallKind = text });
        Assert.Equal(expected, service.Data.LastLaunchInstallKind);
    }

    [Theory]
    [InlineData("""{"saveVersion":1,"sessionNumber":8,"lastLaunchInstallKind":2}""", 8, null)]
    [InlineData("""{"saveVersion":2,"sessionNumber":8}""", 0, "UserMetaService cannot load newer user meta save version 2. Supported version: 1.")]
    [InlineData("""{"saveVersion":0,"sessionNumber":8}""", 0, "UserMetaData is invalid.")]
    public void An_older_file_counts_when_the_save_has_no_section(string text, int sessions, string? error)
    {
        FileStore.WriteText("user-meta.json", text);
        var service = NewService("1.0");
        // Data without a save version sends the service to the older file. When that file is
        // refused the count stays 0 and exactly one message is logged.
        service.ApplySaveData(new UserMetaSaveDto());

        Assert.Equal(sessions, service.Data.sessionNumber);
        Assert.Equal(error is null ? [] : ["UserMetaService failed to load legacy user meta save. " + error], _log.Texts);
    }

    private static UserMetaService NewService(string version) => new(new DateTimeService(new ProjectSaveState(), () => { }), version);

    private static UserMetaSaveDto Launch(string version, UserMetaSaveDto? saved, bool hasInstallData, out UserMetaData data)
    {
        UserMetaService.ResetStaticState();
        var service = NewService(version);
        service.ApplySaveData(saved);
        service.RegisterAppLaunch(hasInstallData);
        // The repeated call must add nothing; the first launch still expects session 1.
        service.RegisterAppLaunch(hasInstallData);
        data = service.Data;
        return service.CaptureSaveData();
    }
}
