/*
 * Builds one RewardedAdsService and hands itself over as purse, battle pass and quests, so that
 * spending, awards and the service's events all land in the single list Told, in the order they
 * happened. A test sets Tickets, calls Service and then reads Told, or drains it with TakeTold.
 */
using Tindervale.Gameplay.Battle;
using Tindervale.Gameplay.Meta.BattlePass;
using Tindervale.Gameplay.Meta.Quests;
using Tindervale.Gameplay.Meta.Rewards;
using Tindervale.Gameplay.Save.Player;
using Tindervale.Gameplay.Services.Ads;
using Xunit;

namespace Tindervale.Gameplay.Tests.Services.Ads;

/// <summary>The ads service over a purse of tickets, with a record of what it spent, awarded and announced.</summary>
public sealed class TestAds : IRewardSpender, IBattlePassXpAwards, IQuestProgress
{
    public TestAds(ProjectSaveState? project = null)
    {
        Project = project ?? new ProjectSaveState();
        // A request to save would appear as "save", so an exact comparison of Told also proves
        // that none was made.
        Service = new RewardedAdsService(DebugSettings, Project, () => Told.Add("save"), this, this, this);
        Service.RewardedAvailabilityChanged += (place, isAvailable) => Told.Add($"{place} {isAvailable}");
        Service.AdSkipTicketStateChanged += () => Told.Add("ticket");
        Service.InterstitialShown += place => Told.Add($"shown {place}");
    }

    public ProjectSaveState Project { get; }

    public BattleDebugSettings DebugSettings { get; } = new();

    public RewardedAdsService Service { get; }

    public int Tickets { get; set; }

    public List<string> Told { get; } = [];

    /// <summary>
    /// Looks at the first cost only, so the list must hold at least one.
    /// </summary>
    public RewardCanSpendResult CanSpend(IReadOnlyList<Reward>? costs) => new(Tickets >= costs![0].Amount, "");

    public RewardSpendResult Spend(IReadOnlyList<Reward>? costs, RewardSource source) => Take(costs, $"spent {source}");

    public RewardCanSpendResult CanSpendNonBattleCosts(IReadOnlyList<Reward>? costs) => CanSpend(costs);

    public RewardSpendResult SpendNonBattleCosts(IReadOnlyList<Reward>? costs, RewardSource source) =>
        Take(costs, $"spent outside battle {source}");

    public void Award(BattlePassXpSource source) => Told.Add($"xp {source}");

    public void ReportProgress(QuestEventType eventType, int amount, string filterId) => Told.Add($"quest {eventType} {amount}");

    public List<string> TakeTold()
    {
        // Copied before clearing, because handing out Told itself would give the caller an emptied
        // list.
        List<string> told = [.. Told];
        Told.Clear();
        return told;
    }

    private RewardSpendResult Take(IReadOnlyList<Reward>? costs, string text)
    {
        // Each spending is checked here to cost exactly one ads_ticket. The balance is not looked
        // at; that is left to CanSpend.
        Assert.Equal(("ads_ticket", 1), (costs![0].Id, costs[0].Amount));
        Tickets -= costs[0].Amount;
        Told.Add(text);
        return new RewardSpendResult(true, "");
    }
}
