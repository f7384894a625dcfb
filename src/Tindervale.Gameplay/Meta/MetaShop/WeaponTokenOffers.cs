using System.Diagnostics.CodeAnalysis;
using Tindervale.Engine.Core;
using Tindervale.Gameplay.Core.Weapons;
using Tindervale.Gameplay.Meta.Collection;
using Tindervale.Gameplay.Meta.Rewards;

namespace Tindervale.Gameplay.Meta.MetaShop;

/// <summary>Three shop items that sell the cards of weapons drawn for the day. Each can be bought once.</summary>
internal sealed class WeaponTokenOffers(
    MetaShopProgressStateData progress, WeaponDatabaseSO? weaponDatabase, CollectionsDomainService? collectionsDomainService)
{
    public const int DailyRerollLimit = 3;

    public static IReadOnlyList<string> ItemIds { get; } = ["weapon_token_index_1", "weapon_token_index_2", "weapon_token_index_3"];

    /// <summary>Draws the offers if any is missing; returns whether anything changed.</summary>
    public bool Ensure()
    {
        var isFirst = progress.WeaponTokenRerollsRemaining < 0;
        if (isFirst) progress.WeaponTokenRerollsRemaining = DailyRerollLimit;
        return (!ItemIds.All(id => progress.TryGetWeaponTokenOffer(id, out _)) && TryDraw()) || isFirst;
    }

    public bool TryReroll()
    {
        if (progress.WeaponTokenRerollsRemaining < 1 || !TryDraw()) return false;
        progress.WeaponTokenRerollsRemaining--;
        return true;
    }

    public bool IsSold(string itemId) => TryGet(itemId, out var offer) && offer.IsSold;

    public void MarkSold(string itemId)
    {
        if (TryGet(itemId, out var offer)) offer.MarkSold();
    }

    /// <summary>Turns what an item would give into cards of the weapon that it sells today.</summary>
    public IReadOnlyList<Reward> ToCards(string itemId, IReadOnlyList<Reward> rewards)
    {
        if (rewards.Count == 0 || !ItemIds.Contains(itemId)) return rewards;
        Ensure();
        return rewards[0] is { Amount: > 0 } first && !string.IsNullOrWhiteSpace(first.Id) && TryGet(itemId, out var offer)
            ? [new Reward(RewardKind.WeaponCard, offer.WeaponId, first.Amount, first.ContextId, first.Fallback)]
            : rewards;
    }

    private bool TryGet(string itemId, [NotNullWhen(true)] out MetaShopWeaponTokenOfferData? offer)
    {
        offer = null;
        return ItemIds.Contains(itemId) && progress.TryGetWeaponTokenOffer(itemId, out offer);
    }

    /// <summary>Draws each offer independently, so a weapon may appear more than once.</summary>
    private bool TryDraw()
    {
        var weaponIds = WeaponTokenCandidates.Collect(weaponDatabase, id => collectionsDomainService?.IsWeaponUnlocked(id) != false);
        if (weaponIds.Count == 0) return false;
        progress.ReplaceWeaponTokenOffers(
            [.. ItemIds.Select(itemId => new MetaShopWeaponTokenOfferData(itemId, weaponIds[EngineRandom.Range(0, weaponIds.Count)]))]);
        return true;
    }
}
