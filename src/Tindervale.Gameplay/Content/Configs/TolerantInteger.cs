using System.Globalization;
using Newtonsoft.Json.Linq;

namespace Tindervale.Gameplay.Content.Configs;

/// <summary>Reads integers from hand-kept tables, with an error text for a value that is none.</summary>
internal static class TolerantInteger
{
    /// <summary>A missing member counts as 0; halves are rounded away from zero.</summary>
    public static bool TryRead(JObject owner, string member, out int value, out string error)
    {
        value = 0;
        error = "";
        var token = owner[member];
        switch (token?.Type)
        {
            case null or JTokenType.Null or JTokenType.Undefined:
                return true;
            case JTokenType.Integer:
                value = (int)token;
                return true;
            case JTokenType.Float:
                value = Round((double)token);
                return true;
            case JTokenType.String:
                var text = (string)token!;
                if (string.IsNullOrWhiteSpace(text) || int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out value))
                    return true;
                if (double.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var number))
                {
                    value = Round(number);
                    return true;
                }

                error = $"Could not parse '{member}' from value '{text}'.";
                return false;
            default:
                error = $"Unsupported JSON token type for '{member}': {token.Type}.";
                return false;
        }
    }

    private static int Round(double value) =>
        (int)Math.Clamp(Math.Round(value, MidpointRounding.AwayFromZero), int.MinValue, int.MaxValue);
}
