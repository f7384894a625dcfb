/*
 * Plays scenes of the full game, saves pictures of most of them and checks what is on screen.
 * Enter rewrites the data of one level, with its enemies, its layout and its starting weapons, and
 * then goes into battle. The tests click, drag or cast from there, wait for a certain moment and
 * look at the objects shown.
 */
using System.Numerics;
using Tindervale.Client.Core;
using Tindervale.Client.Hud;
using Tindervale.Client.Presentation.Backpack.Items;
using Tindervale.Client.Run.Shell;
using Tindervale.Client.Tests.Art;
using Tindervale.Client.Tests.Run.Loop;
using Tindervale.Engine.Core;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Motion;
using Tindervale.Engine.Objects;
using Tindervale.Gameplay.Battle;
using Tindervale.Gameplay.Core;
using Tindervale.Gameplay.Core.Levels;
using Xunit;

namespace Tindervale.Client.Tests.Run;

/// <summary>Moments of the real game to look at: the pictures lie beside the tests. An error in the log fails them.</summary>
public sealed class RunPictures
{
    private const int LevelNumber = 5;

    public static TheoryData<string> Casters =>
        [.. Drawings.Constants(typeof(GameConstants.WeaponIds)).Where(id => id != GameConstants.WeaponIds.ElectricCoil)];

    [Fact]
    public void A_squad_is_packed_and_shoots()
    {
        using var player = Enter(
            enemyHp: 300, ("Marine", 3, 0, 3), ("Iceman", 2, 3, 2), ("TheBoy", 4, 4, 4), ("Sniper", 1, 0, 0),
            ("GreenSnake", 2, 1, 0), ("Firefighter", 1, 5, 0), ("Shotgun", 3, 4, 2));
        player.Game.SavePng("run-prep.png");
        player.Click("START");
        player.Game.RunUntil(() => player.Battle.RunState.AliveEnemies.Count >= 4, 20);
        player.Game.SavePng("run-first-shots.png");

        Assert.Same(SpriteStore.Find("ui/button-ability-Physical"), player.Game.Find<WeaponAbilityButtonView>()!.buttonBackgroundImage.Sprite);
    }

    [Theory]
    [MemberData(nameof(Casters))]
    public void An_ability_is_cast_by_its_button(string weaponId)
    {
        using var player = Enter(enemyHp: 5000, (weaponId, 4, 2, 2), ("TheBoy", 1, 1, 2));
        var casts = new List<string>();
        // Listens from before the start, so the final check also proves that one click casts once
        // and that nothing more is cast by hand in the steps after it.
        player.Host.ManualWeaponAbilityCastStarted += casts.Add;
        player.Click("START");
        player.Game.RunUntil(() => player.Battle.RunState.AliveEnemies.Any(enemy => enemy.PathDistance > 14f), 60);

        Assert.True(player.Game.Resolve<GameplayUiShell>().HudView!.weaponAbilityButtonsPanel.TryGetButtonRectTransform(weaponId, out var button));
        player.Click(button);
        player.Game.RunUntil(() => casts.Count > 0, 3);
        player.Game.Step(60);
        player.Game.SavePng($"ability-{weaponId}.png");
        player.Game.Step(45);
        player.Game.SavePng($"ability-{weaponId}-later.png");

        Assert.Equal([weaponId], casts);
    }

    /// <summary>
    /// The last two numbers bound the height in the world at which the effect may appear: for
    /// TheBoy between -2.5 and -1.5, for Iceman between 1.4 and 6.4.
    /// </summary>
    [Theory]
    [InlineData("Iceman", "effects/storm-frost", 1.4f, 6.4f)]
    [InlineData("Lumberjack", "effects/heal", 0.5f, 1.4f)]
    [InlineData("DamageFlag", "effects/rally-DamageFlag", -4.5f, 0.5f)]
    [InlineData("TheBoy", "SkillLight", -2.5f, -1.5f)]
    public void An_ability_is_shown_where_it_acts(string weaponId, string effect, float lowest, float highest)
    {
        using var player = Enter(enemyHp: 5000, (weaponId, 4, 2, 2), ("Shotgun", 1, 5, 0));
        player.Click("START");
        // The condition does the casting itself. It is tried again until the ability can be cast,
        // and the first success ends the wait, so there is one cast.
        player.Game.RunUntil(() => player.Host.TryManualCastWeaponAbility(weaponId), 60);
        player.Game.Step(75);

        var shown = OnScreen.All<ParticleEffect>().FindAll(particles => IsBelow(particles.Transform, effect));
        Assert.NotEmpty(shown);
        Assert.All(shown, particles => Assert.InRange(particles.Transform.Position.Y, lowest, highest));
        // Sprites with "cast-" in their path must stay at 0.5 or lower, even where the effect
        // itself, such as Iceman's, plays higher up.
        Assert.DoesNotContain(OnScreen.All<ParticleEffect>(), particles => particles.Sprite!.Path.Contains("cast-") && particles.Transform.Position.Y > 0.5f);

        // Climbs the parents until a name begins with the wanted text, so particles nested deep
        // inside an effect count too; past the root the answer is no.
        static bool IsBelow(Transform? item, string name) => item is not null && (item.Name.StartsWith(name) || IsBelow(item.Parent, name));
    }

