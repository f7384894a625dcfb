/*
 * Carries out the effects of weapons' active abilities, from the start of a cast to its end.
 * HandleAbilityActivated chooses the work by ability kind: some kinds only set values on the
 * weapon or heal the base, while freezes and barrages leave running casts behind that Tick
 * advances. HandleAbilityActiveEnded takes back what should last only as long as the ability, and
 * Reset drops whatever is still running. Bound providers supply outside values such as the
 * player's currency, and a weapon's cast token goes along to the effects that outlast the
 * activating call.
 */
using Tindervale.Engine.Core;
using Tindervale.Gameplay.Battle;
using Tindervale.Gameplay.Battle.Enemies;
using Tindervale.Gameplay.Combat.Effects;
using Tindervale.Gameplay.Combat.Hits;
using Tindervale.Gameplay.Core;
using Tindervale.Gameplay.Core.Weapons;
using Tindervale.Gameplay.Progression.Perks;

namespace Tindervale.Gameplay.Combat.Abilities;

/// <summary>
/// Turns casts into what they do. Some abilities have no code here: other rules check whether they are active, such as the
/// attack interval, the auras and the field areas.
/// </summary>
public sealed partial class WeaponActiveAbilityEffectService
{
    private readonly CombatRandomService _randomService;
    private readonly EnemyEffectResolver _enemyEffectResolver;
    private readonly EnemyListPool _enemyLists = new();

    /// <summary>
    /// Asked only at the moment a gold mine ability is cast. Without a provider the currency counts
    /// as 0, so the cast gives no bonus.
    /// </summary>
    private Func<int>? _currentCurrencyProvider;
    private Func<WeaponRuntime, IReadOnlyList<GridCoord>?>? _engineerTemporaryCoilCellsProvider;
    private Func<GlobalPerkCombatStats>? _globalPerkCombatStatsProvider;
    private Action<EnemyRuntime, int, bool>? _enemyDamagedHandler;
    private Action<EnemyRuntime, int, bool, bool>? _hpBarDamageFeedbackHandler;
    private Action<DamageTooltipRequest>? _damageTooltipHandler;

    public WeaponActiveAbilityEffectService(CombatRandomService randomService, EnemyEffectBlockRules effectBlockRules)
    {
        ArgumentNullException.ThrowIfNull(randomService);
        _randomService = randomService;
        _enemyEffectResolver = new EnemyEffectResolver(effectBlockRules: effectBlockRules);
    }

    public event Action<WeaponRuntime, EnemyRuntime>? OnEnemyInstantKilledByAbility;
    public event Action<WeaponRuntime, EnemyRuntime>? OnShotgunTrapBossDamaged;

    /// <summary>Raised after a barrage's last wave, which ends the cast.</summary>
    public event Action<WeaponRuntime, long>? OnFirefighterWaveBarrageFinished;

    /// <summary>
    /// Like the other checks of this group, this compares the ability's kind alone. It says nothing
    /// about whether the ability is active at the moment; that is kept in ActiveAbility.State.
    /// </summary>
    public static bool IsIcemanFreezeAbility(WeaponRuntime? weapon) =>
        IsKind(weapon, WeaponActiveAbilityKind.IcemanFieldFreeze);

    public static bool IsGreenSnakeBarrageAbility(WeaponRuntime? weapon) =>
        IsKind(weapon, WeaponActiveAbilityKind.GreenSnakePoisonBarrage);

    public static bool IsChemistCorrosiveBurstAbility(WeaponRuntime? weapon) =>
        IsKind(weapon, WeaponActiveAbilityKind.ChemistCorrosiveBurst);

    public static bool IsEngineerCoilOverdriveAbility(WeaponRuntime? weapon) =>
        IsKind(weapon, WeaponActiveAbilityKind.EngineerCoilOverdrive);

    public static bool IsShamanFieldPoisonTrapAbility(WeaponRuntime? weapon) =>
        IsKind(weapon, WeaponActiveAbilityKind.ShamanFieldPoisonTrap);

