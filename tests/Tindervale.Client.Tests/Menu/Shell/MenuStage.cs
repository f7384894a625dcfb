using System.Diagnostics.CodeAnalysis;
using System.Numerics;
using Autofac;
using Tindervale.Client.Bootstrap;
using Tindervale.Client.Core;
using Tindervale.Client.Menu.Shell;
using Tindervale.Client.UI.RewardFlights;
using Tindervale.Client.UI.TutorialOverlay;
using Tindervale.Client.UI.Windows;
using Tindervale.Engine.Core;
using Tindervale.Engine.Hosting;
using Tindervale.Engine.Objects;
using Tindervale.Engine.Platform;
using Tindervale.Engine.Services;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Save.Player;
using static Tindervale.Client.UI.Widgets.Blocks;
using static Tindervale.Engine.UI.Elements;

namespace Tindervale.Client.Tests.Menu.Shell;

/// <summary>The real menu with stand-ins for its sections, and with two popups of which one lies above the header.</summary>
internal sealed class MenuStage : IDisposable
{
    private const string WindowConfigs = """
        { "windows": [
            { "id": "Shop", "type": "MetaSection", "prefab": "Shop", "defaultLayer": "Section", "lifetime": "DestroyOnClose",
              "headerPolicy": { "Title": "Common/SHOP", "VisibleCurrencyIds": ["soft", "hard"] },
              "footerPolicy": { "ActiveTabId": "Shop" }, "navigationPolicy": { "TabIndex": 2 },
              "backgroundPolicy": { "Mode": "SetSkin", "SkinId": "shop" } },
            { "id": "Collection", "type": "MetaSection", "prefab": "Squad", "defaultLayer": "Section",
              "headerPolicy": { "Title": "Common/SQUAD", "VisibleCurrencyIds": ["squad_tokens"] },
              "footerPolicy": { "ActiveTabId": "Collection" }, "navigationPolicy": { "TabIndex": 1 },
              "backgroundPolicy": { "Mode": "SetSkin", "SkinId": "squad" } },
            { "id": "MainMenu", "type": "MetaSection", "prefab": "Camp", "defaultLayer": "Section",
              "headerPolicy": { "VisibleCurrencyIds": ["energy", "soft", "hard", "ads_ticket"] },
              "footerPolicy": { "ActiveTabId": "MainMenu" }, "navigationPolicy": { "TabIndex": 0 },
              "backgroundPolicy": { "Mode": "SetSkin", "SkinId": "camp" } },
            { "id": "Quests", "prefab": "Quests", "animationType": "Tween", "dimmerClickClose": true, "userActionInputBlockDurationSeconds": 0.3,
              "headerPolicyMode": "Inherit", "footerPolicyMode": "Inherit", "backgroundPolicyMode": "Inherit" },
            { "id": "Offer", "prefab": "Offer", "animationType": "Tween",
              "headerPolicy": { "RenderAboveDimmer": true, "BackButtonVisible": true, "VisibleCurrencyIds": ["hard"] },
              "footerPolicyMode": "Inherit", "backgroundPolicyMode": "Inherit" },
            { "id": "Weapon", "prefab": "WeaponPage", "animationType": "Tween" },
            { "id": "RateUs", "prefab": "RatingPage", "animationType": "Tween" },
            { "id": "RunProgressPopup", "prefab": "ResumePage", "animationType": "Tween" },
            { "id": "EnergyRefill", "prefab": "RefillPage", "animationType": "Tween" }
        ] }
        """;

    /// <param name="prepare">Changes the player's state before the menu opens.</param>
    /// <param name="services">Registers more services for the menu.</param>
    /// <param name="hasRealWindows">Has the game's windows take the place of their stand-ins, as far as there are any.</param>
    public MenuStage(
        Action<ProjectSaveState, PlayerMetaSaveData>? prepare = null, Action<ContainerBuilder>? services = null, bool hasRealWindows = false)
    {
        Game = new HeadlessHost(new MenuGame(prepare, services, hasRealWindows));
        Game.RunUntil(() => Scenes.Active.Name == SceneNames.Menu && Shell.ScreenService?.IsBusy == false, 2);
        Game.Step(2);
    }

