using Autofac;
using R3;
using Tindervale.Client.Menu.Shell.Startup;
using Tindervale.Client.UI.RewardFlights;
using Tindervale.Client.UI.TutorialOverlay;
using Tindervale.Client.UI.Windows;
using Tindervale.Engine.Core;
using Tindervale.Engine.Objects;
using Tindervale.Engine.Tasks;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Meta.Collection;
using Tindervale.Gameplay.Meta.Rewards;
using Tindervale.Gameplay.Save;
using Tindervale.Gameplay.Save.Player;

namespace Tindervale.Client.Menu.Shell;

/// <summary>
/// The frame of the menu: header, footer, background, shade, and the one door through which all of its windows open and
/// close. No window sets the frame itself. After every change it is worked out anew from what is open.
/// </summary>
public sealed partial class MenuShell : WindowShell
{
    public const int TalentUnlockCompletedLevelCount = 3;

    private const string UpgradeTalentTutorialId = "upgrade_talent";
    private const string FirstFreeTalentNodeId = "primary_1_0";

    public HeaderController headerController = null!;
    public FooterController footerController = null!;
    public BackgroundController backgroundController = null!;
    public WindowInputBlockerController inputBlockerController = null!;

    /// <summary>Plays the slide between sections; if null, they switch at once.</summary>
    public SectionTransitionController? sectionTransitionController;

    /// <summary>Where tutorials are shown.</summary>
    public MetaTutorialPresentationRoot? metaTutorialPresentationRoot;

    public UiRewardFlightPlayer rewardFlightPlayer = null!;
    public Template<RewardDeltaTextView>? positiveRewardDeltaPrefab;
    public Template<RewardDeltaTextView>? negativeRewardDeltaPrefab;

    /// <summary>How long counters run to a new balance.</summary>
    public float rewardApplyDuration = 1f;

    private PlayerMetaSaveData _save = null!;
    private ProjectSaveState _projectSaveState = null!;
    private RewardService _rewardService = null!;
    private PendingMenuRewardFlightService _pendingMenuRewardFlightService = null!;
    private WeaponCollectionUpgradeMarkerService _weaponCollectionUpgradeMarkerService = null!;
    private MenuLifecycleEvents _menuLifecycleEvents = null!;
    private IMenuTutorials? _tutorials;

    private LayerPlacement _headerLayer = new(null);
    private HeaderCurrencyAnimator _currencyAnimator = null!;
    private MenuRewardFlights _rewardFlights = null!;
    private IDisposable? _metaStateChangedSubscription;
    private bool _isPolicyRefreshScheduled;

    public SectionTransitionController? SectionTransitionController => sectionTransitionController;

    /// <summary>Builds the window runtime from the menu's scope. Call after the shell has woken; later calls do nothing.</summary>
    public void InitializeRuntime(ILifetimeScope scope)
    {
        ArgumentNullException.ThrowIfNull(scope);
        if (!TryBuildRuntime(scope)) return;
        _headerLayer = new LayerPlacement(layerRoots.headerRoot);
        _save = scope.Resolve<PlayerMetaSaveData>();
        _projectSaveState = scope.Resolve<ProjectSaveState>();
        _rewardService = scope.Resolve<RewardService>();
        _pendingMenuRewardFlightService = scope.Resolve<PendingMenuRewardFlightService>();
        _weaponCollectionUpgradeMarkerService = scope.Resolve<WeaponCollectionUpgradeMarkerService>();
        _menuLifecycleEvents = scope.Resolve<MenuLifecycleEvents>();
        _tutorials = scope.ResolveOptional<IMenuTutorials>();
        _tutorials?.BindPresentation(metaTutorialPresentationRoot);
        metaTutorialPresentationRoot?.IsScreenBusy = () => IsInputHeldBack || ScreenService is { IsInputLocked: true };

        headerController.Initialize(_save);
        _currencyAnimator = new HeaderCurrencyAnimator(headerController, _save.Wallet, rewardFlightPlayer, DestroyToken)
        {
            Duration = rewardApplyDuration, GainText = positiveRewardDeltaPrefab, LossText = negativeRewardDeltaPrefab,
        };
        _rewardFlights = new MenuRewardFlights(
            headerController, footerController, rewardFlightPlayer, scope.Resolve<RewardFlightVisualCatalogSO>(), _currencyAnimator,
            _rewardService, scope.Resolve<SaveService>(), DestroyToken) { PlayingChanged = RefreshPolicies };
        _metaStateChangedSubscription = scope.Resolve<MetaStateChangeNotifier>().Changed.Subscribe(HandleMetaStateChanged);
        RefreshPolicies();
    }

