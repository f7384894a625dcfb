/*
 * Asks Hits.At which graphic lies under a screen point and compares names, with "-" for none. The
 * tests build elements on the canvas of a Stage, whose middle is at (720, 1480), and two of them
 * add a second scene or a canvas in the world. The rows of Covers change the upper of two
 * overlapping images or its holder and name the image that must then be hit.
 */
using System.Numerics;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Objects;
using Tindervale.Engine.UI;
using Xunit;
using static Tindervale.Engine.UI.Elements;

namespace Tindervale.Engine.Tests.UI;

[Collection("host")]
public sealed class HitTests : IDisposable
{
    private readonly Stage _stage = new();

    public void Dispose() => _stage.Dispose();

    /// <summary>Over a rectangle "back" lies "front", in a holder of its own. What is hit in the middle of both?</summary>
    public static TheoryData<string, Action<RectTransform, RectTransform>, string> Covers => new()
    {
        { "nothing special", (_, _) => { }, "front" },
        { "transparent", (_, front) => front.Object.Get<Image>()!.Color = Color.Clear, "front" },
        { "shrunk to nothing", (_, front) => front.LocalScale = Vector2.Zero, "back" },
        { "no target", (_, front) => front.Object.Get<Image>()!.RaycastTarget = false, "back" },
        { "image off", (_, front) => front.Object.Get<Image>()!.Enabled = false, "back" },
        { "object off", (holder, _) => holder.Object.SetActive(false), "back" },
        { "faded group", (holder, _) => holder.With<CanvasGroup>(g => g.Alpha = 0), "front" },
        { "open group", (holder, _) => holder.With<CanvasGroup>(g => g.BlocksRaycasts = false), "back" },
        { "masked", (holder, front) => { holder.With<RectMask>(); front.ExtraSize *= 3; holder.AnchoredPosition = new Vector2(300, 0); }, "back" },
        { "mask off", (holder, front) => { holder.With<RectMask>(m => m.Enabled = false); front.ExtraSize *= 3; holder.AnchoredPosition = new Vector2(150, 0); }, "front" },
        { "refused", (holder, _) => holder.With<Hole>(), "back" },
        { "own canvas below", (holder, _) => holder.With<Canvas>(c => (c.OverrideSorting, c.Order) = (true, -1)), "back" },
        { "behind", (holder, _) => holder.SiblingIndex = 0, "back" },
    };

    [Theory]
    [MemberData(nameof(Covers))]
    public void The_topmost_open_graphic_takes_the_pointer(string what, Action<RectTransform, RectTransform> change, string expected)
    {
        Element("front").At(Alignment.Center, 200, 200).With<Image>().As(out var front);
        Element("holder").At(Alignment.Center, 200, 200).As(out var holder).Holds(front);
        // Later siblings lie on top, so holder with front covers back until change is applied.
        _stage.Canvas.Holds(Element("back").At(Alignment.Center, 200, 200).With<Image>(), holder);
        change(holder, front);
        // Both mask rows put the holder beside the point and make front 600 wide. With the mask
        // off, holder spans 770 to 970 and front 570 to 1170, so 720 still hits front; with it on,
        // what sticks out of the holder is not hit.
        Assert.Equal((what, expected), (what, Hit(720, 1480)));
    }

    [Fact]
    public void Lower_edges_belong_to_a_rectangle_and_upper_ones_to_its_neighbour()
    {
        _stage.Canvas.Holds(
            Element("a").At(Alignment.LowerLeft, 720, 740).With<Image>(), Element("b").At(Alignment.LowerLeft, 720, 740, 720, 0).With<Image>());
        // x 719.9 and 720.1 lie on either side of the shared edge, and y 740.1 is just above both.
        Assert.Equal("a b -", $"{Hit(719.9f, 100)} {Hit(720.1f, 100)} {Hit(100, 740.1f)}");
    }

    [Fact]
    public void The_boot_scene_lies_above_the_active_one()
    {
        _stage.Canvas.Holds(Element("overlay").At(Alignment.Center, 100, 100).With<Image>());
        Scenes.Define("Menu", scene =>
        {
            var eye = new SceneObject("Camera");
            eye.Add<Camera>(c => c.Height = 5f);
            scene.Add(eye);
            scene.Add(Element("Canvas").With<Canvas>().Holds(Element("menu").Fill().With<Image>()).Object);
        });
        _stage.Host.Await(Scenes.LoadAsync("Menu", LoadMode.Additive)!);
        // Menu fills the screen but is not hit while inactive; once active it is, though still
        // under the overlay.
        Assert.Equal("- overlay", $"{Hit(10, 10)} {Hit(720, 1480)}");
        Scenes.SetActive(Scenes.Find("Menu")!);
        Assert.Equal("menu overlay", $"{Hit(10, 10)} {Hit(720, 1480)}");
    }

    [Fact]
    public void A_canvas_in_the_world_is_hit_where_it_stands()
    {
        Element("world").At(Alignment.Center, 2, 1).With<Image>().As(out var sign);
        var board = Element("board").With<Canvas>(c => c.Mode = CanvasMode.World).Holds(sign);
        board.Position = new Vector3(1, 2, 0);
        Scenes.Active.Add(board.Object);
        // The sign spans 0 to 2 by 1.5 to 2.5 around (1, 2), so this point is just inside its
        // upper right corner, and 40 pixels further right is outside.
        var screen = _stage.Camera.ToScreen(new Vector3(1.9f, 2.4f, 0));
        Assert.Equal("world", Hit(screen.X, screen.Y));
        Assert.Equal("-", Hit(screen.X + 40, screen.Y));
    }

    private static string Hit(float x, float y) => Hits.At(new Vector2(x, y), out _)?.Name ?? "-";

    private sealed class Hole : Component, IRaycastFilter
    {
        /// <summary>
        /// Refuses each point. The filter sits on holder, yet it also closes the front inside it.
        /// </summary>
        public bool Accepts(Vector2 screen, Camera camera) => false;
    }
}
