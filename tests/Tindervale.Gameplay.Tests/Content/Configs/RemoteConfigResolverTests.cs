using Tindervale.Engine.Core;
using Tindervale.Gameplay.Content.Configs;
using Xunit;

namespace Tindervale.Gameplay.Tests.Content.Configs;

public sealed class RemoteConfigResolverTests : IDisposable
{
    private static readonly GameplayRemoteConfigResolveAttempt<string> s_local =
        GameplayRemoteConfigResolveAttempt<string>.CreateSuccess("local", "built in");

    private readonly GameplayRemoteConfigResolver _resolver = new();

    public void Dispose()
    {
        LevelRemoteConfigJsonProvider.SetProvider(null);
        DungeonLevelRemoteConfigJsonProvider.SetProvider("hell", null);
    }

    [Theory]
    [InlineData(null, "Remote config is unavailable or empty.", 0, "")]
    [InlineData(" ", "Remote config is unavailable or empty.", 0, "")]
    [InlineData("broken", "not readable", 0, "")]
    [InlineData("unclear", "Remote config parse failed.", 0, "")]
    [InlineData("lacking", "nothing of that name", 7, "winter")]
    [InlineData("silent", "Remote config resolve failed.", 7, "winter")]
    public void A_document_that_does_not_serve_leaves_the_built_in_data(string? json, string reason, int version, string balanceId)
    {
        LevelRemoteConfigJsonProvider.SetProvider(() => json);
        Assert.True(_resolver.TryResolve(LevelRemoteConfigJsonProvider.TryGetJson, Parse, Resolve, () => s_local, out var result));
        Assert.Equal("local", result.Value);
        var info = result.DebugInfo;
        Assert.Equal((GameplayRemoteConfigSource.LocalConfig, "built in", reason), (info.Source, info.SourceDetails, info.RemoteRejectedReason));
        Assert.Equal((version, balanceId), (info.RemoteConfigVersion, info.RemoteBalanceId));
    }

    [Fact]
    public void A_document_that_serves_is_used_without_a_look_at_the_built_in_data()
    {
        LevelRemoteConfigJsonProvider.SetProvider(() => "good");
        Assert.True(_resolver.TryResolve<string, string>(
            LevelRemoteConfigJsonProvider.TryGetJson, Parse, Resolve, () => throw new InvalidOperationException(), out var result));
        Assert.Equal("remote", result.Value);
        Assert.Equal(
            (GameplayRemoteConfigSource.RemoteConfig, 7, "winter", "May", ""),
            (result.DebugInfo.Source, result.DebugInfo.RemoteConfigVersion, result.DebugInfo.RemoteBalanceId,
                result.DebugInfo.RemoteConfigUpdatedAt, result.DebugInfo.RemoteRejectedReason));
    }

    [Fact]
    public void Without_either_source_there_is_no_result()
    {
        Assert.False(_resolver.TryResolve(
            null, Parse, Resolve, () => GameplayRemoteConfigResolveAttempt<string>.CreateFailure("none"), out var result));
        Assert.Null(result);
        Assert.Throws<ArgumentNullException>("tryParseRemote", () =>
            _resolver.TryResolve<string, string>(null, null!, null!, null!, out _));
    }

    [Fact]
    public void A_hook_that_fails_counts_as_one_without_document()
    {
        using var log = new LogRecorder();
        LevelRemoteConfigJsonProvider.SetProvider(() => throw new IOException("offline"));
        Assert.False(LevelRemoteConfigJsonProvider.TryGetJson(out var json));
        Assert.Null(json);
        Assert.Contains("offline", Assert.Single(log.Entries, entry => entry.Level == LogLevel.Error).Text, StringComparison.Ordinal);
    }

    [Fact]
    public void Dungeons_have_hooks_of_their_own()
    {
        DungeonLevelRemoteConfigJsonProvider.SetProvider("hell", () => "levels");
        Assert.True(DungeonLevelRemoteConfigJsonProvider.TryGetJson("hell", out var json));
        Assert.Equal("levels", json);
        Assert.False(DungeonLevelRemoteConfigJsonProvider.TryGetJson("Hell", out _));
        Assert.False(DungeonLevelRemoteConfigJsonProvider.TryGetJson(null, out _));
        DungeonLevelRemoteConfigJsonProvider.SetProvider("hell", null);
        Assert.False(DungeonLevelRemoteConfigJsonProvider.TryGetJson("hell", out _));
    }

    private static GameplayRemoteConfigParseResult<string>? Parse(string json) => json switch
    {
        "broken" => GameplayRemoteConfigParseResult<string>.CreateFailure("not readable"),
        "unclear" => null,
        _ => GameplayRemoteConfigParseResult<string>.CreateSuccess(json, 7, "winter", "May"),
    };

    private static GameplayRemoteConfigResolveAttempt<string>? Resolve(string document) => document switch
    {
        "lacking" => GameplayRemoteConfigResolveAttempt<string>.CreateFailure("nothing of that name"),
        "silent" => null,
        _ => GameplayRemoteConfigResolveAttempt<string>.CreateSuccess("remote", "picked"),
    };
}
