using SkiaSharp;

namespace Tindervale.Engine.Drawing;

/// <summary>
/// Draws into plain memory with all cores: a picture is recorded first and then played on several threads, each of which
/// fills a strip of it.
/// </summary>
public sealed class StripSurface : IDisposable
{
    private const int MostThreads = 8;

    /// <summary>Some strips hold much more than others, so whoever is done early takes another.</summary>
    private const int StripsPerThread = 3;

    private readonly SKRect _area;
    private readonly SKSurface[] _strips = new SKSurface[Math.Clamp(Environment.ProcessorCount, 1, MostThreads) * StripsPerThread];
    private readonly Action<int> _playStrip;

    private SKPictureRecorder? _recorder;
    private SKPicture? _picture;

    /// <summary>The pixels must stay where they are as long as the surface is used.</summary>
    public StripSurface(SKImageInfo info, nint pixels, int rowBytes)
    {
        _area = new SKRect(0f, 0f, info.Width, info.Height);
        for (var i = 0; i < _strips.Length; i++)
        {
            _strips[i] = SKSurface.Create(info, pixels, rowBytes) ?? throw new ArgumentException($"There is no surface of the form {info}.");
            _strips[i].Canvas.ClipRect(new SKRect(0f, info.Height * i / _strips.Length, info.Width, info.Height * (i + 1) / _strips.Length));
        }

        _playStrip = i => _strips[i].Canvas.DrawPicture(_picture);
    }

    public SKCanvas Begin()
    {
        _recorder = new SKPictureRecorder();

        // With a tree of places each strip skips what does not touch it.
        return _recorder.BeginRecording(_area, useRTree: true);
    }

    /// <summary>The pixels are complete when this returns.</summary>
    public void End()
    {
        _picture = _recorder!.EndRecording();
        Parallel.For(0, _strips.Length, _playStrip);
        _picture.Dispose();
        _recorder.Dispose();
    }

    public void Dispose()
    {
        foreach (var strip in _strips) strip.Dispose();
    }
}
