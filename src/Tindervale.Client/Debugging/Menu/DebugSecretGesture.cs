using System.Numerics;
using Tindervale.Engine.Core;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.UI;

namespace Tindervale.Client.Debugging.Menu;

/// <summary>
/// Opens the developer menu where a build does not show it: many quick taps into the upper right corner of the picture, then
/// a long hold there. No player comes by it by accident: the corner lies outside of every button.
/// </summary>
public sealed class DebugSecretGesture
{
    public const int TapCount = 8;
    public const float RegionSize = 32f;
    public const float TapWindowSeconds = 0.6f;
    public const float HoldSeconds = 2.5f;

    private int _tapCount;
    private double _lastTouchTime = double.MinValue;
    private double? _holdStartTime;
    private bool _isActivated;

    /// <summary>Watches the pointer for a frame; true in the one that completes the gesture.</summary>
    public bool Tick()
    {
        if (!Pointer.Down && !Pointer.Held)
        {
            _holdStartTime = null;
            return false;
        }

        if (!IsInRegion(Pointer.Position))
        {
            End();
            return false;
        }

        if (Pointer.Down) CountTap();
        _lastTouchTime = Time.Real;
        if (_tapCount < TapCount || _isActivated) return false;
        _holdStartTime ??= Time.Real;
        return _isActivated = Time.Real - _holdStartTime >= HoldSeconds;
    }

    private static bool IsInRegion(Vector2 place) => place.X >= Screen.Width - RegionSize && place.Y >= Screen.Height - RegionSize;

    private void CountTap()
    {
        if (Time.Real - _lastTouchTime > TapWindowSeconds) End();
        _tapCount++;
    }

    private void End()
    {
        _tapCount = 0;
        _holdStartTime = null;
        _isActivated = false;
    }
}
