/*
 * Checks how a wave's enemy HP is adapted to the player's strength, and how the settings for it
 * are read from a remote document. One strategy goes by the damage recorded in past waves, the
 * other by the current weapons; both take a context from Wave and give a multiplier. The expected
 * numbers use the default settings listed in the remote document test. The provider is static, so
 * Dispose removes it after every test to bring those defaults back.
 */
using Tindervale.Gameplay.Battle.WaveDifficulty;
using Xunit;

namespace Tindervale.Gameplay.Tests.Battle.WaveDifficulty;

public sealed class WaveDifficultyTests : IDisposable
{
    private readonly ActualDpsGrowthWaveAdaptiveDifficultyStrategy _growth = new();

    public void Dispose() => WaveAdaptiveDifficultyRemoteConfigProvider.SetProvider(null);

    [Theory]
    [InlineData(10f, 1.125f)]
    [InlineData(30f, 1.125f)]
    [InlineData(40f, 1.05f)]
    public void The_multiplier_falls_part_of_the_way_while_the_weapons_hardly_grow(float weaponGrowth, float expected)
    {
        // NaN and -1 are discarded. The rest grows by 10 per wave, so the next wave is expected at
        // 150, and 150 * 20 seconds * 0.7 gives the target of 2100.
        _growth.RestoreHistory([float.NaN, -1f, 100f, 110f, 120f, 130f, 140f]);
        _growth.RestorePreviousHpMultiplier(true, 1.2f);
        _growth.RestorePreviousPlayerDps(true, 50f);
        _growth.ConfigureWave(Wave(50f + weaponGrowth, hp: 2000, seconds: 20f));
        // The target asks for 2100 / 2000 = 1.05. Up to a weapon growth of 30 the multiplier goes
        // half of the way down from 1.2, to 1.125; a growth of 40 lets it drop at once.
        Assert.Equal(expected, _growth.CurrentHpMultiplier, 5);
        Assert.Equal((10f, 2100f), (_growth.AverageDpsGrowth, _growth.TargetWaveHp));
    }

    [Fact]
    public void The_multiplier_does_not_rise_while_the_weapons_hardly_grow()
    {
        _growth.RestoreHistory([100f, 100f, 100f, 100f, 100f]);
        _growth.RestorePreviousHpMultiplier(true, 1.1f);
        _growth.RestorePreviousPlayerDps(true, 50f);
        // The target of 100 * 20 * 0.7 = 1400 is far above 100 HP, but a weapon growth of 30 is
        // still within the threshold, so the previous multiplier holds.
        _growth.ConfigureWave(Wave(80f, hp: 100, seconds: 20f));
        Assert.True(_growth.UsedPreviousHpMultiplier);
        Assert.Equal(1.1f, _growth.CurrentHpMultiplier, 5);
    }

    [Theory]
    [InlineData(4, 5)]
    [InlineData(5, 4)]
    public void Early_levels_and_short_histories_are_left_alone(int level, int waves)
    {
        for (var i = 0; i < waves; i++) _growth.RecordWaveActualDps(1000f);
        // Infinity must not count as a wave, or the second row would reach the five that are
        // needed.
        _growth.RecordWaveActualDps(float.PositiveInfinity);
        _growth.ConfigureWave(Wave(10f, hp: 10, seconds: 20f, level));
        Assert.Equal((false, 1f), (_growth.IsActive, _growth.CurrentHpMultiplier));
    }

    [Theory]
    [InlineData(80f, 1, 1f)]
    [InlineData(200f, 1, 1.6f)]
    [InlineData(200f, 0, 1.7f)]
    [InlineData(0f, 0, 1f)]
    public void Strong_weapons_meet_more_hp_and_weak_ones_never_less(float weaponDps, int rewarded, float expected)
    {
        var strategy = new PlayerBaseDpsWaveAdaptiveDifficultyStrategy(1f);
        strategy.ConfigureWave(Wave(weaponDps, hp: 1000, seconds: 10f) with { RewardedPawnActions = rewarded });
        // The coefficient is 0.85 less 0.05 for each rewarded action: 200 * 0.8 * 10 / 1000 = 1.6,
        // and 1.7 without one. For 80 the result would be 0.64, which is raised to 1.
        Assert.Equal(expected, strategy.CurrentHpMultiplier, 5);
    }

