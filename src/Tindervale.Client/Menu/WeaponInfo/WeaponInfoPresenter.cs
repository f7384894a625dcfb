/*
 * Opens a window on one weapon and keeps its popup in step with the player's save. OnCreatedAsync
 * wires the popup's buttons and subscribes to state changes, OnOpeningAsync picks the weapon and
 * tier, and Refresh draws them. For each drawing, CreateRequest copies a new upgrade evaluation
 * into a build request, and the display data builder turns that into what the popup shows. The
 * weapon id, tier and control flag stay in fields, so that a later state change can redraw the
 * same weapon. Creation has to come before opening, because Refresh reads the view stored there.
 */
using R3;
using Tindervale.Client.Menu.Shell;
using Tindervale.Client.UI.Rewards;
using Tindervale.Client.UI.Windows;
using Tindervale.Engine.Core;
using Tindervale.Engine.Services;
using Tindervale.Gameplay.Combat;
using Tindervale.Gameplay.Core.Visuals;
using Tindervale.Gameplay.Core.Weapons;
using Tindervale.Gameplay.Meta.Collection;
using Tindervale.Gameplay.Meta.Quests;
using Tindervale.Gameplay.Meta.WeaponInfo;
using Tindervale.Gameplay.Progression.Mastery;
using Tindervale.Gameplay.Save;
using Tindervale.Gameplay.Save.Player;
using Tindervale.Gameplay.Services.Ads;
using Tindervale.Gameplay.Services.Analytics;

namespace Tindervale.Client.Menu.WeaponInfo;

/// <summary>
/// WeaponInfoView attaches this component when it is built; PresenterType then tells the base class
/// which presenter belongs to the window.
/// </summary>
public sealed class WeaponInfoPresenterBinding : WindowPresenterBinding<WeaponInfoView, WeaponInfoWindowArgs>
{
    protected override Type PresenterType => typeof(WeaponInfoPresenter);
}

/// <summary>Shows one of the player's weapons and upgrades it.</summary>
public sealed partial class WeaponInfoPresenter : IWindowPresenter<WeaponInfoView, WeaponInfoWindowArgs>
{
    private const string TutorialId = "pawn_mastery_token";
    private const string TutorialStepId = "pawn_mastery_token_info";
    private const int TutorialLevel = WeaponCardUpgradeCostConfigSO.FirstLevelBeyondCoins;
    private const string RewardedKillsPlacement = "ad_rewarded_RV_WeaponInfoUpgradeKills";

    /// <summary>
    /// Optional only for injection: EnsureBuilder throws if it is missing, so the window cannot
    /// open without it.
    /// </summary>
    [Inject(Optional = true)] private readonly WeaponDatabaseSO? _weaponDatabaseSO = null;
    [Inject] private readonly WeaponVisualCatalog _weaponVisualCatalog = null!;
    [Inject] private readonly WeaponStatPresentationConfig _weaponStatPresentationConfig = null!;
    [Inject] private readonly ProjectSaveState _projectSaveState = null!;
    [Inject] private readonly MetaStateChangeNotifier _metaStateChangeNotifier = null!;
    [Inject] private readonly WeaponCardProgressionService _weaponCardProgressionService = null!;
    [Inject] private readonly IRewardVisuals _rewardVisualService = null!;
    [Inject] private readonly RewardedAdsService _rewardedAdsService = null!;
    [Inject] private readonly AnalyticsService _analyticsService = null!;
    [Inject] private readonly SaveService _saveService = null!;
    /// <summary>
    /// May stay null; it is handed to the display data builder as it is.
    /// </summary>
    [Inject(Optional = true)] private readonly WeaponMasteryDatabaseSO? _weaponMasteryDatabase = null;
    [Inject(Optional = true)] private readonly IMenuTutorials? _metaTutorialService = null;
    [Inject] private readonly IQuestProgress _questController = null!;

    private WeaponInfoView? _view;
    private MenuShell? _menuShell;
    private WeaponDatabaseData? _weaponDatabase;
    private WeaponInfoPopupDisplayDataBuilder? _displayDataBuilder;
    private IDisposable? _metaStateSubscription;
    private string _weaponId = "";
    private int _mergeTier = 1;
    private bool _showUpgradeControls = true;
    /// <summary>
    /// Limits the ad offer to one analytics event per opening, however often the popup is redrawn.
    /// OnOpeningAsync resets it.
    /// </summary>
    private bool _isRewardedOfferTracked;

    /// <summary>Suppresses refreshes during an upgrade, whose changes are shown with its animations.</summary>
    private bool _isUpgrading;

