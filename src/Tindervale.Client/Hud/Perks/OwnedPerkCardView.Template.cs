/*
 * Lays out one row of the owned perks list: pictures, then the description, then a count on a
 * badge. The plain perk icon and the weapon picture fill the same 150 by 150 square, so only one
 * may be active at a time, and ShowIcons sees to that. Build sets the view's widget fields, which
 * Bind relies on.
 */
using Tindervale.Client.UI.Widgets;
using Tindervale.Engine.Objects;
using Tindervale.Engine.UI;
using static Tindervale.Client.UI.Widgets.Blocks;
using static Tindervale.Engine.UI.Elements;

namespace Tindervale.Client.Hud.Perks;

public sealed partial class OwnedPerkCardView
{
    public static readonly Template<OwnedPerkCardView> Template = new("OwnedPerkCardView", () => Build().Object);

    private static RectTransform Build() =>
        Row().Padded(new Padding(40f, 28f, 40f, 20f)).On("ui/row").With(out OwnedPerkCardView view).Holds(
            Element("Pictures").Sized(150f, 150f).Holds(
                Icon(null).Fill().Gives(out view._perkIconImage),
                Element("Weapon").Fill().Gives(out view._weaponImageContainer).Holds(
                    Icon(null).Fill().Gives(out view._weaponIconImage),
                    Icon(null).At(Alignment.LowerRight, 84f, 84f, 14f, -10f).Gives(out view._weaponPerkIconImage))),
            PaperText(size: Letters.Label).Wrapped().FromLeft().Gives(out view._descriptionText),
            Element("Count").Sized(80f, 80f).On("ui/badge-blue").Holds(Text(size: Letters.Counter).Fill(14f).Gives(out view._selectionCountText)));
}
