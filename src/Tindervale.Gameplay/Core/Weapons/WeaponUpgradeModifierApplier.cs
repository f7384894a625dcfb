/*
 * Turns textual modifiers into changed battle numbers by reflection. BuildTierData first copies
 * the authored records, because the definitions are shared and must keep their values. ApplyAll
 * then passes the modifiers one by one to Apply, where FindTarget picks a record from the path's
 * prefix and FindField the public field in it. The class keeps no state between calls. Renaming a
 * public field of these records makes the modifiers that name it do nothing.
 */
using System.Globalization;
using System.Reflection;
using Tindervale.Engine.Core;

namespace Tindervale.Gameplay.Core.Weapons;

/// <summary>
/// Builds the numbers of a weapon at a merge tier and a meta upgrade level: a copy of the tier, changed by the levels' and
/// the tier's own modifiers. A modifier that matches no field is ignored.
/// </summary>
public sealed class WeaponUpgradeModifierApplier
{
    /// <summary>
    /// Cut off before the other prefixes are tried, so "tiers.stats.damage" and "stats.damage"
    /// reach the same field.
    /// </summary>
    private const string TiersPrefix = "tiers.";
    private const string StatsPrefix = "stats.";
    private const string FieldEffectStatsPrefix = "fieldEffectStats.";
    private const string SpawnedWorldEffectStatsPrefix = "spawnedWorldEffectStats.";
    private const string ActiveAbilityPrefix = "activeAbility.";
    private const string LegacyCritChargesName = "criticalEffectBonusCharges";

    /// <summary>
    /// Each modifier works on the result of the one before, so order matters: from 10, Add 5 then
    /// Multiply 2 gives 30, the other way round 25.
    /// </summary>
    public static float ApplyOperation(float current, WeaponProgressionOperation operation, float value) => operation switch
    {
        WeaponProgressionOperation.Set => value,
        WeaponProgressionOperation.Add => current + value,
        WeaponProgressionOperation.Multiply => current * value,
        _ => current,
    };

    /// <summary>
    /// Without a tier the result is an empty record; without a definition only the tier's own
    /// modifiers apply.
    /// </summary>
    public WeaponUpgradeResolvedTierData BuildTierData(
        WeaponDefinitionData? definition, WeaponTierData? tierData, int weaponLevel)
    {
        var resolved = new WeaponUpgradeResolvedTierData();
        if (tierData is null) return resolved;
        resolved.tier = tierData.tier;
        resolved.weaponLevel = Math.Max(0, weaponLevel);
        resolved.price = tierData.price;
        resolved.shotsPerBurst = tierData.shotsPerBurst;
        resolved.burstCooldownDuration = tierData.burstCooldownDuration;
        // Copy turns a null record into one with default values, so FindTarget has an object to
        // return for each prefix.
        resolved.stats = Copy(tierData.stats);
        resolved.fieldEffectStats = Copy(tierData.fieldEffectStats);
        resolved.spawnedWorldEffectStats = Copy(tierData.spawnedWorldEffectStats);
        if (definition?.GetResolvedActiveAbilityData(tierData.tier) is { } ability)
        {
            resolved.activeAbility = Copy(ability);
            // The copy of the ability still points at the authored stats, which a modifier would
            // then change for good; they need a copy of their own.
            resolved.activeAbility.spawnedWorldEffectStats = Copy(ability.spawnedWorldEffectStats);
            resolved.activeAbility.animation ??= new WeaponActiveAbilityAnimationHooksData();
            resolved.activeAbility.visuals ??= new WeaponActiveAbilityVisualHooksData();
        }

        // Level by level, whatever order they were authored in; level 0 always counts.
        var levels = (definition?.levels ?? []).Where(level => level is not null && level.level >= 0 && level.level <= Math.Max(0, weaponLevel));
        // OrderBy is stable, so entries of the same level keep their authored order.
        foreach (var level in levels.OrderBy(level => level.level)) ApplyAll(resolved, level.modifiers);
        // The tier comes last: its Set replaces what the levels did, and its Multiply scales their
        // gains too.
        ApplyAll(resolved, tierData.modifiers);
        return resolved;
    }

