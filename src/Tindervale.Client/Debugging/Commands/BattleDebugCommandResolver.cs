namespace Tindervale.Client.Debugging.Commands;

/// <summary>Finds the battle commands for tools that stand outside of the game's scopes.</summary>
public static class BattleDebugCommandResolver
{
    /// <summary>Returns the instance from the project's container, or null while no game is running.</summary>
    public static BattleDebugCommands? TryResolve() => ProjectServices.TryResolve<BattleDebugCommands>();
}