    /// <summary>Keeps a picture of the section that is about to be left.</summary>
    public void CaptureSectionTransitionSnapshot(ScreenInstance? sectionInstance)
    {
        if (AreaOf(sectionInstance) is { } section)
            sectionTransitionController?.CaptureCurrentSection(section, layerRoots.footerRoot);
    }

    /// <summary>Slides a section in that has just opened.</summary>
    /// <param name="sectionInstance">The new section.</param>
    /// <param name="direction">1 if it comes from the right, -1 if from the left, 0 for no slide.</param>
    /// <param name="cancellationToken">Ends the slide.</param>
    public async Task PlaySectionTransitionAsync(ScreenInstance? sectionInstance, int direction, CancellationToken cancellationToken)
    {
        if (direction == 0 || !sectionTransitionController.IsAlive() || AreaOf(sectionInstance) is not { } section) return;
        footerController.SetInteractable(false);
        try
        {
            await sectionTransitionController.PlayAsync(section, direction, layerRoots.footerRoot, cancellationToken);
        }
        finally
        {
            RefreshPolicies();
        }
    }

    /// <summary>Leads players who have just come far enough to their first talent, as soon as nothing is in the way.</summary>
    public async Task TryStartUpgradeTalentTutorialAfterStartupAsync(CancellationToken cancellationToken)
    {
        if (_tutorials is not { } tutorials || _projectSaveState.CurrentLevelIndex < TalentUnlockCompletedLevelCount) return;
        await Frames.Until(() => TopPopup is not { IsActiveModal: true } && !tutorials.IsActive, cancellationToken);
        if (_save.Talents.IsPurchased(FirstFreeTalentNodeId)) tutorials.CompleteTutorial(UpgradeTalentTutorialId);
        else await tutorials.TryStartTutorialAsync(UpgradeTalentTutorialId, cancellationToken);
    }

    protected override void OnDestroy()
    {
        _metaStateChangedSubscription?.Dispose();
        _tutorials?.BindPresentation(null);

        // Scene unload raises no WindowClosed, and the next menu must not wait for a window that is gone.
        if (_menuLifecycleEvents is { IsWeaponInfoViewOpen: true }) _menuLifecycleEvents.PublishWeaponInfoViewClosed();
        base.OnDestroy();
    }

    protected override void HandleWindowOpened(object? sender, WindowStateChangedEventArgs e)
    {
        RefreshPoliciesNowAndAfterOperation();
        var config = e.Instance.Config;
        inputBlockerController.BlockFor(e.OpenSource == WindowOpenSource.UserAction
            ? config.UserActionInputBlockDurationSeconds
            : config.ApplicationInputBlockDurationSeconds);
        base.HandleWindowOpened(sender, e);
        if (e.Instance.Window is IMainMenuView) _menuLifecycleEvents.PublishMainMenuViewOpened(DestroyToken);
        if (e.Instance.Window is IWeaponInfoView) _menuLifecycleEvents.PublishWeaponInfoViewOpened();
    }

    protected override void HandleWindowClosed(object? sender, WindowStateChangedEventArgs e)
    {
        RefreshPoliciesNowAndAfterOperation();
        base.HandleWindowClosed(sender, e);
        if (e.Instance.Window is IWeaponInfoView) _menuLifecycleEvents.PublishWeaponInfoViewClosed();
    }

    protected override void HandleDimmerClicked()
    {
        if (TopPopup?.Config is { Modal: true, DimmerClickClose: true }) CloseTopPopupByPlayer();
    }

    protected override void CloseTopPopupByPlayer()
    {
        if (!_isTransientInputBlocked && !inputBlockerController.IsBlocked) CloseTopPopupAsync().Forget(this);
    }

    private static RectTransform? AreaOf(ScreenInstance? instance) => instance?.WindowObject?.Transform as RectTransform;

    private void HandleMetaStateChanged(MetaStateChangeSet changes)
    {
        if (!changes.WalletChanged && !changes.CollectionsChanged) return;

        // Flights show what they bring themselves.
        if (changes.WalletChanged && !_rewardFlights.IsPlaying) _currencyAnimator.PlayChanges(changes);
        RefreshCollectionUpgradeMarker();
    }
}
