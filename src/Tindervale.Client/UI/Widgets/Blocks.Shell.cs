using Tindervale.Client.UI.Windows;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Objects;
using Tindervale.Engine.UI;
using static Tindervale.Engine.UI.Elements;

namespace Tindervale.Client.UI.Widgets;

// The frame around a scene's windows: layers, dimmer and sections.
public static partial class Blocks
{
    private static readonly Color s_shade = Color.FromHex("#1A1026B4");

    /// <summary>The room that the menu's counters and title take above a section, and its tabs below.</summary>
    public static Padding SectionMargin { get; } = new(0f, 290f, 0f, 366f);

    /// <summary>The nodes that hold a scene's windows, one for each layer.</summary>
    public static RectTransform Layers(out WindowLayerRoots roots)
    {
        roots = new WindowLayerRoots
        {
            backgroundRoot = Layer("Background"),
            sectionRoot = Layer("Section"),
            headerRoot = Layer("Header"),
            footerRoot = Layer("Footer"),
            popupRoot = Layer("Popup"),
            overlayRoot = Layer("Overlay"),
            forcedOverlayRoot = Layer("ForcedOverlay"),
        };
        var layers = Element("Layers").Fill();
        foreach (var layer in Enum.GetValues<WindowLayer>()) roots.GetRoot(layer)!.SetParent(layers);
        return layers;

        static RectTransform Layer(string name) => Element(name + "Layer").Fill();
    }

    /// <summary>The shade behind the top popup.</summary>
    public static RectTransform Dimmer(out DimmerController dimmer)
    {
        var shade = Element("Shade").Fill().With<Image>(image => image.Color = s_shade)
            .With(out Canvas canvas).With(out CanvasGroup group, g => g.Alpha = 0f).With(out Button area).Off();
        return Element("Dimmer").Fill().Holds(shade).With(out dimmer, control =>
        {
            control.root = shade.Object;
            control.sortingCanvas = canvas;
            control.canvasGroup = group;
            control.clickAreaButton = area;
        });
    }

    /// <summary>The root of a section of the menu.</summary>
    /// <param name="contents">What lies between the header and the footer.</param>
    public static RectTransform Section<TView>(string name, out TView view, out RectTransform contents) where TView : BaseWindow, new() =>
        Element(name).Fill().With(out view).Holds(Element("Contents").Fill(SectionMargin).As(out contents));

    /// <summary>The band behind a section's counters and title, below which its contents scroll away.</summary>
    /// <param name="height">How far it reaches into the contents.</param>
    public static RectTransform Hem(float height = 0f)
    {
        var above = SectionMargin.Top;
        return Element("Hem").Along(Edge.Top, above + height + 14f, -above).On("ui/header");
    }

    extension(RectTransform element)
    {
        /// <summary>Moves the element directly below another layer in the drawing order.</summary>
        public RectTransform PutBelow(Transform? layer)
        {
            new LayerPlacement(element).MoveDirectlyBefore(layer?.Parent, layer);
            return element;
        }
    }
}
