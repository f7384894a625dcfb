/*
 * Casts one ability of each kind on a small stage and checks what it does to enemies, weapons, the
 * base and the board, and that timed effects end again. Create places the casting weapon "W" and a
 * distant "Far" before four enemies, and Cast starts the ability and insists that it succeeds.
 * Some tests then call Step through Run, which moves the whole stage, while others tick only the
 * ability effects to choose exact times. In the latter case cooldowns and projectiles stand still.
 */
using Tindervale.Gameplay.Battle.Enemies;
using Tindervale.Gameplay.Combat;
using Tindervale.Gameplay.Core;
using Tindervale.Gameplay.Core.Weapons;
using Tindervale.Gameplay.Progression.Mastery;
using Tindervale.Gameplay.Progression.Perks;
using Xunit;
using static Tindervale.Gameplay.Core.Weapons.WeaponActiveAbilityKind;
using static Tindervale.Gameplay.Tests.Combat.TestWeapons;

namespace Tindervale.Gameplay.Tests.Combat.Abilities;

/// <summary>What each kind of ability does. The weapon "w" never attacks by itself; four enemies of 1000 HP stand still.</summary>
public sealed class AbilityEffectTests
{
    [Theory]
    [InlineData(SelfAttackSpeedBoost)]
    [InlineData(ElectricianOverload)]
    public void Some_shoot_faster_for_a_while(WeaponActiveAbilityKind kind)
    {
        var stage = Create(kind, ability => (ability.duration, ability.attackSpeedMultiplier) = (2f, 4f));
        var weapon = Cast(stage);
        // The multiplier divides the interval: 100 / 4 = 25. Once the two seconds are over the old
        // value must be back.
        Assert.Equal(25f, stage.Roster.ResolveAttackInterval(weapon));
        Run(stage, 2f);
        Assert.Equal(100f, stage.Roster.ResolveAttackInterval(weapon));
    }

    [Fact]
    public void The_overload_leads_a_chain_through_all()
    {
        var stage = Create(
            ElectricianOverload, ability => ability.duration = 2f,
            weapon =>
            {
                weapon.attackPatternType = WeaponAttackPatternType.Chain;
                weapon.hitDeliveryType = WeaponHitDeliveryType.InstantHit;
                // With an interval of 100 the weapon would not shoot in the single step below
                // unless it starts ready.
                weapon.startsReady = true;
            },
            tier => tier.stats.chainTargetCount = 2);
        Cast(stage);
        stage.Step();
        // The tier allows only two targets, but the overload reaches all four, with hits that
        // weaken from 10 to 7, 5 and 3.
        Assert.Equal([990, 993, 995, 997], Hp(stage));
    }

    [Theory]
    [InlineData(false, 1, 30)]
    [InlineData(true, 0, 0)]
    public void The_ice_fisher_freezes_those_who_were_there_when_he_began(bool isSlowBlocked, int holds, int slow)
    {
        var stage = Create(
            IcemanFieldFreeze,
            ability => (ability.duration, ability.effectCharges, ability.animation.usesReleaseEvent) = (1f, 30, true),
            blockRules: new EnemyEffectBlockRules(isSlowBlocked, false, false, false));
        Cast(stage);
        // Added between cast and release, so it shows that the targets are chosen when the cast
        // starts and not when the ability is released.
        var late = stage.AddEnemy("late", 0f);
        var dying = stage.Enemies[0];
        stage.Abilities.HandleAbilityReleaseEvent("w", 1, stage.Roster);
        Assert.Equal((holds, holds, 0), (dying.AbilityStopLockCount, dying.AbilityFreezeVisualLockCount, late.AbilityStopLockCount));
        dying.ApplyDamage(9999);
        // The hold lasts 1 second. The enemy that died meanwhile must be let go as well, but gets
        // no slow charges.
        stage.AbilityEffects.Tick(1.25f);
        Assert.Equal((0, 0, 0), (dying.AbilityStopLockCount, dying.AbilityFreezeVisualLockCount, dying.SlowCharges));
        Assert.Equal((slow, 0), (stage.Enemies[1].SlowCharges, late.SlowCharges));
        // The hold ended 0.25 seconds before the end of this tick, and that remainder is handed to
        // the enemy as movement it may catch up on. An enemy that cannot be slowed was never held,
        // so nothing is pending.
        Assert.Equal(!isSlowBlocked, stage.Enemies[1].TryConsumePendingInitialMovementDelta(out var seconds));
        Assert.Equal(isSlowBlocked ? 0f : 0.25f, seconds);
    }

