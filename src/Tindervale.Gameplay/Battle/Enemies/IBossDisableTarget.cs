using Tindervale.Gameplay.Battle.Backpack;
using Tindervale.Gameplay.Core;

namespace Tindervale.Gameplay.Battle.Enemies;

/// <summary>A weapon of the run, as a boss that disables weapons sees it.</summary>
public interface IBossDisableTarget
{
    string? RuntimeId { get; }

    BackpackPlacementData? Placement { get; }

    BackpackItemData? SourceItem { get; }

    bool IsStunned { get; }
}
