namespace Tindervale.Gameplay.Battle.Enemies;

// Status charges and the stuns with their immunities.
public sealed partial class EnemyRuntime
{
    /// <summary>Seconds of normal-attack stun, over any number of stuns, that make the enemy immune.</summary>
    public const float StunAccumulationThreshold = 5f;

    public const float StunImmunityDuration = 5f;

    // Many frames add up to a hair less than the stun they served.
    private const float StunAccumulationTolerance = 0.0001f;

    private float _normalAttackStunRemainingTime;
    private float _skillStunRemainingTime;
    private string? _poisonTickId;

    public EnemyEffectsState Effects { get; } = new();

    public int SlowCharges => Effects.Slow.Charges;

    public int PoisonCharges => Effects.Poison.Charges;

    public int ElectrifiedCharges => Effects.Electrified.Charges;

    public int CorrosionCharges => Effects.Corrosion.Charges;

    /// <summary>Seconds to the next loss of slow charges.</summary>
    public float SlowTickTimer
    {
        get => Effects.Slow.TickTimer;
        set => Effects.Slow.TickTimer = MathF.Max(0f, value);
    }

    /// <summary>Seconds to the next poison damage.</summary>
    public float PoisonTickTimer
    {
        get => Effects.Poison.TickTimer;
        set => Effects.Poison.TickTimer = MathF.Max(0f, value);
    }

    public string? PoisonSourceWeaponId => Effects.Poison.SourceWeaponId;

    public string? PoisonSourceWeaponRuntimeId => Effects.Poison.SourceWeaponRuntimeId;

    // PERF: kept, because every poisoned enemy needs it every two seconds.
    internal string PoisonTickId => _poisonTickId ??= RuntimeId + "|PoisonTick";

    /// <summary>Fraction of speed taken by the slow charges.</summary>
    public float SlowPercent => EnemyEffectChargeRules.GetTotalSlowPercent(SlowCharges);

    /// <summary>Damage of one poison tick at the current charges.</summary>
    public int PoisonValue => EnemyEffectChargeRules.GetPoisonTickDamage(PoisonCharges);

    public float PoisonTickInterval => EnemyEffectChargeRules.PoisonTickInterval;

    /// <summary>Fraction of defense taken by the corrosion charges.</summary>
    public float CorrosionValue => CorrosionCharges * EnemyEffectChargeRules.GetCorrosionDefensePercentPerCharge();

    public float ElectrifiedCritChanceBonus => EnemyEffectChargeRules.GetElectrifiedCritChanceBonus(ElectrifiedCharges);

    /// <summary>Seconds in which no status charge can be added.</summary>
    public float NegativeEffectImmunityRemaining { get; private set; }

    /// <summary>Seconds in which no stun can be applied.</summary>
    public float StunImmunityRemaining { get; private set; }

    /// <summary>Normal-attack stun served since the enemy was placed, cleansed or last immune. It never runs down.</summary>
    public float AccumulatedNormalAttackStunDuration { get; private set; }

    public bool HasNegativeEffectImmunity => NegativeEffectImmunityRemaining > 0f;

    public bool HasStunImmunity => StunImmunityRemaining > 0f;

    public bool IsStunned => StunRemainingTime > 0f;

    public float StunRemainingTime => MathF.Max(_normalAttackStunRemainingTime, _skillStunRemainingTime);

    public void SetSlowCharges(int charges)
    {
        Effects.Slow.Charges = Math.Clamp(charges, 0, EnemyEffectChargeRules.GetSlowMaxCharges());
        if (Effects.Slow.Charges < 1) Effects.Slow.TickTimer = 0f;
    }

    public void SetPoisonCharges(int charges)
    {
        Effects.Poison.Charges = Math.Max(0, charges);
        if (Effects.Poison.Charges < 1) SetPoisonSource(null, null);
    }

    public void SetPoisonSource(string? weaponId, string? weaponRuntimeId)
    {
        Effects.Poison.SourceWeaponId = weaponId;
        Effects.Poison.SourceWeaponRuntimeId = weaponRuntimeId;
    }

    public void SetElectrifiedCharges(int charges) => Effects.Electrified.Charges = Math.Max(0, charges);

    public void SetCorrosionCharges(int charges) => Effects.Corrosion.Charges = Math.Max(0, charges);

    public void SetNegativeEffectImmunity(float duration) => NegativeEffectImmunityRemaining = MathF.Max(0f, duration);

    public void TickNegativeEffectImmunity(float deltaTime)
    {
        if (NegativeEffectImmunityRemaining > 0f)
            NegativeEffectImmunityRemaining = MathF.Max(0f, NegativeEffectImmunityRemaining - deltaTime);
    }

    /// <summary>Takes off every charge and the frozen look; abilities that hold the enemy still go on holding it.</summary>
    public void ClearNegativeEffects()
    {
        SetSlowCharges(0);
        SetPoisonCharges(0);
        PoisonTickTimer = 0f;
        SetElectrifiedCharges(0);
        SetCorrosionCharges(0);
        ClearAbilityFreezeVisualLock();
    }

    public void ApplyStun(float duration) => ApplyStun(duration, true);

    /// <summary>
    /// Stuns do not add up: the longer time holds. Stuns of normal attacks count towards immunity, those of skills do not.
    /// </summary>
    public void ApplyStun(float duration, bool countsTowardImmunity)
    {
        if (!IsAlive || duration <= 0f || HasStunImmunity) return;
        if (countsTowardImmunity) _normalAttackStunRemainingTime = MathF.Max(_normalAttackStunRemainingTime, duration);
        else _skillStunRemainingTime = MathF.Max(_skillStunRemainingTime, duration);
    }

    public void TickStun(float deltaTime)
    {
        if (deltaTime <= 0f) return;
        var stunAtStart = StunRemainingTime;
        if (StunImmunityRemaining > 0f) StunImmunityRemaining = MathF.Max(0f, StunImmunityRemaining - deltaTime);

        if (_normalAttackStunRemainingTime > 0f)
        {
            AccumulatedNormalAttackStunDuration += MathF.Min(_normalAttackStunRemainingTime, deltaTime);
            _normalAttackStunRemainingTime = MathF.Max(0f, _normalAttackStunRemainingTime - deltaTime);
            if (AccumulatedNormalAttackStunDuration >= StunAccumulationThreshold - StunAccumulationTolerance)
            {
                ClearStun();
                SetPendingInitialMovementDelta(0f);
                StunImmunityRemaining = StunImmunityDuration;
                return;
            }
        }

        if (_skillStunRemainingTime > 0f) _skillStunRemainingTime = MathF.Max(0f, _skillStunRemainingTime - deltaTime);

        // It walks only the part of the frame after the stun.
        if (stunAtStart > 0f && !IsStunned) SetPendingInitialMovementDelta(deltaTime - stunAtStart);
    }

    public void ClearStun()
    {
        _normalAttackStunRemainingTime = 0f;
        _skillStunRemainingTime = 0f;
        AccumulatedNormalAttackStunDuration = 0f;
    }

    public void SetStunImmunity(float duration) => StunImmunityRemaining = MathF.Max(0f, duration);
}
