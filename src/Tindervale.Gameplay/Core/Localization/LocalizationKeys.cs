/*
 * Names terms of the term table as static LocalizationTerm values, one nested class for each
 * group. A term holds only a group and a key, no text, so it stays valid across language switches;
 * GameLocalization.GetText joins the two to "group/key" and looks up the text at the time of the
 * call. Most keys come from nameof on the field and the groups from nameof on the class, so
 * renaming either one changes which text is looked up. A mismatch does not fail at compile time or
 * throw here: GetText shows the term's name where the table has no text.
 */
namespace Tindervale.Gameplay.Core.Localization;

/// <summary>The texts that code refers to by name. The spelling is that of the term table.</summary>
public static class LocalizationKeys
{
    public static class Common
    {
        /// <summary>
        /// Evaluates to the key "YES" in the group "Common", so the term looked up is "Common/YES".
        /// To rename such a field without touching the table, replace nameof with the old name as a
        /// string.
        /// </summary>
        public static readonly LocalizationTerm YES = new(nameof(YES), GroupKey);
        public static readonly LocalizationTerm NO = new(nameof(NO), GroupKey);
        public static readonly LocalizationTerm NO_ADS = new(nameof(NO_ADS), GroupKey);
        /// <summary>
        /// Here the key is a literal and differs from the field name: this term is
        /// "Common/TIMER_MS". The field can be renamed freely, while the string has to match the
        /// table. The same holds for the next two.
        /// </summary>
        public static readonly LocalizationTerm MinutesSeconds = new("TIMER_MS", GroupKey);
        public static readonly LocalizationTerm HoursMinutes = new("TIMER_HM", GroupKey);
        public static readonly LocalizationTerm DaysHours = new("TIMER_DH", GroupKey);
        public static readonly LocalizationTerm CHAPTER_0 = new(nameof(CHAPTER_0), GroupKey);
        public static readonly LocalizationTerm LEVEL_0 = new(nameof(LEVEL_0), GroupKey);
        public static readonly LocalizationTerm STAGE_0 = new(nameof(STAGE_0), GroupKey);
        public static readonly LocalizationTerm WAVE_0_1 = new(nameof(WAVE_0_1), GroupKey);
        /// <summary>
        /// A key of its own, not a prefix: LEVEL and LEVEL_0 are looked up as two unrelated terms,
        /// and neither stands in for the other when its text is missing.
        /// </summary>
        public static readonly LocalizationTerm LEVEL = new(nameof(LEVEL), GroupKey);
        public static readonly LocalizationTerm CHOOSE_PERK = new(nameof(CHOOSE_PERK), GroupKey);
        /// <summary>
        /// FOUND_PP, NOT_FOUND_PP and NOT_FOUND are three separate terms. The lookup takes the
        /// whole key, so a missing NOT_FOUND_PP shows "Common/NOT_FOUND_PP" and does not fall back
        /// to NOT_FOUND.
        /// </summary>
        public static readonly LocalizationTerm FOUND_PP = new(nameof(FOUND_PP), GroupKey);
        public static readonly LocalizationTerm NOT_FOUND_PP = new(nameof(NOT_FOUND_PP), GroupKey);
        public static readonly LocalizationTerm NOT_FOUND = new(nameof(NOT_FOUND), GroupKey);
        public static readonly LocalizationTerm UNLOCKS_AT_LEVEL_0 = new(nameof(UNLOCKS_AT_LEVEL_0), GroupKey);
        public static readonly LocalizationTerm REACH_CHAPTER_0 = new(nameof(REACH_CHAPTER_0), GroupKey);
        public static readonly LocalizationTerm CURRENT_VALUE_0 = new(nameof(CURRENT_VALUE_0), GroupKey);
        public static readonly LocalizationTerm RUN_PROGRESS_TITLE = new(nameof(RUN_PROGRESS_TITLE), GroupKey);
        public static readonly LocalizationTerm RUN_PROGRESS_MESSAGE = new(nameof(RUN_PROGRESS_MESSAGE), GroupKey);
        public static readonly LocalizationTerm RUN_PROGRESS_STAGE_MESSAGE = new(nameof(RUN_PROGRESS_STAGE_MESSAGE), GroupKey);
        public static readonly LocalizationTerm RUN_PROGRESS_WAVES = new(nameof(RUN_PROGRESS_WAVES), GroupKey);
        public static readonly LocalizationTerm CONTINUE = new(nameof(CONTINUE), GroupKey);
        public static readonly LocalizationTerm RESTART = new(nameof(RESTART), GroupKey);
        public static readonly LocalizationTerm DIALOG_TITLE = new(nameof(DIALOG_TITLE), GroupKey);
        public static readonly LocalizationTerm DIALOG_MESSAGE = new(nameof(DIALOG_MESSAGE), GroupKey);
        public static readonly LocalizationTerm OPEN_SETTINGS = new(nameof(OPEN_SETTINGS), GroupKey);
        public static readonly LocalizationTerm EXIT = new(nameof(EXIT), GroupKey);
        public static readonly LocalizationTerm LEAVE = new(nameof(LEAVE), GroupKey);
        public static readonly LocalizationTerm CONTINUE_BATTLE = new(nameof(CONTINUE_BATTLE), GroupKey);
        /// <summary>
        /// The key begins with a digit, which a C# identifier cannot, so nameof is no help and the
        /// key is written out. The field name carries an extra ZERO_ that is not part of the key.
        /// </summary>
        public static readonly LocalizationTerm ZERO_0_TICKETS_EVERY_DAY = new("0_TICKETS_EVERY_DAY", GroupKey);
        public static readonly LocalizationTerm AUTOGRIND_TITLE = new(nameof(AUTOGRIND_TITLE), GroupKey);
        public static readonly LocalizationTerm AUTOGRIND_TEXT = new(nameof(AUTOGRIND_TEXT), GroupKey);
        public static readonly LocalizationTerm AUTOGRIND_REWARD = new(nameof(AUTOGRIND_REWARD), GroupKey);
        public static readonly LocalizationTerm AUTOGRIND_FULL = new(nameof(AUTOGRIND_FULL), GroupKey);
        public static readonly LocalizationTerm AUTOGRIND_NOT_FULL = new(nameof(AUTOGRIND_NOT_FULL), GroupKey);
        public static readonly LocalizationTerm AUTOGRIND_INSTANT = new(nameof(AUTOGRIND_INSTANT), GroupKey);
        public static readonly LocalizationTerm PLUS_0_TICKETS = new(nameof(PLUS_0_TICKETS), GroupKey);
        public static readonly LocalizationTerm REWARDS = new(nameof(REWARDS), GroupKey);
        public static readonly LocalizationTerm LOST_REWARDS = new(nameof(LOST_REWARDS), GroupKey);
        /// <summary>
        /// Written without an underscore before the 0, unlike LEVEL_0 or STAGE_0. The name is the
        /// key, so aligning it with the others would look up a different term.
        /// </summary>
        public static readonly LocalizationTerm COMPLETE_LEVEL0 = new(nameof(COMPLETE_LEVEL0), GroupKey);
        public static readonly LocalizationTerm OPENS_ON_DAY_0 = new(nameof(OPENS_ON_DAY_0), GroupKey);
        public static readonly LocalizationTerm QUESTS = new(nameof(QUESTS), GroupKey);
        public static readonly LocalizationTerm DUNGEON = new(nameof(DUNGEON), GroupKey);
        /// <summary>
        /// Weapons has a MINE as well. The group keeps them apart, "Common/MINE" here and
        /// "Weapons/MINE" there, and the two values are not equal, since a record struct compares
        /// both fields.
        /// </summary>
        public static readonly LocalizationTerm MINE = new(nameof(MINE), GroupKey);
        public static readonly LocalizationTerm MINING_TIME_0_1_2 = new(nameof(MINING_TIME_0_1_2), GroupKey);
        public static readonly LocalizationTerm AVAILABLE_0_1 = new(nameof(AVAILABLE_0_1), GroupKey);
        public static readonly LocalizationTerm PER_H = new(nameof(PER_H), GroupKey);
        public static readonly LocalizationTerm POISON = new(nameof(POISON), GroupKey);
        /// <summary>
        /// This spelling is the key itself and differs from the CORROSION in the Ability group.
        /// Changing the field name would ask the table for another term, so both have to change
        /// together.
        /// </summary>
        public static readonly LocalizationTerm COROSSION = new(nameof(COROSSION), GroupKey);
        public static readonly LocalizationTerm OFFER_GENERAL_PASS = new(nameof(OFFER_GENERAL_PASS), GroupKey);
        public static readonly LocalizationTerm BATTLE_PASS = new(nameof(BATTLE_PASS), GroupKey);
        public static readonly LocalizationTerm CLAIM = new(nameof(CLAIM), GroupKey);
        public static readonly LocalizationTerm CLAIM_ALL = new(nameof(CLAIM_ALL), GroupKey);
        public static readonly LocalizationTerm CLAIMED = new(nameof(CLAIMED), GroupKey);
        public static readonly LocalizationTerm FIRST_PERK_HINT = new(nameof(FIRST_PERK_HINT), GroupKey);
        public static readonly LocalizationTerm FREE = new(nameof(FREE), GroupKey);
        public static readonly LocalizationTerm GO = new(nameof(GO), GroupKey);
        public static readonly LocalizationTerm NOT_ENOUGH_MONEY = new(nameof(NOT_ENOUGH_MONEY), GroupKey);
        public static readonly LocalizationTerm MAX_LEVEL_REACHED = new(nameof(MAX_LEVEL_REACHED), GroupKey);
        public static readonly LocalizationTerm DRAG_TO_SELL = new(nameof(DRAG_TO_SELL), GroupKey);
        /// <summary>
        /// LV0, LV_0 and LVL_0 differ by a character or so but are three terms, each with its own
        /// entry. Swapping one for another can change the text shown, so check the table before
        /// merging them.
        /// </summary>
        public static readonly LocalizationTerm LV0 = new(nameof(LV0), GroupKey);
        public static readonly LocalizationTerm LV_0 = new(nameof(LV_0), GroupKey);
        public static readonly LocalizationTerm LVL_0 = new(nameof(LVL_0), GroupKey);
        public static readonly LocalizationTerm UPGRADE = new(nameof(UPGRADE), GroupKey);
        /// <summary>
        /// MAX_LEVEL, MAX and MAX_LEVEL_REACHED are likewise independent keys.
        /// </summary>
        public static readonly LocalizationTerm MAX_LEVEL = new(nameof(MAX_LEVEL), GroupKey);
        public static readonly LocalizationTerm MAX = new(nameof(MAX), GroupKey);
        public static readonly LocalizationTerm TOTAL_KILLS_0 = new(nameof(TOTAL_KILLS_0), GroupKey);
        public static readonly LocalizationTerm KILLS_MISSING_0 = new(nameof(KILLS_MISSING_0), GroupKey);
        public static readonly LocalizationTerm TICKETS_MISSING_0 = new(nameof(TICKETS_MISSING_0), GroupKey);

