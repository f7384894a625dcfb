/*
 * Checks that masteries and perks have an effect by setting up the same seeded run twice, without
 * and with the one in question, and comparing the results. Effects that show in battle go to
 * SeededFight.Differ; those that show between waves go to the private Differ, which compares a
 * value read from each prepared run. A mastery is taken away by replacing the rows of the game's
 * database, a perk by not granting it in InRun. Both runs use the same player, so they must follow
 * one another.
 */
using Tindervale.Gameplay.Progression.Mastery;
using Tindervale.Gameplay.Progression.Perks;
using Xunit;
using WeaponIds = Tindervale.Gameplay.Core.GameConstants.WeaponIds;

namespace Tindervale.Client.Tests.Balance;

/// <summary>Every mastery and every perk changes something for the player. Each test lists all that do not.</summary>
public sealed class WorthTests : IDisposable
{
    /// <summary>Opens the perks that wait for a mastery, and gives every fighter a chance of critical hits.</summary>
    private const int CardLevelForPerks = 7;

    /// <summary>For masteries that ask for certain company. All others get the Slingshot Kid.</summary>
    private static readonly Dictionary<string, string> s_neighbourByEffectId = new()
    {
        ["kid-05"] = WeaponIds.GreenSnake,
        ["kid-10"] = WeaponIds.GreenSnake,
        ["electrician-05"] = WeaponIds.Electrician,
        ["electrician-10"] = WeaponIds.Electrician,
        ["electrician-15"] = WeaponIds.Electrician,
        ["mr-blizzard-10"] = WeaponIds.Iceman,
        ["android-10"] = WeaponIds.Electrician,
        ["firefighter-15"] = WeaponIds.Chemist,

        // These need kills of their own, which a banner does not steal.
        ["marine-10"] = WeaponIds.DamageFlag,
        ["shotgun-15"] = WeaponIds.DamageFlag,
        ["mutant-15"] = WeaponIds.DamageFlag,
    };

    /// <summary>For perks of all fighters that need a status. All others are tried on the Slingshot Kid.</summary>
    private static readonly Dictionary<string, string> s_fighterByPerkKind = new()
    {
        [PerkCombatKinds.GlobalPoisonDamageIncrease] = WeaponIds.GreenSnake,
        [PerkCombatKinds.GlobalAdditionalSlowCapCharges] = WeaponIds.Iceman,
        [PerkCombatKinds.GlobalCorrosionArmorReductionPerCharge] = WeaponIds.Chemist,
    };

    private readonly SeededFight _fight = new();
    private readonly WeaponMasteryDatabaseSO _masteries;
    /// <summary>
    /// A copy of the rows as they were loaded. Every changed set is built from it, and Dispose puts
    /// it back.
    /// </summary>
    private readonly WeaponMasteryEffectRow[] _rows;
    private readonly PerkDatabaseData _perks;

    /// <summary>
    /// xUnit creates the class anew for each test, so each has its own game and its own store of
    /// fought frames.
    /// </summary>
    public WorthTests()
    {
        _masteries = _fight.Player.Host.WeaponMasteryDatabase!;
        _rows = [.. _masteries.Effects];
        _perks = _fight.Player.Game.Resolve<PerkDatabaseSO>().Database;
    }

    public void Dispose()
    {
        // The last BeforeRun leaves lowered thresholds, and perhaps a missing row, in the
        // database, so the rows are put back while the game still exists.
        _masteries.ReplaceEffects(_rows);
        _fight.Dispose();
    }

    /// <summary>Otherwise everything would seem to make a difference.</summary>
    [Fact]
    public void The_same_lineup_fights_the_same_fight()
    {
        var lineup = new Lineup(WeaponIds.Mutant, 20, WeaponIds.Molotov);
        // The lineup is really fought twice: SeededFight keeps the frames of its first argument
        // only and always fights the second.
        Assert.False(_fight.Differ(lineup, lineup));
        // Checks in one go that the values read between waves repeat as well; the tuple differs if
        // any part does.
        Assert.False(Differ(lineup, lineup, () => (KidsPrices(), OfferedPerks(), CoinsAndTiers())));
    }

    [Fact]
    public void Every_mastery_changes_the_fight_or_the_offers() =>
        AssertNone(_rows.Where(row => !MakesADifference(row)).Select(row => $"mastery.json, {row.weaponId} {row.effectId}"));

