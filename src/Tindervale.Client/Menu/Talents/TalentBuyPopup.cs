/*
 * Fills and places the popup for one talent and reports the wish to buy it. Build creates the
 * widgets and fills the two dictionaries, from which Show picks the tail and the offset for a
 * direction. KeepWithin corrects the height afterwards and must follow Show, since Show puts the
 * container back to its plain offset. A click only raises BuyRequested; the purchase itself is
 * left to the listener.
 */
using System.Numerics;
using Tindervale.Client.Core;
using Tindervale.Client.UI.Widgets;
using Tindervale.Engine.Core;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Objects;
using Tindervale.Engine.UI;

namespace Tindervale.Client.Menu.Talents;

/// <summary>The popup beside a talent, with its description and buy button.</summary>
public sealed partial class TalentBuyPopup : SceneComponentBase
{
    /// <summary>
    /// Build enters right, up and down. Show compares the keys through IsSame instead of looking
    /// them up, so a direction with a small rounding error still matches.
    /// </summary>
    private readonly Dictionary<Vector3, SceneObject> _arrowsByDirection = [];
    private readonly Dictionary<Vector3, Vector2> _offsetsContainerByDirection = [];
    private readonly Color _enoughCurrencyColor = Color.White;
    private readonly Color _notEnoughCurrencyColor = Palette.TooDear;
    private RectTransform _rootContainer = null!;
    private RectTransform _sideTail = null!;
    private TextLabel _titleText = null!;
    private TextLabel _descriptionText = null!;
    private Button _buyButton = null!;
    private PriceButton _priceButton = null!;
    private TextLabel _costText = null!;
    private TextLabel _requiredLevelText = null!;
    private CompositeModeGameObjectToggle _buttonStateToggle = null!;
    private SizeImageAdapter _sizeImageAdapter = null!;

    /// <summary>
    /// Kept from the last Show, because the click handler needs it later.
    /// </summary>
    private TalentBuyPopupButtonState _state;

    public event Action? BuyRequested;

    /// <summary>Whether two directions are approximately equal in x and y.</summary>
    public static bool IsSame(Vector3 a, Vector3 b) => Numbers.Approximately(a.X, b.X) && Numbers.Approximately(a.Y, b.Y);

    /// <param name="anchor">The point on the talent, in the space of the popup's parent.</param>
    /// <param name="direction">Chooses the tail: right puts the popup beside the talent, up below it, down above it.</param>
    public void Show(Vector2 anchor, Vector3 direction, TalentPopupRenderData data)
    {
        ((RectTransform)Transform).AnchoredPosition = anchor;
        _state = data.ButtonState;
        _titleText.Text = data.TitleText;
        _descriptionText.Text = data.DescriptionText;
        _costText.Text = data.CostText;
        _costText.Color = _state == TalentBuyPopupButtonState.NotEnoughCurrency ? _notEnoughCurrencyColor : _enoughCurrencyColor;
        _sizeImageAdapter.Object.SetActive(data.CurrencySpriteData is not null);
        if (data.CurrencySpriteData is not null) _sizeImageAdapter.SetSprite(data.CurrencySpriteData);
        _requiredLevelText.Text = data.RequiredLevelText;
        // Build lists the toggles as lock, nothing, glow. The order of the enum's values has to
        // agree with that list.
        _buttonStateToggle.SetActive(true, (int)_state);
        // Once the talent is bought the button goes away, leaving the row with the check mark that
        // Build puts in the same place.
        _buyButton.Object.SetActive(!data.IsPurchased);
        // Only Unavailable blocks the button. With too little currency it can still be clicked,
        // and BuyRequested is raised, so the listener has to handle that case.
        _buyButton.Interactable = _state != TalentBuyPopupButtonState.Unavailable;
        _priceButton.CanPay = _state != TalentBuyPopupButtonState.NotEnoughCurrency;
        foreach (var (arrowDirection, arrow) in _arrowsByDirection) arrow.SetActive(IsSame(arrowDirection, direction));
        foreach (var (offsetDirection, offset) in _offsetsContainerByDirection)
        {
            if (IsSame(offsetDirection, direction)) _rootContainer.AnchoredPosition = offset;
        }

        Object.SetActive(true);
    }

    /// <summary>Beside a talent at the upper or lower edge, moves the popup into sight. Its tail stays at the talent.</summary>
    public void KeepWithin(RectTransform area)
    {
        // An active side tail means that the popup stands beside the talent. Above or below it,
        // nothing is moved.
        if (!_sideTail.Object.ActiveSelf) return;
        var body = _rootContainer.BoundsIn(area);
        // The first term lifts a popup that is too low, the second lowers one that is too high.
        // With an area from -900 to 900, a lower edge at -1000 gives -900 + 60 + 1000 = 160
        // upwards.
        var shift = MathF.Max(area.Rect.Y + Margin - body.Y, 0f) - MathF.Max(body.MaxY + Margin - area.Rect.MaxY, 0f);
        // TailTravel is 0.5 * 690 - 100 = 245. A popup that would need more stays partly outside
        // the margin, so that its tail does not reach a corner.
        shift = Math.Clamp(shift, -TailTravel, TailTravel);
        _rootContainer.AnchoredPosition += new Vector2(0f, shift);
        // The tail is a child of the container and moves along with it, so the opposite shift
        // holds it at the talent. Y is set, not added to, so earlier shifts do not pile up.
        _sideTail.AnchoredPosition = _sideTail.AnchoredPosition with { Y = -shift };
    }

    public void Hide() => Object.SetActive(false);

    protected override void OnWake()
    {
        base.OnWake();
        _buyButton.Clicked += HandleBuyClicked;
        Hide();
    }

    protected override void ValidateDependencies()
    {
        RequireNotNull(_arrowsByDirection, nameof(_arrowsByDirection));
        RequireNotNull(_offsetsContainerByDirection, nameof(_offsetsContainerByDirection));
    }

    private void HandleBuyClicked()
    {
        if (_state != TalentBuyPopupButtonState.Unavailable) BuyRequested?.Invoke();
    }
}
