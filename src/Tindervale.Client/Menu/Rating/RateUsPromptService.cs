using Tindervale.Client.Menu.Shell.Startup;
using Tindervale.Gameplay.Core.Timing;
using Tindervale.Gameplay.Save;
using Tindervale.Gameplay.Save.Player;
using Tindervale.Gameplay.Services.Publisher;

namespace Tindervale.Client.Menu.Rating;

/// <summary>Decides when players are asked to rate the game: once they have come far enough, and until they have done it.</summary>
public sealed class RateUsPromptService : IRatingPrompt
{
    private readonly ProjectSaveState _projectSaveState;
    private readonly SaveService _saveService;
    private readonly DateTimeService _dateTimeService;
    private readonly OstrelKitVariableProvider _ostrelKitVariableProvider;

    public RateUsPromptService(
        ProjectSaveState projectSaveState, SaveService saveService, DateTimeService dateTimeService,
        OstrelKitVariableProvider ostrelKitVariableProvider)
    {
        ArgumentNullException.ThrowIfNull(projectSaveState);
        ArgumentNullException.ThrowIfNull(saveService);
        ArgumentNullException.ThrowIfNull(dateTimeService);
        ArgumentNullException.ThrowIfNull(ostrelKitVariableProvider);
        _projectSaveState = projectSaveState;
        _saveService = saveService;
        _dateTimeService = dateTimeService;
        _ostrelKitVariableProvider = ostrelKitVariableProvider;
    }

    public bool CanShowAfterBattle() => RateUsPromptPolicy.CanShowAfterBattle(
        _projectSaveState, _dateTimeService.UtcNow.Ticks, _ostrelKitVariableProvider.GetRateUsUnlockLevel());

    /// <summary>Marks the game as rated, so that the prompt never returns, and saves.</summary>
    public Task CompleteAsync(CancellationToken cancellationToken = default)
    {
        _projectSaveState.RateUsCompleted = true;
        _projectSaveState.RateUsNextPromptUtcTicks = 0;
        return _saveService.ForceSaveAsync(cancellationToken);
    }

    /// <summary>Postpones the prompt by the retry interval and saves.</summary>
    public Task ScheduleRetryAsync(CancellationToken cancellationToken = default)
    {
        if (_projectSaveState.RateUsCompleted) return Task.CompletedTask;
        _projectSaveState.RateUsNextPromptUtcTicks = RateUsPromptPolicy.CalculateNextPromptUtcTicks(_dateTimeService.UtcNow.Ticks);
        return _saveService.ForceSaveAsync(cancellationToken);
    }
}
