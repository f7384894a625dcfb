/*
 * Checks what happens from the moment a weapon hits: critical chance and damage, status charges,
 * kills, area strikes, chains and perk procs. The constructor wires the resolvers to one seeded
 * random service and turns the callbacks into lines in a list, so a test can compare events,
 * damage and their order at once. Tests change the weapon's stats or mastery bonuses first, then
 * strike through Hit, FollowUp or a direct resolver call. The stage, the weapon and the list are
 * shared by the steps of a test, so damage and bonuses carry over from one strike to the next.
 */
using System.Numerics;
using Tindervale.Gameplay.Battle.Enemies;
using Tindervale.Gameplay.Combat;
using Tindervale.Gameplay.Combat.Hits;
using Tindervale.Gameplay.Core.Weapons;
using Tindervale.Gameplay.Progression.Perks;
using Xunit;
using static Tindervale.Gameplay.Tests.Combat.TestWeapons;

namespace Tindervale.Gameplay.Tests.Combat.Hits;

public sealed class WeaponHitTests
{
    /// <summary>
    /// Shared by the resolvers, so a draw in one shifts the numbers the others get.
    /// </summary>
    private readonly CombatRandomService _random = new(1);
    private readonly WeaponHitResolver _hits;
    private readonly WeaponPerkProcResolver _procs;
    private readonly List<string> _told = [];
    private readonly CombatStage _stage = CombatStage.WithStandingEnemies([Define("TheBoy")], 4, [Place("TheBoy")]);
    private readonly WeaponHitCallbacks _callbacks;

    public WeaponHitTests()
    {
        _hits = new WeaponHitResolver(
            new WeaponChainResolver(_random), new WeaponCriticalResolver(_random), new EnemyEffectResolver(), _random);
        _procs = new WeaponPerkProcResolver(_hits, new WeaponImpactResolver(), _random);
        // Area and explosion procs need to know where the enemies stand, and this delegate takes
        // that from the stage.
        _procs.BindEnemyWorldPositionResolver(_stage.GetPosition);
        _callbacks = new WeaponHitCallbacks(
            null, null, null, enemy => _told.Add($"{enemy.RuntimeId} electrified"), null,
            (_, _, targets) => _told.Add($"chain of {targets.Count}"), (_, enemy) => _told.Add($"{enemy.RuntimeId} killed"),
            (_, enemy) => _told.Add($"{enemy.RuntimeId} executed"), (_, enemy) => _told.Add($"{enemy.RuntimeId} exploded"),
            (_, enemy) => _told.Add($"{enemy.RuntimeId} more charges"), (_, enemy) => _told.Add($"{enemy.RuntimeId} mastery"), null,
            (_, enemy, damage, type) => _told.Add($"{enemy.RuntimeId} -{damage} {type}"));
    }

    /// <summary>
    /// The key is lower case because Place derives the instance id from the weapon id that way.
    /// Each access looks the runtime up again, and changes made through it last for the whole test.
    /// </summary>
    private WeaponRuntime Weapon => _stage.Roster.Get("theboy");

    /// <summary>
    /// 15 × 1.5 is 22.5 and goes down to 22, while 17 × 1.5 is 25.5 and goes up to 26: halves go to
    /// the even neighbour. A negative bonus leaves the damage at 10 instead of lowering it.
    /// </summary>
    [Theory]
    [InlineData(15, 0.5f, 22)]
    [InlineData(17, 0.5f, 26)]
    [InlineData(10, -3f, 10)]
    public void A_critical_hit_is_rounded_to_even(int damage, float critDamage, int expected) =>
        Assert.Equal(expected, WeaponCriticalResolver.ApplyCriticalDamage(damage, critDamage, true));

    [Fact]
    public void Slow_charged_and_well_placed_enemies_are_hit_critically_more_often()
    {
        var resolver = new WeaponCriticalResolver(_random);
        resolver.BindAdditionalCritChanceResolver(_ => 0.125f);
        resolver.BindOpenedBlockedCellCountProvider(() => 4);
        var enemy = _stage.Enemies[0];
        (Weapon.EffectiveStats.critChance, Weapon.EffectiveStats.bonusCritChancePerOpenedBlockedCell) = (0.125f, 0.03125f);
        Weapon.EffectiveStats.bonusCritChancePerSlowCharge = 0.01f;
        enemy.SetSlowCharges(40);
        // The weapon, the extra resolver and the four opened cells (4 × 0.03125) give 0.125 each,
        // 0.375 together. The remaining 0.25 comes from slow, so 40 charges at 0.01 do not count
        // in full.
        Assert.Equal(0.625f, resolver.ResolveFinalCritChance(Weapon, enemy), 5);
        // Electrified charges make the critical hit certain, whatever the other parts add up to.
        enemy.SetElectrifiedCharges(9);
        Assert.Equal(1f, resolver.ResolveFinalCritChance(Weapon, enemy));
    }

