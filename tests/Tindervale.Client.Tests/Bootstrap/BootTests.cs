using Tindervale.Client.Bootstrap;
using Tindervale.Engine.Hosting;
using Tindervale.Engine.Objects;
using Xunit;

namespace Tindervale.Client.Tests.Bootstrap;

public sealed class BootTests
{
    [Theory]
    [InlineData(0, GameplayScene.Name)]
    [InlineData(10, GameplayScene.Name)]
    [InlineData(11, MenuScene.Name)] // The save itself moves an interrupted lesson on.
    [InlineData(12, MenuScene.Name)]
    public void The_first_battles_come_before_the_menu(int tutorialStep, string firstScene)
    {
        using var game = new HeadlessHost(new TindervaleGame(), ("save.json", $$"""{ "Progress": { "TutorialStep": {{tutorialStep}} } }"""));
        game.RunUntil(static () => Scenes.Active != Scenes.Boot, 2);
        Assert.Equal(firstScene, Scenes.Active.Name);
        Assert.Single(game.Tracked, static e => e.Name == "application_loaded");
    }

    [Fact]
    public void Nothing_begins_before_the_clock_can_be_trusted()
    {
        using var game = new HeadlessHost(new TindervaleGame());
        game.AutomaticTime.IsOn = false;
        game.Step(30);
        Assert.Equal((Scenes.Boot, true), (Scenes.Active, game.AutomaticTime.Dialog is not null));
        game.AutomaticTime.IsOn = true;
        game.RunUntil(static () => Scenes.Active.Name == GameplayScene.Name, 2);
    }
}
