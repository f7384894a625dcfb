/*
 * Follows a battle through its states, from Prep over the fight to the next wave, the win or the
 * loss. The tests drive the controller by hand with Tick and compare the notes of TestBattle, so
 * they fix the order of events as well as the results. Time, the charge rules and the difficulty
 * provider are static, which is why they are reset around each test.
 */
using Tindervale.Engine.Core;
using Tindervale.Gameplay.Battle;
using Tindervale.Gameplay.Battle.Enemies;
using Tindervale.Gameplay.Battle.WaveDifficulty;
using Tindervale.Gameplay.Core.Units;
using Xunit;

namespace Tindervale.Gameplay.Tests.Battle;

public sealed class BattleControllerTests : IDisposable
{
    /// <summary>
    /// Reset runs before a test as well as after it, so that a test neither inherits static state
    /// nor leaves any behind.
    /// </summary>
    public BattleControllerTests() => Reset();

    public void Dispose() => Reset();

    [Fact]
    public void A_level_runs_through_its_waves_to_the_win()
    {
        // The rows are given out of order and wave 3 is missing. The run must still begin at 1.1,
        // and go from wave 2 to wave 4.
        var battle = new TestBattle(
        [
            TestBattle.Row(2, 4, "boss", hp: 500, reward: 9, xp: 3),
            TestBattle.Row(1, 2, reward: 7),
            TestBattle.Row(1, 1, count: 2),
        ]);
        var seen = new List<string>();
        // Reads the run while the event is being raised. The state is still Battle and the wave is
        // still the finished one, so a listener can tell which wave it was.
        battle.Controller.OnWaveCompleted += (_, _, _, _) =>
            seen.Add($"{battle.Controller.State} {battle.Run.CurrentRound}.{battle.Run.CurrentWave}");
        Assert.Equal((1, 1, 4), (battle.Run.CurrentRound, battle.Run.CurrentWave, battle.Run.MaxWave));

        while (battle.Controller.State != BattleState.Win)
        {
            Assert.True(battle.Controller.StartBattle());
            // Once a wave is being prepared, a second start is refused and changes nothing.
            Assert.False(battle.Controller.StartBattle());
            battle.RunUntil(BattleState.Battle);
            Assert.Equal(2f, Time.Scale);
            while (battle.Controller.State == BattleState.Battle)
            {
                // What a tick spawns is killed before the next one. The two mobs of wave 1
                // therefore come and die one after the other, and "all out" is told with the
                // second.
                battle.Controller.Tick(TestBattle.Frame);
                battle.KillAll();
            }

            while (battle.Controller.State is BattleState.FinishedWave or BattleState.FinishedBoss)
                battle.Controller.Tick(TestBattle.Frame);
        }

        // The last wave of a round goes through the boss states even when, like 1.2, it only has a
        // mob. The wave's reward is told before the round's end, and both before the state
        // changes.
        Assert.Equal(
            [
                "state PrepareWave", "state Battle", "spawned mob 100", "died mob", "spawned mob 100", "all out", "died mob",
                "wave 1.1 +5 +0xp", "state FinishedWave", "state Prep",
                "state PrepareBoss", "state Battle", "spawned mob 100", "all out", "died mob",
                "wave 1.2 +7 +0xp", "round 1", "state FinishedBoss", "state Prep",
                "state PrepareBoss", "state Battle", "spawned boss 500", "all out", "died boss",
                "wave 2.4 +9 +3xp", "round 2", "state FinishedBoss", "state Win", "won",
            ],
            battle.Told);
        Assert.Equal(["Battle 1.1", "Battle 1.2", "Battle 2.4"], seen);
        Assert.Equal([1, 2, 4], battle.Run.CompletedWaves);
        Assert.Equal([1, 2], battle.Run.CompletedRounds);
    }

