/*
 * Pays out a shop sale and, where it can, sends coins flying to the currency counter.
 * TryHandleSellVisual asks TryStartFlight for a flight first: if one starts, the price is granted
 * silently and the batch's completion callback announces it later, otherwise it is granted openly
 * at once. Points, settings and the economy service come through delegates that are asked anew for
 * a sale and may return null.
 */
using System.Numerics;
using Tindervale.Client.Hud;
using Tindervale.Client.UI.RewardFlights;
using Tindervale.Gameplay.Battle;
using Tindervale.Gameplay.Battle.Shop;
using Tindervale.Gameplay.Content.Configs;

namespace Tindervale.Client.Run.Rewards;

/// <summary>Pays what is sold, and flies the coins to their counter.</summary>
public sealed class StoredShopSellRewardFlightController
{
    private readonly GameplayLoopHudView _hudView;
    private readonly Func<GameplayRuntimeSettings?> _getRuntimeSettings;
    private readonly Func<RunEconomyService?> _getEconomyService;
    private readonly Func<Vector3?> _getBackpackSellSourceWorldPoint;
    private readonly Func<Vector3?> _getCurrencyRewardTargetWorldPoint;
    private readonly Func<RewardFlightBatchRequest, bool> _startRewardFlightBatch;

    public StoredShopSellRewardFlightController(
        GameplayLoopHudView hudView, Func<GameplayRuntimeSettings?> getRuntimeSettings, Func<RunEconomyService?> getEconomyService,
        Func<Vector3?> getBackpackSellSourceWorldPoint, Func<Vector3?> getCurrencyRewardTargetWorldPoint,
        Func<RewardFlightBatchRequest, bool> startRewardFlightBatch)
    {
        ArgumentNullException.ThrowIfNull(hudView);
        ArgumentNullException.ThrowIfNull(getRuntimeSettings);
        ArgumentNullException.ThrowIfNull(getEconomyService);
        ArgumentNullException.ThrowIfNull(getBackpackSellSourceWorldPoint);
        ArgumentNullException.ThrowIfNull(getCurrencyRewardTargetWorldPoint);
        ArgumentNullException.ThrowIfNull(startRewardFlightBatch);
        _hudView = hudView;
        _getRuntimeSettings = getRuntimeSettings;
        _getEconomyService = getEconomyService;
        _getBackpackSellSourceWorldPoint = getBackpackSellSourceWorldPoint;
        _getCurrencyRewardTargetWorldPoint = getCurrencyRewardTargetWorldPoint;
        _startRewardFlightBatch = startRewardFlightBatch;
    }

    public void TryHandleSellVisual(SellEventData sellEvent)
    {
        // A price below 1 or a missing economy service ends the sale here, with nothing granted
        // and no visual consumed.
        if (sellEvent.SellPrice < 1 || _getEconomyService() is not { } economy) return;
        // Both branches grant the full price now, so the balance does not wait for the coins; only
        // the notice does.
        if (TryStartFlight(sellEvent, economy)) economy.GrantCurrencySilently(sellEvent.SellPrice);
        else economy.GrantCurrency(sellEvent.SellPrice);
    }

    private bool TryStartFlight(SellEventData sellEvent, RunEconomyService economy)
    {
        // FindSource runs first and may consume the stored offer's visual, even if a later check
        // then refuses the flight.
        if (FindSource(sellEvent) is not { } source || _getCurrencyRewardTargetWorldPoint() is null
            || _getRuntimeSettings() is not { } settings || RunRewardFlights.FindCoin(settings) is null) return false;
        // The target goes in as the delegate, not as the point just checked, so it can be asked
        // again during the flight.
        var request = RunRewardFlights.CreateCoins(
            settings, source, RunRewardFlights.CountCoins(sellEvent.SellPrice), _getCurrencyRewardTargetWorldPoint);
        // Attached before the batch is started, so that it is in place whenever the batch ends.
        request.OnBatchCompleted = () =>
        {
            economy.NotifyCurrencyArrived(sellEvent.SellPrice);
            _hudView.PlayGameSoftCurrencyArrivalVfx();
        };
        return _startRewardFlightBatch(request);
    }

    private Vector3? FindSource(SellEventData sellEvent)
    {
        if (sellEvent.SourceType == SellSourceType.Backpack) return _getBackpackSellSourceWorldPoint();
        return _hudView.ShopView.TryConsumeStoredOfferVisual(sellEvent.ShopOfferId, out var source) ? source : null;
    }
}
