using Tindervale.Gameplay.Battle.Enemies;
using Tindervale.Gameplay.Progression.Perks;

namespace Tindervale.Gameplay.Progression.Talents;

/// <summary>How much a talent gives, in the unit that its description names.</summary>
public static class TalentAmounts
{
    private const float Percent = 100f;

    /// <summary>The bare number, such as "1.2" for 1.2% more damage or "10" for 10 health.</summary>
    public static string Format(TalentNodeConfigData node) => PerkDatabaseData.FormatNumber(node.value * node.talentId switch
    {
        TalentEffectKinds.GlobalWeaponDamagePercent or TalentEffectKinds.GlobalCritChancePercent or TalentEffectKinds.GlobalCritDamagePercent
            or TalentEffectKinds.ElectrifiedAddDamagePerCharge or TalentEffectKinds.CorrosionDefensePercentPerCharge => Percent,

        // Stored as a share of the cap on slow charges, but read as the speed that a monster loses.
        TalentEffectKinds.SlowMaxCharges => EnemyEffectChargeRules.BaseSlowMaxCharges * EnemyEffectChargeRules.SlowPercentPerCharge * Percent,
        _ => 1f,
    });
}
