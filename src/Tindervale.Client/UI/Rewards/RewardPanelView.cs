/*
 * Builds one item per reward from the template that the visuals supply, and arranges the items in
 * rows centred below the panel's top edge. Show clears the old items, adds the new ones and lays
 * them out last, because columns, scale and panel height depend on how many could be resolved. Add
 * fills the lists of items and rewards in step, so the index of a reward also finds its item.
 * Callers can then ask for one reward's item, or for some place from which rewards may fly.
 */
using System.Numerics;
using Tindervale.Client.Core;
using Tindervale.Engine.Core;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Objects;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Meta.Rewards;

namespace Tindervale.Client.UI.Rewards;

/// <summary>Lays rewards out in centred rows, grows with them, and knows where each of them may fly off from.</summary>
public sealed class RewardPanelView : SceneComponentBase
{
    private const string ItemsRootName = "ItemsRoot";

    private static readonly Vector2 s_topCenter = new(0.5f, 1f);

    public RectTransform? itemsRoot;
    public Vector2 itemSize = new(132f);
    public float horizontalSpacing = 48f;
    public float verticalSpacing = 36f;
    public int maxColumns = 4;
    public float paddingLeft = 48f;
    public float paddingRight = 48f;
    public float paddingTop = 42f;
    public float paddingBottom = 48f;
    public float titleHeight = 72f;

    /// <summary>The grid's greatest height. Rewards that would need more are shown smaller, in more columns.</summary>
    public float maxGridHeight = float.PositiveInfinity;

    /// <summary>
    /// Items in the order shown. Add keeps them parallel to _itemRewards, while
    /// TryGetRewardFlightSource may fill this list alone.
    /// </summary>
    private readonly List<RectTransform> _items = [];
    private readonly List<Reward> _itemRewards = [];

    private RectTransform PanelRect => (RectTransform)Transform;

    /// <param name="amountTexts">Texts shown in place of the amounts, by index; missing or empty ones keep the number.</param>
    public void Show(IReadOnlyList<Reward?>? rewards, IRewardVisuals? rewardVisuals, IReadOnlyList<string?>? amountTexts = null)
    {
        Clear();
        Object.SetActive(rewards is { Count: > 0 });
        for (var i = 0; i < rewards?.Count; i++)
        {
            // A reward that is null or has no template is logged and skipped, and later items
            // close the gap. Texts still go by the original index: if the first reward fails, the
            // second becomes item 0 but takes amountTexts[1].
            if (rewards[i] is { } reward && rewardVisuals?.TryGetPrefab(reward, out var prefab) == true)
                Add(reward, prefab, rewardVisuals.GetSpriteOrNull(reward), i < amountTexts?.Count ? amountTexts[i] : null);
            else
                Log.Error($"RewardPanelView could not resolve reward prefab. {rewards[i]?.Kind}  {rewards[i]?.Id}", this);
        }

        // The list may have had entries of which none could be resolved. The panel is then hidden
        // as for an empty list.
        if (_items.Count == 0) Object.SetActive(false);
        LayOut();
    }

    public void Clear()
    {
        if (!itemsRoot.IsAlive()) return;
        Lifetime.DestroyChildren(itemsRoot);
        _items.Clear();
        _itemRewards.Clear();
    }

    /// <summary>Finds the item of exactly this reward, not of one that is equal.</summary>
    public bool TryGetRewardItem(Reward reward, out RectTransform? item)
    {
        // The caller must pass the same instance that it gave to Show. An unknown one gives index
        // -1, and so null and false.
        var index = _itemRewards.FindIndex(shown => ReferenceEquals(shown, reward));
        item = index >= 0 ? _items[index] : null;
        return item is not null;
    }

    /// <summary>Where rewards start to fly when nothing better is known.</summary>
    public bool TryGetRewardFlightSource(out RectTransform source)
    {
        // When Show has added nothing, children already under the root are taken as items. They
        // stay in the list until the next Clear.
        if (_items.Count == 0 && itemsRoot.IsAlive())
        {
            for (var i = 0; i < itemsRoot.ChildCount; i++)
            {
                if (itemsRoot.ChildAt(i) is RectTransform item) _items.Add(item);
            }
        }

        // Falls back to the panel itself, so a source is found in every case.
        source = _items.Count > 0 ? _items[0] : PanelRect;
        return true;
    }

