using System.Diagnostics.CodeAnalysis;
using Tindervale.Client.Core;
using Tindervale.Client.UI.Rewards;
using Tindervale.Engine.Core;
using Tindervale.Engine.Objects;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Meta.Rewards;

namespace Tindervale.Client.Menu.Camp;

/// <summary>
/// The rewards of a level's waves. While those of the last level wait, a button to claim them all stands in place of Play.
/// </summary>
public sealed partial class WaveRewardsBar : SceneComponentBase
{
    private Template<WaveRewardItem> _prefab = null!;
    private RectTransform _parent = null!;

    /// <summary>The button that claims the previous level's rewards.</summary>
    internal SceneObject? _claimRewardButton;

    /// <summary>The Play button, hidden while the claim button is shown.</summary>
    internal SceneObject? _playButton;

    /// <summary>The fill that shows how many of the rewards are reached.</summary>
    private Image? _progress;

    private readonly List<WaveRewardItem> _spawnedItems = [];
    private Button? _claimRewardButtonComponent;

    /// <summary>Raised when the claim-all button is pressed.</summary>
    public event Action? ClaimRewardButtonClicked;

    /// <summary>Raised with the row of a single reward that the player pressed.</summary>
    public event Action<WaveRewardConfigData>? RewardClaimRequested;

    public RectTransform? ClaimAllRewardFlightSource => _claimRewardButton?.Transform as RectTransform;

    /// <summary>Rebuilds the items. Without rewards the bar is hidden, and the buttons stay as they are.</summary>
    public void Render(IReadOnlyList<WaveRewardsBarItemData> items, bool shouldBlockPlay, RewardVisualService? rewardVisualService)
    {
        ClearItems();
        var last = FindLastRewardIndex(items);
        var reached = 0;
        for (var i = 0; i < items.Count; i++)
        {
            if (items[i].Reward is not { } reward) continue;
            var item = Templates.Create(_prefab, _parent);
            item.Initialize(reward, items[i].WaveNumber, items[i].State, i == last, rewardVisualService);
            item.ClaimRequested += HandleClaimRequested;
            _spawnedItems.Add(item);
            if (items[i].State != WaveRewardItemState.Locked) reached++;
        }

        Object.SetActive(_spawnedItems.Count > 0);
        if (_spawnedItems.Count == 0) return;
        if (_progress.IsAlive()) _progress.FillAmount = (float)reached / _spawnedItems.Count;
        _playButton?.SetActive(!shouldBlockPlay);
        _claimRewardButton?.SetActive(shouldBlockPlay);
    }

    public void ClearItems()
    {
        _spawnedItems.Clear();
        for (var i = _parent.ChildCount - 1; i >= 0; i--)
        {
            if (_parent.ChildAt(i).Object.Get<WaveRewardItem>() is { } item) Lifetime.Destroy(item.Object);
        }
    }

    public bool TryGetRewardFlightSource(WaveRewardConfigData? reward, [NotNullWhen(true)] out RectTransform? source)
    {
        source = _spawnedItems.Find(item => item.IsBoundTo(reward))?.RewardFlightSource;
        return source is not null;
    }

    protected override void OnWake()
    {
        base.OnWake();
        _claimRewardButtonComponent = _claimRewardButton?.Find<Button>(inactive: true);
        if (_claimRewardButtonComponent is not null) _claimRewardButtonComponent.Clicked += HandleClaimAllClicked;
    }

    private static int FindLastRewardIndex(IReadOnlyList<WaveRewardsBarItemData> items)
    {
        for (var i = items.Count - 1; i >= 0; i--)
        {
            if (items[i].Reward is not null) return i;
        }

        return -1;
    }

    private void HandleClaimRequested(WaveRewardConfigData reward) => RewardClaimRequested?.Invoke(reward);

    private void HandleClaimAllClicked() => ClaimRewardButtonClicked?.Invoke();
}
