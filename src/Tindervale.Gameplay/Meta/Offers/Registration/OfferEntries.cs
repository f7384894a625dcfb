using System.Runtime.CompilerServices;

namespace Tindervale.Gameplay.Meta.Offers.Registration;

/// <summary>Holds one entry for each offer id. Nothing can be added once frozen.</summary>
/// <param name="subject">The registry's name in error messages.</param>
/// <param name="entryName">An entry's name in error messages, if it differs from the subject.</param>
internal sealed class OfferEntries<T>(string subject, string? entryName = null)
{
    private readonly Dictionary<string, T> _entries = new(StringComparer.Ordinal);
    private bool _isFrozen;

    public void Add(string offerId, T entry, [CallerArgumentExpression(nameof(entry))] string? parameter = null)
    {
        if (_isFrozen) throw new InvalidOperationException($"Offer {subject} registrations are frozen.");
        if (string.IsNullOrWhiteSpace(offerId)) throw new ArgumentException("Offer id is empty.", nameof(offerId));
        if (entry is null) throw new ArgumentNullException(parameter);
        if (!_entries.TryAdd(offerId, entry))
            throw new InvalidOperationException($"Offer {entryName ?? subject} is already registered: {offerId}.");
    }

    public void Freeze() => _isFrozen = true;

    public bool Has(string offerId) => _entries.ContainsKey(offerId);

    public T Get(string offerId) => _entries[offerId];

    public T? Find(string offerId) => _entries.GetValueOrDefault(offerId);
}