        /// <summary>
        /// Has to be computed on each call. As a static readonly field in this place it would be
        /// assigned only after the terms above, which would then be built with a null group and
        /// looked up as "YES" instead of "Common/YES". The other groups rely on the same form.
        /// </summary>
        public static string GroupKey => nameof(Common);
    }

    /// <summary>
    /// Its terms are looked up under "Quests/", for example "Quests/ENEMY_KILLED". Renaming the
    /// class moves all of them to another group at once, because GroupKey is taken from the class
    /// name.
    /// </summary>
    public static class Quests
    {
        public static readonly LocalizationTerm DAILY_QUEST_TITLE = new(nameof(DAILY_QUEST_TITLE), GroupKey);
        public static readonly LocalizationTerm SEVEN_DAYS_QUEST_TITLE = new(nameof(SEVEN_DAYS_QUEST_TITLE), GroupKey);
        public static readonly LocalizationTerm ACTIVITY_POINTS = new(nameof(ACTIVITY_POINTS), GroupKey);
        public static readonly LocalizationTerm RESETS_IN = new(nameof(RESETS_IN), GroupKey);
        public static readonly LocalizationTerm APP_LAUNCHED = new(nameof(APP_LAUNCHED), GroupKey);
        public static readonly LocalizationTerm BATTLE_STARTED = new(nameof(BATTLE_STARTED), GroupKey);
        public static readonly LocalizationTerm ENEMY_KILLED = new(nameof(ENEMY_KILLED), GroupKey);
        public static readonly LocalizationTerm BOSS_KILLED = new(nameof(BOSS_KILLED), GroupKey);
        public static readonly LocalizationTerm WAVE_COMPLETED = new(nameof(WAVE_COMPLETED), GroupKey);
        public static readonly LocalizationTerm PAWN_PURCHASED = new(nameof(PAWN_PURCHASED), GroupKey);
        public static readonly LocalizationTerm PAWN_MERGED = new(nameof(PAWN_MERGED), GroupKey);
        public static readonly LocalizationTerm PERK_SELECTED = new(nameof(PERK_SELECTED), GroupKey);
        public static readonly LocalizationTerm SHOP_REROLLED = new(nameof(SHOP_REROLLED), GroupKey);
        public static readonly LocalizationTerm RUN_CURRENCY_SPENT = new(nameof(RUN_CURRENCY_SPENT), GroupKey);
        public static readonly LocalizationTerm PAWN_PLACED = new(nameof(PAWN_PLACED), GroupKey);
        public static readonly LocalizationTerm PAWN_TIER_REACHED = new(nameof(PAWN_TIER_REACHED), GroupKey);
        public static readonly LocalizationTerm SAME_FACTION_PAWNS = new(nameof(SAME_FACTION_PAWNS), GroupKey);
        public static readonly LocalizationTerm DAMAGE_DEALT = new(nameof(DAMAGE_DEALT), GroupKey);
        public static readonly LocalizationTerm RUN_CURRENCY_EARNED = new(nameof(RUN_CURRENCY_EARNED), GroupKey);
        /// <summary>
        /// Longer keys that begin like another one, such as this and BATTLE_STARTED, or the two
        /// WAVE_COMPLETED terms, share nothing in the lookup; each needs its own text.
        /// </summary>
        public static readonly LocalizationTerm BATTLE_STARTED_WITH_FACTION = new(nameof(BATTLE_STARTED_WITH_FACTION), GroupKey);
        public static readonly LocalizationTerm WAVE_COMPLETED_WITHOUT_BASE_DAMAGE = new(nameof(WAVE_COMPLETED_WITHOUT_BASE_DAMAGE), GroupKey);
        public static readonly LocalizationTerm WAVE_REACHED = new(nameof(WAVE_REACHED), GroupKey);
        public static readonly LocalizationTerm REWARDED_AD_VIEWED = new(nameof(REWARDED_AD_VIEWED), GroupKey);
        public static readonly LocalizationTerm TALENT_UPGRADED = new(nameof(TALENT_UPGRADED), GroupKey);
        public static readonly LocalizationTerm MINING_AUTO_REWARD_COLLECTED = new(nameof(MINING_AUTO_REWARD_COLLECTED), GroupKey);
        public static readonly LocalizationTerm INSTANT_MINING_REWARD_COLLECTED = new(nameof(INSTANT_MINING_REWARD_COLLECTED), GroupKey);
        public static readonly LocalizationTerm DUNGEON_ENTERED = new(nameof(DUNGEON_ENTERED), GroupKey);
        public static readonly LocalizationTerm PAWN_UPGRADED = new(nameof(PAWN_UPGRADED), GroupKey);

