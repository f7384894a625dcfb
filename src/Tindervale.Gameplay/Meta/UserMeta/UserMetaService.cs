/*
 * Keeps one record of an install's launches and derives day counts from its dates. ApplySaveData
 * comes first, since it replaces the record with the saved section, a legacy file or an empty one;
 * RegisterAppLaunch then moves the dates and versions on by one launch, and CaptureSaveData copies
 * them out for storing. The day counts are not saved: RefreshDayCounts works them out from the
 * date texts and the clock's current day, and reading Data triggers it, so they stay right past
 * midnight.
 */
using System.Globalization;
using Tindervale.Engine.Core;
using Tindervale.Gameplay.Core.Timing;
using Tindervale.Gameplay.Save;
using Tindervale.Gameplay.Save.Format;

namespace Tindervale.Gameplay.Meta.UserMeta;

/// <summary>
/// Counts launches and days. The save service hands it its section at the start, registers the launch and takes the section
/// back at every write.
/// </summary>
public sealed class UserMetaService
{
    private const string LegacyFileName = "user-meta.json";
    private const string DateFormat = "O";

    /// <summary>
    /// Shared by all instances, so a second service in the same process does not count another
    /// session until ResetStaticState is called.
    /// </summary>
    private static bool s_isLaunchRegistered;

    private readonly DateTimeService _dateTimeService;
    private readonly string _appVersion;
    private readonly LocalJsonSaveStorage _storage = new();
    private UserMetaData _data = new();
    /// <summary>
    /// The dates last counted and their results. The default holds null texts, which differ from
    /// the record's empty ones, so the first refresh does count.
    /// </summary>
    private (DateTime Today, string First, string Previous, string Last, int SinceFirst, int SinceLast) _counted;

    public UserMetaService(DateTimeService dateTimeService, string appVersion)
    {
        ArgumentNullException.ThrowIfNull(dateTimeService);
        _dateTimeService = dateTimeService;
        _appVersion = appVersion;
    }

    /// <summary>The live record, with today's day counts.</summary>
    public UserMetaData Data
    {
        get
        {
            RefreshDayCounts();
            return _data;
        }
    }

    /// <summary>Lets the next launch count again, for hosts that start the game more than once in a process.</summary>
    public static void ResetStaticState() => s_isLaunchRegistered = false;

    /// <summary>
    /// A missing section, or one of another version, falls back to the legacy file and then to an
    /// empty record. The old record object is dropped, so a reference taken from Data earlier no
    /// longer follows the changes.
    /// </summary>
    public void ApplySaveData(UserMetaSaveDto? saveData)
    {
        _data = saveData is { SaveVersion: UserMetaData.CurrentVersion } ? FromSave(saveData) : LoadLegacyFile() ?? new UserMetaData();
        RefreshDayCounts();
    }

    /// <summary>
    /// Leaves out the day counts, which can be derived again. An unknown install kind is written as
    /// empty text, which FromSave turns back into Unknown.
    /// </summary>
    public UserMetaSaveDto CaptureSaveData() => new()
    {
        SaveVersion = UserMetaData.CurrentVersion,
        FirstLaunchDate = _data.firstLaunchDate,
        SessionNumber = _data.sessionNumber,
        LastLaunchDate = _data.lastLaunchDate,
        LastLaunchVersion = _data.lastLaunchVersion,
        LastSeenAppVersion = _data.lastSeenAppVersion,
        PreviousLaunchDate = _data.previousLaunchDate,
        LastLaunchInstallKind = _data.lastLaunchInstallKind == AppLaunchInstallKind.Unknown ? "" : _data.lastLaunchInstallKind.ToString(),
    };

    /// <summary>Counts one session a process, however often it is called.</summary>
    /// <param name="hasExistingInstallData">Whether a save or older data was found.</param>
    public void RegisterAppLaunch(bool hasExistingInstallData)
    {
        if (s_isLaunchRegistered) return;
        s_isLaunchRegistered = true;

        var now = NowText();
        // Must run before the lines below, which fill the very fields that tell a clean install
        // from an older one.
        _data.lastLaunchInstallKind = GetInstallKind(hasExistingInstallData);

        // Without a readable first day, or with one far ahead, the game day would not advance.
        if (!TryParseDate(_data.firstLaunchDate, out var first) || StoredTicks.IsOfWrongClock(first.Ticks, _dateTimeService.Now))
            _data.firstLaunchDate = now;
        // Takes over the old last date before it is overwritten. A first launch uses its own time
        // instead, which makes the days since the last launch 0.
        _data.previousLaunchDate = string.IsNullOrWhiteSpace(_data.lastLaunchDate) ? now : _data.lastLaunchDate;
        _data.sessionNumber = Numbers.AddSaturated(Math.Max(0, _data.sessionNumber), 1);
        _data.lastLaunchDate = now;
        // Read before the current version replaces it; a first launch gets the current version
        // here too.
        _data.lastLaunchVersion = string.IsNullOrWhiteSpace(_data.lastSeenAppVersion) ? _appVersion : _data.lastSeenAppVersion;
        _data.lastSeenAppVersion = _appVersion;
        RefreshDayCounts();
        Log.Info(
            $"UserMetaService registered app launch. sessionNumber={_data.sessionNumber}, "
            + $"launchInstallKind={_data.lastLaunchInstallKind}, path={_storage.GetPath(SaveFiles.Primary)}.");
    }

