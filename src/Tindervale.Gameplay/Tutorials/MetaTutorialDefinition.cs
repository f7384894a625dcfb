using Tindervale.Engine.Services;

namespace Tindervale.Gameplay.Tutorials;

/// <summary>All tutorials of the menu. List order breaks ties in priority.</summary>
public sealed class MetaTutorialCatalogSO : DataAsset
{
    public List<MetaTutorialDefinition?>? tutorials = [];

    public IReadOnlyList<MetaTutorialDefinition?>? Tutorials => tutorials;
}

/// <summary>A tutorial of the menu: it points at one control after the other.</summary>
public sealed class MetaTutorialDefinition : DataAsset
{
    public string? tutorialId = "";

    /// <summary>Among the tutorials that could auto-start, the highest priority wins.</summary>
    public int priority;

    /// <summary>Starts by itself when the main menu opens.</summary>
    public bool autoStart = true;

    /// <summary>Keeps the tutorial on offer in later launches of the same game version.</summary>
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

    /// <summary>Whether a step has an id. Steps without one are never shown.</summary>
    public static bool IsCompletable(MetaTutorialStepData? step) => !string.IsNullOrWhiteSpace(step?.StepId);

    public int NextCompletableIndex(int after) =>
        steps is not null && after + 1 < steps.Count ? steps.FindIndex(after + 1, IsCompletable) : -1;
}