    /// <summary>
    /// 10.5 goes to the even 10, and living enemies keep at least 1 HP. The multiplier one float
    /// step above 1 would add about 4 to 33554433 but counts as 1; that number has no exact float,
    /// so a detour through float would show. Results too large for int stop at its maximum.
    /// </summary>
    [Theory]
    [InlineData(7, 1.5f, 10)]
    [InlineData(7, 0.01f, 1)]
    [InlineData(0, 3f, 0)]
    [InlineData(33554433, 1.0000001f, 33554433)]
    [InlineData(int.MaxValue, 2f, int.MaxValue)]
    public void Hp_is_scaled_half_to_even(int hp, float multiplier, int expected) =>
        Assert.Equal(expected, EnemyHpScaling.Apply(hp, multiplier));

    /// <summary>
    /// A missing number reads as 0, which is why the second document fails on maxMultiplier. The
    /// third lacks it too but reports the penalty, so the penalty is checked first. One fault
    /// discards the whole document.
    /// </summary>
    [Theory]
    [InlineData(null, "Remote Config is unavailable or empty.")]
    [InlineData("null", "Remote Config JSON does not contain an object.")]
    [InlineData("{}", "baseCoefficient must be a positive finite number.")]
    [InlineData("""{"baseCoefficient": 0.5}""", "maxMultiplier must be a finite number no less than one.")]
    [InlineData("""{"baseCoefficient": 0.5, "rewardedPawnPenalty": 0.6}""",
        "rewardedPawnPenalty must be finite, non-negative, and no greater than baseCoefficient.")]
    [InlineData("""{"baseCoefficient": 1, "maxMultiplier": 2, "actualDpsMinMultiplier": 3, "actualDpsMaxMultiplier": 2}""",
        "actualDpsMaxMultiplier must be finite, positive, and no less than actualDpsMinMultiplier.")]
    public void One_fault_in_the_remote_document_and_the_defaults_hold(string? json, string reason)
    {
        WaveAdaptiveDifficultyRemoteConfigProvider.SetProvider(() => json);
        Assert.Equal(
            new WaveAdaptiveDifficultyConfigDebugInfo(
                "Default",
                "enabled=True, baseCoefficient=0.85, rewardedPawnPenalty=0.05, maxMultiplier=1000, coefficient=0.7, "
                + "playerDpsGrowthThreshold=30, actualDpsActivationDisplayLevel=4, actualDpsHistoryWaveCount=5, "
                + "actualDpsRollbackSmoothingFactor=0.5, actualDpsMinMultiplier=1, actualDpsMaxMultiplier=10",
                reason),
            WaveAdaptiveDifficultyRemoteConfigProvider.GetDebugInfo());
    }

    [Fact]
    public void A_remote_document_counts_until_it_changes_or_cannot_be_read()
    {
        var json = """{"baseCoefficient": 0.5, "maxMultiplier": 2, "coefficient": 0.9, "unknown": 1}""";
        WaveAdaptiveDifficultyRemoteConfigProvider.SetProvider(() => json ?? throw new IOException("gone"));
        var config = WaveAdaptiveDifficultyRemoteConfigProvider.GetConfig();
        // A missing penalty becomes 0 and not the default 0.05, while a missing enabled flag means
        // true. The unknown key is ignored.
        Assert.Equal(new WaveAdaptiveDifficultyConfig(true, 0.5f, 0f, 2f), config);
        Assert.Equal(0.9f, WaveAdaptiveDifficultyRemoteConfigProvider.GetActualDpsGrowthConfig().Coefficient);
        // The same text gives the same object, so an unchanged document is not turned into a new
        // config on every call.
        Assert.Same(config, WaveAdaptiveDifficultyRemoteConfigProvider.GetConfig());
        Assert.Equal("Remote Config", WaveAdaptiveDifficultyRemoteConfigProvider.GetDebugInfo().Source);

        // The provider captures the variable, so from here on it throws, and the defaults replace
        // the config read before.
        json = null;
        Assert.Same(WaveAdaptiveDifficultyConfig.Default, WaveAdaptiveDifficultyRemoteConfigProvider.GetConfig());
        Assert.Equal("Remote Config read failed: gone", WaveAdaptiveDifficultyRemoteConfigProvider.GetDebugInfo().FallbackReason);
    }

    /// <summary>
    /// Level 5 is the first above the activation level of 4, so the growth strategy can work unless
    /// a test asks for a lower one.
    /// </summary>
    private static WaveAdaptiveDifficultyContext Wave(float playerDps, long hp, float seconds, int level = 5) =>
        new(playerDps, hp, hp, seconds, 0, level);
}
