/*
 * Builds the widget tree of the revive popup and stores the widgets that the view's logic needs in
 * its private fields.
 */
using Tindervale.Client.UI.Widgets;
using Tindervale.Engine.Objects;
using Tindervale.Engine.UI;
using static Tindervale.Client.UI.Widgets.Blocks;
using static Tindervale.Engine.UI.Elements;

namespace Tindervale.Client.Hud.Results;

public sealed partial class ReviveScreenView
{
    public static readonly Template<ReviveScreenView> Template = new("ReviveScreenView", () => Build().Object);

    /// <summary>
    /// Popup runs first and yields the view, so the nested Gives calls can fill its fields. The
    /// whole panel becomes _reviveContent, so switching that off hides title, picture, text and
    /// buttons together.
    /// </summary>
    private static RectTransform Build() =>
        Popup("Revive", out ReviveScreenView view).Holds(
            Panel(
                Ribbon("Common/REVIVE_TITLE"),
                Framed(
                    Element("Night").Fill().With<Image>(image => image.Color = Palette.Lining),
                    Showpiece("menu/result-lose", Palette.Night).At(Alignment.Center, 560f, 470f)).Tall(560f),
                PaperText("Common/REVIVE_TEXT", Letters.Counter).Wrapped(),
                Row(
                    QuietButton("Common/CANCEL").Gives(out view._reviveCancelButton),
                    AdButton("Common/AGREE").Gives(out view._reviveAgreeAdsButton))).Gives(out view._reviveContent));
}
