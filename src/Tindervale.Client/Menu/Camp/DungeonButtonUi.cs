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

    /// <summary>Raised with the id of the window to open.</summary>
    public event Action<string>? WindowOpenRequested;

    protected override string Caption => IsOpen
        ? GameLocalization.GetText(LocalizationKeys.Common.DUNGEON)
        : GameLocalization.WithParameters(GameLocalization.GetText(LocalizationKeys.Common.COMPLETE_LEVEL0), _activityManager?.UnlockCompletedLevelCount ?? 0);

    protected override void OnEnable() =>
        Show(_activityManager?.ActivityControllers.Any(activity => activity.IsAvailable()) == true, hasMarker: false);

    protected override void HandleClicked() => WindowOpenRequested?.Invoke(ActivitiesWindowId);
}
