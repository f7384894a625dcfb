/*
 * Follows the menu lessons in the real menu, starting from a save whose battle lessons are over.
 * Begin makes the player and fetches the tutorial service, and the constructor calls it for each
 * test. Follow is the usual way forward: it waits for a step, shows that a press elsewhere does
 * nothing, and then presses at the finger. Other tests disturb a lesson with Escape, a change of
 * scene, a cancelled token or an ad, and check where it goes on.
 */
using System.Numerics;
using Tindervale.Client.Core;
using Tindervale.Client.Menu.Shell;
using Tindervale.Client.Menu.Talents;
using Tindervale.Client.Tests.Run.Loop;
using Tindervale.Client.Tutorials.Menu;
using Tindervale.Client.UI.Ads;
using Tindervale.Client.UI.TutorialOverlay;
using Tindervale.Engine.Core;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Objects;
using Tindervale.Engine.Platform;
using Tindervale.Gameplay.Meta.UserMeta;
using Tindervale.Gameplay.Save.Player;
using Xunit;

namespace Tindervale.Client.Tests.Tutorials.Menu;

public sealed class MenuTutorialTests : IDisposable
{
    /// <summary>
    /// Both fields can be set again, because the Escape test begins a new game for each of its
    /// delays.
    /// </summary>
    private Player _player = null!;
    private MetaTutorialService _tutorials = null!;

    public MenuTutorialTests() => Begin(completedLevels: 2);

    private int BoyLevel => _player.Game.Resolve<PlayerMetaSaveData>().Collections.GetWeaponState("TheBoy")!.Level;

