/*
 * Checks the damage per second that a board's weapons are expected to deal, with burst pauses and
 * spawned world effects taken into account.
 */
using Tindervale.Gameplay.Combat;
using Tindervale.Gameplay.Core.Weapons;
using Xunit;

namespace Tindervale.Gameplay.Tests.Combat;

public sealed class PlayerBaseDpsCalculatorTests
{
    [Theory]
    [InlineData("TheBoy", 0f, 20f)]
    [InlineData("TheBoy", 2f, 10f)]
    [InlineData("molotov", 2f, 14f)]
    public void A_board_promises_what_its_weapons_can_do(string weaponId, float burstCooldown, float expected)
    {
        var weapon = TestWeapons.Define(weaponId, damage: 10, attackInterval: 0.5f, change: weapon =>
        {
            weapon.attackPatternType = WeaponAttackPatternType.Burst;
        });
        var roster = TestWeapons.CreateRoster([weapon], TestWeapons.Place(weaponId));
        var runtime = roster.Runtimes[0];
        (runtime.ShotsPerBurst, runtime.BurstCooldownDuration) = (3, burstCooldown);
        runtime.SpawnedWorldEffectStats = new SpawnedWorldEffectStats { damage = 7 };
        // Without a pause, 10 damage every 0.5 seconds gives 20. With one, three shots deal 30 in
        // 3 seconds, two intervals plus the 2 second pause, which gives 10. The molotov counts the
        // effect's 7 damage instead of its own 10.
        Assert.Equal(expected, PlayerBaseDpsCalculator.Calculate(roster.Runtimes));
    }
}