    [Fact]
    public void Overlapping_holds_are_counted_and_a_reset_lets_go()
    {
        var stage = Create(AndroidShockStop, ability => (ability.duration, ability.effectCharges) = (1f, 5));
        Cast(stage);
        stage.AbilityEffects.Tick(0.5f);
        // Only the effects were ticked, so the weapon still has its cooldown and its cast state.
        // Both must be cleared before it can cast again while the first hold is running.
        stage.Abilities.ResetAllCooldowns(stage.Roster.Runtimes);
        stage.Roster.Get("w").ActiveAbility.State.EndCombatState();
        Cast(stage);
        var enemy = stage.Enemies[0];
        // Holds are counted per cast and charges add up, 5 + 5 = 10. With a mere flag, the end of
        // the first hold would free the enemy too early.
        Assert.Equal((2, 10, 0), (enemy.AbilityStopLockCount, enemy.ElectrifiedCharges, enemy.AbilityFreezeVisualLockCount));
        // The first hold has now had its full second, while the second has half of its own left.
        stage.AbilityEffects.Tick(0.5f);
        Assert.Equal(1, enemy.AbilityStopLockCount);
        stage.AbilityEffects.Reset();
        Assert.Equal(0, enemy.AbilityStopLockCount);
    }

    [Fact]
    public void The_bog_holds_and_poisons_those_in_it()
    {
        var stage = Create(ShamanFieldPoisonTrap, ability => (ability.duration, ability.effectCharges) = (1f, 4), OwnField);
        Cast(stage);
        // The field takes the ability over only with this refresh. Only the second enemy stands
        // inside the field, so it alone is held and poisoned.
        stage.Fields.RefreshActiveAbilityModifiers(stage.Roster.Runtimes);
        Assert.True(stage.Fields.Runtimes[0].IsShamanFieldPoisonTrapActive);
        Assert.Equal([(0, 0), (1, 4), (0, 0), (0, 0)], stage.Enemies.Select(enemy => (enemy.AbilityStopLockCount, enemy.PoisonCharges)));
        Run(stage, 1f);
        Assert.False(stage.Enemies[1].HasAbilityStop);
    }

    [Fact]
    public void The_traps_kill_what_stands_on_them_and_hurt_bosses()
    {
        var stage = Create(ShotgunTrapExecution, ability => ability.flatDamage = 400, OwnField);
        stage.AddEnemy("boss", 4f, isBoss: true);
        var told = new List<string>();
        stage.AbilityEffects.OnEnemyInstantKilledByAbility += (_, enemy) => told.Add($"{enemy.RuntimeId} killed");
        stage.AbilityEffects.OnShotgunTrapBossDamaged += (_, enemy) => told.Add($"{enemy.RuntimeId} hurt");
        Cast(stage);
        // The ordinary enemy dies although 400 damage would not use up its 1000 HP. The boss only
        // loses the flat 400 and is not reported as killed.
        Assert.Equal(["boss hurt", "enemy_1 killed"], told);
        Assert.Equal([1000, 1000, 1000, 600], Hp(stage));
    }

    [Fact]
    public void Acid_takes_a_share_of_hp_and_allows_for_the_bonus_against_bosses()
    {
        var stage = Create(ChemistCorrosiveBurst, ability =>
            (ability.normalCurrentHpReductionPercent, ability.bossCurrentHpReductionPercent, ability.effectCharges) = (0.3f, 0.1f, 15));
        stage.AddEnemy("boss", 9f, isBoss: true);
        // Armor must not shrink a share of current HP: this enemy ends at 700 like the others.
        stage.Enemies[0].Armor = 0.5f;
        var perks = new GlobalPerkCombatStats { bossDamagePercentBonus = 0.25f };
        stage.Battle.BindGlobalPerkCombatStatsProvider(() => perks);
        // Battle and effects need the same perks. The battle adds 25% against bosses, so the
        // effect has to allow for it, or the 10% share would cost 125 HP instead of 100.
        stage.AbilityEffects.BindGlobalPerkCombatStatsProvider(() => perks);
        Cast(stage);
        Assert.Equal([700, 700, 700, 700, 900], Hp(stage));
        Assert.All(stage.Enemies, enemy => Assert.Equal(15, enemy.CorrosionCharges));
    }

