using Xunit.Sdk;
using Xunit.v3;

// Log, scenes and texts are shared by the whole process.
[assembly: Parallelization(Mode = ParallelMode.None)]
