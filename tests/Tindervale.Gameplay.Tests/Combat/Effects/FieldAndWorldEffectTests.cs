/*
 * Checks the lasting effects of weapons: fields bound to road cells, and puddles, mines and
 * ability areas placed in the world. CreateField and CreateWorld build a stage with one weapon and
 * enemies who stand still at x = 5.5, 4.5 and so on. Effects queue their damage on the stage's
 * scheduler, so a test has to flush it before reading health. World effect events and field kills
 * are written to a shared list, in which the tests check what happened and in which order.
 */
using System.Numerics;
using Tindervale.Gameplay.Combat;
using Tindervale.Gameplay.Combat.Effects;
using Tindervale.Gameplay.Core.Weapons;
using Xunit;
using static Tindervale.Gameplay.Tests.Combat.TestWeapons;

namespace Tindervale.Gameplay.Tests.Combat.Effects;

public sealed class FieldAndWorldEffectTests
{
    private readonly List<string> _told = [];

    /// <summary>
    /// The interval is 0.5. With 1.3 to wait and a frame of 2, ticks fall at 1.3 and 1.8 and the
    /// next at 2.3, which leaves 0.3: two hits, but the slow is applied once. Without damage the
    /// slow still comes. In the third case 0.00005 is left over, small enough to count as due, and
    /// it is added to the next wait.
    /// </summary>
    [Theory]
    [InlineData(10, 1.3f, 2f, 2, 1, 0.3f)]
    [InlineData(0, 1.3f, 2f, 0, 1, 0.3f)]
    [InlineData(10, 0.25005f, 0.25f, 1, 1, 0.50005f)]
    [InlineData(10, 1f, 0.5f, 0, 0, 0.5f)]
    public void A_field_catches_up_with_damage_but_not_with_statuses(
        int damage, float wait, float frame, int hits, int slowTimes, float nextTick)
    {
        var stage = CreateField(damage);
        var field = stage.Fields.Runtimes[0];
        field.TimeUntilNextTick = wait;
        stage.Fields.Tick(stage.Battle, frame);
        // The tick has only queued its damage so far.
        Assert.Equal(1000, stage.Enemies[0].CurrentHp);
        stage.Scheduler.Flush();
        // Each application of the slow gives 2 charges, as set in CreateField.
        Assert.Equal((1000 - hits * damage, slowTimes * 2), (stage.Enemies[0].CurrentHp, stage.Enemies[0].SlowCharges));
        Assert.Equal(nextTick, field.TimeUntilNextTick, 4);
        // The second enemy stands in cell (4, 1), next to the field's single cell.
        Assert.Equal(1000, stage.Enemies[1].CurrentHp);
    }

    [Fact]
    public void A_rebuilt_field_keeps_its_time_and_a_storm_widens_it()
    {
        var stage = CreateField(10);
        var field = stage.Fields.Runtimes[0];
        field.TimeUntilNextTick = 0.125f;
        stage.Fields.RebuildFromWeapons(stage.Roster.Runtimes, CombatStage.CreateRoad().size);
        // A rebuild reuses the runtime of a weapon that is still there, so its running wait is not
        // reset.
        Assert.Same(field, Assert.Single(stage.Fields.Runtimes));
        Assert.Equal((0.125f, 1), (field.TimeUntilNextTick, field.OccupiedFieldCells.Count));

        var weapon = stage.Roster.Get("mrblizzard");
        // Set by hand in place of a cast; the field notices it at the next refresh.
        weapon.ActiveAbility.State.IsActive = true;
        stage.Fields.RefreshActiveAbilityModifiers(stage.Roster.Runtimes);
        // The one cell grows to a block of three by three, which now takes in the second enemy's
        // cell too.
        Assert.Equal((9, 2.5f, true), (field.OccupiedFieldCells.Count, field.DamageMultiplier, field.IsAbilityEnhanced));
        stage.Fields.Tick(stage.Battle, 0.25f);
        stage.Scheduler.Flush();
        // One tick was due, after 0.125 s, and deals 10 * 2.5 = 25 to both.
        Assert.Equal([975, 975], stage.Enemies.Select(enemy => enemy.CurrentHp));

        // A stunned weapon loses its field at the next rebuild.
        weapon.IsStunned = true;
        stage.Fields.RebuildFromWeapons(stage.Roster.Runtimes, CombatStage.CreateRoad().size);
        Assert.Empty(stage.Fields.Runtimes);
    }

