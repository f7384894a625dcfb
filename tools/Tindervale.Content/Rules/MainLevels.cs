using System.Globalization;
using Tindervale.Content.Files;

namespace Tindervale.Content.Rules;

/// <summary>The main game. The first ten levels teach it and are made by hand.</summary>
internal static class MainLevels
{
    public const int Count = 120;

    private const int ByHand = 10;

    private static readonly Chapter[] s_chapters =
        [new("forest", 25, "fkat"), new("winter", 40, "fcat"), new("beach", 60, "fsat"), new("swamp", 80, "flkt"), new("city", Count, "sclk")];

    private static readonly string[] s_layouts = ["bend", "zigzag", "river", "hook", "snail", "alley"];

    public static IContentRule Rule { get; } = new RuledList(
        "levels", "levels", ["levelId"], () => Enumerable.Range(1, Count).Select(Build),
        [.. Enumerable.Range(1, ByHand).Select(number => number.ToString(CultureInfo.InvariantCulture))]);

    private static object Build(int number)
    {
        var chapter = s_chapters.First(chapter => number <= chapter.LastLevel);
        var late = Math.Max(0, number - 40);
        var factor = 1f + 0.1f * (number - 5) + 0.0015f * late * late;
        return LevelRules.Build(
            number, chapter.ThemeId, s_layouts[number % s_layouts.Length], factor, chapter.Company, waveCount: number <= 40 ? 10 : 15, wavesPerRound: 5);
    }

    private sealed record Chapter(string ThemeId, int LastLevel, string Company);
}
