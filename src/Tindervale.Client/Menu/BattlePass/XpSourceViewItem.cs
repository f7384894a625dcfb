using Tindervale.Client.Core;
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
    private TextLabel _descriptionText = null!;
    private TextLabel _expirienceText = null!;

    public void Render(BattlePassXpSourceConfigEntry entry)
    {
        _preview.SetSprite(entry.icon);
        _expirienceText.Text = $"{entry.xpAmount} XP";
        _descriptionText.Object.Get<LocalizedText>()!.Term = GameLocalization.GetTermWithGroup(entry.LocalizationKey, "");
    }

    private static RectTransform Build()
    {
        var row = ListRow(
            Icon(null, 110f).Gives(out Image icon).With(out SizeImageAdapter preview, p => p._image = icon),
            PaperText(size: Letters.Counter).FromLeft().Gives(out TextLabel description),
            Text(size: Letters.Heading).Wide(220f).Gives(out TextLabel experience));
        return row.Tall(160f).With<XpSourceViewItem>(item => (item._preview, item._descriptionText, item._expirienceText) = (preview, description, experience));
    }
}
