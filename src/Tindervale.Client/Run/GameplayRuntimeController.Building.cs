/*
 * Builds the objects of a run, wires them together and takes them apart again. InitializeRuntime
 * disposes the previous run, loads and checks the configuration, creates the battle and its
 * services, and lets Connect bind them to each other and to the views. Dispose undoes those
 * bindings but leaves _run and _config set; ResetRuntimeState drops them when the next run begins.
 * Several steps read fields that earlier ones filled, such as the talent stats and the enemy HP
 * multiplier, so their order matters. A binding added in Connect or ConnectEvents to an object
 * that outlives the run needs its counterpart in Dispose.
 */
using Tindervale.Engine.Core;
using Tindervale.Gameplay.Battle;
using Tindervale.Gameplay.Battle.Enemies;
using Tindervale.Gameplay.Combat;
using Tindervale.Gameplay.Combat.Abilities;
using Tindervale.Gameplay.Combat.Effects;
using Tindervale.Gameplay.Combat.Firing;
using Tindervale.Gameplay.Combat.Projectiles;
using Tindervale.Gameplay.Content.Configs;
using Tindervale.Gameplay.Meta.Activities;
using Tindervale.Gameplay.Progression.Mastery;
using Tindervale.Gameplay.Progression.Mastery.Events;
using Tindervale.Gameplay.Progression.Talents;

namespace Tindervale.Client.Run;

// The beginning and the end of a run.
public sealed partial class GameplayRuntimeController
{
    private const int MinBlockedCellUnlockCost = 1;
    /// <summary>
    /// Multiplies the low 32 bits of the clock's ticks in ResolveCombatSeed. The product may wrap
    /// around, and because the factor is odd, different inputs still give different products.
    /// </summary>
    private const int SeedFactor = 397;

    /// <summary>
    /// Tears the previous run down and builds a new one. An invalid configuration does not throw: there is simply
    /// no <see cref="Controller"/> afterwards.
    /// </summary>
    public void InitializeRuntime()
    {
        // Has to come before the reset, because it needs _run and _wiring to unsubscribe and clear
        // what the old run left behind.
        Dispose();
        ResetRuntimeState();
        // Goes up on each attempt, including one whose configuration cannot be loaded.
        _runGeneration++;
        if (!_configLoader.TryLoad(Settings, out var config)) return;
        // Stored before the check below, so after a fault _config is set while _run is still null.
        _config = config;
        // CreateBattle takes the free perk rerolls from these stats, so they are resolved first.
        _talentStats = TalentRuntimeStatsResolver.Resolve(_playerMetaSaveData.Talents, config.TalentDatabase);
        _theme = RunTheme.Resolve(config.Level, _debugSettings, _presentationSettings.visuals?.visualThemeCatalog);
        _backpackShopDragController.SetActiveTheme(_theme.Theme);
        _views.Theme.SetActiveTheme(_theme.Theme);
        if (FindFault(config) is { } fault)
        {
            Log.Error(fault);
            return;
        }

        Log.Info(FormattableString.Invariant(
            $"GameplayRuntimeController initialized level index={Settings.currentLevelIndex}, levelId={config.Level.levelId}, fieldLayoutId={config.Level.fieldLayoutId}, themeId={config.Level.themeId}, activeThemeId={ActiveThemeId}, data={config.Level.data.Length}, pathPoints={config.LevelPathConfig.path?.Length ?? 0}"));
        // Must be set before CreateBattle, which passes it to the battle's constructor.
        CurrentEnemyHpMultiplier = ResolveEnemyHpMultiplier();
        var battle = CreateBattle(config);
        _views.BaseHpBar.Initialize(battle, config.Layout);
        _run = CreateServices(config, battle);
        Connect(config, _run);
        // Comes last because the coordinator gets its weapons, layout and costs only in Connect,
        // through BindRuntime.
        _rebuildCoordinator.RebuildWeaponRuntimes();
    }

