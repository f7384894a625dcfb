namespace Tindervale.Gameplay.Save.Player;

/// <summary>A finished step of a menu tutorial.</summary>
public sealed record MetaTutorialCompletedStepData(string TutorialId, string StepId)
{
    public bool IsValid => !string.IsNullOrWhiteSpace(TutorialId) && !string.IsNullOrWhiteSpace(StepId);
}
