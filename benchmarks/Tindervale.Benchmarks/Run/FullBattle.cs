/*
 * Stages one crowded battle in the real client and prints what its frames cost. Run writes a save,
 * plays until the gameplay scene is active and lets Begin set up the wave, the backpack and the
 * start. The monsters walk in unseen, are then slowed almost to a halt, and only after that is
 * drawing switched on and measured. ShowMoreNumbers and ShowPopups hook themselves into the frame
 * loop and keep working through the frames that follow, so the second measurement carries the load
 * of both.
 */
using Autofac;
using Tindervale.Client.Bootstrap;
using Tindervale.Client.Core;
using Tindervale.Client.Core.Pooling;
using Tindervale.Client.Presentation;
using Tindervale.Client.Presentation.Tooltips;
using Tindervale.Client.Run;
using Tindervale.Client.Run.Hud;
using Tindervale.Client.Run.Loop;
using Tindervale.Client.Run.Shell;
using Tindervale.Client.UI.Windows;
using Tindervale.Engine.Core;
using Tindervale.Engine.Hosting;
using Tindervale.Engine.Objects;
using Tindervale.Engine.Services;
using Tindervale.Engine.Tasks;
using Tindervale.Gameplay.Battle;
using Tindervale.Gameplay.Battle.Backpack;
using Tindervale.Gameplay.Core;
using Tindervale.Gameplay.Core.Levels;
using Tindervale.Gameplay.Core.Units;
using Tindervale.Gameplay.Meta.Collection;
using Tindervale.Gameplay.Progression.Perks;

namespace Tindervale.Benchmarks.Run;

/// <summary>The fullest battle that the game knows: 35 fighters, 60 monsters, some 150 projectiles and 40 numbers, all of them seen.</summary>
internal static class FullBattle
{
    private const string UntaughtAtLevelFive = """{ "Progress": { "CurrentLevelIndex": 4, "TutorialStep": 10 } }""";
    private const int EnemiesOfAKind = 10;
    private const int ToughHp = 2_000_000_000;
    private const float EnemyInterval = 0.8f;
    private const float WalkingSpeed = 0.25f;
    private const float CreepingSpeed = 0.002f;
    private const float ProjectileSpeed = 1.3f;
    /// <summary>
    /// Even if the 60 monsters came one by one, 0.8 s apart, the last would appear after 48 s,
    /// which leaves it some time to walk in.
    /// </summary>
    private const float SecondsUntilAllWalk = 60f;
    private const float SecondsToWarmUp = 10f;
    private const float PopupSeconds = 0.4f;

    private static readonly GlobalPerkCombatStats s_haste = new() { attackIntervalReductionPercent = 1f };

    /// <summary>Fighters that need a single cell.</summary>
    private static readonly string[] s_fighters = ["TheBoy", "TheBoy", "TheBoy", "ElectricCoil", "TheBoy", "TheBoy", "DamageFlag", "SpeedFlag"];

    public static void Run(string? picture)
    {
        // Folder and save must be in place before the host is made, because its constructor
        // already starts the game.
        FileStore.DataFolder = Directory.CreateTempSubdirectory("tindervale-").FullName;
        FileStore.WriteText("save.json", UntaughtAtLevelFive);
        using var game = new MeasuringHost(new TindervaleGame());
        while (Scenes.Active.Name != SceneNames.Gameplay) game.PlayFrame();
        game.Play(1f);
        var scope = Scenes.Active.Container!;
        var run = scope.Resolve<GameplayRuntimeController>();
        Begin(run, scope);
        game.Play(SecondsUntilAllWalk);
        // Slowed only now, so that they are spread along the road first. At 0.002 a second they
        // move about 0.16 in the 80 seconds still to come, and the crowd stays as it is.
        foreach (var enemy in run.Controller!.RunState.AliveEnemies) enemy.Speed = CreepingSpeed;
        var settings = scope.Resolve<GameplayPresentationSettings>();
        ShowMoreNumbers(settings);
        // Until here no frame was drawn, which gets the long walk over sooner. The warm-up that
        // follows keeps the first drawn frames out of the figures.
        game.IsSeen = true;
        game.Play(SecondsToWarmUp);
        game.Measure("A full battle", seconds: 60f);

        var roots = settings.roots;
        Console.WriteLine(
            $"{run.WeaponRuntimeService!.Runtimes.Count} fighters, {run.Controller.RunState.AliveEnemies.Count} monsters, "
            + $"{roots.projectilesRoot!.ChildCount} projectiles, {roots.damageTooltipsRoot!.ChildCount + roots.criticalDamageTooltipsRoot!.ChildCount} numbers");
        // Saved before the popups begin, so the picture shows the battle without a window over it.
        if (picture is not null) MemoryScreen.SavePicture(picture);

        ShowPopups(run, scope);
        game.Measure("The same with a popup that comes and goes", seconds: 10f);
    }

