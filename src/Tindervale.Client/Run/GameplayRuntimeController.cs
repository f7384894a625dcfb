/*
 * Holds the state on which the queries, commands and frame updates of a battle work, and builds
 * the helpers that live as long as the scene. The constructor creates the views first and then the
 * coordinators and the fact bus that depend on them. Fields of a single run start out null or at
 * their default, and the properties read through to them, so a null result means that nothing has
 * been loaded or started. Perk providers are the exception: they are collected in `_perks` at
 * scene level and handed to whatever run there is each time one is bound.
 */
using Autofac;
using Tindervale.Client.Hud;
using Tindervale.Client.Presentation;
using Tindervale.Client.Presentation.Backpack.Dragging;
using Tindervale.Client.Presentation.Facts;
using Tindervale.Client.UI.RewardFlights;
using Tindervale.Gameplay.Battle;
using Tindervale.Gameplay.Combat;
using Tindervale.Gameplay.Combat.Abilities;
using Tindervale.Gameplay.Combat.Effects;
using Tindervale.Gameplay.Content.Configs;
using Tindervale.Gameplay.Core.Levels;
using Tindervale.Gameplay.Core.Timing;
using Tindervale.Gameplay.Core.Units;
using Tindervale.Gameplay.Core.Weapons;
using Tindervale.Gameplay.Meta.Activities;
using Tindervale.Gameplay.Meta.Rewards;
using Tindervale.Gameplay.Progression.Mastery;
using Tindervale.Gameplay.Progression.Perks;
using Tindervale.Gameplay.Progression.Talents;
using Tindervale.Gameplay.Save.Player;
using Tindervale.Gameplay.Services.Audio;

namespace Tindervale.Client.Run;

/// <summary>
/// The host of all runs of a gameplay scene. It builds the combat of a run from its configuration, ties it to the views, lets
/// both run frame by frame, and takes it apart again. All queries and commands of a battle go through it.
/// </summary>
public sealed partial class GameplayRuntimeController : IRunHost, IDisposable
{
    /// <summary>
    /// Gives access to the backpack service and the views of placed weapons.
    /// `CurrentBackpackService` can be null and is fetched anew for each use instead of being kept
    /// in a field.
    /// </summary>
    private readonly BackpackShopDragController _backpackShopDragController;
    private readonly IBattleHud _hudView;
    private readonly GameplayPresentationSettings _presentationSettings;
    private readonly BattleDebugSettings? _debugSettings;
    private readonly TimeManager _timeManager;
    private readonly DateTimeService _dateTimeService;
    private readonly BaseHpMetaProgressService _baseHpMetaProgressService;
    private readonly LevelDatabaseSO _levelDatabase;
    private readonly IAudioService _audioService;
    private readonly ProjectSaveState _projectSaveState;
    private readonly PlayerMetaSaveData _playerMetaSaveData;
    private readonly MetaGameActivityManager _activityManager;
    private readonly DungeonRunSessionService _dungeonRunSessionService;
    private readonly IWeaponUpgradeLevelProvider _weaponUpgradeLevelProvider;
    /// <summary>
    /// Null when the container has no listener registered, so it has to be checked before use.
    /// </summary>
    private readonly IWeaponKillListener? _weaponKillListener;
    private readonly GameplayRuntimeConfigLoader _configLoader;

    // These stay with the scene.
    private readonly BattlefieldViews _views;
    /// <summary>
    /// Commands call it directly and the tick coordinator calls it through delegates. Both must
    /// reach the same instance, because weapons summoned during ticks are cleared by a command
    /// after a revive.
    /// </summary>
    private readonly CombatRuntimeRebuildCoordinator _rebuildCoordinator;
    private readonly CombatSubTickScheduler _subTickScheduler = new();
    private readonly CombatTickCoordinator _tickCoordinator;
    /// <summary>
    /// `Tick` opens it before combat and closes it in a finally block, then flushes it once combat
    /// has been shown. Facts are therefore passed on after the simulation step, not in the middle
    /// of it.
    /// </summary>
    private readonly CombatFactBus _facts;
    private readonly AbilitySlowMotion _slowMotion;
    /// <summary>
    /// Kept outside the run so that providers can be bound before one exists.
    /// </summary>
    private readonly RunPerkProviders _perks = new();

    // These belong to a run, and are kept until the next one begins.
    private GameplayRuntimeConfigBundle? _config;
    /// <summary>
    /// Null means that there is no run, and commands and queries test this field to find out.
    /// </summary>
    private CombatServices? _run;
    private CombatEventWiring? _wiring;
    /// <summary>
    /// Must be set whenever `_run` is, and so must `_grenades`: `TickCombat` checks only `_run` and
    /// uses both without a null test.
    /// </summary>
    private ManualAbilityCasts? _manualCasts;
    private MasteryGrenades? _grenades;
    private RunTheme _theme = RunTheme.None;
    /// <summary>
    /// Perk code reads this through a delegate, so assigning the field is enough for the new value
    /// to be seen.
    /// </summary>
    private TalentRuntimeStats _talentStats;
    /// <summary>
    /// Goes to the fact bus with the wave number at the start of each frame, since a wave number
    /// alone does not tell one run from another.
    /// </summary>
    private int _runGeneration;
    /// <summary>
    /// True while derived stats are refreshed without announcing a changed wallet bonus; read by
    /// the crit chance handler during that refresh.
    /// </summary>
    private bool _isWalletBonusSilent;