    /// <summary>
    /// The pattern also fails when there is no finger at all, so a missing finger counts as unseen.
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
        // A lesson that has been completed cannot be started again.
        Assert.False(_tutorials.CanStartTutorial("upgrade_pawn"));
    }

    [Fact]
    public void The_finger_returns_to_the_card_when_its_window_is_closed()
    {
        Follow("collection_tab");
        Follow("pawn_card_click");
        WaitFor("upgrade_click");
        // Escape closes the window with the upgrade button, so the lesson must go back to the card
        // that opens it.
        _player.Game.Key(Key.Escape);
        Follow("pawn_card_click");
        Follow("upgrade_click");
        Assert.Equal((false, 1), (_tutorials.IsActive, BoyLevel));
    }

    /// <summary>Escape comes once, some frames after the press that begins the step or, for a first step, after the start.</summary>
    [Theory]
    [InlineData("upgrade_pawn", 0)]
    [InlineData("upgrade_pawn", 1)]
    [InlineData("upgrade_pawn", 2)]
    [InlineData("upgrade_talent", 0)]
    [InlineData("upgrade_talent", 1)]
    [InlineData("shop", 0)]
    public void Escape_at_any_step_leaves_a_lesson_that_reaches_its_goal(string lesson, int step)
    {
        // The delays reach from the very frame of the press to a window that has long come to
        // rest. Each delay gets a new game, so that none profits from the progress of another.
        foreach (var frames in (int[])[0, 15, 30, 90])
        {
            _player.Dispose();
            Begin(completedLevels: 3);
            var player = _player.Game.Resolve<PlayerMetaSaveData>();
            // The number before the lesson is kept, since the shop lesson is judged by whether it
            // has grown.
            var tickets = player.Wallet.GetCurrency("training_ticket");
            // A window that is open at the start would otherwise take the Escape meant for the
            // lesson.
            _player.Game.Await(_player.Game.Resolve<MenuShell>().CloseTopPopupAsync());
            // The earlier lessons are marked as done so that the wanted one is next:
            // upgrade_talent needs one of them out of the way, shop needs both.
            if (lesson != "upgrade_pawn")
            {
                _tutorials.CompleteTutorial("upgrade_pawn");
                if (lesson == "shop") _tutorials.CompleteTutorial("upgrade_talent");
                _tutorials.StopActiveTutorial();
                _player.Game.Step(60);
                // The shop lesson begins with a visit to its tab.
                if (lesson == "shop") _player.Game.Click("ShopTab");
            }

            // Each round presses once at the finger, and the round whose number equals the step
            // sends Escape first. With step 1 the first round only presses, and the second waits,
            // sends Escape, waits 90 frames and presses wherever the finger is then. A lesson
            // still open after six presses fails.
            for (var presses = 0; !_tutorials.IsTutorialCompleted(lesson); presses++)
            {
                Assert.InRange(presses, 0, 5);
                if (presses == step)
                {
                    _player.Game.Step(frames);
                    _player.Game.Key(Key.Escape);
                }

                _player.Game.Step(90);
                // The lesson may have ended during the wait, and then there is no finger left to
                // press at.
                if (_tutorials.IsTutorialCompleted(lesson)) break;
                Assert.True(IsFingerSeen, $"No finger at {_tutorials.CurrentStepId} after Escape in frame {frames}.");
                var finger = _player.Game.Find<Finger>()!.Transform.Position;
                _player.Game.Press(Player.Seen(new Vector2(finger.X, finger.Y)));
                _player.Game.Release();
            }

            // Being marked as completed is not enough. The lesson must have had its effect: a
            // level gained, tickets received or the talent window opened.
            Assert.True(lesson switch
            {
                "upgrade_pawn" => BoyLevel == 1,
                "shop" => player.Wallet.GetCurrency("training_ticket") > tickets,
                _ => _player.Game.Find<TalentWindow>() is not null,
            });
        }
    }

    [Fact]
    public void A_step_whose_control_cannot_be_used_ends_with_any_press()
    {
        WaitFor("collection_tab");
        // With the footer locked the tab cannot be pressed, and a lesson that insisted on it would
        // hold the player for good.
        _player.Game.Resolve<MenuShell>().footerController!.SetInteractable(false);
        Press(new Vector2(720f, 1300f));
        Assert.Equal("pawn_card_click", _tutorials.CurrentStepId);
    }

    [Fact]
    public void What_the_menus_end_interrupts_begins_anew_in_the_next()
    {
        Follow("collection_tab");
        _player.Game.Await(new SceneTransitionService().SwitchToSceneAsync(SceneNames.Gameplay, LoadMode.Additive, SceneNames.Menu));
        Assert.False(_tutorials.IsActive);
        _player.Game.Await(new SceneTransitionService().SwitchToSceneAsync(SceneNames.Menu, LoadMode.Additive, SceneNames.Gameplay));

        // The menu asks about the battle that was left, and must get its answer first.
        _player.Game.Step(90);
        Assert.False(IsFingerSeen);
        _player.Click("Give up");
        // The lesson is back at its first step, although that step had been done before the menu
        // was left.
        WaitFor("collection_tab");
    }

    [Fact]
    public void A_tutorial_ends_with_whoever_asked_for_it()
    {
        _tutorials.StopActiveTutorial();
        using var owner = new CancellationTokenSource();
        Assert.True(_player.Game.Await(_tutorials.TryStartTutorialAsync("upgrade_pawn", owner.Token)));
        // Cancelling the token ends the lesson without completing it, which is why it may be
        // started again.
        owner.Cancel();
        Assert.True(_tutorials.CanStartTutorial("upgrade_pawn"));
        _player.Game.Click("ShopTab");
    }

    [Fact]
    public void The_first_visit_to_the_shop_leads_to_the_free_tickets()
    {
        // The upgrade lesson is running at this point and would keep the shop tab out of reach.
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
        Assert.True(_player.Game.Await(_tutorials.TryStartTutorialAsync("pawn_mastery_token")));
        // The ad lies over the lesson and must take the press for itself. The lesson has to be
        // still active once the ad is gone.
        var ad = AdCard.Open(static () => { });
        Press(new Vector2(720f, 1300f));
        _player.Game.RunUntil(() => !ad.IsAlive(), 5);
        _player.Game.Step(60);
        Assert.True(_tutorials.IsActive);

        if (closesWindow) _player.Game.Key(Key.Escape);
        else Press(new Vector2(720f, 1300f));
        _player.Game.Step(60);
        Assert.True(_tutorials.IsTutorialCompleted("pawn_mastery_token"));
    }

    private void Begin(int completedLevels)
    {
        // The version comes from UserMetaData, so the save stays current when that number changes.
        _player = new Player(("save.json", $$"""
            {
              "Progress": { "CurrentLevelIndex": {{completedLevels}}, "TutorialStep": 13 },
              "UserMeta": { "SaveVersion": {{UserMetaData.CurrentVersion}}, "SessionNumber": 1, "LastSeenAppVersion": "99.0" }
            }
            """));
        _player.WaitForScene(SceneNames.Menu);
        _tutorials = _player.Game.Resolve<MetaTutorialService>();
    }

    private void WaitFor(string step)
    {
        // The id of a step can change before its finger is there, so both are awaited. The 60
        // frames after that let the finger come to rest before its place is read.
        _player.Game.RunUntil(() => IsFingerSeen && _tutorials.CurrentStepId == step, 5);
        _player.Game.Step(60);
    }

    /// <summary>Presses where the finger does. Everything else is out of reach.</summary>
    private void Follow(string step)
    {
        WaitFor(step);
        // This press in the middle of the screen must not move the lesson on, and the next line
        // checks that it has not.
        Press(new Vector2(720f, 1300f));
        Assert.Equal(step, _tutorials.CurrentStepId);
        var place = Camera.Main!.ToScreen(_player.Game.Find<Finger>()!.Transform.Position);
        Press(new Vector2(place.X, place.Y));
        _player.Game.Step(30);
    }

    private void Press(Vector2 place)
    {
        _player.Game.Press(place);
        _player.Game.Release();
        // The frames give the menu time to act on the press before a test looks at the step.
        _player.Game.Step(20);
    }
}