    [Fact]
    public void A_blast_reaches_all_even_if_the_dying_take_others_along()
    {
        var stage = Create(
            MolotovGlobalBlast, ability => ability.damageMultiplier = 1.5f, changeTiers: tier => tier.spawnedWorldEffectStats.damage = 40);
        stage.Enemies[3].ApplyDamage(990);
        // The fourth enemy has 10 HP left and dies of the blast, and its death takes two others
        // out of the very list the blast is working on. The blast must cope with a list that
        // shrinks under it.
        stage.Battle.OnEnemyDied += _ => stage.Enemies.RemoveRange(1, 2);
        Cast(stage);
        // The world effect's 40 damage times 1.5 makes 60, so the one left has 940.
        Assert.Equal([940], Hp(stage));
    }

    [Fact]
    public void A_lumberjack_heals_the_base_up_to_its_start()
    {
        var stage = Create(LumberjackBaseHeal, ability => ability.baseMaxHpHealPercent = 0.25f);
        stage.Battle.RunState.BaseHp = 60f;
        Cast(stage);
        // The share is taken from the full 100 HP and adds 25. A quarter of the 60 that are left
        // would give only 75.
        Assert.Equal(85f, stage.Battle.RunState.BaseHp);
    }

    [Fact]
    public void A_marine_gets_critical_shots_that_do_not_count_towards_his_burst()
    {
        var stage = Create(
            MarineBurstCriticalRush, ability => ability.bonusShots = 2, weapon => weapon.attackPatternType = WeaponAttackPatternType.Burst,
            tier => (tier.shotsPerBurst, tier.burstCooldownDuration, tier.stats.attackInterval) = (1, 9f, 0.125f));
        var weapon = Cast(stage);
        Assert.True(weapon.ActiveAbility.State.IsActive);
        Assert.Equal((2, 2), (weapon.TemporaryBonusBurstShotsRemaining, weapon.TemporaryGuaranteedCritShotsRemaining));
        Run(stage, 2f);
        // The loss of 30 is three hits of 10: two bonus shots and the one of the normal burst. If
        // bonus shots counted, the rest would have begun after the first.
        Assert.Equal((false, true, 970), (weapon.ActiveAbility.State.IsActive, weapon.IsInBurstCooldown, stage.Enemies[0].CurrentHp));
    }

    [Theory]
    [InlineData(SpeedFlagGlobalAttackSpeedAura, WeaponSupportEffectType.AttackSpeedAura, 0, 3f)]
    [InlineData(DamageFlagGlobalDamageAura, WeaponSupportEffectType.DamageAura, 3, 0f)]
    [InlineData(MineGoldDamageAura, WeaponSupportEffectType.DamageAura, int.MaxValue, 0f)]
    public void Banners_and_gold_reach_everybody_for_a_while(
        WeaponActiveAbilityKind kind, WeaponSupportEffectType support, int damage, float speed)
    {
        var stage = Create(
            kind, ability => ability.duration = 1f, weapon => weapon.supportEffectType = support,
            tier => (tier.stats.attackInterval, tier.stats.supportEffectValue) = (0f, 3f));
        // As much gold as an int can hold. Adding the weapon's own damage to such a bonus must not
        // wrap round into a negative number, which the range check below would catch.
        stage.AbilityEffects.BindCurrentCurrencyProvider(() => int.MaxValue);
        Cast(stage);
        // "Far" stands at the other end of the board from the caster, so the bonus is seen to
        // reach beyond neighbours.
        var far = stage.Roster.Get("far");
        Assert.Equal((damage, speed), (far.AuraBonuses.bonusDamage, far.AuraBonuses.bonusAttackSpeedPercent));
        Assert.InRange(far.EffectiveStats.damage, damage, int.MaxValue);
        Run(stage, 1.1f);
        // The bonuses are worked out anew before they are read, now without the expired aura.
        stage.Roster.RefreshDerivedCombatState();
        Assert.Equal((0, 0f), (far.AuraBonuses.bonusDamage, far.AuraBonuses.bonusAttackSpeedPercent));
    }

