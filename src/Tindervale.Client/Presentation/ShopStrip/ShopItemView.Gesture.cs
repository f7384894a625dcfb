using System.Numerics;
using Tindervale.Engine.Core;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Battle.Backpack;
using Tindervale.Gameplay.Core;

namespace Tindervale.Client.Presentation.ShopStrip;

// A finger on the card wants to scroll the strip, to take the weapon out, or to know more of it. Which of these shows in how
// it moves and how long it stays.
public sealed partial class ShopItemView : IPotentialDrag, IPointerDown, IBeginDrag, IDrag, IEndDrag, IPointerUp, IPointerClick
{
    // While the strip can scroll, a weapon is taken out by moving this far up or down, or by holding it.
    public float dragStartVerticalThreshold = 100f;
    public float scrollStartHorizontalThreshold = 8f;

    /// <summary>How much further the finger must have come in one direction than in the other to mean it.</summary>
    public float dragDirectionBias = 1.2f;

    /// <summary>Real seconds that a card must be held to start a drag without moving.</summary>
    public float longPressDragDelay = 0.3f;

    public float longPressMoveTolerance = 20f;

    private ScrollView? _scrollRect;
    private ShopItemGestureState _gestureState;
    private bool _isPointerHeld;
    private bool _canStartItemDrag;
    private double _pointerDownTime;
    private PointerEvent? _pointerDownEventData;
    private Vector2? _pressedShapePoint;

    /// <summary>Whether the start of this drag was forwarded to the scroll view.</summary>
    private bool _hasForwardedScrollGesture;

    /// <summary>Whether the pointer was released before the scroll view received the end of its drag.</summary>
    private bool _isWaitingForScrollEndDrag;

    private bool _wasScrollEnabledBeforeDrag;

    /// <summary>Whether to ignore the next click because it only ends a drag.</summary>
    private bool _suppressNextClick;

    private enum ShopItemGestureState
    {
        None = 0,
        Scroll = 1,
        ItemDrag = 2,

        /// <summary>The drag was refused because the player cannot afford the offer.</summary>
        Rejected = 3,
    }

    private bool CanScroll => _scrollRect is { Enabled: true };

    public void OnPotentialDrag(PointerEvent e) => _scrollRect?.OnPotentialDrag(e);

    public void OnPointerDown(PointerEvent e)
    {
        ClearPointerGestureState();

        // A drag that ended elsewhere was followed by no click.
        _suppressNextClick = false;
        _isPointerHeld = true;
        _wasScrollEnabledBeforeDrag = CanScroll;
        _pointerDownTime = Time.Real;
        _pointerDownEventData = e;
        _pressedShapePoint = FindPressedShapePoint(e);
        ShowPressed(true);
    }

    public void OnBeginDrag(PointerEvent e)
    {
        // Holding the card may have decided already.
        if (_gestureState is ShopItemGestureState.ItemDrag or ShopItemGestureState.Rejected) return;
        _gestureState = ShopItemGestureState.None;
        _wasScrollEnabledBeforeDrag = CanScroll;
        _hasForwardedScrollGesture = false;
    }

    public void OnDrag(PointerEvent e)
    {
        _pointerDownEventData = e;
        var way = e.Position - e.PressPosition;
        switch (_gestureState)
        {
            case ShopItemGestureState.Scroll:
                ForwardScrollDrag(e, way);
                break;
            case ShopItemGestureState.None when !CanScroll:
                if (way != Vector2.Zero) TryStartItemDrag(e);
                break;
            case ShopItemGestureState.None when IsMeant(way.X, way.Y, scrollStartHorizontalThreshold):
                _gestureState = ShopItemGestureState.Scroll;
                ForwardScrollDrag(e, way);
                break;
            case ShopItemGestureState.None when IsMeant(way.Y, way.X, dragStartVerticalThreshold):
                TryStartItemDrag(e);
                break;
        }
    }

    public void OnEndDrag(PointerEvent e) => FinishGesture(e);

    public void OnPointerUp(PointerEvent e)
    {
        ShowPressed(false);
        if (!_hasForwardedScrollGesture || _gestureState == ShopItemGestureState.ItemDrag)
        {
            FinishGesture(e);
            return;
        }

        _isPointerHeld = false;
        _isWaitingForScrollEndDrag = true;
    }

    public void OnPointerClick(PointerEvent e)
    {
        if (!_suppressNextClick) _callbacks.OnPointerClick?.Invoke(WeaponId, _weaponLevel);
        _suppressNextClick = false;
    }

