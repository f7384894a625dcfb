/*
 * Moves progress, settings, offer state and level checkpoints from old preference keys into a save
 * document. Migrate looks for any known key, runs the four import steps on the document and
 * compares its JSON before and after to report a change. ClearLegacyKeys is a separate call,
 * because the keys are the only copy of the values until the document has been written. Purchases
 * and shows go through MigratedOffers, so they take the same form as those made from old save
 * fields.
 */
using System.Globalization;
using Newtonsoft.Json;
using Tindervale.Engine.Core;
using Tindervale.Engine.Services;
using Tindervale.Gameplay.Meta.Offers;
using Tindervale.Gameplay.Meta.Rewards;
using Tindervale.Gameplay.Save.Format;

namespace Tindervale.Gameplay.Save;

/// <summary>The document, whether anything was imported, and whether old keys exist at all.</summary>
public readonly record struct LegacyPreferenceSaveMigrationResult(SaveData SaveData, bool Changed, bool HasLegacyData);

/// <summary>
/// Imports, once, the progress that versions before the save file kept in preferences. The keys go when the imported save
/// is on the disk.
/// </summary>
public sealed class LegacyPreferenceSaveMigration
{
    internal const string CurrentLevelIndexKey = "Gameplay.CurrentLevelIndex";
    internal const string TutorialStepKey = "Gameplay.Tutorial";
    internal const string BackpackToShopDragUsedKey = "Gameplay.Tutorial.BackpackToShopDragUsed";

    /// <summary>The schema whose numbering the stored tutorial step follows.</summary>
    internal const int TutorialStepSchemaVersion = 8;

    private const string RateUsCompletedKey = "Gameplay.RateUs.Completed";
    private const string SelectedSpeedKey = "Gameplay.Time.SelectedSpeed";
    private const string FiatPurchasedKey = "Gameplay.Time.FiatPurchased";
    private const string TemporaryBonusKey = "Gameplay.Time.TemporaryBonusUntilUtcTicks";
    private const string SessionRewardClaimedKey = "Gameplay.Time.SessionRewardClaimed";
    private const string NoInterstitialsPurchasedKey = "Monetization.NoInterstitials.Purchased";
    private const string NoInterstitialsOfferShownKey = "Monetization.NoInterstitials.OfferShown";
    private const string NoInterstitialsOfferPendingKey = "Monetization.NoInterstitials.OfferPendingAfterInterstitial";
    private const string SeenRealInterstitialKey = "Monetization.NoInterstitials.SeenRealInterstitial";
    private const string BonusStartingBaseHpKey = "Gameplay.Meta.BonusStartingBaseHp";
    private const string RerollRemainingUsesKey = "Gameplay.PerkChoiceAds.RerollRemainingUses";
    private const string ClaimAllRemainingUsesKey = "Gameplay.PerkChoiceAds.ClaimAllRemainingUses";
    private const string HapticsKey = "Gameplay.Haptics.IsEnabled";
    private const string LanguageKey = "LanguageKey";
    private const string WeaponMarkersKey = "Gameplay.WeaponMarkers";
    private const string CheckpointProgressKey = "Gameplay.LevelRewardCheckpointProgress";

    /// <summary>
    /// Serves both to detect old data and to delete it, so a key missing here would be neither
    /// noticed by itself nor removed. SelectedSpeedKey and WeaponMarkersKey are only detected and
    /// deleted; their values are not read.
    /// </summary>
    private static readonly string[] s_keys =
    [
        CurrentLevelIndexKey, RateUsCompletedKey, TutorialStepKey, BackpackToShopDragUsedKey, SelectedSpeedKey, FiatPurchasedKey,
        TemporaryBonusKey, SessionRewardClaimedKey, NoInterstitialsPurchasedKey, NoInterstitialsOfferShownKey,
        NoInterstitialsOfferPendingKey, SeenRealInterstitialKey, BonusStartingBaseHpKey, RerollRemainingUsesKey,
        ClaimAllRemainingUsesKey, HapticsKey, LanguageKey, WeaponMarkersKey, CheckpointProgressKey,
    ];