    /// <summary>Tears the run down and empties the field. The properties keep returning the run's objects.</summary>
    public void Dispose()
    {
        // Removing a handler that was never added does nothing, so this is fine before the first
        // run and when called twice in a row.
        _backpackShopDragController.OnBackpackStateChanged -= HandleBackpackStateChanged;
        if (_run is not null) _run.Weapons.OnWeaponStunned -= _rebuildCoordinator.RefreshCombatContributionState;
        // The wiring goes before the effects are cleared, so that nothing raised while clearing
        // reaches the views through it.
        _wiring?.Disconnect();
        _wiring = null;
        _run?.WorldEffects.Clear();
        _run?.AbilityEffects.Reset();
        _slowMotion.Cancel();
        _tickCoordinator.UnbindCombatServices();
        _rebuildCoordinator.UnbindRuntime();
        _views.Bridge.UnbindCombatServices();
        _views.Clear();

        // The rules of statuses are shared: they must not hold on to this run.
        EnemyEffectChargeRules.BindGlobalPerkCombatStatsProvider(null);
        EnemyEffectChargeRules.BindTalentRuntimeStatsProvider(null);
    }

    /// <summary>
    /// Returns the text of the first fault, or null if the run can be built. Each length pattern
    /// rejects a missing and an empty array alike. The creating methods rely on this check when
    /// they use the databases without testing for null.
    /// </summary>
    private string? FindFault(GameplayRuntimeConfigBundle config)
    {
        if (config.UnitDatabase?.units is not { Length: > 0 }) return "Unit config is empty.";
        if (config.Level?.data is not { Length: > 0 })
            return FormattableString.Invariant($"Level database entry has no data for currentLevelIndex {Settings.currentLevelIndex}.");
        if (config.WeaponDatabase?.weapons is not { Length: > 0 }) return "Weapon config is empty.";
        return config is { LevelPathConfig: not null, LevelRewardsAndHpConfig: not null, EconomyConfig: not null, ShopConfig: not null }
            ? null
            : "Gameplay runtime config is incomplete.";
    }

    private void ResetRuntimeState()
    {
        _config = null;
        _run = null;
        // Casts and grenades are made in ConnectEvents around one run's services, so they are
        // dropped together with that run.
        _manualCasts = null;
        _grenades = null;
        _theme = RunTheme.None;
        _talentStats = default;
        // A factor of 1 leaves enemy HP unchanged. It is what remains if loading or the check
        // fails.
        CurrentEnemyHpMultiplier = 1f;
    }

    /// <summary>
    /// The dungeon's own multiplier applies only if a launch is active and its id leads to a
    /// dungeon activity. In every other case, an unresolved id included, the main game's multiplier
    /// is used.
    /// </summary>
    private float ResolveEnemyHpMultiplier() =>
        _dungeonRunSessionService.TryGetActiveLaunch(out var launch) && _activityManager.TryGetController(launch.ActivityId, out var activity)
        && activity is DungeonActivityController dungeon
            ? dungeon.GetAdaptiveDifficultyHpMultiplier(_playerMetaSaveData)
            : _projectSaveState.AdaptiveDifficultyHpMultiplier;

    /// <summary>Returns a seed that differs from run to run, also on the same level.</summary>
    private int ResolveCombatSeed() =>
        unchecked((int)_dateTimeService.UtcNow.Ticks * SeedFactor) ^ Settings.currentLevelIndex;

    private BattleController CreateBattle(GameplayRuntimeConfigBundle config)
    {
        // The starting HP combines the saved base progress with the talents before the battle
        // exists, since the battle takes it as a constructor argument.
        var baseHp = TalentRuntimeStatsResolver.ResolveStartingBaseHp(
            _baseHpMetaProgressService.LoadStartingBaseHp(), _playerMetaSaveData.Talents, config.TalentDatabase);
        var battle = new BattleController(
            config.Level.data, config.UnitDatabase!.units, config.LevelPathConfig, _timeManager, _debugSettings, _audioService, baseHp,
            Settings.prepareWaveDelay, Settings.finishedWaveDelay, Settings.prepareBossDelay, Settings.finishedBossDelay,
            Settings.prepareLoseDelay, CurrentEnemyHpMultiplier);
        // A negative talent value counts as no rerolls.
        battle.RunState.FreePerkChoiceRerollsRemaining = Math.Max(0, _talentStats.freePerkRerollsPerRun);
        // This provider and the next are handed over as methods, so the battle gets the value of
        // the moment it asks, not that of the start.
        battle.BindAdaptiveDifficultyPlayerDpsProvider(CalculatePlayerBaseDps);
        battle.BindAdaptiveDifficultyDisplayLevelProvider(ResolveCurrentDisplayLevelNumber);
        return battle;
    }

