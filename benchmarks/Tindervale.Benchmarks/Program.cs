using System.Globalization;
using BenchmarkDotNet.Running;
using Tindervale.Benchmarks;

if (args is ["stage", ..]) StageRun.Run(args.Length > 1 ? double.Parse(args[1], CultureInfo.InvariantCulture) : 20);
else BenchmarkSwitcher.FromAssembly(typeof(Program).Assembly).Run(args);
