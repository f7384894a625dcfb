using Tindervale.Gameplay.Save.Player;

namespace Tindervale.Gameplay.Core.Timing;

/// <summary>The saved side of the game speed: what the player has chosen, and what allows the double speed.</summary>
public sealed class GameSpeedStorage
{
    private readonly ProjectSaveState _projectSaveState;
    private readonly DateTimeService _dateTimeService;
    private readonly Action? _saveAction;

    // Lasts until the program ends; never saved.
    private bool _adsWatchedSessionFlag;

    public GameSpeedStorage(ProjectSaveState projectSaveState, DateTimeService dateTimeService, Action? saveAction)
    {
        ArgumentNullException.ThrowIfNull(projectSaveState);
        ArgumentNullException.ThrowIfNull(dateTimeService);
        _projectSaveState = projectSaveState;
        _dateTimeService = dateTimeService;
        _saveAction = saveAction;
    }

    /// <summary>Raised after any instance changes the saved state. Static, so subscribers must unsubscribe.</summary>
    public static event Action? StateChanged;

    public bool HasEverEnabledGameSpeed => _projectSaveState.HasEverEnabledGameSpeed;

    /// <summary>Drops every handler of <see cref="StateChanged"/>.</summary>
    public static void ResetStaticState() => StateChanged = null;

    public float LoadSelectedTimeScaleOrDefault() => _projectSaveState.SelectedBattleTimeScale;

    public void SaveSelectedTimeScale(float value)
    {
        _projectSaveState.SelectedBattleTimeScale = value;
        Notify();
    }

    /// <summary>Whether the double speed was granted for good.</summary>
    public bool LoadFiatPurchasedOrDefault() => _projectSaveState.IsGameSpeedPurchased;

    public void SaveFiatPurchased(bool value)
    {
        _projectSaveState.IsGameSpeedPurchased = value;
        Notify();
    }

    public bool LoadTemporaryBonusActiveOrDefault() =>
        _dateTimeService.UtcNow.Ticks < _projectSaveState.TemporaryGameSpeedBonusUntilUtcTicks;

    /// <summary>Adds the time to a bonus that still runs, or starts one now.</summary>
    public void SaveTemporaryBonus(TimeSpan duration)
    {
        if (duration <= TimeSpan.Zero) return;
        var start = Math.Max(_dateTimeService.UtcNow.Ticks, _projectSaveState.TemporaryGameSpeedBonusUntilUtcTicks);
        _projectSaveState.TemporaryGameSpeedBonusUntilUtcTicks = start + Math.Min(duration.Ticks, long.MaxValue - start);
        Notify();
    }

    public bool LoadSessionRewardClaimedOrDefault() => _projectSaveState.GameSpeedSessionRewardClaimed;

    public void SaveSessionRewardClaimed(bool value)
    {
        _projectSaveState.GameSpeedSessionRewardClaimed = value;
        Notify();
    }

    public bool LoadAdsWatchedSessionFlag() => _adsWatchedSessionFlag;

    public void SaveAdsWatchedSessionFlag(bool value) => _adsWatchedSessionFlag = value;

    /// <summary>Remembers for good that the player has once turned the speed up.</summary>
    public void MarkGameSpeedEverEnabled()
    {
        if (_projectSaveState.HasEverEnabledGameSpeed) return;
        _projectSaveState.HasEverEnabledGameSpeed = true;
        Notify();
    }

    /// <summary>Resets the game speed state, except for the flag that the speed was once turned up.</summary>
    public void Clear()
    {
        _projectSaveState.SelectedBattleTimeScale = TimeManager.DefaultBattleTimeScale;
        _projectSaveState.IsGameSpeedPurchased = false;
        _projectSaveState.TemporaryGameSpeedBonusUntilUtcTicks = 0;
        _projectSaveState.GameSpeedSessionRewardClaimed = false;
        _adsWatchedSessionFlag = false;
        Notify();
    }

    private void Notify()
    {
        _saveAction?.Invoke();
        StateChanged?.Invoke();
    }
}
