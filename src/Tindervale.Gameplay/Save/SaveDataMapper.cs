/*
 * Copies live game state into a save document, member by member. CapturePlayer fills the account
 * data, while CaptureProgress and CaptureProjectState both write to the progress section but to
 * different members of it, so their order does not matter; the latter also fills the settings.
 * Lists in the target are appended to and never cleared, so each capture needs a fresh document
 * whose nested sections and lists already exist. Capturing twice into the same one would double
 * the entries. Enums are stored as plain numbers.
 */
using Newtonsoft.Json.Linq;
using Tindervale.Gameplay.Meta.MetaShop;
using Tindervale.Gameplay.Meta.Offers;
using Tindervale.Gameplay.Meta.Quests;
using Tindervale.Gameplay.Meta.Rewards;
using Tindervale.Gameplay.Save.Format;
using Tindervale.Gameplay.Save.Player;

namespace Tindervale.Gameplay.Save;

/// <summary>Copies the state of the game into a new document.</summary>
public static class SaveDataMapper
{
    public static void CapturePlayer(PlayerMetaSaveData source, PlayerSaveDto target)
    {
        // The flag and the expiry are copied as they stand, with no look at the clock. Whether
        // premium has run out is not decided during a capture.
        target.PremiumActive = source.AccountState.Premium.Active;
        target.PremiumExpiresAtUtc = source.AccountState.Premium.ExpiresAtUtc;
        foreach (var entry in source.Wallet.Entries)
            target.Currency.Entries.Add(new CurrencyEntrySaveDto { Id = entry.Id, Value = entry.Value });
        foreach (var card in source.Collections.WeaponCards)
            target.Inventory.WeaponCards.Add(new WeaponCardSaveDto { WeaponId = card.WeaponId, Count = card.Count });
        foreach (var weapon in source.Collections.Weapons)
        {
            // The spread gives the document its own list of mastery effects, so a later purchase
            // in the running game does not alter a document already captured.
            target.Inventory.Weapons.Add(new WeaponStateSaveDto
            {
                WeaponId = weapon.WeaponId,
                Unlocked = weapon.Unlocked,
                Level = weapon.Level,
                Xp = weapon.Xp,
                TotalXp = weapon.TotalXp,
                PurchasedMasteryEffectIds = [.. weapon.PurchasedMasteryEffectIds],
            });
        }
    }

    public static void CaptureProgress(PlayerMetaSaveData source, ProgressSaveDto target)
    {
        var activity = source.ActivityProgress;
        target.DailyReward.CurrentIndex = activity.DailyReward.CurrentIndex;
        target.DailyReward.LastClaimedAtUtc = activity.DailyReward.LastClaimedAtUtc;
        // An entry in this list and the next two is identified by context and id together, so both
        // must be written; the same id may occur under several contexts.
        foreach (var entry in activity.ActivityPoints)
            target.ActivityPoints.Add(new ActivityPointsSaveDto { ContextId = entry.ContextId, Id = entry.Id, Amount = entry.Amount });
        foreach (var entry in activity.MetaCounters)
            target.MetaCounters.Add(new MetaCounterSaveDto { ContextId = entry.ContextId, Id = entry.Id, Amount = entry.Amount });
        foreach (var entry in activity.ActivityStates)
            target.ActivityStates.Add(new ActivityStateSaveDto { ContextId = entry.ContextId, Id = entry.Id, Value = entry.Value });

        var dungeons = source.DungeonProgress;
        // SaveDataApplier.ApplyProgress hands these eight dungeon values back in a single SetState
        // call. A value added here is lost on loading unless it is added there too.
        target.RedDungeonMaxPassedLevelIndex = dungeons.RedMaxPassedLevelIndex;
        target.GreenDungeonMaxPassedLevelIndex = dungeons.GreenMaxPassedLevelIndex;
        target.RedDungeonAdaptiveDifficultyHpMultiplier = dungeons.RedAdaptiveDifficultyHpMultiplier;
        target.RedDungeonAdaptiveDifficultyConsecutiveWins = dungeons.RedAdaptiveDifficultyConsecutiveWins;
        target.RedDungeonAdaptiveDifficultyConsecutiveLosses = dungeons.RedAdaptiveDifficultyConsecutiveLosses;
        target.GreenDungeonAdaptiveDifficultyHpMultiplier = dungeons.GreenAdaptiveDifficultyHpMultiplier;
        target.GreenDungeonAdaptiveDifficultyConsecutiveWins = dungeons.GreenAdaptiveDifficultyConsecutiveWins;
        target.GreenDungeonAdaptiveDifficultyConsecutiveLosses = dungeons.GreenAdaptiveDifficultyConsecutiveLosses;

        target.Talents.PurchasedNodeIds.AddRange(source.Talents.PurchasedNodeIds);
        target.BattlePass.TotalXp = source.BattlePass.TotalXp;
        target.BattlePass.PlusTrackPurchased = source.BattlePass.PlusTrackPurchased;
        target.BattlePass.EliteTrackPurchased = source.BattlePass.EliteTrackPurchased;
        // A claim is a pair of level and track, so level 3 claimed on two tracks takes two
        // entries. Storing the level alone would lose which reward was taken.
        foreach (var reward in source.BattlePass.ClaimedRewards)
            target.BattlePass.ClaimedRewards.Add(new BattlePassClaimedRewardSaveDto { Level = reward.Level, Track = reward.Track });
        CaptureQuests(source.Quests, target.Quests);
    }

