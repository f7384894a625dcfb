/*
 * Gives interface tests a running host, a canvas and a container with the services that views
 * resolve. The constructor builds the scene and the container, then Show creates a template on the
 * canvas, and Open does the same for a window and plays its opening to the end. The stage is
 * itself the IRewardVisuals in the container, so rewards get a simple look without a catalog.
 * Sounds collects what the views play, and Project is the save state shared by the services. A
 * test has to dispose the stage when it is done.
 */
using System.Diagnostics.CodeAnalysis;
using Autofac;
using Tindervale.Client.UI.Rewards;
using Tindervale.Client.UI.Windows;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Hosting;
using Tindervale.Engine.Objects;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Battle;
using Tindervale.Gameplay.Core.Timing;
using Tindervale.Gameplay.Core.Visuals;
using Tindervale.Gameplay.Core.Weapons;
using Tindervale.Gameplay.Meta.Rewards;
using Tindervale.Gameplay.Meta.UserMeta;
using Tindervale.Gameplay.Progression.Perks;
using Tindervale.Gameplay.Save;
using Tindervale.Gameplay.Save.Player;
using Tindervale.Gameplay.Services.Ads;
using Tindervale.Gameplay.Services.Audio;
using static Tindervale.Client.UI.Widgets.Blocks;
using static Tindervale.Engine.UI.Elements;

namespace Tindervale.Client.Tests.UI.Widgets;

/// <summary>A canvas over the menu's background, with the services that views ask for.</summary>
public sealed class InterfaceStage : IDisposable, IRewardVisuals
{
    private static readonly Template s_rewardItem = new Template<RewardItemView>("RewardItem", () => RewardItem().Object);

    private readonly IContainer _scope;

    public InterfaceStage(Action<ContainerBuilder>? configure = null)
    {
        Host = new HeadlessHost(new EmptyGame());
        var eye = new SceneObject("Camera");
        eye.Add<Camera>();
        Scenes.Active.Add(eye);
        // The night layer comes after the background and so lies over it. Whatever Show adds comes
        // after both.
        Canvas = Element("Canvas").With<Canvas>().Holds(
            Element("Background").Fill().With<Image>(image => image.Sprite = SpriteStore.Find("themes/meadow/menu")),
            Element("Night").Fill().With<Image>(image => image.Color = Color.FromHex("#1A1026B4")));
        Scenes.Active.Add(Canvas.Object);

        var services = new ContainerBuilder();
        // Sounds and Project have initializers, which run before the constructor's body, so they
        // can be used here.
        services.RegisterInstance<IAudioService>(new RecordedAudio(Sounds.Add));
        // The container would otherwise dispose this instance along with itself, and Dispose would
        // be called again from within Dispose.
        services.RegisterInstance<IRewardVisuals>(this).ExternallyOwned();
        services.RegisterInstance(new RewardedAdsService(new BattleDebugSettings(), Project, null, null, null, null));
        services.RegisterInstance(Project);
        var saves = new SaveService(
            new SaveRepository(new PlayerMetaSaveData(), Project), new FileSaveStorage(), new JsonSaveSerializer(),
            new SaveMigrationService(new WeaponDatabaseSO()), new LegacyPreferenceSaveMigration(), new SaveValidator(), new DefaultSaveFactory(),
            new UserMetaService(new DateTimeService(Project, static () => { }), "1.0"));
        // A constructor cannot await, so it blocks here until the saves are initialized, before a
        // view can ask for them.
        saves.InitializeAsync().GetAwaiter().GetResult();
        services.RegisterInstance(saves);
        services.RegisterInstance(new PerkDatabaseSO
        {
            icons = [new PerkIconEntryData { perkKind = "GrantGoldOnce", sprite = SpriteStore.Find("icons/perk-GrantGoldOnce") }],
        });
        // Only Iceman has an entry; a test that needs another weapon has to register a catalog of
        // its own through configure.
        services.RegisterInstance(new WeaponVisualCatalog
        {
            entries =
            [
                new WeaponVisualConfig
                {
                    weaponId = "Iceman", damageType = WeaponDamageType.Frost, popupIconSprite = SpriteStore.Find("fighters/Iceman-1"),
                },
            ],
        });
        // Runs after the registrations above because Autofac resolves the last one made for a
        // service, which lets a test replace a default.
        configure?.Invoke(services);
        _scope = services.Build();
    }

    public HeadlessHost Host { get; }

    public RectTransform Canvas { get; }

    public ILifetimeScope Scope => _scope;

    public List<ESound> Sounds { get; } = [];

    public ProjectSaveState Project { get; } = new();

    /// <summary>Puts something on the canvas.</summary>
    public T Show<T>(Template<T> template) where T : class => Templates.Create(template, Canvas, _scope);

    /// <summary>
    /// The template hands out the element that was already built instead of making a new one, so it
    /// is meant to be shown once.
    /// </summary>
    public void Show(RectTransform element) => Show(new Template<SceneObject>(element.Name, () => element.Object));

    /// <summary>Shows a window as it stands when it has opened.</summary>
    public T Open<T>(Template<T> template, IWindowArgs? args = null) where T : BaseWindow
    {
        var window = Show(template);
        window.ApplyArgs(args);
        // The task is not awaited, since it moves on only when the host is stepped; the 30 steps
        // below play the opening. The window must carry a TweenWindowAnimationAdapter.
        _ = window.Object.Get<TweenWindowAnimationAdapter>()!.PlayOpenAsync(null!, default);
        Host.Step(30);
        return window;
    }

    /// <summary>
    /// Kind and id do not matter here: any reward gets the same item.
    /// </summary>
    public bool TryGetPrefab(Reward reward, [NotNullWhen(true)] out Template? prefab)
    {
        prefab = s_rewardItem;
        return true;
    }

    /// <summary>
    /// Only the id counts, not the kind, so a weapon called "energy" gets "icons/currency-energy".
    /// Tests therefore give weapons the ids of currencies.
    /// </summary>
    public Sprite? GetSpriteOrNull(Reward reward) => SpriteStore.Find("icons/currency-" + reward.Id);

    public void Dispose()
    {
        // The host goes first, so the services outlive it.
        Host.Dispose();
        _scope.Dispose();
    }
}
