/*
 * Checks how energy fills by intervals and dungeon keys by days, with the services wired together
 * over a replaced clock. Tests move _now and then call Initialize or Tick, or spend through the
 * wallet, because moving the clock alone triggers nothing. The wallet starts empty, so balances
 * come from the grants or from Own. The two event handlers record what was announced, which lets a
 * test tell a grant or a new schedule from a silent change.
 */
using Tindervale.Engine.Core;
using Tindervale.Gameplay.Core.Timing;
using Tindervale.Gameplay.Meta.Rewards;
using Tindervale.Gameplay.Meta.TimedGrants;
using Tindervale.Gameplay.Save.Player;
using Tindervale.Gameplay.Tests.Save;
using Xunit;

namespace Tindervale.Gameplay.Tests.Meta.TimedGrants;

public sealed class TimedCurrencyGrantServiceTests : IDisposable
{
    private readonly SaveFolder _folder = new();
    private readonly GameStart _game = GameStart.Loaded();
    private readonly MetaStateChangeNotifier _notifier = new();
    private readonly DateTimeService _clock;
    private readonly WalletDomainService _wallet;
    private readonly TimedCurrencyGrantService _grants;
    private readonly TimedCurrencyGrantConfig _config = new();
    private readonly List<string> _granted = [];
    private DateTime _now = new(2026, 5, 10, 12, 0, 0, DateTimeKind.Utc);
    private int _scheduleChanges;

    public TimedCurrencyGrantServiceTests()
    {
        // The lambda reads the field at each call, so assigning _now moves the clock for the
        // services at once.
        Clock.Replace(() => _now);
        _clock = new DateTimeService(_game.Project, () => { });
        _wallet = new WalletDomainService(_game.Player.Wallet, _notifier);
        _grants = new TimedCurrencyGrantService(
            _game.Project, _clock, new RewardService(_game.Player, _wallet, _notifier), _wallet, _notifier, _game.Saves, _config);
        _grants.OnCurrencyGranted += (id, amount) => _granted.Add($"{id} {amount}");
        _grants.CheckScheduleChanged += () => _scheduleChanges++;
        _game.Player.Wallet.ReplaceEntries([]);
    }

    public void Dispose()
    {
        _grants.Dispose();
        _notifier.Dispose();
        Clock.Reset();
        _folder.Dispose();
    }

    [Fact]
    public void A_new_player_begins_with_everything_full()
    {
        _grants.Tick();
        // Before Initialize a tick grants nothing and the time to the next check reads 0.
        Assert.Equal((0, 0, 0L), (Has("energy"), Has("dungeon_red"), _grants.MillisecondsUntilNextCheck));

        _grants.Initialize();
        Assert.Equal((25, 2, 2), (Has("energy"), Has("dungeon_red"), Has("dungeon_green")));
        // Only the keys are announced; the first filling of energy is silent.
        Assert.Equal(["dungeon_red 2", "dungeon_green 2"], _granted);
        Assert.Equal((1800000L, 1800000L), (_grants.MillisecondsUntilNextCheck, _grants.MillisecondsUntilNextGrant));
        Assert.False(_grants.TryGetEnergyFullUtcTime(out _));
        // A second load reads the balance back, which proves that Initialize saved it.
        Assert.Equal(25, GameStart.Loaded().Player.Wallet.GetCurrency("energy"));
    }

    [Theory]
    [InlineData(true, "soft", 7, 14)]
    [InlineData(false, "energy", 5, 0)]
    [InlineData(true, "energy", 0, 0)]
    public void The_content_says_what_time_brings(bool isEnabled, string currencyId, int amount, int expected)
    {
        (_config.enabled, _config.currencyId, _config.amount, _config.intervalSeconds) = (isEnabled, currencyId, amount, 60);
        _grants.Initialize();
        // 150 seconds hold two whole intervals of 60, so the first row gets 2 * 7 = 14. The
        // disabled row and the one with amount 0 get nothing, while the keys come in all three.
        _now += TimeSpan.FromSeconds(150);
        _grants.Tick();
        Assert.Equal((expected, 2), (Has(currencyId), Has("dungeon_red")));
        Assert.True(_grants.MillisecondsUntilNextCheck > 0);
        Assert.False(_grants.TryGetEnergyFullUtcTime(out _));
    }