    /// <summary>
    /// Tries the first increment above zero in the order of PerkRarity: of 0, 4 and 9 it takes 4. A
    /// perk for certain fighters must show on each of them, the others on one fighter who can make
    /// use of it.
    /// </summary>
    [Fact]
    public void Every_perk_changes_the_fight_of_each_fighter_it_is_offered_for() => AssertNone(
        from perk in _perks.perks
        from weaponId in perk.category == PerkCategory.Weapon
            ? perk.allowedWeaponIds
            : [s_fighterByPerkKind.GetValueOrDefault(perk.perkKind, WeaponIds.TheBoy)]
        let smallest = Enum.GetValues<PerkRarity>().Select(perk.increments.GetIncrement).First(static increment => increment > 0f)
        where !MakesADifference(perk, weaponId, owned: 0f, smallest)
        select $"perks.json, {perk.perkTypeId} for {weaponId}");

    /// <summary>The perks made for one fighter add to numbers that have caps of their own.</summary>
    [Fact]
    public void No_other_cap_swallows_a_third_epic_pick() => AssertNone(
        from perk in _perks.perks
        where perk.allowedWeaponIds.Length == 1 && perk.capValue > 2 * perk.increments.epic
        where !MakesADifference(perk, perk.allowedWeaponIds[0], 2 * perk.increments.epic, perk.increments.epic)
        select $"perks.json, {perk.perkTypeId}");

    private static void AssertNone(IEnumerable<string> worthless)
    {
        // The queries are lazy, so all the fights happen here. Running them to the end before
        // asserting lets one failure name every effect that does nothing.
        var places = worthless.ToList();
        Assert.True(places.Count == 0, "No difference is made by\n" + string.Join('\n', places));
    }

    /// <summary>Whether a run reaches the real counts is checked by <see cref="CountingMasteryTests"/>.</summary>
    private static WeaponMasteryEffectRow FiringAtOnce(WeaponMasteryEffectRow row) =>
        row.effectType == WeaponMasteryEffectType.WalletThresholdAdjacentCritChance ? row : row with { threshold = Math.Min(row.threshold, 1) };

    private bool MakesADifference(WeaponMasteryEffectRow row)
    {
        // The fighter stands at the level that unlocks the row, and all rows have their thresholds
        // lowered, so a count of 50 becomes 1 while 0 stays 0. Short fights can then reach them.
        var with = new Lineup(
            row.weaponId!, row.unlockLevel, s_neighbourByEffectId.GetValueOrDefault(row.effectId!, WeaponIds.TheBoy),
            BeforeRun: () => _masteries.ReplaceEffects(_rows.Select(FiringAtOnce)));
        // The row is removed before thresholds are lowered, because a lowered row would no longer
        // equal the one to leave out. All other rows stay the same on both sides.
        var without = with with { BeforeRun = () => _masteries.ReplaceEffects(_rows.Except([row]).Select(FiringAtOnce)) };
        // Discounts, unlocked perks and experience for a perk leave no trace in the frames of a
        // fight, so each is read from the prepared run instead.
        return row.effectType switch
        {
            WeaponMasteryEffectType.HighestTierShopDiscount or WeaponMasteryEffectType.AdjacentShopDiscount => Differ(without, with, KidsPrices),
            WeaponMasteryEffectType.PerkUnlock => Differ(without, with, OfferedPerks),
            WeaponMasteryEffectType.PerkTakenXpBonus => Differ(without, with, () => ExperienceForAPerk(row.weaponId!)),
            _ => _fight.Differ(without, with),
        };
    }

    private bool MakesADifference(PerkDefinitionData perk, string weaponId, float owned, float increment)
    {
        // With nothing owned InRun stays null, so the lineups for one fighter are equal from perk
        // to perk, and SeededFight fights this side only once per bout. With an epic step of 10,
        // the test of caps compares 20 owned against 30.
        var without = new Lineup(weaponId, CardLevelForPerks, WeaponIds.TheBoy, InRun: owned > 0f ? () => Take(perk, weaponId, owned) : null);
        var with = without with { InRun = () => Take(perk, weaponId, owned + increment) };
        return perk.category switch
        {
            PerkCategory.UtilityPersistent => Differ(without, with, () => GlobalPerkCombatStatsResolver.Resolve(_fight.Player.Battle.RunState, _perks)),
            PerkCategory.UtilityOneShot => Differ(without, with, CoinsAndTiers),
            _ => _fight.Differ(without, with),
        };
    }

