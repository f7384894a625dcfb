using System.Text;
using Tindervale.Client.Run;
using Tindervale.Client.Run.Loop;
using Tindervale.Engine.Core;
using Tindervale.Engine.Platform;
using Tindervale.Engine.Services;
using Tindervale.Gameplay.Battle;
using Tindervale.Gameplay.Battle.Enemies;
using Tindervale.Gameplay.Combat;
using Tindervale.Gameplay.Combat.Effects;
using Tindervale.Gameplay.Debugging;
using Tindervale.Gameplay.Debugging.DamageTrace;
using Tindervale.Gameplay.Progression.Mastery;

namespace Tindervale.Client.Debugging.Commands;

/// <summary>
/// Writes down every hit and world effect of one battle, for balancing. It stays with the battle that was current at its
/// start until it is stopped or started again.
/// </summary>
public sealed class BattleDamageTraceRecorder
{
    public const string ManualLabel = "manual";

    private const string FolderName = "BattleDamageTraces";
    private const float UnknownDistance = -1f;

    private readonly BattleControllerAccessor _battleControllerAccessor;
    private readonly GameplayLoopControllerAccessor _gameplayLoopControllerAccessor;
    private readonly DamageTraceLog _log = new();

    private BattleController? _controller;
    private GameplayRuntimeController? _runtimeController;
    private SpawnedWorldEffectService? _worldEffects;
    private string _sessionLabel = "";

    public BattleDamageTraceRecorder(
        BattleControllerAccessor battleControllerAccessor, GameplayLoopControllerAccessor gameplayLoopControllerAccessor)
    {
        ArgumentNullException.ThrowIfNull(battleControllerAccessor);
        ArgumentNullException.ThrowIfNull(gameplayLoopControllerAccessor);
        _battleControllerAccessor = battleControllerAccessor;
        _gameplayLoopControllerAccessor = gameplayLoopControllerAccessor;
    }

    public bool IsRecording => _controller is not null;

    /// <summary>Full path of the file written last.</summary>
    public string? LastSavedFilePath { get; private set; }

    public string StatusLabel
    {
        get
        {
            var dropped = _log.DroppedEventCount > 0 ? $", dropped={_log.DroppedEventCount}" : "";
            return $"Damage Trace: {(IsRecording ? "recording" : "stopped")}, events={_log.EventCount}{dropped}"
                + $", label={DebugText.Or(_sessionLabel, "none")}.";
        }
    }

    private WeaponMasteryRunContext? Masteries => _runtimeController?.WeaponRuntimeService?.WeaponMasteryRunContext;

    /// <summary>Traces the battle that is current now.</summary>
    public bool Start(string? sessionLabel, bool clearExisting)
    {
        if (_battleControllerAccessor.Current is not { } controller)
        {
            Log.Error("BattleDamageTraceRecorder could not start because BattleController is unavailable.");
            return false;
        }

        if (clearExisting) Clear();
        if (IsRecording) Stop();
        _controller = controller;
        _runtimeController = _gameplayLoopControllerAccessor.Current?.RuntimeController;
        _worldEffects = _runtimeController?.SpawnedWorldEffectService;
        _sessionLabel = DebugText.Or(sessionLabel, ManualLabel);
        _log.RestartClock();
        controller.OnDamageApplied += HandleDamageApplied;
        if (_worldEffects is not null)
        {
            _worldEffects.OnEffectSpawned += HandleEffectSpawned;
            _worldEffects.OnEffectExpiredByLifetime += HandleEffectExpired;
            _worldEffects.OnEffectExploded += HandleEffectExploded;
        }

        Log.Info($"BattleDamageTraceRecorder started. label={_sessionLabel}.");
        return true;
    }

    /// <summary>Stops tracing and keeps what was recorded.</summary>
    public void Stop()
    {
        if (_controller is not null) _controller.OnDamageApplied -= HandleDamageApplied;
        if (_worldEffects is not null)
        {
            _worldEffects.OnEffectSpawned -= HandleEffectSpawned;
            _worldEffects.OnEffectExpiredByLifetime -= HandleEffectExpired;
            _worldEffects.OnEffectExploded -= HandleEffectExploded;
        }

        (_controller, _runtimeController, _worldEffects) = (null, null, null);
        Log.Info($"BattleDamageTraceRecorder stopped. events={_log.EventCount}, dropped={_log.DroppedEventCount}.");
    }

    public void Clear() => _log.Clear();

    /// <summary>Writes the trace to a file and to the log.</summary>
    public void Dump()
    {
        var text = BuildDump();
        Log.Info(TrySave(text, out var path) ? $"{text}\nFull trace saved to: {path}" : text);
    }

    public bool SaveToFile() => TrySave(BuildDump(), out _);

    public bool CopyToClipboard()
    {
        var text = BuildDump();
        Machine.Device.Clipboard = text;
        Log.Info($"BattleDamageTraceRecorder copied full trace to clipboard. characters={text.Length}.");
        return true;
    }

    public string BuildDump() => _log.BuildText(_sessionLabel, IsRecording);

    private static string BuildFileName(string label)
    {
        var name = string.Join('_', DebugText.Or(label, ManualLabel).Split(Path.GetInvalidFileNameChars()));
        return FormattableString.Invariant($"{name}_{Clock.LocalNow:yyyyMMdd_HHmmss}.txt");
    }

    private bool TrySave(string text, out string path)
    {
        path = FileStore.PathOf(Path.Combine(FolderName, BuildFileName(_sessionLabel)));
        try
        {
            FileStore.WriteBytes(path, [.. Encoding.UTF8.Preamble, .. Encoding.UTF8.GetBytes(text)]);
        }
        catch (Exception e)
        {
            Log.Error($"BattleDamageTraceRecorder could not save trace to '{path}'. {e.Message}");
            return false;
        }

        LastSavedFilePath = path;
        Log.Info($"BattleDamageTraceRecorder saved full trace to: {path}.");
        return true;
    }

    private void HandleDamageApplied(DamageAppliedData hit)
    {
        if (!_log.TryCount(hit)) return;
        var source = FindSource(hit.Request.DebugContext.SourceWeaponRuntimeId);
        var distance = UnknownDistance;
        if (_runtimeController?.TryGetWeaponTargetDistanceInCells(source, hit.Request.Target, out var cells) == true) distance = cells;
        _log.Keep(new DamageTraceEvent(hit, source, distance, MasteryDebugText.Summarize(Masteries, source)));
    }

    private void HandleEffectSpawned(SpawnedWorldEffectRuntime effect) => RecordWorldEffect("spawned", effect);

    private void HandleEffectExpired(SpawnedWorldEffectRuntime effect) => RecordWorldEffect("expired", effect);

    private void HandleEffectExploded(SpawnedWorldEffectRuntime effect) => RecordWorldEffect("exploded", effect);

    private void RecordWorldEffect(string phase, SpawnedWorldEffectRuntime effect) =>
        _log.AddWorldEffect(phase, effect, FindSource(effect.SourceWeaponRuntimeId), Masteries);

    private WeaponRuntime? FindSource(string? runtimeId) =>
        BattleDebugCommands.FindRuntime(_runtimeController?.WeaponRuntimeService?.Runtimes, runtimeId);
}
