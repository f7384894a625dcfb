using System.Diagnostics;
using Tindervale.Client.Bootstrap;
using Tindervale.Client.Run;
using Tindervale.Engine.Hosting;
using Tindervale.Gameplay.Battle;

namespace Tindervale.Benchmarks.Run;

/// <summary>
/// Plays the battle of the program's start from its first wave to its last, again and again, with nobody looking. Prints how much
/// faster than real time each run was, and what memory it left in use.
/// </summary>
internal static class TenWaves
{
    private const int RoomForFrames = 10;

    public static void Run(int runs)
    {
        using var game = new HeadlessHost(new TindervaleGame());
        game.RunUntil(static () => Engine.Objects.Scenes.Active.Name == GameplayScene.Name, RoomForFrames);
        var run = game.Resolve<GameplayRuntimeController>();
        for (var i = 0; i < runs; i++)
        {
            game.RunUntil(() => run.Controller!.State == BattleState.Prep, RoomForFrames);
            var start = Stopwatch.GetTimestamp();
            var frames = 0;
            for (; run.Controller!.State is not (BattleState.Win or BattleState.Lose); frames++) game.Step();
            var seconds = frames * HeadlessHost.UsualFrame;
            var factor = seconds / Stopwatch.GetElapsedTime(start).TotalSeconds;
            var megabytes = GC.GetTotalMemory(forceFullCollection: true) / 1024f / 1024f;
            Console.WriteLine(
                $"{run.Controller.RunState.MaxWave} waves, {run.Controller.State}: {seconds:0} s, {factor:0} times faster than real time; {megabytes:0.0} MB in use");
        }
    }
}
