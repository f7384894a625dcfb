using System.Diagnostics.CodeAnalysis;
using Tindervale.Engine.Core;
using Tindervale.Gameplay.Meta.Offers.Registration;

namespace Tindervale.Gameplay.Meta.Offers;

/// <summary>
/// Reads the contexts of offers and asks their filters. What is wrong with a saved context or an authored filter is
/// logged once for each offer, which is then left out.
/// </summary>
internal sealed class OfferEligibility(
    OfferContextRegistry contexts, OfferFilterRegistry filters, IOfferPlayerLevelProvider levelProvider)
{
    private readonly HashSet<string> _logged = new(StringComparer.Ordinal);

    public bool TryResolveContext(OfferInstanceStateData instance, [NotNullWhen(true)] out OfferContext? context)
    {
        if (contexts.TryResolve(instance.Context, out context, out var error)) return true;
        LogContextError(instance, error);
        return false;
    }

    /// <summary>Whether the instance has that offer id and an equal context.</summary>
    public bool IsSame(OfferInstanceStateData instance, string offerId, OfferContextEnvelopeData context)
    {
        if (instance.OfferId != offerId) return false;
        if (contexts.AreEqual(instance.Context, context, out var areEqual, out var error)) return areEqual;
        LogContextError(instance, error);
        return false;
    }

    public bool Passes(OfferInstanceStateData instance, OfferConfigData config, OfferContext context, OfferShowMode showMode)
    {
        var level = Math.Max(0, levelProvider.CompletedLevel);
        if (level < config.MinLevelFilter || (config.MaxLevelFilter > 0 && level > config.MaxLevelFilter)) return false;
        var request = new OfferFilterRequest(config, instance, context, level, showMode);
        if (!filters.EvaluateRequired(config.Id, request)) return false;
        if (OfferFilterExpression.TryEvaluate(config.CustomFilter, filters, request, out var result, out var error)) return result;
        if (_logged.Add(instance.InstanceId + "\n" + config.CustomFilter)) Log.Error($"Offer '{config.Id}' filter failed. {error}");
        return false;
    }

    public void ForgetLogged() => _logged.Clear();

    private void LogContextError(OfferInstanceStateData instance, string error)
    {
        if (_logged.Add(instance.InstanceId)) Log.Error($"Offer '{instance.OfferId}' context failed. {error}");
    }
}
