using System.Diagnostics;
using Tindervale.Client.Bootstrap;
using Tindervale.Client.Core;
using Tindervale.Client.Presentation.Backpack.Dragging;
using Tindervale.Client.Run;
using Tindervale.Engine.Core;
using Tindervale.Engine.Hosting;
using Tindervale.Engine.Objects;
using Tindervale.Gameplay.Battle;
using Tindervale.Gameplay.Battle.Backpack;
using Tindervale.Gameplay.Core;

namespace Tindervale.Benchmarks.Run;

/// <summary>
/// Plays level 5 from its first wave to its last, again and again, with nobody looking. Prints how much faster than real time each
/// run was, and what memory it left in use.
/// </summary>
internal static class TenWaves
{
    /// <summary>A player who has won four levels and whose lessons are not over, so the game begins with a battle.</summary>
    private const string AtLevelFive = """{ "Progress": { "CurrentLevelIndex": 4 } }""";

    private const int RoomForFrames = 10;

    /// <summary>A squad that wins the level.</summary>
    private static readonly (string WeaponId, int Tier, int X, int Y)[] s_squad =
    [
        ("Marine", 3, 0, 0), ("Electrician", 3, 2, 0), ("Chemist", 3, 3, 0), ("Firefighter", 3, 4, 0),
        ("GreenSnake", 3, 0, 2), ("Iceman", 3, 3, 2), ("Shotgun", 3, 4, 2), ("TheBoy", 4, 6, 2), ("TheBoy", 4, 6, 0), ("TheBoy", 4, 6, 1),
    ];

    public static void Run(int runs)
    {
        using var game = new HeadlessHost(new TindervaleGame(), ("save.json", AtLevelFive));
        Scenes.SceneLoaded += static scene => scene.Find<GameplayBootstrap>()!.loopSettings.autoStartOnSceneLoad = false;
        game.RunUntil(static () => Scenes.Active.Name == SceneNames.Gameplay, RoomForFrames);
        var run = game.Resolve<GameplayRuntimeController>();
        for (var i = 0; i < runs; i++)
        {
            run.InitializeRuntime();
            game.Resolve<BackpackShopDragController>().Initialize(Pack(run), null);
            var start = Stopwatch.GetTimestamp();
            var frames = 0;
            for (; run.Controller!.State is not (BattleState.Win or BattleState.Lose); frames++)
            {
                if (run.Controller.State == BattleState.Prep) run.StartBattle();
                game.Step();
            }

            var seconds = frames * HeadlessHost.UsualFrame;
            var factor = seconds / Stopwatch.GetElapsedTime(start).TotalSeconds;
            var megabytes = GC.GetTotalMemory(forceFullCollection: true) / 1024f / 1024f;
            Console.WriteLine(
                $"{run.Controller.RunState.MaxWave} waves, {run.Controller.State}: {seconds:0} s, {factor:0} times faster than real time; {megabytes:0.0} MB in use");
        }

        Console.WriteLine($"{game.Log.Count(entry => entry.Level >= LogLevel.Warning)} warnings and errors, {game.Log.Count} lines in the log");
    }

    private static BackpackService Pack(GameplayRuntimeController run)
    {
        var backpack = new BackpackService(run.Settings.backpackSize);
        foreach (var (weaponId, tier, x, y) in s_squad)
            backpack.TryPlace(run.WeaponDatabase!.FindWeaponDefinition(weaponId)!.CreateBackpackItem(tier, ""), new GridCoord(x, y), out _);
        return backpack;
    }
}
