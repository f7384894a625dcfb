using Tindervale.Engine.Tests.UI;
using Tindervale.Engine.UI;
using Xunit;
using static Tindervale.Engine.UI.Elements;

namespace Tindervale.Engine.Tests.Hosting;

[Collection("host")]
public sealed class HostElementsTests : IDisposable
{
    private readonly Stage _stage = new();

    public void Dispose() => _stage.Dispose();

    [Fact]
    public void Elements_are_clicked_and_read_by_name()
    {
        _stage.Canvas.Holds(Element("Language").At(Alignment.UpperRight, 300, 100, -50, -50).With<Image>().With(out Button button).Holds(
            Element("Caption").Fill().With(out TextLabel caption, t => t.Text = "English")));
        button.Clicked += () => caption.Text = "Русский";
        Assert.Equal("English", _stage.Host.Text("Language"));
        _stage.Host.Click("Language");
        Assert.Equal("Русский", _stage.Host.Text("Caption"));
    }

    [Fact]
    public void What_is_covered_cannot_be_clicked()
    {
        _stage.Canvas.Holds(Element("Button").With<Image>().With<Button>(), Element("Blocker").Fill().With<Image>());
        var error = Assert.Throws<InvalidOperationException>(() => _stage.Host.Click("Button"));
        Assert.Contains("'Blocker' lies over it", error.Message);

        // Of two with one name the one that can be reached is meant.
        var clicks = 0;
        _stage.Canvas.Holds(Element("Button").With<Image>().With(out Button upper));
        upper.Clicked += () => clicks++;
        _stage.Host.Click("Button");
        Assert.Equal(1, clicks);
    }
}
