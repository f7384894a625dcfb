using Tindervale.Gameplay.Meta.Rewards;

namespace Tindervale.Gameplay.Meta.MetaShop;

/// <summary>What a product's card shows.</summary>
public sealed class MetaShopItemPresentationData
{
    public string ItemId { get; init; } = "";

    /// <summary>What the player gets now, bonus included.</summary>
    public Reward? DisplayReward { get; init; }

    /// <summary>The displayed reward without the first-purchase bonus.</summary>
    public Reward? BaseDisplayReward { get => field ?? DisplayReward; init; }

    public MetaShopClaimMode ClaimMode { get; init; }

    /// <summary>The claim button can be pressed.</summary>
    public bool IsInteractable { get; init; }

    public string RewardedAdPlacementId { get; init; } = "";
    public int AdClaimLimit { get; init; }
    public int AdsRemainingClaims { get; init; }

    /// <summary>The price at which the item is sold now.</summary>
    public Reward? ExchangeCost { get; init; }

    /// <summary>The player can afford the exchange cost.</summary>
    public bool IsExchangeAvailable { get; init; }

    // Empty unless the item costs real money now.
    public string FiatProductId { get; init; } = "";
    public string PriceText { get; init; } = "";

    /// <summary>A weapon token offer that was bought today.</summary>
    public bool IsSold { get; init; }

    public bool IsFirstPurchaseBonusActive { get; init; }
}

public sealed class MetaShopGeneralPassPresentationData
{
    public bool IsOwned { get; init; }

    /// <summary>The player can take the pass.</summary>
    public bool IsInteractable { get; init; }

    public string ProductId { get; init; } = "";
    public string PriceText { get; init; } = "";
    public int DailyAdSkipTicketAmount { get; init; }
    public IReadOnlyList<Reward> InitialRewards { get; init; } = [];
}

/// <summary>The day's weapon token offers.</summary>
public sealed class MetaShopWeaponSectionPresentationData
{
    public IReadOnlyList<MetaShopItemPresentationData> Items { get; init; } = [];
    public int RerollsRemaining { get; init; }
    public int RerollLimit { get; init; }
}

/// <summary>The outcome of a claim in the meta shop.</summary>
public sealed class MetaShopClaimResult
{
    private MetaShopClaimResult(bool succeeded, IReadOnlyList<Reward>? rewards, bool stateChanged, string? failureReason)
    {
        Succeeded = succeeded;
        Rewards = rewards ?? [];
        StateChanged = stateChanged;
        FailureReason = failureReason ?? "";
    }

    public bool Succeeded { get; }

    /// <summary>What the player got, equal rewards added up.</summary>
    public IReadOnlyList<Reward> Rewards { get; }

    /// <summary>The shop's state changed, so screens must refresh.</summary>
    public bool StateChanged { get; }

    public string FailureReason { get; }

    public static MetaShopClaimResult Success(IReadOnlyList<Reward>? rewards, bool stateChanged) => new(true, rewards, stateChanged, null);

    public static MetaShopClaimResult Fail(string? reason) => new(false, null, false, reason);
}
