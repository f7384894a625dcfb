/*
 * Supplies the count of completed levels from the save's current level index, read afresh on each
 * access, so that progress made after construction is seen without any notification.
 */
using Tindervale.Gameplay.Save.Player;

namespace Tindervale.Gameplay.Meta.Offers.Registration;

/// <summary>Provides the number of levels the player has completed.</summary>
public interface IOfferPlayerLevelProvider
{
    int CompletedLevel { get; }
}

public sealed class ProjectSaveOfferPlayerLevelProvider : IOfferPlayerLevelProvider
{
    private readonly ProjectSaveState _saveState;

    public ProjectSaveOfferPlayerLevelProvider(ProjectSaveState saveState)
    {
        ArgumentNullException.ThrowIfNull(saveState);
        _saveState = saveState;
    }

    public int CompletedLevel => _saveState.CurrentLevelIndex;
}