    private CombatServices CreateServices(GameplayRuntimeConfigBundle config, BattleController battle)
    {
        // One generator serves all the services that take it below. They draw from the same
        // sequence, so an extra draw in one of them changes what the others get next.
        var random = new CombatRandomService(ResolveCombatSeed());
        // Built once from the level's effects and shared, so that abilities, weapons, fields and
        // world effects all block by the same rules.
        var blockRules = EnemyEffectBlockRules.FromLevelEffects(config.LevelRewardsAndHpConfig.levelEffects);
        var definitions = config.WeaponDatabase!.weapons;
        var weapons = new WeaponRuntimeService(definitions, _weaponUpgradeLevelProvider);
        weapons.BindWeaponMasteryRunContext(CreateMasteryContext(config));
        var abilities = new WeaponAbilityRuntimeService(Settings.activeAbilityGlobalCooldownDuration, random);
        return new CombatServices
        {
            Battle = battle,
            Random = random,
            Weapons = weapons,
            Abilities = abilities,
            AbilityEffects = new WeaponActiveAbilityEffectService(random, blockRules),
            Combat = new WeaponCombatService(battle.EnemyQueryService, _debugSettings, random, _subTickScheduler, blockRules),
            Summons = new BattleSummonedWeaponService(definitions, random),
            FieldEffects = new EnemyFieldEffectService(random, _subTickScheduler, blockRules),
            WorldEffects = new SpawnedWorldEffectService(random, _subTickScheduler, blockRules),
            BossAbilities = new BossAbilityService(random),
            Projectiles = new ProjectileService(_subTickScheduler),
            Mastery = new WeaponMasteryEventService(
                weapons, abilities, () => battle.RunState.AliveEnemies, () => battle, random,
                _views.Bridge.TrySpawnMasteryMineExpireGrenadeProjectile),
        };
    }

    private WeaponMasteryRunContext CreateMasteryContext(GameplayRuntimeConfigBundle config)
    {
        // A missing database only causes a warning. The context is built regardless, and the run
        // goes on without mastery effects.
        if (!WeaponMasteryDatabase.IsAlive())
        {
            Log.Warning(
                "GameplayRuntimeController created WeaponMasteryRunContext without WeaponMasteryDatabaseSO. Mastery levels will be captured, but mastery effects will not unlock.");
        }

        var context = new WeaponMasteryRunContext(
            WeaponMasteryDatabase, config.WeaponDatabase!.weapons, new WeaponMasteryLevelSource(_weaponUpgradeLevelProvider));
        context.SetLevelPathConfig(config.LevelPathConfig);
        // Tree count and base HP are passed as methods, because both can change while the run goes
        // on.
        context.SetTreeCountProvider(ResolveBlockedCellTreeCount);
        context.SetBaseHpPercentProvider(ResolveBaseHpPercent);
        return context;
    }

