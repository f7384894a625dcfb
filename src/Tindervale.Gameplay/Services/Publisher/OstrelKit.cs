/*
 * Forwards ads, events and other publisher calls to whatever backend Machine.Publisher holds at
 * that moment, so nothing is bound here beforehand. The tracking methods choose an event name and
 * its keys, some through a helper for a family of events, and end in Track, which builds a
 * dictionary for the backend. The state kept here is the parsed remote values and the JSON text
 * they came from; gameConfig renews both when the text changes, and ResetStaticState clears both.
 */
using Tindervale.Engine.Core;
using Tindervale.Engine.Platform;
using Tindervale.Engine.Services;

namespace Tindervale.Gameplay.Services.Publisher;

/// <summary>Whether the publisher counts an event only so many times.</summary>
public enum OZEventLimit
{
    Disabled = 0,
    Enabled = 1,
}

/// <summary>The settings with which the publisher's services start.</summary>
public sealed class OstrelKitConfig
{
    public string appKey = "";
}

/// <summary>
/// The publisher's services: ads, remote values, events. Calls go to this machine's publisher backend; without
/// one there are no ads, and events go nowhere. Nothing is caught here.
/// </summary>
public static class OstrelKit
{
    /// <summary>
    /// Belongs together with s_gameConfigJson: the object is valid only for that text.
    /// </summary>
    private static OstrelKitGameConfig? s_gameConfig;
    private static string? s_gameConfigJson;

    /// <summary>The remote values as they are now. Ask at the moment of the decision and keep nothing: they may arrive late.</summary>
    public static OstrelKitGameConfig gameConfig
    {
        get
        {
            // Compared by content at each access. While the text is unchanged callers get the same
            // object, so a field that one of them changes is changed for all.
            var json = Backend?.ConfigJson ?? "";
            if (s_gameConfig is not null && json == s_gameConfigJson) return s_gameConfig;
            // Read returns defaults for text it cannot parse, and these are kept under that text.
            // A broken document is therefore parsed and logged once, not at each access, until
            // other text arrives.
            s_gameConfigJson = json;
            return s_gameConfig = Read(json);
        }
    }

    /// <summary>
    /// Looked up anew at each use and null when there is no backend, which is why the members below
    /// use ?. with a fallback.
    /// </summary>
    private static IPublisherBackend? Backend => Machine.Publisher;

    public static void init(OstrelKitConfig config) => Backend?.Start(config.appKey);

    public static bool isInterstitialAvailable(string place, int countdown) => Backend?.IsInterstitialAvailable(place) ?? false;

    public static bool isRewardedPlacementAvailable(string place) => Backend?.IsRewardedAvailable(place) ?? false;

    /// <summary>Requests an interstitial. Returns true if one is shown; only then is the callback called, once.</summary>
    public static bool showInterstitial(string place, Action onCloseCallback) =>
        Backend?.ShowInterstitial(place, onCloseCallback) ?? false;

    /// <summary>Shows a rewarded ad. The callback is called once, with true only if the reward was earned.</summary>
    public static void showRewarded(string place, Action<bool> onCloseCallback)
    {
        // Without a backend the callback runs at once, before this method returns, so the caller
        // must have its state ready before the call. showInterstitial differs: it returns false
        // there and leaves the caller to go on by itself.
        if (Backend is { } backend) backend.ShowRewarded(place, onCloseCallback);
        else onCloseCallback(false);
    }

    public static void trackLevelStarted(string tag, int level, long score, string extra1) =>
        TrackLevel("level_started", tag, level, score, extra1);

    public static void trackLevelCompleted(string tag, int level, long score, string extra1) =>
        TrackLevel("level_completed", tag, level, score, extra1);

    public static void trackLevelFailed(string tag, int level, long score, string extra1) =>
        TrackLevel("level_failed", tag, level, score, extra1);

    /// <summary>
    /// Carries no score, unlike the two events that end an extra level.
    /// </summary>
    public static void trackLevelExtraStarted(string tag, int number, string extra1, string extra2) =>
        Track("level_extra_started", ("tag", tag), ("number", number), ("extra1", extra1), ("extra2", extra2));

    /// <summary>
    /// Score comes before number here, while the plain level events take the level before the
    /// score. An int converts silently to long, so two swapped int arguments still compile.
    /// </summary>
    public static void trackLevelExtraCompleted(string tag, long score, int number, string extra1, string extra2) =>
        TrackLevelExtraEnd("level_extra_completed", tag, score, number, extra1, extra2);

    public static void trackLevelExtraFailed(string tag, long score, int number, string extra1, string extra2) =>
        TrackLevelExtraEnd("level_extra_failed", tag, score, number, extra1, extra2);

    /// <summary>
    /// The custom data stays one nested value under its own key and is not merged into the event,
    /// so its keys cannot clash with the others. Null is passed on as null.
    /// </summary>
    public static void trackChunkStarted(string name, int sequenceNumber, IReadOnlyDictionary<string, object?>? customData, string tag) =>
        Track("chunk_started", ("name", name), ("sequenceNumber", sequenceNumber), ("customData", customData), ("tag", tag));

    /// <summary>
    /// Takes neither name nor number, so the event does not itself say which chunk ended, except
    /// through the custom data or tag.
    /// </summary>
    public static void trackChunkCompleted(IReadOnlyDictionary<string, object?>? customData, string tag) =>
        Track("chunk_completed", ("customData", customData), ("tag", tag));

