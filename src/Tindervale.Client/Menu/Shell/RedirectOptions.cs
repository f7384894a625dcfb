using Tindervale.Client.UI.Windows;

namespace Tindervale.Client.Menu.Shell;

/// <summary>What happens to popups when the player is sent to a section.</summary>
public sealed class RedirectOptions
{
    /// <summary>Whether all open popups are closed first.</summary>
    public bool ClosePopups { get; init; } = true;

    /// <summary>A popup to open once the section is shown.</summary>
    public PopupRequest? PopupAfterOpen { get; init; }
}

public sealed class PopupRequest(string popupId, IWindowArgs? args = null)
{
    public string PopupId { get; } = popupId;

    public IWindowArgs? Args { get; } = args;
}
