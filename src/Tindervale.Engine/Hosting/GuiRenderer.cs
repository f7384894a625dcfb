/*
 * Shows ImGui's windows on a Skia canvas. The constructor creates the ImGui context, which
 * DeveloperGui needs before its other calls, and turns the font into a texture that a single paint
 * holds. Draw then walks the command lists: TakeVertices copies a list's vertices into shared
 * arrays, and each command draws its part of them with its own clip and the indices from
 * TakeIndices. The arrays are reused, so their contents hold only until the next list or command.
 */
using System.Numerics;
using System.Runtime.InteropServices;
using ImGuiNET;
using SkiaSharp;

namespace Tindervale.Engine.Hosting;

/// <summary>Sets ImGui up and draws its triangles through Skia.</summary>
internal sealed unsafe class GuiRenderer
{
    private const float FontSize = 14f;

    // The font is rasterised larger than it is shown, since the window has more pixels than the space has units.
    private const float Oversize = 2f;

    // Latin, Cyrillic, dashes and quotes. ImGui keeps the address of these numbers, so they must not move.
    private static readonly ushort[] s_letters = Pinned([0x20, 0xFF, 0x400, 0x45F, 0x2010, 0x2026, 0]);

    private readonly SKPaint _paint;

    // Skia takes an array's whole length, so arrays of a few sizes are kept and filled up with empty triangles.
    private readonly Dictionary<int, ushort[]> _indices = [];

    /// <summary>
    /// These three grow together, since Skia wants them equally long. Beyond the current list's
    /// count they keep leftovers, to which no index points.
    /// </summary>
    private SKPoint[] _places = [];
    private SKPoint[] _texturePlaces = [];
    private SKColor[] _colors = [];

    public GuiRenderer(byte[] font)
    {
        ImGui.CreateContext();
        var io = ImGui.GetIO();
        io.NativePtr->IniFilename = null;
        io.BackendFlags |= ImGuiBackendFlags.RendererHasVtxOffset;
        // Undoes the oversize: letters rasterised at 14 * 2 = 28 pixels appear at 28 * 0.5 = 14
        // units.
        io.FontGlobalScale = 1f / Oversize;
        _paint = new SKPaint { Shader = LoadFont(io, font) };
    }

    /// <summary>
    /// Expects a canvas already scaled to ImGui's units, as DeveloperGui.Paint leaves it, because
    /// places and clips are used unchanged.
    /// </summary>
    public void Draw(SKCanvas canvas, ImDrawDataPtr data)
    {
        for (var i = 0; i < data.CmdListsCount; i++)
        {
            var list = data.CmdListsRange[i];
            TakeVertices(list);
            for (var j = 0; j < list.CmdBuffer.Size; j++)
            {
                var command = list.CmdBuffer[j];
                if (command.ElemCount == 0) continue;
                var clip = command.ClipRect;
                // A clip can only shrink, so without the restore below each command would also be
                // cut by those before it.
                canvas.Save();
                canvas.ClipRect(new SKRect(clip.X, clip.Y, clip.Z, clip.W));
                canvas.DrawVertices(
                    SKVertexMode.Triangles, _places, _texturePlaces, _colors, SKBlendMode.Modulate, TakeIndices(list, command), _paint);
                canvas.Restore();
            }
        }
    }

    private static SKShader LoadFont(ImGuiIOPtr io, byte[] font)
    {
        // The font's memory belongs to the managed array, so ImGui must not free it.
        var settings = new ImFontConfigPtr(ImGuiNative.ImFontConfig_ImFontConfig()) { FontDataOwnedByAtlas = false };
        fixed (byte* file = font)
        {
            io.Fonts.AddFontFromMemoryTTF(
                (nint)file, font.Length, FontSize * Oversize, settings, Marshal.UnsafeAddrOfPinnedArrayElement(s_letters, 0));

            // Builds the texture, after which the file is not read again.
            io.Fonts.GetTexDataAsRGBA32(out nint pixels, out var width, out var height);
            io.Fonts.SetTexID(1);
            using var plain = SKImage.FromPixelCopy(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Unpremul), pixels);
            using var surface = SKSurface.Create(new SKImageInfo(width, height, SKImageInfo.PlatformColorType, SKAlphaType.Premul));
            // Drawing converts ImGui's unpremultiplied pixels to the premultiplied form of the
            // surface.
            surface.Canvas.DrawImage(plain, 0, 0, SKSamplingOptions.Default);
            using var texture = surface.Snapshot();

            // Scaled so that ImGui's places from 0 to 1 can be used as they are.
            return texture.ToShader(
                SKShaderTileMode.Clamp, SKShaderTileMode.Clamp, new SKSamplingOptions(SKFilterMode.Linear),
                SKMatrix.CreateScale(1f / width, 1f / height));
        }
    }

    /// <summary>
    /// The pinned heap keeps the address fixed, and the static field keeps the array alive.
    /// </summary>
    private static ushort[] Pinned(ReadOnlySpan<ushort> values)
    {
        var array = GC.AllocateArray<ushort>(values.Length, pinned: true);
        values.CopyTo(array);
        return array;
    }

    private void TakeVertices(ImDrawListPtr list)
    {
        var count = list.VtxBuffer.Size;
        if (_places.Length < count)
        {
            var size = (int)BitOperations.RoundUpToPowerOf2((uint)count);
            _places = new SKPoint[size];
            _texturePlaces = new SKPoint[size];
            _colors = new SKColor[size];
        }

        var vertices = new ReadOnlySpan<ImDrawVert>((void*)list.VtxBuffer.Data, count);
        for (var i = 0; i < count; i++)
        {
            ref readonly var vertex = ref vertices[i];
            _places[i] = new SKPoint(vertex.pos.X, vertex.pos.Y);
            _texturePlaces[i] = new SKPoint(vertex.uv.X, vertex.uv.Y);
            // ImGui packs red into the lowest byte and alpha into the highest: 0xFF0000FF is
            // opaque red.
            _colors[i] = new SKColor((byte)vertex.col, (byte)(vertex.col >> 8), (byte)(vertex.col >> 16), (byte)(vertex.col >> 24));
        }
    }

    private ushort[] TakeIndices(ImDrawListPtr list, ImDrawCmdPtr command)
    {
        var count = (int)command.ElemCount;
        // Rounds the number of triangles up to a power of two: 15 indices are 5 triangles, which
        // become 8, so the array holds 24.
        var size = 3 * (int)BitOperations.RoundUpToPowerOf2((uint)(count + 2) / 3);
        if (!_indices.TryGetValue(size, out var indices)) _indices[size] = indices = new ushort[size];
        var source = new ReadOnlySpan<ushort>((ushort*)list.IdxBuffer.Data + command.IdxOffset, count);
        for (var i = 0; i < count; i++) indices[i] = (ushort)(source[i] + command.VtxOffset);
        // The array may still hold an earlier command's indices. Three zeros make a triangle
        // without area, which paints nothing.
        indices.AsSpan(count).Clear();
        return indices;
    }
}
