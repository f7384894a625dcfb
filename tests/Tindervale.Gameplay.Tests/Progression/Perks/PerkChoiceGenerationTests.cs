/*
 * Checks which perk cards are offered and when no choice can be made. TestPerks.Offer draws three
 * different perks from the table for the current run and leaves them as the pending choice. While
 * a choice is pending no other can be drawn, so loops over seeds clear it after each draw. Several
 * tests use a table with exactly three candidates: the offer then exists only if the perk in
 * question qualifies, which makes a null result a sure sign that it was left out.
 */
using Tindervale.Gameplay.Progression.Mastery;
using Tindervale.Gameplay.Progression.Perks;
using Tindervale.Gameplay.Tests.Combat;
using Tindervale.Gameplay.Tests.Progression.Mastery;
using Xunit;

namespace Tindervale.Gameplay.Tests.Progression.Perks;

public sealed class PerkChoiceGenerationTests
{
    [Fact]
    public void Cards_are_three_different_perks_and_say_what_they_do()
    {
        var perks = new TestPerks(
            TestPerks.Perk("a", PerkCategory.Weapon, PerkCombatKinds.WeaponSpecificDamageIncrease, weapons: ["chemist", "Nobody"]),
            TestPerks.Perk("b"), TestPerks.Perk("c"));
        perks.Table.perks[0].presentation = new PerkPresentationData
        {
            titleKey = "+{incrementValue}% {weaponId} {rarity}", descriptionKey = "PERK", badgeLabel = "new",
        };
        perks.Table.commonRarityPresentation = new PerkRarityPresentationData { styleId = "grey" };
        perks.Place(TestWeapons.Place("Marine"), TestWeapons.Place("Chemist", 1), TestWeapons.Place("Chemist", 2, id: "other"));
        perks.Own("a", 0.95f, category: PerkCategory.Weapon, weaponId: "Chemist", key: "Chemist:WeaponSpecificDamageIncrease");
        var cards = perks.Offer();
        Assert.Equal(["a", "b", "c"], cards!.Select(card => card.perkTypeId).Order());

        var card = cards!.Single(card => card.perkTypeId == "a");
        // The title shows the full increment of 10% although only 0.05 is left below the cap. The
        // rarity label is empty because the presentation for common perks sets a style but no
        // label.
        Assert.Equal(
            ("+10% Chemist Common", "PERK", "new", "", "grey"),
            (card.title, card.description, card.badgeLabel, card.rarityLabel, card.rarityStyleId));
        // 0.95 + 0.1 would be 1.05, so the result is held at the cap of 1.
        Assert.Equal((0.95f, 1f, true, false), (card.currentValue, card.resultValueAfterPick, card.isUpgrade, card.isNewPerk));
        // Without a title of its own a card shows the perk id.
        Assert.Equal("b", cards!.Single(card => card.perkTypeId == "b").title);

        var choice = perks.Run.Perks.PendingChoice!;
        // The pool counts different weapons, so the two Chemists and the Marine make 2.
        Assert.Equal(
            (1, 2, "backpack.placements"),
            (choice.persistentEntryCountAtGeneration, choice.weaponPoolCountAtGeneration, choice.weaponPoolSource));
        // The recorder starts after the first offer, so the refusal of the second is the one text
        // it holds.
        using var log = new LogRecorder();
        Assert.Null(perks.Offer());
        Assert.Same(choice, perks.Run.Perks.PendingChoice);
        Assert.StartsWith("PerkChoiceGenerationService refused", log.Texts.Single());
    }

    [Theory]
    [InlineData(8)]
    [InlineData(9)]
    public void No_card_would_fill_a_slot_that_is_not_there(int owned)
    {
        var perks = new TestPerks(TestPerks.Globals(30));
        for (var i = 1; i <= owned; i++) perks.Own($"global_{i}");
        for (var seed = 1; seed <= 50; seed++)
        {
            // There are nine slots: with 8 owned at most one card may be new, and with 9 none, so
            // that no card needs a slot that does not exist.
            Assert.True(perks.Offer(seed)!.Count(card => card.isNewPerk) <= 9 - owned);
            perks.Run.Perks.ClearPendingChoice();
        }
    }

