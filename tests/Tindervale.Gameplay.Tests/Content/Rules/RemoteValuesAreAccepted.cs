using Tindervale.Engine.Services;
using Tindervale.Gameplay.Content;
using Tindervale.Gameplay.Save.Player;
using Tindervale.Gameplay.Services.Publisher;

namespace Tindervale.Gameplay.Tests.Content.Rules;

/// <summary>The values that stand in for the publisher's take effect.</summary>
internal sealed class RemoteValuesAreAccepted : ContentRule
{
    public override IEnumerable<ContentFault> FindFaults(GameContent content)
    {
        var values = ContentJson.Read<OstrelKitGameConfig>("data/remote-config.json");
        AdaptiveDifficultyRemoteConfigProvider.SetProvider(() => values.adaptive_difficulty_config_json);
        var reason = AdaptiveDifficultyRemoteConfigProvider.GetDebugInfo().FallbackReason;
        AdaptiveDifficultyRemoteConfigProvider.SetProvider(null);
        if (reason.Length > 0) yield return new ContentFault("remote-config, adaptive_difficulty_config_json", reason);
    }
}
