using Tindervale.Engine.Core;
using Tindervale.Engine.Tasks;
using Tindervale.Gameplay.Battle;
using Tindervale.Gameplay.Core;
using Tindervale.Gameplay.Meta.BattlePass;
using Tindervale.Gameplay.Meta.Quests;
using Tindervale.Gameplay.Meta.Rewards;
using Tindervale.Gameplay.Save.Player;
using Tindervale.Gameplay.Services.Publisher;

namespace Tindervale.Gameplay.Services.Ads;

/// <summary>
/// The one way to an ad. A rewarded one is first paid with an ad-skip ticket, which earns the player the same. What goes
/// wrong at the publisher counts as no ad, and no caller waits for an answer that never comes.
/// </summary>
public sealed class RewardedAdsService : IDisposable
{
    private const float RewardedAvailabilityCheckIntervalSeconds = 1f;

    private static readonly IReadOnlyList<Reward> s_adSkipTicketCost =
        [new Reward(RewardKind.Currency, GameConstants.CurrencyIds.AdSkipTicket, 1)];

    private readonly BattleDebugSettings _battleDebugSettings;
    private readonly IRewardSpender? _rewardService;
    private readonly IBattlePassXpAwards? _battlePassXpAwardService;
    private readonly IQuestProgress? _questController;
    private readonly NoInterstitialsStorage _noInterstitialsStorage;

    private readonly Dictionary<string, bool> _lastAvailabilityByPlace = new(StringComparer.Ordinal);
    private readonly HashSet<string> _availabilityCheckLoopPlaces = new(StringComparer.Ordinal);
    private readonly CancellationTokenSource _disposeCancellationTokenSource = new();

    // Null until it was announced for the first time.
    private bool? _lastHasAdSkipTicket;

    public RewardedAdsService(
        BattleDebugSettings battleDebugSettings, ProjectSaveState projectSaveState, Action? saveAction,
        IRewardSpender? rewardService, IBattlePassXpAwards? battlePassXpAwardService, IQuestProgress? questController)
    {
        ArgumentNullException.ThrowIfNull(battleDebugSettings);
        _battleDebugSettings = battleDebugSettings;
        _rewardService = rewardService;
        _battlePassXpAwardService = battlePassXpAwardService;
        _questController = questController;
        _noInterstitialsStorage = new NoInterstitialsStorage(projectSaveState, saveAction);
    }

    /// <summary>Raised with a placement and whether a rewarded ad is now available there.</summary>
    public event Action<string, bool>? RewardedAvailabilityChanged;

    /// <summary>Raised when the player got the first ticket or spent the last.</summary>
    public event Action? AdSkipTicketStateChanged;

    /// <summary>Raised with the placement of an interstitial that was really shown.</summary>
    public event Action<string>? InterstitialShown;

    public bool HasAdSkipTicket => _rewardService?.CanSpend(s_adSkipTicketCost).CanSpend ?? false;

    /// <summary>Pays with a ticket or shows the ad, then calls back with whether the reward was earned.</summary>
    public void ShowRewarded(string place, Action<bool>? onCloseCallback)
    {
        if (TrySpendAdSkipTicket(place)) onCloseCallback?.Invoke(true);
        else ShowRewardedAdOnly(place, onCloseCallback);
    }

    /// <summary>Shows the ad without trying a ticket, for players who chose the ad over the ticket.</summary>
    public void ShowRewardedAdOnly(string place, Action<bool>? onCloseCallback)
    {
        CheckRewardedPlace(place);
        var isClosed = false;
        if (_battleDebugSettings.FakeRewardedAdsSuccess)
        {
            Close(true);
            return;
        }

        try
        {
            OstrelKit.showRewarded(place, Close);
        }
        catch (Exception e) when (!isClosed)
        {
            LogFailure(nameof(OstrelKit.showRewarded), place, e);
            isClosed = true;
            onCloseCallback?.Invoke(false);
        }

        void Close(bool isRewarded)
        {
            if (isClosed) return;
            isClosed = true;
            if (isRewarded) AwardViewedAd();
            onCloseCallback?.Invoke(isRewarded);
        }
    }

    /// <summary>Spends a ticket in place of an ad and gives what the ad would have earned.</summary>
    public bool TrySpendAdSkipTicket(string place)
    {
        CheckRewardedPlace(place);
        if (_rewardService is null || !CanUseAdSkipTicket(place)) return false;
        var source = AdSkipTicketSources.Resolve(place);
        var result = AdSkipTicketSources.HasNonBattlePrice(source)
            ? _rewardService.SpendNonBattleCosts(s_adSkipTicketCost, source)
            : _rewardService.Spend(s_adSkipTicketCost, source);
        if (!result.Succeeded) return false;
        RefreshAdSkipTicketState();
        AwardViewedAd();
        return true;
    }

    public bool CanUseAdSkipTicket(string? place)
    {
        if (string.IsNullOrWhiteSpace(place) || _rewardService is null) return false;
        return AdSkipTicketSources.HasNonBattlePrice(AdSkipTicketSources.Resolve(place))
            ? _rewardService.CanSpendNonBattleCosts(s_adSkipTicketCost).CanSpend
            : HasAdSkipTicket;
    }

