/*
 * Works out which visual theme a run asks for and looks it up in the catalog. A failed lookup is
 * logged and still gives a record, with the requested id and source beside a null Theme.
 */
using Tindervale.Engine.Core;
using Tindervale.Gameplay.Battle;
using Tindervale.Gameplay.Core.Levels;
using Tindervale.Gameplay.Core.Visuals;

namespace Tindervale.Client.Run;

/// <summary>The theme id that a run requests, the source of that request, and the theme found for it.</summary>
internal sealed record RunTheme(string RequestedThemeId, string Source, VisualThemeConfig? Theme)
{
    private const string ThemeSourceLevelData = "Level Data";
    private const string ThemeSourceDebugOverride = "Debug Override";

    public static RunTheme None { get; } = new("", ThemeSourceLevelData, null);

    public static RunTheme Resolve(LevelConfigData? level, BattleDebugSettings? debugSettings, VisualThemeCatalog? catalog)
    {
        // The override wins as soon as it is switched on. Its id may be blank, which then means no
        // theme and not a return to the level's id.
        var (id, source) = debugSettings is { UseThemeOverride: true }
            ? (debugSettings.ThemeOverrideId, ThemeSourceDebugOverride)
            : (level?.themeId, ThemeSourceLevelData);
        VisualThemeConfig? theme = null;
        // A blank id counts as asking for no theme, so it is not logged.
        if (string.IsNullOrWhiteSpace(id)) return new RunTheme(id ?? "", source, null);
        if (!catalog.IsAlive()) Complain(" because visualThemeCatalog is not assigned");
        else if (!catalog.TryGetTheme(id, out theme)) Complain("");
        return new RunTheme(id, source, theme);

        void Complain(string reason) => Log.Warning(
            $"GameplayRuntimeController could not resolve visual theme{reason}. source={source}, requestedThemeId={id}.");
    }
}
