using System.Numerics;
using ImGuiNET;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Hosting;
using Xunit;

namespace Tindervale.Engine.Tests.Hosting;

[Collection("host")]
public sealed class DeveloperGuiTests
{
    [Fact]
    public void A_window_takes_clicks_and_outlives_an_error_in_the_middle()
    {
        using var host = new HeadlessHost(new EmptyGame());
        host.Expect("half a window");
        var clicks = 0;
        DeveloperGui.Draw += () =>
        {
            ImGui.Begin("Broken");
            throw new InvalidOperationException("half a window");
        };
        DeveloperGui.Draw += () =>
        {
            ImGui.SetNextWindowPos(new Vector2(50, 100));
            ImGui.SetNextWindowSize(new Vector2(300, 200));
            ImGui.Begin("Оружие");
            if (ImGui.Button("Выдать", new Vector2(200, 100))) clicks++;
            ImGui.End();
        };
        host.Step(3);

        // The button's middle in reference units, which count from below.
        var button = new Vector2(150 * Screen.Width / DeveloperGui.Width, Screen.Height - 180 * Screen.Height / DeveloperGui.Height);
        host.Press(button);
        host.Release();
        host.Step(2);
        host.SavePng("developer-gui.png");
        Assert.Equal(1, clicks);
    }
}
