/*
 * Turns the calls of a run into analytics events for each wave. A prep phase is timed first, then
 * StartWave makes the wave active, saves the level's counts and lets the battle record follow the
 * battle; completion or failure goes through TrackWaveEnded, which reports to two services, and
 * then ResetActiveWave. Level counts in _progress are stored and outlive a wave, while the battle
 * and economy records hold only what was gathered since the last reset. Reports read these shared
 * records, so the reset has to come after them. EnsureLevelContext switches _progress when another
 * level id arrives.
 */
using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using Tindervale.Engine.Core;
using Tindervale.Engine.Services;
using Tindervale.Gameplay.Battle;
using Tindervale.Gameplay.Combat;
using Tindervale.Gameplay.Services.Analytics;

namespace Tindervale.Gameplay.Run.Analytics;

/// <summary>
/// Reports each wave: its start, and at its end how long it took, how close it was, what was bought and what every weapon
/// did. Tries and revives are counted for each wave until the level is won, also over restarts of the game.
/// </summary>
public sealed class WaveChunkAnalyticsTracker
{
    private readonly AnalyticsService _analyticsService;
    /// <summary>
    /// Called anew for each wave event, so the event carries the multiplier of that moment.
    /// </summary>
    private readonly Func<float> _getEnemyHpMultiplier;
    private readonly WeaponBalanceAnalyticsService _weaponBalanceAnalyticsService = new();
    private readonly WaveChunkAnalyticsPlayerPrefsStorage _storage = new();

    private readonly WaveBattleRecord _battleRecord = new();
    private readonly WaveEconomyRecord _economy = new();

    /// <summary>
    /// Has an empty LevelId until EnsureLevelContext takes up a level, and SaveProgress writes
    /// nothing in that state.
    /// </summary>
    private WaveChunkAnalyticsStorageState _progress = new();
    /// <summary>
    /// Null between waves. Being set blocks a second start and the timing of a prep phase, and it
    /// ties revives to the running try.
    /// </summary>
    private ActiveWave? _activeWave;
    private double? _prepStartedAtRealtime;
    private float _prepDurationSeconds;

    public WaveChunkAnalyticsTracker(AnalyticsService analyticsService, Func<float> getEnemyHpMultiplier)
    {
        ArgumentNullException.ThrowIfNull(analyticsService);
        ArgumentNullException.ThrowIfNull(getEnemyHpMultiplier);
        _analyticsService = analyticsService;
        _getEnemyHpMultiplier = getEnemyHpMultiplier;
    }

    /// <summary>Starts timing the prep phase, unless it is timed already or a wave is running.</summary>
    public void TrackPrepStarted()
    {
        if (_activeWave is null) _prepStartedAtRealtime ??= Time.Real;
    }

    /// <summary>
    /// Does nothing when no prep phase is being timed, so the duration already measured survives
    /// the second call that StartWave makes.
    /// </summary>
    public void TrackPrepEnded()
    {
        if (_prepStartedAtRealtime is not { } startedAt) return;
        _prepDurationSeconds = SecondsSince(startedAt);
        _prepStartedAtRealtime = null;
    }

    public void TryTrackWaveStarted(
        string? levelId, int waveId, BattleController? battle = null, IReadOnlyList<WeaponRuntime>? waveWeapons = null)
    {
        if (!CanStartWave(levelId, waveId, out var chunkId)) return;
        // The stored count is the number of the last try, so a wave with count 1 starts as try 2.
        // A wave never played starts as try 1.
        var playthrough = _progress.ChunkPlaythroughById.GetValueOrDefault(chunkId) + 1;
        _progress.ChunkPlaythroughById[chunkId] = playthrough;
        // Must come before the event, whose data includes the prep duration and weapon counts that
        // StartWave fills in.
        StartWave(new ActiveWave(chunkId, waveId, playthrough, Time.Real), battle, waveWeapons);
        _analyticsService.TrackChunkStarted(chunkId, waveId, CreateCustomData(levelId, chunkId, playthrough));
    }

    /// <summary>Goes on with a wave that was reported as started before the game was left.</summary>
    public void TrackRestoredWaveStarted(
        string? levelId, int waveId, BattleController? battle = null, IReadOnlyList<WeaponRuntime>? waveWeapons = null)
    {
        if (!CanStartWave(levelId, waveId, out var chunkId)) return;
        // Keeps the number of the try and sends no start event, since both were dealt with when
        // the wave first began. Without a stored count the try is 1.
        StartWave(new ActiveWave(chunkId, waveId, CurrentPlaythroughOf(chunkId), Time.Real), battle, waveWeapons);
    }

