/*
 * Lays out the bar as a progress fill along the top and a row that receives the reward items, and
 * puts both into the private fields that Render works with.
 */
using Tindervale.Client.UI.Widgets;
using Tindervale.Engine.UI;
using static Tindervale.Client.UI.Widgets.Blocks;
using static Tindervale.Engine.UI.Elements;

namespace Tindervale.Client.Menu.Camp;

public sealed partial class WaveRewardsBar
{
    /// <summary>Builds the bar, for a screen to nest. The screen adds both buttons.</summary>
    public static RectTransform Build(out WaveRewardsBar view)
    {
        var bar = Element("WaveRewards").Sized(1100f, 280f).On("ui/panel-dark").With(out view).Holds(
            Bar("gold", out view._progress).Along(Edge.Top, 44f, 92f, 70f),
            Row().Spaced(0f).Fill(new Padding(70f, 16f, 70f, 12f)).As(out view._parent));
        // Render creates one item per reward from this template.
        view._prefab = WaveRewardItem.Template;
        return bar;
    }
}
