using Tindervale.Gameplay.Save.Player;

namespace Tindervale.Gameplay.Progression.Perks;

public static class PerkChoiceAdsUsageRules
{
    public const int MaxUsesPerLevel = 3;
}

/// <summary>How often the player can still reroll a perk choice, or claim all its cards, for an ad. Kept in the save.</summary>
/// <param name="saveAction">Asks for a save; runs after every change.</param>
public sealed class PerkChoiceAdsUsesPlayerPrefsStorage(ProjectSaveState projectSaveState, Action? saveAction)
{
    private readonly ProjectSaveState _projectSaveState =
        projectSaveState ?? throw new ArgumentNullException(nameof(projectSaveState));

    public int LoadRerollRemainingUsesOrDefault(int defaultUses) =>
        Math.Max(0, _projectSaveState.PerkChoiceRerollAdsRemainingUses ?? defaultUses);

    public int LoadClaimAllRemainingUsesOrDefault(int defaultUses) =>
        Math.Max(0, _projectSaveState.PerkChoiceClaimAllAdsRemainingUses ?? defaultUses);

    public void SaveRerollRemainingUses(int remainingUses)
    {
        _projectSaveState.PerkChoiceRerollAdsRemainingUses = remainingUses;
        saveAction?.Invoke();
    }

    public void SaveClaimAllRemainingUses(int remainingUses)
    {
        _projectSaveState.PerkChoiceClaimAllAdsRemainingUses = remainingUses;
        saveAction?.Invoke();
    }

    /// <summary>Refills both counters, at the start of a level.</summary>
    public void ResetAll(int maxUses)
    {
        SaveRerollRemainingUses(maxUses);
        SaveClaimAllRemainingUses(maxUses);
    }
}
