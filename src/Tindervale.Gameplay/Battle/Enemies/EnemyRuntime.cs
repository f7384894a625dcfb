using System.Numerics;
using Tindervale.Engine.Core;
using Tindervale.Gameplay.Core.Units;

namespace Tindervale.Gameplay.Battle.Enemies;

/// <summary>
/// One enemy of a run: hit points, place on the road, statuses, stuns and boss ability. It stays readable after it has
/// left the road, so whoever keeps one checks <see cref="IsAlive"/> and <see cref="HasReachedBase"/> first.
/// </summary>
public sealed partial class EnemyRuntime
{
    private const float NoPendingMovement = -1f;

    private float _pendingInitialMovementDeltaSeconds = NoPendingMovement;

    public EnemyRuntime(
        string runtimeId, int roundId, int waveId, string? rowId, string? unitId, bool isBoss, int maxHp, float armor,
        float speed, EnemyPassiveConfigData? passiveConfig = null, BossAbilityDefinitionData? bossAbilityConfig = null)
    {
        RuntimeId = runtimeId;
        RoundId = roundId;
        WaveId = waveId;
        RowId = rowId;
        UnitId = unitId;
        IsBoss = isBoss;
        MaxHp = CurrentHp = maxHp;
        Armor = armor;
        Speed = speed;
        PassiveConfig = passiveConfig ?? new EnemyPassiveConfigData();
        BossAbilityConfig = bossAbilityConfig ?? new BossAbilityDefinitionData();
        if (HasBossAbility)
            BossAbilityRuntime = new BossAbilityRuntime { CooldownRemaining = MathF.Max(0f, BossAbilityConfig.cooldown) };

        // A cycling monster starts without passives: its cycle decides which passive is on.
        ActivePassives = BossAbilityConfig.abilityType == BossAbilityType.PassiveCycle
            ? EnemyPassiveType.None
            : PassiveConfig.GetPassiveFlags();
    }

    /// <summary>Unique in the run, "enemy_" and a number. Sorts as text: "enemy_10" before "enemy_9".</summary>
    public string RuntimeId { get; }

    public int RoundId { get; }

    public int WaveId { get; }

    /// <summary>The wave row that spawned the enemy, with a suffix for summons and split children.</summary>
    public string? RowId { get; }

    public string? UnitId { get; }

    public bool IsBoss { get; }

    public int MaxHp { get; }

    public int CurrentHp { get; private set; }

    public bool IsAlive { get; private set; } = true;

    /// <summary>Fraction of damage held off before statuses; 0.1 is 10 %.</summary>
    public float Armor { get; set; }

    /// <summary>Road cells a second before statuses and boosts.</summary>
    public float Speed { get; set; }

    public EnemyPassiveConfigData PassiveConfig { get; }

    public EnemyPassiveType ActivePassives { get; private set; }

    public BossAbilityDefinitionData BossAbilityConfig { get; }

    /// <summary>Null for an enemy without an ability.</summary>
    public BossAbilityRuntime? BossAbilityRuntime { get; }

    public bool HasBossAbility => BossAbilityConfig.abilityType != BossAbilityType.None;

    public bool IsBossAbilityCasting => BossAbilityRuntime is { IsCasting: true };

    /// <summary>Index of the road segment that the enemy is on.</summary>
    public int CurrentPathIndex { get; set; }

    /// <summary>Fraction of the current road segment already walked.</summary>
    public float SegmentProgress { get; set; }

    /// <summary>Cells walked since the road's first point.</summary>
    public float PathDistance { get; set; }

    /// <summary>True for good once the enemy has walked past the last segment.</summary>
    public bool HasReachedBase { get; set; }

    public bool BaseDamageApplied { get; set; }

    /// <summary>Seconds to the next hit on the base while enemies stay there.</summary>
    public float BaseAttackTimer { get; set; }

    /// <summary>The point on the road in field cells; cell centres lie at .5.</summary>
    public Vector2 PathPosition { get; set; }

    /// <summary>1 looks right, -1 left.</summary>
    public int FacingXSign { get; set; } = 1;

    public bool IsDebugImmobile { get; private set; }

    /// <summary>Seconds left of a boss's own speed boost.</summary>
    public float BossSpeedBoostRemaining { get; private set; }

    /// <summary>Strength of a boss's speed boost; 0.5 is +50 %.</summary>
    public float BossSpeedBoostNormalized { get; private set; }

    public bool HasBossSpeedBoost => BossSpeedBoostRemaining > 0f && BossSpeedBoostNormalized > 0f;

    /// <summary>How many weapon abilities hold the enemy still.</summary>
    public int AbilityStopLockCount { get; private set; }