    protected override void ValidateDependencies() => RequireAssigned(itemsRoot, nameof(itemsRoot));

    private void Add(Reward reward, Template prefab, Sprite? sprite, string? amountText)
    {
        var item = Templates.Create(prefab, itemsRoot);
        // Without a sprite or an "Icon" child, the template keeps its own picture.
        if (sprite is not null && item.Child("Icon")?.Get<Image>() is { } icon)
        {
            icon.Sprite = sprite;
            icon.Enabled = true;
            icon.PreserveAspect = true;
        }

        if (item.Get<RewardItemView>() is { } view)
        {
            if (string.IsNullOrEmpty(amountText)) view.SetAmount(reward.Amount);
            else view.SetAmountText(amountText);
        }

        var area = (RectTransform)item.Transform;
        // Undoes any scale or rotation from the template, so that the item fits its cell of the
        // grid.
        area.LocalScale = Vector2.One;
        area.LocalRotation = 0f;
        _items.Add(area);
        _itemRewards.Add(reward);
    }

    private void LayOut()
    {
        if (!itemsRoot.IsAlive()) itemsRoot = Object.Child(ItemsRootName)?.Transform as RectTransform;
        if (!itemsRoot.IsAlive())
        {
            Log.Error($"RewardPanelView requires assigned itemsRoot or child named '{ItemsRootName}'.", this);
            return;
        }

        var columns = Math.Max(maxColumns, 1);
        var fullWidth = RowWidth(columns);
        // Each added column shrinks the grid so that a full row stays as wide as at maxColumns.
        // With the default sizes, 9 items and a limit of 400, 4 columns need 3 rows, 468 high. 5
        // columns need 2 rows, 300 high, at a scale of 672 / 852 = 0.79, about 237, which fits.
        // The search ends at the latest when all items share one row.
        var scale = 1f;
        while (GridHeight(columns) * scale > maxGridHeight && columns < _items.Count) scale = fullWidth / RowWidth(++columns);
        var gridHeight = GridHeight(columns);
        // The grid's height is multiplied by the scale here but not for itemsRoot below, which is
        // itself scaled.
        SetHeight(gridHeight * scale + titleHeight + paddingTop + paddingBottom);
        itemsRoot.LocalScale = new Vector2(scale);
        // The pivot at the top centre keeps the grid below the title and centred when it is scaled
        // down.
        Place(itemsRoot, s_topCenter, new Vector2(0f, -paddingTop - titleHeight));
        itemsRoot.ExtraSize = new Vector2(MathF.Max(0f, PanelRect.Size.X - paddingLeft - paddingRight), gridHeight);

        for (var i = 0; i < _items.Count; i++)
        {
            var (row, column) = (i / columns, i % columns);
            // The last row may be shorter and is centred by its own width. With 6 items in 4
            // columns it holds 2 and is 312 wide, so their centres lie at (132 - 312) / 2 = -90
            // and at -90 + 180 = 90.
            var rowWidth = RowWidth(Math.Min(columns, _items.Count - row * columns));
            Place(_items[i], new Vector2(0.5f), new Vector2(
                (itemSize.X - rowWidth) / 2f + (itemSize.X + horizontalSpacing) * column,
                -(itemSize.Y + verticalSpacing) * row - itemSize.Y / 2f));
            _items[i].ExtraSize = itemSize;
        }
    }

    private float RowWidth(int count) => itemSize.X * count + horizontalSpacing * (count - 1);

    private float GridHeight(int columns)
    {
        // Rounds up, so 5 items in 4 columns give (5 + 3) / 4 = 2 rows. No items still count as
        // one row.
        var rows = Math.Max((_items.Count + columns - 1) / columns, 1);
        return itemSize.Y * rows + verticalSpacing * (rows - 1);
    }

    private void SetHeight(float height)
    {
        PanelRect.SetSize(Axis.Vertical, height);

        // In a column the panel has to ask for its height.
        if (Object.Get<LayoutHints>() is { } hints) hints.MinHeight = hints.PreferredHeight = height;
    }

    private static void Place(RectTransform area, Vector2 pivot, Vector2 fromTopCenter)
    {
        // With both anchors on the parent's top centre, the position is an offset from that point,
        // and negative y leads down.
        area.AnchorMin = area.AnchorMax = s_topCenter;
        area.Pivot = pivot;
        area.AnchoredPosition = fromTopCenter;
    }
}
