/*
 * Copies the project part of a loaded save into the living ProjectSaveState, which is filled in
 * place because its parts cannot be swapped out. ApplyProjectState sets the single values and
 * passes the shop, the offers and the lists to helpers, which turn save records into game records
 * through Build and the Build... methods. Much of the checking is left to the target: its setters
 * clamp numbers, and its Replace methods drop unusable or repeated entries.
 */
using Tindervale.Gameplay.Meta.MetaShop;
using Tindervale.Gameplay.Meta.Offers;
using Tindervale.Gameplay.Meta.Rewards;
using Tindervale.Gameplay.Save.Format;
using Tindervale.Gameplay.Save.Player;

namespace Tindervale.Gameplay.Save;

internal static partial class SaveDataApplier
{
    /// <summary>
    /// Settings such as HapticsEnabled and LanguageValue are not touched here and keep the value
    /// they have.
    /// </summary>
    public static void ApplyProjectState(ProgressSaveDto source, ProjectSaveState target)
    {
        // The setter clamps: -5 becomes 0, and int.MaxValue becomes one less, so that the level
        // number still fits.
        target.CurrentLevelIndex = source.CurrentLevelIndex;
        // Anything below -1 becomes NoLevel; there is no check against the number of authored
        // levels.
        target.RepeatedLevelTemplateIndex = source.RepeatedLevelTemplateIndex;
        target.PreviousRepeatedLevelTemplateIndex = source.PreviousRepeatedLevelTemplateIndex;
        // Goes through the method because the four properties have private setters. A multiplier
        // of 0.5 is raised to 0.8, NaN becomes 1, and negative counts become 0.
        target.SetAdaptiveDifficultyState(
            source.AdaptiveDifficultyHpMultiplier,
            source.AdaptiveDifficultyConsecutiveWins,
            source.AdaptiveDifficultyConsecutiveLosses,
            source.AdaptiveDifficultyWinStreak);
        // The setter of TutorialStep checks nothing, so the saved value is normalized before it is
        // stored.
        target.TutorialStep = GameplayTutorialStepMigration.NormalizeCurrent(source.TutorialStep);
        target.HasUsedBackpackToShopDrag = source.HasUsedBackpackToShopDrag;
        target.RateUsCompleted = source.RateUsCompleted;
        target.RateUsNextPromptUtcTicks = source.RateUsNextPromptUtcTicks;
        ApplyMetaShop(source.MetaShop, target.MetaShop);
        target.AutoGrind.LastClaimLocalTicks = source.AutoGrind.LastClaimLocalTicks;
        target.AutoGrind.DailyCycleKey = source.AutoGrind.DailyCycleKey;
        target.AutoGrind.AdsClaimsUsed = source.AutoGrind.AdsClaimsUsed;
        target.AutoGrind.EnergyClaimsUsed = source.AutoGrind.EnergyClaimsUsed;
        // The token and the card of the final bonus are handed over in one call, each as an id
        // with its amount.
        target.AutoGrind.SetFinalTimerBonus(
            source.AutoGrind.FinalFactionTokenCurrencyId,
            source.AutoGrind.FinalFactionTokenAmount,
            source.AutoGrind.FinalWeaponCardId,
            source.AutoGrind.FinalWeaponCardAmount);
        ApplyOffers(source.Offers, target.Offers);
        target.NoInterstitialsPurchased = source.NoInterstitials.Purchased;
        target.HasSeenRealInterstitial = source.NoInterstitials.SeenRealInterstitial;
        // Null must survive loading: it means that the first perk choice has not set the count
        // yet, whereas 0 means none are left. Negative counts become 0.
        target.PerkChoiceRerollAdsRemainingUses = source.PerkChoiceAds.RerollRemainingUses;
        target.PerkChoiceClaimAllAdsRemainingUses = source.PerkChoiceAds.ClaimAllRemainingUses;
        target.FirstPerkChoiceHintShown = source.PerkChoiceAds.FirstChoiceHintShown;
        target.BonusStartingBaseHp = source.BonusStartingBaseHp;
        ApplyProjectLists(source, target);
    }

