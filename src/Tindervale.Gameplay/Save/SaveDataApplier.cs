/*
 * Moves the sections of a save document into the live game state, with separate entry points for
 * account data, progress and settings. Entry lists go through Build, which turns them into runtime
 * records and hands over a finished list. The entry points keep no state between calls and can run
 * in any order. The document must be repaired beforehand, because nested sections such as the
 * wallet or the battle pass are read without null checks.
 */
using Tindervale.Gameplay.Meta.BattlePass;
using Tindervale.Gameplay.Meta.Quests;
using Tindervale.Gameplay.Save.Format;
using Tindervale.Gameplay.Save.Player;

namespace Tindervale.Gameplay.Save;

/// <summary>
/// Rebuilds the state of the game from a repaired document. Null and empty entries are skipped; the records clamp their own numbers.
/// </summary>
internal static partial class SaveDataApplier
{
    // A developer moves the clock by weeks at most; a number beyond this comes from a damaged file.
    private const long LongestClockOffset = 100 * 365 * TimeSpan.TicksPerDay;

    public static void ApplyPlayer(PlayerSaveDto source, PlayerMetaSaveData target)
    {
        target.Wallet.ReplaceEntries(Build(source.Currency.Entries, entry => new WalletEntryData(entry.Id, entry.Value)));
        target.Collections.ReplaceData(
            Build(source.Inventory.WeaponCards, card => new WeaponCardEntryData(card.WeaponId, card.Count)),
            Build(source.Inventory.Weapons, BuildWeaponState));
        target.AccountState.GrantPremium(source.PremiumActive, source.PremiumExpiresAtUtc);
    }

    public static void ApplyProgress(ProgressSaveDto source, PlayerMetaSaveData target)
    {
        target.ActivityProgress.ReplaceData(
            new DailyRewardProgressData
            {
                CurrentIndex = source.DailyReward.CurrentIndex,
                LastClaimedAtUtc = source.DailyReward.LastClaimedAtUtc,
            },
            Build(source.ActivityPoints, entry => new ActivityPointsEntryData(entry.ContextId, entry.Id, entry.Amount)),
            Build(source.MetaCounters, entry => new MetaCounterEntryData(entry.ContextId, entry.Id, entry.Amount)),
            Build(source.ActivityStates, entry => new ActivityStateEntryData(entry.ContextId, entry.Id, entry.Value)));
        // The arguments are positional: both level indices, then three red values, then three
        // green ones. Neighbours of the same type can be swapped without a compile error, so check
        // the order against SetState when you change it.
        target.DungeonProgress.SetState(
            source.RedDungeonMaxPassedLevelIndex,
            source.GreenDungeonMaxPassedLevelIndex,
            source.RedDungeonAdaptiveDifficultyHpMultiplier,
            source.RedDungeonAdaptiveDifficultyConsecutiveWins,
            source.RedDungeonAdaptiveDifficultyConsecutiveLosses,
            source.GreenDungeonAdaptiveDifficultyHpMultiplier,
            source.GreenDungeonAdaptiveDifficultyConsecutiveWins,
            source.GreenDungeonAdaptiveDifficultyConsecutiveLosses);
        target.Talents.ReplacePurchasedNodeIds(source.Talents.PurchasedNodeIds);
        target.BattlePass.ReplaceData(
            source.BattlePass.TotalXp,
            source.BattlePass.PlusTrackPurchased,
            source.BattlePass.EliteTrackPurchased,
            Build(source.BattlePass.ClaimedRewards, reward => new BattlePassClaimedRewardStateData(reward.Level, reward.Track)));
        ApplyQuests(source.Quests, target.Quests);
    }

