namespace Tindervale.Gameplay.Meta.Offers;

/// <summary>How an offer's popup came to open. The numbers are stored in save files.</summary>
public enum OfferShowMode
{
    Automatic = 0,
    Manual = 1,
    Gameplay = 2,
}
