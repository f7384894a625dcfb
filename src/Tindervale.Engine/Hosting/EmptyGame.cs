using Tindervale.Engine.Services;

namespace Tindervale.Engine.Hosting;

/// <summary>A game of nothing, for tests of the engine and as a base for small ones.</summary>
public class EmptyGame : IGame
{
    public virtual void ResetStatics()
    {
    }

    public virtual void Load()
    {
    }

    public virtual ScopeComponent ProjectScope() => new Objects.SceneObject("Project").Add<EmptyScope>();

    public virtual void DefineScenes()
    {
    }

    public virtual void Quitting()
    {
    }

    private sealed class EmptyScope : ScopeComponent
    {
        protected override void Configure(ScopeBuilder builder)
        {
        }
    }
}