    /// <summary>
    /// CaptureProgress calls this for the quest section, and it can also be called alone. Either
    /// way the lists in the target must be empty, or old ids stay beside the new ones.
    /// </summary>
    public static void CaptureQuests(QuestStateData source, QuestSaveDto target)
    {
        // The cycle key is saved together with the rotation index, quests, points and claims it
        // belongs to. Restoring some of them without the others would mix two daily cycles.
        target.DailyCycleKey = source.DailyCycleKey;
        target.DailyRotationIndex = source.DailyRotationIndex;
        target.DailyQuestIds.AddRange(source.DailyQuestIds);
        target.DailyActivityPoints = source.DailyActivityPoints;
        CaptureQuestProgress(source.DailyProgress, target.DailyProgress);
        target.DailyClaimedMilestoneIds.AddRange(source.DailyClaimedMilestoneIds);
        // Kept apart from the claims in the line above: the two lists record different claims on
        // the same milestones, and ApplyQuests passes them back as separate arguments.
        target.DailyRewardedClaimedMilestoneIds.AddRange(source.DailyRewardedClaimedMilestoneIds);
        foreach (var reward in source.ResolvedMilestoneRewards)
        {
            // The program is stored as its number. Renaming an enum member leaves existing saves
            // readable, but renumbering one changes what they mean.
            target.ResolvedMilestoneRewards.Add(new QuestResolvedMilestoneRewardSaveDto
            {
                Program = (int)reward.Program,
                MilestoneId = reward.MilestoneId,
                RewardId = reward.RewardId,
            });
        }

        // Beginner quests have their own points, progress and claims, but no cycle key or list of
        // quest ids, unlike the daily ones.
        target.BeginnerActivityPoints = source.BeginnerActivityPoints;
        CaptureQuestProgress(source.BeginnerProgress, target.BeginnerProgress);
        target.BeginnerClaimedMilestoneIds.AddRange(source.BeginnerClaimedMilestoneIds);
    }