    private static void ApplyProjectLists(ProgressSaveDto source, ProjectSaveState target)
    {
        // Numbers below 1 are dropped and repeats collapse, as the target keeps a set.
        target.ReplaceBaseHpRestoreRewardedUsedLevelNumbers(source.BaseHpRestoreAds.UsedLevelNumbers);
        // The pattern skips null entries as well as those with Hidden false, which is why the id
        // can be read without a null check afterwards. A weapon left out here counts as not
        // hidden, except the starting weapon, which the target adds itself.
        target.ReplaceHiddenWeaponMarkers(source.HiddenWeaponMarkers.Where(marker => marker is { Hidden: true }).Select(marker => marker!.WeaponId));
        target.UnpaidResultRewards.Replace(
            Build(source.UnpaidResultRewards, reward => new Reward(ToEnum<RewardKind>(reward.Kind), reward.Id, reward.Amount, reward.ContextId)));
        // Without a saved price this assigns null, which also clears a price the target still
        // held.
        target.PendingEntryPrice = source.PendingEntryPrice is { } price ? new Reward(ToEnum<RewardKind>(price.Kind), price.Id, price.Amount) : null;
        // A null entry yields a null id, which the cleaning in ReplaceViewedWeaponInfos drops.
        target.ReplaceViewedWeaponInfos(source.VisualProgress.ViewedWeaponInfos.Select(info => info?.WeaponId));
        // Level and ids must go in together: a negative level discards the ids, and an empty id
        // list discards the level.
        target.ReplaceNewWeaponShopGuarantee(source.NewWeaponShopGuarantee.TargetLevelIndex, source.NewWeaponShopGuarantee.WeaponIds);
        // Null ids become empty, as in the lookups of ProjectSaveState, so loaded steps compare
        // equal to those asked for. Invalid steps are dropped by the Replace method.
        target.ReplaceMetaTutorialCompletedSteps(
            Build(source.MetaTutorial.CompletedSteps, step => new MetaTutorialCompletedStepData(step.TutorialId ?? "", step.StepId ?? "")));
        // The target stores these very objects, which is fine because they are built here for it
        // alone. It leaves out negative levels and those without progress.
        target.ReplaceLevelRewardCheckpointProgress(
            Build(source.LevelRewardCheckpointProgress, level => new LevelRewardCheckpointProgressData
            {
                LevelIndex = level.LevelIndex,
                Checkpoint1 = ToEnum<LevelRewardCheckpointState>(level.Checkpoint1),
                Checkpoint2 = ToEnum<LevelRewardCheckpointState>(level.Checkpoint2),
                Checkpoint3 = ToEnum<LevelRewardCheckpointState>(level.Checkpoint3),
            }));
        target.ReplaceWaveRewardProgress(Build(source.WaveRewardProgress, BuildWaveRewards));
    }

    /// <summary>
    /// Copies level and wave numbers as saved; ReplaceWaveRewardProgress later rejects levels below
    /// 1 and those without progress.
    /// </summary>
    private static WaveRewardLevelProgressData BuildWaveRewards(WaveRewardLevelProgressSaveDto source)
    {
        var level = new WaveRewardLevelProgressData { LevelNumber = source.LevelNumber };
        // A missing wave list gives a record without waves instead of an exception.
        foreach (var wave in source.Waves ?? [])
        {
            if (wave is null) continue;
            level.Waves.Add(new WaveRewardProgressEntryData
            {
                WaveNumber = wave.WaveNumber,
                State = ToEnum<WaveRewardProgressState>(wave.State),
            });
        }

        return level;
    }

