using Tindervale.Engine.Core;
using Tindervale.Engine.Drawing;

namespace Tindervale.Client.Presentation.Backpack.Fighters;

/// <summary>Stands in where no picture was drawn.</summary>
public static class PlaceholderSpriteLibrary
{
    private static Sprite? s_whiteSquare;

    /// <summary>A white sprite, one world unit square.</summary>
    public static Sprite? WhiteSquare => s_whiteSquare.IsAlive() ? s_whiteSquare : s_whiteSquare = SpriteStore.Find("ui/square");

    public static void ResetStaticState() => s_whiteSquare = null;
}
