using SkiaSharp;

namespace Tindervale.Art;

/// <summary>Writes a square drawing as a Windows icon: a table of sizes, followed by one PNG picture for each.</summary>
internal static class IconFile
{
    private const int HeaderBytes = 6;
    private const int EntryBytes = 16;

    private static readonly int[] s_sides = [16, 24, 32, 48, 64, 256];

    public static void Write(string file, Drawing drawing)
    {
        var pictures = Array.ConvertAll(s_sides, side => Picture(drawing, side));
        using var writer = new BinaryWriter(File.Create(file));
        writer.Write((short)0);
        writer.Write((short)1); // An icon, not a cursor.
        writer.Write((short)pictures.Length);
        var offset = HeaderBytes + EntryBytes * pictures.Length;
        foreach (var (side, picture) in s_sides.Zip(pictures))
        {
            // Width and height, where 256 is written as 0; no palette; one plane of 32 bits.
            writer.Write([(byte)side, (byte)side, 0, 0, 1, 0, 32, 0]);
            writer.Write(picture.Length);
            writer.Write(offset);
            offset += picture.Length;
        }

        foreach (var picture in pictures)
            writer.Write(picture);
    }

    private static byte[] Picture(Drawing drawing, int side)
    {
        using var surface = SKSurface.Create(new SKImageInfo(side, side));
        var scale = side / drawing.Box.Width;
        surface.Canvas.Clear();
        drawing.Draw(surface.Canvas, -drawing.Box.Left * scale, -drawing.Box.Top * scale, scale);
        using var image = surface.Snapshot();
        using var data = image.Encode(SKEncodedImageFormat.Png, 100);
        return data.ToArray();
    }
}
