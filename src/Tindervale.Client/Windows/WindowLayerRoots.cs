using Tindervale.Engine.Objects;

namespace Tindervale.Client.Windows;

/// <summary>The nodes of a scene below which its windows stand, from the lowest layer to the highest.</summary>
public sealed class WindowLayerRoots
{
    public Transform? backgroundRoot;
    public Transform? sectionRoot;
    public Transform? headerRoot;
    public Transform? footerRoot;
    public Transform? popupRoot;
    public Transform? overlayRoot;
    public Transform? forcedOverlayRoot;

    public Transform? GetRoot(WindowLayer layer) => layer switch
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
