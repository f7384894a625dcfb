/*
 * Checks how mastery rows are found by weapon and effect, and which factions a weapon belongs to.
 * Rows are filled from JSON or swapped through ReplaceEffects, and lookups must follow either
 * source.
 */
using Tindervale.Engine.Services;
using Tindervale.Gameplay.Mastery;
using Tindervale.Gameplay.Weapons;
using Xunit;

namespace Tindervale.Gameplay.Tests.Mastery;

public sealed class WeaponMasteryDatabaseTests
{
    [Fact]
    public void Rows_are_found_by_weapon_and_by_effect()
    {
        var database = new WeaponMasteryDatabaseSO();
        ContentJson.Fill(
            database,
            """
            {"effects":[
              {"weaponId":" Mine ","effectId":"moneybox-10","unlockLevel":10,"effectType":"AdjacentShopDiscount","enabled":true,"coinAmount":2},
              {"weaponId":"Mine","effectId":" moneybox-10","coinAmount":7},
              {"weaponId":" ","effectId":"nobody"},
              {"weaponId":"Iceman","effectType":"TargetSlowDamageBonus","requiredFaction":"Frost"}]}
            """,
            "mastery.json");
        // The spaces around the first row's weapon id are ignored, so both rows belong to Mine and
        // keep their order. The id asked for is not trimmed.
        Assert.Equal([2, 7], database.GetEffectsForWeapon("Mine").Select(row => row.coinAmount));
        Assert.Empty(database.GetEffectsForWeapon(" Mine "));
        Assert.Empty(database.GetEffectsForWeapon("mine"));
        // Both rows concern the same weapon, and the first one, with 2 coins, is returned.
        Assert.True(database.TryGetEffect("Mine", "moneybox-10", out var first));
        Assert.Equal((2, WeaponMasteryEffectType.AdjacentShopDiscount, true), (first.coinAmount, first.effectType, first.enabled));
        // The 'nobody' row has a blank weapon id, so it is not found under Mine; the row handed
        // out on failure can still be read.
        Assert.False(database.TryGetEffect("Mine", "nobody", out var none));
        Assert.False(none.HasFilledOptionalParameters);
        Assert.True(database.GetEffectsForWeapon("Iceman")[0].HasFilledOptionalParameters);

        // The new rows must be found at once, with no further call, and the old ones must be gone.
        database.ReplaceEffects([new WeaponMasteryEffectRow { weaponId = "Iceman", effectId = "snowman-05" }]);
        Assert.Empty(database.GetEffectsForWeapon("Mine"));
        Assert.True(database.TryGetEffect("Iceman", "snowman-05", out _));
    }

    /// <summary>
    /// Strike is what a plain weapon gets, and an effect can add a faction to the one from the
    /// damage type. When both effect fields are set, the on-hit one counts, so Slow there hides
    /// Electrified. A field effect's Poison adds a faction, but its Electrified does not, and a
    /// Buff weapon has none.
    /// </summary>
    public static TheoryData<string, WeaponDefinitionData> Factions => new()
    {
        { "Strike", new WeaponDefinitionData() },
        { "Poison Strike", new WeaponDefinitionData { damageType = WeaponDamageType.Physical, appliedEffectType = WeaponAppliedEffectType.Poison } },
        { "Frost Electricity", new WeaponDefinitionData { category = WeaponCategory.Lightning, onHitEffect = new() { effectType = WeaponAppliedEffectType.Slow } } },
        {
            "Frost",
            new WeaponDefinitionData { onHitEffect = new() { effectType = WeaponAppliedEffectType.Slow }, appliedEffectType = WeaponAppliedEffectType.Electrified }
        },
        { "Poison Strike", new WeaponDefinitionData { enemyFieldEffect = new() { onHitEffect = new() { effectType = WeaponAppliedEffectType.Poison } } } },
        { "Strike", new WeaponDefinitionData { enemyFieldEffect = new() { onHitEffect = new() { effectType = WeaponAppliedEffectType.Electrified } } } },
        { "", new WeaponDefinitionData { category = WeaponCategory.Buff } },
    };

    /// <summary>
    /// Asks about each faction in turn, so the names in the expected text must follow the order of
    /// the enum values.
    /// </summary>
    [Theory]
    [MemberData(nameof(Factions))]
    public void A_weapon_can_be_in_several_factions(string expected, WeaponDefinitionData weapon) => Assert.Equal(
        expected,
        string.Join(' ', Enum.GetValues<WeaponMasteryFactionTag>().Where(faction => WeaponMasteryFactionResolver.IsInFaction(weapon, faction))));
}
