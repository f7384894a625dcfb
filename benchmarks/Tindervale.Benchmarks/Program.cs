using BenchmarkDotNet.Running;
using Tindervale.Benchmarks.Run;

switch (args)
{
    // The whole game in one go, where a fraction of it would tell little: "battle", a picture's file if one is wanted.
    case ["battle", ..]:
        FullBattle.Run(args.ElementAtOrDefault(1));
        TenWaves.Run(runs: 5);
        break;

    // A run lasts a little over three minutes of the game. Neither memory nor the log may grow.
    case ["hour"]:
        TenWaves.Run(runs: 19);
        break;
    default:
        BenchmarkSwitcher.FromAssembly(typeof(Program).Assembly).Run(args);
        break;
}
