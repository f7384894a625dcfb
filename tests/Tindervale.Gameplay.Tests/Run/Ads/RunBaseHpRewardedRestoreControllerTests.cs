/*
 * Checks the rewarded ad that refills the base's health during a run: when it is offered, that it
 * works once for a level, and what happens if the base recovers while the ad plays. The controller
 * reads the battle through a run host and the level through a delegate, so a test changes both
 * directly. The publisher's test backend decides how an ad ends, and a second load of the game
 * shows what was really saved.
 */
using Tindervale.Engine.Core;
using Tindervale.Gameplay.Run.Ads;
using Tindervale.Gameplay.Services.Analytics;
using Tindervale.Gameplay.Tests.Battle;
using Tindervale.Gameplay.Tests.Save;
using Tindervale.Gameplay.Tests.Services.Ads;
using Tindervale.Gameplay.Tests.Services.Publisher;
using Xunit;

namespace Tindervale.Gameplay.Tests.Run.Ads;

public sealed class RunBaseHpRewardedRestoreControllerTests : IDisposable
{
    private readonly SaveFolder _folder = new();
    private readonly TestPublisher _publisher = new();
    private readonly TestBattle _battle = new([TestBattle.Row(1, 1)]);
    private readonly GameStart _game = GameStart.Loaded();
    private readonly TestAds _ads;
    private readonly RunBaseHpRewardedRestoreController _restore;

    private int _level = 6;

    public RunBaseHpRewardedRestoreControllerTests()
    {
        _ads = new TestAds(_game.Project);
        _restore = new RunBaseHpRewardedRestoreController(
            new TestRunHost { Controller = _battle.Controller }, _game.Project, _ads.Service, new AnalyticsService(), _game.Saves,
            () => _level);
    }

    public void Dispose()
    {
        _publisher.Dispose();
        _folder.Dispose();
        Time.Reset();
    }

    /// <summary>
    /// The base has 100 health. Exactly half is too much for the offer, and a base at 0 is past
    /// saving. Without a remote value, level 5 is the first that has it.
    /// </summary>
    [Theory]
    [InlineData(6, 50f, false)]
    [InlineData(6, 49f, true)]
    [InlineData(6, 0f, false)]
    [InlineData(5, 49f, true)]
    [InlineData(4, 49f, false)]
    public void The_offer_needs_less_than_half_of_the_base_and_a_level(int level, float baseHp, bool isOffered)
    {
        (_level, _battle.Run.BaseHp) = (level, baseHp);
        Assert.Equal(isOffered, _restore.ShouldShowOffer());
        _publisher.Backend.ConfigJson = """{"rv_base_hp_restore_unlock_level":0}""";
        // With the unlock level set to 0 only health decides, so the case at level 4 with 49
        // health turns from refused to offered.
        Assert.Equal(baseHp is 49f, _restore.ShouldShowOffer());
    }

    [Fact]
    public void Each_level_number_has_it_once_for_good()
    {
        var applied = 0;
        _restore.RestoreApplied += () => applied++;
        _battle.Run.BaseHp = 20f;
        _restore.TrackOfferShownIfNeeded();
        _restore.TrackOfferShownIfNeeded();
        // The first ad ends without a reward, so health stays at 20 and the use is not spent. The
        // queue is then empty, and the second ad is rewarded.
        _publisher.Backend.Answers.Enqueue(false);
        _restore.RequestRestore();
        Assert.Equal(20f, _battle.Run.BaseHp);
        _restore.RequestRestore();
        Assert.Equal((100f, 1), (_battle.Run.BaseHp, applied));
        // The offer was reported as shown twice, but only one event goes out.
        Assert.Equal(["rewarded_offer place=ad_rewarded_RV_Base_HP_Restore eventLimit=Enabled"], _publisher.Tracked);

        _battle.Run.BaseHp = 20f;
        Assert.False(_restore.ShouldShowOffer());
        // Loading the game again proves that the use was written to the save and not just kept in
        // memory.
        Assert.True(GameStart.Loaded().Project.IsBaseHpRestoreRewardedUsedForLevel(6));
        _level = 7;
        Assert.True(_restore.IsRewardedAvailable());
    }

    [Fact]
    public void A_base_that_recovered_during_the_ad_keeps_the_offer_for_later()
    {
        using var log = new LogRecorder();
        _battle.Run.BaseHp = 20f;
        Action<bool>? close = null;
        // Holds back the end of the ad, so that the battle can change while it is open.
        _publisher.Backend.Play = closed => close = closed;
        _restore.RequestRestore();
        _battle.Run.BaseHp = 60f;
        // Eligibility is checked again when the ad closes. At 60 health nothing is restored, and
        // the use for level 6 is kept.
        close!(true);
        Assert.Equal(60f, _battle.Run.BaseHp);
        Assert.False(_game.Project.IsBaseHpRestoreRewardedUsedForLevel(6));
        _restore.RequestRestore();
        // The single log line belongs to the second request; the reward dropped at the close left
        // no message.
        Assert.Equal(
            "RunBaseHpRewardedRestoreController rejected restore request because it is not eligible.", Assert.Single(log.Texts));
    }
}
