/*
 * Drives the auto grind through a clock and a random source that the test controls. Rewards gather
 * by the minute for up to four hours; they can be claimed as they stand, or a full load can be
 * taken for an ad or for energy, each with a daily limit. The test class itself stands in for the
 * battle pass and the quests and collects their reports in _reports. Clock and EngineRandom are
 * replaced globally, so Dispose must put them back.
 */
using Tindervale.Engine.Core;
using Tindervale.Gameplay.Core.Timing;
using Tindervale.Gameplay.Meta.AutoGrind;
using Tindervale.Gameplay.Meta.BattlePass;
using Tindervale.Gameplay.Meta.Quests;
using Tindervale.Gameplay.Meta.Rewards;
using Tindervale.Gameplay.Save.Player;
using Tindervale.Gameplay.Tests.Meta.Rewards;
using Xunit;

namespace Tindervale.Gameplay.Tests.Meta.AutoGrind;

public sealed class AutoGrindServiceTests : IDisposable, IBattlePassXpAwards, IQuestProgress
{
    private readonly TestPlayer _player = new();
    private readonly LevelRewardsAndHpConfigSO _results = new();
    private readonly DailyQuestProgressService _energyQuest;
    private readonly DailyQuestDatabaseSO _energyQuestDays = new() { configs = [new DailyQuestDayConfigData()] };
    private readonly AutoGrindService _mine;
    private readonly List<object> _reports = [];
    /// <summary>
    /// The replaced clock reads this field on each call, so a test moves time by assigning to it.
    /// </summary>
    private DateTime _now = new(2026, 5, 10, 12, 0, 0, DateTimeKind.Utc);

    public AutoGrindServiceTests()
    {
        Clock.Replace(() => _now);

        // The last token, two of it.
        EngineRandom.Replace(() => 0.99);
        _results.entries =
        [
            new LevelRewardsAndHpConfigData
            {
                // The only row is for level 1, but it also serves the player's level index of 6.
                // Soft currency and training tickets reach the auto grind rewards; hard currency
                // and energy do not.
                levelNumber = 1, resultRewardId1 = "currency.soft", resultRewardAmount1 = 100, resultRewardId2 = "training_ticket",
                resultRewardAmount2 = 2, resultRewardId3 = "hard", resultRewardAmount3 = 10, resultRewardId4 = "currency.energy", resultRewardAmount4 = 9,
            },
        ];
        var clock = new DateTimeService(_player.Project, () => { });
        _energyQuest = new DailyQuestProgressService(new ActivityProgressDomainService(_player.Save.ActivityProgress), clock, () => { });
        _mine = new AutoGrindService(
            _player.Project, clock, _results, _player.Rewards, _energyQuestDays, _energyQuest, () => { }, this, this);
        // Index 6 is the lowest at which the feature is unlocked, so a test for the locked state
        // lowers it again.
        _player.Project.CurrentLevelIndex = 6;
    }

    void IBattlePassXpAwards.Award(BattlePassXpSource source) => _reports.Add(source);

    void IQuestProgress.ReportProgress(QuestEventType eventType, int amount, string filterId) => _reports.Add(eventType);

    public void Dispose()
    {
        // Both replacements are static and would otherwise leak into tests that run later.
        Clock.Reset();
        EngineRandom.Seed(1);
        _player.Dispose();
    }

    [Fact]
    public void It_opens_after_six_levels()
    {
        _player.Project.CurrentLevelIndex = 5;
        Assert.False(_mine.IsFeatureUnlocked);
        Assert.Equal("Auto grind feature is locked.", _mine.TryClaimAccumulated().FailureReason);
        Assert.Equal((0, 5, false), (_mine.GetSnapshot().MillisecondsUntilFull, _mine.GetSnapshot().EnergyCost, _mine.GetSnapshot().CanClaimForAds));
        // Reading snapshots and a refused claim must not start the accumulation while the feature
        // is locked, so the last claim stays at 0.
        Assert.Equal(0, _player.Project.AutoGrind.LastClaimLocalTicks);
    }

    [Fact]
    public void Rewards_gather_by_the_minute_until_the_cart_is_full()
    {
        var start = _mine.GetSnapshot();
        Assert.False(start.CanClaimAccumulated);
        // A full load is four hours at 75 soft an hour, which makes 300. An instant claim pays the
        // same soft currency and tokens but only 10 of the 20 tickets.
        Assert.Equal("soft 300, training_ticket 20, squad_token_electric 2", Text(start.FullRewards));
        Assert.Equal("soft 300, training_ticket 10, squad_token_electric 2", Text(start.InstantRewards));

        // After 90 minutes and 15 seconds the 90 whole minutes count for rewards, while both
        // countdowns include the seconds: 149:45 until full and 45 seconds until the next minute.
        _now = _now.AddSeconds(90 * 60 + 15);
        var later = _mine.GetSnapshot();
        Assert.Equal((90, 75, 149 * 60000 + 45000, 45000),
            (later.ElapsedMinutes, later.SoftMiningPerHour, later.MillisecondsUntilFull, later.MillisecondsUntilNextRewardUpdate));
        // Shares are rounded down: 300 * 90 / 240 is 112.5 and gives 112, and 20 * 90 / 240 is 7.5
        // and gives 7. The two tokens would come to 0.75, so they are missing from the list.
        Assert.Equal("soft 112, training_ticket 7", Text(later.Rewards));

        // Time beyond 240 minutes adds nothing; the cart stays full with both countdowns at 0.
        _now = _now.AddDays(1);
        var full = _mine.GetSnapshot();
        Assert.Equal((240, 0, 0), (full.ElapsedMinutes, full.MillisecondsUntilFull, full.MillisecondsUntilNextRewardUpdate));
        Assert.Equal(Text(full.FullRewards), Text(_mine.TryClaimAccumulated().Rewards));
        Assert.Equal("Auto grind has no accumulated rewards.", _mine.TryClaimAccumulated().FailureReason);
        // One report for each receiver shows that the second, refused claim reported nothing.
        Assert.Equal([BattlePassXpSource.AutoGrindRewardsClaimed, QuestEventType.MiningAutoRewardCollected], _reports);
    }