    public static bool IsMolotovGlobalBlastAbility(WeaponRuntime? weapon) =>
        IsKind(weapon, WeaponActiveAbilityKind.MolotovGlobalBlast);

    public static bool IsAndroidShockStopAbility(WeaponRuntime? weapon) =>
        IsKind(weapon, WeaponActiveAbilityKind.AndroidShockStop);

    public static bool IsTomahawkThrownFieldAbility(WeaponRuntime? weapon) =>
        IsKind(weapon, WeaponActiveAbilityKind.TomahawkThrownField);

    public static bool IsLumberjackBaseHealAbility(WeaponRuntime? weapon) =>
        IsKind(weapon, WeaponActiveAbilityKind.LumberjackBaseHeal);

    public static bool IsShotgunTrapExecutionAbility(WeaponRuntime? weapon) =>
        IsKind(weapon, WeaponActiveAbilityKind.ShotgunTrapExecution);

    public static bool IsMarineBurstCriticalRushAbility(WeaponRuntime? weapon) =>
        IsKind(weapon, WeaponActiveAbilityKind.MarineBurstCriticalRush);

    public static bool IsSniperExecutionRushAbility(WeaponRuntime? weapon) =>
        IsKind(weapon, WeaponActiveAbilityKind.SniperExecutionRush);

    public static bool IsMineGoldDamageAuraAbility(WeaponRuntime? weapon) =>
        IsKind(weapon, WeaponActiveAbilityKind.MineGoldDamageAura);

    public static bool IsMutantAcidMassBarrageAbility(WeaponRuntime? weapon) =>
        IsKind(weapon, WeaponActiveAbilityKind.MutantAcidMassBarrage);

    public static bool IsFirefighterWaveBarrageAbility(WeaponRuntime? weapon) =>
        IsKind(weapon, WeaponActiveAbilityKind.FirefighterWaveBarrage);

    /// <summary>
    /// Binding null removes the provider. A bonus from a cast that is already running stays as it
    /// is, because the amount was stored on the weapon.
    /// </summary>
    public void BindCurrentCurrencyProvider(Func<int>? provider) => _currentCurrencyProvider = provider;

    /// <summary>Binds the provider of the free backpack cells that an engineer may fill.</summary>
    public void BindEngineerTemporaryCoilCellsProvider(Func<WeaponRuntime, IReadOnlyList<GridCoord>?>? provider) =>
        _engineerTemporaryCoilCellsProvider = provider;

    public void BindGlobalPerkCombatStatsProvider(Func<GlobalPerkCombatStats>? provider) => _globalPerkCombatStatsProvider = provider;

    /// <summary>
    /// Replaces both callbacks together, so a caller who wants to change one must pass the other
    /// again, or it is unbound. The HP bar callback has its own binding and is not touched.
    /// </summary>
    public void BindPresentationCallbacks(
        Action<EnemyRuntime, int, bool>? enemyDamaged, Action<DamageTooltipRequest>? damageTooltip)
    {
        _enemyDamagedHandler = enemyDamaged;
        _damageTooltipHandler = damageTooltip;
    }

    /// <summary>Binds the callback for damage that the enemy's HP bar shows with emphasis.</summary>
    public void BindHpBarDamageFeedbackCallback(Action<EnemyRuntime, int, bool, bool>? callback) =>
        _hpBarDamageFeedbackHandler = callback;

