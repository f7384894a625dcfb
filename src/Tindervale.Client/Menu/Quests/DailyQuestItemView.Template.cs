using Tindervale.Client.UI.Widgets;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Objects;
using Tindervale.Engine.UI;
using static Tindervale.Client.UI.Widgets.Blocks;
using static Tindervale.Engine.UI.Elements;

namespace Tindervale.Client.Menu.Quests;

public sealed partial class DailyQuestItemView
{
    public static readonly Template<DailyQuestItemView> Template = new("DailyQuestItemView", () => Build().Object);

    // The list's edge cuts through a card, which hints that there are more.
    private const float Height = 228f;

    private static RectTransform Build() =>
        Element("Quest").Tall(Height).With(out DailyQuestItemView view).Holds(
            Card("ui/row-ready", "ui/row-done", "green", ClaimButton(), ClaimButton().Gives(out view.claimedActionButton))
                .Gives(out view.claimableView),
            Card("ui/row", "ui/row", "violet", OtherButton(), FilmButton().Gives(out view.rewardedAdButton))
                .Gives(out view.inProgressView));

    /// <summary>An ad button without a caption, so that its film icon is centred.</summary>
    private static RectTransform FilmButton()
    {
        var button = AdButton().Gives(out TextLabel words);
        words.Object.SetActive(false);
        return button;
    }

    /// <summary>The points at the left, then the quest and how far it is, and at the right one of two buttons.</summary>
    private static RectTransform Card(string look, string usualLook, string color, RectTransform action, RectTransform otherAction)
    {
        var card = Element("Card").Fill().On(look).With(out DailyQuestCardTemplateView view).Gives(out view.backgroundImage);
        (view.defaultBackground, view.claimedBackground) = (SpriteStore.Find(look)!, SpriteStore.Find(usualLook)!);
        return card.Holds(
            Row(
                Icon("icons/reward-ActivityPoints", 132f).Holds(Text(size: Letters.Heading).Fill().Gives(out view.activityPointsText)),
                Column(
                    PaperText().WrappedToFit().Tall(100f).Gives(out view.titleText),
                    Bar(color, out view.progressFill).Holds(Text().Fill().Gives(out view.progressText))).Spaced(12f),
                Element("Actions").Sized(270f, 136f).Holds(action.Fill().Gives(out view.actionButton), otherAction.Fill()))
            .Fill(new Padding(30f, 36f, 30f, 20f)));
    }
}
