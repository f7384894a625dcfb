/*
 * Runs a whole battle on a headless host, joining loaded content, a started battle and the
 * presenters that draw it. The constructor registers templates, loads the content, builds the
 * scene roots and then creates the presenters, most of which share the same settings, roots and
 * pool. A test calls Spawn to put an enemy on the road, adds shots through Shots or effects
 * through Spawned, and calls Step to move everything on. Dispose takes the presenters down before
 * the pool and the host they stand on.
 */
using System.Numerics;
using Autofac;
using Tindervale.Client.Core.Pooling;
using Tindervale.Client.Presentation;
using Tindervale.Client.Presentation.Backpack;
using Tindervale.Client.Presentation.Backpack.Grid;
using Tindervale.Client.Presentation.Backpack.Items;
using Tindervale.Client.Presentation.Effects;
using Tindervale.Client.Presentation.Enemies;
using Tindervale.Client.Presentation.Field;
using Tindervale.Client.Presentation.Projectiles;
using Tindervale.Client.Presentation.Tooltips;
using Tindervale.Engine.Audio;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Hosting;
using Tindervale.Engine.Objects;
using Tindervale.Engine.Services;
using Tindervale.Gameplay.Battle;
using Tindervale.Gameplay.Battle.Backpack;
using Tindervale.Gameplay.Battle.Enemies;
using Tindervale.Gameplay.Combat.Effects;
using Tindervale.Gameplay.Combat.Projectiles;
using Tindervale.Gameplay.Content;
using Tindervale.Gameplay.Core;
using Tindervale.Gameplay.Core.Levels;
using Tindervale.Gameplay.Save.Player;
using Tindervale.Gameplay.Services.Ads;
using Tindervale.Gameplay.Services.Audio;

namespace Tindervale.Client.Tests.Presentation.Field;

/// <summary>
/// A battle field with the game's own content, on which the test says who walks, shoots and falls. Each step moves battle,
/// projectiles and views by a frame.
/// </summary>
internal sealed class BattleFieldScene : IDisposable
{
    private readonly ThemeSceneVisualsPresenter _theme;
    /// <summary>
    /// The constructor builds this as a 7 by 5 grid, and FillBackpack lays its fighters on it, so
    /// their origins must stay within those bounds.
    /// </summary>
    private readonly BackpackGridView _backpack;

    public BattleFieldScene(string layout = "yard", string theme = "meadow")
    {
        Host = new HeadlessHost(new EmptyGame());

        // Its switches are read from the host's own folder.
        Debug = new BattleDebugSettings();
        // The catalog is asked for through a lambda because Content is still null here; it is set
        // only after both Register calls.
        BackpackTemplates.Register(() => Content?.WeaponVisualCatalog);
        BattleFieldTemplates.Register();
        // Loading comes after the templates are registered, since names in the content are
        // resolved while it loads. A template registered later would already have been replaced by
        // an empty one.
        Content = LoadContent();
        var eye = new SceneObject("Camera");
        eye.Add<Camera>();
        Scenes.Active.Add(eye);
        Settings.roots = GameplaySceneRoots.Build(Scenes.Active);
        Settings.visuals.weaponVisualCatalog = Content.WeaponVisualCatalog;
        Settings.visuals.enemyVisualCatalog = Content.EnemyVisualCatalog;
        BattleFieldTemplates.Fill(Settings);

        var roots = Settings.roots;
        // Single throws when the id is missing or appears twice, so a misspelt layout fails here
        // and not later in the battle.
        Layout = Content.LayoutDatabase.layouts.Single(l => l.fieldLayoutId == layout);
        Battle = FieldStage.StartBattle(Layout, [.. Content.UnitDatabase.units.Select(u => u.definition)], Debug);
        Pool = new GameplayVisualPool("Pool");
        _theme = new ThemeSceneVisualsPresenter(roots);
        Content.VisualThemeCatalog.TryGetTheme(theme, out var look);
        _theme.SetActiveTheme(look);
        BackpackTemplates.Fill(Settings.backpack);
        _backpack = new BackpackGridView(Settings.backpack.grid, roots);
        _backpack.SetActiveTheme(look);
        _backpack.Build(new GridSize(7, 5));
        Enemies = new EnemyFieldPresenter(Settings.enemyField, roots, Settings.visuals, Pool, Debug);
        Enemies.Initialize(Battle, Layout, look);
        // Property initializers run before the constructor body, so Sounds already exists and
        // receives the recorded sounds in the order they come.
        Audio = new RecordedAudio(sound => Sounds.Add(sound));
        Projectiles = new ProjectilePresenter(Settings.projectiles, roots, Settings.visuals, Pool, Audio);
        Projectiles.Initialize(Shots);
        WorldEffects = new SpawnedWorldEffectPresenter(roots, Settings.visuals, Pool);
        // KeptClear is taken from Enemies, which must therefore be created before the damage
        // numbers.
        Numbers = new DamageTooltipPresenter(
            Settings.damageTooltips, roots.damageTooltipsRoot!, roots.criticalDamageTooltipsRoot, Pool) { KeptClear = Enemies.KeptClear };
        // The container holds just the two services registered here. The audio one is the same
        // recorder that the projectiles use, so sounds played through it also land in Sounds.
        var services = new ContainerBuilder();
        services.RegisterInstance<IAudioService>(Audio);
        services.RegisterInstance(new RewardedAdsService(Debug, new ProjectSaveState(), null, null, null, null));
        BaseHp = new BackpackHpBarPresenter(Settings.backpackHpBar, roots, Settings.enemyField, services.Build());
        BaseHp.Initialize(Battle, Layout);
    }

