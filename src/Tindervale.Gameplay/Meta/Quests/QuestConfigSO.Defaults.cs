/*
 * Builds the built-in quest and milestone rows of the programs. AddDefaultData overwrites the day
 * settings and both authored lists, taking quests from three factory methods and milestones from
 * four tuple tables. The helpers at the end fill in what the rows of one program share, so a table
 * row states just what differs. The result is raw data: lookups see it after RebuildRuntimeData
 * has sorted it by program, which is why CreateRuntimeDefault calls the two in that order.
 */
using static Tindervale.Gameplay.Meta.Quests.QuestEventType;

namespace Tindervale.Gameplay.Meta.Quests;

// What the game falls back on, and what the authored quests are made from.
public sealed partial class QuestConfigSO
{
    /// <summary>
    /// A row's place gives its id, counted from 1 in CreateMilestones, and claims are recorded
    /// under program and id. A row put in before threshold 60 would turn that milestone from id 3
    /// into id 4, and an existing claim of 3 would then belong to another reward. The last
    /// threshold equals DailyQuestSelection.ActivityPointTarget.
    /// </summary>
    private static readonly (int Threshold, string RewardType, int RewardAmount)[] s_dailyMilestones =
    [
        (20, "currency.soft", 100), (40, "currency.training_ticket", 25), (60, "currency.ads_ticket", 1), (80, "currency.hard", 10),
        (100, "currency.hard", 25),
    ];

    /// <summary>
    /// The first-day quests are worth 115 points together, so the last milestone can be reached
    /// with a 10- or 15-point quest left undone, but not without the 20-point one, which leaves 95.
    /// </summary>
    private static readonly (int Threshold, string RewardType, int RewardAmount)[] s_firstDayMilestones =
    [
        (20, "currency.energy", 10), (40, "currency.training_ticket", 150), (60, "currency.soft", 250), (80, "currency.ads_ticket", 1),
        (100, "currency.squad_token_electric", 3),
    ];

    /// <summary>
    /// Starts at 60, but the ids still run from 1 to 3, as they follow the place in the table and
    /// not the threshold.
    /// </summary>
    private static readonly (int Threshold, string RewardType, int RewardAmount)[] s_rewardedMilestones =
    [
        (60, "currency.training_ticket", 150), (80, "currency.squad_token.any", 3), (100, "weapon_token.any", 1),
    ];

    /// <summary>
    /// With 5 points for each beginner quest, 100 points take 20 of the 42 quests. Six open on each
    /// day, so three days offer 90 points and the last milestone comes within reach on day 4.
    /// </summary>
    private static readonly (int Threshold, string RewardType, int RewardAmount)[] s_beginnerMilestones =
    [
        (20, "currency.soft", 250), (40, "currency.training_ticket", 50), (60, "currency.ads_ticket", 2), (80, "currency.hard", 25),
        (100, "currency.hard", 50),
    ];

    /// <summary>Replaces all rows and day settings with the built-in ones.</summary>
    public void AddDefaultData()
    {
        // Equals the number of rows in CreateFirstDayQuests; change both together.
        dailyQuestCount = 8;
        // Equals the highest day that CreateBeginnerQuests uses.
        beginnerQuestDays = 7;
        // Seven quest days and three more make an event of 10 days, the same as
        // beginnerButtonLastDay below.
        beginnerGraceDays = 3;
        // Days 1 and 2 hide the daily button, days 3 and 4 show it locked, and from day 5 it is
        // open.
        dailyButtonVisibleDay = 3;
        dailyButtonOpenDay = 5;
        beginnerButtonOpenDay = 1;
        beginnerButtonLastDay = 10;
        // The new lists replace the authored rows but not the indexed ones. Once an index exists,
        // TryGetQuest does not build it again, so a caller must run RebuildRuntimeData after this
        // method.
        quests = [.. CreateDailyQuests(), .. CreateFirstDayQuests(), .. CreateBeginnerQuests()];
        // Ids start at 1 again on each track; this causes no duplicates, since every track has its
        // own Rows.
        milestones =
        [
            .. CreateMilestones(QuestProgramType.Daily, s_dailyMilestones),
            .. CreateMilestones(QuestProgramType.DailyFTUE, s_firstDayMilestones),
            .. CreateMilestones(QuestProgramType.DailyRewarded, s_rewardedMilestones),
            .. CreateMilestones(QuestProgramType.Beginner, s_beginnerMilestones),
        ];
    }

