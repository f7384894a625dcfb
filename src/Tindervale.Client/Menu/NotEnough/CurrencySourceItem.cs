/*
 * Builds and draws one row in the list of places where a currency can be earned: an icon beside a
 * caption. TemplateOf makes a template for a source type, and Build stores that type, the picture
 * and the caption in the row when it is created. Render then has to be called with the level that
 * opens the place, since it sets both the fading and the text.
 */
using Tindervale.Client.Core;
using Tindervale.Client.Menu.Shell;
using Tindervale.Client.UI.Widgets;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Objects;
using Tindervale.Engine.UI;
using static Tindervale.Client.UI.Widgets.Blocks;

namespace Tindervale.Client.Menu.NotEnough;

/// <summary>Where something can be earned.</summary>
public enum CurrencySourceType
{
    None = 0,
    Battle = 1,
    Chest = 2,
    Shop = 3,
    Dungeon = 4,
    Mine = 5,
    SpendEnergy = 6,
}

/// <summary>A row in the list of places where a currency can be earned.</summary>
public sealed class CurrencySourceItem : SceneComponentBase
{
    private CurrencySourceType _currencySourceType;
    private Image _picture = null!;
    private PlaceCaption _caption = null!;

    public CurrencySourceType SourceType => _currencySourceType;

    public static Template<CurrencySourceItem> TemplateOf(CurrencySourceType type) => new(type + "Source", () => Build(type).Object);

    /// <param name="levelToWin">The level that opens the place; 0 if it is open.</param>
    public void Render(int levelToWin)
    {
        _picture.Color = Color.White.WithAlpha(levelToWin > 0 ? 0.4f : 1f);
        // The enum member's name is part of the text key: SpendEnergy gives
        // "Camp/SOURCE_SPENDENERGY". Renaming a member therefore needs a matching change in the
        // texts.
        _caption.Render($"Camp/SOURCE_{SourceType.ToString().ToUpperInvariant()}", levelToWin);
    }

    private static RectTransform Build(CurrencySourceType type) =>
        ListRow(Icon(PictureOf(type), 132f).Gives(out Image picture), PlaceCaption.Build(out var caption))
        .Tall(190f).With<CurrencySourceItem>(item => (item._currencySourceType, item._picture, item._caption) = (type, picture, caption));

    /// <summary>
    /// None and SpendEnergy both get the energy icon, and so will a new member until it has a case
    /// here.
    /// </summary>
    private static string PictureOf(CurrencySourceType type) => type switch
    {
        CurrencySourceType.Battle => "icons/monster",
        CurrencySourceType.Chest => "menu/chest-wood",
        CurrencySourceType.Shop => "menu/tab-shop",
        CurrencySourceType.Dungeon => "icons/dungeons",
        CurrencySourceType.Mine => "icons/mine-instant",
        _ => "icons/currency-energy",
    };
}