    protected override void OnUpdate()
    {
        if (_isWaitingForScrollEndDrag)
        {
            FinishGesture(_pointerDownEventData);
            return;
        }

        if (!_isPointerHeld || _gestureState != ShopItemGestureState.None || _hasForwardedScrollGesture || _pointerDownEventData is not { } e
            || Time.Real - _pointerDownTime < MathF.Max(longPressDragDelay, 0f)
            || Vector2.Distance(e.Position, e.PressPosition) > MathF.Max(longPressMoveTolerance, 0f)) return;
        TryStartItemDrag(e);
    }

    private bool IsMeant(float along, float across, float threshold) =>
        MathF.Abs(along) >= MathF.Max(threshold, 0f) && MathF.Abs(along) > MathF.Abs(across) * MathF.Max(dragDirectionBias, 1f);

    private void ForwardScrollDrag(PointerEvent e, Vector2 way)
    {
        if (!CanScroll) return;
        if (!_hasForwardedScrollGesture)
        {
            _scrollRect!.OnBeginDrag(e);
            _hasForwardedScrollGesture = true;
        }

        if (way != Vector2.Zero) _suppressNextClick = true;
        _scrollRect!.OnDrag(e);
    }

    private void TryStartItemDrag(PointerEvent e)
    {
        if (_gestureState is ShopItemGestureState.ItemDrag or ShopItemGestureState.Rejected) return;
        if (!_canStartItemDrag)
        {
            _gestureState = ShopItemGestureState.Rejected;
            _callbacks.OnBeginDragRejected?.Invoke(_index);
            return;
        }

        _gestureState = ShopItemGestureState.ItemDrag;
        _suppressNextClick = true;
        if (_scrollRect.IsAlive())
        {
            if (_hasForwardedScrollGesture) _scrollRect.OnEndDrag(e);
            _scrollRect.StopMovement();
            _scrollRect.Enabled = false;
            _hasForwardedScrollGesture = false;
        }

        HideVisualForDrag();
        _callbacks.OnBeginDrag?.Invoke(_index, BuildDragStartData(e));
    }

    private void FinishGesture(PointerEvent? e)
    {
        var wasScroll = _gestureState == ShopItemGestureState.Scroll || _hasForwardedScrollGesture;
        var wasDrag = _gestureState == ShopItemGestureState.ItemDrag;
        ClearPointerGestureState();
        if ((!wasScroll && !wasDrag) || !_scrollRect.IsAlive()) return;
        if (_scrollRect.Enabled && e is not null) _scrollRect.OnEndDrag(e);
        _scrollRect.Enabled = _wasScrollEnabledBeforeDrag;
    }

    /// <summary>Ends the gesture of a card that is disabled while still pressed.</summary>
    private void AbandonGesture() => FinishGesture(_pointerDownEventData);

    private void ResetGesture()
    {
        ClearPointerGestureState();
        _suppressNextClick = false;
    }

    private void ClearPointerGestureState()
    {
        _pointerDownEventData = null;
        _gestureState = ShopItemGestureState.None;
        _isPointerHeld = _hasForwardedScrollGesture = _isWaitingForScrollEndDrag = false;
    }

    /// <summary>Where the press lies in the weapon's shape, counted in cells; null if it is on none of its cells.</summary>
    private Vector2? FindPressedShapePoint(PointerEvent e)
    {
        if (CurrentShape is not { HasCells: true } shape || previewCellsRoot.Rect is not { Width: > 0f, Height: > 0f } picture
            || !previewCellsRoot.TryScreenToLocal(e.PressPosition, e.PressCamera, out var press)) return null;
        var point = (press - picture.Min) / picture.Size * PreviewGridSize - new Vector2(_previewShift.x, _previewShift.y);
        return shape.occupiedCells.Contains(new GridCoord((int)MathF.Floor(point.X), (int)MathF.Floor(point.Y))) ? point : null;
    }

    /// <summary>
    /// Pressed on a cell of its shape, the weapon is held by that cell; anywhere else on the card by its middle. So the pointer
    /// stays on it wherever the card was taken.
    /// </summary>
    private ShopItemDragStartData BuildDragStartData(PointerEvent e)
    {
        if (CurrentShape is not { HasCells: true, occupiedCells: var cells }) return new ShopItemDragStartData(e.Position);
        var point = _pressedShapePoint ?? MiddleOf(cells);
        var cell = ShapeCells.FindNearest(cells, point);
        var offset = point - ShapeCells.MiddleOf(cell);
        return new ShopItemDragStartData(e.Position, cell, offset, cell, offset);
    }
}
