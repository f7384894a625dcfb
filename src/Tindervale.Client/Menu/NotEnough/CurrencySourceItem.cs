using Tindervale.Client.Core;
using Tindervale.Client.UI.Widgets;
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

    public CurrencySourceType SourceType => _currencySourceType;

    public static Template<CurrencySourceItem> TemplateOf(CurrencySourceType type) => new(type + "Source", () => Build(type).Object);

    private static RectTransform Build(CurrencySourceType type) =>
        ListRow(
            Icon(PictureOf(type), 132f),
            PaperText($"Camp/SOURCE_{type.ToString().ToUpperInvariant()}", Letters.Counter).Wrapped().FromLeft())
        .Tall(190f).With<CurrencySourceItem>(item => item._currencySourceType = type);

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