    public GameplayRuntimeController(
        BackpackShopDragController backpackShopDragController, IBattleHud hudView, GameplayPresentationSettings presentationSettings,
        GameplayRuntimeSettings settings, BattleDebugSettings? debugSettings, TimeManager timeManager, DateTimeService dateTimeService,
        BaseHpMetaProgressService baseHpMetaProgressService, LevelDatabaseSO levelDatabase,
        LevelRewardsAndHpConfigSO levelRewardsAndHpConfig, LayoutDatabaseSO layoutDatabase, UnitDatabaseSO unitDatabase,
        WeaponDatabaseSO weaponDatabase, WeaponMasteryDatabaseSO? weaponMasteryDatabase, MetaGameActivityManager activityManager,
        DungeonRunSessionService dungeonRunSessionService, ProjectSaveState projectSaveState, PlayerMetaSaveData playerMetaSaveData,
        IAudioService audioService, ILifetimeScope objectResolver)
    {
        // Required dependencies are checked before anything is assigned or built, so a missing one
        // fails here under its own name. The debug settings and the mastery database are declared
        // nullable and are left out on purpose of the checks.
        ArgumentNullException.ThrowIfNull(backpackShopDragController);
        ArgumentNullException.ThrowIfNull(hudView);
        ArgumentNullException.ThrowIfNull(presentationSettings);
        ArgumentNullException.ThrowIfNull(settings);
        ArgumentNullException.ThrowIfNull(timeManager);
        ArgumentNullException.ThrowIfNull(dateTimeService);
        ArgumentNullException.ThrowIfNull(baseHpMetaProgressService);
        ArgumentNullException.ThrowIfNull(levelDatabase);
        ArgumentNullException.ThrowIfNull(layoutDatabase);
        ArgumentNullException.ThrowIfNull(audioService);
        ArgumentNullException.ThrowIfNull(projectSaveState);
        ArgumentNullException.ThrowIfNull(playerMetaSaveData);
        ArgumentNullException.ThrowIfNull(activityManager);
        ArgumentNullException.ThrowIfNull(dungeonRunSessionService);
        ArgumentNullException.ThrowIfNull(levelRewardsAndHpConfig);
        ArgumentNullException.ThrowIfNull(unitDatabase);
        ArgumentNullException.ThrowIfNull(weaponDatabase);
        _backpackShopDragController = backpackShopDragController;
        _hudView = hudView;
        _presentationSettings = presentationSettings;
        Settings = settings;
        _debugSettings = debugSettings;
        _timeManager = timeManager;
        _dateTimeService = dateTimeService;
        _baseHpMetaProgressService = baseHpMetaProgressService;
        _levelDatabase = levelDatabase;
        _audioService = audioService;
        _projectSaveState = projectSaveState;
        _playerMetaSaveData = playerMetaSaveData;
        _activityManager = activityManager;
        _dungeonRunSessionService = dungeonRunSessionService;
        WeaponMasteryDatabase = weaponMasteryDatabase;
        // Falls back to the default provider, so this field is never null, whereas the kill
        // listener below has no substitute.
        _weaponUpgradeLevelProvider =
            objectResolver.ResolveOptional<IWeaponUpgradeLevelProvider>() ?? DefaultWeaponUpgradeLevelProvider.Instance;
        _weaponKillListener = objectResolver.ResolveOptional<IWeaponKillListener>();
        // The unit, weapon, layout and reward databases are not kept in fields. They go to the
        // loader, and the rest of the class reads the result from the `_config` bundle.
        _configLoader = new GameplayRuntimeConfigLoader(
            levelDatabase, levelRewardsAndHpConfig, layoutDatabase, unitDatabase, weaponDatabase, activityManager, dungeonRunSessionService,
            projectSaveState);

        // Comes before the coordinators and the fact bus, which take the enemy field and the
        // bridge from it.
        _views = new BattlefieldViews(
            backpackShopDragController, presentationSettings, debugSettings, audioService, settings.weaponFlashDuration, objectResolver);

        // The pool serves all runs, but its objects do not go with the scene by themselves.
        objectResolver.Disposer.AddInstanceForDisposal(_views.Pool);
        _rebuildCoordinator = new CombatRuntimeRebuildCoordinator(backpackShopDragController, _views.EnemyField, _views.Bridge);
        // Needs the rebuild coordinator to exist already, because its methods are bound here as
        // callbacks for the summon sequence and the contribution refresh. The wave start delay is
        // read from the settings once, at this point.
        _tickCoordinator = new CombatTickCoordinator(
            backpackShopDragController.PlacedItemsPresenter, _views.Bridge, _subTickScheduler, _rebuildCoordinator.BeginBattleSummonSequence,
            _rebuildCoordinator.TickBattleSummonSequence, _rebuildCoordinator.ClearBattleSummonedWeapons,
            _rebuildCoordinator.RefreshCombatContributionState, settings.waveStartAttackDelay);
        _facts = new CombatFactBus(_views.Bridge);
        _slowMotion = new AbilitySlowMotion(timeManager);
    }

