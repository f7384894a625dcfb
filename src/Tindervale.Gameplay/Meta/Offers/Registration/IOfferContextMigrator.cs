using Newtonsoft.Json.Linq;

namespace Tindervale.Gameplay.Meta.Offers.Registration;

/// <summary>Brings saved contexts of older versions into the present form.</summary>
public interface IOfferContextMigrator
{
    bool TryMigrate(int sourceVersion, int targetVersion, JObject sourcePayload, out JObject? migratedPayload, out string? error);
}
