/*
 * Maps the kind of event that a quest counts to the localization term that names it. The lookup is
 * one switch that keeps no state, so calls need no order and the same event type gives the same
 * key. What comes back is a LocalizationTerm, not a finished string.
 */
using Tindervale.Gameplay.Localization;

namespace Tindervale.Gameplay.Quests;

/// <summary>How quests are called that have no title of their own: after what they count.</summary>
public static class QuestTitles
{
    /// <summary>
    /// An event type without an arm of its own, even a number outside the enum, falls to the last
    /// arm and gives default instead of throwing. A new QuestEventType therefore runs without a
    /// title until it gets an arm here. Key names do not mirror the enum exactly: PawnPlacedCount
    /// gives PAWN_PLACED and SameFactionPawnCount gives SAME_FACTION_PAWNS, so a key cannot be
    /// built from the enum name.
    /// </summary>
    public static LocalizationTerm TermOf(QuestEventType eventType) => eventType switch
    {
        QuestEventType.AppLaunched => LocalizationKeys.Quests.APP_LAUNCHED,
        QuestEventType.BattleStarted => LocalizationKeys.Quests.BATTLE_STARTED,
        QuestEventType.EnemyKilled => LocalizationKeys.Quests.ENEMY_KILLED,
        QuestEventType.BossKilled => LocalizationKeys.Quests.BOSS_KILLED,
        QuestEventType.WaveCompleted => LocalizationKeys.Quests.WAVE_COMPLETED,
        QuestEventType.PawnPurchased => LocalizationKeys.Quests.PAWN_PURCHASED,
        QuestEventType.PawnMerged => LocalizationKeys.Quests.PAWN_MERGED,
        QuestEventType.PerkSelected => LocalizationKeys.Quests.PERK_SELECTED,
        QuestEventType.ShopRerolled => LocalizationKeys.Quests.SHOP_REROLLED,
        QuestEventType.RunCurrencySpent => LocalizationKeys.Quests.RUN_CURRENCY_SPENT,
        QuestEventType.PawnPlacedCount => LocalizationKeys.Quests.PAWN_PLACED,
        QuestEventType.PawnTierReached => LocalizationKeys.Quests.PAWN_TIER_REACHED,
        QuestEventType.SameFactionPawnCount => LocalizationKeys.Quests.SAME_FACTION_PAWNS,
        QuestEventType.DamageDealt => LocalizationKeys.Quests.DAMAGE_DEALT,
        QuestEventType.RunCurrencyEarned => LocalizationKeys.Quests.RUN_CURRENCY_EARNED,
        QuestEventType.BattleStartedWithFaction => LocalizationKeys.Quests.BATTLE_STARTED_WITH_FACTION,
        QuestEventType.WaveCompletedWithoutBaseDamage => LocalizationKeys.Quests.WAVE_COMPLETED_WITHOUT_BASE_DAMAGE,
        QuestEventType.WaveReached => LocalizationKeys.Quests.WAVE_REACHED,
        QuestEventType.RewardedAdViewed => LocalizationKeys.Quests.REWARDED_AD_VIEWED,
        QuestEventType.MiningAutoRewardCollected => LocalizationKeys.Quests.MINING_AUTO_REWARD_COLLECTED,
        QuestEventType.InstantMiningRewardCollected => LocalizationKeys.Quests.INSTANT_MINING_REWARD_COLLECTED,
        QuestEventType.DungeonEntered => LocalizationKeys.Quests.DUNGEON_ENTERED,
        QuestEventType.PawnUpgraded => LocalizationKeys.Quests.PAWN_UPGRADED,
        QuestEventType.TalentUpgraded => LocalizationKeys.Quests.TALENT_UPGRADED,
        _ => default,
    };
}