    /// <summary>
    /// Read from the save each time, so the first Refresh after the step is completed already shows
    /// the card panel unlocked.
    /// </summary>
    private bool IsTutorialStepCompleted => _projectSaveState.IsMetaTutorialStepCompleted(TutorialId, TutorialStepId);

    public Task OnCreatedAsync(WeaponInfoView window, WindowRuntimeContext context, CancellationToken cancellationToken)
    {
        ArgumentNullException.ThrowIfNull(window);
        _view = window;
        _menuShell = window.Object.FindUp<MenuShell>(inactive: true);
        // The close callback reads the field when it is pressed, not now, so after Dispose has
        // cleared it a late press does nothing.
        window.Popup.Bind(
            () => _view?.Close(WindowCloseReason.User), HandleUpgradeRequested, HandleTrainingTicketsRequested, HandleRewardedAdKillsRequested,
            _rewardVisualService);
        window.Popup.Hide();
        // The subscription lasts until Dispose, not until the window closes, so changes also
        // arrive while the window is shut; HandleMetaStateChanged filters those out.
        _metaStateSubscription = _metaStateChangeNotifier.Changed.Subscribe(HandleMetaStateChanged);
        return Task.CompletedTask;
    }

    public Task OnOpeningAsync(
        WeaponInfoView window, WeaponInfoWindowArgs? args, WindowOpenRequest request, CancellationToken cancellationToken)
    {
        // Has to come first: the fallback below reads the weapon database that this call loads.
        EnsureBuilder();
        // Without a usable id the first weapon in the database that has one is shown. Null entries
        // and blank ids are skipped, so ids of null, " " and "bow" give "bow"; if none is left,
        // the id is empty.
        _weaponId = !string.IsNullOrWhiteSpace(args?.WeaponId)
            ? args.WeaponId
            : Array.Find(_weaponDatabase!.weapons, static weapon => !string.IsNullOrWhiteSpace(weapon?.weaponId))?.weaponId ?? "";
        // Tiers start at 1: missing arguments give 1, and so does a tier of 0 or -2.
        _mergeTier = Math.Max(1, args?.MergeTier ?? 1);
        _showUpgradeControls = args?.ShowUpgradeControls ?? true;
        _isRewardedOfferTracked = false;
        Refresh();
        return Task.CompletedTask;
    }

    public Task OnOpenedAsync(WeaponInfoView window, WindowOpenRequest request, CancellationToken cancellationToken)
    {
        // Uses the same condition with which Refresh unlocks the card panel, so a panel that is
        // still locked gets no opening animation.
        if (IsTutorialStepCompleted) window.Popup.PlayWeaponCardPanelOpenAnimation();
        return Task.CompletedTask;
    }

    public Task OnClosingAsync(WeaponInfoView window, WindowCloseRequest request, CancellationToken cancellationToken) => Task.CompletedTask;

    public Task OnClosedAsync(WeaponInfoView window, WindowCloseRequest request, CancellationToken cancellationToken)
    {
        // The popup is hidden, not destroyed, and the next opening fills the same one again.
        window.Popup.Hide();
        return Task.CompletedTask;
    }

    public void Dispose()
    {
        // Ends the subscription before the fields are cleared, so that no state change reaches a
        // half-cleared presenter.
        _metaStateSubscription?.Dispose();
        // The check matters because Popup creates its contents when they are not alive; asking a
        // destroyed view for it would build a new popup.
        if (_view.IsAlive()) _view.Popup.Hide();
        _view = null;
        _menuShell = null;
        _weaponDatabase = null;
        _displayDataBuilder = null;
        _weaponId = "";
        _mergeTier = 1;
        _showUpgradeControls = true;
    }

    /// <summary>
    /// Loads the database and creates the builder once, and keeps both until Dispose. They are set
    /// together, so a builder that exists implies a database that does too. A missing or unreadable
    /// database throws, which makes the opening fail.
    /// </summary>
    private void EnsureBuilder()
    {
        if (_displayDataBuilder is not null) return;
        if (!_weaponDatabaseSO.IsAlive())
            throw new InvalidOperationException("WeaponInfoPresenter could not read weapon database because WeaponDatabaseSO is not assigned.");
        if (!_weaponDatabaseSO.TryGetDatabase(out var database, out var error))
            throw new InvalidOperationException($"WeaponInfoPresenter could not read weapon database. {error}");
        _weaponDatabase = database;
        _displayDataBuilder = new WeaponInfoPopupDisplayDataBuilder(
            database, _weaponVisualCatalog, _weaponStatPresentationConfig, new WeaponPopupStatValueResolver(), _weaponMasteryDatabase);
    }

