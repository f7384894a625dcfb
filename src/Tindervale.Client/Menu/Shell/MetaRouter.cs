/*
 * Turns requests for a section or popup into calls on the menu shell, which does the opening and
 * closing. On waking it sorts the registry's sections from left to right, an order that later
 * decides the slide direction, and starts listening to footer taps. GoTo checks the id, takes the
 * routing flag, closes popups if asked, has ReplaceSectionAsync swap the section and opens a
 * requested popup last. Direct popup calls do not look at that flag, which lets GoTo use them
 * while it holds it.
 */
using Tindervale.Client.Core;
using Tindervale.Client.UI.Windows;
using Tindervale.Engine.Services;
using Tindervale.Engine.Tasks;
using Tindervale.Gameplay.Services.Analytics;

namespace Tindervale.Client.Menu.Shell;

/// <summary>
/// Navigates the menu: to its sections, which lie side by side like the footer's tabs, and to popups above them. While one
/// navigation runs, others are refused.
/// </summary>
public sealed class MetaRouter : SceneComponentBase
{
    private const string MainMenuTabId = "MainMenu";

    public MenuShell menuShell = null!;
    public ScreenRegistry screenRegistry = null!;
    public FooterController footerController = null!;

    /// <summary>
    /// Null when no offers are registered; ReplaceSectionAsync then skips them.
    /// </summary>
    [Inject(Optional = true)]
    private readonly IMenuOffers? _offers = null;

    [Inject]
    private readonly AnalyticsService _analyticsService = null!;

    /// <summary>
    /// Empty until OnWake, so GoTo throws for every id before then. A section's index here is its
    /// place from left to right.
    /// </summary>
    private List<WindowConfig> _sectionConfigs = [];
    private bool _isRouting;

    /// <summary>The active section's window id; empty if no section is open.</summary>
    public string CurrentSectionId => Screens?.ActiveSection?.Id ?? "";

    private ScreenService? Screens => menuShell.ScreenService;

    private ScreenInstance? ActiveSection => Screens?.ActiveSectionInstance;

    /// <summary>
    /// Shows a section and returns its handle. If the section was already active, returns the handle of the requested popup, or a
    /// completed one; a refused navigation also returns a completed one.
    /// </summary>
    public async Task<WindowHandle> GoTo(
        string? sectionId, IWindowArgs? args = null, RedirectOptions? options = null, CancellationToken cancellationToken = default,
        WindowOpenSource openSource = WindowOpenSource.Application)
    {
        if (string.IsNullOrWhiteSpace(sectionId)) throw new ArgumentException("Section id is null or empty.", nameof(sectionId));
        if (!_sectionConfigs.Exists(config => config.Id == sectionId))
            throw new InvalidOperationException($"MetaRouter could not resolve meta section '{sectionId}'.");
        // The refused caller gets a handle that is already closed, so waiting on it does not hang.
        // The flag stays set through the slide, the arrival hook and the offer, so a GoTo made
        // from within those is refused too.
        if (_isRouting) return CreateCompletedHandle();
        _isRouting = true;
        try
        {
            options ??= new RedirectOptions();
            // Popups are closed even if the section is already active, and one that stays open
            // does not stop the navigation.
            if (options.ClosePopups) await CloseAllPopupsAsync(cancellationToken);
            if (CurrentSectionId != sectionId)
            {
                // A requested popup takes the place of the automatic offer. The handle returned is
                // the section's, not the popup's.
                var handle = await ReplaceSectionAsync(sectionId, args, options.PopupAfterOpen is null, cancellationToken, openSource);
                if (options.PopupAfterOpen is not null) await OpenAsync(options.PopupAfterOpen);
                return handle;
            }

            return options.PopupAfterOpen is { } popup ? await OpenAsync(popup) : CreateCompletedHandle();
        }
        finally
        {
            _isRouting = false;
        }

        Task<WindowHandle> OpenAsync(PopupRequest popup) => OpenPopup(popup.PopupId, popup.Args, cancellationToken, openSource);
    }

    public Task<WindowHandle> GoTo<TWindow>(
        IWindowArgs? args = null, RedirectOptions? options = null, CancellationToken cancellationToken = default,
        WindowOpenSource openSource = WindowOpenSource.Application)
        where TWindow : BaseWindow
    {
        // Throws at the call itself, whereas the overload by id reports its errors through the
        // returned task.
        if (!screenRegistry.TryGetConfig<TWindow>(out var config))
            throw new InvalidOperationException($"MetaRouter could not resolve window type '{typeof(TWindow).FullName}'.");
        return GoTo(config.Id, args, options, cancellationToken, openSource);
    }

    public Task<WindowHandle> OpenPopup(
        string? popupId, IWindowArgs? args = null, CancellationToken cancellationToken = default,
        WindowOpenSource openSource = WindowOpenSource.Application) =>
        menuShell.OpenAsync(popupId, args, cancellationToken, openSource);

    public Task<WindowHandle> OpenPopup<TWindow>(
        IWindowArgs? args = null, CancellationToken cancellationToken = default,
        WindowOpenSource openSource = WindowOpenSource.Application)
        where TWindow : BaseWindow =>
        menuShell.OpenAsync<TWindow>(args, cancellationToken, openSource);

