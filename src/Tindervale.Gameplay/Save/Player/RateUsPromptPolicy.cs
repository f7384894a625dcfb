namespace Tindervale.Gameplay.Save.Player;

/// <summary>When players are asked to rate the game.</summary>
public static class RateUsPromptPolicy
{
    public const int RequiredCompletedLevel = 6;
    public const int RetryDelayHours = 48;
    public const long RetryDelayTicks = RetryDelayHours * TimeSpan.TicksPerHour;

    public static bool CanShowAfterBattle(ProjectSaveState saveState, long utcNowTicks) =>
        CanShowAfterBattle(saveState, utcNowTicks, RequiredCompletedLevel + 1);

    /// <summary>The prompt opens once the number of the next level has reached <paramref name="unlockLevel"/>.</summary>
    public static bool CanShowAfterBattle(ProjectSaveState saveState, long utcNowTicks, int unlockLevel)
    {
        ArgumentNullException.ThrowIfNull(saveState);
        return !saveState.RateUsCompleted
            && (long)saveState.CurrentLevelIndex + 1 >= unlockLevel
            && Math.Max(0, utcNowTicks) >= saveState.RateUsNextPromptUtcTicks;
    }

    public static long CalculateNextPromptUtcTicks(long utcNowTicks)
    {
        var now = Math.Max(0, utcNowTicks);
        return now > long.MaxValue - RetryDelayTicks ? long.MaxValue : now + RetryDelayTicks;
    }
}
