/*
 * Gathers the problems of the mastery table in a report instead of stopping at the first. Validate
 * returns early only when the database is missing or empty. Otherwise each row passes through
 * CheckIdentity, CheckParameters and CheckRanges, and CheckKillCharges then compares rows with one
 * another. Rows without a handler and level 20 rows without values are collected in the loop and
 * reported afterwards as one entry for each kind.
 */
using Tindervale.Gameplay.Core;
using Tindervale.Gameplay.Core.Weapons;
using Type = Tindervale.Gameplay.Progression.Mastery.WeaponMasteryEffectType;

namespace Tindervale.Gameplay.Progression.Mastery;

/// <summary>
/// Checks the authored mastery rows, for authors and content tests. The game never runs it: rows it cannot act on simply do
/// nothing there.
/// </summary>
public static class WeaponMasteryDatabaseValidator
{
    /// <summary>
    /// Findings give this path as their place, whichever database object is passed in.
    /// </summary>
    private const string Asset = WeaponMasteryDatabaseSO.DefaultAssetPath;
    private const float HighestBonus = 20f;
    /// <summary>
    /// Chances are fractions of 1, so 0.25 passes and 25 is reported.
    /// </summary>
    private const float HighestChance = 1f;
    private const int HighestUnlockLevel = 20;
    private const string MissingParameter = "DATA_MASTERY_PARAM_MISSING";
    private const string ParameterRange = "DATA_MASTERY_PARAM_RANGE";

    public static IReadOnlyList<int> SupportedUnlockLevels { get; } = Array.AsReadOnly([5, 10, 15, HighestUnlockLevel]);

    /// <param name="excludedWeaponIds">Weapons left out of the weapon database on purpose: their rows may stay.</param>
    public static WeaponMasteryValidationReport Validate(
        WeaponMasteryDatabaseSO? database, WeaponDatabaseData? weaponDatabase, IReadOnlySet<string>? excludedWeaponIds = null)
    {
        var report = new WeaponMasteryValidationReport();
        if (database is null)
        {
            report.AddError("ASSET_MASTERY_DATABASE_MISSING", Asset, "WeaponMasteryDatabase asset is missing.");
            return report;
        }

        if (database.Effects.Count == 0)
        {
            report.AddError("DATA_MASTERY_DATABASE_EMPTY", Asset, "WeaponMasteryDatabase has no effect rows.");
            return report;
        }

        // Null weapons and blank ids are dropped and the others trimmed, to match the trimmed ids
        // of the rows. Without a weapon database the set is empty, and each weapon id that a row
        // names is then reported.
        var weaponIds = (weaponDatabase?.weapons ?? [])
            .Select(weapon => weapon?.weaponId?.Trim() ?? "").Where(id => id.Length > 0).ToHashSet(StringComparer.Ordinal);
        // CheckIdentity adds to this set as the loop goes on, so of two equal rows the later one
        // is reported.
        var knownRows = new HashSet<string>(StringComparer.Ordinal);
        var unsupportedRows = new List<string>();
        var untunedRows = 0;
        for (var i = 0; i < database.Effects.Count; i++)
        {
            var row = database.Effects[i];
            var source = GetSource(i, row);
            // Being excluded turns the unknown weapon error into a warning and lifts the demand
            // for a handler. Parameters and ranges are checked all the same.
            var isExcluded = row.weaponId is not null && excludedWeaponIds?.Contains(row.weaponId.Trim()) == true;
            CheckIdentity(report, source, row, weaponIds, isExcluded, knownRows);
            CheckParameters(report, source, row, weaponIds);
            CheckRanges(report, source, row);
            if (row.enabled && !isExcluded && !WeaponMasteryParameterRule.IsSupported(row))
                unsupportedRows.Add($"{source} effectType={row.effectType}");
            // All four values must be 0 for a row to count as untuned; a single one that is filled
            // takes it off the list. Rows that are switched off count too.
            if (row is
                {
                    unlockLevel: HighestUnlockLevel, effectType: Type.AllStatsBonus,
                    damagePercent: 0f, attackSpeedPercent: 0f, critChancePercent: 0f, critDamagePercent: 0f,
                }) untunedRows++;
        }

        CheckKillCharges(report, database.Effects);
        if (unsupportedRows.Count > 0)
        {
            report.AddError(
                "DATA_MASTERY_ENABLED_UNSUPPORTED_RUNTIME_EFFECTS", Asset,
                FormattableString.Invariant($"Enabled mastery rows without a foundation-runtime handler ({unsupportedRows.Count}): ")
                + string.Join("; ", unsupportedRows) + ". Disable these rows until their handlers exist.");
        }

        if (untunedRows > 0)
        {
            report.AddWarning(
                "DATA_MASTERY_LEVEL20_TBD", Asset,
                FormattableString.Invariant($"{untunedRows} level 20 AllStatsBonus rows have zero values and need final tuning."));
        }

        return report;
    }

