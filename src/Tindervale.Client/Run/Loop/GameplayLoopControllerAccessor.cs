namespace Tindervale.Client.Run.Loop;

/// <summary>Gives access to the run loop from outside its scene. Current is null while there is no run.</summary>
public sealed class GameplayLoopControllerAccessor
{
    public GameplayLoopController? Current { get; set; }
}
