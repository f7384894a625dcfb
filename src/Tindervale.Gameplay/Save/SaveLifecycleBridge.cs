using Tindervale.Engine.Objects;

namespace Tindervale.Gameplay.Save;

/// <summary>Saves when the game goes to the background, which also comes before every regular end.</summary>
public sealed class SaveLifecycleBridge : Component
{
    private SaveService? _saveService;
    private Action? _beforeSave;

    /// <param name="beforeSave">Moves what lives only in memory into the saved state: the game may not resume.</param>
    public void Initialize(SaveService saveService, Action? beforeSave = null) => (_saveService, _beforeSave) = (saveService, beforeSave);

    protected override void OnPause(bool isPaused)
    {
        if (!isPaused) return;
        _beforeSave?.Invoke();
        _saveService?.RequestForceSave();
    }
}