    /// <summary>
    /// The weapon's own definition decides. The visual catalog is asked only for ids that the
    /// database does not know, and Unknown is left for ids in neither.
    /// </summary>
    private WeaponDamageType ResolveDamageType(string weaponId)
    {
        if (_weaponDatabase?.FindWeaponDefinition(weaponId) is { } definition) return definition.GetResolvedDamageType();
        return _weaponVisualCatalog.TryGetByWeaponId(weaponId, out var look) ? look.DamageType : WeaponDamageType.Unknown;
    }

    /// <summary>
    /// Nothing is cached here: each call asks the service again, so the result follows the current
    /// weapon id.
    /// </summary>
    private WeaponCardUpgradeEvaluation Evaluate() => _weaponCardProgressionService.Evaluate(_weaponId, ResolveDamageType(_weaponId));

    private void HandleMetaStateChanged(MetaStateChangeSet changes)
    {
        var isRelevant = changes.WalletChanged || changes.CollectionsChanged || changes.PriceSettingsChanged;
        // Redraws only while the window is opening or open. A running mastery unlock animation is
        // left alone, because Refresh would call Show on the popup in the middle of it.
        if (isRelevant && !_isUpgrading && _view is { State: WindowState.Opening or WindowState.Opened, Popup.IsMasteryUnlockAnimationPlaying: false })
            Refresh();
    }

    /// <param name="isLevelDeferred">The new numbers wait for the level-up animation.</param>
    /// <param name="masteryUnlockLevel">The level whose mastery unlock is animated; 0 for none.</param>
    private bool Refresh(bool isLevelDeferred = false, int masteryUnlockLevel = 0)
    {
        // Covers both a missing builder and a failed build: the method returns false and leaves
        // the popup as it was.
        if (_displayDataBuilder?.TryBuild(CreateRequest(), out var data) != true) return false;
        var popup = _view!.Popup;
        popup.SetWeaponCardPanelUnlocked(IsTutorialStepCompleted);
        if (masteryUnlockLevel < 1) popup.Show(data, isLevelDeferred);
        else popup.ShowForMasteryUnlock(data, isLevelDeferred, masteryUnlockLevel);

        // The offer counts as shown only if an ad could really help: it is allowed, at least one
        // kill is missing and no ticket skips the ad. With 40 kills missing and no ticket, the
        // first Refresh tracks it and later ones do not; with 0 missing, nothing is tracked.
        if (_isRewardedOfferTracked || data is not { CanUseRewardedAdForKills: true, ShortageKills: >= 1, HasAdSkipTicket: false }) return true;
        _analyticsService.TrackRewardedOffer(RewardedKillsPlacement);
        _isRewardedOfferTracked = true;
        return true;
    }

    private WeaponInfoPopupBuildRequest CreateRequest()
    {
        // One evaluation feeds the whole request, so costs, balances and flags belong to the same
        // moment. What it calls Xp is shown to the player as kills.
        var card = Evaluate();
        return new WeaponInfoPopupBuildRequest
        {
            WeaponId = _weaponId,
            MergeTier = _mergeTier,
            ApplyWeaponLevelModifiers = true,
            ShowUpgradeControls = _showUpgradeControls,
            CanUpgrade = card.CanUpgrade,
            HasEnoughUpgradeCurrency = card.HasEnoughCurrency,
            HasEnoughSoftCurrency = card.HasEnoughSoft,
            HasEnoughSquadTokenCurrency = card.HasEnoughSquadToken,
            HasEnoughWeaponCard = card.HasEnoughWeaponCard,
            HasEnoughUpgradeKills = card.HasEnoughXp,
            CanUseTrainingTickets = card.CanUseTrainingTickets,
            CanUseRewardedAdForKills = card.CanUseAdForUpgrade,
            HasAdSkipTicket = _rewardedAdsService.HasAdSkipTicket,
            WeaponLevel = card.CurrentLevel,
            MaxWeaponLevel = card.MaxWeaponLevel,
            UpgradeCost = card.UpgradeCost,
            SquadTokenCost = card.SquadTokenCost,
            WeaponCardCost = card.WeaponCardCost,
            CardCount = card.WeaponCardCount,
            CurrentKills = card.CurrentXp,
            TotalKills = card.TotalXp,
            RequiredKills = card.RequiredXp,
            ShortageKills = card.ShortageXp,
            TrainingTicketCost = card.TrainingTicketCost,
            TrainingTicketCount = card.TrainingTicketCount,
            SquadTokenCount = card.SquadTokenCount,
            CurrencyId = card.CurrencyId,
            TrainingTicketCurrencyId = card.TrainingTicketCurrencyId,
            SquadTokenCurrencyId = card.SquadTokenCurrencyId,
        };
    }
}