    private static string GetSource(int index, in WeaponMasteryEffectRow row)
    {
        // The index starts at 0 and a blank id shows as "?", so the fourth row without a weapon id
        // ends in "#effects[3](?/bow-05)".
        return FormattableString.Invariant($"{Asset}#effects[{index}]({Show(row.weaponId)}/{Show(row.effectId)})");

        static string Show(string? id) => string.IsNullOrWhiteSpace(id) ? "?" : id;
    }

    private static void CheckIdentity(
        WeaponMasteryValidationReport report, string source, in WeaponMasteryEffectRow row, HashSet<string> weaponIds,
        bool isExcluded, HashSet<string> knownRows)
    {
        var hasWeaponId = !string.IsNullOrWhiteSpace(row.weaponId);
        var hasEffectId = !string.IsNullOrWhiteSpace(row.effectId);
        // The else keeps a blank id from being reported a second time as an unknown weapon.
        if (!hasWeaponId) report.AddError("DATA_MASTERY_WEAPON_ID_EMPTY", source, "weaponId must not be empty.");
        else if (!weaponIds.Contains(row.weaponId!.Trim()))
        {
            if (isExcluded)
            {
                report.AddWarning(
                    "REF_MASTERY_DISABLED_WEAPON", source, $"weaponId '{row.weaponId}' is excluded from the weapon database.");
            }
            else report.AddError("REF_MASTERY_WEAPON_ID", source, $"weaponId '{row.weaponId}' was not found in weapon database.");
        }

        if (!hasEffectId) report.AddError("DATA_MASTERY_EFFECT_ID_EMPTY", source, "effectId must not be empty.");
        // The key is added only when both ids are filled, so rows with blanks never count as
        // duplicates of each other. The separator keeps "ab" with "c" apart from "a" with "bc".
        if (hasWeaponId && hasEffectId && !knownRows.Add(row.weaponId!.Trim() + "|" + row.effectId!.Trim()))
        {
            report.AddError(
                "DUPLICATE_MASTERY_EFFECT_ROW", source,
                $"Duplicate mastery row for weaponId '{row.weaponId}' and effectId '{row.effectId}'.");
        }

        if (!SupportedUnlockLevels.Contains(row.unlockLevel))
            report.AddError("DATA_MASTERY_UNLOCK_LEVEL_UNSUPPORTED", source, "unlockLevel must be one of 5, 10, 15, or 20.");
        if (row.effectType == Type.Unknown)
            report.AddError("DATA_MASTERY_EFFECT_TYPE_UNSUPPORTED", source, "effectType must be a supported enum value.");
    }

    private static void CheckParameters(
        WeaponMasteryValidationReport report, string source, in WeaponMasteryEffectRow row, HashSet<string> weaponIds)
    {
        // References are checked even on rows that are switched off, whereas required parameters
        // matter only on enabled rows whose type has a rule.
        CheckReference(report, source, "REF_MASTERY_TARGET_WEAPON", nameof(row.targetWeaponId), row.targetWeaponId, weaponIds);
        CheckReference(report, source, "REF_MASTERY_REQUIRED_WEAPON", nameof(row.requiredWeaponId), row.requiredWeaponId, weaponIds);
        if (!row.enabled || WeaponMasteryParameterRule.Find(row.effectType) is not { } rule) return;
        foreach (var field in rule.RequiredFields.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            if (FindGap(row, field) is { } gap) report.AddError(MissingParameter, source, $"{field} {gap} for this effectType.");
        }

        // Either value is enough here, which the list of required fields cannot express, since it
        // demands each field it names. A row with 0 and 0.05 passes; one with 0 and 0 is reported.
        if (row is { effectType: Type.AuraKillStackingBonus, damagePercent: <= 0f, attackSpeedPercent: <= 0f })
            report.AddError(MissingParameter, source, "damagePercent or attackSpeedPercent must be greater than zero.");
    }

    private static void CheckReference(
        WeaponMasteryValidationReport report, string source, string code, string field, string? weaponId, HashSet<string> weaponIds)
    {
        // A blank reference passes, because whether the field must be filled is decided by the
        // rule of the effect type.
        if (!string.IsNullOrWhiteSpace(weaponId) && !weaponIds.Contains(weaponId.Trim()))
            report.AddError(code, source, $"{field} '{weaponId}' was not found in weapon database.");
    }

