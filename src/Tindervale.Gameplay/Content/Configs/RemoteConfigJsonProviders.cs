using System.Diagnostics.CodeAnalysis;
using Tindervale.Engine.Core;

namespace Tindervale.Gameplay.Content.Configs;

/// <summary>Where the remote levels come from. The hook is called for every run, so a new document applies from the next run on.</summary>
public static class LevelRemoteConfigJsonProvider
{
    private static Func<string?>? s_provider;

    /// <summary>Sets the callback that returns the document's text; null removes it.</summary>
    public static void SetProvider(Func<string?>? provider) => s_provider = provider;

    public static bool TryGetJson([NotNullWhen(true)] out string? json) =>
        RemoteConfigHook.TryRead(s_provider, nameof(LevelRemoteConfigJsonProvider), out json);
}

/// <summary>Where the remote field layouts come from.</summary>
public static class LayoutRemoteConfigJsonProvider
{
    private static Func<string?>? s_provider;

    /// <summary>Sets the callback that returns the document's text; null removes it.</summary>
    public static void SetProvider(Func<string?>? provider) => s_provider = provider;

    public static bool TryGetJson([NotNullWhen(true)] out string? json) =>
        RemoteConfigHook.TryRead(s_provider, nameof(LayoutRemoteConfigJsonProvider), out json);
}

/// <summary>Where the remote result rewards and level effects come from.</summary>
public static class LevelRewardsAndHpRemoteConfigJsonProvider
{
    private static Func<string?>? s_provider;

    /// <summary>Sets the callback that returns the document's text; null removes it.</summary>
    public static void SetProvider(Func<string?>? provider) => s_provider = provider;

    public static bool TryGetJson([NotNullWhen(true)] out string? json) =>
        RemoteConfigHook.TryRead(s_provider, nameof(LevelRewardsAndHpRemoteConfigJsonProvider), out json);
}

/// <summary>Where the remote levels of each dungeon come from, by activity id.</summary>
public static class DungeonLevelRemoteConfigJsonProvider
{
    private static readonly Dictionary<string, Func<string?>> s_providersByActivityId = new(StringComparer.Ordinal);

    /// <summary>Sets the callback that returns a dungeon's document; null removes it.</summary>
    public static void SetProvider(string? activityId, Func<string?>? provider)
    {
        if (string.IsNullOrWhiteSpace(activityId)) return;
        if (provider is null) s_providersByActivityId.Remove(activityId);
        else s_providersByActivityId[activityId] = provider;
    }

    public static bool TryGetJson(string? activityId, [NotNullWhen(true)] out string? json)
    {
        Func<string?>? provider = null;
        if (!string.IsNullOrWhiteSpace(activityId)) s_providersByActivityId.TryGetValue(activityId, out provider);
        return RemoteConfigHook.TryRead(provider, nameof(DungeonLevelRemoteConfigJsonProvider), out json);
    }
}

internal static class RemoteConfigHook
{
    /// <summary>A hook that throws is logged and counts as having no document: a run must not depend on it.</summary>
    public static bool TryRead(Func<string?>? hook, string owner, [NotNullWhen(true)] out string? json)
    {
        json = null;
        try
        {
            json = hook?.Invoke();
        }
        catch (Exception e)
        {
            Log.Error($"{owner} could not read the remote document. {e}");
        }

        return !string.IsNullOrWhiteSpace(json);
    }
}
