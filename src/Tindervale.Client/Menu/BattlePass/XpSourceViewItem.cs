using Tindervale.Client.Common;
using Tindervale.Client.Interface;
using Tindervale.Engine.Objects;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.BattlePass;
using Tindervale.Gameplay.Localization;
using static Tindervale.Client.Interface.Blocks;

namespace Tindervale.Client.BattlePass;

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
