using Tindervale.Gameplay.Levels;

namespace Tindervale.Gameplay.Configs;

/// <summary>A remote document with levels in the order of play.</summary>
public sealed class LevelRemoteConfigData : RemoteConfigData
{
    public List<LevelConfigData> levels = [];
}
