/*
 * Builds a reward slot and the animation of its padlock. Build stacks glows, reward parent, check
 * mark, lock and claim button in one slot and fills the view's fields; all but the reward parent
 * start hidden until Render decides what to show. Lock adds an animator whose opening clip runs
 * when the view plays it by name.
 */
using Tindervale.Client.Services.Audio;
using Tindervale.Client.UI.Widgets;
using Tindervale.Engine.Motion;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Services.Audio;
using static Tindervale.Client.UI.Widgets.Blocks;
using static Tindervale.Engine.UI.Elements;

namespace Tindervale.Client.Menu.BattlePass;

public sealed partial class BattlePassWrapperView
{
    public static RectTransform Build(out BattlePassWrapperView view)
    {
        var slot = Element("Slot").CatchesPointer().With(out view);
        var claim = Element("ClaimButton").At(Alignment.Center, 212f, 218f).CatchesPointer().With(out Button button)
            .With<ButtonSound>().Sounds(ESound.UX_ChestSoloReward).Holds(Marker());
        // The button view gets its parts by hand here, since button, image and content all live on
        // the same element.
        claim.With(out view._claimButton, b => (b._button, b._backgroundImage, b._contentRoot) = (button, claim.Object.Get<Image>()!, claim));
        return slot.With<ButtonMotion>(motion => motion.button = button).Holds(
            Icon("ui/glow").At(Alignment.Center, 380f, 380f).Colored(Palette.Violet).Gives(out view._rewardVfx).Off(),
            Icon("ui/glow-box").At(Alignment.Center, 290f, 300f).Colored(Palette.Gold).Gives(out view._shineVfx).Off(),
            Element("Reward").At(Alignment.Center, 212f, 218f).As(out view._rewardParent),
            Icon("icons/check").At(Alignment.Center, 136f, 136f).Gives(out view._checkBox).Off(),
            Lock(view).Gives(out view._lock).Off(),
            claim.Off());
    }

    /// <summary>The padlock, which shakes, springs open and flies off when its track is unlocked.</summary>
    private static RectTransform Lock(BattlePassWrapperView view)
    {
        // The view waits for this same duration before it hides the lock, so clip and wait end
        // together.
        var opening = new Clip(LockOpenAnimationDuration);
        var padlock = Element("Lock").At(Alignment.Center, 104f, 104f, 98f, 72f).Holds(
            Icon("icons/lock").Fill().As(out var closed), Icon("icons/unlock").Fill().As(out var open).Off()).With(out CanvasGroup group);
        // The icons swap at 0.45, just when the shaking is back at 0 degrees. Using < and >= on
        // the same number leaves no moment with both or neither showing.
        opening
            .Turn(padlock, new Curve((0f, 0f), (0.08f, 14f), (0.18f, -14f), (0.28f, 12f), (0.38f, -8f), (0.45f, 0f)))
            .Scale(padlock, new Curve((0.42f, 1f), (0.52f, 1.5f), (0.62f, 1.25f), (1f, 1.1f)))
            .Shift(padlock, 0f, new Curve((0.62f, 0f), (1f, 130f)))
            .Fade(group, new Curve((0.7f, 1f), (1f, 0f)))
            .Show(closed.Object, static t => t < 0.45f)
            .Show(open.Object, static t => t >= 0.45f);
        return padlock.With(out view._animator, animator =>
        {
            // Matches the real-time delay in OpenLockAsync; on scaled time, a paused game would
            // hide the lock before the clip had played.
            animator.Unscaled = true;
            // Closed comes first and has no clip, so the padlock rests until LockOpenState is
            // played.
            animator.Controller = new AnimatorController().Layer("Base", layer => layer.State("Closed").State(LockOpenState, opening));
        });
    }
}
