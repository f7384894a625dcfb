namespace Tindervale.Gameplay.Services.Publisher;

/// <summary>Remote values that must make sense whatever was sent.</summary>
public sealed class OstrelKitVariableProvider
{
    public const int DefaultRateUsUnlockLevel = 7;

    public int GetRateUsUnlockLevel() =>
        OstrelKit.gameConfig.rate_us_unlock_level is >= 1 and var level ? level : DefaultRateUsUnlockLevel;
}
