/*
 * Keeps two sets of offer conditions: named filters, looked up by the first part of a token, and
 * required filters, looked up by offer id. Registrations check their arguments up front and come
 * before Freeze, after which they throw, while lookups work at any time. TryEvaluate splits a
 * token, turns each text parameter into the type declared for it and passes the typed values to
 * the filter's evaluator. Wrong tokens are reported through an error text rather than an
 * exception, which lets an expression parser pass the message on.
 */
using System.Diagnostics.CodeAnalysis;
using System.Globalization;

namespace Tindervale.Gameplay.Meta.Offers.Registration;

/// <summary>
/// The conditions for offers: those with a name, which the table combines, and those that hold for an offer whatever the
/// table says.
/// </summary>
public sealed class OfferFilterRegistry
{
    private const char ParameterSeparator = '_';

    /// <summary>
    /// Named filters ignore case, so "showmodelevel" finds "ShowModeLevel"; the offer ids below
    /// must match exactly.
    /// </summary>
    private readonly Dictionary<string, Registration> _filters = new(StringComparer.OrdinalIgnoreCase);
    private readonly Dictionary<string, List<Func<OfferFilterRequest, bool>>> _requiredFilters = new(StringComparer.Ordinal);
    private bool _isFrozen;

    /// <param name="parameterTypes">Each of them int, float or string.</param>
    public void Register(
        string filterId, IReadOnlyList<Type> parameterTypes, Func<OfferFilterRequest, IReadOnlyList<object>, bool> evaluator)
    {
        ThrowIfFrozen();
        if (string.IsNullOrWhiteSpace(filterId)) throw new ArgumentException("Filter id is empty.", nameof(filterId));
        // TryEvaluate takes the text before the first '_' as the id, so an id containing one could
        // never be found.
        if (filterId.Contains(ParameterSeparator)) throw new ArgumentException("Filter id cannot contain '_'.", nameof(filterId));
        ArgumentNullException.ThrowIfNull(parameterTypes);
        ArgumentNullException.ThrowIfNull(evaluator);
        if (_filters.ContainsKey(filterId.Trim())) throw new InvalidOperationException($"Offer filter is already registered: {filterId}.");
        if (parameterTypes.Any(type => type != typeof(int) && type != typeof(float) && type != typeof(string)))
            throw new InvalidOperationException($"Offer filter parameters support only int, float and string. Filter: {filterId}.");
        _filters.Add(filterId.Trim(), new Registration([.. parameterTypes], evaluator));
    }

    /// <summary>Adds a condition without which the offer is never shown.</summary>
    public void RegisterRequired(string offerId, Func<OfferFilterRequest, bool> evaluator)
    {
        ThrowIfFrozen();
        if (string.IsNullOrWhiteSpace(offerId)) throw new ArgumentException("Offer id is empty.", nameof(offerId));
        ArgumentNullException.ThrowIfNull(evaluator);
        // An offer may have several required conditions; they gather in one list under the trimmed
        // id.
        if (!_requiredFilters.TryGetValue(offerId.Trim(), out var filters)) _requiredFilters.Add(offerId.Trim(), filters = []);
        filters.Add(evaluator);
    }

    public void Freeze() => _isFrozen = true;

    /// <summary>
    /// An offer with no required conditions passes, as does a null id. Otherwise all must hold, and
    /// the first that fails ends the check.
    /// </summary>
    public bool EvaluateRequired(string? offerId, OfferFilterRequest request) =>
        offerId is null || !_requiredFilters.TryGetValue(offerId, out var filters) || filters.TrueForAll(filter => filter(request));

    /// <summary>Evaluates one filter, named with its parameters as in "ShowModeLevel_1_3_5".</summary>
    public bool TryEvaluate(string token, OfferFilterRequest request, out bool result, [NotNullWhen(false)] out string? error)
    {
        result = false;
        // "ShowModeLevel_1_3_5" gives four parts: the id and three parameters. A string parameter
        // therefore cannot contain '_' itself.
        var parts = token.Split(ParameterSeparator);
        var id = parts[0].Trim();
        if (!_filters.TryGetValue(id, out var filter))
        {
            error = $"Unknown offer filter '{id}'.";
            return false;
        }

        var types = filter.ParameterTypes;
        if (parts.Length - 1 != types.Length)
        {
            error = $"Offer filter '{id}' expects {types.Length} parameters, but received {parts.Length - 1}.";
            return false;
        }

        var parameters = new object[types.Length];
        for (var i = 0; i < types.Length; i++)
        {
            if (!TryParse(parts[i + 1].Trim(), types[i], out var parameter))
            {
                error = $"Offer filter '{id}' cannot parse parameter {i + 1} as {types[i].Name}.";
                return false;
            }

            parameters[i] = parameter;
        }

        error = null;
        // The evaluator runs only after all parameters have parsed. A false result here is a valid
        // answer, unlike a false return value, which means that the token is wrong.
        result = filter.Evaluator(request, parameters);
        return true;
    }

    /// <summary>
    /// Boxes the value as exactly the declared type, so an evaluator must cast to int, float or
    /// string accordingly.
    /// </summary>
    private static bool TryParse(string text, Type type, out object value)
    {
        value = text;
        if (type == typeof(string)) return true;
        if (type == typeof(float))
        {
            var isNumber = OfferNumbers.TryParse(text, out var number);
            value = number;
            return isNumber;
        }

        // Only int is left here, because Register admits no other types. "1.5" fails instead of
        // being rounded.
        var isWhole = int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out var whole);
        value = whole;
        return isWhole;
    }

    private void ThrowIfFrozen()
    {
        if (_isFrozen) throw new InvalidOperationException("Offer filter registrations are frozen.");
    }

    private sealed record Registration(Type[] ParameterTypes, Func<OfferFilterRequest, IReadOnlyList<object>, bool> Evaluator);
}
