using Tindervale.Gameplay.Save.Player;

namespace Tindervale.Gameplay.Services.Ads;

/// <summary>
/// Whether the player bought the game free of interstitials. The flag is kept in the save and the event is static, so
/// all instances agree.
/// </summary>
public sealed class NoInterstitialsStorage
{
    private readonly ProjectSaveState _projectSaveState;
    private readonly Action? _saveAction;

    public NoInterstitialsStorage(ProjectSaveState projectSaveState, Action? saveAction = null)
    {
        ArgumentNullException.ThrowIfNull(projectSaveState);
        _projectSaveState = projectSaveState;
        _saveAction = saveAction;
    }

    public static event Action? StateChanged;

    public bool IsNoInterstitialsPurchased => _projectSaveState.NoInterstitialsPurchased;

    public static void ResetStaticState() => StateChanged = null;

    public void SaveNoInterstitialsPurchased()
    {
        _projectSaveState.NoInterstitialsPurchased = true;
        Notify();
    }

    public void Clear()
    {
        ClearState();
        Notify();
    }

    /// <summary>Takes the purchase back without saving or raising the event, as part of a larger reset.</summary>
    public void ClearState() => _projectSaveState.NoInterstitialsPurchased = false;

    private void Notify()
    {
        _saveAction?.Invoke();
        StateChanged?.Invoke();
    }
}
