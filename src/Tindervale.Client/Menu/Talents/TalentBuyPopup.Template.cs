using System.Numerics;
using Tindervale.Client.Core;
using Tindervale.Client.UI.Widgets;
using Tindervale.Engine.Objects;
using Tindervale.Engine.UI;
using static Tindervale.Client.UI.Widgets.Blocks;
using static Tindervale.Engine.UI.Elements;

namespace Tindervale.Client.Menu.Talents;

public sealed partial class TalentBuyPopup
{
    public static readonly Template<TalentBuyPopup> Template = new("TalentBuyPopup", () => Build().Object);

    private const float Width = 820f;
    private const float Height = 690f;

    /// <summary>The gap between the popup and the point that its tail points to.</summary>
    private const float Distance = 66f;

    /// <summary>Keeps the popup on the screen although the talent stands near its edge.</summary>
    private const float Shift = 100f;

    /// <summary>How far the tail can move from the middle of its edge before it meets a corner.</summary>
    private const float TailTravel = 0.5f * Height - 100f;

    /// <summary>Clears the hem and the chosen tab, which both reach into the tree.</summary>
    private const float Margin = 60f;

    private static RectTransform Build()
    {
        var popup = Element("TalentBuyPopup").At(Alignment.Center, 0f, 0f).With(out TalentBuyPopup view);
        PriceButton("soft").Fill().Gives(out PriceButton price).Gives(out view._buyButton).As(out var buy);
        view._priceButton = price;
        view._costText = price._priceTexts[0]!;
        view._sizeImageAdapter = price._priceIcons[0]!.Object.Add<SizeImageAdapter>(icon => icon._image = price._priceIcons[0]);
        popup.Holds(
            Column(
                PaperText(size: Letters.Heading).Gives(out view._titleText),
                PaperText(size: Letters.Counter).WrappedToFit().Gives(out view._descriptionText),
                Row(Icon("icons/flag", 64f), PaperText(size: Letters.Label).Gives(out view._requiredLevelText)).Spaced(12f),
                Element("Buy").Tall(170f).Holds(
                    Row(Icon("icons/check", 84f), PaperText("Common/CLAIMED", Letters.Counter)).Fill(),
                    Element("Glow").Fill(-34f).On("ui/glow-box").Colored(Palette.Gold).As(out var glow),
                    buy.Holds(Icon("icons/lock", 96f).At(Alignment.UpperRight, 96f, 96f, 24f, 24f).As(out var locked))))
                .At(Alignment.Center, Width, Height).Padded(new Padding(64f, 64f, 64f, 52f)).Spaced(18f).On("ui/bubble").As(out view._rootContainer).Holds(
                    Tail(Alignment.Left).As(out view._sideTail), Tail(Alignment.Top, Shift).As(out var top), Tail(Alignment.Bottom, Shift).As(out var bottom)));

        // Beside the talent, below it, or above it.
        (view._arrowsByDirection[Vector3.UnitX], view._offsetsContainerByDirection[Vector3.UnitX]) =
            (view._sideTail.Object, new Vector2(Distance + 0.5f * Width, 0f));
        (view._arrowsByDirection[Vector3.UnitY], view._offsetsContainerByDirection[Vector3.UnitY]) =
            (top.Object, new Vector2(-Shift, -Distance - 0.5f * Height));
        (view._arrowsByDirection[-Vector3.UnitY], view._offsetsContainerByDirection[-Vector3.UnitY]) =
            (bottom.Object, new Vector2(-Shift, Distance + 0.5f * Height));
        return popup.With(out view._buttonStateToggle, toggle => toggle._modeGameObjectToggles = [Mode(locked), Mode(null), Mode(glow)]);

        ModeGameObjectToggle Mode(RectTransform? shown) => popup.Object.Add<ModeGameObjectToggle>(mode => mode._enables = [shown?.Object]);
    }
}
