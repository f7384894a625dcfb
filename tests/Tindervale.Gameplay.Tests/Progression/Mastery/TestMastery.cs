/*
 * Builds the weapon side of the mastery tests: a fixed set of weapon definitions, a database
 * filled with the rows given, and a roster of weapons placed on a board. The text constructor
 * turns the board into placements and passes them to the other one, which wires everything up.
 * Tests then reach weapons by their place on the board and read or set their counters by effect
 * id.
 */
using Tindervale.Gameplay.Battle.Backpack;
using Tindervale.Gameplay.Combat;
using Tindervale.Gameplay.Core.Weapons;
using Tindervale.Gameplay.Progression.Mastery;
using Tindervale.Gameplay.Tests.Combat;

namespace Tindervale.Gameplay.Tests.Progression.Mastery;

/// <summary>A board whose weapons have the given mastery rows unlocked.</summary>
public sealed class TestMastery
{
    /// <summary>
    /// All instances share these definitions, so a test must not change them. "Mine" is a support
    /// weapon here; the weapon that lays mines is Molotov. The world effect damages 9 and 11 enter
    /// the numbers that the tests expect.
    /// </summary>
    private static readonly WeaponDefinitionData[] s_weapons =
    [
        Define("Iceman", WeaponCategory.Slow), DefineWithAbility("Tomahawk", WeaponCategory.Slow), Define(
            "MrBlizzard", WeaponCategory.Slow),
        Define("GreenSnake", WeaponCategory.Poison), Define("Shaman", WeaponCategory.Poison), DefineWithAbility(
            "Chemist", WeaponCategory.Poison),
        Define("Electrician", WeaponCategory.Lightning), Define("Android", WeaponCategory.Lightning),
        Define("Marine"), Define("Sniper"), Define("Shotgun"), Define("Lumberjack"), Define("TheBoy"),
        DefineWithWorldEffect("Mutant", SpawnedWorldEffectType.AreaDamage, 9),
        DefineWithWorldEffect("Molotov", SpawnedWorldEffectType.Mine, 11),
        TestWeapons.Define("Firefighter", change: weapon => weapon.attackPatternType = WeaponAttackPatternType.VerticalWave),
        TestWeapons.DefineSupport("DamageFlag", WeaponSupportEffectType.DamageAura, 4f),
        TestWeapons.DefineSupport("SpeedFlag", WeaponSupportEffectType.AttackSpeedAura, 0.2f),
        TestWeapons.DefineSupport("Mine", WeaponSupportEffectType.DamageAura, 0.1f),
    ];

    /// <param name="board">Weapon ids, side by side from the left; the first is "w0". A number after the id is the tier.</param>
    public TestMastery(string board, params WeaponMasteryEffectRow[] rows)
        : this([.. board.Split(' ').Select((weapon, x) => Place(weapon, x))], rows)
    {
    }

    /// <summary>
    /// The rows go in before the context is made, and the context is bound before the roster is
    /// rebuilt, so the weapons come into being with their mastery known. Cooldowns are reset last,
    /// when there are weapons to reset.
    /// </summary>
    public TestMastery(BackpackPlacementData[] placements, params WeaponMasteryEffectRow[] rows)
    {
        var database = new WeaponMasteryDatabaseSO();
        database.ReplaceEffects(rows.Select(Complete));
        Context = new WeaponMasteryRunContext(database, s_weapons, new WeaponMasteryLevelSource(new FixedLevel(20)));
        Roster = new WeaponRuntimeService(s_weapons, null);
        Roster.BindWeaponMasteryRunContext(Context);
        Roster.RebuildFromBackpackState(TestWeapons.Board(placements));
        Roster.ResetWeaponCooldowns();
    }

    public WeaponMasteryRunContext Context { get; }

    public WeaponRuntimeService Roster { get; }

    public WeaponRuntime this[int weapon] => Roster.Get($"w{weapon}");

    /// <summary>
    /// Gives -1 when the weapon has no such counter, which tells it apart from one that stands at
    /// 0.
    /// </summary>
    public int Counter(int weapon, string effectId) =>
        this[weapon].MasteryCounters.TryGetCounter(effectId, out var counter) ? counter.Value : -1;

    public void SetCounter(int weapon, string effectId, int value)
    {
        // Cap 0 and threshold 0 mean none, so the value is written as given and fires no threshold
        // event. The refresh after it brings bonuses that depend on the counter up to date.
        Roster.TrySetMasteryCounterValue($"w{weapon}", effectId, value, 0, 0, MasteryCounterPersistence.ResetBetweenWaves, out _);
        Roster.RefreshDerivedCombatState();
    }

    private static WeaponDefinitionData Define(string weaponId, WeaponCategory category = WeaponCategory.Default) =>
        TestWeapons.Define(weaponId, change: weapon => weapon.category = category);

    private static WeaponDefinitionData DefineWithWorldEffect(string weaponId, SpawnedWorldEffectType effectType, int damage) =>
        TestWeapons.Define(
            weaponId, change: weapon => weapon.spawnedWorldEffect.effectType = effectType,
            changeTiers: tier => tier.spawnedWorldEffectStats =
                new SpawnedWorldEffectStatsData { damage = damage, attackInterval = 0.5f, radius = 1f, lifetime = 4f });

    /// <summary>
    /// Whatever the weapon, the ability is the same thrown field with a cooldown of 10 seconds.
    /// </summary>
    private static WeaponDefinitionData DefineWithAbility(string weaponId, WeaponCategory category) => TestWeapons.Define(
        weaponId, change: weapon =>
        {
            weapon.category = category;
            weapon.activeAbility = new WeaponActiveAbilityData { kind = WeaponActiveAbilityKind.TomahawkThrownField, cooldown = 10f };
        });

    private static BackpackPlacementData Place(string weapon, int x)
    {
        // "Marine3" becomes Marine at tier 3, and plain "Marine" is tier 1. Only the digits 2 to 4
        // are cut off, so a trailing 1 would stay in the name.
        var name = weapon.TrimEnd('2', '3', '4');
        return TestWeapons.Place(name, x, tier: name == weapon ? 1 : weapon[^1] - '0', id: $"w{x}");
    }

    /// <summary>
    /// Changes the row passed in, also when a test shares it, but doing so again alters nothing. An
    /// unlock level of 0 becomes 5, below the fixed weapon level of 20.
    /// </summary>
    private static WeaponMasteryEffectRow Complete(WeaponMasteryEffectRow row)
    {
        row.enabled = true;
        row.effectId ??= "row";
        row.unlockLevel = row.unlockLevel == 0 ? 5 : row.unlockLevel;
        return row;
    }

    private sealed class FixedLevel(int level) : IWeaponUpgradeLevelProvider
    {
        public int GetWeaponLevel(string? weaponId) => level;
    }
}
