namespace Tindervale.Client.Debugging.Menu;

/// <summary>Finds the menu for tools that stand outside of the game's scopes.</summary>
public static class DebugMenuServiceResolver
{
    /// <summary>Null while no game is running.</summary>
    public static DebugMenuService? TryResolve() => ProjectServices.TryResolve<DebugMenuService>();
}
