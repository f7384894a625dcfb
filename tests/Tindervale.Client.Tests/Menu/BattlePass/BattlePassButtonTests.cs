/*
 * Tests when the camp's button for the battle pass appears and opens: hidden with no level won,
 * locked with a hint at 4, open at 5. It builds the button alone on an interface stage, renders it
 * with a number of completed levels and collects the windows it asks for.
 */
using Autofac;
using Tindervale.Client.Menu.BattlePass;
using Tindervale.Client.Menu.Camp;
using Tindervale.Client.Tests.UI.Widgets;
using Tindervale.Engine.Objects;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Meta.BattlePass;
using Xunit;

namespace Tindervale.Client.Tests.Menu.BattlePass;

public sealed class BattlePassButtonTests
{
    [Theory]
    [InlineData(0, false, false, "")]
    [InlineData(4, true, false, "Win level 5")]
    [InlineData(5, true, true, "Battle pass")]
    public void The_way_to_the_pass_opens_with_the_levels_won(int completedLevels, bool isShown, bool isOpen, string caption)
    {
        using var stage = new InterfaceStage(static services => services.RegisterInstance(new BattlePassConfigSO()));
        var button = stage.Show(new Template<BattlePassButton>("Pass", () => CampButton.Build<BattlePassButton>("icons/pass", out _).Object));
        var windows = new List<string>();
        button.WindowOpenRequested += windows.Add;
        stage.Host.Step();
        // Rewards are waiting in all the cases, so the marker shows that a locked button keeps
        // quiet about them.
        button.Render(completedLevels, hasClaimableRewards: true);

        Assert.Equal((isShown, isOpen, isOpen), (button.Object.ActiveSelf, button.IsOpen, button.GreenMarker.ActiveSelf));
        if (isShown) Assert.Equal(caption, button.Object.Find<TextLabel>()!.Text);
        // Pressed even when hidden or locked, since such a press must not ask for a window.
        button.Button.Press();
        Assert.Equal(isOpen ? ["BattlePass"] : [], windows);
    }
}
