/*
 * Lists ready-made test setups for masteries of Iceman, TheBoy, GreenSnake, Electrician and
 * Sniper, and for Android's level 10. Most entries start a wave of lasting enemies; TheBoy 15
 * shows shop offers instead, and GreenSnake 05 looks for a perk. No entry primes a counter, so
 * charges build up from hits in the battle. No entry sets its own Expected text either, so the
 * log's promise is the hint itself. Weapons stand at tier 1, except for TheBoy's shop scenario,
 * which uses tier 3.
 */
namespace Tindervale.Gameplay.Debugging.Scenarios;

public static partial class MasteryScenarios
{
    /// <summary>
    /// Board positions and extra weapons are part of each test. Electrician entries place exactly
    /// two, since their hints depend on that count, and a third would spoil them. Some weapons are
    /// there to show what must not count: the distant Android in Sniper 15, SpeedFlag in Iceman 15,
    /// and the Marine offer in TheBoy 15. An InstanceId is also the id of the weapon's runtime, so
    /// the two Electricians on one board end in "-a" and "-b", while separate scenarios can reuse
    /// "mastery-iceman".
    /// </summary>
    private static readonly MasteryScenario[] s_attackers =
    [
        new("Iceman 05 - Hit Counter", "IcemanHitCounterBattleScenario",
            "snowman-05 gains hit charges and resets its counter after {cap} hits that dealt damage.")
        {
            // This level picks the content row that fills {cap}, and it also unlocks the masteries
            // up to it. Raising it to 10 would read another row and add the reset slow to what is
            // seen here. The "05" in the label is plain text that is not derived from this value,
            // so change both together. The single enemy at a quarter of the road has the default
            // health, so it can take the {cap} damaging hits that the counter needs to reset.
            Levels = [("Iceman", 5)],
            Weapons = [new("Iceman", 1, 2, 1, "mastery-iceman")],
            Battle = new ScenarioBattle("IcemanHitCounterBattleScenario", 0.25f) { IsNamedByScenario = true, TellsPositions = true },
        },
        new("Iceman 10 - Reset Slow", "IcemanChargeResetSlowBattleScenario",
            "With no other Frost weapon, the hit that resets the counter of snowman-05 gives every alive enemy {charges} "
                + "Slow charges.")
        {
            Levels = [("Iceman", 10)],
            Weapons = [new("Iceman", 1, 2, 1, "mastery-iceman")],
            Battle = new ScenarioBattle("IcemanChargeResetSlowBattleScenario", 0.15f, 0.45f, 0.75f)
            {
                IsNamedByScenario = true,
                TellsPositions = true,
            },
        },
        new("Iceman 15 - Target Slow Damage", "IcemanTargetSlowDamageBattleScenario",
            "After snowman-05 is full and snowman-10 slows, the next Iceman hit on the slowed target deals more. "
                + "SpeedFlag only raises the attack speed and is no Frost weapon.")
        {
            Levels = [("Iceman", 15), ("SpeedFlag", 15)],
            Weapons = [new("SpeedFlag", 1, 1, 1, "mastery-speedflag-support"), new("Iceman", 1, 2, 1, "mastery-iceman")],
            Battle = new ScenarioBattle("IcemanTargetSlowDamageBattleScenario", 0.35f) { IsNamedByScenario = true, TellsPositions = true },
        },
        new("TheBoy 05 - Unique Damage", "UniqueWeaponDamageBonusBattleScenario",
            "kid-05 adds damage for three distinct weapon ids on the board.")
        {
            Levels = [("TheBoy", 5), ("Marine", 0), ("Android", 0)],
            Weapons =
            [
                new("TheBoy", 1, 0, 0, "mastery-theboy"),
                new("Marine", 1, 2, 0, "mastery-marine"),
                new("Android", 1, 4, 1, "mastery-android"),
            ],
            Battle = new ScenarioBattle("UniqueWeaponDamageBonusBattleScenario", 0.35f) { IsNamedByScenario = true, TellsPositions = true },
        },
        new("TheBoy 10 - Adjacent Poison", "TheBoyAdjacentPoisonBattleScenario",
            "With a GreenSnake beside it, TheBoy's direct hits add +{charges} Poison.")
        {
            Levels = [("TheBoy", 10), ("GreenSnake", 0)],
            Weapons = [new("TheBoy", 1, 1, 1, "mastery-theboy"), new("GreenSnake", 1, 2, 1, "mastery-green-snake-poison-neighbor")],
            Battle = new ScenarioBattle("TheBoyAdjacentPoisonBattleScenario", 0.35f) { IsNamedByScenario = true, TellsPositions = true },
        },
        new("TheBoy 15 - Shop Discount", "TheBoyHighestTierShopDiscountScenario",
            "normal TheBoy offers have discount=3, final price is clamped to at least 1, and non-TheBoy offers are "
                + "unchanged.")
        {
            Levels = [("TheBoy", 15)],
            Weapons = [new("TheBoy", 3, 1, 1, "mastery-theboy-tier3")],
            ShopWeaponIds = ["TheBoy", "TheBoy", "Marine"],
        },
        new("GreenSnake 05 - DoubleShot Perk", "GreenSnakeDoubleShotPerkScenario",
            "perk generation can offer the GreenSnake double shot.")
        {
            Levels = [("GreenSnake", 5)],
            Weapons = [new("GreenSnake", 1, 2, 1, "mastery-green-snake")],
            PerkKind = "WeaponSpecificExtraDelayedProjectileChance",
        },
        new("GreenSnake 10 - Critical Area", "GreenSnakeCriticalAreaBattleScenario",
            "A critical GreenSnake hit deals matching damage (trace type MasteryCriticalArea) and Poison to enemies "
                + "within radius {radius}. The enemies stand in the Sniper's critical area, so that such hits come at once.")
        {
            Levels = [("GreenSnake", 10), ("Sniper", 5)],
            Weapons = [new("Sniper", 1, 1, 1, "mastery-green-snake-sniper"), new("GreenSnake", 1, 2, 1, "mastery-green-snake")],
            Battle = new ScenarioBattle("GreenSnakeCriticalAreaBattleScenario", Line(3, 0f))
            {
                IsInField = true,
                IsNamedByScenario = true,
                TellsPositions = true,
            },
        },
        new("GreenSnake 15 - Clean Poison", "GreenSnakeCleanTargetPoisonBattleScenario",
            "The first damaging hit on a clean target adds +{charges} Poison after the normal Poison; later hits on the poisoned"
                + " target do not.")
        {
            Levels = [("GreenSnake", 15)],
            Weapons = [new("GreenSnake", 1, 2, 1, "mastery-green-snake")],
            Battle = new ScenarioBattle("GreenSnakeCleanTargetPoisonBattleScenario", 0.35f)
            {
                MobName = "clean debug mob",
                IsNamedByScenario = true,
                TellsPositions = true,
            },
        },
        new("Electrician 05 - Exact Count AS", "ExactWeaponCountAttackSpeedBonus",
            "With exactly two Electricians both have electrician-05 and atk={speed}.")
        {
            Levels = [("Electrician", 5)],
            Weapons = [new("Electrician", 1, 0, 0, "mastery-electrician-a"), new("Electrician", 1, 2, 3, "mastery-electrician-b")],
            Battle = new ScenarioBattle("ElectricianExactWeaponCountAttackSpeedBonusBattleScenario", 0.35f) { TellsPositions = true },
        },
        new("Electrician 10 - Direct Hit Stun", "ExactWeaponCountStunOnHit",
            "Exactly two Electricians give direct hits a {chance} chance to stun for {seconds} s.")
        {
            Levels = [("Electrician", 10)],
            Weapons =
            [
                new("Electrician", 1, 0, 0, "mastery-electrician-stun-a"),
                new("Electrician", 1, 2, 3, "mastery-electrician-stun-b"),
            ],
            Battle = new ScenarioBattle("ElectricianExactWeaponCountStunOnHitBattleScenario", 0.35f) { TellsPositions = true },
        },
        new("Electrician 15 - Chain Continuation", "ExactWeaponCountChainContinuation",
            "Chains continue past their target limit with {chance} rolls (chainContinuation={chance}).")
        {
            Levels = [("Electrician", 15)],
            Weapons =
            [
                new("Electrician", 1, 0, 0, "mastery-electrician-chain-a"),
                new("Electrician", 1, 2, 3, "mastery-electrician-chain-b"),
            ],
            Battle = new ScenarioBattle("ElectricianExactWeaponCountChainContinuationBattleScenario", 0.2f, 0.38f, 0.56f, 0.74f)
            {
                TellsPositions = true,
            },
        },
        new("Sniper 05 - Critical Area", "CriticalAreaCreation",
            "criticalAreaChance={crit}; hits on a target inside the Sniper field are critical.")
        {
            Levels = [("Sniper", 5)],
            Weapons = [new("Sniper", 1, 2, 0, "mastery-sniper-critical-area")],
            Battle = new ScenarioBattle("SniperCriticalAreaCreationBattleScenario", new ScenarioMob())
            {
                TellsPositions = true,
                IsInField = true,
            },
        },
        new("Sniper 10 - Distance Damage", "DistanceDamageBonus",
            "The floored straight distance in cells between the Sniper's centre and the enemy's, not the distance on the "
                + "road, sets the damage multiplier before the critical roll.")
        {
            Levels = [("Sniper", 10)],
            Weapons = [new("Sniper", 1, 2, 0, "mastery-sniper-distance")],
            Battle = new ScenarioBattle("SniperDistanceDamageBonusBattleScenario", 0.35f) { TellsPositions = true },
        },
        new("Sniper 15 - Adjacent Faction AS", "AdjacentFactionAttackSpeedBonus",
            "atk={speed} from the adjacent Strike weapon; the distant Android adds nothing.")
        {
            Levels = [("Sniper", 15), ("Marine", 0), ("Android", 0)],
            Weapons =
            [
                new("Marine", 1, 0, 0, "mastery-marine"),
                new("Sniper", 1, 2, 0, "mastery-sniper"),
                new("Android", 1, 4, 2, "mastery-android"),
            ],
            Battle = new ScenarioBattle("SniperAdjacentFactionAttackSpeedBonusBattleScenario", 0.35f) { TellsPositions = true },
        },
        new("Android 10 - Faction Crit Damage", "FactionTypeCritDamageBonus",
            "The crit damage bonus follows the number of distinct Electricity weapon ids.")
        {
            Levels = [("Android", 10), ("ElectricCoil", 0), ("Marine", 0)],
            Weapons =
            [
                new("Android", 1, 0, 0, "mastery-android"),
                new("ElectricCoil", 1, 3, 0, "mastery-coil"),
                new("Marine", 1, 0, 3, "mastery-marine"),
            ],
            Battle = new ScenarioBattle("AndroidFactionCritDamageBattleScenario", 0.35f),
        },
    ];
}