    /// <summary>Binds the run's services to the position resolvers and to each other, then binds the views.</summary>
    private void Connect(GameplayRuntimeConfigBundle config, CombatServices run)
    {
        // Works from the inside out: first the services are bound to the resolvers and to each
        // other, then the events, then the views, and finally the coordinators that drive them.
        var bridge = _views.Bridge;
        // Collect returns one list that its next call refills, so whoever receives the cells has
        // to use them before asking again. The finder itself lives on through this delegate.
        run.AbilityEffects.BindEngineerTemporaryCoilCellsProvider(new FreeBackpackCells(_backpackShopDragController, run.Weapons).Collect);
        ApplyPerkProviders();
        run.Combat.ConfigureSlowDecay(Settings.slowDecayIntervalSeconds, Settings.slowDecayChargesPerTick);
        // Positions come from the bridge to the views, so combat can ask where things are without
        // holding the views itself.
        run.Combat.BindPathWorldPositionResolver(bridge.TryGetPathWorldPositionAtNormalizedPath);
        run.Combat.BindEnemyWorldPositionResolver(bridge.TryGetEnemyCombatWorldPosition);
        run.Combat.BindWeaponTargetDistanceResolver(bridge.TryGetWeaponTargetDistanceInCells);
        run.Combat.BindOpenedBlockedCellCountProvider(GetOpenedBlockedCellCount);
        run.Combat.BindFireDelaySecondsProvider(ResolveWeaponFireDelaySeconds);
        // The same source as for combat above, so weapon stats and combat count the same opened
        // cells.
        run.Weapons.BindOpenedBlockedCellCountProvider(GetOpenedBlockedCellCount);
        run.Weapons.BindAliveEnemyElectrifiedChargeCountProvider(GetAliveEnemyElectrifiedChargeCount);

        // Field effects are the one source of the crit chance that depends on position. Combat,
        // world effects and the field effects themselves are all bound to it, so an enemy gets the
        // same bonus whichever of them deals the damage.
        run.Combat.BindPositionBasedCritChanceResolver(run.FieldEffects.ResolveAdditionalCritChanceAgainstEnemy);
        run.Combat.BindMasteryFieldDamageStatusApplier(run.FieldEffects.TryApplyMasteryFieldDamageStatusOnHit);
        run.FieldEffects.BindPositionBasedCritChanceResolver(run.FieldEffects.ResolveAdditionalCritChanceAgainstEnemy);
        // From here on, hits, kills, ticks and expiries caused by fields and world effects are
        // reported to the mastery service, which could not see them otherwise.
        run.FieldEffects.BindMasteryFieldDamageHandler(run.Mastery.HandleEnemyDamagedByFieldEffect);
        run.FieldEffects.BindMasteryFieldKillHandler(run.Mastery.HandleEnemyKilledByFieldEffect);
        run.WorldEffects.BindPositionBasedCritChanceResolver(run.FieldEffects.ResolveAdditionalCritChanceAgainstEnemy);
        run.WorldEffects.BindMasteryTrapDamageHandler(run.Mastery.HandleEnemyDamagedBySpawnedWorldEffect);
        run.WorldEffects.BindMasteryAbilityAreaTickHandler(run.Mastery.HandleEnemyTickedByAbilityAreaEffect);
        run.WorldEffects.BindMasteryLifetimeExpiredHandler(run.Mastery.HandleSpawnedWorldEffectExpiredByLifetime);
        run.Mastery.BindMutantPuddleRuntime(
            run.WorldEffects, bridge.TryGetEnemyCombatWorldPosition, bridge.TryGetPathWorldPositionAtNormalizedPath,
            bridge.TrySpawnMutantMasteryPuddleProjectile);

        ConnectEvents(run);
        _views.EnemyField.Initialize(run.Battle, config.Layout, _theme.Theme);
        _views.Projectiles.Initialize(run.Projectiles);
        bridge.BindCombatServices(run.Battle, run.Weapons, run.Combat, run.Projectiles);
        _tickCoordinator.BindCombatServices(run);
        // Supplies what RebuildWeaponRuntimes works with right after Connect returns. Dispose
        // takes it back through UnbindRuntime.
        _rebuildCoordinator.BindRuntime(
            run.Weapons, run.Abilities, run.Summons, run.FieldEffects, config.WeaponDatabase!, config.Layout, Settings.backpackSize,
            Settings.blockedCellUnlockCost, MinBlockedCellUnlockCost);
    }

    private void ConnectEvents(CombatServices run)
    {
        var weaponViews = _backpackShopDragController.PlacedItemsPresenter;
        // The lambda looks the event up when a cast starts, so listeners that subscribe after the
        // run was built are reached too. The cooldown event below works the same way.
        _manualCasts = new ManualAbilityCasts(run, weaponId => ManualWeaponAbilityCastStarted?.Invoke(weaponId));
        _grenades = new MasteryGrenades(run, _views.Bridge);
        var abilities = new AbilityCastController(
            run, _views, weaponViews, _hudView, _rebuildCoordinator, _slowMotion, weaponId => WeaponAbilityCooldownStarted?.Invoke(weaponId));
        // Takes the grenades and the ability controller as arguments, so both are created before
        // it. The field is kept for Dispose, which disconnects it.
        _wiring = new CombatEventWiring(
            run, _views, _facts.Publisher, weaponViews, _hudView, _weaponKillListener, abilities, new ShotAnimations(run, weaponViews), _grenades,
            HandleMineWalletThresholdCritChanceBonusChanged);
        _wiring.Connect();
        run.Weapons.OnWeaponStunned += _rebuildCoordinator.RefreshCombatContributionState;
        // The drag controller outlives the run. If Dispose did not remove this handler, each new
        // run would add another and one change of the backpack would be handled several times.
        _backpackShopDragController.OnBackpackStateChanged += HandleBackpackStateChanged;
    }
}
