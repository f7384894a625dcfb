/*
 * Keeps the list of mines and puddles and decides what may enter it. The three spawn methods check
 * the weapon and the numbers, let Create build the effect, set what is special to its kind and
 * pass it to Add, which announces it; after that Tick ages it. Handlers are optional, and a new
 * binding replaces the last. An effect leaves the list when its IsOver flag is set and
 * RemoveThoseOver runs, or when Clear empties the list; the flag also stops ticks that are still
 * queued.
 */
using System.Globalization;
using System.Numerics;
using Tindervale.Gameplay.Battle;
using Tindervale.Gameplay.Battle.Enemies;
using Tindervale.Gameplay.Combat.Hits;
using Tindervale.Gameplay.Core;
using Tindervale.Gameplay.Core.Weapons;
using Tindervale.Gameplay.Progression.Perks;

namespace Tindervale.Gameplay.Combat.Effects;

/// <summary>
/// The mines and puddles that weapons, abilities and mastery leave on the road. None of them outlives the wave. Distances
/// are those of the world that the player sees.
/// </summary>
public sealed partial class SpawnedWorldEffectService
{
    private const string TomahawkId = GameConstants.WeaponIds.Tomahawk;

    private readonly CombatRandomService _randomService;
    /// <summary>
    /// Without a scheduler, the puddle ticks due in a frame strike at once inside Tick.
    /// </summary>
    private readonly CombatSubTickScheduler? _subTickScheduler;
    private readonly WeaponCriticalResolver _criticalResolver;
    private readonly EnemyOnHitEffectApplier _onHitEffectApplier;
    private readonly List<SpawnedWorldEffectRuntime> _runtimes = [];
    private readonly EnemyListPool _enemyLists = new();

    /// <summary>
    /// Not set back by Clear, so effects of a later wave do not reuse the runtime ids of earlier
    /// ones.
    /// </summary>
    private int _spawnCounter;
    /// <summary>
    /// Set by each valid Tick and kept afterwards for queued ticks; null before the first.
    /// </summary>
    private BattleController? _tickedBattle;
    private EnemyWorldPositionResolver? _tickedPositionResolver;
    private Action<EnemyRuntime, int, bool>? _enemyDamagedHandler;
    private Action<EnemyRuntime, int, bool, bool>? _hpBarDamageFeedbackHandler;
    private Action<EnemyRuntime>? _enemyElectrifiedHandler;
    private Action<DamageTooltipRequest>? _damageTooltipHandler;
    private Func<SpawnedWorldEffectRuntime, EnemyRuntime, BattleController?, bool>? _masteryTrapDamageHandler;
    private Func<SpawnedWorldEffectRuntime, EnemyRuntime, bool>? _masteryAbilityAreaTickHandler;
    private Func<SpawnedWorldEffectRuntime, BattleController?, EnemyWorldPositionResolver?, bool>? _masteryLifetimeExpiredHandler;
    private Func<string, WeaponPerkProcStats>? _weaponPerkProcStatsProvider;

    public SpawnedWorldEffectService(
        CombatRandomService randomService, CombatSubTickScheduler? subTickScheduler, EnemyEffectBlockRules effectBlockRules)
    {
        ArgumentNullException.ThrowIfNull(randomService);
        _randomService = randomService;
        _subTickScheduler = subTickScheduler;
        _criticalResolver = new WeaponCriticalResolver(randomService);
        _onHitEffectApplier = new EnemyOnHitEffectApplier(new EnemyEffectResolver(subTickScheduler, effectBlockRules));
    }

    public event Action<SpawnedWorldEffectRuntime>? OnEffectSpawned;

    /// <summary>Raised when a mine has exploded.</summary>
    public event Action<SpawnedWorldEffectRuntime>? OnEffectExploded;

    /// <summary>Raised when an effect's lifetime ends, while it is still in the list.</summary>
    public event Action<SpawnedWorldEffectRuntime>? OnEffectExpiredByLifetime;

    /// <summary>
    /// Not raised when the list was empty already.
    /// </summary>
    public event Action? OnEffectsCleared;

    /// <summary>Raised when a mine kills an enemy. Puddles are not credited with kills.</summary>
    public event Action<SpawnedWorldEffectRuntime, EnemyRuntime>? OnEnemyKilledByEffect;

    /// <summary>The live mines and puddles, in spawn order.</summary>
    public IReadOnlyList<SpawnedWorldEffectRuntime> Runtimes => _runtimes;

    public void BindPresentationCallbacks(
        Action<EnemyRuntime, int, bool>? enemyDamaged, Action<EnemyRuntime>? enemyElectrified,
        Action<DamageTooltipRequest>? damageTooltip)
    {
        _enemyDamagedHandler = enemyDamaged;
        _enemyElectrifiedHandler = enemyElectrified;
        _damageTooltipHandler = damageTooltip;
    }

