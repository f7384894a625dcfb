/*
 * Keeps ability aggregates, aura visuals, enemy field effects, the cell unlock cost and the views
 * in step with the weapon runtimes. BindRuntime supplies a run's services, and the public calls do
 * nothing without them. There are three depths of refresh: a full rebuild from the backpack, a
 * recalculation that keeps the weapons, and a lighter pass after a temporary weapon has joined or
 * been unlocked. In a battle, BeginBattleSummonSequence plans the summoned weapons,
 * TickBattleSummonSequence adds them one by one and later unlocks their attacks, and
 * ClearBattleSummonedWeapons removes them and rebuilds.
 */
using Tindervale.Client.Presentation;
using Tindervale.Client.Presentation.Backpack.Dragging;
using Tindervale.Client.Presentation.Enemies;
using Tindervale.Gameplay.Battle.Backpack;
using Tindervale.Gameplay.Combat;
using Tindervale.Gameplay.Combat.Abilities;
using Tindervale.Gameplay.Combat.Effects;
using Tindervale.Gameplay.Core;
using Tindervale.Gameplay.Core.Levels;
using Tindervale.Gameplay.Core.Weapons;

namespace Tindervale.Client.Run;

/// <summary>
/// Brings the fighting weapons back in line whenever something changes what they depend on: the backpack, perks, money, base
/// HP, an ability. It also lets the weapons appear that only join for a battle.
/// </summary>
public sealed class CombatRuntimeRebuildCoordinator
{
    private const int DefaultMinBlockedCellUnlockCost = 1;
    /// <summary>
    /// How long temporary weapons stay locked once their wait has been scheduled.
    /// </summary>
    private const float TemporaryBattleAttackStartDelaySeconds = 0.25f;

    private readonly BackpackShopDragController _backpackShopDragController;
    private readonly EnemyFieldPresenter _enemyFieldPresenter;
    private readonly CombatPresentationBridge _combatPresentationBridge;

    /// <summary>
    /// The services are null while no run is bound. Public methods check this one before calling
    /// the private helpers, which read it with the null-forgiving operator and would throw without
    /// that check.
    /// </summary>
    private WeaponRuntimeService? _weaponRuntimeService;
    private WeaponAbilityRuntimeService? _abilityRuntimeService;
    private BattleSummonedWeaponService? _battleSummonedWeaponService;
    private EnemyFieldEffectService? _enemyFieldEffectService;
    private WeaponDatabaseData? _weaponDatabase;
    private FieldLayoutConfigData? _layout;
    private GridSize _backpackSize;
    private int _defaultBlockedCellUnlockCost;
    /// <summary>
    /// Floor for the unlock cost: discounts cannot push the price below it.
    /// </summary>
    private int _minBlockedCellUnlockCost = DefaultMinBlockedCellUnlockCost;

    /// <summary>
    /// Has meaning only while the pending flag below is true. The two are set and cleared together,
    /// except when the wait runs out, where the time is already 0.
    /// </summary>
    private float _temporaryBattleAttackStartDelayRemaining;
    private bool _isTemporaryBattleAttackUnlockPending;
    /// <summary>
    /// True while the bridge has a batch open for this object. It makes sure that the batch is
    /// completed or reset once and not touched when none was begun.
    /// </summary>
    private bool _isWeaponCountDamageBonusBatchActive;

    public CombatRuntimeRebuildCoordinator(
        BackpackShopDragController backpackShopDragController, EnemyFieldPresenter enemyFieldPresenter, CombatPresentationBridge combatPresentationBridge)
    {
        ArgumentNullException.ThrowIfNull(backpackShopDragController);
        ArgumentNullException.ThrowIfNull(enemyFieldPresenter);
        ArgumentNullException.ThrowIfNull(combatPresentationBridge);
        _backpackShopDragController = backpackShopDragController;
        _enemyFieldPresenter = enemyFieldPresenter;
        _combatPresentationBridge = combatPresentationBridge;
    }