    /// <summary>
    /// Whether a rewarded ad or a ticket is available. If not, the service polls the placement and raises an event on a
    /// change.
    /// </summary>
    public bool IsRewardedPlacementAvailable(string place)
    {
        CheckRewardedPlace(place);
        if (_battleDebugSettings.FakeRewardedAdsSuccess || HasAdSkipTicket)
        {
            SetRewardedAvailability(place, true);
            RefreshAdSkipTicketState();
            return true;
        }

        var isAvailable = AskRewardedAvailability(place);
        if (!isAvailable && _availabilityCheckLoopPlaces.Add(place))
            CheckAvailabilityUntilReadyAsync(place, _disposeCancellationTokenSource.Token).Forget(this);
        return isAvailable;
    }

    /// <summary>Requests an interstitial. Returns true if one is shown; only then is the callback called.</summary>
    public bool ShowInterstitial(string place, Action? onCloseCallback)
    {
        if (string.IsNullOrWhiteSpace(place))
            throw new ArgumentException("Interstitial ad placement must be provided.", nameof(place));
        Note($"received interstitial request for placement '{place}'.");
        if (_noInterstitialsStorage.IsNoInterstitialsPurchased)
        {
            Note($"skipped interstitial for placement '{place}' because no-interstitials purchase is active.");
            return false;
        }

        if (_battleDebugSettings.FakeRewardedAdsSuccess)
        {
            Note($"skipped interstitial for placement '{place}' because Skip Ads is enabled.");
            return false;
        }

        Note($"is invoking OstrelKit.showInterstitial for placement '{place}'.");
        if (!TryShowInterstitial(place, onCloseCallback)) return false;
        InterstitialShown?.Invoke(place);
        return true;
    }

    public bool IsInterstitialAvailable(string place)
    {
        if (_noInterstitialsStorage.IsNoInterstitialsPurchased || _battleDebugSettings.FakeRewardedAdsSuccess) return false;
        try
        {
            return OstrelKit.isInterstitialAvailable(place, 0);
        }
        catch (Exception e)
        {
            LogFailure(nameof(OstrelKit.isInterstitialAvailable), place, e);
            return false;
        }
    }

    /// <summary>Raises <see cref="AdSkipTicketStateChanged"/> and returns true if ticket ownership has changed.</summary>
    public bool RefreshAdSkipTicketState()
    {
        var hasTicket = HasAdSkipTicket;
        if (_lastHasAdSkipTicket == hasTicket) return false;
        _lastHasAdSkipTicket = hasTicket;
        AdSkipTicketStateChanged?.Invoke();
        return true;
    }

    public void Dispose()
    {
        _disposeCancellationTokenSource.Cancel();
        _availabilityCheckLoopPlaces.Clear();
        _lastAvailabilityByPlace.Clear();
    }

    private static void CheckRewardedPlace(string place)
    {
        if (string.IsNullOrWhiteSpace(place)) throw new ArgumentException("Rewarded ad placement must be provided.", nameof(place));
    }

    private static void Note(string text) => Log.Info($"[TVL_INTERSTITIAL] {nameof(RewardedAdsService)} {text}");

    private static void LogFailure(string operation, string place, Exception e) => Log.Error(
        $"{nameof(RewardedAdsService)} failed to invoke {nameof(OstrelKit)}.{operation} for placement '{place}'. Exception: {e}");

    private static bool TryShowInterstitial(string place, Action? onCloseCallback)
    {
        // An ad that closed was shown, whatever its end set off: the caller must not go on a second time.
        var isClosed = false;
        try
        {
            var isShown = OstrelKit.showInterstitial(place, () =>
            {
                if (isClosed) return;
                isClosed = true;
                onCloseCallback?.Invoke();
            });
            Note($"OstrelKit.showInterstitial result for placement '{place}': {isShown}.");
            return isShown;
        }
        catch (Exception e) when (!isClosed)
        {
            LogFailure(nameof(OstrelKit.showInterstitial), place, e);
            isClosed = true;
            return false;
        }
    }

    private void AwardViewedAd()
    {
        _battlePassXpAwardService?.Award(BattlePassXpSource.RewardedAdViewed);
        _questController?.ReportProgress(QuestEventType.RewardedAdViewed, 1, "");
    }

    private bool AskRewardedAvailability(string place)
    {
        var isAvailable = false;
        try
        {
            isAvailable = OstrelKit.isRewardedPlacementAvailable(place);
        }
        catch (Exception e)
        {
            LogFailure(nameof(OstrelKit.isRewardedPlacementAvailable), place, e);
        }

        SetRewardedAvailability(place, isAvailable);
        return isAvailable;
    }

    private void SetRewardedAvailability(string place, bool isAvailable)
    {
        if (_lastAvailabilityByPlace.TryGetValue(place, out var last) && last == isAvailable) return;
        _lastAvailabilityByPlace[place] = isAvailable;
        RewardedAvailabilityChanged?.Invoke(place, isAvailable);
    }

    private async Task CheckAvailabilityUntilReadyAsync(string place, CancellationToken cancellation)
    {
        try
        {
            do
            {
                await Frames.Delay(RewardedAvailabilityCheckIntervalSeconds, cancellation);
            }
            while (!AskRewardedAvailability(place));
        }
        catch (OperationCanceledException)
        {
        }
        catch (Exception e)
        {
            Log.Error($"{nameof(RewardedAdsService)} availability check loop failed for placement '{place}'. Exception: {e}");
        }
        finally
        {
            _availabilityCheckLoopPlaces.Remove(place);
        }
    }
}
