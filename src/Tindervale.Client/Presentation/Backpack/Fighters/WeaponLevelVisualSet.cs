using Tindervale.Client.Core;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Objects;
using Tindervale.Engine.UI;

namespace Tindervale.Client.Presentation.Backpack.Fighters;

/// <summary>The looks of a weapon in the world, one for each tier.</summary>
public class WeaponLevelVisualSet : SceneComponentBase
{
    public SortingGroup? sortingGroup;
    public SceneObject level1 = null!;
    public SceneObject level2 = null!;
    public SceneObject level3 = null!;
    public SceneObject level4 = null!;

    public SortingGroup? SortingGroup => sortingGroup;

    /// <summary>Shows one tier and hides the others. A tier outside 1 to 4 hides them all.</summary>
    public void ShowLevel(int level)
    {
        for (var tier = 1; tier <= 4; tier++) GetLevelRoot(tier)!.SetActive(tier == level);
    }

    public SceneObject? GetLevelRoot(int level) => level switch { 1 => level1, 2 => level2, 3 => level3, 4 => level4, _ => null };

    public SpriteRenderer? GetLevelRenderer(int level) => GetLevelRoot(level)?.Get<SpriteRenderer>();
}

/// <summary>The pictures of a weapon on a canvas, one for each tier.</summary>
public class WeaponLevelImageSet : SceneComponentBase
{
    public Image level1 = null!;
    public Image level2 = null!;
    public Image level3 = null!;
    public Image level4 = null!;

    /// <summary>Shows one tier and hides the others. A tier outside 1 to 4 hides them all.</summary>
    public void ShowLevel(int level)
    {
        for (var tier = 1; tier <= 4; tier++) GetLevelImage(tier)!.Object.SetActive(tier == level);
    }

    public Image? GetLevelImage(int level) => level switch { 1 => level1, 2 => level2, 3 => level3, 4 => level4, _ => null };
}
