/*
 * Switches the visual theme override of the run and reports which theme is in use. The choice is
 * kept in two debug settings, an id and a flag, and each change ends in
 * ReloadCurrentLevelForThemeChange, which initialises the loop again. The settings must be written
 * before that call so that the new run can pick them up. Changes are refused in a dungeon, while
 * the labels can be read there too.
 */
using System.Diagnostics.CodeAnalysis;
using System.Runtime.CompilerServices;
using Tindervale.Engine.Core;
using Tindervale.Gameplay.Debugging;

namespace Tindervale.Client.Debugging.Commands;

// A run takes its look when it is built, so every change of the theme builds it anew.
public sealed partial class BattleDebugCommands
{
    private const string ThemeSourceDebugOverride = "Debug Override";
    private const string ThemeSourceLevelData = "Level Data";

    public void SetUseThemeOverride(bool value)
    {
        // An unchanged value returns first, so setting the same flag twice neither rebuilds the
        // run nor reaches the dungeon check.
        if (_battleDebugSettings.UseThemeOverride == value || IsRefusedInDungeon()) return;
        _battleDebugSettings.UseThemeOverride = value;
        ReloadCurrentLevelForThemeChange();
    }

    public void SelectPreviousThemeOverride()
    {
        if (!IsRefusedInDungeon() && TryCycleThemeOverride(-1, out var themeId)) ApplyThemeOverride(themeId);
    }

    public void SelectNextThemeOverride()
    {
        if (!IsRefusedInDungeon() && TryCycleThemeOverride(1, out var themeId)) ApplyThemeOverride(themeId);
    }

    public void ClearThemeOverride()
    {
        if (IsRefusedInDungeon()) return;
        // Read before the settings are cleared, because afterwards it would be false each time.
        // Clearing an override that is not set therefore leaves the run alone.
        var wasSet = _battleDebugSettings.UseThemeOverride || !string.IsNullOrWhiteSpace(_battleDebugSettings.ThemeOverrideId);
        _battleDebugSettings.ThemeOverrideId = "";
        _battleDebugSettings.UseThemeOverride = false;
        if (wasSet) ReloadCurrentLevelForThemeChange();
    }

    public string GetCurrentThemeLabel() => Runtime switch
    {
        { HasActiveTheme: true } runtime => $"{runtime.ActiveThemeDisplayName} ({runtime.ActiveThemeId})",
        { } runtime when !string.IsNullOrWhiteSpace(runtime.RequestedThemeId) => $"None (requested: {runtime.RequestedThemeId})",
        _ => "None",
    };

    /// <summary>
    /// The source named by the runtime wins. The flag decides the text only when there is no
    /// runtime or it names no source.
    /// </summary>
    public string GetCurrentThemeSourceLabel() =>
        Runtime?.ActiveThemeSource ?? (_battleDebugSettings.UseThemeOverride ? ThemeSourceDebugOverride : ThemeSourceLevelData);

    public string GetThemeOverrideLabel() => DebugText.Or(_battleDebugSettings.ThemeOverrideId, "None");

    private bool TryCycleThemeOverride(int direction, [NotNullWhen(true)] out string? nextThemeId)
    {
        nextThemeId = null;
        if (Runtime?.VisualThemeCatalog is not { Themes: { Count: > 0 } themes })
        {
            Log.Warning("BattleDebugCommands could not cycle theme override because visualThemeCatalog is not assigned or empty.");
            return false;
        }

        // An override id that is not in the catalog leaves -1. Of three themes, a step forward
        // then lands on 0, and a step back gives -2, which wraps to 2.
        var index = -1;
        for (var i = 0; i < themes.Count && index < 0; i++)
        {
            if (themes[i]?.ThemeId == _battleDebugSettings.ThemeOverrideId) index = i;
        }

        // Entries that are null or have a blank id are stepped over. The loop takes at most one
        // full round, so a current theme that is the only valid one is found again and returned.
        for (var i = 0; i < themes.Count; i++)
        {
            index += direction;
            if (index < 0) index = themes.Count - 1;
            else if (index >= themes.Count) index = 0;
            nextThemeId = themes[index]?.ThemeId;
            if (!string.IsNullOrWhiteSpace(nextThemeId)) return true;
        }

        Log.Warning("BattleDebugCommands could not find a valid themeId in visualThemeCatalog.");
        return false;
    }

    private void ApplyThemeOverride(string themeId)
    {
        _battleDebugSettings.ThemeOverrideId = themeId;
        _battleDebugSettings.UseThemeOverride = true;
        ReloadCurrentLevelForThemeChange();
    }

    /// <summary>
    /// The compiler fills in the calling method's name, so Require is told which action needed the
    /// loop. Without a loop nothing is rebuilt, but the settings stay changed.
    /// </summary>
    private void ReloadCurrentLevelForThemeChange([CallerMemberName] string actionName = "") =>
        Require(Loop, actionName)?.InitializeLoop();
}