    public static void trackChunkFailed(IReadOnlyDictionary<string, object?>? customData, string tag) =>
        Track("chunk_failed", ("customData", customData), ("tag", tag));

    public static void trackTutorialStep(string tutorialName, string stepName) =>
        Track("tutorial_step", ("tutorialName", tutorialName), ("stepName", stepName));

    /// <summary>
    /// The amount is sent as given in all four currency events; the direction lies in the event's
    /// name, not in a sign.
    /// </summary>
    public static void trackSoftIncome(long amount, long total, string place, string extra) =>
        TrackCurrency("soft_income", amount, total, place, extra);

    public static void trackSoftOutcome(long amount, long total, string place, string extra) =>
        TrackCurrency("soft_outcome", amount, total, place, extra);

    public static void trackHardIncome(long amount, long total, string place, string extra) =>
        TrackCurrency("hard_income", amount, total, place, extra);

    public static void trackHardOutcome(long amount, long total, string place, string extra) =>
        TrackCurrency("hard_outcome", amount, total, place, extra);

    /// <summary>
    /// The caller names the event. param3 is fixed at 0L, a long like the two parameters before it.
    /// </summary>
    public static void trackTagEvent(
        string eventName, string tag, long eventParam1, long eventParam2, string eventExtra1, string eventExtra2) => Track(
        eventName, ("tag", tag), ("param1", eventParam1), ("param2", eventParam2), ("param3", 0L),
        ("extra1", eventExtra1), ("extra2", eventExtra2));

    /// <summary>
    /// A null context still sends its key, with null as the value.
    /// </summary>
    public static void trackScreen(string screen, int param1, string? context) =>
        Track("screen", ("screen", screen), ("param1", param1), ("context", context));

    public static void trackClick(string screen, string element, int param1, string? context) =>
        Track("click", ("screen", screen), ("element", element), ("param1", param1), ("context", context));

    /// <summary>
    /// Without values Track hands over an empty dictionary, not null.
    /// </summary>
    public static void trackApplicationLoaded() => Track("application_loaded");

    /// <summary>
    /// The limit travels as the enum value itself, neither as a number nor as text.
    /// </summary>
    public static void trackRewardedOffer(string place, string extra, OZEventLimit eventLimit) =>
        Track("rewarded_offer", ("place", place), ("extra", extra), ("eventLimit", eventLimit));

    /// <summary>Sends a raw event, for services that the publisher's own kit brings along.</summary>
    public static void TrackEvent(string name, string extra1 = "", string extra2 = "") =>
        Track(name, ("extra1", extra1), ("extra2", extra2));

    public static bool IsAppInstalled(string scheme) => Backend?.IsAppInstalled(scheme) ?? false;

    public static void ShowOstrelCatalogue(string source, string parameters) => Backend?.ShowCatalogue(source, parameters);

    public static void revokeGdprConsent() => Backend?.RevokeConsent();

    public static void RequestNotificationToken() => Backend?.RequestPushToken();

    /// <summary>
    /// An empty string stands both for no backend and for a backend whose token is null.
    /// </summary>
    public static string GetNotificationToken() => Backend?.PushToken ?? "";

    /// <summary>
    /// Forgets the remote values only, and the next gameConfig reads them again. The backend
    /// belongs to Machine and is left as it is.
    /// </summary>
    public static void ResetStaticState()
    {
        s_gameConfig = null;
        s_gameConfigJson = null;
    }

    /// <summary>
    /// Never returns null: a null result or an ArgumentException gives a new object with the
    /// defaults declared in OstrelKitGameConfig, so gameConfig can be used without a check.
    /// </summary>
    private static OstrelKitGameConfig Read(string json)
    {
        try
        {
            return RecordJson.Read<OstrelKitGameConfig>(json) ?? new OstrelKitGameConfig();
        }
        catch (ArgumentException e)
        {
            Log.Error($"{nameof(OstrelKit)} could not read the remote values, the built-in ones hold. {e.Message}");
            return new OstrelKitGameConfig();
        }
    }

    /// <summary>
    /// Gives started, completed and failed the same six keys, with number and extra2 filled by
    /// constants.
    /// </summary>
    private static void TrackLevel(string name, string tag, int level, long score, string extra1) => Track(
        name, ("tag", tag), ("level", level), ("score", score), ("number", 0), ("extra1", extra1), ("extra2", ""));

    private static void TrackLevelExtraEnd(string name, string tag, long score, int number, string extra1, string extra2) =>
        Track(name, ("tag", tag), ("score", score), ("number", number), ("extra1", extra1), ("extra2", extra2));

    private static void TrackCurrency(string name, long amount, long total, string place, string extra) =>
        Track(name, ("amount", amount), ("total", total), ("place", place), ("extra", extra));

    /// <summary>
    /// Each key may occur once in a call, as Add throws on a repeated one; keys that differ only in
    /// case count as different. The values arrive in a span, which the backend could not keep, so
    /// each call fills a dictionary of its own.
    /// </summary>
    private static void Track(string name, params ReadOnlySpan<(string Key, object? Value)> values)
    {
        // Leaves before the dictionary is built, so an event without a backend costs little.
        if (Backend is not { } backend) return;
        var byKey = new Dictionary<string, object?>(values.Length, StringComparer.Ordinal);
        foreach (var (key, value) in values) byKey.Add(key, value);
        backend.Track(name, byKey);
    }
}
