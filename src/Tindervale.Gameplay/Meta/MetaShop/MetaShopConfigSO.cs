using Tindervale.Engine.Services;
using Tindervale.Gameplay.Core;
using Tindervale.Gameplay.Meta.Rewards;

namespace Tindervale.Gameplay.Meta.MetaShop;

/// <summary>How an item can be claimed now.</summary>
public enum MetaShopClaimMode
{
    None = 0,
    Free = 1,

    /// <summary>After a rewarded ad.</summary>
    Ads = 2,

    /// <summary>For another currency.</summary>
    Exchange = 3,

    /// <summary>For real money.</summary>
    Fiat = 4,
}

/// <summary>What an item offers first once its free and ad claims are used up.</summary>
public enum MetaShopFinalClaimMode
{
    Exchange = 0,
    Fiat = 1,
}

/// <summary>The shop of the main menu.</summary>
public sealed class MetaShopConfigSO : DataAsset
{
    // The local time at which the shop's day turns over.
    public int dailyResetHour;
    public int dailyResetMinute;

    public MetaShopGeneralPassConfigData generalPass = new();

    /// <summary>In the order of display.</summary>
    public List<MetaShopSectionConfigData> sections = [];

    public int DailyResetHour => Math.Clamp(dailyResetHour, 0, 23);

    public int DailyResetMinute => Math.Clamp(dailyResetMinute, 0, 59);

    public MetaShopGeneralPassConfigData GeneralPass => generalPass ??= new MetaShopGeneralPassConfigData();

    public IReadOnlyList<MetaShopSectionConfigData> Sections => sections ??= [];
}

/// <summary>A pass that brings ad-skip tickets every day.</summary>
public sealed class MetaShopGeneralPassConfigData
{
    /// <summary>The store's product id; empty if the shop has no pass.</summary>
    public string productId = "";

    public string fallbackPriceText = "";

    /// <summary>Ad-skip tickets granted per shop day.</summary>
    public int dailyAdSkipTicketAmount = 5;

    /// <summary>Granted once, with the pass.</summary>
    public List<Reward> initialRewards = [];

    public string ProductId => productId ?? "";

    public string FallbackPriceText => fallbackPriceText ?? "";

    public int DailyAdSkipTicketAmount => Math.Max(0, dailyAdSkipTicketAmount);

    public IReadOnlyList<Reward> InitialRewards => initialRewards ??= [];
}

public sealed class MetaShopSectionConfigData
{
    public string id = "";

    /// <summary>A note for authors: what is shown is decided by the items.</summary>
    public bool visible = true;

    /// <summary>In the order of display.</summary>
    public List<MetaShopItemConfigData> items = [];

    public string Id => id ?? "";

    public bool IsVisible => visible;

    public IReadOnlyList<MetaShopItemConfigData> Items => items ??= [];
}

public sealed class MetaShopItemConfigData
{
    /// <summary>Unique in the whole shop.</summary>
    public string id = "";

    public bool visible = true;

    /// <summary>Whether the item can be claimed for free once per shop day.</summary>
    public bool freeClaimEnabled = true;

    public bool adsClaimEnabled = true;
    public bool exchangeClaimEnabled = true;
    public bool fiatClaimEnabled = true;

    /// <summary>The store's product id.</summary>
    public string fiatProductId = "";

    public List<Reward> rewards = [];

    // Unless empty, these replace the rewards above for free and ad claims.
    public List<Reward> freeRewards = [];
    public List<Reward> adsRewards = [];

    // How many times the soft currency of the player's level an item gives, by exchange or money, free and for an ad.
    // At 0 the authored amount holds.
    public int softRewardMultiplier;
    public int freeSoftRewardMultiplier;
    public int adsSoftRewardMultiplier;

    /// <summary>The item is free first, then for an ad, then for its price, once each until the price holds for the day.</summary>
    public bool sequentialSoftShopOffer;

    public string rewardedAdPlacementId = "";

    /// <summary>Ad claims allowed per shop day.</summary>
    public int adClaimLimit = 1;

    public MetaShopFinalClaimMode finalClaimMode;
    public Reward? exchangeCost = new(RewardKind.Currency, GameConstants.CurrencyIds.Hard, 100);

    public string Id => id ?? "";

    public bool IsVisible => visible;

    public string FiatProductId => fiatProductId ?? "";

    public IReadOnlyList<Reward> Rewards => rewards ??= [];

    public IReadOnlyList<Reward> FreeRewards => freeRewards is { Count: > 0 } ? freeRewards : Rewards;

    public IReadOnlyList<Reward> AdsRewards => adsRewards is { Count: > 0 } ? adsRewards : Rewards;

    public string RewardedAdPlacementId => rewardedAdPlacementId ?? "";

    public int AdClaimLimit => Math.Max(0, adClaimLimit);

    /// <summary>A copy of the price; null when the authored price has no id or no amount.</summary>
    public Reward? ExchangeCost => exchangeCost is { Amount: > 0 } && !string.IsNullOrWhiteSpace(exchangeCost.Id) ? exchangeCost.Clone() : null;

    /// <summary>The multiple of the level's soft reward that a claim gives; 0 keeps the authored amount.</summary>
    public int GetSoftRewardMultiplier(MetaShopClaimMode mode) => Math.Max(0, mode switch
    {
        MetaShopClaimMode.Free => freeSoftRewardMultiplier,
        MetaShopClaimMode.Ads => adsSoftRewardMultiplier,
        _ => softRewardMultiplier,
    });

    public IReadOnlyList<Reward> GetRewards(MetaShopClaimMode mode) => mode switch
    {
        MetaShopClaimMode.Free => FreeRewards,
        MetaShopClaimMode.Ads => AdsRewards,
        _ => Rewards,
    };
}
