using Tindervale.Client.Core;
using Tindervale.Engine.Core;
using Tindervale.Engine.UI;

namespace Tindervale.Client.Menu.Camp;

/// <summary>Leads to one offer. Whether it is there to be seen is decided by the <see cref="MainMenuOfferController"/>.</summary>
public class OfferButton : SceneComponentBase
{
    private protected string? _offerId;
    private protected Button _button = null!;

    /// <summary>Raised with the id of the offer to open.</summary>
    public event Action<string>? Clicked;

    public string OfferId => _offerId ?? "";

    protected override void OnWake()
    {
        base.OnWake();
        _button.Clicked += HandleClicked;
    }

    protected override void ValidateDependencies()
    {
        HasOfferId();
    }

    private void HandleClicked()
    {
        if (HasOfferId()) Clicked?.Invoke(OfferId);
    }

    private bool HasOfferId()
    {
        if (!string.IsNullOrWhiteSpace(_offerId)) return true;
        Log.Error($"OfferButton on '{Name}' has empty _offerId.", this);
        return false;
    }
}
