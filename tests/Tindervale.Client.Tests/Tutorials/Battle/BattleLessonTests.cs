/*
 * Plays the battle lessons in the whole game by imitating the finger, and checks which step
 * ProjectSaveState holds afterwards. FollowTo is the core: it waits for a finger, watches where it
 * goes, repeats the movement as a drag or a press and compares the saved step. Calls to it have to
 * follow the order of the lessons, since each takes the next finger that appears. At starts from a
 * save with a given level and step, so a later lesson can be tested without playing the earlier
 * ones.
 */
using System.Numerics;
using Tindervale.Client.Core;
using Tindervale.Client.Hud;
using Tindervale.Client.Tests.Run.Loop;
using Tindervale.Client.Tests.Services.Audio;
using Tindervale.Client.Tutorials.Battle;
using Tindervale.Client.UI.TutorialOverlay;
using Tindervale.Engine.Core;
using Tindervale.Engine.Objects;
using Tindervale.Engine.Platform;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Battle;
using Tindervale.Gameplay.Save.Player;
using Tindervale.Gameplay.Services.Audio;
using Xunit;

namespace Tindervale.Client.Tests.Tutorials.Battle;

/// <summary>A new player who does nothing but what the finger shows him.</summary>
public sealed class BattleLessonTests
{
    [Fact]
    public void The_finger_leads_through_the_first_two_waves()
    {
        using var player = new Player();
        player.WaitForScene(SceneNames.Gameplay);
        FollowTo(player, GameplayTutorialStepType.SwipeFirstWeapon);
        FollowTo(player, GameplayTutorialStepType.BattleButtonClick);
        // The merge lesson belongs to the preparation after the first wave, so that wave has to be
        // fought out first.
        WaitForPrep(player);
        FollowTo(player, GameplayTutorialStepType.MergeWeapon);
        FollowTo(player, GameplayTutorialStepType.Reroll);
        FollowTo(player, GameplayTutorialStepType.SwipeSecondWeapon);
        FollowTo(player, GameplayTutorialStepType.NextWave);
        // Seven events come from six followed fingers, because 020_Pawn1_summon has no FollowTo of
        // its own. The comparison also fixes their order.
        Assert.Equal(
            ["001_Pawn1_summon", "010_Battle_start", "020_Pawn1_summon", "030_Pawn1_merge", "040_Reroll", "050_Pawn2_summon", "060_Battle_start"],
            player.Game.Tracked.Where(e => e.Name == "tutorial_step").Select(e => (string)e["stepName"]!));
    }

    /// <summary>The strip makes its cards anew when a window has closed.</summary>
    [Fact]
    public void After_a_window_the_finger_still_begins_at_the_card()
    {
        using var player = new Player();
        player.WaitForScene(SceneNames.Gameplay);
        player.Game.Click("ReturnToMenuButton");
        player.Game.Step(60);
        player.Game.Key(Key.Escape);
        player.Game.Step(60);
        FollowTo(player, GameplayTutorialStepType.SwipeFirstWeapon);
    }

    [Fact]
    public void The_hand_that_points_at_the_lowest_button_is_on_the_screen()
    {
        using var player = new Player();
        player.WaitForScene(SceneNames.Gameplay);
        FollowTo(player, GameplayTutorialStepType.SwipeFirstWeapon);
        // The finger of the battle button follows the one just imitated and needs some frames to
        // appear.
        player.Game.Step(90);
        var hand = (RectTransform)player.Game.Resolve<GameplayTutorialController>().Finger.Object.Find<Image>(inactive: false)!.Transform;
        // The centre must lie at least half the hand's height above the lower edge, or part of the
        // hand would be cut off. A hand 200 high needs its centre at 100 or more. The upper limit
        // of 500 makes sure that it is the hand at the low button.
        Assert.InRange(player.Host.WorldCamera!.ToScreen(hand.WorldCenter).Y, 0.5f * hand.Size.Y, 500f);
    }

    [Fact]
    public void On_the_second_level_the_finger_merges_up_to_the_highest_tier()
    {
        // Levels count from zero, so 1 is the second level.
        using var player = At(1, GameplayTutorialStepType.NextWave);
        FollowTo(player, GameplayTutorialStepType.MergeTier2);
        FollowTo(player, GameplayTutorialStepType.MergeTier3);
        FollowTo(player, GameplayTutorialStepType.MergeTier4);

        // The new fighter is greeted first.
        player.Game.Step(300);
        Tap(player);
        player.Game.Step(60);
        player.Game.Click("StartBattleButton");
        // The recorder is made after the battle button has been clicked, so that click cannot add
        // to its sounds.
        var recorder = new SoundRecorder();
        FollowTo(player, GameplayTutorialStepType.ActivateUltimate);
        Assert.Contains(recorder.Started, start => start.Sound == ESound.UX_UseSkillBtn);
    }

