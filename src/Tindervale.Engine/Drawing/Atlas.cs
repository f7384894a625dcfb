using System.Collections.Concurrent;
using SkiaSharp;

namespace Tindervale.Engine.Drawing;

/// <summary>
/// Keeps sprites as pixels, each in the sizes in which it stands on the screen. A size that is missing is made on a worker
/// thread while the nearest one serves; only sprites without any usable size hold the frame up. A new size of the window
/// renews all of them in the same way.
/// </summary>
internal static class Atlas
{
    /// <summary>The number of frames in which a size must be missing before it is rasterised, so that animated sizes are skipped.</summary>
    private const int MissesToOrder = 8;

    /// <summary>An image may be stretched by this much for a moment.</summary>
    private const float LongestStretch = 1.4f;

    /// <summary>The scale of a default-sized window, used before the first frame.</summary>
    private const float DefaultPixelsPerUnit = 0.375f;

    /// <summary>The longest side of an image in pixels; larger sprites are scaled up and blur.</summary>
    private const float LongestSide = 4096f;

    private const int MostSizes = 8;
    private const int FramesToSettle = 20;

    /// <summary>Two minutes, after which an image that nobody has drawn may go.</summary>
    private const int FramesToKeep = 2 * 60 * 60;
    private const int FramesBetweenCleanings = 600;

    /// <summary>What was prepared waits for its first picture, however long that takes.</summary>
    private const int NotYetDrawn = int.MaxValue;

    private static readonly List<AtlasPage> s_pages = [];
    private static readonly List<SpriteImage> s_images = [];
    private static readonly List<SpriteImage> s_missing = [];
    private static readonly ConcurrentQueue<SpriteImage> s_rasterized = new();

    private static float s_pixelsPerUnit;
    private static int s_settling;
    private static int s_frame;

    /// <summary>Images that workers are drawing.</summary>
    private static int s_pending;

    /// <summary>Device pixels to a reference unit.</summary>
    public static float PixelsPerUnit => s_pixelsPerUnit > 0f ? s_pixelsPerUnit : DefaultPixelsPerUnit;

    /// <summary>Takes over what the workers have finished. <paramref name="pixelsPerUnit"/> is for a reference unit.</summary>
    public static void BeginFrame(float pixelsPerUnit)
    {
        s_frame++;
        TakeRasterized();
        FollowScale(pixelsPerUnit);
        if (s_frame % FramesBetweenCleanings == 0) ClearOut();
        if (s_pending == 0 && s_pages.Exists(static p => p.IsOutdated)) DropOutdated();
    }

    /// <summary>
    /// The image of the sprite that comes nearest to a size. Null if the sprite covers nothing, or if it has to wait for
    /// <see cref="MakeMissing"/>.
    /// </summary>
    public static SpriteImage? Get(Sprite sprite, float scale)
    {
        if (sprite.Box.IsEmpty || !(scale > 0f)) return null;
        scale = MathF.Min(scale, LongestSide / MathF.Max(sprite.Box.Width, sprite.Box.Height));
        SpriteImage? best = null;
        SpriteImage? missed = null;
        foreach (var image in sprite.Images)
        {
            if (image.Fits(scale))
            {
                if (image.IsReady) return Use(image);
                missed = image;
            }
            else if (image.IsReady && (best is null || IsNearer(image.Scale, best.Scale, scale)))
            {
                best = image;
            }
        }

        if (best is not null && best.Scale * LongestStretch >= scale)
        {
            Miss(sprite, scale, missed);
            return Use(best);
        }

        // What pops up from nothing is made large enough for most of its way.
        AskFor(sprite, MathF.Max(scale, PixelsPerUnit * 0.5f));
        return null;
    }

    /// <summary>
    /// Rasterises the images found missing since the last call, on all cores. Returns true if there were any: the picture must
    /// then be redrawn.
    /// </summary>
    public static bool MakeMissing()
    {
        if (s_missing.Count == 0) return false;
        PlaceAll(s_missing);
        Parallel.ForEach(s_missing, static i => i.Rasterize());
        foreach (var image in s_missing) image.MakeReady();
        s_missing.Clear();
        return true;
    }

    /// <summary>Makes images on the worker threads; they are ready when the task ends.</summary>
    public static async Task PrepareAsync(IReadOnlyList<Sprite> sprites, float scale)
    {
        var images = new List<SpriteImage>(sprites.Count);
        foreach (var sprite in sprites)
        {
            if (!sprite.Box.IsEmpty && !sprite.Images.Exists(i => i.Fits(scale))) images.Add(new SpriteImage(sprite, scale) { LastDrawn = NotYetDrawn });
        }

        // As long as they are pending, no page is freed while workers draw into it.
        PlaceAll(images);
        s_pending += images.Count;
        try
        {
            await Task.Run(() => Parallel.ForEach(images, static i => i.Rasterize()));
            foreach (var image in images) image.MakeReady();
        }
        finally
        {
            s_pending -= images.Count;
        }
    }

    /// <summary>Larger images beat smaller ones; among those of one kind the nearest wins.</summary>
    private static bool IsNearer(float candidate, float best, float scale) =>
        candidate >= scale ? best < scale || candidate < best : best < scale && candidate > best;

