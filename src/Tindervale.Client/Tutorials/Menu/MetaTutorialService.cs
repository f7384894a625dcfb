/*
 * Decides whether a menu tutorial may start, holds the state of the running one and records
 * finished ones in the save. Automatic starts, requests from screens and the debug methods all end
 * in the TryStartTutorialAsync overload that takes a step id; it sets the definition, index and
 * token source together and then enters the first step. StopActiveTutorial resets them together. A
 * living root must have been bound with BindPresentation before a start. Public methods that
 * depend on completion apply the launch policy first, since it can mark tutorials as done.
 */
using Tindervale.Client.Menu.Shell;
using Tindervale.Client.Menu.Shell.Startup;
using Tindervale.Client.UI.TutorialOverlay;
using Tindervale.Engine.Core;
using Tindervale.Engine.Tasks;
using Tindervale.Gameplay.Meta.UserMeta;
using Tindervale.Gameplay.Save;
using Tindervale.Gameplay.Save.Player;
using Tindervale.Gameplay.Tutorials;

namespace Tindervale.Client.Tutorials.Menu;

/// <summary>
/// Runs the tutorials of the menu, one at a time. Some start by themselves when the main menu opens, others when a screen
/// asks for them. What is saved is only that a tutorial is done: an interrupted one begins anew.
/// </summary>
public sealed partial class MetaTutorialService : IMenuTutorials, IDisposable
{
    private const int MinCompletedLevelToStart = 1;

    private readonly MetaTutorialCatalogSO? _catalog;
    private readonly ProjectSaveState _projectSaveState;
    private readonly SaveService _saveService;
    private readonly UserMetaService _userMetaService;
    private readonly TutorialAnchorRegistry _anchorRegistry;
    private readonly MenuLifecycleEvents _menuLifecycleEvents;
    private readonly MetaTutorialGameStateSetupService _gameStateSetupService;
    /// <summary>
    /// Filled anew whenever a step is entered and emptied by a stop.
    /// </summary>
    private readonly List<MetaTutorialResolvedHole> _resolvedHoles = [];

    private MetaTutorialPresentationRoot? _presentationRoot;
    private MetaTutorialDefinition? _activeDefinition;
    /// <summary>
    /// Index into the steps of _activeDefinition; -1 goes with a null definition.
    /// </summary>
    private int _activeStepIndex = -1;
    /// <summary>
    /// Lasts for the whole tutorial, not for one step. Code that resumes after a wait compares it
    /// with the source it began with, to learn whether its tutorial is still the running one.
    /// </summary>
    private CancellationTokenSource? _stepCts;
    /// <summary>
    /// Ties the caller's token to StopActiveTutorial for as long as the tutorial runs.
    /// </summary>
    private CancellationTokenRegistration _callerCancellation;
    /// <summary>
    /// Set from the start of a completion until the next step has been entered, which includes the
    /// wait for its anchors.
    /// </summary>
    private bool _isCompletingStep;
    private bool _launchCompletionPolicyApplied;

    /// <summary>
    /// The catalog may be missing. Definitions is then empty, so no tutorial is found and none
    /// starts.
    /// </summary>
    public MetaTutorialService(
        ProjectSaveState projectSaveState, SaveService saveService, UserMetaService userMetaService, TutorialAnchorRegistry anchorRegistry,
        MenuLifecycleEvents menuLifecycleEvents, MetaTutorialGameStateSetupService gameStateSetupService, MetaTutorialCatalogSO? catalog = null)
    {
        ArgumentNullException.ThrowIfNull(projectSaveState);
        ArgumentNullException.ThrowIfNull(saveService);
        ArgumentNullException.ThrowIfNull(userMetaService);
        ArgumentNullException.ThrowIfNull(anchorRegistry);
        ArgumentNullException.ThrowIfNull(menuLifecycleEvents);
        ArgumentNullException.ThrowIfNull(gameStateSetupService);
        _catalog = catalog;
        _projectSaveState = projectSaveState;
        _saveService = saveService;
        _userMetaService = userMetaService;
        _anchorRegistry = anchorRegistry;
        _menuLifecycleEvents = menuLifecycleEvents;
        _gameStateSetupService = gameStateSetupService;
        _menuLifecycleEvents.MainMenuViewOpened += HandleMainMenuViewOpened;
    }

    /// <summary>
    /// Also true while a step waits unseen for its anchors, so that wait holds back other tutorials
    /// too.
    /// </summary>
    public bool IsActive => _activeDefinition is not null && _activeStepIndex >= 0;

    /// <summary>Id of the running tutorial; empty if there is none.</summary>
    public string CurrentTutorialId => _activeDefinition?.TutorialId ?? "";

    /// <summary>Id of the current step, also while it waits for its anchors; empty if no tutorial is running.</summary>
    public string CurrentStepId => CurrentStep?.StepId ?? "";

    public IReadOnlyList<MetaTutorialDefinition?> Definitions => _catalog?.Tutorials ?? [];

    /// <summary>
    /// A CurrentLevelIndex of 0 means no level is finished yet; from 1 on this is true.
    /// </summary>
    private bool HasFinishedLevel => _projectSaveState.CurrentLevelIndex >= MinCompletedLevelToStart;

