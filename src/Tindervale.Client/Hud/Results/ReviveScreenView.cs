/*
 * Asks the player whether to revive and passes the answer on as AgreeRequested or CancelRequested.
 * ApplyArgs connects both buttons and then calls Show; Hide and OnCloseAsync switch the content
 * off, and the next Show switches it on again.
 */
using Tindervale.Client.UI.Ads;
using Tindervale.Client.UI.Windows;
using Tindervale.Engine.Objects;
using Tindervale.Engine.UI;

namespace Tindervale.Client.Hud.Results;

/// <param name="reviveCurrencyReward">The coins that a revive grants.</param>
public sealed class ReviveWindowArgs(int reviveCurrencyReward, bool hasAdSkipTicket) : IWindowArgs
{
    public int ReviveCurrencyReward { get; } = reviveCurrencyReward;

    public bool HasAdSkipTicket { get; } = hasAdSkipTicket;
}

/// <summary>Offers to play the lost wave again for an ad. It only raises events for the buttons pressed.</summary>
public sealed partial class ReviveScreenView : BaseWindow, IGameplayModalWindow
{
    private SceneObject _reviveContent = null!;
    private AdsButton _reviveAgreeAdsButton = null!;
    private Button _reviveCancelButton = null!;

    public event Action? AgreeRequested;
    public event Action? CancelRequested;

    GameplayModalType IGameplayModalWindow.ModalType => GameplayModalType.Revive;

    public override void ApplyArgs(IWindowArgs? args)
    {
        if (args is not ReviveWindowArgs revive) throw new InvalidOperationException("ReviveScreenView requires ReviveWindowArgs.");
        _reviveCancelButton.Clicked += HandleCancelClicked;

        // Whoever listens shows the ad.
        _reviveAgreeAdsButton.SetRewardedRequestHandler(completed =>
        {
            // The listeners run first, then the button's callback gets false whatever they did.
            // The outcome of the ad does not pass through this view.
            AgreeRequested?.Invoke();
            completed(false);
        });
        Show(revive.ReviveCurrencyReward, revive.HasAdSkipTicket);
    }

    /// <param name="reviveCurrencyReward">Not shown.</param>
    public void Show(int reviveCurrencyReward, bool hasAdSkipTicket = false)
    {
        _reviveContent.SetActive(true);
        SetAdSkipTicketAvailable(hasAdSkipTicket);
        Object.SetActive(true);
    }

    public void SetAdSkipTicketAvailable(bool hasAdSkipTicket) => _reviveAgreeAdsButton.SetTicketMode(hasAdSkipTicket);

    public void Hide()
    {
        // Before initialization only the content is hidden, and the object itself stays active.
        if (IsInitialized) Close();
        else _reviveContent.SetActive(false);
    }

    public void ResetView() => Hide();

    protected override Task OnCloseAsync(WindowCloseRequest closeRequest, CancellationToken cancellationToken)
    {
        _reviveContent.SetActive(false);
        return Task.CompletedTask;
    }

    private void HandleCancelClicked() => CancelRequested?.Invoke();
}
