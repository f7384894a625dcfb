/*
 * Builds one row with icon, label, value and next-level change, and gives it an animator for the
 * level-up. The view's fields are filled during the build, and the clip reports back through the
 * animation event relay.
 */
using Tindervale.Client.UI.Widgets;
using Tindervale.Engine.Motion;
using Tindervale.Engine.Objects;
using Tindervale.Engine.UI;
using static Tindervale.Client.UI.Widgets.Blocks;

namespace Tindervale.Client.Hud.WeaponInfo;

public sealed partial class WeaponInfoPopupParameterRowView
{
    public static readonly Template<WeaponInfoPopupParameterRowView> Template = new("WeaponInfoPopupParameterRowView", () => Build().Object);

    private static RectTransform Build()
    {
        var row = Row().Tall(72f).Spaced(16f).With(out WeaponInfoPopupParameterRowView view).With(out view._animationEventRelay).Holds(
            Icon(null, 64f).Gives(out view._iconImage),
            PaperText(size: Letters.Label).FromLeft().Gives(out view._labelText),
            PaperText(size: Letters.Counter).As(out var value).Gives(out view._valueText),
            PaperText(size: Letters.Label).Gives(out view._nextLevelDeltaText));
        // Only the value pulses: it shrinks to 0.8, grows to 1.35 and returns to 1. Callback1
        // fires at 0.15 and Callback2 at 0.8, the clip's full length. The animator then goes back
        // to Rest by itself, ready for the next trigger.
        return row.With(out view._animator, animator => animator.Controller = new AnimatorController().Trigger(LevelUpTrigger).Layer("Base", layer => layer
            .State("Rest")
            .State("LevelUp", new Clip(0.8f)
                .Scale(value, new Curve((0f, 1f), (0.15f, 0.8f), (0.3f, 1.35f), (0.5f, 1f)))
                .Event(0.15f, view._animationEventRelay.Callback1)
                .Event(0.8f, view._animationEventRelay.Callback2))
            .GoAny("LevelUp", p => p.Trigger(LevelUpTrigger)).GoWhenDone("LevelUp", "Rest")));
    }
}
