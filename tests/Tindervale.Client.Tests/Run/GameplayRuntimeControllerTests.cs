/*
 * Exercises the host that runs a battle: the start and end of a wave, stuns, abilities the player
 * calls for, the time scale and the cleanup. Each test builds a RunStage, in places with changed
 * settings, drives it by frames and reads the outcome through Host, Battle and Weapons. Time.Scale
 * and the rules in EnemyEffectChargeRules are static, which is why tests also check that these go
 * back to normal.
 */
using Tindervale.Client.Core;
using Tindervale.Engine.Core;
using Tindervale.Engine.Objects;
using Tindervale.Gameplay.Battle;
using Tindervale.Gameplay.Battle.Enemies;
using Tindervale.Gameplay.Combat;
using Tindervale.Gameplay.Core;
using Tindervale.Gameplay.Core.Timing;
using Tindervale.Gameplay.Progression.Perks;
using Xunit;

namespace Tindervale.Client.Tests.Run;

public sealed class GameplayRuntimeControllerTests
{
    [Fact]
    public void Weapons_hold_their_fire_as_a_wave_begins()
    {
        using var stage = new RunStage(static settings => settings.waveStartAttackDelay = 0.25f, ("TheBoy", 1, 0, 0));
        stage.Host.StartBattle();
        stage.Game.Step(1, 0.1f);
        Assert.Equal(BattleState.Battle, stage.Battle.State);
        var weapon = stage.Weapons[0];
        var wait = weapon.TimeUntilNextAttack;

        var waits = new List<float>();
        for (var i = 0; i < 4; i++)
        {
            stage.Game.Step(1, 0.1f);
            waits.Add(MathF.Round(wait - weapon.TimeUntilNextAttack, 3));
        }

        // The numbers are totals since the battle began. The delay of 0.25 takes up two frames of
        // 0.1 and half of the third, which leaves 0.05 for the cooldown, and the fourth frame adds
        // its full 0.1.
        Assert.Equal([0f, 0f, 0.05f, 0.15f], waits);
    }

    /// <summary>No event is raised twice after another run on the same field.</summary>
    [Fact]
    public void A_wave_is_fought_to_its_end()
    {
        using var stage = new RunStage();
        // This initialises the same field a second time. A listener left over from the first would
        // report kills twice and miss the count of 6.
        stage.Host.InitializeRuntime();
        stage.Pack(("Marine", 4, 0, 0), ("Sniper", 4, 3, 0), ("Electrician", 3, 4, 0), ("Iceman", 4, 5, 0));
        var kills = 0;
        stage.Battle.OnDamageApplied += damage => kills += damage.Killed ? 1 : 0;
        stage.Fight();
        stage.Game.RunUntil(() => stage.Battle.State == BattleState.Prep, 60);
        Assert.Equal(6, kills);
        Assert.Equal(100f, stage.Battle.RunState.BaseHp);
    }

    /// <summary>Also when the wave ends between two looks at the battle, as it does when a shot fells the last enemy.</summary>
    [Fact]
    public void No_weapon_sleeps_longer_than_the_wave()
    {
        using var stage = new RunStage(("TheBoy", 1, 0, 0), ("DamageFlag", 1, 1, 0));
        stage.Fight();
        var (boy, flag) = (stage.Weapon("TheBoy"), stage.Weapon("DamageFlag"));
        var damage = boy.EffectiveStats.damage;
        stage.Host.WeaponRuntimeService!.ApplyStun(flag, 100f);
        // The flag gives its neighbour 2 damage, and their loss proves that the stun took hold.
        Assert.Equal(damage - 2, boy.EffectiveStats.damage);
        stage.Battle.DebugFinishWave();
        stage.Game.Step();
        // Almost the whole 100 is still to run, so it is the end of the wave that lifted the stun.
        Assert.False(flag.IsStunned);
    }

    [Fact]
    public void An_error_in_combat_costs_one_frame()
    {
        using var stage = new RunStage(("TheBoy", 1, 0, 0));
        stage.Fight();
        stage.Host.BindGlobalPerkCombatStatsProvider(static () => throw new FormatException());
        // The host is ticked directly so that the exception reaches the test. Once the provider is
        // removed, ten ordinary frames must pass without another.
        Assert.Throws<FormatException>(() => stage.Host.Tick(0.1f));
        stage.Host.BindGlobalPerkCombatStatsProvider(null);
        stage.Game.Step(10);
    }

    [Fact]
    public void The_rules_of_statuses_forget_a_run_that_is_over()
    {
        using var stage = new RunStage();
        stage.Host.BindGlobalPerkCombatStatsProvider(static () => new GlobalPerkCombatStats { enemySpeedReductionPercent = 0.5f });
        Assert.Equal(0.5f, EnemyEffectChargeRules.GetGlobalEnemySpeedReductionPercent());
        // The rules are static and outlive the host, so its Dispose has to reset them or the next
        // run would inherit the 0.5.
        stage.Host.Dispose();
        Assert.Equal(0f, EnemyEffectChargeRules.GetGlobalEnemySpeedReductionPercent());
    }

