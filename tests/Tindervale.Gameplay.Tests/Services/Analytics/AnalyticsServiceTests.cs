/*
 * Checks what leaves the game as analytics, using the lines that TestPublisher collects in
 * Tracked, one for each event with its name and filled fields. The first tests go through
 * AnalyticsService, the currency cases through a CurrencyAnalyticsTracker, and the last swaps
 * Machine.Events to watch the second service being activated. A fresh publisher is made for each
 * case and disposed after it.
 */
using Tindervale.Engine.Platform;
using Tindervale.Gameplay.Services.Analytics;
using Tindervale.Gameplay.Tests.Save;
using Tindervale.Gameplay.Tests.Services.Publisher;
using Xunit;

namespace Tindervale.Gameplay.Tests.Services.Analytics;

public sealed class AnalyticsServiceTests : IDisposable
{
    private readonly TestPublisher _publisher = new();
    private readonly AnalyticsService _analytics = new();

    public void Dispose() => _publisher.Dispose();

    [Fact]
    public void Events_are_put_in_order_on_their_way()
    {
        // Levels come in counted from zero and go out counted from one: 4 becomes 5, and -3 is
        // first raised to 0 and so becomes 1. The negative price of the talent is likewise raised
        // to 0.
        _analytics.TrackLevelStarted(-3);
        _analytics.TrackLevelCompleted(4, "{}");
        _analytics.TrackLevelExtraFailed("hell1", null, -1);
        _analytics.TrackClick("Gameplay", "start_battle");
        _analytics.TrackRewardedOffer("ad_rewarded_Revive");
        _analytics.TrackPawnUpgraded("TheBoy", 1, -2);
        _analytics.TrackTalentUpgraded("t1", 1, 0, "damage", "soft", -5);
        Assert.Equal(
            [
                "level_started level=1",
                "level_completed level=5 extra1={}",
                "level_extra_failed tag=hell1",
                "click screen=Gameplay element=start_battle",
                "rewarded_offer place=ad_rewarded_Revive eventLimit=Enabled",
                "pawn_upgraded tag=TheBoy param1=1",
                """talent_upgraded tag=t1 param1=1 extra1=damage extra2={"currency_id":"soft","amount":0}""",
            ],
            _publisher.Tracked);
    }

    [Fact]
    public void Events_without_their_key_are_left_out()
    {
        // Each call lacks one text it can't do without, be it null, empty or blank, and the whole
        // event is dropped rather than sent with a gap.
        _analytics.TrackClick("Gameplay", " ");
        _analytics.TrackScreen(null);
        _analytics.TrackLevelExtraStarted("", "{}", 1);
        _analytics.TrackChunkStarted(null, 1, null);
        _analytics.TrackTalentUpgraded("t1", 1, 0, " ", "soft", 5);
        Assert.Empty(_publisher.Tracked);
    }

    /// <summary>
    /// The currency is matched in any case, and the place is trimmed and put in snake case: a space
    /// or hyphen becomes an underscore, and a run of capitals stays together, so XPBoost gives
    /// xp_boost. Rows expecting null send nothing: the sources Debug, Unknown and null, an amount
    /// of zero, and a currency that is neither soft nor hard.
    /// </summary>
    [Theory]
    [InlineData("soft", 50, "WeaponUpgrade", false, "soft_outcome amount=50 total=120 place=weapon_upgrade")]
    [InlineData("HARD", 5, "AdSkipTicketRevive", true, "hard_income amount=5 total=120 place=ad_skip_ticket_revive")]
    [InlineData("soft", 5, " daily reward-2 ", true, "soft_income amount=5 total=120 place=daily_reward_2")]
    [InlineData("soft", 5, "XPBoost", true, "soft_income amount=5 total=120 place=xp_boost")]
    [InlineData("soft", 5, "Debug", true, null)]
    [InlineData("soft", 5, "Unknown", true, null)]
    [InlineData("soft", 5, null, true, null)]
    [InlineData("soft", 0, "Shop", true, null)]
    [InlineData("energy", 5, "Shop", true, null)]
    public void Coins_and_gems_are_reported_with_their_place(string currency, long amount, string? place, bool isIncome, string? expected)
    {
        new CurrencyAnalyticsTracker().Track(currency, amount, 120, place, isIncome);
        // SingleOrDefault gives null when nothing was tracked and throws when there is more than
        // one event, so duplicates fail too.
        Assert.Equal(expected, _publisher.Tracked.SingleOrDefault());
    }

    [Fact]
    public void Only_the_first_launch_counts_as_a_new_player_at_the_second_service()
    {
        using var folder = new SaveFolder();
        // Machine.Events is static, so it is put back in the finally block even when the assertion
        // fails.
        var before = Machine.Events;
        try
        {
            var first = new ScriptedEvents();
            Machine.Events = first;
            SecondAnalyticsActivator.Activate();
            // A new recorder for the second launch keeps its result apart from that of the first;
            // both launches share the one save folder.
            var second = new ScriptedEvents();
            Machine.Events = second;
            SecondAnalyticsActivator.Activate();
            Assert.Equal((false, true), (first.CountsAsUpdate, second.CountsAsUpdate));
        }
        finally
        {
            Machine.Events = before;
        }
    }
}
