/*
 * Tries the remote document first and the local data second, with the caller's delegates doing the
 * fetching, parsing and lookup. TryResolve carries the reason for passing over the remote document
 * along to the local attempt, and Finish packs the chosen value together with its debug info. The
 * resolver holds no state between calls.
 */
using System.Diagnostics.CodeAnalysis;

namespace Tindervale.Gameplay.Content.Configs;

/// <summary>
/// Takes a part of a run's configuration from its remote document, or from the built-in data when the document is
/// missing, broken or lacks what is asked for.
/// </summary>
public sealed class GameplayRemoteConfigResolver
{
    private const string Unavailable = "Remote config is unavailable or empty.";
    private const string ParseFailed = "Remote config parse failed.";
    private const string ResolveFailed = "Remote config resolve failed.";

    /// <summary>
    /// Returns false, with a null result, only when the local lookup fails too. A null fetch
    /// delegate just means there is no remote document, but the other three delegates are required.
    /// </summary>
    public bool TryResolve<TRemote, TResolved>(
        TryGetRemoteConfigJson? tryGetRemoteJson,
        Func<string, GameplayRemoteConfigParseResult<TRemote>?> tryParseRemote,
        Func<TRemote, GameplayRemoteConfigResolveAttempt<TResolved>?> tryResolveFromRemote,
        Func<GameplayRemoteConfigResolveAttempt<TResolved>?> tryResolveFromLocal,
        [NotNullWhen(true)] out GameplayRemoteConfigResolutionResult<TResolved>? result)
        where TRemote : class
        where TResolved : class
    {
        result = null;
        ArgumentNullException.ThrowIfNull(tryParseRemote);
        ArgumentNullException.ThrowIfNull(tryResolveFromRemote);
        ArgumentNullException.ThrowIfNull(tryResolveFromLocal);

        // This reason stands unless a non-blank text was fetched; a failed parse or lookup then
        // replaces it.
        var rejectedReason = Unavailable;
        GameplayRemoteConfigParseResult<TRemote>? document = null;
        if (tryGetRemoteJson is not null && tryGetRemoteJson(out var json) && !string.IsNullOrWhiteSpace(json))
        {
            document = tryParseRemote(json);
            if (document is { Success: true, Value: not null })
            {
                var remote = tryResolveFromRemote(document.Value);
                if (remote is { Success: true, Value: not null })
                {
                    result = Finish(GameplayRemoteConfigSource.RemoteConfig, remote, document, "");
                    return true;
                }

                // The parsed document is kept here, so the local result still reports its
                // metadata: version 7 with a failed lookup gives LocalConfig, version 7 and this
                // reason.
                rejectedReason = OrDefault(remote?.Error, ResolveFailed);
            }
            else
            {
                rejectedReason = OrDefault(document?.Error, ParseFailed);
                // Dropping the failed parse result makes Finish report version 0 and empty
                // metadata.
                document = null;
            }
        }

        var local = tryResolveFromLocal();
        if (local is not { Success: true, Value: not null }) return false;
        result = Finish(GameplayRemoteConfigSource.LocalConfig, local, document, rejectedReason);
        return true;
    }

    /// <summary>
    /// Callers must have checked that attempt.Value is not null. The document may be null and
    /// supplies only metadata.
    /// </summary>
    private static GameplayRemoteConfigResolutionResult<TResolved> Finish<TRemote, TResolved>(
        GameplayRemoteConfigSource source,
        GameplayRemoteConfigResolveAttempt<TResolved> attempt,
        GameplayRemoteConfigParseResult<TRemote>? document,
        string rejectedReason)
        where TRemote : class
        where TResolved : class => GameplayRemoteConfigResolutionResult<TResolved>.Create(
        attempt.Value!,
        GameplayRemoteConfigDebugInfo.Create(
            source,
            attempt.SourceDetails,
            document?.RemoteConfigVersion ?? 0,
            document?.RemoteBalanceId,
            rejectedReason,
            document?.RemoteConfigUpdatedAt));

    private static string OrDefault(string? error, string fallback) => string.IsNullOrWhiteSpace(error) ? fallback : error;
}
