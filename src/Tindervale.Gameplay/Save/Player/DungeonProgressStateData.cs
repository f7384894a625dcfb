/*
 * Holds, for the red and the green dungeon, the passed level index and a private Difficulty with a
 * multiplier and two streak counters. The public members pass through to the Difficulty of their
 * colour, so a result in one dungeon leaves the other as it is. Wins and losses come in through
 * the Apply methods, and SetState writes all eight values at once. Negative indexes and counters
 * become 0, and the multiplier stays at 1 or more.
 */
using Tindervale.Engine.Core;

namespace Tindervale.Gameplay.Save.Player;

/// <summary>
/// The player's way through the two dungeons, red and green after the keys that open them. Each scales the hit points of
/// its enemies by itself: wins raise them, and nothing lowers them.
/// </summary>
public sealed class DungeonProgressStateData
{
    /// <summary>
    /// Both the starting value and the lowest one that Set accepts.
    /// </summary>
    public const float AdaptiveDifficultyBaseHpMultiplier = 1f;
    public const int AdaptiveDifficultyMultiplierDecimalPlaces = 6;

    private readonly Difficulty _red = new();
    private readonly Difficulty _green = new();

    public int RedMaxPassedLevelIndex { get; private set; }
    public int GreenMaxPassedLevelIndex { get; private set; }
    public float RedAdaptiveDifficultyHpMultiplier => _red.HpMultiplier;
    public int RedAdaptiveDifficultyConsecutiveWins => _red.Wins;
    public int RedAdaptiveDifficultyConsecutiveLosses => _red.Losses;
    public float GreenAdaptiveDifficultyHpMultiplier => _green.HpMultiplier;
    public int GreenAdaptiveDifficultyConsecutiveWins => _green.Wins;
    public int GreenAdaptiveDifficultyConsecutiveLosses => _green.Losses;

    /// <summary>
    /// Overwrites the index even with a lower one: after 7, passing 4 gives 4, and -1 gives 0.
    /// Keeping the maximum is up to the caller.
    /// </summary>
    public void SetRedMaxPassedLevelIndex(int levelIndex) => RedMaxPassedLevelIndex = Math.Max(0, levelIndex);

    public void SetGreenMaxPassedLevelIndex(int levelIndex) => GreenMaxPassedLevelIndex = Math.Max(0, levelIndex);

    /// <summary>Counts a win in the dungeon; arguments of 0 or less stand for the defaults.</summary>
    public void ApplyRedAdaptiveDifficultyWin(int winsToIncrease = 0, float increaseStep = 0f) =>
        _red.ApplyWin(winsToIncrease, increaseStep);

    /// <inheritdoc cref="ApplyRedAdaptiveDifficultyWin"/>
    public void ApplyGreenAdaptiveDifficultyWin(int winsToIncrease = 0, float increaseStep = 0f) =>
        _green.ApplyWin(winsToIncrease, increaseStep);

    public void ApplyRedAdaptiveDifficultyLoss() => _red.ApplyLoss();

    public void ApplyGreenAdaptiveDifficultyLoss() => _green.ApplyLoss();

    public void SetState(
        int redMaxPassedLevelIndex,
        int greenMaxPassedLevelIndex,
        float redAdaptiveDifficultyHpMultiplier,
        int redAdaptiveDifficultyConsecutiveWins,
        int redAdaptiveDifficultyConsecutiveLosses,
        float greenAdaptiveDifficultyHpMultiplier,
        int greenAdaptiveDifficultyConsecutiveWins,
        int greenAdaptiveDifficultyConsecutiveLosses)
    {
        SetRedMaxPassedLevelIndex(redMaxPassedLevelIndex);
        SetGreenMaxPassedLevelIndex(greenMaxPassedLevelIndex);
        _red.Set(redAdaptiveDifficultyHpMultiplier, redAdaptiveDifficultyConsecutiveWins, redAdaptiveDifficultyConsecutiveLosses);
        _green.Set(greenAdaptiveDifficultyHpMultiplier, greenAdaptiveDifficultyConsecutiveWins, greenAdaptiveDifficultyConsecutiveLosses);
    }

    private sealed class Difficulty
    {
        public float HpMultiplier { get; private set; } = AdaptiveDifficultyBaseHpMultiplier;
        public int Wins { get; private set; }
        public int Losses { get; private set; }

        public void Set(float hpMultiplier, int wins, int losses)
        {
            // The finite test comes first because MathF.Max would return NaN for NaN and let
            // positive infinity through. So 0.8, NaN and infinity become 1, while 1.6 stays.
            HpMultiplier = float.IsFinite(hpMultiplier)
                ? MathF.Max(AdaptiveDifficultyBaseHpMultiplier, hpMultiplier)
                : AdaptiveDifficultyBaseHpMultiplier;
            Wins = Math.Max(0, wins);
            Losses = Math.Max(0, losses);
        }

        /// <summary>Once the threshold is reached, every further win raises the multiplier until a loss ends the streak.</summary>
        public void ApplyWin(int winsToIncrease, float increaseStep)
        {
            var defaults = AdaptiveDifficultyConfig.Default;
            Losses = 0;
            Wins = Numbers.AddSaturated(Wins, 1);
            // With the defaults of 2 wins and 0.3, the first win leaves 1, the second gives 1.3
            // and the third 1.6. After a loss the multiplier stays at 1.6, and two more wins are
            // needed for 1.9.
            if (Wins < (winsToIncrease > 0 ? winsToIncrease : defaults.DungeonWinsToIncrease)) return;
            // An infinite or NaN step also falls back to the default, so it cannot spoil the
            // stored multiplier.
            var step = increaseStep > 0f && float.IsFinite(increaseStep) ? increaseStep : defaults.DungeonIncreaseStep;
            // Rounding after each raise keeps small float errors from piling up over a long
            // streak.
            HpMultiplier = (float)Math.Round(
                (double)(HpMultiplier + step), AdaptiveDifficultyMultiplierDecimalPlaces, MidpointRounding.AwayFromZero);
        }

        /// <summary>
        /// Ends the win streak, so the threshold must be reached anew. The loss count is kept for
        /// reading and has no effect on the multiplier.
        /// </summary>
        public void ApplyLoss()
        {
            Wins = 0;
            Losses = Numbers.AddSaturated(Losses, 1);
        }
    }
}
