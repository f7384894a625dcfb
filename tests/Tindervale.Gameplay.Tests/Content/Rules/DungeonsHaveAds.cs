using Tindervale.Gameplay.Content;
using Tindervale.Gameplay.Meta.Activities;
using Tindervale.Gameplay.Services.Ads;

namespace Tindervale.Gameplay.Tests.Content.Rules;

/// <summary>Every dungeon has its ad placements, without which some of its buttons are dead.</summary>
internal sealed class DungeonsHaveAds : ContentRule
{
    public override IEnumerable<ContentFault> FindFaults(GameContent content) =>
        content.ActivitiesConfig.Activities.OfType<DungeonActivityConfig>()
            .Where(dungeon => !DungeonAdPlacements.ByActivityId.ContainsKey(dungeon.ActivityId))
            .Select(dungeon => new ContentFault($"activities, {dungeon.ActivityId}", $"{nameof(DungeonAdPlacements)} has no entry for it"));
}