    /// <summary>For what shows between the waves.</summary>
    private bool Differ<T>(Lineup one, Lineup other, Func<T> look)
    {
        _fight.Prepare(one, tier: 2);
        // Must be read before the second Prepare, which restarts the run on the same player.
        var first = look();
        _fight.Prepare(other, tier: 2);
        // The type looked at must compare by value, as numbers, strings and tuples do, or two
        // equal runs would seem to differ.
        return !Equals(first, look());
    }

    /// <summary>
    /// Two items of tier 2 add up to 4; a perk that raises one of them makes it 5.
    /// </summary>
    private (int Coins, int Tiers) CoinsAndTiers() =>
        (_fight.Player.Battle.RunState.RunCurrency, _fight.Player.Backpack.ItemsData.Sum(item => item.tier));

    private string KidsPrices()
    {
        var debug = _fight.Player.Loop.DebugController;
        // Three fixed offers keep the draw of fighters out of the comparison, so that the prices
        // can show the discount.
        debug.DebugRegenerateShopWithPredefinedWeapons([WeaponIds.TheBoy, WeaponIds.TheBoy, WeaponIds.TheBoy]);
        return debug.DebugBuildShopOffersSummary();
    }

    private string OfferedPerks()
    {
        var player = _fight.Player;
        var generator = new PerkChoiceGenerationService(
            () => player.Backpack, seed: 1, () => player.Host.WeaponRuntimeService!.WeaponMasteryRunContext, player.Host.WeaponDatabase);
        var offered = new SortedSet<string>(StringComparer.Ordinal);
        // A hundred choices from a fixed seed give a perk ample chance to turn up. The sorted set
        // drops repeats and order, so the text changes only when a key appears or vanishes.
        for (var i = 0; i < 100 && generator.TryCreatePendingChoice(player.Battle.RunState, _perks, out var choice); i++)
        {
            offered.UnionWith([choice.card1!.persistentKey, choice.card2!.persistentKey, choice.card3!.persistentKey]);
            // The choice is dropped, not taken, so the run gains no perk and the next round can
            // create another.
            player.Battle.RunState.Perks.ClearPendingChoice();
        }

        return string.Join(' ', offered);
    }

    private int ExperienceForAPerk(string weaponId) =>
        WeaponMasteryEconomyRewards.ResolvePerkTakenXpBonus(_fight.Player.Host.WeaponRuntimeService!.WeaponMasteryRunContext, weaponId);

    private void Take(PerkDefinitionData perk, string weaponId, float value)
    {
        // The value is the whole amount to own, not an addition. Perks that last are written
        // straight into the run; the others act at the moment they are picked and need the window.
        if (perk.IsPersistent) Own(perk, perk.category == PerkCategory.Weapon ? weaponId : "", value);
        else PickInWindow(perk, value);
    }

    private void Own(PerkDefinitionData perk, string weaponId, float value)
    {
        var (host, run) = (_fight.Player.Host, _fight.Player.Battle.RunState);
        run.Perks.TryAddPersistentEntry(new PersistentPerkRuntimeEntry
        {
            persistentKey = perk.perkTypeId,
            perkTypeId = perk.perkTypeId,
            category = perk.category,
            weaponId = weaponId,
            currentValue = Math.Min(value, perk.capValue),
            capValue = perk.capValue,
        });
        // Resolved after the entry is in, and only once: the provider keeps returning this result,
        // so another entry needs another call. The refresh comes last, to work with both.
        var stats = GlobalPerkCombatStatsResolver.Resolve(run, _perks);
        host.BindGlobalPerkCombatStatsProvider(() => stats);
        host.RefreshPerkDerivedCombatState();
    }

    private void PickInWindow(PerkDefinitionData perk, float value)
    {
        // All three cards carry the same perk and value, so it does not matter which one TakePerks
        // picks.
        _fight.Player.Battle.RunState.Perks.TrySetPendingChoice(
            new PendingPerkChoiceData { choiceId = "choice", card1 = Card("a"), card2 = Card("b"), card3 = Card("c") });
        // Gives the window time to open before a card is picked.
        _fight.Player.Game.Step(2);
        _fight.Player.TakePerks();

        PerkChoiceEntryData Card(string id) =>
            new() { entryId = id, perkTypeId = perk.perkTypeId, perkKind = perk.perkKind, category = perk.category, incrementValue = value };
    }
}
