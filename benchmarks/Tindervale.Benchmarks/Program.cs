using BenchmarkDotNet.Running;
using Tindervale.Benchmarks.Run;

switch (args)
{
    // The whole game in one go, where a fraction of it would tell little: "battle", a picture's file if one is wanted.
    case ["battle", ..]:
        FullBattle.Run(seconds: 20f, args.ElementAtOrDefault(1));
        TenWaves.Run(runs: 5);
        break;
    default:
        BenchmarkSwitcher.FromAssembly(typeof(Program).Assembly).Run(args);
        break;
}
