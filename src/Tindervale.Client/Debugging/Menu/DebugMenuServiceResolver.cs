using Autofac;
using Tindervale.Engine.Core;
using Tindervale.Engine.Services;

namespace Tindervale.Client.Debugging.Menu;

/// <summary>Finds the menu for tools that stand outside of the game's scopes.</summary>
public static class DebugMenuServiceResolver
{
    /// <summary>Null while no game is running.</summary>
    public static DebugMenuService? TryResolve()
    {
        try
        {
            return Scopes.Project?.Container?.Resolve<DebugMenuService>();
        }
        catch (Exception e)
        {
            Log.Exception(e);
            return null;
        }
    }
}
