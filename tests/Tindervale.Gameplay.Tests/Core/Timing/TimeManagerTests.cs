/*
 * Tests the game's time scale, the battle speed a player selects, and the purchase, bonus and
 * reward that allow double speed. A manager and a date service share one save state, and their
 * save callbacks raise the same counter. Time, Clock and the GameSpeedStorage event are static, so
 * they are reset around the tests to keep one from disturbing the next.
 */
using Tindervale.Engine.Core;
using Tindervale.Gameplay.Core.Timing;
using Tindervale.Gameplay.Save.Player;
using Xunit;

namespace Tindervale.Gameplay.Tests.Core.Timing;

public sealed class TimeManagerTests : IDisposable
{
    private static readonly DateTime s_now = new(2026, 5, 4, 12, 0, 0, DateTimeKind.Utc);

    private readonly ProjectSaveState _state = new();
    private readonly DateTimeService _clock;
    private readonly TimeManager _time;
    private int _saves;

    public TimeManagerTests()
    {
        Time.Reset();
        Clock.Replace(() => s_now);
        _clock = new DateTimeService(_state, () => _saves++);
        _time = new TimeManager(_state, _clock, () => _saves++);
    }

    public void Dispose()
    {
        Time.Reset();
        Clock.Reset();
        GameSpeedStorage.ResetStaticState();
    }

    /// <summary>
    /// The lowest of the base and the overrides wins: base 2 with 0.5 and 0 gives 0, and taking the
    /// 0 away gives 0.5 again. The second pop of the same owner changes nothing and is not
    /// announced.
    /// </summary>
    [Fact]
    public void The_smallest_of_base_and_overrides_holds()
    {
        var changes = new List<float>();
        _time.TimeScaleChanged += changes.Add;
        object pause = new(), ability = new();

        _time.SetTimeScale(2f);
        _time.PushTimeScale(ability, 0.5f);
        _time.PushTimeScale(pause, 0f);
        _time.PopTimeScale(pause);
        _time.PopTimeScale(pause);
        _time.PopTimeScale(ability);
        Assert.Equal([2f, 0.5f, 0f, 0.5f, 2f], changes);

        _time.ApplyPrepTimeScale();
        _time.PushTimeScale(ability, 0.2f);
        // An owner has one override, so 3 replaces 0.2 and the base of 1 is the minimum. If both
        // were kept, the scale would be 0.2.
        _time.PushTimeScale(ability, 3f);
        Assert.Equal(1f, Time.Scale);
        Assert.Throws<ArgumentNullException>("owner", () => _time.PushTimeScale(null!, 1f));
    }

    [Fact]
    public void Selecting_the_same_speed_again_is_no_change()
    {
        var changes = new List<float>();
        _time.SelectedBattleTimeScaleChanged += changes.Add;
        _time.SetSelectedBattleTimeScale(2f);
        _time.SetSelectedBattleTimeScale(2f);
        Assert.Equal([2f], changes);
        // Selecting stores the speed for battle but does not apply it: the running scale stays 1.
        Assert.Equal((2f, 1f), (_state.SelectedBattleTimeScale, Time.Scale));
    }

    /// <summary>
    /// A saved 2 holds if it was purchased and falls to 1 otherwise. Values below 1 are also read
    /// as 1, and the running scale starts at 1 whatever was saved.
    /// </summary>
    [Theory]
    [InlineData(2f, false, 1f)]
    [InlineData(2f, true, 2f)]
    [InlineData(0f, false, 1f)]
    [InlineData(0.0001f, false, 1f)]
    [InlineData(0.5f, false, 1f)]
    public void A_new_scene_takes_the_saved_speed_as_far_as_it_is_allowed(float saved, bool purchased, float expected)
    {
        _state.SelectedBattleTimeScale = saved;
        _state.IsGameSpeedPurchased = purchased;
        _time.Initialize();
        Assert.Equal(expected, _time.SelectedBattleTimeScale);
        // A speed that is no longer allowed is corrected in the save, 2 to 1, while a value such
        // as 0.5 is left there as it was.
        Assert.Equal(saved > 1f ? expected : saved, _state.SelectedBattleTimeScale);
        Assert.Equal(purchased, _time.HasUsedGameSpeedX2);
        Assert.Equal(1f, Time.Scale);
    }

    /// <summary>
    /// The second grant counts from the end of the first, so 10 and 30 minutes end 40 minutes from
    /// now. A grant of zero is neither added nor saved, which leaves two saves.
    /// </summary>
    [Fact]
    public void A_bonus_granted_while_one_runs_extends_it()
    {
        _time.SaveTemporaryGameSpeedBonus(TimeSpan.FromMinutes(10));
        _time.SaveTemporaryGameSpeedBonus(TimeSpan.FromMinutes(30));
        _time.SaveTemporaryGameSpeedBonus(TimeSpan.Zero);
        Assert.Equal(s_now.AddMinutes(40).Ticks, _state.TemporaryGameSpeedBonusUntilUtcTicks);
        Assert.Equal(2, _saves);
        Assert.True(_time.HasTemporaryGameSpeedBonus);

        // Exactly at its end the bonus is already over.
        _clock.Shift(DateTimeOffsetUnit.Minutes, 40);
        Assert.False(_time.HasTemporaryGameSpeedBonus);

        // Adding the longest span to a date would overflow, so the end has to be capped rather
        // than throw.
        _time.SaveTemporaryGameSpeedBonus(TimeSpan.MaxValue);
        Assert.True(_time.HasTemporaryGameSpeedBonus);
    }

    /// <summary>
    /// The purchase and the session reward are withdrawn and both speeds return to 1, but the mark
    /// that double speed was once enabled survives.
    /// </summary>
    [Fact]
    public void A_reset_takes_back_all_but_the_memory_of_the_double_speed()
    {
        _time.SavePurchasedGameSpeed();
        _time.SaveAdsWatchedSessionReward(true);
        _time.MarkGameSpeedEverEnabled();
        _time.EnablePurchasedOrRewardedX2();
        Assert.Equal(2f, Time.Scale);
        Assert.False(_time.ShouldShowFreeGameSpeedButton);

        _time.ResetGameSpeedToDefaultState();
        Assert.Equal((1f, 1f), (Time.Scale, _time.SelectedBattleTimeScale));
        Assert.False(_time.IsGameSpeedPurchased || _time.HasGameSpeedSessionReward);
        Assert.True(_time.HasEverEnabledGameSpeed);
    }

    /// <summary>
    /// The event is static, so a change made through another storage is heard too. That storage has
    /// no save callback, and marking twice counts once, which makes two events but one save.
    /// </summary>
    [Fact]
    public void All_storages_over_one_state_hear_its_changes()
    {
        var heard = 0;
        GameSpeedStorage.StateChanged += () => heard++;
        new GameSpeedStorage(_state, _clock, null).SaveFiatPurchased(true);
        _time.MarkGameSpeedEverEnabled();
        _time.MarkGameSpeedEverEnabled();
        Assert.Equal(2, heard);
        Assert.Equal(1, _saves);
    }
}
