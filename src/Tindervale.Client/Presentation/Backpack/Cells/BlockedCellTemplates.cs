/*
 * Builds the views that cover barred backpack cells and registers them as templates under names
 * derived from the theme folders. Register finds the themes by their crate picture and gives each
 * template a closure, so Build assembles an object only when that closure runs. Picture and
 * Scatter supply the images and the burst of splinters, and the finished view is handed the
 * animator, the price text and the price root.
 */
using Tindervale.Client.Core;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Motion;
using Tindervale.Engine.Objects;
using Tindervale.Engine.Services;
using Tindervale.Engine.UI;
using static Tindervale.Engine.UI.Elements;

namespace Tindervale.Client.Presentation.Backpack.Cells;

/// <summary>What bars a cell in each theme: a crate with a price on it, or chains. They stand in the world, a cell is a unit.</summary>
internal static class BlockedCellTemplates
{
    private const float PriceSize = 0.25f;

    public static void Register()
    {
        foreach (var file in Resources.List("art/themes", "crate.svg"))
        {
            // With "art/themes/forest/crate.svg" the slice drops "art/" and "/crate.svg" and
            // leaves "themes/forest", which serves both for the template names and for the sprite
            // paths.
            var theme = file["art/".Length..^"/crate.svg".Length];
            Templates.Register(new Template<BackpackBlockedCellView>($"{theme}/label-1", () => Build($"{theme}/crate", $"{theme}/label-1")));
            Templates.Register(new Template<BackpackBlockedCellView>($"{theme}/label-2", () => Build($"{theme}/label-2", null)));
        }
    }

    private static SceneObject Build(string obstacle, string? tag)
    {
        var price = Element("Price").Fill().As(out var label).Holds(
            Picture("Tag", tag),
            Picture("Coin", "icons/currency-soft").At(Alignment.Center, 0.24f, 0.24f, -0.13f, -0.02f),
            Element("Text").At(Alignment.Center, 0.3f, 0.3f, 0.11f, -0.02f).With(out TextLabel text, t => t.FontSize = PriceSize));
        // The chain is evaluated from top to bottom: body and bits must be filled before the
        // animator is built, because its clips refer to them. Both triggers are accepted from any
        // state, and no transition leads back to Rest.
        return Element("BlockedCell").At(Alignment.Center, 1f, 1f)
            .With<Canvas>(c => (c.Mode, c.LayerName, c.Order) = (CanvasMode.World, SortingPlace.DefaultLayer, BattleOrder.BlockedCells))
            .Holds(
                Element("Obstacle").Fill().As(out var body).Holds(Picture("Crate", obstacle), price),
                Element("Bits").With(out ParticleEffect bits, Scatter))
            .With(out Animator animator, a => a.Controller = new AnimatorController().Trigger("Off").Trigger("LumberOff").Layer("Base", l => l
                .State("Rest")
                .State("Off", new Clip(0.3f).Scale(body, new Curve(Ease.OutQuad, (0f, 1f), (0.35f, 1.18f), (1f, 0f))).Event(0.1f, bits.Play))
                .State("LumberOff", new Clip(0.5f).Turn(body, new Curve(Ease.InQuad, (0f, 0f), (0.2f, -12f), (0.7f, 80f), (1f, 80f)))
                    .Scale(body, new Curve(Ease.InQuad, (0f, 1f), (0.6f, 1f), (1f, 0f))).Event(0.3f, bits.Play))
                .GoAny("Off", static p => p.Trigger("Off")).GoAny("LumberOff", static p => p.Trigger("LumberOff"))))
            .With<BackpackBlockedCellView>(v => (v.animator, v.priceText, v.priceRoot) = (animator, text, label.Object)).Object;
    }

    /// <summary>
    /// PlaysWhenEnabled is off so that the splinters fly when a clip event calls Play, not when the
    /// cell appears.
    /// </summary>
    private static void Scatter(ParticleEffect bits)
    {
        (bits.LayerName, bits.Order, bits.PlaysWhenEnabled) = (SortingPlace.TowerLayer, BattleOrder.Hits, false);
        (bits.Sprite, bits.Burst, bits.Duration, bits.Radius) = (SpriteStore.Find("effects/bit-splinter"), 14, 0.05f, 0.25f);
        (bits.Lifetime, bits.Speed, bits.Gravity, bits.Size) = ((0.3f, 0.6f), (1.5f, 3.5f), 9f, (0.15f, 0.3f));
        (bits.Turned, bits.Spin) = ((0f, 360f), (-400f, 400f));
    }

    /// <summary>
    /// A null path gives a disabled image, as for the tag of label-2. With RaycastTarget off the
    /// pictures do not intercept the pointer.
    /// </summary>
    private static RectTransform Picture(string name, string? path) =>
        Element(name).Fill().With<Image>(i => (i.Sprite, i.Enabled, i.RaycastTarget) = (SpriteStore.Find(path), path is not null, false));
}
