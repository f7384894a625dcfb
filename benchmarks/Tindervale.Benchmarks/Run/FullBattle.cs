using Autofac;
using Tindervale.Client.Backpack.Dragging;
using Tindervale.Client.Bootstrap;
using Tindervale.Client.Presentation;
using Tindervale.Client.Run;
using Tindervale.Engine.Core;
using Tindervale.Engine.Hosting;
using Tindervale.Engine.Objects;
using Tindervale.Engine.Services;
using Tindervale.Gameplay.Backpack;
using Tindervale.Gameplay.Battle;
using Tindervale.Gameplay.Levels;
using Tindervale.Gameplay.Perks;
using Tindervale.Gameplay.Units;

namespace Tindervale.Benchmarks.Run;

/// <summary>The fullest battle that the game knows: 35 fighters, 60 monsters and some 150 projectiles, all of them seen.</summary>
internal static class FullBattle
{
    private const int EnemiesOfAKind = 10;
    private const int ToughHp = 2_000_000_000;
    private const float EnemyInterval = 0.8f;
    private const float WalkingSpeed = 0.25f;
    private const float ProjectileSpeed = 1.2f;
    private const float SecondsUntilAllWalk = 50f;
    private const float SecondsToWarmUp = 4f;

    /// <summary>Those that need a single cell.</summary>
    private static readonly string[] s_fighters = ["TheBoy", "TheBoy", "TheBoy", "ElectricCoil", "TheBoy", "TheBoy", "DamageFlag", "SpeedFlag"];

    public static void Run(float seconds, string? picture)
    {
        FileStore.DataFolder = Directory.CreateTempSubdirectory("tindervale-").FullName;
        FileStore.WriteText("save.json", TenWaves.AtLevelFive);
        using var game = new MeasuringHost(new TindervaleGame());
        Scenes.SceneLoaded += static scene => scene.Find<GameplayBootstrap>()!.loopSettings.autoStartOnSceneLoad = false;
        while (Scenes.Active.Name != GameplayScene.Name) game.PlayFrame();
        var scope = Scenes.Active.Container!;
        var settings = scope.Resolve<GameplayPresentationSettings>();
        var run = scope.Resolve<GameplayRuntimeController>();
        Begin(run, scope, settings);
        game.Play(SecondsUntilAllWalk);
        scope.Resolve<BackpackShopDragController>().Initialize(Pack(run), null);
        game.IsSeen = true;
        game.Play(SecondsToWarmUp);
        game.Measure(seconds);
        Console.WriteLine(
            $"{run.WeaponRuntimeService!.Runtimes.Count} fighters, {run.Controller!.RunState.AliveEnemies.Count} monsters, {settings.roots.projectilesRoot!.ChildCount} projectiles");
        if (picture is not null) MemoryScreen.SavePicture(picture);
    }

    /// <summary>A wave of monsters that hardly walk and never die.</summary>
    private static void Begin(GameplayRuntimeController run, ILifetimeScope scope, GameplayPresentationSettings settings)
    {
        scope.Resolve<BattleDebugSettings>().IgnoreBaseHpDamage = true;
        foreach (var unit in scope.Resolve<UnitDatabaseSO>().Units) unit.definition.speed = WalkingSpeed;
        foreach (var weapon in settings.visuals.weaponVisualCatalog!.entries) weapon.projectileSpeed = ProjectileSpeed;

        // What is changed in the configuration holds from the next beginning on.
        run.InitializeRuntime();
        run.CurrentLevelConfig!.data = [CreateWave()];
        run.InitializeRuntime();
        run.BindGlobalPerkCombatStatsProvider(static () => new GlobalPerkCombatStats { attackIntervalReductionPercent = 1f });
        run.StartBattle();
    }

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
    private static BackpackService Pack(GameplayRuntimeController run)
    {
        var backpack = new BackpackService(run.Settings.backpackSize);
        var count = 0;
        for (var y = 0; y < backpack.GridSize.height; y++)
        {
            for (var x = 0; x < backpack.GridSize.width; x++, count++)
            {
                var weapon = run.WeaponDatabase!.FindWeaponDefinition(s_fighters[count % s_fighters.Length])!;
                backpack.TryPlace(weapon.CreateBackpackItem(1 + count % 4, ""), new GridCoord(x, y), out _);
            }
        }

        return backpack;
    }
}