    /// <summary>Applies the ability's effect. Returns true if that changed which weapons are on the board.</summary>
    public bool HandleAbilityActivated(
        WeaponRuntime? weapon, long castToken, BattleController? battleController,
        AbilityProjectileSpawnHandler? projectileSpawnHandler, AbilityVerticalWaveSpawnHandler? verticalWaveSpawnHandler,
        AbilityProjectileLaunchHandler? projectileLaunchHandler, AbilityWorldProjectileLaunchHandler? worldProjectileLaunchHandler,
        AbilityPathWorldPositionResolver? pathWorldPositionResolver, WeaponRuntimeService? weaponRuntimeService,
        EnemyFieldEffectService? enemyFieldEffectService)
    {
        // A null weapon has no kind, matches no case and ends in false. The controller, handlers
        // and services may be null too and are passed on as they come, so each effect has to cope
        // with a missing one. A kind without a case also returns false, which is right for
        // abilities whose effect is read from their active state, such as the flags' global auras
        // in BackpackAuraResolver.
        switch (weapon?.ActiveAbility.Kind)
        {
            case WeaponActiveAbilityKind.IcemanFieldFreeze:
                ActivateFreezeCast(weapon, castToken);
                break;
            case WeaponActiveAbilityKind.AndroidShockStop:
                ActivateAndroidShockStop(weapon, castToken);
                break;
            case WeaponActiveAbilityKind.ShamanFieldPoisonTrap:
                StartShamanFieldPoisonTrap(weapon, castToken, battleController, enemyFieldEffectService);
                break;
            case WeaponActiveAbilityKind.GreenSnakePoisonBarrage:
                StartGreenSnakeBarrage(weapon, castToken, battleController, projectileSpawnHandler);
                break;
            case WeaponActiveAbilityKind.FirefighterWaveBarrage:
                StartFirefighterWaveBarrage(weapon, castToken, verticalWaveSpawnHandler);
                break;
            case WeaponActiveAbilityKind.TomahawkThrownField:
                StartTomahawkThrownField(weapon, battleController, projectileLaunchHandler);
                break;
            case WeaponActiveAbilityKind.MutantAcidMassBarrage:
                StartMutantAcidMassBarrage(weapon, worldProjectileLaunchHandler, pathWorldPositionResolver);
                break;
            case WeaponActiveAbilityKind.LumberjackBaseHeal:
                // Heals a share of the base's starting HP, not of its current HP: with 200
                // starting HP and a percent of 0.25 the heal is 50. Clamping keeps a share above 1
                // from healing more than the full starting HP and a negative one from doing
                // damage. Without a battle controller nothing is healed.
                battleController?.HealBase(
                    battleController.StartingBaseHp * Numbers.Clamp01(weapon.ActiveAbility.BaseMaxHpHealPercent));
                break;
            case WeaponActiveAbilityKind.ShotgunTrapExecution:
                ApplyShotgunTrapExecution(weapon, battleController, enemyFieldEffectService);
                break;
            case WeaponActiveAbilityKind.MarineBurstCriticalRush or WeaponActiveAbilityKind.SniperExecutionRush:
                ApplyRush(weapon, weaponRuntimeService);
                break;
            case WeaponActiveAbilityKind.MineGoldDamageAura:
                // Takes the currency held at the cast as bonus damage, so 120 coins give 120
                // damage however much is spent or earned afterwards. Negative amounts become 0.
                // The number only reaches other weapons when BackpackAuraResolver rebuilds the
                // auras, and a bonus of 0 keeps the mine from counting as a global source there.
                weapon.TemporaryMineGlobalDamageBonus = Math.Max(0, _currentCurrencyProvider?.Invoke() ?? 0);
                break;
            case WeaponActiveAbilityKind.ChemistCorrosiveBurst:
                ApplyChemistCorrosiveBurst(weapon, battleController);
                break;
            case WeaponActiveAbilityKind.MolotovGlobalBlast:
                ApplyMolotovGlobalBlast(weapon, battleController);
                break;
            case WeaponActiveAbilityKind.EngineerCoilOverdrive:
                // The result is held back because the target count still has to be set before
                // returning. Only the board fill decides the return value: a cast that raises the
                // target count but places no coil reports false. A TargetCount of 1 or less leaves
                // the count untouched.
                var hasFilled = ApplyEngineerTemporaryBoardFill(weapon, castToken, weaponRuntimeService);
                if (weapon.ActiveAbility.TargetCount > 1)
                    SetEngineerCoilTargetCount(weapon, weaponRuntimeService, weapon.ActiveAbility.TargetCount);
                return hasFilled;
        }

        return false;
    }

