using Tindervale.Engine.Core;
using Tindervale.Engine.Services;
using Tindervale.Gameplay.Save;
using Tindervale.Gameplay.Save.Player;

namespace Tindervale.Gameplay.Meta.Activities;

/// <summary>Keeps one small record for each activity inside the player's save.</summary>
public sealed class ActivityStateStorage(
    ActivityProgressDomainService activityProgressDomainService,
    ActivityWorkflowStateService activityWorkflowStateService,
    SaveService saveService)
{
    public const string ActivityStateId = "state";

    private readonly ActivityProgressDomainService _activityProgress =
        activityProgressDomainService ?? throw new ArgumentNullException(nameof(activityProgressDomainService));
    private readonly ActivityWorkflowStateService _activityWorkflow =
        activityWorkflowStateService ?? throw new ArgumentNullException(nameof(activityWorkflowStateService));
    private readonly SaveService _saveService = saveService ?? throw new ArgumentNullException(nameof(saveService));

    /// <summary>Returns a new record if none is stored or it cannot be parsed; the stored text stays until the next save.</summary>
    public T Load<T>(string activityId, string ownerName) where T : class, new()
    {
        try
        {
            return RecordJson.Read<T>(_activityProgress.GetActivityStateValue(activityId, ActivityStateId)) ?? new T();
        }
        catch (ArgumentException e)
        {
            Log.Error($"Failed to deserialize activity state. activityId={activityId}, owner={ownerName}, error={e.Message}.");
            return new T();
        }
    }

    public void Save<T>(string activityId, T? state) where T : class
    {
        _activityWorkflow.SetActivityStateValue(activityId, ActivityStateId, state is null ? "" : RecordJson.Write(state));
        _saveService.RequestForceSave();
    }
}

/// <summary>The dungeons keep nothing here yet; their progress has a place of its own.</summary>
public sealed class DungeonActivityStateDto;
