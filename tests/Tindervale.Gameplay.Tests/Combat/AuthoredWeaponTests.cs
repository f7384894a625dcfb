/*
 * Puts each authored weapon through a long simulated fight to see that it strikes, casts if it has
 * an ability, and leaves no lock or hold behind. The test connects the mastery service to the
 * combat events by hand, fights for 10 seconds, tries to cast for up to 300 steps and then plays
 * another 20 seconds. Any log entry of warning level or above fails the weapon.
 */
using Tindervale.Engine.Core;
using Tindervale.Gameplay.Battle.Backpack;
using Tindervale.Gameplay.Core.Weapons;
using Tindervale.Gameplay.Progression.Mastery;
using Tindervale.Gameplay.Progression.Mastery.Events;
using Tindervale.Gameplay.Tests.Content;
using Xunit;

namespace Tindervale.Gameplay.Tests.Combat;

/// <summary>Every weapon of the game, at its highest tier and with all its mastery, in a fight of half a minute.</summary>
public sealed class AuthoredWeaponTests
{
    /// <summary>
    /// Loaded once and shared by all cases, so a test must not change these definitions.
    /// </summary>
    private static readonly WeaponDefinitionData[] s_weapons =
        [.. AuthoredContent.Game.WeaponDatabase.Weapons.Select(weapon => weapon.Definition)];

    public static TheoryData<string> WeaponIds => [.. s_weapons.Select(weapon => weapon.weaponId)];

    [Theory]
    [MemberData(nameof(WeaponIds))]
    public void A_weapon_fights_and_comes_out_of_its_ability(string weaponId)
    {
        // Opened before the stage is built, so that warnings during set-up count too.
        using var log = new LogRecorder();
        var stage = CombatStage.WithStandingEnemies(s_weapons, 8, [Place(weaponId, 3, 1), Place("TheBoy", 3, 0)]);
        var context = new WeaponMasteryRunContext(
            AuthoredContent.Game.WeaponMasteryDatabase, s_weapons, new WeaponMasteryLevelSource(new HighestLevel()));
        stage.Roster.BindWeaponMasteryRunContext(context);
        var mastery = new WeaponMasteryEventService(
            stage.Roster, stage.Abilities, () => stage.Enemies, () => stage.Battle, stage.Random, null);

        // Nobody plays the animations that abilities wait for.
        stage.Abilities.OnAbilityCastStarted += (caster, token) => stage.Abilities.HandleAbilityAnimationEnded(
            caster.RuntimeId, token, stage.Roster, caster.ActiveAbility.Kind == WeaponActiveAbilityKind.FirefighterWaveBarrage);
        stage.Combat.OnMasteryWeaponHit += mastery.HandleResolvedWeaponHit;
        stage.Combat.OnWeaponFired += mastery.HandleWeaponFired;
        stage.Combat.OnEnemyKilledByWeapon += mastery.HandleEnemyKilledByWeapon;
        // Mastery changes the stats, so they are worked out again after binding, and the cooldowns
        // then start from the new values.
        stage.Roster.RefreshDerivedCombatState();
        stage.Roster.ResetWeaponCooldowns();
        var weapon = stage.Roster.Get(weaponId);
        var hasStruck = false;
        stage.Battle.OnDamageApplied += hit => hasStruck |= hit.Request.DebugContext.SourceWeaponId == weaponId;

        Run(stage, 10f);
        var hasCast = false;
        // Stops at the first cast. A weapon without an ability goes through all 300 steps and must
        // end with hasCast still false.
        for (var i = 0; i < 300 && !hasCast; i++)
        {
            hasCast = stage.Abilities.TryCastRandomReadyOfWeaponType(stage.Battle, stage.Roster, weaponId, out _, out _);
            stage.Step();
        }

        Run(stage, 20f);
        var fights = weapon.BaseStats.attackInterval > 0f;
        // A weapon with no attack interval is expected never to deal damage in its own name.
        Assert.Equal((fights, weapon.HasActiveAbility), (hasStruck, hasCast));
        Assert.Equal((false, false), (weapon.ActiveAbility.State.IsActive, weapon.IsNormalAttackLockedByAbility));
        Assert.All(stage.Enemies, enemy => Assert.False(enemy.HasAbilityStop));
        Assert.DoesNotContain(log.Entries, entry => entry.Level >= LogLevel.Warning);
    }

    /// <summary>
    /// The weapon id serves as runtime id as well, which lets the test fetch the weapon by it.
    /// </summary>
    private static BackpackPlacementData Place(string weaponId, int x, int y) =>
        TestWeapons.Place(weaponId, x, y, tier: 4, id: weaponId);

    /// <summary>Nobody dies for good, so that the fight goes on.</summary>
    private static void Run(CombatStage stage, float seconds)
    {
        for (var i = 0; i * CombatStage.Frame < seconds; i++)
        {
            stage.Step();
            // At most one enemy is added per frame, once fewer than four are left.
            if (stage.Enemies.Count < 4) stage.AddEnemy($"more_{i}", 4f, maxHp: 5000);
        }
    }

    private sealed class HighestLevel : IWeaponUpgradeLevelProvider
    {
        public int GetWeaponLevel(string? weaponId) => 25;
    }
}