    [Fact]
    public void A_hit_without_damage_still_leaves_its_status()
    {
        Weapon.AppliedEffectType = WeaponAppliedEffectType.Electrified;
        Weapon.EffectiveStats.effectCharges = 2;
        Weapon.MasteryBonuses.AddPoisonChargesOnHit(1);
        Weapon.MasteryBonuses.AddCleanTargetPoisonChargesOnHit(5);
        Weapon.MasteryBonuses.MaxStunOnHit(1f, 2f);
        var enemy = _stage.Enemies[0];
        Assert.True(Hit(enemy, 0));
        // Poison ends at 1, from the plain bonus alone; the five charges meant for a clean target
        // are not added here.
        Assert.Equal((2, 1, true), (enemy.ElectrifiedCharges, enemy.PoisonCharges, enemy.IsStunned));
        Assert.Equal(["enemy_0 -0 Hit", "enemy_0 electrified"], _told);
    }

    /// <summary>
    /// The first hit adds the weapon's 1 charge, 2 for the critical hit and 4 from the perk, which
    /// makes 7. The second is given 3 charges and keeps exactly 3, critical or not, and reports no
    /// extra charges.
    /// </summary>
    [Fact]
    public void Perks_add_charges_to_critical_hits_but_not_to_a_given_number()
    {
        (Weapon.AppliedEffectType, Weapon.EffectiveStats.effectCharges, Weapon.EffectiveStats.critBonusEffectCharges) =
            (WeaponAppliedEffectType.Poison, 1, 2);
        _hits.BindWeaponPerkCombatStatsProvider(
            _ => new WeaponPerkCombatStats { additionalPoisonChargesOnCrit = 4, additionalSlowChargesOnHit = 50 });
        Hit(_stage.Enemies[0], 10, isCritical: true);
        Hit(_stage.Enemies[1], 10, isCritical: true, charges: 3);
        Assert.Equal((7, 3), (_stage.Enemies[0].PoisonCharges, _stage.Enemies[1].PoisonCharges));
        Assert.Single(_told, "enemy_0 more charges");
    }

    [Fact]
    public void A_critical_hit_spends_the_charge_of_its_target_and_strikes_those_around()
    {
        Weapon.MasteryBonuses.MaxCriticalAreaDamageAndStatusRadius(1f);
        // Enemies start with 1000 HP, so 50 is left and the 60 damage kills both the target and
        // the neighbour inside the radius.
        _stage.Enemies[0].ApplyDamage(950);
        _stage.Enemies[1].ApplyDamage(950);
        _stage.Enemies[0].SetElectrifiedCharges(3);
        Assert.True(Hit(_stage.Enemies[0], 60, isCritical: true));
        // The target's death is told before the area strike begins, and the mastery event comes
        // only after the whole area is done.
        Assert.Equal(
            ["enemy_0 -60 Hit", "enemy_0 killed", "enemy_1 -60 MasteryCriticalArea", "enemy_1 killed", "enemy_0 mastery"], _told);
        Assert.Equal(["enemy_2", "enemy_3"], _stage.Enemies.Select(enemy => enemy.RuntimeId));
    }

    [Fact]
    public void A_critical_area_survives_explosions_that_it_sets_off()
    {
        Weapon.MasteryBonuses.MaxCriticalAreaDamageAndStatusRadius(9f);
        // With 10 HP left, the first hit of 5 kills nobody. The second kills its target, and the
        // callback then empties the enemy list while the critical area still has to be worked
        // through.
        foreach (var enemy in _stage.Enemies) enemy.ApplyDamage(990);
        var explosive = _callbacks with { OnEnemyKilledByWeapon = (_, _) => KillAll() };
        _hits.ApplyHit(_stage.Battle, Weapon, _stage.Enemies[0], 5, true, explosive, out _);
        _hits.ApplyHit(_stage.Battle, Weapon, _stage.Enemies[0], 50, true, explosive, out _);
        Assert.Empty(_stage.Enemies);

        // Takes the first enemy again and again, so it ends only because raw damage removes the
        // dead from the list.
        void KillAll()
        {
            while (_stage.Enemies.Count > 0) _stage.Battle.ApplyRawDamage(_stage.Enemies[0], 9999);
        }
    }

    [Fact]
    public void A_certain_kill_spares_only_bosses()
    {
        var boss = _stage.AddEnemy("boss", 9f, isBoss: true);
        _stage.Enemies[0].Armor = 0.9f;
        // The armoured enemy drops to 0 although the hit carries only 10 damage; the boss loses
        // just those 10 of its 1000.
        Assert.Equal((0, 990), (Kill(_stage.Enemies[0]), Kill(boss)));

        int Kill(EnemyRuntime enemy)
        {
            _hits.ApplyAbilityInstantKillHit(_stage.Battle, Weapon, enemy, 10, true, _callbacks, out _, true, -1, null, true);
            // The enemy is held by reference, so its HP can be read even after death has taken it
            // off the stage.
            return enemy.CurrentHp;
        }
    }

