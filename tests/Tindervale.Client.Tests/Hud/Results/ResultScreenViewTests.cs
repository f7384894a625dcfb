/*
 * Checks which buttons and caption the result window shows for a win, a lost run and a lost
 * dungeon run, with and without rewards. The single test opens the window on an interface stage,
 * applies the same arguments again, and then reads the screen by object name.
 */
using Tindervale.Client.Hud.Results;
using Tindervale.Client.Tests.UI.Widgets;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Meta.Rewards;
using Xunit;

namespace Tindervale.Client.Tests.Hud.Results;

public sealed class ResultScreenViewTests : IDisposable
{
    private static readonly string[] s_buttons = ["ClaimButton", "ClaimX2Button", "HomeBaseButton", "AdsClaimButton"];

    private readonly InterfaceStage _stage = new();

    public void Dispose() => _stage.Dispose();

    [Theory]
    [InlineData(true, false, 0, "ClaimButton ClaimX2Button", "")]
    [InlineData(false, false, 2, "ClaimButton ClaimX2Button", "Rewards")]
    [InlineData(false, true, 2, "HomeBaseButton AdsClaimButton", "You can still get")]
    [InlineData(false, true, 0, "HomeBaseButton", "")]
    public void The_end_of_the_run_decides_what_can_be_taken(bool isWin, bool isDungeonRun, int rewards, string buttons, string caption)
    {
        var given = Enumerable.Range(1, rewards).Select(i => new Reward(RewardKind.Currency, "soft", i)).ToArray();
        var args = new ResultWindowArgs(isWin, isDungeonRun, 7, 10, given, hasAdSkipTicket: false);
        var window = _stage.Open(ResultScreenView.Template, args);
        var asked = 0;
        window.HomeRequested += () => asked++;
        // Arguments are applied a second time with the handler already attached, so the count of 1
        // below also shows that a refresh doesn't double a click.
        window.ApplyArgs(args);
        _stage.Host.Step();

        // Names come out in the order of s_buttons, not of the screen, so the expected strings
        // must follow that order.
        Assert.Equal(buttons, string.Join(' ', s_buttons.Where(name => _stage.Host.Find<Button>(name) is not null)));
        if (caption.Length > 0) Assert.Equal(caption, _stage.Host.Text("RewardText"));
        if (!isWin) Assert.Equal("Waves beaten: 7/10", _stage.Host.Text("LoseTextParamsManager"));
        if (buttons.StartsWith('H')) _stage.Host.Click("HomeBaseButton");
        Assert.Equal(buttons.StartsWith('H') ? 1 : 0, asked);
    }
}
