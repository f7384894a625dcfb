/*
 * Checks how windows over a run block its input, stop its time and share one shade. The
 * constructor registers templates for the small window classes declared at the end, lists them in
 * a registry and builds the shell on an InterfaceStage. A window opened by the screen service is
 * noticed by the policy observer, which works through the bridge; the tests read the outcome from
 * GameplayModalBlocker and Time.Scale. One test uses a full RunStage instead.
 */
using Autofac;
using Tindervale.Client.Run.Shell;
using Tindervale.Client.Tests.UI.Widgets;
using Tindervale.Client.UI.Settings;
using Tindervale.Client.UI.Windows;
using Tindervale.Engine.Core;
using Tindervale.Engine.Objects;
using Tindervale.Engine.Services;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Core.Timing;
using Tindervale.Gameplay.Save.Player;
using Tindervale.Gameplay.Services.Analytics;
using Xunit;
using static Tindervale.Engine.UI.Elements;

namespace Tindervale.Client.Tests.Run.Shell;

public sealed class GameplayUiShellTests : IDisposable
{
    private readonly InterfaceStage _stage = new(static services =>
    {
        var state = new ProjectSaveState();
        services.RegisterType<AnalyticsService>();
        services.RegisterInstance(new TimeManager(state, new DateTimeService(state, static () => { })));
        // Single instances, so that the blocker the tests read is the same one that the bridge
        // changes.
        services.RegisterType<GameplayModalBlocker>().SingleInstance();
        services.RegisterType<GameplayWindowPolicyBridge>().SingleInstance();
    });

    private readonly GameplayUiShell _shell;
    private readonly GameplayWindowPolicyObserver _observer;
    private readonly GameplayModalBlocker _blocker;

    public GameplayUiShellTests()
    {
        Templates.Register(Page<Perks>());
        Templates.Register(Page<Pause>());
        Templates.Register(Page<Languages>());
        Templates.Register(Page<Merge>(LocalDimmerUse.Alone));
        Templates.Register(Page<Gift>(LocalDimmerUse.Replaced));
        Templates.Register(Page<Hint>());
        var registry = new ScreenRegistry { Name = "run" };
        // The ids equal the class names that Page gives its templates. Only Pause is set to close
        // by a click on the shade, and only Hint is not modal.
        ContentJson.Fill(registry, """
            { "windows": [
                { "id": "Perks", "prefab": "Perks" }, { "id": "Pause", "prefab": "Pause", "dimmerClickClose": true },
                { "id": "Languages", "prefab": "Languages" }, { "id": "Merge", "prefab": "Merge" }, { "id": "Gift", "prefab": "Gift" },
                { "id": "Hint", "prefab": "Hint", "modal": false }
            ] }
            """, "windows.json");
        _shell = _stage.Show(new Template<GameplayUiShell>("Shell", () => GameplayUiShell.Build(registry).Object));
        _shell.InitializeRuntime(_stage.Scope);
        _observer = new GameplayWindowPolicyObserver(_shell.ScreenService!, _stage.Scope.Resolve<GameplayWindowPolicyBridge>());
        _blocker = _stage.Scope.Resolve<GameplayModalBlocker>();
    }

    private bool IsShadeShown => _shell.dimmerController!.root!.ActiveSelf;

    /// <summary>
    /// Lists the children from the lowest to the topmost, hidden ones included. The shade appears
    /// here as Dimmer while it lies among the popups.
    /// </summary>
    private IEnumerable<string> Popups
    {
        get
        {
            var parent = _shell.layerRoots.popupRoot!;
            return Enumerable.Range(0, parent.ChildCount).Select(i => parent.ChildAt(i).Name);
        }
    }

    public void Dispose() => _stage.Dispose();

    [Fact]
    public void Windows_keep_the_player_from_the_run()
    {
        var changes = 0;
        _observer.PolicyChanged += () => changes++;
        Open<Perks>();
        // Perks sets no policy of its own and so gets the interface's default, which blocks input
        // but lets time run.
        Assert.Equal((true, 1f, 1), (_blocker.IsVisible(GameplayModalType.PerkChoice), Time.Scale, changes));
        Open<Hint>();
        Close("Perks");
        Assert.Equal((false, 2), (_blocker.IsBlockingBackpackInput, changes));

        // The game stands still until the last of them is gone.
        Open<Pause>();
        Open<Languages>();
        Close("Pause");
        Assert.Equal((true, 0f), (_blocker.IsBlockingBackpackInput, Time.Scale));
        Close("Languages");
        Assert.Equal((false, 1f), (_blocker.IsBlockingBackpackInput, Time.Scale));

        changes = 0;
        Open<Pause>();
        _observer.ClearPolicies();
        // Opening Pause is the first change and clearing the second. Closing it afterwards finds
        // its hold already gone, and clearing with nothing held is no change, so the count stays
        // 2.
        Assert.Equal((false, 1f, 2), (_blocker.IsBlockingBackpackInput, Time.Scale, changes));
        Close("Pause");
        _observer.ClearPolicies();
        Assert.Equal(2, changes);
    }

