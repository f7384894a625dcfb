/*
 * Runs the battle pass service over a three-step ladder and a test player whose wallet shows what
 * was really paid. Experience decides the reached level, each track is claimed from its lowest
 * open step upwards, and paid tracks have to be unlocked first. The _saves and _changes counters
 * show that calls without effect neither save nor raise Changed. The award service is tested on
 * top, turning play events into experience.
 */
using Tindervale.Gameplay.Meta.BattlePass;
using Tindervale.Gameplay.Tests.Meta.Rewards;
using Xunit;

namespace Tindervale.Gameplay.Tests.Meta.BattlePass;

public sealed class BattlePassServiceTests : IDisposable
{
    private readonly TestPlayer _player = new();
    private readonly BattlePassConfigSO _config = new();
    private readonly BattlePassService _pass;
    private int _saves;
    private int _changes;

    public BattlePassServiceTests()
    {
        _config.levels =
        [
            Level(1, 100, (BattlePassTrack.Free, "soft"), (BattlePassTrack.Plus, "hard"), (BattlePassTrack.Elite, "energy")),
            Level(2, 150, (BattlePassTrack.Free, "soft"), (BattlePassTrack.Elite, "energy")),
            Level(3, 200, (BattlePassTrack.Free, "hard"), (BattlePassTrack.Plus, "hard")),
        ];
        // The levels are assigned in code, so OnLoaded is called by hand to prepare the ladder
        // before the service uses it.
        _config.OnLoaded();
        _pass = new BattlePassService(_config, _player.Save, _player.Rewards, () => _saves++);
        _pass.Changed += () => _changes++;
    }

    public void Dispose() => _player.Dispose();

    [Theory]
    [InlineData(0, 1, 0, 100, false)]
    [InlineData(99, 1, 99, 100, false)]
    [InlineData(100, 2, 0, 150, false)]
    [InlineData(250, 3, 0, 200, true)]
    [InlineData(int.MaxValue, 3, 0, 200, true)]
    public void Experience_climbs_the_ladder(int xp, int level, int currentXp, int requiredXp, bool isMax)
    {
        // The XP of a step is what it takes to leave it: 100 leads to level 2 and another 150 to
        // level 3. The last level has no next step, so its current XP stays at 0 however much is
        // added.
        _pass.AddXp(xp);
        Assert.Equal(new BattlePassProgress(level, currentXp, requiredXp, isMax), _pass.Progress);
    }

    [Fact]
    public void Each_track_is_claimed_in_order()
    {
        _pass.AddXp(300);
        // Level 2 is reached but level 1 of the same track is still unclaimed, so nothing is
        // given.
        Assert.Empty(_pass.Claim(2, BattlePassTrack.Free));
        Assert.Equal("soft", Assert.Single(_pass.Claim(1, BattlePassTrack.Free)).Id);
        Assert.Empty(_pass.Claim(1, BattlePassTrack.Free));
        Assert.Equal((true, 2), (_pass.IsLevelClaimable(2), _pass.GetFirstClaimableLevel()));
        // ClaimAll takes the remaining free steps, soft from level 2 and hard from level 3. The
        // paid tracks are locked and contribute nothing.
        Assert.Equal([("soft", 5), ("hard", 5)], _pass.ClaimAll().Select(reward => (reward.Id, reward.Amount)));
        Assert.False(_pass.HasClaimableRewards());
        // With nothing left to claim, the first claimable level falls back to 3, the level
        // reached.
        Assert.Equal((3, 10, 5), (_pass.GetFirstClaimableLevel(), _player.Has("soft"), _player.Has("hard")));
        // Three calls had an effect: AddXp, the claim of level 1 and ClaimAll. The two empty
        // claims are not counted.
        Assert.Equal((3, 3), (_saves, _changes));
    }

