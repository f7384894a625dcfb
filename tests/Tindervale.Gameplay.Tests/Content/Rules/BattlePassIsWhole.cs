using Tindervale.Gameplay.Content;
using Tindervale.Gameplay.Meta.BattlePass;

namespace Tindervale.Gameplay.Tests.Content.Rules;

/// <summary>The ladder has no gap, and each step costs something and rewards on every track.</summary>
internal sealed class BattlePassIsWhole : ContentRule
{
    public override IEnumerable<ContentFault> FindFaults(GameContent content)
    {
        var levels = content.BattlePassConfig.Levels;
        if (levels.Count == 0 || !levels.Select(level => level.Level).SequenceEqual(Enumerable.Range(1, levels.Count)))
            yield return new ContentFault("battle-pass", "must have every level, from 1");
        foreach (var level in levels)
        {
            var place = $"battle-pass, {level.Level}";
            if (level.RequiredXp < 1) yield return new ContentFault(place, "nobody gets past a level without required experience");
            if (!level.Rewards.Select(reward => reward.Track).Order().SequenceEqual(Enum.GetValues<BattlePassTrack>()))
                yield return new ContentFault(place, "must have one reward on each track");
            if (level.Rewards.Any(reward => reward.RewardAmount < 1)) yield return new ContentFault(place, "has a reward of nothing");
        }
    }
}
