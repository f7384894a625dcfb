using Tindervale.Engine.Objects;

namespace Tindervale.Engine.Drawing;

/// <summary>Draws its object and all below it together, so that nothing else comes between them.</summary>
public sealed class SortingGroup : SortedComponent, IVisualGroup
{
    public void Enter(ref VisualState state) => state.BeginUnit(Sorting);
}
