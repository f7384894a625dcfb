/*
 * Builds the weapon card's object tree in code, wires its parts into the view's private fields,
 * and sets up the animator that the view drives. Build makes the card and its view first, fills
 * the fields while nesting the children, and calls Looks at the end, since the clips hold on to
 * the image, arrow and film made before. Progress builds the bar at the card's foot. The names of
 * the animator's flags and of the film's object are the links between these steps, so each has to
 * be spelled the same at both ends.
 */
using Tindervale.Client.Core;
using Tindervale.Client.UI.Widgets;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Motion;
using Tindervale.Engine.Objects;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Core.Weapons;
using static Tindervale.Client.UI.Widgets.Blocks;
using static Tindervale.Engine.UI.Elements;

namespace Tindervale.Client.Menu.Collection;

public sealed partial class WeaponCardView
{
    public static readonly Template<WeaponCardView> Template = new("WeaponCardView", () => Build().Object);

    public const float Width = 420f;
    public const float Height = 540f;

    /// <summary>
    /// Serves both as the width of the fill and as the full size given to ImageProgressBar. The two
    /// have to agree, or a full bar would not match the drawn one.
    /// </summary>
    private const float BarLength = 300f;

    /// <summary>The tint that turns a fighter who is not found yet into a silhouette.</summary>
    private static readonly Color s_asleep = Color.FromHex("#2A1A3A");

    private static RectTransform Build()
    {
        // The view comes first because the out arguments below write straight into its fields.
        var card = Element("WeaponCard").Sized(Width, Height).With(out WeaponCardView view);
        card.Holds(Card("ui/fighter-card-None", out var face).Fill().Gives(out view._button));
        face.Gives(out view._cardDamageTypeBackground).Holds(
            Element("Closed").Fill().On("ui/fighter-card-closed").As(out var closed),
            Icon(null).At(Alignment.Bottom, 340f, 316f, 0f, 176f).Gives(out view._previewImage).With(out view._previewSize),
            Element("DamageType").At(Alignment.UpperLeft, 108f, 136f, 26f, -2f).With(out view._backDamageType).Holds(
                Icon(null).At(Alignment.Top, 78f, 78f, 0f, -22f).Gives(out view._iconDamageType)),
            Element("Open").Fill().As(out var open).Holds(
                Text(size: Letters.Counter).At(Alignment.LowerRight, 190f, 70f, -36f, 158f).Gives(out view._weaponLevelText),
                PaperText(size: Letters.Label).Along(Edge.Bottom, 56f, 96f, 40f).Gives(out view._weaponNameText),
                Progress().Along(Edge.Bottom, 52f, 44f, 50f).Gives(out view._weaponCardProgress)),
            Text(size: Letters.Label).Along(Edge.Bottom, 110f, 38f, 44f).Gives(out view._closedStateText),
            Marker("icons/marker-new").Gives(out view._newMarker));
        // The size adapter sits on the same object as the picture but has to be told of it, before
        // UpdateView hands it a sprite.
        view._previewSize._image = view._previewImage;
        view._weaponLevelText.Object.Get<TextLabel>()!.Alignment = Alignment.Right;
        view._closedStateText.Object.Get<TextLabel>()!.Wrap = true;
        face.Toggles(open, null).Gives(out view._activeModeToggle);
        // The closed look is made of two objects, the backdrop and the text below it. They are not
        // nested in each other, so both are listed.
        view._activeModeToggle._disables = [closed.Object, view._closedStateText.Object];
        // The sprite's path is put together from the enum member's name: Frost looks up
        // "ui/fighter-card-Frost". Renaming a member therefore means renaming its sprite, and a
        // type left out of this list gets a null background in UpdateView.
        foreach (var type in (ReadOnlySpan<WeaponDamageType>)
            [WeaponDamageType.None, WeaponDamageType.Physical, WeaponDamageType.Electric, WeaponDamageType.Frost, WeaponDamageType.Poison])
            view._backgroundsByWeaponDamageType[type] = SpriteStore.Find($"ui/fighter-card-{type}");
        // Comes last because Looks reads the preview image and the progress bar's arrow, which the
        // steps above have assigned.
        return card.With(out view._animator, animator => animator.Controller = Looks(view));
    }

