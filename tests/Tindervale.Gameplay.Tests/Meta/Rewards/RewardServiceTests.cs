/*
 * Checks RewardService against a whole TestPlayer: granting with fallbacks and warnings, turning
 * tokens into real currencies or cards, and paying prices. The tests call the service and then
 * read the wallet, the collections, the save and the recorded changes and transactions, since a
 * list has to count as one change. The last test covers PendingMenuRewardFlightService, which
 * holds rewards until the service grants them. Random draws are fixed through the static
 * EngineRandom, so the order of the weapons below decides some of the expected ids.
 */
using Tindervale.Engine.Core;
using Tindervale.Gameplay.Core.Weapons;
using Tindervale.Gameplay.Meta.Rewards;
using Tindervale.Gameplay.Save.Player;
using Xunit;
using static Tindervale.Gameplay.Tests.Meta.Rewards.TestPlayer;

namespace Tindervale.Gameplay.Tests.Meta.Rewards;

public sealed class RewardServiceTests : IDisposable
{
    /// <summary>
    /// Two weapons deal frost, but Coil is hidden and comes last. A draw of 0.99 would land on it
    /// if hidden weapons were not left out of the choice.
    /// </summary>
    private readonly TestPlayer _player = new(
        Weapon("Sniper"), Weapon("Iceman", WeaponDamageType.Frost), Weapon("Coil", WeaponDamageType.Frost, isHidden: true));

    /// <summary>
    /// EngineRandom is static and some tests replace its draw with a fixed one, so it is seeded
    /// again before another test can use it.
    /// </summary>
    public void Dispose()
    {
        EngineRandom.Seed(1);
        _player.Dispose();
    }

    /// <summary>
    /// Seven rewards of different kinds make one change set, and only the currency makes a
    /// transaction, whose place is the name of the source. Activity points and meta counters are
    /// kept under the context id, here "hell", together with their own id.
    /// </summary>
    [Fact]
    public void Every_kind_is_granted_and_the_list_is_announced_once()
    {
        var result = _player.Rewards.Apply(
            [
                Coins("soft", 10), new(RewardKind.WeaponCard, "Sniper", 2), new(RewardKind.WeaponXp, "Sniper", 3),
                new(RewardKind.WeaponUnlock, "Sniper", 1), new(RewardKind.Premium, "premium", 1),
                new(RewardKind.ActivityPoints, "keys", 4, "hell"), new(RewardKind.MetaCounter, "runs", 5, "hell"),
            ],
            RewardSource.Quest);

        Assert.True(result.Succeeded);
        Assert.Equal(7, result.AppliedRewards.Count);
        Assert.Single(_player.Changes);
        Assert.Equal([("soft", 10, "Quest")], _player.Transactions);
        Assert.Equal((2, 3), (_player.Collections.GetWeaponCardCount("Sniper"), _player.Collections.GetWeaponState("Sniper")!.Xp));
        Assert.Equal(["Sniper"], _player.Project.NewWeaponShopWeaponIds);
        // Asking at the latest possible date shows that this premium has no end.
        Assert.True(_player.Save.AccountState.IsPremiumActive(DateTime.MaxValue));
        Assert.Equal((4, 5), (_player.Save.ActivityProgress.GetActivityPoints("hell", "keys"), _player.Save.ActivityProgress.GetMetaCounter("hell", "runs")));
    }

