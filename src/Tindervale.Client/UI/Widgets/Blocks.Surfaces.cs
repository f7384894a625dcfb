using System.Numerics;
using Tindervale.Client.Services.Audio;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Motion;
using Tindervale.Engine.UI;
using static Tindervale.Engine.UI.Elements;

namespace Tindervale.Client.UI.Widgets;

// Panels and other backgrounds, texts and pictures.
public static partial class Blocks
{
    internal const float PanelWidth = 1180f;

    /// <summary>Paper in a leather rim, in the middle of the screen and as high as what it holds.</summary>
    public static RectTransform Panel(params ReadOnlySpan<RectTransform> children) =>
        Column(children).At(Alignment.Center, PanelWidth, 0f).Padded(new Padding(76f, 96f, 76f, 132f)).On("ui/panel").FitsHeight();

    /// <summary>A part of a panel, a little darker than its paper.</summary>
    public static RectTransform Box(params ReadOnlySpan<RectTransform> children) => Column(children).Padded(36f).On("ui/box");

    /// <summary>A column in the middle of the screen, for screens without a panel.</summary>
    public static RectTransform Stack(params ReadOnlySpan<RectTransform> children) =>
        Column(children).At(Alignment.Center, PanelWidth, 0f).Spaced(2f * Gap).FitsHeight();

    /// <summary>An entry of a list.</summary>
    public static RectTransform ListRow(params ReadOnlySpan<RectTransform> children) => ListRow("ui/row", children);

    /// <param name="look">The row's drawing: row, row-ready or row-done.</param>
    /// <param name="children">From left to right.</param>
    public static RectTransform ListRow(string look, params ReadOnlySpan<RectTransform> children) =>
        Row(children).Padded(new Padding(40f, 30f, 40f, 20f)).On(look);

    /// <summary>A title across the upper edge of a panel.</summary>
    /// <param name="color">The ribbon's colour: gold, blue, violet or grey; null for red.</param>
    public static RectTransform Ribbon(string? term = null, string? color = null) =>
        Banner(term, color).At(Alignment.Top, 900f, 176f, 0f, 84f).Loose();

    /// <summary>A title that stands by itself.</summary>
    public static RectTransform Banner(string? term = null, string? color = null) =>
        Element("Ribbon").Sized(1080f, 176f).On(color is null ? "ui/ribbon" : $"ui/ribbon-{color}").Holds(
            Text(term, Letters.Title).Fill(new Padding(130f, 50f, 130f, 18f)));

    /// <summary>A large picture in front of rays of light.</summary>
    public static RectTransform Showpiece(string picture, Color light) =>
        Element("Showpiece").Sized(760f, 640f).Holds(
            Icon("ui/rays").At(Alignment.Center, 1700f, 1700f).Colored(light).As(out var rays),
            Icon(picture).Fill().As(out var piece))
        .With<Animator>(animator =>
        {
            animator.Unscaled = true;
            animator.Controller = new AnimatorController()
                .Layer("Light", layer => layer.State("Turn", new Clip(45f, loop: true).Turn(rays, static t => -360f * t)))
                .Layer("Piece", layer => layer
                    .State("Come", new Clip(0.55f).Scale(piece, new Curve((0f, 0.4f), (0.55f, 1.12f), (0.8f, 0.97f), (1f, 1f))))
                    .State("Sway", new Clip(3.2f, loop: true).Turn(piece, static t => 2.5f * MathF.Sin(t * MathF.Tau)))
                    .GoWhenDone("Come", "Sway"));
        });

    /// <summary>A view on paper, with round corners. What it holds later lies above the frame.</summary>
    public static RectTransform Framed(params ReadOnlySpan<RectTransform> view) =>
        Element("Picture").Grows().Holds(
            Element("View").Fill(9f).With<RectMask>().Holds(view),
            Element("Frame").Fill().On("ui/picture-frame").PassesClicks());

    /// <summary>A clickable card. Its face is a separate element, so that an animator can move it.</summary>
    public static RectTransform Card(string path, out RectTransform face)
    {
        var card = Element("Card").Holds(Element("Face").Fill().On(path).As(out face).Gives(out Image image)).With(out Button button);
        var size = image.Sprite?.Size ?? default;
        return card.Sized(size.X, size.Y).With<ButtonSound>().With<ButtonMotion>(motion => motion.button = button);
    }

    /// <summary>A speech bubble with a tail that points up.</summary>
    public static RectTransform Bubble(string? term = null) =>
        Column(PaperText(term, Letters.Counter).Wrapped()).Padded(new Padding(56f, 44f)).On("ui/bubble").Holds(Tail(Alignment.Top));

