/*
 * Builds the window that lists the owned perks: a backdrop that catches clicks, and a panel with
 * the summary, the list and the upgrade button. Build stores the widgets in the view's fields, and
 * BindButtons later ties the backdrop and the close button to the same handler. RebuildCards sets
 * the list's height from the number of cards: 3 cards give 666, and 7 or more give 1443.
 */
using Tindervale.Client.UI.Ads;
using Tindervale.Client.UI.Widgets;
using Tindervale.Engine.Objects;
using Tindervale.Engine.UI;
using static Tindervale.Client.UI.Widgets.Blocks;
using static Tindervale.Engine.UI.Elements;

namespace Tindervale.Client.Hud.Perks;

public sealed partial class OwnedPerksScreenView
{
    public static readonly Template<OwnedPerksScreenView> Template = new("OwnedPerksScreenView", () => Build().Object);

    private static RectTransform Build() =>
        Popup("OwnedPerks", out OwnedPerksScreenView view).Holds(
            Element("Content").Fill().Gives(out view._contentRoot).Holds(
                Element("Backdrop").Fill().CatchesPointer().With(out view._backdropButton),
                Panel(
                    Ribbon("Common/OWNED_PERKS", "violet"),
                    CloseButton().Gives(out view._closeButton),
                    PaperText(size: Letters.Heading).Gives(out view._summaryText),
                    PaperText("Common/OWNED_PERKS_EMPTY", Letters.Counter).Wrapped().Gives(out view._emptyHint),
                    Scroll(0f, Column().Gives(out view._cardsRoot)).As(out view._list),
                    AdButton<CapAdsButton>("Common/UPGRADE_X_0").Gives(out view._upgradeAdsButton).Gives(out view._upgradeText))));
}
