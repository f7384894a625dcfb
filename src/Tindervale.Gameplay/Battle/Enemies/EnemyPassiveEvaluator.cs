/*
 * Turns an enemy's slow and electrified charges into defense and speed bonuses while the matching
 * passive is active. EnemyRuntime reads the results through its own properties, so they follow the
 * current charges and passives. Both bonuses take their per-charge value from ResolvePerCharge,
 * which shares one static set of already reported gaps.
 */
using Tindervale.Engine.Core;
using Tindervale.Gameplay.Core.Units;

namespace Tindervale.Gameplay.Battle.Enemies;

/// <summary>What an enemy's active passives make of its status charges.</summary>
public static class EnemyPassiveEvaluator
{
    // A missing value would otherwise be reported in every frame.
    private static readonly HashSet<(string UnitId, EnemyPassiveType Passive)> s_reported = [];

    /// <summary>
    /// A fraction, not whole percent: 0.1 per charge at 3 charges gives 0.3, which UnstunnedSpeed
    /// applies as a factor of 1.3.
    /// </summary>
    public static float GetElectrifiedSpeedBonusPercent(EnemyRuntime enemy) =>
        !enemy.HasPassive(EnemyPassiveType.SpeedFromElectrified)
            ? 0f
            : ResolvePerCharge(
                enemy, EnemyPassiveType.SpeedFromElectrified, enemy.PassiveConfig.speedBonusPerElectrifiedCharge,
                nameof(EnemyPassiveConfigData.speedBonusPerElectrifiedCharge)) * Math.Max(0, enemy.ElectrifiedCharges);

    public static float GetSlowDefenseBonus(EnemyRuntime enemy) =>
        !enemy.HasPassive(EnemyPassiveType.DefenseFromSlow)
            ? 0f
            : ResolvePerCharge(
                enemy, EnemyPassiveType.DefenseFromSlow, enemy.PassiveConfig.defenseBonusPerSlowCharge,
                nameof(EnemyPassiveConfigData.defenseBonusPerSlowCharge)) * Math.Max(0, enemy.SlowCharges);

    /// <summary>
    /// The slow bonus joins the armor before corrosion is applied, so corrosion works on the sum of
    /// both.
    /// </summary>
    public static float GetEffectiveDefensePercent(EnemyRuntime? enemy) =>
        enemy is null
            ? 0f
            : EnemyEffectChargeRules.GetEffectiveDefensePercent(
                enemy.Armor + GetSlowDefenseBonus(enemy), enemy.CorrosionCharges);

    public static bool IsPoisonHealActive(EnemyRuntime enemy) => enemy.HasPassive(EnemyPassiveType.PoisonHeals);

    /// <summary>Forgets which missing values were reported.</summary>
    public static void ResetStaticState() => s_reported.Clear();

    private static float ResolvePerCharge(EnemyRuntime enemy, EnemyPassiveType passive, float value, string parameter)
    {
        // Zero and negative values count as missing and yield no bonus.
        if (value > 0f) return value;
        var unitId = string.IsNullOrEmpty(enemy.UnitId) ? "UnknownUnit" : enemy.UnitId;
        // Add returns false for a known pair, so each unit and passive is logged once until
        // ResetStaticState.
        if (s_reported.Add((unitId, passive)))
        {
            Log.Error(
                $"Enemy passive '{passive}' is active but required config parameter '{parameter}' is missing or zero. "
                + $"unitId={unitId}, runtimeId={enemy.RuntimeId}.");
        }

        return 0f;
    }
}
