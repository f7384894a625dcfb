/*
 * Carries the offer state of the save: instances in three lists, the history of what was shown and
 * bought, and the time of the last automatic popup. ProgressSaveDto calls EnsureInitialized, which
 * replaces null lists and a negative popup time. Entries are left as they were read, so they can
 * be null or hold null ids.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Tindervale.Gameplay.Meta.Offers;

namespace Tindervale.Gameplay.Save.Format;

public sealed class OffersSaveDto
{
    public List<OfferInstanceSaveDto?> Pending { get; set; } = [];
    public List<OfferInstanceSaveDto?> Hot { get; set; } = [];
    public List<OfferInstanceSaveDto?> Cooldown { get; set; } = [];
    public List<OfferShownSaveDto?> Shown { get; set; } = [];
    public List<OfferPurchasedSaveDto?> Purchased { get; set; } = [];
    public long LastAutoPopupUtcTicks { get; set; }

    public void EnsureInitialized()
    {
        Pending ??= [];
        Hot ??= [];
        Cooldown ??= [];
        Shown ??= [];
        Purchased ??= [];
        LastAutoPopupUtcTicks = Math.Max(0, LastAutoPopupUtcTicks);
    }
}

public sealed class OfferInstanceSaveDto
{
    public string? InstanceId { get; set; } = "";
    public string? OfferId { get; set; } = "";

    /// <summary>
    /// A null context leaves the key out of the file, and a missing key reads back as null, so
    /// nothing is lost. The other record types with a context do the same.
    /// </summary>
    [JsonProperty(NullValueHandling = NullValueHandling.Ignore)]
    public OfferContextSaveDto? Context { get; set; }

    public long CreatedAtUtcTicks { get; set; }
    public long HotStartedAtUtcTicks { get; set; }
    public long ExpiredAtUtcTicks { get; set; }
    public int PurchaseCount { get; set; }
    public long TriggeredAtUtcTicks { get; set; }
}

public sealed class OfferShownSaveDto
{
    public string? InstanceId { get; set; } = "";
    public string? OfferId { get; set; } = "";

    [JsonProperty(NullValueHandling = NullValueHandling.Ignore)]
    public OfferContextSaveDto? Context { get; set; }

    public long ShownAtUtcTicks { get; set; }

    /// <summary>An <see cref="OfferShowMode"/>.</summary>
    public int ShowMode { get; set; }
}

public sealed class OfferPurchasedSaveDto
{
    public string? InstanceId { get; set; } = "";
    public string? OfferId { get; set; } = "";

    [JsonProperty(NullValueHandling = NullValueHandling.Ignore)]
    public OfferContextSaveDto? Context { get; set; }

    public string? ProductId { get; set; } = "";
    public int ProductIndex { get; set; }
    public int PurchaseCount { get; set; }
    public long PurchasedAtUtcTicks { get; set; }
    public bool IsMigrated { get; set; }
}

/// <summary>An offer's context; left out of the file for offers that need none.</summary>
public sealed class OfferContextSaveDto
{
    public string? ContextType { get; set; } = "";
    /// <summary>
    /// A context whose file lacks this key counts as version 1.
    /// </summary>
    public int ContextVersion { get; set; } = 1;
    /// <summary>
    /// The empty brackets build an empty JSON object here, not an array.
    /// </summary>
    public JObject? Payload { get; set; } = [];
}
