using Tindervale.Content.Files;

namespace Tindervale.Content.Rules;

/// <summary>
/// The dungeons. Their monsters grow slowly, because every second win in a row and all after it make them stronger besides.
/// </summary>
internal static class DungeonLevels
{
    public const int Count = 20;

    public static IContentRule Hell { get; } = Of("hell", "cave", "lakt");

    public static IContentRule Sewage { get; } = Of("sewage", "pipe", "scfk");

    private static RuledList Of(string id, string layoutId, string company) => new(
        "levels-" + id, "levels", ["levelId"],
        () => Enumerable.Range(1, Count).Select(number =>
            LevelRules.Build(number, id, layoutId, 1.5f + 0.06f * (number - 1), company, waveCount: 8, wavesPerRound: 4)));
}
