namespace Tindervale.Gameplay.Meta.Offers.Registration;

/// <summary>
/// What tells several instances of one offer apart, and what its feature must know of each. Contexts are plain records:
/// their public members are saved.
/// </summary>
public abstract class OfferContext;

/// <summary>For offers that exist only once.</summary>
public sealed class EmptyOfferContext : OfferContext;

/// <summary>A context that stands for one product of the offer: no other can be taken.</summary>
public interface IOfferProductContext
{
    int ProductIndex { get; }
}

public interface IOfferContextComparer
{
    bool Equals(OfferContext left, OfferContext right);
}

/// <summary>Compares contexts of one class by a function.</summary>
public sealed class DelegateOfferContextComparer<T> : IOfferContextComparer where T : OfferContext
{
    private readonly Func<T, T, bool> _equals;

    public DelegateOfferContextComparer(Func<T, T, bool> equals)
    {
        ArgumentNullException.ThrowIfNull(equals);
        _equals = equals;
    }

    public bool Equals(OfferContext left, OfferContext right) => left is T a && right is T b && _equals(a, b);
}
