using SkiaSharp;

namespace Tindervale.Desktop;

/// <summary>A way to bring pictures into the window.</summary>
internal interface IScreen : IDisposable
{
    int Width { get; }

    int Height { get; }

    /// <summary>Takes on the window's size in pixels.</summary>
    void Resize();

    /// <summary>The canvas of the next picture, in pixels of the window.</summary>
    SKCanvas Begin();

    /// <summary>Shows it.</summary>
    void End();
}