    /// <summary>
    /// Takes the wave number from the caller, whereas TrackWaveFailed uses that of the running wave
    /// and reports nothing without one.
    /// </summary>
    public void TrackWaveCompleted(string? levelId, int waveId, IReadOnlyList<WeaponRuntime>? waveWeapons = null)
    {
        EnsureLevelContext(levelId);
        if (TryCreateChunkId(levelId, waveId, out var chunkId)) TrackWaveEnded(levelId, chunkId, waveId, null, waveWeapons);
        ResetActiveWave();
    }

    public void TrackWaveFailed(string? levelId, string failureReason, IReadOnlyList<WeaponRuntime>? waveWeapons = null)
    {
        EnsureLevelContext(levelId);
        // EnsureLevelContext drops the running wave when the level differs, so a failure named for
        // another level ends here without a report.
        if (_activeWave is not { WaveId: var waveId }) return;
        if (TryCreateChunkId(levelId, waveId, out var chunkId))
            TrackWaveEnded(levelId, chunkId, waveId, failureReason, waveWeapons);
        ResetActiveWave();
    }

    public void RegisterReviveUsed(string? levelId, int waveId)
    {
        EnsureLevelContext(levelId);
        if (waveId <= 0 || !TryCreateChunkId(levelId, waveId, out var chunkId)) return;

        // After a lost wave the revive belongs to the try that it begins.
        var playthrough = CurrentPlaythroughOf(chunkId);
        // Example: try 2 of a wave is lost, which clears the active wave. The revive is stored
        // under try 3, and the next start raises the count to 3 and finds it there. During a
        // running wave the revive counts for that wave's own try.
        if (_activeWave?.ChunkId != chunkId) playthrough++;
        var id = PlaythroughIdOf(chunkId, playthrough);
        _progress.ChunkReviveUseCountById[id] = _progress.ChunkReviveUseCountById.GetValueOrDefault(id) + 1;
        SaveProgress();
    }

    /// <summary>Forgets all that was measured since the last wave. The counts of the level stay.</summary>
    public void ResetActiveWave()
    {
        _activeWave = null;
        _prepStartedAtRealtime = null;
        _prepDurationSeconds = 0f;
        // Also unsubscribes from the battle, so hits that land after the wave's report are not
        // counted for the next one.
        _battleRecord.Clear();
        _economy.Clear();
    }

    // What the player does between two waves counts for the later one.

    public void RegisterCurrencyEarned(int amount) => _economy.CurrencyEarned += Math.Max(0, amount);

    /// <summary>
    /// A negative amount adds nothing instead of lowering the sum.
    /// </summary>
    public void RegisterCurrencySpent(int amount) => _economy.CurrencySpent += Math.Max(0, amount);

    /// <summary>
    /// Replaces the previous balance; unlike the earned and spent amounts, it is not summed.
    /// </summary>
    public void RegisterCurrentCurrency(int amount) => _economy.CurrentCurrency = Math.Max(0, amount);

    public void RegisterShopPurchase() => _economy.ShopPurchaseCount++;

    public void RegisterReroll() => _economy.RerollCount++;

    public void RegisterSell() => _economy.SellCount++;

    public void RegisterMergeAction() => _economy.MergeActionCount++;

    public void RegisterAbilityCast(string? weaponId)
    {
        if (!string.IsNullOrWhiteSpace(weaponId)) _battleRecord.RegisterAbilityCast(weaponId);
    }

    /// <summary>Clears the counts of a level that was won, so that its next play counts from the beginning.</summary>
    public void ResetLevelProgress(string? levelId)
    {
        // Only the level whose counts are loaded can be cleared, so a call for another level
        // leaves memory and storage untouched.
        if (string.IsNullOrWhiteSpace(levelId) || levelId != _progress.LevelId) return;
        // The new state has no LevelId, so the next play of the same level passes through
        // EnsureLevelContext again. The store must be cleared as well, or the old counts would be
        // loaded back there.
        _progress = new WaveChunkAnalyticsStorageState();
        ResetActiveWave();
        _storage.Clear();
    }

    private static float SecondsSince(double startedAt) => (float)Math.Max(0, Time.Real - startedAt);

    /// <summary>
    /// Removes slashes for the analytics ids: "a/b" becomes "ab". The level id in _progress keeps
    /// its slashes, as comparisons use the unaltered form.
    /// </summary>
    private static string AnalyticsIdOf(string? levelId) => (levelId ?? "").Replace("/", "");

    /// <summary>
    /// Key of the revive and starting-currency counts: try 2 of chunk "ab_3" is "ab_3|2". Numbers
    /// below 1 become 1, and the invariant culture keeps the stored keys equal across system
    /// languages.
    /// </summary>
    private static string PlaythroughIdOf(string chunkId, int playthrough) =>
        string.Create(CultureInfo.InvariantCulture, $"{chunkId}|{Math.Max(1, playthrough)}");