    /// <summary>
    /// The first grant is due after 10 minutes and the next ones every 30. So 45 minutes away cover
    /// those at 10 and 40, giving 10 + 2 * 5 = 20, with 25 minutes left to the one at 70. In 120
    /// minutes four fall due, but the cap stops them at 25 and the countdown is whole again. A
    /// balance of 40, already above the cap, is neither raised nor cut.
    /// </summary>
    [Theory]
    [InlineData(10, 120, 25, 30)]
    [InlineData(10, 45, 20, 25)]
    [InlineData(10, 9, 10, 1)]
    [InlineData(40, 120, 40, 30)]
    [InlineData(10, 5000000, 25, 30)]
    public void Time_away_is_made_up_for(int energy, int minutesAway, int expected, int minutesUntilNext)
    {
        Own("energy", energy);
        _game.Project.TimedCurrencyNextGrantUtcTicks = _now.AddMinutes(10).Ticks;
        _now = _now.AddMinutes(minutesAway);
        _grants.Initialize();
        Assert.Equal((expected, minutesUntilNext * 60000L), (Has("energy"), _grants.MillisecondsUntilNextGrant));
    }

    [Fact]
    public void The_first_energy_after_a_full_bar_takes_the_whole_time()
    {
        _grants.Initialize();
        _now = _now.AddMinutes(20);
        _wallet.TrySpendCurrency("energy", 12, "test");
        // Leaving the full bar restarts the countdown, so the 20 minutes that passed while it was
        // full do not count.
        Assert.Equal((1800000L, 1), (_grants.MillisecondsUntilNextGrant, _scheduleChanges));
        Assert.True(_grants.TryGetEnergyFullUtcTime(out var full));
        // The 12 missing energy take three grants of 5, hence 3 * 30 minutes.
        Assert.Equal(_now.AddMinutes(90), full);

        _now = _now.AddMinutes(20);
        _wallet.TrySpendCurrency("energy", 1, "test");
        // The bar was already short, so this spending leaves the running countdown alone and 10 of
        // its 30 minutes remain.
        Assert.Equal((600000L, 1), (_grants.MillisecondsUntilNextGrant, _scheduleChanges));
        // A currency without a cap is ignored, and the id is matched regardless of case.
        _grants.RestartCountdownFromNowIfCurrencyHasCap("soft");
        _grants.RestartCountdownFromNowIfCurrencyHasCap("ENERGY");
        Assert.Equal((1800000L, 2), (_grants.MillisecondsUntilNextGrant, _scheduleChanges));
    }

    [Fact]
    public void Keys_come_once_a_day()
    {
        _grants.Initialize();
        _granted.Clear();
        _wallet.TrySpendCurrency("dungeon_red", 1, "test");
        // The same day, the day before and the return to the first day bring no key, so moving the
        // clock back and forth earns nothing.
        foreach (var days in new[] { 0, -1, 1 })
        {
            _now = _now.AddDays(days);
            _grants.Tick();
        }

        Assert.Empty(_granted);
        _now = _now.AddDays(1);
        _grants.Tick();
        Assert.Equal(["dungeon_red 1"], _granted);
        _now = _now.AddHours(11).AddMinutes(59);
        _grants.Tick();
        // At 23:59 UTC the next check must fall no later than midnight, when the day of the keys
        // changes.
        Assert.InRange(_grants.MillisecondsUntilNextCheck, 1, 60000);
    }

    [Fact]
    public void A_wrong_clock_stops_energy_for_a_day_at_most()
    {
        _grants.Initialize();
        _wallet.TrySpendCurrency("energy", 25, "test");
        _now = _now.AddHours(-20);
        _grants.Tick();
        // The grant stays at 12:30, now 20.5 hours ahead, because a wait of less than a day is
        // kept.
        Assert.Equal(20 * 3600000L + 1800000L, _grants.MillisecondsUntilNextGrant);
        _now = _now.AddYears(-8);
        _grants.Tick();
        // With the clock eight more years back the old wait is dropped for one fresh interval from
        // the present time.
        Assert.Equal((0, 1800000L), (Has("energy"), _grants.MillisecondsUntilNextGrant));
    }

    private int Has(string currencyId) => _wallet.GetCurrency(currencyId);

    /// <summary>
    /// Writes the save entries directly and replaces the whole wallet, so other currencies are gone
    /// afterwards.
    /// </summary>
    private void Own(string currencyId, int amount) => _game.Player.Wallet.ReplaceEntries([new WalletEntryData(currencyId, amount)]);
}
