/*
 * Shows one row of a longer reward list, starting at a given index. Render can be called again
 * with other rewards: each slot keeps its item and replaces it only when the reward needs another
 * prefab. Slots with no reward, or with one that has no visual, are hidden rather than destroyed.
 */
using System.Numerics;
using Tindervale.Client.Core;
using Tindervale.Client.UI.Rewards;
using Tindervale.Client.UI.Widgets;
using Tindervale.Engine.Core;
using Tindervale.Engine.Objects;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Meta.Rewards;
using static Tindervale.Engine.UI.Elements;

namespace Tindervale.Client.Menu.BattlePass;

/// <summary>A few rewards side by side.</summary>
public sealed class BattlePassLongOfferRewardRowCellView : SceneComponentBase
{
    public static readonly Template<BattlePassLongOfferRewardRowCellView> Template = new("BattlePassLongOfferRewardRow", () => Build().Object);

    private const float RewardAmountFontSize = 70f;

    /// <summary>
    /// Indexed by slot, in step with the prefabs below: each item is stored with the prefab it was
    /// made from, so that TryShow can tell whether it may be reused.
    /// </summary>
    private SceneObject?[] _itemInstances = [];
    private Template?[] _itemPrefabs = [];

    public void Render(IReadOnlyList<Reward> rewards, int startIndex, int rewardsPerRow, Vector2 rewardScale, IRewardVisuals? rewardVisualService)
    {
        // A new row width drops all the items and starts with empty slots, since both arrays are
        // sized by it.
        if (_itemInstances.Length != rewardsPerRow)
        {
            Lifetime.DestroyChildren(Transform);
            (_itemInstances, _itemPrefabs) = (new SceneObject?[rewardsPerRow], new Template?[rewardsPerRow]);
        }

        // A row that is not full stands in the middle.
        var margin = 0.5f * Math.Max(0, startIndex + rewardsPerRow - rewards.Count);
        // Each item sits in the middle of its share of the width. With 12 rewards, 5 per row and a
        // start at 10, two remain: the margin is 1.5 and they stand at 0.4 and 0.6 of the width.
        for (var i = 0; i < rewardsPerRow; i++)
        {
            var reward = startIndex + i < rewards.Count ? rewards[startIndex + i] : null;
            if (reward is null || !TryShow(i, reward, rewardVisualService)) _itemInstances[i]?.SetActive(false);
            else Place((RectTransform)_itemInstances[i]!.Transform, (margin + i + 0.5f) / rewardsPerRow, rewardScale);
        }
    }

    private static RectTransform Build() => Element("Row").Along(Edge.Top, 132f).With<BattlePassLongOfferRewardRowCellView>();

    /// <summary>
    /// Both anchors meet in one point with no offset, so the item keeps its relative place when the
    /// row's width changes.
    /// </summary>
    private static void Place(RectTransform item, float place, Vector2 scale)
    {
        item.AnchorMin = item.AnchorMax = new Vector2(place, 0.5f);
        item.AnchoredPosition = Vector2.Zero;
        item.LocalScale = scale;
    }

    private bool TryShow(int index, Reward reward, IRewardVisuals? rewardVisualService)
    {
        // Comparing with true covers a missing service as well as an unknown reward. The caller
        // then hides the slot, and its neighbours do not close the gap.
        if (rewardVisualService?.TryGetPrefab(reward, out var prefab) != true)
        {
            Log.Error("Battle Pass long offer could not resolve visual for reward.", this);
            return false;
        }

        if (_itemPrefabs[index] != prefab || !_itemInstances[index].IsAlive())
        {
            // The old item is destroyed first, or it would stay in the row beside its replacement.
            if (_itemInstances[index].IsAlive()) Lifetime.Destroy(_itemInstances[index]);
            _itemInstances[index] = Templates.Create(prefab!, Transform);
            _itemPrefabs[index] = prefab;
        }

        _itemInstances[index]!.SetActive(true);
        // Not every prefab needs an amount; one without this component is shown as it is. Negative
        // amounts are shown as zero.
        if (_itemInstances[index]!.Get<RewardItemView>() is { } amount)
        {
            amount.SetAmountText(Amounts.Times(Math.Max(0, reward.Amount)));
            (amount._amountText.FontSize, amount._amountText.AutoSize) = (RewardAmountFontSize, false);
        }

        return true;
    }
}
