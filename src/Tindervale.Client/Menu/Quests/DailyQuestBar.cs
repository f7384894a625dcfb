using System.Numerics;
using Autofac;
using Tindervale.Client.Core;
using Tindervale.Client.Core.Localization;
using Tindervale.Client.UI.Rewards;
using Tindervale.Engine.Core;
using Tindervale.Engine.Objects;
using Tindervale.Engine.Services;
using Tindervale.Engine.Tasks;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Meta.Rewards;

namespace Tindervale.Client.Menu.Quests;

/// <summary>One reward of the energy quest, as the menu sees it.</summary>
/// <param name="RewardIndex">The reward's index among the day's rewards.</param>
public sealed record DailyQuestBarItemData(int RewardIndex, DailyQuestRewardConfigData? Reward, DailyQuestItemState State);

/// <summary>A bar of the energy spent today, with a reward at each of its marks.</summary>
public sealed partial class DailyQuestBar : SceneComponentBase
{
    private readonly List<DailyQuestItem> _spawnedItems = [];

    private Template<DailyQuestItem> _prefab = null!;
    private ImageProgressBar _progressBar = null!;
    private TextLabel _lastTimeText = null!;
    private RectTransform _parent = null!;

    [Inject] private readonly DailyQuestDatabaseSO _database = null!;
    [Inject] private readonly ILifetimeScope _objectResolver = null!;

    private Func<TimeSpan>? _timeRemainingProvider;
    private Func<string?>? _dayKeyProvider;
    private string _lastObservedDayKey = "";

    /// <summary>Raised with the index of the reward that the player pressed.</summary>
    public event Action<int>? RewardClaimRequested;

    /// <summary>Raised when a new day has begun since the last render.</summary>
    public event Action? DayChanged;

    public DailyQuestDatabaseSO Database => _database;

    /// <summary>Rebuilds the bar and its rewards, or hides it if there are none.</summary>
    /// <param name="dayKeyProvider">Returns a key for the current day, to detect when it changes.</param>
    public void Render(
        IReadOnlyList<DailyQuestBarItemData> items, int currentProgress, int maxProgress, Func<TimeSpan>? timeRemainingProvider,
        Func<string?>? dayKeyProvider, IRewardVisuals rewardVisualService)
    {
        (_timeRemainingProvider, _dayKeyProvider) = (timeRemainingProvider, dayKeyProvider);
        _lastObservedDayKey = dayKeyProvider?.Invoke() ?? "";
        RefreshTime();
        Clear();
        var isShown = items.Count > 0 && maxProgress > 0;
        Object.SetActive(isShown);
        _progressBar.SetProgress(isShown ? (float)currentProgress / maxProgress : 0f);
        if (!isShown) return;
        foreach (var item in items)
        {
            if (item.Reward is { } reward) Add(item, reward, Numbers.Clamp01((float)reward.requiredEnergy / maxProgress), rewardVisualService);
        }
    }

    protected override void OnWake()
    {
        base.OnWake();
        if (_parent.Object.Get<LayoutGroup>() is { } group) group.Enabled = false;
        Frames.Every(1, firstAtOnce: true, RefreshTime, DestroyToken);
    }

    protected override void OnDestroy() => Clear();

    private void Add(DailyQuestBarItemData item, DailyQuestRewardConfigData reward, float place, IRewardVisuals rewardVisualService)
    {
        var view = Templates.Create(_prefab, _parent, _objectResolver);
        _spawnedItems.Add(view);
        view.Initialize(item.RewardIndex, reward, item.State, rewardVisualService);
        view.ClaimRequested += HandleClaimRequested;
        var area = (RectTransform)view.Transform;
        area.AnchorMin = area.AnchorMax = new Vector2(0f, 0.5f);
        area.AnchoredPosition = new Vector2(place * _parent.Size.X, 0f);
    }

    private void Clear() => Lifetime.DestroyAndClear(_spawnedItems);

    private void RefreshTime()
    {
        var dayKey = _dayKeyProvider?.Invoke() ?? "";
        var isOtherDay = dayKey != _lastObservedDayKey && _lastObservedDayKey.Length > 0;
        _lastObservedDayKey = dayKey;
        _lastTimeText.Text = (_timeRemainingProvider?.Invoke() ?? TimeSpan.Zero).ToColonTimeStringWithSeconds();
        if (isOtherDay) DayChanged?.Invoke();
    }

    private void HandleClaimRequested(int rewardIndex) => RewardClaimRequested?.Invoke(rewardIndex);
}
