/*
 * Checks what happens when a pending card is taken, when all are claimed at once and when owned
 * perks are raised without cards. Each test first draws a choice with TestPerks.Offer or places
 * entries with Own, then calls the resolution service on the same run and table. Success and
 * invalidation both end the pending choice, while a plain failure leaves it open for the other
 * cards. Most applied changes show up in the owned entries and in ResolutionHistory, but one-shot
 * perks act at once and take no slot.
 */
using Tindervale.Gameplay.Progression.Perks;
using Tindervale.Gameplay.Tests.Combat;
using Xunit;

namespace Tindervale.Gameplay.Tests.Progression.Perks;

public sealed class PerkChoiceResolutionTests
{
    [Fact]
    public void Taking_a_card_owns_the_perk_and_taking_it_again_raises_it()
    {
        var perks = new TestPerks(TestPerks.Perk("a", common: 0.6f), TestPerks.Perk("b"), TestPerks.Perk("c"));
        Assert.True(Take(perks, "a").IsApplied);
        Assert.True(Take(perks, "a").IsApplied);
        Assert.True(perks.Run.Perks.TryGetPersistentEntry("a", out var entry));
        // 0.6 + 0.6 = 1.2 is held at the cap of 1. The second pick raises selectionCount but keeps
        // the acquisitionOrder of the first.
        Assert.Equal(
            (1f, 1f, true, 2, 1),
            (entry.currentValue, entry.capValue, entry.isCapped, entry.selectionCount, entry.acquisitionOrder));
        Assert.Equal(
            [
                (PerkChoiceResolutionKind.PersistentNew, 0f, 0.6f, true, false),
                (PerkChoiceResolutionKind.PersistentUpgrade, 0.6f, 1f, false, true),
            ],
            perks.Run.Perks.ResolutionHistory.Select(r => (r.resolutionKind, r.previousValue, r.newValue, r.wasNewSlot, r.becameCapped)));
        Assert.False(perks.Run.Perks.HasPendingChoice);
    }

    [Fact]
    public void A_card_for_a_weapon_that_is_gone_throws_the_choice_away()
    {
        var perks = new TestPerks(
            [.. TestPerks.Globals(2), TestPerks.Perk("a", PerkCategory.Weapon, PerkCombatKinds.WeaponSpecificDamageIncrease)]);
        perks.Place(TestWeapons.Place("Marine"));
        var card = perks.Offer()!.Single(card => card.perkTypeId == "a");
        // The card was made for Marine, so removing that weapon after the offer makes the card
        // stale.
        perks.Place(TestWeapons.Place("Chemist"));
        Assert.False(perks.Resolution.TryResolveChoice(perks.Run, perks.Table, card.entryId, out var result));
        Assert.Equal(PerkChoiceResolutionStatus.Invalidated, result.status);
        Assert.Equal(
            "Weapon perk choice became stale because its weaponId is no longer present on the field. perkTypeId=a, "
            + "persistentKey=Marine:WeaponSpecificDamageIncrease, weaponId=Marine, "
            + "weaponPoolSource=backpack.placements, generatedWeaponPoolCount=1.",
            result.reason);
        // The invalidated choice is recorded in the history as well, with the same reason that the
        // caller gets.
        Assert.Equal(result.reason, Assert.Single(perks.Run.Perks.ResolutionHistory).reason);
        Assert.False(perks.Run.Perks.HasPendingChoice);
        Assert.Equal(0, perks.Run.Perks.OwnedPersistentCount);

        // The choice is gone by now, so the same card id fails for a different reason.
        Assert.False(perks.Resolution.TryResolveChoice(perks.Run, perks.Table, card.entryId, out result));
        Assert.Equal((PerkChoiceResolutionStatus.Failed, "No active pending perk choice."), (result.status, result.reason));
    }

    [Fact]
    public void Claiming_all_keeps_what_was_taken_before_the_slots_ran_out()
    {
        var perks = new TestPerks(TestPerks.Globals(12));
        perks.Offer();
        // The slots are filled after the offer on purpose: drawn with eight owned perks, the
        // choice would have held at most one new card.
        for (var i = 0; i < 8; i++) perks.Own($"other_{i}");
        Assert.True(perks.Resolution.TryResolveAllChoices(perks.Run, perks.Table, out var applied));
        // One slot is left, so the first card is applied and the other two are dropped. The call
        // still succeeds and closes the choice.
        Assert.Equal((1, 9, false), (applied, perks.Run.Perks.OwnedPersistentCount, perks.Run.Perks.HasPendingChoice));

        perks = new TestPerks(TestPerks.Globals(3));
        perks.Offer();
        Assert.True(perks.Resolution.TryResolveAllChoices(perks.Run, perks.Table, out applied));
        Assert.Equal((3, 3, false), (applied, perks.Run.Perks.OwnedPersistentCount, perks.Run.Perks.HasPendingChoice));
    }

