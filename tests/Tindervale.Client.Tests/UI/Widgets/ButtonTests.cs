/*
 * Tests the look and behaviour of the main button and the price button. The first test presses,
 * holds and releases a button through the host and compares sprite, scale and content position
 * after a number of steps, then does the same for a disabled button. The second sets prices
 * straight on a price button and reads its labels and the marker that its toggle switches.
 */
using Tindervale.Client.UI.Widgets;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Services.Audio;
using Xunit;
using static Tindervale.Client.UI.Widgets.Blocks;

namespace Tindervale.Client.Tests.UI.Widgets;

public sealed class ButtonTests : IDisposable
{
    private readonly InterfaceStage _stage = new();
    private Button _playButton = null!;

    public void Dispose() => _stage.Dispose();

    [Fact]
    public void A_button_gives_way_to_the_finger_and_comes_back()
    {
        _stage.Show(Stack(MainButton("Common/GO").Gives(out this._playButton).Gives(out UITextButtonView view)));
        var clicks = 0;
        _playButton.Clicked += () => clicks++;
        _stage.Host.Step();
        Assert.Equal("Go", _stage.Host.Text("PlayButton"));
        // Taken before the press, so that the shift can be measured against it and the return
        // checked exactly.
        var contentPlace = view.ContentRoot.AnchoredPosition;

        _stage.Host.Press(_stage.Host.PlaceOf("PlayButton"));
        // Six steps are enough to reach the pressed pose, which is a scale of 0.94 with the
        // content 10 lower. The way back gets 15.
        _stage.Host.Step(6);
        Assert.Equal("ui/button-primary-pressed", view.BackgroundImage.Sprite!.Path);
        Assert.Equal((0.94f, -10f), (_playButton.Transform.LocalScale.X, view.ContentRoot.AnchoredPosition.Y - contentPlace.Y));

        _stage.Host.Release();
        _stage.Host.Step(15);
        Assert.Equal("ui/button-primary", view.BackgroundImage.Sprite!.Path);
        Assert.Equal((1f, contentPlace), (_playButton.Transform.LocalScale.X, view.ContentRoot.AnchoredPosition));
        Assert.Equal(1, clicks);
        // Press and release together make one click and one sound.
        Assert.Equal([ESound.UX_CommonBtn], _stage.Sounds);

        _playButton.Interactable = false;
        // A click on the disabled button must change nothing: the count stays at 1 from before.
        _stage.Host.Click("PlayButton");
        Assert.Equal(("ui/button-disabled", 1), (view.BackgroundImage.Sprite!.Path, clicks));
        _playButton.Interactable = true;
        _stage.Host.Step();
        Assert.Equal("ui/button-primary", view.BackgroundImage.Sprite!.Path);
    }

    [Theory]
    [InlineData(true, true, true)]
    [InlineData(true, false, false)]
    public void Prices_show_whether_they_can_be_paid(bool canPayFirst, bool canPaySecond, bool isActive)
    {
        // The marker is tied to the active side of the toggle and nothing to the other side, so
        // its visibility tells the mode.
        Blocks.PriceButton("soft", "hard", "energy").Gives(out PriceButton prices)
            .Toggles(Marker().As(out var marker), null).Gives(out prices._inactiveToggle);
        // Two prices for three labels: the third label has to be hidden. The button is active only
        // if both can be paid, so true and false together leave the marker off.
        prices.SetPrices([new PriceButton.PriceState(10, canPayFirst), new PriceButton.PriceState(5, canPaySecond)]);
        Assert.Equal(isActive, marker.Object.ActiveSelf);
        Assert.Equal([true, true, false], prices._priceTexts.Select(label => label!.Object.ActiveSelf));
        Assert.Equal(("5", canPaySecond), (prices._priceTexts[1]!.Text, prices._priceTexts[1]!.Color == Engine.Drawing.Color.White));
        // Without prices there is nothing that cannot be paid, so the marker comes back even after
        // the case that had hidden it.
        prices.SetPrices(null);
        Assert.True(marker.Object.ActiveSelf);
    }
}
