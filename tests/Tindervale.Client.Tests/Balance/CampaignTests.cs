using Tindervale.Gameplay.Core.Levels;
using Xunit;

namespace Tindervale.Client.Tests.Balance;

public sealed class CampaignTests(ITestOutputHelper output)
{
    private const int RunsADay = 5;
    private const int MostTriesForALevel = 6;

    /// <summary>Takes minutes even in a release build. Ask for it with <c>-explicit only -showLiveOutput</c>.</summary>
    [Fact(Explicit = true)]
    public void The_simple_buyer_meets_no_wall()
    {
        var campaign = new Campaign(seed: 1);
        var tries = 0;
        for (var run = 1; campaign.Level <= RepeatedLevelSelectionResolver.FirstRepeatedLevelIndex; run++)
        {
            var level = campaign.Level;
            tries++;
            if (campaign.PlayLevel())
            {
                output.WriteLine($"level {level}: day {campaign.Day}, run {run}, try {tries}, mean card level {campaign.MeanCardLevel:0.0}");
                tries = 0;
            }

            Assert.True(tries < MostTriesForALevel, $"Level {level} is a wall.");
            if (run % RunsADay != 0) continue;
            output.WriteLine($"day {campaign.Day}: {campaign.PlayDungeons()} dungeon stages won");
            campaign.Sleep();
        }
    }
}
