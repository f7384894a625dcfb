/*
 * Converts the old offer counters, dates and flags of a save document into records of shown,
 * purchased and triggered offers. Migrate works in place on the document's progress: it first
 * turns the menu shows into records, then the fields of the no-interstitials offer, then the
 * purchases. The old show and pending fields are emptied afterwards, while the purchase flags
 * stay. Because records that exist already are not added again, a second run over the same
 * document changes nothing.
 */
using System.Globalization;
using Tindervale.Gameplay.Meta.Offers;
using Tindervale.Gameplay.Save.Format;

namespace Tindervale.Gameplay.Save;

/// <summary>Turns the counters and flags in which the first versions kept offers into offer records.</summary>
internal static class LegacyOfferFieldMigration
{
    private const string DateFormat = "yyyy-MM-dd";

    // The game keeps no longer history, and a damaged count must not fill the memory.
    private const int MostShownRecords = 1000;

    public static bool Migrate(SaveData saveData)
    {
        var progress = saveData.Progress;
        var offers = progress.Offers;
        var noInterstitials = progress.NoInterstitials;
        var changed = MigrateMenuShows(progress);
        if (noInterstitials.OfferShown) changed |= AddShows(offers, MigratedOffers.NoInterstitialsId, 0, 1, OfferShowMode.Manual);
        changed |= AddShows(
            offers,
            MigratedOffers.NoInterstitialsId,
            TicksOf(noInterstitials.BattleOfferLastShownDate),
            noInterstitials.BattleOfferShownCount,
            OfferShowMode.Gameplay);
        // A pending offer is worth triggering only while it is not bought.
        if (noInterstitials.OfferPendingAfterInterstitial && !noInterstitials.Purchased) changed |= TriggerNoInterstitials(offers);
        if (progress.MetaShop.GeneralPassOwned)
            changed |= MigratedOffers.AddPurchased(offers, MigratedOffers.GeneralPassId, MigratedOffers.GeneralPassProductId, 0);
        if (noInterstitials.Purchased)
            changed |= MigratedOffers.AddPurchased(offers, MigratedOffers.NoInterstitialsId, "", OfferPurchasedHistoryData.UnknownProduct);
        if (saveData.Settings.IsGameSpeedPurchased == true)
            changed |= MigratedOffers.AddPurchased(offers, MigratedOffers.X2GameSpeedId, MigratedOffers.X2GameSpeedProductId, 0);
        // ClearFields stands first because || would skip it once changed is true, and the old
        // fields would then survive.
        return ClearFields(noInterstitials) || changed;
    }

    private static bool MigrateMenuShows(ProgressSaveDto progress)
    {
        if (progress.MenuOfferAutoShows.Count == 0) return false;
        foreach (var show in progress.MenuOfferAutoShows)
        {
            var day = TicksOf(show!.ShowDateKey);
            // The result can be ignored, since emptying the list below already counts as a change.
            AddShows(progress.Offers, show.OfferId!, day, show.ShowCount, OfferShowMode.Automatic);
            progress.Offers.LastAutoPopupUtcTicks = Math.Max(progress.Offers.LastAutoPopupUtcTicks, day);
        }

        progress.MenuOfferAutoShows.Clear();
        return true;
    }

    /// <summary>The shows of one day, a tick apart; those of an unknown day fall together into one.</summary>
    private static bool AddShows(OffersSaveDto offers, string offerId, long day, int count, OfferShowMode mode)
    {
        var countBefore = offers.Shown.Count;
        for (var i = 0; i < count && offers.Shown.Count < MostShownRecords; i++)
        {
            // Shows of a known day get distinct times: a count of 3 gives day, day + 1 and day + 2
            // ticks. With day 0 the time is 0 and the loop ends after one record.
            var time = day > 0 ? day + i : 0;
            var isKnown = offers.Shown.Exists(
                shown => shown?.OfferId == offerId && shown.ShownAtUtcTicks == time && shown.ShowMode == (int)mode);
            if (!isKnown) offers.Shown.Add(MigratedOffers.NewShown(offerId, time, mode));
            if (time == 0) break;
        }

        return offers.Shown.Count != countBefore;
    }

    private static bool TriggerNoInterstitials(OffersSaveDto offers)
    {
        var instance = MigratedOffers.FindOrAddInstance(offers, MigratedOffers.NoInterstitialsId);
        // At least 1, because a trigger time below 1 is read as not triggered by the import of
        // preferences.
        var triggeredAt = Math.Max(1, instance.CreatedAtUtcTicks);
        if (instance.TriggeredAtUtcTicks == triggeredAt) return false;
        instance.TriggeredAtUtcTicks = triggeredAt;
        return true;
    }

    private static bool ClearFields(NoInterstitialsSaveDto fields)
    {
        // Purchased is not looked at or cleared, as it is still valid. A null date does not match
        // the pattern, so it is replaced by the empty text and reported as a change.
        if (fields is { OfferShown: false, OfferPendingAfterInterstitial: false, BattleOfferShownCount: 0, BattleOfferLastShownDate: "" })
            return false;
        fields.OfferShown = false;
        fields.OfferPendingAfterInterstitial = false;
        fields.BattleOfferShownCount = 0;
        fields.BattleOfferLastShownDate = "";
        return true;
    }

    /// <summary>
    /// A text that is not exactly in DateFormat gives 0, which stands for an unknown day.
    /// </summary>
    private static long TicksOf(string dateKey) =>
        DateTime.TryParseExact(dateKey, DateFormat, CultureInfo.InvariantCulture, DateTimeStyles.None, out var day) ? day.Ticks : 0;
}
