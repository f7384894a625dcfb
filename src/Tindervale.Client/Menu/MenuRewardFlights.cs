using Tindervale.Client.RewardFlights;
using Tindervale.Engine.Tasks;
using Tindervale.Engine.UI;
using Tindervale.Gameplay;
using Tindervale.Gameplay.Rewards;
using Tindervale.Gameplay.Saves;

namespace Tindervale.Client.Menu;

/// <summary>
/// Lets rewards fly to the menu's header and footer, and grants each as it lands. Whatever ends a flight early, the player
/// gets every reward, and gets it once.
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
    private readonly List<Delivery> _running = [];

    /// <summary>Flights have begun or ended, and the footer may have to follow.</summary>
    public required Action PlayingChanged { get; init; }

    public bool IsPlaying => _running.Count > 0;

    /// <param name="rewards">What flies. Equal ones fly as one.</param>
    /// <param name="resolveSource">Where they come from, asked when the frame is complete; without a source they do not fly.</param>
    /// <param name="grant">Gives one of them; null for rewards that the player has already and that are only shown.</param>
    /// <param name="cancellationToken">Ends the flights; the rest is granted at once.</param>
    public async Task PlayAsync(
        IReadOnlyList<Reward>? rewards, Func<RectTransform?> resolveSource, Action<Reward>? grant, CancellationToken cancellationToken)
    {
        if (rewards is not { Count: > 0 }) return;
        var delivery = new Delivery(rewardService.Group(rewards), grant);
        _running.Add(delivery);
        PlayingChanged();
        using var linked = CancellationTokenSource.CreateLinkedTokenSource(cancellationToken, end);
        try
        {
            if (await Frames.EndOfFrame(linked.Token).Quietly()) return;
            if (resolveSource() is { IsDestroyed: false } source) await FlyAsync(delivery, source, linked.Token).Quietly();
        }
        finally
        {
            delivery.GrantRest();
            _running.Remove(delivery);
            if (!IsPlaying && header.CanApplyPolicy) header.RefreshCurrencyValues();
            if (grant is not null) saveService.RequestForceSave();
            PlayingChanged();
        }
    }

    /// <summary>Grants what is still in the air, so that a save made now holds it. The icons fly on.</summary>
    public void GrantAll()
    {
        var open = _running.FindAll(delivery => delivery.IsOpen);
        foreach (var delivery in open) delivery.GrantRest();
        if (open.Count > 0) saveService.RequestForceSave();
    }

    private Task FlyAsync(Delivery delivery, RectTransform source, CancellationToken cancellationToken)
    {
        var flights = new List<Task>();
        foreach (var reward in delivery.Rewards)
        {
            if (TryFindFlight(reward, out var target, out var visual))
                flights.Add(FlyAsync(delivery, reward, visual, source, target, cancellationToken));
            else delivery.Grant(reward);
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
        Delivery delivery, Reward reward, RewardFlightVisual visual, RectTransform source, RectTransform target,
        CancellationToken cancellationToken)
    {
        var arrived = RewardFlightArrivalFeedback.GetProjectileArrivedCallback(reward, () => footer.PlayCurrencyArrivalVfx(target));
        await flightPlayer.PlayBatchAsync(visual.Prefab, source, target, visual.FlightCount, arrived, cancellationToken);
        if (reward.Amount > 0) header.PlayCurrencyArrivalVfx(reward.Id);
        delivery.Grant(reward);
        currencyAnimator.SpawnDeltaText(target, reward.Amount);
        if (delivery.IsGranting && reward.Kind == RewardKind.Currency && reward.Id != GameConstants.CurrencyIds.TrainingTicket)
            await currencyAnimator.RunToBalanceAsync(reward.Id, cancellationToken);
    }

    /// <summary>The rewards of one call, of which some may still have to be granted.</summary>
    private sealed class Delivery(IReadOnlyList<Reward> rewards, Action<Reward>? grant)
    {
        private readonly List<Reward> _open = grant is null ? [] : [.. rewards];

        public IReadOnlyList<Reward> Rewards { get; } = rewards;

        public bool IsGranting => grant is not null;

        public bool IsOpen => _open.Count > 0;

        public void Grant(Reward reward)
        {
            if (_open.Remove(reward)) grant!(reward);
        }

        public void GrantRest()
        {
            foreach (var reward in _open.ToArray()) Grant(reward);
        }
    }
}
