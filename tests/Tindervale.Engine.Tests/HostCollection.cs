using Xunit;

namespace Tindervale.Engine.Tests;

/// <summary>Tests that run a host or touch the engine's static state: one at a time, beside nothing else.</summary>
[CollectionDefinition("host", DisableParallelization = true)]
public sealed class HostCollection;
