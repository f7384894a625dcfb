using Tindervale.Engine.Objects;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Core.Localization;

namespace Tindervale.Client.Menu.MetaShop;

/// <summary>A wide card in the shop's carousel.</summary>
public sealed class MetaShopOfferCardView : Component
{
    internal LocalizedText? _title;
    internal Button? _button;

    private string _offerId = "";

    /// <summary>Raised with the offer's id when the card is pressed.</summary>
    public event Action<string>? Clicked;

    public void Configure(string offerId, LocalizationTerm title)
    {
        _offerId = offerId;
        _title?.Term = title.FullKey;
    }

    protected override void OnWake() => _button?.Clicked += HandleClicked;

    private void HandleClicked() => Clicked?.Invoke(_offerId);
}
