namespace Tindervale.Gameplay.Meta.Offers.Registration;

/// <summary>What a filter judges by.</summary>
/// <param name="Instance">For an offer that does not exist yet, one that stands in for it.</param>
/// <param name="CompletedLevel">How many levels the player has completed.</param>
/// <param name="ShowMode">How the popup would open; taking an offer counts as manual.</param>
public readonly record struct OfferFilterRequest(
    OfferConfigData Config, OfferInstanceStateData Instance, OfferContext Context, int CompletedLevel, OfferShowMode ShowMode);
