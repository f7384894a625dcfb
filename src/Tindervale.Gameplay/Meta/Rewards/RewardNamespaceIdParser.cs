/*
 * Turns a table's text into a reward or a fallback, or else into a message that says what is wrong
 * with it. Both public methods end up in ParseSegments, which splits at the dots, trims the parts,
 * finds the kind by the prefix and then checks the number of segments that this kind needs. The
 * amount is passed through without a check.
 */
using System.Diagnostics.CodeAnalysis;

namespace Tindervale.Gameplay.Meta.Rewards;

/// <summary>Reads the short text in which tables name a reward: the kind, a dot and the id, such as "currency.soft".</summary>
public static class RewardNamespaceIdParser
{
    /// <summary>Stands for a squad token that is picked when the reward is granted.</summary>
    public const string AnySquadTokenId = "squad_token.any";

    /// <summary>
    /// The keys must be in lower case, since the prefix is lowered before the lookup. Several kinds
    /// can be written with or without the underscore.
    /// </summary>
    private static readonly Dictionary<string, RewardKind> s_kinds = new(StringComparer.Ordinal)
    {
        ["currency"] = RewardKind.Currency,
        ["weapon_card"] = RewardKind.WeaponCard,
        ["weaponcard"] = RewardKind.WeaponCard,
        ["weapon_xp"] = RewardKind.WeaponXp,
        ["weaponxp"] = RewardKind.WeaponXp,
        ["weapon_unlock"] = RewardKind.WeaponUnlock,
        ["weaponunlock"] = RewardKind.WeaponUnlock,
        ["premium"] = RewardKind.Premium,
        ["activity_points"] = RewardKind.ActivityPoints,
        ["activitypoints"] = RewardKind.ActivityPoints,
        ["meta_counter"] = RewardKind.MetaCounter,
        ["metacounter"] = RewardKind.MetaCounter,
        ["weapon_token"] = RewardKind.WeaponToken,
    };

    public static bool TryParse(
        string? namespacedId, int amount, [NotNullWhen(true)] out Reward? reward, [NotNullWhen(false)] out string? error)
    {
        reward = null;
        // A null error means success; only then are the kind and ids used.
        error = ParseSegments(namespacedId, out var kind, out var id, out var contextId);
        if (error is not null) return false;
        reward = new Reward(kind, id, amount, contextId);
        return true;
    }

    public static bool TryParseFallback(
        string? namespacedId, int amount, [NotNullWhen(true)] out RewardFallbackConfig? fallback, [NotNullWhen(false)] out string? error)
    {
        // Parses the text as a reward first, so fallbacks follow the same rules and give the same
        // messages, then copies the values over.
        fallback = TryParse(namespacedId, amount, out var reward, out error)
            ? new RewardFallbackConfig(reward.Kind, reward.Id, reward.Amount, reward.ContextId)
            : null;
        return fallback is not null;
    }

    private static string? ParseSegments(string? text, out RewardKind kind, out string id, out string contextId)
    {
        // The out values need a content before the early returns below.
        kind = default;
        id = contextId = "";
        if (string.IsNullOrWhiteSpace(text)) return "Reward namespace id is empty.";
        var segments = text.Split('.');
        if (segments.Length < 2) return "Reward namespace id must contain at least one namespace and one id segment.";
        var prefix = segments[0].Trim();
        if (prefix.Length == 0) return "Reward namespace prefix is empty.";
        // Lowering by the invariant culture makes "Currency" match on every system. The message
        // quotes the prefix as it was written, apart from outer spaces.
        if (!s_kinds.TryGetValue(prefix.ToLowerInvariant(), out kind)) return $"Unsupported reward namespace prefix '{prefix}'.";

        // Activity points carry their context in the middle: "activity_points.arena.daily" gives
        // the context id "arena" and the id "daily".
        if (kind == RewardKind.ActivityPoints)
        {
            if (segments.Length != 3) return $"Reward namespace id for kind '{kind}' must have exactly 3 segments.";
            contextId = segments[1].Trim();
            id = segments[2].Trim();
            if (contextId.Length == 0) return "Activity points context id is empty.";
            return id.Length == 0 ? "Activity points id is empty." : null;
        }

        // Must come before the general two-segment rule, which would refuse
        // "currency.squad_token.any" with its three segments. The id returned is the constant,
        // however the table spelled its case or spaces. RewardService later swaps it for a real
        // currency.
        if (kind == RewardKind.Currency && segments.Length != 2)
        {
            if (!IsAnySquadToken(segments))
            {
                return $"Reward namespace id for kind '{kind}' must have exactly 2 segments, "
                    + $"except for the supported selector 'currency.{AnySquadTokenId}'.";
            }

            id = AnySquadTokenId;
            return null;
        }

        if (segments.Length != 2) return $"Reward namespace id for kind '{kind}' must have exactly 2 segments.";
        id = segments[1].Trim();
        // Catches texts such as "currency.", which do split into two segments but leave the second
        // one empty.
        return id.Length == 0 ? "Reward id segment is empty." : null;
    }

    /// <summary>
    /// The caller has already established that the first segment means currency, so it is not
    /// compared again.
    /// </summary>
    private static bool IsAnySquadToken(string[] segments) =>
        segments.Length == 3
        && segments[1].Trim().Equals("squad_token", StringComparison.OrdinalIgnoreCase)
        && segments[2].Trim().Equals("any", StringComparison.OrdinalIgnoreCase);
}
