/*
 * Builds offer records for the two migrations, from old save fields and from old preferences. Both
 * use the same ids and the same checks for existing entries, so an offer found in both sources
 * gets one purchase and one instance. The lists of the given document are changed in place, and
 * saving is left to the caller.
 */
using System.Globalization;
using Tindervale.Gameplay.Meta.Offers;
using Tindervale.Gameplay.Save.Format;

namespace Tindervale.Gameplay.Save;

/// <summary>Offer records made out of what older versions kept by other means.</summary>
internal static class MigratedOffers
{
    public const string NoInterstitialsId = "NoInterstitials";
    public const string GeneralPassId = "GeneralPass";
    public const string X2GameSpeedId = "X2GameSpeed";

    // Stored in the history of older installs, so they stay as they are.
    public const string GeneralPassProductId = "quillmere.starter.pack";
    public const string X2GameSpeedProductId = "quillmere.x2.gamespeed";

    /// <summary>
    /// The id depends on the offer alone, as in migrated:GeneralPass:default, so records made in
    /// separate runs refer to the same instance.
    /// </summary>
    private const string InstanceIdFormat = "migrated:{0}:default";

    public static OfferShownSaveDto NewShown(string offerId, long shownAtUtcTicks, OfferShowMode mode) => new()
    {
        InstanceId = InstanceIdOf(offerId),
        OfferId = offerId,
        ShownAtUtcTicks = shownAtUtcTicks,
        ShowMode = (int)mode,
    };

    /// <summary>Adds a purchase record; returns false if the offer has one already.</summary>
    public static bool AddPurchased(OffersSaveDto offers, string offerId, string productId, int productIndex)
    {
        // The offer id alone decides, so the first record stays even if a later call names another
        // product.
        if (offers.Purchased.Exists(purchased => purchased?.OfferId == offerId)) return false;
        offers.Purchased.Add(new OfferPurchasedSaveDto
        {
            InstanceId = InstanceIdOf(offerId),
            OfferId = offerId,
            ProductId = productId,
            ProductIndex = productIndex,
            PurchaseCount = 1,
            IsMigrated = true,
        });
        return true;
    }

    /// <summary>
    /// The returned instance is the one held in the document, so callers can change it directly. A
    /// new one goes to Pending.
    /// </summary>
    public static OfferInstanceSaveDto FindOrAddInstance(OffersSaveDto offers, string offerId)
    {
        if (FindInstance(offers, offerId) is { } instance) return instance;
        instance = new OfferInstanceSaveDto { InstanceId = InstanceIdOf(offerId), OfferId = offerId };
        offers.Pending.Add(instance);
        return instance;
    }

    /// <summary>
    /// Pending is searched first, then Cooldown, then Hot. Null entries in the lists are passed
    /// over.
    /// </summary>
    private static OfferInstanceSaveDto? FindInstance(OffersSaveDto offers, string offerId) =>
        offers.Pending.Find(instance => instance?.OfferId == offerId)
        ?? offers.Cooldown.Find(instance => instance?.OfferId == offerId)
        ?? offers.Hot.Find(instance => instance?.OfferId == offerId);

    private static string InstanceIdOf(string offerId) => string.Format(CultureInfo.InvariantCulture, InstanceIdFormat, offerId);
}
