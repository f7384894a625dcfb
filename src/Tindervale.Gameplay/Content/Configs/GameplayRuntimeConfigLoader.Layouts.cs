/*
 * Finds the field that a level names by its fieldLayoutId and builds the road from it. Campaign
 * and dungeon levels both come here from within their own attempt, so a field that neither source
 * knows fails that attempt too.
 */
using System.Diagnostics.CodeAnalysis;
using Tindervale.Engine.Core;
using Tindervale.Gameplay.Core.Levels;
using LayoutAttempt = Tindervale.Gameplay.Content.Configs.GameplayRemoteConfigResolveAttempt<Tindervale.Gameplay.Content.Configs.ResolvedLayoutRuntimeConfig>;

namespace Tindervale.Gameplay.Content.Configs;

// The field of a level, wherever the level itself came from.
public sealed partial class GameplayRuntimeConfigLoader
{
    /// <summary>
    /// levelSource is only used in the error log of the local lookup.
    /// </summary>
    private bool TryResolveLayout(LevelConfigData level, string levelSource, [NotNullWhen(true)] out ResolvedLayoutRuntimeConfig? layout)
    {
        layout = null;
        if (!_resolver.TryResolve(
            LayoutRemoteConfigJsonProvider.TryGetJson,
            json => Parse<LayoutRemoteConfigData>(json, LayoutRemoteConfigJsonParser.TryParseRemoteRoot, "layouts"),
            document => ResolveRemoteLayout(document, level),
            () => ResolveLocalLayout(level, levelSource),
            out var result)) return false;
        layout = result.Value;
        // Has to be set before the layout goes into a ResolvedLevelRuntimeConfig, whose
        // constructor copies DebugInfo; a later change would not reach the bundle.
        layout.DebugInfo = result.DebugInfo;
        return true;
    }

    /// <summary>
    /// Ids must match exactly, including case, and the first match wins.
    /// </summary>
    private static LayoutAttempt ResolveRemoteLayout(LayoutRemoteConfigData document, LevelConfigData level) =>
        document.layouts.Find(layout => layout.fieldLayoutId == level.fieldLayoutId) is { } found
            ? Resolved(found, level, document.layouts.Count)
            : LayoutAttempt.CreateFailure($"Remote layout config has no fieldLayoutId '{level.fieldLayoutId}' for levelId '{level.levelId}'.");

    private LayoutAttempt ResolveLocalLayout(LevelConfigData level, string levelSource)
    {
        if (_layoutDatabase.TryGetLayout(level.fieldLayoutId, out var layout)) return Resolved(layout, level, _layoutDatabase.Layouts.Count);
        Log.Error($"GameplayRuntimeConfigLoader could not resolve local fieldLayoutId '{level.fieldLayoutId}' for levelId '{level.levelId}'. levelSource={levelSource}.");
        return LayoutAttempt.CreateFailure($"Local LayoutDatabase has no fieldLayoutId '{level.fieldLayoutId}' for levelId '{level.levelId}'.");
    }

    private static LayoutAttempt Resolved(FieldLayoutConfigData layout, LevelConfigData level, int count)
    {
        // Size and road come from the layout and only the id from the level, so two levels on one
        // field get the same road under different ids.
        var path = new LevelPathConfigData { levelId = level.levelId, size = layout.size, path = layout.path };
        return LayoutAttempt.CreateSuccess(
            new ResolvedLayoutRuntimeConfig(layout, path),
            FormattableString.Invariant($"fieldLayoutId='{layout.fieldLayoutId}', levelId='{level.levelId}', layouts={count}."));
    }
}