    [Theory]
    [InlineData(25f, false, "One-shot granted gold once. amount=25.", 25)]
    [InlineData(25f, true, "One-shot started gold reward flight. amount=25.", 0)]
    [InlineData(0.4f, true, "One-shot granted gold once. amount=0.", 0)]
    public void Gold_flies_or_comes_at_once(float increment, bool canFly, string reason, int granted)
    {
        var perks = new TestPerks(
            [.. TestPerks.Globals(2), TestPerks.Perk("gold", PerkCategory.UtilityOneShot, PerkCombatKinds.GrantGoldOnce, increment)]);
        // A starter that returns true takes over the payout, so the reward does not reach the
        // currency during this call.
        if (canFly) perks.Resolution.SetGrantGoldRewardFlightStarter(_ => true);
        var before = perks.Economy.CurrentCurrency;
        // Take runs here, between the two readings of the currency. The 0.4 becomes an amount of
        // 0, for which no flight is started even though a starter is set.
        Assert.Equal((true, reason), (Take(perks, "gold") is var (isApplied, result) && isApplied, result.reason));
        Assert.Equal(granted, perks.Economy.CurrentCurrency - before);
        Assert.Equal(0, perks.Run.Perks.OwnedPersistentCount);
    }

    [Fact]
    public void A_rise_that_has_become_impossible_leaves_the_other_cards()
    {
        var perks = new TestPerks(
            [
                .. TestPerks.Globals(2),
                TestPerks.Perk("rise", PerkCategory.UtilityOneShot, PerkCombatKinds.RandomFighterItemsGainOneMergeLevel, 3f),
            ]);
        perks.Place(TestWeapons.Place("Marine", tier: 3), TestWeapons.Place("Chemist", 1, tier: 4), TestWeapons.Place("DamageFlag", 2));
        // Of the three weapons only Marine at tier 3 can rise, so one of the three requested rises
        // is scheduled.
        Assert.Equal("One-shot scheduled random fighter level ups. requestedCount=3, scheduledCount=1.", Take(perks, "rise").Result.reason);

        var cards = perks.Offer()!;
        // With only a Chemist at tier 4 left, nobody can rise any more, although the card is still
        // in the choice.
        perks.Place(TestWeapons.Place("Chemist", tier: 4));
        var rise = cards.Single(card => card.perkTypeId == "rise").entryId;
        Assert.False(perks.Resolution.TryResolveChoice(perks.Run, perks.Table, rise, out var result));
        Assert.Equal(PerkChoiceResolutionStatus.Failed, result.status);
        // Unlike a card whose weapon is gone, this failure leaves the choice open.
        Assert.True(perks.Run.Perks.HasPendingChoice);
        Assert.True(perks.Resolution.TryResolveAllChoices(perks.Run, perks.Table, out var applied));
        // Claiming all skips the impossible card, applies the two global perks and closes the
        // choice.
        Assert.Equal((2, false), (applied, perks.Run.Perks.HasPendingChoice));
    }

    [Fact]
    public void Owned_perks_are_raised_until_they_are_full()
    {
        var perks = new TestPerks(TestPerks.Perk("a", common: 0.4f), TestPerks.Perk("b", PerkCategory.Weapon));
        var entry = perks.Own("a", 0f);
        perks.Own("b", category: PerkCategory.Weapon, weaponId: "Marine", key: "Marine:kind");
        perks.Own("gone");
        Assert.True(perks.Resolution.TryApplyOwnedRandomUpgradeBatch(perks.Run, perks.Table, 5, out var applied));
        // The entry goes 0, 0.4, 0.8, 1, which uses three of the five rises. The other two have
        // nowhere to go, since neither "b" nor the unknown "gone" takes one.
        Assert.Equal((3, 1f, true), (applied, entry.currentValue, entry.isCapped));
        Assert.False(perks.Resolution.TryApplyOwnedRandomUpgradeBatch(perks.Run, perks.Table, 5, out _));

        using var log = new LogRecorder();
        perks.Table.perks[0].presentation.titleKey = "{perkKind}{currentValue}>{resultValueAfterPick}";
        // The 2 is the position in the history to start from, so only the third record, from 0.8
        // to 1, is written.
        PerkResolutionDebugLogger.LogResolutionRecords("Owned perks upgraded", perks.Run.Perks, perks.Table, 2);
        Assert.Equal(["Owned perks upgraded: [0.8>1] [Common] [0.4] [1] [1]"], log.Texts);
    }

    [Fact]
    public void A_perk_without_a_limit_of_its_own_takes_that_of_the_table()
    {
        var perks = new TestPerks(TestPerks.Perk("a", cap: 2f));
        // The restored entry has neither value nor cap. The missing cap of 0 does not count as
        // full; the first rise fills it with the 2 from the table.
        perks.Run.Perks.RestoreFromSaveData(
            new PerkRunStateSaveData { persistentEntries = [new() { persistentKey = "a", perkTypeId = "a" }] });
        perks.Resolution.TryApplyOwnedRandomUpgradeBatch(perks.Run, perks.Table, 1, out _);
        Assert.True(perks.Run.Perks.TryGetPersistentEntry("a", out var entry));
        Assert.Equal((0.1f, 2f), (entry.currentValue, entry.capValue));
    }

    /// <summary>
    /// Callers need a table in which the perk is certain to be among the three cards, because
    /// Single throws if it is missing. The choice must not be left pending either, or the next
    /// Offer returns null.
    /// </summary>
    private static (bool IsApplied, PerkChoiceResolutionResultData Result) Take(TestPerks perks, string perkTypeId)
    {
        var card = perks.Offer()!.Single(card => card.perkTypeId == perkTypeId);
        // Tuple parts are evaluated from left to right, so result is set by the call before it is
        // read.
        return (perks.Resolution.TryResolveChoice(perks.Run, perks.Table, card.entryId, out var result), result);
    }
}
