/*
 * Builds the reward summary popup in code and stores its parts in the view's fields: chest and
 * banner, reward panel, claim button, the card for new weapons and the sparks. Build creates the
 * elements and passes those that move to Movements, which sets up the animator's states and
 * triggers. The view fires these triggers by the same constants. The card's flight to its slot is
 * not among the clips, since its end depends on the layout; the view tweens it.
 */
using System.Numerics;
using Tindervale.Client.UI.Widgets;
using Tindervale.Engine.Motion;
using Tindervale.Engine.Objects;
using Tindervale.Engine.UI;
using static Tindervale.Client.UI.Widgets.Blocks;
using static Tindervale.Engine.UI.Elements;

namespace Tindervale.Client.UI.Rewards;

public sealed partial class RewardSummaryView
{
    public static readonly Template<RewardSummaryView> Template = new("RewardSummaryView", () => Build().Object);

    // What the screen leaves between the chest and the button.
    private const float RoomForRewards = 1400f;

    /// <summary>
    /// Width and height work against each other: at a quarter of the curve the chest is 1.12 wide
    /// and 0.86 high, at 0.55 it is 0.95 wide and 1.08 high. Both end at 1, which gives the chest
    /// its normal size back.
    /// </summary>
    private static readonly Curve s_wide = new((0f, 1f), (0.25f, 1.12f), (0.55f, 0.95f), (1f, 1f));
    private static readonly Curve s_high = new((0f, 1f), (0.25f, 0.86f), (0.55f, 1.08f), (1f, 1f));

    private static RectTransform Build()
    {
        var window = Popup("RewardSummary", out RewardSummaryView view).With<RewardSummaryBinding>().Holds(
            Stack(
                Column(
                    Showpiece("menu/chest-gold-open", Palette.Gold).Sized(560f, 470f).As(out var chest),
                    Banner("Common/REWARDS", "gold")).Spaced(-50f),
                RewardPanel().Gives(out view._rewardPanel),
                ClaimButton("Common/CLAIM").Gives(out view._closeButton)),
            RisingCard(view, out var card, out var glow),
            Element("UnlockCharacter").At(Alignment.Center, 0f, 0f).Holds(Sparks()).As(out view._unlockCharacter));
        (view._rewardPanel.titleHeight, view._rewardPanel.paddingTop, view._rewardPanel.paddingBottom) = (0f, 76f, 96f);
        // Above this height the panel turns to more columns and smaller items. With items 132 high
        // and 36 apart, 8 rows take 1308 and fit, while 9 would take 1476.
        view._rewardPanel.maxGridHeight = RoomForRewards;
        return window.With(out view._animator, animator =>
        {
            // The view waits for the clips and pauses in real time. If the animator followed the
            // game's time, a stopped game would hold up the reveal.
            animator.Unscaled = true;
            animator.Controller = Movements(view, chest, card, glow);
        });
    }

    /// <summary>The card that reveals a new weapon, three times the size of the slot it flies to.</summary>
    private static RectTransform RisingCard(RewardSummaryView view, out RectTransform card, out RectTransform glow) =>
        Element("MovedRoot").At(Alignment.Center, 636f, 654f, 0f, 660f).As(out view._movedRoot).Holds(
            Element(BackName).At(Alignment.Center, 1500f, 1500f).Holds(Icon("ui/rays").Fill().Colored(Palette.Gold)).As(out glow),
            Element("Card").Fill().On("ui/slot-gold").As(out card).Holds(
                Icon(null).Fill(54f).Gives(out view._pawnPreviewImage),
                Text("Common/NEW", Letters.Title).Colored(Palette.Gold).Along(Edge.Top, 130f, -76f).Gives(out view._newText)));

    /// <summary>
    /// "Open" moves only the chest, for rewards without a new weapon. "MoveUp" moves the chest too
    /// while the card rises from 420 units below, overshoots by 40 and settles, with the rays held
    /// at scale 0. "VfxGlow" then switches the "NEW" text on and lets text and rays grow. The view
    /// waits for the last two to end, so longer clips delay the reveal.
    /// </summary>
    private static AnimatorController Movements(RewardSummaryView view, RectTransform chest, RectTransform card, RectTransform glow)
    {
        var text = view._newText.Transform;
        // Found even while inactive. It has to exist, because the "ShowReward" clip calls its
        // Play.
        var sparks = view._unlockCharacter.Object.Find<ParticleEffect>(inactive: true)!;
        // PrepareUnlocks checks for the first three triggers and reveals nothing if one of them is
        // missing.
        return new AnimatorController().Trigger(MoveUpTrigger).Trigger(VfxGlowTrigger).Trigger(ShowRewardTrigger).Trigger(SetScaleOneTrigger)
            .Layer("Card", layer => layer
                .State("Rest")
                .State("Open", new Clip(0.5f).Scale(chest, Squash))
                .State("MoveUp", new Clip(0.45f)
                    .Scale(chest, Squash)
                    .Scale(glow, 0f)
                    .Shift(card, 0f, new Curve((0f, -420f), (0.6f, 40f), (1f, 0f)))
                    .Scale(card, new Curve((0f, 0.2f), (0.6f, 1.06f), (1f, 1f))))
                .State("VfxGlow", new Clip(0.6f)
                    .Event(0f, () => view._newText.Object.SetActive(true))
                    .Turn(glow, new Curve(Ease.Linear, (0f, -20f), (1f, 10f)))
                    .Scale(glow, new Curve((0f, 0f), (0.5f, 1.1f), (1f, 1f)))
                    .Scale(text, new Curve((0f, 0f), (0.4f, 1.25f), (0.6f, 1f), (1f, 1f))))
                .GoAny("Open", p => p.Trigger(SetScaleOneTrigger))
                .GoAny("MoveUp", p => p.Trigger(MoveUpTrigger))
                .GoAny("VfxGlow", p => p.Trigger(VfxGlowTrigger)))

            // Beside the others, since the next card rises while this one is greeted.
            .Layer("Arrival", layer => layer
                .State("Rest")
                .State("ShowReward", new Clip(0.3f).Event(0f, sparks.Play))
                .GoAny("ShowReward", p => p.Trigger(ShowRewardTrigger)));
    }

    /// <summary>The chest's scale over time: it squashes, then springs up.</summary>
    private static Vector2 Squash(float time) => new(s_wide.At(time), s_high.At(time));
}
