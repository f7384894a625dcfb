/*
 * Builds one mastery row with three backgrounds and three signs, the toggles that switch between
 * them, and the animator for buying and opening. Build fills the view's private fields, on which
 * its Show and Play methods rely. The two clips call back into ShowDataLook halfway, which is
 * where the row changes its look.
 */
using Tindervale.Client.Core;
using Tindervale.Client.UI.Widgets;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Motion;
using Tindervale.Engine.Objects;
using Tindervale.Engine.UI;
using static Tindervale.Client.UI.Widgets.Blocks;
using static Tindervale.Engine.UI.Elements;

namespace Tindervale.Client.Hud.WeaponInfo;

public sealed partial class WeaponInfoPopupMasteryItemView
{
    public static readonly Template<WeaponInfoPopupMasteryItemView> Template = new("WeaponInfoPopupMasteryItemView", () => Build().Object);

    private static RectTransform Build()
    {
        // The view is attached before Holds is evaluated, so the nested Gives calls can write to
        // its fields. The other two looks and signs start switched off, so a new row appears
        // locked.
        var item = Element("Mastery").Tall(170f).With(out WeaponInfoPopupMasteryItemView view).Holds(
            Element("Locked").Fill().On("ui/row").Colored(Color.FromHex("#CFC6D6")).As(out var locked),
            Element("NotBough").Fill().On("ui/row").As(out var open).Off(),
            Element("Bough").Fill().On("ui/row-ready").As(out var learnt).Off(),
            Row(
                Column(
                    Element("Sign").Sized(68f, 68f).Holds(
                        Icon("icons/lock").Fill().Gives(out view._lockImage),
                        Icon("icons/unlock").Fill().As(out var unlocked).Off(),
                        Icon("icons/check").Fill().As(out var check).Off()),
                    PaperText(size: Letters.Small).Gives(out view._levelText)).Spaced(0f).Wide(116f),
                Element("Words").Tall(112f).Holds(PaperText().WrappedToFit().FromLeft().Fill().Gives(out view._descriptionText)))
                .Spaced(14f).Fill(new Padding(30f, 32f, 34f, 24f)));
        // Looks and signs are paired by index, in the order of StateType: locked, not bought,
        // bought. Show uses the enum's value as index, so a change of order here must be made
        // there too.
        SceneObject[] looks = [locked.Object, open.Object, learnt.Object];
        SceneObject[] signs = [view._lockImage.Object, unlocked.Object, check.Object];
        view._stateToggles = new ModeGameObjectToggle[looks.Length];
        for (var i = 0; i < looks.Length; i++)
        {
            view._stateToggles[i] = looks[i].Add<ModeGameObjectToggle>();
            // Each toggle turns on its own pair and turns off the other four objects. For i = 1
            // that is the open background with the unlock icon on, and the locked and learnt
            // backgrounds with the lock and check icons off.
            view._stateToggles[i]._enables = [looks[i], signs[i]];
            view._stateToggles[i]._disables = [.. looks.Where(look => look != looks[i]), .. signs.Where(sign => sign != signs[i])];
        }

        // The trigger names serve as state names too. Both clips can be entered from any state,
        // and neither has a transition back to Rest.
        return item.With(out view._animator, animator => animator.Controller = new AnimatorController().Trigger(PurchasingTrigger).Trigger(OpeningTrigger)
            .Layer("Base", layer => layer
                .State("Rest")
                .State(PurchasingTrigger, Reveal(PurchasingAnimationDurationSeconds))
                .State(OpeningTrigger, Reveal(OpeningAnimationDurationSeconds))
                .GoAny(PurchasingTrigger, p => p.Trigger(PurchasingTrigger))
                .GoAny(OpeningTrigger, p => p.Trigger(OpeningTrigger))));

        // It trembles, then shows what it has become.
        Clip Reveal(float seconds) => new Clip(seconds)
            .Turn(item, new Curve((0f, 0f), (0.1f, -1.2f), (0.2f, 1.2f), (0.3f, -1.8f), (0.4f, 1.8f), (0.5f, 0f)))
            .Scale(item, new Curve((0f, 1f), (0.5f, 0.94f), (0.6f, 1.08f), (0.75f, 1f)))
            .Event(0.5f * seconds, view.ShowDataLook);
    }
}
