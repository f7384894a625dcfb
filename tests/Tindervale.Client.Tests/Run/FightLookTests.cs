/*
 * Checks that what is drawn in a fight agrees with what the rules do at that moment. The tests
 * pack weapons into a RunStage, usually call Face to put one monster on the road, and run frames
 * until something happens. They then look through OnScreen at the renderers or at the paths of the
 * drawn pictures.
 */
using System.Numerics;
using Tindervale.Client.Presentation.Backpack.Items;
using Tindervale.Client.Presentation.Effects;
using Tindervale.Client.Tests.Run.Loop;
using Tindervale.Engine.Drawing;
using Tindervale.Gameplay.Battle;
using Tindervale.Gameplay.Battle.Enemies;
using Tindervale.Gameplay.Meta.Collection;
using Xunit;

namespace Tindervale.Client.Tests.Run;

/// <summary>In a fight the pictures must say who did what, and when.</summary>
public sealed class FightLookTests
{
    [Theory]
    [InlineData("Electrician")]
    [InlineData("Engineer")]
    public void Lightning_joins_the_hand_and_the_victim(string weaponId)
    {
        using var stage = new RunStage((weaponId, 1, 2, 1));
        var victim = Face(stage, "mob_normal");
        stage.Game.RunUntil(() => OnScreen.All<ChainLightning>().Exists(flight => OnScreen.All<SpriteRenderer>(flight.Object).Exists(IsWhole)), 10);

        // A bolt is whole when its centre lies within 0.2 of the midpoint between hand and victim
        // and its length within 0.4 of their distance. With the hand at 0 and the victim at 6 on
        // one axis, it must sit near 3 and be about 6 long. Both ends are read anew on each try,
        // since the victim may have moved.
        bool IsWhole(SpriteRenderer bolt) => stage.Weapons.Any(weapon =>
            stage.Board.PlacedItemsPresenter.TryGetItemProjectileSpawnWorldPosition(weapon.RuntimeId, out var hand)
            && stage.Host.TryGetEnemyWorldPosition(victim, out var place)
            && bolt.Enabled && Vector3.Distance(bolt.Transform.Position, (hand + place) * 0.5f) < 0.2f
            && MathF.Abs(bolt.Transform.LocalScale.X - Vector3.Distance(hand, place)) < 0.4f);
    }

    [Theory]
    [InlineData("TheBoy")]
    [InlineData("Firefighter")]
    public void No_fire_leaves_what_burns_no_powder(string weaponId)
    {
        using var stage = new RunStage((weaponId, 1, 2, 1));
        Face(stage, "mob_normal");
        stage.Game.RunUntil(static () => Flashes().Any(), 10);
        Assert.DoesNotContain("effects/flash-Physical", Flashes());

        static IEnumerable<string> Flashes() => OnScreen.Drawings().Where(path => path.StartsWith("effects/flash-", StringComparison.Ordinal));
    }

    [Theory]
    [InlineData("Chemist")]
    [InlineData("Molotov")]
    [InlineData("Iceman")]
    [InlineData("Android")]
    public void A_storm_falls_when_it_strikes(string weaponId)
    {
        using var stage = new RunStage((weaponId, 4, 2, 1));
        // With shooting skipped, it is the ability that hurts or stops the victim, so the wait
        // below ends at its strike.
        stage.Game.Resolve<BattleDebugSettings>().SkipShoots = true;
        var victim = Face(stage, "mob_normal");
        Assert.True(stage.Host.TryManualCastWeaponAbility(weaponId));
        stage.Game.RunUntil(() => victim.CurrentHp < victim.MaxHp || victim.HasAbilityStop, 5);
        // The storm must be on screen six frames after the strike, so one that is over by then or
        // starts later fails.
        stage.Game.Step(6);

        Assert.Contains(OnScreen.Drawings(), path => path.StartsWith("effects/storm-", StringComparison.Ordinal));
    }

    [Fact]
    public void The_sniper_s_ability_has_a_shot_of_its_own()
    {
        using var stage = new RunStage(("Sniper", 4, 2, 1));
        Face(stage, "boss_round");
        Assert.True(stage.Host.TryManualCastWeaponAbility("Sniper"));
        // No assertion follows: the ability's own picture has to appear before the wait runs out.
        stage.Game.RunUntil(static () => OnScreen.Count("effects/shot-Sniper-ability") > 0, 10);
    }

    [Theory]
    [InlineData(4, false)]
    [InlineData(5, true)]
    public void The_piggy_bank_marks_its_neighbours_once_a_mastery_counts_them(int cardLevel, bool isMarked)
    {
        using var stage = new RunStage();
        var collection = stage.Game.Resolve<CollectionsDomainService>();
        collection.UnlockWeapon("Mine");
        // The level is set before Mine is packed. Level 4 is the last without marks and 5 the
        // first with them.
        Assert.True(collection.TrySetWeaponLevel("Mine", cardLevel));
        stage.Pack(("Mine", 1, 2, 2), ("TheBoy", 1, 1, 2));
        stage.Game.Step();
        Assert.Equal(isMarked, OnScreen.Drawings().Exists(IsMark));

        // Nor does it mark them while it is carried about.
        var cells = stage.Board.BackpackGridView.OriginWorldPosition;
        // Adding 2.5 to the origin hits the middle of cell (2, 2), where Mine lies, and the drag
        // ends over cell (4, 3).
        stage.Game.Press(Player.Seen(new Vector2(cells.X + 2.5f, cells.Y + 2.5f)));
        stage.Game.MoveTo(Player.Seen(new Vector2(cells.X + 4.5f, cells.Y + 3.5f)));
        stage.Game.Step(10);
        Assert.True(stage.Board.IsPawnDragActive);
        // The same is expected as at rest: at level 5 the aura is still drawn during the drag, at
        // level 4 there is none.
        Assert.Equal(isMarked, OnScreen.Drawings().Exists(IsMark));

        static bool IsMark(string path) => path.StartsWith("effects/aura-Mine", StringComparison.Ordinal);
    }

    [Fact]
    public void Whoever_turned_round_in_a_fight_turns_back_after_it()
    {
        using var stage = new RunStage(("Firefighter", 1, 0, 0));
        Face(stage, "boss_round");
        stage.Game.Step(60);
        Assert.True(IsTurned());

        stage.Battle.DebugFinishWave();
        stage.Game.RunUntil(() => stage.Battle.State == BattleState.Prep, 5);
        stage.Game.Step(60);
        Assert.False(IsTurned());

        // Turning shows as a negative X scale, which mirrors the head.
        bool IsTurned() => OnScreen.All<SpriteRenderer>(stage.Game.Find<BackpackItemView>()!.Object).Find(part => part.Name == "head")!.Transform.LocalScale.X < 0f;
    }

    /// <summary>Starts a wave of one monster that stands half way down the road.</summary>
    private static EnemyRuntime Face(RunStage stage, string unitId)
    {
        // Both settings are made before StartBattle, so that the wave and the spawn already use
        // them. The single frame at the end lets the monster appear in AliveEnemies before it is
        // read.
        var debug = stage.Game.Resolve<BattleDebugSettings>();
        (debug.CustomWaveEnabled, debug.DebugSpawnPosition) = (true, 0.5f);
        stage.Host.StartBattle();
        stage.Battle.DebugSpawnBoss(unitId);
        stage.Game.Step();
        return stage.Battle.RunState.AliveEnemies[0];
    }
}
