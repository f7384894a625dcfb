/*
 * Provides the small stage on which the presenter tests run: a headless host, a scene with a
 * camera and roots, a visual pool, and catalogs with hardly anything in them. The static factories
 * make templates out of bare objects, so a test can tell by name or component what was shown.
 * Layout and StartBattle need no stage and also serve the larger battle scene. Whoever creates a
 * stage must dispose it, after any presenter that uses its pool.
 */
using Tindervale.Client.Core;
using Tindervale.Client.Core.Pooling;
using Tindervale.Client.Presentation;
using Tindervale.Client.Presentation.Enemies;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Hosting;
using Tindervale.Engine.Motion;
using Tindervale.Engine.Objects;
using Tindervale.Gameplay.Battle;
using Tindervale.Gameplay.Core;
using Tindervale.Gameplay.Core.Levels;
using Tindervale.Gameplay.Core.Timing;
using Tindervale.Gameplay.Core.Units;
using Tindervale.Gameplay.Core.Visuals;
using Tindervale.Gameplay.Save.Player;

namespace Tindervale.Client.Tests.Presentation.Field;

/// <summary>An empty battle field with a pool and catalogs that a test fills.</summary>
public sealed class FieldStage : IDisposable
{
    public FieldStage()
    {
        Host = new HeadlessHost(new EmptyGame());

        // Its switches are read from the host's own folder.
        Debug = new BattleDebugSettings();
        var eye = new SceneObject("Camera");
        eye.Add<Camera>();
        Scenes.Active.Add(eye);
        Roots = GameplaySceneRoots.Build(Scenes.Active);
        Pool = new GameplayVisualPool("Pool");
        // Neither catalog has entries yet, only a default enemy; a test adds the looks it needs
        // before it spawns anything that uses them.
        Visuals.weaponVisualCatalog = new WeaponVisualCatalog();
        Visuals.enemyVisualCatalog = new EnemyVisualCatalog { defaultPrefab = Monster("default") };
        // The "base" prefix is what the road tests look for when no theme applies.
        Settings.road = Road("base");
    }

    public HeadlessHost Host { get; }

    public GameplaySceneRootsSettings Roots { get; }

    public GameplayVisualPool Pool { get; }

    public GameplayVisualCatalogSettings Visuals { get; } = new();

    public EnemyFieldPresentationSettings Settings { get; } = new();

    public BattleDebugSettings Debug { get; }

    /// <summary>A template whose instances hold nothing but the component.</summary>
    public static Template<T> Of<T>(string name, Action<T>? configure = null) where T : Component, new() => new(name, () =>
    {
        var root = new SceneObject();
        // The factory runs for each instance, so configure is applied to a fresh component every
        // time. It may be null, which leaves the component as constructed.
        root.Add(configure);
        return root;
    });

    /// <summary>
    /// The objects have no content, so the name is all that tells one instance from another in the
    /// tests.
    /// </summary>
    public static Template<SceneObject> Empty(string name) => new(name, () => new SceneObject());

    /// <summary>Tiles named after what they are.</summary>
    public static EnemyRoadPresentationSettings Road(string name) => new()
    {
        startPrefab = Empty(name + "-start"),
        finishPrefab = new Template<Animator>(name + "-finish", () =>
        {
            var root = new SceneObject();
            // Each trigger leads from any state to its own: Damage to "Hurt", Lose to "Lost",
            // Reset to "Whole". The gate can thus be played in any order, and a test reads the
            // outcome from the state's name.
            root.Add<Animator>(a => a.Controller = new AnimatorController().Trigger("Damage").Trigger("Lose").Trigger("Reset").Bool("Show")
                .Layer("Base", l => l.State("Whole").State("Hurt").State("Lost")
                    .GoAny("Hurt", p => p.Trigger("Damage")).GoAny("Lost", p => p.Trigger("Lose")).GoAny("Whole", p => p.Trigger("Reset"))));
            return root;
        }),
        horizontalPrefab = Empty(name + "-horizontal"),
        verticalPrefab = Empty(name + "-vertical"),
        cornerUpRightPrefab = Empty(name + "-upRight"),
        cornerUpLeftPrefab = Empty(name + "-upLeft"),
        cornerDownRightPrefab = Empty(name + "-downRight"),
        cornerDownLeftPrefab = Empty(name + "-downLeft"),
    };

