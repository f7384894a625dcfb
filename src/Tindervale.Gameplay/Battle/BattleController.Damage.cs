using Tindervale.Engine.Core;
using Tindervale.Gameplay.Battle.Enemies;
using Tindervale.Gameplay.Progression.Perks;
using Tindervale.Gameplay.Services.Audio;
using Tindervale.Gameplay.Services.Device;

namespace Tindervale.Gameplay.Battle;

// Damage to the enemies and to the base.
public sealed partial class BattleController
{
    private const float BaseDamagePerRemainingEnemyHp = 0.2f;
    private const float BaseAttackIntervalSeconds = 1f;
    private const float BaseAttackDamagePercentOfMaxHp = 0.01f;

    private readonly EnemyDamageResolver _damageResolver = new();

    /// <summary>Raised when a hit kills an enemy, after it has left the road and its split children have spawned.</summary>
    public event Action<EnemyRuntime>? OnEnemyDied;

    /// <summary>Raised when an enemy reaches the base, with the base HP before and after.</summary>
    public event Action<EnemyRuntime, float, float>? OnEnemyReachedBase;

    /// <summary>Raised with the HP lost when an enemy hits the base, in the debug mode in which enemies stay there.</summary>
    public event Action<EnemyRuntime, float>? OnEnemyAttackedBase;

    /// <summary>Raised for each hit that took HP, before <see cref="OnDamageResolved"/>.</summary>
    public event Action<DamageAppliedData>? OnDamageApplied;

    /// <summary>Raised for every hit on a living enemy, also one that dealt no damage.</summary>
    public event Action<DamageResolvedData>? OnDamageResolved;

    /// <summary>Raised with the base HP before and after a change, and for damage to a base that has no HP left.</summary>
    public event Action<float, float>? OnBaseHpChanged;

    /// <summary>Gives the damage rules the run's bonus against bosses.</summary>
    public void BindGlobalPerkCombatStatsProvider(Func<GlobalPerkCombatStats>? provider) =>
        _damageResolver.BindGlobalPerkCombatStatsProvider(provider);

    /// <summary>All damage to enemies comes through here. True when this hit killed the target.</summary>
    public bool ApplyDamage(in DamageRequest request, out ResolvedDamage resolvedDamage)
    {
        resolvedDamage = _damageResolver.Resolve(request);
        if (request.Target is not { IsAlive: true } target) return false;
        var hpBefore = target.CurrentHp;
        if (resolvedDamage.FinalDamage < 1)
        {
            LogDamage(request, 0, false);
            OnDamageResolved?.Invoke(new DamageResolvedData(request, resolvedDamage, hpBefore, 0, false));
            return false;
        }

        if (!request.BypassIgnoreDamageDebugFlag && _debugSettings is { IgnoreDamage: true })
        {
            resolvedDamage = resolvedDamage with { FinalDamage = 0 };
            LogDamage(request, 0, false);
            return false;
        }

        var appliedDamage = Math.Min(hpBefore, resolvedDamage.FinalDamage);
        target.ApplyDamage(resolvedDamage.FinalDamage);
        var isKilled = !target.IsAlive;
        if (State == BattleState.Battle) _activeWaveAppliedDamage += appliedDamage;
        LogDamage(request, resolvedDamage.FinalDamage, isKilled);
        OnDamageApplied?.Invoke(new DamageAppliedData(request, resolvedDamage, hpBefore, appliedDamage, isKilled));
        OnDamageResolved?.Invoke(new DamageResolvedData(request, resolvedDamage, hpBefore, appliedDamage, isKilled));
        if (!isKilled) return false;

        RunState.AliveEnemies.Remove(target);
        _spawner.SplitOnDeath(target);
        OnEnemyDied?.Invoke(target);
        return true;
    }

    public bool ApplyDamage(EnemyRuntime? enemy, int damage) => ApplyDamage(
        new DamageRequest(enemy, damage, true, true, DebugContext: new DamageDebugContext(DamageType: "Hit")), out _);

    /// <summary>Damage that neither armor nor charges change.</summary>
    public bool ApplyRawDamage(EnemyRuntime? enemy, int damage) => ApplyDamage(CreateRawRequest(enemy, damage), out _);

