/*
 * Feeds faulty and sound mastery rows to the database validator and compares the issues it
 * reports. Nearly all tests go through the Validate helper, which puts the rows into a new
 * database and checks them against a list of known weapons. Row makes a row that is enabled and
 * has a supported unlock level, so a test adds only the parameters or faults it is about. The
 * tests go from the faults of one row, through types tied to a weapon, to rows that depend on each
 * other and to databases without rows.
 */
using Tindervale.Gameplay.Core;
using Tindervale.Gameplay.Core.Weapons;
using Tindervale.Gameplay.Progression.Mastery;
using Xunit;
using Type = Tindervale.Gameplay.Progression.Mastery.WeaponMasteryEffectType;

namespace Tindervale.Gameplay.Tests.Progression.Mastery;

public sealed class WeaponMasteryDatabaseValidatorTests
{
    /// <summary>
    /// Reads the public fields of WeaponIds by reflection, so a new id there is known here at once.
    /// Each field must be a static or constant string, or the cast or GetValue(null) fails.
    /// </summary>
    private static readonly WeaponDatabaseData s_weapons = new()
    {
        weapons = [.. typeof(GameConstants.WeaponIds).GetFields().Select(
            field => new WeaponDefinitionData { weaponId = (string)field.GetValue(null)! })],
    };

    [Fact]
    public void A_bad_row_has_all_its_faults_named()
    {
        // Only the unlock level and the enabled flag are set, so ids and type are missing and 7 is
        // no supported level.
        var report = Validate(new WeaponMasteryEffectRow { unlockLevel = 7, enabled = true });
        // Compared as a sequence, so the order of the checks matters. The message about
        // unsupported enabled rows comes last, after the faults of the row itself.
        Assert.Equal(
            [
                "DATA_MASTERY_WEAPON_ID_EMPTY", "DATA_MASTERY_EFFECT_ID_EMPTY", "DATA_MASTERY_UNLOCK_LEVEL_UNSUPPORTED",
                "DATA_MASTERY_EFFECT_TYPE_UNSUPPORTED", "DATA_MASTERY_ENABLED_UNSUPPORTED_RUNTIME_EFFECTS",
            ],
            report.Issues.Select(issue => issue.Code));
        // The location gives the row's index in the database, then weapon and effect id, each
        // shown as "?" when empty.
        Assert.Equal(
            $"Error DATA_MASTERY_WEAPON_ID_EMPTY {WeaponMasteryDatabaseSO.DefaultAssetPath}#effects[0](?/?): weaponId must not be empty.",
            report.Issues[0].ToString());
        // Unsupported rows share one issue that gives their number in brackets and lists them.
        Assert.Equal(
            "Enabled mastery rows without a foundation-runtime handler (1): " + WeaponMasteryDatabaseSO.DefaultAssetPath
            + "#effects[0](?/?) effectType=Unknown. Disable these rows until their handlers exist.",
            report.Issues[4].Message);
    }

    /// <summary>
    /// Each entry pairs a row with the starts of the messages it must cause, in order and split by
    /// "|". Ranges are probed just outside their end, such as 21 for 0..20 and 101 for 1..100. Row
    /// gives level 5, so the level 20 case sets its own.
    /// </summary>
    public static TheoryData<WeaponMasteryEffectRow, string> Faults => new()
    {
        { Row("Mine", Type.ExactWeaponCountStatusOnHit) with { requiredCount = 2, chancePercent = 0.5f, durationSeconds = 1f },
            "requiredWeaponId must not be empty for this effectType.|presentationKey must not be empty for this effectType." },
        { Row("Iceman", Type.TargetSlowDamageBonus), "requiredFaction must be set for this effectType." },
        { Row("Iceman", Type.UniqueWeaponDamageBonus), "damagePercent must be greater than zero for this effectType." },
        { Row("Iceman", Type.UniqueWeaponDamageBonus) with { damagePercent = 21f, critChancePercent = 1.5f, xpAmount = -1 },
            "damagePercent must be in range 0..20.|critChancePercent must be in range 0..1.|xpAmount must not be negative." },
        { Row("Lumberjack", Type.NoTreesProjectileCount, "woodcutter-15") with { requiredCount = 1 },
            "requiredCount must be greater than 1 for this effectType." },
        { Row("Firefighter", Type.BaseHpThresholdCritChanceBonus, "firefighter-15") with { threshold = 101, critChancePercent = 1f },
            "threshold must be in range 1..100 for BaseHpThresholdCritChanceBonus." },
        { Row("Iceman", Type.TemporaryBoardFill) with { targetWeaponId = "Nobody" },
            "targetWeaponId 'Nobody' was not found in weapon database." },
        { Row("Marine", Type.AuraKillStackingBonus) with { threshold = 5 },
            "damagePercent or attackSpeedPercent must be greater than zero.|Enabled mastery rows without a foundation-runtime handler" },
        { Row("Marine", Type.MaxChargeDamageBonus) with { chargeCap = 5, damagePercent = 1f },
            "MaxChargeDamageBonus requires an enabled same-weapon" },
        { Row("Marine", Type.AllStatsBonus) with { unlockLevel = 20 },
            "1 level 20 AllStatsBonus rows have zero values and need final tuning." },
    };