    [Fact]
    public void A_bad_reward_takes_nothing_from_the_others()
    {
        // A meta counter needs a context id. Without one it cannot be applied, so the fallback of
        // 7 hard is paid in its place.
        var noContext = new Reward(RewardKind.MetaCounter, "runs", 1, fallback: new RewardFallbackConfig(RewardKind.Currency, "hard", 7));
        // Neither part can be granted: the kind is undefined and the fallback has an amount of 0.
        var badFallback = new Reward((RewardKind)99, "x", 1, fallback: new RewardFallbackConfig(RewardKind.Currency, "hard", 0));

        var result = _player.Rewards.Apply([Coins("soft", 0), null, noContext, badFallback, Coins("soft", 5)], RewardSource.Event);

        // Succeeded turns false as soon as one reward is lost, although the others are still paid.
        // AppliedRewards lists what was really given, so it shows the fallback and not the counter
        // it replaced.
        Assert.False(result.Succeeded);
        Assert.Equal([("hard", 7), ("soft", 5)], result.AppliedRewards.Select(reward => (reward.Id, reward.Amount)));
        Assert.Equal(
            [
                "RewardService.Apply could not apply reward and no fallback exists. source=Event, kind=Currency, id=soft, contextId=.",
                "RewardService.Apply skipped null reward. source=Event.",
                "RewardService.Apply used fallback reward. source=Event, originalKind=MetaCounter, originalId=runs, fallbackKind=Currency, fallbackId=hard.",
                "RewardService.Apply could not apply reward or fallback. source=Event, kind=99, id=x.",
            ],
            result.Warnings);
    }

    [Theory]
    [InlineData(0.0, "squad_token_physical")]
    [InlineData(0.99, "squad_token_electric")]
    public void Any_squad_token_becomes_one_of_them(double draw, string expected)
    {
        // The draw picks a place in the list of squad tokens: 0.0 takes the first and 0.99 the
        // last, so a change in the order of that list changes the expected ids.
        EngineRandom.Replace(() => draw);
        var granted = Assert.Single(_player.Rewards.ApplyDungeonQuickAttackResult([Coins("SQUAD_TOKEN.any", 5)], "hell").AppliedRewards);

        Assert.Equal((expected, 5), (granted.Id, _player.Has(expected)));
        Assert.Equal("dungeon_hell_auto_complete", Assert.Single(_player.Transactions).Place);
    }

    /// <summary>
    /// "any" draws among the unlocked weapons if there are some, or else among all that are not
    /// hidden. "frost" narrows the choice by damage type; as Sniper is not a frost weapon, the draw
    /// goes back to the locked ones and finds Iceman. Other texts are taken as a weapon id, matched
    /// without regard to case or outer spaces, and an unknown id is kept as it stands.
    /// </summary>
    [Theory]
    [InlineData("any", "", "Iceman")]
    [InlineData("any", "Sniper", "Sniper")]
    [InlineData("frost", "Sniper", "Iceman")]
    [InlineData(" SNIPER ", "", "Sniper")]
    [InlineData("Unknown", "", "Unknown")]
    public void A_weapon_token_becomes_cards_of_a_weapon(string token, string unlocked, string expected)
    {
        _player.Collections.UnlockWeapon(unlocked);
        EngineRandom.Replace(() => 0.99);
        var granted = Assert.Single(_player.Rewards.Apply([new(RewardKind.WeaponToken, token, 3)], RewardSource.Shop).AppliedRewards);

        Assert.Equal((RewardKind.WeaponCard, expected), (granted.Kind, granted.Id));
        Assert.Equal(3, _player.Collections.GetWeaponCardCount(expected));
    }

    [Fact]
    public void A_token_without_any_weapon_cannot_be_granted()
    {
        // This player has no weapons to draw from, so "any" has no result, while a token that
        // names its weapon needs no draw. A null entry makes a list impossible to grant, but a
        // null list holds nothing that could fail.
        using var player = new TestPlayer();
        Assert.False(player.Rewards.CanApply([new(RewardKind.WeaponToken, "any", 1)]));
        Assert.True(player.Rewards.CanApply([new(RewardKind.WeaponToken, "Sniper", 1)]));
        Assert.False(player.Rewards.CanApply([null]));
        Assert.True(player.Rewards.CanApply(null));
    }

