/*
 * Adds three sections to the DEV tab: scene and game speed, the game's clock and install date, and
 * the log level. Build registers labels and buttons whose delegates read the services when they
 * run, so they follow later changes. The clock buttons combine a fixed amount with the unit chosen
 * in DrawUnits, which is the only state this class keeps. Shifting the install date is the one
 * action that edits saved data here, and it asks for a save right away.
 */
using System.Globalization;
using ImGuiNET;
using Tindervale.Client.Debugging.Menu;
using Tindervale.Engine.Core;
using Tindervale.Engine.Objects;
using Tindervale.Gameplay.Core.Timing;
using Tindervale.Gameplay.Debugging;
using Tindervale.Gameplay.Meta.UserMeta;
using Tindervale.Gameplay.Save;

namespace Tindervale.Client.Debugging.Tabs;

/// <summary>The DEV tab's sections for game speed, clock, calendar and log level.</summary>
public sealed class DevInfoDebugMenuModule(
    TimeManager timeManager, DateTimeService dateTimeService, UserMetaService userMetaService, SaveService saveService,
    DebugLogSettingsService debugLogSettingsService, DebugLogConsole console) : IDebugMenuModule
{
    private const string TimePattern = "yyyy-MM-dd HH:mm:ss";

    private static readonly float[] s_timeScales = [0.1f, 0.5f, 2f, 4f, 10f];
    /// <summary>
    /// Zero is not an offset but marks the place of the Reset button in the row.
    /// </summary>
    private static readonly int[] s_offsetAmounts = [-20, -5, -1, 0, 1, 5, 20];

    private DateTimeOffsetUnit _selectedDateTimeOffsetUnit = DateTimeOffsetUnit.Days;

    /// <summary>
    /// Counts from 1: zero days since the first launch is game day 1.
    /// </summary>
    private int GameDay => userMetaService.Data.daysSinceFirstLaunch + 1;

    public void Build(DebugMenuBuilder builder)
    {
        // Uses the same tab name and number as BasicDebugMenuModule, whose sections belong to this
        // tab too. Change them in both places.
        var tab = builder.Tab("DEV", 0);
        BuildInfo(tab.Section("Info", true));
        BuildDateTime(tab.Section("Date Time", false, 5));
        BuildLogging(tab.Section("Logging", true, 10));
    }

    private static string Format(DateTime time) => time.ToString(TimePattern, CultureInfo.InvariantCulture);

    private void BuildInfo(DebugSectionBuilder section)
    {
        section.Button("Console", console.Show);
        section.DynamicLabel(static () => "Scene: " + Scenes.Active.Name);
        section.DynamicLabel(() => $"TimeScale: {timeManager.TimeScale:0.##}");
        section.Button("Pause", () => timeManager.SetTimeScale(0f));
        section.Button("Resume", () => timeManager.SetTimeScale(1f));
        var scales = section.Row();
        foreach (var scale in s_timeScales) scales.Button(DebugText.Number(scale), () => timeManager.SetTimeScale(scale));
    }

    private void BuildDateTime(DebugSectionBuilder section)
    {
        section.DynamicLabel(() => "Local: " + Format(dateTimeService.Now));
        section.DynamicLabel(() => "Utc: " + Format(dateTimeService.UtcNow));
        section.DynamicLabel(() => $"Offset: Span={dateTimeService.FixedOffset}");
        section.DynamicLabel(() => $"Game Day: {GameDay}");
        section.DynamicLabel(() => "Install: " + userMetaService.Data.firstLaunchDate);
        section.Row().Button("Install -1d", () => ShiftInstallDate(-1)).Button("Install +1d", () => ShiftInstallDate(1));
        section.Toggle("Use auto time check", static () => AutoTimeCheckSettings.IsEnabled, static isOn => AutoTimeCheckSettings.IsEnabled = isOn);
        section.DynamicLabel(() => $"Selected Unit: {_selectedDateTimeOffsetUnit}");
        section.Label("Units");
        // The units are split over two rows, three and two. A new unit has to be added to one of
        // these calls by hand, or it cannot be selected.
        section.Custom(() => DrawUnits(DateTimeOffsetUnit.Seconds, DateTimeOffsetUnit.Minutes, DateTimeOffsetUnit.Hours));
        section.Custom(() => DrawUnits(DateTimeOffsetUnit.Days, DateTimeOffsetUnit.Weeks));
        section.Label("Offset Controls");
        var offsets = section.Row();
        foreach (var amount in s_offsetAmounts)
        {
            if (amount == 0) offsets.Button("Reset", dateTimeService.Reset);
            else offsets.Button($"{amount:+0;-0}", () => dateTimeService.Shift(_selectedDateTimeOffsetUnit, amount));
        }
    }

    private void BuildLogging(DebugSectionBuilder section)
    {
        section.DynamicLabel(() => $"Level: {debugLogSettingsService.CurrentLevel}");
        foreach (var level in Enum.GetValues<DebugLogLevel>())
        {
            // The toggles act as a choice of one: each is on only while its level is the current
            // one. Switching one off does nothing, since some level must remain; switching another
            // on replaces it.
            section.Toggle(level.ToString(), () => debugLogSettingsService.CurrentLevel == level, isOn =>
            {
                if (isOn) debugLogSettingsService.SetLevel(level);
            });
        }
    }

    private void DrawUnits(params ReadOnlySpan<DateTimeOffsetUnit> units)
    {
        var width = DebugGui.ShareOf(units.Length);
        foreach (var unit in units)
        {
            if (DebugGui.Button(unit == _selectedDateTimeOffsetUnit ? $"[{unit}]" : unit.ToString(), width)) _selectedDateTimeOffsetUnit = unit;
            // Keeps the next button on this line. It also runs after the last one, so the NewLine
            // after the loop is needed to end the row.
            ImGui.SameLine();
        }

        ImGui.NewLine();
    }

    private void ShiftInstallDate(int days)
    {
        var data = userMetaService.Data;
        // A missing or unreadable date falls back to the game's current time, so the shift then
        // counts from now. RoundtripKind and the "O" format belong together: they keep the full
        // precision and the kind of the time through repeated shifts.
        if (!DateTime.TryParse(data.firstLaunchDate, CultureInfo.InvariantCulture, DateTimeStyles.RoundtripKind, out var installed))
            installed = dateTimeService.Now;
        data.firstLaunchDate = installed.AddDays(days).ToString("O", CultureInfo.InvariantCulture);
        saveService.RequestForceSave();
        Log.Info($"DevInfoDebugMenuModule shifted install date by {days} day(s). GameDay={GameDay}.");
    }
}
