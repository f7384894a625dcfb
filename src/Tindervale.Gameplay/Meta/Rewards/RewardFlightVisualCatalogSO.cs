using Tindervale.Engine.Core;
using Tindervale.Engine.Objects;
using Tindervale.Engine.Services;

namespace Tindervale.Gameplay.Meta.Rewards;

/// <summary>The icons in which a reward flies to its counter.</summary>
public sealed class RewardFlightVisualEntry
{
    public string? rewardId;
    public Template? prefab;
    public float countPerRewardAmount = 1f;

    /// <summary>0 sets no limit.</summary>
    public int maxCount = 10;

    public string? RewardId => rewardId;

    public Template? Prefab => prefab;

    public float CountPerRewardAmount => countPerRewardAmount;

    public int MaxCount => maxCount;
}

/// <summary>What to fly, and how many of it.</summary>
public readonly record struct RewardFlightVisual(Template Prefab, int FlightCount);

public sealed class RewardFlightVisualCatalogSO : DataAsset
{
    public List<RewardFlightVisualEntry> entries = [];

    /// <param name="amount">May be negative: what the player pays flies too.</param>
    public bool TryGetVisual(string? rewardId, int amount, out RewardFlightVisual visual)
    {
        visual = default;
        var entry = entries.Find(entry => entry is not null && string.Equals(entry.rewardId, rewardId, StringComparison.OrdinalIgnoreCase));
        if (entry is null || !entry.prefab.IsAlive()) return false;
        var count = Math.Max(1, Numbers.CeilToInt(MathF.Max(0f, entry.countPerRewardAmount) * MathF.Abs(amount)));
        visual = new RewardFlightVisual(entry.prefab, entry.maxCount > 0 ? Math.Min(count, entry.maxCount) : count);
        return true;
    }
}