    public HeadlessHost Game { get; }

    public MenuShell Shell => Game.Resolve<MenuShell>();

    public MetaRouter Router => Game.Resolve<MetaRouter>();

    public WalletStateData Wallet => Game.Resolve<PlayerMetaSaveData>().Wallet;

    /// <summary>The configurations, which tests may change.</summary>
    public IReadOnlyDictionary<string, WindowConfig> Windows => Shell.screenRegistry!.Windows.ToDictionary(config => config!.Id!, config => config!);

    public bool IsFooterUsable => Shell.footerController!.tabs[0].button!.Interactable;

    public IEnumerable<string> LayerNames => NamesBelow(Shell.layerRoots.popupRoot!.Parent!);

    public IEnumerable<string> PopupNames => NamesBelow(Shell.layerRoots.popupRoot!);

    /// <summary>The elements whose clicks were reported, in their order.</summary>
    public IEnumerable<string> Clicks => Game.Tracked.Where(e => e.Name == "click").Select(e => e["element"]).OfType<string>();

    public IEnumerable<string> DeltaTexts => DeltaTextViews().Select(text => text.valueText!.Text);

    /// <summary>Opens a window and returns the handle of that opening.</summary>
    public WindowHandle Open<TWindow>() where TWindow : BaseWindow => Game.Await(Shell.OpenAsync<TWindow>());

    /// <summary>What the header shows of a currency.</summary>
    public string Counter(string currencyId) => Shell.headerController!.currencyViews.Find(view => view.id == currencyId)!.view!.amountText!.Text;

    /// <summary>Clicks where no popup lies.</summary>
    public void ClickBeside()
    {
        Game.Press(new Vector2(700f, 600f));
        Game.Release();
        Game.Step(20);
    }

    public void Dispose() => Game.Dispose();

    private static IEnumerable<string> NamesBelow(Transform parent) => Enumerable.Range(0, parent.ChildCount).Select(i => parent.ChildAt(i).Name);

    private List<RewardDeltaTextView> DeltaTextViews()
    {
        var texts = new List<RewardDeltaTextView>();
        Shell.Object.FindAll(texts);
        return texts;
    }

    private static ScreenRegistry Register(bool hasRealWindows)
    {
        foreach (var template in (Template[])
            [Section<Camp>("Camp", "themes/meadow/chapter"), Section<Squad>("Squad", "menu/tent"), Section<Shop>("Shop", "menu/chest-wood"),
             Window<Quests>("Quests"), Window<Offer>("Offer"), Window<WeaponPage>("WeaponPage"),
             Window<RatingPage>("RatingPage"), Window<ResumePage>("ResumePage"), Window<RefillPage>("RefillPage")])
            Templates.Register(template);
        var registry = new ScreenRegistry { Name = "menu" };
        ContentJson.Fill(registry, WindowConfigs, "windows.json");
        if (!hasRealWindows) return registry;
        var real = ScreenRegistry.LoadMenu().windows;
        registry.windows.RemoveAll(standIn => real.Exists(window => window!.Id == standIn!.Id));
        registry.windows.AddRange(real);
        registry.RebuildLookup();
        return registry;
    }

    private static Template<T> Section<T>(string name, string picture) where T : BaseWindow, new() => new(name, () =>
        Element(name).Fill().With<T>().Holds(
            Icon(picture, 1300f).At(Alignment.Center, 1300f, 1300f, 0f, 190f),
            MainButton("Common/GO").At(Alignment.Center, 880f, 280f, 0f, -790f)).Object);

    private static Template<T> Window<T>(string name) where T : BaseWindow, new() => new(name, () =>
        Popup(name, out T _).Holds(Panel(Ribbon("Common/QUESTS"), PaperText("Common/AUTOGRIND_TEXT"), MainButton("Common/YES"))).Object);

