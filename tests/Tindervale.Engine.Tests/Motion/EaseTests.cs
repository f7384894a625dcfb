/*
 * Checks eases at fixed points, the ease used when none is named, and a curve between two keys. It
 * needs no host, since both are plain functions of a number.
 */
using Tindervale.Engine.Motion;
using Xunit;

namespace Tindervale.Engine.Tests.Motion;

public sealed class EaseTests
{
    [Theory]
    [InlineData(Ease.Linear, 0.25f, 0.75f)]
    [InlineData(Ease.InQuad, 0.0625f, 0.5625f)]
    [InlineData(Ease.OutQuad, 0.4375f, 0.9375f)]
    [InlineData(Ease.InCubic, 0.015625f, 0.421875f)]
    [InlineData(Ease.OutCubic, 0.578125f, 0.984375f)]
    [InlineData(Ease.InOutCubic, 0.0625f, 0.9375f)]
    [InlineData(Ease.InOutSine, 0.1464466f, 0.8535534f)]
    [InlineData(Ease.OutCirc, 0.6614378f, 0.9682458f)]
    [InlineData(Ease.OutBack, 0.8174097f, 1.0641366f)]
    [InlineData(Ease.SmoothStep, 0.15625f, 0.84375f)]
    public void Each_ease_has_its_own_way(Ease ease, float atQuarter, float atThreeQuarters)
    {
        Assert.Equal(0f, ease.At(0f));
        Assert.Equal(atQuarter, ease.At(0.25f), 0.00001f);
        Assert.Equal(atThreeQuarters, ease.At(0.75f), 0.00001f);
        Assert.Equal(1f, ease.At(1f));
    }

    /// <summary>
    /// OutQuad has to keep the zero value of the enum, because that is what an unset ease holds.
    /// </summary>
    [Fact]
    public void Where_no_ease_is_named_it_slows_down() => Assert.Equal(Ease.OutQuad, default);

    /// <summary>
    /// Before the first key and after the last the end values hold: -1 gives 2 and 9 gives 4, while
    /// 0.5 lies halfway at 3.
    /// </summary>
    [Theory]
    [InlineData(-1f, 2f)]
    [InlineData(0.5f, 3f)]
    [InlineData(1f, 4f)]
    [InlineData(9f, 4f)]
    public void A_curve_stands_still_outside_its_keys(float at, float expected) =>
        Assert.Equal(expected, new Curve(Ease.Linear, (0f, 2f), (1f, 4f)).At(at));
}
