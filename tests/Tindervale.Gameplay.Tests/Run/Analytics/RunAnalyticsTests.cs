/*
 * Drives real battles and checks the events they produce for levels and waves, with durations,
 * weapon damage, tries and revives. Start builds the services and wires the battle's events to the
 * run controller, which passes wave matters on to the tracker; BeginRun then makes the calls of a
 * new run in their order. Calling Start again within a test acts as a restart of the game: objects
 * are new, but stored preferences and the publisher's list of events remain. Fight, Hit, Pass and
 * Lose move the battle on, and Chunk reads the latest event of a name.
 */
using Tindervale.Engine.Core;
using Tindervale.Engine.Platform;
using Tindervale.Engine.Services;
using Tindervale.Gameplay.Battle;
using Tindervale.Gameplay.Battle.Enemies;
using Tindervale.Gameplay.Meta.Activities;
using Tindervale.Gameplay.Run.Analytics;
using Tindervale.Gameplay.Services.Analytics;
using Tindervale.Gameplay.Tests.Battle;
using Tindervale.Gameplay.Tests.Combat;
using Tindervale.Gameplay.Tests.Save;
using Tindervale.Gameplay.Tests.Services.Publisher;
using Xunit;

namespace Tindervale.Gameplay.Tests.Run.Analytics;

/// <summary>Whole runs as the run loop drives them, and the events that come of them.</summary>
public sealed class RunAnalyticsTests : IDisposable
{
    private readonly SaveFolder _folder = new();
    private readonly TestPublisher _publisher = new();
    /// <summary>
    /// The event sink is static, so the one found here is kept and put back at the end. It is read
    /// before the constructor replaces it.
    /// </summary>
    private readonly IEventSink _eventsBefore = Machine.Events;
    private readonly ScriptedEvents _events = new();
    private readonly TestRunHost _host = new() { CurrentLevelIndex = 4 };

    private string _levelId = "a/b";
    private int _checkpoints;
    /// <summary>
    /// Total of real seconds passed so far; Pass hands this running total to the clock, not the
    /// single step.
    /// </summary>
    private double _real;

    public RunAnalyticsTests()
    {
        Time.Reset();
        Machine.Events = _events;
        // Two bows of tiers 2 and 3 and one axe. The report therefore counts two bows with a tier
        // sum of 5 and a maximum of 3.
        _host.WeaponRuntimeService = TestWeapons.CreateRoster(
            [TestWeapons.Define("bow"), TestWeapons.Define("axe")],
            TestWeapons.Place("bow", tier: 2, id: "x"), TestWeapons.Place("bow", 1, tier: 3, id: "y"), TestWeapons.Place("axe", 2));
        Start();
    }

    /// <summary>
    /// Read through the host, so after another Start this is the new battle.
    /// </summary>
    private BattleController Battle => _host.Controller!;

    private WaveChunkAnalyticsTracker Tracker { get; set; } = null!;

    private RunAnalyticsLifecycleController Run { get; set; } = null!;

    public void Dispose()
    {
        Machine.Events = _eventsBefore;
        _publisher.Dispose();
        _folder.Dispose();
        Time.Reset();
    }