    /// <summary>Ends the ability's effect. Returns true if weapons left the board with it.</summary>
    public bool HandleAbilityActiveEnded(WeaponRuntime? weapon, long castToken, WeaponRuntimeService? weaponRuntimeService)
    {
        // Freezes make the same call here as at activation, with the same weapon and cast token.
        // Rushes have no case, since their shots and not a time limit end them.
        switch (weapon?.ActiveAbility.Kind)
        {
            case WeaponActiveAbilityKind.IcemanFieldFreeze:
                ActivateFreezeCast(weapon, castToken);
                break;
            case WeaponActiveAbilityKind.AndroidShockStop:
                ActivateAndroidShockStop(weapon, castToken);
                break;
            case WeaponActiveAbilityKind.MineGoldDamageAura:
                // With 0 the mine no longer passes as a global aura source. The damage already
                // added to other weapons goes away at the next aura rebuild.
                weapon.TemporaryMineGlobalDamageBonus = 0;
                break;
            case WeaponActiveAbilityKind.EngineerCoilOverdrive:
                // The count goes back to 0 even if the cast never raised it, and before the coils
                // are cleared, whose removal gives the return value.
                SetEngineerCoilTargetCount(weapon, weaponRuntimeService, 0);
                return ClearEngineerTemporaryBoardFill(weapon, castToken, weaponRuntimeService);
        }

        return false;
    }

    /// <summary>Advances freezes and barrages. Call before the battle step, so released enemies walk the rest of the frame.</summary>
    public void Tick(float deltaTime)
    {
        // Written as a negated comparison so that NaN is turned away along with zero and negative
        // times.
        if (!(deltaTime > 0f)) return;
        TickFreezeCasts(deltaTime);
        TickGreenSnakeBarrages(deltaTime);
        TickFirefighterWaveBarrages(deltaTime);
    }

    /// <summary>Releases all held enemies and cancels running effects. Coils stay where they are.</summary>
    public void Reset()
    {
        // Has to run before the list is cleared, because the casts are the record of which enemies
        // are held. Delayed charges are left out, so a reset adds no new effects to the enemies it
        // lets go. Bound providers, callbacks and event subscribers survive a reset.
        foreach (var cast in _freezeCasts) ReleaseFreezeCast(cast, appliesDelayedCharges: false, overshootSeconds: 0f);
        _freezeCasts.Clear();
        _greenSnakeBarrages.Clear();
        _firefighterWaveBarrages.Clear();
        _engineerTemporaryBoardFills.Clear();
        _pendingWorldEffectProjectileIds.Clear();
    }

    /// <summary>
    /// With a null weapon the left side is null, which equals no kind, so the public checks can be
    /// called without a null test.
    /// </summary>
    private static bool IsKind(WeaponRuntime? weapon, WeaponActiveAbilityKind kind) => weapon?.ActiveAbility.Kind == kind;

    /// <summary>Grants a rush's shots. The ability stays active until the granted shots are used up, not for a time.</summary>
    private static void ApplyRush(WeaponRuntime weapon, WeaponRuntimeService? weaponRuntimeService)
    {
        var ability = weapon.ActiveAbility;
        // Leaves before the state is touched. Otherwise a rush without shots would be marked
        // active with nothing that could use it up and end it.
        if (weaponRuntimeService is null || ability.BonusShots < 1) return;
        ability.State.IsActive = true;
        ability.State.ActiveUntil = 0f;
        // HandleAbilityActivated sends only the marine and sniper kinds here, so the other branch
        // is the sniper's. A new rush kind needs a branch of its own, or it would get sniper
        // shots.
        if (ability.Kind == WeaponActiveAbilityKind.MarineBurstCriticalRush)
            weaponRuntimeService.GrantTemporaryBurstCriticalShots(weapon, ability.BonusShots);
        else
        {
            // Sniper shots carry their own attack interval and instant kill chance, while the
            // marine's grant needs only the number of shots.
            weaponRuntimeService.GrantTemporarySniperAbilityShots(
                weapon, ability.BonusShots, ability.AttackIntervalOverride, ability.InstantKillChance);
        }
    }
}
