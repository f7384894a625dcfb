using Tindervale.Engine.Services;
using Tindervale.Gameplay.Core.Localization;
using Tindervale.Gameplay.Meta.Activities;

namespace Tindervale.Client.Menu.Camp;

/// <summary>Leads to the dungeons, as soon as one of them is open.</summary>
public sealed class DungeonButtonUi : CampButton
{
    public const string ActivitiesWindowId = "Activities";

    [Inject(Optional = true)]
    private readonly MetaGameActivityManager? _activityManager = null;

    private int _unlockCompletedLevelCount;

    /// <summary>Raised with the id of the window to open.</summary>
    public event Action<string>? WindowOpenRequested;

    protected override string Caption => IsOpen
        ? GameLocalization.GetText(LocalizationKeys.Common.DUNGEON)
        : GameLocalization.WithParameters(GameLocalization.GetText(LocalizationKeys.Common.COMPLETE_LEVEL0), _unlockCompletedLevelCount);

    protected override void OnEnable()
    {
        var activities = _activityManager?.ActivityControllers ?? [];
        _unlockCompletedLevelCount = activities
            .Select(static activity => activity.UnlockCompletedLevelCount)
            .Where(static count => count > 0)
            .DefaultIfEmpty()
            .Min();
        Show(activities.Any(activity => activity.IsAvailable()), hasMarker: false);
    }

    protected override void HandleClicked() => WindowOpenRequested?.Invoke(ActivitiesWindowId);
}
