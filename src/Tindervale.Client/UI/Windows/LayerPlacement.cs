using Tindervale.Engine.Core;
using Tindervale.Engine.Objects;

namespace Tindervale.Client.UI.Windows;

/// <summary>A layer that lies between others for a while, and the place where it belongs.</summary>
internal sealed class LayerPlacement
{
    private readonly Transform? _layer;
    private readonly Transform? _home;
    private readonly int _homeIndex;

    /// <summary>Remembers where the layer stands now.</summary>
    public LayerPlacement(Transform? layer)
    {
        _layer = layer.IsAlive() ? layer : null;
        _home = _layer?.Parent;
        _homeIndex = _layer?.SiblingIndex ?? 0;
    }

    /// <summary>Puts the layer right below another one, which must stand below the given parent.</summary>
    public void MoveDirectlyBefore(Transform? parent, Transform? nextLayer)
    {
        if (!_layer.IsAlive() || !parent.IsAlive() || !nextLayer.IsAlive() || nextLayer.Parent != parent) return;
        if (_layer.Parent != parent) _layer.SetParent(parent);
        var index = _layer.SiblingIndex;
        var next = nextLayer.SiblingIndex;
        if (next == index + 1) return;

        // The layer leaves its old place first, and what stood above it moves down.
        _layer.SiblingIndex = index < next ? next - 1 : next;
    }

    public void Restore()
    {
        if (!_layer.IsAlive() || !_home.IsAlive()) return;
        if (_layer.Parent != _home) _layer.SetParent(_home);
        var index = Math.Clamp(_homeIndex, 0, _home.ChildCount - 1);
        if (_layer.SiblingIndex != index) _layer.SiblingIndex = index;
    }
}
