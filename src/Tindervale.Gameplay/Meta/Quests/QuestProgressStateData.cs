/*
 * Keeps how far one quest has come and whether it was claimed; both setters return false when
 * nothing changed.
 */
namespace Tindervale.Gameplay.Meta.Quests;

public sealed class QuestProgressStateData(int questId, int progress, bool claimed)
{
    public int QuestId { get; } = Math.Max(0, questId);
    public int Progress { get; private set; } = Math.Max(0, progress);
    public bool Claimed { get; private set; } = claimed;

    /// <summary>Stores the progress; returns true if it changed.</summary>
    public bool SetProgress(int value)
    {
        // Clamped before the comparison, so -5 on a progress of 0 changes nothing.
        value = Math.Max(0, value);
        if (value == Progress) return false;
        Progress = value;
        return true;
    }

    public bool TryClaim()
    {
        if (Claimed) return false;
        Claimed = true;
        return true;
    }
}