    private static void ApplyAll(WeaponUpgradeResolvedTierData resolved, WeaponProgressionModifierData[]? modifiers)
    {
        foreach (var modifier in modifiers ?? [])
        {
            if (!string.IsNullOrWhiteSpace(modifier?.path)) Apply(resolved, modifier);
        }
    }

    private static void Apply(WeaponUpgradeResolvedTierData resolved, WeaponProgressionModifierData modifier)
    {
        var target = FindTarget(resolved, TrimPrefix(modifier.path.Trim(), TiersPrefix), out var name);
        if (FindField(target, name) is not { } field) return;
        var value = field.GetValue(target);
        if (value is int or float)
        {
            // Invariant culture reads "1.1" alike on every machine; text that is no number leaves
            // the field alone.
            if (!float.TryParse(modifier.value, NumberStyles.Float, CultureInfo.InvariantCulture, out var operand)) return;
            var result = ApplyOperation(Convert.ToSingle(value, CultureInfo.InvariantCulture), modifier.operation, operand);

            // "NaN" and "Infinity" parse as numbers, and huge ones overflow.
            if (!float.IsFinite(result)) return;
            // Integers are rounded after each modifier: 10 times 1.12 gives 11, and again 12, not
            // 13. The cast to object keeps the int an int; otherwise both branches would become
            // float, which SetValue refuses for an int field.
            field.SetValue(target, value is int ? Numbers.RoundToInt(result) : (object)result);
        }
        else if (modifier.operation != WeaponProgressionOperation.Set) return;
        else if (field.FieldType == typeof(string)) field.SetValue(target, modifier.value);
        else if (field.FieldType.IsEnum && Enum.TryParse(field.FieldType, modifier.value, true, out var member))
            field.SetValue(target, member);
    }

    /// <summary>
    /// Splits a path into record and field name: "fieldEffectStats.damage" gives the field effect's
    /// stats and "damage".
    /// </summary>
    private static object FindTarget(WeaponUpgradeResolvedTierData resolved, string path, out string name)
    {
        if (HasPrefix(path, FieldEffectStatsPrefix, out name)) return resolved.fieldEffectStats;
        if (HasPrefix(path, SpawnedWorldEffectStatsPrefix, out name)) return resolved.spawnedWorldEffectStats;
        if (HasPrefix(path, ActiveAbilityPrefix, out name))
        {
            // A tier without the ability gets an empty one to write to; its kind stays None unless
            // a modifier sets it.
            resolved.activeAbility ??= new WeaponActiveAbilityData();
            return HasPrefix(name, SpawnedWorldEffectStatsPrefix, out name)
                ? resolved.activeAbility.spawnedWorldEffectStats
                : resolved.activeAbility;
        }

        name = TrimPrefix(path, StatsPrefix);
        // The stats win over the tier: "damage" is found there, while "shotsPerBurst" is not and
        // goes to the tier.
        return FindField(resolved.stats, name) is null ? resolved : resolved.stats;
    }

    /// <summary>
    /// Finds fields only, by exact case. The older charge name is a property on the stats, so it is
    /// translated to the field behind it.
    /// </summary>
    private static FieldInfo? FindField(object target, string name) => target.GetType().GetField(
        name == LegacyCritChargesName ? nameof(WeaponStatsData.critBonusEffectCharges) : name,
        BindingFlags.Instance | BindingFlags.Public);

    /// <summary>When the prefix is missing, <paramref name="rest"/> is the whole path.</summary>
    private static bool HasPrefix(string path, string prefix, out string rest)
    {
        rest = TrimPrefix(path, prefix);
        return rest.Length < path.Length;
    }

    private static string TrimPrefix(string path, string prefix) =>
        path.StartsWith(prefix, StringComparison.Ordinal) ? path[prefix.Length..] : path;

    /// <summary>
    /// Shallow: numbers and strings are independent afterwards, but nested records are still those
    /// of the source.
    /// </summary>
    private static T Copy<T>(T? source) where T : class, new()
    {
        var copy = new T();
        if (source is null) return copy;
        foreach (var field in typeof(T).GetFields(BindingFlags.Instance | BindingFlags.Public))
            field.SetValue(copy, field.GetValue(source));
        return copy;
    }
}
