/*
 * Describes, as data, the test boards on which a developer can check mastery effects of TheBoy,
 * Engineer, DamageFlag, SpeedFlag, Tomahawk and Firefighter. The array is filled when the class is
 * initialised, and All later joins it between the attackers and the abilities, so moving an entry
 * changes the order of stepping. An entry ties mastery levels to a weapon layout and to a sentence
 * that says what should be seen; all but the first also name a battle. Where the effect hangs on a
 * number of kills, a Counter function works out the starting count from the effect's row when it
 * is called, not while the array is built.
 */
using Tindervale.Gameplay.Progression.Mastery;

namespace Tindervale.Gameplay.Debugging.Scenarios;

public static partial class MasteryScenarios
{
    /// <summary>
    /// The two numbers before a weapon's last string are its cell: the Engineer at 1, 0 touches the
    /// coil at 0, 0 but not the one at 4, 4, which shows the case without the bonus. Moving a
    /// weapon can therefore make the expected text untrue. Two weapons of one kind carry different
    /// last strings, which tell them apart. Braces such as {speed} are literal text in the strings
    /// without a $, while the Counter strings are filled from the row. With a threshold of 10 the
    /// Tomahawk counter starts at 9, so the next kill casts; both flag counters start at 10, with
    /// the bonus already reached.
    /// </summary>
    private static readonly MasteryScenario[] s_supporters =
    [
        new("TheBoy 20 - All Stats", "AllStatsBonus",
            "The level-20 snapshot holds global-20.")
        {
            // The level equals the number in the title, and each weapon placed on a board has its
            // level set here under the same id. Helpers in the later entries get 0, so a bonus
            // seen on them comes from the mastery of the weapon under test and not from their own.
            // That weapon is listed first, which matters because ResolveFieldShift moves a board
            // until the field of its first weapon lies partly on the road. This entry needs
            // neither Battle nor Counter: its expectation is about what the snapshot holds, not
            // about anything that happens in a fight.
            Levels = [("TheBoy", 20)],
            Weapons = [new("TheBoy", 1, 0, 0, "mastery-theboy")],
        },
        new("Engineer 05 - Adjacent Target AS", "AdjacentWeaponAttackSpeedBonus",
            "The adjacent ElectricCoil has atk={speed}, the far one atk=0%.")
        {
            Levels = [("Engineer", 5), ("ElectricCoil", 0)],
            Weapons =
            [
                new("Engineer", 1, 1, 0, "mastery-engineer"),
                new("ElectricCoil", 1, 0, 0, "mastery-coil-adjacent"),
                new("ElectricCoil", 1, 4, 4, "mastery-coil-far"),
            ],
            Battle = new ScenarioBattle("EngineerAdjacentWeaponAttackSpeedBonusBattleScenario", 0.35f) { TellsPositions = true },
        },
        new("Engineer 10 - Coil Damage", "WeaponCountDamageBonus",
            "Both ElectricCoils have dmg={damage} for each coil on the board; the Engineer and other weapons do not.")
        {
            Levels = [("Engineer", 10), ("ElectricCoil", 0)],
            Weapons =
            [
                new("Engineer", 1, 1, 0, "mastery-engineer-damage"),
                new("ElectricCoil", 1, 0, 0, "mastery-coil-damage-a"),
                new("ElectricCoil", 1, 4, 4, "mastery-coil-damage-b"),
            ],
            Battle = new ScenarioBattle("EngineerWeaponCountDamageBonusBattleScenario", 0.35f) { TellsPositions = true },
        },
        new("Engineer 15 - Temporary Coil Fill", "TemporaryCoilFill",
            "After activation, Log Mastery State should show temporary ElectricCoil runtimes owned by the Engineer in every "
                + "free backpack cell; after the ability duration they must disappear while the permanent Coil remains. Use Dump "
                + "Damage Trace only if you also want to inspect the live Coils' attacks.")
        {
            Levels = [("Engineer", 15), ("ElectricCoil", 0)],
            Weapons = [new("Engineer", 4, 1, 1, "mastery-engineer-overdrive"), new("ElectricCoil", 1, 0, 0, "mastery-coil-existing")],
            Expected = "Expected: the Engineer's ability fills every free backpack cell with temporary ElectricCoils.",
            Battle = new ScenarioBattle("EngineerTemporaryCoilFillBattleScenario", 0.35f) { CastWeaponId = "Engineer" },
        },
        new("DamageFlag 05 - Single Damage Banner", "SingleTargetDamageBannerMultiplier",
            "The single DamageAura target, the Marine, has the doubled banner damage.")
        {
            Levels = [("DamageFlag", 5), ("Marine", 0)],
            Weapons = [new("DamageFlag", 1, 1, 1, "mastery-damageflag"), new("Marine", 1, 2, 1, "mastery-marine")],
            Battle = new ScenarioBattle("DamageFlagSingleTargetDamageBannerBattleScenario", 0.35f),
        },
        new("DamageFlag 10 - Banner Kill Stacks", "AuraKillStackingDamageBonus",
            "The counter is {threshold} and Marine has dmg={damage}; the counter resets at the next wave boundary.")
        {
            Levels = [("DamageFlag", 10), ("Marine", 0)],
            Weapons = [new("DamageFlag", 1, 1, 1, "mastery-damageflag-kill-stack"), new("Marine", 1, 2, 1, "mastery-marine-kill-stack")],
            Counter = static row => new ScenarioCounter(
                "damageflag-10", 0, row.threshold, 0, row.threshold, MasteryCounterPersistence.ResetBetweenWaves,
                $"DamageFlag 10 counter to {row.threshold}. Log Mastery State should show counter={row.threshold} and target "
                    + $"dmg={DebugText.Percent(row.damagePercent)}.",
                "prime DamageFlag 10 mastery counter for the runtime scenario.",
                "reset DamageFlag 10 mastery counter for the runtime scenario."),
            Battle = new ScenarioBattle("DamageFlagAuraKillStackingDamageBonusBattleScenario", 0.35f),
        },
        new("DamageFlag 15 - Banner Crit Damage", "AuraTargetCritDamageBonus",
            "Both adjacent aura targets have critDmg={critDamage}.")
        {
            Levels = [("DamageFlag", 15), ("Marine", 0), ("Sniper", 0)],
            Weapons =
            [
                new("DamageFlag", 1, 1, 1, "mastery-damageflag"),
                new("Marine", 1, 2, 1, "mastery-marine"),
                new("Sniper", 1, 1, 2, "mastery-sniper"),
            ],
            Battle = new ScenarioBattle("DamageFlagAuraTargetCritDamageBonusBattleScenario", 0.35f, 0.35f),
        },
        new("SpeedFlag 05 - Banner Kill Stacks", "SpeedFlagKillStackingAttackSpeed",
            "The counter is {threshold}; the adjacent Marine's attack-speed bonus is {speed} higher.")
        {
            Levels = [("SpeedFlag", 5), ("Marine", 0)],
            Weapons = [new("SpeedFlag", 1, 1, 1, "mastery-speedflag-kill-stack"), new("Marine", 1, 2, 1, "mastery-marine-kill-stack")],
            Counter = static row => new ScenarioCounter(
                "speedflag-05", 0, row.threshold, 0, row.threshold, MasteryCounterPersistence.ResetBetweenWaves,
                $"SpeedFlag 05 counter to {row.threshold}. Log Mastery State should show counter={row.threshold} and the adjacent "
                    + $"Marine's attack-speed bonus increased by {DebugText.Percent(row.attackSpeedPercent)}.",
                "prime SpeedFlag 05 mastery counter for the runtime scenario."),
            Battle = new ScenarioBattle("SpeedFlagBannerKillStackingAttackSpeedBattleScenario", 0.35f),
        },
        new("SpeedFlag 10 - Adjacent Electrified", "SpeedFlagAdjacentElectrified",
            "Each qualifying direct hit of the adjacent Marine adds one Electrified charge.")
        {
            Levels = [("SpeedFlag", 10), ("Marine", 0)],
            Weapons =
            [
                new("SpeedFlag", 1, 1, 1, "mastery-speedflag-adjacent-status"),
                new("Marine", 1, 2, 1, "mastery-marine-adjacent-status"),
            ],
            Battle = new ScenarioBattle("SpeedFlagAdjacentElectrifiedBattleScenario", 0.35f),
        },
        new("SpeedFlag 15 - Single AS Banner", "SingleTargetAttackSpeedBannerMultiplier",
            "The single AttackSpeedAura target keeps the doubled banner attack speed.")
        {
            Levels = [("SpeedFlag", 15), ("Marine", 0)],
            Weapons = [new("SpeedFlag", 1, 1, 1, "mastery-speedflag"), new("Marine", 1, 2, 1, "mastery-marine")],
            Battle = new ScenarioBattle("SpeedFlagSingleTargetAttackSpeedBannerBattleScenario", 0.35f),
        },
        new("Tomahawk 05 - Kill Charge Ability", "TomahawkKillChargeAbility",
            "Kill number {threshold} casts the maximum-tier ability without cooldown and resets the counter to 0.")
        {
            Levels = [("Tomahawk", 5)],
            Weapons = [new("Tomahawk", 4, 1, 1, "mastery-tomahawk-kill-charge")],
            Counter = static row => new ScenarioCounter(
                "tomahawk-05", row.threshold - 1, 0, row.threshold, row.threshold, MasteryCounterPersistence.PersistBetweenWaves,
                $"Tomahawk 05 counter to {row.threshold - 1}/{row.threshold}. The next Tomahawk kill must trigger a max-tier "
                    + "ability cast without cooldown and reset the counter to 0.",
                "prime Tomahawk 05 mastery counter for the runtime scenario."),
            Battle = new ScenarioBattle("TomahawkKillChargeAbilityBattleScenario", new ScenarioMob(0.55f, 1), 0.35f)
            {
                TellsPositions = true,
            },
        },
        new("Tomahawk 10 - Ability Attack Speed", "TomahawkAbilityAttackSpeed",
            "Marine's ability cast gives Tomahawk atk={speed} for {seconds} seconds, with the counter tomahawk-10:timer.")
        {
            Levels = [("Tomahawk", 10), ("Marine", 0)],
            Weapons = [new("Tomahawk", 4, 1, 1, "mastery-tomahawk-ability-speed"), new("Marine", 4, 4, 1, "mastery-marine-ability-caster")],
            Battle = new ScenarioBattle("TomahawkAbilityAttackSpeedBattleScenario", 0.35f) { QueuedCastWeaponId = "Marine" },
        },
        new("Tomahawk 15 - Ability Area Slow", "TomahawkAbilityAreaSlow",
            "Enemies in the ability field gain {charges} Slow charges per area tick.")
        {
            Levels = [("Tomahawk", 15)],
            Weapons = [new("Tomahawk", 4, 1, 1, "mastery-tomahawk-area-slow")],
            Battle = new ScenarioBattle("TomahawkAbilityAreaSlowBattleScenario", 0.35f) { QueuedCastWeaponId = "Tomahawk" },
        },
        new("Firefighter 05 - Wave Pushback", "FirefighterWavePushback",
            "Each wave washes the enemy back by {radius} path distance, until it has left the wave's column.")
        {
            Levels = [("Firefighter", 5)],
            Weapons = [new("Firefighter", 4, 3, 1, "mastery-firefighter-pushback")],
            Battle = new ScenarioBattle("FirefighterWavePushbackBattleScenario", new ScenarioMob()) { IsBeforeGate = true },
        },
        new("Firefighter 10 - Ability Wave Damage", "FirefighterAbilityWaveDamage",
            "The waves of the ability start taller and deal {damage} more within {radius} of the gate.")
        {
            Levels = [("Firefighter", 10)],
            Weapons = [new("Firefighter", 4, 3, 1, "mastery-firefighter-ability-wave")],
            Battle = new ScenarioBattle("FirefighterAbilityWaveDamageBattleScenario", new ScenarioMob())
            {
                IsBeforeGate = true,
                QueuedCastWeaponId = "Firefighter",
            },
        },
        new("Firefighter 15 - Wave Corrosion", "FirefighterWaveCorrosion",
            "With one Chemist on the board each wave is acid and adds {charges} Corrosion to those of the Chemist's own hits.")
        {
            Levels = [("Firefighter", 15), ("Chemist", 0)],
            Weapons =
            [
                new("Firefighter", 4, 3, 1, "mastery-firefighter-corrosion"),
                new("Chemist", 1, 0, 1, "mastery-firefighter-corrosion-chemist"),
            ],
            Battle = new ScenarioBattle("FirefighterWaveCorrosionBattleScenario", new ScenarioMob()) { IsBeforeGate = true },
        },
    ];
}
