/*
 * Lists ready-made test setups for masteries of Android, Molotov, Shaman, Chemist, Shotgun,
 * MrBlizzard and Marine. An entry is pure data: the card levels to set, the board, the hint to
 * watch for, and what follows the setup, which is a test wave in all but the Chemist 05 entry,
 * where a perk is looked for instead. Hints and primed counters take their numbers from the
 * mastery's content row, so a balance change needs no edit here. All weapons stand at tier 4, and
 * Android's level 10 scenario is in s_attackers.
 */
using Tindervale.Gameplay.Progression.Mastery;

namespace Tindervale.Gameplay.Debugging.Scenarios;

public static partial class MasteryScenarios
{
    /// <summary>
    /// Put the weapon under test first in Levels: WeaponId and FindMastery read only that entry,
    /// and a neighbour in its place would fill the hint with the wrong numbers. Labels need " - ",
    /// where StartName cuts them. MobsBeyondThreshold repeats only the first enemy: at a threshold
    /// of 5, Shotgun 15 (0 beyond) spawns five 1 HP enemies and then the one at 0.7, while
    /// MrBlizzard 15 (2 beyond) spawns seven. Marine 05 primes its counter to one below the cap, 4
    /// of 5 for example, so that a single kill fills it; Marine 10 primes it to the cap itself.
    /// </summary>
    private static readonly MasteryScenario[] s_abilities =
    [
        new("Android 05 - Shot Charge Damage", "AndroidShotChargeDamage",
            "android-05 counts one charge per shot up to {cap}; at {threshold}/{cap}, dmg={damage}.")
        {
            // Android comes first because its level 5 row supplies {cap}, {threshold} and
            // {damage}. ElectricCoil at level 0 is merely unlocked and has no place on the board
            // below. No counter is primed, so the charges must come from real shots. That works
            // because the bare 0.35f converts to a ScenarioMob with MaxHp 0, the practically
            // unkillable default, which lasts while the charges build up. As Expected is not set,
            // it falls back to "Expected: " plus the hint.
            Levels = [("Android", 5), ("ElectricCoil", 0)],
            Weapons = [new("Android", 4, 1, 1, "mastery-android-shot-charge")],
            Battle = new ScenarioBattle("AndroidShotChargeDamageBattleScenario", 0.35f),
        },
        new("Android 15 - Perk XP Bonus", "AndroidPerkXpBonus",
            "Applying an Android perk grants +{xp} XP.")
        {
            Levels = [("Android", 15)],
            Weapons = [new("Android", 4, 1, 1, "mastery-android-perk-xp")],
            OpensPerkChoice = true,
            Battle = new ScenarioBattle("AndroidPerkXpBonusBattleScenario", 0.35f),
        },
        new("Molotov 05 - Mine Expiry Grenade", "MolotovMineExpiryGrenade",
            "Mines that expire unexploded fill the counter to {threshold}/{threshold}; it resets and a mastery grenade hits around the "
                + "first alive enemy.")
        {
            Levels = [("Molotov", 5)],
            Weapons = [new("Molotov", 4, 1, 1, "mastery-molotov-mine-expiry")],
            Expected = "Expected: tier-4 Molotov has mastery effects through level 5.",
            Battle = new ScenarioBattle("MolotovMineExpiryGrenadeBattleScenario", 0.35f),
        },
        new("Molotov 10 - Timed Charge", "MolotovTimedCharge",
            "One timer-driven molotov-10 charge comes every {seconds} seconds.")
        {
            Levels = [("Molotov", 10)],
            Weapons = [new("Molotov", 4, 1, 1, "mastery-molotov-timed-charge")],
            Expected = "Expected: tier-4 Molotov has mastery effects through level 10.",
            Battle = new ScenarioBattle("MolotovTimedChargeBattleScenario", 0.35f),
        },
        new("Molotov 15 - Mine Pushback", "MolotovMinePushback",
            "Mine damage moves the enemy back by {radius} path distance.")
        {
            Levels = [("Molotov", 15)],
            Weapons = [new("Molotov", 4, 1, 1, "mastery-molotov-mine-pushback")],
            Expected = "Expected: tier-4 Molotov has mastery effects through level 15.",
            Battle = new ScenarioBattle("MolotovMinePushbackBattleScenario", 0.35f) { MineDamage = 1 },
        },
        new("Shaman 05 - Field Poison", "ShamanFieldPoison",
            "A direct hit on an enemy inside the Shaman's field cells adds +{charges} Poison; area hits and hits outside the "
                + "field do not.")
        {
            Levels = [("Shaman", 5)],
            Weapons = [new("Shaman", 4, 1, 1, "mastery-shaman-field-poison"), new("Marine", 4, 2, 1, "mastery-shaman-field-poison-marine")],
            Expected = "Expected: tier-4 Shaman setup has mastery effects through level 5.",
            Battle = new ScenarioBattle("ShamanFieldPoisonBattleScenario", Line(3, 0f)) { IsInField = true },
        },
        new("Shaman 10 - Adjacent Poison", "ShamanAdjacentPoison",
            "Direct hits of the adjacent Marine sometimes add +{charges} Poison ({chance} chance).")
        {
            Levels = [("Shaman", 10)],
            Weapons =
            [
                new("Shaman", 4, 1, 1, "mastery-shaman-adjacent-poison"),
                new("Marine", 4, 2, 1, "mastery-shaman-adjacent-poison-marine"),
            ],
            Expected = "Expected: tier-4 Shaman setup has mastery effects through level 10.",
            Battle = new ScenarioBattle("ShamanAdjacentPoisonBattleScenario", Line(20, 0.35f)),
        },
        new("Shaman 15 - Wave XP", "ShamanWaveXp",
            "Let the 1 HP debug mob die and inspect the wave completion reward. Each of the two Shamans should add +{xp} XP through the "
                + "shared wave XP reward flow.")
        {
            Levels = [("Shaman", 15)],
            Weapons = [new("Shaman", 4, 1, 1, "mastery-shaman-wave-xp"), new("Shaman", 4, 3, 1, "mastery-shaman-wave-xp-2")],
            Expected = "Expected: tier-4 Shaman setup has mastery effects through level 15.",
            Battle = new ScenarioBattle("ShamanWaveXpBattleScenario", new ScenarioMob(0.35f, 1))
            {
                FinishesAfterLastMob = true,
                LogsWaveXp = true,
            },
        },
        new("Chemist 05 - Bounce Perk", "ChemistBouncePerkScenario",
            "perk generation can offer the Chemist bounce perk.")
        {
            Levels = [("Chemist", 5)],
            Weapons = [new("Chemist", 4, 1, 1, "mastery-chemist-bounce-perk")],
            Expected = "Expected: tier-4 Chemist setup has mastery effects through level 5.",
            PerkKind = "WeaponSpecificProjectileBounceChance",
        },
        new("Chemist 10 - Adjacent Corrosion", "ChemistAdjacentCorrosion",
            "Direct hits of the adjacent Marine sometimes add +{charges} Corrosion ({chance} chance).")
        {
            Levels = [("Chemist", 10)],
            Weapons =
            [
                new("Chemist", 4, 1, 1, "mastery-chemist-adjacent-corrosion"),
                new("Marine", 4, 2, 1, "mastery-chemist-adjacent-corrosion-marine"),
            ],
            Expected = "Expected: tier-4 Chemist setup has mastery effects through level 10.",
            Battle = new ScenarioBattle("ChemistAdjacentCorrosionBattleScenario", Line(20, 0.35f)),
        },
        new("Chemist 15 - Corrosion Cooldown", "ChemistCorrosionCooldown",
            "Chemist ability is queued after setup. Ten debug mobs have HP=2x Chemist T4 attack damage ({hp}). Confirm a "
                + "Corroded enemy dies and the Chemist cooldown is reduced by {cooldown} seconds.")
        {
            Levels = [("Chemist", 15)],
            Weapons = [new("Chemist", 4, 1, 1, "mastery-chemist-corrosion-cooldown")],
            Expected = "Expected: tier-4 Chemist setup has mastery effects through level 15.",
            Battle = new ScenarioBattle("ChemistCorrosionCooldownBattleScenario", Line(10, 0.25f, 0.05f))
            {
                MobHpInHits = 2,
                LogsCooldownAfterDeath = true,
                QueuedCastWeaponId = "Chemist",
            },
        },
        new("Shotgun 05 - Projectile Count", "ShotgunProjectileCount",
            "multiShotProjectileCount={count}: as many Shotgun projectile hits per shot.")
        {
            Levels = [("Shotgun", 5)],
            Weapons = [new("Shotgun", 4, 1, 1, "mastery-shotgun-projectile-count")],
            Expected = "Expected: tier-4 Shotgun setup has mastery effects through level 5.",
            Battle = new ScenarioBattle("ShotgunProjectileCountBattleScenario", Line(3, 0.3f, 0.04f)),
        },
        new("Shotgun 10 - Trap Stun", "ShotgunTrapStun",
            "Mine damage events and at least one Stun from the {chance} chance.")
        {
            Levels = [("Shotgun", 10)],
            Weapons = [new("Shotgun", 4, 1, 1, "mastery-shotgun-trap-stun")],
            Expected = "Expected: tier-4 Shotgun setup has mastery effects through level 10.",
            Battle = new ScenarioBattle("ShotgunTrapStunBattleScenario", Line(12, 0.3f, 0.03f)) { MineDamage = 1 },
        },
        new("Shotgun 15 - Trap Kill Attack Speed", "ShotgunTrapKillAttackSpeed",
            "Mine kills reach {threshold}/{threshold}, the counter resets and Shotgun gets +{speed} attack speed for {seconds} "
                + "seconds while it shoots at the last enemy.")
        {
            Levels = [("Shotgun", 15)],
            Weapons = [new("Shotgun", 4, 1, 1, "mastery-shotgun-trap-kill-attack-speed")],
            Expected = "Expected: tier-4 Shotgun setup has mastery effects through level 15.",
            Battle = new ScenarioBattle("ShotgunTrapKillAttackSpeedBattleScenario", new ScenarioMob(0.3f, 1), 0.7f)
            {
                MobsBeyondThreshold = 0,
                MineDamage = 1,
                FinishesAfterLastMob = true,
            },
        },
        new("MrBlizzard 05 - Storm Geometry Damage", "MrBlizzardStormGeometry",
            "Field damage is {damage} higher per storm cell that is no road.")
        {
            Levels = [("MrBlizzard", 5)],
            Weapons = [new("MrBlizzard", 4, 1, 1, "mastery-mr-blizzard-storm-geometry")],
            Expected = "Expected: tier-4 MrBlizzard setup has mastery effects through level 5.",
            Battle = new ScenarioBattle("MrBlizzardStormGeometryBattleScenario", new ScenarioMob()) { IsInField = true },
        },
        new("MrBlizzard 10 - Adjacent Frost Damage", "MrBlizzardAdjacentFrost",
            "The adjacent Iceman adds +{damage} field damage.")
        {
            Levels = [("MrBlizzard", 10)],
            Weapons =
            [
                new("MrBlizzard", 4, 1, 1, "mastery-mr-blizzard-adjacent-frost"),
                new("Iceman", 4, 2, 1, "mastery-mr-blizzard-adjacent-frost-iceman"),
            ],
            Expected = "Expected: tier-4 MrBlizzard setup has mastery effects through level 10.",
            Battle = new ScenarioBattle("MrBlizzardAdjacentFrostBattleScenario", new ScenarioMob()) { IsInField = true },
        },
        new("MrBlizzard 15 - Storm Kill Explosion", "MrBlizzardStormKillExplosion",
            "Field kills reach {threshold}/{threshold}, the counter resets and an explosion at the storm's centre hits the "
                + "remaining enemy; one enemy may die to a direct hit.")
        {
            Levels = [("MrBlizzard", 15)],
            Weapons = [new("MrBlizzard", 4, 1, 1, "mastery-mr-blizzard-storm-kill-explosion")],
            Expected = "Expected: tier-4 MrBlizzard setup has mastery effects through level 15.",
            Battle = new ScenarioBattle("MrBlizzardStormKillExplosionBattleScenario", new ScenarioMob(0f, 1))
            {
                MobsBeyondThreshold = 2,
                IsInField = true,
                FinishesAfterLastMob = true,
            },
        },
        new("Marine 05 - Kill Reload Ammo", "MarineKillReloadAmmoBattleScenario",
            "Marine's kill brings marine-05 to {cap}/{cap}: reloadAmmo={cap}, and his bursts are as much longer. The trace's hit "
                + "line is taken before the kill and shows one less.")
        {
            Levels = [("Marine", 5)],
            Weapons = [new("Marine", 4, 1, 1, "mastery-marine-05")],
            Counter = static row => new ScenarioCounter(
                "marine-05", 0, row.chargeCap - 1, row.chargeCap, 0, MasteryCounterPersistence.PersistBetweenWaves,
                $"Marine kill charges to {row.chargeCap - 1}/{row.chargeCap}. "
                    + "Log Mastery State shows the current reload-ammo and max-charge bonuses.",
                "prime Marine kill charges for the mastery scenario."),
            Battle = new ScenarioBattle("MarineKillReloadAmmoBattleScenario", new ScenarioMob(0.35f, 1)),
        },
        new("Marine 10 - Max Charge Damage", "MarineMaxChargeDamageBattleScenario",
            "marine-05 stands at {cap}/{cap}, with reloadAmmo={cap} and dmg={damage}.")
        {
            Levels = [("Marine", 10)],
            Weapons = [new("Marine", 4, 1, 1, "mastery-marine-10")],
            Counter = static row => new ScenarioCounter(
                "marine-05", 0, row.chargeCap, row.chargeCap, 0, MasteryCounterPersistence.PersistBetweenWaves,
                $"Marine kill charges to {row.chargeCap}/{row.chargeCap}. "
                    + "Log Mastery State shows the current reload-ammo and max-charge bonuses.",
                "prime Marine kill charges for the mastery scenario."),
            Battle = new ScenarioBattle("MarineMaxChargeDamageBattleScenario", 0.35f),
        },
        new("Marine 15 - Adjacent Firing AS", "MarineAdjacentFiringAttackSpeedBattleScenario",
            "While Marine fires, the adjacent Android has atk={speed}; it returns to 0% at Marine's burst reload.")
        {
            Levels = [("Marine", 15), ("Android", 0)],
            Weapons = [new("Marine", 4, 1, 1, "mastery-marine-15"), new("Android", 4, 2, 1, "mastery-marine-15-adjacent-android")],
            Battle = new ScenarioBattle("MarineAdjacentFiringAttackSpeedBattleScenario", 0.35f),
        },
    ];
}