    [Theory]
    [InlineData(9, 1)]
    [InlineData(10, 2)]
    [InlineData(20, 3)]
    public void Instant_claims_have_a_limit_a_day(int levelIndex, int limit)
    {
        _player.Project.CurrentLevelIndex = levelIndex;
        _mine.Initialize();
        _now = _now.AddHours(1);
        for (var i = 0; i < limit; i++) Assert.True(_mine.TryClaimFullAfterAds().Succeeded);
        Assert.Equal("Auto grind ads daily limit reached.", _mine.TryClaimFullAfterAds().FailureReason);
        // Claims for ads leave the gathered hour alone, so 60 minutes are still there.
        Assert.Equal(60, _mine.GetSnapshot().ElapsedMinutes);

        // Going back a day does not renew the limit. Two days forward from there lands on the day
        // after the claims, and that does.
        _now = _now.AddDays(-1);
        Assert.False(_mine.GetSnapshot().CanClaimForAds);
        _now = _now.AddDays(2);
        Assert.True(_mine.GetSnapshot().CanClaimForAds);
    }

    [Fact]
    public void Energy_is_paid_only_for_something()
    {
        _player.Give("energy", 4);
        Assert.Equal("Not enough currency 'energy'.", _mine.TryClaimFullForEnergy().FailureReason);
        // This brings the energy to 5, which is exactly the cost.
        _player.Give("energy", 1);
        EngineRandom.Replace(() => 0);
        _mine.ResetAccumulationAfterSuspiciousTimeChange();
        var entries = _results.entries;
        _results.entries = [];
        _results.OnLoaded();
        // With no result rows there is nothing to give, so the claim fails and the 5 energy must
        // remain.
        Assert.Equal("Auto grind energy rewards could not be applied.", _mine.TryClaimFullForEnergy().FailureReason);
        Assert.Equal(5, _player.Has("energy"));

        _results.entries = entries;
        _results.OnLoaded();
        Assert.True(_mine.TryClaimFullForEnergy().Succeeded);
        // The successful claim takes the 5 energy and also counts it towards the daily energy
        // quest.
        Assert.Equal((0, 300, 5), (_player.Has("energy"), _player.Has("soft"), _energyQuest.GetCurrentSnapshot(_energyQuestDays).SpentEnergy));
        Assert.Equal("Auto grind energy daily limit reached.", _mine.TryClaimFullForEnergy().FailureReason);
    }

    [Fact]
    public void Moving_the_clock_wins_nothing()
    {
        _mine.Initialize();
        _mine.TryClaimFullAfterAds();
        _now = _now.AddMinutes(200);
        // The reset drops the 200 gathered minutes but keeps the used ad claim, so changing the
        // clock cannot win back a daily claim.
        _mine.ResetAccumulationAfterSuspiciousTimeChange();
        Assert.Equal((0, 1), (_mine.GetSnapshot().ElapsedMinutes, _mine.GetSnapshot().AdsClaimsUsed));

        _now = _now.AddHours(-3);
        // The clock is now three hours before the last claim. Nothing has gathered, and the wait
        // is those three hours plus the full four.
        Assert.Equal((0, 7 * 3600000L), (_mine.GetSnapshot().ElapsedMinutes, _mine.GetSnapshot().MillisecondsUntilFull));

        // A clock that was wrong by years is not waited for.
        _now = _now.AddYears(-3);
        Assert.Equal(4 * 3600000L, _mine.GetSnapshot().MillisecondsUntilFull);
    }

    [Fact]
    public void Developers_can_move_it_along()
    {
        _player.Project.CurrentLevelIndex = 0;
        _mine.DebugSetFullRewardReady();
        _mine.DebugSpendAllAdsClaims();
        // The index was set to 0, yet the label shows level 7 and unlocked. The last claim is
        // placed four hours before noon, which is what makes the cart full.
        Assert.Equal(
            "Level=7, Unlocked=True, LastClaim=2026-05-10 08:00:00, Ads=1/1, Energy=0/1, Cycle=2026-05-10", _mine.DebugGetStateLabel());
        Assert.Equal(240, _mine.GetSnapshot().ElapsedMinutes);
        _mine.DebugResetDailyClaims();
        Assert.True(_mine.GetSnapshot().CanClaimForAds);
    }

    private static string Text(IEnumerable<Reward> rewards) => string.Join(", ", rewards.Select(reward => $"{reward.Id} {reward.Amount}"));
}
