/*
 * Shows one reward inside a recycled list cell by creating the reward's own template under the
 * cell. Render may be called again with another reward, and it rebuilds the visual only when the
 * template differs.
 */
using Tindervale.Client.Core;
using Tindervale.Client.UI.Rewards;
using Tindervale.Engine.Core;
using Tindervale.Engine.Objects;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Meta.Rewards;
using static Tindervale.Engine.UI.Elements;

namespace Tindervale.Client.Menu.BattlePass;

/// <summary>One reward in a strip of them.</summary>
public sealed class BattlePassShortOfferRewardCellView : SceneComponentBase
{
    public static readonly Template<BattlePassShortOfferRewardCellView> Template =
        new("BattlePassShortOfferReward", () => Element("Reward").Along(Edge.Left, 246f).With<BattlePassShortOfferRewardCellView>().Object);

    private Template? _rewardPrefab;
    private SceneObject? _rewardVisual;

    public void Render(Reward? reward, IRewardVisuals? rewardVisualService)
    {
        // Needs a value up front, because a null service skips the call that would assign it.
        Template? prefab = null;
        if (reward is null || rewardVisualService?.TryGetPrefab(reward, out prefab) != true)
        {
            // The visual is hidden but kept, so a later reward with the same template can use it
            // again.
            _rewardVisual?.SetActive(false);
            return;
        }

        if (_rewardPrefab != prefab || !_rewardVisual.IsAlive())
        {
            // Two visuals would overlap in the cell if the old one stayed.
            if (_rewardVisual.IsAlive()) Lifetime.Destroy(_rewardVisual);
            _rewardVisual = Templates.Create(prefab!, Transform);
            _rewardPrefab = prefab;
        }

        _rewardVisual.SetActive(true);
        _rewardVisual.Get<RewardItemView>()?.SetAmount(reward.Amount);
    }
}
