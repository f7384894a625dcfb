/*
 * Plays the camp side of the game through its own services: rewards are claimed, then turned into
 * talents and card levels. CollectFreeRewards and Spend are the entry points and work on the
 * services and save state of one player, so a caller that collects first gives Spend more to pay
 * with. Spend repeats training, buying cards and topping up until none of them succeeds. Upgrades
 * and Talents add up over the life of the object, and Missing tells what still holds fighters
 * back.
 */
using Tindervale.Client.Tests.Run.Loop;
using Tindervale.Gameplay.Core;
using Tindervale.Gameplay.Core.Weapons;
using Tindervale.Gameplay.Meta.AutoGrind;
using Tindervale.Gameplay.Meta.BattlePass;
using Tindervale.Gameplay.Meta.Collection;
using Tindervale.Gameplay.Meta.MetaShop;
using Tindervale.Gameplay.Meta.Quests;
using Tindervale.Gameplay.Meta.Rewards;
using Tindervale.Gameplay.Progression.Talents;
using Tindervale.Gameplay.Save.Player;

namespace Tindervale.Client.Tests.Balance;

/// <summary>
/// What a sensible player does in the camp: he takes all that is free, learns talents, trains his fighters, and gives gems and ad
/// tickets for what runs short. He watches no ads and takes no packs.
/// </summary>
/// <param name="favourites">How many fighters he trains at a time: those with the most kills.</param>
internal sealed class Shopper(Player player, int favourites)
{
    /// <summary>Gems that he keeps for the cards which the shop may offer tomorrow.</summary>
    private const int GemReserve = 100;

    /// <summary>
    /// Compared with the zero-based level index: at 0, 1 and 2 he buys no talent, from 3 on he
    /// does.
    /// </summary>
    private const int TalentsOpenAfter = 3;

    private readonly Income _income = new(player);
    private readonly ProjectSaveState _state = player.Game.Resolve<ProjectSaveState>();
    private readonly WalletDomainService _wallet = player.Game.Resolve<WalletDomainService>();
    private readonly RewardService _rewards = player.Game.Resolve<RewardService>();
    private readonly QuestController _quests = player.Game.Resolve<QuestController>();
    private readonly WeaponCardProgressionService _cards = player.Game.Resolve<WeaponCardProgressionService>();
    private readonly MetaShopService _shop = player.Game.Resolve<MetaShopService>();

    public int Upgrades { get; private set; }

    public int Talents { get; private set; }

    /// <summary>The tokens and cards for which a fighter waits who lacks nothing else.</summary>
    public IReadOnlyList<string> Missing =>
    [
        .. Trained().Where(static fighter => fighter.Card.HasEnoughSoft && HasKills(fighter.Card))
            .SelectMany(static fighter => new[]
            {
                fighter.Card.HasEnoughSquadToken ? "" : fighter.Card.SquadTokenCurrencyId,
                fighter.Card.HasEnoughWeaponCard ? "" : fighter.Weapon.weaponId,
            })
            .Where(static name => name.Length > 0).Distinct(),
    ];

    public void CollectFreeRewards()
    {
        ClaimWaveRewards();
        // Quests come before milestones, so a milestone that opens through a quest claimed here is
        // taken on the same visit.
        _quests.ClaimAllCompleted(QuestProgramType.Daily);
        _quests.ClaimAllAvailableMilestones(QuestProgramType.Daily);
        ClaimEnergyRewards();
        if (player.Game.Resolve<BattlePassConfigSO>().GetAvailability(_state.CurrentLevelIndex) == BattlePassAvailability.Open)
            player.Game.Resolve<BattlePassService>().ClaimAll();
        var mine = player.Game.Resolve<AutoGrindService>();
        // The mine is emptied only when its time equals the full accumulation time; before that he
        // leaves it to fill.
        if (mine.GetSnapshot().ElapsedMinutes == AutoGrindService.AccumulationMinutes) mine.TryClaimAccumulated();
        foreach (var item in _shop.Sections.SelectMany(section => section.Items).Where(item => item.freeClaimEnabled)) _shop.TryClaimFree(item.id);
    }