    /// <summary>
    /// Only stores the services and limits; nothing is rebuilt until a later call. It does not
    /// clear a pending unlock or an open batch, which is the work of UnbindRuntime.
    /// </summary>
    public void BindRuntime(
        WeaponRuntimeService weaponRuntimeService, WeaponAbilityRuntimeService abilityRuntimeService,
        BattleSummonedWeaponService battleSummonedWeaponService, EnemyFieldEffectService enemyFieldEffectService,
        WeaponDatabaseData weaponDatabase, FieldLayoutConfigData layout, GridSize backpackSize, int defaultBlockedCellUnlockCost,
        int minBlockedCellUnlockCost)
    {
        _weaponRuntimeService = weaponRuntimeService;
        _abilityRuntimeService = abilityRuntimeService;
        _battleSummonedWeaponService = battleSummonedWeaponService;
        _enemyFieldEffectService = enemyFieldEffectService;
        _weaponDatabase = weaponDatabase;
        _layout = layout;
        _backpackSize = backpackSize;
        // Negative prices from the configuration count as 0.
        _defaultBlockedCellUnlockCost = Math.Max(0, defaultBlockedCellUnlockCost);
        _minBlockedCellUnlockCost = Math.Max(0, minBlockedCellUnlockCost);
    }

    /// <summary>Drops the run's services; until the next binding all calls do nothing.</summary>
    public void UnbindRuntime()
    {
        _weaponRuntimeService = null;
        _abilityRuntimeService = null;
        _battleSummonedWeaponService = null;
        _enemyFieldEffectService = null;
        _weaponDatabase = null;
        _layout = null;
        _backpackSize = default;
        _defaultBlockedCellUnlockCost = 0;
        _minBlockedCellUnlockCost = DefaultMinBlockedCellUnlockCost;
        // The bridge stays with this object after the run has gone, so an open batch has to be
        // reset there as well. A wait left pending would carry over into the next run.
        DropAttackUnlock();
        CancelWeaponCountDamageBonusBatch();
    }

    /// <summary>Rebuilds the weapon runtimes from the backpack's contents.</summary>
    public void RebuildWeaponRuntimes()
    {
        if (_weaponRuntimeService is null || _weaponDatabase?.weapons is null) return;
        // The path is handed over before the rebuild, so weapons built below already meet the
        // current field in the mastery context.
        if (_layout is not null)
        {
            _weaponRuntimeService.WeaponMasteryRunContext?.SetLevelPathConfig(
                new LevelPathConfigData { levelId = _layout.fieldLayoutId, size = _layout.size, path = _layout.path });
        }

        // Without a backpack service a new state holding only the bound grid size is used, so the
        // rebuild still takes place. The steps below read the resulting runtimes and therefore
        // have to follow.
        _weaponRuntimeService.RebuildFromBackpackState(
            _backpackShopDragController.CurrentBackpackService?.CreateSnapshot() ?? new BackpackStateData { gridSize = _backpackSize });
        RebuildAbilityAggregates();
        RefreshBlockedCellUnlockCost();
        // Cooldowns and abilities start afresh here. A change in the middle of a wave that keeps
        // the weapons should go through RefreshCombatContributionState, which leaves both alone.
        _weaponRuntimeService.ResetWeaponCooldowns();
        _abilityRuntimeService?.ResetForPrep(_weaponRuntimeService.Runtimes);
        ShowAuraBuffs();
        // Comes after the unlock cost has been set, so the blocked cells are refreshed with the
        // new price.
        _backpackShopDragController.RefreshBlockedCells();
        RebuildEnemyFieldEffects();
        SyncTemporaryBattleWeaponViews();
    }

    /// <summary>Recomputes stats, auras and field effects after a change that leaves the weapons in place.</summary>
    public void RefreshCombatContributionState()
    {
        if (_weaponRuntimeService is null) return;
        RefreshDerivedState(_weaponRuntimeService);
        _backpackShopDragController.RefreshAll();
    }

    /// <summary>Refreshes stats and views after an ability has added or removed temporary weapons.</summary>
    public void RefreshTemporaryBattleRuntimeState(bool scheduleAttackUnlock)
    {
        if (_weaponRuntimeService is null) return;
        RefreshDerivedState(_weaponRuntimeService);
        SyncTemporaryBattleWeaponViews();
        // With no locked weapon left, the wait is dropped. With locked weapons, true restarts the
        // wait at 0.25 seconds, while false leaves a running wait as it is.
        if (!_weaponRuntimeService.HasLockedTemporaryBattleWeapons) DropAttackUnlock();
        else if (scheduleAttackUnlock) ScheduleAttackUnlock();
    }

