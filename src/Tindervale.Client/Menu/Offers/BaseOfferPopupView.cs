/*
 * Gives offer popups their shared behaviour: reading the offer from the window's args, deciding
 * when the refusal button appears, and declining. ApplyArgs stores the request before it calls
 * ApplyOffer, so an override can rely on either. A derived view must contain a NoThanksButtonView,
 * or ApplyArgs throws, and it connects its own refusal buttons through DeclineWith.
 */
using Tindervale.Client.UI.Widgets;
using Tindervale.Client.UI.Windows;
using Tindervale.Engine.Core;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Meta.Offers;
using Tindervale.Gameplay.Meta.Offers.Registration;

namespace Tindervale.Client.Menu.Offers;

/// <summary>A popup that shows an offer.</summary>
public abstract class BaseOfferPopupView : BaseWindow
{
    private const string INVALID_ARGUMENTS_SUFFIX = " requires OfferWindowArgs.";

    private NoThanksButtonView? _noThanksButtonView;

    /// <summary>Raised when the player declines the offer; the window closes right after.</summary>
    public event Action? NoThanksRequested;

    public OfferPopupRequest Request { get; private set; }

    /// <summary>Whether the window knows what to show without an offer of its own.</summary>
    protected virtual bool OpensWithoutOffer => false;

    public override void ApplyArgs(IWindowArgs? args)
    {
        var noThanks = FindNoThanksButton() ?? throw new UnassignedFieldException($"{GetType().Name} requires a child NoThanksButtonView.");
        // The "or" belongs to the pattern, so OpensWithoutOffer is required for null and for
        // EmptyWindowArgs alike. Without it both reach the exception below.
        if (OpensWithoutOffer && args is null or EmptyWindowArgs)
        {
            // Clears the request of an earlier opening, so that no old offer is taken for the
            // current one.
            Request = default;
            noThanks.SetShowImmediately(true);
            return;
        }

        if (args is not OfferWindowArgs offer) throw new ArgumentException(GetType().Name + INVALID_ARGUMENTS_SUFFIX, nameof(args));
        Request = offer.Request;
        noThanks.SetShowImmediately(Request.ShowMode == OfferShowMode.Manual);
        ApplyOffer(Request);
    }

    /// <summary>Override to read the request directly when the window opens.</summary>
    protected virtual void ApplyOffer(OfferPopupRequest request)
    {
    }

    protected override void ValidateDependencies()
    {
        base.ValidateDependencies();
        RequireAssigned(FindNoThanksButton(), nameof(_noThanksButtonView));
    }

    protected void DeclineWith(Button button) => button.Clicked += HandleNoThanksClicked;

    /// <summary>
    /// The button is searched for once and then kept, and searched for again if it has been
    /// destroyed. Inactive objects count, since the button may be hidden at that time.
    /// </summary>
    private NoThanksButtonView? FindNoThanksButton() =>
        _noThanksButtonView.IsAlive() ? _noThanksButtonView : _noThanksButtonView = Object.Find<NoThanksButtonView>(inactive: true);

    private void HandleNoThanksClicked()
    {
        NoThanksRequested?.Invoke();
        Close(WindowCloseReason.User);
    }
}