    [Fact]
    public void Mastery_damage_grows_with_whole_cells_and_with_slow()
    {
        Weapon.MasteryBonuses.EnableTargetSlowDamageBonus();
        Weapon.MasteryBonuses.MaxDistanceDamagePercentPerPathDistance(0.1f);
        _stage.Enemies[0].SetSlowCharges(50);
        // A distance of 2.9 counts as two whole cells, worth 20 percent at 0.1 each; the rest of
        // the rise from 10 to 18 comes from slow.
        Assert.Equal(18, WeaponMasteryDamageBonusResolver.ApplyTargetDamageBonuses(
            Weapon, _stage.Enemies[0], 10, (WeaponRuntime _, EnemyRuntime _, out float distance) => (distance = 2.9f) > 0f));
    }

    [Fact]
    public void A_chain_goes_to_those_behind_and_weakens()
    {
        (Weapon.AttackPatternType, Weapon.EffectiveStats.chainTargetCount) = (WeaponAttackPatternType.Chain, 3);
        _stage.AddEnemy("enemy_4", 0.5f);
        // The enemy already struck counts towards the three chain targets, so two more follow.
        // enemy_0 stands in front of the source and is left out, and enemy_4 is one too far.
        Assert.True(_hits.ApplyChainFollowUp(_stage.Battle, Weapon, _stage.Enemies[1], _stage.Enemies, _callbacks, 0));
        Assert.Equal(["chain of 2", "enemy_2 -7 Chain", "enemy_3 -5 Chain"], _told);

        _told.Clear();
        Weapon.MasteryBonuses.MaxChainContinuationChance(1f);
        // Damage falls from 10 to 7, 5 and 3, and the fourth link stays at 3 instead of falling
        // further.
        _hits.ApplyChainFollowUp(_stage.Battle, Weapon, _stage.Enemies[0], _stage.Enemies, _callbacks, 2);
        Assert.Equal(["chain of 4", "enemy_1 -7 Chain", "enemy_2 -5 Chain", "enemy_3 -3 Chain", "enemy_4 -3 Chain"], _told);
    }

    [Fact]
    public void Perks_execute_chain_and_explode()
    {
        _procs.BindWeaponPerkProcStatsProvider(_ => new WeaponPerkProcStats
        {
            instantKillOnCritChance = 1f, chainLightningOnHitChance = 1f, explosionOnKillDamage = 20, stunOnProjectileHitChance = 1f,
            projectileImpactAoeDamage = 5,
        });
        Weapon.EffectiveStats.aoeRadius = 1f;
        // The hit is passed as not fatal, yet the explosion on a kill still happens, because the
        // certain execution turns it into one. The chain comes before the explosion, and the
        // projectile's own area perk comes last.
        FollowUp(_stage.Enemies[1], isCritical: true, isKilled: false);
        Assert.Equal(
            [
                "enemy_1 executed", "chain of 2", "enemy_2 -7 Chain", "enemy_3 -5 Chain", "enemy_1 exploded",
                "enemy_0 -20 PerkExplosion", "enemy_2 -20 PerkExplosion", "enemy_0 -5 AoE|Perk", "enemy_2 -5 AoE|Perk",
            ],
            _told);

        _told.Clear();
        // Without a provider no perk fires, and only the kill passed in as a flag is reported,
        // even though enemy_0 is still alive.
        _procs.BindWeaponPerkProcStatsProvider(null);
        FollowUp(_stage.Enemies[0], isCritical: false, isKilled: true);
        Assert.Equal(["enemy_0 killed"], _told);
    }

    /// <summary>
    /// Each whole 1 of the chance is one sure projectile, with at most three and none below zero.
    /// The fresh service with the same seed shows that certain results use up no random number.
    /// </summary>
    [Theory]
    [InlineData(2f, 2)]
    [InlineData(5f, 3)]
    [InlineData(-1f, 0)]
    public void Whole_chances_are_certain_and_draw_nothing(float chance, int expected)
    {
        Assert.Equal(expected, _procs.ResolveExtraProjectileCount(Weapon, chance));
        Assert.Equal(new CombatRandomService(1).NextFloat01(null), _random.NextFloat01(null));
    }

    /// <summary>
    /// A charge count of -1 means that none is given and the hit works it out from weapon, mastery
    /// and perks; other values here are taken as they stand.
    /// </summary>
    private bool Hit(EnemyRuntime enemy, int damage, bool isCritical = false, int charges = -1) =>
        _hits.ApplyHit(_stage.Battle, Weapon, enemy, damage, isCritical, _callbacks, out _, true, charges);

    /// <summary>
    /// Runs only the procs that follow a hit, without applying the hit itself, so the critical and
    /// kill flags are whatever the test claims.
    /// </summary>
    private void FollowUp(EnemyRuntime enemy, bool isCritical, bool isKilled) => _procs.ResolveWeaponProcFollowUps(
        _stage.Battle, Weapon, enemy, isCritical, false, isKilled, true, new Vector3(enemy.PathPosition, 0f), true, 10, _callbacks);
}
