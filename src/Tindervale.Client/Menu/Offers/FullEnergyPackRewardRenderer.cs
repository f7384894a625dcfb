/*
 * Draws the rewards of an offer into a container that the caller owns. Render empties the
 * container, asks FindPrefab for the template of each reward in turn, creates the item and writes
 * the amount on it.
 */
using Tindervale.Client.UI.Rewards;
using Tindervale.Engine.Core;
using Tindervale.Engine.Objects;
using Tindervale.Gameplay.Meta.Offers;
using Tindervale.Gameplay.Meta.Rewards;

namespace Tindervale.Client.Menu.Offers;

/// <summary>Shows what the energy pack holds, here and wherever else it is advertised.</summary>
public static class FullEnergyPackRewardRenderer
{
    public static void Clear(Transform? container)
    {
        if (!container.IsAlive()) return;
        Lifetime.DestroyChildren(container);
    }

    /// <summary>Fills the container with the rewards, skipping those without a template.</summary>
    public static void Render(Transform? container, IReadOnlyList<OfferRewardPresentationData>? rewards, RewardVisualCatalogSO? catalog)
    {
        // Comes before the null checks, so that missing rewards or a missing catalog leave an
        // empty container and not the old goods.
        Clear(container);
        if (rewards is null || catalog is null || !container.IsAlive()) return;
        foreach (var shown in rewards)
        {
            if (FindPrefab(shown, catalog) is not { } prefab) continue;
            var item = Templates.Create(prefab, container);
            // A custom reward may have no Reward, and a template may have no RewardItemView. In
            // both cases the item stays as its template made it.
            if (shown.Reward is { } reward) item.Get<RewardItemView>()?.SetAmount(reward.Amount);
        }
    }

    private static Template? FindPrefab(OfferRewardPresentationData shown, RewardVisualCatalogSO catalog)
    {
        // A custom reward is looked up by its custom id alone. If the catalog lacks it, there is
        // no second try by kind and id, and the reward is skipped.
        if (shown.IsCustom) return catalog.TryGetCustomEntry(shown.CustomRewardId, out var custom) ? custom.prefab : null;
        return shown.Reward is { } reward && catalog.TryGetEntry(reward.Kind, reward.Id, reward.ContextId, out var entry) ? entry.prefab : null;
    }
}