    [Fact]
    public void Too_few_perks_give_no_choice()
    {
        var perks = new TestPerks(TestPerks.Globals(3));
        // At value 1 this perk is at its cap and cannot rise further, which leaves two candidates
        // for three cards.
        perks.Own("global_2", 1f);
        using var log = new LogRecorder();
        Assert.Null(perks.Offer());
        Assert.False(perks.Run.Perks.HasPendingChoice);
        // The missing weapons alone do not end the draw, since global perks need none; it stops at
        // the second message.
        Assert.Equal(
            [
                "PerkChoiceGenerationService could not resolve weapon perk source from current backpack placements.",
                "PerkChoiceGenerationService could not create perk choice. Unique valid perkTypeIds count is 2, "
                + "required count is 3, ownedPersistentEntryCount=1.",
            ],
            log.Texts);
    }

    [Fact]
    public void The_last_fitting_perks_are_kept_for_the_cards_to_come()
    {
        // Two new perks for one slot: whoever takes it first leaves the other out, so the owned ones must fill the rest.
        var perks = new TestPerks(TestPerks.Globals(10));
        // The first two can still rise and the other six are full. With global_9 and global_10
        // that makes four candidates, but only two rising perks and one new perk fit together.
        for (var i = 1; i <= 8; i++) perks.Own($"global_{i}", i <= 2 ? 0.1f : 1f);
        for (var seed = 1; seed <= 20; seed++)
        {
            Assert.Equal(1, perks.Offer(seed)!.Count(card => card.isNewPerk));
            perks.Run.Perks.ClearPendingChoice();
        }
    }

    [Theory]
    [InlineData("Marine", false, true)]
    [InlineData("Chemist", false, false)]
    [InlineData("Chemist", true, true)]
    public void Mastery_opens_the_chemists_bounce(string weapon, bool isUnlocked, bool isOffered)
    {
        var perks = new TestPerks(
            [.. TestPerks.Globals(2), TestPerks.Perk("bounce", PerkCategory.Weapon, PerkCombatKinds.WeaponSpecificProjectileBounceChance)]);
        // Marine gets the bounce perk without any mastery. For Chemist it is held back until a
        // PerkUnlock row with the key "BounceChance" is active.
        perks.Place(TestWeapons.Place(weapon));
        if (isUnlocked)
        {
            var row = new WeaponMasteryEffectRow
            {
                weaponId = "Chemist", effectType = WeaponMasteryEffectType.PerkUnlock, presentationKey = "BounceChance",
            };
            perks.Mastery = new TestMastery("Chemist", row).Context;
        }

        Assert.Equal(isOffered, perks.Offer() is not null);
    }

    [Theory]
    [InlineData("Marine", 3, true)]
    [InlineData("Marine", 4, false)]
    [InlineData("DamageFlag", 1, false)]
    public void A_rise_is_offered_only_when_somebody_can_rise(string weapon, int tier, bool isOffered)
    {
        var perks = new TestPerks(
            [
                .. TestPerks.Globals(2),
                TestPerks.Perk("rise", PerkCategory.UtilityOneShot, PerkCombatKinds.RandomFighterItemsGainOneMergeLevel),
            ]);
        perks.Place(TestWeapons.Place(weapon, tier: tier));
        // Tier 4 is the top, so a Marine there cannot rise, and DamageFlag does not count as a
        // fighter at any tier shown here.
        Assert.Equal(isOffered, perks.Offer() is not null);
    }

    [Fact]
    public void Weights_decide_what_comes_up()
    {
        var perks = new TestPerks(
            [.. TestPerks.Globals(3), TestPerks.Perk("never", weight: 0), TestPerks.Perk("gold", PerkCategory.UtilityOneShot)]);
        // The perk "gold" has a weight of its own, but a category weight of 0 shuts out the whole
        // category.
        perks.Table.utilityOneShotCategoryWeight = 0;
        for (var seed = 1; seed <= 20; seed++)
        {
            // The ids are sorted because the seed may change the order in which the three are
            // drawn.
            Assert.Equal(["global_1", "global_2", "global_3"], perks.Offer(seed)!.Select(card => card.perkTypeId).Order());
            perks.Run.Perks.ClearPendingChoice();
        }
    }

    [Fact]
    public void One_seed_gives_one_choice()
    {
        var (first, second) = (new TestPerks(TestPerks.Globals(30)).Offer(7)!, new TestPerks(TestPerks.Globals(30)).Offer(7)!);
        Assert.Equal(first.Select(card => card.perkTypeId), second.Select(card => card.perkTypeId));
        // Entry ids are new for each choice even with the same seed, so draws can only be compared
        // by perk id.
        Assert.NotEqual(first[0].entryId, second[0].entryId);
    }
}
