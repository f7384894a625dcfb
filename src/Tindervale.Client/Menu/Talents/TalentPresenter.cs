using R3;
using Tindervale.Client.Menu.Shell;
using Tindervale.Client.UI.Rewards;
using Tindervale.Client.UI.Windows;
using Tindervale.Engine.Core;
using Tindervale.Engine.Services;
using Tindervale.Engine.Tasks;
using Tindervale.Gameplay.Meta.Quests;
using Tindervale.Gameplay.Progression.Talents;
using Tindervale.Gameplay.Save;
using Tindervale.Gameplay.Save.Player;
using Tindervale.Gameplay.Services.Analytics;

namespace Tindervale.Client.Menu.Talents;

public sealed class TalentPresenterBinding : WindowPresenterBinding<TalentWindow, EmptyWindowArgs>
{
    protected override Type PresenterType => typeof(TalentPresenter);
}

/// <summary>Lets the player look at talents and buy them.</summary>
public sealed class TalentPresenter : IWindowPresenter<TalentWindow, EmptyWindowArgs>
{
    [Inject] private readonly PlayerMetaSaveData _playerMetaSaveData = null!;
    [Inject] private readonly ProjectSaveState _projectSaveState = null!;
    [Inject] private readonly IQuestProgress _questController = null!;
    [Inject] private readonly TalentPurchaseService _talentPurchaseService = null!;
    [Inject] private readonly SaveService _saveService = null!;
    [Inject] private readonly AnalyticsService _analyticsService = null!;
    [Inject] private readonly MetaStateChangeNotifier _metaStateChangeNotifier = null!;
    [Inject] private readonly RewardVisualService _rewardVisualService = null!;
    [Inject(Optional = true)] private readonly MetaRouter? _metaRouter = null;

    private TalentWindow? _window;
    private TalentDatabaseData _table = null!;
    private TalentScreenBuilder _screen = null!;
    private IDisposable? _metaStateSubscription;
    private bool _isRefreshScheduled;

    /// <summary>The talent that was just bought, until that has been celebrated.</summary>
    private string _pendingOpenNodeId = "";

    private string _selectedNodeId = "";

    public Task OnCreatedAsync(TalentWindow window, WindowRuntimeContext context, CancellationToken cancellationToken)
    {
        _window = window;
        _table = TalentDatabaseData.LoadDefault();
        _screen = new TalentScreenBuilder(
            _table, _playerMetaSaveData.Talents, _projectSaveState, _talentPurchaseService, _rewardVisualService);
        window.Bind(HandleCellClicked, HandleBuyClicked, HandleBackgroundClicked);
        _metaStateSubscription = _metaStateChangeNotifier.Changed.Subscribe(changes =>
        {
            if (changes.WalletChanged || changes.PriceSettingsChanged) RequestRefresh();
        });
        TermTable.Changed += RequestRefresh;
        return Task.CompletedTask;
    }

    public Task OnOpeningAsync(TalentWindow window, EmptyWindowArgs? args, WindowOpenRequest request, CancellationToken cancellationToken)
    {
        _pendingOpenNodeId = _selectedNodeId = "";
        Render();
        return Task.CompletedTask;
    }

    public Task OnOpenedAsync(TalentWindow window, WindowOpenRequest request, CancellationToken cancellationToken) => Task.CompletedTask;

    public Task OnClosingAsync(TalentWindow window, WindowCloseRequest request, CancellationToken cancellationToken) => Task.CompletedTask;

    public Task OnClosedAsync(TalentWindow window, WindowCloseRequest request, CancellationToken cancellationToken) => Task.CompletedTask;

    public void Dispose()
    {
        _metaStateSubscription?.Dispose();
        TermTable.Changed -= RequestRefresh;
        _window = null;
        _isRefreshScheduled = false;
        _pendingOpenNodeId = "";
    }

    private void Render()
    {
        if (!_window.IsAlive()) return;
        var data = _screen.Build(_selectedNodeId);
        _selectedNodeId = data.SelectedNodeId;
        _window.Render(data);
    }

    private void HandleCellClicked(TalentNodeConfigData node) => Select(_selectedNodeId == node.nodeId ? "" : node.nodeId);

    private void HandleBackgroundClicked()
    {
        if (_selectedNodeId.Length > 0) Select("");
    }

    private void Select(string nodeId)
    {
        _selectedNodeId = nodeId;
        Render();
    }

    private void HandleBuyClicked(TalentNodeConfigData node)
    {
        _analyticsService.TrackClick(_window!.Id, "buy_talent");
        switch (_screen.GetButtonState(node))
        {
            case TalentBuyPopupButtonState.NotEnoughCurrency when !string.IsNullOrWhiteSpace(node.costCurrencyId):
                OpenNotEnough(node.costCurrencyId);
                return;

            // The purchase takes whatever comes next. It must be what the player was shown.
            case TalentBuyPopupButtonState.Available when TryBuy(node):
                _selectedNodeId = "";
                RequestRefresh();
                return;
        }

        Render();
    }

    private bool TryBuy(TalentNodeConfigData node)
    {
        var levelsBefore = _table.nodes.Count(other =>
            other is not null && other.talentId == node.talentId && other.trackId == node.trackId
            && _playerMetaSaveData.Talents.IsPurchased(other.nodeId));
        var cost = _talentPurchaseService.GetResolvedCostAmount(node);
        if (!_talentPurchaseService.TryPurchaseNext(_table, node.trackId).IsSuccess) return false;
        _pendingOpenNodeId = node.nodeId;
        _analyticsService.TrackTalentUpgraded(node.talentId, 1, levelsBefore, node.trackId, node.costCurrencyId, cost);
        _questController.ReportProgress(QuestEventType.TalentUpgraded, 1, "");
        _projectSaveState.ApplyAdaptiveDifficultyMetaUpgrade(AdaptiveDifficultyRemoteConfigProvider.GetConfig().TalentUpgradeDecreaseStep);
        _saveService.RequestForceSave();
        return true;
    }

    private void OpenNotEnough(string currencyId) =>
        _metaRouter?.OpenPopup(NotEnoughWindowArgs.WindowId, new NotEnoughWindowArgs(currencyId)).Forget(_window);

    private void RequestRefresh()
    {
        if (_isRefreshScheduled) return;
        _isRefreshScheduled = true;
        RefreshAtEndOfFrameAsync().Forget(_window);
    }

    private async Task RefreshAtEndOfFrameAsync()
    {
        await Frames.EndOfFrame();
        _isRefreshScheduled = false;
        Render();
        if (!_window.IsAlive() || _pendingOpenNodeId.Length == 0) return;
        var nodeId = _pendingOpenNodeId;
        _pendingOpenNodeId = "";
        _window.ScrollToTalent(nodeId);
        _window.PlayOpenVfx(nodeId);
    }
}