    public void Spend()
    {
        LearnTalents();
        // Each round tries training first. Cards are bought only when nobody can be trained, and
        // goods only when no card could be had. Any success starts again at training, so a step
        // must return true only if it changed something, or the loop would not end.
        while (TrainCheapest() || BuyCards() || BuyWhatIsShort())
        {
        }
    }

    /// <summary>
    /// Training tickets can stand in for missing kills; TrainCheapest converts them just before the
    /// upgrade.
    /// </summary>
    private static bool HasKills(WeaponCardUpgradeEvaluation card) => card.HasEnoughXp || card.CanUseTrainingTickets;

    /// <summary>
    /// Sorts twice: total kills decide who is trained, then cost decides who comes first. With two
    /// favourites, kills of 900, 500 and 100 and costs of 80, 30 and 10, it yields the fighter for
    /// 30, then the one for 80; the cheapest is left out. Each enumeration evaluates the cards
    /// anew, and a fighter at the top level gives his place to the next.
    /// </summary>
    private IEnumerable<(WeaponDefinitionData Weapon, WeaponCardUpgradeEvaluation Card)> Trained() => _income.OwnedWeapons
        .Select(weapon => (Weapon: weapon, Card: _cards.Evaluate(weapon.weaponId, weapon.GetResolvedDamageType())))
        .Where(static fighter => !fighter.Card.IsMaxLevel)
        .OrderByDescending(static fighter => fighter.Card.TotalXp).Take(favourites)
        .OrderBy(static fighter => fighter.Card.UpgradeCost);

    private void ClaimWaveRewards()
    {
        var progress = new WaveRewardProgressStorage(_state, static () => { });
        // Level numbers start at one, the index at zero. Index 4 gives the numbers 4 and 5, so
        // rewards of the level just passed are still taken after the index has moved on.
        var level = _state.CurrentLevelIndex + 1;
        foreach (var number in (int[])[level - 1, level])
        {
            foreach (var row in player.Game.Resolve<WaveRewardsDatabaseSO>().GetRewardsForLevel(number))
            {
                // Marking comes first and guards the payment: a wave already marked pays nothing
                // again.
                if (progress.TryMarkClaimed(number, row.waveNumber)) _rewards.Apply(Income.RewardsOf(row), RewardSource.LevelResult);
            }
        }
    }

    private void ClaimEnergyRewards()
    {
        var service = player.Game.Resolve<DailyQuestProgressService>();
        var days = player.Game.Resolve<DailyQuestDatabaseSO>();
        days.TryGetConfig(service.GetCurrentSnapshot(days).ActiveConfigIndex, out var day);
        for (var i = 0; i < day!.rewards.Count; i++)
        {
            // The snapshot is fetched again for each reward, because the claim in the round before
            // has changed the progress.
            if (!service.CanClaim(service.GetCurrentSnapshot(days), day, i)) continue;
            service.MarkRewardClaimed(days, i);
            RewardNamespaceIdParser.TryParse(day.rewards[i].rewardType, day.rewards[i].rewardAmount, out var reward, out _);
            _rewards.Apply([reward!], RewardSource.Quest);
        }
    }

    private void LearnTalents()
    {
        if (_state.CurrentLevelIndex < TalentsOpenAfter) return;
        var talents = player.Game.Resolve<TalentPurchaseService>();
        var table = TalentDatabaseData.LoadDefault();
        foreach (var track in (string[])[TalentTrackIds.Primary, TalentTrackIds.Secondary])
        {
            // One track is bought until a purchase fails, then the other, so the primary track has
            // first call on whatever both cost.
            while (talents.TryPurchaseNext(table, track).IsSuccess)
            {
                _quests.ReportProgress(QuestEventType.TalentUpgraded, 1, "");
                Talents++;
            }
        }
    }

    private bool TrainCheapest()
    {
        // Stops after one upgrade, since the evaluations in this list are then out of date; Spend
        // calls again and gets a new order. A fighter whose tickets cannot be converted, or whose
        // upgrade is refused, is passed over for the next dearer one.
        foreach (var (weapon, card) in Trained().Where(static fighter => fighter.Card.HasEnoughCurrency))
        {
            var type = weapon.GetResolvedDamageType();
            if (!card.HasEnoughXp && !_cards.TryConvertTrainingTicketsToKills(weapon.weaponId, type)) continue;
            if (!_cards.TryUpgrade(weapon.weaponId, type)) continue;
            _quests.ReportProgress(QuestEventType.PawnUpgraded, 1, "");
            Upgrades++;
            return true;
        }

        return false;
    }

