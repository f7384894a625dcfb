/*
 * Checks what owned perks do once they are in a run: the combat sums they feed, the window that
 * lists them, the hit effect they switch on and the saved number of ad uses. TestPerks holds the
 * perk table and the run state, and its Own method puts an entry straight into the run without
 * going through a card choice. The resolvers then combine both, taking the kind of a perk from the
 * table and its value from the owned entry.
 */
using Tindervale.Gameplay.Progression.Perks;
using Tindervale.Gameplay.Save.Player;
using Xunit;

namespace Tindervale.Gameplay.Tests.Progression.Perks;

public sealed class OwnedPerksTests
{
    [Fact]
    public void Perks_feed_the_sums_of_the_run_or_of_their_weapon()
    {
        var perks = new TestPerks();
        Own(PerkCombatKinds.GlobalWeaponDamagePercentIncrease, 0.05f);
        Own(PerkCombatKinds.GlobalWeaponDamagePercentIncrease, 0.1f);
        Own(PerkCombatKinds.GlobalPoisonDamageIncrease, 1.5f);
        Own(PerkCombatKinds.GlobalPoisonDamageIncrease, 2.5f);
        Own(PerkCombatKinds.GlobalAttackIntervalPercentReduction, 0.05f);
        // This kind counts for the whole run even when the entry belongs to a weapon, so the 5
        // charges turn up in the run sums below. The crit chance on the next line does not, and
        // stays 0 there.
        Own(PerkCombatKinds.GlobalAdditionalSlowCapCharges, 5f, "Chemist");
        Own(PerkCombatKinds.GlobalCritChanceIncrease, 0.5f, "Chemist");
        Own(PerkCombatKinds.WeaponSpecificDamageIncrease, 0.25f, "Chemist");
        Own(PerkCombatKinds.WeaponSpecificSpawnedWorldEffectLifetimeIncrease, 2f, "Chemist");
        Own(PerkCombatKinds.WeaponSpecificAttackIntervalReduction, 0.125f, "Chemist");
        Own(PerkCombatKinds.WeaponSpecificProjectileBounceChance, 0.3f, "Chemist");
        Own(PerkCombatKinds.WeaponSpecificExplosionOnKillDamage, 20.5f, "Marine");

        var run = GlobalPerkCombatStatsResolver.Resolve(perks.Run, perks.Table);
        Assert.Equal(0.15f, run.weaponDamagePercentBonus, 0.0001f);
        // Poison adds up before it becomes a whole number: 1.5 + 2.5 = 4, where cutting each value
        // first would give 3.
        Assert.Equal((4, 5, 0f), (run.poisonDamageBonus, run.additionalSlowCapCharges, run.critChanceBonus));
        var weapon = WeaponPerkCombatStatsResolver.Resolve(perks.Run, perks.Table, "chemist");
        // The longest lifetime of 8 is the cap of the perk definition in the table, not the 100
        // passed along with the owned entry.
        Assert.Equal(
            (0.25f, 2f, 8f),
            (weapon.damagePercentBonus, weapon.spawnedWorldEffectLifetimeBonus, weapon.spawnedWorldEffectMaxLifetime));
        Assert.Equal(0.3f, WeaponPerkProcStatsResolver.Resolve(perks.Run, perks.Table, "chemist").projectileBounceChance);
        // The damage of 20.5 comes out as 20, and only for Marine, the weapon that owns the perk.
        Assert.Equal(20, WeaponPerkProcStatsResolver.Resolve(perks.Run, perks.Table, "Marine").explosionOnKillDamage);

        Assert.Equal(
            "GlobalAttackIntervalPercentReduction=0.05",
            GlobalPerkCombatStatsResolver.ResolveAttackIntervalDebugSources(perks.Run, perks.Table));
        Assert.Equal(
            "WeaponSpecificAttackIntervalReduction=0.125",
            WeaponPerkCombatStatsResolver.ResolveAttackIntervalDebugSources(perks.Run, perks.Table, "chemist"));
        // Null rather than an empty text when no perk contributes to this sum.
        Assert.Null(WeaponPerkCombatStatsResolver.ResolveOpenedBlockedCellAttackIntervalDebugSources(perks.Run, perks.Table, "chemist"));

        void Own(string kind, float value, string weaponId = "")
        {
            // The table grows by one perk per call, so its length gives a new id each time; it has
            // to be read before the perk is added.
            var id = $"perk_{perks.Table.perks.Length}";
            var category = weaponId.Length > 0 ? PerkCategory.Weapon : PerkCategory.Global;
            perks.Table.perks = [.. perks.Table.perks, TestPerks.Perk(id, category, kind, cap: 8f)];
            perks.Own(id, value, 100f, category, weaponId);
        }
    }

