/*
 * Gives the side modes a common life cycle, an unlock rule and access to their stored record.
 * Initialize and Dispose guard the order of calls and leave the mode's own work to OnInitialize
 * and OnDispose, which subclasses override. State goes through the shared storage under the
 * activity's id, so two controllers with the same id would read and overwrite the same record.
 */
using Tindervale.Gameplay.Save.Player;

namespace Tindervale.Gameplay.Meta.Activities;

/// <summary>Runs one side mode for as long as the program runs.</summary>
public abstract class BaseActivityController : IDisposable
{
    /// <summary>
    /// Applies to modes that do not override UnlockCompletedLevelCount.
    /// </summary>
    public const int DefaultUnlockCompletedLevelCount = 10;

    private readonly ActivityStateStorage _activityStateStorage;
    private readonly ProjectSaveState? _projectSaveState;

    protected BaseActivityController(
        BaseActivityConfig activityConfig, ActivityStateStorage activityStateStorage, ProjectSaveState? projectSaveState)
    {
        ArgumentNullException.ThrowIfNull(activityConfig);
        ArgumentNullException.ThrowIfNull(activityStateStorage);
        ActivityConfig = activityConfig;
        _activityStateStorage = activityStateStorage;
        _projectSaveState = projectSaveState;
    }

    public BaseActivityConfig ActivityConfig { get; }

    public string ActivityId => ActivityConfig.ActivityId;

    public bool IsInitialized { get; private set; }

    public bool IsDisposed { get; private set; }

    /// <summary>Levels of the main campaign that must be completed first.</summary>
    public virtual int UnlockCompletedLevelCount => DefaultUnlockCompletedLevelCount;

    /// <summary>
    /// With the default of 10, an index of 9 keeps the mode closed and 10 opens it. Without a save
    /// state the index counts as 0, so the mode stays closed unless its required count is 0 or
    /// less. Neither the config's Enable switch nor IsInitialized is looked at here.
    /// </summary>
    public virtual bool IsAvailable() => (_projectSaveState?.CurrentLevelIndex ?? 0) >= UnlockCompletedLevelCount;

    public void Initialize()
    {
        // Checked before the early return, so a disposed controller throws even if it had been
        // initialized.
        ObjectDisposedException.ThrowIf(IsDisposed, this);
        if (IsInitialized) return;
        OnInitialize();
        // Set only after the hook has returned: if OnInitialize throws, the controller still
        // counts as uninitialized, a later call runs the hook again, and Dispose skips OnDispose.
        IsInitialized = true;
    }

    public void Dispose()
    {
        if (IsDisposed) return;
        // OnDispose can rely on a completed OnInitialize, since a controller that was never
        // initialized is only marked as disposed.
        if (IsInitialized) OnDispose();
        IsDisposed = true;
        GC.SuppressFinalize(this);
    }

    protected virtual void OnInitialize()
    {
    }

    protected virtual void OnDispose()
    {
    }

    /// <summary>
    /// The name of the concrete class is passed along only for the error log; the record is found
    /// by the activity id. The result is a new record when nothing readable is stored.
    /// </summary>
    protected TState LoadState<TState>()
        where TState : class, new() => _activityStateStorage.Load<TState>(ActivityId, GetType().Name);

    /// <summary>
    /// A null state stores an empty text in place of the record. Each call also requests a forced
    /// save, so it suits finished changes better than updates in every frame.
    /// </summary>
    protected void SaveState<TState>(TState? state)
        where TState : class => _activityStateStorage.Save(ActivityId, state);
}