    public static void CaptureProjectState(ProjectSaveState source, SaveData target)
    {
        CaptureProjectProgress(source, target.Progress);
        CaptureProjectLists(source, target.Progress);
        CaptureMetaShop(source.MetaShop, target.Progress.MetaShop);
        CaptureOffers(source.Offers, target.Progress.Offers);

        // This refers to the object inside the document, so the assignments below write straight
        // into the target.
        var autoGrind = target.Progress.AutoGrind;
        // Ticks are copied without any conversion between local time and UTC, so whoever reads
        // them must use the same clock as the runtime state.
        autoGrind.LastClaimLocalTicks = source.AutoGrind.LastClaimLocalTicks;
        autoGrind.DailyCycleKey = source.AutoGrind.DailyCycleKey;
        autoGrind.AdsClaimsUsed = source.AutoGrind.AdsClaimsUsed;
        autoGrind.EnergyClaimsUsed = source.AutoGrind.EnergyClaimsUsed;
        autoGrind.FinalFactionTokenCurrencyId = source.AutoGrind.FinalFactionTokenCurrencyId;
        autoGrind.FinalFactionTokenAmount = source.AutoGrind.FinalFactionTokenAmount;
        autoGrind.FinalWeaponCardId = source.AutoGrind.FinalWeaponCardId;
        autoGrind.FinalWeaponCardAmount = source.AutoGrind.FinalWeaponCardAmount;

        var settings = target.Settings;
        settings.LanguageValue = source.LanguageValue;
        settings.HapticsEnabled = source.HapticsEnabled;
        settings.LocalNotificationsEnabled = source.LocalNotificationsEnabled;
        // The document allows this and several other settings to be missing, but a capture writes
        // them all. The fallbacks in ApplySettings therefore matter only for documents that lack
        // them.
        settings.SelectedBattleTimeScale = source.SelectedBattleTimeScale;
        settings.IsGameSpeedPurchased = source.IsGameSpeedPurchased;
        // Stored as its own flag because it cannot always be derived later. A player who went back
        // from scale 2 to 1 without a purchase or a claimed reward would otherwise count as never
        // having used it.
        settings.HasEverEnabledGameSpeed = source.HasEverEnabledGameSpeed;
        settings.TemporaryGameSpeedBonusUntilUtcTicks = source.TemporaryGameSpeedBonusUntilUtcTicks;
        settings.GameSpeedSessionRewardClaimed = source.GameSpeedSessionRewardClaimed;
        // Written without a range check; the limit is applied on loading, where an offset of more
        // than 36,500 days in either direction turns into 0.
        settings.DateTimeOffsetTicks = source.DateTimeOffsetTicks;
        settings.TimedCurrencyNextGrantUtcTicks = source.TimedCurrencyNextGrantUtcTicks;
        settings.DungeonKeysLastDailyGrantTicks = source.DungeonKeysLastDailyGrantTicks;
    }

    public static void CaptureOffers(OfferSaveStateData source, OffersSaveDto target)
    {
        // This must come before the loops, which would throw on a null list. It is called on the
        // live state, not on the document.
        source.EnsureInitialized();
        // Pending, hot and cooling offers share one record type, and no field names the stage. The
        // list an instance sits in is what tells them apart, so source and target must match on
        // each of these lines.
        CaptureOfferInstances(source.Pending, target.Pending);
        CaptureOfferInstances(source.Hot, target.Hot);
        CaptureOfferInstances(source.Cooldown, target.Cooldown);
        foreach (var shown in source.Shown)
        {
            target.Shown.Add(new OfferShownSaveDto
            {
                InstanceId = shown.InstanceId,
                OfferId = shown.OfferId,
                Context = CaptureOfferContext(shown.Context),
                ShownAtUtcTicks = shown.ShownAtUtcTicks,
                ShowMode = (int)shown.ShowMode,
            });
        }

        foreach (var purchased in source.Purchased)
        {
            // A purchase is recorded per product, with its index and count, not just per offer.
            // IsMigrated is carried along, since the mark would otherwise be gone after the next
            // save and load.
            target.Purchased.Add(new OfferPurchasedSaveDto
            {
                InstanceId = purchased.InstanceId,
                OfferId = purchased.OfferId,
                Context = CaptureOfferContext(purchased.Context),
                ProductId = purchased.ProductId,
                ProductIndex = purchased.ProductIndex,
                PurchaseCount = purchased.PurchaseCount,
                PurchasedAtUtcTicks = purchased.PurchasedAtUtcTicks,
                IsMigrated = purchased.IsMigrated,
            });
        }

        target.LastAutoPopupUtcTicks = source.LastAutoPopupUtcTicks;
    }

    /// <summary>
    /// Serves both daily and beginner quests; the caller chooses the pair of lists. The element
    /// type allows null because a loaded document may contain it, but a capture adds only real
    /// entries.
    /// </summary>
    private static void CaptureQuestProgress(IReadOnlyList<QuestProgressStateData> source, List<QuestProgressSaveDto?> target)
    {
        foreach (var entry in source)
            target.Add(new QuestProgressSaveDto { QuestId = entry.QuestId, Progress = entry.Progress, Claimed = entry.Claimed });
    }

