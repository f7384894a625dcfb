using System.Numerics;
using Tindervale.Client.Core;
using Tindervale.Client.UI.Rewards;
using Tindervale.Client.UI.Widgets;
using Tindervale.Engine.Objects;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Meta.Rewards;

namespace Tindervale.Client.Menu.BattlePass;

/// <summary>One of the ways to take extra tracks, with all that it would bring at once. The rewards roll by.</summary>
public sealed partial class TrackView : SceneComponentBase, IListSource
{
    private const int RewardsPerRow = 3;
    private const float RewardRowHeight = 150f;
    private const float MostGrowth = 1.8f;

    private readonly Template<BattlePassLongOfferRewardRowCellView> _rowCellPrefab = BattlePassLongOfferRewardRowCellView.Template;
    private readonly Vector2 _rewardScale = new(0.56f);

    private BattlePassLongOfferTrack _offerTrack;
    private TrackAutoScroll _autoScroll = new();
    private RecyclingList _rewardRows = null!;
    private UITextButtonView _buyButton = null!;

    private readonly List<Reward> _rewards = [];
    private IRewardVisuals? _rewardVisualService;

    public event Action<BattlePassLongOfferTrack>? BuyRequested;

    public BattlePassLongOfferTrack OfferTrack => _offerTrack;

    int IListSource.Count => (_rewards.Count + RewardsPerRow - 1) / RewardsPerRow;

    private int RowCount => ((IListSource)this).Count;

    public void Render(IReadOnlyList<Reward> rewards, IRewardVisuals rewardVisualService)
    {
        _rewards.Clear();
        _rewards.AddRange(rewards);
        _rewardVisualService = rewardVisualService;
        _rewardRows.Loop = RowCount > 1;
        _rewardRows.Reload();
    }

    public void PlayAutoScroll()
    {
        if (RowCount < 2) return;
        var way = _autoScroll;
        _rewardRows.JumpTo(
            Math.Clamp(way.targetRowIndex, 0, RowCount - 1), way.scrollerOffset, way.cellOffset, way.useSpacing, way.tweenType,
            way.durationSeconds, HandleAutoScrollEnded, way.loopDirection);
    }

    // Setting the position, even to the same value, stops a scroll under way.
    public void StopAutoScroll() => _rewardRows.Position = _rewardRows.Position;

    float IListSource.SizeOf(int index) => RowCount == 1 ? RowsInSight * RewardRowHeight : RewardRowHeight;

    Component IListSource.ViewFor(RecyclingList list, int index)
    {
        var row = list.Take(_rowCellPrefab);
        row.Name = $"BattlePassLongOfferRewardRow_{index}";
        // One or two rewards grow into the room that a full row would take.
        var perRow = Math.Min(_rewards.Count, RewardsPerRow);
        row.Render(_rewards, index * RewardsPerRow, perRow, MathF.Min(RewardsPerRow / (float)perRow, MostGrowth) * _rewardScale, _rewardVisualService);
        return row;
    }

    protected override void OnWake()
    {
        base.OnWake();
        _rewardRows.Source = this;
        _buyButton.Button.Clicked += HandleBuyClicked;
    }

    private void HandleAutoScrollEnded()
    {
        // A list that the player has taken over stays in his hand.
        if (!_rewardRows.View.IsMoving) _rewardRows.Position += _autoScroll.stopOffsetPixels;
    }

    private void HandleBuyClicked() => BuyRequested?.Invoke(_offerTrack);
}