    [Fact]
    public void Mastery_uses_a_field_for_crits_poison_and_kills()
    {
        var stage = CombatStage.WithStandingEnemies([Define("Sniper")], 2, [Place("Sniper", 5, 1)]);
        // The sniper has no field of its own; one appears when the fields are rebuilt after the
        // mastery bonuses are set.
        Assert.Empty(stage.Fields.Runtimes);
        var weapon = stage.Roster.Get("sniper");
        weapon.MasteryBonuses.MaxCriticalAreaCritChancePercent(0.25f);
        weapon.MasteryBonuses.AddFieldDamagePoisonChargesOnHit(3);
        stage.Fields.RebuildFromWeapons(stage.Roster.Runtimes, CombatStage.CreateRoad().size);
        stage.Fields.BindMasteryFieldKillHandler((field, enemy, _) =>
        {
            _told.Add($"{enemy.RuntimeId} in {field.RuntimeId}");
            return true;
        });
        // The first enemy stands in the field's cell (5, 1), the second one cell outside it.
        Assert.Equal((0.25f, 0f), (Crit(0), Crit(1)));
        // A hit with the reason "AoE" does not bring the field's poison, a hit without a reason
        // does.
        Assert.False(stage.Fields.TryApplyMasteryFieldDamageStatusOnHit(stage.Enemies[0], "AoE"));
        Assert.True(stage.Fields.TryApplyMasteryFieldDamageStatusOnHit(stage.Enemies[0], null));
        Assert.Equal((3, "sniper"), (stage.Enemies[0].PoisonCharges, stage.Enemies[0].PoisonSourceWeaponRuntimeId));
        // The enemy outside the field dies first and must not be reported. Both deaths reach the
        // fields through the stage's OnEnemyDied handler.
        stage.Battle.ApplyRawDamage(stage.Enemies[1], 9999);
        stage.Battle.ApplyRawDamage(stage.Enemies[0], 9999);
        Assert.Equal(["enemy_0 in sniper_FieldEffect"], _told);

        float Crit(int enemy) => stage.Fields.ResolveAdditionalCritChanceAgainstEnemy(stage.Enemies[enemy]);
    }

    [Fact]
    public void A_puddle_makes_one_tick_more_than_is_due_and_none_when_it_ends()
    {
        var stage = CreateWorld(
            SpawnedWorldEffectType.AreaDamage, stats => (stats.attackInterval, stats.radius, stats.lifetime) = (0.5f, 1f, 1.5f));
        Assert.True(stage.WorldEffects.Spawn(stage.Roster.Runtimes[0], new Vector3(5.5f, 1.5f, 0f)));
        var puddle = stage.WorldEffects.Runtimes[0];
        // In a frame of 1 s, ticks are due at 0.3 and 0.8. The puddle adds the one at 1.3, so
        // there are three hits of 10, and the next tick at 1.8 is 0.8 away.
        puddle.TimeUntilNextTick = 0.3f;
        Tick(stage, 1f);
        // The second enemy is exactly 1 away from the centre, so the edge of the radius counts as
        // inside.
        Assert.Equal([970, 970, 1000], stage.Enemies.Select(enemy => enemy.CurrentHp));
        Assert.Equal(0.8f, puddle.TimeUntilNextTick, 4);
        // The puddle would now be 2 s old, past its lifetime of 1.5. It expires without another
        // hit, although a tick was due after 0.8 s.
        Tick(stage, 1f);
        Assert.Equal([970, 970, 1000], stage.Enemies.Select(enemy => enemy.CurrentHp));
        Assert.Equal(["spawned_world_effect_1 spawned", "spawned_world_effect_1 expired"], _told);
    }

    [Fact]
    public void A_mine_arms_waits_is_set_off_and_explodes_however_old_it_is()
    {
        var stage = CreateWorld(SpawnedWorldEffectType.Mine, stats =>
        {
            (stats.armDelay, stats.detonationDelay, stats.lifetime) = (0.5f, 0.5f, 1.125f);
            (stats.detonationTriggerRadius, stats.explosionRadius) = (0.5f, 1f);
        });
        // Leaves 5 HP, so that the explosion's 10 damage kills.
        stage.Enemies[2].ApplyDamage(995);
        // The third enemy is exactly 0.5 away, on the edge of the trigger radius. The second is
        // about 1.12 away, outside the explosion radius of 1.
        stage.WorldEffects.Spawn(stage.Roster.Runtimes[0], new Vector3(3.5f, 2f, 0f));
        var mine = stage.WorldEffects.Runtimes[0];
        var states = new List<SpawnedWorldEffectState> { mine.State };
        // The mine is armed after 0.5 s, set off at 1.0 and explodes at 1.5, although its lifetime
        // was 1.125. The last step shows that nothing more happens; the removed mine keeps the
        // state Detonating.
        for (var i = 0; i < 4; i++)
        {
            Tick(stage, 0.5f);
            states.Add(mine.State);
        }

        Assert.Equal(
            [
                SpawnedWorldEffectState.Arming, SpawnedWorldEffectState.ArmedIdle, SpawnedWorldEffectState.Detonating,
                SpawnedWorldEffectState.Detonating, SpawnedWorldEffectState.Detonating,
            ],
            states);
        // The kill is reported before the explosion, and no expiry follows.
        Assert.Equal(["spawned_world_effect_1 spawned", "enemy_2 killed", "spawned_world_effect_1 exploded"], _told);
        Assert.Equal(1000, stage.Enemies[1].CurrentHp);
    }

