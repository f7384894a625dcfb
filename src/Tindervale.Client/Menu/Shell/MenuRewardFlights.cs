using Tindervale.Client.UI.RewardFlights;
using Tindervale.Engine.Tasks;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Core;
using Tindervale.Gameplay.Meta.Rewards;
using Tindervale.Gameplay.Save;

namespace Tindervale.Client.Menu.Shell;

/// <summary>
/// Lets rewards fly to the menu's header and footer, whose counters rise as they land. They are granted at take-off, so
/// that no save holds their price without them, whatever ends the flight.
/// </summary>
internal sealed class MenuRewardFlights(
    HeaderController header,
    FooterController footer,
    UiRewardFlightPlayer flightPlayer,
    RewardFlightVisualCatalogSO visualCatalog,
    HeaderCurrencyAnimator currencyAnimator,
    RewardService rewardService,
    SaveService saveService,
    CancellationToken end)
{
    private readonly RewardFlightTargetResolver _targetResolver = new(header, footer);
    private int _runningCount;

    /// <summary>Called when flights begin or end, so that the shell can update the footer.</summary>
    public required Action PlayingChanged { get; init; }

    public bool IsPlaying => _runningCount > 0;

    /// <param name="rewards">What flies. Equal ones fly as one.</param>
    /// <param name="resolveSource">Where they come from, asked when the frame is complete; without a source they do not fly.</param>
    /// <param name="grant">Gives one of them; null for rewards that the player has already and that are only shown.</param>
    /// <param name="cancellationToken">Ends the flights.</param>
    public async Task PlayAsync(
        IReadOnlyList<Reward>? rewards, Func<RectTransform?> resolveSource, Action<Reward>? grant, CancellationToken cancellationToken)
    {
        if (rewards is not { Count: > 0 }) return;
        rewards = rewardService.Group(rewards);
        _runningCount++;
        PlayingChanged();
        using var linked = CancellationTokenSource.CreateLinkedTokenSource(cancellationToken, end);
        try
        {
            if (grant is not null)
            {
                foreach (var reward in rewards) grant(reward);
                saveService.RequestForceSave();
            }

            if (await Frames.EndOfFrame(linked.Token).Quietly()) return;
            if (resolveSource() is { IsDestroyed: false } source) await FlyAsync(rewards, grant is not null, source, linked.Token).Quietly();
        }
        finally
        {
            _runningCount--;
            if (!IsPlaying && header.CanApplyPolicy) header.RefreshCurrencyValues();
            PlayingChanged();
        }
    }

    private Task FlyAsync(IReadOnlyList<Reward> rewards, bool runsCounters, RectTransform source, CancellationToken cancellationToken)
    {
        var flights = new List<Task>();
        foreach (var reward in rewards)
        {
            if (TryFindFlight(reward, out var target, out var visual))
                flights.Add(FlyAsync(reward, runsCounters, visual, source, target, cancellationToken));
        }

        return Task.WhenAll(flights);
    }

    private bool TryFindFlight(Reward reward, out RectTransform target, out RewardFlightVisual visual)
    {
        target = null!;
        visual = default;
        if (reward.Amount == 0 || reward.Kind is not (RewardKind.Currency or RewardKind.WeaponCard or RewardKind.WeaponUnlock)) return false;
        var targetId = reward.Kind == RewardKind.Currency ? reward.Id : GameConstants.CurrencyIds.TalentToken;
        if (!_targetResolver.TryGetTarget(targetId, out var found)) return false;
        if (!visualCatalog.TryGetVisual(reward.Id, reward.Amount, out visual)) return false;
        target = found;
        return true;
    }

    private async Task FlyAsync(
        Reward reward, bool runsCounter, RewardFlightVisual visual, RectTransform source, RectTransform target,
        CancellationToken cancellationToken)
    {
        var arrived = RewardFlightArrivalFeedback.GetProjectileArrivedCallback(reward, () => footer.PlayCurrencyArrivalVfx(target));
        await flightPlayer.PlayBatchAsync(visual.Prefab, source, target, visual.FlightCount, arrived, cancellationToken);
        if (reward.Amount > 0) header.PlayCurrencyArrivalVfx(reward.Id);
        var isCounter = header.TryGetCurrencyFlightTarget(reward.Id, out var counter) && counter == target;
        currencyAnimator.SpawnDeltaText(target, reward.Id, reward.Amount, isCounter ? null : visual.Prefab);
        if (runsCounter && reward.Kind == RewardKind.Currency && reward.Id != GameConstants.CurrencyIds.TrainingTicket)
            await currencyAnimator.RunToBalanceAsync(reward.Id, cancellationToken);
    }
}