    /// <summary>The whole game, but for the scenes that lead to the menu.</summary>
    private sealed class MenuGame(
        Action<ProjectSaveState, PlayerMetaSaveData>? prepare, Action<ContainerBuilder>? services, bool hasRealWindows) : IGame
    {
        private readonly TindervaleGame _game = new();

        public IPublisherBackend CreatePublisher() => _game.CreatePublisher();

        public void ResetStatics() => _game.ResetStatics();

        public void Load() => _game.Load();

        public ScopeComponent ProjectScope() => _game.ProjectScope();

        public void DefineScenes()
        {
            var registry = Register(hasRealWindows);
            var shell = new Template<MenuShell>("MenuShell", () => MenuShell.Build(registry).Object);
            Scenes.Define(SceneNames.Menu, scene => MenuScene.Build<StagedScope>(scene, shell, scope => scope.More = services));
            Scenes.Define(SceneNames.Gameplay, static _ => { });
            Scenes.Define(Scenes.BootName, scene =>
            {
                var boot = new SceneObject("Boot");
                boot.Add<MenuLoader>(loader => loader.Prepare = prepare);
                scene.Add(boot);
            });
        }

        public void Quitting() => _game.Quitting();
    }

    private sealed class StagedScope : MenuLifetimeScope
    {
        public Action<ContainerBuilder>? More { get; set; }

        protected override void Configure(ScopeBuilder builder)
        {
            base.Configure(builder);
            More?.Invoke(builder.Services);
        }
    }

    private sealed class MenuLoader : Component
    {
        [Inject] private readonly ProjectSaveState _state = null!;
        [Inject] private readonly PlayerMetaSaveData _player = null!;

        public Action<ProjectSaveState, PlayerMetaSaveData>? Prepare { get; set; }

        protected override void OnStart()
        {
            // They would lay their shade over what the tests press.
            _state.SetMetaTutorialStepCompleted("upgrade_pawn", "upgrade_click", true);
            _state.SetMetaTutorialStepCompleted("upgrade_talent", "talent_click", true);

            // An offer has just been shown, so that none comes up by itself.
            _state.Offers.LastAutoPopupUtcTicks = Clock.UtcNow.Ticks;
            Prepare?.Invoke(_state, _player);
            _ = new SceneTransitionService().EnsureSceneLoadedAndSetActiveAsync(SceneNames.Menu, LoadMode.Additive);
        }
    }
}

internal sealed class Camp : BaseWindow, IMainMenuView
{
    public bool TryGetRewardFlightSource([NotNullWhen(true)] out RectTransform? source)
    {
        source = Object.Child("Icon")?.Transform as RectTransform;
        return source is not null;
    }
}

internal sealed class Squad : BaseWindow;

internal sealed class Shop : BaseWindow;

internal sealed class Quests : BaseWindow;

internal sealed class Offer : BaseWindow;

internal sealed class RatingPage : BaseWindow;

internal sealed class ResumePage : BaseWindow;

internal sealed class RefillPage : BaseWindow;

internal sealed class WeaponPage : BaseWindow, IWeaponInfoView;

/// <summary>Records the calls to the tutorials.</summary>
internal sealed class TutorialNotes : IMenuTutorials
{
    public List<string> Lines { get; } = [];

    public HashSet<string> Completed { get; } = [];

    public bool IsActive => CurrentTutorialId.Length > 0;

    public string CurrentTutorialId { get; set; } = "";

    public string CurrentStepId { get; set; } = "";

    public void BindPresentation(MetaTutorialPresentationRoot? presentationRoot) => Lines.Add(presentationRoot is null ? "unbind" : "bind");

    public bool IsTutorialCompleted(string tutorialId) => Completed.Contains(tutorialId);

    public bool CompleteTutorial(string tutorialId)
    {
        Lines.Add("complete " + tutorialId);
        return true;
    }

    public bool CanStartTutorial(string tutorialId) => !IsActive && !IsTutorialCompleted(tutorialId);

    public Task<bool> TryStartTutorialAsync(string tutorialId, CancellationToken cancellationToken)
    {
        Lines.Add("start " + tutorialId);
        return Task.FromResult(true);
    }

    public void StopActiveTutorial() => Lines.Add("stop");
}

internal static class ServiceExtensions
{
    public static void Offer<T>(this ContainerBuilder services, T service) where T : class => services.RegisterInstance(service).ExternallyOwned();
}
