using Tindervale.Engine.Services;

namespace Tindervale.Client.Services.Audio;

/// <summary>Turns the sound on with the project scope, and off with it.</summary>
public sealed class SoundControllerLifetime(SoundController soundController) : IStartEntry, IDisposable
{
    public void Start() => soundController.Init();

    public void Dispose() => soundController.Dispose();
}
