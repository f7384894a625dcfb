using System.Diagnostics.CodeAnalysis;
using Newtonsoft.Json.Linq;

namespace Tindervale.Gameplay.Meta.Offers;

/// <summary>The stored form of an offer's context. The payload's shape belongs to the context type and its version.</summary>
public sealed class OfferContextEnvelopeData
{
    /// <summary>The type of offers that need no context. Type names ignore letter case.</summary>
    public const string EmptyContextType = "Empty";

    public OfferContextEnvelopeData()
    {
    }

    /// <summary>Keeps a copy of <paramref name="payload"/>.</summary>
    public OfferContextEnvelopeData(string? contextType, int contextVersion, JObject? payload)
    {
        ContextType = contextType;
        ContextVersion = contextVersion;
        Payload = (JObject?)payload?.DeepClone();
    }

    [AllowNull]
    public string ContextType { get; set => field = value ?? ""; } = "";

    public int ContextVersion { get; set => field = Math.Max(1, value); } = 1;

    [AllowNull]
    public JObject Payload { get; set => field = value ?? []; } = [];

    public bool IsEmpty => ContextType.Equals(EmptyContextType, StringComparison.OrdinalIgnoreCase);

    public OfferContextEnvelopeData Clone() => new(ContextType, ContextVersion, Payload);
}