    public HeadlessHost Host { get; }

    public GameContent Content { get; }

    public GameplayPresentationSettings Settings { get; } = new();

    /// <summary>
    /// One instance is shared by the battle, the enemy presenter and the ads service, so a switch
    /// that a test changes reaches all three.
    /// </summary>
    public BattleDebugSettings Debug { get; }

    public FieldLayoutConfigData Layout { get; }

    public BattleController Battle { get; }

    public GameplayVisualPool Pool { get; }

    public EnemyFieldPresenter Enemies { get; }

    public ProjectileService Shots { get; } = new(null);

    public ProjectilePresenter Projectiles { get; }

    public SpawnedWorldEffectPresenter WorldEffects { get; }

    /// <summary>
    /// The test owns this list: nothing in this class adds or removes entries, and Step hands the
    /// whole list to the presenter on each frame.
    /// </summary>
    public List<SpawnedWorldEffectRuntime> Spawned { get; } = [];

    public DamageTooltipPresenter Numbers { get; }

    public BackpackHpBarPresenter BaseHp { get; }

    public RecordedAudio Audio { get; }

    public List<ESound> Sounds { get; } = [];

    /// <summary>Puts an enemy at a share of the road.</summary>
    public EnemyRuntime Spawn(string unitId, float place)
    {
        // The place must be set before the spawn that reads it, and it stays set afterwards. The
        // new enemy is then taken from the end of AliveEnemies, which relies on spawns being
        // appended.
        Debug.DebugSpawnPosition = place;
        Battle.DebugSpawnBoss(unitId);
        return Battle.RunState.AliveEnemies[^1];
    }

    /// <summary>Packs fighters as a player would after some waves.</summary>
    public BackpackPlacedItemsPresenter FillBackpack()
    {
        var fighters = new BackpackPlacedItemsPresenter(_backpack, Settings.backpack.placedItems, Settings.roots, Settings.visuals);
        Content.WeaponDatabase.TryGetDatabase(out var weapons, out _);
        (string Id, int Tier, int X, int Y)[] places =
        [
            ("Sniper", 1, 0, 0), ("GreenSnake", 1, 1, 0), ("Firefighter", 1, 5, 0), ("TheBoy", 1, 1, 1), ("TheBoy", 2, 2, 1), ("TheBoy", 1, 4, 1),
            ("Marine", 3, 1, 3), ("Iceman", 1, 3, 2), ("TheBoy", 4, 3, 4), ("Marine", 4, 4, 3), ("TheBoy", 3, 0, 3), ("Chemist", 2, 4, 2), ("Molotov", 2, 1, 2),
        ];
        // Each item's id joins weapon and cell, such as "TheBoy-1-1" and "TheBoy-2-1", so the
        // repeated weapons stay distinct as long as no two rows share a cell.
        fighters.Render([.. places.Select(p => new BackpackPlacementData
        {
            item = weapons.FindWeaponDefinition(p.Id)!.CreateBackpackItem(p.Tier, $"{p.Id}-{p.X}-{p.Y}"), origin = new GridCoord(p.X, p.Y),
        })]);
        return fighters;
    }

    /// <summary>
    /// Throws instead of returning a default position, which a test could mistake for an enemy at
    /// the world's origin.
    /// </summary>
    public Vector3 ViewPlace(EnemyRuntime enemy) =>
        Enemies.TryGetEnemyWorldPosition(enemy, out var place) ? place : throw new InvalidOperationException("The enemy is nowhere.");

    public void Step(int frames = 1, float delta = HeadlessHost.UsualFrame)
    {
        for (var i = 0; i < frames; i++)
        {
            // The battle moves first, so the shots look up their targets among the enemies alive
            // in this frame. Projectiles.Tick takes no delta and works from the host's frame time,
            // so it follows Host.Step.
            Battle.Tick(delta);
            Shots.Tick(delta, Target);
            Enemies.Tick(delta);
            WorldEffects.Render(Spawned);
            Host.Step(1, delta);
            Projectiles.Tick();
            Pool.Tick(delta);
        }
    }

    public void Dispose()
    {
        // The presenters that draw from the pool are released while it still exists, and the host
        // goes last.
        Projectiles.Dispose();
        Enemies.Dispose();
        WorldEffects.Clear();
        BaseHp.Dispose();
        Pool.Dispose();
        Host.Dispose();
    }

    private static GameContent LoadContent()
    {
        // What others show beside the battle field is not needed here.
        ContentJson.RegisterReference<Template>(name => Templates.Find(name) ?? new Template<SceneObject>(name, () => new SceneObject()));
        ContentJson.RegisterReference(SpriteStore.Find);
        ContentJson.RegisterReference(AudioClip.Find);
        ContentJson.RegisterReference(AudioBus.Find);
        return GameContent.Load();
    }

    /// <summary>
    /// An enemy that has left AliveEnemies gives null here, which is passed on; the presenter's
    /// answer tells the shot whether there is a place to aim at.
    /// </summary>
    private bool Target(string enemyRuntimeId, out Vector3 position) =>
        Enemies.TryGetEnemyShootWorldPosition(Battle.RunState.AliveEnemies.Find(e => e.RuntimeId == enemyRuntimeId), out position);
}