    [Fact]
    public void Only_cells_with_a_fighter_get_the_badge_of_an_aura()
    {
        using var player = Enter(enemyHp: 300, ("DamageFlag", 1, 2, 2), ("TheBoy", 1, 1, 2));

        var marks = OnScreen.All<AuraMarkView>();
        // The flag lays four marks, but TheBoy stands on just one of them, so a single badge may
        // be active.
        Assert.Equal(4, marks.Count);
        var badge = Assert.Single(marks, mark => mark.badge!.ActiveSelf).badge!.Get<SpriteRenderer>()!;
        Assert.False(badge.Bounds.Touches(Rect.Around(new Vector2(-2f, -2f), new Vector2(0.4f))));
    }

    [Fact]
    public void A_fighter_put_into_a_full_strip_comes_into_sight()
    {
        using var player = Enter(enemyHp: 300, ("TheBoy", 2, 1, 2));
        player.Store(player.Backpack.Placements[0]);
        player.Game.SavePng("run-put-back.png");
        AssertInSight();

        // Taken out and dropped where it cannot stand, it returns to its card.
        var card = Player.Seen(player.Strip.TryGetItemView(3)!.visualRoot!);
        player.Game.Drag(card, card + new Vector2(0f, 1900f), 0.3);
        player.Game.Step(40);
        AssertInSight();

        // Looks the card up again on each call, as storing and dragging may have rebuilt it. The
        // point tested lies 1 inside the right edge, so a strip scrolled only part of the way
        // fails.
        void AssertInSight()
        {
            var stored = player.Strip.TryGetItemView(3)!;
            var right = stored.RectTransform.ToWorld(stored.RectTransform.Rect.Max - new Vector2(1f, 100f));
            Assert.True(stored.IsStoredItem && player.Strip.IsScreenPositionOver(Player.Seen(right), Camera.Main));
        }
    }

    [Fact]
    public void The_base_is_lost()
    {
        using var player = Enter(enemyHp: 300, ("TheBoy", 1, 3, 2));
        player.Click("START");
        // A single weapon of tier 1 does not stop 14 enemies of 300 hit points, which is what
        // leads to the loss.
        player.Game.RunUntil(() => player.Battle.State == BattleState.PrepareLose, 60);
        player.Game.Step(10);
        player.Game.SavePng("run-lost.png");

        OnScreen.AssertTexts("0/100");
        OnScreen.AssertDrawings("ui/vignette");
    }

    /// <summary>A level that begins with these weapons in the backpack.</summary>
    private static Player Enter(int enemyHp, params (string WeaponId, int Tier, int X, int Y)[] weapons)
    {
        var player = Player.AtLevel(LevelNumber);
        player.WaitForScene(SceneNames.Menu);
        // Level numbers start at 1 and the list at 0, so level 5 is entry 4. Its first wave then
        // gets 14 enemies with the hit points asked for.
        var level = player.Game.Resolve<LevelDatabaseSO>().Levels[LevelNumber - 1];
        (level.data[0].Count_01, level.data[0].HP_01) = (14, enemyHp);
        Assert.True(player.Game.Resolve<LayoutDatabaseSO>().TryGetLayout(level.fieldLayoutId, out var layout));
        // Blocked cells are cleared so that weapons can stand where the test puts them. The layout
        // has to be changed before EnterBattle, which sets up the battle from it.
        layout.blockedBackpackCells = [];
        layout.startWeapons =
            [.. weapons.Select(weapon => new StartLayoutWeaponData { weaponId = weapon.WeaponId, tier = weapon.Tier, origin = new GridCoord(weapon.X, weapon.Y) })];
        player.EnterBattle();
        player.Game.Step(120);
        return player;
    }
}
