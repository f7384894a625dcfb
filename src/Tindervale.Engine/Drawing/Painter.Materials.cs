/*
 * Draws sprites whose material is a flash, a cooldown or ripples, once Draw has set the space with
 * Begin and picked a method by the material's kind. Flash and cooldown lay the sprite down with
 * Cover and a one-coloured silhouette over a share of it with CoverShare; ripples draw rings from
 * one shared picture and none of the sprite's own pixels. Their numbers come through Value, where
 * the renderer's own properties win over the material's.
 */
using SkiaSharp;
using Tindervale.Engine.Core;
using Tindervale.Engine.Drawing.Surfaces;

namespace Tindervale.Engine.Drawing;

public sealed partial class Painter
{
    private const float CooldownShade = 0.6f;
    private const float WavesAcross = 3f;

    /// <summary>
    /// These names must match the ones Material defines: an unknown name gets a new id without
    /// complaint, and Value then gives 0 unless the renderer sets it.
    /// </summary>
    private static readonly int s_hitFlash = Material.Id("_HitFlash");
    private static readonly int s_flashFill = Material.Id("_FlashFill");
    private static readonly int s_flashColor = Material.Id("_FlashColor");
    private static readonly int s_fill01 = Material.Id("_Fill01");
    private static readonly int s_invertFill = Material.Id("_InvertFill");
    private static readonly int s_wavePhase = Material.Id("_WavePhase");
    private static readonly int s_waveSpeed = Material.Id("_WaveSpeed");
    private static readonly int s_playbackTime = Material.Id("_PlaybackTime");
    private static readonly int s_waveCount = Material.Id("_TriggeredWaveCount");
    private static readonly int s_waveInterval = Material.Id("_WaveInterval");
    private static readonly int s_waveTravel = Material.Id("_WaveTravelDuration");

    private void DrawFlash(in SpriteLook look, in Pixels image, Color color)
    {
        var flash = Value(look, s_flashColor);
        var alpha = Numbers.Clamp01(Value(look, s_hitFlash).R) * flash.A * color.A;
        var share = Numbers.Clamp01(Value(look, s_flashFill).R);

        // A full flash hides the sprite below it.
        if (alpha < 1f || share < 1f) Cover(look, image, new Ink(color));
        if (alpha > 0f) CoverShare(look, image, new Rect(0f, 0f, 1f, share), flash.WithAlpha(alpha));
    }

    private void DrawCooldown(in SpriteLook look, in Pixels image, Color color)
    {
        Cover(look, image, new Ink(color));
        var share = Numbers.Clamp01(Value(look, s_fill01).R);
        var isInverted = Value(look, s_invertFill).R > 0.5f;
        // Shares count from below: at 0.25 the cover spans 0 to 0.25 of the height, inverted 0.75
        // to 1.
        CoverShare(look, image, new Rect(0f, isInverted ? 1f - share : 0f, 1f, share), Color.Black.WithAlpha(CooldownShade * color.A));
    }

    /// <summary>Lays the sprite's silhouette over a share of it.</summary>
    private void CoverShare(in SpriteLook look, in Pixels image, Rect share, Color color)
    {
        if (share.Height <= 0f) return;
        var ink = new Ink(color, IsSilhouette: true);
        if (look.Mode == SpriteMode.Simple)
        {
            DrawShare(look.Area, image, share, ink);
            return;
        }

        // A share of the pixels would not fit stretched borders or repeated tiles, so the whole is
        // drawn again under a narrower clip. The old clip must come back, as Draw sets it anew
        // only when the next item's mask differs.
        var area = look.Area;
        var before = _clip;
        _clip = Quad.Covered(Flip(new Rect(area.X, area.Y + share.Y * area.Height, area.Width, share.Height * area.Height)), _space, _clip);
        Cover(look, image, ink);
        _clip = before;
    }

    private void DrawRipple(in SpriteLook look, Color color)
    {
        if (look.Material!.Kind == MaterialKind.Ripple)
        {
            // One period is a full turn, in which each ring reaches the place of the next.
            var turns = (Value(look, s_waveSpeed).R * Time.Now - Value(look, s_wavePhase).R) / Math.Tau;
            // Floor keeps the fraction right for negative turns too: -0.25 gives 0.75.
            var turn = (float)(turns - Math.Floor(turns));
            // At turn 0.5 the rings stand at 1/6, 1/2 and 5/6 of the way.
            for (var i = 0; i < WavesAcross; i++) DrawRing(look.Area, (i + turn) / WavesAcross, color);
            return;
        }

        var time = Value(look, s_playbackTime).R;
        var interval = Value(look, s_waveInterval).R;
        var travel = MathF.Max(Value(look, s_waveTravel).R, 0.0001f);
        var count = Numbers.RoundToInt(Value(look, s_waveCount).R);
        // With three waves, an interval of 0.25 and a travel of 0.8, time 0.5 gives 0.625, 0.3125
        // and 0; DrawRing leaves out the last, which is not yet born.
        for (var i = 0; i < count; i++) DrawRing(look.Area, (time - i * interval) / travel, color);
    }

    /// <summary>A soft ring; it is born in the middle at 0 and gone at the edge of the area at 1.</summary>
    private void DrawRing(Rect area, float way, Color color)
    {
        if (way is <= 0f or >= 1f) return;
        // Fades in over the first sixth and out over the whole way: 0.54 at 0.1, 0.5 at 0.5.
        var fade = MathF.Min(way * 6f, 1f) * (1f - way);
        Put(SoftRing.Image, SoftRing.Image.Bounds, Rect.Around(area.Center, area.Size * way), new Ink(color with { A = color.A * fade }));
    }

    private static Color Value(in SpriteLook look, int id) =>
        look.Properties is { } own && own.Values.TryGet(id, out var value) ? value : look.Material!.GetColor(id);

    /// <summary>The one picture that all ripples are made of.</summary>
    private static class SoftRing
    {
        private const int Side = 256;

        public static Texture Image { get; } = Make();

        private static Texture Make()
        {
            var image = new Texture(Side, Side);
            using var surface = image.Open(image.Bounds);
            using var paint = new SKPaint();
            SKColor clear = SKColors.White.WithAlpha(0), light = SKColors.White.WithAlpha(70), full = SKColors.White;
            // The last stop is clear because Clamp carries it on into the corners beyond the
            // circle.
            using var shader = SKShader.CreateRadialGradient(
                new SKPoint(Side / 2f, Side / 2f), Side / 2f, [clear, clear, light, full, clear], [0f, 0.55f, 0.78f, 0.9f, 1f], SKShaderTileMode.Clamp);
            paint.Shader = shader;
            surface.Canvas.DrawPaint(paint);
            return image;
        }
    }
}