    /// <summary>
    /// DailyQuestSelection draws by event type, so BattleStartedWithFaction with its six rows is no
    /// likelier to come up than a type with one. From these rows it picks seven: the mandatory id
    /// 21 brings 15 points, and six drawn ones bring 90, or 85 if id 43 is among them, which makes
    /// 105 or 100. With 20 types to draw from, those six differ in type, though id 41 may join id
    /// 21.
    /// </summary>
    private static QuestConfigData[] CreateDailyQuests() =>
    [
        Daily(1, "QUEST_DAILY_LOGIN", AppLaunched, 1),
        Daily(2, "QUEST_DAILY_START_BATTLE", BattleStarted, 1),
        Daily(3, "QUEST_DAILY_KILL_ENEMIES", EnemyKilled, 50),
        Daily(4, "QUEST_DAILY_COMPLETE_WAVES", WaveCompleted, 5),
        Daily(5, "QUEST_DAILY_KILL_BOSSES", BossKilled, 3),
        Daily(6, "QUEST_DAILY_BUY_PAWNS", PawnPurchased, 5),
        Daily(7, "QUEST_DAILY_MERGE_PAWNS", PawnMerged, 3),
        Daily(8, "QUEST_DAILY_SELECT_PERKS", PerkSelected, 2),
        Daily(9, "QUEST_DAILY_REROLL_SHOP", ShopRerolled, 2),
        Daily(10, "QUEST_DAILY_SPEND_RUN_COINS", RunCurrencySpent, 100),
        Daily(11, "QUEST_DAILY_PLACE_PAWNS", PawnPlacedCount, 6),
        Daily(12, "QUEST_DAILY_REACH_PAWN_TIER", PawnTierReached, 2),
        Daily(13, "QUEST_DAILY_SAME_FACTION", SameFactionPawnCount, 3),
        Daily(14, "QUEST_DAILY_DEAL_DAMAGE", DamageDealt, 10000),
        Daily(15, "QUEST_DAILY_EARN_RUN_COINS", RunCurrencyEarned, 150),
        Daily(16, "QUEST_DAILY_USE_FROST", BattleStartedWithFaction, 1, filterId: "Frost"),
        Daily(17, "QUEST_DAILY_USE_CORROSION", BattleStartedWithFaction, 1, filterId: "Corrosion"),
        Daily(18, "QUEST_DAILY_USE_ELECTRICITY", BattleStartedWithFaction, 1, filterId: "Electricity"),
        Daily(19, "QUEST_DAILY_NO_BASE_DAMAGE", WaveCompletedWithoutBaseDamage, 1),
        Daily(20, "QUEST_DAILY_REACH_WAVE_10", WaveReached, 10),
        Daily(21, "QUEST_DAILY_REWARDED_AD", RewardedAdViewed, 1, isMandatory: true),
        Daily(22, "QUEST_DAILY_START_3_BATTLES", BattleStarted, 3),
        Daily(23, "QUEST_DAILY_KILL_100_ENEMIES", EnemyKilled, 100),
        Daily(24, "QUEST_DAILY_KILL_5_BOSSES", BossKilled, 5),
        Daily(25, "QUEST_DAILY_COMPLETE_10_WAVES", WaveCompleted, 10),
        Daily(26, "QUEST_DAILY_BUY_10_PAWNS", PawnPurchased, 10),
        Daily(27, "QUEST_DAILY_MERGE_6_PAWNS", PawnMerged, 6),
        Daily(28, "QUEST_DAILY_SELECT_4_PERKS", PerkSelected, 4),
        Daily(29, "QUEST_DAILY_REROLL_SHOP_5_TIMES", ShopRerolled, 5),
        Daily(30, "QUEST_DAILY_SPEND_250_RUN_COINS", RunCurrencySpent, 250),
        Daily(31, "QUEST_DAILY_PLACE_8_PAWNS", PawnPlacedCount, 8),
        Daily(32, "QUEST_DAILY_REACH_PAWN_TIER_3", PawnTierReached, 3),
        Daily(33, "QUEST_DAILY_PLACE_4_SAME_FACTION", SameFactionPawnCount, 4),
        Daily(34, "QUEST_DAILY_DEAL_25000_DAMAGE", DamageDealt, 25000),
        Daily(35, "QUEST_DAILY_EARN_300_RUN_COINS", RunCurrencyEarned, 300),
        Daily(36, "QUEST_DAILY_START_2_FROST_BATTLES", BattleStartedWithFaction, 2, filterId: "Frost"),
        Daily(37, "QUEST_DAILY_START_2_CORROSION_BATTLES", BattleStartedWithFaction, 2, filterId: "Corrosion"),
        Daily(38, "QUEST_DAILY_START_2_ELECTRICITY_BATTLES", BattleStartedWithFaction, 2, filterId: "Electricity"),
        Daily(39, "QUEST_DAILY_COMPLETE_3_WAVES_NO_BASE_DAMAGE", WaveCompletedWithoutBaseDamage, 3),
        Daily(40, "QUEST_DAILY_REACH_WAVE_15", WaveReached, 15),
        Daily(41, "QUEST_DAILY_VIEW_2_REWARDED_ADS", RewardedAdViewed, 2),
        Daily(42, "QUEST_DAILY_REACH_WAVE_20", WaveReached, 20),
        Daily(43, "QUEST_DAILY_UPGRADE_TALENT", TalentUpgraded, 1, points: 10),
    ];

