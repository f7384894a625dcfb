/*
 * Checks which enemy or road point a weapon aims at. The theory builds a small row of enemies,
 * sets on them the one value its policy compares, and reads the chosen RuntimeId from
 * WeaponTargetingResolver. The fact drives WeaponRandomPathPointTargetResolver with a fake road on
 * which a path value is simply the X coordinate, so ranges and distances can be read straight from
 * the result.
 */
using System.Numerics;
using Tindervale.Gameplay.Battle.Enemies;
using Tindervale.Gameplay.Combat;
using Tindervale.Gameplay.Combat.Firing;
using Tindervale.Gameplay.Core.Weapons;
using Tindervale.Gameplay.Tests.Battle.Enemies;
using Xunit;
using static Tindervale.Gameplay.Core.Weapons.WeaponTargetingPolicyType;

namespace Tindervale.Gameplay.Tests.Combat.Firing;

public sealed class TargetingTests
{
    /// <summary>Three enemies a, b and c, a being nearest the base; charges and HP as given for each.</summary>
    [Theory]
    [InlineData(FirstOnPath, 0, 0, "0 0 0", "a")]
    [InlineData(FirstOnPath, 2, 0, "0 0 0", "b")]
    [InlineData(FirstOnPath, 9, 0, "0 0 0", "c")]
    [InlineData(PreferUnpoisonedOrWeakerPoison, 3, 2, "2 1 0", "b")]
    [InlineData(PreferUnpoisonedOrWeakerPoison, 3, 2, "2 2 2", "a")]
    [InlineData(PreferUnslowedOrWeakerSlow, 3, 0, "5 0 0", "a")]
    [InlineData(PreferUnslowedOrWeakerSlow, 3, 6, "6 6 5", "c")]
    [InlineData(PreferLessCorroded, 3, 0, "4 4 0", "c")]
    [InlineData(PreferLessCorroded, 3, 0, "4 3 3", "b")]
    [InlineData(HighestMaxHpFirstOnPathTieBreak, 3, 0, "4 9 9", "b")]
    [InlineData(RandomPathPoint, 1, 0, "0 0 0", null)]
    public void A_policy_picks_its_enemy(
        WeaponTargetingPolicyType policy, int index, int weaponCharges, string values, string? expected)
    {
        var enemies = new List<EnemyRuntime>();
        foreach (var (value, place) in values.Split(' ').Select((text, i) => (int.Parse(text), i)))
        {
            var enemy = TestEnemies.Create("abc"[place].ToString(), maxHp: policy == HighestMaxHpFirstOnPathTieBreak ? 100 + value : 100);
            // PathDistance falls from 9 for a to 7 for c, while inserting at the front leaves the
            // list as c, b, a. A resolver that trusted list order instead of PathDistance would
            // therefore pick wrongly.
            enemy.PathDistance = 9f - place;
            if (policy == PreferUnpoisonedOrWeakerPoison) enemy.SetPoisonCharges(value);
            if (policy == PreferUnslowedOrWeakerSlow) enemy.SetSlowCharges(value);
            if (policy == PreferLessCorroded) enemy.SetCorrosionCharges(value);
            enemies.Insert(0, enemy);
        }

        // With 999 max HP this enemy would win the highest-HP rows if the dead were counted, and
        // index 9 has to end at c, the last one living.
        enemies.Add(TestEnemies.Create("dead", maxHp: 999));
        enemies[^1].ApplyDamage(999);
        var weapon = new WeaponRuntime { TargetingPolicyType = policy, TargetEnemyIndexOnPath = index };
        weapon.EffectiveStats.effectCharges = weaponCharges;
        // For poison, weapon charges of 2 against "2 1 0" give b: it is the first on the path with
        // fewer charges than the weapon, although c has none. When nobody has fewer, as in "2 2
        // 2", the choice falls back to a.
        new WeaponTargetingResolver(new EnemyQueryService(1)).TryResolveTarget(enemies, weapon, out var target);
        Assert.Equal(expected, target?.RuntimeId);
    }

    [Fact]
    public void Points_on_the_road_keep_apart_and_a_fixed_one_draws_nothing()
    {
        var random = new CombatRandomService(3);
        var resolver = new WeaponRandomPathPointTargetResolver(random);
        resolver.BindPathWorldPositionResolver((float path, out Vector3 position) =>
        {
            position = new Vector3(path, 0f, 0f);
            return true;
        });
        var weapon = new WeaponRuntime { RuntimeId = "w" };
        (weapon.SpawnedWorldEffectStats.minNormalizedPath, weapon.SpawnedWorldEffectStats.maxNormalizedPath) = (0.4f, 0.4f);
        Assert.True(resolver.TryResolveTrackedAimTargetWorldPosition(weapon, out var point));
        Assert.Equal(0.4f, point.X);
        // A fresh service with the same seed yields the same next number only if the fixed range
        // took none from the shared sequence.
        Assert.Equal(new CombatRandomService(3).NextFloat01("x"), random.NextFloat01("x"));

        // With the range shut at 0.4 there is no second point far enough from the first, so the
        // call has to report failure.
        Assert.False(resolver.TryResolveAlternateTargetWorldPosition(weapon, point, true, out _));
        weapon.SpawnedWorldEffectStats.maxNormalizedPath = 1f;
        Assert.True(resolver.TryResolveAlternateTargetWorldPosition(weapon, Vector3.Zero, true, out var other));
        // The range starts at 0.4, so the higher bound of 0.5 checks the distance kept from the
        // zero vector.
        Assert.InRange(other.X, 0.5f, 1f);
    }
}