    /// <summary>How many weapon abilities show the enemy frozen.</summary>
    public int AbilityFreezeVisualLockCount { get; private set; }

    public bool HasAbilityStop => AbilityStopLockCount > 0;

    public bool HasAbilityFreezeVisual => AbilityFreezeVisualLockCount > 0;

    /// <summary>Cells a second right now, all holds, slows and boosts counted.</summary>
    public float CurrentSpeed => IsStunned ? 0f : UnstunnedSpeed;

    /// <summary>Cells a second with all holds, slows and boosts counted, but no stun.</summary>
    public float UnstunnedSpeed
    {
        get
        {
            if (IsBossAbilityCasting || HasAbilityStop) return 0f;
            var slow = SlowPercent;
            return Speed
                * (1f - EnemyEffectChargeRules.GetGlobalEnemySpeedReductionPercent())
                * (1f + GetBossSpeedMultiplierBonus())
                * (slow < 0f ? 1f : 1f - MathF.Min(slow, 1f))
                * (1f + MathF.Max(0f, ElectrifiedSpeedBonusPercent));
        }
    }

    public float ElectrifiedSpeedBonusPercent => EnemyPassiveEvaluator.GetElectrifiedSpeedBonusPercent(this);

    public float SlowDefenseBonus => EnemyPassiveEvaluator.GetSlowDefenseBonus(this);

    public bool IsPoisonHealPassiveActive => EnemyPassiveEvaluator.IsPoisonHealActive(this);

    /// <summary>Fraction of damage held off right now; negative lets more through.</summary>
    public float CurrentDefensePercent => EnemyPassiveEvaluator.GetEffectiveDefensePercent(this);

    /// <summary>Only the battle's damage application calls this, so that every hit is reported.</summary>
    public void ApplyDamage(int value)
    {
        if (value <= 0 || !IsAlive) return;
        CurrentHp = Math.Max(0, CurrentHp - value);
        IsAlive = CurrentHp > 0;
    }

    public void Heal(int value)
    {
        if (value > 0 && IsAlive) CurrentHp = Math.Min(MaxHp, Numbers.AddSaturated(CurrentHp, value));
    }

    public void SetDebugCurrentHp(int value) => CurrentHp = Math.Clamp(value, 1, MaxHp);

    public void SetDebugImmobile(bool isImmobile) => IsDebugImmobile = isImmobile;

    public bool HasPassive(EnemyPassiveType type) => (ActivePassives & type) != EnemyPassiveType.None;

    public void SetActivePassives(EnemyPassiveType passives) => ActivePassives = passives;

    public void AddAbilityStopLock() => AbilityStopLockCount++;

    public void RemoveAbilityStopLock() => AbilityStopLockCount = Math.Max(0, AbilityStopLockCount - 1);

    public void ClearAbilityStopLock() => AbilityStopLockCount = 0;

    public void AddAbilityFreezeVisualLock() => AbilityFreezeVisualLockCount++;

    public void RemoveAbilityFreezeVisualLock() =>
        AbilityFreezeVisualLockCount = Math.Max(0, AbilityFreezeVisualLockCount - 1);

    public void ClearAbilityFreezeVisualLock() => AbilityFreezeVisualLockCount = 0;

    /// <summary>
    /// The next movement step lasts this long in place of the frame. For enemies that appear or are let go within one.
    /// </summary>
    public void SetPendingInitialMovementDelta(float seconds) =>
        _pendingInitialMovementDeltaSeconds = MathF.Max(0f, seconds);

    public bool TryConsumePendingInitialMovementDelta(out float seconds)
    {
        var isPending = _pendingInitialMovementDeltaSeconds >= 0f;
        seconds = isPending ? _pendingInitialMovementDeltaSeconds : 0f;
        _pendingInitialMovementDeltaSeconds = NoPendingMovement;
        return isPending;
    }

    public float GetBossSpeedMultiplierBonus() => HasBossSpeedBoost ? BossSpeedBoostNormalized : 0f;

    /// <summary>Replaces a running boost.</summary>
    public void ApplyBossSpeedBoost(float fraction, float duration)
    {
        BossSpeedBoostNormalized = MathF.Max(0f, fraction);
        BossSpeedBoostRemaining = MathF.Max(0f, duration);
    }

    public void TickBossSpeedBoost(float deltaTime)
    {
        if (BossSpeedBoostRemaining <= 0f) return;
        BossSpeedBoostRemaining = MathF.Max(0f, BossSpeedBoostRemaining - deltaTime);
        if (BossSpeedBoostRemaining <= 0f) BossSpeedBoostNormalized = 0f;
    }
}
