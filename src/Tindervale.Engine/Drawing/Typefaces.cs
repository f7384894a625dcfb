/*
 * Unpacks the font files from an assembly embedded as a resource and makes a Skia typeface of a
 * weight on demand. The first call of Get or Bytes reads the library into s_files; later calls use
 * what is kept there and in s_faces. A weight finds its file by name, so the names in the enum and
 * in the library must agree.
 */
using System.Reflection;
using SkiaSharp;

namespace Tindervale.Engine.Drawing;

/// <summary>
/// The names complete the file names, as in Inter-SemiBold, and the values index s_faces, so they
/// must run from 0 without gaps.
/// </summary>
public enum TextWeight
{
    Regular,
    Medium,
    SemiBold,
    Bold,
}

/// <summary>The game's typeface. It lies as data in a library of its own, of which nothing else is used.</summary>
internal static class Typefaces
{
    private const string Library = "Inter.dll";
    private const string Resource = "!AvaloniaResources";

    private static readonly Lazy<Dictionary<string, byte[]>> s_files = new(ReadLibrary);
    private static readonly Lazy<SKTypeface>[] s_faces = Array.ConvertAll(
        Enum.GetValues<TextWeight>(),
        static weight => new Lazy<SKTypeface>(() => SKTypeface.FromData(SKData.CreateCopy(Bytes(weight)))));

    public static SKTypeface Get(TextWeight weight) => s_faces[(int)weight].Value;

    /// <summary>The weight's font file.</summary>
    public static byte[] Bytes(TextWeight weight) => s_files.Value[$"Inter-{weight}"];

    private static Dictionary<string, byte[]> ReadLibrary()
    {
        using var library = typeof(Typefaces).Assembly.GetManifestResourceStream(Library)!;
        var bytes = new byte[library.Length];
        library.ReadExactly(bytes);
        using var reader = new BinaryReader(Assembly.Load(bytes).GetManifestResourceStream(Resource)!);

        // An index of names, places and lengths, then the files themselves.
        var indexLength = reader.ReadInt32();
        var version = reader.ReadInt32();
        if (version != 2) throw new InvalidDataException($"The typeface's library has the unknown form {version}.");
        var entries = new (string Path, int Start, int Length)[reader.ReadInt32()];
        for (var i = 0; i < entries.Length; i++) entries[i] = (reader.ReadString(), reader.ReadInt32(), reader.ReadInt32());

        var files = new Dictionary<string, byte[]>(StringComparer.Ordinal);
        foreach (var (path, start, length) in entries)
        {
            if (!path.EndsWith(".ttf", StringComparison.Ordinal)) continue;
            // Starts count from the end of the index, which follows its own four-byte length: an
            // index of 100 bytes and a start of 20 give 4 + 100 + 20 = 124.
            reader.BaseStream.Position = sizeof(int) + indexLength + start;
            files[Path.GetFileNameWithoutExtension(path)] = reader.ReadBytes(length);
        }

        return files;
    }
}
