using Tindervale.Client.Menu.Rating;
using Tindervale.Client.UI.ResumePrompt;
using Tindervale.Client.UI.Rewards;
using Tindervale.Client.UI.Windows;
using Tindervale.Engine.Tasks;
using Tindervale.Gameplay.Meta.Activities;
using Tindervale.Gameplay.Meta.MetaShop;
using Tindervale.Gameplay.Meta.Rewards;
using Tindervale.Gameplay.Run.Checkpoint;
using Tindervale.Gameplay.Save;
using Tindervale.Gameplay.Services.Analytics;

namespace Tindervale.Client.Menu.Shell.Startup;

/// <summary>Decides whether the player is asked to rate the game.</summary>
public interface IRatingPrompt
{
    bool CanShowAfterBattle();
}

/// <summary>
/// Runs the start-up steps one after another each time the menu has opened. It outlives the scenes, so steps can be queued for the
/// next start.
/// </summary>
public sealed class MenuStartupFlowService(
    MetaShopService metaShopService,
    DungeonRunSessionService dungeonRunSessionService,
    PendingMenuRewardFlightService pendingMenuRewardFlightService,
    AnalyticsService analyticsService,
    IRunProgressPrompt? runProgressPrompt = null,
    IMenuOffers? offers = null,
    IRatingPrompt? ratingPrompt = null)
{
    public const int ResumeRunRequestOrder = -1000;
    public const int FiatOfferAutoShowRequestOrder = 150;
    public const int MetaShopRewardSummaryRequestOrder = 200;
    public const int PendingRewardFlightsRequestOrder = 1000;
    public const int UpgradeTalentTutorialRequestOrder = 2000;

    public const string RunProgressPopupId = "RunProgressPopup";
    public const string RateUsId = "RateUs";

    private const string ManualFailureExtra = """{"reason":"manual","hpmultiplier":1}""";

    private readonly RunProgressSaveService _runProgressSaveService = new(new LocalJsonSaveStorage());
    private readonly List<MenuStartupRequest> _queuedRequests = [];

    /// <summary>Queues a step for the next start of the menu.</summary>
    public void Enqueue(MenuStartupRequest request)
    {
        ArgumentNullException.ThrowIfNull(request);
        _queuedRequests.Add(request);
    }

    /// <summary>Runs the steps by their order until all are done, or one stops the rest or is cancelled.</summary>
    public async Task RunAsync(MenuShell menuShell, CancellationToken cancellationToken)
    {
        if (await Frames.NextUpdate(cancellationToken).Quietly()) return;
        var context = new MenuStartupContext(menuShell);
        foreach (var request in BuildRequests(pendingMenuRewardFlightService.TryConsumePostBattleReturn()))
        {
            var isCancelled = await request.ExecuteAsync(context, cancellationToken).Quietly();
            if (isCancelled || context.StopRequested || cancellationToken.IsCancellationRequested) return;
        }
    }

    private IEnumerable<MenuStartupRequest> BuildRequests(bool isPostBattleReturn)
    {
        MenuStartupRequest[] requests =
        [
            new("ResumeRunProgress", ResumeRunRequestOrder, (context, _) => ResumeRunAsync(context)),
            new("FiatOfferAutoShow", FiatOfferAutoShowRequestOrder, (context, token) => ShowOfferAsync(context, isPostBattleReturn, token)),
            new("MetaShopRewardSummary", MetaShopRewardSummaryRequestOrder, ShowMetaShopRewardSummaryAsync),
            new("PendingRewardFlights", PendingRewardFlightsRequestOrder,
                (context, token) => PlayRewardFlightsAsync(context, isPostBattleReturn, token)),
            new("UpgradeTalentTutorial", UpgradeTalentTutorialRequestOrder,
                static (context, token) => context.MenuShell.TryStartUpgradeTalentTutorialAfterStartupAsync(token)),
            .. _queuedRequests,
        ];
        _queuedRequests.Clear();
        return requests.OrderBy(request => request.Order);
    }

    /// <summary>Asks about a run that was left in its middle.</summary>
    private async Task ResumeRunAsync(MenuStartupContext context)
    {
        if (context.ScreenService.ActiveSection is not IMainMenuView || runProgressPrompt?.TryBuildArgs(out var args) != true) return;
        var prompt = await context.MenuShell.OpenAsync<IWindowArgs, RunProgressPopupResult>(RunProgressPopupId, args);
        var answer = await prompt.AwaitWindowResultAsync();
        if (!answer.HasResult) return;
        if (answer.Result == RunProgressPopupResult.Continue)
        {
            context.Stop();
            await BattleLauncher.ResumeAsync(dungeonRunSessionService);
        }
        else
        {
            if (_runProgressSaveService.TryLoad(out var run)) analyticsService.TrackLevelFailed(run.levelIndex, ManualFailureExtra);
            _runProgressSaveService.Clear();
        }
    }

    private async Task ShowOfferAsync(MenuStartupContext context, bool isPostBattleReturn, CancellationToken cancellationToken)
    {
        if (!isPostBattleReturn && offers is not null) await offers.TryAutoShowOfferAsync(context.MenuShell, cancellationToken);
    }

    /// <summary>Shows what the shop gave by itself. The next request does not wait until the player has seen it.</summary>
    private async Task ShowMetaShopRewardSummaryAsync(MenuStartupContext context, CancellationToken cancellationToken)
    {
        // A menu that is busy with another window would refuse this one.
        while (metaShopService.HasPendingRewardSummary && context.ScreenService.IsBusy) await Frames.NextUpdate(cancellationToken);
        if (metaShopService.TryConsumePendingRewardSummary(out var rewards))
            await context.OpenAsync<RewardSummaryView>(new RewardSummaryWindowArgs(rewards), cancellationToken);
    }

    /// <summary>Brings in what the last battle gave, and may ask for a rating after that.</summary>
    private async Task PlayRewardFlightsAsync(MenuStartupContext context, bool isPostBattleReturn, CancellationToken cancellationToken)
    {
        if (context.ScreenService.ActiveSection is not IMainMenuView mainMenu) return;
        if (isPostBattleReturn && ratingPrompt?.CanShowAfterBattle() == true)
        {
            await context.MenuShell.OpenAfterPendingMenuRewardFlightsAsync(
                RateUsId, mainMenu, cancellationToken, RateUsWindow.PreOpenInputBlockerDimmerAlpha);
        }
        else await context.MenuShell.PlayPendingMenuRewardFlightsAsync(mainMenu, cancellationToken);
    }
}