    [Fact]
    public void The_window_has_nine_slots_and_one_raise_a_level()
    {
        var perks = new TestPerks(TestPerks.Globals(3));
        Assert.Equal((0, 9, false), Show(1));
        perks.Own("global_1").acquisitionOrder = 7;
        perks.Own("global_2", 1f).acquisitionOrder = 2;
        perks.Own("gone").acquisitionOrder = 2;
        var model = OwnedPerksScreenDataBuilder.Build(perks.Run.Perks, perks.Table, 0, false, 12);
        // Cards follow acquisitionOrder, so global_1 with 7 comes last although it was added
        // first.
        Assert.Equal(["global_2", "gone", "global_1"], model.cards[..3].Select(card => card.perkTypeId));
        // A perk missing from the table is still listed, with its id as the title.
        Assert.Equal(["", "gone"], model.cards[..2].Select(card => card.title));
        // A requested count of 0 is raised to 1. Passing false keeps the button visible but blocks
        // it.
        Assert.Equal((1, true, false), (model.upgradeCountPerPress, model.showUpgradeButton, model.isUpgradeButtonInteractable));

        // The use is remembered for level 12 only, so level 13 opens the button again until a
        // batch is queued.
        perks.Run.Perks.MarkOwnedPerksUpgradeUsedForLevel(12);
        Assert.Equal((3, 6, false), Show(12));
        Assert.Equal((3, 6, true), Show(13));
        perks.Run.Perks.QueueOwnedPerksUpgradeBatch();
        Assert.Equal((3, 6, false), Show(13));

        (int Occupied, int Empty, bool HasButton) Show(int level)
        {
            var shown = OwnedPerksScreenDataBuilder.Build(perks.Run.Perks, perks.Table, 3, true, level);
            return (shown.occupiedCount, shown.cards.Count(card => card.isEmptySlot), shown.isUpgradeButtonInteractable);
        }
    }

    [Theory]
    [InlineData("Marine", 0.1f, true)]
    [InlineData("marine", 0.1f, true)]
    [InlineData("Marine", 0f, false)]
    [InlineData("Chemist", 0.1f, false)]
    [InlineData("", 0.1f, false)]
    public void Hits_show_that_a_perk_has_improved_their_weapon(string weaponId, float value, bool isShown)
    {
        // Only "sharp" gets the hit effect flag. Chemist owns "dull", which has a value but no
        // flag, so its hits show nothing.
        var perks = new TestPerks(TestPerks.Perk("sharp", PerkCategory.Weapon), TestPerks.Perk("dull", PerkCategory.Weapon));
        perks.Table.perks[0].usePerkHitFx = true;
        perks.Own("dull", category: PerkCategory.Weapon, weaponId: "Chemist");
        perks.Own("sharp", value, category: PerkCategory.Weapon, weaponId: "Marine");
        Assert.Equal(isShown, WeaponPerkHitFxResolver.Resolve(perks.Run, perks.Table, weaponId));
    }

    [Fact]
    public void Ad_uses_are_saved_with_every_change()
    {
        var saves = 0;
        var storage = new PerkChoiceAdsUsesPlayerPrefsStorage(new ProjectSaveState(), () => saves++);
        // Nothing is stored yet, so the defaults come back, with -1 raised to 0, and loading does
        // not save.
        Assert.Equal((3, 0), (storage.LoadRerollRemainingUsesOrDefault(3), storage.LoadClaimAllRemainingUsesOrDefault(-1)));
        storage.ResetAll(PerkChoiceAdsUsageRules.MaxUsesPerLevel);
        storage.SaveRerollRemainingUses(-2);
        // The negative count was stored as 0, and a stored 0 wins over the default of 9. The three
        // saves are two for the reset, one per counter, and one for the reroll.
        Assert.Equal((0, 3, 3), (storage.LoadRerollRemainingUsesOrDefault(9), storage.LoadClaimAllRemainingUsesOrDefault(9), saves));
    }
}
