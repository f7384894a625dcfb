namespace Tindervale.Gameplay.Battle;

public enum BattleState
{
    /// <summary>Between waves; the player builds.</summary>
    Prep = 0,

    /// <summary>Short lead-in to a normal wave.</summary>
    PrepareWave = 1,

    /// <summary>The wave runs.</summary>
    Battle = 2,

    /// <summary>Short pause after a normal wave.</summary>
    FinishedWave = 3,
    PrepareBoss = 4,

    /// <summary>Pause after the boss wave that ends a round.</summary>
    FinishedBoss = 5,

    /// <summary>Pause after the base fell.</summary>
    PrepareLose = 6,
    Lose = 7,
    Win = 8,
}
