using Tindervale.Engine.Services;

namespace Tindervale.Gameplay.Tutorials;

/// <summary>All tutorials of the menu. Of equally urgent ones the first starts first.</summary>
public sealed class MetaTutorialCatalogSO : DataAsset
{
    public List<MetaTutorialDefinition?>? tutorials = [];

    public IReadOnlyList<MetaTutorialDefinition?>? Tutorials => tutorials;
}

/// <summary>A tutorial of the menu: it points at one control after the other.</summary>
public sealed class MetaTutorialDefinition : DataAsset
{
    public string? tutorialId = "";

    /// <summary>Of those that could start by themselves the highest does.</summary>
    public int priority;

    /// <summary>Starts by itself when the main menu opens.</summary>
    public bool autoStart = true;

    /// <summary>Is still offered when the same version of the game is started again.</summary>
    public bool persistAcrossSameVersionLaunches;

    public bool allowBeforeFirstCompletedLevel;

    public List<MetaTutorialStepData?>? steps = [];

    public string TutorialId => tutorialId ?? "";

    public int Priority => priority;

    public bool AutoStart => autoStart;

    public bool PersistAcrossSameVersionLaunches => persistAcrossSameVersionLaunches;

    public bool AllowBeforeFirstCompletedLevel => allowBeforeFirstCompletedLevel;

    public IReadOnlyList<MetaTutorialStepData?>? Steps => steps;

    public bool HasSteps => steps is { Count: > 0 };

    /// <summary>The first step that can be done; -1 without one.</summary>
    public int FirstCompletableIndex => NextCompletableIndex(-1);

    public int LastCompletableIndex => steps?.FindLastIndex(IsCompletable) ?? -1;

    /// <summary>A step without an id is never shown.</summary>
    public static bool IsCompletable(MetaTutorialStepData? step) => !string.IsNullOrWhiteSpace(step?.StepId);

    public int NextCompletableIndex(int after) =>
        steps is not null && after + 1 < steps.Count ? steps.FindIndex(after + 1, IsCompletable) : -1;
}
