/*
 * Carries the outcome of a run to ResultScreenView.ApplyArgs, unchanged except that a null reward
 * list becomes an empty one, so readers of Rewards need no null check.
 */
using Tindervale.Client.UI.Windows;
using Tindervale.Gameplay.Meta.Rewards;

namespace Tindervale.Client.Hud.Results;

/// <summary>How a run ended.</summary>
public sealed class ResultWindowArgs(
    bool isWin, bool isDungeonRun, int completedWaves, int totalWaves, IReadOnlyList<Reward>? rewards, bool hasAdSkipTicket) : IWindowArgs
{
    public bool IsWin { get; } = isWin;

    public bool IsDungeonRun { get; } = isDungeonRun;

    public int CompletedWaves { get; } = completedWaves;

    public int TotalWaves { get; } = totalWaves;

    public IReadOnlyList<Reward> Rewards { get; } = rewards ?? [];

    public bool HasAdSkipTicket { get; } = hasAdSkipTicket;
}