    private static void CaptureProjectProgress(ProjectSaveState source, ProgressSaveDto target)
    {
        target.CurrentLevelIndex = source.CurrentLevelIndex;
        target.RepeatedLevelTemplateIndex = source.RepeatedLevelTemplateIndex;
        target.PreviousRepeatedLevelTemplateIndex = source.PreviousRepeatedLevelTemplateIndex;
        target.AdaptiveDifficultyHpMultiplier = source.AdaptiveDifficultyHpMultiplier;
        target.AdaptiveDifficultyConsecutiveWins = source.AdaptiveDifficultyConsecutiveWins;
        target.AdaptiveDifficultyConsecutiveLosses = source.AdaptiveDifficultyConsecutiveLosses;
        target.AdaptiveDifficultyWinStreak = source.AdaptiveDifficultyWinStreak;
        // Saved as a number because the tutorial step migration takes the raw number along with
        // the schema version and decides from both which step it means today.
        target.TutorialStep = (int)source.TutorialStep;
        target.HasUsedBackpackToShopDrag = source.HasUsedBackpackToShopDrag;
        target.RateUsCompleted = source.RateUsCompleted;
        target.RateUsNextPromptUtcTicks = source.RateUsNextPromptUtcTicks;
        // Flat runtime flags are grouped into nested sections here, and some names differ:
        // HasSeenRealInterstitial becomes SeenRealInterstitial. Search for both names when
        // changing one.
        target.NoInterstitials.Purchased = source.NoInterstitialsPurchased;
        target.NoInterstitials.SeenRealInterstitial = source.HasSeenRealInterstitial;
        target.BonusStartingBaseHp = source.BonusStartingBaseHp;
        target.PerkChoiceAds.RerollRemainingUses = source.PerkChoiceRerollAdsRemainingUses;
        target.PerkChoiceAds.ClaimAllRemainingUses = source.PerkChoiceClaimAllAdsRemainingUses;
        target.PerkChoiceAds.FirstChoiceHintShown = source.FirstPerkChoiceHintShown;
    }

    private static void CaptureProjectLists(ProjectSaveState source, ProgressSaveDto target)
    {
        // The target level and the weapon ids form one guarantee, so they are written together.
        target.NewWeaponShopGuarantee.TargetLevelIndex = source.NewWeaponShopTargetLevelIndex;
        target.NewWeaponShopGuarantee.WeaponIds.AddRange(source.NewWeaponShopWeaponIds);
        target.BaseHpRestoreAds.UsedLevelNumbers.AddRange(source.BaseHpRestoreRewardedUsedLevelNumbers);
        // Select is lazy, but AddRange runs it at once, so the document holds the rewards as they
        // are now and not as they will be when it is written out.
        target.UnpaidResultRewards.AddRange(source.UnpaidResultRewards.Rewards.Select(reward =>
            new UnpaidRewardSaveDto { Kind = (int)reward.Kind, Id = reward.Id, Amount = reward.Amount, ContextId = reward.ContextId }));
        // Without a pending price the member is left untouched rather than set to null, which is
        // one more reason to start from a fresh document.
        if (source.PendingEntryPrice is { } price)
            target.PendingEntryPrice = new UnpaidRewardSaveDto { Kind = (int)price.Kind, Id = price.Id, Amount = price.Amount };
        // The runtime side lists only hidden markers, so Hidden is true in each entry written. A
        // visible marker gets no entry at all.
        foreach (var weaponId in source.HiddenWeaponMarkerIds)
            target.HiddenWeaponMarkers.Add(new WeaponMarkerSaveDto { WeaponId = weaponId, Hidden = true });
        // Being in the list is the whole information here: an entry means viewed, and there is no
        // flag that could say otherwise.
        foreach (var weaponId in source.ViewedWeaponInfoIds)
            target.VisualProgress.ViewedWeaponInfos.Add(new ViewedWeaponInfoSaveDto { WeaponId = weaponId });
        foreach (var step in source.CompletedMetaTutorialSteps)
            target.MetaTutorial.CompletedSteps.Add(new MetaTutorialCompletedStepSaveDto { TutorialId = step.TutorialId, StepId = step.StepId });
        foreach (var level in source.LevelRewardCheckpointProgress)
        {
            // Each level has exactly three checkpoint members, each stored as a number. A fourth
            // checkpoint would need a new member in the document and in the runtime record.
            target.LevelRewardCheckpointProgress.Add(new LevelRewardCheckpointProgressSaveDto
            {
                LevelIndex = level.LevelIndex,
                Checkpoint1 = (int)level.Checkpoint1,
                Checkpoint2 = (int)level.Checkpoint2,
                Checkpoint3 = (int)level.Checkpoint3,
            });
        }

        foreach (var level in source.WaveRewardProgress)
            target.WaveRewardProgress.Add(CaptureWaveRewards(level));
    }

