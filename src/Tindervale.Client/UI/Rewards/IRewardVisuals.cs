using System.Diagnostics.CodeAnalysis;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Objects;
using Tindervale.Gameplay.Meta.Rewards;

namespace Tindervale.Client.UI.Rewards;

/// <summary>How rewards look.</summary>
public interface IRewardVisuals
{
    /// <summary>The template of the reward's item in a panel.</summary>
    bool TryGetPrefab(Reward reward, [NotNullWhen(true)] out Template? prefab);

    Sprite? GetSpriteOrNull(Reward reward);
}