    /// <summary>A wave of monsters that hardly walk and never die.</summary>
    private static void Begin(GameplayRuntimeController run, ILifetimeScope scope)
    {
        // Monsters may reach the base during the long walk, and that must not end the battle.
        scope.Resolve<BattleDebugSettings>().IgnoreBaseHpDamage = true;
        foreach (var unit in scope.Resolve<UnitDatabaseSO>().Units) unit.definition.speed = WalkingSpeed;
        foreach (var weapon in run.WeaponVisualCatalog!.entries) weapon.projectileSpeed = ProjectileSpeed;
        run.CurrentLevelConfig!.data = [CreateWave()];

        // What is changed in the configuration holds from the next beginning on.
        scope.Resolve<GameplayLoopController>().RestartAtLevelIndex(run.CurrentLevelIndex);
        run.BindGlobalPerkCombatStatsProvider(static () => s_haste);
        Pack(run, scope);
        // Comes last, when the backpack is full, and takes the same way as a player's press.
        scope.Resolve<GameplayUiShell>().HudView!.startBattleButton.Press();
    }

    /// <summary>
    /// Six kinds with ten monsters each make the 60 of the battle.
    /// </summary>
    private static WaveRowConfigData CreateWave() => new()
    {
        roundId = 1, waveId = 1, CycleCount = 1, periodicity = EnemyInterval,
        UnitID_01 = "mob_normal", Count_01 = EnemiesOfAKind, HP_01 = ToughHp,
        UnitID_02 = "mob_fast", Count_02 = EnemiesOfAKind, HP_02 = ToughHp,
        UnitID_03 = "mob_tank", Count_03 = EnemiesOfAKind, HP_03 = ToughHp,
        UnitID_04 = "mob_armor", Count_04 = EnemiesOfAKind, HP_04 = ToughHp,
        UnitID_05 = "mob_spark", Count_05 = EnemiesOfAKind, HP_05 = ToughHp,
        UnitID_06 = "mob_frost", Count_06 = EnemiesOfAKind, HP_06 = ToughHp,
    };

    /// <summary>A fighter in every cell.</summary>
    private static void Pack(GameplayRuntimeController run, ILifetimeScope scope)
    {
        var backpack = scope.Resolve<BackpackServiceAccessor>().Current!;
        // Blocked and unavailable cells are lifted first, since the loop below ignores the result
        // of TryPlace and a refused fighter would go unnoticed.
        backpack.SetBlockedCells(null, 0);
        backpack.SetUnavailableCells(null);
        var count = 0;
        for (var y = 0; y < backpack.GridSize.height; y++)
        {
            for (var x = 0; x < backpack.GridSize.width; x++, count++)
            {
                // The count runs on across rows. Cell 9 gets entry 9 % 8 = 1, TheBoy, at tier 1 +
                // 9 % 4 = 2. As the eight entries are a multiple of the four tiers, each entry
                // keeps one tier, for example ElectricCoil always 4; a list of another length
                // would mix them.
                var weapon = run.WeaponDatabase!.FindWeaponDefinition(s_fighters[count % s_fighters.Length])!;
                backpack.TryPlace(weapon.CreateBackpackItem(1 + count % 4, ""), new GridCoord(x, y), out _);
            }
        }

        // The cells were filled through the service and not by dragging, so the loop has to be
        // told to take up the new contents.
        scope.Resolve<GameplayLoopController>().DebugController.RefreshDebugBackpackState();
    }

    /// <summary>The small fighters that fill a backpack do not hit often enough for as many numbers as area damage shows.</summary>
    private static void ShowMoreNumbers(GameplayPresentationSettings settings)
    {
        var numbers = new DamageTooltipPresenter(
            settings.damageTooltips, settings.roots.damageTooltipsRoot!, null, new GameplayVisualPool("More numbers"));
        var monsters = settings.roots.spawnedEnemiesRoot!;
        EngineLoop.Add(FramePhase.Update, () =>
        {
            // Adds a number every second frame, about 30 a second. Stepping by 7 scatters them:
            // with 60 monsters, frame 1000 shows 100 over child 7000 % 60 = 40. There must be at
            // least one monster, as the child count is a divisor.
            if (Time.Frame % 2 == 0) numbers.ShowBaseAttackDamage(Time.Frame % 900, monsters.ChildAt(Time.Frame * 7 % monsters.ChildCount).Position);
        });
    }

    /// <summary>Opens and closes the window of a fighter, so that it is always on its way in or out.</summary>
    private static void ShowPopups(GameplayRuntimeController run, ILifetimeScope scope)
    {
        var info = new GameplayWeaponInfoController(run, scope.Resolve<WeaponCardProgressionService>());
        info.ConfigureScreenService(scope.Resolve<ScreenService>());
        info.InitializeForRun();
        var isOpen = false;
        // The state flips every 0.4 s, beginning at once, so ten seconds see about 25 openings and
        // closings. No token can cancel it, so it goes on for as long as frames are played.
        Frames.Every(PopupSeconds, firstAtOnce: true, () =>
        {
            isOpen = !isOpen;
            if (isOpen) info.RequestOpen(s_fighters[0], 1, isInputBlocked: false, canShow: true);
            else info.HideIfVisible();
        }, CancellationToken.None);
    }
}