    /// <summary>
    /// Enum.TryParse also accepts numbers, so a text such as "7" parses; IsDefined turns it into
    /// Unknown.
    /// </summary>
    private static UserMetaData FromSave(UserMetaSaveDto saveData) => new()
    {
        firstLaunchDate = saveData.FirstLaunchDate ?? "",
        sessionNumber = Math.Max(0, saveData.SessionNumber),
        lastLaunchDate = saveData.LastLaunchDate ?? "",
        lastLaunchVersion = saveData.LastLaunchVersion ?? "",
        lastSeenAppVersion = saveData.LastSeenAppVersion ?? "",
        previousLaunchDate = saveData.PreviousLaunchDate ?? "",
        lastLaunchInstallKind = Enum.TryParse<AppLaunchInstallKind>(saveData.LastLaunchInstallKind, out var kind) && Enum.IsDefined(kind)
            ? kind
            : AppLaunchInstallKind.Unknown,
    };

    /// <summary>
    /// Compares dates without their time: from 23:50 to 00:10 the next day is 1 day. Unreadable or
    /// later start dates give 0.
    /// </summary>
    private static int CountDays(string fromDate, DateTime to) => TryParseDate(fromDate, out var from)
        ? Math.Max(0, (to.Date - from.Date).Days)
        : 0;

    /// <summary>
    /// RoundtripKind leaves a UTC text in UTC; shifting it to local time could move it to another
    /// calendar day.
    /// </summary>
    private static bool TryParseDate(string text, out DateTime date) =>
        DateTime.TryParse(text, CultureInfo.InvariantCulture, DateTimeStyles.RoundtripKind, out date);

    /// <summary>
    /// Compares by number, so 1.10.0 is higher than 1.9.0. If either text is no version, the answer
    /// is false.
    /// </summary>
    private static bool IsHigher(string version, string otherVersion) =>
        Version.TryParse(version, out var parsed) && Version.TryParse(otherVersion, out var other) && parsed > other;

    private UserMetaData? LoadLegacyFile()
    {
        if (_storage.TryLoad<UserMetaData>(LegacyFileName, out var data, out var error))
        {
            if (data.saveVersion == UserMetaData.CurrentVersion) return data;
            error = data.saveVersion < 1
                ? "UserMetaData is invalid."
                : $"UserMetaService cannot load newer user meta save version {data.saveVersion}. Supported version: {UserMetaData.CurrentVersion}.";
        }

        if (error is not null) Log.Error("UserMetaService failed to load legacy user meta save. " + error);
        return null;
    }

    /// <summary>
    /// With 1.4.0 last seen, 1.5.0 is an upgrade, while 1.3.0 counts as SameVersion. Existing data
    /// without a last seen version counts as an upgrade.
    /// </summary>
    private AppLaunchInstallKind GetInstallKind(bool hasExistingInstallData)
    {
        var isUntouched = _data.sessionNumber < 1
            && string.IsNullOrWhiteSpace(_data.firstLaunchDate)
            && string.IsNullOrWhiteSpace(_data.lastSeenAppVersion);
        if (!hasExistingInstallData && isUntouched) return AppLaunchInstallKind.CleanInstall;
        return string.IsNullOrWhiteSpace(_data.lastSeenAppVersion) || IsHigher(_appVersion, _data.lastSeenAppVersion)
            ? AppLaunchInstallKind.VersionUpgrade
            : AppLaunchInstallKind.SameVersion;
    }

    private void RefreshDayCounts()
    {
        // PERF: quests ask for the day at every hit of a battle, so the dates are read again only when they are others.
        var (today, first, previous, last) = (_dateTimeService.Today, _data.firstLaunchDate, _data.previousLaunchDate, _data.lastLaunchDate);
        // Today is part of the comparison, so a new day alone forces a recount. The results are
        // copied below even without one, because the record may have been replaced by another with
        // the same dates.
        if ((today, first, previous, last) != (_counted.Today, _counted.First, _counted.Previous, _counted.Last))
        {
            var sinceLast = TryParseDate(last, out var lastLaunch) ? CountDays(previous, lastLaunch) : 0;
            _counted = (today, first, previous, last, CountDays(first, today), sinceLast);
        }

        (_data.daysSinceFirstLaunch, _data.daysSinceLastLaunch) = (_counted.SinceFirst, _counted.SinceLast);
    }

    private string NowText() => _dateTimeService.Now.ToString(DateFormat, CultureInfo.InvariantCulture);
}