    [Fact]
    public void A_wave_is_reported_with_what_its_weapons_did()
    {
        BeginRun();
        // Purchases and spending before the battle belong to the wave that follows, as does the
        // time spent preparing.
        Tracker.RegisterShopPurchase();
        Tracker.RegisterCurrencySpent(7);
        Pass(4);
        Fight();
        var started = Chunk("chunk_started");
        // The slash is taken out of the level id, so "a/b" and wave 1 give the name ab_1.
        Assert.Equal(("ab_1", 1), (_publisher.Backend.Tracked[^1]["name"], _publisher.Backend.Tracked[^1]["sequenceNumber"]));
        Assert.Equal((1, 4f, 7), (started["chunk_playthrough"], started["prep_duration_sec"], started["currency_spent"]));
        // The currency at the start of the wave is reported only when the wave ends.
        Assert.False(started.ContainsKey("wave_start_currency"));

        Tracker.RegisterAbilityCast("bow");
        // The enemy has 100 health. A hit of 0 counts among the zero-damage hits and not among the
        // hits; 30, 50 and 5 then leave 15.
        Hit(0, "bow", "Hit");
        Hit(30, "bow", "Hit", isCritical: true);
        Hit(50, "bow", "Poison");
        Hit(5, null, "Raw");
        Pass(10);
        // Of these 120 points 15 are applied and 105 are overkill, so the bow ends at 30 + 50 + 15
        // = 95. The type contains Primary, so only the 50 of poison count as secondary damage.
        Hit(120, "bow", "AoE|Primary");
        // The kill alone does not end the wave; the next tick notices it and raises the
        // completion.
        Battle.Tick(TestBattle.Frame);
        var completed = Chunk("chunk_completed");
        Assert.Equal(
            ["level_id", "weapon_damage_json", "chunk_playthrough", "revive_use_count", "hpmultiplier", "prep_duration_sec",
                "battle_duration_sec", "max_enemy_progress_percent", "boss_hp_percent_on_fail", "currency_earned", "currency_spent",
                "currency_end", "shop_purchase_count", "reroll_count", "sell_count", "merge_action_count", "wave_start_currency"],
            completed.Keys);
        Assert.Equal((10f, 1), (completed["battle_duration_sec"], completed["shop_purchase_count"]));
        // Weapons are sorted by id, and the idle axe is listed with zeros. Damage without a weapon
        // id gets a row of its own at the end.
        Assert.Equal(
            """
            {"weapon_damage":[
            {"weapon_id":"axe","weapon_count":1,"tier_sum":1,"max_tier":1,"ability_cast_count":0,"damage":0,"hits":0,"zero_damage_hits":0,"crits":0,"kills":0,"overkill_damage":0,"secondary_effect_damage":0},
            {"weapon_id":"bow","weapon_count":2,"tier_sum":5,"max_tier":3,"ability_cast_count":1,"damage":95,"hits":3,"zero_damage_hits":1,"crits":1,"kills":1,"overkill_damage":105,"secondary_effect_damage":50},
            {"weapon_id":"unattributed","weapon_count":0,"tier_sum":0,"max_tier":0,"ability_cast_count":0,"damage":5,"hits":1,"zero_damage_hits":0,"crits":0,"kills":0,"overkill_damage":0,"secondary_effect_damage":0}]}
            """.ReplaceLineEndings(""),
            RecordJson.Write(completed["weapon_damage_json"]));

        var balance = RecordJson.Read<WeaponDamagePayload>(Assert.Single(_events.Reported).Json)!;
        // The balance event has the same figures but gives the 5 unattributed points as a number
        // of their own, so its list holds real weapons only.
        Assert.Equal(("ab", 1, "completed", 100, 5), (
            balance.level_id, balance.wave_id, balance.wave_result, balance.total_applied_damage, balance.unattributed_damage));
        Assert.Equal(["axe", "bow"], balance.weapon_damage.Select(entry => entry.weapon_id));
    }

