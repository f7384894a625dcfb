using System.Diagnostics.CodeAnalysis;
using System.Numerics;
using Tindervale.Gameplay.Battle;
using Tindervale.Gameplay.Battle.Enemies;
using Tindervale.Gameplay.Combat.Hits;
using Tindervale.Gameplay.Combat.Projectiles;
using Tindervale.Gameplay.Core.Weapons;
using Tindervale.Gameplay.Progression.Perks;

namespace Tindervale.Gameplay.Combat.Firing;

/// <summary>
/// Turns ready weapons into attacks. Instant hits strike at once; other shots wait for their delay or their animation, and
/// then the presentation spawns the projectiles: <see cref="OnWeaponFired"/> asks for them, and what
/// they hit comes back here. The run host calls it every frame of a battle.
/// </summary>
public sealed partial class WeaponCombatService
{
    private readonly BattleDebugSettings? _battleDebugSettings;
    private readonly WeaponTargetingResolver _targetingResolver;
    private readonly WeaponImpactResolver _impactResolver;
    private readonly WeaponCriticalResolver _criticalResolver;
    private readonly WeaponShotDamageResolver _shotDamageResolver;
    private readonly WeaponProjectileProcResolver _projectileProcResolver;
    private readonly WeaponProjectileContactResolver _projectileContactResolver = new();
    private readonly WeaponRandomPathPointTargetResolver _randomPathPointTargetResolver;
    private readonly WeaponMultiTargetResolver _multiTargetResolver;
    private readonly EnemyStatusEffectTickService _enemyStatusEffectTickService;
    private readonly WeaponHitResolver _hitResolver;
    private readonly WeaponPerkProcResolver _perkProcResolver;
    private readonly WeaponExtraProjectileProcResolver _extraProjectileProcResolver;
    private readonly CombatRandomService _randomService;
    private readonly EnemyListPool _enemyLists = new();

    private Func<WeaponRuntime, float>? _fireDelaySecondsProvider;
    private EnemyWorldPositionResolver? _enemyWorldPositionResolver;
    private Action<EnemyRuntime, int, bool>? _enemyDamagedDetailedHandler;
    private Action<EnemyRuntime>? _enemyElectrifiedHandler;
    private Action<DamageTooltipRequest>? _damageTooltipHandler;

    public WeaponCombatService(
        EnemyQueryService enemyQueryService, BattleDebugSettings? battleDebugSettings, CombatRandomService randomService,
        CombatSubTickScheduler? subTickScheduler, EnemyEffectBlockRules effectBlockRules)
    {
        ArgumentNullException.ThrowIfNull(randomService);
        ArgumentNullException.ThrowIfNull(enemyQueryService);
        _battleDebugSettings = battleDebugSettings;
        _randomService = randomService;
        _targetingResolver = new WeaponTargetingResolver(enemyQueryService);
        _impactResolver = new WeaponImpactResolver();
        _criticalResolver = new WeaponCriticalResolver(randomService);
        _shotDamageResolver = new WeaponShotDamageResolver(_criticalResolver);
        _projectileProcResolver = new WeaponProjectileProcResolver(_targetingResolver, randomService);
        _randomPathPointTargetResolver = new WeaponRandomPathPointTargetResolver(randomService);
        _multiTargetResolver = new WeaponMultiTargetResolver(enemyQueryService);
        var enemyEffectResolver = new EnemyEffectResolver(subTickScheduler, effectBlockRules);
        _enemyStatusEffectTickService = new EnemyStatusEffectTickService(enemyEffectResolver, HandlePoisonDamageApplied);
        _hitResolver = new WeaponHitResolver(
            new WeaponChainResolver(randomService), _criticalResolver, enemyEffectResolver, randomService);
        _perkProcResolver = new WeaponPerkProcResolver(_hitResolver, _impactResolver, randomService);
        _extraProjectileProcResolver = new WeaponExtraProjectileProcResolver(
            enemyQueryService, _randomPathPointTargetResolver, _perkProcResolver, _hitResolver);
        _markInstantHitPoisoned = (_, _) => _hasPoisonedWithInstantHit = true;
        _markProjectilePoisoned = (_, _) => _landingProjectile!.UseShamanAdjacentPoisonHitVfx = true;
    }