    /// <summary>Sets where tutorials are shown. Null stops the running tutorial, which starts over in the next menu.</summary>
    public void BindPresentation(MetaTutorialPresentationRoot? presentationRoot)
    {
        // The old root is let go even if the same one is bound again; otherwise its events would
        // be handled twice.
        if (_presentationRoot is { } last)
        {
            last.StepInputAccepted -= HandleStepInputAccepted;
            last.TargetLost -= HandleTargetLost;
        }

        // Must run before the field is replaced, because the stop hides the overlay through the
        // old root.
        if (!presentationRoot.IsAlive()) StopActiveTutorial();
        _presentationRoot = presentationRoot;
        if (!presentationRoot.IsAlive()) return;
        presentationRoot.StepInputAccepted += HandleStepInputAccepted;
        presentationRoot.TargetLost += HandleTargetLost;
    }

    /// <summary>Starts the unfinished auto-start tutorial with the highest priority.</summary>
    public async Task<bool> TryStartFirstAvailableAsync(CancellationToken cancellationToken = default)
    {
        ApplyLaunchCompletionPolicy();
        // The level is required here even of tutorials with AllowBeforeFirstCompletedLevel. Before
        // that level they start only when asked for by id.
        if (IsActive || !HasFinishedLevel) return false;
        var chosen = default(MetaTutorialDefinition);
        foreach (var definition in Definitions)
        {
            // Comparing with a null priority gives false, so the first candidate is taken. On a
            // tie the earlier one stays: of priorities 5, 7 and 7 the second wins.
            if (definition is { AutoStart: true } && GetStartIndex(definition) >= 0 && !(chosen?.Priority >= definition.Priority)) chosen = definition;
        }

        return chosen is not null && await TryStartTutorialAsync(chosen.TutorialId, cancellationToken);
    }

    public Task<bool> TryStartTutorialAsync(string? tutorialId, CancellationToken cancellationToken = default) =>
        TryStartTutorialAsync(tutorialId, null, cancellationToken);

    /// <summary>
    /// A blank step id makes this an ordinary start, which a completed tutorial refuses.
    /// </summary>
    public Task<bool> TryJumpToStepAsync(string? tutorialId, string? stepId, CancellationToken cancellationToken = default) =>
        TryStartTutorialAsync(tutorialId, stepId, cancellationToken);

    /// <summary>Starts a tutorial and completes when its first step is shown. Returns false if it cannot start now.</summary>
    /// <param name="tutorialId">Compared case-sensitively.</param>
    /// <param name="forcedStepId">The step to start at, even if the tutorial is completed.</param>
    /// <param name="cancellationToken">Stops the tutorial, which would otherwise keep the screen and all other tutorials waiting.</param>
    public async Task<bool> TryStartTutorialAsync(string? tutorialId, string? forcedStepId, CancellationToken cancellationToken)
    {
        ApplyLaunchCompletionPolicy();
        // The level rule holds for a forced step as well; only the check for completion is passed
        // over.
        if (IsActive || Find(tutorialId) is not { HasSteps: true } definition || !IsLevelReached(definition)) return false;
        if (!_presentationRoot.IsAlive())
        {
            Log.Error("MetaTutorialService cannot start tutorial because presentation root is not assigned.");
            return false;
        }

        // Both ways give -1 if there is nothing to start at: the tutorial is completed, or the
        // step id is unknown.
        var index = string.IsNullOrWhiteSpace(forcedStepId)
            ? GetStartIndex(definition)
            : definition.steps!.FindIndex(step => step?.StepId == forcedStepId);
        // Has to come before Register, which runs its callback at once for a cancelled token. The
        // stop would then clear _stepCts just before its token is read below.
        if (index < 0 || cancellationToken.IsCancellationRequested) return false;
        _gameStateSetupService.PrepareBeforeStart(definition);
        _saveService.RequestForceSave();
        (_activeDefinition, _activeStepIndex) = (definition, index);
        _stepCts = new CancellationTokenSource();
        _callerCancellation = cancellationToken.Register(StopActiveTutorial);
        await EnterCurrentStepAsync(_stepCts.Token).Quietly();
        // The step may have failed or been cancelled while it was entered, and both stop the
        // tutorial, so the state gives the answer.
        return IsActive;
    }

    /// <summary>
    /// Checks what a start without a forced step would check, but logs nothing. It can still change
    /// the save, through the launch policy.
    /// </summary>
    public bool CanStartTutorial(string? tutorialId)
    {
        ApplyLaunchCompletionPolicy();
        return !IsActive && _presentationRoot.IsAlive() && Find(tutorialId) is { HasSteps: true } definition
            && IsLevelReached(definition) && GetStartIndex(definition) >= 0;
    }

    public bool IsTutorialCompleted(MetaTutorialDefinition? definition)
    {
        if (definition is null) return false;
        ApplyLaunchCompletionPolicy();
        return IsCompleted(definition);
    }

    public bool IsTutorialCompleted(string tutorialId) => IsTutorialCompleted(Find(tutorialId));

