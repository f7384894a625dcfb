using Tindervale.Client.Services.Promotion;
using Tindervale.Engine.Core;
using Tindervale.Engine.Platform;
using Tindervale.Engine.Services;

namespace Tindervale.Client.UI.Ads;

/// <summary>
/// Stands in for a publisher where there is none. Ads and interstitials are short cards of the game's own, and what
/// is tracked goes nowhere. The remote values can be tried out with a file.
/// </summary>
public sealed class GamePublisher : IPublisherBackend
{
    private const string PlayersConfigFile = "game-config.json";
    private const string BuiltInConfig = "Configs/remote_config";

    private string? _configJson;
    private AdCard? _card;

    /// <summary>The remote values as JSON. A file in the data folder overrides the one shipped with the game.</summary>
    public string ConfigJson => _configJson ??= FileStore.Exists(PlayersConfigFile)
        ? FileStore.ReadText(PlayersConfigFile)
        : Resources.Text(BuiltInConfig)?.Text ?? "";

    public string PushToken => "";

    public void Start(string appKey) => CrossPromoService.Instance.Init();

    public bool IsRewardedAvailable(string placement) => true;

    /// <summary>Shows an ad card. A request made while one is open fails without a reward.</summary>
    public void ShowRewarded(string placement, Action<bool> closed)
    {
        if (_card.IsAlive()) closed(false);
        else _card = AdCard.Open(() => closed(true), hasPresent: true);
    }

    public bool IsInterstitialAvailable(string placement) => !_card.IsAlive();

    public bool ShowInterstitial(string placement, Action closed)
    {
        if (!IsInterstitialAvailable(placement)) return false;
        _card = AdCard.Open(closed, hasPresent: false);
        return true;
    }

    public void Track(string name, IReadOnlyDictionary<string, object?> values)
    {
    }

    public bool KeepsConsent => false;

    public void RevokeConsent()
    {
    }

    public void RequestPushToken()
    {
    }

    public bool IsAppInstalled(string scheme) => false;

    public void ShowCatalogue(string source, string parameters)
    {
    }
}
