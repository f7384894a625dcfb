using System.Collections.Concurrent;
using SkiaSharp;
using Tindervale.Engine.Drawing.Svg;
using Tindervale.Engine.Services;

namespace Tindervale.Engine.Drawing;

/// <summary>Finds drawings by their path below the art folder, without extension.</summary>
public static class SpriteStore
{
    private const string Folder = "art/";
    private const string Extension = ".svg";

    /// <summary>A clear rim smooths the edges of parts that are turned.</summary>
    private const float PartRim = 2f;

    // Files are read on several threads, each of them once.
    private static readonly ConcurrentDictionary<string, Lazy<SvgFile?>> s_files = new(StringComparer.Ordinal);
    private static readonly ConcurrentDictionary<string, Sprite?> s_sprites = new(StringComparer.Ordinal);

    /// <summary>
    /// The drawing "ui/panel", its part "fighters/Marine-1#weapon", or all but some of its parts, "fighters/Marine-1#!mat!tier",
    /// cut to what is left; hidden parts may follow, "fighters/Marine-1#!mat+snow". Null if there is none;
    /// a missing sprite is allowed wherever one is asked for.
    /// </summary>
    public static Sprite? Find(string? path) => string.IsNullOrEmpty(path) ? null : s_sprites.GetOrAdd(path, Make);

    /// <summary>Reads all drawings there are on worker threads, so that nothing waits for the disk later.</summary>
    public static Task ReadAheadAsync() => Task.Run(static () => Parallel.ForEach(Resources.List(Folder, "*" + Extension), static file =>
    {
        try
        {
            Read(file[Folder.Length..^Extension.Length]);
        }
        catch (ContentException)
        {
            // The error surfaces when the drawing is used.
        }
    }));

    /// <summary>
    /// Reads drawings on worker threads and makes their images, so that a screen opens without a pause.
    /// <paramref name="scale"/> is the size in which they will stand there: reference units to a sprite unit, which is 1
    /// on a canvas.
    /// </summary>
    public static async Task PreloadAsync(IEnumerable<string> paths, float scale = 1f, CancellationToken cancellation = default)
    {
        var wanted = paths.ToArray();
        await Task.Run(() => Parallel.ForEach(wanted, new ParallelOptions { CancellationToken = cancellation }, static p => Read(p)), cancellation);
        var sprites = new List<Sprite>();
        foreach (var path in wanted)
        {
            if (Read(path) is not { } file) continue;
            if (Figure.IsFigure(file)) sprites.AddRange(Figure.Load(path)!.Parts.Select(static p => p.Sprite));
            else if (Find(path) is { } sprite) sprites.Add(sprite);
        }

        await Atlas.PrepareAsync(sprites, scale * Atlas.PixelsPerUnit);
    }

    internal static SvgFile? Read(string path) => s_files.GetOrAdd(path, static p => new Lazy<SvgFile?>(() => Load(p))).Value;

    private static string FileOf(string path) => Folder + path + Extension;

    private static SvgFile? Load(string path)
    {
        var file = FileOf(path);
        if (!Resources.Exists(file)) return null;
        using var stream = Resources.OpenRead(file);
        try
        {
            return SvgFile.Read(stream);
        }
        catch (Exception e)
        {
            throw new ContentException($"{file}: {e.Message}", e);
        }
    }

    private static Sprite? Make(string path)
    {
        var mark = path.IndexOf('#');
        if (mark < 0) return Resources.Exists(FileOf(path)) ? new Sprite(path, new Lazy<SpriteArt>(() => ArtOf(Read(path)!))) : null;
        if (Read(path[..mark]) is not { } file) return null;
        if (path.AsSpan(mark + 1).StartsWith('!')) return new Sprite(path, new Lazy<SpriteArt>(() => ArtWithout(path[(mark + 1)..], file)));
        return file.Parts.FirstOrDefault(p => p.Name == path[(mark + 1)..]) is { } part
            ? new Sprite(path, new Lazy<SpriteArt>(ArtOf(part, file)))
            : null;
    }

    private static SpriteArt ArtOf(SvgFile file) =>
        new([.. file.Parts.Where(static p => !p.IsHidden).Select(static p => p.Picture)], file.Box, PivotOf(file), BorderOf(file));

    private static SpriteArt ArtOf(SvgPart part, SvgFile file)
    {
        var box = part.Bounds;
        if (!box.IsEmpty) box.Inflate(PartRim, PartRim);
        return new SpriteArt([part.Picture], box, part.Point("pivot") ?? SKPoint.Empty);
    }

    private static SpriteArt ArtWithout(string selection, SvgFile file)
    {
        var groups = selection.Split('+');
        var (leftOut, added) = (groups[0].Split('!'), groups[1..]);
        var parts = file.Parts.Where(p => p.IsHidden ? added.Contains(p.Name) : !leftOut.Contains(p.Name)).ToArray();
        var box = parts.Aggregate(SKRect.Empty, static (all, part) => all.IsEmpty ? part.Bounds : SKRect.Union(all, part.Bounds));
        box.Inflate(PartRim, PartRim);
        return new SpriteArt([.. parts.Select(static p => p.Picture)], box, new SKPoint(box.MidX, box.MidY));
    }

    /// <summary>Drawings stand on their own origin, unless it is no point inside them: pieces of windows begin at a corner.</summary>
    private static SKPoint PivotOf(SvgFile file) =>
        file.Box.Left < 0f && file.Box.Top < 0f && file.Box.Right > 0f && file.Box.Bottom > 0f
            ? SKPoint.Empty
            : new SKPoint(file.Box.MidX, file.Box.MidY);

    private static SpriteBorder BorderOf(SvgFile file)
    {
        if (!file.Notes.TryGetValue("slice", out var slice)) return default;
        var edges = SvgStyle.Numbers(slice);
        return new SpriteBorder(edges[0], edges[3], edges[2], edges[1]);
    }
}