    /// <summary>
    /// One entry per level holds the list of its waves, so a level with three recorded waves
    /// becomes one entry with three inner ones. The spread runs the Select at once.
    /// </summary>
    private static WaveRewardLevelProgressSaveDto CaptureWaveRewards(WaveRewardLevelProgressData source) => new()
    {
        LevelNumber = source.LevelNumber,
        Waves = [.. source.Waves.Select(wave => new WaveRewardProgressEntrySaveDto { WaveNumber = wave.WaveNumber, State = (int)wave.State })],
    };

    private static void CaptureMetaShop(MetaShopProgressStateData source, MetaShopSaveDto target)
    {
        target.CurrentCycleKey = source.CurrentCycleKey;
        target.GeneralPassOwned = source.GeneralPassOwned;
        target.GeneralPassInitialRewardsClaimed = source.GeneralPassInitialRewardsClaimed;
        target.GeneralPassLastDailyGrantCycleKey = source.GeneralPassLastDailyGrantCycleKey;
        target.FirstPurchaseBonusLastPaidPurchaseItemId = source.FirstPurchaseBonusLastPaidPurchaseItemId;
        target.FirstPurchaseBonusLastPaidPurchaseUtcTicks = source.FirstPurchaseBonusLastPaidPurchaseUtcTicks;
        target.FirstPurchaseBonusMaxPackLockStartedUtcTicks = source.FirstPurchaseBonusMaxPackLockStartedUtcTicks;
        foreach (var item in source.ItemProgress)
        {
            // Items without progress are left out, which keeps the document small. With ten items
            // of which two were used, two entries are written, so a reader must take a missing
            // item as untouched.
            if (!item.HasProgress) continue;
            target.ItemProgress.Add(new MetaShopItemProgressSaveDto
            {
                ItemId = item.ItemId,
                FreeClaimed = item.FreeClaimed,
                AdsClaimsUsed = item.AdsClaimsUsed,
                SequentialSoftShopPhase = item.SequentialSoftShopPhase,
                SequentialSoftShopReloadsUsed = item.SequentialSoftShopReloadsUsed,
            });
        }

        target.WeaponTokenRerollsRemaining = source.WeaponTokenRerollsRemaining;
        foreach (var offer in source.WeaponTokenOffers)
        {
            // Sold offers are written too, with their mark. Dropping them would lose the fact that
            // this slot was already bought.
            target.WeaponTokenOffers.Add(
                new MetaShopWeaponTokenOfferSaveDto { ItemId = offer.ItemId, WeaponId = offer.WeaponId, IsSold = offer.IsSold });
        }
    }

    /// <summary>
    /// Called once for each stage of an offer. All timestamps are copied whatever the stage, so an
    /// instance keeps its history when it moves from one list to another.
    /// </summary>
    private static void CaptureOfferInstances(List<OfferInstanceStateData> source, List<OfferInstanceSaveDto?> target)
    {
        foreach (var instance in source)
        {
            target.Add(new OfferInstanceSaveDto
            {
                InstanceId = instance.InstanceId,
                OfferId = instance.OfferId,
                Context = CaptureOfferContext(instance.Context),
                CreatedAtUtcTicks = instance.CreatedAtUtcTicks,
                HotStartedAtUtcTicks = instance.HotStartedAtUtcTicks,
                ExpiredAtUtcTicks = instance.ExpiredAtUtcTicks,
                PurchaseCount = instance.PurchaseCount,
                TriggeredAtUtcTicks = instance.TriggeredAtUtcTicks,
            });
        }
    }

    /// <summary>
    /// An empty context becomes null, and its payload is never touched. Otherwise the payload is
    /// cloned, so later changes to the live JSON tree do not reach the document; the cast is needed
    /// because DeepClone returns a JToken.
    /// </summary>
    private static OfferContextSaveDto? CaptureOfferContext(OfferContextEnvelopeData source) => source.IsEmpty
        ? null
        : new OfferContextSaveDto
        {
            ContextType = source.ContextType,
            ContextVersion = source.ContextVersion,
            Payload = (JObject)source.Payload.DeepClone(),
        };
}
