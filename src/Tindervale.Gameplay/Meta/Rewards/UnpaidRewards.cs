namespace Tindervale.Gameplay.Meta.Rewards;

/// <summary>
/// Rewards that a finished run has earned and that are not in the player's wallet yet. They are saved with the level that
/// was won, so a game that is killed before they arrive pays them at its next start.
/// </summary>
public sealed class UnpaidRewards
{
    private readonly List<Reward> _rewards = [];

    public IReadOnlyList<Reward> Rewards => _rewards;

    /// <summary>Adds copies of the rewards; equal ones are summed.</summary>
    public void Add(IEnumerable<Reward> rewards) => Replace([.. _rewards, .. rewards]);

    public void Replace(IEnumerable<Reward> rewards)
    {
        List<Reward> summed = [.. RewardListUtility.Collapse(rewards).Where(reward => reward.Amount > 0)];
        _rewards.Clear();
        _rewards.AddRange(summed);
    }

    /// <summary>Subtracts rewards that have been granted.</summary>
    public void Settle(IEnumerable<Reward> granted)
    {
        foreach (var reward in granted)
        {
            var key = RewardListUtility.BuildKey(reward);
            if (_rewards.Find(owed => RewardListUtility.BuildKey(owed) == key) is not { } open) continue;
            open.ChangeAmount(open.Amount - reward.Amount);
            if (open.Amount < 1) _rewards.Remove(open);
        }
    }
}