        public static string GroupKey => nameof(Quests);
    }

    public static class Ability
    {
        /// <summary>
        /// The four terms here are separate fields rather than a prefix joined to an effect name at
        /// run time, so a misspelt reference in code fails to compile.
        /// </summary>
        public static readonly LocalizationTerm LEVEL_EFFECT_BLOCK_ELECTRIFIED = new(nameof(LEVEL_EFFECT_BLOCK_ELECTRIFIED), GroupKey);
        public static readonly LocalizationTerm LEVEL_EFFECT_BLOCK_POISON = new(nameof(LEVEL_EFFECT_BLOCK_POISON), GroupKey);
        public static readonly LocalizationTerm LEVEL_EFFECT_BLOCK_SLOW = new(nameof(LEVEL_EFFECT_BLOCK_SLOW), GroupKey);
        public static readonly LocalizationTerm LEVEL_EFFECT_BLOCK_CORROSION = new(nameof(LEVEL_EFFECT_BLOCK_CORROSION), GroupKey);

        public static string GroupKey => nameof(Ability);
    }

    public static class MetaTutorial
    {
        /// <summary>
        /// The key is this exact spelling, GAMPLAYTUTOR included, and the full term is
        /// "MetaTutorial/GAMPLAYTUTOR_MERGE_2_DESCRIPTION".
        /// </summary>
        public static readonly LocalizationTerm GAMPLAYTUTOR_MERGE_2_DESCRIPTION = new(nameof(GAMPLAYTUTOR_MERGE_2_DESCRIPTION), GroupKey);