    /// <summary>Raised when an attack begins; its shot may still wait. The target is null for waves and for shots at the road.</summary>
    public event Action<WeaponRuntime, EnemyRuntime?>? OnWeaponPreAttack;

    /// <summary>Raised once for each shot fired, while the weapon's pending shot fields still describe it.</summary>
    public event Action<WeaponRuntime, EnemyRuntime?>? OnWeaponFired;

    public event Action<WeaponRuntime, EnemyRuntime, int>? OnWeaponHit;

    /// <summary>Raised with every weapon hit, and adds the damage type.</summary>
    public event Action<WeaponRuntime, EnemyRuntime, int, string>? OnMasteryWeaponHit;

    public event Action<EnemyRuntime, int>? OnEnemyDamaged;

    /// <summary>Raised with a chain's first enemy and those behind it. The list is reused: copy it to keep it.</summary>
    public event Action<WeaponRuntime, EnemyRuntime, IReadOnlyList<EnemyRuntime>>? OnChainFlightResolved;

    public event Action<WeaponRuntime, EnemyRuntime>? OnEnemyKilledByWeapon;

    /// <summary>Raised for an instant kill, in place of the ordinary kill event.</summary>
    public event Action<WeaponRuntime, EnemyRuntime>? OnEnemyInstantKilledByWeapon;

    public event Action<WeaponRuntime, EnemyRuntime>? OnEnemyExplosionTriggeredByWeapon;
    public event Action<WeaponRuntime, EnemyRuntime>? OnEnemyCritBonusEffectTriggeredByWeapon;
    public event Action<WeaponRuntime, EnemyRuntime>? OnMasteryPoisonEffectTriggeredByWeapon;

    /// <summary>Raised after an instant hit that a neighbour may poison, with its position and whether poison was applied.</summary>
    public event Action<WeaponRuntime, Vector3, bool>? OnMasteryAdjacentPoisonInstantHitResolved;

    /// <summary>Raised when the weapon's mine or puddle should be spawned at a position.</summary>
    public event Action<WeaponRuntime, Vector3>? OnSpawnedWorldEffectRequested;

    public event Action<WeaponDelayedProjectileRequest>? OnDelayedProjectileProcTriggered;
    public event Action<WeaponProjectileBounceRequest>? OnProjectileBounceProcTriggered;
    public event Action<WeaponProjectileContinuationRequest>? OnProjectileContinuationProcTriggered;

    /// <summary>The number of weapons that attacked in the last call of <see cref="ResolveReadyWeapons"/>.</summary>
    public int LastResolvedFireCount { get; private set; }

    /// <summary>The living enemy of that id. It may have no HP left within the frame.</summary>
    public static bool TryGetAliveTarget(
        BattleController? battleController, string? targetRuntimeId, [NotNullWhen(true)] out EnemyRuntime? target)
    {
        target = null;
        if (battleController is null || string.IsNullOrEmpty(targetRuntimeId)) return false;
        foreach (var enemy in battleController.RunState.AliveEnemies)
        {
            if (!enemy.IsAlive || !string.Equals(enemy.RuntimeId, targetRuntimeId, StringComparison.Ordinal)) continue;
            target = enemy;
            return true;
        }

        return false;
    }

    public static bool HasAnyAliveEnemyOnField(BattleController? battleController)
    {
        if (battleController is null) return false;
        foreach (var enemy in battleController.RunState.AliveEnemies)
        {
            if (EnemyQueryService.IsValidTarget(enemy)) return true;
        }

        return false;
    }

    public void ConfigureSlowDecay(float intervalSeconds, int chargesPerTick) =>
        _enemyStatusEffectTickService.ConfigureSlowDecay(intervalSeconds, chargesPerTick);

    public void BindPathWorldPositionResolver(PathWorldPositionResolver? resolver) =>
        _randomPathPointTargetResolver.BindPathWorldPositionResolver(resolver);

    public void BindEnemyWorldPositionResolver(EnemyWorldPositionResolver? resolver)
    {
        _enemyWorldPositionResolver = resolver;
        _projectileProcResolver.BindEnemyWorldPositionResolver(resolver);
        _perkProcResolver.BindEnemyWorldPositionResolver(resolver);
    }

