using Tindervale.Engine.UI;

namespace Tindervale.Client.UI.Windows;

/// <summary>The nodes of a scene below which its windows stand, from the lowest layer to the highest.</summary>
public sealed class WindowLayerRoots
{
    public RectTransform? backgroundRoot;
    public RectTransform? sectionRoot;
    public RectTransform? headerRoot;
    public RectTransform? footerRoot;
    public RectTransform? popupRoot;
    public RectTransform? overlayRoot;
    public RectTransform? forcedOverlayRoot;

    public RectTransform? GetRoot(WindowLayer layer) => layer switch
    {
        WindowLayer.Background => backgroundRoot,
        WindowLayer.Section => sectionRoot,
        WindowLayer.Header => headerRoot,
        WindowLayer.Footer => footerRoot,
        WindowLayer.Popup => popupRoot,
        WindowLayer.Overlay => overlayRoot,
        WindowLayer.ForcedOverlay => forcedOverlayRoot,
        _ => null,
    };
}
