using Tindervale.Gameplay.Save.Player;
using Xunit;
using static Tindervale.Gameplay.Tutorials.GameplayTutorialGatePolicy;

namespace Tindervale.Gameplay.Tests.Tutorials;

public sealed class GameplayTutorialGatePolicyTests
{
    // One letter for each step from 0 on.
    [Theory]
    [InlineData("reroll", false, "---x--xxxxxxxx")]
    [InlineData("reroll", true, "--------------")]
    [InlineData("start", false, "-x---xxxxxxxxx")]
    [InlineData("start", true, "--------------")]
    [InlineData("sell", false, "----xxxxxxxxxx")]
    [InlineData("sell", true, "--------------")]
    [InlineData("cost", false, "-----xxxxxxxxx")]
    [InlineData("free", false, "xxxx----------")]
    [InlineData("new", false, "------xxxxxxxx")]
    public void Each_lesson_leaves_only_what_it_needs(string what, bool isTierMergeActive, string expected)
    {
        var allowed = Enum.GetValues<GameplayTutorialStepType>().Select(step => what switch
        {
            "reroll" => CanUseRerollButton(step, isTierMergeActive),
            "start" => CanUseStartBattleButton(step, isTierMergeActive),
            "sell" => CaUseSellZone(step, isTierMergeActive),
            "cost" => DisplayRerollCost(step),
            "free" => FreeRerollCost(step),
            _ => CanShowNewMarkerOnOffers(step),
        });
        Assert.Equal(expected, string.Concat(allowed.Select(static isAllowed => isAllowed ? 'x' : '-')));
    }
}
