namespace Tindervale.Gameplay.Services.Publisher;

/// <summary>
/// The values that the publisher sets remotely, with their defaults. The fields are the names of the remote keys.
/// Levels are the numbers that players see; every level, day and session gate is inclusive.
/// </summary>
public sealed class OstrelKitGameConfig
{
    // The publisher's template begins with these.
    public int some_param;
    public float other_param = 2f;
    public string string_param = "";

    // Whole documents that take the place of the game's own tables.
    public string levels_config_json = "";
    public string hell_levels_config_json = "";
    public string sewage_levels_config_json = "";
    public string layouts_config_json = "";
    public string level_rewards_and_hp_config_json = "";
    public string adaptive_difficulty_config_json = "";
    public string wave_adaptive_difficulty_config_json = "";

    /// <summary>The name of the active A/B test; only shown to developers.</summary>
    public string ab_test_name = "";

    // From which level each rewarded offer is made; below 1 always.
    public int rv_claim_all_perks_unlock_level;
    public int rv_ability_cooldown_unlock_level = 4;
    public int rv_base_hp_restore_unlock_level = 5;
    public int rv_pawn_duplicate_unlock_level;
    public int rv_pawn_unlock_level;
    public int rv_reroll_unlock_level;
    public int rv_reroll_summon_count = 2;

    public int rate_us_unlock_level = 7;

    // The high levels keep interstitials off until somebody lowers them.
    public int interstitial_level_finish_unlock_level = 10000;
    public int interstitial_revive_unlock_game_day;
    public int interstitial_revive_unlock_session_number;
    public int interstitial_won_unlock_game_day;
    public int interstitial_won_unlock_session_number;
    public float interstitial_level_finish_delay_seconds;
    public int interstitial_revive_unlock_level = 1000000;
    public int rv_pawn_duplicate_each_wave = 1;
    public int interstitial_boss_min_gameday;
    public int interstitial_boss_min_session;
    public int interstitial_boss_min_level = 1000000;

    /// <summary>1 lets the player choose between a ticket and an ad in the battle shop.</summary>
    public int ads_ticket_dialog;

    public int no_interstitial_in_battle_limit = 1;

    // Days of the first-purchase bonus.
    public int full_discount_cycle_days = 28;
    public int max_pack_discount_lock_days = 21;
}