    [Fact]
    public void Snakes_fly_one_by_one_and_are_spent_without_an_enemy()
    {
        var stage = Create(
            GreenSnakePoisonBarrage,
            ability => (ability.projectileCount, ability.shotDelay, ability.effectCharges) = (3, 0.25f, 3),
            weapon => weapon.onHitEffect.effectType = WeaponAppliedEffectType.Poison);
        Cast(stage);
        // The first snake leaves with the cast itself, the others follow at intervals of 0.25.
        Assert.Single(stage.Projectiles.Projectiles);
        stage.AbilityEffects.Tick(0.125f);
        Assert.Single(stage.Projectiles.Projectiles);
        stage.AbilityEffects.Tick(1f);
        // After 1.125 seconds the second is 0.875 late and carries that time along. A long tick
        // still launches only one, although a third would have been due at 0.5.
        Assert.Equal([0f, 0.875f], stage.Projectiles.Projectiles.Select(projectile => projectile.InitialSimulationDeltaSeconds));
        var enemies = stage.Enemies.ToArray();
        stage.Enemies.Clear();
        // The third snake comes due with nobody to aim at and is used up. That is why none follows
        // when the enemies are back.
        stage.AbilityEffects.Tick(0.25f);
        stage.Enemies.AddRange(enemies);
        stage.AbilityEffects.Tick(1f);
        Assert.Equal(2, stage.Projectiles.Projectiles.Count);
        Run(stage, 1f);
        // Two snakes arrive with 3 charges each.
        Assert.Equal(6, enemies.Sum(enemy => enemy.PoisonCharges));
    }

    [Fact]
    public void The_last_wave_ends_the_firefighters_cast()
    {
        var stage = Create(
            FirefighterWaveBarrage,
            ability => (ability.projectileCount, ability.shotDelay, ability.animation.usesFinishEvent) = (2, 0.5f, true),
            weapon => weapon.attackPatternType = WeaponAttackPatternType.VerticalWave);
        var weapon = Cast(stage);
        // The first wave comes one full second after the cast, so nothing has flown at 0.875.
        stage.AbilityEffects.Tick(0.875f);
        Assert.Empty(stage.Projectiles.Projectiles);
        stage.AbilityEffects.Tick(0.125f);
        Assert.Single(stage.Projectiles.Projectiles);
        Assert.True(stage.AbilityEffects.HasRunningFirefighterWaveBarrage(weapon, 1));
        Assert.True(weapon.IsNormalAttackLockedByAbility);
        // The second and last wave leaves now and unlocks the weapon. Nobody reported the finish
        // event the ability asks for, so the barrage itself must end the cast.
        stage.AbilityEffects.Tick(0.5f);
        Assert.False(weapon.IsNormalAttackLockedByAbility || stage.AbilityEffects.HasRunningFirefighterWaveBarrage(weapon, 1));
    }

    [Theory]
    [InlineData(TomahawkThrownField, 1, 1)]
    [InlineData(MutantAcidMassBarrage, 5, 5)]
    public void Some_throw_what_leaves_an_area(WeaponActiveAbilityKind kind, int count, int areas)
    {
        var stage = Create(kind, ability =>
        {
            ability.projectileCount = count;
            ability.spawnedWorldEffectStats = new SpawnedWorldEffectStatsData
            {
                damage = 1, attackInterval = 1f, radius = 1f, lifetime = 9f, minNormalizedPath = 0.8f, maxNormalizedPath = 0.2f,
            };
        });
        Cast(stage);
        Run(stage, 1f);
        Assert.Equal(areas, stage.WorldEffects.Runtimes.Count);
        Assert.All(stage.WorldEffects.Runtimes, area => Assert.InRange(area.WorldPosition.X, 1f, 8f));
    }

