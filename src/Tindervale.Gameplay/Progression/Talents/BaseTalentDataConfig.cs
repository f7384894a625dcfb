using Tindervale.Engine.Services;

namespace Tindervale.Gameplay.Progression.Talents;

/// <summary>Talent nodes as authors edit them. The game reads the talent table instead.</summary>
public sealed class BaseTalentDataConfig : DataAsset
{
    public List<TalentNodeConfigData>? nodes = [];

    public List<TalentNodeConfigData> Nodes => nodes ??= [];
}