    [Theory]
    [MemberData(nameof(Faults))]
    public void Parameters_must_fit_the_type(WeaponMasteryEffectRow row, string messages)
    {
        var expected = messages.Split('|');
        var issues = Validate(row).Issues;
        // Equal counts make sure that a row causes no further issue; the loop alone would miss
        // extra ones at the end.
        Assert.Equal(expected.Length, issues.Count);
        for (var i = 0; i < expected.Length; i++) Assert.StartsWith(expected[i], issues[i].Message);
    }

    /// <summary>
    /// Support can hang on the weapon, the effect id or the presentation key. BounceChance works
    /// for the Chemist but not for GreenSnake, and a wave reward works as "global-20" but not as
    /// "moneybox-15". Case and outer spaces do not matter, as "shotgun " with "STUN" shows.
    /// </summary>
    [Theory]
    [InlineData(Type.BaseHpThresholdDamageBonus, "Firefighter", "firefighter-05", "", false)]
    [InlineData(Type.TrapStatusOnDamage, "Shotgun", "x", "Poison", false)]
    [InlineData(Type.TrapStatusOnDamage, "shotgun ", "x", "STUN", true)]
    [InlineData(Type.PerkUnlock, "Chemist", "x", "BounceChance", true)]
    [InlineData(Type.PerkUnlock, "GreenSnake", "x", "BounceChance", false)]
    [InlineData(Type.AdjacentStatusOnHit, "Shaman", "x", "", true)]
    [InlineData(Type.AdjacentStatusOnHit, "Chemist", "x", "", false)]
    [InlineData(Type.WaveRewardPercentBonus, "Mine", "global-20", "", true)]
    [InlineData(Type.WaveRewardPercentBonus, "Mine", "moneybox-15", "", false)]
    [InlineData(Type.VerticalWavePushback, "Firefighter", "firefighter-05", "", true)]
    [InlineData(Type.AbilityAreaSlow, "Marine", "x", "", false)]
    public void Some_types_work_for_one_weapon_only(Type type, string weaponId, string effectId, string key, bool isSupported)
    {
        var issues = Validate(Row(weaponId, type, effectId) with { presentationKey = key }).Issues;
        // Most of these rows lack parameters and so cause other issues too. Only the code for a
        // missing handler is looked at.
        Assert.Equal(!isSupported, issues.Any(issue => issue.Code == "DATA_MASTERY_ENABLED_UNSUPPORTED_RUNTIME_EFFECTS"));
    }

    [Fact]
    public void Rows_are_checked_against_each_other()
    {
        // The bonus at level 10 needs a counter of the same weapon that is already unlocked. At
        // level 5 the counter serves it; at 15 it would come too late and is reported as missing.
        var counter = Row("Marine", Type.KillChargeReloadAmmo, "marine-05") with { chargeAmount = 1, chargeCap = 30, unlockLevel = 5 };
        var bonus = Row("Marine", Type.MaxChargeDamageBonus, "marine-10") with { chargeCap = 30, damagePercent = 0.5f, unlockLevel = 10 };
        Assert.Empty(Validate(counter, bonus).Issues);
        Assert.Equal("DATA_MASTERY_SOURCE_COUNTER_MISSING", Assert.Single(Validate(counter with { unlockLevel = 15 }, bonus).Issues).Code);
        // Duplicates are found by trimmed ids, but the message quotes them with their spaces.
        Assert.Equal(
            "Duplicate mastery row for weaponId ' Marine ' and effectId 'marine-05 '.",
            Assert.Single(Validate(counter, counter with { weaponId = " Marine ", effectId = "marine-05 " }).Issues).Message);
    }

    [Fact]
    public void Excluded_weapons_are_only_mentioned()
    {
        var database = new WeaponMasteryDatabaseSO();
        database.ReplaceEffects([Row("General", Type.AbilityAreaSlow) with { chargeAmount = 1, durationSeconds = 1f }]);
        // The excluded id gives a single warning instead of an error, so the report as a whole
        // does not fail.
        var report = WeaponMasteryDatabaseValidator.Validate(database, s_weapons, new HashSet<string> { "General" });
        Assert.Equal((0, 1, false), (report.ErrorCount, report.WarningCount, report.HasErrors));
        Assert.Equal("weaponId 'General' is excluded from the weapon database.", report.Issues[0].Message);
    }

    [Fact]
    public void A_database_without_rows_is_an_error()
    {
        // A missing database is reported as an issue and does not throw.
        Assert.Equal("WeaponMasteryDatabase asset is missing.", WeaponMasteryDatabaseValidator.Validate(null, s_weapons).Issues[0].Message);
        // Without arguments the helper passes an empty array, so the database exists but holds no
        // rows.
        Assert.Equal("WeaponMasteryDatabase has no effect rows.", Validate().Issues[0].Message);
    }

    private static WeaponMasteryValidationReport Validate(params WeaponMasteryEffectRow[] rows)
    {
        var database = new WeaponMasteryDatabaseSO();
        // Rows set this way keep the spaces in their ids, so the validator has to trim for itself.
        database.ReplaceEffects(rows);
        return WeaponMasteryDatabaseValidator.Validate(database, s_weapons);
    }

    private static WeaponMasteryEffectRow Row(string weaponId, Type type, string effectId = "row") =>
        new() { weaponId = weaponId, effectType = type, effectId = effectId, unlockLevel = 5, enabled = true };
}
