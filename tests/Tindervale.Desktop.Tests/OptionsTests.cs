using Xunit;

namespace Tindervale.Desktop.Tests;

public class OptionsTests
{
    [Theory]
    [InlineData("", null, null)]
    [InlineData("--seconds 2.5", null, 2.5)]
    [InlineData("--data saves --seconds 3", "saves", 3.0)]
    public void Switches_are_read(string arguments, string? data, double? seconds)
    {
        var options = Options.Parse(arguments.Split(' ', StringSplitOptions.RemoveEmptyEntries))!;

        Assert.Equal((data, seconds), (options.Data, options.Seconds));
    }

    [Theory]
    [InlineData("--help")]
    [InlineData("--seconds")]
    [InlineData("--seconds soon")]
    [InlineData("--seconds -1")]
    [InlineData("--volume 3")]
    public void Others_are_refused(string arguments) => Assert.Null(Options.Parse(arguments.Split(' ')));
}