    /// <summary>Imports the old preferences into the document, in place. Where both have a value, the document's mostly stays.</summary>
    public LegacyPreferenceSaveMigrationResult Migrate(SaveData? saveData)
    {
        // A null document becomes a new one. EnsureInitialized must come before the imports, which
        // use the nested sections and lists without null checks.
        saveData ??= new SaveData();
        saveData.EnsureInitialized();
        if (!Array.Exists(s_keys, Preferences.HasKey)) return new LegacyPreferenceSaveMigrationResult(saveData, false, false);

        // Happens once in the life of an install, so comparing whole documents is good enough.
        var before = SaveJson.Write(saveData);
        // Progress comes first within itself and settings second, but both settings and
        // no-interstitials write to the same offer lists, so each checks for existing records.
        ImportProgress(saveData.Progress);
        ImportSettings(saveData.Settings, saveData.Progress.Offers);
        ImportNoInterstitials(saveData.Progress.NoInterstitials, saveData.Progress.Offers);
        ImportCheckpoints(saveData.Progress.LevelRewardCheckpointProgress);
        var changed = SaveJson.Write(saveData) != before;

        // Not counted as a change: it only decides which offers come first.
        if (TryGetFlag(SeenRealInterstitialKey, out var seen)) saveData.Progress.NoInterstitials.SeenRealInterstitial = seen;
        // HasLegacyData is true even if nothing changed, so the caller can still tell that there
        // are keys to clear.
        return new LegacyPreferenceSaveMigrationResult(saveData, changed, true);
    }

    /// <summary>
    /// Call this only after the imported document is safely stored; a key deleted earlier could not
    /// be imported again.
    /// </summary>
    public void ClearLegacyKeys()
    {
        foreach (var key in s_keys) Preferences.DeleteKey(key);
        Preferences.Save();
    }

    private static void ImportProgress(ProgressSaveDto progress)
    {
        // The level must be set before the tutorial step is migrated below, as the migration
        // depends on it. A document that is already past level index 0 keeps its own.
        if (progress.CurrentLevelIndex < 1 && TryGetCount(CurrentLevelIndexKey, out var levelIndex)) progress.CurrentLevelIndex = levelIndex;
        // Flags joined with |= can be switched on by a preference but not off.
        if (TryGetFlag(RateUsCompletedKey, out var rated)) progress.RateUsCompleted |= rated;

        // Remembers whether the step came from the preferences, because only a step with the old
        // numbering may be renumbered. A step of 1 or more in the document is kept.
        var takesStep = progress.TutorialStep < 1 && Preferences.HasKey(TutorialStepKey);
        if (takesStep) progress.TutorialStep = Preferences.GetInt(TutorialStepKey);
        if (TryGetFlag(BackpackToShopDragUsedKey, out var dragged)) progress.HasUsedBackpackToShopDrag |= dragged;
        // Under schema 8 a stored 7 or more, or a negative number, becomes BackpackToShopDrag, the
        // finished tutorial. A used drag gives the same result whatever the step is, so it is
        // applied even if the step came from the document.
        if (takesStep || progress.HasUsedBackpackToShopDrag)
        {
            progress.TutorialStep = (int)GameplayTutorialStepMigration.Migrate(
                progress.TutorialStep, TutorialStepSchemaVersion, progress.CurrentLevelIndex, progress.HasUsedBackpackToShopDrag);
        }

        // These three counts replace the document's values whenever their key exists.
        if (TryGetCount(BonusStartingBaseHpKey, out var bonusHp)) progress.BonusStartingBaseHp = bonusHp;
        if (TryGetCount(RerollRemainingUsesKey, out var rerolls)) progress.PerkChoiceAds.RerollRemainingUses = rerolls;
        if (TryGetCount(ClaimAllRemainingUsesKey, out var claims)) progress.PerkChoiceAds.ClaimAllRemainingUses = claims;
    }

    private static void ImportSettings(SettingsSaveDto settings, OffersSaveDto offers)
    {
        if (TryGetFlag(FiatPurchasedKey, out var hasGameSpeed))
        {
            // An answer already in the document wins, but a purchase found in the preferences
            // still gets its record below, unless there is one.
            settings.IsGameSpeedPurchased ??= hasGameSpeed;
            if (hasGameSpeed) MigratedOffers.AddPurchased(offers, MigratedOffers.X2GameSpeedId, MigratedOffers.X2GameSpeedProductId, 0);
        }

        // The ticks are stored as text, as they do not fit the int that GetInt returns. Text that
        // is no number, or a negative one, becomes 0, and the result replaces the document's
        // value.
        if (Preferences.HasKey(TemporaryBonusKey))
        {
            var text = Preferences.GetString(TemporaryBonusKey, "0");
            settings.TemporaryGameSpeedBonusUntilUtcTicks =
                long.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out var ticks) ? Math.Max(0, ticks) : 0;
        }

