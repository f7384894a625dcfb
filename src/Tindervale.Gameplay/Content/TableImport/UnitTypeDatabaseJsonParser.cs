/*
 * Reads the exported enemy table and gives every non-null unit the nested records that readers go
 * into. TryParse leaves parsing and error texts to TableJson, then passes each unit to
 * FillMissingRecords.
 */
using System.Diagnostics.CodeAnalysis;
using Tindervale.Gameplay.Core.Units;

namespace Tindervale.Gameplay.Content.TableImport;

/// <summary>Reads the exported table of enemies.</summary>
public static class UnitTypeDatabaseJsonParser
{
    public static bool TryParse(
        string? rawJson, [NotNullWhen(true)] out UnitTypeDatabaseData? database, [NotNullWhen(false)] out string? error)
    {
        if (!TableJson.TryRead(rawJson, "Unit database", null, out database, out error)) return false;
        // A table whose units are null still succeeds, with an empty list.
        database.units ??= [];
        foreach (var unit in database.units)
        {
            // Null entries stay in the list, so callers must still skip them.
            if (unit is not null) FillMissingRecords(unit);
        }

        return true;
    }

    private static void FillMissingRecords(UnitTypeConfigData unit)
    {
        // Each parent record is made before its members are touched; the other way round, a unit
        // without a passive record would throw.
        unit.passive ??= new EnemyPassiveConfigData();
        unit.passive.passives ??= [];
        unit.bossAbility ??= new BossAbilityDefinitionData();
        unit.bossAbility.summoner ??= new BossSummonerAbilityData();
        unit.bossAbility.disableWeapon ??= new BossDisableWeaponAbilityData();
        unit.bossAbility.passiveCycle ??= new BossPassiveCycleAbilityData();
        unit.bossAbility.passiveCycle.passives ??= [];
        unit.bossAbility.cleanseNegativeEffects ??= new BossCleanseNegativeEffectsAbilityData();
        unit.bossAbility.speedBoost ??= new BossSpeedBoostAbilityData();
        unit.bossAbility.splitOnDeath ??= new BossSplitOnDeathAbilityData();
    }
}
