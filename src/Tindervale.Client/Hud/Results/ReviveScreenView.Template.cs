using Tindervale.Client.UI.Widgets;
using Tindervale.Engine.Objects;
using Tindervale.Engine.UI;
using static Tindervale.Client.UI.Widgets.Blocks;

namespace Tindervale.Client.Hud.Results;

public sealed partial class ReviveScreenView
{
    public static readonly Template<ReviveScreenView> Template = new("ReviveScreenView", () => Build().Object);

    private static RectTransform Build() =>
        Popup("Revive", out ReviveScreenView view).Holds(
            Stack(
                Showpiece("menu/result-lose", Palette.Night),
                Banner("Common/REVIVE_TITLE").Gives(out view._reviveTitleText),
                Text("Common/REVIVE_TEXT", Letters.Counter).Wrapped().Gives(out view._reviveDescriptionText),
                Row(
                    OtherButton("Common/CANCEL").Gives(out view._reviveCancelButton),
                    AdButton("Common/AGREE").Gives(out view._reviveAgreeAdsButton))).Gives(out view._reviveContent));
}