    public static void ApplySettings(SettingsSaveDto source, ProjectSaveState target)
    {
        target.LanguageValue = source.LanguageValue;
        target.HapticsEnabled = source.HapticsEnabled;
        target.LocalNotificationsEnabled = source.LocalNotificationsEnabled;
        // A missing scale becomes 1, which does not count as sped up in the derivation below. That
        // derivation reads the target, so this value and the next two must be set before it. With
        // no stored flag, a scale of 1.5 gives true; a stored false stays false.
        target.SelectedBattleTimeScale = source.SelectedBattleTimeScale ?? 1f;
        target.IsGameSpeedPurchased = source.IsGameSpeedPurchased ?? false;
        target.GameSpeedSessionRewardClaimed = source.GameSpeedSessionRewardClaimed ?? false;

        // For files older than this member it is derived from what the player has or uses.
        target.HasEverEnabledGameSpeed = source.HasEverEnabledGameSpeed
            ?? (target.IsGameSpeedPurchased || target.GameSpeedSessionRewardClaimed || target.SelectedBattleTimeScale > 1f);

        target.TemporaryGameSpeedBonusUntilUtcTicks = source.TemporaryGameSpeedBonusUntilUtcTicks ?? 0;
        // A null fails the range pattern just as a number out of range does, and both give 0. The
        // value is dropped, not clamped to the limit: an offset of 14 days is kept, while one of
        // 40,000 days exceeds the 36,500 allowed and leaves the clock unshifted.
        target.DateTimeOffsetTicks = source.DateTimeOffsetTicks is >= -LongestClockOffset and <= LongestClockOffset
            ? source.DateTimeOffsetTicks.Value
            : 0;
        target.TimedCurrencyNextGrantUtcTicks = source.TimedCurrencyNextGrantUtcTicks ?? 0;
        target.DungeonKeysLastDailyGrantTicks = source.DungeonKeysLastDailyGrantTicks ?? 0;
    }

    private static WeaponMetaStateData BuildWeaponState(WeaponStateSaveDto source)
    {
        // Level, xp and total xp go through setters, so the record can apply its own limits to
        // them. The two xp numbers are restored separately; neither is worked out from the other
        // here.
        var weapon = new WeaponMetaStateData(source.WeaponId) { Unlocked = source.Unlocked };
        weapon.SetLevel(source.Level);
        weapon.SetXp(source.Xp);
        weapon.SetTotalXp(source.TotalXp);
        weapon.ReplacePurchasedMasteryEffectIds(source.PurchasedMasteryEffectIds);
        return weapon;
    }

    /// <summary>
    /// Each spread enumerates its id list into a new collection, so those lists must not be null
    /// here, while the lists given to Build may be. Daily values come first and beginner values
    /// last.
    /// </summary>
    private static void ApplyQuests(QuestSaveDto source, QuestStateData target) => target.ReplaceData(
        source.DailyCycleKey,
        source.DailyRotationIndex,
        [.. source.DailyQuestIds],
        source.DailyActivityPoints,
        Build(source.DailyProgress, BuildQuestProgress),
        [.. source.DailyClaimedMilestoneIds],
        [.. source.DailyRewardedClaimedMilestoneIds],
        Build(
            source.ResolvedMilestoneRewards,
            reward => new QuestResolvedMilestoneRewardStateData((QuestProgramType)reward.Program, reward.MilestoneId, reward.RewardId)),
        source.BeginnerActivityPoints,
        Build(source.BeginnerProgress, BuildQuestProgress),
        [.. source.BeginnerClaimedMilestoneIds]);

    private static QuestProgressStateData BuildQuestProgress(QuestProgressSaveDto source) =>
        new(source.QuestId, source.Progress, source.Claimed);

    /// <summary>One runtime record for each entry of a list; null on either side leaves it out.</summary>
    private static List<TTarget> Build<TSource, TTarget>(IReadOnlyList<TSource?>? source, Func<TSource, TTarget?> build)
        where TSource : class
        where TTarget : class
    {
        var built = new List<TTarget>(source?.Count ?? 0);
        foreach (var entry in source ?? [])
        {
            // The null check comes first, so the builder never sees a null entry. Order and
            // duplicates are kept: a list of A, null, A gives two records.
            if (entry is not null && build(entry) is { } record) built.Add(record);
        }

        return built;
    }

    /// <summary>A stored number as the member it names, or else the first member.</summary>
    private static T ToEnum<T>(int value) where T : struct, Enum
    {
        var member = (T)Enum.ToObject(typeof(T), value);
        // The default is the member with value 0, wherever it is declared. With members 0, 1 and
        // 2, a stored 2 is kept and a stored 7 becomes 0.
        return Enum.IsDefined(member) ? member : default;
    }
}
