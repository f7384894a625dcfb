/*
 * Checks which events and ad placements a level gets, depending on whether a dungeon session is
 * active. The resolver asks the session on each call, so the same object reports main levels until
 * a launch is activated. The delegates supply the level id, the health multiplier and the two
 * flags for assistance and double speed.
 */
using Tindervale.Gameplay.Meta.Activities;
using Tindervale.Gameplay.Run.Analytics;
using Tindervale.Gameplay.Services.Analytics;
using Tindervale.Gameplay.Tests.Services.Publisher;
using Xunit;

namespace Tindervale.Gameplay.Tests.Run.Analytics;

public sealed class RunAnalyticsResolverTests : IDisposable
{
    private readonly TestPublisher _publisher = new();
    private readonly DungeonRunSessionService _session = new();
    private readonly RunAnalyticsResolver _resolver;

    private float _multiplier = 1.25f;

    /// <summary>
    /// The last two delegates give the flags in the payload: assistance false becomes 0, double
    /// speed true becomes 1.
    /// </summary>
    public RunAnalyticsResolverTests() => _resolver = new RunAnalyticsResolver(
        _session, new AnalyticsService(), () => "sewage/3", () => _multiplier, () => false, () => true);

    public void Dispose() => _publisher.Dispose();

    [Fact]
    public void A_level_of_the_main_game_is_reported_by_its_number()
    {
        // The index counts from 0 and the report from 1, so index 2 is level 3.
        _resolver.TrackLevelStarted(2);
        _resolver.TrackLevelCompleted(2);
        // A quote and a backslash in the reason check that the hand-readable JSON stays valid:
        // both come out escaped.
        _resolver.TrackLevelFailed(2, "a \"b\\");
        Assert.Equal(
            [
                """level_started level=3 extra1={"hpmultiplier":1.25}""",
                """level_completed level=3 extra1={"hpmultiplier":1.25,"assist_used":0,"game_speed_x2_used":1}""",
                """level_failed level=3 extra1={"reason":"a \"b\\","hpmultiplier":1.25,"assist_used":0,"game_speed_x2_used":1}""",
            ],
            _publisher.Tracked);
        Assert.Equal("ad_rewarded_Revive", _resolver.ResolveReviveRewardedPlacement());
        Assert.Equal("ad_rewarded_RV_LevelRewardDouble", _resolver.ResolveResultRewardX2Placement());
    }

    [Fact]
    public void A_dungeon_level_has_events_and_placements_of_its_own()
    {
        _session.QueueLaunch("sewage", 2);
        // Queuing alone does not start a dungeon; the pending launch must be activated before the
        // resolver treats the run as one.
        _session.TryActivatePendingLaunch(out _);
        // JSON has no number for NaN, so the multiplier is reported as 1.
        _multiplier = float.NaN;
        // In a dungeon the passed index of 8 is not used. The number 3 comes from the session's
        // index of 2.
        _resolver.TrackLevelStarted(8);
        _resolver.TrackLevelFailed(8, "death");
        Assert.Equal(
            [
                """level_extra_started tag=sewage3 number=3 extra1={"mode":"sewage","hpmultiplier":1}""",
                "level_extra_failed tag=sewage3 number=3 extra1="
                    + """{"mode":"sewage","reason":"death","hpmultiplier":1,"assist_used":0,"game_speed_x2_used":1}""",
            ],
            _publisher.Tracked);
        Assert.Equal("ad_rewarded_PreDungeon_Sewage_Revive", _resolver.ResolveReviveRewardedPlacement());
        Assert.Equal("ad_rewarded_PreDungeon_Sewage_X2_Reward", _resolver.ResolveResultRewardX2Placement());
    }
}