    [Fact]
    public void On_the_third_level_the_finger_shows_what_a_place_is_worth()
    {
        using var player = At(2, GameplayTutorialStepType.ActivateUltimate);
        FollowTo(player, GameplayTutorialStepType.LocationDependence);
        player.Game.Step(60);
        Tap(player);
        player.Game.Step(60);
        // The first tap comes too early and must leave the step as it is. After 150 more frames
        // the second tap is accepted, so a hasty press cannot skip the explanation.
        Assert.Equal(GameplayTutorialStepType.LocationDependence, StepOf(player));
        player.Game.Step(90);
        Tap(player);
        player.Game.Step(60);
        Assert.Equal(GameplayTutorialStepType.LocationDependenceDescription, StepOf(player));
    }

    [Fact]
    public void Later_the_finger_puts_a_weapon_back_into_the_shop()
    {
        // This save leads to the menu and not straight into the battle as those made by At do, so
        // the test has to press PLAY itself.
        using var player = new Player(("save.json", """{ "Progress": { "CurrentLevelIndex": 2, "TutorialStep": 12 } }"""));
        player.WaitForScene(SceneNames.Menu);
        player.Click("PLAY");
        player.Game.RunUntil(static () => Scenes.Active.Name == SceneNames.Gameplay, 5);
        FollowTo(player, GameplayTutorialStepType.BackpackToShopDrag);
    }

    /// <summary>
    /// On the first level a half-finished start falls back to Default, while a saved NextWave is
    /// kept. On the fifth level MergeTier2 is long past, so the step moves on to
    /// LocationDependenceDescription, the last lesson of the third level.
    /// </summary>
    [Theory]
    [InlineData(0, GameplayTutorialStepType.SwipeSecondWeapon, GameplayTutorialStepType.Default)]
    [InlineData(0, GameplayTutorialStepType.NextWave, GameplayTutorialStepType.NextWave)]
    [InlineData(4, GameplayTutorialStepType.MergeTier2, GameplayTutorialStepType.LocationDependenceDescription)]
    public void The_first_lessons_begin_anew_and_those_of_past_levels_are_left_out(
        int levelIndex, GameplayTutorialStepType saved, GameplayTutorialStepType expected)
    {
        using var player = At(levelIndex, saved);
        Assert.Equal(expected, StepOf(player));
    }

    [Fact]
    public void Whoever_would_rather_fight_has_done_with_the_lesson_of_the_third_level()
    {
        using var player = At(2, GameplayTutorialStepType.ActivateUltimate);
        // The battle is started without doing what the finger shows, and that alone must settle
        // the lesson.
        player.Game.Click("StartBattleButton");
        player.Game.Step(120);
        Assert.Equal(GameplayTutorialStepType.LocationDependenceDescription, StepOf(player));
        Assert.False(IsSeen(player.Game.Resolve<GameplayTutorialController>().CurrentFinger));
    }

    /// <summary>The lesson keeps the player from the battle, and here he has nothing left with which to end it.</summary>
    [Fact]
    public void A_lesson_that_cannot_be_done_lets_the_player_go()
    {
        using var player = At(1, GameplayTutorialStepType.NextWave);
        var start = player.Game.Resolve<GameplayTutorialHudView>().StartBattleButton;
        Assert.False(start.Interactable);
        player.Battle.RunState.RunCurrency = 0;
        // One weapon stays, which has no partner to merge with, and without coins no other can be
        // bought. ToList takes a copy first, because TryRemove changes the placements while the
        // loop runs.
        foreach (var weapon in player.Backpack.Placements.Skip(1).ToList()) player.Backpack.TryRemove(weapon.item.instanceId);
        player.Game.Step(90);
        Assert.True(start.Interactable);
    }

    [Fact]
    public void The_finger_does_not_point_through_windows()
    {
        using var player = new Player();
        player.WaitForScene(SceneNames.Gameplay);
        var view = player.Game.Resolve<GameplayTutorialHudView>();
        // The alpha belongs to the group that holds the fingers, so it hides them without ending
        // the step, and the same lesson is there again when the window closes.
        Assert.Equal(1f, view.fingers.Alpha);
        player.Game.Click("ReturnToMenuButton");
        player.Game.Step(60);
        Assert.Equal(0f, view.fingers.Alpha);
        player.Game.Key(Key.Escape);
        player.Game.Step(60);
        Assert.Equal(1f, view.fingers.Alpha);
    }

