/*
 * Tests the tutorial overlay, which darkens the screen except for holes around chosen controls. A
 * bare host holds a camera, a canvas and a square of 1000 by 1000 with the shade inside, and Hole
 * adds targets to that square. Each test awaits ShowAsync and then looks at one side of the
 * result: the rectangles that make up the shade, the presses that reach the buttons, or the pixels
 * of a saved picture.
 */
using System.Numerics;
using SkiaSharp;
using Tindervale.Client.UI.TutorialOverlay;
using Tindervale.Engine.Core;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Hosting;
using Tindervale.Engine.Objects;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Tutorials;
using Xunit;
using static Tindervale.Engine.UI.Elements;

namespace Tindervale.Client.Tests.UI.TutorialOverlay;

public sealed class MetaTutorialOverlayTests : IDisposable
{
    private readonly HeadlessHost _host = new(new EmptyGame());
    /// <summary>
    /// Centred and 1000 wide and high, so positions inside run from -500 to 500 on both axes.
    /// </summary>
    private readonly RectTransform _screen = Element("Screen").At(Alignment.Center, 1000f, 1000f);
    private readonly MetaTutorialOverlayPresenter _overlay;

    public MetaTutorialOverlayTests()
    {
        var eye = new SceneObject("Camera");
        eye.Add<Camera>();
        Scenes.Active.Add(eye);
        var canvas = Element("Canvas").With<Canvas>();
        _screen.Holds(Element("Shade").Fill().With<Image>().With(out CanvasGroup group).With(out _overlay, overlay =>
            (overlay.canvasGroup, overlay.holeMaskMaterial) = (group, new Material(MaterialKind.Plain))));
        Scenes.Active.Add(canvas.Holds(_screen).Object);
        _host.Step();
    }

    public void Dispose() => _host.Dispose();

    // Holes and shade as x, y, width and height from the middle.
    [Theory]
    [InlineData("", "-500 -500 1000 1000")]
    [InlineData("0 0 100 100, 50 50 100 100",
        "-500 -500 500 1000, 0 -500 50 500, 0 100 50 400, 50 -500 50 500, 50 150 50 350, 100 -500 50 550, 100 150 50 350, 150 -500 350 1000")]
    [InlineData("-600 -100 200 200", "-500 -500 100 400, -500 100 100 400, -400 -500 900 1000")]
    [InlineData("600 0 100 100", "-500 -500 1000 1000")]
    [InlineData("-600 -600 1200 1200", "")]
    public void The_shade_covers_all_but_the_holes(string holes, string shade)
    {
        // The shade is cut into columns at the left and right edges of the holes, and overlapping
        // holes count as one. With holes at 0 to 100 and 50 to 150, the column from 50 to 100 is
        // open from 0 to 150, leaving 500 below and 350 above. Holes are clipped to the screen
        // first: the one from -600 to -400 opens only -500 to -400.
        _host.Await(_overlay.ShowAsync([.. Rects(holes).Select(Hole)], MetaTutorialStepCompletionMode.TapAnywhere, new(), default));
        var images = new List<Image>();
        _overlay.Object.FindAll(images, inactive: false);
        var seen = images.Where(static image => image.Name == "MetaTutorialDim").Select(static image =>
        {
            var area = (RectTransform)image.Transform;
            // Turns the middle of a strip into its lower left corner: a strip of 100 by 400 at
            // (-450, -300) starts at (-500, -500).
            var low = area.AnchoredPosition - 0.5f * area.Size;
            return new Rect(MathF.Round(low.X), MathF.Round(low.Y), MathF.Round(area.Size.X), MathF.Round(area.Size.Y));
        });
        // The order counts too: columns from left to right, and in each column the lower piece
        // before the upper one.
        Assert.Equal(Rects(shade), seen);
    }