    [Fact]
    public void Extra_tracks_open_what_is_reached()
    {
        _pass.AddXp(100);
        // 100 XP reaches level 2. The reached list stops there, whereas the general list for Plus
        // also names level 3.
        Assert.Equal([1, 2], _pass.GetReachedUnclaimedRewardsForTrack(BattlePassTrack.Elite).Select(candidate => candidate.Level));
        Assert.Equal([1, 3], _pass.GetUnclaimedRewardsForTrack(BattlePassTrack.Plus).Select(candidate => candidate.Level));
        // The free track gives an empty list although its rewards are reached, because it is not
        // one that can be bought.
        Assert.Empty(_pass.GetReachedUnclaimedRewardsForTrack(BattlePassTrack.Free));
        Assert.Empty(_pass.Claim(1, BattlePassTrack.Plus));

        var purchases = new BattlePassPurchaseController(_pass);
        _changes = 0;
        purchases.TakeTrack(BattlePassTrack.Free);
        purchases.TakeTrack(BattlePassTrack.Plus);
        purchases.TakeTrack(BattlePassTrack.Plus);
        // Only the first purchase of Plus raises Changed; taking the free track or Plus again does
        // nothing.
        Assert.Equal(1, _changes);
        Assert.Single(_pass.Claim(1, BattlePassTrack.Plus));
        purchases.TakePlusAndElite();
        purchases.TakePlusAndElite();
        // The claim and the first purchase of both tracks add one change each. Elite was new
        // although Plus was already owned, and repeating the purchase changes nothing.
        Assert.Equal((3, true), (_changes, _pass.IsTrackUnlocked(BattlePassTrack.Elite)));
    }

    [Fact]
    public void A_reward_that_cannot_be_given_stays_claimable()
    {
        using var log = new LogRecorder();
        // Two ways to fail: "nonsense" is not a valid reward type, while "weapon_token.any" is
        // understood but cannot be applied.
        _config.levels[0].rewards[0].rewardType = "nonsense";
        _config.levels[1].rewards[0].rewardType = "weapon_token.any";
        _pass.AddXp(300);

        // The failures at levels 1 and 2 do not hold up level 3 of the same track, and the failed
        // rewards stay unclaimed.
        Assert.Equal("hard", Assert.Single(_pass.ClaimAll()).Id);
        Assert.True(_pass.IsRewardClaimable(1, BattlePassTrack.Free));
        Assert.Contains("Battle Pass reward was not applied. level=2, track=Free, reward=weapon_token.any.", log.Texts);
        Assert.Contains(log.Texts, text => text.StartsWith("Battle Pass reward is invalid. level=1, track=Free, reward=nonsense. ", StringComparison.Ordinal));
    }

    [Fact]
    public void Experience_stays_within_its_range()
    {
        _pass.AddXp(30);
        _pass.AddXp(0);
        // Experience stops at 0, so taking 100 from 30 is a change, but taking 1 more from 0 is
        // not. Together with the first AddXp that makes 2 changes.
        _pass.AddXp(-100);
        _pass.AddXp(-1);
        Assert.Equal((0, 2), (_pass.TotalXp, _changes));
        _pass.AddXp(int.MaxValue - 5);
        // The sum would overflow an int, so it is held at int.MaxValue. A second reset finds
        // nothing to clear and raises no change.
        _pass.AddXp(100);
        Assert.Equal(int.MaxValue, _pass.TotalXp);
        _pass.ResetProgress();
        _pass.ResetProgress();
        Assert.Equal((0, 5), (_pass.TotalXp, _changes));
    }

    [Fact]
    public void Play_earns_experience_once_the_pass_is_open()
    {
        var awards = new BattlePassXpAwardService(_pass, _config, _player.Project);
        // At index 4 the pass is still closed under the default configuration and the award is
        // dropped; index 5 opens it.
        _player.Project.CurrentLevelIndex = 4;
        awards.Award(BattlePassXpSource.WaveCompleted);
        Assert.Equal(0, _pass.TotalXp);
        _player.Project.CurrentLevelIndex = 5;
        foreach (var source in Enum.GetValues<BattlePassXpSource>()) awards.Award(source);
        Assert.Equal(35 + 5 + 20 + 25 + 10 + 10, _pass.TotalXp);
        // Value 6 lies just past the defined sources and must throw rather than award nothing
        // unnoticed.
        Assert.Throws<ArgumentOutOfRangeException>("source", () => awards.Award((BattlePassXpSource)6));
    }

    [Fact]
    public void A_step_whose_claims_cannot_be_kept_is_left_out()
    {
        using var log = new LogRecorder();
        // The saved state refuses claims for levels below 1, so a step 0 could be claimed again
        // and again. The config drops it with one log entry.
        _config.levels.Add(Level(0, 10, (BattlePassTrack.Free, "hard")));
        _config.OnLoaded();
        Assert.Equal(1, _config.Levels[0].Level);
        Assert.Single(log.Texts);
    }

    private static BattlePassLevelConfigData Level(int level, int requiredXp, params (BattlePassTrack Track, string Currency)[] rewards) => new()
    {
        level = level,
        requiredXp = requiredXp,
        rewards = [.. rewards.Select(reward => new BattlePassRewardConfigData(reward.Track, "currency." + reward.Currency, 5))],
    };
}