    [Fact]
    public void A_run_without_waves_is_not_built()
    {
        using var stage = new RunStage();
        // The message is announced before InitializeRuntime brings it about. Empty level data
        // leaves Controller null, and the frame that follows must cope with that.
        stage.Game.Expect("Level database entry has no data for currentLevelIndex 4.");
        stage.Host.CurrentLevelConfig!.data = [];
        stage.Host.InitializeRuntime();
        Assert.Null(stage.Host.Controller);
        stage.Game.Step();
    }

    /// <summary>The slowdown lasts a second of the player's time after the last cast, also while the game is paused.</summary>
    [Fact]
    public void An_ability_slows_the_game_down_for_a_moment()
    {
        using var stage = new RunStage(("Marine", 4, 0, 0));
        var speed = stage.Game.Resolve<TimeManager>();
        stage.Fight();
        stage.Host.ResetAllWeaponAbilityCooldowns();
        Assert.True(stage.Host.TryManualCastWeaponAbility("Marine"));
        stage.Game.RunUntil(static () => Time.Scale == 0.5f, 2);
        // At 60 frames a second, 50 frames are about 0.83 seconds, so the slowdown still holds.
        // The 20 paused ones bring it to about 1.17, past its one second, and lifting the pause
        // then uncovers 1 and not 0.5.
        stage.Game.Step(50);
        Assert.Equal(0.5f, Time.Scale);
        speed.PushTimeScale(this, 0f);
        stage.Game.Step(20);
        Assert.Equal(0f, Time.Scale);
        speed.PopTimeScale(this);
        Assert.Equal(1f, Time.Scale);
    }

    [Fact]
    public void An_ability_that_the_player_calls_for_waits_for_the_end_of_a_shot()
    {
        using var stage = new RunStage(("Sniper", 4, 0, 0));
        var casts = new List<string>();
        stage.Host.ManualWeaponAbilityCastStarted += casts.Add;
        Assert.False(stage.Host.TryManualCastWeaponAbility("Sniper"));
        stage.Fight();
        var weapon = stage.Weapons[0];
        stage.Game.RunUntil(() => weapon.FireState != WeaponFireState.Idle, 20);
        stage.Host.ResetAllWeaponAbilityCooldowns();
        Assert.True(stage.Host.TryManualCastWeaponAbility("Sniper"));
        // True meant accepted, not begun: the weapon is in the middle of a shot, and the cast
        // starts only later.
        Assert.Empty(casts);
        stage.Game.RunUntil(() => casts.Count > 0, 2);
    }

    [Fact]
    public void Weapons_that_are_called_in_stay_for_one_wave()
    {
        using var stage = new RunStage(("Engineer", 1, 0, 0), ("Marine", 4, 3, 0), ("Sniper", 4, 5, 0));
        stage.Host.StartBattle();
        // Two temporary weapons join the three packed ones, locked at first and free within 0.3.
        // After the wave the count is back at 3.
        stage.Game.RunUntil(() => stage.Weapons.Count(weapon => weapon.IsTemporaryBattleWeapon) == 2, 2);
        Assert.True(stage.Host.WeaponRuntimeService!.HasLockedTemporaryBattleWeapons);
        stage.Game.RunUntil(() => !stage.Host.WeaponRuntimeService.HasLockedTemporaryBattleWeapons, 0.3);
        stage.Battle.DebugFinishWave();
        stage.Game.RunUntil(() => stage.Battle.State == BattleState.Prep, 10);
        Assert.Equal(3, stage.Weapons.Count);
    }

    [Fact]
    public void Lumberjacks_make_room()
    {
        using var stage = new RunStage(static settings => settings.blockedCellUnlockCost = 10, ("Lumberjack", 1, 0, 0), ("Lumberjack", 1, 2, 0));
        var backpack = stage.Board.CurrentBackpackService!;
        backpack.SetBlockedCells([new GridCoord(0, 3), new GridCoord(1, 3), new GridCoord(2, 3)], 10);
        stage.Host.HandleBackpackStateChanged();
        Assert.Equal(8, backpack.BlockedCellUnlockCost);
        // Asking for the points also unblocks cells, one for each Lumberjack, so of the three only
        // (2, 3) stays blocked.
        Assert.Equal(2, stage.Host.ResolveLumberjackPostBattleBlockedCellWorldPoints().Count);
        Assert.Equal([new GridCoord(2, 3)], backpack.BlockedCells);
    }

    [Fact]
    public void Nothing_of_a_battle_outlives_its_scene()
    {
        using var stage = new RunStage(("TheBoy", 1, 0, 0));
        stage.Fight();
        var kept = Scenes.Boot.RootCount;
        stage.Game.Await(Scenes.UnloadAsync(SceneNames.Gameplay)!);
        stage.Game.Await(Scenes.LoadAsync(SceneNames.Gameplay, LoadMode.Additive)!);
        // Boot stays loaded while Gameplay is exchanged, so a root object that the first battle
        // left there would raise the count.
        Assert.Equal(kept, Scenes.Boot.RootCount);
    }
}