    [Theory]
    [InlineData(MetaTutorialStepCompletionMode.TapAnywhere, "first second")]
    [InlineData(MetaTutorialStepCompletionMode.TapInsideIndexHole_1, "second")]
    [InlineData(MetaTutorialStepCompletionMode.AutoAdvance, "")]
    public void Presses_go_through_the_holes_that_the_step_opens(MetaTutorialStepCompletionMode mode, string expected)
    {
        var pressed = new List<string>();
        _host.Await(_overlay.ShowAsync([Button("first", -200f), Button("second", 200f)], mode, new(), default));
        // The buttons reach from -250 to -150 and from 150 to 250, so the press at 0 lands on the
        // shade between them and must not reach either in any mode.
        foreach (var x in (float[])[-200f, 0f, 200f])
        {
            _host.Press(0.5f * Screen.Size + new Vector2(x, 0f));
            _host.Release();
            _host.Step();
        }

        Assert.Equal(expected, string.Join(' ', pressed));

        MetaTutorialResolvedHole Button(string name, float x)
        {
            var hole = Hole(new Rect(x - 50f, -50f, 100f, 100f));
            hole.Target.With<Image>().With<Button>(button => button.Clicked += () => pressed.Add(name));
            // As the first sibling the target lies beneath the shade, so a press gets to it only
            // where the overlay lets it through.
            hole.Target.SiblingIndex = 0;
            return hole;
        }
    }

    /// <summary>Holes lie anywhere between the pixels, and their round corners are drawn in another way than the rest.</summary>
    [Fact]
    public void No_line_shows_around_a_round_hole()
    {
        _screen.Holds(Element("Paper").Fill().With<Image>().As(out var paper));
        // The plain sheet goes behind the shade, so that the hole shows up bright and the shade
        // dark.
        paper.SiblingIndex = 0;
        var hole = Hole(new Rect(0f, 0f, 300f, 200f));
        hole.Data.holeSprite = SpriteStore.Find("ui/hole");
        _host.Await(_overlay.ShowAsync([hole], MetaTutorialStepCompletionMode.TapAnywhere, new(), default));
        // Each round shifts and widens the hole by fractions of a pixel, up to a place of (23,
        // -16.1) in the last one. Even rounds take the picture without a further step, odd ones
        // after 30 steps.
        for (var i = 0; i < 24; i++)
        {
            (hole.Target.AnchoredPosition, hole.Target.ExtraSize) = (new Vector2(i, -0.7f * i), new Vector2(296f + 2f * i, 200f + 1.3f * i));
            // The target was moved after the overlay was shown, so the overlay has to be told to
            // follow it.
            _overlay.Refresh();

            // What has just moved is drawn in another way than what rests.
            _host.Step(i % 2 * 30);
            using var picture = SKBitmap.Decode(_host.SavePng("tutorial-hole.png"));
            var (middleX, middleY) = (picture.Width / 2, picture.Height / 2);
            // Scans 301 rows and 301 columns around the middle of the picture, which stays inside
            // the hole in all rounds.
            for (var across = -150; across <= 150; across++)
            {
                AssertBrightensTowardsMiddle(along => picture.GetPixel(middleX + along, middleY + across).Green);
                AssertBrightensTowardsMiddle(along => picture.GetPixel(middleX + across, middleY + along).Green);
            }
        }

        static void AssertBrightensTowardsMiddle(Func<int, byte> brightnessAt)
        {
            // Neighbouring pixels may differ by 2 of 255 in the wrong direction before it counts
            // as a line.
            const int Rounding = 2;
            // Walks in from both sides at once, comparing 149 with 150 and -149 with -150 first. A
            // dark line at the edge of the hole breaks the rise, and so does a bright one out in
            // the shade.
            for (var along = 150; along > 0; along--)
                Assert.True(brightnessAt(along - 1) + Rounding >= brightnessAt(along) && brightnessAt(1 - along) + Rounding >= brightnessAt(-along));
        }
    }

    /// <summary>
    /// Reads "x y width height" groups parted by a comma and a space. An empty text gives no
    /// rectangles, which stands for no holes or no shade.
    /// </summary>
    private static Rect[] Rects(string text) =>
    [
        .. text.Split(", ", StringSplitOptions.RemoveEmptyEntries).Select(static rect => rect.Split(' ').Select(float.Parse).ToArray())
            .Select(static r => new Rect(r[0], r[1], r[2], r[3])),
    ];

    /// <summary>
    /// The rectangle names the lower left corner but the element is placed by its middle, so "0 0
    /// 100 100" is put at (50, 50).
    /// </summary>
    private MetaTutorialResolvedHole Hole(Rect rect)
    {
        var target = Element("Target").At(Alignment.Center, rect.Width, rect.Height, rect.Center.X, rect.Center.Y);
        _screen.Holds(target);
        return new MetaTutorialResolvedHole(new MetaTutorialHoleData(), target, target);
    }
}