    /// <summary>Binds the callback for damage that the enemy's HP bar shows with emphasis.</summary>
    public void BindHpBarDamageFeedbackCallback(Action<EnemyRuntime, int, bool, bool>? callback) =>
        _hpBarDamageFeedbackHandler = callback;

    public void BindPositionBasedCritChanceResolver(Func<EnemyRuntime?, float>? resolver) =>
        _criticalResolver.BindAdditionalCritChanceResolver(resolver);

    public void BindMasteryTrapDamageHandler(
        Func<SpawnedWorldEffectRuntime, EnemyRuntime, BattleController?, bool>? handler) => _masteryTrapDamageHandler = handler;

    /// <summary>Binds the mastery handler for area ticks, which returns whether it slowed the enemy.</summary>
    public void BindMasteryAbilityAreaTickHandler(Func<SpawnedWorldEffectRuntime, EnemyRuntime, bool>? handler) =>
        _masteryAbilityAreaTickHandler = handler;

    /// <summary>
    /// The handler's result is not used; the mine ends in either case.
    /// </summary>
    public void BindMasteryLifetimeExpiredHandler(
        Func<SpawnedWorldEffectRuntime, BattleController?, EnemyWorldPositionResolver?, bool>? handler) =>
        _masteryLifetimeExpiredHandler = handler;

    /// <summary>
    /// Without a provider, mines do not roll for a stun.
    /// </summary>
    public void BindWeaponPerkProcStatsProvider(Func<string, WeaponPerkProcStats>? provider) =>
        _weaponPerkProcStatsProvider = provider;

    /// <summary>Spawns the weapon's own mine or puddle. Returns false when it could do nothing or the weapon has enough of them.</summary>
    public bool Spawn(WeaponRuntime? sourceWeapon, Vector3 worldPosition)
    {
        if (sourceWeapon is null || !CanSpawn(sourceWeapon)) return false;
        var isMine = sourceWeapon.SpawnedWorldEffectType == SpawnedWorldEffectType.Mine;
        var effect = Create(
            sourceWeapon, worldPosition, sourceWeapon.SpawnedWorldEffectType, sourceWeapon.SpawnedWorldEffectStats,
            sourceWeapon.SpawnedWorldEffectAppliedEffectType);
        if (isMine)
        {
            // The state must be set before Add, as a mine in None is removed at its next tick.
            // With an arm delay of 0 the mine is armed at once; with 1.5 it arms for 1.5 seconds
            // first.
            effect.State = effect.Stats.armDelay > 0f ? SpawnedWorldEffectState.Arming : SpawnedWorldEffectState.ArmedIdle;
            effect.PhaseRemainingTime = effect.Stats.armDelay;
        }

        Add(effect);
        return true;
    }

    /// <summary>Spawns an ability's area, which does not count against the weapon's limit.</summary>
    public bool SpawnAbilityAreaDamageEffect(
        WeaponRuntime? sourceWeapon, Vector3 worldPosition, SpawnedWorldEffectStats stats,
        WeaponAppliedEffectType appliedEffectType, bool replacesEarlier)
    {
        // One test rejects both a missing weapon and one without an id. The checks come before the
        // replacement, so a failed spawn leaves the earlier areas in place.
        if (string.IsNullOrEmpty(sourceWeapon?.RuntimeId) || !(stats.lifetime > 0f) || !CanTickArea(stats, appliedEffectType))
            return false;
        if (replacesEarlier)
        {
            // Only ability areas of the same weapon go; its mines, own puddles and mastery areas
            // stay. The flag is set as well as the entry removed, so that their queued ticks do
            // nothing. No expiry event is raised for them.
            foreach (var other in _runtimes) other.IsOver |= other.IsAbilitySpawned && IsFrom(other, sourceWeapon);
            RemoveThoseOver();
        }

        var effect = Create(sourceWeapon, worldPosition, SpawnedWorldEffectType.AreaDamage, stats, appliedEffectType);
        effect.IsAbilitySpawned = true;
        Add(effect);
        return true;
    }

    /// <summary>Spawns an area that lasts until the wave ends.</summary>
    public bool SpawnPersistentMasteryAreaDamageEffect(
        WeaponRuntime? sourceWeapon, Vector3 worldPosition, SpawnedWorldEffectStats stats,
        WeaponAppliedEffectType appliedEffectType)
    {
        if (string.IsNullOrEmpty(sourceWeapon?.RuntimeId) || !CanTickArea(stats, appliedEffectType)) return false;
        var effect = Create(sourceWeapon, worldPosition, SpawnedWorldEffectType.AreaDamage, stats, appliedEffectType);
        // Create has taken the lifetime from the stats, so it is overwritten here, and the stats'
        // lifetime need not be checked above. An infinite value passes the lifetime test in every
        // tick, and the flag below keeps it from being counted down.
        effect.RemainingLifetime = float.PositiveInfinity;
        effect.IsPersistentUntilLevelEnd = true;
        Add(effect);
        return true;
    }