    public void BindWeaponTargetDistanceResolver(WeaponTargetDistanceResolver? resolver)
    {
        _hitResolver.BindWeaponTargetDistanceResolver(resolver);
        _shotDamageResolver.BindWeaponTargetDistanceResolver(resolver);
    }

    public void BindOpenedBlockedCellCountProvider(Func<int>? provider)
    {
        _criticalResolver.BindOpenedBlockedCellCountProvider(provider);
        _shotDamageResolver.BindOpenedBlockedCellCountProvider(provider);
    }

    public void BindFireDelaySecondsProvider(Func<WeaponRuntime, float>? provider) => _fireDelaySecondsProvider = provider;

    public void BindWeaponPerkCombatStatsProvider(Func<string, WeaponPerkCombatStats>? provider)
    {
        _hitResolver.BindWeaponPerkCombatStatsProvider(provider);
        _perkProcResolver.BindWeaponPerkCombatStatsProvider(provider);
    }

    public void BindWeaponPerkProcStatsProvider(Func<string, WeaponPerkProcStats>? provider) =>
        _perkProcResolver.BindWeaponPerkProcStatsProvider(provider);

    public void BindPositionBasedCritChanceResolver(Func<EnemyRuntime?, float>? resolver) =>
        _criticalResolver.BindAdditionalCritChanceResolver(resolver);

    public void BindMasteryFieldDamageStatusApplier(Func<EnemyRuntime, string?, bool>? applier) =>
        _hitResolver.BindMasteryFieldDamageStatusApplier(applier);

    public void BindPresentationCallbacks(
        Action<EnemyRuntime, int, bool>? enemyDamagedDetailed, Action<EnemyRuntime>? enemyElectrified,
        Action<DamageTooltipRequest>? damageTooltip)
    {
        _enemyDamagedDetailedHandler = enemyDamagedDetailed;
        _enemyElectrifiedHandler = enemyElectrified;
        _damageTooltipHandler = damageTooltip;
    }

    public void TickStatusEffects(BattleController? battleController, float deltaTime) =>
        _enemyStatusEffectTickService.TickStatusEffects(battleController, deltaTime);

    /// <summary>The damage of a shot before anything that depends on its target.</summary>
    public int ResolveBaseShotDamage(WeaponRuntime? weapon) => _shotDamageResolver.ResolveBaseShotDamage(weapon);

    private static bool CanResolveWeapon([NotNullWhen(true)] WeaponRuntime? weapon) => weapon is
    {
        CanAttack: true,
        Category: not WeaponCategory.Buff,
        AttackType: WeaponAttackType.Target,
        AttackPatternType: not WeaponAttackPatternType.PassiveSupport,
    };

    private WeaponHitCallbacks CreateHitCallbacks(Action<WeaponRuntime, EnemyRuntime>? onAdjacentPoison) => new(
        OnWeaponHit, OnEnemyDamaged, _enemyDamagedDetailedHandler, _enemyElectrifiedHandler, _damageTooltipHandler,
        OnChainFlightResolved, OnEnemyKilledByWeapon, OnEnemyInstantKilledByWeapon, OnEnemyExplosionTriggeredByWeapon,
        OnEnemyCritBonusEffectTriggeredByWeapon, OnMasteryPoisonEffectTriggeredByWeapon, onAdjacentPoison, OnMasteryWeaponHit);

    /// <summary>Chains the hit to further enemies if the weapon's kind or a perk calls for it.</summary>
    private bool ApplyChainIfNeeded(
        BattleController battleController, WeaponRuntime weapon, EnemyRuntime firstTarget, in WeaponHitCallbacks callbacks)
    {
        var count = _perkProcResolver.ResolveChainTargetCount(weapon);
        return (count > 1 || weapon.AttackPatternType == WeaponAttackPatternType.Chain)
            && _hitResolver.ApplyChainFollowUp(
                battleController, weapon, firstTarget, battleController.RunState.AliveEnemies, callbacks, count);
    }

    private void HandlePoisonDamageApplied(DamageTooltipRequest request)
    {
        if (request.TargetEnemy is null) return;
        if (request.FinalDamage > 0) OnEnemyDamaged?.Invoke(request.TargetEnemy, request.FinalDamage);
        _damageTooltipHandler?.Invoke(request);
    }
}
