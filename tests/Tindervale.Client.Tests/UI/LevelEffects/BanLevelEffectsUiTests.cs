/*
 * Taps the icons of the effects banned in a level and reads the bubble that explains them. The
 * constructor shows the panel and renders the same effects for each test; Tap clicks by object
 * name and Said reads the result. One bubble serves all icons, so a tap can open it, change its
 * text or close it.
 */
using Tindervale.Client.Tests.UI.Widgets;
using Tindervale.Client.UI.LevelEffects;
using Tindervale.Engine.Core;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Core.Levels;
using Xunit;
using static Tindervale.Engine.UI.Elements;

namespace Tindervale.Client.Tests.UI.LevelEffects;

public sealed class BanLevelEffectsUiTests : IDisposable
{
    private static readonly IReadOnlyList<LevelEffectPresentationData> s_effects =
        LevelEffectPresentationData.Of([LevelEffectType.BlockPoison, LevelEffectType.None, LevelEffectType.BlockSlow]);

    private readonly InterfaceStage _stage = new();
    private readonly BanLevelEffectsUi _panel;

    public BanLevelEffectsUiTests()
    {
        _stage.Show(BanLevelEffectsUi.Build(out _panel).At(Alignment.Center, 300f, 90f));
        _panel.Render(s_effects);
        _stage.Host.Step();
    }

    /// <summary>What the open bubble says; nothing if there is none.</summary>
    private string Said => _panel.Object.Child("BubbleButton") is { ActiveSelf: true } bubble ? bubble.Find<TextLabel>()!.Text : "";

    public void Dispose()
    {
        // The time scale is static and one test stops it, so it is put back for whatever runs
        // next.
        Time.Scale = 1f;
        _stage.Dispose();
    }

    [Fact]
    public void A_tap_on_an_icon_explains_it_until_the_next_tap()
    {
        // The panel holds an icon for this effect too, but hides it because it is not among those
        // rendered.
        Assert.False(_panel.Object.Child("BlockElectrified")!.ActiveSelf);
        Tap("BlockSlow");
        Assert.StartsWith("Monsters cannot be slowed", Said);
        Tap("BlockPoison");
        Assert.StartsWith("Monsters cannot be poisoned", Said);
        Tap("BlockPoison");
        Assert.Equal("", Said);
        Tap("BlockSlow");
        Tap("BubbleButton");
        Assert.Equal("", Said);
        Tap("BlockSlow");
        // Rendering again closes an open bubble, even with the same effects.
        _panel.Render(s_effects);
        Assert.Equal("", Said);
    }

    [Fact]
    public void A_bubble_goes_by_itself_but_not_while_the_game_stands_still()
    {
        Tap("BlockSlow");
        Time.Scale = 0f;
        _stage.Host.Step(300);
        Assert.NotEqual("", Said);
        Tap("BlockSlow");
        Assert.Equal("", Said);
        Tap("BlockSlow");
        // Opening must be finished after the 15 steps of Tap even at time scale 0, or the bubble
        // would stay small while the game is paused.
        Assert.Equal(1f, _panel.Object.Child("BubbleButton")!.Transform.LocalScale.X);
        Time.Scale = 1f;
        // Time starts to count only now: the bubble is still there after 170 steps and gone after
        // 200.
        _stage.Host.Step(170);
        Assert.NotEqual("", Said);
        _stage.Host.Step(30);
        Assert.Equal("", Said);
    }

    private void Tap(string name)
    {
        // The extra steps let the bubble finish opening or closing before it is read.
        _stage.Host.Click(name);
        _stage.Host.Step(15);
    }
}