    [Fact]
    public void A_price_is_paid_whole_or_not_at_all()
    {
        _player.Give("soft", 10);
        _player.Collections.AddWeaponCards("Sniper", 1);
        var card = new Reward(RewardKind.WeaponCard, "sniper", 1);

        // The 10 soft would be enough, yet they must stay in the wallet because the hard part
        // cannot be paid. Costs are checked as a whole before anything is taken.
        Assert.Equal("Not enough currency 'hard'.", _player.Rewards.Spend([Coins("soft", 10), Coins("hard", 5)], RewardSource.Shop).FailureReason);
        // Equal costs have to be added up before the check: each 6 alone fits into 10, but
        // together they make 12. The two cards on the next line work the same way against a single
        // owned card.
        Assert.Equal("Not enough currency 'soft'.", _player.Rewards.Spend([Coins("soft", 6), Coins("soft", 6)], RewardSource.Shop).FailureReason);
        Assert.Equal("Not enough weapon cards 'sniper'.", _player.Rewards.Spend([card, card], RewardSource.Shop).FailureReason);
        Assert.Equal((10, 1), (_player.Has("soft"), _player.Collections.GetWeaponCardCount("Sniper")));

        // Giving the coins and the card came before the payment, so the list is emptied to count
        // only what the payment announces.
        _player.Changes.Clear();
        Assert.True(_player.Rewards.Spend([Coins("soft", 6), card, Coins("soft", 4)], RewardSource.Shop).Succeeded);
        Assert.Equal((0, 0), (_player.Has("soft"), _player.Collections.GetWeaponCardCount("Sniper")));
        Assert.Single(_player.Changes);
    }

    [Theory]
    [InlineData(RewardKind.Currency, "soft", 0, "Cost amount must be greater than zero.")]
    [InlineData(RewardKind.Currency, " ", 1, "Cost id is empty.")]
    [InlineData(RewardKind.WeaponXp, "Sniper", 1, "Spend is not supported for reward kind 'WeaponXp'.")]
    public void Not_everything_is_a_price(RewardKind kind, string id, int amount, string reason) =>
        Assert.Equal(reason, _player.Rewards.CanSpend([new Reward(kind, id, amount)]).FailureReason);

    /// <summary>
    /// Costs outside of battles pass through the price resolver first. One that comes out at 0 is
    /// skipped and not refused, which is why -3 succeeds here while a plain Spend demands an amount
    /// above zero. IsFree affects only this path: the plain CanSpend still fails.
    /// </summary>
    [Fact]
    public void Prices_outside_of_battles_can_be_free()
    {
        var price = Coins("soft", 10);
        Assert.False(_player.Rewards.SpendNonBattleCosts([price], RewardSource.Shop).Succeeded);
        Assert.True(_player.Rewards.SpendNonBattleCosts([Coins("soft", -3)], RewardSource.Shop).Succeeded);
        _player.IsFree = true;
        Assert.True(_player.Rewards.CanSpendNonBattleCosts([price]).CanSpend);
        Assert.True(_player.Rewards.SpendNonBattleCosts([price], RewardSource.Shop).Succeeded);
        Assert.False(_player.Rewards.CanSpend([price]).CanSpend);
        // Resolving has to return a new cost and leave the given one at 10, because prices come
        // from shared configuration.
        Assert.Equal((0, 10), (_player.Rewards.ResolveNonBattleCost(price)!.Amount, price.Amount));
    }

    [Fact]
    public void Rewards_wait_for_the_menu_and_are_not_lost_on_the_way()
    {
        var pending = new PendingMenuRewardFlightService(new ProjectSaveState());
        var reward = Coins("soft", 10);
        pending.SetPendingRewards([reward, null]);
        // The service must hold its own copy, so this change may not reach it: 10 comes out below,
        // not 99.
        reward.ChangeAmount(99);
        Assert.True(pending.TryConsume(out var rewards));
        Assert.Equal(10, Assert.Single(rewards).Amount);
        Assert.False(pending.TryConsume(out _));

        pending.SetPendingRewards([reward]);
        // A second list is added to the waiting one and does not replace it. The reward now stands
        // at 99, so 99 + 1 makes the 100 expected below.
        pending.SetPendingRewards([Coins("soft", 1)]);
        pending.GrantPending(_player.Rewards);
        // The first call empties the list, so the second must pay nothing.
        pending.GrantPending(_player.Rewards);
        Assert.Equal((100, "LevelResult"), (_player.Has("soft"), _player.Transactions[^1].Place));

        pending.MarkPostBattleReturn();
        Assert.True(pending.TryConsumePostBattleReturn());
        Assert.False(pending.TryConsumePostBattleReturn());
    }
}
