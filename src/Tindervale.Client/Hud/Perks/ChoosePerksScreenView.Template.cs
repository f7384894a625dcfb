/*
 * Builds the scene tree of the window in which the player picks a perk, and the animator that
 * fades it out. Build fills the view's private fields through out arguments while the tree is put
 * together, and Template wraps it as a factory. Frame holds the title, buttons and hint, while
 * Cards is its sibling, so fading Frame leaves the cards in sight. HandleCardClicked fires
 * HideTrigger, and RebuildCards fills Cards.
 */
using Tindervale.Client.UI.TutorialOverlay;
using Tindervale.Client.UI.Widgets;
using Tindervale.Engine.Motion;
using Tindervale.Engine.Objects;
using Tindervale.Engine.UI;
using static Tindervale.Client.UI.Widgets.Blocks;
using static Tindervale.Engine.UI.Elements;

namespace Tindervale.Client.Hud.Perks;

public sealed partial class ChoosePerksScreenView
{
    public static readonly Template<ChoosePerksScreenView> Template = new("ChoosePerksScreenView", () => Build().Object);

    private static RectTransform Build()
    {
        // The animator is attached last because Movements needs view._frame, which is set only
        // once the inner elements have been built.
        var window = Popup("ChoosePerks", out ChoosePerksScreenView view).Holds(
            Element("Content").Fill().Gives(out view._contentRoot).Holds(
                Element("Frame").Fill().With(out view._frame).Holds(
                    Banner("Common/CHOOSE_PERK", "gold").At(Alignment.Center, 1080f, 176f, 0f, 400f).Gives(out view._titleText),
                    Row(
                        OtherButton("Common/REROLL").Gives(out view._freeRerollButton).Off(),
                        CapAdButton("Common/REROLL").Gives(out view._rerollButton),
                        CapAdButton("Common/CLAIM_ALL", "Common/CLAIM_ALL").Gives(out view._claimAllButton))
                        .At(Alignment.Center, 1180f, 170f, 0f, -610f),
                    Element("Hint").At(Alignment.Center, 0f, 0f, 0f, -880f).Gives(out view._firstPerkChoiceHintRoot).Off()
                        .Holds(TutorialTemplates.TextBubble(out view._firstPerkChoiceHintBubble))),
                Element("Cards").Fill().As(out view._cardsRoot)))
        .With(out view._animator, animator => (animator.Controller, animator.Unscaled) = (Movements(view._frame), true));
        // Replaces the field's starting 560, so LayOutCards makes each card 420 by 680.
        view._cardHeight = 680f;
        return window;
    }

    /// <summary>Only the chosen card is still seen when the window goes.</summary>
    private static AnimatorController Movements(CanvasGroup frame) =>
        new AnimatorController().Trigger(HideTrigger).Layer("Base", layer => layer
            .State("Shown")
            .State("Hide", new Clip(0.2f).Fade(frame, new Curve((0f, 1f), (1f, 0f))))
            .Go("Shown", "Hide", p => p.Trigger(HideTrigger)));
}
