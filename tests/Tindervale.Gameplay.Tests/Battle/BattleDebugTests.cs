/*
 * Checks the developer's controls of a battle: settings kept in Preferences, debug commands of the
 * controller, level switching and the text that explains the adaptive difficulty. The settings
 * tests build BattleDebugSettings over Preferences, while the battle tests build a TestBattle,
 * drive its Controller and read the outcome from Told, Run, the enemy or a recorded log.
 * Preferences and Time are static state, so Dispose puts them back after each test.
 */
using Tindervale.Engine.Core;
using Tindervale.Engine.Services;
using Tindervale.Gameplay.Battle;
using Tindervale.Gameplay.Battle.WaveDifficulty;
using Tindervale.Gameplay.Tests.Save;
using Xunit;

namespace Tindervale.Gameplay.Tests.Battle;

public sealed class BattleDebugTests : IDisposable
{
    /// <summary>
    /// Has to match the keys the settings use: with another prefix the seeded values would go
    /// unread, and the HasKey check would pass whatever was written.
    /// </summary>
    private const string Prefix = "BattleDebugSettings.";

    private readonly SaveFolder _folder = new();

    public void Dispose()
    {
        _folder.Dispose();
        Preferences.Reset();
        Time.Reset();
    }

    [Fact]
    public void Settings_are_kept_and_stored_nonsense_is_mended()
    {
        Preferences.SetInt(Prefix + "WeaponSpawnTier", 9);
        Preferences.SetInt(Prefix + "WaveAdaptiveDifficultyStrategy", -1);
        Preferences.SetFloat(Prefix + "DebugSpawnPosition", 3f);
        // Built only after the bad values are stored, because they are mended on the way in: tier
        // 9 becomes 4 and strategy -1 becomes PlayerBaseDps, while position 3 is kept as it is.
        var settings = new BattleDebugSettings();
        Assert.Equal((4, 3f, true), (settings.WeaponSpawnTier, settings.DebugSpawnPosition, settings.VisualEnemySpreadEnabled));
        Assert.Equal(WaveAdaptiveDifficultyStrategyType.PlayerBaseDps, settings.WaveAdaptiveDifficultyStrategy);
        settings.WaveAdaptiveDifficultyStrategy = (WaveAdaptiveDifficultyStrategyType)7;

        // This and the next setting are checked through their partners: after the reload the pawn
        // penalty must read 0.03 and the max multiplier 12, though the test sets neither.
        settings.WaveAdaptiveDifficultyBaseCoefficient = 0.03f;
        settings.ActualDpsMinMultiplier = 12f;
        settings.ThemeOverrideId = null;
        settings.IgnoreDamage = true;
        // The new object must still find the values after this reset, so they have to come from
        // storage and not from what Preferences held in memory. A null theme comes back as an
        // empty string.
        Preferences.Reset();

        var reloaded = new BattleDebugSettings();
        Assert.Equal((0.03f, 12f), (reloaded.WaveAdaptiveDifficultyRewardedPawnPenalty, reloaded.ActualDpsMaxMultiplier));
        Assert.Equal((true, ""), (reloaded.IgnoreDamage, reloaded.ThemeOverrideId));
        Assert.Equal(WaveAdaptiveDifficultyStrategyType.ActualDpsGrowth, reloaded.WaveAdaptiveDifficultyStrategy);
    }

    [Fact]
    public void Setting_the_same_value_writes_nothing()
    {
        var settings = new BattleDebugSettings();
        settings.WeaponSpawnTier = 1;
        // As a float, 0.70000001 is the same number as 0.7.
        settings.ActualDpsCoefficient = 0.70000001f;
        Assert.False(Preferences.HasKey(Prefix + "WeaponSpawnTier"));
    }

    [Fact]
    public void A_forced_win_completes_what_is_left_and_nothing_twice()
    {
        var battle = new TestBattle(
            [TestBattle.Row(1, 1), TestBattle.Row(2, 2), TestBattle.Row(2, 3), TestBattle.Row(3, 4)]);
        // There is no wave before the first, so -1 is refused. From 1.1 a step of 2 lands on 2.3,
        // and a second such step would pass the last row, so it is refused and the position stays.
        Assert.False(battle.Controller.DebugChangeWave(-1));
        Assert.True(battle.Controller.DebugChangeWave(2));
        Assert.False(battle.Controller.DebugChangeWave(2));
        Assert.Equal((2, 3), (battle.Run.CurrentRound, battle.Run.CurrentWave));
        battle.Told.Clear();
        battle.Controller.DebugForceWin();
        // The waves jumped over, 1.1 and 2.2, are not reported, and rounds 2 and 3 are each closed
        // once, after their last wave.
        Assert.Equal(["wave 2.3 +5 +0xp", "round 2", "wave 3.4 +5 +0xp", "round 3", "state Win", "won"], battle.Told);
    }

