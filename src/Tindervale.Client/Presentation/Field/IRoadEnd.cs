using Tindervale.Engine.Objects;
using Tindervale.Gameplay.Core;

namespace Tindervale.Client.Presentation.Field;

/// <summary>A piece at the end of the road that looks different depending on how the road runs there.</summary>
public interface IRoadEnd
{
    /// <param name="tile">The road below the piece, if one could be laid.</param>
    /// <param name="from">The step that leads to the cell.</param>
    /// <param name="to">The step that leads on.</param>
    void Join(SceneObject? tile, GridCoord from, GridCoord to);
}