    private static RectTransform Progress()
    {
        var bar = Element("Progress").On("ui/bar");
        // Starts switched off; the "Offered" state of the animator's "Ad" layer shows it.
        var film = Icon("icons/film").At(Alignment.Right, 68f, 68f, 26f, 2f).Off();
        film.Name = "Film";
        return bar.Holds(
            Element("Fill").At(Alignment.Left, BarLength, 36f, 8f).As(out var fill).Holds(
                Element("Enough").Fill().On("ui/bar-fill-green").As(out var enough),
                Element("Collecting").Fill().On("ui/bar-fill-gold").As(out var collecting)),
            Text(size: Letters.Small).Fill(new Padding(50f, 0f, 10f, 0f)).Gives(out TextLabel text),
            Icon("icons/monster").At(Alignment.Left, 76f, 76f, -26f, 4f).As(out var skull),
            Icon("icons/up").At(Alignment.Left, 84f, 84f, -30f, 4f).As(out var arrow),
            film)
            .Toggles(enough, collecting).Gives(out ModeGameObjectToggle colors)
            .With<ImageProgressBar>(progress => (progress._targetRectTransform, progress._fullSize) = (fill, BarLength))
            .With<WeaponCardProgress>(progress =>
            {
                // Works because the call before this one has already put an ImageProgressBar on
                // the bar. Swapping the two would leave nothing to find here.
                progress._imageProgressBar = bar.Object.Get<ImageProgressBar>()!;
                progress._progressText = text;
                progress._colorToggle = colors;
                (progress._skillImage, progress._arrowImage) = (skull.Object, arrow.Object);
            });
    }

    /// <summary>The card's animations: a silhouette while closed, a hopping arrow while upgradable, a film for an ad.</summary>
    private static AnimatorController Looks(WeaponCardView view)
    {
        var arrow = view._weaponCardProgress._arrowImage!.Transform;
        // Found by the name that Progress gives it, as the film has no field of its own.
        var film = view._weaponCardProgress.Object.Child("Film")!;
        // The arrow rests at 0 up to 0.84, jumps to 16, lands at 0.94, bounces to 5 and ends at 0.
        // Start and end are equal, so the loop joins without a jerk.
        var hops = new Curve((0.84f, 0f), (0.89f, 16f), (0.94f, 0f), (0.97f, 5f), (1f, 0f));
        // UpdateView leaves IsOpened set on an upgradable card, so the way to "Opened" also asks
        // that IsUpgradable is off; otherwise two transitions would hold at once. The film has a
        // layer to itself, so it can show together with either "Opened" or "Upgradable".
        return new AnimatorController().Bool("IsOpened").Bool("IsClosed").Bool("IsUpgradable").Bool("CanUseAdUpgrade").Layer("Look", layer => layer
            .State("Opened")
            .State("Closed", new Clip(0f).Tint(view._previewImage, static _ => s_asleep))
            .State("Upgradable", new Clip(2f, loop: true).Shift(arrow, 0f, hops))
            .GoAny("Closed", static p => p.Bool("IsClosed"))
            .GoAny("Upgradable", static p => p.Bool("IsUpgradable"))
            .GoAny("Opened", static p => p.Bool("IsOpened") && !p.Bool("IsUpgradable")))
            .Layer("Ad", layer => layer
                .State("None")
                .State("Offered", new Clip(0f).Show(film, static _ => true))
                .GoAny("Offered", static p => p.Bool("CanUseAdUpgrade"))
                .GoAny("None", static p => !p.Bool("CanUseAdUpgrade")));
    }
}
