/*
 * Sets up a run in which tests can offer and apply perks without the rest of the game. The
 * constructor binds the resolution service to the backpack, the economy and a small weapon table,
 * and ties the economy to the run. Tests then fill the backpack with Place, give perks with Own
 * and draw three cards with Offer, all of which work on the same run.
 */
using Tindervale.Gameplay.Battle;
using Tindervale.Gameplay.Battle.Backpack;
using Tindervale.Gameplay.Core;
using Tindervale.Gameplay.Core.Weapons;
using Tindervale.Gameplay.Progression.Mastery;
using Tindervale.Gameplay.Progression.Perks;
using Tindervale.Gameplay.Tests.Combat;

namespace Tindervale.Gameplay.Tests.Progression.Perks;

/// <summary>A run with a backpack, a small perk table and the services that offer and apply perks.</summary>
public sealed class TestPerks
{
    public TestPerks(params PerkDefinitionData[] perks)
    {
        Table = new PerkDatabaseData { perks = perks };
        // The backpack is handed over as a delegate because Place replaces the whole object; a
        // reference taken here would go on showing the empty 5 by 7 grid.
        Resolution.Bind(() => Backpack, () => Economy, Weapons);
        Economy.Initialize(Run);
    }

    public PerkDatabaseData Table { get; }

    public RunState Run { get; } = new(100f);

    public RunEconomyService Economy { get; } = new(null, null);

    public BackpackService Backpack { get; set; } = new(new GridSize(5, 7));

    public WeaponMasteryRunContext? Mastery { get; set; }

    public PerkChoiceResolutionService Resolution { get; } = new();

    /// <summary>
    /// Static, so the instances share one table; a test that changed a weapon in it would change it
    /// for the others too.
    /// </summary>
    private static WeaponDatabaseData Weapons { get; } = new()
    {
        weapons = [TestWeapons.Define("Chemist"), TestWeapons.Define("Marine"), TestWeapons.DefineSupport(
            "DamageFlag", WeaponSupportEffectType.DamageAura, 1f)],
    };

    /// <summary>
    /// Without weapon ids the allowed list is an empty array, not null.
    /// </summary>
    public static PerkDefinitionData Perk(
        string id, PerkCategory category = PerkCategory.Global, string kind = "kind", float common = 0.1f, float rare = 0f,
        float cap = 1f, int weight = 1, params string[] weapons) => new()
    {
        perkTypeId = id, perkKind = kind, category = category, capValue = cap, selectionWeight = weight, allowedWeaponIds = weapons,
        increments = new PerkIncrementByRarityData { common = common, rare = rare },
    };

    public static PerkDefinitionData[] Globals(int count) => [.. Enumerable.Range(1, count).Select(i => Perk($"global_{i}"))];

    public void Place(params BackpackPlacementData[] placements) => Backpack = new BackpackService(TestWeapons.Board(placements));

    /// <summary>
    /// Puts an owned perk straight into the run, past any offer. The key defaults to the perk id,
    /// so owning one perk for two weapons needs separate keys. The result of adding is not checked:
    /// with a repeated key the returned entry is not the one the run holds.
    /// </summary>
    public PersistentPerkRuntimeEntry Own(
        string id, float value = 0.1f, float cap = 1f, PerkCategory category = PerkCategory.Global, string weaponId = "",
        string? key = null)
    {
        var entry = new PersistentPerkRuntimeEntry
        {
            perkTypeId = id, persistentKey = key ?? id, category = category, weaponId = weaponId,
            currentValue = value, capValue = cap, isCapped = value >= cap,
        };
        Run.Perks.TryAddPersistentEntry(entry);
        return entry;
    }

    /// <summary>
    /// Builds a new generator from the seed at each call, so no random state carries over between
    /// offers; what differs comes from the run, the backpack, the mastery or the seed. Returns null
    /// when no choice could be made.
    /// </summary>
    public PerkChoiceEntryData[]? Offer(int seed = 1)
    {
        var service = new PerkChoiceGenerationService(() => Backpack, seed, () => Mastery, Weapons);
        return service.TryCreatePendingChoice(Run, Table, out var choice) ? [choice.card1!, choice.card2!, choice.card3!] : null;
    }
}
