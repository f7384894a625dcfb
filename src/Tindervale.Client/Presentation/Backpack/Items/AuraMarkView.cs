using Tindervale.Engine.Objects;

namespace Tindervale.Client.Presentation.Backpack.Items;

/// <summary>
/// Marks a cell that a helper strengthens. It colours the lining, where cloths and crates cover it, and pins a badge to a
/// corner for the fighter who stands there.
/// </summary>
public sealed class AuraMarkView : Component
{
    public SceneObject? badge;

    public void SetOccupied(bool isOccupied) => badge?.SetActive(isOccupied);
}