    public void Clear()
    {
        if (_runtimes.Count == 0) return;

        // Ticks that are still queued must not strike any more.
        foreach (var effect in _runtimes) effect.IsOver = true;
        _runtimes.Clear();
        OnEffectsCleared?.Invoke();
    }

    private static bool IsFrom(SpawnedWorldEffectRuntime effect, WeaponRuntime weapon) =>
        string.Equals(effect.SourceWeaponRuntimeId, weapon.RuntimeId, StringComparison.Ordinal);

    /// <summary>
    /// A puddle needs something to do: damage 0 with 2 charges of Slow passes, damage 0 with 2
    /// charges of None does not. The interval must be positive because the tick count is divided by
    /// it.
    /// </summary>
    private static bool CanTickArea(in SpawnedWorldEffectStats stats, WeaponAppliedEffectType appliedEffectType) =>
        stats is { attackInterval: > 0f, radius: > 0f }
        && (stats.damage > 0 || (stats.effectCharges > 0 && appliedEffectType != WeaponAppliedEffectType.None));

    /// <summary>
    /// Asked before the spawn and again in every mine tick.
    /// </summary>
    private static bool CanExplode(in SpawnedWorldEffectStats stats) =>
        stats is { lifetime: > 0f, detonationTriggerRadius: > 0f, explosionRadius: > 0f, damage: > 0 };

    private bool CanSpawn(WeaponRuntime weapon)
    {
        if (string.IsNullOrEmpty(weapon.RuntimeId)) return false;
        ref readonly var stats = ref weapon.SpawnedWorldEffectStats;
        var canWork = weapon.SpawnedWorldEffectType switch
        {
            SpawnedWorldEffectType.Mine => CanExplode(stats),
            SpawnedWorldEffectType.AreaDamage =>
                stats.lifetime > 0f && CanTickArea(stats, weapon.SpawnedWorldEffectAppliedEffectType),
            _ => false,
        };
        // A limit below 1 means no limit, so the answer is then canWork itself, which is false for
        // an effect that could do nothing.
        if (!canWork || stats.maxActiveCount < 1) return canWork;
        var count = 0;
        foreach (var effect in _runtimes)
        {
            // Finished effects can stay listed until the end of a tick and are left out.
            // Persistent mastery areas are counted. With a limit of 3, a third effect is let in
            // when two are live, a fourth is not.
            if (!effect.IsOver && !effect.IsAbilitySpawned && IsFrom(effect, weapon)) count++;
        }

        return count < stats.maxActiveCount;
    }

    private SpawnedWorldEffectRuntime Create(
        WeaponRuntime weapon, Vector3 worldPosition, SpawnedWorldEffectType effectType, in SpawnedWorldEffectStats stats,
        WeaponAppliedEffectType appliedEffectType)
    {
        // The countdown starts at a full interval, so a puddle does not strike at the moment it
        // appears. Negative intervals and lifetimes become zero.
        var effect = new SpawnedWorldEffectRuntime
        {
            RuntimeId = "spawned_world_effect_" + (++_spawnCounter).ToString(CultureInfo.InvariantCulture),
            SourceWeaponRuntimeId = weapon.RuntimeId,
            WeaponId = weapon.WeaponId,
            Tier = weapon.Tier,
            EffectType = effectType,
            AppliedEffectType = appliedEffectType,
            Stats = stats,
            TalentDamageDebugInfo = weapon.TalentDamageDebugInfo,
            WorldPosition = worldPosition,
            TimeUntilNextTick = MathF.Max(0f, stats.attackInterval),
            RemainingLifetime = MathF.Max(0f, stats.lifetime),
        };
        // The delegate needs the finished object, so it is made after it; the ticks of this effect
        // then reuse it.
        effect.ApplyAreaTick = () => ApplyAreaDamageTick(effect);
        return effect;
    }

    private void Add(SpawnedWorldEffectRuntime effect)
    {
        // Listed before the event, so subscribers already find it in Runtimes.
        _runtimes.Add(effect);
        OnEffectSpawned?.Invoke(effect);
    }

    /// <summary>
    /// Keeps the others in spawn order and raises no event.
    /// </summary>
    private void RemoveThoseOver() => _runtimes.RemoveAll(static effect => effect.IsOver);
}
