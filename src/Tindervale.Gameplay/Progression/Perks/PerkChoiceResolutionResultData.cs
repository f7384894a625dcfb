namespace Tindervale.Gameplay.Progression.Perks;

/// <summary>How an attempt to take a card went.</summary>
public sealed class PerkChoiceResolutionResultData
{
    public string choiceId = "";
    public string entryId = "";
    public PerkChoiceResolutionKind resolutionKind;
    public PerkChoiceResolutionStatus status = PerkChoiceResolutionStatus.Failed;

    /// <summary>Why the attempt ended as it did, for logs.</summary>
    public string reason = "";
}