    [Fact]
    public void Tries_and_revives_are_counted_until_the_level_is_won()
    {
        BeginRun();
        Fight();
        Lose();
        var failed = Chunk("chunk_failed");
        // The enemy reached the base, which makes its progress 100 percent.
        Assert.Equal((1, "death", 100f), (failed["chunk_playthrough"], failed["reason"], failed["max_enemy_progress_percent"]));
        Run.RegisterCurrentWaveReviveUsed(1);
        // A revive marks the run as assisted and asks for a checkpoint, so that leaving the game
        // cannot undo it.
        Assert.Equal((true, 1), (Battle.RunState.AssistUsed, _checkpoints));
        Battle.RestartCurrentWaveFromRevive();
        // Set before the second try begins, so it becomes the starting currency stored for that
        // try.
        Battle.RunState.RunCurrency = 33;

        Run.MarkCurrentRunAssistUsed();
        Fight();
        Run.MarkCurrentRunAssistUsed();
        // The count goes from 1 to 3 over the two later marks, although the run was already marked
        // as assisted.
        Assert.Equal(3, _checkpoints);

        // The game is left in the middle of the wave; the next run finds the counts.
        Start();
        BeginRun();
        Fight();
        // First try, the one after the revive, and now the one after the restart: the count comes
        // from the preferences, as all objects are new.
        Assert.Equal(3, Chunk("chunk_started")["chunk_playthrough"]);
        Run.TearDown();
        Start();
        // Taking up a wave again continues try 3; an ordinary start would have counted a fourth.
        Tracker.TrackRestoredWaveStarted(_levelId, 1);
        Tracker.TrackWaveCompleted(_levelId, 1);
        // Revives are counted by try. The one used here led to try 2, so try 3 ends with 0.
        Assert.Equal((3, 0), (Chunk("chunk_completed")["chunk_playthrough"], Chunk("chunk_completed")["revive_use_count"]));
        // Keys join the wave's name and the try: under ab_1|2 stand the one revive and, below, the
        // currency of 33.
        Assert.Contains("\"ab_1|2\":1", Preferences.GetString("Analytics.WaveChunkProgress"));
        Assert.Contains("\"ab_1|2\":33", Preferences.GetString("Analytics.WaveChunkProgress"));

        Tracker.ResetLevelProgress(_levelId);
        Assert.False(Preferences.HasKey("Analytics.WaveChunkProgress"));
    }

    [Fact]
    public void Another_level_begins_its_own_count()
    {
        BeginRun();
        Fight();
        Start();
        // Changed after Start, which works because the services ask for the id through a delegate.
        _levelId = "c";
        BeginRun();
        Fight();
        Assert.Equal(1, Chunk("chunk_started")["chunk_playthrough"]);
        // Progress is kept for the current level only; starting another one removes the old
        // entries.
        Assert.DoesNotContain("ab_1", Preferences.GetString("Analytics.WaveChunkProgress"));
    }

    [Fact]
    public void A_run_taken_up_again_reports_neither_its_start_nor_its_loss()
    {
        Run.ResetForNewLoop();
        // True marks the run as restored. Its start was reported earlier, so neither level nor
        // wave events may go out again, not even for the loss.
        Run.ConfigureRestoredRun(true);
        Run.TrackPrepStarted();
        Run.TrackLevelStartedIfFresh();
        Fight();
        Lose();
        Run.TrackLevelFailed("death");
        Assert.Empty(_publisher.Tracked);
    }

    [Fact]
    public void Leaving_is_a_loss_only_while_something_is_played()
    {
        BeginRun();
        Battle.StartBattle();
        // Right after the battle is started no wave has been reported yet, so leaving now sends
        // nothing. It also does not use up the run: the same call after Fight reports both losses.
        Run.TrackManualRunExit();
        Assert.Equal(["level_started"], _publisher.Backend.Tracked.Select(e => e.Name));
        Fight();
        Run.TrackManualRunExit();
        Assert.Equal(["level_started", "chunk_started", "chunk_failed", "level_failed"], _publisher.Backend.Tracked.Select(e => e.Name));
        Assert.Equal("manual", Chunk("chunk_failed")["reason"]);
    }

    [Fact]
    public void The_strongest_boss_tells_how_close_a_lost_wave_was()
    {
        Start("boss");
        BeginRun();
        Fight();
        Hit(25, "bow", "Hit");
        Battle.RunState.BaseHp = 0f;
        Run.TrackManualRunExit();
        // The boss lost 25 of its 100 health, so 75 percent were left.
        Assert.Equal(75f, Chunk("chunk_failed")["boss_hp_percent_on_fail"]);
    }

