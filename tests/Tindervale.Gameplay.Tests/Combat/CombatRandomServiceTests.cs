/*
 * Checks which calls to the combat random service use up a number and which leave its sequence
 * alone. Two services start from the same seed, so their next values agree as long as both have
 * drawn equally often, and a hidden draw on one side shows as a mismatch. The other tests cover
 * the mixing of seeds and the separate streams per reason.
 */
using Tindervale.Gameplay.Combat;
using Xunit;

namespace Tindervale.Gameplay.Tests.Combat;

public sealed class CombatRandomServiceTests
{
    private readonly CombatRandomService _random = new(7);
    private readonly CombatRandomService _twin = new(7);

    [Fact]
    public void Draws_that_cannot_matter_leave_the_sequence_alone()
    {
        Assert.False(_random.RollChance(0f, "a"));
        Assert.False(_random.RollChance(-0.5f, "a"));
        Assert.False(_random.RollChance(float.NaN, "a"));
        Assert.Equal(5, _random.RangeInt(5, 5, "a"));
        Assert.Equal(3, _random.RangeInt(3, 1, "a"));
        Assert.Equal(2f, _random.RangeFloat(2f, 2f, "a"));

        Assert.Equal(_twin.NextFloat01("b"), _random.NextFloat01("a"));
        Assert.True(_random.RollChance(1f, "a"));
        // A chance of 1 still uses up a number, so the twin has to draw one as well to stay level.
        _twin.NextFloat01("a");
        Assert.Equal(_twin.RangeInt(0, 1000, "b"), _random.RangeInt(0, 1000, "a"));
        Assert.Equal(_twin.RangeFloat(-2f, 9f, "b"), _random.RangeFloat(-2f, 9f, "a"));
    }

    [Theory]
    [InlineData(0, 0, null, 16337)]
    [InlineData(0, 0, "", 16337)]
    [InlineData(1, 2, null, 16370)]
    [InlineData(0, 0, "a", 506544)]
    public void Seeds_fold_in_level_and_wave(int baseSeed, int levelIndex, string? waveKey, int expected)
    {
        // The numbers follow from 17 by hash * 31 + part: (17 * 31 + 1) * 31 + 2 = 16370, and "a"
        // gives 16337 * 31 + 97 = 506544.
        Assert.Equal(expected, CombatRandomService.CombineSeed(baseSeed, levelIndex, waveKey));
        // There is nothing to compare here; the call passes if the overflow does not throw.
        CombatRandomService.CombineSeed(int.MaxValue, int.MaxValue, "a long key that runs over");
    }

    [Fact]
    public void In_reason_streams_one_purpose_does_not_shift_another()
    {
        _random.SetSeed(9, true);
        _twin.SetSeed(9, true);
        for (var i = 0; i < 5; i++) _random.NextFloat01("crit|1");
        var first = _twin.NextFloat01("crit|2");
        Assert.Equal(first, _random.NextFloat01("crit|2"));

        // No reason draws from the main sequence, and a new seed starts every stream again.
        Assert.Equal(new CombatRandomService(9).NextFloat01(null), _random.NextFloat01(""));
        _random.SetSeed(9, true);
        Assert.Equal(first, _random.NextFloat01("crit|2"));
    }
}