    private static SpriteImage Use(SpriteImage image)
    {
        image.LastDrawn = s_frame;
        return image;
    }

    private static void Miss(Sprite sprite, float scale, SpriteImage? missed)
    {
        if (missed is null)
        {
            if (sprite.Images.Count >= MostSizes && !ForgetWish(sprite)) return;
            missed = new SpriteImage(sprite, scale);
            sprite.Images.Add(missed);
        }

        if (missed.Page is not null || missed.LastMiss == s_frame) return;
        missed.LastMiss = s_frame;
        if (++missed.Misses >= MissesToOrder) Order(missed);
    }

    private static void AskFor(Sprite sprite, float scale)
    {
        foreach (var image in s_missing)
        {
            if (image.Sprite == sprite && image.Scale >= scale) return;
        }

        s_missing.Add(new SpriteImage(sprite, scale));
    }

    private static bool ForgetWish(Sprite sprite)
    {
        var oldest = -1;
        for (var i = 0; i < sprite.Images.Count; i++)
        {
            var image = sprite.Images[i];
            if (image.Page is null && (oldest < 0 || image.LastMiss < sprite.Images[oldest].LastMiss)) oldest = i;
        }

        if (oldest < 0) return false;
        sprite.Images.RemoveAt(oldest);
        return true;
    }

    private static void Order(SpriteImage image)
    {
        Place(image);
        s_pending++;
        ThreadPool.UnsafeQueueUserWorkItem(static i =>
        {
            try
            {
                i.Rasterize();
            }
            finally
            {
                s_rasterized.Enqueue(i);
            }
        }, image, preferLocal: false);
    }

    private static void TakeRasterized()
    {
        while (s_rasterized.TryDequeue(out var image))
        {
            s_pending--;
            image.MakeReady();
        }
    }

    /// <summary>Sprites of like height make the fullest rows.</summary>
    private static void PlaceAll(List<SpriteImage> images)
    {
        images.Sort(static (a, b) => b.Height.CompareTo(a.Height));
        foreach (var image in images) Place(image);
    }

    private static void Place(SpriteImage image)
    {
        var (width, height) = (image.Width, image.Height);
        AtlasPage? page = null;
        SKRectI slot = default;
        for (var i = s_pages.Count - 1; i >= 0 && page is null; i--)
        {
            if (!s_pages[i].IsOutdated && s_pages[i].TryPlace(width, height, out slot)) page = s_pages[i];
        }

        if (page is null)
        {
            // Pictures that fill the screen get a page to themselves.
            var side = s_pixelsPerUnit > 0.6f ? 2048 : 1024;
            page = width > side / 2 || height > side / 2 ? new AtlasPage(width + 4, height + 4) : new AtlasPage(side, side);
            s_pages.Add(page);
            page.TryPlace(width, height, out slot);
        }

        image.Place(page, slot, PixelsPerUnit);
        if (image.LastDrawn == 0) image.LastDrawn = s_frame;
        s_images.Add(image);
        if (!image.Sprite.Images.Contains(image)) image.Sprite.Images.Add(image);
    }

    /// <summary>Once the window has kept a new size for a while, all images are made anew for it and the old ones go.</summary>
    private static void FollowScale(float pixelsPerUnit)
    {
        if (pixelsPerUnit != s_pixelsPerUnit)
        {
            s_pixelsPerUnit = pixelsPerUnit;
            s_settling = FramesToSettle;
        }

        if (s_settling > 0 && --s_settling == 0 && s_images.Exists(static i => i.PixelsPerUnit != s_pixelsPerUnit)) RenewImages();
    }

    private static void RenewImages()
    {
        foreach (var page in s_pages) page.IsOutdated = true;
        MoveOn();
    }

    /// <summary>Gives up the pages of which most has not been drawn for minutes; a battle would fill one after the other.</summary>
    private static void ClearOut()
    {
        foreach (var page in s_pages)
        {
            page.Idleness = 0;
            page.Texture.DropIdleSilhouettes();
        }

        foreach (var image in s_images) image.Page!.Idleness += image.Width * image.Height * (IsIdle(image) ? 1 : -1);
        foreach (var page in s_pages) page.IsOutdated |= page.Idleness > 0;
        MoveOn();
    }

    private static bool IsIdle(SpriteImage image) => s_frame - image.LastDrawn > FramesToKeep;

    /// <summary>Has images anew that lie on outdated pages and are still in use.</summary>
    private static void MoveOn()
    {
        for (var i = s_images.Count - 1; i >= 0; i--)
        {
            var image = s_images[i];
            if (!image.Page!.IsOutdated || IsIdle(image)) continue;
            var scale = image.Scale * PixelsPerUnit / image.PixelsPerUnit;
            if (!image.Sprite.Images.Exists(other => other.Fits(scale) && other.Page is { IsOutdated: false })) Order(new SpriteImage(image.Sprite, scale) { LastDrawn = image.LastDrawn });
        }
    }

    private static void DropOutdated()
    {
        s_images.RemoveAll(static image =>
        {
            if (image.Page is not { IsOutdated: true }) return false;
            image.Sprite.Images.Remove(image);
            return true;
        });
        foreach (var page in s_pages)
        {
            if (page.IsOutdated) page.Dispose();
        }

        s_pages.RemoveAll(static p => p.IsOutdated);
    }
}