    /// <summary>
    /// Level "a/b" and wave 3 give "ab_3". An id that is blank once its slashes are removed gives
    /// null and logs an error.
    /// </summary>
    private static bool TryCreateChunkId(string? levelId, int waveId, [NotNullWhen(true)] out string? chunkId)
    {
        var id = AnalyticsIdOf(levelId);
        chunkId = string.IsNullOrWhiteSpace(id) ? null : string.Create(CultureInfo.InvariantCulture, $"{id}_{waveId}");
        if (chunkId is null)
            Log.Error($"{nameof(WaveChunkAnalyticsTracker)} cannot build chunk analytics id because levelId is empty.");
        return chunkId is not null;
    }

    /// <summary>Takes up the stored counts when a level is played for the first time since the start, and drops another's.</summary>
    private void EnsureLevelContext(string? levelId)
    {
        // A blank id keeps the current context, so such a call cannot discard the counts of the
        // level in play.
        if (string.IsNullOrWhiteSpace(levelId) || levelId == _progress.LevelId) return;

        // What the player bought before a level's first wave belongs to that wave, so only a wave left over is dropped.
        if (_activeWave is not null) ResetActiveWave();
        // The store holds one level at a time. Counts for the same level are taken over; those of
        // another are deleted, and the new level is first written when a wave starts or a revive
        // is used.
        var stored = _storage.LoadOrDefault();
        if (stored?.LevelId == levelId)
        {
            _progress = stored;
            return;
        }

        _progress = new WaveChunkAnalyticsStorageState { LevelId = levelId };
        if (stored is not null) _storage.Clear();
    }

    private bool CanStartWave(string? levelId, int waveId, [NotNullWhen(true)] out string? chunkId)
    {
        // Comes first because it may drop a wave left over from another level, which would
        // otherwise block this start.
        EnsureLevelContext(levelId);
        chunkId = null;
        // The order of the checks matters: an invalid wave number or a running wave is turned down
        // before TryCreateChunkId could log an error about the level id.
        return waveId >= 1 && _activeWave is null && TryCreateChunkId(levelId, waveId, out chunkId);
    }

    /// <summary>
    /// A running wave knows its own try; otherwise the stored count is used, with 1 as the least.
    /// </summary>
    private int CurrentPlaythroughOf(string chunkId) => _activeWave?.ChunkId == chunkId
        ? _activeWave.Playthrough
        : Math.Max(1, _progress.ChunkPlaythroughById.GetValueOrDefault(chunkId));

    private void StartWave(ActiveWave wave, BattleController? battle, IReadOnlyList<WeaponRuntime>? waveWeapons)
    {
        var playthroughId = PlaythroughIdOf(wave.ChunkId, wave.Playthrough);
        // TryAdd keeps the first value for a try, so a restored wave still reports the currency it
        // originally started with. Without a battle the value is 0.
        _progress.ChunkStartingCurrencyByPlaythroughId.TryAdd(playthroughId, Math.Max(0, battle?.RunState.RunCurrency ?? 0));
        // Saving now, before the wave is fought, is what lets the number of the try survive if the
        // game is closed during the battle.
        SaveProgress();
        // Closes a prep phase that is still being timed, so its duration is ready for the reports.
        TrackPrepEnded();
        _activeWave = wave;
        _battleRecord.Follow(battle);
        _battleRecord.CountWeapons(waveWeapons);
    }

    private void TrackWaveEnded(
        string? levelId, string chunkId, int waveId, string? failureReason, IReadOnlyList<WeaponRuntime>? waveWeapons)
    {
        // The weapons are counted again because the list may differ from the one at the start; the
        // end report then shows the later state. With no running wave the counts stay as they are.
        if (_activeWave is not null) _battleRecord.CountWeapons(waveWeapons);
        // Must precede both reports, since it can still raise the progress and boss percentages
        // that they contain.
        _battleRecord.CaptureEnd(isFailed: failureReason is not null);
        var playthrough = CurrentPlaythroughOf(chunkId);
        var payload = CreatePayload(levelId, waveId, failureReason is null ? "completed" : "failed");
        var customData = CreateCustomData(levelId, chunkId, playthrough);
        // Looked up under the same try id that StartWave used; 0 if nothing was recorded for it.
        customData["wave_start_currency"] =
            _progress.ChunkStartingCurrencyByPlaythroughId.GetValueOrDefault(PlaythroughIdOf(chunkId, playthrough));
        if (failureReason is null)
        {
            _analyticsService.TrackChunkCompleted(customData);
        }
        else
        {
            customData["reason"] = failureReason;
            _analyticsService.TrackChunkFailed(customData);
        }

        _weaponBalanceAnalyticsService.TrackWeaponDamageWave(RecordJson.Write(payload));
    }

