/*
 * Drives the debug menu with a pointer in a headless game: the secret gesture that brings it up,
 * the open panel that takes the pointer from the game, and the widget that remains when the panel
 * is hidden. Places come in two systems: Corner and PlaceOf give screen points, whose y grows
 * upward, and GuiPointer converts GUI points, whose y grows downward. Frames are stepped between
 * actions so that the game and the menu can take them in.
 */
using System.Numerics;
using Tindervale.Client.Bootstrap;
using Tindervale.Client.Core;
using Tindervale.Client.Debugging.Menu;
using Tindervale.Client.Tests.Run.Loop;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Hosting;
using Tindervale.Engine.Objects;
using Tindervale.Gameplay.Core.Input;
using Xunit;

namespace Tindervale.Client.Tests.Debugging.Menu;

public sealed class DebugMenuHostTests
{
    /// <summary>
    /// With this progress the game comes up in the menu scene, which StartMenu waits for.
    /// </summary>
    private static readonly (string, string) s_menuSave = ("save.json", """{ "Progress": { "TutorialStep": 13, "CurrentLevelIndex": 5 } }""");

    /// <summary>
    /// The upper right corner, ten units inward.
    /// </summary>
    private static Vector2 Corner => new(Screen.Width - 10f, Screen.Height - 10f);

    [Fact]
    public void Players_get_no_menu_but_a_long_gesture_opens_it()
    {
        using var game = StartMenu();
        var menu = game.Resolve<DebugMenuService>();
        Assert.False(menu.IsEnabled);

        Tap(game, Corner, DebugSecretGesture.TapCount);
        game.Step(60);
        Hold(game, Corner, DebugSecretGesture.HoldSeconds + 0.5f); // Too late: that was a new run of taps.
        Assert.False(menu.IsEnabled);

        game.Step(60);
        // These taps, the last one in the corner and the press of the hold add up to TapCount, so
        // only the tap elsewhere can make this attempt fail.
        Tap(game, Corner, DebugSecretGesture.TapCount - 2);
        Tap(game, new Vector2(700f, 2200f), 1);
        Tap(game, Corner, 1);
        Hold(game, Corner, DebugSecretGesture.HoldSeconds + 0.5f); // The tap elsewhere ended the run.
        Assert.False(menu.IsEnabled);

        game.Step(60);
        // The press that begins the hold counts as the last tap, hence one short tap fewer.
        Tap(game, Corner, DebugSecretGesture.TapCount - 1);
        Hold(game, Corner, DebugSecretGesture.HoldSeconds + 0.5f);
        Assert.True(menu.IsVisible);
        game.SavePng("debug-menu.png");
    }

    [Fact]
    public void The_open_panel_keeps_the_pointer_from_the_game()
    {
        using var game = StartMenu();
        var menu = game.Resolve<DebugMenuService>();
        menu.EnableAndShow();
        game.Step(2);
        Assert.True(game.Resolve<DebugPointerInputBlocker>().IsBlocked);
        // Click throws when the pointer can't reach the button, which is the proof that the panel
        // holds it back.
        Assert.Throws<InvalidOperationException>(() => game.Click("PlayButton"));
    }

    [Fact]
    public void The_widget_opens_by_a_click_and_moves_by_a_drag()
    {
        using var game = StartMenu();
        var menu = game.Resolve<DebugMenuService>();
        var state = game.Resolve<DebugMenuState>();
        menu.EnableAndShow();
        menu.SetVisible(false);
        game.Step(2);
        game.SavePng("debug-widget.png");

        // Moves by (200, 300). The widget ends at (200, 430), so it began at (0, 130) and was
        // gripped at (20, 10) within it. The drag must not count as a click, or the panel would
        // open.
        game.Drag(GuiPointer.Place(20f, 140f), GuiPointer.Place(220f, 440f), 0.3);
        game.Step(2);
        Assert.False(menu.IsVisible);
        Assert.Equal(200f, state.WidgetRect.X, 0.5f);
        Assert.Equal(430f, state.WidgetRect.Y, 0.5f);

        game.ClickGui(220f, 440f);
        Assert.True(menu.IsVisible);
        game.ClickGui(50f, 24f); // Close
        Assert.False(menu.IsVisible);
        Assert.True(menu.IsEnabled);

        game.ClickGui(220f, 440f);
        game.ClickGui(336f, 22f); // X
        // The X switches the whole menu off, widget included, while Close above left it enabled.
        Assert.False(menu.IsEnabled);
        Assert.False(game.Resolve<DebugPointerInputBlocker>().IsBlocked);
    }

    [Fact]
    public void A_click_on_the_widget_does_not_press_the_button_below_it()
    {
        using var player = Player.AtLevel(5);
        player.WaitForScene(SceneNames.Menu);
        // An offer could otherwise lie over the play button.
        player.RefuseOffers();
        var (game, menu) = (player.Game, player.Game.Resolve<DebugMenuService>());
        menu.EnableAndShow();
        menu.SetVisible(false);
        game.Step(2);
        // Puts the widget right over the play button, so that the same press could reach both.
        game.Drag(GuiPointer.Place(25f, 145f), game.PlaceOf("PlayButton"), 0.3);
        game.Step(2);

        game.Press(game.PlaceOf("PlayButton"));
        game.Release();
        game.Step(120);
        Assert.Equal((true, SceneNames.Menu), (menu.IsVisible, Scenes.Active.Name));

        // With the widget gone, the same button must start the game. This shows that the widget,
        // and not a dead button, kept the scene from changing before.
        menu.HideUntilGesture();
        game.Step();
        game.Click("PlayButton");
        player.WaitForScene(SceneNames.Gameplay);
    }

    private static HeadlessHost StartMenu()
    {
        var game = new HeadlessHost(new TindervaleGame(), s_menuSave);
        game.RunUntil(static () => Scenes.Active.Name == SceneNames.Menu, 5);
        game.Step(60);
        return game;
    }

    /// <summary>
    /// A tap takes 6 frames, 2 down and 4 up, which keeps the taps in one run; the pauses of 60
    /// frames in the tests end it.
    /// </summary>
    private static void Tap(HeadlessHost game, Vector2 place, int count)
    {
        for (var i = 0; i < count; i++)
        {
            game.Press(place);
            game.Step(2);
            game.Release();
            game.Step(4);
        }
    }

    /// <summary>
    /// The cast drops a part of a frame, so callers ask for half a second more than the gesture
    /// needs.
    /// </summary>
    private static void Hold(HeadlessHost game, Vector2 place, float seconds)
    {
        game.Press(place);
        game.Step((int)(seconds / HeadlessHost.UsualFrame));
        game.Release();
    }
}
