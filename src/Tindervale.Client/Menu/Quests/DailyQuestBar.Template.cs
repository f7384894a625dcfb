/*
 * Lays out the energy bar and fills the view's private fields while the elements are created.
 */
using System.Numerics;
using Tindervale.Client.UI.Widgets;
using Tindervale.Engine.UI;
using static Tindervale.Client.UI.Widgets.Blocks;
using static Tindervale.Engine.UI.Elements;

namespace Tindervale.Client.Menu.Quests;

public sealed partial class DailyQuestBar
{
    /// <summary>
    /// The length of a full bar, given both to the fill's element and to the progress bar. The
    /// frame is 16 wider and the rewards' area is inset by 8 on either side, which leaves 960
    /// again, so a reward placed at half of that area meets the fill's edge at half progress.
    /// </summary>
    private const float BarWidth = 960f;

    /// <summary>Builds the bar, for a screen to nest.</summary>
    public static RectTransform Build(out DailyQuestBar view) =>
        Element("EnergyQuest").Sized(1180f, 220f).With(out view, v => v._prefab = DailyQuestItem.GiftTemplate).Holds(
            Element("Bar").At(Alignment.Center, BarWidth + 16f, 64f, 36f).On("ui/bar").Holds(
                Element("Fill").At(Alignment.Left, BarWidth, 48f, 8f).On("ui/bar-fill-teal").With(out view._progressBar, bar => bar._fullSize = BarWidth),
                Element("Rewards").Fill(new Padding(8f, 0f, 8f, 0f)).As(out view._parent)),
            Icon("icons/currency-energy").At(Alignment.Left, 136f, 136f, 36f),
            Text(size: Letters.Small).At(Alignment.Left, 200f, 48f, -8f, 88f).Gives(out view._lastTimeText));
}
