/*
 * Sets up a mastery scenario in the running game, saves a picture of it and checks which sprites
 * are drawn. The constructor brings a player into battle, Play loads one weapon at a given card
 * level through the debug commands, and See waits for a drawing by its sprite path. The assertions
 * look only at sprite paths; the pictures are for the eye.
 */
using Tindervale.Client.Debugging.Commands;
using Tindervale.Client.Tests.Run.Loop;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Objects;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Debugging.Scenarios;
using Xunit;

namespace Tindervale.Client.Tests.Run;

/// <summary>What masteries look like in the real game. The pictures lie beside the tests.</summary>
public sealed class MasteryLookTests : IDisposable
{
    private readonly Player _player = Player.AtLevel(5);

    public MasteryLookTests() => _player.EnterBattle();

    public void Dispose() => _player.Dispose();

    [Theory]
    [InlineData(14, false)]
    [InlineData(15, true)]
    public void The_war_banner_is_red_on_the_cards_of_all_tiers_once_mastered(int cardLevel, bool isRed)
    {
        // Without a battle the scenario stays in preparation, where the shop cards can be looked
        // at.
        Play("DamageFlag", cardLevel, battle: null);
        _player.Loop.DebugController.DebugRegenerateShopWithPredefinedWeapons(["DamageFlag", "DamageFlag", "DamageFlag"]);
        _player.Game.Step(90);
        _player.Game.SavePng($"look-banner-{cardLevel}.png");

        var images = new List<Image>();
        _player.Strip.TryGetItemView(0)!.visualRoot!.Object.FindAll(images, inactive: true);
        // Inactive images are collected too, so the list holds one banner for each of the four
        // tiers, not just the one shown. At card level 14 none may be red, at 15 all four must be.
        Assert.Equal([isRed, isRed, isRed, isRed], images.Select(static image => image.Sprite!.Path.Contains("red-body")));
    }

    [Fact]
    public void The_mutant_throws_his_extra_puddle_as_poison()
    {
        Play("Mutant", 10, new ScenarioBattle("Look", 0.35f));
        See("effects/shot-Mutant-poison", "look-mutant-poison.png", framesLater: 12);
    }

    [Fact]
    public void The_firefighter_s_ability_wave_keeps_its_own_look_as_acid()
    {
        // The queued cast makes the ability fire, and its sprite path differs from that of the
        // usual wave, so the two tests cannot pass on each other's shot.
        Play("Firefighter", 15, new ScenarioBattle("Look", 0.35f) { QueuedCastWeaponId = "Firefighter" });
        See("effects/shot-Firefighter-ability-corrosion", "look-firefighter-ability.png", framesLater: 12);
    }

    [Fact]
    public void The_firefighter_s_usual_wave_turns_to_acid_too()
    {
        Play("Firefighter", 15, new ScenarioBattle("Look", 0.35f));
        See("effects/shot-Firefighter-corrosion", "look-firefighter-wave.png", framesLater: 12);
    }

    [Fact]
    public void The_witch_s_experience_flies_green()
    {
        Play("Shaman", 15, new ScenarioBattle("Look", new ScenarioMob(0.35f, 1)) { FinishesAfterLastMob = true });
        See("effects/bit-xp-green", "look-green-experience.png", framesLater: 20);
    }

    private void Play(string weaponId, int cardLevel, ScenarioBattle? battle) => _player.Game.Resolve<BattleDebugCommands>().RunWeaponMasteryScenario(
        new MasteryScenario($"{weaponId} - Look", "Look", "")
        {
            Levels = [(weaponId, cardLevel)],
            Weapons = [new(weaponId, 4, 2, 1, "look")],
            Battle = battle,
        },
        startBattle: battle is not null);

    /// <summary>Waits until the drawing is on the screen; fails if it never comes.</summary>
    private void See(string drawing, string picture, int framesLater)
    {
        var renderers = new List<SpriteRenderer>();
        _player.Game.RunUntil(IsShown, 15);
        // The drawing has only just appeared here; some more frames let it move into view before
        // the picture is taken.
        _player.Game.Step(framesLater);
        _player.Game.SavePng(picture);

        bool IsShown()
        {
            // FindAll adds to the list, which is how one list gathers all roots, so it must be
            // emptied before each poll or sprites of earlier frames would still count.
            renderers.Clear();
            for (var i = 0; i < Scenes.Active.RootCount; i++) Scenes.Active.RootAt(i).FindAll(renderers, inactive: false);
            return renderers.Exists(renderer => renderer.Sprite?.Path == drawing);
        }
    }
}
