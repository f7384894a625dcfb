namespace Tindervale.Gameplay.Meta.Offers.Registration;

public enum OfferLifecycleMode
{
    /// <summary>The offer ends by itself and counts against the number of running offers.</summary>
    Standard = 0,

    /// <summary>The offer's own feature ends it.</summary>
    Manual = 1,
}

public sealed class OfferLifecycleRegistry
{
    private readonly OfferEntries<OfferLifecycleMode> _modes = new("lifecycle");

    public void Register(string offerId, OfferLifecycleMode mode) => _modes.Add(offerId, mode);

    public void Freeze() => _modes.Freeze();

    public OfferLifecycleMode Resolve(string offerId) => _modes.Find(offerId);
}
