using System.Diagnostics.CodeAnalysis;
using Tindervale.Gameplay.Core;
using Tindervale.Gameplay.Meta.Rewards;

namespace Tindervale.Gameplay.Meta.MetaShop;

// Items for real money, and the general pass. Both bring their rewards when the player takes them.
public sealed partial class MetaShopService
{
    /// <summary>Granted rewards waiting for the summary window. Not saved: the player owns them either way.</summary>
    private readonly List<Reward> _pendingRewardSummary = [];

    public MetaShopGeneralPassConfigData? GeneralPass => Config?.GeneralPass;

    public string GeneralPassProductId => _config.GeneralPass.ProductId;

    public bool IsGeneralPassOwned => _progress.GeneralPassOwned;

    public bool HasPendingRewardSummary => _pendingRewardSummary.Count > 0;

    private bool HasGeneralPass => !string.IsNullOrWhiteSpace(GeneralPassProductId);

    public bool IsGeneralPassProduct(string? productId) => HasGeneralPass && productId == GeneralPassProductId;

    public bool TryResolveFiatItemId(string? productId, out string itemId)
    {
        itemId = "";
        if (productId is null || !_itemIdsByFiatProductId.TryGetValue(productId, out var found)) return false;
        itemId = found;
        return true;
    }

    /// <summary>Grants an item that the player has taken for real money.</summary>
    /// <param name="rewardOverride">Granted in place of the item's own rewards, if there are any.</param>
    public MetaShopClaimResult HandleFiatItemPurchase(string? itemId, bool queueRewardSummary, IReadOnlyList<Reward>? rewardOverride = null)
    {
        EnsureCurrentCycle();
        if (!TryGetItemConfig(itemId, out var item))
            return MetaShopClaimResult.Fail("MetaShopService.HandleFiatItemPurchase failed because item config was not found.");
        if (ResolveClaimMode(item) != MetaShopClaimMode.Fiat)
            return MetaShopClaimResult.Fail("MetaShopService.HandleFiatItemPurchase failed because current mode is not Fiat.");
        var rewards = rewardOverride is { Count: > 0 } ? rewardOverride : ResolveFiatRewards(item);
        if (FindFault(rewards) is { } fault) return MetaShopClaimResult.Fail(fault);
        var granted = Grant(rewards);
        if (queueRewardSummary) _pendingRewardSummary.AddRange(granted);
        _firstPurchaseBonus.RecordPurchase(item);
        return Complete(granted);
    }

    /// <summary>Gives the player the general pass, with its one-time rewards and today's tickets.</summary>
    public MetaShopClaimResult HandleGeneralPassEntitlement()
    {
        var isChanged = EnsureCurrentCycle();
        if (!HasGeneralPass)
            return MetaShopClaimResult.Fail("MetaShopService.HandleGeneralPassEntitlement failed because general pass config is missing.");
        isChanged |= !_progress.GeneralPassOwned;
        _progress.GeneralPassOwned = true;

        var granted = new List<Reward>();
        if (!_progress.GeneralPassInitialRewardsClaimed && FindFault(_config.GeneralPass.InitialRewards) is null)
        {
            _progress.GeneralPassInitialRewardsClaimed = true;
            granted.AddRange(Grant(_config.GeneralPass.InitialRewards));
        }

        granted.AddRange(GrantDailyTickets());
        _pendingRewardSummary.AddRange(granted);
        isChanged |= granted.Count > 0;
        if (isChanged) RefreshPresentation();
        return MetaShopClaimResult.Success(_rewardService.Group(granted), isChanged);
    }

    /// <summary>Begins a due shop day and grants the pass's tickets after loading. Returns whether anything changed.</summary>
    public bool ProcessAppEntry()
    {
        var isNewDay = EnsureCurrentCycle();
        var tickets = GrantDailyTickets();
        _pendingRewardSummary.AddRange(tickets);
        if (!isNewDay && tickets.Count == 0) return false;
        RefreshPresentation();
        return true;
    }

    /// <summary>Takes the queued rewards for the summary window, grouped, and empties the queue.</summary>
    public bool TryConsumePendingRewardSummary([NotNullWhen(true)] out IReadOnlyList<Reward>? rewards)
    {
        rewards = HasPendingRewardSummary ? _rewardService.Group(_pendingRewardSummary) : null;
        _pendingRewardSummary.Clear();
        return rewards is not null;
    }

    private IReadOnlyList<Reward> ResolveFiatRewards(MetaShopItemConfigData item)
    {
        var rewards = ResolveClaimRewards(item, MetaShopClaimMode.Fiat);
        return _firstPurchaseBonus.IsActiveFor(item) ? FirstPurchaseBonus.Double(rewards) : rewards;
    }

    /// <summary>The pass brings its tickets once a shop day, when the game starts or the pass is taken.</summary>
    private IReadOnlyList<Reward> GrantDailyTickets()
    {
        var amount = _config.GeneralPass.DailyAdSkipTicketAmount;
        if (!IsGeneralPassOwned || amount == 0 || _progress.GeneralPassLastDailyGrantCycleKey == _progress.CurrentCycleKey) return [];
        _progress.GeneralPassLastDailyGrantCycleKey = _progress.CurrentCycleKey;
        return Grant([new Reward(RewardKind.Currency, GameConstants.CurrencyIds.AdSkipTicket, amount)]);
    }
}