    /// <summary>A monster with a sprite and an animator that knows all statuses and the trigger "Roar".</summary>
    public static Template<EnemyView> Monster(string name) => new(name, () =>
    {
        // The parts are built from the leaves up, because the bar and the view are given
        // references to objects that must already exist.
        var root = new SceneObject();
        root.Transform.LocalScale = new(3f);
        root.Add<SortingGroup>();
        var body = new SceneObject("Body", root.Transform);
        body.Add<SpriteRenderer>(r => r.Material = new Material(MaterialKind.Flash));
        // The bar hangs beside the body and not under it, so turning the body, which is also the
        // facing root, leaves the bar as it is. Both still take the root's scale of 3.
        var bar = new SceneObject("Bar", root.Transform);
        var barRoot = new SceneObject("BarRoot", bar.Transform);
        var fill = new SceneObject("Fill", barRoot.Transform).Add<SpriteRenderer>(r => (r.Mode, r.Size) = (SpriteMode.Sliced, new(2f, 1f)));
        var delta = new SceneObject("Delta", barRoot.Transform).Add<SpriteRenderer>();
        // The relay has to exist before the animator, whose "Roar" clip calls its Callback1 at
        // time 0, as soon as the clip starts.
        var relay = root.Add<AnimationEventRelay>();
        var hpBar = bar.Add<EnemyHpBar>(b =>
        {
            (b.hpBarRoot, b.hpBarBounceTransform, b.hpFillTransform, b.hpForeground) = (barRoot, barRoot.Transform, fill.Transform, fill);
            (b.hpDeltaTransform, b.hpDeltaRenderer) = (delta.Transform, delta);
            b.brokenShieldGameObject = new SceneObject("BrokenShield", barRoot.Transform);
        });
        // Only the Roar trigger has a transition. The status flags can be set and read without the
        // animator leaving its state.
        var animator = root.Add<Animator>(a => a.Controller = new AnimatorController()
            .Bool("IFrozen").Bool("IStun").Bool("IPoisoned").Bool("IBrokenShield").Trigger("Roar")
            .Layer("Base", l => l.State("Walk").State("Roar", new Clip(0.1f).Event(0f, relay.Callback1)).GoAny("Roar", p => p.Trigger("Roar"))));
        root.Add<EnemyView>(v => (v.hpBar, v.statusAnimator, v.facingRoot, v.bodyRoot) = (hpBar, animator, body.Transform, body.Transform));
        return root;
    });

    /// <summary>
    /// The path is in walking order, and its ends may lie outside the grid to show where the road
    /// enters and leaves. Nothing is checked here, so tests can also pass broken paths.
    /// </summary>
    public static FieldLayoutConfigData Layout(GridSize size, params GridCoord[] path) => new() { size = size, path = path };

    /// <summary>A battle under way that has no enemies but those that the test puts on the road.</summary>
    public static BattleController StartBattle(FieldLayoutConfigData layout, IReadOnlyList<UnitTypeConfigData> units, BattleDebugSettings debug)
    {
        // Changes the caller's settings, and does so before the battle is created with them.
        debug.CustomWaveEnabled = true;
        var save = new ProjectSaveState();
        // The battle still needs a wave row, so one is made from the first unit; an empty unit
        // list throws here. The same save state backs both the time manager and its date service,
        // and the callback does nothing.
        var battle = new BattleController(
            [new WaveRowConfigData { roundId = 1, waveId = 1, unitId = units[0].unitId, quantity = 1, hp = 100, waveReward = 1 }], units,
            new LevelPathConfigData { levelId = "1", size = layout.size, path = layout.path },
            new TimeManager(save, new DateTimeService(save, static () => { })), debug, null, 100f);
        // The battle is started before it is returned, so the caller can tick it or spawn enemies
        // at once.
        battle.StartBattle();
        return battle;
    }

    /// <summary>
    /// Each call makes a new presenter that the stage does not keep, so the caller must dispose it,
    /// and before the stage, whose pool it uses.
    /// </summary>
    public EnemyFieldPresenter CreateField() => new(Settings, Roots, Visuals, Pool, Debug);

    public void Dispose()
    {
        // The pool is emptied while the host is still up.
        Pool.Dispose();
        Host.Dispose();
    }
}
