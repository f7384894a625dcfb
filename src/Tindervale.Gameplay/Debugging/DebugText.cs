using System.Globalization;

namespace Tindervale.Gameplay.Debugging;

/// <summary>How the developer tools write values.</summary>
public static class DebugText
{
    /// <summary>At most three decimals, such as "1.25".</summary>
    public static string Number(float value) => value.ToString("0.###", CultureInfo.InvariantCulture);

    /// <summary>Formats a fraction as "50%"; negative values give "0%".</summary>
    public static string Percent(float fraction) => Number(MathF.Max(0f, fraction) * 100f) + "%";

    public static string Flag(bool value) => value ? "true" : "false";

    public static string Or(string? text, string ifBlank) => string.IsNullOrWhiteSpace(text) ? ifBlank : text;
}
