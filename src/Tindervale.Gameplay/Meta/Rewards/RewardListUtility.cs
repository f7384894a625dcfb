/*
 * Treats rewards as equal when kind, context id and id match, and uses that key to merge a list in
 * a single pass.
 */
using Tindervale.Engine.Core;

namespace Tindervale.Gameplay.Meta.Rewards;

public static class RewardListUtility
{
    private const string KeySeparator = "::";

    /// <summary>Adds up equal rewards, first seen first; the given ones stay as they are.</summary>
    public static IReadOnlyList<Reward> Collapse(IEnumerable<Reward?>? rewards)
    {
        var collapsed = new List<Reward>();
        if (rewards is null) return collapsed;
        var byKey = new Dictionary<string, Reward>(StringComparer.Ordinal);
        foreach (var reward in rewards)
        {
            if (reward is null) continue;
            var key = BuildKey(reward);
            if (byKey.TryGetValue(key, out var sum))
            {
                // The sum is the same object that already stands in the result list. Saturation
                // keeps a huge total from wrapping round to a negative amount.
                sum.ChangeAmount(Numbers.AddSaturated(sum.Amount, reward.Amount));
                continue;
            }

            // The clone keeps later additions away from the caller's reward. Fallbacks are not
            // part of the key, so the merged reward has that of the first one.
            sum = reward.Clone();
            byKey.Add(key, sum);
            collapsed.Add(sum);
        }

        return collapsed;
    }

    /// <summary>
    /// A currency "soft" without a context gives "Currency::::soft". Ids that differ in case give
    /// different keys.
    /// </summary>
    public static string BuildKey(Reward reward) =>
        reward.Kind + KeySeparator + reward.ContextId + KeySeparator + reward.Id;
}