    /// <summary>Plans the weapons that others call into the free cells as a wave begins.</summary>
    public void BeginBattleSummonSequence()
    {
        if (_battleSummonedWeaponService is null || _weaponRuntimeService is null
            || _backpackShopDragController.CurrentBackpackService is not { } backpack) return;
        _battleSummonedWeaponService.BeginSummonSequence(_weaponRuntimeService.Runtimes, backpack);
        _weaponRuntimeService.ClearTemporaryBattlePlacements();
        DropAttackUnlock();
        SyncTemporaryBattleWeaponViews();
        // With nothing to summon, no batch is opened and TickBattleSummonSequence has none to
        // complete.
        if (_battleSummonedWeaponService.IsSummonSequenceComplete) return;

        // Each coil raises the bonus of all: their labels wait until the last has come.
        _combatPresentationBridge.BeginWeaponCountDamageBonusBatch();
        _isWeaponCountDamageBonusBatchActive = true;
    }

    /// <summary>
    /// Adds at most one weapon per call, however large the delta.
    /// </summary>
    public void TickBattleSummonSequence(float deltaTime)
    {
        if (_battleSummonedWeaponService is null || _weaponRuntimeService is null) return;
        if (_battleSummonedWeaponService.TryCreateNextSummonedWeapon(deltaTime, out var placement)
            && _weaponRuntimeService.TryAddTemporaryBattlePlacement(placement, out var weapon))
        {
            // Only coils belong to the batch. Each is tracked before the refresh below, so the
            // bridge knows it when the views are updated.
            if (string.Equals(weapon.WeaponId, GameConstants.WeaponIds.ElectricCoil, StringComparison.OrdinalIgnoreCase))
                _combatPresentationBridge.TrackWeaponCountDamageBonusBatchRuntime(weapon.RuntimeId);
            RefreshAfterRosterChange();
        }

        // Stands outside the block above, so the batch also closes when the sequence ends without
        // a weapon being added in this call.
        if (_isWeaponCountDamageBonusBatchActive && _battleSummonedWeaponService.IsSummonSequenceComplete)
        {
            _combatPresentationBridge.CompleteWeaponCountDamageBonusBatch();
            _isWeaponCountDamageBonusBatchActive = false;
        }

        // Runs after the summoning, so the wait can begin in the same call in which the last
        // weapon joins.
        TickAttackUnlock(deltaTime, _battleSummonedWeaponService, _weaponRuntimeService);
    }

    /// <summary>
    /// Takes the temporary weapons out of the views, the sequence and the runtime service before
    /// the full rebuild at the end. That rebuild also resets cooldowns and prepares the abilities
    /// anew.
    /// </summary>
    public void ClearBattleSummonedWeapons()
    {
        if (_battleSummonedWeaponService is null || _weaponRuntimeService is null) return;
        _backpackShopDragController.PlacedItemsPresenter.ClearAdditionalPlacements();
        _battleSummonedWeaponService.Clear();
        CancelWeaponCountDamageBonusBatch();
        _weaponRuntimeService.ClearTemporaryBattlePlacements();
        DropAttackUnlock();
        RebuildWeaponRuntimes();
    }

    public void CancelWeaponCountDamageBonusBatch()
    {
        if (!_isWeaponCountDamageBonusBatchActive) return;
        _combatPresentationBridge.ResetWeaponCountDamageBonusBatch();
        _isWeaponCountDamageBonusBatchActive = false;
    }

    private void RefreshDerivedState(WeaponRuntimeService weaponRuntimeService)
    {
        weaponRuntimeService.RefreshDerivedCombatState();
        RebuildAbilityAggregates();
        RefreshBlockedCellUnlockCost();
        ShowAuraBuffs();
        RebuildEnemyFieldEffects();
    }

