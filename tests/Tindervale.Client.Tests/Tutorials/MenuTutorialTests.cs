/*
 * Plays the menu lessons in the real menu from a fixed save in which two levels are done. Each
 * test gets a new player, and the constructor fetches the tutorial service once the menu scene is
 * there. Follow waits for a step, presses beside the finger to show that this has no effect, and
 * then presses at it. The remaining tests close windows, lock controls, change scenes or cancel
 * the owner, and check whether the lesson waits, goes on or begins anew.
 */
using System.Numerics;
using Tindervale.Client.Ads;
using Tindervale.Client.Bootstrap;
using Tindervale.Client.Menu;
using Tindervale.Client.Tests.Run.Loop;
using Tindervale.Client.Tutorials;
using Tindervale.Client.Tutorials.Menu;
using Tindervale.Engine.Core;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Objects;
using Tindervale.Engine.Platform;
using Tindervale.Gameplay.Player;
using Tindervale.Gameplay.UserMeta;
using Xunit;

namespace Tindervale.Client.Tests.Tutorials;

public sealed class MenuTutorialTests : IDisposable
{
    /// <summary>
    /// The save is the same for all tests here. Its version is taken from UserMetaData and so keeps
    /// up with the code.
    /// </summary>
    private readonly Player _player = new(("save.json", $$"""
        {
          "Progress": { "CurrentLevelIndex": 2, "TutorialStep": 13 },
          "UserMeta": { "SaveVersion": {{UserMetaData.CurrentVersion}}, "SessionNumber": 1, "LastSeenAppVersion": "99.0" }
        }
        """));

    private readonly MetaTutorialService _tutorials;

    public MenuTutorialTests()
    {
        _player.WaitForScene(MenuScene.Name);
        _tutorials = _player.Game.Resolve<MetaTutorialService>();
    }

    /// <summary>
    /// False when there is no finger as well as when its view is switched off.
    /// </summary>
    private bool IsFingerSeen => _player.Game.Find<Finger>() is { View.ActiveInHierarchy: true };

    public void Dispose() => _player.Dispose();

    [Fact]
    public void The_finger_leads_from_the_camp_to_the_first_upgrade()
    {
        Follow("collection_tab");
        Follow("pawn_card_click");
        Follow("upgrade_click");
        Assert.False(_tutorials.IsActive);
        Assert.Equal(1, _player.Game.Resolve<PlayerMetaSaveData>().Collections.GetWeaponState("TheBoy")!.Level);
        Assert.False(_tutorials.CanStartTutorial("upgrade_pawn"));
    }

    [Fact]
    public void A_step_waits_while_its_window_is_closed()
    {
        Follow("collection_tab");
        Follow("pawn_card_click");
        WaitFor("upgrade_click");
        _player.Game.Key(Key.Escape);
        _player.Game.Step(60);
        // With its window closed the step has nothing to point at, so the finger must go while the
        // lesson itself stays open.
        Assert.False(IsFingerSeen);
        // The test opens the card again by itself, and the lesson goes on at upgrade_click without
        // going back a step.
        _player.Game.Click("TheBoy");
        Follow("upgrade_click");
        Assert.False(_tutorials.IsActive);
    }

    [Fact]
    public void A_step_whose_control_cannot_be_used_ends_with_any_press()
    {
        WaitFor("collection_tab");
        // This locks the tab the finger points at. A press anywhere must then do, or the player
        // could never leave the step.
        _player.Game.Resolve<MenuShell>().footerController!.SetInteractable(false);
        Press(new Vector2(720f, 1300f));
        Assert.Equal("pawn_card_click", _tutorials.CurrentStepId);
    }

    [Fact]
    public void What_the_menus_end_interrupts_begins_anew_in_the_next()
    {
        Follow("collection_tab");
        // Loads the battle and takes the menu away, which must stop the running lesson.
        _player.Game.Await(new SceneTransitionService().SwitchToSceneAsync(GameplayScene.Name, LoadMode.Additive, MenuScene.Name));
        Assert.False(_tutorials.IsActive);
        _player.Game.Await(new SceneTransitionService().SwitchToSceneAsync(MenuScene.Name, LoadMode.Additive, GameplayScene.Name));

        // The menu asks about the battle that was left, and must get its answer first.
        _player.Game.Step(90);
        Assert.False(IsFingerSeen);
        _player.Click("Give up");
        // The first step is shown again even though it had been followed, because a lesson that
        // was cut short keeps no progress.
        WaitFor("collection_tab");
    }

    [Fact]
    public void A_tutorial_ends_with_whoever_asked_for_it()
    {
        _tutorials.StopActiveTutorial();
        using var owner = new CancellationTokenSource();
        Assert.True(_player.Game.Await(_tutorials.TryStartTutorialAsync("upgrade_pawn", owner.Token)));
        owner.Cancel();
        // The lesson ended with its owner's token and was not completed, so it can be started once
        // more.
        Assert.True(_tutorials.CanStartTutorial("upgrade_pawn"));
        _player.Game.Click("ShopTab");
    }

    [Fact]
    public void The_first_visit_to_the_shop_leads_to_the_free_tickets()
    {
        // Without this the upgrade lesson would still be running and would hold back the press on
        // the tab.
        _tutorials.StopActiveTutorial();
        _player.Game.Click("ShopTab");
        Follow("soft_item_click");
        Assert.True(_tutorials.IsTutorialCompleted("shop"));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void What_is_only_told_ends_with_a_press_or_with_its_window_but_not_with_a_press_on_an_ad(bool closesWindow)
    {
        Follow("collection_tab");
        Follow("pawn_card_click");
        Follow("upgrade_click");
        // The finished upgrade leaves the window of the card open. That is the window Escape
        // closes in the second case.
        Assert.True(_player.Game.Await(_tutorials.TryStartTutorialAsync("pawn_mastery_token")));
        var ad = AdCard.Open(static () => { });
        Press(new Vector2(720f, 1300f));
        // The first press goes to the ad and closes it, so the lesson must still be active below.
        _player.Game.RunUntil(() => !ad.IsAlive(), 5);
        _player.Game.Step(60);
        Assert.True(_tutorials.IsActive);

        if (closesWindow) _player.Game.Key(Key.Escape);
        else Press(new Vector2(720f, 1300f));
        _player.Game.Step(60);
        Assert.True(_tutorials.IsTutorialCompleted("pawn_mastery_token"));
    }

    private void WaitFor(string step)
    {
        // Waits for the finger as well as the id, since one can come before the other, and then
        // lets the finger settle so that Follow reads its final place.
        _player.Game.RunUntil(() => IsFingerSeen && _tutorials.CurrentStepId == step, 5);
        _player.Game.Step(60);
    }

    /// <summary>Presses where the finger does. Everything else is out of reach.</summary>
    private void Follow(string step)
    {
        WaitFor(step);
        // A press away from the finger, which must leave the step unchanged.
        Press(new Vector2(720f, 1300f));
        Assert.Equal(step, _tutorials.CurrentStepId);
        // The finger's place in the world is turned into pixels by the main camera, because
        // presses are given in screen coordinates.
        var place = Camera.Main!.ToScreen(_player.Game.Find<Finger>()!.Transform.Position);
        Press(new Vector2(place.X, place.Y));
        _player.Game.Step(30);
    }

    private void Press(Vector2 place)
    {
        _player.Game.Press(place);
        _player.Game.Release();
        // The effect of a press may take some frames, so they pass here and not in each test.
        _player.Game.Step(20);
    }
}