    public bool Heal(EnemyRuntime? enemy, int amount)
    {
        if (enemy is not { IsAlive: true } || amount < 1) return false;
        enemy.Heal(amount);
        return true;
    }

    /// <summary>An enemy came to the end of the road: it hurts the base and is gone, though not dead.</summary>
    public bool SendEnemyToBase(EnemyRuntime? enemy)
    {
        if (enemy is not { IsAlive: true, BaseDamageApplied: false }) return false;
        enemy.BaseDamageApplied = true;
        var before = RunState.BaseHp;
        if (_debugSettings is { EnemiesAttackBaseEnabled: true })
        {
            enemy.BaseAttackTimer = BaseAttackIntervalSeconds;
        }
        else
        {
            RunState.AliveEnemies.Remove(enemy);
            ApplyBaseDamage(CalculateBaseDamage(enemy));
            PlayBaseHit();
        }

        OnEnemyReachedBase?.Invoke(enemy, before, RunState.BaseHp);
        return true;
    }

    /// <summary>Heals the base up to its starting HP; returns false when nothing changed.</summary>
    public bool HealBase(float amount)
    {
        if (!(amount > 0f)) return false;
        var before = RunState.BaseHp;
        RunState.BaseHp = MathF.Min(StartingBaseHp, before + amount);
        if (RunState.BaseHp == before) return false;
        OnBaseHpChanged?.Invoke(before, RunState.BaseHp);
        return true;
    }

    public bool HealBase(int amount) => HealBase((float)amount);

    private static DamageRequest CreateRawRequest(EnemyRuntime? enemy, int damage) =>
        new(enemy, damage, false, false, DebugContext: new DamageDebugContext(DamageType: "Raw"));

    /// <summary>
    /// A share of the HP left. What the wave's difficulty added is taken out again, or strong players would be hit harder.
    /// </summary>
    private float CalculateBaseDamage(EnemyRuntime enemy)
    {
        var waveShare = OrOne(OrOne(_activeStrategy.CurrentHpMultiplier) / _persistentHpMultiplier);
        return Math.Max(0, enemy.CurrentHp) * BaseDamagePerRemainingEnemyHp / waveShare;

        static float OrOne(float value) => value > 0f && float.IsFinite(value) ? value : 1f;
    }

    private void ApplyBaseDamage(float damage)
    {
        if (!(damage > 0f) || _debugSettings is { IgnoreBaseHpDamage: true }) return;
        var before = RunState.BaseHp;
        RunState.BaseHp = MathF.Max(0f, before - damage);
        OnBaseHpChanged?.Invoke(before, RunState.BaseHp);
        if (RunState.BaseHp > 0f || State is BattleState.PrepareLose or BattleState.Lose or BattleState.Win) return;
        _waveScheduler.Stop();
        ChangeState(BattleState.PrepareLose, _prepareLoseDelay);
    }

    /// <summary>While the developer lets enemies stay at the base, each hits it once a second.</summary>
    private void TickDebugBaseAttacks(float deltaTime)
    {
        if (deltaTime <= 0f || _debugSettings is not { EnemiesAttackBaseEnabled: true }) return;
        var enemies = RunState.AliveEnemies;
        for (var i = 0; i < enemies.Count; i++)
        {
            var enemy = enemies[i];
            if (!enemy.IsAlive || !enemy.HasReachedBase) continue;
            enemy.BaseAttackTimer -= deltaTime;
            while (enemy.BaseAttackTimer <= 0f && State == BattleState.Battle)
            {
                enemy.BaseAttackTimer += BaseAttackIntervalSeconds;
                var before = RunState.BaseHp;
                ApplyBaseDamage(MathF.Max(0f, enemy.MaxHp * BaseAttackDamagePercentOfMaxHp));
                if (RunState.BaseHp >= before) continue;
                PlayBaseHit();
                OnEnemyAttackedBase?.Invoke(enemy, before - RunState.BaseHp);
            }
        }
    }

    private void PlayBaseHit()
    {
        _audioService?.PlaySfx(ESound.Battle_SecurityCheckpointBreach);
        GameHaptics.Play(HapticType.Error);
    }

    private void LogDamage(in DamageRequest request, int finalDamage, bool isKilled)
    {
        if (_debugSettings is { LogFinalDamage: true })
            Log.Info(DamageDebugLogFormatter.Format(request, finalDamage, isKilled));
    }
}
