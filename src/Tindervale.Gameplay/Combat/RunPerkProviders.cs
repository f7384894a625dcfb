/*
 * Collects perk callbacks in one place and passes them to the combat services that need them. The
 * properties are filled first and ApplyTo then hands over the delegates they hold at that moment,
 * so a property changed later has no effect until ApplyTo runs again. Talent stats are not stored
 * here but come in as an argument.
 */
using Tindervale.Gameplay.Battle.Enemies;
using Tindervale.Gameplay.Progression.Perks;
using Tindervale.Gameplay.Progression.Talents;

namespace Tindervale.Gameplay.Combat;

/// <summary>The providers through which combat reads the player's perks. Each may be null.</summary>
public sealed class RunPerkProviders
{
    /// <summary>
    /// Goes to the charge rules, the battle, the weapons and the ability effects; the last three
    /// only when there is a run.
    /// </summary>
    public Func<GlobalPerkCombatStats>? GlobalStats { get; set; }

    public Func<string, WeaponPerkCombatStats>? WeaponStats { get; set; }

    /// <summary>
    /// Read by both the run's combat and its world effects, so a change in what it returns reaches
    /// both.
    /// </summary>
    public Func<string, WeaponPerkProcStats>? ProcStats { get; set; }

    public Func<string, bool>? HitFx { get; set; }

    // Developers see where an attack interval comes from.
    public Func<string?>? GlobalIntervalText { get; set; }

    public Func<string, string?>? WeaponIntervalText { get; set; }

    public Func<string, string?>? OpenedCellIntervalText { get; set; }

    /// <summary>Hands everything to the run's combat, or to the shared rules alone.</summary>
    public void ApplyTo(CombatServices? run, Func<TalentRuntimeStats> getTalentStats)
    {
        // Bound before the null check because these rules are static and do not belong to a run. A
        // null provider is passed on as well, here and below, instead of being skipped.
        EnemyEffectChargeRules.BindGlobalPerkCombatStatsProvider(GlobalStats);
        EnemyEffectChargeRules.BindTalentRuntimeStatsProvider(getTalentStats);
        if (run is null) return;
        run.Battle.BindGlobalPerkCombatStatsProvider(GlobalStats);
        run.Weapons.BindGlobalPerkCombatStatsProvider(GlobalStats);
        run.Weapons.BindTalentRuntimeStatsProvider(getTalentStats);
        run.Weapons.BindWeaponPerkCombatStatsProvider(WeaponStats);
        run.Weapons.BindGlobalAttackIntervalDebugProvider(GlobalIntervalText);
        run.Weapons.BindWeaponAttackIntervalDebugProvider(WeaponIntervalText);
        run.Weapons.BindOpenedBlockedCellAttackIntervalDebugProvider(OpenedCellIntervalText);
        run.Weapons.BindWeaponPerkHitFxProvider(HitFx);
        run.AbilityEffects.BindGlobalPerkCombatStatsProvider(GlobalStats);
        run.Combat.BindWeaponPerkCombatStatsProvider(WeaponStats);
        run.Combat.BindWeaponPerkProcStatsProvider(ProcStats);
        run.WorldEffects.BindWeaponPerkProcStatsProvider(ProcStats);
    }
}
