using Tindervale.Gameplay.Core.Levels;

namespace Tindervale.Gameplay.Content.Configs;

/// <summary>A remote document with levels in the order of play.</summary>
public sealed class LevelRemoteConfigData : RemoteConfigData
{
    public List<LevelConfigData> levels = [];
}
