/*
 * Checks the plain data side of rewards: RewardNamespaceIdParser reads a kind, an id and sometimes
 * a context out of a dotted text, and RewardListUtility.Collapse adds up equal rewards. Parsing
 * reports failure through its result and an error text and does not throw, so configuration can be
 * read row by row. Collapse must return copies and leave its input as it was.
 */
using Tindervale.Gameplay.Meta.Rewards;
using Xunit;

namespace Tindervale.Gameplay.Tests.Meta.Rewards;

public sealed class RewardTests
{
    /// <summary>
    /// The prefix is read without regard to case, and spaces around a segment are dropped, while
    /// the id keeps its case. The one exception is the squad token selector, which comes out in
    /// lower case. For activity points the context comes before the id, so "hell.keys" gives the id
    /// "keys" in "hell".
    /// </summary>
    [Theory]
    [InlineData("currency.soft", RewardKind.Currency, "soft", "")]
    [InlineData("CURRENCY.Soft", RewardKind.Currency, "Soft", "")]
    [InlineData(" weapon_card . Sniper ", RewardKind.WeaponCard, "Sniper", "")]
    [InlineData("weaponunlock.Sniper", RewardKind.WeaponUnlock, "Sniper", "")]
    [InlineData("currency.Squad_Token.ANY", RewardKind.Currency, "squad_token.any", "")]
    [InlineData("weapon_token.any", RewardKind.WeaponToken, "any", "")]
    [InlineData("activity_points.hell.keys", RewardKind.ActivityPoints, "keys", "hell")]
    public void A_reward_is_read_from_its_short_text(string text, RewardKind kind, string id, string contextId)
    {
        Assert.True(RewardNamespaceIdParser.TryParse(text, 7, out var reward, out var error), error);
        Assert.Equal((kind, id, 7, contextId), (reward.Kind, reward.Id, reward.Amount, reward.ContextId));
    }

    /// <summary>
    /// Each text breaks one rule, and the first broken rule decides the message. The number of
    /// segments is fixed by the kind: two for most, three for activity points, and three for a
    /// currency only with the "squad_token.any" selector. The fallback parser must report the same
    /// reasons as the one for rewards.
    /// </summary>
    [Theory]
    [InlineData("  ", "Reward namespace id is empty.")]
    [InlineData("currency", "Reward namespace id must contain at least one namespace and one id segment.")]
    [InlineData(" .soft", "Reward namespace prefix is empty.")]
    [InlineData("currency.", "Reward id segment is empty.")]
    [InlineData("weapontoken.any", "Unsupported reward namespace prefix 'weapontoken'.")]
    [InlineData("weapon_card.a.b", "Reward namespace id for kind 'WeaponCard' must have exactly 2 segments.")]
    [InlineData("currency.squad_token.physical",
        "Reward namespace id for kind 'Currency' must have exactly 2 segments, except for the supported selector 'currency.squad_token.any'.")]
    [InlineData("activity_points.hell", "Reward namespace id for kind 'ActivityPoints' must have exactly 3 segments.")]
    [InlineData("activity_points. .keys", "Activity points context id is empty.")]
    [InlineData("activity_points.hell.", "Activity points id is empty.")]
    public void A_text_that_names_no_reward_says_why(string text, string expected)
    {
        Assert.False(RewardNamespaceIdParser.TryParseFallback(text, 1, out var fallback, out var error));
        Assert.Null(fallback);
        Assert.Equal(expected, error);
    }

    [Fact]
    public void Equal_rewards_add_up_and_the_given_ones_stay()
    {
        // The amount is 5 below the limit, so adding 10 would overflow an int. The sum has to stop
        // at int.MaxValue and not turn negative.
        var first = new Reward(RewardKind.Currency, "soft", int.MaxValue - 5, fallback: new RewardFallbackConfig(RewardKind.Currency, "hard", 1));

        var collapsed = RewardListUtility.Collapse(
            [first, new(RewardKind.Currency, "soft", 10), null, new(RewardKind.Currency, "hard", 1), new(RewardKind.Currency, "Soft", 2)]);

        // Rewards keep the order in which they first appear, the null is dropped, and ids are
        // compared with case, so "soft" and "Soft" stay apart.
        Assert.Equal([("soft", int.MaxValue), ("hard", 1), ("Soft", 2)], collapsed.Select(r => (r.Id, r.Amount)));
        Assert.Equal(int.MaxValue - 5, first.Amount);
        // The merged reward keeps the fallback of the first one as a copy, so that changing the
        // result cannot reach the source.
        Assert.NotSame(first.Fallback, collapsed[0].Fallback);
        Assert.Equal("hard", collapsed[0].Fallback?.Id);
    }
}