    private static void ApplyMetaShop(MetaShopSaveDto source, MetaShopProgressStateData target)
    {
        target.CurrentCycleKey = source.CurrentCycleKey;
        target.GeneralPassOwned = source.GeneralPassOwned;
        target.GeneralPassInitialRewardsClaimed = source.GeneralPassInitialRewardsClaimed;
        target.GeneralPassLastDailyGrantCycleKey = source.GeneralPassLastDailyGrantCycleKey;
        target.FirstPurchaseBonusLastPaidPurchaseItemId = source.FirstPurchaseBonusLastPaidPurchaseItemId;
        target.FirstPurchaseBonusLastPaidPurchaseUtcTicks = source.FirstPurchaseBonusLastPaidPurchaseUtcTicks;
        target.FirstPurchaseBonusMaxPackLockStartedUtcTicks = source.FirstPurchaseBonusMaxPackLockStartedUtcTicks;
        target.ReplaceItemProgress(Build(source.ItemProgress, item => new MetaShopItemProgressData(item.ItemId)
        {
            FreeClaimed = item.FreeClaimed,
            AdsClaimsUsed = item.AdsClaimsUsed,
            SequentialSoftShopPhase = item.SequentialSoftShopPhase,
            SequentialSoftShopReloadsUsed = item.SequentialSoftShopReloadsUsed,
        }));
        // Null and 0 differ: a saved 0 stays 0, while a save without the value gets the marker for
        // rerolls that are not set.
        target.WeaponTokenRerollsRemaining = source.WeaponTokenRerollsRemaining ?? MetaShopProgressStateData.RerollsNotSet;
        target.ReplaceWeaponTokenOffers(Build(source.WeaponTokenOffers, BuildWeaponTokenOffer));
    }

    private static MetaShopWeaponTokenOfferData BuildWeaponTokenOffer(MetaShopWeaponTokenOfferSaveDto source)
    {
        var offer = new MetaShopWeaponTokenOfferData(source.ItemId, source.WeaponId);
        // Sold is not a constructor argument, so the state is restored by marking the new offer as
        // sold.
        if (source.IsSold) offer.MarkSold();
        return offer;
    }

    /// <summary>
    /// Pending, hot and cooldown offers are built alike and differ only by their position in this
    /// call, so swapping two of them would still compile and put offers into the wrong state.
    /// </summary>
    private static void ApplyOffers(OffersSaveDto source, OfferSaveStateData target) => target.Replace(
        Build(source.Pending, BuildOfferInstance),
        Build(source.Hot, BuildOfferInstance),
        Build(source.Cooldown, BuildOfferInstance),
        Build(source.Shown, shown => new OfferShownHistoryData(
            shown.InstanceId, shown.OfferId, BuildOfferContext(shown.Context), shown.ShownAtUtcTicks, (OfferShowMode)shown.ShowMode)),
        Build(source.Purchased, purchased => new OfferPurchasedHistoryData(
            purchased.InstanceId,
            purchased.OfferId,
            BuildOfferContext(purchased.Context),
            purchased.ProductId,
            purchased.ProductIndex,
            purchased.PurchaseCount,
            purchased.PurchasedAtUtcTicks,
            purchased.IsMigrated)),
        source.LastAutoPopupUtcTicks);

    /// <summary>
    /// The arguments go by position, and several are tick values. The trigger time comes last,
    /// after the purchase count, not beside the other times.
    /// </summary>
    private static OfferInstanceStateData BuildOfferInstance(OfferInstanceSaveDto source) => new(
        source.InstanceId,
        source.OfferId,
        BuildOfferContext(source.Context),
        source.CreatedAtUtcTicks,
        source.HotStartedAtUtcTicks,
        source.ExpiredAtUtcTicks,
        source.PurchaseCount,
        source.TriggeredAtUtcTicks);

    /// <summary>
    /// An offer saved without a context gets an envelope of the empty type, with version 1 and no
    /// payload, so the records built here do not receive null.
    /// </summary>
    private static OfferContextEnvelopeData BuildOfferContext(OfferContextSaveDto? source) => source is null
        ? new OfferContextEnvelopeData(OfferContextEnvelopeData.EmptyContextType, 1, null)
        : new OfferContextEnvelopeData(source.ContextType, source.ContextVersion, source.Payload);
}
