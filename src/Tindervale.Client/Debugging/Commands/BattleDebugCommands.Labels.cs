using Tindervale.Engine.Drawing;
using Tindervale.Gameplay.Battle.WaveDifficulty;
using Tindervale.Gameplay.Core.Levels;
using Tindervale.Gameplay.Meta.Activities;
using Tindervale.Gameplay.Save.Player;

namespace Tindervale.Client.Debugging.Commands;

// Labels of the developer menu. They are read every frame, so nothing here changes state.
public sealed partial class BattleDebugCommands
{
    private const string NoConfig = "Start a level to inspect configs.";
    private const string NoDetails = "Config Details: n/a";
    private const string NoRemoteMeta = "Remote Meta: n/a";
    private const string NoFallback = "Remote Fallback: none";

    private static readonly Color s_dimSource = new(0.62f, 0.31f, 0.04f);

    public string GetCurrentRuntimeLevelDebugLabel()
    {
        if (Battle is null || Runtime is not { } runtime) return "Runtime level: unavailable";
        var template = RepeatedLevelSelectionResolver.ResolvePresentationTemplateLevelIndex(
            runtime.CurrentLevelIndex, _projectSaveState.RepeatedLevelTemplateIndex, runtime.AvailableLevelCount);
        return $"Runtime level: display {runtime.CurrentLevelIndex + 1}, template {template + 1}, theme {runtime.CurrentLevelThemeId}";
    }

    public string GetAdaptiveDifficultyDebugLabel()
    {
        var dungeons = _playerMetaSaveData.DungeonProgress;
        var (caption, multiplier, wins, losses) = TryGetActiveDungeon(out var dungeon)
            ? dungeon is HellActivityController
                ? ("Dungeon Hell", dungeons.RedAdaptiveDifficultyHpMultiplier, dungeons.RedAdaptiveDifficultyConsecutiveWins,
                    dungeons.RedAdaptiveDifficultyConsecutiveLosses)
                : ("Dungeon Sewage", dungeons.GreenAdaptiveDifficultyHpMultiplier, dungeons.GreenAdaptiveDifficultyConsecutiveWins,
                    dungeons.GreenAdaptiveDifficultyConsecutiveLosses)
            : ("Adaptive Difficulty", _projectSaveState.AdaptiveDifficultyHpMultiplier,
                _projectSaveState.AdaptiveDifficultyConsecutiveWins, _projectSaveState.AdaptiveDifficultyConsecutiveLosses);
        return FormattableString.Invariant($"{caption}: HP x{multiplier:F2}, wins {wins}, losses {losses}");
    }

    public string GetAdaptiveDifficultyWaveDebugLabel() =>
        Battle?.GetAdaptiveDifficultyWaveDebugLabel() ?? "Wave DPS: 0.00, Player DPS: 0.00, Previous actual DPS: 0.00";

    public string GetDamageTraceStatusLabel() => _damageTraceRecorder.StatusLabel;

    public string GetRunProgressSaveDebugLabel() =>
        Loop?.DebugController.GetRunProgressSaveDebugLabel() ?? "Run Save: GameplayLoopController unavailable.";

    public string GetLevelConfigSourceLabel() => Runtime?.GetLevelConfigSourceDebugLabel ?? NoConfig;

    public string GetLevelConfigSourceDetailsLabel() => Runtime?.GetLevelConfigDetailsDebugLabel ?? NoDetails;

    public string GetLevelConfigRemoteMetaLabel() => Runtime?.GetLevelConfigRemoteMetaDebugLabel ?? NoRemoteMeta;

    public string GetLevelConfigFallbackLabel() => Runtime?.GetLevelConfigFallbackDebugLabel ?? NoFallback;

    public string GetLayoutConfigSourceLabel() => Runtime?.GetLayoutConfigSourceDebugLabel ?? NoConfig;

    public string GetLayoutConfigSourceDetailsLabel() => Runtime?.GetLayoutConfigDetailsDebugLabel ?? NoDetails;

    public string GetLayoutConfigRemoteMetaLabel() => Runtime?.GetLayoutConfigRemoteMetaDebugLabel ?? NoRemoteMeta;

    public string GetLayoutConfigFallbackLabel() => Runtime?.GetLayoutConfigFallbackDebugLabel ?? NoFallback;

    public string GetLevelRewardsAndHpConfigSourceLabel() => Runtime?.GetLevelRewardsAndHpConfigSourceDebugLabel ?? NoConfig;

    public string GetLevelRewardsAndHpConfigDetailsLabel() => Runtime?.GetLevelRewardsAndHpConfigDetailsDebugLabel ?? NoDetails;

    public string GetLevelRewardsAndHpConfigRemoteMetaLabel() => Runtime?.GetLevelRewardsAndHpConfigRemoteMetaDebugLabel ?? NoRemoteMeta;

    public string GetLevelRewardsAndHpConfigFallbackLabel() => Runtime?.GetLevelRewardsAndHpConfigFallbackDebugLabel ?? NoFallback;

    public string GetAdaptiveDifficultyConfigSourceLabel() =>
        "Config Source: " + AdaptiveDifficultyRemoteConfigProvider.GetDebugInfo().Source;

    public string GetAdaptiveDifficultyConfigDetailsLabel() =>
        "Config Details: " + AdaptiveDifficultyRemoteConfigProvider.GetDebugInfo().Details;

    public string GetAdaptiveDifficultyConfigRemoteMetaLabel() => NoRemoteMeta;

    public string GetAdaptiveDifficultyConfigFallbackLabel() =>
        DescribeFallback(AdaptiveDifficultyRemoteConfigProvider.GetDebugInfo().FallbackReason);

    public string GetWaveAdaptiveDifficultyConfigSourceLabel() =>
        "Config Source: " + WaveAdaptiveDifficultyRemoteConfigProvider.GetDebugInfo().Source;

    public string GetWaveAdaptiveDifficultyConfigDetailsLabel() =>
        "Config Details: " + WaveAdaptiveDifficultyRemoteConfigProvider.GetDebugInfo().Details;

    public string GetWaveAdaptiveDifficultyConfigFallbackLabel() =>
        DescribeFallback(WaveAdaptiveDifficultyRemoteConfigProvider.GetDebugInfo().FallbackReason);

    public Color GetConfigSourceLabelColor() => Runtime is null ? s_dimSource : Color.White;

    private static string DescribeFallback(string reason) => string.IsNullOrWhiteSpace(reason) ? NoFallback : "Remote Fallback: " + reason;
}