    /// <summary>Raised with the weapon id when an ability cast starts.</summary>
    public event Action<string>? WeaponAbilityCooldownStarted;

    /// <summary>Raised with the weapon id when a cast that the player asked for starts.</summary>
    public event Action<string>? ManualWeaponAbilityCastStarted;

    /// <summary>
    /// Reads the current run at each call. A caller that stores the result across runs keeps hold
    /// of the old battle; the same goes for the two services below.
    /// </summary>
    public BattleController? Controller => _run?.Battle;

    public WeaponRuntimeService? WeaponRuntimeService => _run?.Weapons;

    public SpawnedWorldEffectService? SpawnedWorldEffectService => _run?.WorldEffects;

    /// <summary>
    /// Comes from the loaded configuration and not from the database asset given to the
    /// constructor, so it is null until a configuration has been loaded.
    /// </summary>
    public WeaponDatabaseData? WeaponDatabase => _config?.WeaponDatabase;

    public RunEconomyConfigData? EconomyConfig => _config?.EconomyConfig;

    public ShopConfigData? ShopConfig => _config?.ShopConfig;

    public TalentDatabaseData? TalentDatabase => _config?.TalentDatabase;

    public TalentRuntimeStats CurrentTalentStats => _talentStats;

    public FieldLayoutConfigData? CurrentLayout => _config?.Layout;

    public LevelConfigData? CurrentLevelConfig => _config?.Level;

    /// <summary>
    /// Zero-based; `ResolveCurrentDisplayLevelNumber` turns it into the number that players see.
    /// </summary>
    public int CurrentLevelIndex => Settings.currentLevelIndex;

    public LevelRewardsAndHpConfigData? CurrentLevelRewardsAndHpConfig => _config?.LevelRewardsAndHpConfig;

    public GameplayRuntimeSettings Settings { get; }

    public BackpackShopDragController BackpackShopDragController => _backpackShopDragController;

    public WeaponMasteryDatabaseSO? WeaponMasteryDatabase { get; }

    public RewardFlightOrchestrator RewardFlightOrchestrator => _views.RewardFlights;

    /// <summary>What the run multiplies the enemies' HP by.</summary>
    public float CurrentEnemyHpMultiplier { get; set; } = 1f;

    /// <summary>
    /// May be called with or without a run: the provider is stored first and then applied to the
    /// run, if there is one. Passing null removes the binding.
    /// </summary>
    public void BindGlobalPerkCombatStatsProvider(Func<GlobalPerkCombatStats>? provider)
    {
        _perks.GlobalStats = provider;
        ApplyPerkProviders();
    }

    public void BindWeaponPerkCombatStatsProvider(Func<string, WeaponPerkCombatStats>? provider)
    {
        _perks.WeaponStats = provider;
        ApplyPerkProviders();
    }

    /// <summary>
    /// All three are replaced together. A caller that wants to change one has to pass the other two
    /// again, since null clears them.
    /// </summary>
    public void BindAttackIntervalDebugProviders(
        Func<string?>? global, Func<string, string?>? weapon, Func<string, string?>? openedBlockedCell)
    {
        (_perks.GlobalIntervalText, _perks.WeaponIntervalText, _perks.OpenedCellIntervalText) = (global, weapon, openedBlockedCell);
        ApplyPerkProviders();
    }

    public void BindWeaponPerkProcStatsProvider(Func<string, WeaponPerkProcStats>? provider)
    {
        _perks.ProcStats = provider;
        ApplyPerkProviders();
    }

    /// <summary>
    /// The delegate answers per string key whether the hit effect applies. Like the other bindings
    /// it stays in `_perks` until it is replaced.
    /// </summary>
    public void BindWeaponPerkHitFxProvider(Func<string, bool>? provider)
    {
        _perks.HitFx = provider;
        ApplyPerkProviders();
    }

    /// <summary>
    /// Every binding ends here and the whole set is applied again, so the order in which providers
    /// are bound does not matter. The talent stats are passed as a lambda that reads the field when
    /// it is called; passing the value would tie the run to the stats of this moment.
    /// </summary>
    private void ApplyPerkProviders() => _perks.ApplyTo(_run, () => _talentStats);
}
