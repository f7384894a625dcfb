using Newtonsoft.Json.Linq;
using Tindervale.Gameplay.Core.Levels;

namespace Tindervale.Gameplay.Content.Configs;

/// <summary>Reads level effects: a list, a text with commas or a single number, each by name or by value.</summary>
internal static class LevelEffectJsonReader
{
    // These belong to the format of the remote documents, and stay when the type is renamed or moved.
    private static readonly string[] s_prefixes = ["Tindervale.Gameplay.Levels.LevelEffectType.", "LevelEffectType."];

    public static bool TryRead(JToken? token, out List<LevelEffectType> effects, out string error)
    {
        effects = [];
        error = "";
        switch (token?.Type)
        {
            case null or JTokenType.Null or JTokenType.Undefined:
                return true;
            case JTokenType.Array:
                foreach (var entry in token)
                {
                    if (!TryAddEntry(entry, effects, out error)) return false;
                }

                return true;
            case JTokenType.String:
                foreach (var name in ((string)token!).Split(','))
                {
                    if (!TryAddName(name, effects, out error)) return false;
                }

                return true;
            case JTokenType.Integer:
                return TryAddEntry(token, effects, out error);
            default:
                error = $"Unsupported JSON token type for level effects: {token.Type}.";
                return false;
        }
    }

    private static bool TryAddEntry(JToken entry, List<LevelEffectType> effects, out string error)
    {
        error = "";
        switch (entry.Type)
        {
            case JTokenType.Null or JTokenType.Undefined:
                return true;
            case JTokenType.Integer:
                return TryAdd((LevelEffectType)(int)entry, entry.ToString(), effects, out error);
            case JTokenType.String:
                return TryAddName((string)entry!, effects, out error);
            default:
                error = $"Unsupported JSON token type for level effect entry: {entry.Type}.";
                return false;
        }
    }

    private static bool TryAddName(string piece, List<LevelEffectType> effects, out string error)
    {
        error = "";
        var name = piece.Trim();
        foreach (var prefix in s_prefixes)
        {
            if (!name.StartsWith(prefix, StringComparison.Ordinal)) continue;
            name = name[prefix.Length..];
            break;
        }

        if (string.IsNullOrWhiteSpace(name)) return true;
        // Several names in one entry would be parsed into the sum of their numbers, which is another effect.
        var isKnown = Enum.TryParse<LevelEffectType>(name, ignoreCase: true, out var known) && !name.Contains(',');
        var effect = isKnown ? known : (LevelEffectType)(-1);
        return TryAdd(effect, piece, effects, out error);
    }

    private static bool TryAdd(LevelEffectType effect, string given, List<LevelEffectType> effects, out string error)
    {
        error = Enum.IsDefined(effect) ? "" : $"Unknown level effect value '{given}'.";
        if (error.Length > 0) return false;
        if (effect != LevelEffectType.None) effects.Add(effect);
        return true;
    }
}
