using Tindervale.Engine.Core;

namespace Tindervale.Engine.Drawing;

public enum SpriteMode
{
    /// <summary>Stretched as a whole.</summary>
    Simple,

    /// <summary>Corners keep their size, edges stretch along themselves.</summary>
    Sliced,

    /// <summary>Repeated from the lower left corner.</summary>
    Tiled,
}

/// <summary>How a sprite covers a rectangle. Without a sprite it is a plain rectangle.</summary>
public struct SpriteLook(Sprite? sprite, Rect area)
{
    public Sprite? Sprite = sprite;

    /// <summary>What is covered, in the space of the matrix that goes with it.</summary>
    public Rect Area = area;

    public SpriteMode Mode;

    /// <summary>Sprite units to one unit of <see cref="Area"/>: sets the width of edges and the size of tiles.</summary>
    public float UnitsPerLength = 1f;

    public Color Color = Color.White;

    /// <summary>The share of the area that is shown, from the left or from below; for simple sprites.</summary>
    public float Fill = 1f;

    public bool FillsUpwards;

    /// <summary>True if the sprite does not move and may snap to pixels: sharper, and much faster without a graphics card.</summary>
    public bool IsAtRest;

    public Material? Material;

    /// <summary>Overrides the values of <see cref="Material"/>.</summary>
    public PropertyBlock? Properties;
}
