using Xunit.Sdk;
using Xunit.v3;

// Log, clocks, preferences and the rules of statuses are shared by the whole process.
[assembly: Parallelization(Mode = ParallelMode.None)]
