using Tindervale.Client.Core;
using Tindervale.Client.Services.Audio;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Objects;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Services.Audio;

namespace Tindervale.Client.UI.Widgets;

/// <summary>A button with prices on it, which show whether the player can pay them.</summary>
public sealed class PriceButton : Component, IPointerDown
{
    internal Image?[] _priceIcons = [];
    internal TextLabel?[] _priceTexts = [];
    private readonly Color _enoughtColor = Color.White;
    private readonly Color _notEnoughtColor = Palette.TooDear;

    /// <summary>On while the player can pay all prices, off otherwise.</summary>
    internal ModeGameObjectToggle? _inactiveToggle;

    public readonly record struct PriceState(int Amount, bool HasEnough);

    public Button? Button { get; set; }

    /// <summary>Decides whether a click sounds like a purchase or like a refusal.</summary>
    public bool CanPay { get; set; } = true;

    public void SetPrices(IReadOnlyList<PriceState>? prices)
    {
        var count = prices?.Count ?? 0;
        for (var i = 0; i < _priceIcons.Length; i++) _priceIcons[i]?.Object.SetActive(i < count);
        var canPayAll = true;
        for (var i = 0; i < _priceTexts.Length; i++)
        {
            _priceTexts[i]?.Object.SetActive(i < count);
            if (i >= count || _priceTexts[i] is not { } label) continue;
            var price = prices![i];
            label.Text = Amounts.Plain(price.Amount);
            label.Color = price.HasEnough ? _enoughtColor : _notEnoughtColor;
            canPayAll &= price.HasEnough;
        }

        CanPay = canPayAll;
        _inactiveToggle?.SetActiveMode(canPayAll);
    }

    // Chosen before the click, because the purchase itself may leave the player unable to pay again.
    void IPointerDown.OnPointerDown(PointerEvent e)
    {
        if (Object.Get<ButtonSound>() is { } sound) sound.Sound = CanPay ? ESound.UX_BuyBtn : ESound.UX_DisabledBtn;
    }
}
