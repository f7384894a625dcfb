using Tindervale.Engine.Drawing;

namespace Tindervale.Client.Core;

/// <summary>Chooses the parts of a fighter's drawing that cards and windows show.</summary>
public static class FighterPictures
{
    /// <summary>Two cells and what rises above them, in the drawings' units.</summary>
    private const float TallestOnCanvas = 260f;

    /// <summary>The sprite path of a fighter for a canvas: without cloth and tier mark, and without a prop that is too tall.</summary>
    public static string PictureOf(string drawing) =>
        SpriteStore.Find(drawing) is { Size.Y: > TallestOnCanvas } ? $"{drawing}#!mat!tier!prop" : $"{drawing}#!mat!tier";
}
