using SkiaSharp;
using Svg.Skia;
using Tindervale.Engine.Drawing.Svg;
using Xunit;

namespace Tindervale.Engine.Tests.Drawing.Svg;

/// <summary>The game reads its drawings itself; another renderer shows how they are meant to look.</summary>
public class SvgFileTests
{
    private static readonly string s_art = Path.Combine(AppContext.BaseDirectory, "content", "art");

    [Fact]
    public void Drawings_look_as_in_another_reader()
    {
        var faults = new System.Collections.Concurrent.ConcurrentBag<string>();
        Parallel.ForEach(Directory.EnumerateFiles(s_art, "*.svg", SearchOption.AllDirectories), file =>
        {
            var name = Path.GetRelativePath(s_art, file);
            try
            {
                var difference = Difference(file);
                if (difference > 1.5) faults.Add($"{name}: differs by {difference:0.00}");
            }
            catch (Exception e)
            {
                faults.Add($"{name}: {e.Message}");
            }
        });
        Assert.Empty(faults);
    }

    /// <summary>The mean difference of all colour values, in steps of 256.</summary>
    private static double Difference(string file)
    {
        using var stream = File.OpenRead(file);
        var own = SvgFile.Read(stream);
        var info = new SKImageInfo((int)own.Box.Width, (int)own.Box.Height);
        using var ours = SKSurface.Create(info);
        ours.Canvas.Clear(SKColors.Gray);
        ours.Canvas.Translate(-own.Box.Left, -own.Box.Top);
        foreach (var part in own.Parts) ours.Canvas.DrawPicture(part.Picture);

        using var svg = new SKSvg();
        using var theirs = SKSurface.Create(info);
        theirs.Canvas.Clear(SKColors.Gray);
        theirs.Canvas.DrawPicture(svg.Load(file));

        using var a = ours.PeekPixels();
        using var b = theirs.PeekPixels();
        var sum = 0L;
        var first = a.GetPixelSpan();
        var second = b.GetPixelSpan();
        for (var i = 0; i < first.Length; i++) sum += Math.Abs(first[i] - second[i]);
        return (double)sum / first.Length;
    }
}
