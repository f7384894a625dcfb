/*
 * Holds the ids that join table rows, feature registrations and stored offers and purchases; they
 * are compared as text, so changing a value cuts the link to what was saved under the old one.
 */
namespace Tindervale.Gameplay.Meta.Offers;

/// <summary>The offers that the game itself knows; rows of the table name them.</summary>
public static class FiatOfferIds
{
    public const string GENERAL_PASS = "GeneralPass";
    public const string NO_INTERSTITIALS = "NoInterstitials";
    public const string X2_GAME_SPEED = "X2GameSpeed";
    public const string ADS_TICKETS = "AdsTickets";
    public const string FULL_ENERGY_PACK = "FullEnergyPack";
    public const string UNIQUE_OFFER = "UniqueOffer";
    public const string STARTER_BUNDLE = "StarterBundle";
    public const string TURBO_ADD = "TurboAdd";
    public const string TURBO_VIP = "TurboVip";
    public const string TALENT_PROGRESSION = "TalentProgression";

    /// <summary>
    /// Listed by hand: a new constant is missing here until it is added as well.
    /// </summary>
    public static IReadOnlyList<string> All { get; } =
    [
        GENERAL_PASS, NO_INTERSTITIALS, X2_GAME_SPEED, ADS_TICKETS, FULL_ENERGY_PACK,
        UNIQUE_OFFER, STARTER_BUNDLE, TURBO_ADD, TURBO_VIP, TALENT_PROGRESSION,
    ];
}
