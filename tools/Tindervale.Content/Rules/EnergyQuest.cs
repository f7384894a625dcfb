using Tindervale.Content.Files;
using Tindervale.Gameplay.Meta.Rewards;

namespace Tindervale.Content.Rules;

/// <summary>Seven days of rewards for spent energy.</summary>
internal static class EnergyQuest
{
    public static IContentRule Rule { get; } = new RuledList("energy-quest", "configs", ["configId"], () => Enumerable.Range(1, 7).Select(Build));

    private static object Build(int day)
    {
        var config = new DailyQuestDayConfigData { configId = day };
        Add(5, "currency.soft", 100 + 50 * day);
        Add(15, "currency.training_ticket", 20 + 5 * day);
        Add(25, "currency.hard", 10 + 2 * day);
        if (day == 7) Add(35, "currency.ads_ticket", 5);
        return config;

        void Add(int energy, string reward, int amount) =>
            config.rewards.Add(new DailyQuestRewardConfigData { requiredEnergy = energy, rewardType = reward, rewardAmount = amount });
    }
}