    [Fact]
    public void An_enemy_that_comes_to_the_base_hurts_it_and_can_end_the_wave()
    {
        var battle = new TestBattle([TestBattle.Row(1, 1), TestBattle.Row(1, 2)]);
        battle.StartBattle();
        battle.Controller.Tick(TestBattle.Frame);
        var enemy = battle.Enemy;
        // The wound makes the blow smaller. An enemy takes 0.2 of its HP from the base, so the 50
        // left cost 10, where an unhurt mob would cost 20.
        enemy.ApplyDamage(50);
        // One long tick carries the enemy all the way to the base and, as it was the last one out,
        // also brings the battle back to Prep.
        battle.Controller.Tick(10f);

        Assert.Equal(
            ["spawned mob 100", "all out", "base 100>90", "reached 100>90", "wave 1.1 +5 +0xp", "state FinishedWave", "state Prep"],
            battle.Told);
        // Reaching the base is not a death: no "died" is noted, and the mark for damage done keeps
        // the enemy from striking again.
        Assert.True(enemy.IsAlive);
        Assert.True(enemy.BaseDamageApplied);
        Assert.False(battle.Controller.SendEnemyToBase(enemy));
    }

    [Fact]
    public void The_run_is_lost_when_the_base_falls_and_a_revive_brings_the_wave_back()
    {
        // Both mobs come out in the same tick. Each would take 20 from the base, so the first one
        // is enough for its 15 HP.
        var battle = new TestBattle([TestBattle.Row(1, 1, count: 2, periodicity: 0f), TestBattle.Row(1, 2)], baseHp: 15f);
        battle.StartBattle();
        battle.Controller.Tick(TestBattle.Frame);
        battle.Controller.Tick(10f);
        // The state turns to PrepareLose inside the first hit, before that enemy is told to have
        // arrived. The second enemy still arrives and takes 0 from a base that stays at 0.
        Assert.Equal(
            [
                "spawned mob 100", "spawned mob 100", "all out", "base 15>0", "state PrepareLose", "reached 15>0",
                "base 0>0", "reached 0>0", "state Lose", "lost",
            ],
            battle.Told);

        battle.Told.Clear();
        // The revive fills the base up to its start of 15 and returns to Prep in the same wave,
        // which does not count as completed.
        Assert.True(battle.Controller.RestartCurrentWaveFromRevive());
        Assert.Equal(["base 0>15", "state Prep"], battle.Told);
        Assert.Equal((1, 0), (battle.Run.CurrentWave, battle.Run.CompletedWaves.Count));
        Assert.True(battle.Controller.StartBattle());
    }

    [Fact]
    public void A_saved_row_brings_its_wave_back_with_all_before_it_completed()
    {
        // Two rows belong to wave 1, so a row index is not a wave number: index 4 is wave 2.4, and
        // wave 1 is listed only once among the completed ones.
        var battle = new TestBattle(
        [
            TestBattle.Row(1, 1), TestBattle.Row(1, 1, reward: 0), TestBattle.Row(1, 2), TestBattle.Row(2, 3),
            TestBattle.Row(2, 4),
        ]);
        using var log = new LogRecorder();
        Assert.True(battle.Controller.TryRestoreToWaveRowIndex(4));
        Assert.Equal((2, 4), (battle.Run.CurrentRound, battle.Run.CurrentWave));
        Assert.Equal([1, 2, 3], battle.Run.CompletedWaves);
        Assert.Equal([1], battle.Run.CompletedRounds);

        // With five rows, 0 to 4 are valid. A refused index is logged and leaves the run at wave
        // 4, as checked at the end.
        Assert.False(battle.Controller.TryRestoreToWaveRowIndex(5));
        Assert.False(battle.Controller.TryRestoreToWaveRowIndex(-1));
        Assert.Equal(
            [
                "BattleController cannot restore run progress because waveRowIndex 5 is outside available wave rows. RowCount=5.",
                "BattleController cannot restore run progress because waveRowIndex is negative: -1.",
            ],
            log.Texts);
        Assert.Equal(4, battle.Run.CurrentWave);
    }