    [Fact]
    public void In_a_custom_wave_only_the_developer_brings_enemies()
    {
        var settings = new BattleDebugSettings { DebugSpawnPosition = 0.5f, IgnoreDamage = true };
        var battle = new TestBattle([TestBattle.Row(1, 1), TestBattle.Row(1, 2)], debugSettings: settings);
        using var log = new LogRecorder();
        // Refused because the battle has not started; this call gives the first of the two log
        // lines.
        battle.Controller.DebugSpawnMob();
        settings.CustomWaveEnabled = true;
        battle.Controller.StartBattle();
        Assert.Equal(BattleState.Battle, battle.Controller.State);
        battle.Controller.Tick(20f);
        battle.Controller.DebugSpawnMob();
        battle.Controller.DebugSpawnBoss("mob");
        battle.Controller.Tick(20f);
        Assert.Equal(
            [
                "BattleController debug spawn is available only during Battle state.",
                "BattleController cannot debug-spawn enemy because unitId 'mob_normal' was not found.",
            ],
            log.Texts);
        // Position 0.5 puts the enemy at path distance 5, and it is still there after the 20
        // seconds ticked since.
        Assert.Equal((1000000, 5f), (battle.Enemy.MaxHp, battle.Enemy.PathDistance));

        // Damage is switched off, but the developer's own kill works.
        battle.Controller.ApplyDamage(battle.Enemy, 10);
        Assert.Equal(1000000, battle.Enemy.CurrentHp);
        battle.Controller.DebugOneHitAllEnemies();
        Assert.Equal(1, battle.Enemy.CurrentHp);
        battle.Controller.DebugFinishWave();
        Assert.Equal("wave 1.1 +5 +0xp", battle.Told[^2]);
    }

    [Fact]
    public void Enemies_can_be_made_to_stay_and_hit_the_base()
    {
        var battle = new TestBattle(
            [TestBattle.Row(1, 1)], debugSettings: new BattleDebugSettings { EnemiesAttackBaseEnabled = true });
        var lost = new List<float>();
        battle.Controller.OnEnemyAttackedBase += (_, hp) => lost.Add(hp);
        battle.StartBattle();
        battle.Controller.Tick(10.5f);
        battle.Controller.Tick(2.5f);
        // The slice needs at least three hits in the 13 seconds; the enemy must also still be
        // alive afterwards, not removed on reaching the base.
        Assert.Equal([1f, 1f, 1f], lost[..3]);
        Assert.Single(battle.Run.AliveEnemies);
        Assert.Contains("reached 100>100", battle.Told);
    }

    [Theory]
    [InlineData(-1, 0)]
    [InlineData(1, 1)]
    public void Levels_are_switched_within_those_there_are(int way, int expected)
    {
        using var log = new LogRecorder();
        var battle = new TestBattle([TestBattle.Row(1, 1)]);
        battle.Controller.GoToNextLevel();
        Assert.Equal(["BattleController level switching is not configured."], log.Texts);
        // Starts at a value no level has, so that a restart of level 0 can be told from no
        // restart. Going back from level 0 restarts level 0; going on from it gives 1, the last of
        // two.
        var restarted = -1;
        battle.Controller.ConfigureLevelSwitching(() => 0, () => 2, level => restarted = level);
        if (way > 0) battle.Controller.GoToNextLevel();
        else battle.Controller.GoToPreviousLevel();
        Assert.Equal(expected, restarted);
    }

    [Fact]
    public void The_difficulty_explains_itself()
    {
        var battle = new TestBattle([TestBattle.Row(1, 1)], enemyHpMultiplier: 1.2f);
        battle.Controller.BindAdaptiveDifficultyPlayerDpsProvider(() => 12.345f);
        battle.Controller.RefreshAdaptiveDifficultyWaveDebugSnapshot();
        // The final HP x1.20 is the wave's 1.00 times the level's 1.20, and 12.345 is shown
        // rounded as 12.35.
        Assert.Equal(
            "Strategy: ActualDpsGrowth\nWave DPS: 12.00\nPlayer DPS: 12.35\nPrevious actual DPS: 0.00\n"
            + "Previous Player DPS: none\nHistory: 0/5\nDelta DPS: 0.00\nPlayer DPS growth: 0.00\nM: 30.00\n"
            + "Rollback factor: 0.50\nWave candidate HP x1.00\nWave previous HP xnone\nLevel HP x1.20\n"
            + "Planned wave coefficient x1.00\nWave HP x1.00\nSource: calculated\nHP x1.20",
            battle.Controller.GetAdaptiveDifficultyWaveDebugLabel());
    }
}
