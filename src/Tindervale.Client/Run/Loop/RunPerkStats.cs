using Tindervale.Gameplay.Battle;
using Tindervale.Gameplay.Perks;

namespace Tindervale.Client.Run.Loop;

/// <summary>What the perks of the run give, for all who ask for it.</summary>
internal sealed class RunPerkStats(
    GameplayRuntimeController runtimeController, PerkDatabaseData perkDatabase, BattleDebugSettings battleDebugSettings)
{
    /// <summary>The sum of the global perks. It is kept, since combat asks for it with every hit.</summary>
    public GlobalPerkCombatStats Global { get; private set; }

    private RunState? RunState => runtimeController.Controller?.RunState;

    /// <summary>To be called when the run has other perks.</summary>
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