    [Fact]
    public void A_weapon_has_only_so_many_mines_and_ability_areas_do_not_count()
    {
        var stage = CreateWorld(SpawnedWorldEffectType.Mine, stats =>
            (stats.detonationTriggerRadius, stats.explosionRadius, stats.lifetime, stats.maxActiveCount) = (0.1f, 1f, 9f, 2));
        var weapon = stage.Roster.Runtimes[0];
        var area = new SpawnedWorldEffectStats { damage = 1, attackInterval = 1f, radius = 1f, lifetime = 1f };
        Assert.True(stage.WorldEffects.SpawnAbilityAreaDamageEffect(weapon, default, area, WeaponAppliedEffectType.None, false));
        // Replaces the area spawned just before, so one of the two is left.
        Assert.True(stage.WorldEffects.SpawnAbilityAreaDamageEffect(weapon, default, area, WeaponAppliedEffectType.None, true));
        Assert.True(stage.WorldEffects.Spawn(weapon, default));
        // Unlike the ability areas, a mastery area takes up one of the two places, so the mine
        // after it is refused.
        Assert.True(stage.WorldEffects.SpawnPersistentMasteryAreaDamageEffect(weapon, default, area, WeaponAppliedEffectType.None));
        Assert.False(stage.WorldEffects.Spawn(weapon, default));
        // One ability area, one mine and one mastery area.
        Assert.Equal(3, stage.WorldEffects.Runtimes.Count);
        stage.WorldEffects.Clear();
        // Clearing when there is nothing left raises no second event.
        stage.WorldEffects.Clear();
        Assert.Single(_told, "cleared");
        Assert.True(stage.WorldEffects.Spawn(weapon, default));
        // Four effects were spawned before. The refused one used up no number, and Clear does not
        // restart the count.
        Assert.Equal("spawned_world_effect_5", stage.WorldEffects.Runtimes[0].RuntimeId);
    }

    /// <summary>
    /// Runs the world effects alone and applies what they queued, so weapons and battle time have
    /// no part in the result.
    /// </summary>
    private static void Tick(CombatStage stage, float seconds)
    {
        stage.WorldEffects.Tick(stage.Battle, seconds, stage.GetPosition);
        stage.Scheduler.Flush();
    }

    /// <summary>A field of one cell under the first of two enemies.</summary>
    private static CombatStage CreateField(int damage)
    {
        var weapon = Define("MrBlizzard", change: weapon =>
        {
            weapon.enemyFieldEffect.effectType = EnemyFieldEffectType.AreaDamage;
            weapon.enemyFieldEffect.onHitEffect.effectType = WeaponAppliedEffectType.Slow;
            weapon.activeAbility = new() { kind = WeaponActiveAbilityKind.MrBlizzardStormOverload, damageMultiplier = 2.5f };
        }, changeTiers: tier => tier.fieldEffectStats = new() { damage = damage, attackInterval = 0.5f, effectCharges = 2 });
        // The weapon's place (5, 1) is also the cell its field covers on the road, which is where
        // the first enemy stands.
        return CombatStage.WithStandingEnemies([weapon], 2, [Place("MrBlizzard", 5, 1, tier: 4)]);
    }

    private CombatStage CreateWorld(SpawnedWorldEffectType type, Action<SpawnedWorldEffectStatsData> changeStats)
    {
        // The damage is set before changeStats runs, so a test can still override it.
        var weapon = Define("Molotov", change: weapon => weapon.spawnedWorldEffect.effectType = type, changeTiers: tier =>
        {
            tier.spawnedWorldEffectStats.damage = 10;
            changeStats(tier.spawnedWorldEffectStats);
        });
        var stage = CombatStage.WithStandingEnemies([weapon], 3, [Place("Molotov")]);
        stage.WorldEffects.OnEffectSpawned += effect => _told.Add($"{effect.RuntimeId} spawned");
        stage.WorldEffects.OnEffectExploded += effect => _told.Add($"{effect.RuntimeId} exploded");
        stage.WorldEffects.OnEffectExpiredByLifetime += effect => _told.Add($"{effect.RuntimeId} expired");
        stage.WorldEffects.OnEnemyKilledByEffect += (_, enemy) => _told.Add($"{enemy.RuntimeId} killed");
        stage.WorldEffects.OnEffectsCleared += () => _told.Add("cleared");
        return stage;
    }
}
