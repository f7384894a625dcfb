/*
 * Checks the texts that describe a configuration's origin, for missing information and for a
 * remote configuration. Describe gathers the four labels in a fixed order, so one comparison
 * covers them together.
 */
using Tindervale.Gameplay.Content.Configs;
using Xunit;

namespace Tindervale.Gameplay.Tests.Content.Configs;

public sealed class GameplayRemoteConfigDebugLabelsTests
{
    [Fact]
    public void Labels_tell_where_a_configuration_came_from()
    {
        Assert.Equal(
            ["Config Source: Unavailable", "Config Details: n/a", "Remote Meta: n/a", "Remote Fallback: none"], Describe(null));
        // A blank update time is shown as "empty", while version 0 is printed as it is. Create
        // takes the rejection reason before the update time, and both are strings, so swapping
        // them would still compile.
        Assert.Equal(
            [
                "Config Source: Remote Config", "Config Details: level 5", "Remote Meta: configVersion=0, balanceId=b7, updatedAt=empty.",
                "Remote Fallback: too old",
            ],
            Describe(GameplayRemoteConfigDebugInfo.Create(GameplayRemoteConfigSource.RemoteConfig, "level 5", 0, "b7", "too old", " ")));
    }

    private static string[] Describe(GameplayRemoteConfigDebugInfo? info) =>
    [
        GameplayRemoteConfigDebugLabels.Source(info), GameplayRemoteConfigDebugLabels.Details(info),
        GameplayRemoteConfigDebugLabels.RemoteMeta(info), GameplayRemoteConfigDebugLabels.Fallback(info),
    ];
}
