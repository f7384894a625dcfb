namespace Tindervale.Engine.Drawing;

/// <summary>Draws its object and all below it together, so that nothing else comes between them.</summary>
public sealed class SortingGroup : SortedComponent, IVisualGroup
{
    /// <summary>Ignores the groups above it, so that its layer and order count against the whole scene.</summary>
    public bool SortsAtRoot { get; set; }

    public void Enter(ref VisualState state) => state.BeginUnit(Sorting, SortsAtRoot);
}
