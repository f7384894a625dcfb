namespace Tindervale.Client.Debugging.Menu;

/// <summary>Finds the menu for tools that stand outside of the game's scopes.</summary>
public static class DebugMenuServiceResolver
{
    /// <summary>Returns the instance from the project's container, or null while no game is running.</summary>
    public static DebugMenuService? TryResolve() => ProjectServices.TryResolve<DebugMenuService>();
}
