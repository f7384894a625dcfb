using Tindervale.Gameplay.Battle.WaveDifficulty;
using Tindervale.Gameplay.Content.Configs;
using Tindervale.Gameplay.Meta.MetaShop;
using Tindervale.Gameplay.Run.Analytics;
using Tindervale.Gameplay.Save.Player;
using Tindervale.Gameplay.Services.Publisher;

namespace Tindervale.Gameplay.Content;

/// <summary>What the game does with the publisher's services before anything else is loaded.</summary>
public static class OstrelKitApp
{
    /// <summary>How the names of all interstitial placements begin.</summary>
    public const string AD_INTERSTITIAL = "ad_interstitial";

    /// <summary>How the names of all rewarded placements begin.</summary>
    public const string AD_REWARDED = "ad_rewarded";

    public static void Initialize() => OstrelKit.init(new OstrelKitConfig { appKey = ServiceSettings.Current.publisherAppKey });

    /// <summary>Lets the game's loaders ask for remote documents. Each asks anew every time, so late ones still count.</summary>
    public static void RegisterRemoteConfigJsonProviders()
    {
        LevelRemoteConfigJsonProvider.SetProvider(static () => OstrelKit.gameConfig.levels_config_json);
        DungeonLevelRemoteConfigJsonProvider.SetProvider(
            RunAnalyticsResolver.HellActivityId, static () => OstrelKit.gameConfig.hell_levels_config_json);
        DungeonLevelRemoteConfigJsonProvider.SetProvider(
            RunAnalyticsResolver.SewageActivityId, static () => OstrelKit.gameConfig.sewage_levels_config_json);
        LayoutRemoteConfigJsonProvider.SetProvider(static () => OstrelKit.gameConfig.layouts_config_json);
        LevelRewardsAndHpRemoteConfigJsonProvider.SetProvider(static () => OstrelKit.gameConfig.level_rewards_and_hp_config_json);
        AdaptiveDifficultyRemoteConfigProvider.SetProvider(static () => OstrelKit.gameConfig.adaptive_difficulty_config_json);
        WaveAdaptiveDifficultyRemoteConfigProvider.SetProvider(static () => OstrelKit.gameConfig.wave_adaptive_difficulty_config_json);
        MetaShopFirstPurchaseBonusRemoteConfigProvider.SetProviders(
            static () => OstrelKit.gameConfig.full_discount_cycle_days,
            static () => OstrelKit.gameConfig.max_pack_discount_lock_days);
    }
}