    [Fact]
    public void Hits_tell_what_they_took_before_what_they_came_to()
    {
        var battle = new TestBattle([TestBattle.Row(1, 1, hp: 30)]);
        battle.StartBattle();
        battle.Controller.Tick(TestBattle.Frame);
        var enemy = battle.Enemy;
        var told = new List<string>();
        battle.Controller.OnDamageApplied += hit => told.Add($"applied {hit.AppliedDamage} over {hit.OverkillDamage}");
        battle.Controller.OnDamageResolved += hit => told.Add($"resolved {hit.AppliedDamage} killed {hit.Killed}");
        // The count is taken inside the event and shows that the dead enemy has already left the
        // list.
        battle.Controller.OnEnemyDied += dead => told.Add($"died, {battle.Run.AliveEnemies.Count} left");

        // A hit of 0 returns false but is still told as resolved; only the applied event is left
        // out.
        Assert.False(battle.Controller.ApplyDamage(enemy, 0));
        // Of 50 damage, the 30 HP take 30 and 20 are overkill. A further hit on the dead enemy
        // returns false and tells nothing.
        Assert.True(battle.Controller.ApplyDamage(enemy, 50));
        Assert.False(battle.Controller.ApplyDamage(enemy, 50));
        Assert.Equal(
            ["resolved 0 killed False", "applied 30 over 20", "resolved 30 killed True", "died, 0 left"], told);
    }

    [Fact]
    public void Healing_the_base_stops_at_its_start()
    {
        var battle = new TestBattle([TestBattle.Row(1, 1)], baseHp: 100f);
        // A full base cannot be healed. From 97, a heal of 5 stops at 100, and a negative one is
        // refused, so there is only one note.
        Assert.False(battle.Controller.HealBase(5));
        battle.Run.BaseHp = 97f;
        Assert.True(battle.Controller.HealBase(5f));
        Assert.False(battle.Controller.HealBase(-1f));
        Assert.Equal(["base 97>100"], battle.Told);
    }

    [Fact]
    public void The_difficulty_of_a_wave_raises_its_hp_but_not_what_it_does_to_the_base()
    {
        // The last waves took 20 damage a second; the next brings 120 HP in 10 s, so it may hold 20 x 10 x 0.7 of them.
        WaveAdaptiveDifficultyRemoteConfigProvider.SetProvider(() =>
            """{"baseCoefficient": 1, "maxMultiplier": 2, "actualDpsActivationDisplayLevel": 0, "actualDpsHistoryWaveCount": 2}""");
        var battle = new TestBattle([TestBattle.Row(1, 1)], enemyHpMultiplier: 1.2f);
        // Two values, as many as the history count in the settings above asks for.
        battle.Controller.RestoreAdaptiveDifficultyActualDpsHistory([20f, 20f]);
        battle.Controller.RefreshAdaptiveDifficultyWaveDebugSnapshot();
        battle.StartBattle();
        battle.Controller.Tick(TestBattle.Frame);
        // The wave would have 120 HP without the adaptive difficulty. It is raised to 137, still
        // below the 140 from the sum above.
        Assert.Equal(137, battle.Enemy.MaxHp);

        battle.Controller.Tick(10f);
        // The blow goes by the 120 HP from before the raise and takes 24, leaving 76. With 137 HP
        // it would take about 27, which is outside the tolerance.
        Assert.Equal(100f - 120f * 0.2f, battle.Run.BaseHp, 0.2f);
    }

