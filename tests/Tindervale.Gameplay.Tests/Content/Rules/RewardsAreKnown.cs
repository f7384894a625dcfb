using Tindervale.Gameplay.Content;
using Tindervale.Gameplay.Core;
using Tindervale.Gameplay.Meta.Rewards;

namespace Tindervale.Gameplay.Tests.Content.Rules;

/// <summary>Every reward can be granted and has all its looks.</summary>
internal sealed class RewardsAreKnown : ContentRule
{
    public override IEnumerable<ContentFault> FindFaults(GameContent content)
    {
        var registry = content.RewardCatalogRegistry;
        foreach (var issue in RewardValidator.ValidateCatalogRegistry(registry).Issues)
            yield return new ContentFault("reward-catalogs", issue.Message);
        foreach (var (place, reward) in Rewards(content))
        {
            foreach (var issue in RewardValidator.ValidateReward(reward, registry).Issues) yield return new ContentFault(place, issue.Message);
            var looks = registry.RewardVisualCatalog!;
            if (!looks.TryGetEntry(reward.Kind, reward.Id, reward.ContextId, out _)
                || !looks.TryGetShortEntry(reward.Kind, reward.Id, reward.ContextId, out _)
                || !looks.TryGetSpriteData(reward.Kind, reward.Id, out _))
                yield return new ContentFault(place, $"'{reward.Kind}' '{reward.Id}' has not all its looks in reward-catalogs");
        }
    }

    private static IEnumerable<(string Place, Reward Reward)> Rewards(GameContent content)
    {
        foreach (var found in ContentWalk.Records<Reward>(content)) yield return found;
        foreach (var (names, place, text) in ContentWalk.Texts<NamesAttribute>(content))
        {
            if (names.Kind == ContentId.Reward && RewardNamespaceIdParser.TryParse(text, 1, out var reward, out _)) yield return (place, reward);
        }
    }
}
