/*
 * Turns clicks into calls on the menu's shell or router, with the target's id and options held in
 * fields of each component. WindowButton finds the button and subscribes the abstract
 * HandleClicked, which each concrete class fills in. Whatever task the shell or router returns
 * goes to Forget, so the click handler ends without waiting for the window.
 */
using Tindervale.Client.Core;
using Tindervale.Client.UI.Windows;
using Tindervale.Engine.Tasks;
using Tindervale.Engine.UI;

namespace Tindervale.Client.Menu.Shell;

/// <summary>
/// Lets a button of the menu open or close something without any code in its window. The button is the one on the same
/// object, shell and router those above, unless the template says otherwise.
/// </summary>
public abstract class WindowButton : SceneComponentBase
{
    public Button button = null!;

    protected abstract void HandleClicked();

    protected override void OnWake()
    {
        // Has to come before the subscription below, which needs the button. One that was assigned
        // before waking is kept.
        button ??= Object.Get<Button>()!;
        base.OnWake();
        button.Clicked += HandleClicked;
    }
}

/// <summary>A button that needs the menu's router.</summary>
public abstract class RoutingButton : WindowButton
{
    public MetaRouter metaRouter = null!;

    protected override void OnWake()
    {
        // Inactive objects count in the search too, so a router above that is switched off at this
        // moment is still found.
        metaRouter ??= Object.FindUp<MetaRouter>(inactive: true)!;
        base.OnWake();
    }
}

public sealed class CloseWindowButton : WindowButton
{
    public enum CloseTargetMode
    {
        TopPopup = 0,
        SpecificWindow = 1,
    }

    public MenuShell menuShell = null!;
    public CloseTargetMode targetMode = CloseTargetMode.TopPopup;
    /// <summary>
    /// Read only in the mode SpecificWindow. If it is blank there, the click does nothing.
    /// </summary>
    public string windowId = "";
    public WindowCloseReason closeReason = WindowCloseReason.User;

    protected override void OnWake()
    {
        menuShell ??= Object.FindUp<MenuShell>(inactive: true)!;
        base.OnWake();
    }

    protected override void HandleClicked()
    {
        if (targetMode == CloseTargetMode.TopPopup) menuShell.CloseTopPopupAsync(closeReason).Forget(this);
        else if (!string.IsNullOrWhiteSpace(windowId)) menuShell.CloseAsync(windowId, closeReason).Forget(this);
    }
}

public sealed class OpenPopupButton : RoutingButton
{
    public string popupId = "";
    /// <summary>
    /// Sends the id to OpenDebug instead of OpenPopup. Both count as an action of the user.
    /// </summary>
    public bool ignoreLocksInDebug;

    protected override void HandleClicked()
    {
        if (string.IsNullOrWhiteSpace(popupId)) return;
        var opening = ignoreLocksInDebug
            ? metaRouter.OpenDebug(popupId, openSource: WindowOpenSource.UserAction)
            : metaRouter.OpenPopup(popupId, openSource: WindowOpenSource.UserAction);
        opening.Forget(this);
    }
}

public sealed class OpenSectionButton : RoutingButton
{
    public string sectionId = "";

    protected override void HandleClicked()
    {
        if (!string.IsNullOrWhiteSpace(sectionId)) metaRouter.GoTo(sectionId, openSource: WindowOpenSource.UserAction).Forget(this);
    }
}

/// <summary>Goes to a section and opens a popup there.</summary>
public sealed class RedirectButton : RoutingButton
{
    public string sectionId = "";
    public string popupAfterOpenId = "";

    protected override void HandleClicked()
    {
        // The section is required: with a popup id alone the click does nothing.
        if (string.IsNullOrWhiteSpace(sectionId)) return;
        // A blank popup id becomes null instead of a request without a target, so the click then
        // only changes the section.
        var options = new RedirectOptions
        {
            PopupAfterOpen = string.IsNullOrWhiteSpace(popupAfterOpenId) ? null : new PopupRequest(popupAfterOpenId),
        };
        metaRouter.GoTo(sectionId, options: options, openSource: WindowOpenSource.UserAction).Forget(this);
    }
}

/// <summary>Opens any window. Outside the menu it does nothing.</summary>
public sealed class OpenWindowButton : WindowButton
{
    internal string _id = "";

    private MenuShell? _menuShell;

    protected override void OnWake()
    {
        base.OnWake();
        // Stays null when no shell is above. The ?. in HandleClicked then skips the whole chain,
        // Forget included.
        _menuShell = Object.FindUp<MenuShell>(inactive: true);
    }

    protected override void HandleClicked() =>
        _menuShell?.OpenAsync(_id, EmptyWindowArgs.Instance, openSource: WindowOpenSource.UserAction).Forget(this);
}
