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
/// counter only the latest run goes on, from what the counter shows. Changes that come before it has arrived add up to one number.
/// </summary>
internal sealed class HeaderCurrencyAnimator(
    HeaderController header, WalletStateData wallet, UiRewardFlightPlayer flightPlayer, CancellationToken end)
{
    private const float ShortestRun = 0.01f;

    private readonly Dictionary<string, Run> _latestRuns = new(StringComparer.Ordinal);
    private readonly Dictionary<string, DeltaText> _latestTexts = new(StringComparer.Ordinal);

    public required float Duration { get; init; }

    public Template<RewardDeltaTextView>? GainText { get; init; }

    public Template<RewardDeltaTextView>? LossText { get; init; }

    public void PlayChanges(MetaStateChangeSet changes)
    {
        if (changes.CurrencyIds.Count == 0) header.RefreshCurrencyValues();
        foreach (var currencyId in changes.CurrencyIds) PlayChange(currencyId);
    }

    /// <summary>
    /// Shows a signed number at the target. It takes the place of an earlier one for the same thing, and includes its amount while
    /// that is still being counted. Numbers for other things stay at the target, and it rises beyond them.
    /// </summary>
    /// <param name="target">The counter or tab that the change belongs to.</param>
    /// <param name="id">The currency or fighter that the player has more or less of.</param>
    /// <param name="delta">How much more or less.</param>
    /// <param name="picture">Stands beside the number, for a target that does not say by itself what it counts.</param>
    public void SpawnDeltaText(RectTransform? target, string id, int delta, Template? picture = null)
    {
        if (!target.IsAlive()) return;
        if (_latestTexts.Remove(id, out var earlier))
        {
            Lifetime.Destroy(earlier.Object);
            if (Time.Real < earlier.CountedAt) delta += earlier.Amount;
        }

        if (delta == 0 || (delta < 0 ? LossText : GainText) is not { } template) return;
        var root = flightPlayer.FlightRoot;
        var text = Templates.Create(template, root);
        if (picture is not null) text.AddPicture(picture);
        var row = 0;
        while (_latestTexts.Values.Any(other => other.Target == target && other.Row == row && other.Object.IsAlive())) row++;
        _latestTexts[id] = new DeltaText(text.Object, delta, Time.Real + Duration, target, row);
        var place = flightPlayer.ResolveLocalCenter(target);

        // Away from the edge of the screen, where there is room.
        if (place.Y > root.Rect.Center.Y) text.moveOffset = -text.moveOffset;
        text.Transform.LocalPosition = new Vector3(place + row * text.moveOffset, 0f);
        text.Play(delta);
    }

    /// <summary>Takes the numbers away, for when the counters beside them go or move.</summary>
    public void RemoveDeltaTexts()
    {
        foreach (var text in _latestTexts.Values) Lifetime.Destroy(text.Object);
        _latestTexts.Clear();
    }

    /// <summary>
    /// Counts up to the balance; completes on arrival or when a later change takes over. The balance is read every frame, since not
    /// every change starts a count of its own.
    /// </summary>
    public async Task RunToBalanceAsync(string currencyId, CancellationToken cancellationToken)
    {
        if (!header.TryGetCurrencyAmount(currencyId, out var from)) return;
        var run = _latestRuns[currencyId] = new Run();
        var duration = MathF.Max(Duration, ShortestRun);
        try
        {
            for (var elapsed = 0f; elapsed < duration;)
            {
                elapsed += Time.UnscaledDelta;
                var share = Numbers.Clamp01(elapsed / duration);
                run.Balance = wallet.GetCurrency(currencyId);
                header.TrySetCurrencyAmount(currencyId, Numbers.RoundToInt(from + (run.Balance - from) * share));
                await Frames.NextUpdate(cancellationToken);
                if (_latestRuns.GetValueOrDefault(currencyId) != run) return;
            }

            header.TrySetCurrencyAmount(currencyId, wallet.GetCurrency(currencyId));
        }
        finally
        {
            if (_latestRuns.GetValueOrDefault(currencyId) == run) _latestRuns.Remove(currencyId);
        }
    }

    private void PlayChange(string currencyId)
    {
        if (!header.TryGetCurrencyAmount(currencyId, out var known)) return;

        // A counter on its way shows neither the old balance nor the new one.
        if (_latestRuns.TryGetValue(currencyId, out var run)) known = run.Balance;
        var balance = wallet.GetCurrency(currencyId);
        if (known == balance) return;
        if (header.TryGetCurrencyNegativeFlightTarget(currencyId, out var target))
        {
            SpawnDeltaText(target, currencyId, balance - known);
            RunToBalanceAsync(currencyId, end).Forget(header);
        }
        else
        {
            _latestRuns.Remove(currencyId);
            header.TrySetCurrencyAmount(currencyId, balance);
        }
    }

    /// <summary>A counter on its way to a balance.</summary>
    private sealed class Run
    {
        public int Balance { get; set; }
    }

    /// <param name="CountedAt">When the counter has arrived, in seconds of real time.</param>
    /// <param name="Row">How many numbers had their places between it and the target.</param>
    private readonly record struct DeltaText(SceneObject Object, int Amount, double CountedAt, RectTransform Target, int Row);
}