    [Fact]
    public void A_split_enemy_leaves_its_children_before_it_is_told_dead()
    {
        var parent = TestBattle.Unit("parent");
        // A quarter of the parent's 10 HP is 2.5, and each child comes out with 2.
        parent.bossAbility.splitOnDeath = new BossSplitOnDeathAbilityData
        {
            splitUnitId = "mob", splitCount = 3, splitOffsetPercent = 0.1f, splitHpFromParentMaxHpMultiplier = 0.25f,
        };
        var battle = new TestBattle([TestBattle.Row(1, 1, "parent", hp: 10)], units: parent);
        battle.StartBattle();
        battle.Controller.Tick(0.5f);
        battle.Controller.ApplyRawDamage(battle.Enemy, 10);

        // The children are told before the parent's death, so at no point does the wave look empty
        // to a listener.
        Assert.Equal(
            ["spawned parent 10", "all out", "spawned mob 2", "spawned mob 2", "spawned mob 2", "died parent"], battle.Told);
        // The second and third child stand 1 apart. The same step back from 0.5 would lead to
        // -0.5, before the start of the road, and the first child stands at 0 instead.
        Assert.Equal([0f, 0.5f, 1.5f], battle.Run.AliveEnemies.Select(child => child.PathDistance));
        // Children are numbered from 0, so the third one ends in 2.
        Assert.Equal("round_1_wave_1_split_2", battle.Run.AliveEnemies[2].RowId);
        // The parent was the last enemy to come out, but its living children keep the wave open.
        Assert.False(battle.Controller.TryCompleteActiveWaveIfReady());
    }

    [Fact]
    public void An_unknown_enemy_is_named_once_and_the_wave_goes_on()
    {
        // The row asks for the unknown unit three times, yet the log below has a single line. The
        // wave still ends and pays its reward.
        var battle = new TestBattle([TestBattle.Row(1, 1, "typo", count: 3, periodicity: 0.1f), TestBattle.Row(1, 2)]);
        using var log = new LogRecorder();
        battle.StartBattle();
        battle.RunUntil(BattleState.Prep);
        Assert.Equal(["all out", "wave 1.1 +5 +0xp", "state FinishedWave", "state Prep"], battle.Told);
        Assert.Equal(["Unit config not found for unitId: typo"], log.Texts);
    }

    [Fact]
    public void Any_boss_is_drawn_where_a_row_asks_for_one()
    {
        // Spaces and capitals around the name do not matter: the row is still understood as a
        // request for any boss, both when asked beforehand and when spawning.
        var battle = new TestBattle([TestBattle.Row(1, 1, " Boss_Random "), TestBattle.Row(1, 2)]);
        Assert.True(battle.Controller.HasBossInUpcomingWave());
        battle.StartBattle();
        battle.Controller.Tick(TestBattle.Frame);
        Assert.Equal("boss", battle.Enemy.UnitId);
        battle.KillAll();
        battle.Controller.TryCompleteActiveWaveIfReady();
        // The finished wave no longer counts; the next one only has a mob.
        Assert.False(battle.Controller.HasBossInUpcomingWave());
    }

    [Fact]
    public void A_frame_of_a_full_road_allocates_nothing()
    {
        // Sixty enemies come out at once and are too slow to reach the base during the test, so
        // the road stays full throughout.
        var battle = new TestBattle(
            [TestBattle.Row(1, 1, "snail", count: 60, periodicity: 0f)], units: TestBattle.Unit("snail", speed: 0.01f));
        battle.StartBattle();
        // These frames run unmeasured, so that spawning, growing lists and other costs of the
        // first frames are over before the count begins.
        for (var i = 0; i < 100; i++) battle.Controller.Tick(TestBattle.Frame);
        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < 100; i++) battle.Controller.Tick(TestBattle.Frame);
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
        // Makes sure that the measured frames really had all sixty enemies to move.
        Assert.Equal(60, battle.Run.AliveEnemies.Count);
    }

    private static void Reset()
    {
        // A battle changes the time scale, as the first test shows with its 2, and a later test
        // would otherwise start with it.
        Time.Reset();
        EnemyEffectChargeRules.ResetStaticState();
        WaveAdaptiveDifficultyRemoteConfigProvider.SetProvider(null);
    }
}
