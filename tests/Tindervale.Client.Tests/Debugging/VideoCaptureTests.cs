/*
 * Checks that the tutorial finger stays out of sight for 480 frames once the battle UI is hidden.
 */
using Tindervale.Client.Hud;
using Tindervale.Client.Tests.Run.Loop;
using Tindervale.Client.UI.TutorialOverlay;
using Tindervale.Gameplay.Core.VideoCapture;
using Xunit;

namespace Tindervale.Client.Tests.Debugging;

public sealed class VideoCaptureTests
{
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void No_finger_points_at_the_hidden_speed_button(bool isFingerShownFirst)
    {
        using var player = Player.AtLevel(5);
        player.EnterBattle();
        player.Pack();
        player.Click("START");
        // With true, hiding has to remove a finger that is already up; with false, it has to keep
        // one from appearing later.
        if (isFingerShownFirst) player.Game.RunUntil(IsFingerSeen, 10);
        player.Game.Resolve<OstrelGamesChromakeySettings>().SetBattleUiVisible(false);
        for (var frame = 0; frame < 480; frame++)
        {
            player.Game.Step();
            Assert.False(IsFingerSeen());
        }

        bool IsFingerSeen()
        {
            // A finger counts as seen when its view is active and its alpha is above 0, so a fully
            // faded one passes.
            var fingers = new List<Finger>();
            player.Game.Find<GameplayTutorialHudView>()!.Object.FindAll(fingers, inactive: false);
            return fingers.Exists(static finger => finger is { View.ActiveSelf: true, CanvasGroup.Alpha: > 0f });
        }
    }
}
