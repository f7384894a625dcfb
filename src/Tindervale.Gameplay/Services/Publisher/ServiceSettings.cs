using Tindervale.Engine.Core;
using Tindervale.Engine.Services;

namespace Tindervale.Gameplay.Services.Publisher;

/// <summary>
/// Keys and addresses of the services outside the game. They come with a build, in services.json, and never stand in the
/// source; while one is empty the game does without that service.
/// </summary>
public sealed class ServiceSettings
{
    /// <summary>The key that starts the publisher's services.</summary>
    public string publisherAppKey = "";

    /// <summary>The key of the second analytics service.</summary>
    public string eventsApiKey = "";

    /// <summary>An https address that answers 204 with an empty body. Without one the game counts as online.</summary>
    public string probeUrl = "";

    /// <summary>The https address of a service that tells the time, up to its path.</summary>
    public string timeServiceUrl = "";

    /// <summary>The https address that lists the publisher's other games.</summary>
    public string promotionUrl = "";

    /// <summary>The https address of a store page, up to the id of the game.</summary>
    public string storePageUrl = "";

    /// <summary>The https address of the publisher's page on privacy.</summary>
    public string privacyPolicyUrl = "";

    /// <summary>The https address of the publisher's terms of use.</summary>
    public string termsOfUseUrl = "";

    /// <summary>The https address of the page where players get help.</summary>
    public string supportUrl = "";

    private static ServiceSettings? s_current;

    public static ServiceSettings Current => s_current ??= Load();

    public static void ResetStaticState() => s_current = null;

    private static ServiceSettings Load()
    {
        try
        {
            return RecordJson.Read<ServiceSettings>(Resources.Text("Configs/services")?.Text) ?? new ServiceSettings();
        }
        catch (ArgumentException e)
        {
            Log.Error($"{nameof(ServiceSettings)} could not be read; the game does without outside services. {e.Message}");
            return new ServiceSettings();
        }
    }
}