    /// <summary>
    /// Serves the start and the end of a wave alike. At the start the battle figures are still
    /// about 0, while the economy already holds what was done since the last reset.
    /// </summary>
    private Dictionary<string, object?> CreateCustomData(string? levelId, string chunkId, int playthrough) => new()
    {
        ["level_id"] = AnalyticsIdOf(levelId),
        ["weapon_damage_json"] = new OstrelKitWeaponDamagePayload { weapon_damage = _battleRecord.CopyEntries(withUnattributed: true) },
        ["chunk_playthrough"] = playthrough,
        ["revive_use_count"] = _progress.ChunkReviveUseCountById.GetValueOrDefault(PlaythroughIdOf(chunkId, playthrough)),
        ["hpmultiplier"] = RunAnalyticsResolver.NormalizeMultiplier(_getEnemyHpMultiplier()),
        ["prep_duration_sec"] = _prepDurationSeconds,
        ["battle_duration_sec"] = BattleDuration(),
        ["max_enemy_progress_percent"] = _battleRecord.MaxEnemyProgressPercent,
        ["boss_hp_percent_on_fail"] = _battleRecord.BossHpPercentOnFail,
        ["currency_earned"] = _economy.CurrencyEarned,
        ["currency_spent"] = _economy.CurrencySpent,
        ["currency_end"] = _economy.CurrentCurrency,
        ["shop_purchase_count"] = _economy.ShopPurchaseCount,
        ["reroll_count"] = _economy.RerollCount,
        ["sell_count"] = _economy.SellCount,
        ["merge_action_count"] = _economy.MergeActionCount,
    };

    /// <summary>
    /// The total fields include hits without a weapon, which are also given separately; the weapon
    /// list therefore leaves them out. With total damage 500 and unattributed damage 80, the listed
    /// weapons account for 420.
    /// </summary>
    private WeaponDamagePayload CreatePayload(string? levelId, int waveId, string result)
    {
        var (total, unattributed) = (_battleRecord.Total, _battleRecord.Unattributed);
        return new WeaponDamagePayload
        {
            level_id = AnalyticsIdOf(levelId),
            wave_id = waveId,
            wave_result = result,
            prep_duration_sec = _prepDurationSeconds,
            battle_duration_sec = BattleDuration(),
            max_enemy_progress_percent = _battleRecord.MaxEnemyProgressPercent,
            boss_hp_percent_on_fail = _battleRecord.BossHpPercentOnFail,
            currency_earned = _economy.CurrencyEarned,
            currency_spent = _economy.CurrencySpent,
            currency_end = _economy.CurrentCurrency,
            shop_purchase_count = _economy.ShopPurchaseCount,
            reroll_count = _economy.RerollCount,
            sell_count = _economy.SellCount,
            merge_action_count = _economy.MergeActionCount,
            total_applied_damage = total.damage,
            unattributed_damage = unattributed.damage,
            total_hits = total.hits,
            unattributed_hits = unattributed.hits,
            total_zero_damage_hits = total.zero_damage_hits,
            unattributed_zero_damage_hits = unattributed.zero_damage_hits,
            total_crits = total.crits,
            unattributed_crits = unattributed.crits,
            total_kills = total.kills,
            unattributed_kills = unattributed.kills,
            total_overkill_damage = total.overkill_damage,
            unattributed_overkill_damage = unattributed.overkill_damage,
            total_secondary_effect_damage = total.secondary_effect_damage,
            unattributed_secondary_effect_damage = unattributed.secondary_effect_damage,
            weapon_damage = _battleRecord.CopyEntries(withUnattributed: false),
        };
    }

    /// <summary>
    /// Gives 0 once the active wave is cleared, another reason to build the reports before the
    /// reset.
    /// </summary>
    private float BattleDuration() => _activeWave is { } wave ? SecondsSince(wave.StartedAtRealtime) : 0f;

    private void SaveProgress()
    {
        if (!string.IsNullOrWhiteSpace(_progress.LevelId)) _storage.Save(_progress);
    }

    private sealed record ActiveWave(string ChunkId, int WaveId, int Playthrough, double StartedAtRealtime);

    /// <summary>What the player earned and did since the last wave ended.</summary>
    private sealed class WaveEconomyRecord
    {
        public int CurrencyEarned;
        public int CurrencySpent;
        public int ShopPurchaseCount;
        public int RerollCount;
        public int SellCount;
        public int MergeActionCount;

        /// <summary>The balance last reported, which no new wave changes.</summary>
        public int CurrentCurrency;

        /// <summary>
        /// Leaves CurrentCurrency alone, so a wave without a newly reported balance still sends the
        /// last one as currency_end.
        /// </summary>
        public void Clear() =>
            CurrencyEarned = CurrencySpent = ShopPurchaseCount = RerollCount = SellCount = MergeActionCount = 0;
    }
}
