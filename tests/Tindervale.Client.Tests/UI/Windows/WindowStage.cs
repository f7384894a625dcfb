using Autofac;
using Tindervale.Client.Tests.UI.Widgets;
using Tindervale.Client.UI.Windows;
using Tindervale.Engine.Hosting;
using Tindervale.Engine.Objects;
using Tindervale.Engine.Services;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Services.Audio;
using static Tindervale.Client.UI.Widgets.Blocks;
using static Tindervale.Engine.UI.Elements;

namespace Tindervale.Client.Tests.UI.Windows;

/// <summary>
/// A scene with its window machinery and some windows that write down what happens to them: the sections Camp and Shop, the
/// popups Quests and Offer, and the overlay Hint.
/// </summary>
public sealed class WindowStage : IDisposable
{
    private readonly InterfaceStage _stage;

    public WindowStage()
    {
        _stage = new InterfaceStage(services =>
        {
            services.RegisterInstance(Diary);
            services.RegisterInstance<IAudioService>(new RecordedAudio(sound => Diary.Add($"sound {sound}")));
        });
        Registry = Read("""
            [
                { "id": "Camp", "type": "MetaSection", "prefab": "Camp",
                  "audioPolicy": { "openSound": "UX_OpenScreen", "successfulSectionTransitionSound": "UX_CommonBtn", "closeSound": "UX_BuyBtn" } },
                { "id": "Shop", "type": "MetaSection", "prefab": "Shop", "lifetime": "DestroyOnClose",
                  "audioPolicy": { "openSound": "UX_OpenScreen", "successfulSectionTransitionSound": "UX_CommonBtn" } },
                { "id": "Quests", "prefab": "Quests",
                  "audioPolicy": { "openSound": "UX_PopUp_OpenPopUp", "closeSound": "UX_PopUp_ClosePopUp" } },
                { "id": "Offer", "prefab": "Offer" },
                { "id": "Hint", "type": "Overlay", "prefab": "Hint", "defaultLayer": "Overlay" },
                { "id": "Lost", "prefab": "Lost", "defaultLayer": "Header" }
            ]
            """);
        _stage.Canvas.Holds(Layers(out var roots));
        roots.headerRoot = null;
        Runtime = new WindowRuntimeHost(Registry, roots, _stage.Scope, _stage.Scope.Resolve<IAudioService>());
        Service.WindowOpened += (_, e) => Diary.Add($"{e.Instance.Config.Id} announced by {e.OpenSource}");
        Service.WindowClosed += (_, e) => Diary.Add($"{e.Instance.Config.Id} gone by {e.CloseReason}");
    }

    public HeadlessHost Host => _stage.Host;

    public Diary Diary { get; } = new();

    public ScreenRegistry Registry { get; }

    public WindowRuntimeHost Runtime { get; }

    public ScreenService Service => Runtime.ScreenService;

    /// <summary>Fills a registry as a content file would.</summary>
    public static ScreenRegistry Read(string windows)
    {
        Templates.Register(Window<Camp>("Camp"));
        Templates.Register(Window<Shop>("Shop"));
        Templates.Register(Window<Quests>("Quests"));
        Templates.Register(Window<Offer>("Offer"));
        Templates.Register(Window<Hint>("Hint"));
        Templates.Register(Window<Lost>("Lost"));
        var registry = new ScreenRegistry { Name = "menu" };
        ContentJson.Fill(registry, $$"""{ "windows": {{windows}} }""", "windows.json");
        return registry;
    }

    public void Dispose() => _stage.Dispose();

    private static Template<T> Window<T>(string name) where T : ProbeWindow, new() =>
        new(name, () => Element(name).With<T>().With<ProbeBinding>().Object);
}

/// <summary>What happened, in order.</summary>
public sealed class Diary
{
    private readonly List<string> _lines = [];

    /// <summary>Makes the step of that name fail.</summary>
    public string? Fault { get; set; }

    /// <summary>Seconds that the windows take to open and to close.</summary>
    public float Pace { get; set; }

    public void Add(string line)
    {
        _lines.Add(line);
        if (line == Fault) throw new InvalidOperationException($"{line} failed");
    }

    /// <summary>Returns the entries since the last call.</summary>
    public string[] Take()
    {
        var lines = _lines.ToArray();
        _lines.Clear();
        return lines;
    }
}

public sealed record Words(string Text) : IWindowArgs;
