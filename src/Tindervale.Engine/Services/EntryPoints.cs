namespace Tindervale.Engine.Services;

/// <summary>An entry point that is called once when its scope starts.</summary>
public interface IStartEntry
{
    void Start();
}

/// <summary>An entry point with a longer start that nothing waits for. It is cancelled when the scope ends.</summary>
public interface IAsyncStartEntry
{
    Task StartAsync(CancellationToken cancellation);
}

/// <summary>An entry point that takes part in every frame.</summary>
public interface ITickEntry
{
    void Tick();
}
