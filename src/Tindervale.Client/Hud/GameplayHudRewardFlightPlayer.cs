/*
 * Plays a batch of ad ticket pictures from a place on the screen to a target element. The overload
 * that takes a source element works out its screen position and calls the other, which starts the
 * flight without waiting for it. The completion callback runs only after a batch that played to
 * its end, so callers must not rely on it for anything that has to happen.
 */
using System.Numerics;
using Tindervale.Client.UI.RewardFlights;
using Tindervale.Engine.Core;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Objects;
using Tindervale.Engine.Tasks;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Core;
using Tindervale.Gameplay.Meta.Rewards;

namespace Tindervale.Client.Hud;

/// <summary>Lets ad tickets that the player gains in a run fly into their counter.</summary>
/// <param name="owner">Destroying it cancels the flights.</param>
/// <param name="visualCatalog">Without it nothing flies.</param>
public sealed class GameplayHudRewardFlightPlayer(Component owner, RewardFlightVisualCatalogSO? visualCatalog, UiRewardFlightPlayer flights)
{
    /// <param name="onBatchCompleted">Called when the last ticket has arrived.</param>
    public void PlayAdsTicketFlight(Vector2 sourceScreenPosition, RectTransform? target, int amount, Action? onBatchCompleted)
    {
        if (target.IsAlive() && amount > 0) PlayAdsTicketFlightAsync(sourceScreenPosition, target, amount, onBatchCompleted).Forget(owner);
    }

    public void PlayAdsTicketFlight(RectTransform? source, RectTransform? target, int amount, Action? onBatchCompleted)
    {
        if (!source.IsAlive() || Camera.Main is not { } camera) return;
        // The middle of the source goes from its own space through world space to the screen, the
        // form the other overload expects.
        var place = camera.ToScreen(new Vector3(source.ToWorld(source.Rect.Center), 0f));
        PlayAdsTicketFlight(new Vector2(place.X, place.Y), target, amount, onBatchCompleted);
    }

    private async Task PlayAdsTicketFlightAsync(Vector2 source, RectTransform target, int amount, Action? onBatchCompleted)
    {
        // A missing visual or a start that cannot be mapped into the flight root ends this
        // silently, without the callback.
        if (visualCatalog is null || !visualCatalog.TryGetVisual(GameConstants.CurrencyIds.AdSkipTicket, amount, out var visual)
            || !flights.FlightRoot.TryScreenToLocal(source, null, out var start)) return;
        // The number of pictures comes from the visual found for the amount, not from the amount
        // itself.
        if (await flights.PlayBatchAsync(visual.Prefab, start, target, visual.FlightCount, null, owner.DestroyToken)) onBatchCompleted?.Invoke();
    }
}
