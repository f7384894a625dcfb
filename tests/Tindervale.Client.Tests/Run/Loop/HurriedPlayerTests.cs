/*
 * Presses the next button before the last action has finished showing, and checks that the run
 * still comes out right. Each test opens a scene through RunScenes, drives it with presses and
 * frame steps, and reads the battle, the backpack or the weapon runtimes. Where two presses follow
 * closely, the short step count between them matters, because a longer wait would let the first
 * action finish and leave nothing to test.
 */
using Tindervale.Client.Hud;
using Tindervale.Client.Hud.MaxMerge;
using Tindervale.Client.Hud.Perks;
using Tindervale.Client.Tests.Run.Checkpoint;
using Tindervale.Client.UI.Windows;
using Tindervale.Engine.Drawing;
using Tindervale.Gameplay.Battle;
using Xunit;

namespace Tindervale.Client.Tests.Run.Loop;

/// <summary>The player does the next thing while the last one is still being shown.</summary>
public sealed class HurriedPlayerTests
{
    [Fact]
    public void A_wave_started_right_after_a_celebration_is_fought_by_the_merged_weapon()
    {
        using var player = RunScenes.InSecondWave(("TheBoy", 3), ("TheBoy", 3));
        // Merging brings experience, so a high requirement keeps a perk choice from getting
        // between the merge and START.
        player.Battle.RunState.currentRequiredXp = 1000;
        player.TryMerge();
        while (player.Game.Find<MaxMergeScreenView>() is { } celebration) player.Click(celebration.Transform);
        player.Game.Step(2);
        // Two frames after the celebration both old runtimes are still listed. This makes sure
        // START really comes before the merge has reached the weapon service.
        Assert.Equal(2, player.Host.WeaponRuntimeService!.Runtimes.Count);
        player.Click("START");
        Assert.False(player.Battle.IsPlayerPacking);
        var merged = Assert.Single(player.Host.WeaponRuntimeService.Runtimes);
        player.Game.RunUntil(() => player.Battle.State == BattleState.Battle, 10);
        // The same instance must still be there once the battle runs, so the merged weapon is not
        // built a second time on the way.
        Assert.Same(merged, Assert.Single(player.Host.WeaponRuntimeService.Runtimes));
    }

    [Fact]
    public void A_promotion_does_not_wait_for_its_star_when_the_wave_is_started()
    {
        using var player = RunScenes.InSecondWave(("TheBoy", 1));
        player.OfferPerk("promotion");
        player.Game.Click("Card1");
        player.Game.RunUntil(() => player.Game.Find<ChoosePerksScreenView>() is null, 2);
        player.Game.Step(2);
        // The perk window has gone but the tier is still 1, so the promotion is only promised when
        // START is pressed.
        Assert.Equal(1, player.Backpack.ItemsData.Single().tier);
        player.Click("START");
        Assert.Equal(2, player.Backpack.ItemsData.Single().tier);
        player.Game.RunUntil(() => player.Battle.State == BattleState.Battle, 10);
        // Checked again in battle: a star that landed late and added its tier once more would give
        // 3.
        Assert.Equal(2, player.Backpack.ItemsData.Single().tier);
    }

    [Fact]
    public void No_reroll_is_sold_while_the_wave_begins()
    {
        using var player = RunScenes.InSecondWave(("TheBoy", 1), ("Lumberjack", 1));
        var reroll = player.Game.Resolve<GameplayLoopHudView>().rerollShopButton;
        player.Store(player.Backpack.Placements[0]);
        player.Click("START");
        player.Game.Step(60);
        // Click throws if no active button says START, so this press also needs one on the screen
        // after the 60 frames.
        player.Click("START");
        // Read after the last press, so that only a change during the transition can make the
        // final comparison fail.
        var coins = player.Battle.RunState.RunCurrency;
        while (player.Battle.State == BattleState.Prep)
        {
            Assert.False(reroll.Object.ActiveSelf);
            player.Game.Step();
        }

        Assert.Equal(coins, player.Battle.RunState.RunCurrency);
    }

    [Fact]
    public void Abilities_pressed_in_quick_succession_are_all_cast()
    {
        string[] squad = ["TheBoy", "Iceman", "Marine", "Shotgun", "Electrician"];
        using var player = RunScenes.InSecondWave([.. squad.Select(weaponId => (weaponId, 4))]);
        var casts = new List<string>();
        player.Host.ManualWeaponAbilityCastStarted += casts.Add;
        player.Fight();
        player.Game.RunUntil(() => player.Battle.RunState.AliveEnemies.Count > 0, 10);
        foreach (var weaponId in squad)
        {
            player.Game.Click("WeaponAbilityButton_" + weaponId);
            player.Game.Step(10);
        }

        // Compares order and number, so a lost, doubled or swapped cast fails.
        Assert.Equal(squad, casts);
    }

    [Fact]
    public void An_ability_looks_ready_only_while_it_takes_a_press()
    {
        using var player = RunScenes.InSecondWave(("Iceman", 4));
        player.Click("START");
        var ability = player.Game.Find<WeaponAbilityButtonView>()!;
        WatchUntil(() => ability.button.Interactable);
        player.Battle.DebugFinishWave();
        WatchUntil(() => player.Battle.State == BattleState.Prep);

        void WatchUntil(Func<bool> isOver) => player.Game.RunUntil(
            () =>
            {
                // Runs at each poll of RunUntil, not just at the end: the button must be
                // interactable exactly when its fill is 0.
                Assert.Equal(ability.button.Interactable, ability.buttonBackgroundImage.Material!.GetFloat(Material.Id("_Fill01")) == 0f);
                return isOver();
            },
            10);
    }

    [Fact]
    public void A_perk_choice_that_something_else_has_closed_comes_back()
    {
        using var player = RunScenes.InSecondWave(("TheBoy", 1));
        player.OfferPerk("promotion");
        player.Game.Find<ChoosePerksScreenView>()!.Close(WindowCloseReason.Redirect);
        player.Game.Step(90);
        // TakePerks does nothing when no perk window is open, so if the window has not come back
        // the choice stays pending and the next line fails.
        player.TakePerks();
        Assert.False(player.Battle.RunState.Perks.HasPendingChoice);
    }
}
