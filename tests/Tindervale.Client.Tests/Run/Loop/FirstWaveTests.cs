using System.Numerics;
using Tindervale.Client.Core;
using Tindervale.Engine.Drawing;
using Tindervale.Gameplay.Battle;
using Tindervale.Gameplay.Core;
using Xunit;

namespace Tindervale.Client.Tests.Run.Loop;

public sealed class FirstWaveTests
{
    /// <summary>
    /// Leaves the three places in "first-wave.txt" beside the tests. The script .ci/run repeats the moves in the real window, and
    /// so follows any change of the layout.
    /// </summary>
    [Fact]
    public void One_drag_and_one_click_win_the_first_wave()
    {
        using var player = new Player();
        player.WaitForScene(SceneNames.Gameplay);
        var card = Player.Seen(player.Strip.TryGetItemView(1)!.visualRoot!);
        var cell = player.Seen(new GridCoord(3, 3));
        var start = player.Game.PlaceOf("StartBattleButton");

        player.Game.Drag(card, cell, 0.4);
        player.Game.Step(60);
        Assert.Single(player.Backpack.Placements);
        player.Game.Press(start);
        player.Game.Release();
        player.Game.RunUntil(() => player.Battle is { State: BattleState.Prep, RunState.CurrentWave: 2 }, 120);

        File.WriteAllLines(Path.Combine(AppContext.BaseDirectory, "first-wave.txt"), [Line("card", card), Line("cell", cell), Line("start", start)]);
    }

    /// <summary>In thousandths of the window, from its upper left corner.</summary>
    private static string Line(string name, Vector2 place) => $"{name} {1000 * place.X / Screen.Width:F0} {1000 - 1000 * place.Y / Screen.Height:F0}";
}
