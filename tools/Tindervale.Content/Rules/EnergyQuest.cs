using Tindervale.Content.Files;
using Tindervale.Gameplay.Meta.Rewards;

namespace Tindervale.Content.Rules;

/// <summary>Seven days of rewards for spent energy. A battle takes 5: two a day bring the first two gifts, five bring all.</summary>
internal static class EnergyQuest
{
    public static IContentRule Rule { get; } = new RuledList("energy-quest", "configs", ["configId"], () => Enumerable.Range(1, 7).Select(Build));

    private static object Build(int day)
    {
        var config = new DailyQuestDayConfigData { configId = day };
        Add(5, "currency.soft", 100 + 50 * day);
        if (day < 7) Add(10, "currency.training_ticket", 20 + 5 * day);
        else Add(10, "currency.ads_ticket", 5);
        Add(25, "currency.hard", 10 + 2 * day);
        return config;

        void Add(int energy, string reward, int amount) =>
            config.rewards.Add(new DailyQuestRewardConfigData { requiredEnergy = energy, rewardType = reward, rewardAmount = amount });
    }
}