    /// <summary>
    /// Lighter than RefreshDerivedState: it neither recalculates the derived combat state nor sets
    /// the aura visuals, but it does bring the temporary weapons' views up to date.
    /// </summary>
    private void RefreshAfterRosterChange()
    {
        RebuildAbilityAggregates();
        RefreshBlockedCellUnlockCost();
        RebuildEnemyFieldEffects();
        SyncTemporaryBattleWeaponViews();
    }

    private void RebuildAbilityAggregates() => _abilityRuntimeService?.RebuildFromWeaponRuntimes(_weaponRuntimeService!.Runtimes);

    private void ShowAuraBuffs() =>
        _backpackShopDragController.PlacedItemsPresenter.SetAuraBuffVisuals(_weaponRuntimeService!.Runtimes);

    /// <summary>
    /// Subtracts the weapons' discounts from the default cost, down to the minimum. With a default
    /// of 5, a minimum of 1 and discounts of 2 and 1, the cost is 2; discounts of 3 and 4 give -2,
    /// so it becomes 1. Temporary weapons are left out, so a helper in battle does not make cells
    /// cheaper.
    /// </summary>
    private void RefreshBlockedCellUnlockCost()
    {
        if (_backpackShopDragController.CurrentBackpackService is not { } backpack) return;
        // Summed as a long, so large discounts cannot overflow. Since the sum is never negative,
        // the result lies between the minimum and the larger of the two costs, and the cast back
        // to int loses nothing.
        var discount = 0L;
        foreach (var weapon in _weaponRuntimeService!.Runtimes)
        {
            if (!weapon.IsTemporaryBattleWeapon) discount += Math.Max(0, weapon.EffectiveStats.unlockDiscountPerLumberjack);
        }

        backpack.SetBlockedCellUnlockCost((int)Math.Max(_minBlockedCellUnlockCost, _defaultBlockedCellUnlockCost - discount));
    }

    private void RebuildEnemyFieldEffects()
    {
        if (_enemyFieldEffectService is null || _layout is null) return;
        _enemyFieldEffectService.RebuildFromWeapons(_weaponRuntimeService!.Runtimes, _layout.size);
        _enemyFieldPresenter.RenderFieldEffects(_enemyFieldEffectService.Runtimes);
    }

    private void SyncTemporaryBattleWeaponViews()
    {
        _backpackShopDragController.PlacedItemsPresenter.SetAdditionalPlacements(_weaponRuntimeService!.TemporaryBattlePlacements);
        _backpackShopDragController.RefreshAll();
    }

    /// <summary>
    /// Counts down to the unlocking of temporary weapons. The call that schedules the wait also
    /// uses its own delta: with deltas of 0.1, the 0.25 seconds fall to 0.15, then 0.05, then 0, so
    /// the third call unlocks.
    /// </summary>
    private void TickAttackUnlock(float deltaTime, BattleSummonedWeaponService summons, WeaponRuntimeService weapons)
    {
        // This check applies only when no wait is running. One scheduled by
        // RefreshTemporaryBattleRuntimeState goes on even if the summon sequence is not complete.
        if (!_isTemporaryBattleAttackUnlockPending)
        {
            if (!summons.IsSummonSequenceComplete || !weapons.HasLockedTemporaryBattleWeapons) return;
            ScheduleAttackUnlock();
        }

        _temporaryBattleAttackStartDelayRemaining =
            MathF.Max(0f, _temporaryBattleAttackStartDelayRemaining - MathF.Max(0f, deltaTime));
        if (_temporaryBattleAttackStartDelayRemaining > 0f) return;
        _isTemporaryBattleAttackUnlockPending = false;
        if (weapons.UnlockTemporaryBattleWeaponAttacks()) RefreshAfterRosterChange();
    }

    private void ScheduleAttackUnlock()
    {
        _temporaryBattleAttackStartDelayRemaining = TemporaryBattleAttackStartDelaySeconds;
        _isTemporaryBattleAttackUnlockPending = true;
    }

    private void DropAttackUnlock()
    {
        _temporaryBattleAttackStartDelayRemaining = 0f;
        _isTemporaryBattleAttackUnlockPending = false;
    }
}
