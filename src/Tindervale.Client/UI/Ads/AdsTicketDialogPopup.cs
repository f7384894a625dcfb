/*
 * Offers the player an ad or a ticket for one rewarded placement and leaves the outcome to its
 * listeners. ApplyArgs brings in the placement and the state of the ticket button, while OnWake
 * connects the three buttons to three events. The popup neither closes itself nor spends a ticket;
 * whoever subscribes to the events has to do so.
 */
using Tindervale.Client.UI.Windows;
using Tindervale.Engine.UI;

namespace Tindervale.Client.UI.Ads;

public sealed class AdsTicketDialogWindowArgs : IWindowArgs
{
    /// <param name="placement">The rewarded placement that the ad or ticket pays for.</param>
    public AdsTicketDialogWindowArgs(string placement, bool isTicketButtonInteractable)
    {
        // A null, empty or blank placement fails here, where the arguments are made, rather than
        // later when the ad button is initialized with it.
        if (string.IsNullOrWhiteSpace(placement)) throw new ArgumentException("Ads ticket dialog placement cannot be empty.", nameof(placement));
        (Placement, IsTicketButtonInteractable) = (placement, isTicketButtonInteractable);
    }

    public string Placement { get; }

    public bool IsTicketButtonInteractable { get; }
}

/// <summary>Lets the player pay with an ad or with a ticket. It only raises events for the buttons pressed.</summary>
public sealed partial class AdsTicketDialogPopup : BaseWindow, IGameplayModalWindow
{
    private AdsButton _adsButton = null!;
    private Button _ticketButton = null!;
    private Button _closeButton = null!;

    public event Action? AdsRequested;
    public event Action? TicketRequested;
    public event Action? UserCloseRequested;

    GameplayModalType IGameplayModalWindow.ModalType => GameplayModalType.AdsTicketDialog;

    public override void ApplyArgs(IWindowArgs? args)
    {
        // Null arguments fail this type test as well, so opening the window without arguments also
        // throws.
        if (args is not AdsTicketDialogWindowArgs dialog) throw new InvalidOperationException("AdsTicketDialogPopup requires AdsTicketDialogWindowArgs.");
        _adsButton.Initialize(dialog.Placement);
        SetTicketButtonInteractable(dialog.IsTicketButtonInteractable);
    }

    public void SetTicketButtonInteractable(bool isInteractable) => _ticketButton.Interactable = isInteractable;

    protected override void OnWake()
    {
        base.OnWake();
        _ticketButton.Clicked += HandleTicketClicked;
        _closeButton.Clicked += HandleCloseClicked;

        // Whoever listens shows the ad.
        _adsButton.SetRewardedRequestHandler(completed =>
        {
            // The event comes first and the button is then told false at once, whatever the
            // listeners do. A reward therefore has to come from whoever handles AdsRequested, not
            // from this callback.
            AdsRequested?.Invoke();
            completed(false);
        });
    }

    private void HandleTicketClicked() => TicketRequested?.Invoke();

    private void HandleCloseClicked() => UserCloseRequested?.Invoke();
}
