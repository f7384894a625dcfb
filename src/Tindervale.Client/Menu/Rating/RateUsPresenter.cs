/*
 * Takes one rating per opening and closes the window after it, by way of the store page for the
 * best rating. The rating is completed in the prompt service while the window still plays its
 * animation. If the player leaves without rating, OnClosedAsync schedules another prompt instead.
 * _ratingSelected separates these two outcomes and is reset at each opening.
 */
using Tindervale.Client.UI.Windows;
using Tindervale.Engine.Core;
using Tindervale.Engine.Platform;
using Tindervale.Engine.Services;
using Tindervale.Engine.Tasks;
using Tindervale.Gameplay.Services.Analytics;
using Tindervale.Gameplay.Services.Publisher;

namespace Tindervale.Client.Menu.Rating;

public sealed class RateUsPresenterBinding : WindowPresenterBinding<RateUsWindow, EmptyWindowArgs>
{
    protected override Type PresenterType => typeof(RateUsPresenter);
}

/// <summary>Keeps the rating, and sends those who like the game best to its page in the store.</summary>
public sealed class RateUsPresenter : WindowPresenter<RateUsWindow, EmptyWindowArgs>
{
    private const int StoreRedirectRating = 5;
    private const string AndroidStoreAppId = "quillspire";

    [Inject] private readonly RateUsPromptService _promptService = null!;
    [Inject] private readonly AnalyticsService _analyticsService = null!;

    private bool _ratingSelected;

    protected override void OnCreated() => Window.RatingSelected += HandleRatingSelected;

    protected override void OnOpening(EmptyWindowArgs? args) => _ratingSelected = false;

    /// <summary>
    /// The pattern covers both reasons, and the flag applies to both. FinishAsync also closes with
    /// User after a low rating, and the flag keeps that from scheduling a retry.
    /// </summary>
    public override Task OnClosedAsync(RateUsWindow window, WindowCloseRequest request, CancellationToken cancellationToken) =>
        !_ratingSelected && request.Reason is WindowCloseReason.User or WindowCloseReason.Back
            ? _promptService.ScheduleRetryAsync(cancellationToken)
            : Task.CompletedTask;

    /// <summary>Opens the game's store page. Returns false if none is configured or it cannot be opened.</summary>
    private static bool OpenStorePage()
    {
        var store = ServiceSettings.Current.storePageUrl;
        return store.Length > 0 && Machine.Device.OpenUrl(store + AndroidStoreAppId);
    }

    private void HandleRatingSelected(int rating)
    {
        // Further taps during the animation are ignored, so the first rating stands.
        if (_ratingSelected) return;
        _ratingSelected = true;
        _analyticsService.TrackClick(Window.Id, $"rate_{rating}");
        FinishAsync(rating, OpenToken).Forget(Window);
    }

    /// <summary>Saves the rating and closes the window. Cancelled if the player closes it first; the rating still counts.</summary>
    private async Task FinishAsync(int rating, CancellationToken token)
    {
        try
        {
            // Started before the animation and without the token, so closing the window does not
            // cancel it.
            var completion = _promptService.CompleteAsync();
            try
            {
                await Window.PlayRatingSelectionAsync(rating, token);
            }
            finally
            {
                // Awaited even when the animation is cancelled or fails, so that an error in
                // saving is not lost.
                await completion;
            }

            // A 4 closes the window here; only a 5 goes on to the store.
            if (rating < StoreRedirectRating)
            {
                Window.Close(WindowCloseReason.User);
                return;
            }

            Window.BeginStoreWait();
            // If the page did not open, there is no return to wait for, and the window closes
            // right away.
            if (OpenStorePage()) await Window.WaitForStoreReturnAsync(token);
            Window.Close(WindowCloseReason.Redirect);
        }
        catch (OperationCanceledException)
        {
        }
        catch (Exception e)
        {
            // A failure still closes the window, since further taps are ignored and it could not
            // be finished otherwise.
            Log.Exception(e, Window);
            Window.Close(WindowCloseReason.Error);
        }
    }
}
