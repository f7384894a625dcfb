using Tindervale.Client.Core;
using Tindervale.Client.Menu.Shell;
using Tindervale.Client.UI.Widgets;
using Tindervale.Engine.Objects;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Core.Localization;
using Tindervale.Gameplay.Meta.BattlePass;
using static Tindervale.Client.UI.Widgets.Blocks;

namespace Tindervale.Client.Menu.BattlePass;

/// <summary>One source of experience.</summary>
public sealed class XpSourceViewItem : SceneComponentBase
{
    public static readonly Template<XpSourceViewItem> Template = new("XpSourceViewItem", () => Build().Object);

    private SizeImageAdapter _preview = null!;
    private PlaceCaption _caption = null!;
    private TextLabel _expirienceText = null!;

    /// <param name="entry">What earns how much.</param>
    /// <param name="levelToWin">The level that opens the source; 0 if it is open.</param>
    public void Render(BattlePassXpSourceConfigEntry entry, int levelToWin)
    {
        _preview.SetSprite(entry.icon);
        _expirienceText.Text = $"{entry.xpAmount} XP";
        _caption.Render(GameLocalization.GetTermWithGroup(entry.LocalizationKey, ""), levelToWin);
    }

    private static RectTransform Build()
    {
        var row = ListRow(
            Icon(null, 110f).Gives(out Image icon).With(out SizeImageAdapter preview, p => p._image = icon),
            PlaceCaption.Build(out var caption),
            Text(size: Letters.Heading).Wide(220f).Gives(out TextLabel experience));
        return row.Tall(160f).With<XpSourceViewItem>(item => (item._preview, item._caption, item._expirienceText) = (preview, caption, experience));
    }
}
