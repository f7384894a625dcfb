namespace Tindervale.Gameplay.Content.Configs;

/// <summary>The authored tuning of what surrounds the battles of a run.</summary>
public sealed class GameplayLoopSettings
{
    /// <summary>Begins a run as soon as the gameplay scene is there.</summary>
    public bool autoStartOnSceneLoad = true;

    /// <summary>Offers in the battle shop's strip.</summary>
    public int shopOfferCount = 3;

    public float perksPlaceholderDuration = 2f;

    /// <summary>How many of the owned perks one random upgrade improves.</summary>
    public int ownedPerksRandomUpgradeCount = 3;
}