    [Fact]
    public void An_engineer_fills_the_board_with_coils_and_takes_them_away()
    {
        var engineer = Define("Engineer", 0, 0f, weapon =>
        {
            weapon.battleSummon = new() { summonedWeaponId = "ElectricCoil" };
            weapon.activeAbility = new() { kind = EngineerCoilOverdrive, duration = 1f, targetCount = 3 };
        });
        var stage = CombatStage.WithStandingEnemies([engineer, Define("ElectricCoil")], 1, [Place("Engineer", tier: 4)]);
        var database = new WeaponMasteryDatabaseSO();
        database.ReplaceEffects(
        [
            new WeaponMasteryEffectRow
            {
                weaponId = "Engineer", effectId = "fill", unlockLevel = 1, enabled = true,
                effectType = WeaponMasteryEffectType.TemporaryBoardFill, targetWeaponId = "ElectricCoil",
            },
        ]);
        // Bound before the cast, because the coils come from this mastery effect, which level 1
        // just unlocks.
        stage.Roster.BindWeaponMasteryRunContext(
            new WeaponMasteryRunContext(database, [engineer], new WeaponMasteryLevelSource(new LevelOne())));
        // One cell is named twice and must get only one coil, so two are expected.
        stage.AbilityEffects.BindEngineerTemporaryCoilCellsProvider(_ => [new GridCoord(1, 0), new GridCoord(2, 0), new GridCoord(1, 0)]);
        Assert.True(stage.Abilities.TryCastRandomReadyOfWeaponType(stage.Battle, stage.Roster, "Engineer", out _, out _));
        var coils = stage.Roster.Runtimes.Where(weapon => weapon.WeaponId == "ElectricCoil");
        // The coils take over the engineer's tier 4 and the ability's target count of 3. The query
        // is lazy and reads the roster at this point.
        Assert.Equal([(4, 3), (4, 3)], coils.Select(coil => (coil.Tier, coil.TemporaryTargetCountOverride)));
        Run(stage, 1.1f);
        Assert.Equal("engineer", Assert.Single(stage.Roster.Runtimes).RuntimeId);
    }

    private static void OwnField(WeaponDefinitionData weapon) => weapon.enemyFieldEffect.effectType = EnemyFieldEffectType.AreaDamage;

    private static IEnumerable<int> Hp(CombatStage stage) => stage.Enemies.Select(enemy => enemy.CurrentHp);

    private static void Run(CombatStage stage, float seconds)
    {
        // The comparison includes the end, so at least one frame more than the given time is
        // played and effects of exactly that length are over.
        for (var i = 0; i * CombatStage.Frame <= seconds; i++) stage.Step();
    }

    private static WeaponRuntime Cast(CombatStage stage)
    {
        Assert.True(stage.Abilities.TryCastRandomReadyOfWeaponType(stage.Battle, stage.Roster, "W", out var weapon, out _));
        return weapon!;
    }

    /// <summary>
    /// The ability is set after the change to the weapon and would replace one set there. The
    /// interval of 100 keeps both weapons from shooting unless a test shortens it or lets them
    /// start ready.
    /// </summary>
    private static CombatStage Create(
        WeaponActiveAbilityKind kind, Action<WeaponActiveAbilityData> changeAbility, Action<WeaponDefinitionData>? change = null,
        Action<WeaponTierData>? changeTiers = null, EnemyEffectBlockRules blockRules = default)
    {
        var ability = new WeaponActiveAbilityData { kind = kind };
        changeAbility(ability);
        var weapon = Define("W", attackInterval: 100f, change: change, changeTiers: changeTiers);
        weapon.activeAbility = ability;
        return CombatStage.WithStandingEnemies(
            [weapon, Define("Far", attackInterval: 100f)], 4, [Place("W", 4, 1, tier: 4), Place("Far", 0, 6)], blockRules: blockRules);
    }

    private sealed class LevelOne : IWeaponUpgradeLevelProvider
    {
        public int GetWeaponLevel(string? weaponId) => 1;
    }
}
