namespace Tindervale.Client.Menu.Shell.Startup;

/// <summary>The menu events that tutorials listen to. Outlives the menu scene.</summary>
public sealed class MenuLifecycleEvents
{
    /// <summary>Raised each time the main menu opens, with a token that the menu's end cancels.</summary>
    public event Action<CancellationToken>? MainMenuViewOpened;

    public event Action? WeaponInfoViewClosed;

    public bool IsWeaponInfoViewOpen { get; private set; }

    public void PublishMainMenuViewOpened(CancellationToken menuEnd) => MainMenuViewOpened?.Invoke(menuEnd);

    public void PublishWeaponInfoViewOpened() => IsWeaponInfoViewOpen = true;

    public void PublishWeaponInfoViewClosed()
    {
        IsWeaponInfoViewOpen = false;
        WeaponInfoViewClosed?.Invoke();
    }
}
