using System.Diagnostics.CodeAnalysis;
using Tindervale.Engine.Services;
using Tindervale.Gameplay.Core;

namespace Tindervale.Gameplay.Meta.Rewards;

/// <summary>One reward of an energy-quest day.</summary>
public sealed class DailyQuestRewardConfigData
{
    public int requiredEnergy;

    /// <summary>The reward in its short text form, such as "currency.soft".</summary>
    [Names(ContentId.Reward)] public string rewardType = "";

    public int rewardAmount;
}

/// <summary>One day of the energy quest.</summary>
public sealed class DailyQuestDayConfigData
{
    public int configId;
    public List<DailyQuestRewardConfigData> rewards = [];

    /// <summary>The energy that the day's last reward asks for.</summary>
    public int MaxRequiredEnergy => rewards is { Count: > 0 } && rewards[^1] is { } last ? Math.Max(0, last.requiredEnergy) : 0;
}

/// <summary>The days of the energy quest, in order.</summary>
public sealed class DailyQuestDatabaseSO : DataAsset
{
    // Where the table is imported from.
    public string sourceAction = "DailyRewards";
    public string sourceDocumentUrl = "";

    public List<DailyQuestDayConfigData> configs = [];

    public IReadOnlyList<DailyQuestDayConfigData> Configs => configs;

    public int ConfigCount => configs?.Count ?? 0;

    public override void OnLoaded()
    {
        configs ??= [];
        configs.Sort((a, b) => Compare(a?.configId, b?.configId));
        foreach (var day in configs) day?.rewards?.Sort((a, b) => Compare(a?.requiredEnergy, b?.requiredEnergy));
    }

    /// <summary>The day at that place in the order, from 0; its own id does not matter.</summary>
    public bool TryGetConfig(int index, [NotNullWhen(true)] out DailyQuestDayConfigData? config)
    {
        config = index >= 0 && index < ConfigCount ? configs[index] : null;
        return config is not null;
    }

    private static int Compare(int? a, int? b) => (a ?? long.MaxValue).CompareTo(b ?? long.MaxValue);
}
