using System.Numerics;

namespace Tindervale.Client.Presentation.Backpack.Dragging;

/// <summary>What the pointer does in one frame.</summary>
/// <param name="screenPosition">In reference units of the picture.</param>
/// <param name="pointerWorldPosition">On the plane in which weapons are dragged.</param>
/// <param name="pointerDownThisFrame">Pressed in this frame.</param>
/// <param name="pointerUpThisFrame">Released in this frame, or taken away.</param>
/// <param name="pointerHeld">Pressed; from the frame of the press on.</param>
public readonly record struct BackpackDragInputState(
    Vector2 screenPosition, Vector3 pointerWorldPosition, bool pointerDownThisFrame, bool pointerUpThisFrame, bool pointerHeld);