    /// <summary>Marks a tutorial as completed without stopping it. Returns false if it is unknown or already completed.</summary>
    public bool CompleteTutorial(string? tutorialId)
    {
        ApplyLaunchCompletionPolicy();
        // Also false for a tutorial without completable steps, since nothing new is recorded.
        if (Find(tutorialId) is not { } definition || !RecordCompleted(definition)) return false;
        _saveService.RequestForceSave();
        return true;
    }

    /// <summary>
    /// May be called when nothing is running: the registration is then empty or already disposed,
    /// the source is null, and the rest only sets the idle state again.
    /// </summary>
    public void StopActiveTutorial()
    {
        // Without this, a late cancellation by the old caller would stop whichever tutorial is
        // running by then.
        _callerCancellation.Dispose();
        _stepCts?.Cancel();
        _stepCts?.Dispose();
        _stepCts = null;
        if (_presentationRoot.IsAlive()) _presentationRoot.Hide();
        _resolvedHoles.Clear();
        (_activeDefinition, _activeStepIndex) = (null, -1);
        // A completion that is still winding down sees that _stepCts has changed and leaves this
        // flag alone.
        _isCompletingStep = false;
    }

    // For developers.

    public void RestartActiveTutorial()
    {
        if (!IsActive) return;
        // Read before the stop, which empties it.
        var tutorialId = CurrentTutorialId;
        StopActiveTutorial();
        StartTutorialDebug(tutorialId);
    }

    public void StartTutorialDebug(string? tutorialId) => TryStartTutorialAsync(tutorialId).Forget(this);

    public void JumpToStepDebug(string? tutorialId, string? stepId) => TryJumpToStepAsync(tutorialId, stepId).Forget(this);

    public void Dispose()
    {
        _menuLifecycleEvents.MainMenuViewOpened -= HandleMainMenuViewOpened;
        BindPresentation(null);
    }

    Task<bool> IMenuTutorials.TryStartTutorialAsync(string tutorialId, CancellationToken cancellationToken) =>
        TryStartTutorialAsync(tutorialId, null, cancellationToken);

    private MetaTutorialDefinition? Find(string? tutorialId)
    {
        if (string.IsNullOrWhiteSpace(tutorialId)) return null;
        foreach (var definition in Definitions)
        {
            // Missing entries never match, as the id is not null here. If two tutorials share an
            // id, the first is used.
            if (definition?.TutorialId == tutorialId) return definition;
        }

        return null;
    }

    private bool IsLevelReached(MetaTutorialDefinition definition) => definition.AllowBeforeFirstCompletedLevel || HasFinishedLevel;

    /// <summary>The step at which a tutorial starts, or -1 if it is completed or has no steps.</summary>
    private int GetStartIndex(MetaTutorialDefinition definition) => IsCompleted(definition) ? -1 : definition.FirstCompletableIndex;

    /// <summary>
    /// The last completable step alone decides. Without one the index is negative and the tutorial
    /// never counts as completed.
    /// </summary>
    private bool IsCompleted(MetaTutorialDefinition definition) =>
        definition.LastCompletableIndex is >= 0 and var last
        && _projectSaveState.IsMetaTutorialStepCompleted(definition.TutorialId, definition.steps![last]!.StepId);

    /// <summary>
    /// Marks all completable steps, not just the last, and returns whether any was new, so that
    /// callers ask for a save only when something has changed.
    /// </summary>
    private bool RecordCompleted(MetaTutorialDefinition definition)
    {
        var isNew = false;
        foreach (var step in definition.Steps ?? [])
        {
            if (!MetaTutorialDefinition.IsCompletable(step)
                || _projectSaveState.IsMetaTutorialStepCompleted(definition.TutorialId, step!.StepId)) continue;
            _projectSaveState.SetMetaTutorialStepCompleted(definition.TutorialId, step.StepId, true);
            isNew = true;
        }

        return isNew;
    }

    /// <summary>Tutorials are for new players: those who have had the game before are spared most of them.</summary>
    private void ApplyLaunchCompletionPolicy()
    {
        if (_launchCompletionPolicyApplied) return;
        // Set before the install kind is looked at, so the question is settled once for this
        // service whatever the answer.
        _launchCompletionPolicyApplied = true;
        var launch = _userMetaService.Data.lastLaunchInstallKind;
        if (launch is not (AppLaunchInstallKind.VersionUpgrade or AppLaunchInstallKind.SameVersion)) return;
        var isNew = false;
        foreach (var definition in Definitions)
        {
            // PersistAcrossSameVersionLaunches spares a tutorial only on a launch of the same
            // version; after an upgrade it is marked as done like the others.
            if (definition is null || (launch == AppLaunchInstallKind.SameVersion && definition.PersistAcrossSameVersionLaunches)) continue;
            // The operator evaluates its right side each time. With a short-circuiting or,
            // recording would end after the first tutorial that had something new.
            isNew |= RecordCompleted(definition);
        }

        if (isNew) _saveService.RequestForceSave();
    }

    private void HandleMainMenuViewOpened(CancellationToken cancellationToken) => TryStartFirstAvailableAsync(cancellationToken).Forget(this);
}
