/*
 * Begin hands out a token and cancels the one before; End with that older token changes nothing,
 * while End with the newest stops the routine and leaves its Token cancelled.
 */
using Tindervale.Engine.Tasks;
using Xunit;

namespace Tindervale.Engine.Tests.Tasks;

public sealed class RoutineTests
{
    [Fact]
    public void A_new_flow_cancels_the_old_one_whose_late_end_leaves_it_alone()
    {
        var routine = new Routine();
        var first = routine.Begin();
        var second = routine.Begin();

        routine.End(first);
        Assert.Equal((true, false, true), (first.IsCancellationRequested, second.IsCancellationRequested, routine.IsRunning));

        routine.End(second);
        Assert.Equal((false, true), (routine.IsRunning, routine.Token.IsCancellationRequested));
    }
}
