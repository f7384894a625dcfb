/*
 * Checks how single handlers turn combat facts into calls on the display. Each test builds its
 * handlers with callbacks that write to _shown, hands facts straight to Handle without the bus,
 * and compares the whole list, so a missing call, an extra one or a wrong order fails it.
 */
using Tindervale.Client.Presentation.Facts;
using Xunit;

namespace Tindervale.Client.Tests.Presentation.Facts;

public sealed class CombatFactHandlerTests
{
    private static readonly CombatEntityRef s_weapon = new(CombatEntityKind.Weapon, "w1");
    private static readonly CombatPresentationContext s_context = new(null);

    private readonly List<string> _shown = [];

    /// <summary>Each counter belongs to one handler; two of them also show what is below zero.</summary>
    [Theory]
    [InlineData("snowman-05", "iceman 4")]
    [InlineData("mutant-05", "mutant 4")]
    [InlineData("shotgun-15", "shotgun 4")]
    [InlineData("mr-blizzard-15", "blizzard 4")]
    [InlineData("speedflag-05", "speed 4")]
    [InlineData("damageflag-10", "damage 4")]
    [InlineData("molotov-05", "molotov 4")]
    [InlineData("android-05", "android 4 of 9")]
    [InlineData("tomahawk-05", "tomahawk 4", "tomahawk -1")]
    [InlineData("marine-05", "marine 4 of 9", "marine -1 of 9")]
    [InlineData("unheard-of")]
    public void A_counter_is_shown_by_its_weapon(string key, params string[] shown)
    {
        ICombatFactHandler<WeaponCounterChangedFact>[] handlers =
        [
            new IcemanMasteryCounterFactHandler(Show("iceman")), new MutantMasteryPuddleCounterFactHandler(Show("mutant")),
            new ShotgunMasteryCounterFactHandler(Show("shotgun")), new MrBlizzardMasteryCounterFactHandler(Show("blizzard")),
            new SpeedFlagMasteryCounterFactHandler(Show("speed")), new DamageFlagMasteryCounterFactHandler(Show("damage")),
            new MolotovMasteryCounterFactHandler(Show("molotov"), Note), new TomahawkMasteryCounterFactHandler(Show("tomahawk"), (_, _) => { }),
            new AndroidMasteryCounterFactHandler(ShowFull("android")), new MarineMasteryCounterFactHandler(ShowFull("marine")),
        ];
        // Each fact goes to all ten handlers, so one that answers to a foreign key adds an extra
        // text and fails the row. All of them see 4 before any sees -1, which fixes the order of
        // the expected texts.
        foreach (var value in (ReadOnlySpan<int>)[4, -1])
        {
            foreach (var handler in handlers) handler.Handle(Counter(key, 0, value), s_context);
        }

        Assert.Equal(shown, _shown);

        Action<string, int> Show(string name) => (_, value) => _shown.Add($"{name} {value}");
        Action<string, int, int> ShowFull(string name) => (_, value, maximum) => _shown.Add($"{name} {value} of {maximum}");
    }

    [Fact]
    public void A_charge_gained_by_time_makes_its_counter_bounce()
    {
        var handler = new MolotovMasteryCounterFactHandler((_, value) => _shown.Add($"{value}"), _ => _shown.Add("bounce"));
        Tell("molotov-10:timer", 0, 5000);
        Tell("molotov-05", 0, 1);
        // A timer that starts from 0 promises no bounce, but one that jumps from 2000 back up to
        // 5000 does. The bounce waits for the next shown value: -1 is neither shown nor uses it
        // up, 2 bounces, and 3 no longer does.
        Tell("molotov-10:timer", 2000, 5000);
        Tell("molotov-05", 1, -1);
        Tell("molotov-05", 1, 2);
        Tell("molotov-05", 2, 3);
        Assert.Equal(["1", "2", "bounce", "3"], _shown);

        void Tell(string key, int previous, int current) => handler.Handle(Counter(key, previous, current), s_context);
    }

    [Fact]
    public void Wind_blows_while_its_timer_runs()
    {
        var handler = new TomahawkMasteryCounterFactHandler((_, _) => { }, (_, isActive) => _shown.Add($"{isActive}"));
        handler.Handle(Counter("tomahawk-10:timer", 0, 5000), s_context);
        // The value left on the timer decides: 5000 means wind, 0 means none, even though the
        // value before was 16.
        handler.Handle(Counter("tomahawk-10:timer", 16, 0), s_context);
        Assert.Equal(["True", "False"], _shown);
    }

    [Fact]
    public void Of_a_field_bonus_only_the_new_part_is_shown()
    {
        var handler = new MrBlizzardFieldDamageBonusFactHandler((_, geometry, faction) => _shown.Add($"{geometry} {faction}"));
        // A part that stays the same is passed as 0, and a fact without any change is not shown.
        // The changed part is passed whole, not as a difference: faction goes from 0.25 to 0.75
        // and is shown as 0.75, not 0.5.
        foreach (var (geometry, faction) in (ReadOnlySpan<(float, float)>)[(0.5f, 0.25f), (0.5f, 0.25f), (0.5f, 0.75f)])
            handler.Handle(new MrBlizzardFieldDamageBonusFact(s_weapon, geometry, faction), s_context);
        Assert.Equal(["0.5 0.25", "0 0.75"], _shown);
    }

    [Fact]
    public void What_the_wallet_gives_at_first_is_not_shown()
    {
        var handler = new MineWalletThresholdCritChanceBonusFactHandler((_, previous, current, isInitial) => _shown.Add($"{previous} {current} {isInitial}"));
        // This fact is marked as initial and is skipped, although it raises the value from 0 to
        // 0.5. The later fall to 0.25 is shown, so a loss is told as well.
        handler.Handle(new MineWalletThresholdCritChanceBonusChangedFact(s_weapon, 0f, 0.5f, true), s_context);
        handler.Handle(new MineWalletThresholdCritChanceBonusChangedFact(s_weapon, 0.5f, 0.25f, false), s_context);
        Assert.Equal(["0.5 0.25 False"], _shown);
    }

    private void Note(string text) => _shown.Add(text);

    /// <summary>
    /// The maximum is fixed at 9, which is where "of 9" in the android and marine texts comes from.
    /// </summary>
    private static WeaponCounterChangedFact Counter(string key, int previous, int current) =>
        new(s_weapon, PresentationSemanticId.FromKey(key), previous, current, 9, CounterChangeReason.Unknown);
}
