using Tindervale.Gameplay.Battle;
using Tindervale.Gameplay.Progression.Perks;

namespace Tindervale.Client.Run.Loop;

/// <summary>Provides the combat stats that the run's perks give.</summary>
internal sealed class RunPerkStats(
    GameplayRuntimeController runtimeController, PerkDatabaseData perkDatabase, BattleDebugSettings battleDebugSettings)
{
    /// <summary>The sum of the global perks. Cached, since combat reads it on every hit.</summary>
    public GlobalPerkCombatStats Global { get; private set; }

    private RunState? RunState => runtimeController.Controller?.RunState;

    /// <summary>Recomputes the global stats; call it when the run's perks change.</summary>
    public void Refresh(RunState? runState) => Global = GlobalPerkCombatStatsResolver.Resolve(runState, perkDatabase);

    public void Reset() => Global = default;

    public void BindProviders()
    {
        runtimeController.BindGlobalPerkCombatStatsProvider(() => Global);
        runtimeController.BindWeaponPerkCombatStatsProvider(
            weaponId => WeaponPerkCombatStatsResolver.Resolve(RunState, perkDatabase, weaponId));
        if (battleDebugSettings.LogFinalDamage)
        {
            runtimeController.BindAttackIntervalDebugProviders(
                () => GlobalPerkCombatStatsResolver.ResolveAttackIntervalDebugSources(RunState, perkDatabase),
                weaponId => WeaponPerkCombatStatsResolver.ResolveAttackIntervalDebugSources(RunState, perkDatabase, weaponId),
                weaponId => WeaponPerkCombatStatsResolver.ResolveOpenedBlockedCellAttackIntervalDebugSources(RunState, perkDatabase, weaponId));
        }

        runtimeController.BindWeaponPerkProcStatsProvider(
            weaponId => WeaponPerkProcStatsResolver.Resolve(RunState, perkDatabase, weaponId));
        runtimeController.BindWeaponPerkHitFxProvider(weaponId => WeaponPerkHitFxResolver.Resolve(RunState, perkDatabase, weaponId));
    }
}
