using System.Numerics;
using Tindervale.Client.UI.RewardFlights;
using Tindervale.Engine.Core;
using Tindervale.Engine.Objects;
using Tindervale.Engine.Tasks;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Save.Player;

namespace Tindervale.Client.Menu.Shell;

/// <summary>
/// Lets the header's counters run to the player's new balance, while a number beside them says what has changed. For each
/// counter only the latest run goes on, from what the counter shows.
/// </summary>
internal sealed class HeaderCurrencyAnimator(
    HeaderController header, WalletStateData wallet, UiRewardFlightPlayer flightPlayer, CancellationToken end)
{
    private const float ShortestRun = 0.01f;

    private readonly Dictionary<string, object> _latestRuns = new(StringComparer.Ordinal);
    private readonly Dictionary<RectTransform, SceneObject> _latestTexts = [];

    public required float Duration { get; init; }

    public Template<RewardDeltaTextView>? GainText { get; init; }

    public Template<RewardDeltaTextView>? LossText { get; init; }

    public void PlayChanges(MetaStateChangeSet changes)
    {
        if (changes.CurrencyIds.Count == 0) header.RefreshCurrencyValues();
        foreach (var currencyId in changes.CurrencyIds) PlayChange(currencyId);
    }

    /// <summary>Shows a signed number at the target, replacing an earlier one there, since two would overlap.</summary>
    public void SpawnDeltaText(RectTransform? target, int delta)
    {
        if ((delta < 0 ? LossText : GainText) is not { } template || !target.IsAlive() || flightPlayer.FlightRoot is not { } root) return;
        Lifetime.Destroy(_latestTexts.GetValueOrDefault(target));
        var text = Templates.Create(template, root);
        _latestTexts[target] = text.Object;
        var place = flightPlayer.ResolveLocalCenter(target);
        text.Transform.LocalPosition = new Vector3(place, 0f);

        // Away from the edge of the screen, where there is room.
        if (place.Y > root.Rect.Center.Y) text.moveOffset = -text.moveOffset;
        text.Play(delta);
    }

    /// <summary>
    /// Counts up to the balance; completes on arrival or when a later change takes over. The balance is read every frame, since not
    /// every change starts a count of its own.
    /// </summary>
    public async Task RunToBalanceAsync(string currencyId, CancellationToken cancellationToken)
    {
        if (!header.TryGetCurrencyAmount(currencyId, out var from)) return;
        var run = _latestRuns[currencyId] = new object();
        var duration = MathF.Max(Duration, ShortestRun);
        for (var elapsed = 0f; elapsed < duration;)
        {
            elapsed += Time.UnscaledDelta;
            var share = Numbers.Clamp01(elapsed / duration);
            header.TrySetCurrencyAmount(currencyId, Numbers.RoundToInt(from + (wallet.GetCurrency(currencyId) - from) * share));
            await Frames.NextUpdate(cancellationToken);
            if (_latestRuns.GetValueOrDefault(currencyId) != run) return;
        }

        header.TrySetCurrencyAmount(currencyId, wallet.GetCurrency(currencyId));
        _latestRuns.Remove(currencyId);
    }

    private void PlayChange(string currencyId)
    {
        var balance = wallet.GetCurrency(currencyId);
        if (!header.TryGetCurrencyAmount(currencyId, out var shown) || shown == balance) return;
        if (header.TryGetCurrencyNegativeFlightTarget(currencyId, out var target))
        {
            SpawnDeltaText(target, balance - shown);
            RunToBalanceAsync(currencyId, end).Forget(header);
        }
        else
        {
            _latestRuns.Remove(currencyId);
            header.TrySetCurrencyAmount(currencyId, balance);
        }
    }
}
