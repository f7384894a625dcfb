using Tindervale.Gameplay.Core;
using Xunit;

namespace Tindervale.Client.Tests.Balance;

/// <summary>
/// The first month of three players. Each takes minutes even in a release build: ask for them with <c>-explicit only -showLiveOutput</c>.
/// </summary>
public sealed class MonthTests(ITestOutputHelper output)
{
    private const int Days = 30;

    /// <summary>From here on some have all that they want.</summary>
    private const int LastDayOfWants = 20;

    private const int LeastDaysOfThePass = 19;
    private const int MostDaysOfWaiting = 2;

    /// <summary>For which a currency may lie unused.</summary>
    private const int MostDaysOfRest = 4;

    private const int BattlesOnTheFirstDay = 5;

    private static readonly string[] s_piles =
    [
        GameConstants.CurrencyIds.Soft, GameConstants.CurrencyIds.Hard, GameConstants.CurrencyIds.TrainingTicket,
        GameConstants.CurrencyIds.AdSkipTicket, GameConstants.CurrencyIds.TalentToken,
    ];

    private static readonly string[] s_squadTokens =
    [
        GameConstants.CurrencyIds.SquadTokenPhysical, GameConstants.CurrencyIds.SquadTokenPoison,
        GameConstants.CurrencyIds.SquadTokenFrost, GameConstants.CurrencyIds.SquadTokenElectric,
    ];

    [Fact(Explicit = true)]
    public void Five_battles_a_day_train_all_fighters() => Play(new Campaign(seed: 1), battles: 5, [.. s_piles, .. s_squadTokens]);

    /// <summary>Tokens that no favourite takes wait for the next ones.</summary>
    [Fact(Explicit = true)]
    public void Five_battles_a_day_train_six_favourites() => Play(new Campaign(seed: 1, favourites: 6), battles: 5, s_piles);

    [Fact(Explicit = true)]
    public void Two_battles_a_day_train_all_fighters() => Play(new Campaign(seed: 1), battles: 2, [.. s_piles, .. s_squadTokens]);

    private void Play(Campaign campaign, int battles, string[] piles)
    {
        var lastUse = piles.ToDictionary(static id => id, static _ => 1);
        var waiting = new Dictionary<string, int>();
        var faults = new List<string>();
        var daysOfThePass = 1;
        output.WriteLine($"day: level won/fought+stages, upgrades, talents, pass | {string.Join(' ', s_piles)} | {string.Join(' ', s_squadTokens)} | missing");
        for (; campaign.Day <= Days; campaign.Sleep())
        {
            var day = campaign.Day;
            var fought = day == 1 ? BattlesOnTheFirstDay : battles;
            var won = Enumerable.Range(0, fought).Count(_ => campaign.PlayLevel());
            var stages = campaign.PlayDungeons();
            campaign.Shop();

            foreach (var id in piles.Where(campaign.Used.Contains)) lastUse[id] = day;
            waiting = campaign.Missing.ToDictionary(static name => name, name => waiting.GetValueOrDefault(name) + 1);
            if (!campaign.Pass.IsMaxLevel) daysOfThePass = day + 1;
            output.WriteLine(
                $"{day}: {campaign.Level} {won}/{fought}+{stages}, {campaign.Bought.Upgrades}, {campaign.Bought.Talents}, {campaign.Pass.Level}"
                + $" | {Amounts(s_piles)} | {Amounts(s_squadTokens)} | {string.Join(' ', campaign.Missing)}");
            if (day > LastDayOfWants) continue;

            if (campaign.Bought.Upgrades == 0) faults.Add($"day {day}: no fighter could be trained");
            faults.AddRange(waiting.Where(static item => item.Value > MostDaysOfWaiting).Select(item => $"day {day}: {item.Key} is missing"));
            faults.AddRange(piles.Where(id => day - lastUse[id] > MostDaysOfRest).Select(id => $"day {day}: {id} has no use"));
        }

        if (daysOfThePass is < LeastDaysOfThePass or > Days) faults.Add($"the pass lasts {daysOfThePass} days");
        Assert.Empty(faults);

        string Amounts(string[] ids) => string.Join(' ', ids.Select(id => campaign.Purse[id]));
    }
}
