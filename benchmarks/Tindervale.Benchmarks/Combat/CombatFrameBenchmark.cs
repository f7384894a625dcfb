/*
 * Times a combat frame under full load, and separately the refresh of the weapons' derived
 * numbers, on one stage that both benchmarks share. StartFight builds the board, hooks up mastery,
 * adds enemies and puddles, and then plays the fight itself for a while, so that measuring begins
 * with the air already full. Fight restores the enemies at intervals, which keeps the load from
 * fading however many calls are made.
 */
using System.Numerics;
using BenchmarkDotNet.Attributes;
using Tindervale.Gameplay.Battle.Backpack;
using Tindervale.Gameplay.Combat;
using Tindervale.Gameplay.Core.Weapons;
using Tindervale.Gameplay.Progression.Mastery;
using Tindervale.Gameplay.Progression.Mastery.Events;
using Tindervale.Gameplay.Tests.Combat;

namespace Tindervale.Benchmarks.Combat;

/// <summary>
/// One frame of a full fight: 35 weapons, 60 enemies and some 150 projectiles in the air, with fields, puddles and statuses.
/// It must stay under half a millisecond and allocate nothing.
/// </summary>
[MemoryDiagnoser]
public class CombatFrameBenchmark
{
    private const int EnemyCount = 60;
    /// <summary>
    /// Close below the int limit of 2,147,483,647, so there is little room to raise it.
    /// </summary>
    private const int ToughHp = 2_000_000_000;
    private const float Frame = 1f / 60f;
    /// <summary>
    /// At 60 frames a second this is 50 seconds of fighting before anything is measured.
    /// </summary>
    private const int FramesUntilSteady = 3000;

    private CombatStage _stage = null!;
    private int _frame;

    [GlobalSetup]
    public void StartFight()
    {
        // Each kind differs in targeting, status, impact shape, field effect or attack pattern, so
        // that one frame runs through many branches of the combat code.
        WeaponDefinitionData[] kinds =
        [
            Define("TheBoy", 1f),
            Define("Sniper", 1.3f, weapon => weapon.targetingPolicyType = WeaponTargetingPolicyType.HighestMaxHpFirstOnPathTieBreak),
            Define("Iceman", 0.9f, weapon => SetStatus(weapon, WeaponAppliedEffectType.Slow, WeaponTargetingPolicyType.PreferUnslowedOrWeakerSlow)),
            Define("GreenSnake", 1.1f, weapon => SetStatus(weapon, WeaponAppliedEffectType.Poison, WeaponTargetingPolicyType.PreferUnpoisonedOrWeakerPoison)),
            Define("Chemist", 1.4f, weapon => weapon.impactShapeType = WeaponImpactShapeType.Aoe),
            Define("MrBlizzard", 1.2f, weapon => weapon.enemyFieldEffect.effectType = EnemyFieldEffectType.AreaDamage),
            Define("Electrician", 0.8f, weapon => (weapon.attackPatternType, weapon.hitDeliveryType) = (WeaponAttackPatternType.Chain, WeaponHitDeliveryType.InstantHit)),
        ];
        var board = new List<BackpackPlacementData>();
        // Fills five columns by seven rows, and each of the seven kinds comes up five times. For i
        // = 12 the kind is 12 % 7 = 5, MrBlizzard, at column 2 and row 2.
        for (var i = 0; i < 35; i++) board.Add(TestWeapons.Place(kinds[i % kinds.Length].weaponId, i % 5, i / 5, id: $"w{i}"));
        _stage = CombatStage.WithStandingEnemies(kinds, 0, board);
        _stage.ProjectileSpeed = 1.9f;
        // Needs the stage, whose roster and combat events it uses, and must come before the
        // warm-up so that mastery hits are part of the steady state.
        UnlockMastery(kinds);
        // Spreads the enemies evenly, 9 / 60 = 0.15 apart, from 0 to 8.85.
        for (var i = 0; i < EnemyCount; i++) _stage.AddEnemy($"enemy_{i}", i * 9f / EnemyCount, maxHp: ToughHp);
        var puddle = new SpawnedWorldEffectStats { damage = 1, attackInterval = 0.5f, radius = 1f };
        for (var i = 0; i < 10; i++)
        {
            // The puddles lie one unit apart along x, and each belongs to a different one of the
            // first ten weapons.
            _stage.WorldEffects.SpawnPersistentMasteryAreaDamageEffect(
                _stage.Roster.Runtimes[i], new Vector3(i, 1.5f, 0f), puddle, WeaponAppliedEffectType.None);
        }

        for (var i = 0; i < FramesUntilSteady; i++) Fight();
        Console.WriteLine($"// {_stage.Projectiles.Projectiles.Count} projectiles in the air");
    }

