using Tindervale.Client.UI.Widgets;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Objects;
using Tindervale.Engine.UI;
using static Tindervale.Client.UI.Widgets.Blocks;
using static Tindervale.Engine.UI.Elements;

namespace Tindervale.Client.Menu.Talents;

public sealed partial class TalentWindow
{
    public static readonly Template<TalentWindow> Template = new("TalentWindow", () => Build().Object);

    private static RectTransform Build()
    {
        var section = Section("Talents", out TalentWindow view, out var contents).With<TalentPresenterBinding>();
        contents.Holds(
            Element("Tree").Fill().With<RectMask>().With<Image>(image => image.Color = Color.Clear).Holds(
                Seam().At(Alignment.Center, 1440f, 12f).With(out view._maxBoughtLine).Holds(Icon("icons/flag").At(Alignment.Left, 90f, 90f, 22f, 30f)),
                Element("Lines").Along(Edge.Top, 0f).As(out var lines))
                .With<ScrollView>(scroll => (scroll.Content, scroll.Vertical) = (lines, true))
                .With(out view._scroller),
            Hem(),
            RoundButton("icons/arrow-down").At(Alignment.LowerRight, 160f, 172f, -36f, 40f)
                .Gives(out view._comeBackContainer).Gives(out view._comeBackButton));
        return section;
    }
}
