using System.Diagnostics.CodeAnalysis;
using Tindervale.Engine.Services;

namespace Tindervale.Gameplay.Meta.Offers;

/// <summary>All offers, and how many of them the player meets at a time.</summary>
public sealed class OffersConfigSO : DataAsset
{
    /// <summary>The sheet from which the table is imported; a setting of the studio.</summary>
    public string sourceUrl = "";

    /// <summary>Offers that run at the same time.</summary>
    public int maxHotOffers = 3;

    /// <summary>The pause between two popups that open by themselves.</summary>
    public float autoPopupCooldownHours = 0.2f;

    // How many entries the save keeps of each kind.
    public int pendingSaveLimit = 50;
    public int cooldownSaveLimit = 50;
    public int shownSaveLimit = 200;
    public int purchasedSaveLimit = 300;

    public List<OfferConfigData> offers = [];

    public int MaxHotOffers => Math.Max(0, maxHotOffers);

    public float AutoPopupCooldownHours => autoPopupCooldownHours > 0f ? autoPopupCooldownHours : 0f;

    public int PendingSaveLimit => Math.Max(0, pendingSaveLimit);

    public int CooldownSaveLimit => Math.Max(0, cooldownSaveLimit);

    public int ShownSaveLimit => Math.Max(0, shownSaveLimit);

    public int PurchasedSaveLimit => Math.Max(0, purchasedSaveLimit);

    public IReadOnlyList<OfferConfigData> Offers => offers ??= [];

    /// <summary>Finds the row with that id, whether it is active or not.</summary>
    public bool TryGet(string? offerId, [NotNullWhen(true)] out OfferConfigData? offer)
    {
        var index = IndexOf(offerId);
        offer = index < Offers.Count ? Offers[index] : null;
        return offer is not null;
    }

    public bool TryGetActive(string? offerId, [NotNullWhen(true)] out OfferConfigData? offer) =>
        TryGet(offerId, out offer) && offer.active;

    /// <summary>Returns the row's index; unknown offers sort after all others.</summary>
    public int IndexOf(string? offerId)
    {
        for (var i = 0; i < Offers.Count; i++)
        {
            if (Offers[i] is { } offer && offer.Id == offerId) return i;
        }

        return int.MaxValue;
    }
}
