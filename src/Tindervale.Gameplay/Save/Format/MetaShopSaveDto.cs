/*
 * Carries the shop state of the save: cycle keys, the general pass, the first purchase bonus, item
 * progress and weapon token offers. ProgressSaveDto calls EnsureInitialized, which repairs the
 * top-level strings, times and lists. It does not go into the list entries, so null entries and
 * null ids are still there afterwards and readers must expect them.
 */
namespace Tindervale.Gameplay.Save.Format;

public sealed class MetaShopSaveDto
{
    public string CurrentCycleKey { get; set; } = "";
    public bool GeneralPassOwned { get; set; }
    public bool GeneralPassInitialRewardsClaimed { get; set; }
    public string GeneralPassLastDailyGrantCycleKey { get; set; } = "";
    public string FirstPurchaseBonusLastPaidPurchaseItemId { get; set; } = "";
    public long FirstPurchaseBonusLastPaidPurchaseUtcTicks { get; set; }
    public long FirstPurchaseBonusMaxPackLockStartedUtcTicks { get; set; }
    public List<MetaShopItemProgressSaveDto?> ItemProgress { get; set; } = [];

    /// <summary>Null in files older than the rerolls. A written -1 ("not set") comes back as 0.</summary>
    public int? WeaponTokenRerollsRemaining { get; set; }

    public List<MetaShopWeaponTokenOfferSaveDto?> WeaponTokenOffers { get; set; } = [];

    public void EnsureInitialized()
    {
        CurrentCycleKey ??= "";
        GeneralPassLastDailyGrantCycleKey ??= "";
        FirstPurchaseBonusLastPaidPurchaseItemId ??= "";
        FirstPurchaseBonusLastPaidPurchaseUtcTicks = Math.Max(0, FirstPurchaseBonusLastPaidPurchaseUtcTicks);
        FirstPurchaseBonusMaxPackLockStartedUtcTicks = Math.Max(0, FirstPurchaseBonusMaxPackLockStartedUtcTicks);
        ItemProgress ??= [];
        // Comparing null with a number gives false, so null stays null and remains distinct from
        // 0, which means none left. A -1 becomes 0.
        if (WeaponTokenRerollsRemaining < 0) WeaponTokenRerollsRemaining = 0;
        WeaponTokenOffers ??= [];
    }
}

public sealed class MetaShopItemProgressSaveDto
{
    public string? ItemId { get; set; } = "";
    public bool FreeClaimed { get; set; }
    public int AdsClaimsUsed { get; set; }
    public int SequentialSoftShopPhase { get; set; }
    public int SequentialSoftShopReloadsUsed { get; set; }
}

public sealed class MetaShopWeaponTokenOfferSaveDto
{
    public string? ItemId { get; set; } = "";
    public string? WeaponId { get; set; } = "";
    public bool IsSold { get; set; }
}