    /// <summary>The shop closes before the fight begins, and a player without coins could do nothing there.</summary>
    [Fact]
    public void No_lesson_is_given_up_while_a_battle_begins()
    {
        using var player = new Player();
        player.WaitForScene(SceneNames.Gameplay);
        FollowTo(player, GameplayTutorialStepType.SwipeFirstWeapon);
        // The coins go after the first weapon has been bought, so the lesson of the battle button
        // can still be done.
        player.Battle.RunState.RunCurrency = 0;
        FollowTo(player, GameplayTutorialStepType.BattleButtonClick);
        player.Game.RunUntil(() => player.Battle.State == BattleState.Battle, 10);
        // The step must be the one just done. A later one would mean that the next lesson was
        // given up while the fight began.
        Assert.Equal(GameplayTutorialStepType.BattleButtonClick, StepOf(player));
        Assert.False(IsSeen(player.Game.Resolve<GameplayTutorialController>().CurrentFinger));
    }

    /// <summary>Puts the game where a player has been left.</summary>
    private static Player At(int levelIndex, GameplayTutorialStepType step)
    {
        // With two dollar signs, single braces are JSON and double ones insert a value. The step
        // is cast because the save holds it as a number.
        var player = new Player(("save.json", $$"""{ "Progress": { "CurrentLevelIndex": {{levelIndex}}, "TutorialStep": {{(int)step}} } }"""));
        player.WaitForScene(SceneNames.Gameplay);
        return player;
    }

    /// <summary>
    /// The saved step is the last one done, not the one the finger is showing: after NextWave the
    /// finger shows MergeTier2.
    /// </summary>
    private static GameplayTutorialStepType StepOf(Player player) => player.Game.Resolve<ProjectSaveState>().TutorialStep;

    private static void WaitForPrep(Player player)
    {
        // The state is still Prep just after the button is pressed, so waiting for Prep alone
        // would return before the wave has begun.
        player.Game.RunUntil(() => player.Battle.State == BattleState.Battle, 10);
        player.Game.RunUntil(() => player.Battle.State == BattleState.Prep, 120);
    }

    /// <summary>Looks at what the finger does, and does the same.</summary>
    private static void FollowTo(Player player, GameplayTutorialStepType step)
    {
        var tutorial = player.Game.Resolve<GameplayTutorialController>();
        // The finger of the step before may still be fading. Without this wait its movement would
        // be imitated a second time.
        player.Game.RunUntil(() => !IsSeen(tutorial.CurrentFinger), 5);
        player.Game.RunUntil(() => IsSeen(tutorial.CurrentFinger), 40);
        // Both places start out equal, and the loop moves the end along for as long as the finger
        // is seen, at most 150 frames. A finger that stays where it is thus gives a distance near
        // zero.
        var (start, end) = (PlaceOf(), PlaceOf());
        for (var frame = 0; frame < 150 && IsSeen(tutorial.CurrentFinger); frame++)
        {
            end = PlaceOf();
            player.Game.Step();
        }

        // More than 50 pixels count as a drag: a finger that goes from (100, 300) to (400, 300)
        // covers 300 and is dragged after, while one that sways by 10 is answered with a press at
        // its start.
        if (Vector2.Distance(start, end) > 50f) player.Game.Drag(start, end, 0.4);
        else
        {
            player.Game.Press(start);
            player.Game.Release();
        }

        player.Game.Step(5);
        Assert.Equal(step, StepOf(player));

        // Turns the finger's place in the world into screen pixels and drops the depth. It may be
        // called only while there is a finger.
        Vector2 PlaceOf()
        {
            var place = player.Host.WorldCamera!.ToScreen(tutorial.CurrentFinger!.Transform.Position);
            return new Vector2(place.X, place.Y);
        }
    }

    /// <summary>
    /// A finger that has faded to 0.05 or less counts as gone, even if its object is still active.
    /// FollowTo relies on this to tell one finger from the next.
    /// </summary>
    private static bool IsSeen(Finger? finger) => finger.IsAlive() && finger.View!.ActiveInHierarchy && finger.CanvasGroup.Alpha > 0.05f;

    private static void Tap(Player player)
    {
        player.Game.Press(new Vector2(700f, 300f));
        player.Game.Release();
    }
}
