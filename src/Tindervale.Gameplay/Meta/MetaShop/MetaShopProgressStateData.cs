using System.Diagnostics.CodeAnalysis;
using Tindervale.Gameplay.Core.Timing;

namespace Tindervale.Gameplay.Meta.MetaShop;

/// <summary>
/// The saved progress of the meta shop: what was claimed on the current shop day, the day's weapon token offers, the
/// general pass and the first-purchase bonus. Of two entries for one item the later counts.
/// </summary>
public sealed class MetaShopProgressStateData
{
    /// <summary>The rerolls of an install whose shop has not built its token offers yet.</summary>
    public const int RerollsNotSet = -1;

    private readonly List<MetaShopItemProgressData> _itemProgress = [];
    private readonly List<MetaShopWeaponTokenOfferData> _weaponTokenOffers = [];

    /// <summary>The shop day that the claims belong to, as "yyyyMMdd".</summary>
    [AllowNull]
    public string CurrentCycleKey { get; set => field = value ?? ""; } = "";

    public bool GeneralPassOwned { get; set; }
    public bool GeneralPassInitialRewardsClaimed { get; set; }

    [AllowNull]
    public string GeneralPassLastDailyGrantCycleKey { get; set => field = value ?? ""; } = "";

    /// <summary>The hard-currency pack bought last.</summary>
    [AllowNull]
    public string FirstPurchaseBonusLastPaidPurchaseItemId { get; set => field = value ?? ""; } = "";

    public long FirstPurchaseBonusLastPaidPurchaseUtcTicks { get; set => field = StoredTicks.Clamp(value); }

    /// <summary>When the largest hard-currency pack was bought last.</summary>
    public long FirstPurchaseBonusMaxPackLockStartedUtcTicks { get; set => field = StoredTicks.Clamp(value); }

    public IReadOnlyList<MetaShopItemProgressData> ItemProgress => _itemProgress;

    public int WeaponTokenRerollsRemaining { get; set => field = Math.Max(RerollsNotSet, value); } = RerollsNotSet;

    public IReadOnlyList<MetaShopWeaponTokenOfferData> WeaponTokenOffers => _weaponTokenOffers;

    public void EnsureInitialized()
    {
        RemoveEmptyProgressEntries();
        RemoveInvalidWeaponTokenOffers();
    }

    /// <summary>Null for a blank id.</summary>
    public MetaShopItemProgressData? GetOrCreateItemProgress(string? itemId)
    {
        if (string.IsNullOrWhiteSpace(itemId)) return null;
        if (TryGetItemProgress(itemId, out var progress)) return progress;
        progress = new MetaShopItemProgressData(itemId);
        _itemProgress.Add(progress);
        return progress;
    }

    public bool TryGetItemProgress(string? itemId, [NotNullWhen(true)] out MetaShopItemProgressData? progress)
    {
        progress = string.IsNullOrWhiteSpace(itemId) ? null : _itemProgress.FindLast(p => p.ItemId == itemId);
        return progress is not null;
    }

    public void RemoveEmptyProgressEntries() =>
        _itemProgress.RemoveAll(p => string.IsNullOrWhiteSpace(p.ItemId) || !p.HasProgress);

    public void ClearItemProgress() => _itemProgress.Clear();

    public void ReplaceItemProgress(IReadOnlyList<MetaShopItemProgressData?>? source)
    {
        var next = CopyAll(source, p => p.Clone());
        _itemProgress.Clear();
        _itemProgress.AddRange(next);
        RemoveEmptyProgressEntries();
    }

    public bool TryGetWeaponTokenOffer(string? itemId, [NotNullWhen(true)] out MetaShopWeaponTokenOfferData? offer)
    {
        offer = string.IsNullOrWhiteSpace(itemId) ? null : _weaponTokenOffers.FindLast(o => o.ItemId == itemId);
        return offer is not null;
    }

    public void ReplaceWeaponTokenOffers(IReadOnlyList<MetaShopWeaponTokenOfferData?>? source)
    {
        var next = CopyAll(source, o => o.Clone());
        _weaponTokenOffers.Clear();
        _weaponTokenOffers.AddRange(next);
        RemoveInvalidWeaponTokenOffers();
    }

    public void ClearWeaponTokenOffers() => _weaponTokenOffers.Clear();

    public void ResetWeaponTokenDailyState(int rerollLimit)
    {
        WeaponTokenRerollsRemaining = Math.Max(0, rerollLimit);
        ClearWeaponTokenOffers();
    }

    public void RemoveInvalidWeaponTokenOffers() => _weaponTokenOffers.RemoveAll(o => !o.IsValid);

    private static List<T> CopyAll<T>(IReadOnlyList<T?>? source, Func<T, T> clone) where T : class
    {
        var copies = new List<T>(source?.Count ?? 0);
        foreach (var entry in source ?? [])
        {
            if (entry is not null) copies.Add(clone(entry));
        }

        return copies;
    }
}
