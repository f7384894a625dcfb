using SkiaSharp;
using Tindervale.Engine.Drawing.Surfaces;

namespace Tindervale.Desktop;

/// <summary>A way to bring pictures into the window.</summary>
internal interface IScreen : IDisposable
{
    int Width { get; }

    int Height { get; }

    /// <summary>Takes on the window's size in pixels.</summary>
    void Resize();

    /// <summary>The surface of the next picture, in pixels of the window.</summary>
    DrawSurface Surface { get; }

    /// <summary>Whether what is not drawn over stays from picture to picture.</summary>
    bool KeepsPixels { get; }

    /// <summary>
    /// Presents what was drawn on <see cref="Surface"/>, all of it in the given part. Returns false if that is lost, and the screen with
    /// it.
    /// </summary>
    bool Show(SKRectI part);
}
