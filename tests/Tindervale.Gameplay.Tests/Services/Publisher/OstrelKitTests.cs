using Tindervale.Engine.Core;
using Tindervale.Engine.Platform;
using Tindervale.Gameplay.Content;
using Tindervale.Gameplay.Content.Configs;
using Tindervale.Gameplay.Meta.MetaShop;
using Tindervale.Gameplay.Services.Publisher;
using Xunit;

namespace Tindervale.Gameplay.Tests.Services.Publisher;

public sealed class OstrelKitTests
{
    [Fact]
    public void Remote_values_that_arrive_late_count_from_then_on()
    {
        using var publisher = new TestPublisher();
        var rateUs = new OstrelKitVariableProvider();
        OstrelKitApp.RegisterRemoteConfigJsonProviders();
        Assert.False(LevelRemoteConfigJsonProvider.TryGetJson(out _));
        Assert.Equal(10000, OstrelKit.gameConfig.interstitial_level_finish_unlock_level);
        Assert.Equal(7, rateUs.GetRateUsUnlockLevel());

        publisher.Backend.ConfigJson =
            """{"levels_config_json":"{}","rate_us_unlock_level":3,"max_pack_discount_lock_days":-4,"unknown":1}""";
        Assert.True(LevelRemoteConfigJsonProvider.TryGetJson(out var levels));
        Assert.Equal("{}", levels);
        Assert.Equal(3, rateUs.GetRateUsUnlockLevel());
        Assert.Equal(28, MetaShopFirstPurchaseBonusRemoteConfigProvider.GetFullDiscountCycleDays());
        Assert.Equal(0, MetaShopFirstPurchaseBonusRemoteConfigProvider.GetMaxPackDiscountLockDays());

        publisher.Backend.ConfigJson = """{"rate_us_unlock_level":0}""";
        Assert.Equal(7, rateUs.GetRateUsUnlockLevel());
    }

    [Fact]
    public void Unreadable_remote_values_leave_the_built_in_ones()
    {
        using var publisher = new TestPublisher();
        using var log = new LogRecorder();
        publisher.Backend.ConfigJson = "{\"rate_us_unlock_level\":";
        Assert.Equal(7, OstrelKit.gameConfig.rate_us_unlock_level);
        Assert.Equal(7, OstrelKit.gameConfig.rate_us_unlock_level);
        Assert.Equal(LogLevel.Error, Assert.Single(log.Entries).Level);
    }

    [Fact]
    public void Without_a_publisher_there_are_no_ads_and_events_go_nowhere()
    {
        using var publisher = new TestPublisher();
        Machine.Publisher = null;
        OstrelKitApp.Initialize();
        OstrelKit.trackApplicationLoaded();
        bool? isRewarded = null;
        OstrelKit.showRewarded("ad_rewarded_Revive", earned => isRewarded = earned);
        Assert.False(isRewarded);
        Assert.False(OstrelKit.showInterstitial("ad_interstitial_Interstitial_Boss", () => { }));
    }
}
