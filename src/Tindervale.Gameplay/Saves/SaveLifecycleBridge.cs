using Tindervale.Engine.Objects;

namespace Tindervale.Gameplay.Saves;

/// <summary>Saves when the game goes to the background, which also comes before every regular end.</summary>
public sealed class SaveLifecycleBridge : Component
{
    private SaveService? _saveService;

    public void Initialize(SaveService saveService) => _saveService = saveService;

    protected override void OnPause(bool isPaused)
    {
        if (isPaused) _saveService?.RequestForceSave();
    }
}
