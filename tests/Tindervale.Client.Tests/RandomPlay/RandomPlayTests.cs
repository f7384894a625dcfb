using Xunit;

namespace Tindervale.Client.Tests.RandomPlay;

/// <summary>Whatever the player does, and whenever, the game neither fails nor leaves him stuck.</summary>
public sealed class RandomPlayTests
{
    private static readonly int[] s_levels = [1, 2, 5, 9, 15, 40, 100, 250];

    [Theory]
    [InlineData(1, 1, false)]
    [InlineData(2, 15, true)]
    public void The_game_bears_two_minutes_of_it(int seed, int level, bool isRich) => Play(seed, level, isRich, minutes: 2);

    /// <summary>Takes minutes even in a release build. Ask for it with <c>-explicit only</c>.</summary>
    [Fact(Explicit = true)]
    public void The_game_bears_eight_hours_of_it()
    {
        for (var seed = 0; seed < 2 * s_levels.Length; seed++) Play(seed, s_levels[seed / 2], isRich: seed % 2 == 1, minutes: 30);
    }

    private static void Play(int seed, int level, bool isRich, double minutes)
    {
        var player = new RandomPlayer(seed, level, isRich);
        using (player) player.Play(minutes);
        var findings = player.Watchman.Findings.Select(finding => $"{finding.Key}\nWith seed {seed}, after:\n{finding.Value}").ToList();
        Assert.True(findings.Count == 0, string.Join("\n\n", findings));
    }
}
