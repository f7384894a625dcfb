/*
 * Builds the dialog's object tree and stores its three buttons in the popup's fields as it goes.
 * The template's factory runs Build, and all three fields must be set before OnWake and ApplyArgs,
 * which use them without a null check.
 */
using Tindervale.Client.UI.Widgets;
using Tindervale.Engine.Objects;
using Tindervale.Engine.UI;
using static Tindervale.Client.UI.Widgets.Blocks;

namespace Tindervale.Client.UI.Ads;

public sealed partial class AdsTicketDialogPopup
{
    public static readonly Template<AdsTicketDialogPopup> Template = new("AdsTicketDialogPopup", () => Build().Object);

    private static RectTransform Build() =>
        Popup("AdsTicketDialog", out AdsTicketDialogPopup view).Holds(
            Panel(
                Ribbon("Common/AD_OR_TICKET", "violet"),
                CloseButton().Gives(out view._closeButton),
                Icon("icons/currency-ads_ticket", 300f),
                PaperText("Common/AD_OR_TICKET_TEXT", Letters.Counter).Wrapped(),
                Row(
                    AdButton("Common/WATCH").Gives(out view._adsButton),
                    MainButton("Common/USE_TICKET", "icons/currency-ads_ticket").Gives(out view._ticketButton))));
}
