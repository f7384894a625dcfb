using Autofac;
using Tindervale.Engine.Core;
using Tindervale.Engine.Services;

namespace Tindervale.Client.Debugging;

/// <summary>The project's services for developer tools that stand outside of the game's scopes.</summary>
internal static class ProjectServices
{
    /// <summary>Returns the instance from the project's container, or null while no game is running.</summary>
    public static T? TryResolve<T>() where T : class
    {
        try
        {
            return Scopes.Project?.Container?.Resolve<T>();
        }
        catch (Exception e)
        {
            Log.Exception(e);
            return null;
        }
    }
}
