/*
 * Presses the menu's ready-made window buttons, set up only through their fields, and compares
 * what is open afterwards. Press builds a button inside the shell, presses it, waits and removes
 * it; the Open property then gives the section and its popups as one line of text. The presses
 * within a test build on each other, so each expects the windows the previous ones left.
 */
using Tindervale.Client.Menu.Shell;
using Tindervale.Engine.Objects;
using Tindervale.Engine.UI;
using Xunit;
using static Tindervale.Engine.UI.Elements;

namespace Tindervale.Client.Tests.Menu.Shell;

public sealed class WindowButtonTests : IDisposable
{
    private readonly MenuStage _stage = new();

    /// <summary>
    /// The section comes first, then the popups in stack order, as in "MainMenu Quests Offer".
    /// </summary>
    private string Open =>
        string.Join(' ', _stage.Shell.ScreenService!.PopupStack.Select(popup => popup.Config.Id).Prepend(_stage.Router.CurrentSectionId));

    public void Dispose() => _stage.Dispose();

    [Fact]
    public void Buttons_open_and_close_without_code()
    {
        Press<OpenPopupButton>(button => button.popupId = "Quests");
        Press<OpenWindowButton>(button => button._id = "Offer");
        Assert.Equal("MainMenu Quests Offer", Open);
        // Quests is closed from beneath Offer. The same mode without an id, in the next press,
        // closes nothing.
        Press<CloseWindowButton>(button => (button.targetMode, button.windowId) = (CloseWindowButton.CloseTargetMode.SpecificWindow, "Quests"));
        Press<CloseWindowButton>(button => button.targetMode = CloseWindowButton.CloseTargetMode.SpecificWindow);
        Assert.Equal("MainMenu Offer", Open);
        // Without any settings the button closes the topmost popup.
        Press<CloseWindowButton>(static _ => { });
        Assert.Equal("MainMenu", Open);
        Press<RedirectButton>(button => (button.sectionId, button.popupAfterOpenId) = ("Shop", "Quests"));
        Assert.Equal("Shop Quests", Open);
        Press<OpenSectionButton>(button => button.sectionId = "Collection");
        Assert.Equal("Collection", Open);
        // Buttons without an id must leave everything as it is and must not throw.
        Press<OpenSectionButton>(static _ => { });
        Press<RedirectButton>(static _ => { });
        Press<OpenPopupButton>(static _ => { });
        Assert.Equal("Collection", Open);
    }

    [Fact]
    public void Outside_the_menu_a_button_opens_nothing()
    {
        var lost = Element("Lost").With(out Button button).With<OpenWindowButton>(open => open._id = "Quests").Object;
        // Placed directly in the scene, with no shell above it, unlike the buttons made by Press.
        Scenes.Active.Add(lost);
        button.Press();
        _stage.Game.Step(2);
        Assert.Equal("MainMenu", Open);
    }

    private void Press<T>(Action<T> configure) where T : WindowButton, new()
    {
        var element = Element("Button").With(out Button button).With(configure);
        // The button has to stand under the shell before it is pressed, since from outside it
        // opens nothing.
        element.SetParent(_stage.Shell.layerRoots.overlayRoot);
        button.Press();
        _stage.Game.Step(40);
        Lifetime.Destroy(element.Object);
    }
}
