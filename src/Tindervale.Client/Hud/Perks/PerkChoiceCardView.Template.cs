/*
 * Builds a perk card with its pictures, stars and texts, loads the sprites for each damage type,
 * and defines the card's three animations. Build sets the view's fields and sprite tables, which
 * Bind later reads, so a card has to come from Template before it is bound. The animator sits on
 * the card but moves only its face, which leaves the size and position that LayOutCards gives the
 * card untouched.
 */
using Tindervale.Client.UI.Widgets;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Motion;
using Tindervale.Engine.Objects;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Core.Weapons;
using static Tindervale.Client.UI.Widgets.Blocks;
using static Tindervale.Engine.UI.Elements;

namespace Tindervale.Client.Hud.Perks;

public sealed partial class PerkChoiceCardView
{
    public static readonly Template<PerkChoiceCardView> Template = new("PerkChoiceCardView", () => Build().Object);

    /// <summary>
    /// None is left out on purpose: ShowDamageType takes a type without sprites as unknown and
    /// hides its badge.
    /// </summary>
    private static readonly WeaponDamageType[] s_damageTypes =
        [WeaponDamageType.Physical, WeaponDamageType.Electric, WeaponDamageType.Frost, WeaponDamageType.Poison];

    private static RectTransform Build()
    {
        // The card itself takes the click, while face holds everything that is drawn and animated.
        var card = Card("ui/perk-card-Common", out var face).With(out PerkChoiceCardView view).Gives(out view._button);
        face.Gives(out view._face).Holds(
            Element("Top").Along(Edge.Top, 226f, 24f, 24f).Holds(
                Element("DamageTypeCard").Fill().With(out view._cardDamageTypeBack),
                Icon("icons/perks", 180f).Gives(out view._perkIconImage),
                Element("WeaponLayout").Fill().As(out view._weaponLayoutRoot).Holds(
                    Icon(null).Fill(new Padding(0f, 6f, 0f, 0f)).Gives(out view._weaponIconImage),
                    Icon(null).At(Alignment.LowerRight, 90f, 90f, -12f, 12f).Gives(out view._weaponShapeIconImage),
                    Icon(null).At(Alignment.UpperRight, 90f, 90f, -12f, -12f).Gives(out view._weaponStatIconImage)),
                Element("DamageType").At(Alignment.UpperLeft, 84f, 84f, 10f, -10f).With(out view._damageTypeBack).Holds(
                    Icon(null).Fill(4f).Gives(out view._damageTypeIcon))),
            Row(
                Icon("icons/star", 56f).Gives(out view._rarityStar1Image),
                Icon("icons/star", 56f).Gives(out view._rarityStar2Image),
                Icon("icons/star", 56f).Gives(out view._rarityStar3Image))
                .Spaced(0f).Along(Edge.Top, 56f, 212f).As(out view._rarityStarsRoot),
            PaperText(size: Letters.MainButton).Along(Edge.Top, 100f, 268f, 38f).Gives(out view._titleText),
            PaperText(size: Letters.Label).Wrapped().Fill(new Padding(38f, 112f, 38f, 362f)).Gives(out view._incrementText),
            PaperText(size: Letters.Label).Along(Edge.Bottom, 76f, 24f, 40f).Gives(out view._currentValueText));
        view._incrementText.AutoSize = true;
        foreach (var type in s_damageTypes)
        {
            // The badge's back is the same for each type; the other two names contain the type, so
            // Frost loads icons/type-Frost and ui/fighter-back-Frost. Renaming an enum member
            // therefore changes which sprites are looked up.
            view._damageTypeBackSprites[type] = SpriteStore.Find("ui/page");
            view._damageTypeIconSprites[type] = SpriteStore.Find($"icons/type-{type}");
            view._damageCardBackSprites[type] = SpriteStore.Find($"ui/fighter-back-{type}");
        }

        return card.With(out view._animator, animator => (animator.Controller, animator.Unscaled) = (Movements(face), true));
    }

    /// <summary>The card pops up, and leaves either chosen or passed over.</summary>
    private static AnimatorController Movements(RectTransform face)
    {
        // The group lets the clips fade the face with all that it holds.
        face.With(out CanvasGroup group);
        // Show overshoots to a scale of 1.05 before it settles at 1. The other two states can be
        // entered from any state, so a click during the pop-up still takes effect.
        // ChoosePerksScreenView.Hide waits 0.35 before it closes the window, so the 0.3 of
        // Selected fits inside; a longer clip would be cut off.
        return new AnimatorController().Trigger(SelectedTrigger).Trigger(HideTrigger).Layer("Base", layer => layer
            .State("Show", new Clip(0.28f).Scale(face, new Curve((0f, 0.7f), (0.6f, 1.05f), (1f, 1f))).Fade(group, new Curve((0f, 0f), (0.4f, 1f))))
            .State("Selected", new Clip(0.3f).Scale(face, new Curve((0f, 1f), (0.3f, 0.96f), (1f, 1.14f))))
            .State("Hide", new Clip(0.18f).Scale(face, new Curve((0f, 1f), (1f, 0.8f))).Fade(group, new Curve((0f, 1f), (1f, 0f))))
            .GoAny("Selected", p => p.Trigger(SelectedTrigger))
            .GoAny("Hide", p => p.Trigger(HideTrigger)));
    }
}
