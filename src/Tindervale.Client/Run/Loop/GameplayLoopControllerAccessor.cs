namespace Tindervale.Client.Run.Loop;

/// <summary>Leads to the run loop from outside of its scene. Null while there is no run.</summary>
public sealed class GameplayLoopControllerAccessor
{
    public GameplayLoopController? Current { get; set; }
}