    /// <summary>
    /// The points are set row by row: 10 + 15 + 15 + 15 + 20 + 10 + 15 + 15 = 115. As all are
    /// mandatory, DailyQuestSelection.Build would take all eight, even though the seventh already
    /// reaches its target of 100.
    /// </summary>
    private static QuestConfigData[] CreateFirstDayQuests() =>
    [
        FirstDay(1, "QUEST_DAILY_START_BATTLE_EASY", BattleStarted, 1, 10),
        FirstDay(2, "QUEST_DAILY_UPGRADE_TALENTS_FTUE", TalentUpgraded, 2, 15),
        FirstDay(3, "QUEST_DAILY_KILL_ENEMIES_FTUE", EnemyKilled, 50, 15),
        FirstDay(4, "QUEST_DAILY_COMPLETE_WAVES_FTUE", WaveCompleted, 18, 15),
        FirstDay(5, "QUEST_DAILY_UPGRADE_PAWN_FTUE", PawnUpgraded, 4, 20),
        FirstDay(6, "QUEST_DAILY_KILL_BOSSES_FTUE", BossKilled, 10, 10),
        FirstDay(7, "QUEST_DAILY_DEAL_DAMAGE_FTUE", DamageDealt, 150000, 15),
        FirstDay(8, "QUEST_DAILY_REWARDED_AD_FTUE", RewardedAdViewed, 4, 15),
    ];

