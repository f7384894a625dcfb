/*
 * Covers two lookups that mastery rests on. The first test loads rows from JSON and finds them by
 * weapon and by effect id, then replaces them all. The second works out which factions a weapon
 * belongs to from its category, damage type and effects.
 */
using Tindervale.Engine.Services;
using Tindervale.Gameplay.Core.Weapons;
using Tindervale.Gameplay.Progression.Mastery;
using Xunit;
using Effect = Tindervale.Gameplay.Core.Weapons.WeaponAppliedEffectType;

namespace Tindervale.Gameplay.Tests.Progression.Mastery;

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
              {"weaponId":" Mine ","effectId":"moneybox-10","unlockLevel":10,"enabled":true,
               "effectType":"AdjacentShopDiscount","coinAmount":2},
              {"weaponId":"Mine","effectId":" moneybox-10","coinAmount":7},
              {"weaponId":" ","effectId":"nobody"},
              {"weaponId":"Iceman","effectType":"TargetSlowDamageBonus","requiredFaction":"Frost"}]}
            """,
            "mastery.json");
        // Loading trims the ids, so " Mine " and "Mine" are one weapon, and both rows with the
        // same effect id are kept in file order.
        Assert.Equal([2, 7], database.GetEffectsForWeapon("Mine").Select(row => row.coinAmount));
        // The id asked for is not trimmed, and case counts.
        Assert.Empty(database.GetEffectsForWeapon(" Mine "));
        Assert.Empty(database.GetEffectsForWeapon("mine"));
        // Of two rows with the same ids the first wins, so coinAmount is 2 and not 7.
        Assert.True(database.TryGetEffect("Mine", "moneybox-10", out var first));
        Assert.Equal((2, WeaponMasteryEffectType.AdjacentShopDiscount, true), (first.coinAmount, first.effectType, first.enabled));
        Assert.False(database.TryGetEffect("Mine", "nobody", out var none));
        // A failed lookup still hands out a row, with nothing filled in, so it can be read without
        // a null check.
        Assert.False(none.HasFilledOptionalParameters);
        Assert.True(database.GetEffectsForWeapon("Iceman")[0].HasFilledOptionalParameters);

        // Replacing drops the old rows from both lookups, not just from the list.
        database.ReplaceEffects([new WeaponMasteryEffectRow { weaponId = "Iceman", effectId = "snowman-05" }]);
        Assert.Empty(database.GetEffectsForWeapon("Mine"));
        Assert.True(database.TryGetEffect("Iceman", "snowman-05", out _));
    }

    /// <summary>
    /// The effects stand in the order on hit, applied, field. An applied effect counts only when
    /// there is none on hit: Slow with Electrified gives Frost alone. A field's Poison adds a
    /// faction, but its Electrified does not. Physical damage keeps Strike beside an applied
    /// Poison.
    /// </summary>
    [Theory]
    [InlineData("", WeaponCategory.Buff)]
    [InlineData("Strike", WeaponCategory.Default)]
    [InlineData("Poison", WeaponCategory.Default, Effect.None, Effect.Poison)]
    [InlineData("Frost Electricity", WeaponCategory.Lightning, Effect.Slow)]
    [InlineData("Frost", WeaponCategory.Default, Effect.Slow, Effect.Electrified)]
    [InlineData("Poison Strike", WeaponCategory.Default, Effect.None, Effect.None, Effect.Poison)]
    [InlineData("Strike", WeaponCategory.Default, Effect.None, Effect.None, Effect.Electrified)]
    [InlineData("Poison Strike", WeaponCategory.Default, Effect.None, Effect.Poison, Effect.None, WeaponDamageType.Physical)]
    public void A_weapon_can_be_in_several_factions(
        string expected, WeaponCategory category, Effect onHit = Effect.None, Effect applied = Effect.None, Effect field = Effect.None,
        WeaponDamageType damageType = WeaponDamageType.Unknown)
    {
        var weapon = new WeaponDefinitionData
        {
            damageType = damageType, category = category, appliedEffectType = applied,
            onHitEffect = new WeaponOnHitEffectData { effectType = onHit },
            enemyFieldEffect = new EnemyFieldEffectDefinitionData { onHitEffect = new WeaponOnHitEffectData { effectType = field } },
        };
        var factions = Enum.GetValues<WeaponMasteryFactionTag>().Where(faction => WeaponMasteryFactionResolver.IsInFaction(weapon, faction));
        // GetValues sorts by numeric value, so the expected names follow the enum's order.
        Assert.Equal(expected, string.Join(' ', factions));
    }
}
