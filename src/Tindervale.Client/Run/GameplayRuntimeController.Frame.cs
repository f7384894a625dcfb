using Tindervale.Gameplay.Battle;
using Tindervale.Gameplay.Combat;
using Tindervale.Gameplay.Core.Weapons;
using Tindervale.Gameplay.Progression.Mastery;

namespace Tindervale.Client.Run;

// One frame of a run: first combat, then all who show it. Views read the simulation only after it has gone on.
public sealed partial class GameplayRuntimeController
{
    /// <summary>Returns the delta by which a run advances in a frame.</summary>
    public float ResolveRuntimeTickDeltaTime(float deltaTime) => deltaTime;

    /// <summary>Advances the run, if there is one. An exception in combat skips this frame's presentation, not the next one's.</summary>
    public void Tick(float deltaTime)
    {
        if (_run is not { } run) return;
        _facts.BeginFrame(run.Battle.RunState.CurrentWave, _runGeneration);
        try
        {
            TickCombat(run, deltaTime);
            ShowCombat(run, deltaTime);
        }
        finally
        {
            _facts.EndFrame();
        }

        _facts.Flush();
        _views.Tick(deltaTime);
    }

    /// <summary>Begins the next wave.</summary>
    public void StartBattle()
    {
        if (_run is not { } run) return;
        var previousState = run.Battle.State;
        run.Battle.StartBattle();

        // The weapons are held back from the first moment on, not from the next frame.
        if (previousState != BattleState.Battle && run.Battle.State == BattleState.Battle)
            _tickCoordinator.TickAfterBattle(BattleState.Battle, 0f);
    }

    private void TickCombat(CombatServices run, float deltaTime)
    {
        _tickCoordinator.TickBeforeBattle(deltaTime);
        run.Battle.Tick(deltaTime);
        if (run.Battle.State == BattleState.Battle)
        {
            run.Weapons.TickMasteryTimedEffects(deltaTime);
            run.Mastery.TickTimedMutantPuddleProjectiles(deltaTime);
            _grenades!.TryApplyPendingMolotovChargeGrenades();
        }

        _tickCoordinator.TickAfterBattle(run.Battle.State, deltaTime);
        _manualCasts!.TryCastPending();
    }

    private void ShowCombat(CombatServices run, float deltaTime)
    {
        _views.EnemyField.Tick(deltaTime);
        UpdateEnemyFieldEffectPreview(run);
        _views.WorldEffects.Render(run.WorldEffects.Runtimes);
        var weaponViews = _backpackShopDragController.PlacedItemsPresenter;
        var weapons = run.Weapons.Runtimes;
        for (var i = 0; i < weapons.Count; i++) weaponViews.TrySyncWeaponRuntime(weapons[i]);
    }

    /// <summary>Marks the part of the road on which a weapon would act if it were dropped where it is held.</summary>
    private void UpdateEnemyFieldEffectPreview(CombatServices run)
    {
        if (_backpackShopDragController.TryGetCurrentPreview(out _, out var item, out var origin)
            && WeaponDatabase?.FindWeaponDefinition(item.itemId) is { } weapon && ActsOnRoad(weapon, run))
        {
            var shape = weapon.attackPatternType == WeaponAttackPatternType.VerticalWave
                ? EnemyFieldEffectShapeType.Vertical
                : weapon.GetResolvedEnemyFieldEffectShapeType();
            _views.EnemyField.ShowFieldEffectPreview(weapon.weaponId, origin, shape);
        }
        else _views.EnemyField.HideFieldEffectPreview();
    }

    private static bool ActsOnRoad(WeaponDefinitionData weapon, CombatServices run) =>
        weapon.GetResolvedEnemyFieldEffectType() != EnemyFieldEffectType.None
        || weapon.attackPatternType == WeaponAttackPatternType.VerticalWave
        || run.Weapons.WeaponMasteryRunContext?.Snapshot.TryFindUnlockedEffect(
            weapon.weaponId, WeaponMasteryEffectType.CriticalAreaCreation, static row => row.critChancePercent > 0f, out _) == true;
}