    [Fact]
    public void Of_two_windows_of_one_kind_the_last_sets_the_run_free()
    {
        var bridge = _stage.Scope.Resolve<GameplayWindowPolicyBridge>();
        var first = bridge.Acquire(GameplayModalType.Result, GameplayWindowPolicy.BlockingAndPaused);
        var second = bridge.Acquire(GameplayModalType.Result, GameplayWindowPolicy.BlockingAndPaused);
        first.Dispose();
        // A hold lets go only once. If the second call counted, it would free the hold of the
        // other window, and the run would go on too early.
        first.Dispose();
        Assert.Equal((true, 0f), (_blocker.IsBlockingBackpackInput, Time.Scale));
        second.Dispose();
        Assert.Equal((false, 1f), (_blocker.IsBlockingBackpackInput, Time.Scale));
    }

    [Fact]
    public void The_shade_follows_the_top_popup()
    {
        Open<Perks>();
        Assert.Equal(["Dimmer", "Perks"], Popups);
        Open<Pause>();
        Assert.Equal(["Perks", "Dimmer", "Pause"], Popups);
        Open<Hint>();
        _stage.Host.Step(60);
        // Hint is not modal, so the shade is hidden and has left the popup root; it comes back
        // when Hint closes.
        Assert.Equal((false, "Perks Pause Hint"), (IsShadeShown, string.Join(' ', Popups)));
        Close("Hint");
        Assert.True(IsShadeShown);
        ClickShade();
        Assert.Equal(["Perks"], _shell.ScreenService!.PopupStack.Select(popup => popup.Config.Id));
        // Perks does not allow closing by the shade. The click before this one took Pause away,
        // and this one changes nothing.
        ClickShade();
        Assert.Single(_shell.ScreenService.PopupStack);
        // A window is reported when it opens; Perks coming back to the top adds no entry.
        Assert.Equal(["Perks", "Pause", "Hint"], _stage.Host.Tracked.Select(e => e["screen"]));
    }

    [Fact]
    public void Popups_may_bring_a_shade_of_their_own()
    {
        var merge = Open<Merge>();
        Assert.Equal((false, true), (IsShadeShown, merge.Object.Child("OwnShade")!.ActiveSelf));

        // The shell's shade stands in for it, also when it is clicked.
        var gift = Open<Gift>();
        Assert.Equal((true, false), (IsShadeShown, gift.Object.Child("OwnShade")!.ActiveSelf));
        ClickShade();
        // The click on the shell's shade is passed on to the button of Gift's own one, which
        // counts it. It closes nothing, so both popups stay on the stack.
        Assert.Equal((1, 2), (gift.Clicks, _shell.ScreenService!.PopupStack.Count));
    }

    /// <summary>In the game's own scene, where parts of the shell are asked for before the shell itself.</summary>
    [Fact]
    public void The_settings_stop_a_run()
    {
        using var run = new RunStage();
        var windows = run.Game.Resolve<ScreenService>();
        using var observer = run.Game.Resolve<GameplayWindowPolicyObserver>();
        run.Game.Await(windows.OpenAsync<GameSettingsView>());
        Assert.Equal(0f, Time.Scale);
        // Lets the window finish opening before its picture is taken and its button clicked.
        run.Game.Step(30);
        run.Game.SavePng("run-settings.png");
        run.Game.Click("CloseButton");
        run.Game.Step(30);
        Assert.Equal(1f, Time.Scale);
    }

    /// <summary>
    /// The class name serves as template name, element name and window id alike, so a new window
    /// class needs an entry of the same name in the registry. Without ownShade the window gets no
    /// WindowLocalDimmer at all.
    /// </summary>
    private static Template<T> Page<T>(LocalDimmerUse? ownShade = null) where T : BaseWindow, new() => new(typeof(T).Name, () =>
    {
        var window = Element(typeof(T).Name).Fill().With(out T view);
        if (ownShade is not { } use) return window.Object;
        return window.Holds(Element("OwnShade").Fill().With(out Button button).With<WindowLocalDimmer>(dimmer =>
        {
            (dimmer.use, dimmer.legacyClickButton) = (use, button);
            if (view is Gift gift) button.Clicked += () => gift.Clicks++;
        })).Object;
    });

    private T Open<T>() where T : BaseWindow
    {
        _stage.Host.Await(_shell.ScreenService!.OpenAsync<T>());
        return _shell.ScreenService.TryGetWindow<T>(out var window) ? window : null!;
    }

    private void Close(string id) => Assert.True(_stage.Host.Await(_shell.ScreenService!.CloseAsync(id)));

    private void ClickShade()
    {
        // The wait lets popup and shade come to rest before the click, and the two steps after it
        // let the click take effect.
        _stage.Host.Step(40);
        _stage.Host.Click("Shade");
        _stage.Host.Step(2);
    }

    private sealed class Perks : BaseWindow, IGameplayModalWindow
    {
        public GameplayModalType ModalType => GameplayModalType.PerkChoice;
    }

    private sealed class Pause : BaseWindow, IGameplayModalWindow
    {
        public GameplayModalType ModalType => GameplayModalType.GameSettings;

        public GameplayWindowPolicy Policy => GameplayWindowPolicy.BlockingAndPaused;
    }

    private sealed class Languages : BaseWindow, IGameplayModalWindow
    {
        public GameplayModalType ModalType => GameplayModalType.Language;

        public GameplayWindowPolicy Policy => GameplayWindowPolicy.BlockingAndPaused;
    }

    private sealed class Merge : BaseWindow;

    private sealed class Gift : BaseWindow
    {
        public int Clicks { get; set; }
    }

    private sealed class Hint : BaseWindow;
}