    /// <summary>
    /// Ids 22 to 42 start over at day 1, so neither the ids nor the list, which keeps this order,
    /// run by day. Progress is looked up by program and id, so a new quest needs an unused id and
    /// the present ones must keep theirs.
    /// </summary>
    private static QuestConfigData[] CreateBeginnerQuests() =>
    [
        Beginner(1, 1, "QUEST_BEGINNER_D1_LOGIN", AppLaunched, 1),
        Beginner(2, 1, "QUEST_BEGINNER_D1_START_BATTLE", BattleStarted, 1),
        Beginner(3, 1, "QUEST_BEGINNER_D1_BUY_PAWN", PawnPurchased, 1),
        Beginner(4, 2, "QUEST_BEGINNER_D2_PLACE_PAWNS", PawnPlacedCount, 3),
        Beginner(5, 2, "QUEST_BEGINNER_D2_MERGE_PAWN", PawnMerged, 1),
        Beginner(6, 2, "QUEST_BEGINNER_D2_COMPLETE_WAVES", WaveCompleted, 2),
        Beginner(7, 3, "QUEST_BEGINNER_D3_KILL_ENEMIES", EnemyKilled, 50),
        Beginner(8, 3, "QUEST_BEGINNER_D3_EARN_COINS", RunCurrencyEarned, 50),
        Beginner(9, 3, "QUEST_BEGINNER_D3_REROLL", ShopRerolled, 1),
        Beginner(10, 4, "QUEST_BEGINNER_D4_SELECT_PERK", PerkSelected, 1),
        Beginner(11, 4, "QUEST_BEGINNER_D4_REACH_WAVE", WaveReached, 5),
        Beginner(12, 4, "QUEST_BEGINNER_D4_FROST", BattleStartedWithFaction, 1, "Frost"),
        Beginner(13, 5, "QUEST_BEGINNER_D5_BOSS", BossKilled, 1),
        Beginner(14, 5, "QUEST_BEGINNER_D5_CORROSION", BattleStartedWithFaction, 1, "Corrosion"),
        Beginner(15, 5, "QUEST_BEGINNER_D5_ELECTRICITY", BattleStartedWithFaction, 1, "Electricity"),
        Beginner(16, 6, "QUEST_BEGINNER_D6_SPEND_COINS", RunCurrencySpent, 100),
        Beginner(17, 6, "QUEST_BEGINNER_D6_DAMAGE", DamageDealt, 5000),
        Beginner(18, 6, "QUEST_BEGINNER_D6_SAME_FACTION", SameFactionPawnCount, 3),
        Beginner(19, 7, "QUEST_BEGINNER_D7_MERGE_PAWNS", PawnMerged, 3),
        Beginner(20, 7, "QUEST_BEGINNER_D7_NO_BASE_DAMAGE", WaveCompletedWithoutBaseDamage, 1),
        Beginner(21, 7, "QUEST_BEGINNER_D7_REACH_WAVE_10", WaveReached, 10),
        Beginner(22, 1, "QUEST_BEGINNER_D1_KILL_20_ENEMIES", EnemyKilled, 20),
        Beginner(23, 1, "QUEST_BEGINNER_D1_COMPLETE_WAVE", WaveCompleted, 1),
        Beginner(24, 1, "QUEST_BEGINNER_D1_MERGE_PAWN", PawnMerged, 1),
        Beginner(25, 2, "QUEST_BEGINNER_D2_BUY_3_PAWNS", PawnPurchased, 3),
        Beginner(26, 2, "QUEST_BEGINNER_D2_EARN_50_RUN_COINS", RunCurrencyEarned, 50),
        Beginner(27, 2, "QUEST_BEGINNER_D2_REACH_PAWN_TIER_2", PawnTierReached, 2),
        Beginner(28, 3, "QUEST_BEGINNER_D3_PLACE_5_PAWNS", PawnPlacedCount, 5),
        Beginner(29, 3, "QUEST_BEGINNER_D3_SELECT_PERK", PerkSelected, 1),
        Beginner(30, 3, "QUEST_BEGINNER_D3_SPEND_50_RUN_COINS", RunCurrencySpent, 50),
        Beginner(31, 4, "QUEST_BEGINNER_D4_KILL_BOSS", BossKilled, 1),
        Beginner(32, 4, "QUEST_BEGINNER_D4_DEAL_3000_DAMAGE", DamageDealt, 3000),
        Beginner(33, 4, "QUEST_BEGINNER_D4_PLACE_2_SAME_FACTION", SameFactionPawnCount, 2),
        Beginner(34, 5, "QUEST_BEGINNER_D5_COMPLETE_5_WAVES", WaveCompleted, 5),
        Beginner(35, 5, "QUEST_BEGINNER_D5_REROLL_SHOP_2_TIMES", ShopRerolled, 2),
        Beginner(36, 5, "QUEST_BEGINNER_D5_VIEW_REWARDED_AD", RewardedAdViewed, 1),
        Beginner(37, 6, "QUEST_BEGINNER_D6_KILL_100_ENEMIES", EnemyKilled, 100),
        Beginner(38, 6, "QUEST_BEGINNER_D6_MERGE_2_PAWNS", PawnMerged, 2),
        Beginner(39, 6, "QUEST_BEGINNER_D6_COMPLETE_WAVE_NO_BASE_DAMAGE", WaveCompletedWithoutBaseDamage, 1),
        Beginner(40, 7, "QUEST_BEGINNER_D7_EARN_200_RUN_COINS", RunCurrencyEarned, 200),
        Beginner(41, 7, "QUEST_BEGINNER_D7_REACH_WAVE_15", WaveReached, 15),
        Beginner(42, 7, "QUEST_BEGINNER_D7_REACH_PAWN_TIER_3", PawnTierReached, 3),
    ];

    /// <summary>
    /// Evaluated lazily; the spread in AddDefaultData runs it once. The id is the index plus 1
    /// because Rows.Add drops ids below 1.
    /// </summary>
    private static IEnumerable<QuestMilestoneConfigData> CreateMilestones(
        QuestProgramType program, (int Threshold, string RewardType, int RewardAmount)[] track) =>
        track.Select((row, index) => new QuestMilestoneConfigData(program, index + 1, row.Threshold, row.RewardType, row.RewardAmount));

    /// <summary>
    /// Without further arguments a quest gives 15 points, has no filter and is left to the random
    /// draw.
    /// </summary>
    private static QuestConfigData Daily(
        int id, string key, QuestEventType eventType, int target, string filterId = "", int points = 15, bool isMandatory = false) =>
        new(QuestProgramType.Daily, id, key, 0, eventType, target, filterId, points, isMandatory);

    /// <summary>
    /// Points have no default here, because the rows differ in worth. With the blank filter, events
    /// of the type count whatever their own filter is.
    /// </summary>
    private static QuestConfigData FirstDay(int id, string key, QuestEventType eventType, int target, int points) =>
        new(QuestProgramType.DailyFTUE, id, key, 0, eventType, target, "", points, isMandatory: true);

    /// <summary>
    /// The day comes before the key here but after it in the constructor.
    /// </summary>
    private static QuestConfigData Beginner(int id, int day, string key, QuestEventType eventType, int target, string filterId = "") =>
        new(QuestProgramType.Beginner, id, key, day, eventType, target, filterId, 5, isMandatory: false);
}
