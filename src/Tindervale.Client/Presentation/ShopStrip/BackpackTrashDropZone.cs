using System.Numerics;
using Tindervale.Client.Core;
using Tindervale.Client.UI.Widgets;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Objects;
using Tindervale.Engine.UI;

namespace Tindervale.Client.Presentation.ShopStrip;

/// <summary>Where the player drops a weapon to sell it. The price shows as long as he holds one of his own.</summary>
public class BackpackTrashDropZone : SceneComponentBase
{
    public SceneObject inactiveContainer = null!;
    public SceneObject idleContainer = null!;

    /// <summary>Shown while a weapon that can be sold is in hand.</summary>
    public SceneObject hoveredContainer = null!;

    public SceneObject priceRoot = null!;
    public TextLabel priceText = null!;

    private bool _isDragActive;
    private bool _baseInteractable = true;
    private bool _interactionBlocked;
    private int? _shownPrice;

    public bool Interactable { get; set; } = true;

    public bool IsScreenPositionOver(Vector2 screenPosition, Camera? uiCamera) =>
        ((RectTransform)Transform).Contains(screenPosition, uiCamera);

    /// <summary>Sets whether the dragged weapon can be sold.</summary>
    public void SetInteractive(bool interactive)
    {
        _baseInteractable = interactive;
        RefreshInteractableState();
    }

    /// <summary>Keeps the player from selling whatever the weapon, as long as a tutorial wants it.</summary>
    public void SetInteractionBlocked(bool isBlocked)
    {
        _interactionBlocked = isBlocked;
        RefreshInteractableState();
    }

    public void RefreshInteractableState()
    {
        Interactable = _baseInteractable && !_interactionBlocked;
        UpdateLook();
    }

    public void SetDragState(bool isDragActive)
    {
        _isDragActive = isDragActive;
        UpdateLook();
    }

    public void SetPrice(int price)
    {
        // Called every frame of a drag.
        if (_shownPrice == price) return;
        _shownPrice = price;
        priceText.Text = Amounts.Plain(Math.Max(0, price));
    }

    public void SetPriceVisible(bool isVisible) => priceRoot.SetActive(isVisible);

    protected override void OnWake()
    {
        base.OnWake();
        SetDragState(false);
        SetPriceVisible(false);
    }

    private void UpdateLook()
    {
        inactiveContainer.SetActive(!Interactable);
        idleContainer.SetActive(Interactable && !_isDragActive);
        hoveredContainer.SetActive(Interactable && _isDragActive);
    }
}