    /// <summary>Buys today's cards of a fighter who needs some now or later; if one waits for his, looks at other offers for a ticket.</summary>
    private bool BuyCards()
    {
        // Must run before the offers are read, so that they are those of the current day.
        _shop.EnsureWeaponTokenDailyState();
        var trained = Trained().ToList();
        var wanted = trained.Where(fighter => fighter.Card.WeaponCardCount < NextCardCost(fighter.Card.CurrentLevel))
            .Select(static fighter => fighter.Weapon.weaponId).ToHashSet();
        // Any stops at the first purchase that succeeds, so one call buys at most one offer.
        // Offers that are sold, unwanted or refused are skipped.
        var isOffered = MetaShopService.WeaponTokenItemIds.Any(itemId =>
            _state.MetaShop.TryGetWeaponTokenOffer(itemId, out var offer) && !offer.IsSold && wanted.Contains(offer.WeaponId)
            && _shop.TryClaimByExchange(itemId, allowDuringAdsMode: false).Succeeded);
        // New offers are drawn only if a fighter lacks cards for his very next level and there are
        // gems to buy with. A draw counts as success, so Spend comes back to look at the new
        // offers.
        return isOffered
            || (trained.Exists(static fighter => !fighter.Card.HasEnoughWeaponCard) && _wallet.GetCurrency(GameConstants.CurrencyIds.Hard) >= GemReserve
                && PayAdTicket(_shop.TryRerollWeaponTokenOffers));
    }

    /// <summary>
    /// Looks past levels that cost no cards: if levels 4 and 5 cost 0 and level 6 costs 3, a
    /// fighter at level 4 already wants 3. If no later level costs cards the result is 0, and no
    /// count is below that.
    /// </summary>
    private int NextCardCost(int level) =>
        Enumerable.Range(level, _cards.MaxWeaponLevel - level).Select(_cards.GetWeaponCardCost).FirstOrDefault(static cost => cost > 0);

    /// <summary>Kills and coins can be bought, if a fighter waits only for these.</summary>
    private bool BuyWhatIsShort()
    {
        var waiting = Trained().Select(static fighter => fighter.Card).Where(static card => card.HasEnoughSquadToken && card.HasEnoughWeaponCard).ToList();
        if (waiting.Count == 0) return false;
        // Training has just failed when Spend gets here, so a fighter with coins, tokens and cards
        // is taken to lack kills, and tickets are bought. If nobody waiting has the coins, coins
        // are bought.
        var goods = waiting.Exists(static card => card.HasEnoughSoft) ? GameConstants.CurrencyIds.TrainingTicket : GameConstants.CurrencyIds.Soft;
        if (PayAdTicket(() => _shop.TryClaimAfterAds(goods + "_gift").Succeeded)) return true;
        var stack = goods + "_stack";
        // The reserve must be left after paying: at a price of 50, 150 gems are enough and 149 are
        // not.
        return _wallet.GetCurrency(GameConstants.CurrencyIds.Hard) - _shop.BuildItemPresentation(stack).ExchangeCost!.Amount >= GemReserve
            && _shop.TryClaimByExchange(stack, allowDuringAdsMode: false).Succeeded;
    }

    /// <summary>A ticket counts as an ad that was watched.</summary>
    private bool PayAdTicket(Func<bool> act)
    {
        // The ticket is checked before the act and spent only after it succeeds, so a refused
        // offer costs nothing.
        if (_wallet.GetCurrency(GameConstants.CurrencyIds.AdSkipTicket) == 0 || !act()) return false;
        _wallet.TrySpendCurrency(GameConstants.CurrencyIds.AdSkipTicket, 1, place: null);
        player.Game.Resolve<BattlePassXpAwardService>().Award(BattlePassXpSource.RewardedAdViewed);
        _quests.ReportProgress(QuestEventType.RewardedAdViewed, 1, "");
        return true;
    }
}
