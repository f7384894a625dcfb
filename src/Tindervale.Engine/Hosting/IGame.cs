using Tindervale.Engine.Platform;
using Tindervale.Engine.Services;

namespace Tindervale.Engine.Hosting;

/// <summary>What a host runs. The calls come in this order, each once.</summary>
public interface IGame
{
    /// <summary>The publisher that the game ships with, or null if it has none.</summary>
    IPublisherBackend? CreatePublisher() => null;

    /// <summary>Forgets all static state of an earlier run.</summary>
    void ResetStatics();

    /// <summary>Loads what is needed before any scope or scene is built.</summary>
    void Load();

    /// <summary>The component that describes the project's container. It is built next, in the still empty boot scene.</summary>
    ScopeComponent ProjectScope();

    /// <summary>Names the scenes. The objects of "Boot" are built right afterwards, then the frames begin.</summary>
    void DefineScenes();

    /// <summary>The last chance to save: scenes are gone, services still work.</summary>
    void Quitting();
}