    /// <summary>What is wrong with a parameter that the row needs; null when it is filled.</summary>
    private static string? FindGap(in WeaponMasteryEffectRow row, string field)
    {
        // For this type the answer depends on requiredCount alone, whichever field is asked about.
        // It must be above 1 because the source resolver ignores such a row at 1 or less.
        if (row.effectType == Type.NoTreesProjectileCount) return row.requiredCount > 1 ? null : "must be greater than 1";
        // The field is found by its name, so the names in RequiredFields must match public fields
        // of the row exactly. After a rename in only one place GetField returns null and this
        // throws. Text has to be matched before IConvertible, which strings implement as well, or
        // it would be read as a number.
        return typeof(WeaponMasteryEffectRow).GetField(field)!.GetValue(row) switch
        {
            null => "must not be empty",
            string text => string.IsNullOrWhiteSpace(text) ? "must not be empty" : null,
            WeaponMasteryFactionTag faction => faction == WeaponMasteryFactionTag.None ? "must be set" : null,
            IConvertible number => number.ToSingle(null) > 0f ? null : "must be greater than zero",
            _ => null,
        };
    }

    /// <summary>
    /// Runs for each row, switched off or not, so a row is already within its limits when an author
    /// enables it.
    /// </summary>
    private static void CheckRanges(WeaponMasteryValidationReport report, string source, in WeaponMasteryEffectRow row)
    {
        Within(row.damagePercent, nameof(row.damagePercent), HighestBonus);
        Within(row.attackSpeedPercent, nameof(row.attackSpeedPercent), HighestBonus);
        Within(row.critDamagePercent, nameof(row.critDamagePercent), HighestBonus);
        Within(row.critChancePercent, nameof(row.critChancePercent), HighestChance);
        Within(row.chancePercent, nameof(row.chancePercent), HighestChance);
        NotNegative(row.radius, nameof(row.radius));
        NotNegative(row.durationSeconds, nameof(row.durationSeconds));
        NotNegative(row.cooldownDeltaSeconds, nameof(row.cooldownDeltaSeconds));
        NotNegative(row.requiredCount, nameof(row.requiredCount));
        NotNegative(row.chargeAmount, nameof(row.chargeAmount));
        NotNegative(row.chargeCap, nameof(row.chargeCap));
        NotNegative(row.threshold, nameof(row.threshold));
        NotNegative(row.coinAmount, nameof(row.coinAmount));
        NotNegative(row.xpAmount, nameof(row.xpAmount));
        // Stricter than the check for negative values: 0 is refused too, since IsBaseLow in the
        // source resolver accepts only 1 to 100 and the row would never apply.
        if (row is
            {
                effectType: Type.BaseHpThresholdDamageBonus or Type.BaseHpThresholdAttackSpeedBonus or Type.BaseHpThresholdCritChanceBonus,
                threshold: < 1 or > 100,
            }) report.AddError(ParameterRange, source, $"threshold must be in range 1..100 for {row.effectType}.");

        void Within(float value, string field, float maximum)
        {
            // Written as a negated range so that NaN is reported: each comparison with NaN is
            // false, and a test for "below 0 or above the maximum" would let it through.
            if (!(value >= 0f && value <= maximum))
                report.AddError(ParameterRange, source, FormattableString.Invariant($"{field} must be in range 0..{maximum}."));
        }

        void NotNegative(float value, string field)
        {
            // Negated for the same reason. Whole numbers are converted to float on the way in, so
            // one helper serves both kinds.
            if (!(value >= 0f)) report.AddError(ParameterRange, source, $"{field} must not be negative.");
        }
    }

    /// <summary>A bonus for full kill charges needs a row that counts them, and not one that comes later.</summary>
    private static void CheckKillCharges(WeaponMasteryValidationReport report, IReadOnlyList<WeaponMasteryEffectRow> rows)
    {
        for (var i = 0; i < rows.Count; i++)
        {
            var bonus = rows[i];
            // Skips rows that are not enabled bonuses, and bonuses with a matching counting row. A
            // bonus at level 15 with a cap of 20 accepts a counting row with a cap of 20 at level
            // 5, 10 or 15, but not at 20, where the charges would start too late. The caps must be
            // equal because HasFullKillCharges finds the row by its cap, and the effect id must be
            // filled because the counter is looked up by it.
            if (bonus is not { enabled: true, effectType: Type.MaxChargeDamageBonus } || rows.Any(row =>
                    row is { enabled: true, effectType: Type.KillChargeReloadAmmo, chargeCap: > 0 }
                    && Ids.Same(row.weaponId, bonus.weaponId) && !string.IsNullOrWhiteSpace(row.effectId)
                    && row.chargeCap == bonus.chargeCap && row.unlockLevel <= bonus.unlockLevel)) continue;
            report.AddError(
                "DATA_MASTERY_SOURCE_COUNTER_MISSING", GetSource(i, bonus),
                "MaxChargeDamageBonus requires an enabled same-weapon KillChargeReloadAmmo row with the same chargeCap and unlockLevel "
                + "not greater than the bonus row.");
        }
    }
}
