using Tindervale.Gameplay.Meta.Activities;
using Tindervale.Gameplay.Meta.AutoGrind;
using Tindervale.Gameplay.Save.Player;

namespace Tindervale.Client.Menu.Shell;

/// <summary>A part of the menu that is closed to new players.</summary>
public enum MenuPlace
{
    Talents,
    Mine,
    Dungeons,
}

/// <summary>Knows which parts of the menu are still closed, so that nothing sends the player there in vain.</summary>
public sealed class MenuPlaces(ProjectSaveState projectSaveState, MetaGameActivityManager activityManager)
{
    public bool IsOpen(MenuPlace place) => GetLevelToWin(place) == 0;

    /// <summary>Returns the level that the player has to win before the place opens; 0 if it is open.</summary>
    public int GetLevelToWin(MenuPlace place)
    {
        var level = place switch
        {
            MenuPlace.Talents => MenuShell.TalentUnlockCompletedLevelCount,
            MenuPlace.Mine => AutoGrindService.UnlockCompletedLevelCount,
            _ => activityManager.UnlockCompletedLevelCount,
        };
        return projectSaveState.CurrentLevelIndex < level ? level : 0;
    }
}