    /// <summary>Hangs on an edge of a bubble and points away from it.</summary>
    /// <param name="edge">Top, Bottom, Left or Right.</param>
    /// <param name="along">How far from the middle of the edge, to the right or upwards.</param>
    public static RectTransform Tail(Alignment edge, float along = 0f)
    {
        var tail = Element("Tail").At(edge, 100f, 84f).Loose().On("ui/bubble-tail");
        var outwards = 2f * tail.Pivot - Vector2.One;

        // A little inside, so that no line shows between the two.
        tail.AnchoredPosition = 28f * outwards + along * new Vector2(MathF.Abs(outwards.Y), MathF.Abs(outwards.X));
        tail.Pivot = new Vector2(0.5f);
        tail.LocalRotation = edge switch { Alignment.Top => 180f, Alignment.Left => -90f, Alignment.Right => 90f, _ => 0f };
        return tail;
    }

    /// <summary>A seam between two parts.</summary>
    public static RectTransform Seam() => Element("Seam").Tall(12f).On("ui/divider");

    /// <summary>White letters with a rim, for anything coloured. Too long a text becomes smaller.</summary>
    /// <param name="term">Null for a text that code fills in.</param>
    public static RectTransform Text(string? term = null, float size = Letters.Label) => Writing(term, size, Color.White, Letters.Rim);

    /// <summary>A dark text for paper backgrounds.</summary>
    public static RectTransform PaperText(string? term = null, float size = Letters.Label) => Writing(term, size, Palette.Print, 0f);

    /// <summary>A picture in a square, in its own proportions.</summary>
    public static RectTransform Icon(string? path, float size = 100f) =>
        Element("Icon").Sized(size, size).With<Image>(image =>
        {
            image.Sprite = SpriteStore.Find(path);
            image.Enabled = image.Sprite is not null;
            image.PreserveAspect = true;
            image.RaycastTarget = false;
        });

    private static RectTransform Writing(string? term, float size, Color color, float rim) =>
        Element("Text").With<TextLabel>(label =>
        {
            label.FontSize = size;
            label.AutoSize = true;
            label.Color = color;
            label.OutlineWidth = rim;
        }).With<LocalizedText>(text => text.Term = term ?? "");

    extension(RectTransform element)
    {
        /// <summary>Gives the element a background drawing, sliced if the drawing has borders.</summary>
        public RectTransform On(string? path) => element.With<Image>(image =>
        {
            image.Sprite = SpriteStore.Find(path);
            image.Enabled = image.Sprite is not null;
            image.Mode = image.Sprite is { Border.IsEmpty: false } ? SpriteMode.Sliced : SpriteMode.Simple;
        });

        /// <summary>Makes the element catch the pointer without drawing anything.</summary>
        public RectTransform CatchesPointer()
        {
            UiRaycastBlocker.EnsureTransparentRootBlocker(element.Object);
            return element;
        }

        /// <summary>Lets the pointer pass through the element.</summary>
        public RectTransform PassesClicks()
        {
            element.Object.Get<Graphic>()!.RaycastTarget = false;
            return element;
        }

        /// <summary>Fits the element's height to its contents.</summary>
        public RectTransform FitsHeight() => element.With<ContentSizeFitter>(fitter => fitter.Fit = Axes.Height);

        /// <summary>Breaks the text into lines.</summary>
        public RectTransform Wrapped()
        {
            var label = element.Object.Get<TextLabel>()!;
            label.Wrap = true;
            label.AutoSize = false;
            return element.Grows();
        }

        /// <summary>Breaks the text into lines, and makes it smaller if they are too many for its height.</summary>
        public RectTransform WrappedToFit()
        {
            element.Object.Get<TextLabel>()!.Wrap = true;
            return element.Grows();
        }

        /// <summary>Sets a fixed text that is not translated.</summary>
        public RectTransform Says(string text)
        {
            element.Object.Get<TextLabel>()!.Text = text;
            return element;
        }

        /// <summary>Sets parameter 0 of the element's localized text to a fixed number.</summary>
        public RectTransform WithNumber(int number)
        {
            element.Object.Find<LocalizedText>(inactive: true)!.SetParameterValue("0", Amounts.Plain(number), refresh: false);
            return element;
        }

        /// <summary>Scales the element without changing its size in the layout.</summary>
        public RectTransform Scaled(float scale)
        {
            element.LocalScale = new Vector2(scale);
            return element;
        }

        public RectTransform Colored(Color color)
        {
            element.Object.Get<Graphic>()!.Color = color;
            return element;
        }

        /// <summary>Aligns the element's text to the left, and lets it take the spare width.</summary>
        public RectTransform FromLeft()
        {
            element.Object.Get<TextLabel>()!.Alignment = Alignment.Left;
            return element.Grows();
        }
    }
}
