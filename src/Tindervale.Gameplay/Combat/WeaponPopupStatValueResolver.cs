/*
 * Looks up single numbers for a weapon popup from authored or upgraded tier data, without a weapon
 * in battle. Both instance methods unpack their kind of tier data and meet in TryResolve, which
 * sends summon and support stats to the static helpers and reads the rest straight from the stats
 * it was given. Summon stats come from the summoned weapon's own definition at the summoner's
 * tier, so they need the database. Nothing is stored between calls, and a false result comes with
 * the value 0.
 */
using Tindervale.Gameplay.Core.Weapons;

namespace Tindervale.Gameplay.Combat;

/// <summary>The numbers that info popups show for a weapon's tier, outside of any run. False for what does not apply.</summary>
public sealed class WeaponPopupStatValueResolver
{
    /// <summary>A stat of the weapons that this one summons.</summary>
    /// <param name="weaponLevel">The summoner's card level, at which they fight; null for their numbers as authored.</param>
    public static bool TryResolveBattleSummonStat(
        WeaponDatabaseData? weaponDatabase, WeaponDefinitionData? weaponDefinition, int tier, WeaponStatType statType,
        out float value, int? weaponLevel = null)
    {
        value = 0f;
        var summonedId = weaponDefinition?.GetResolvedSummonedWeaponId();
        // The summoned weapon must have data for the same tier number as its summoner. A tier
        // below 1, which is also what callers pass for missing tier data, ends here.
        if (tier < 1 || string.IsNullOrWhiteSpace(summonedId)
            || weaponDatabase?.FindWeaponDefinition(summonedId) is not { } summoned
            || summoned.GetTierData(tier) is not { } summonedTier) return false;
        // Without a level the summoned weapon's authored stats are used; any level, 0 included,
        // goes through the upgrade applier.
        var stats = WeaponBaseStatsFactory.Create(
            weaponLevel is { } level ? new WeaponUpgradeModifierApplier().BuildTierData(summoned, summonedTier, level).stats : summonedTier.stats);
        switch (statType)
        {
            case WeaponStatType.BattleSummonTotalDamage:
                // Damage comes from the summoned weapon and the count from the summoner: 12 damage
                // and 3 summons give 36. A negative count is taken as 0. The cast comes first, so
                // the product is formed as a float. The definition cannot be null here, since a
                // summoned id was read from it.
                value = (float)stats.damage * Math.Max(0, weaponDefinition!.GetResolvedSummonCount());
                return true;
            case WeaponStatType.BattleSummonCritChance:
                value = stats.critChance;
                return true;
            case WeaponStatType.BattleSummonCritDamagePercent:
                value = stats.critDamagePercent;
                return true;
            default:
                return false;
        }
    }

    /// <summary>
    /// Takes only the tier number from the tier data and passes no level, so the result is always
    /// the authored one; null tier data becomes tier 0 and gives false.
    /// </summary>
    public static bool TryResolveBattleSummonStat(
        WeaponDatabaseData? weaponDatabase, WeaponDefinitionData? weaponDefinition, WeaponTierData? tierData,
        WeaponStatType statType, out float value) =>
        TryResolveBattleSummonStat(weaponDatabase, weaponDefinition, tierData?.tier ?? 0, statType, out value);

    public static bool TryResolveSupportStat(
        WeaponDefinitionData? weaponDefinition, WeaponStatsData? stats, WeaponSupportEffectType expectedSupportEffectType,
        out float value)
    {
        // The effect type alone decides the result: a matching weapon without stats gives true
        // with 0, and a null definition matches no type.
        var hasStat = weaponDefinition?.supportEffectType == expectedSupportEffectType;
        value = hasStat ? stats?.supportEffectValue ?? 0f : 0f;
        return hasStat;
    }

    public static bool TryResolveBattleSummonCount(WeaponDefinitionData? weaponDefinition, out float value)
    {
        // Having a summoned id is enough for true, even when the count comes out as 0. The
        // database is not asked whether that weapon exists.
        var hasSummon = !string.IsNullOrWhiteSpace(weaponDefinition?.GetResolvedSummonedWeaponId());
        value = hasSummon ? Math.Max(0, weaponDefinition!.GetResolvedSummonCount()) : 0f;
        return hasSummon;
    }

    /// <summary>Resolves a stat of the tier as authored, without upgrades.</summary>
    public bool TryResolveBaseStatValue(
        WeaponDatabaseData? weaponDatabase, WeaponDefinitionData? weaponDefinition, WeaponTierData? tierData,
        WeaponStatType statType, out float value) => TryResolve(
        weaponDatabase, weaponDefinition, tierData?.tier ?? 0, weaponLevel: null, tierData?.stats, tierData?.spawnedWorldEffectStats,
        statType, out value);

    /// <summary>Resolves a stat of the tier with the weapon's upgrades.</summary>
    public bool TryResolveBaseStatValue(
        WeaponDatabaseData? weaponDatabase, WeaponDefinitionData? weaponDefinition, WeaponUpgradeResolvedTierData? tierData,
        WeaponStatType statType, out float value) => TryResolve(
        weaponDatabase, weaponDefinition, tierData?.tier ?? 0, tierData?.weaponLevel, tierData?.stats, tierData?.spawnedWorldEffectStats,
        statType, out value);

    /// <summary>
    /// The level matters only for summon stats, because the stats passed in already belong to the
    /// right level. Null tier data arrives as tier 0 with null stats.
    /// </summary>
    private static bool TryResolve(
        WeaponDatabaseData? weaponDatabase, WeaponDefinitionData? weaponDefinition, int tier, int? weaponLevel, WeaponStatsData? stats,
        SpawnedWorldEffectStatsData? worldEffectStats, WeaponStatType statType, out float value)
    {
        switch (statType)
        {
            case WeaponStatType.BattleSummonTotalDamage or WeaponStatType.BattleSummonCritChance
                or WeaponStatType.BattleSummonCritDamagePercent:
                return TryResolveBattleSummonStat(weaponDatabase, weaponDefinition, tier, statType, out value, weaponLevel);
            case WeaponStatType.SupportDamageBonus:
                return TryResolveSupportStat(weaponDefinition, stats, WeaponSupportEffectType.DamageAura, out value);
            case WeaponStatType.SupportAttackSpeedBonus:
                return TryResolveSupportStat(weaponDefinition, stats, WeaponSupportEffectType.AttackSpeedAura, out value);
            case WeaponStatType.BattleSummonCount:
                return TryResolveBattleSummonCount(weaponDefinition, out value);
        }

        // Null stands for a stat that is not handled here and becomes false. A handled stat whose
        // data is missing gives 0 and true, so the caller can still show it.
        float? plain = statType switch
        {
            WeaponStatType.Damage => stats?.damage ?? 0,
            WeaponStatType.AttackInterval => stats?.attackInterval ?? 0f,
            WeaponStatType.CritChance => stats?.critChance ?? 0f,
            WeaponStatType.CritDamagePercent => stats?.critDamagePercent ?? 0f,
            WeaponStatType.SpawnedWorldEffectDamage => worldEffectStats?.damage ?? 0,
            WeaponStatType.SpawnedWorldEffectCritChance => worldEffectStats?.critChance ?? 0f,
            WeaponStatType.SpawnedWorldEffectCritDamagePercent => worldEffectStats?.critDamagePercent ?? 0f,
            WeaponStatType.BattlePhaseCoinReward => stats?.battlePhaseCoinReward ?? 0,
            _ => null,
        };
        value = plain ?? 0f;
        return plain is not null;
    }
}