    [Fact]
    public void A_level_without_an_id_is_an_error_and_no_event()
    {
        using var log = new LogRecorder();
        // Nothing remains of this id once the slash is taken out, and a nameless wave is logged
        // instead of being sent.
        Tracker.TryTrackWaveStarted("/", 1);
        Assert.Equal("WaveChunkAnalyticsTracker cannot build chunk analytics id because levelId is empty.", Assert.Single(log.Texts));
        Assert.Empty(_publisher.Tracked);
    }

    /// <summary>A new start of the game: nothing is left but what was stored.</summary>
    private void Start(string unitId = "mob")
    {
        var analytics = new AnalyticsService();
        var session = new DungeonRunSessionService();
        var battle = new TestBattle([TestBattle.Row(1, 1, unitId)]).Controller;
        Tracker = new WaveChunkAnalyticsTracker(analytics, () => 1f);
        // The checkpoint callback counts its calls and always reports success, as the count is at
        // least 1 after the increment.
        Run = new RunAnalyticsLifecycleController(
            _host, new RunAnalyticsResolver(session, analytics, () => _levelId, () => 1f, () => false), Tracker, () => _levelId,
            (_, _) => ++_checkpoints > 0);
        // The run controller gets the host, not the battle, so the host may be given its new
        // battle after the controller is built.
        _host.Controller = battle;
        var previous = BattleState.Prep;
        battle.OnWaveCompleted += (_, waveId, _, _) => Run.TrackWaveCompleted(waveId);
        battle.OnBattleStateChanged += state =>
        {
            var from = previous;
            // Updated before the handler is called, so that a state change raised from within the
            // handler would still see the right previous state.
            previous = state;
            Run.HandleBattleStateChanged(from, state);
        };
    }

    /// <summary>
    /// The order matters: the reset clears the last run, and the run must be declared as new before
    /// the level start is tracked, since that is sent for new runs only.
    /// </summary>
    private void BeginRun()
    {
        Run.ResetForNewLoop();
        Run.ConfigureRestoredRun(false);
        Run.TrackPrepStarted();
        Run.TrackLevelStartedIfFresh();
    }

    /// <summary>
    /// Ticks until an enemy is alive, because Hit takes the first of the living ones and the wave's
    /// start is reported by then.
    /// </summary>
    private void Fight()
    {
        Battle.StartBattle();
        while (Battle.RunState.AliveEnemies.Count == 0) Battle.Tick(TestBattle.Frame);
    }

    /// <summary>
    /// Health is set to 1 before each tick, so the first enemy that gets through ends the battle,
    /// however strong the base or weak the enemy.
    /// </summary>
    private void Lose()
    {
        while (Battle.State == BattleState.Battle)
        {
            Battle.RunState.BaseHp = 1f;
            Battle.Tick(TestBattle.Frame);
        }
    }

    /// <summary>
    /// Game time stands still and only real time moves, so the reported durations are those of the
    /// real clock and the enemies do not advance.
    /// </summary>
    private void Pass(double seconds) => Time.Advance(0f, _real += seconds);

    /// <summary>
    /// The weapon, the damage type and the critical flag reach the tracker only through the debug
    /// context; a null weapon id makes the damage unattributed.
    /// </summary>
    private void Hit(int damage, string? weaponId, string type, bool isCritical = false) => Battle.ApplyDamage(
        new DamageRequest(
            Battle.RunState.AliveEnemies[0], damage, false, false,
            DebugContext: new DamageDebugContext(weaponId, DamageType: type, IsCritical: isCritical)),
        out _);

    /// <summary>
    /// Takes the last event of the name, so after several tries it describes the latest; it throws
    /// if there was none.
    /// </summary>
    private IReadOnlyDictionary<string, object?> Chunk(string name) =>
        (IReadOnlyDictionary<string, object?>)_publisher.Backend.Tracked.Last(e => e.Name == name)["customData"]!;
}
