using Tindervale.Client.UI.Windows;
using Tindervale.Engine.Core;
using Tindervale.Engine.Hosting;
using Tindervale.Engine.Objects;
using Tindervale.Engine.UI;
using Xunit;

namespace Tindervale.Client.Tests.UI.Windows;

public sealed class ScreenRegistryTests : IDisposable
{
    private readonly HeadlessHost _host = new(new EmptyGame());

    public void Dispose() => _host.Dispose();

    [Fact]
    public void Bad_entries_are_named_and_left_out()
    {
        _host.Expect("ScreenRegistry 'menu' contains");
        var registry = WindowStage.Read("""
            [
                null,
                { "id": "  ", "prefab": "Quests" },
                { "id": "Quests", "prefab": "Quests", "modal": false },
                { "id": "Quests", "prefab": "Offer" },
                { "id": "Offer", "sourceType": "Addressable", "addressableKey": " " },
                { "id": "Quests 2", "prefab": "Quests" }
            ]
            """);
        Assert.Equal(
            [
                "ScreenRegistry 'menu' contains window config with empty id.",
                "ScreenRegistry 'menu' contains duplicate window id 'Quests'.",
                "ScreenRegistry 'menu' contains invalid source for window id 'Offer'.",
                "ScreenRegistry 'menu' contains duplicate window type 'Tindervale.Client.Tests.UI.Windows.Quests'.",
            ],
            _host.Log.Where(line => line.Level == LogLevel.Error).Select(line => line.Text));

        Assert.False(registry.GetConfigOrNull("Quests")!.Modal);
        Assert.True(registry.TryGetConfig("Quests 2", out _));
        Assert.True(registry.TryGetConfig<Quests>(out var byType) && byType.Id == "Quests");
        Assert.False(registry.TryGetConfig<Offer>(out _));
        Assert.False(registry.TryGetConfig(typeof(string), out _));
    }

    [Fact]
    public void A_window_may_come_by_key_in_a_place_of_its_own()
    {
        using var stage = new WindowStage();
        Engine.Services.WindowKeys.Register("gift", Templates.Find("Offer")!);
        stage.Registry.windows.Add(new WindowConfig
        {
            id = "Gift",
            sourceType = WindowSourceType.Addressable,
            addressableKey = "gift",
            overrideWindowSetting = new OverrideWindowSetting { IsOverride = true, SortingLayerId = "Drag", Layer = 5 },
            animationType = WindowAnimationType.Tween,
        });
        stage.Host.Await(stage.Service.OpenAsync("Gift"));
        var canvas = stage.Host.Find<Offer>()!.Object.Get<Canvas>();
        Assert.True(canvas is { OverrideSorting: true, LayerName: "Drag", Order: 5 });
        Assert.Contains(
            stage.Host.Log,
            line => line.Text == "Window 'Gift' animation mismatch. Config expects 'Tween', prefab provides 'None'.");
    }
}
