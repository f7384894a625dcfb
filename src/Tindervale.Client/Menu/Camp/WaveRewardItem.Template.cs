/*
 * Builds one wave reward slot in code: a glow behind, a button with the reward's icon, shade,
 * check and marker on it, and a label below with the wave number. It also creates the two
 * animators that WaveRewardItem steers by parameter, one for the glow of a reached wave and one
 * for lifting the label. The logic that sets these parameters is in ApplyState and
 * PlayLockedHintAsync.
 */
using Tindervale.Client.UI.Widgets;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Motion;
using Tindervale.Engine.Objects;
using Tindervale.Engine.UI;
using static Tindervale.Client.UI.Widgets.Blocks;
using static Tindervale.Engine.UI.Elements;

namespace Tindervale.Client.Menu.Camp;

public sealed partial class WaveRewardItem
{
    public static readonly Template<WaveRewardItem> Template = new("WaveRewardItem", () => Build().Object);

    private static readonly Color s_claimed = Color.FromHex("#B9A8D6");
    private static readonly Color s_shade = Color.FromHex("#2A1A3A99");

    private static RectTransform Build()
    {
        var item = Element("WaveReward").Tall(248f).With(out WaveRewardItem view);
        // This must run before the animators are made, because their clips use the glow and the
        // label that come out of it.
        item.Holds(
            Icon("ui/glow-box").At(Alignment.Top, 252f, 252f, 0f, 14f).Colored(Palette.Gold).As(out var glow).Off(),
            SlotButton("ui/slot", "").At(Alignment.Top, 176f, 182f, 0f, -18f).As(out var slot)
                .Gives(out view._button).Gives(out view._buttonPreviewImage),
            Row(
                Text("Common/WAVE").Gives(out view._vaweText),
                Text().Gives(out view._waveNumberText)).Spaced(10f).Along(Edge.Bottom, 50f, 0f).As(out var label));
        // The shade uses the slot's own shape and lies over the icon. ApplyState shows it together
        // with the check once the reward is claimed.
        slot.Holds(
            Icon(null).At(Alignment.Center, 128f, 128f, 0f, 8f).Gives(out Image icon)
                .With(out view._previewRewardImageAdapter, picture => picture._image = icon),
            Element("Shade").Fill().On("ui/slot").Colored(s_shade).Gives(out view._shadowButtonPreviewImage),
            Icon("icons/check").At(Alignment.Center, 120f, 120f, 0f, 6f).Gives(out view._check),
            Marker().Gives(out view._marker));
        // The order is fixed: SilverView reads index 0 and GoldView index 1.
        view._buttonPreviewSprites = [SpriteStore.Find("ui/slot"), SpriteStore.Find("ui/slot-gold")];
        view._textColors = new Dictionary<bool, Color> { [false] = Color.White, [true] = s_claimed };
        // Only Reached makes the slot glow; Locked and Claimed both rest in "Still". A reward that
        // goes from Reached to Claimed therefore loses its glow through the second transition.
        item.With(out view._mainAnimator, animator => animator.Controller = new AnimatorController().Int("State").Layer("State", layer => layer
            .State("Still")
            .State("Reached", new Clip(0f).Show(glow.Object, static _ => true))
            .Go("Still", "Reached", static p => p.Int("State") == (int)WaveRewardItemState.Reached)
            .Go("Reached", "Still", static p => p.Int("State") != (int)WaveRewardItemState.Reached)));
        label.With(out view._lableAnimator, animator =>
        {
            // Runs on real time, like the delay in PlayLockedHintAsync, so the hint also works
            // while game time is stopped.
            animator.Unscaled = true;
            // Lifting overshoots to 1.2 and settles at 1.1, so a raised label stays a tenth larger
            // until "Up" is false again.
            animator.Controller = new AnimatorController().Bool("Up").Layer("Label", layer => layer
                .State("Down")
                .State("Up", new Clip(0.25f).Scale(label, new Curve((0f, 1f), (0.6f, 1.2f), (1f, 1.1f))))
                .Go("Down", "Up", static p => p.Bool("Up"))
                .Go("Up", "Down", static p => !p.Bool("Up"), blend: 0.15f));
        });
        return item;
    }
}
