using Tindervale.Engine.Core;
using Tindervale.Gameplay.Battle.Enemies;
using Tindervale.Gameplay.Progression.Perks;

namespace Tindervale.Gameplay.Battle;

/// <summary>How far one run has come. The battle owns it; a revive or a checkpoint changes it but never replaces it.</summary>
public sealed class RunState
{
    public const int StartingRequiredXp = 3;
    public const int RequiredXpStep = 2;

    public RunState(float startingBaseHp) => BaseHp = startingBaseHp;

    /// <summary>Round of the wave that is prepared or fought; 0 when none is left.</summary>
    public int CurrentRound { get; set; }

    /// <summary>Id of the wave that is prepared or fought; 0 when none is left.</summary>
    public int CurrentWave { get; set; }

    /// <summary>Id of the run's last wave.</summary>
    public int MaxWave { get; set; }

    public List<int> CompletedRounds { get; } = [];

    public List<int> CompletedWaves { get; } = [];

    /// <summary>The enemies on the road, in the order they came.</summary>
    public List<EnemyRuntime> AliveEnemies { get; } = [];

    public float BaseHp { get; set; }

    public int RunCurrency { get; set; }

    public bool ReviveOffered { get; set; }

    public bool ReviveUsed { get; set; }

    /// <summary>The base was healed once for a watched ad.</summary>
    public bool AssistUsed { get; set; }

    public int currentXp { get; set; }

    public int currentRequiredXp { get; set; } = StartingRequiredXp;

    public int xpLevel { get; set; }

    public int FreePerkChoiceRerollsRemaining { get; set; }

    public PerkRunState Perks { get; } = new();

    /// <summary>The experience that leads on from a run level: 3, 5, 7 and so on.</summary>
    public static int ResolveRequiredXp(int xpLevel) =>
        xpLevel < 1 ? StartingRequiredXp : Numbers.AddSaturated(Numbers.MultiplySaturated(RequiredXpStep, xpLevel), StartingRequiredXp);

    /// <summary>Adds experience and returns true on a level-up: at most one per call, the remainder is kept.</summary>
    public bool TryGrantXp(int xpReward, out int reachedXpLevel)
    {
        reachedXpLevel = xpLevel;
        if (xpReward <= 0) return false;
        currentXp = Numbers.AddSaturated(currentXp, xpReward);
        if (!TryReachNextXpLevel()) return false;
        reachedXpLevel = xpLevel;
        return true;
    }

    /// <summary>Spends a full experience bar on the next run level. False if the bar is not full.</summary>
    public bool TryReachNextXpLevel()
    {
        if (currentXp < currentRequiredXp) return false;
        currentXp -= currentRequiredXp;
        xpLevel++;
        currentRequiredXp = ResolveRequiredXp(xpLevel);
        return true;
    }
}