    /// <summary>Opens a window for debugging, by default even while another one is opening or closing.</summary>
    public Task<WindowHandle> OpenDebug(
        string? windowId, IWindowArgs? args = null, bool ignoreLocks = true, CancellationToken cancellationToken = default,
        WindowOpenSource openSource = WindowOpenSource.Application) =>
        menuShell.OpenDebugAsync(windowId, args, ignoreLocks, cancellationToken, openSource);

    public Task<bool> CloseTopPopup(WindowCloseReason reason = WindowCloseReason.Back, CancellationToken cancellationToken = default) =>
        menuShell.CloseTopPopupAsync(reason, cancellationToken);

    protected override void OnWake()
    {
        base.OnWake();
        // A section without a navigation policy counts as -1 and so lies left of tab 0. Equal
        // indices are ordered by id, so the slide direction between two sections does not depend
        // on the registry's order.
        _sectionConfigs =
        [
            .. screenRegistry.Windows.OfType<WindowConfig>().Where(config => config.Type == WindowType.MetaSection)
                .OrderBy(config => config.NavigationPolicy?.TabIndex ?? -1).ThenBy(config => config.Id, StringComparer.Ordinal),
        ];
        footerController.TabSelected += HandleFooterTabSelected;
    }

    private static WindowHandle CreateCompletedHandle()
    {
        var handle = new WindowHandle();
        handle.TrySetClosed(new WindowCloseResult(WindowCloseReason.None));
        return handle;
    }

    /// <summary>
    /// Only the main menu gets its words split: MainMenu gives select_tab_main_menu, while an id
    /// such as Shop is just lowered to select_tab_shop.
    /// </summary>
    private static string ResolveFooterTabElement(string tabId) =>
        tabId == MainMenuTabId ? "select_tab_main_menu" : "select_tab_" + tabId.ToLowerInvariant();

    private async Task<WindowHandle> ReplaceSectionAsync(
        string sectionId, IWindowArgs? args, bool mayShowOffer, CancellationToken cancellationToken, WindowOpenSource openSource)
    {
        // This and the direction must be read before the open changes the active section, and the
        // picture taken while the old section still stands. On the first open the current id is
        // empty, so the direction is 0 and neither picture, slide nor offer follows.
        var hadSection = ActiveSection is not null;
        var direction = ResolveDirection(CurrentSectionId, sectionId);
        if (direction != 0) menuShell.CaptureSectionTransitionSnapshot(ActiveSection);
        WindowHandle handle;
        try
        {
            handle = await menuShell.OpenAsync(sectionId, args, cancellationToken, openSource);
            if (CurrentSectionId == sectionId) await menuShell.PlaySectionTransitionAsync(ActiveSection, direction, cancellationToken);
        }
        finally
        {
            // Removes the picture if the open threw or ended on another section. After a finished
            // slide it is already hidden.
            menuShell.SectionTransitionController?.DropSnapshot();
        }

        if (Screens?.ActiveSection is ISectionTransitionAwareWindow arrived) await arrived.OnSectionTransitionCompletedAsync(cancellationToken);
        if (hadSection && mayShowOffer && _offers is not null && Screens?.ActiveSection is IMainMenuView)
            await _offers.TryAutoShowOfferAsync(menuShell, cancellationToken);
        return handle;
    }

    /// <summary>Closes the popups from the top down, stopping at the first that does not close.</summary>
    private async Task CloseAllPopupsAsync(CancellationToken cancellationToken)
    {
        // The stack must shrink with each round. If closing one of three popups brings up another,
        // the count is still 3 and the loop ends instead of running forever.
        while (Screens is { PopupStack.Count: > 0 and var count })
        {
            if (!await CloseTopPopup(WindowCloseReason.Redirect, cancellationToken) || Screens.PopupStack.Count >= count) return;
        }
    }

    /// <summary>1 if the target lies to the right, -1 if it lies to the left, 0 if there is no way between them.</summary>
    private int ResolveDirection(string fromSectionId, string toSectionId)
    {
        // Going from index 2 to index 0 gives Sign(-2) = -1. An empty or unknown id is not found,
        // which yields 0.
        var from = _sectionConfigs.FindIndex(config => config.Id == fromSectionId);
        var to = _sectionConfigs.FindIndex(config => config.Id == toSectionId);
        return from < 0 || to < 0 ? 0 : Math.Sign(to - from);
    }

    private void HandleFooterTabSelected(string tabId)
    {
        // A tab that no section claims is ignored and not tracked.
        if (_sectionConfigs.Find(config => config.FooterPolicy?.ActiveTabId == tabId) is not { } section) return;
        // Tracked before GoTo so that the click is reported for the section being left; taps that
        // GoTo then refuses are counted as well.
        _analyticsService.TrackClick(CurrentSectionId, ResolveFooterTabElement(tabId));
        GoTo(section.Id, openSource: WindowOpenSource.UserAction).Forget(this);
    }
}
