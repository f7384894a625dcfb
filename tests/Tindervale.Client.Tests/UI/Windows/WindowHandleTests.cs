using Tindervale.Client.UI.Windows;
using Xunit;

namespace Tindervale.Client.Tests.UI.Windows;

public sealed class WindowHandleTests
{
    private enum Answer
    {
        Continue,
        Restart,
    }

    [Theory]
    [InlineData(Answer.Restart, Answer.Restart, true)]
    [InlineData(Answer.Continue, Answer.Continue, true)]
    [InlineData(null, Answer.Continue, false)]
    [InlineData(1, Answer.Continue, false)]
    public async Task Only_an_answer_of_the_right_type_is_one(object? given, object expected, bool isAnswer)
    {
        var handle = new WindowHandle<Answer>();
        var waiting = handle.AwaitResultAsync();
        Assert.False(handle.TrySetClosed(null));
        Assert.True(handle.TrySetClosed(new WindowCloseResult(WindowCloseReason.Back, given)));
        Assert.False(handle.TrySetClosed(new WindowCloseResult(WindowCloseReason.User, Answer.Restart)));

        Assert.Equal((Answer)expected, await waiting);
        Assert.Equal(new WindowResult<Answer>(WindowCloseReason.Back, (Answer)expected, isAnswer, null), await handle.AwaitWindowResultAsync());
        Assert.Equal(isAnswer, handle.TryGetResult<Answer>(out _));
    }
}
