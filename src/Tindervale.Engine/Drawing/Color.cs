using System.Globalization;
using Newtonsoft.Json;
using SkiaSharp;

namespace Tindervale.Engine.Drawing;

/// <summary>A colour with components from 0 to 1, not premultiplied. Files write it as "#RRGGBB" or "#RRGGBBAA".</summary>
[JsonConverter(typeof(ColorJson))]
public readonly record struct Color(float R, float G, float B, float A = 1f)
{
    public static Color White => new(1f, 1f, 1f);

    public static Color Black => new(0f, 0f, 0f);

    public static Color Clear => new(0f, 0f, 0f, 0f);

    /// <summary>Reads "#RRGGBB" or "#RRGGBBAA", with or without the "#".</summary>
    public static Color FromHex(string text) =>
        TryFromHex(text, out var color) ? color : throw new FormatException($"\"{text}\" is no colour.");

    public static bool TryFromHex(ReadOnlySpan<char> text, out Color color)
    {
        if (text.StartsWith("#")) text = text[1..];
        color = default;
        if (text.Length is not (6 or 8)) return false;
        if (!uint.TryParse(text, NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out var bits)) return false;
        if (text.Length == 6) bits = bits << 8 | 0xFF;
        color = new Color((bits >> 24) / 255f, (bits >> 16 & 0xFF) / 255f, (bits >> 8 & 0xFF) / 255f, (bits & 0xFF) / 255f);
        return true;
    }

    /// <summary>Interpolates, exactly at both ends; <paramref name="t"/> may lie outside 0 to 1.</summary>
    public static Color Lerp(Color from, Color to, float t) => new(
        from.R * (1f - t) + to.R * t,
        from.G * (1f - t) + to.G * t,
        from.B * (1f - t) + to.B * t,
        from.A * (1f - t) + to.A * t);

    public static Color operator *(Color a, Color b) => new(a.R * b.R, a.G * b.G, a.B * b.B, a.A * b.A);

    public Color WithAlpha(float alpha) => this with { A = alpha };

    public string ToHex() => A >= 1f ? $"#{Bits >> 8:X6}" : $"#{Bits:X8}";

    /// <summary>The colour as 0xRRGGBBAA.</summary>
    internal uint Bits => Byte(R) << 24 | Byte(G) << 16 | Byte(B) << 8 | Byte(A);

    internal SKColor ToSkia() => new((byte)Byte(R), (byte)Byte(G), (byte)Byte(B), (byte)Byte(A));

    private static uint Byte(float part) => (uint)(Math.Clamp(part, 0f, 1f) * 255f + 0.5f);
}

internal sealed class ColorJson : JsonConverter<Color>
{
    public override Color ReadJson(JsonReader reader, Type objectType, Color existingValue, bool hasExistingValue, JsonSerializer serializer) =>
        reader.Value is string text && Color.TryFromHex(text, out var color)
            ? color
            : throw new JsonSerializationException($"'{reader.Path}' must be a colour such as \"#FFB52E\".");

    public override void WriteJson(JsonWriter writer, Color value, JsonSerializer serializer) => writer.WriteValue(value.ToHex());
}