        public static string GroupKey => nameof(MetaTutorial);
    }

    /// <summary>
    /// The terms come in pairs, a _TITLE and a _BODY with the same beginning. Nothing in code links
    /// the two halves, so a new pair needs both fields and both table entries. A text fetched from
    /// them keeps the language of that moment, as GetText returns a plain string.
    /// </summary>
    public static class Notifications
    {
        public static readonly LocalizationTerm ENERGY_FULL_TITLE = new(nameof(ENERGY_FULL_TITLE), GroupKey);
        public static readonly LocalizationTerm ENERGY_FULL_BODY = new(nameof(ENERGY_FULL_BODY), GroupKey);
        public static readonly LocalizationTerm DUNGEON_KEYS_READY_TITLE = new(nameof(DUNGEON_KEYS_READY_TITLE), GroupKey);
        public static readonly LocalizationTerm DUNGEON_KEYS_READY_BODY = new(nameof(DUNGEON_KEYS_READY_BODY), GroupKey);
        public static readonly LocalizationTerm MINE_FULL_TITLE = new(nameof(MINE_FULL_TITLE), GroupKey);
        public static readonly LocalizationTerm MINE_FULL_BODY = new(nameof(MINE_FULL_BODY), GroupKey);
        public static readonly LocalizationTerm DAILY_UPDATED_TITLE = new(nameof(DAILY_UPDATED_TITLE), GroupKey);
        public static readonly LocalizationTerm DAILY_UPDATED_BODY = new(nameof(DAILY_UPDATED_BODY), GroupKey);
        public static readonly LocalizationTerm SHOP_FREE_REWARDS_READY_TITLE = new(nameof(SHOP_FREE_REWARDS_READY_TITLE), GroupKey);
        public static readonly LocalizationTerm SHOP_FREE_REWARDS_READY_BODY = new(nameof(SHOP_FREE_REWARDS_READY_BODY), GroupKey);

        public static string GroupKey => nameof(Notifications);
    }

    public static class Weapons
    {
        /// <summary>
        /// Shares its key with Common.MINE but not its group, so the two can be translated
        /// differently. Passing the key alone to GetText would lose that difference and look up
        /// plain "MINE".
        /// </summary>
        public static readonly LocalizationTerm MINE = new(nameof(MINE), GroupKey);

        public static string GroupKey => nameof(Weapons);
    }
}
