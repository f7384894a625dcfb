/*
 * Turns a quest's event type into a title in two independent steps: TermOf gives the localization
 * term, and StandInFor gives an English text for when the texts have no title. Both are plain
 * lookups without state, and neither calls the other. A new event type needs an arm in both; the
 * compiler does not ask for it, because the last arm catches whatever is not listed. The texts
 * come back with their placeholders unfilled, so the caller has to put in the values: a target of
 * 10 for WaveReached turns "Reach wave {[0]}" into "Reach wave 10".
 */
using Tindervale.Gameplay.Core.Localization;

namespace Tindervale.Gameplay.Meta.Quests;

/// <summary>Titles for quests that have none of their own, by event type.</summary>
public static class QuestTitles
{
    /// <summary>
    /// The term depends on the event type alone, so two quests that count the same event with
    /// different targets or filters get the same one. The pairs are written out because the key
    /// names do not always follow the enum: PawnPlacedCount maps to PAWN_PLACED and
    /// SameFactionPawnCount to SAME_FACTION_PAWNS. Event types come from content as numbers, so one
    /// without a name here, such as 24, can arrive; it gets the default term, where a switch
    /// without the last arm would throw. Callers have to expect that default.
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

    /// <summary>What stands in for a title that the texts lack: the target is {[0]}, the filter {[1]}.</summary>
    public static string StandInFor(QuestConfigData quest) => quest.EventType switch
    {
        QuestEventType.AppLaunched => "Log in to the game",
        QuestEventType.BattleStarted => "Start {[0]} battle(s)",
        QuestEventType.EnemyKilled => "Defeat {[0]} enemies",
        QuestEventType.BossKilled => "Defeat {[0]} bosses",
        QuestEventType.WaveCompleted => "Complete {[0]} waves",
        QuestEventType.PawnPurchased => "Buy {[0]} pawns",
        QuestEventType.PawnMerged => "Merge {[0]} pawns",
        QuestEventType.PerkSelected => "Select {[0]} perks",
        QuestEventType.ShopRerolled => "Reroll the shop {[0]} times",
        QuestEventType.RunCurrencySpent => "Spend {[0]} run coins",
        QuestEventType.PawnPlacedCount => "Place {[0]} pawns",
        QuestEventType.PawnTierReached => "Reach pawn tier {[0]}",
        QuestEventType.SameFactionPawnCount => "Place {[0]} pawns of one faction",
        QuestEventType.DamageDealt => "Deal {[0]} damage",
        QuestEventType.RunCurrencyEarned => "Earn {[0]} run coins",
        QuestEventType.BattleStartedWithFaction => "Start {[0]} battle(s) with {[1]}",
        QuestEventType.WaveCompletedWithoutBaseDamage => "Complete {[0]} waves without base damage",
        QuestEventType.WaveReached => "Reach wave {[0]}",
        QuestEventType.RewardedAdViewed => "View {[0]} rewarded ads",
        QuestEventType.MiningAutoRewardCollected => "Collect auto-mining rewards {[0]} time(s)",
        QuestEventType.InstantMiningRewardCollected => "Collect instant mining rewards {[0]} time(s)",
        QuestEventType.DungeonEntered => "Enter a dungeon {[0]} time(s)",
        QuestEventType.PawnUpgraded => "Upgrade {[0]} pawn(s)",
        QuestEventType.TalentUpgraded => "Upgrade {[0]} talent(s)",
        _ => quest.LocalizationKey,
    };
}
