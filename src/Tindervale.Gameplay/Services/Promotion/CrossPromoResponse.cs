using Newtonsoft.Json;

namespace Tindervale.Gameplay.Services.Promotion;

// The fields are the keys of the server's answer.

public sealed class CrossPromoResponse
{
    public CrossPromoResponseLine[] lines = [];
}

/// <summary>One film about another game of the publisher; a game may have several.</summary>
[JsonObject(ItemNullValueHandling = NullValueHandling.Ignore)]
public sealed class CrossPromoResponseLine
{
    public string external_id = "";
    public string app_title = "";
    public string app_store_id = "";

    /// <summary>The scheme by which the system checks whether the game is installed.</summary>
    public string app_scheme = "";

    /// <summary>The address that counts a click; the click id is appended to it.</summary>
    public string click_url = "";

    public string impression_url = "";

    /// <summary>Where a click leads; the store's page without one.</summary>
    public string result_url = "";

    public string creative_text = "";
    public string creative_button = "";
    public string creative_type = "";
    public string creative_url = "";

    /// <summary>A click leads to the publisher's catalogue instead.</summary>
    public bool hasCatalog;

    public string catalogParams = "";

    /// <summary>Whether the film has been downloaded.</summary>
    public bool WasLoaded { get; set; }

    public bool WasInstalled { get; set; }

    public string LocalName => field ??= CrossPromoCatalog.FilePrefix + external_id
        + (creative_type == "video" ? CrossPromoCatalog.VideoExtension : "");

    /// <summary>
    /// Whether the id is safe as part of a file name: only letters, digits, "-" and "_".
    /// </summary>
    public bool HasSafeId => external_id is { Length: > 0 and <= 64 }
        && external_id.All(letter => char.IsAsciiLetterOrDigit(letter) || letter is '-' or '_');
}