        // The claimed flag replaces the document's value, while haptics and language below are
        // taken only where the document has null.
        if (TryGetFlag(SessionRewardClaimedKey, out var claimed)) settings.GameSpeedSessionRewardClaimed = claimed;
        if (TryGetFlag(HapticsKey, out var haptics)) settings.HapticsEnabled ??= haptics;
        if (Preferences.HasKey(LanguageKey)) settings.LanguageValue ??= Preferences.GetInt(LanguageKey);
    }

    private static void ImportNoInterstitials(NoInterstitialsSaveDto noInterstitials, OffersSaveDto offers)
    {
        const string OfferId = MigratedOffers.NoInterstitialsId;
        if (TryGetFlag(NoInterstitialsPurchasedKey, out var purchased))
        {
            // Set before the pending offer is examined below, since that step ends early for a
            // purchased offer.
            noInterstitials.Purchased = purchased;
            if (purchased) MigratedOffers.AddPurchased(offers, OfferId, "", OfferPurchasedHistoryData.UnknownProduct);
        }

        // One manual show is enough: the old flag tells neither how often nor when, so its record
        // gets time 0 and is left out if the document has a manual show of this offer.
        var hasManualShow = offers.Shown.Exists(shown => shown?.OfferId == OfferId && shown.ShowMode == (int)OfferShowMode.Manual);
        if (TryGetFlag(NoInterstitialsOfferShownKey, out var shown) && shown && !hasManualShow)
            offers.Shown.Add(MigratedOffers.NewShown(OfferId, 0, OfferShowMode.Manual));

        if (!TryGetFlag(NoInterstitialsOfferPendingKey, out var pending) || !pending || noInterstitials.Purchased) return;
        var instance = MigratedOffers.FindOrAddInstance(offers, OfferId);
        // An instance that was triggered before keeps its time. Otherwise it takes its creation
        // time, or 1 if that is 0, so that it counts as triggered.
        if (instance.TriggeredAtUtcTicks < 1) instance.TriggeredAtUtcTicks = Math.Max(1, instance.CreatedAtUtcTicks);
    }

    private static void ImportCheckpoints(List<LevelRewardCheckpointProgressSaveDto?> progress)
    {
        var text = Preferences.GetString(CheckpointProgressKey);
        // The checkpoints are taken as a whole or not at all; a document that has any is left
        // alone.
        if (progress.Count > 0 || string.IsNullOrWhiteSpace(text)) return;
        try
        {
            // The text is parsed completely before the first level is added, so a JSON error
            // leaves the list empty. Text without levels gives an empty loop.
            foreach (var (levelIndex, level) in SaveJson.Read<StoredCheckpoints>(text)?.LevelsByIndex ?? [])
            {
                if (levelIndex < 0 || level is null) continue;
                // The dictionary key decides the level, whatever index the value itself carries.
                level.LevelIndex = levelIndex;
                level.Checkpoint1 = Defined(level.Checkpoint1);
                level.Checkpoint2 = Defined(level.Checkpoint2);
                level.Checkpoint3 = Defined(level.Checkpoint3);
                // A level with three zero states says nothing, so it is not stored. For instance,
                // states 0, 0 and an undefined number are dropped, because the undefined one has
                // just become 0.
                if (level is not { Checkpoint1: 0, Checkpoint2: 0, Checkpoint3: 0 }) progress.Add(level);
            }
        }
        catch (JsonException e)
        {
            Log.Warning($"{nameof(LegacyPreferenceSaveMigration)} failed to import checkpoint progress: {e.Message}");
        }
    }

    /// <summary>
    /// Numbers outside the enum become 0, so no unknown state enters the document.
    /// </summary>
    private static int Defined(int state) => Enum.IsDefined((LevelRewardCheckpointState)state) ? state : 0;

    /// <summary>
    /// The count is meaningful only if the method returns true, which depends on the key alone. A
    /// stored -3 is returned as 0 with true, and so can still replace a value.
    /// </summary>
    private static bool TryGetCount(string key, out int count)
    {
        count = Math.Max(0, Preferences.GetInt(key));
        return Preferences.HasKey(key);
    }

    /// <summary>
    /// Any number but 0 means true. The result tells whether the key exists, so a stored false
    /// differs from a missing flag.
    /// </summary>
    private static bool TryGetFlag(string key, out bool flag)
    {
        flag = Preferences.GetInt(key) != 0;
        return Preferences.HasKey(key);
    }

    /// <summary>The old text holds the same three states a level, under its index.</summary>
    private sealed record StoredCheckpoints(Dictionary<int, LevelRewardCheckpointProgressSaveDto?>? LevelsByIndex);
}