    [Benchmark]
    public void Fight()
    {
        // Nobody may die, however long this runs.
        if (_frame++ % 1000 == 0)
        {
            // Runs on frame 0 and on every thousandth after it, warm-up included, which is about
            // every 17 seconds of the fight. Clearing the effects as well keeps charges from
            // piling up over a long measurement.
            foreach (var enemy in _stage.Enemies)
            {
                enemy.Heal(ToughHp);
                enemy.ClearNegativeEffects();
            }
        }

        _stage.Fight(Frame);
    }

    /// <summary>What follows every event that changes a weapon's worth.</summary>
    [Benchmark]
    public void RefreshWeapons() => _stage.Roster.RefreshDerivedCombatState();

    /// <summary>Three rows for each kind of weapon, whose hits make the board work its numbers out anew.</summary>
    private void UnlockMastery(WeaponDefinitionData[] kinds)
    {
        var database = new WeaponMasteryDatabaseSO();
        // Seven kinds with three rows each make 21 rows.
        database.ReplaceEffects(kinds.SelectMany(kind => new[]
        {
            Row(kind, WeaponMasteryEffectType.UniqueWeaponDamageBonus),
            Row(kind, WeaponMasteryEffectType.AdjacentFactionAttackSpeedBonus),
            Row(kind, WeaponMasteryEffectType.HitChargeDamageBonus),
        }));
        var roster = _stage.Roster;
        roster.BindWeaponMasteryRunContext(new WeaponMasteryRunContext(database, kinds, new WeaponMasteryLevelSource(new LevelOne())));
        // Enemies and battle are passed as functions, so they are looked up when an event is
        // handled. At this point the stage has no enemies yet.
        var mastery = new WeaponMasteryEventService(
            roster, _stage.Abilities, () => _stage.Enemies, () => _stage.Battle, _stage.Random, null);
        _stage.Combat.OnMasteryWeaponHit += mastery.HandleResolvedWeaponHit;
        _stage.Combat.OnWeaponFired += mastery.HandleWeaponFired;

        static WeaponMasteryEffectRow Row(WeaponDefinitionData kind, WeaponMasteryEffectType type) => new()
        {
            weaponId = kind.weaponId, effectId = type.ToString(), effectType = type, enabled = true, unlockLevel = 1,
            requiredFaction = WeaponMasteryFactionTag.Strike, damagePercent = 0.01f, attackSpeedPercent = 0.01f, chargeCap = 20,
        };
    }

    /// <summary>
    /// The tier callback gives all kinds the same critical, area, chain and field numbers. What
    /// sets a kind apart is its interval and what the change callback does.
    /// </summary>
    private static WeaponDefinitionData Define(string weaponId, float interval, Action<WeaponDefinitionData>? change = null) =>
        TestWeapons.Define(weaponId, 10, interval, change, tier =>
        {
            (tier.stats.critChance, tier.stats.critDamagePercent, tier.stats.effectCharges) = (0.2f, 0.5f, 1);
            (tier.stats.aoeRadius, tier.stats.chainTargetCount) = (0.9f, 3);
            (tier.fieldEffectStats.damage, tier.fieldEffectStats.attackInterval) = (2, 0.8f);
        });

    private static void SetStatus(WeaponDefinitionData weapon, WeaponAppliedEffectType status, WeaponTargetingPolicyType policy)
    {
        weapon.onHitEffect.effectType = status;
        weapon.targetingPolicyType = policy;
    }

    /// <summary>
    /// Reports level 1 for every weapon, which just meets the unlockLevel of 1 in the mastery rows,
    /// so no row is held back by its level.
    /// </summary>
    private sealed class LevelOne : IWeaponUpgradeLevelProvider
    {
        public int GetWeaponLevel(string? weaponId) => 1;
    }
}
