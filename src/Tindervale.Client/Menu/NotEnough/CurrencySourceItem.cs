using Tindervale.Client.Core;
using Tindervale.Client.Core.Localization;
using Tindervale.Client.UI.Widgets;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Objects;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Core.Localization;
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
    private LocalizedText _openingText = null!;

    public CurrencySourceType SourceType => _currencySourceType;

    public static Template<CurrencySourceItem> TemplateOf(CurrencySourceType type) => new(type + "Source", () => Build(type).Object);

    /// <summary>Shows that the player cannot go there before he has won a level.</summary>
    public void ShowClosed(int levelToWin)
    {
        _picture.Color = Color.White.WithAlpha(0.4f);
        _openingText.SetText(LocalizationKeys.Common.COMPLETE_LEVEL0, levelToWin);
        _openingText.Object.Transform.Parent!.Object.SetActive(true);
    }

    protected override void ValidateDependencies()
    {
        RequireAssigned(_picture, nameof(_picture));
        RequireAssigned(_openingText, nameof(_openingText));
    }

    private static RectTransform Build(CurrencySourceType type) =>
        ListRow(
            Icon(PictureOf(type), 132f).Gives(out Image picture),
            Column(
                PaperText($"Camp/SOURCE_{type.ToString().ToUpperInvariant()}", Letters.Counter).Wrapped().FromLeft(),
                Row(Icon("icons/lock", 52f), PaperText().FromLeft().Gives(out LocalizedText opening)).Spaced(10f).Aligned(Alignment.Left).Off())
            .Spaced(4f).Aligned(Alignment.Left))
        .Tall(190f).With<CurrencySourceItem>(item =>
            (item._currencySourceType, item._picture, item._openingText) = (type, picture, opening));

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
