namespace Tindervale.Engine.Platform;

/// <summary>What the publisher's services do behind the game's own facade.</summary>
public interface IPublisherBackend
{
    /// <summary>The remote configuration, or empty text for none.</summary>
    string ConfigJson { get; }

    /// <summary>The push token; empty until one was requested and granted.</summary>
    string PushToken { get; }

    /// <summary>Whether the publisher holds a consent of the player that can be revoked.</summary>
    bool KeepsConsent { get; }

    void Start(string appKey);

    bool IsRewardedAvailable(string placement);

    /// <summary>Calls back exactly once, with true if the reward was earned.</summary>
    void ShowRewarded(string placement, Action<bool> closed);

    bool IsInterstitialAvailable(string placement);

    /// <summary>Returns true if an ad is shown; only then is the callback called, once.</summary>
    bool ShowInterstitial(string placement, Action closed);

    void Track(string name, IReadOnlyDictionary<string, object?> values);

    void RevokeConsent();

    void RequestPushToken();

    /// <summary>Whether another game of the publisher is on this machine.</summary>
    bool IsAppInstalled(string scheme);

    /// <summary>Shows the publisher's other games.</summary>
    void ShowCatalogue(string source, string parameters);
}
